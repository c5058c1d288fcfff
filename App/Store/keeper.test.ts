/*
 * Checks what the keeper brings back after a restart, for whom, and how soon it writes. `start`
 * makes a new store over the same storage, so only what was written survives from one app to the
 * next. Work is kept only once `openFor` has named its owner. Timers are fake: a test lets the
 * keeper's delay pass with `saved`, or advances by 0 ms to prove that a write did not wait.
 */
import { AppState } from 'react-native';
import { keepPicture } from '@/Platform/keptPictures';
import { storage } from '@/Platform/storage';
import orderForm from './Drafts/orderFormDraft';
import { navChanged } from './nav';
import printSetting from './printSetting';
import shoppingCart from './shoppingCart';
import { createStore } from './store';

/**
 * The mocked module shares its set of files and its document folder, so that a test can add files
 * and move the folder.
 */
const { disk, Paths }: { disk: Set<string>; Paths: { document: string } } = require('expo-file-system');

const seller = { userId: 'u1', companyId: 'c1' };

/** Starts the app as after a kill: what an earlier one still had in mind is lost. */
async function start() {
  // A write still waiting dies with the old app. Left running, its timer could fire during the
  // next one and hide a loss.
  jest.clearAllTimers();
  const { store, keeper } = createStore();
  await keeper.start();
  // `draft` is a function so that it reads the current state at each call, not the one at the
  // start.
  return { ...store, ...keeper, draft: () => store.getState().orderFormDraft };
}

/**
 * Matches the 200 ms that the keeper waits. The async form also lets the promises of the write
 * run.
 */
const saved = () => jest.advanceTimersByTimeAsync(200);

beforeEach(async () => {
  // Must come before `start`, whose keeper sets timers.
  jest.useFakeTimers();
  // Also removes `keptFor` and `reducerVersion`, so no test inherits an owner.
  for (const key of await storage.keys()) await storage.remove(key);
});
afterEach(() => jest.restoreAllMocks());

it('brings a draft back after the app was killed', async () => {
  const app = await start();
  await app.openFor(seller);
  // `dueAt` and `note` name the same instant, 08:00 at +08:00 being 00:00 UTC, yet one must come
  // back as a date and the other as text.
  const values = {
    customer: { value: 'c', label: '张三' },
    dueAt: new Date('2026-05-04T08:00:00+08:00'),
    note: '2026-05-04T00:00:00.000Z',
    empty: null,
    images: [{ uri: 'file:///gone.jpg' }, { url: 'https://example.com/1.jpg' }],
  };
  app.dispatch(orderForm.orderFormValuesDraft(values));
  app.dispatch(orderForm.orderFormSaveProduct({ id: 'p', quantity: '100' }));
  await saved();

  const next = await start();
  expect(next.draft()).toEqual({
    ...app.draft(),
    orderValue: { ...values, images: [{ url: 'https://example.com/1.jpg' }] },
  });
  // The restored draft must still take actions, not just look right.
  next.dispatch(orderForm.orderFormRemoveProductItem('p'));
  expect(next.draft().products).toEqual({});
});

it('keeps the photos of a draft as long as the draft, wherever an update moves them', async () => {
  const app = await start();
  await app.openFor(seller);
  disk.add('file:///cache/wanted.jpg').add('file:///cache/removed.jpg');
  const uri = await keepPicture('file:///cache/wanted.jpg');
  // No draft names this picture, so the next start has to drop it.
  await keepPicture('file:///cache/removed.jpg');
  app.dispatch(orderForm.orderFormValuesDraft({ images: [{ uri }] }));
  await saved();

  // Moves all files to another folder, as an update may. The saved draft still dates from the old
  // folder, but its picture must come back with the new path.
  const files = [...disk].map((file) => file.replace('documents', 'updated'));
  disk.clear();
  for (const file of files) disk.add(file);
  Paths.document = 'file:///updated';
  const next = await start();
  const kept = 'file:///updated/pictures/wanted.jpg';
  expect(next.draft().orderValue).toEqual({ images: [{ uri: kept }] });
  expect([...disk]).toEqual([kept]);
});

it('keeps a cleared draft cleared, even if the app dies at once', async () => {
  const app = await start();
  await app.openFor(seller);
  const empty = app.draft();
  app.dispatch(orderForm.orderFormSaveProduct({ id: 'p' }));
  await saved();
  // This change is still waiting when the draft is cleared. The clearing replaces it under the
  // same key with a removal, and is written at once.
  app.dispatch(orderForm.orderFormSaveProduct({ id: 'late' }));
  app.dispatch(orderForm.orderFormClearDraft());
  await jest.advanceTimersByTimeAsync(0);
  expect((await start()).draft()).toEqual(empty);
});

const listening = jest.spyOn(AppState, 'addEventListener');

type App = Awaited<ReturnType<typeof start>>;

it.each<[string, (app: App) => void]>([
  [
    'the app goes to the background',
    () => {
      // The listener registered last is that of the app just started.
      const [, changed] = listening.mock.lastCall as [string, (now: string) => void];
      changed('background');
    },
  ],
  [
    'the user leaves the step',
    ({ dispatch }) => dispatch(navChanged({ index: 0, routes: [{ key: 'k', name: 'product' }] } as never)),
  ],
])('writes at once when %s', async (_, happens) => {
  const app = await start();
  await app.openFor(seller);
  app.dispatch(orderForm.orderFormValuesDraft({ note: '急' }));
  happens(app);
  // Without the event the note would wait 200 ms, and `start` would discard it with the timers.
  await jest.advanceTimersByTimeAsync(0);
  expect((await start()).draft().orderValue).toEqual({ note: '急' });
});

it('shows nobody the work of another user or company, and everybody the settings of the phone', async () => {
  const app = await start();
  // Typed before the server has told who is signed in.
  app.dispatch(orderForm.orderFormValuesDraft({ note: 'mine' }));
  await app.openFor(seller);
  app.dispatch(shoppingCart.addItems({ v: { id: 'v' } }));
  app.dispatch(shoppingCart.addOftenUsedWorkTabItems([{ id: '1', route: 'Order', text: '订单' }]));
  app.dispatch(printSetting.printSettingSuccess({ needCopy: false }));

  // Nobody signed in, another user, another company: a change of either id is enough to hide the
  // work, while the phone's settings stay.
  for (const other of [undefined, { ...seller, userId: 'u2' }, { ...seller, companyId: 'c2' }]) {
    await app.openFor(other);
    expect(app.draft().orderValue).toBeNull();
    expect(app.getState().shoppingCart).toMatchObject({ items: {}, oftenUsedWorkTabItems: [{ id: '1' }] });
    expect(app.getState().printSetting.payload.needCopy).toBe(false);
  }
  await app.openFor(seller);
  expect(app.draft().orderValue).toEqual({ note: 'mine' });
  await saved();

  // No `openFor` is needed here: the last owner is read from `keptFor` at the start.
  const next = await start();
  expect(next.draft().orderValue).toEqual({ note: 'mine' });
  expect(next.getState().shoppingCart).toEqual(app.getState().shoppingCart);
});

it('finds all of the last work when somebody signs out and in again at once', async () => {
  const app = await start();
  await app.openFor(seller);
  // Taken before the spy is set, or the slow version would call itself.
  const { set } = storage;
  jest.spyOn(storage, 'set').mockImplementation(async (...entry) => {
    await new Promise((written) => setTimeout(written, 50));
    return set(...entry);
  });
  app.dispatch(orderForm.orderFormValuesDraft({ note: '急' }));
  // Not awaited, so that the return overlaps the sign-out. The read for nobody finds another owner
  // and gives up; the second one waits for the writes.
  void app.openFor();
  const back = app.openFor(seller);
  // Three steps queue up at 50 ms each, the draft and `keptFor` twice, so about 150 ms would do.
  await jest.advanceTimersByTimeAsync(1000);
  await back;
  expect(app.draft().orderValue).toEqual({ note: '急' });
});

it('starts afresh when the shape of the state has changed', async () => {
  const app = await start();
  await app.openFor(seller);
  app.dispatch(orderForm.orderFormValuesDraft({ note: 'old' }));
  app.dispatch(printSetting.printSettingSuccess({ needCopy: false }));
  await saved();
  // Any version but the keeper's own makes it remove all kept entries, the phone's settings
  // included. Whoever raises `VERSION` must change the expected '8' below.
  await storage.set('reducerVersion', '7');

  const next = await start();
  expect(next.draft().orderValue).toBeNull();
  expect(next.getState().printSetting.payload.needCopy).toBe(true);
  expect(await storage.get('reducerVersion')).toBe('8');
});

it('goes on without an entry that cannot be read', async () => {
  const report = jest.spyOn(console, 'error').mockImplementation();
  const app = await start();
  await app.openFor(seller);
  app.dispatch(orderForm.orderFormValuesDraft({ note: 'whole' }));
  app.dispatch(orderForm.orderFormSaveProduct({ id: 'p' }));
  await saved();
  const broken = (await storage.keys()).find((key) => key.endsWith('.products')) as string;
  // Text cut off in the middle. Each field has an entry of its own, so only `products` falls back
  // to its empty start and `orderValue` survives.
  await storage.set(broken, '{"p":');

  const { orderValue, products } = (await start()).draft();
  expect({ orderValue, products }).toEqual({ orderValue: { note: 'whole' }, products: {} });
  expect(report).toHaveBeenCalled();
});
