/*
 * Puts plain storage and both stores of secrets through the same round trip, then checks that the
 * browser's secrets, which lie in plain storage themselves, keep clear of its other keys.
 */
import { secureStorage } from './secureStorage';
import { secureStorage as browserSecrets } from './secureStorage.web';
import { storage } from './storage';

test.each([
  ['storage', storage],
  ['secureStorage', secureStorage],
  ['secureStorage in the browser', browserSecrets],
])('%s keeps a value until it is removed', async (_, store) => {
  expect(await store.get('token')).toBeNull();
  await store.set('token', '甲');
  expect(await store.get('token')).toBe('甲');
  await store.remove('token');
  expect(await store.get('token')).toBeNull();
});

test('removing a plain value leaves the secret of the same name', async () => {
  await storage.set('token', 'plain');
  // Lands under `secure.token`, which removing `token` doesn't touch.
  await browserSecrets.set('token', 'secret');
  await storage.remove('token');
  expect(await browserSecrets.get('token')).toBe('secret');
});
