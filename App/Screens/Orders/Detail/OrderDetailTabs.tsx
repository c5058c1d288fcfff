import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import type { OrderFragment } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { props, withData } from '@/Data/withData';
import { orderItemPermission, orderPermission } from '../queries';
import { OrderActivities } from './OrderActivities';
import { OrderInformation } from './OrderInformation';
import { OrderItemCard } from './OrderItemCard';
import { OrderPriceChanges } from './OrderPriceChanges';

type Props = {
  order: OrderFragment;
  withoutAction: boolean;
  hideCustomer: boolean;
  /** Loads the order anew after a change. */
  onRefetch: () => unknown;
};

/** The order and the records that hang on it. */
export const OrderDetailTabs = withData(
  [orderPermission, orderItemPermission, props<Props>()],
  function OrderDetailTabs({ order, withoutAction, hideCustomer, onRefetch, ...permissions }) {
    const showMoney = isPermitted(permissions.orderPermission, 'view_price');
    const showPrice = isPermitted(permissions.orderItemPermission, 'view_price');
    const showCost = isPermitted(permissions.orderItemPermission, 'view_cost');
    const details = (
      <PaginatedList
        data={order.items}
        itemKey="id"
        renderItem={(item) => (
          <OrderItemCard
            item={item}
            withoutAction={withoutAction}
            showPrice={showPrice}
            showCost={showCost}
            onRefetch={onRefetch}
          />
        )}
        ListHeaderComponent={
          <OrderInformation order={order} hideCustomer={hideCustomer} showMoney={showMoney} />
        }
        ListEmptyComponent={null}
        onFetch={onRefetch}
      />
    );
    return (
      <SwipeTabs
        pages={[
          { title: '订单详情', page: details },
          { title: '订单动态', page: <OrderActivities of={order} /> },
          ...(showPrice ? [{ title: '价格修改记录', page: <OrderPriceChanges of={order} /> }] : []),
        ]}
      />
    );
  },
);
