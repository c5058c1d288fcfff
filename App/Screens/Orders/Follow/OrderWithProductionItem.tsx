/*
 * Draws the card of an order with its stock and production figures, and unfolds into its lines.
 * The same figuresOf serves both levels: as badges for the order, and as rows after the usual ones
 * for each line. Empty texts, and a list of factory quantities with nothing in it, end up as a
 * dash.
 */
import { Badges } from '@/Components/Display/Badges';
import { RecordCard } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import type { FollowedOrdersQuery, OrderFiguresFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { orderLineRows } from '../orderLineRows';
import { standingOf } from '../standingOf';

type Props = {
  data: FollowedOrdersQuery['orders']['nodes'][number];
  hideCustomer: boolean;
};

/** What there is of an order or of one of its lines; a dash where there is nothing yet. */
const figuresOf = (record: OrderFiguresFragment): [label: string, value: string][] => [
  ['实时库存', record.quantityInStock || '-'],
  ['工厂出厂数量', record.expectedQuantity.join('，') || '-'],
  ['测量数量', record.totalActualQuantity || '-'],
  ['不干胶数量', record.totalLabelQuantity || '-'],
  ['发货数量', record.shipmentBalanceQuantity || '-'],
];

/** An order with what was made, measured and shipped for it. */
export function OrderWithProductionItem({ data, hideCustomer }: Props) {
  const { id, items, orderNumber } = data;
  // Without the customer the order number moves up into the title, and its row is dropped so that
  // it doesn't appear twice.
  return (
    <RecordCard
      record={data}
      title={hideCustomer ? orderNumber : data.customerName}
      badges={[
        [standingOf(data), 'blue'],
        data.urgent && ['紧急', 'red'],
        data.overdue && ['逾期', 'orange'],
      ]}
      rows={[!hideCustomer && ['订单号', orderNumber]]}
      images={data.images}
      unfolds={{
        count: items.length,
        // A function, so the lines are built only when it is called. Pressing a line opens the
        // production detail filtered to that line with the status set to null, while pressing the
        // card itself opens the order.
        draw: () =>
          items.map((item, index) => (
            <RecordLine
              key={item.id}
              index={index}
              title={item.productVariant.name}
              rows={[...orderLineRows(item), ...figuresOf(item)]}
              images={item.productVariant.availableImages}
              onPress={() =>
                navigate('OrdersWithProductionDetail', {
                  defaultFilterValue: { allOrderItemId: item.id, status: null },
                })
              }
            />
          )),
      }}
      onPress={() => navigate('OrderDetail', { data: { id } })}
    >
      <Badges badges={figuresOf(data).map(([label, value]) => [`${label} ${value}`])} />
    </RecordCard>
  );
}
