/*
 * Lists a customer's order lines under a bar that narrows them by order date. The bar reads its
 * period from the list's state and hands changes back through `narrow`.
 */
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { props, withData } from '@/Data/withData';
import { OrderItemRecordCard } from '@/Screens/Orders/OrderItemRecordCard';
import { fetchOrderItemForCustomerDetail } from '@/Screens/Orders/orderItemQueries';
import { type Period, PeriodBar } from './PeriodBar';

/** What the customer ordered, line by line, and how much of it has left. */
export const CustomerOrderItems = withData(
  [fetchOrderItemForCustomerDetail, props<{ isAuditing: boolean }>()],
  function CustomerOrderItems({ orderItems, isAuditing, route }) {
    // Set when the sales dashboard opened the customer; otherwise both are undefined.
    const { startDateDashboardSale: start, endDateDashboardSale: end } = route.params ?? {};
    // The defaults turn an undefined end into null: `[undefined, undefined]` asks with `startDate:
    // null, endDate: null`, which means no limit.
    const list = useNarrowedList(
      orderItems,
      'orderItems',
      { period: [start, end] as Period },
      ({ period: [startDate = null, endDate = null] }) => ({ startDate, endDate }),
    );
    return (
      <PaginatedList
        {...list.rows}
        renderItem={(item) => <OrderItemRecordCard item={item} opens={!isAuditing} />}
        ListHeaderComponent={
          <PeriodBar
            title="下单日期"
            period={list.state.period}
            onChange={(period) => list.narrow({ period })}
          />
        }
      />
    );
  },
);
