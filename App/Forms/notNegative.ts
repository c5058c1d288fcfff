/** For a quantity or a price that a slip of the thumb mustn't turn around. */
export const notNegative = (label: string) => ({
  check: (typed: string) => !(Number(typed) < 0),
  message: `${label}不能为负数`,
});
