import {
  keptOfVariant,
  type LineVariant,
  type ProductLine,
  type UnitOption,
} from '@/Forms/productLine/ProductLine';
import { type Label, typeToLabel } from '@/Utilities/labels';
import type { Numeric } from '@/Utilities/numbers';

/** A variant with what is wanted of it, as carts, copied orders and samples bring it along. */
export type GivenLine = LineVariant & {
  quantity?: Numeric;
  unit?: UnitOption | null;
  customValues?: readonly { customAttr: { id: string }; value?: string | null }[] | null;
  [field: string]: any;
};

const unitOf = (label: Label | null | undefined) =>
  label?.name ? { value: label.name, label: typeToLabel(label) } : undefined;

function lineOf({ customValues, ...given }: GivenLine): ProductLine {
  const { id, quantity, product, variantTypeLabel, variantCode } = given;
  const kept = Object.fromEntries(keptOfVariant.map((name) => [name, given[name]]));
  const label = [typeToLabel(variantTypeLabel), variantCode].filter(Boolean).join(': ');
  return {
    ...given,
    ...Object.fromEntries(customValues?.map(({ customAttr, value }) => [customAttr.id, value]) ?? []),
    whether_return: false,
    yard_count: quantity == null ? undefined : String(quantity),
    unit: given.unit ?? unitOf(given.quantityUnitLabel),
    product: product ? { value: product.id, label: product.name } : undefined,
    specification: { value: id, label, data: { ...kept, id } },
    productVariant: undefined,
  };
}

/** The lines that an order starts with. */
export const linesFromRecords = (records: Readonly<Record<string, GivenLine>>): Record<string, ProductLine> =>
  Object.fromEntries(Object.entries(records).map(([id, record]) => [id, lineOf(record)]));
