/*
 * Checks what of a session outlives a restart of the app, and who wins when a renewal comes late.
 * A restart is played by loading the session module afresh over the same storages, so the copy in
 * memory is gone and only what reached the device can be read back. The table signs in, takes its
 * steps, then compares the session twice: as memory has it, and as a new start reads it.
 */
import { secureStorage } from '@/Platform/secureStorage';
import { storage } from '@/Platform/storage';
import { events } from '@/Utilities/events';
import type * as Session from './session';

/** The module as a new start of the app finds it, on the same device. */
function start(): typeof Session {
  // The mocks must be in place before the `require`, and hand the fresh module the very objects
  // that this test uses.
  jest.resetModules();
  jest.doMock('@/Platform/storage', () => ({ storage }));
  jest.doMock('@/Platform/secureStorage', () => ({ secureStorage }));
  jest.doMock('@/Utilities/events', () => ({ events }));
  return require('./session');
}

const granted = { token: 'token 1', refreshToken: 'renewal 1' };
const signedIn = { ...granted, userId: 'wang', needRefreshToken: 'false', companyId: '' };

// Without this mark a start counts as a new installation and drops the tokens in the key store.
beforeEach(() => storage.set('firstLaunch', 'launched'));

test('a new installation knows nobody, whatever the key store still holds, but takes over plain tokens', async () => {
  await start().signIn({ ...granted, userId: 'wang' });
  // Clears `firstLaunch` too, while the key store keeps its tokens: that is how a phone looks
  // after a reinstallation.
  for (const name of await storage.keys()) await storage.remove(name);
  await storage.set('token', 'plain');
  const nobody = { userId: '', needRefreshToken: '', companyId: '' };
  expect(await start().readSession()).toEqual({ ...nobody, token: 'plain', refreshToken: '' });
  // Reading has moved 'plain' into the key store, where it would win over the open 'token 1' of
  // the next test.
  await secureStorage.remove('token');
});

test('tokens that an earlier version kept in the open move once', async () => {
  await storage.set('token', 'token 1');
  await storage.set('refreshToken', 'renewal 1');
  const moved = { ...granted, userId: '', needRefreshToken: '', companyId: '' };
  expect(await start().readSession()).toEqual(moved);
  expect([await storage.get('token'), await storage.get('refreshToken')]).toEqual([null, null]);
  expect(await start().readSession()).toEqual(moved);
});

test.each<[string, (session: typeof Session) => Promise<unknown>, object]>([
  ['signing in', async () => {}, signedIn],
  ['signing out', ({ signOut }) => signOut(), { ...signedIn, token: '', userId: '' }],
  ['a change of company', ({ switchCompany }) => switchCompany('dyers'), { ...signedIn, companyId: 'dyers' }],
  [
    'a renewal',
    ({ renewSession }) => renewSession('renewal 1', { token: 'token 2', refreshToken: 'renewal 2' }),
    { ...signedIn, token: 'token 2', refreshToken: 'renewal 2' },
  ],
  [
    'a renewal that comes after signing out',
    async ({ renewSession, signOut }) => {
      // Signing out keeps 'renewal 1', so the refresh token still matches; only the empty token
      // stops this renewal.
      await signOut();
      await renewSession('renewal 1', { token: 'token 2', refreshToken: 'renewal 2' });
    },
    { ...signedIn, token: '', userId: '' },
  ],
  [
    'a renewal that comes after signing in again',
    async ({ renewSession, signIn }) => {
      // Here a token is there, but 'renewal 3' is no longer the one that the renewal was asked
      // with.
      await signIn({ token: 'token 3', refreshToken: 'renewal 3' });
      await renewSession('renewal 1', { token: 'token 2', refreshToken: 'renewal 2' });
    },
    { ...signedIn, token: 'token 3', refreshToken: 'renewal 3' },
  ],
])('%s holds at once and after a restart', async (_, steps, expected) => {
  const session = start();
  await session.signIn({ ...granted, userId: 'wang' });
  // Signing in leaves the company alone, so 'dyers' would pass from one row to the next.
  await session.changeSession({ companyId: '' });
  await steps(session);
  expect(await session.readSession()).toEqual(expected);
  expect(await start().readSession()).toEqual(expected);
});
