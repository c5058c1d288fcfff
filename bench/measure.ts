/** A figure and what it is held to: a ratio of two things measured side by side, or a count. */
export type Row = { name: string; value: number; limit: number };
export type Case = () => Promise<Row[]>;

export const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]!;

/** Runs both in turn, so that whatever else the machine does meets both, and takes the median of what they compare to. */
export async function ratio(one: () => Promise<number>, other: () => Promise<number>, rounds = 15) {
  const ratios: number[] = [];
  for (let round = 0; round < rounds; round += 1) ratios.push((await one()) / (await other()));
  return median(ratios);
}
