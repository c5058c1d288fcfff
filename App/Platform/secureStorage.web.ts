import type { SecretName } from './secureStorage';
import { storage } from './storage';

/** A browser has no key store; names of their own keep secrets apart from plain values. */
const keyOf = (name: SecretName) => `secure.${name}`;

export const secureStorage = {
  get: (name: SecretName) => storage.get(keyOf(name)),
  set: (name: SecretName, value: string) => storage.set(keyOf(name), value),
  remove: (name: SecretName) => storage.remove(keyOf(name)),
};
