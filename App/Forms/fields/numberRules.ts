// For counts. Fields of type "digits" have these rules by themselves.

/** The server takes no larger ones. */
const largestCount = 2 ** 31 - 1;

export const isWhole = (label: string) => ({
  check: (typed: string) => Number.isInteger(Number(typed)),
  message: `${label}只能填写整数`,
});

export const isNotTooLarge = (label: string) => ({
  check: (typed: string) => Math.abs(Number(typed)) <= largestCount,
  message: `${label}太大，请核对`,
});
