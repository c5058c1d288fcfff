/*
 * Works out, for lines about to be sent, how much of an order's need is still open after the
 * shipments that weren't rejected.
 */
import type { SentForOrderQuery } from '@/Data/generated/graphql';
import type { Take } from '@/Forms/takes';
import { converted } from '@/Utilities/rollQuantities';
import type { SentGoods } from './factoryShipmentValue';
import { type GoodsToSend, linesToSend } from './linesToSend';

/** What a factory is sent of the raw cloth that an order needs. */
export function sentForOrder(
  lines: readonly SentGoods[],
  items: readonly GoodsToSend[],
  { rawClothsShipments }: SentForOrderQuery,
): Take[] {
  const needed = linesToSend(items);
  const sent = rawClothsShipments.nodes
    .filter(({ status }) => status !== 'rejected')
    .flatMap((shipment) => shipment.items);
  return lines.flatMap(({ id, productVariant, quantity, quantityUnit }) => {
    // The ids must match the keys of linesToSend; a line without a counterpart, or without a
    // needed quantity, yields no entry.
    const need = needed[id];
    if (!need?.quantity) return [];
    const { value: unit, label } = need.quantityUnit ?? {};
    const whole = Number(need.quantity);
    // With 100 needed and 30 and 20 sent in the same unit, 50 is left. An item without a converted
    // figure takes nothing off.
    const left = sent
      .filter((item) => item.productVariant?.id === productVariant.value)
      .reduce(
        (rest, item) => rest - (converted(item.quantity, item.quantityUnitLabel.name, unit) ?? 0),
        whole,
      );
    const by = converted(quantity, quantityUnit?.value, unit) ?? 0;
    return { id, name: `${productVariant.label} 待发厂数量`, left, by, whole, unit: label };
  });
}
