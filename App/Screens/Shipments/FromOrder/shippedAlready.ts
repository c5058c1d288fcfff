import type { QuantityLeftQuery } from '@/Data/generated/graphql';
import { beyondOrder } from '@/Screens/Orders/beyondOrder';
import type { Goods, ShippedLine } from './goodsToShip';

type Ask = (line: { id: string }) => Promise<QuantityLeftQuery>;

/** For lines of an order, and for plans that were made for one. */
export const shippedAlready = (
  chosen: readonly { goods: Goods; line: ShippedLine }[],
  isFromPlans: boolean,
  ask: Ask,
) =>
  beyondOrder(
    chosen.map(({ goods, line }) => ({
      orderItemId: isFromPlans ? goods.orderItem?.id : goods.id,
      name: `${goods.productVariant.name} ${goods.productVariant.variantCode ?? ''}`.trim(),
      quantity: line.qty,
      unit: line.unit?.value,
    })),
    ask,
    {
      // What is left is told as a text, with its unit.
      taken: ({ quantity, unshipmentsQuantityWithUnit: left }) =>
        left ? quantity - Number.parseFloat(left) : 0,
      verb: '已开出仓单',
      message: '出仓数量将超过下单数量，是否继续出仓？',
    },
  );
