/*
 * Lists the purchases of one supplier page by page, under a bar with their sums. The caller hands
 * in the query result, while the permission is fetched here and governs the price on the cards as
 * well as the total amount in the bar.
 */
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { isForbidden } from '@/Data/permits';
import { props, withData } from '@/Data/withData';
import { PurchaseCard } from '@/Screens/Purchases/PurchaseCard';
import { purchaseItemPermission } from '@/Screens/Purchases/queries';
import type { fetchPurchasesOfSupplier } from './queries';

type Purchases = NonNullable<(typeof fetchPurchasesOfSupplier)['gives']>;

/** What was bought from one supplier, with its sums. */
export const SupplierPurchases = withData(
  [purchaseItemPermission, props<{ purchases: Purchases }>()],
  function SupplierPurchases({ purchases, purchaseItemPermission }) {
    // Empty until the query has an answer; totals is then empty too.
    const found = purchases.rawClothsReceptions;
    const showPrice = !isForbidden(purchaseItemPermission, 'view_price');
    const totals = found && [
      `共计 ${found.pageInfo.totalCount} 条采购记录`,
      `采购长度总计 ${found.totalPurchasedLength ?? 0}`,
      `采购重量总计 ${found.totalPurchasedWeight ?? 0}`,
      ...(showPrice ? [`采购款项 ${found.totalPurchasedAmount.join('，')}`] : []),
    ];
    // The bar is drawn just for a count above zero, which also proves that totals exists where it
    // is joined.
    return (
      <PaginatedList
        {...pagedRows(purchases, 'rawClothsReceptions')}
        renderItem={(purchase) => <PurchaseCard data={purchase} showPrice={showPrice} />}
        ListHeaderComponent={
          found?.pageInfo.totalCount ? <SummaryBar content={`${totals!.join('，')}。`} /> : null
        }
        endSpace={20}
      />
    );
  },
);
