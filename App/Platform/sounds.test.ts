/*
 * Checks which sounds are played, and when, through the list `heard` that the `expo-audio` module
 * gives out here.
 */
import { playQuantitySound, playSoundNewPda } from './sounds';

const { heard }: { heard: string[] } = require('expo-audio');
const warned = jest.spyOn(console, 'warn').mockImplementation(() => {});

beforeEach(() => {
  heard.length = 0;
  warned.mockClear();
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

// `Number` drops outer zeros, so "3.50" is spoken as 3.5. The "-" of -2 has no sound: `playerOf`
// throws before the 2 is reached, which leaves one warning. "abc" ends the same way at the "N" of
// NaN.
test.each([
  ['3.50', ['3', 'point', '5']],
  ['007', ['7']],
  [-2, []],
  ['abc', []],
])('%p is spoken as %p', async (quantity, sounds) => {
  playQuantitySound(quantity);
  await jest.runAllTimersAsync();
  expect(heard).toEqual(sounds);
  expect(warned).toHaveBeenCalledTimes(sounds.length ? 0 : 1);
});

test('the next digit follows 200 ms after the last has ended', async () => {
  playQuantitySound(12);
  await jest.advanceTimersByTimeAsync(290);
  expect(heard).toEqual(['1']);
  await jest.advanceTimersByTimeAsync(20);
  expect(heard).toEqual(['1', '2']);
});

test('a newer number cuts the older short', async () => {
  playQuantitySound(12);
  // By now the 1 has ended and the pause before the 2 is running; after it the turn has changed,
  // so the 2 stays silent.
  await jest.advanceTimersByTimeAsync(150);
  playQuantitySound(34);
  await jest.runAllTimersAsync();
  expect(heard).toEqual(['1', '3', '4']);
});

test('a scan is answered by one of two tones', async () => {
  playSoundNewPda();
  playSoundNewPda(true);
  await jest.runAllTimersAsync();
  expect(heard).toEqual(['ok', 'bad']);
});
