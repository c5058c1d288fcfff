/*
 * Lists the transfers with status tabs, filters and a choice of two dates to sort by. `withData`
 * hands in the transfers and the warehouses; `useDocumentList` makes the list state from the
 * former, and the latter become filter options. `DocumentList` draws both, with `drawTransfer` for
 * the single card.
 */
import { useCallback } from 'react';
import type { TransferShipmentCardFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { namedOption } from '@/Forms/recordOptions';
import { DocumentList } from '@/Forms/records/DocumentList';
import { useDocumentList } from '@/Forms/records/useDocumentList';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import { opens, paramsOf } from '@/Store/navigation';
import { TransferShipmentCard } from './TransferShipmentCard';
import { transferFilters } from './transferFilters';
import { fetchTransferShipments } from './transferQueries';

const sorts = [
  { key: 'CreatedAt', title: '创建时间' },
  { key: 'DueAt', title: '交付时间' },
];

/** Finished goods that are moved between warehouses. */
export const TransferShipmentList = withData(
  [fetchTransferShipments, fetchWarehouses],
  function TransferShipmentList({ transferShipments, warehouses, route }) {
    // The route may come without a default filter; the category is then undefined and is passed to
    // the cards as such.
    const variantCategory = (
      paramsOf<'TransferShipments'>(route).defaultFilterValue as { variantCategory?: string }
    )?.variantCategory;
    const counts = transferShipments.transferShipmentsMeta;
    // The counts stay undefined while the meta data is absent. Pending and rejected transfers have
    // no tab of their own.
    const list = useDocumentList(transferShipments, 'transferShipments', {
      status: [
        { id: 'all', title: '全部', count: counts?.totalCount },
        { id: 'picking', title: '待配货', count: counts?.pickingCount },
        { id: 'shipped', title: '已出仓', count: counts?.shippedCount },
        { id: 'delivered', title: '已确认收货', count: counts?.deliveredCount },
      ],
    });
    // Source and target filter share these options.
    const optionsData = warehouses.warehouses?.map(namedOption) ?? [];

    // Stays the same function between renders until the category changes. The category is laid
    // over the transfer's fields because the card takes a single `data` object.
    const drawTransfer = useCallback(
      (transfer: TransferShipmentCardFragment) => (
        <TransferShipmentCard data={{ ...transfer, variantCategory }} />
      ),
      [variantCategory],
    );
    return (
      <DocumentList
        list={list}
        title="成品调仓单列表"
        filters={transferFilters}
        filterMenuItems={[
          { dropDownTitle: '来源仓库', filterValue: 'fromWarehouseId', optionsData },
          { dropDownTitle: '发往仓库', filterValue: 'toWarehouseId', optionsData },
        ]}
        sortFilters={sorts}
        onCreate={opens('CreateTransferShipment', { variantCategory: 'finished' })}
        draw={drawTransfer}
      />
    );
  },
);
