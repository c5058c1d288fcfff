import { LANGUAGE } from '@/Platform/settings';
import { GramWeightUnitConversion, WidthUnitENConversion } from './unitConversions';

/** An enumeration value with its text for each locale. */
export type Label = { name?: string | null; zh_CN?: string | null };

/** The text to show for a label; empty when there is none. Servers that lack the app's language answer in Chinese. */
export function typeToLabel(label: Label | null | undefined): string {
  return label?.[LANGUAGE as 'zh_CN'] ?? label?.zh_CN ?? '';
}

/** One value of an enumeration, as the server describes it or as an option of a field. */
type EnumValue = { name: string; description?: string | null } | { value: string; label: string };

const valueOf = (entry: EnumValue) => ('name' in entry ? entry.name : entry.value);
const textOf = (entry: EnumValue) => ('name' in entry ? entry.description : entry.label) ?? '';

const findCurrency = (currency: string | null | undefined, values: readonly EnumValue[] | null | undefined) =>
  values?.find((entry) => valueOf(entry) === currency);

/** What the company's main currency is called; empty when it is not among the values. */
export function getCurrencyUnit(
  currency: string | null | undefined,
  values: readonly EnumValue[] | null | undefined,
): string {
  const found = findCurrency(currency, values);
  return found ? textOf(found) : '';
}

export const currencyValueToLabel: Record<string, string | undefined> = {
  rmb: '元',
  usd: '美元',
  eur: '欧元',
  jpy: '日元',
};

export const unitValueToLabel: Record<string, string | undefined> = {
  meter: '米',
  yard: '码',
  kg: '公斤',
  piece: '件',
};

/** The option that prefills an empty width or gram-weight unit; none when the company has not set one. */
export function getSettingDefaultValue(unit: string | null | undefined) {
  if (!unit) return undefined;
  return { value: unit, label: WidthUnitENConversion[unit] ?? GramWeightUnitConversion[unit] ?? unit };
}
