/*
 * Lists the price changes of an order, one card for each. The query's result comes in through
 * withData, and allRows makes the list's props from it and the rows, which are undefined as long
 * as there is no order.
 */
import { PriceChangeCard } from '@/Components/Display/PriceChangeCard';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import { withData } from '@/Data/withData';
import { fetchOrderPriceChanges } from '../queries';

/** How the prices of the order's lines have changed. */
export const OrderPriceChanges = withData(
  [fetchOrderPriceChanges],
  function OrderPriceChanges({ orderPriceChanges }) {
    return (
      <PaginatedList
        {...allRows(orderPriceChanges, orderPriceChanges.order?.priceChanges)}
        renderItem={(change) => <PriceChangeCard change={change} />}
      />
    );
  },
);
