/*
 * Turns variants that come with a wanted quantity and price into the product lines that a flow
 * starts with. Each record goes through lineOf, which copies the fields that are filled and works
 * out the unit. The keys of the records are kept, so a key may differ from the id of its line,
 * which is the variant's.
 */
import type { CartItem } from '@/Store/shoppingCart';
import { type Numeric, numberText } from '@/Utilities/numbers';
import { unitOption, variantText } from '../recordOptions';
import { keptOfVariant, type LineVariant, type ProductLine, type UnitOption } from './ProductLine';

type CustomValue = { value?: unknown } & ({ customAttr: { id: string } } | { customAttrId: string });

/** A variant with what is wanted of it, as carts, copied orders and samples bring it along. */
export type GivenLine = Omit<LineVariant, 'product'> &
  Partial<Pick<CartItem, 'price' | 'product' | 'quantityUnit'>> & {
    quantity?: Numeric;
    unit?: UnitOption | null;
    variantCategory?: string | null;
    customValues?: readonly CustomValue[] | null;
  };

/** The fields that a line brings along beside what its variant tells. */
const typed = [
  'batch_count',
  'tax_rate',
  'moreOrLessWithMark',
  'aliasName',
  'preCost',
  'width',
  'widthUnit',
  'gramWeight',
  'gramWeightUnit',
  'labelStyleIds',
] as const satisfies (keyof ProductLine)[];

/**
 * Leaves out null and undefined, but keeps 0, false and empty text.
 */
const pick = (given: { readonly [name: string]: unknown }, names: readonly string[]) =>
  Object.fromEntries(names.flatMap((name) => (given[name] == null ? [] : [[name, given[name]]])));

function lineOf(given: GivenLine): ProductLine {
  const { id, quantity, price, product, unit, quantityUnit, quantityUnitLabel, customValues } = given;
  // With any other category, or none, the variant goes into specification instead of
  // productVariant.
  const isRaw = given.variantCategory === 'raw';
  const data = { ...pick(given, keptOfVariant), id };
  const variant = { value: id, label: isRaw ? given.name! : variantText(given), data };
  const own = customValues?.map((each) => [
    'customAttrId' in each ? each.customAttrId : each.customAttr.id,
    each.value,
  ]);
  // The order counts: the fields written out after the spreads win over a custom value with the
  // same key. The unit is the given one, else a quantityUnit that has a value, else the variant's
  // own.
  return {
    ...pick(given, typed),
    ...Object.fromEntries(own ?? []),
    id,
    whether_return: false,
    yard_count: numberText(quantity),
    price: numberText(price),
    unit: unit ?? (quantityUnit?.value ? quantityUnit : quantityUnitLabel && unitOption(quantityUnitLabel)),
    product: product ? { value: product.id, label: product.name } : undefined,
    specification: isRaw ? undefined : variant,
    productVariant: isRaw ? variant : undefined,
  };
}

/** The lines that a flow starts with. */
export const linesFromRecords = (records: Readonly<Record<string, GivenLine>>): Record<string, ProductLine> =>
  Object.fromEntries(Object.entries(records).map(([id, record]) => [id, lineOf(record)]));
