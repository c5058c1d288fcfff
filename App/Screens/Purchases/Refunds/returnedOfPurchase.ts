import type { RawClothsReceptionItemFragment, RefundsOfPurchaseQuery } from '@/Data/generated/graphql';
import { nameOfLeft, type Take } from '@/Forms/takes';
import { type Amount, less, restIn } from '@/Utilities/amounts';
import type { Label } from '@/Utilities/labels';
import type { RefundedGoods } from './refundFields';

/** A line of the purchase; `quantity` is what came of it, as soon as some has. */
export type BoughtGoods = Pick<
  RawClothsReceptionItemFragment,
  | 'id'
  | 'productVariant'
  | 'price'
  | 'amount'
  | 'quantity'
  | 'purchasedQuantity'
  | 'quantityUnitLabel'
  | 'currencyUnitLabel'
  | 'financialPrice'
  | 'financialUnitLabel'
>;

/** What the supplier gives back for the goods: as much as he was to get, where that is told in their unit. */
export const creditedPrice = ({
  price,
  quantityUnitLabel,
  financialPrice,
  financialUnitLabel,
}: BoughtGoods) => (financialUnitLabel?.name === quantityUnitLabel.name ? (financialPrice ?? price) : price);

type Counted = { productVariant: { id: string }; quantity: number | null; quantityUnitLabel: Label | null };
/** Nothing as long as they are on their way. */
type Refunds = Partial<RefundsOfPurchaseQuery>;
type Purchase = { id: string; items: readonly BoughtGoods[] };

/** What can still go back of goods that were bought: returns tell the goods and not the line, so lines of the same count as one. */
function leftToReturn(purchase: Purchase, goods: BoughtGoods, { purchaseRefunds }: Refunds) {
  const returned = (purchaseRefunds?.nodes ?? [])
    .filter(({ rawClothsReception }) => (rawClothsReception?.id ?? purchase.id) === purchase.id)
    // Nothing will go back of what nobody has agreed to.
    .filter(({ creationAuditing }) => creationAuditing?.status !== 'refused')
    .flatMap(({ items }) => items);
  const { id, product: cloth } = goods.productVariant;
  const amountsOf = (lines: readonly Counted[]): Amount[] =>
    lines
      .filter(({ productVariant }) => productVariant.id === id)
      .map(({ quantity: value, quantityUnitLabel: unit }) => ({ value, unit, cloth }));
  return [...amountsOf(purchase.items), ...less(amountsOf(returned))];
}

/** How much of a line is proposed to go back: nothing of it once all has. */
export function proposedToReturn(purchase: Purchase, goods: BoughtGoods, refunds: Refunds) {
  const left = restIn(goods.quantityUnitLabel, leftToReturn(purchase, goods, refunds));
  return left && Math.min(left, goods.quantity);
}

/** What goes back of goods that were bought. */
export const returnedOfPurchase = (
  purchase: Purchase,
  chosen: readonly { goods: BoughtGoods; line: RefundedGoods }[],
  refunds: Refunds,
) =>
  chosen.map(({ goods, line }): Take => {
    const { productVariant: variant, quantityUnitLabel: unit } = goods;
    return {
      id: variant.id,
      name: nameOfLeft(variant, '可退数量'),
      left: leftToReturn(purchase, goods, refunds),
      by: [{ value: line.quantity, unit: line.unit, cloth: variant.product }],
      unit,
    };
  });
