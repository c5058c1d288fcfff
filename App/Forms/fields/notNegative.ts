/** For quantities or a price that a slip of the thumb mustn't turn around, also one for each pattern or beside its unit. */
export const notNegative = (label: string) => ({
  check: (typed: string | object) =>
    !Object.values(typeof typed === 'object' ? typed : [typed]).some((each) => Number(each) < 0),
  message: `${label}不能为负数`,
});
