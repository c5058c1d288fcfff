/** A number, a numeric text, or nothing. */
export type Numeric = number | string | null | undefined;

/**
 * The decimals of all that two are too few for: cloth that takes 0.004 kg a metre takes 4 kg a kilometre. Quantities and
 * amounts of money have two.
 */
export const decimals = { price: 5, measure: 5, rate: 5, recipeWeight: 3 } as const;

/** The most that a quantity, a price or an amount may be ("1 亿"). */
export const OutOfCount = 100_000_000;

const isEmpty = (value: Numeric) => value == null || value === '';

/**
 * Rounds halves away from zero, as people reckon. Sums of decimals are a hair off in binary (1.005 is stored as
 * 1.00499…), so the value is taken at the 15 digits that a number holds for certain, and the point moved as text.
 */
export function round(value: number, decimals: number): number {
  const [digits, exponent] = Math.abs(value).toExponential(14).split('e');
  const whole = Math.round(Number(`${digits ?? ''}e${Number(exponent) + decimals}`));
  if (!Number.isSafeInteger(whole)) return value;
  return Math.sign(value) * Number(`${whole}e${-decimals}`);
}

/** Digits, letters and signs that a Chinese keyboard gives in full width, as they stand on labels. */
export const plainSigns = (text: string) =>
  text.replace(/[０-９Ａ-Ｚａ-ｚ＋－．／]/g, (sign) => String.fromCharCode(sign.charCodeAt(0) - 0xfee0));

/** The same for a number, with the stop that such a keyboard gives for a point. */
export const plainDigits = (text: string) => plainSigns(text).replace(/(\d)。/g, '$1.');

/** A mobile number, which people paste in groups of digits, and contacts with the code of the country. */
export const mobileTyped = (text = '') =>
  plainDigits(text)
    .replace(/[\s-]/g, '')
    .replace(/^(\+|00)86(?=1)/, '');

/**
 * A typed number, without the commas that group thousands. Whatever else is no number stays, such as "12,5", for the rule of
 * its field to refuse: taken for 125, it would cost ten times the cloth.
 */
export function numberTyped(text = '') {
  const typed = plainDigits(text).trim();
  return /^-?\d+(,\d{3})+(\.\d*)?$/.test(typed) ? typed.replaceAll(',', '') : typed;
}

/** A number of a record as a form holds it, where it is a typed text: with the decimals that can be typed. Nothing for none. */
export const numberText = (value: Numeric) =>
  value == null ? undefined : String(typeof value === 'number' ? round(value, 5) : value);

/** The rounded number, to show, add and compare; 0 for nothing or for a text that is no number. */
export function floatNumberToFixed(value: Numeric, decimals = 2): number {
  return round(Number(value) || 0, decimals);
}

/** An amount to show, its thousands set apart. With the flag it always has two decimals. */
export function dealNumber(amount: Numeric, withDecimals = false): string {
  const value = floatNumberToFixed(amount);
  const [whole = '', decimals] = (withDecimals ? value.toFixed(2) : String(value)).split('.');
  const grouped = whole.replace(/\B(?=(\d{3})+$)/g, ',');
  return decimals ? `${grouped}.${decimals}` : grouped;
}

/** Whether it is empty or a number: "12.5", but neither "12,5" nor "1.2.3". */
export const isNumeric = (value: Numeric) => Number.isFinite(Number(value ?? 0));

/**
 * The number that a request carries; nothing for an empty value. What is no number is refused: nobody means 0 by it. No price
 * or quantity has more than five decimals.
 */
export function floatNumberToFixedInSubmit(value: Numeric, decimals = 5): number | undefined {
  if (!isNumeric(value)) throw new Error(`“${String(value)}”不是数字，请修改`);
  return isEmpty(value) ? undefined : floatNumberToFixed(value, decimals);
}

/** The same for a count, such as one of rolls; null where no number was typed. */
export const wholeNumber = (value: Numeric): number | null =>
  isEmpty(value) || !Number.isFinite(Number(value)) ? null : Math.trunc(Number(value));

/** A price in a document: with all its decimals, as the amount is reckoned, and two at least; "-" stays "-". */
export function floatNumberToFixedForce(value: Numeric): string {
  if (isEmpty(value) || value === '-') return '-';
  const price = floatNumberToFixed(value, 5);
  return price === floatNumberToFixed(price) ? price.toFixed(2) : String(price);
}

/** A fraction in per cent. */
export function floatToPercent(fraction: Numeric): number | undefined {
  return isEmpty(fraction) ? undefined : floatNumberToFixed(Number(fraction) * 100);
}

/** How much of the total a part is, in per cent unless another whole is given; 0 when there is no total. */
export function getPercentage(part: Numeric, total: Numeric, decimals = 2, whole = 100): number {
  return Number(total) ? floatNumberToFixed((Number(part) / Number(total)) * whole, decimals) : 0;
}

/** The rate as a request carries it; nothing for a missing rate or one of 0. */
export function getExchangeRate(rate: Numeric): number | undefined {
  return Number(rate) || undefined;
}

/** The size of a label in whole millimetres, from its dots and the dots per inch. */
export function handlePxToMM(dots: number, dotsPerInch: number): number {
  return round((dots / dotsPerInch) * 25.4, 0);
}
