import type { Reducer, Store } from '@reduxjs/toolkit';
import { AppState } from 'react-native';
import { crashReports } from '@/Platform/crashReports';
import { dropPictures } from '@/Platform/keptPictures';
import { storage } from '@/Platform/storage';
import { pack, unpack } from './packing';

type Slices = Record<string, Record<string, unknown>>;

/** The shape of what is kept. A phone that holds another one starts afresh. */
const VERSION = '8';

const notKept = ['nav', 'codepush', 'rawClothTransfer'];

/** The choices made on this phone outlast its users. The rest is the work of one user in one company. */
const ofThePhone = (slice: string, field: string) =>
  slice === 'printSetting' || slice === 'showSetting' || field === 'oftenUsedWorkTabItems';

const keptRead = (slices: Slices) => ({ type: 'KEPT_READ', slices });

/** Lets the keeper replace whole slices. */
export const restorable =
  <State>(reducer: Reducer<State>): Reducer<State> =>
  (state, action) =>
    reducer(
      'slices' in action && action.type === 'KEPT_READ' ? { ...state!, ...action.slices! } : state,
      action,
    );

/**
 * Writes what survives a restart, an entry per field of a slice. The store has every change at once; only the disk
 * waits, and it always gets what the store holds by then, so that no late write brings back a cleared draft.
 */
export function createKeeper(store: Store, empty: object) {
  const start = Object.fromEntries(
    Object.entries(empty).filter(([name]) => !notKept.includes(name)),
  ) as Slices;

  /** Whose work the store holds; empty while nobody is known to be signed in. */
  let owner = '';
  /** What the disk holds or is about to get. */
  let disk = start;
  let due: Record<string, unknown> = {};
  let timer: ReturnType<typeof setTimeout> | undefined;
  let writing: Promise<unknown> = Promise.resolve();
  let nav: unknown;

  const keyOf = (slice: string, field: string) =>
    `kept/${ofThePhone(slice, field) ? '' : owner}/${slice}.${field}`;

  function note() {
    const state = store.getState() as Slices;
    let urgent = state.nav !== nav;
    nav = state.nav;
    for (const [slice, held] of Object.entries(disk)) {
      const now = state[slice]!;
      for (const field of Object.keys({ ...held, ...now })) {
        if (now[field] === held[field] || !(owner || ofThePhone(slice, field))) continue;
        disk = { ...disk, [slice]: { ...disk[slice], [field]: now[field] } };
        due[keyOf(slice, field)] = now[field] === start[slice]![field] ? undefined : now[field];
        // A cleared draft has become a record. It must not come back, even if the app dies now.
        urgent ||= now === start[slice];
      }
    }
    if (Object.keys(due).length === 0) return;
    clearTimeout(timer);
    if (urgent) void flush();
    else timer = setTimeout(flush, 200);
  }

  /** Writes at once what is still waiting. */
  function flush() {
    clearTimeout(timer);
    const entries = Object.entries(due);
    due = {};
    writing = writing.then(() => Promise.all(entries.map(([key, value]) => write(key, value))));
    return writing;
  }

  async function read() {
    const reader = owner;
    // Who comes back at once must find what is still being written.
    await writing;
    const found: Slices = {};
    const readEntry = async (key: string) => {
      const [slice = '', field = ''] = key.slice(key.lastIndexOf('/') + 1).split('.');
      if (!(slice in start) || key !== keyOf(slice, field)) return;
      const value = await unpack((await storage.get(key)) ?? 'null');
      found[slice] = { ...found[slice], [field]: value };
    };
    await Promise.all((await keptKeys()).map((key) => readEntry(key).catch(crashReports.report)));
    // Somebody else has signed in meanwhile.
    if (reader !== owner) return;

    const state = store.getState() as Slices;
    const slices: Slices = {};
    for (const [slice, fields] of Object.entries(found)) {
      disk = { ...disk, [slice]: { ...disk[slice], ...fields } };
      // What was typed while the disk was read is newer.
      const untouched = Object.entries(fields).filter(
        ([field]) => state[slice]![field] === start[slice]![field],
      );
      slices[slice] = Object.freeze({ ...state[slice], ...Object.fromEntries(untouched) });
    }
    store.dispatch(keptRead(slices));
  }

  async function begin() {
    const version = await storage.get('reducerVersion').catch(() => VERSION);
    if (version !== VERSION) await Promise.all((await keptKeys()).map((key) => storage.remove(key)));
    await storage.set('reducerVersion', VERSION);
    // Everybody's drafts count, also of who isn't signed in now.
    dropPictures(async () => {
      const texts = await Promise.all((await keptKeys()).map(storage.get));
      return texts.filter((text) => text !== null);
    }).catch(crashReports.report);
    owner = (await storage.get('keptFor')) ?? '';
    await read();
  }

  let ready: Promise<void> | undefined;

  return {
    flush,

    /** Brings back what was kept. When the disk fails, the app goes on without it. */
    start() {
      store.subscribe(note);
      AppState.addEventListener('change', (now) => {
        if (now !== 'active') void flush();
      });
      ready = begin().catch(crashReports.report);
      return ready;
    },

    /** Puts away the work of the last user and brings back that of this one; without a user, nobody's. */
    async openFor(user?: { userId: string; companyId: string }) {
      await ready;
      const next = user ? encodeURIComponent(`${user.userId} ${user.companyId}`) : '';
      if (next === owner) return;
      void flush();
      writing = writing.then(() => storage.set('keptFor', next)).catch(crashReports.report);

      const { printSetting, showSetting, shoppingCart } = store.getState();
      const { oftenUsedWorkTabItems } = shoppingCart;
      disk = {
        ...start,
        printSetting,
        showSetting,
        shoppingCart: { ...start.shoppingCart, oftenUsedWorkTabItems },
      };
      // What was typed before the user was known stays, and is theirs.
      if (owner) store.dispatch(keptRead(disk));
      owner = next;
      await read();
    },
  };
}

const keptKeys = async () => (await storage.keys()).filter((key) => key.startsWith('kept/'));

async function write(key: string, value: unknown) {
  try {
    const text = pack(value);
    await (text === undefined ? storage.remove(key) : storage.set(key, text));
  } catch (error) {
    crashReports.report(error);
  }
}
