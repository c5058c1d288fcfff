import { nameOfLeft, type Take } from '@/Forms/takes';
import { figureIn, type LineNow, type LinesNow, takenByShipment } from '@/Screens/Orders/takenByShipment';
import { linePrice } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import type { Goods, ShippedLine } from './goodsToShip';

/** What was agreed anew since a line was completed. Who isn't shown the price has entered none: the new one holds. */
function agreedAnew(
  { goods: { productVariant: variant }, line }: Shipped,
  now: LineNow | undefined,
): Pick<Take, 'refusal' | 'news'> {
  const { agreed, price: own } = line;
  if (!now || !agreed) return {};
  const { quantityUnitLabel: unit, price } = now;
  if (agreed.unit && agreed.unit.name !== unit.name)
    return { refusal: `${variant.name} 已改为按${typeToLabel(unit)}下单，请重新编辑该产品` };
  const isNew =
    price != null && own !== undefined && ![agreed.price, own].some((one) => Number(one) === price);
  if (!isNew) return {};
  const name = nameOfLeft(variant, '订单单价');
  const change = `由 ${linePrice(now, agreed.price)} 变为 ${linePrice(now)}，本次 ${linePrice(now, own)}`;
  return { news: `您填写时，${name}${change}` };
}

type Shipped = { goods: Goods; line: ShippedLine };

/** The same of the goods that are chosen in a form. */
export const shippedOfOrder = (
  chosen: readonly Shipped[],
  orderItemOf: (goods: Goods) => string | undefined,
  lines: LinesNow,
) =>
  takenByShipment(
    chosen.map(({ goods, line }) => {
      const orderItemId = orderItemOf(goods);
      return {
        ...agreedAnew({ goods, line }, lines.get(orderItemId)),
        orderItemId,
        goods: goods.productVariant,
        quantity: line.qty,
        unit: line.unit,
        seen: figureIn(goods.unshipmentsQuantityWithUnit ?? goods.orderItem?.unshipmentsQuantityWithUnit),
      };
    }),
    lines,
  );
