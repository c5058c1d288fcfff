/**
 * The first and the last row between two places in the window of a list that is scrolled by `offset`. A place below all
 * rows stands for the last one, unless both lie there. On the edge of two rows the upper one counts.
 */
export function rowsBetween(one: number, other: number, heights: readonly number[], offset: number) {
  const rowAt = (place: number) => {
    let bottom = -offset;
    return heights.findIndex((height) => {
      const top = bottom;
      bottom += height;
      return bottom > 0 && top <= place && place <= bottom;
    });
  };
  const end = heights.reduce((sum, height) => sum + height, -offset);
  const first = rowAt(Math.min(one, other));
  const last = Math.max(one, other) > end ? heights.length - 1 : rowAt(Math.max(one, other));
  return first < 0 || last < 0 ? undefined : { first, last };
}
