import type { QuantityLeftQuery } from '@/Data/generated/graphql';
import { agreedMore } from '@/Forms/takes';
import { takenOfOrder } from '@/Screens/Orders/takenOfOrder';
import { amountIn, type Goods, type ShippedLine } from './goodsToShip';

type Ask = (line: { id: string }) => Promise<QuantityLeftQuery>;

/** What a shipment takes of the lines of an order, also where its goods come from plans that were made for one. */
export const shippedOfOrder = (
  chosen: readonly { goods: Goods; line: ShippedLine }[],
  isFromPlans: boolean,
  ask: Ask,
) =>
  takenOfOrder(
    chosen.map(({ goods, line }) => ({
      orderItemId: isFromPlans ? goods.orderItem?.id : goods.id,
      goods: goods.productVariant,
      quantity: line.qty,
      unit: line.unit?.value,
      seen: amountIn(goods.unshipmentsQuantityWithUnit ?? goods.orderItem?.unshipmentsQuantityWithUnit),
    })),
    ask,
    ({ id, unshipmentsQuantityWithUnit: left, order: { shipments }, ...item }) => ({
      name: '待发货数量',
      left: amountIn(left),
      more: agreedMore(item),
      documents: shipments.filter(({ items }) => items.some(({ orderItem }) => orderItem?.id === id)).length,
    }),
  );
