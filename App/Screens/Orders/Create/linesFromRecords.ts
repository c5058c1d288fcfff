/*
 * Turns variants and their wanted amounts into order lines under the same keys. The given fields
 * are kept, custom values are laid over them under their attribute ids, and the fields set here
 * come last, so they win where names clash.
 */
import {
  keptOfVariant,
  type LineVariant,
  type ProductLine,
  type UnitOption,
} from '@/Forms/productLine/ProductLine';
import { unitOption, variantText } from '@/Forms/recordOptions';
import type { Numeric } from '@/Utilities/numbers';

/** A variant with what is wanted of it, as carts, copied orders and samples bring it along. */
export type GivenLine = LineVariant & {
  quantity?: Numeric;
  unit?: UnitOption | null;
  variantCategory?: string;
  customValues?: readonly { customAttr: { id: string }; value?: string | null }[] | null;
  [field: string]: any;
};

/**
 * Zero stays as '0'; only null and undefined give undefined.
 */
const textOf = (number: Numeric) => (number == null ? undefined : String(number));

function lineOf({ customValues, ...given }: GivenLine): ProductLine {
  const { id, quantity, price, product, unit, quantityUnit, quantityUnitLabel } = given;
  const kept = Object.fromEntries(keptOfVariant.map((name) => [name, given[name]]));
  const isRaw = given.variantCategory === 'raw';
  const variant = { value: id, label: isRaw ? given.name! : variantText(given), data: { ...kept, id } };
  // The unit falls back in steps: unit, then quantityUnit if it has a value, then one made from
  // quantityUnitLabel. The variant goes to productVariant for 'raw', else to specification;
  // linesToKeep tells the two kinds apart by productVariant.
  return {
    ...given,
    ...Object.fromEntries(customValues?.map(({ customAttr, value }) => [customAttr.id, value]) ?? []),
    whether_return: false,
    yard_count: textOf(quantity),
    price: textOf(price),
    unit: unit ?? (quantityUnit?.value ? quantityUnit : quantityUnitLabel && unitOption(quantityUnitLabel)),
    product: product ? { value: product.id, label: product.name } : undefined,
    specification: isRaw ? undefined : variant,
    productVariant: isRaw ? variant : undefined,
  };
}

/** The lines that an order starts with. */
export const linesFromRecords = (records: Readonly<Record<string, GivenLine>>): Record<string, ProductLine> =>
  Object.fromEntries(Object.entries(records).map(([id, record]) => [id, lineOf(record)]));
