/*
 * Draws an order in a list with its badges, figures and shipping progress, and unfolds into its
 * lines. Selection props pass straight through to RecordCard, so the card itself holds no state.
 * The total and the progress bar both hang on totalQuantityUnitLabel, which is null when the lines
 * don't share a unit.
 */
import { PercentageBar } from '@/Components/Display/PercentageBar';
import { LabelledRow, RecordCard, type Selection } from '@/Components/Display/RecordCard';
import type { OrderCardFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { getPercentage } from '@/Utilities/numbers';
import { orderBadges } from './OrderBadges';
import { OrderCardItem } from './OrderCardItem';
import { OrderTitle } from './OrderTitle';
import type { OrderSight } from './orderSight';

type Order = OrderCardFragment;

/**
 * Permissions come in as plain flags, so the caller settles them and the card only obeys.
 */
type Props = Selection<Order> &
  Pick<OrderSight, 'hideCustomer' | 'showCost'> & {
    data: Order;
    route?: string;
  };

/** An order among others: whose it is, where it stands, how far it is shipped, and what was ordered. */
export function OrderCard(props: Props) {
  const { data: order, route = 'OrderDetail', hideCustomer, showCost, ...selection } = props;
  const { id, items } = order;
  // May exceed 100: 260 shipped of 200 gives 130. It is worked out in any case but shown only with
  // a common unit.
  const shipped = getPercentage(order.shippedQuantity, order.totalQuantity, 1, 100);
  return (
    <RecordCard
      {...selection}
      record={order}
      title={<OrderTitle order={order} hideCustomer={hideCustomer} />}
      badges={orderBadges(order)}
      rows={[
        !hideCustomer && ['订单号', order.orderNumber],
        order.totalQuantityUnitLabel && ['合计', figure(order, 'totalQuantity')],
        ['销售', order.sellers.map(({ name }) => name).join(', ')],
        ['下单时间', formatDate(order.orderedAt)],
        ['交付日期', formatDate(order.dueAt)],
      ]}
      images={order.images}
      unfolds={{
        count: items.length,
        // A function, so that the card can leave the lines undrawn until they are wanted. The flag
        // for costs goes on to each of them.
        draw: () =>
          items.map((item, index) => (
            <OrderCardItem key={item.id} item={item} index={index} showCost={showCost} />
          )),
      }}
      onPress={() => navigate(route, { data: { id, orderId: id } })}
    >
      {!!order.totalQuantityUnitLabel && (
        <LabelledRow label="发货进度">
          <PercentageBar percentage={shipped} />
        </LabelledRow>
      )}
    </RecordCard>
  );
}
