import { floatNumberToFixed, OutOfCount } from '@/Utilities/numbers';
import { isEmpty } from '../merging';
import { patternText, variantText } from '../recordOptions';
import type { Misfit } from '../useSubmit';
import {
  type Amount,
  type ChosenVariant,
  keptOfVariant,
  type LineValues,
  type LineVariant,
  type ProductLine,
  type VariantOption,
} from './ProductLine';

/** The flow to which a line belongs; a line of no flow is written into `orderDraft`. */
export type FormType = 'Order' | 'Shipment' | 'Refund' | undefined;

export const patternsOf = ({ specification, productVariant }: LineValues): readonly ChosenVariant[] =>
  [specification || productVariant || []].flat() as ChosenVariant[];

/** What an amount is for one pattern. */
export const amountOf = (amount: Amount | undefined, variantId: string) =>
  typeof amount === 'object' ? amount[variantId] : amount;

/**
 * The label of what was chosen, without the cost: that is for whoever chooses, and not for those who look on at a
 * preview.
 */
function labelOf({ label, data }: ChosenVariant) {
  const plain = patternText(data);
  return label.startsWith(plain) ? plain : label;
}

/** Lines go into a draft, which is written again at each change: whole records would slow that down. */
export function kept(chosen: ChosenVariant): VariantOption {
  const { value, images, data } = chosen;
  const fields = keptOfVariant.map((field) => [field, data[field]]);
  return {
    value,
    label: labelOf(chosen),
    images,
    data: { id: data.id, ...Object.fromEntries(fields) } as LineVariant,
  };
}

/** One line for each pattern or raw cloth that is chosen. */
export const linesOf = (values: LineValues, whether_return = false): ProductLine[] =>
  patternsOf(values).map((pattern) => {
    const { product, labelStyleIds } = values;
    return {
      ...values,
      ...(product && { product: { value: product.value, label: product.label, type: product.type } }),
      ...(labelStyleIds && {
        labelStyleIds: labelStyleIds.map(({ value, label, images }) => ({ value, label, images })),
      }),
      specification: values.specification && kept(pattern),
      productVariant: values.productVariant && kept(pattern),
      yard_count: amountOf(values.yard_count, pattern.value),
      batch_count: amountOf(values.batch_count, pattern.value),
      price: amountOf(values.price, pattern.value),
      id: pattern.value,
      whether_return,
    };
  });

/** Whether nothing of the goods is told yet: the rest fills itself in. */
export const isUntouched = (values: LineValues) =>
  (['product', 'specification', 'productVariant', 'yard_count', 'batch_count', 'price'] as const).every(
    (name) => isEmpty(values[name]),
  );

/** A line in a few words, such as "JC0001 色号: C1，300 米，单价 16.8". */
export function lineText({ product, specification, productVariant, yard_count, unit, price }: ProductLine) {
  const name = productVariant?.label ?? specification?.data.name;
  const goods = specification ? `${product?.label ?? name ?? ''} ${variantText(specification.data)}` : name;
  const quantity = `${yard_count || 0} ${unit?.label ?? ''}`.trim();
  return [goods?.trim(), quantity, price && `单价 ${price}`].filter(Boolean).join('，');
}

/** What the form starts from when a line is edited. */
export const valuesOf = ({ product, ...values }: ProductLine): Partial<LineValues> => ({
  ...values,
  product: product && { ...product, type: null },
});

/** Whether a text is a quantity: neither an empty one is, nor the 0 of what is sold out or of a few millimetres. */
const isQuantity = (text: string | undefined) => floatNumberToFixed(text) > 0;

type Field = 'yard_count' | 'batch_count' | 'price';
const refusal = (at: Field, message: string): Misfit => ({ at, message });

export function quantityRefusal(line: ProductLine, formType: FormType): Misfit | undefined {
  if (isQuantity(line.yard_count)) return undefined;
  if (formType !== 'Shipment') return refusal('yard_count', '请填写需求数量');
  return isQuantity(line.batch_count) ? undefined : refusal('yard_count', '请填写需求数量或者匹数');
}

function priceRefusal({ price }: ProductLine, formType: FormType) {
  // Goods may be shipped without a price once somebody has emptied it.
  if (formType === 'Shipment') return price === undefined ? refusal('price', '价格必填') : undefined;
  if (formType === 'Refund' && !price) return refusal('price', '请填写价格！');
  return Number(price) > 0 ? undefined : refusal('price', '价格应为正数！');
}

function limitRefusal({ yard_count, batch_count, price }: ProductLine) {
  if (Number(batch_count) > OutOfCount) return refusal('batch_count', '输入的匹数不能超过 1 亿');
  const quantity = Math.trunc(Number(yard_count));
  if (quantity > OutOfCount) return refusal('yard_count', '需求数量不能大于1亿');
  if (Number(price) > OutOfCount) return refusal('price', '价格不能超过1亿元！');
  return Number(price) * quantity > OutOfCount ? refusal('price', '金额不能超过1亿元！') : undefined;
}

/** Why a flow doesn't take a line, if so. Nobody has to fill in a price that is hidden from them. */
export const refusalOf = (line: ProductLine, formType: FormType, needsNoPrice = false) =>
  quantityRefusal(line, formType) ??
  (needsNoPrice ? undefined : priceRefusal(line, formType)) ??
  limitRefusal(line);
