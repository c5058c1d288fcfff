/*
 * Checks on a fake clock when debounced calls are made and with which text, and what `flush` and
 * `cancel` do to one still due.
 */
import { debounce } from './debounce';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** When each call was made, and with what, for texts asked for at the given times. */
function run(asked: [at: number, text: string][]) {
  const made: [number, string][] = [];
  const start = Date.now();
  const search = debounce((text: string) => made.push([Date.now() - start, text]), 500, 1500);
  for (const [at, text] of asked) {
    // Timers due on the way fire before the next text is asked for.
    jest.advanceTimersByTime(start + at - Date.now());
    search(text);
  }
  jest.runAllTimers();
  return made;
}

test('makes the last of a burst of calls, and one at least every so often', () => {
  expect(
    run([
      [0, '棉'],
      [200, '棉布'],
      [400, '棉布 40 支'],
    ]),
  ).toEqual([[900, '棉布 40 支']]);
  // Keys come every 300 ms. Key 4 at 1200 may wait only until 1500, key 9 only until 3000, and key
  // 10 rests its full 500.
  const typing = Array.from({ length: 11 }, (_, key): [number, string] => [key * 300, String(key)]);
  expect(run(typing)).toEqual([
    [1500, '4'],
    [3000, '9'],
    [3500, '10'],
  ]);
});

test('makes a due call at once, and only once', () => {
  const call = jest.fn();
  const later = debounce(call, 500);
  later('a');
  later.flush();
  later.flush();
  later('b');
  later.cancel();
  jest.runAllTimers();
  expect(call.mock.calls).toEqual([['a']]);
});
