import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import type { OrderFragment } from '@/Data/generated/graphql';
import type { OrderSight } from '../orderSight';
import { OrderActivities } from './OrderActivities';
import { OrderInformation } from './OrderInformation';
import { OrderItemCard } from './OrderItemCard';
import { OrderPriceChanges } from './OrderPriceChanges';

type Props = {
  order: OrderFragment;
  sight: OrderSight;
  withoutAction: boolean;
  /** Loads the order anew after a change. */
  onRefetch: () => unknown;
};

/** The order and the records that hang on it. */
export function OrderDetailTabs({ order, sight, withoutAction, onRefetch }: Props) {
  const details = (
    <PaginatedList
      data={order.items}
      itemKey="id"
      renderItem={(item) => (
        <OrderItemCard item={item} sight={sight} withoutAction={withoutAction} onRefetch={onRefetch} />
      )}
      ListHeaderComponent={<OrderInformation order={order} sight={sight} />}
      ListEmptyComponent={null}
      onFetch={onRefetch}
    />
  );
  return (
    <SwipeTabs
      pages={[
        { id: 'details', title: '订单详情', page: details },
        { id: 'activities', title: '订单动态', page: <OrderActivities of={order} /> },
        ...(sight.showPrice
          ? [{ id: 'prices', title: '价格修改记录', page: <OrderPriceChanges of={order} /> }]
          : []),
      ]}
    />
  );
}
