import type { Entered } from '@/Forms/agreedAnew';
import type { Choice } from '@/Forms/defineForm';
import type { LineValues } from '@/Forms/productLine/ProductLine';
import { unitOption } from '@/Forms/recordOptions';
import { figureIn } from '@/Screens/Orders/takenByShipment';
import { type Cloth, proposedIn } from '@/Utilities/amounts';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { type Numeric, numberText } from '@/Utilities/numbers';
import { moreOrLessMark } from '@/Utilities/optionConstants';

/** A line of an order, or a plan that is finished. */
export type Goods = {
  id: string;
  quantity?: Numeric;
  quantityUnitLabel?: (Label & { name: string }) | null;
  batchCount?: Numeric;
  price?: Numeric;
  currencyUnitLabel?: Label | null;
  aliasName?: string | null;
  moreOrLess?: Numeric;
  moreOrLessMarkLabel?: Label | null;
  moreOrLessRange?: string | null;
  unshipmentsQuantityWithUnit?: string | null;
  orderItem?: {
    id?: string;
    unshipmentsQuantityWithUnit?: string | null;
    quantityUnitLabel?: (Label & { name: string }) | null;
  } | null;
  isPreOrder?: boolean;
  preOrderDay?: Numeric;
  productVariant: {
    id: string;
    name: string;
    variantCode?: string | null;
    variantTypeLabel?: Label | null;
    availableImages?: readonly { url: string }[];
    product?: Cloth | null;
  };
};

/** What the opener tells as `data`. */
export type Shipped = {
  /** The order, also that of a plan. */
  id?: string;
  /** "relatedOrder": the order was chosen where a new shipment begins. */
  mode?: string;
  product?: Goods | null;
  products?: readonly Goods[];
  fromProduction?: boolean;
  fromOrder?: boolean;
  fromSampleOrder?: boolean;
  isSample?: boolean;
  /** Marks plans as finished: those of which something was shipped. */
  callback?: (taken: readonly string[]) => unknown;
};

/** What is entered for a line, beside the company's own fields, which lie under their ids. */
export type ShippedLine = Pick<LineValues, 'moreOrLessWithMark' | 'aliasName'> & {
  preOrderDay?: string;
  qty?: string;
  batch_count?: string;
  unit?: Choice;
} & Entered;

/** The opener has chosen the goods: they aren't the lines of an order. */
export const isGiven = ({ product, products }: Shipped) => !!(product || products);

/** Of a line that has left in part, the rest. How many rolls that is, nobody knows yet. */
function restOf({ quantity, batchCount, unshipmentsQuantityWithUnit }: Goods) {
  const left = figureIn(unshipmentsQuantityWithUnit);
  return left === undefined || left >= Number(quantity)
    ? { qty: numberText(quantity), batch_count: numberText(batchCount) }
    : { qty: left ? numberText(left) : undefined };
}

/** What a plan counts in another unit than its order is still sold in that of the order. */
export const soldIn = ({ orderItem, quantityUnitLabel }: Goods) =>
  orderItem?.quantityUnitLabel ?? quantityUnitLabel;

/** What a line starts with until somebody says otherwise. */
export function startOf(goods: Goods): ShippedLine {
  const { moreOrLess, moreOrLessMarkLabel, quantityUnitLabel: own, productVariant } = goods;
  const unit = soldIn(goods);
  const { qty, ...rolls } = restOf(goods);
  const mark = moreOrLessMark.find(({ value }) => value === moreOrLessMarkLabel?.name);
  const isAgreed = !!moreOrLess && !!mark;
  return {
    preOrderDay: numberText(goods.preOrderDay),
    ...rolls,
    qty: unit === own ? qty : proposedIn(unit, { value: qty, unit: own, cloth: productVariant.product }),
    price: numberText(goods.price ?? 0),
    unit: unit ? unitOption(unit) : undefined,
    moreOrLessWithMark: isAgreed
      ? { value: String(moreOrLess), mark }
      : { value: '0', mark: moreOrLessMark[0]! },
    aliasName: goods.aliasName ?? undefined,
  };
}

export const unitText = (goods: Goods, line?: ShippedLine) =>
  line?.unit?.label ?? typeToLabel(goods.quantityUnitLabel);
