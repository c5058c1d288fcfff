import { agreedAnew } from '@/Forms/agreedAnew';
import { figureIn, type LinesNow, takenByShipment } from '@/Screens/Orders/takenByShipment';
import type { Goods, ShippedLine } from './goodsToShip';

type Shipped = { goods: Goods; line: ShippedLine };

/** What the goods that are chosen in a form take of their order's lines, and what was agreed on anew for them since. */
export const shippedOfOrder = (
  chosen: readonly Shipped[],
  orderItemOf: (goods: Goods) => string | undefined,
  lines: LinesNow,
) =>
  takenByShipment(
    chosen.map(({ goods, line }) => {
      const orderItemId = orderItemOf(goods);
      return {
        ...agreedAnew(goods.productVariant, '订单单价', line, lines.get(orderItemId)),
        orderItemId,
        goods: goods.productVariant,
        quantity: line.qty,
        unit: line.unit,
        seen: figureIn(goods.unshipmentsQuantityWithUnit ?? goods.orderItem?.unshipmentsQuantityWithUnit),
      };
    }),
    lines,
  );
