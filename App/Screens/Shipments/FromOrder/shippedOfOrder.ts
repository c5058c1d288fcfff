import type { QuantityLeftQuery } from '@/Data/generated/graphql';
import { agreedMore } from '@/Forms/takes';
import { takenOfOrder } from '@/Screens/Orders/takenOfOrder';
import { figureIn, type Goods, type ShippedLine } from './goodsToShip';

type Order = NonNullable<QuantityLeftQuery['orderItem']>['order'];
type Line = Order['items'][number] & Pick<Order, 'shipments'>;

/** An order comes with all of its shipments, and is asked for once, however many of its lines are shipped. */
async function linesNow(ids: readonly string[], ask: (line: { id: string }) => Promise<QuantityLeftQuery>) {
  const lines = new Map<string, Line>();
  for (const id of ids) {
    const { orderItem } = lines.has(id) ? {} : await ask({ id });
    const { items = [], shipments = [] } = orderItem?.order ?? {};
    for (const item of items) lines.set(item.id, { ...item, shipments });
  }
  return lines;
}

/** What a shipment takes of the lines of an order, also where its goods come from plans that were made for one. */
export async function shippedOfOrder(
  chosen: readonly { goods: Goods; line: ShippedLine }[],
  isFromPlans: boolean,
  ask: Parameters<typeof linesNow>[1],
) {
  const shipped = chosen.map(({ goods, line }) => ({
    orderItemId: isFromPlans ? goods.orderItem?.id : goods.id,
    goods: goods.productVariant,
    quantity: line.qty,
    unit: line.unit,
    seen: figureIn(goods.unshipmentsQuantityWithUnit ?? goods.orderItem?.unshipmentsQuantityWithUnit),
  }));
  const lines = await linesNow(
    shipped.flatMap(({ orderItemId }) => orderItemId ?? []),
    ask,
  );
  return takenOfOrder(
    shipped,
    (id) => lines.get(id),
    ({ shipments, unshipmentsQuantityWithUnit: left, quantity, quantityUnitLabel: unit, ...line }) => ({
      name: '待发货数量',
      taken: [{ value: quantity - (figureIn(left) ?? quantity), unit }],
      agreed: agreedMore({ ...line, quantity }),
      documents: shipments.filter(({ items }) => items.some(({ orderItem }) => orderItem?.id === line.id))
        .length,
    }),
  );
}
