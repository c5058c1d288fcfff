// A keyboard for numbers has other signs, too, and what is no number would go out as 0, or as another number. The fields
// of type "number" and "digits" have these rules by themselves.

/** Of one text, or of one for each pattern. */
type Typed = string | Readonly<Record<string, string>>;

const all = (typed: Typed, fits: (number: number) => boolean) =>
  Object.values(typeof typed === 'object' ? typed : [typed]).every((each) => fits(Number(each)));

/** "12.5", but neither "12,5" nor "1.2.3". */
export const isNumber = (label: string) => ({
  check: (typed: Typed) => all(typed, Number.isFinite),
  message: `${label}只能填写数字`,
});

/** The server takes no larger ones. */
const largestCount = 2 ** 31 - 1;

export const isWhole = (label: string) => ({
  check: (typed: Typed) => all(typed, (number) => Number.isInteger(number)),
  message: `${label}只能填写整数`,
});

export const isNotTooLarge = (label: string) => ({
  check: (typed: Typed) => all(typed, (number) => Math.abs(number) <= largestCount),
  message: `${label}太大，请核对`,
});
