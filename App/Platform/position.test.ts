import {
  getCurrentPositionAsync,
  getLastKnownPositionAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import { getLongitudeAndLatitude } from './position';

jest.mock('expo-location');

const here = { coords: { longitude: 113.3, latitude: 23.1 } };
const never = new Promise<never>(() => {});

beforeEach(() => {
  jest.useFakeTimers();
  jest.mocked(requestForegroundPermissionsAsync).mockResolvedValue({ granted: true } as never);
  jest.mocked(getLastKnownPositionAsync).mockResolvedValue(null);
  jest.mocked(getCurrentPositionAsync).mockResolvedValue(here as never);
});
afterEach(() => jest.useRealTimers());

/** What the caller gets, and after how long. */
async function ask() {
  const started = Date.now();
  const answer = getLongitudeAndLatitude().catch((error: unknown) => error);
  await jest.runAllTimersAsync();
  return [await answer, Date.now() - started];
}

test('longitude comes first', async () => {
  expect(await ask()).toEqual([[113.3, 23.1], 0]);
});

test('a fresh position serves where no new one comes', async () => {
  jest.mocked(getLastKnownPositionAsync).mockResolvedValue(here as never);
  jest.mocked(getCurrentPositionAsync).mockReturnValue(never);
  expect(await ask()).toEqual([[113.3, 23.1], 0]);
});

test.each(['the position', 'the answer of the user'])(
  'gives up after three seconds without %s',
  async (missing) => {
    const late = missing === 'the position' ? getCurrentPositionAsync : requestForegroundPermissionsAsync;
    jest.mocked(late).mockReturnValue(never);
    expect(await ask()).toEqual([new Error('定位请求超时'), 3000]);
  },
);

test('a refusal can be told from a failure', async () => {
  jest.mocked(requestForegroundPermissionsAsync).mockResolvedValue({ granted: false } as never);
  expect(await ask()).toEqual([expect.objectContaining({ PERMISSION_DENIED: 1 }), 0]);
});
