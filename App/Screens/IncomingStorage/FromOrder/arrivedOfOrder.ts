/*
 * Sets what is coming in against the agreed quantity of each order line and what its receptions
 * hold already, by way of `takenOfOrder`. An arrival whose received quantity is 0 or missing
 * counts with its expected one.
 */
import type { OrderArrivalsQuery } from '@/Data/generated/graphql';
import { agreedMore } from '@/Forms/takes';
import { takenOfOrder } from '@/Screens/Orders/takenOfOrder';
import type { Chosen } from './incomingInput';

/** What comes in of the lines of an order without a plan. */
export function arrivedOfOrder(chosen: readonly Chosen[], { order }: OrderArrivalsQuery) {
  // An order that isn't found counts as having no arrivals.
  const arrived = order?.receptions.flatMap(({ items }) => items) ?? [];
  return takenOfOrder(
    chosen.map(({ goods, line }) => ({
      orderItemId: goods.id,
      goods: goods.productVariant,
      quantity: line.qty,
      unit: line.unit,
    })),
    (id) => order?.items.find((item) => item.id === id),
    (item) => ({
      name: '未入仓数量',
      agreed: agreedMore(item),
      taken: arrived
        .filter(({ orderItem }) => orderItem?.id === item.id)
        .map(({ receivedQuantity, expectedQuantity, quantityUnitLabel: unit }) => ({
          value: receivedQuantity || expectedQuantity,
          unit,
        })),
    }),
  );
}
