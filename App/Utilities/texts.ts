import { unitValueToLabel } from './labels';
import { floatNumberToFixed, type Numeric } from './numbers';
import { moreOrLessMark } from './optionConstants';
import { quantityText } from './rollQuantities';

type Text = string | number | null | undefined;

/** A secondary text to append to a name; nothing for an empty one. */
export const getTextWithPrefix = (text: Text, prefix = ' - ') => (text ? `${prefix}${text}` : '');

export const getTextWithSuffix = (text: Text, suffix: string) => (text ? `${text}${suffix}` : '');

/** People, tags and the like in one line. */
export const namesOf = (records: readonly { name: string | null }[], separator = ', ') =>
  records.map(({ name }) => name ?? '').join(separator);

const signOf = (mark: string | null | undefined) =>
  moreOrLessMark.find(({ value }) => value === mark)?.label ?? '';

/** How much more or less than ordered may be delivered: "±5%". */
export const getTextWithMark = (value: Numeric, mark: string | null | undefined, suffix: string) =>
  `${signOf(mark)}${value ?? 0}${suffix}`;

/** The same allowance as a quantity of the line: "±25 米". */
export const getQuantityTextWithMark = (
  percentage: Numeric,
  mark: string | null | undefined,
  unit: string,
  quantity: Numeric,
) => `${signOf(mark)}${floatNumberToFixed((Number(quantity) * Number(percentage)) / 100)} ${unit}`.trim();

type UnitQuantity = { type: string; value: Numeric };

/** What a quantity summary has of one unit. */
export const getQuantitySummary = (quantity: UnitQuantity | null | undefined) =>
  quantity ? quantityText(quantity.value, unitValueToLabel[quantity.type] ?? '') : '-';

const kinds: Record<string, string> = { meter: 'length', yard: 'length', piece: 'piece' };

/** What it has of all units of a kind: goods are sold by the metre and by the yard. */
export const getQuantitySummaryForType = (
  summary: { arrayData: readonly UnitQuantity[] } | null | undefined,
  type: 'length' | 'weight' | 'piece',
) =>
  (summary?.arrayData ?? [])
    .filter((each) => (kinds[each.type] ?? 'weight') === type)
    .map(getQuantitySummary)
    .join('、') || '-';

type FactoryPattern = { variantCode?: string | null; color?: string | null };

export const getFactoryPatternName = (pattern: FactoryPattern | null | undefined) =>
  [pattern?.variantCode, pattern?.color].filter(Boolean).join(' ');

type Address = { [part in 'country' | 'province' | 'city' | 'area' | 'street']?: string | null };

/** An address in one line; a municipality, which is its own city, is named once. */
export const getAddress = (address: Address | null | undefined) =>
  [
    address?.country,
    address?.province,
    address?.city === address?.province ? '' : address?.city,
    address?.area,
    address?.street,
  ]
    .filter(Boolean)
    .join('');

/** The address as forms offer it: its category first, and `gap` after the country. */
export function getAddressText(
  address: (Address & { category?: string | null }) | null | undefined,
  gap = '',
): string {
  const { category, country, ...place } = address ?? {};
  return (category ? `( ${category} ) ` : '') + (country ? country + gap : '') + getAddress(place);
}

/** A tab or a heading with how many there are, once that is known: "动态 ( 3 )". */
export const counted = (title: string, count: number | null | undefined) =>
  count == null ? title : `${title} ( ${count} )`;
