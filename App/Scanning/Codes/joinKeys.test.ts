/*
 * Fake timers stand in for the silence after a key, while the time of each key is handed over
 * separately. `press` moves both by the same amount; the last test lets them differ on purpose.
 */
import { joinKeys } from './joinKeys';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** Presses keys, each so many milliseconds after the one before it. */
function press(silence: number, ...keys: [key: string, after: number][]) {
  const reads: string[] = [];
  // An empty text is not recorded.
  const joined = joinKeys({ silenceAfter: () => silence, ended: (text) => text && reads.push(text) });
  let time = 1000;
  for (const [key, after] of keys) {
    jest.advanceTimersByTime(after);
    time += after;
    joined.add(key, time);
  }
  return { reads, joined };
}

const type = (text: string, apart: number) => text.split('').map((key): [string, number] => [key, apart]);

test('ten keys 20 ms apart are one read, once nothing has followed for 350 ms', () => {
  const { reads } = press(350, ...type('2603091234', 20));
  // The wait starts anew with each key, so the 349 ms count from the last one.
  jest.advanceTimersByTime(349);
  expect(reads).toEqual([]);
  jest.advanceTimersByTime(1);
  expect(reads).toEqual(['2603091234']);
});

test('a pause splits a text', () => {
  // The 400 ms before the 9 exceed the 350 allowed, so the 9 opens the second text.
  const { reads } = press(350, ...type('26030', 20), ['9', 400], ...type('1234', 20));
  jest.advanceTimersByTime(350);
  expect(reads).toEqual(['26030', '91234']);
});

test('a busy app that hears two codes in one go still tells them apart', () => {
  const reads: string[] = [];
  const keys = joinKeys({ silenceAfter: () => 50, ended: (text) => reads.push(text) });
  const codes = ['2603091234', '2603095678'];
  // No timer runs between these keys. Only their times tell the codes apart: the first ends at 45
  // ms, the second starts at 200, and 155 is more than 50.
  for (const [turn, code] of codes.entries())
    for (const [place, key] of code.split('').entries()) keys.add(key, turn * 200 + place * 5);
  jest.runAllTimers();
  expect(reads).toEqual(codes);
});
