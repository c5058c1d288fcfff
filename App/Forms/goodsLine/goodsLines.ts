import type { QuantityUnit } from '@/Data/generated/graphql';
import { floatNumberToFixed, wholeNumber } from '@/Utilities/numbers';
import { quantityText } from '@/Utilities/rollQuantities';
import type { Choice } from '../defineForm';
import type { PickedVariant } from '../productLine/fields/ProductVariantPicker';
import { kept } from '../productLine/lines';
import type { ChosenVariant, VariantOption } from '../productLine/ProductLine';

// Lines of goods that are only moved: what, how much of it, and how many rolls, without prices.

/** What the form holds; numbers are texts, as they were typed. */
export type GoodsValues = {
  productVariant?: PickedVariant;
  quantity?: string;
  quantityUnit?: Choice;
  batchCount?: string;
};

/** What a draft keeps, by the id of the variant. */
export type GoodsLine = Omit<GoodsValues, 'productVariant'> & {
  id: string;
  productVariant: VariantOption & { upData?: { value: string; label: string } };
};

export const chosenIn = ({ productVariant }: GoodsValues) =>
  [productVariant?.data ?? []].flat() as ChosenVariant[];

/** One line for each variant that is chosen. */
export const goodsLinesOf = (values: GoodsValues): GoodsLine[] =>
  chosenIn(values).map((variant) => {
    const { value, label } = values.productVariant?.upData ?? {};
    return {
      ...values,
      id: variant.value,
      productVariant: { ...kept(variant), ...(value && label && { upData: { value, label } }) },
    };
  });

/** What the form starts from when a line is edited. */
const goodsValuesOf = ({ productVariant, ...values }: GoodsLine): GoodsValues => {
  const { upData, ...data } = productVariant;
  return { ...values, productVariant: { value: data.value, data, upData } };
};

export const isUntouched = ({ productVariant, quantity, batchCount }: GoodsValues) =>
  !productVariant?.upData && !productVariant?.value && !quantity && !batchCount;

export const rollsOf = ({ batchCount }: GoodsLine) => wholeNumber(batchCount) ?? 0;

/** "300 米" */
const goodsText = (line: GoodsLine) =>
  `${line.productVariant.label}，${quantityText(line.quantity, line.quantityUnit)}`;

/** What a request says of a line. */
export const goodsInput = (line: GoodsLine) => ({
  productVariantId: line.id,
  quantityUnit: line.quantityUnit?.value as QuantityUnit | undefined,
  quantity: floatNumberToFixed(line.quantity),
  expectedBatchCount: rollsOf(line),
});

/** For the step of a create flow that takes such lines: see `lineStep`. */
export const goodsLines = {
  linesOf: goodsLinesOf,
  valuesOf: goodsValuesOf,
  textOf: goodsText,
  isUntouched,
};
