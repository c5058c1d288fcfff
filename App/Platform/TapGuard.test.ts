/*
 * Runs rows of taps through `isStray` and compares which are dropped, then what `isRepeated` says
 * after the row's last tap.
 */
import { isRepeated, isStray } from './TapGuard';

let start = 0;

test.each<[string, taps: [at: number, target: number, x?: number][], dropped: boolean[], repeated: boolean]>([
  [
    'three on a button that opens a screen',
    [
      [0, 1],
      [150, 2],
      [300, 2],
    ],
    [false, true, true],
    true,
  ],
  [
    'one on the new screen, after a look at it',
    [
      [0, 1],
      [150, 2],
      [600, 2],
    ],
    [false, true, false],
    false,
  ],
  [
    'several on one button',
    [
      [0, 1],
      [100, 1],
      [200, 1],
    ],
    [false, false, false],
    true,
  ],
  [
    'two quick ones on two buttons',
    [
      [0, 1],
      [100, 2, 80],
    ],
    [false, false],
    false,
  ],
])('taps: %s', (_, taps, dropped, repeated) => {
  // The guard remembers the last tap across rows; ten seconds between them exceed its 300 ms
  // limit, so no row continues another.
  start += 10_000;
  // Without an `x` taps share one spot; 80 lies beyond the 30 that still count as the same place.
  const strays = taps.map(([at, target, pageX = 0]) =>
    isStray({ nativeEvent: { timestamp: start + at, target: target as never, pageX, pageY: 0 } }),
  );
  expect(strays).toEqual(dropped);
  // Whatever a tap turns on, a further one of these doesn't turn off again.
  expect(isRepeated()).toBe(repeated);
});
