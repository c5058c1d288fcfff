import { linePrice, type PricedLine } from '@/Utilities/figure';
import { type Label, typeToLabel } from '@/Utilities/labels';
import type { Numeric } from '@/Utilities/numbers';
import { nameOfLeft, type Take } from './takes';

type UnitOfLine = (Label & { name: string }) | null | undefined;

/** A price that was entered, and what held for the goods then: who comes back to the form may find another one there. */
export type Entered = { price?: string; agreed?: { price?: Numeric; unit: UnitOfLine } };

/** What was agreed anew since a line was completed. Who isn't shown the price has entered none: the new one holds. */
export function agreedAnew(
  goods: { name: string; variantCode?: string | null },
  figure: string,
  { agreed, price: own }: Entered,
  now: (PricedLine & { quantityUnitLabel: UnitOfLine }) | undefined,
): Pick<Take, 'refusal' | 'news'> {
  if (!now || !agreed) return {};
  const { quantityUnitLabel: unit, price } = now;
  if (agreed.unit && agreed.unit.name !== unit?.name)
    return { refusal: `${goods.name} 已改为按${typeToLabel(unit)}计价，请重新编辑该产品` };
  const isNew =
    price != null && own !== undefined && ![agreed.price, own].some((one) => Number(one) === Number(price));
  if (!isNew) return {};
  const change = `由 ${linePrice(now, agreed.price)} 变为 ${linePrice(now)}，本次 ${linePrice(now, own)}`;
  return { news: `您填写时，${nameOfLeft(goods, figure)}${change}` };
}
