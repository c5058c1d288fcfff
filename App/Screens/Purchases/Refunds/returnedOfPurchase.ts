import type { RawClothsReceptionItemFragment, RefundsOfPurchaseQuery } from '@/Data/generated/graphql';
import { nameOfLeft, type Take } from '@/Forms/takes';
import { type Amount, less } from '@/Utilities/amounts';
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
type Purchase = { id: string; items: readonly BoughtGoods[] };

/** What goes back of goods that were bought: returns tell the goods and not the line, so lines of the same count as one. */
export function returnedOfPurchase(
  purchase: Purchase,
  chosen: readonly { goods: BoughtGoods; line: RefundedGoods }[],
  { purchaseRefunds }: RefundsOfPurchaseQuery,
): Take[] {
  const returned = purchaseRefunds.nodes
    .filter(({ rawClothsReception }) => rawClothsReception?.id === purchase.id)
    // Nothing will go back of what nobody has agreed to.
    .filter(({ creationAuditing }) => creationAuditing?.status !== 'refused')
    .flatMap(({ items }) => items);
  return chosen.map(({ goods, line }) => {
    const { productVariant: variant, quantityUnitLabel: unit } = goods;
    const { product: cloth } = variant;
    const amountsOf = (lines: readonly Counted[]): Amount[] =>
      lines
        .filter(({ productVariant }) => productVariant.id === variant.id)
        .map(({ quantity: value, quantityUnitLabel }) => ({ value, unit: quantityUnitLabel, cloth }));
    return {
      id: variant.id,
      name: nameOfLeft(variant, '可退数量'),
      left: [...amountsOf(purchase.items), ...less(amountsOf(returned))],
      by: [{ value: line.quantity, unit: line.unit, cloth }],
      unit,
    };
  });
}
