import { PriceChangeCard } from '@/Components/Display/PriceChangeCard';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import type { OrderFragment } from '@/Data/generated/graphql';
import { useFollowing } from '@/Data/useFollowing';
import { props, withData } from '@/Data/withData';
import { fetchOrderPriceChanges } from '../queries';

/** How the prices of the order's lines have changed. */
export const OrderPriceChanges = withData(
  [fetchOrderPriceChanges, props<{ of: OrderFragment }>()],
  function OrderPriceChanges({ orderPriceChanges, of }) {
    useFollowing(of, orderPriceChanges);
    return (
      <PaginatedList
        {...allRows(orderPriceChanges, orderPriceChanges.order?.priceChanges)}
        itemKey="id"
        renderItem={(change) => <PriceChangeCard change={change} />}
      />
    );
  },
);
