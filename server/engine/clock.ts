/** All times are kept as the company's wall clock shows them. */
export const wallClock = (milliseconds: number) =>
  `${new Date(milliseconds + 8 * 3_600_000).toISOString().slice(0, 19)}+08:00`;
