/*
 * Adds up what earlier refunds of the purchase hold of each chosen variant, converted to the unit
 * the line was bought in, and builds one confirmation question that names the lines going beyond
 * what was bought. It gives undefined if no line does, so there is nothing to ask. A quantity that
 * cannot be converted counts as 0.
 */
import type { RawClothsReceptionItemFragment, RefundsOfPurchaseQuery } from '@/Data/generated/graphql';
import type { Question } from '@/Forms/useSubmit';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';
import { converted } from '@/Utilities/rollQuantities';
import type { RefundedGoods } from './refundFields';

type Returning = readonly { goods: BoughtGoods; line: RefundedGoods }[];

/** Asks before more goes back than was bought, where some has gone back already: a colleague may have done the same. */
export function returnedAlready(
  chosen: Returning,
  { purchaseRefunds }: RefundsOfPurchaseQuery,
): Question | undefined {
  const items = purchaseRefunds.nodes.flatMap((refund) => refund.items);
  const doubled = chosen.flatMap(({ goods, line }) => {
    const { productVariant: variant, quantity: bought, quantityUnitLabel: label } = goods;
    const counted = (quantity: Numeric, unit?: string | null) => converted(quantity, unit, label?.name) ?? 0;
    const returned = items
      .filter(({ productVariant }) => productVariant.id === variant.id)
      .reduce((sum, item) => sum + counted(item.quantity, item.quantityUnitLabel.name), 0);
    // A variant of which nothing has gone back is passed over here, however much is typed in now.
    // With 100 bought and 60 returned, another 40 makes exactly 100 and passes, while 41 is named
    // in the question.
    if (!returned || returned + counted(line.quantity, line.unit?.value) <= (bought ?? 0)) return [];
    const unit = typeToLabel(label);
    return `${variant.name} ${variant.variantCode ?? ''}：采购 ${bought ?? 0} ${unit}，已退 ${floatNumberToFixed(returned)} ${unit}`;
  });
  if (!doubled.length) return undefined;
  const message = `退货数量将超过采购数量，是否继续退货？\n${doubled.join('\n')}`;
  return { title: '提醒', message, confirm: '仍要退货' };
}

/** A line of the purchase; `quantity` is what was bought. */
export type BoughtGoods = Pick<
  RawClothsReceptionItemFragment,
  'id' | 'productVariant' | 'price' | 'quantityUnitLabel'
> & { quantity?: number | null; amount?: number | null };
