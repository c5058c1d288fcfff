/*
 * Checks the outcome of `getLongitudeAndLatitude` together with the time it took, on a fake clock.
 * `ask` turns a rejection into a value, so that one comparison covers both.
 */
import { Location } from 'expo-location/next';
import { getLongitudeAndLatitude } from './position';

/**
 * Never settles, so only the time limit can end the wait.
 */
const never = new Promise<never>(() => {});

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** What the caller gets, and after how long. */
async function ask() {
  const started = Date.now();
  // Caught before the timers run, or a rejection meanwhile would count as unhandled.
  const answer = getLongitudeAndLatitude().catch((error: unknown) => error);
  await jest.runAllTimersAsync();
  return [await answer, Date.now() - started];
}

test('longitude comes first', async () => {
  // The 0 also shows that the timer was cleared: left running, it would move the clock on to 3000.
  expect(await ask()).toEqual([[120.5, 30.1], 0]);
});

test('an old position is none', async () => {
  const old = { timestamp: Date.now() - 61_000, coordinates: { longitude: 1, latitude: 2 } };
  jest.mocked(Location.getPosition).mockResolvedValueOnce(old as never);
  expect(await ask()).toEqual([new Error('定位失败，请检查定位服务'), 0]);
});

test.each(['the position', 'the answer of the user'])(
  'gives up after three seconds without %s',
  async (missing) => {
    // The timer starts before `locate` asks for the permission, so an unanswered question uses up
    // the three seconds too.
    const late = missing === 'the position' ? Location.getPosition : Location.requestForegroundPermissions;
    jest.mocked(late).mockReturnValueOnce(never);
    expect(await ask()).toEqual([new Error('定位请求超时'), 3000]);
  },
);

test('a refusal can be told from a failure', async () => {
  jest.mocked(Location.requestForegroundPermissions).mockResolvedValueOnce({ granted: false } as never);
  expect(await ask()).toEqual([expect.objectContaining({ PERMISSION_DENIED: 1 }), 0]);
});
