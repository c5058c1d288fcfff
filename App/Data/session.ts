import { type SecretName, secureStorage } from '@/Platform/secureStorage';
import { storage } from '@/Platform/storage';
import { events } from '@/Utilities/events';

const names = ['userId', 'token', 'refreshToken', 'needRefreshToken', 'companyId'] as const;

/** Who is signed in on this phone, by the names under which the device keeps it. What is absent is an empty text. */
export type Session = Readonly<Record<(typeof names)[number], string>>;

const isSecret = (name: keyof Session): name is SecretName => name === 'token' || name === 'refreshToken';

async function recall(name: keyof Session): Promise<string> {
  try {
    if (!isSecret(name)) return (await storage.get(name)) ?? '';
    const secret = await secureStorage.get(name);
    // Earlier versions kept the tokens in the open.
    const open = await storage.get(name);
    if (open && !secret) await secureStorage.set(name, open);
    if (open !== null) await storage.remove(name);
    return secret || open || '';
  } catch (error) {
    // A phone that lost its keys can't read its secrets: the user signs in again.
    console.warn(error);
    return '';
  }
}

/** An iPhone keeps its key store when an app is deleted: a new installation finds the secrets of its last user there. */
async function forgetLastUser() {
  try {
    if (await storage.get('firstLaunch')) return;
    for (const name of names.filter(isSecret)) await secureStorage.remove(name);
  } catch (error) {
    console.warn(error);
  }
}

let session: Promise<Session> | undefined;

/** The device is asked once per start; after that, requests read the copy in memory. */
export function readSession(): Promise<Session> {
  session ??= forgetLastUser()
    .then(() => Promise.all(names.map(recall)))
    .then((values) => Object.fromEntries(names.map((name, at) => [name, values[at]])) as Session);
  return session;
}

/** Holds for the next request at once; the device keeps the values in the order of their names. */
export async function changeSession(changes: Partial<Session>) {
  const before = await readSession();
  const now = { ...before, ...changes };
  session = Promise.resolve(now);
  if (now.userId !== before.userId) {
    events.emit('userChanged', { userId: now.userId, before: before.userId });
  }
  for (const name of names) {
    const value = now[name];
    if (value !== before[name])
      await (isSecret(name) ? secureStorage.set(name, value) : storage.set(name, value));
  }
}

let signOuts = 0;
events.on('sessionChanged', ({ signedIn }) => {
  if (!signedIn) signOuts += 1;
});

/** Gives what tells later whether whoever is signed in now still is: the next user may be somebody else. */
export function sameSignIn(): () => boolean {
  const before = signOuts;
  return () => signOuts === before;
}

/** After an SMS sign-in with the user's id, after a fingerprint without. */
export async function signIn(granted: Pick<Session, 'token' | 'refreshToken'> & { userId?: string }) {
  await changeSession({ ...granted, needRefreshToken: 'false' });
  events.emit('sessionChanged', { signedIn: true });
}

/** The refresh token stays, for the next sign-in by fingerprint. */
export async function signOut() {
  await changeSession({ token: '', userId: '' });
  events.emit('sessionChanged', { signedIn: false });
}

/** Takes the renewed tokens, unless the user has signed out or in again since they were asked for. */
export async function renewSession(used: string, renewed: Pick<Session, 'token' | 'refreshToken'>) {
  const { token, refreshToken } = await readSession();
  if (token && refreshToken === used) await changeSession(renewed);
}

export async function switchCompany(companyId: string) {
  await changeSession({ companyId });
  events.emit('sessionChanged', { signedIn: true });
}
