/** Steps that read well, from 0 to just above the largest value: 4 of them, 0 included 5 ticks. */
export function roundSteps(values: readonly number[], steps = 4): number[] {
  const top = Math.max(0, ...values) || 1000;
  const size = 10 ** Math.floor(Math.log10(top / steps));
  const step = [1, 2, 2.5, 5, 10].map((part) => part * size).find((each) => each * steps >= top)!;
  return Array.from({ length: steps + 1 }, (_, at) => Number((at * step).toPrecision(12)));
}
