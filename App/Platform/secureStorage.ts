import {
  AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY,
  deleteItemAsync,
  getItemAsync,
  setItemAsync,
} from 'expo-secure-store';

/** The phone refuses names with anything but letters, digits, ".", "-" and "_". */
export type SecretName = 'token' | 'refreshToken';

/** A notification may start the app while the phone is locked. */
const options = { keychainAccessible: AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

/** Secrets, encrypted by the phone's key store. */
export const secureStorage = {
  get: (name: SecretName) => getItemAsync(name, options),
  set: (name: SecretName, value: string) => setItemAsync(name, value, options),
  remove: (name: SecretName) => deleteItemAsync(name, options),
};
