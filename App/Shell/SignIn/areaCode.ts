/** Numbers from the mainland, Hong Kong, Taiwan and Macau; the first form that fits decides. */
const forms: [RegExp, string][] = [
  [/^1[3-9]\d{9}[*#]?$/, '+86'],
  [/^[69]\d{7}[*#]?$/, '+852'],
  [/^09\d{8}[*#]?$/, '+886'],
  [/^6[86]\d{5}[*#]?$/, '+853'],
];

/** Where a mobile number belongs; undefined for what is no number, or not all of one. */
export const areaCodeOf = (mobile: string) => forms.find(([form]) => form.test(mobile))?.[1];
