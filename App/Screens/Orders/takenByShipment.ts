import type { QuantityLeftQuery } from '@/Data/generated/graphql';
import { agreedMore } from '@/Forms/takes';
import { type OfOrder, takenOfOrder } from './takenOfOrder';

type Ask = (line: { id: string }) => Promise<QuantityLeftQuery>;
type Order = NonNullable<QuantityLeftQuery['orderItem']>['order'];
type LineNow = Order['items'][number] & Pick<Order, 'shipments'>;
export type LinesNow = ReadonlyMap<string | undefined, LineNow>;

/** What is left of a line is told as a text, with its unit, and ends at 0. */
export const figureIn = (left: string | null | undefined) =>
  left ? Number.parseFloat(left.replaceAll(',', '')) : undefined;

/** An order comes with all of its shipments, and is asked for once, however many of its lines are shipped. */
export async function linesNow(ids: readonly (string | undefined)[], ask: Ask): Promise<LinesNow> {
  const lines = new Map<string | undefined, LineNow>();
  for (const id of ids) {
    const { orderItem } = !id || lines.has(id) ? {} : await ask({ id });
    const { items = [], shipments = [] } = orderItem?.order ?? {};
    for (const item of items) lines.set(item.id, { ...item, shipments });
  }
  return lines;
}

/** What a shipment takes of lines of orders, as these are by now. */
export const takenByShipment = (shipped: readonly OfOrder[], lines: LinesNow) =>
  takenOfOrder(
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
