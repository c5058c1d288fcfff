import { rateOf } from '../../App/Utilities/clothRate.ts';
import { dealNumber, round } from '../../App/Utilities/numbers.ts';
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';

export type Unit = 'meter' | 'yard' | 'kg' | 'piece';
export type Amount = { value: number; unit: Unit };

const names: Record<Unit, string> = { meter: '米', yard: '码', kg: '公斤', piece: '件' };

/** Rounds to cents, halves as the app does: only these take the long way. */
export function rounded(value: number) {
  const cents = value * 100;
  const isHalf = Math.abs(Math.abs(cents % 1) - 0.5) < 1e-6;
  return isHalf ? round(value, 2) : Math.round(cents) / 100;
}

export const sum = (values: readonly (number | null | undefined)[]) =>
  rounded(values.reduce<number>((total, value) => total + (value ?? 0), 0));

/** One amount per unit, in the order in which the units appear. */
export function totals(amounts: readonly Amount[]): Amount[] {
  const byUnit = new Map<Unit, number>();
  for (const { value, unit } of amounts) byUnit.set(unit, (byUnit.get(unit) ?? 0) + value);
  return [...byUnit].map(([unit, value]) => ({ unit, value: rounded(value) }));
}

export const nameOf = (unit: Unit) => names[unit];
export const asText = ({ value, unit }: Amount) => `${rounded(value)} ${names[unit]}`;
/** `['1200 米', '35 公斤']` */
export const asTexts = (amounts: readonly Amount[]) => totals(amounts).map(asText);
export const asLine = (amounts: readonly Amount[]) => asTexts(amounts).join('、') || null;

/** The sum in one unit, of what can be told in it; `rateOf` knows what the length of a cloth weighs. */
export const totalIn = (unit: Unit, amounts: readonly Amount[]) =>
  rounded(
    amounts
      .filter(({ unit: own }) => isLike(unit, own))
      .reduce((total, { value, unit: own }) => total + value * rateOf(unit, own)!, 0),
  );

/** `'1200 米'`, yards included. */
export const textIn = (unit: Unit, amounts: readonly Amount[]) =>
  asText({ value: totalIn(unit, amounts), unit });
/** The sum of what is measured in that very unit, as a text. */
export const textOf = (unit: Unit, amounts: readonly Amount[]) =>
  textIn(
    unit,
    amounts.filter((amount) => amount.unit === unit),
  );

/** Whether one can be told in the other. */
export const isLike = (one: Unit, other: Unit) => rateOf(one, other) !== undefined;

/** An amount of cloth as a line in that unit counts it: nothing, where nobody knows how much it is. */
export const asCounted = (unit: Unit, { value, unit: own }: Amount, cloth: Row | undefined): Amount =>
  isLike(unit, own) ? { value, unit: own } : { value: value * (rateOf(unit, own, cloth) ?? 0), unit };

/** The shape that the contract calls QuantitySummary. */
export function summary(amounts: readonly Amount[]) {
  const arrayData = totals(amounts).map(({ unit, value }) => ({ type: unit, value }));
  return { format: asLine(amounts) ?? '0', arrayData };
}

const currencies: Record<string, string> = { rmb: '元', usd: '美元', eur: '欧元', jpy: '日元' };

/** One amount of money per currency. */
export function money(amounts: readonly { value: number; currencyUnit: string }[]) {
  const byCurrency = new Map<string, number>();
  for (const { value, currencyUnit } of amounts) {
    byCurrency.set(currencyUnit, (byCurrency.get(currencyUnit) ?? 0) + value);
  }
  return Object.keys(currencies).flatMap((currencyUnit) => {
    const value = byCurrency.get(currencyUnit);
    return value === undefined ? [] : { currencyUnit, value: rounded(value) };
  });
}

/** The sums alone, for an app that names the currency itself. */
export const moneyFigures = (amounts: Parameters<typeof money>[0]) =>
  money(amounts)
    .map(({ value }) => value)
    .join('、') || null;

export const moneyLine = (amounts: Parameters<typeof money>[0]) =>
  money(amounts)
    .map(({ value, currencyUnit }) => `${dealNumber(value)} ${currencies[currencyUnit]}`)
    .join('、') || null;

/** What a line, a plan or a stock counts. */
export const inUnit = ({ quantity, quantityUnit }: Row): Amount => ({
  value: quantity ?? 0,
  unit: quantityUnit ?? 'meter',
});

/** An amount at the price of a line, with the tax that this price leaves out. */
export const withTax = (exact: number, line: Row | undefined) =>
  rounded(rounded(exact) + (line?.taxInclusive ? 0 : rounded((exact * (line?.taxRate ?? 0)) / 100)));

/** A price without its currency or unit is no price: both stand in one enumeration. */
export const priceUnit = (line: Row, company: Company) =>
  line.priceUnit ?? `${company.read(line, 'currencyUnit') ?? 'rmb'}_${line.quantityUnit ?? 'meter'}`;

/** What a roll still counts for, less what was deducted for defects. */
export const balance = (roll: Row): Amount => ({
  value: roll.unifieldLabelValue - (roll.unifieldDeductValue ?? 0),
  unit: roll.unifieldLabelUnit,
});

export const daysSince = (company: Company, time: string) =>
  Math.floor((Date.parse(company.today()) - Date.parse(time.slice(0, 10))) / 86_400_000);
