/*
 * Checks the projection and the choice of pieces against fixed numbers.
 */
import { piecesAround, pointOf } from './mercator';

test('a place lies on the piece that map services give for it', () => {
  const { x, y } = pointOf({ longitude: 120.58, latitude: 30.05 }, 15);
  expect([Math.floor(x / 256), Math.floor(y / 256)]).toEqual([27_359, 13_514]);
  expect(pointOf({ longitude: 0, latitude: 0 }, 1)).toEqual({ x: 256, y: 256 });
});

test('pieces fill the frame, go round the world and end at its poles', () => {
  // The frame begins at 10 - 150 = -140, so column -1 comes first: it wraps to 1 of the two
  // columns and lies at -256 + 140 = -116. Row -1 is left out.
  const pieces = piecesAround({ x: 10, y: 10 }, 1, { width: 300, height: 300 });
  expect(pieces.map(({ column, row, left, top }) => [column, row, left, top])).toEqual([
    [1, 0, -116, 140],
    [0, 0, 140, 140],
  ]);
});
