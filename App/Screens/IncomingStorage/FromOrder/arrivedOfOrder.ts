import type { OrderArrivalsQuery } from '@/Data/generated/graphql';
import { agreedMore } from '@/Forms/takes';
import { takenOfOrder } from '@/Screens/Orders/takenOfOrder';
import { converted } from '@/Utilities/rollQuantities';
import type { Chosen } from './incomingInput';

/** What comes in of the lines of an order without a plan. */
export function arrivedOfOrder(chosen: readonly Chosen[], { order }: OrderArrivalsQuery) {
  const arrived = order?.receptions.flatMap(({ items }) => items) ?? [];
  return takenOfOrder(
    chosen.map(({ goods, line }) => ({
      orderItemId: goods.id,
      goods: goods.productVariant,
      quantity: line.qty,
      unit: line.unit?.value,
    })),
    async ({ id }) => ({ orderItem: order?.items.find((item) => item.id === id) ?? null }),
    ({ id, quantity, quantityUnitLabel: unit, ...item }) => ({
      name: '未入仓数量',
      more: agreedMore({ ...item, quantity }),
      left: arrived
        .filter(({ orderItem }) => orderItem?.id === id)
        .reduce(
          (left, { receivedQuantity, expectedQuantity, quantityUnitLabel: own }) =>
            left - (converted(receivedQuantity || expectedQuantity, own.name, unit.name) ?? 0),
          quantity,
        ),
    }),
  );
}
