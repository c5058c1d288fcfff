/*
 * Lists purchases by kind of goods and by status, with filters that suit the chosen kind.
 * `useDocumentList` holds the choices and turns them into query variables; the chosen kind then
 * comes back out of its state to pick the filters and to preset the screen for a new purchase.
 */
import { useCallback, useMemo } from 'react';
import type { ProductVariantCategory, PurchaseCardFragment } from '@/Data/generated/graphql';
import { isForbidden } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { DocumentList } from '@/Forms/records/DocumentList';
import { useDocumentList } from '@/Forms/records/useDocumentList';
import { opens } from '@/Store/navigation';
import { fromPurchaseList, purchaseKinds } from './boughtGoods';
import { PurchaseCard } from './PurchaseCard';
import { purchaseFilters } from './purchaseFilters';
import { fetchRawClothsReceptionsPurchase, purchaseItemPermission } from './queries';

/** What the company buys, one kind of goods at a time. */
export const PurchaseList = withData(
  [fetchRawClothsReceptionsPurchase, purchaseItemPermission],
  function PurchaseList({ rawClothsReceptions: purchases, purchaseItemPermission }) {
    const counts = purchases.rawClothsReceptionsMeta;
    // The last function maps filters to variables. The supplier filter is no variable itself:
    // supplier `7` becomes `shipperType: 'Supplier'` with `shipperId: '7'`, and without a supplier
    // neither is sent.
    const list = useDocumentList(
      purchases,
      'rawClothsReceptions',
      {
        variantCategory: purchaseKinds,
        status: [
          { id: 'auditing', title: '待审核', count: counts?.auditingCount, ifAny: true },
          { id: 'purchased', title: '待确认', count: counts?.purchasedCount },
          { id: 'arrived', title: '已确认', count: counts?.arrivedCount },
          { id: 'rejected', title: '已拒绝', count: counts?.rejectedCount, ifAny: true },
        ],
      },
      ({ supplier, ...filters }) => ({
        ...filters,
        ...(supplier && { shipperType: 'Supplier' as const, shipperId: supplier }),
      }),
    );
    const { state } = list;
    const variantCategory = state.variantCategory as ProductVariantCategory;
    // Kept until the kind changes, so other redraws don't hand the list new filters.
    const filters = useMemo(() => purchaseFilters(variantCategory), [variantCategory]);
    const showPrice = !isForbidden(purchaseItemPermission, 'view_price');

    // Keeps its identity while `showPrice` stays the same, which spares the list a new drawing
    // function on each render.
    const drawPurchase = useCallback(
      (purchase: PurchaseCardFragment) => (
        <PurchaseCard data={purchase} showPrice={showPrice} route={fromPurchaseList} />
      ),
      [showPrice],
    );
    return (
      <DocumentList
        list={list}
        title="产品采购"
        filters={filters}
        onCreate={opens('CreateRawClothReceptionPurchase', { variantCategory })}
        draw={drawPurchase}
      />
    );
  },
);
