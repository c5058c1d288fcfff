/** For quantities or a price that a slip of the thumb mustn't turn around. There may be one for each pattern. */
export const notNegative = (label: string) => ({
  check: (typed: string | Readonly<Record<string, string>>) =>
    !Object.values(typeof typed === 'object' ? typed : [typed]).some((each) => Number(each) < 0),
  message: `${label}不能为负数`,
});
