/*
 * Lists a customer's shipments below their totals and a bar for the shipping date. Changing the
 * period goes through `narrow`, and list and totals come from the same query, so they agree.
 */
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { props, withData } from '@/Data/withData';
import { fetchShipmentsForCustomerDetail } from '@/Screens/Shipments/queries';
import { ShipmentRecordCard } from '@/Screens/Shipments/ShipmentRecordCard';
import { type Period, PeriodBar } from './PeriodBar';

/** What was sent to the customer, with its sums. */
export const CustomerShipments = withData(
  [fetchShipmentsForCustomerDetail, props<{ customerId: string }>()],
  function CustomerShipments({ shipments: query, route }) {
    const { startDateDashboardWarehouse: start, endDateDashboardWarehouse: end } = route.params ?? {};
    // Starts from the warehouse dashboard's dates, if given. An end that is undefined is asked for
    // as null.
    const list = useNarrowedList(
      query,
      'shipments',
      { period: [start, end] as Period },
      ({ period: [shippedStartDate = null, shippedEndDate = null] }) => ({
        shippedStartDate,
        shippedEndDate,
      }),
    );
    // Before the first answer there is no `shipments`; the empty object then leaves all three
    // undefined and the summary hidden.
    const { totalCount, totalShippedQuantityLength, totalShippedQuantityWeight } = query.shipments ?? {};
    // Empty sums are dropped before joining, so a customer with lengths but no weights gets no
    // trailing comma.
    const quantities = [totalShippedQuantityLength, totalShippedQuantityWeight].filter(Boolean).join('，');
    return (
      <PaginatedList
        {...list.rows}
        renderItem={(shipment) => <ShipmentRecordCard data={shipment} />}
        ListHeaderComponent={
          <>
            {!query.loading && !!totalCount && (
              <SummaryBar content={`共计 ${totalCount} 条记录，出仓数量总计 ${quantities}`} />
            )}
            <PeriodBar
              title="发货日期"
              period={list.state.period}
              onChange={(period) => list.narrow({ period })}
            />
          </>
        }
      />
    );
  },
);
