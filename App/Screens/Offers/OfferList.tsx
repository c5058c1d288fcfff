/*
 * Shows the offers in tabs by status, with filters and a mode for voiding several at once. Rows
 * and tab state come from useDocumentList, and useBatch keeps what is ticked among the loaded
 * rows. useBulkVoid takes the ticked values, asks for confirmation and calls batchDeleteOffers.
 * Leaving the batch mode goes through batch.endBatch, be it by closing the bar, changing the tab
 * or voiding successfully.
 */
import { useCallback, useEffect } from 'react';
import { BatchBar } from '@/Components/Lists/BatchBar';
import { useBatch } from '@/Components/Lists/useBatch';
import { TextButton } from '@/Components/TextButton';
import type { OfferCardFragment, OffersQueryVariables } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import {
  colorFilter,
  customerFilter,
  type ListFilters,
  patternFilter,
  productFilter,
  shipmentFilter,
  staffFilter,
  textFilter,
} from '@/Forms/listFilters';
import { DocumentList } from '@/Forms/records/DocumentList';
import { useBulkVoid } from '@/Forms/records/useBulkVoid';
import { useDocumentList } from '@/Forms/records/useDocumentList';
import { OfferCard } from './OfferCard';
import { batchDeleteOffers, fetchOffers } from './queries';

/**
 * The names are variables of the offers query, checked by the type. The date range fills two of
 * them, startDate and endDate.
 */
const filters: ListFilters<OffersQueryVariables> = [
  textFilter('询样单号', 'numberCont'),
  customerFilter('customerId'),
  productFilter.byText('productNameCont'),
  patternFilter.byText('patternColorCodeCont'),
  colorFilter.byText('colorCodeCont'),
  shipmentFilter('shipmentId'),
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  staffFilter('creatorId'),
];

/** What was offered to customers, by how far its samples have come. */
export const OfferList = withData(
  [fetchOffers, batchDeleteOffers],
  function OfferList({ offers, batchDeleteOffers }) {
    // The prop is the query's result and its field bears the same name. Nothing may have been
    // loaded yet, hence the optional access to the counts.
    const counts = offers.offers;
    // The ids are values of the statuses variable. fetchOffers starts with ready_to_ship when no
    // customer is given, which is the first tab here.
    const list = useDocumentList(offers, 'offers', {
      statuses: [
        { id: 'ready_to_ship', title: '待发货', count: counts?.readyToShipStatusCount },
        { id: 'shipped', title: '已发货', count: counts?.shippedStatusCount },
        { id: 'received', title: '已收货', count: counts?.receivedStatusCount },
      ],
    });
    const batch = useBatch(list.rows.data);
    // The effect below depends on the statuses alone, so another filter doesn't end the batch by
    // this way. It also runs once after mounting.
    const { state } = list;
    // Another tab shows other offers: nothing that was ticked among the last ones comes back.
    useEffect(batch.endBatch, [state.statuses]);
    const { voidChosen, voiding } = useBulkVoid({
      chosen: batch.checkedValues,
      destroyingType: 'Offer',
      nameOf: ({ number }) => number ?? '',
      question: { title: '请确认', message: '确定删除选中的询样单吗？' },
      by: batchDeleteOffers,
      success: '删除成功',
      // After a refusal one of them has to be unticked.
      leave: batch.endBatch,
    });
    const { batchOperate, checkedValues, onChangeChecked } = batch;
    // The callback changes with the mode and the ticked values, so the cards are drawn anew when a
    // tick is set. Otherwise it stays the same function between renders.
    const draw = useCallback(
      (offer: OfferCardFragment) => (
        <OfferCard data={offer} {...{ batchOperate, checkedValues, onChangeChecked }} />
      ),
      [batchOperate, checkedValues],
    );
    // The button that starts the batch mode and the bar that ends it exclude each other: both
    // depend on batchOperate.
    return (
      <DocumentList
        list={list}
        title="询样列表"
        filters={filters}
        right={
          batchOperate ? undefined : (
            <TextButton title="批量作废" onPress={batch.startBatch('batchDeleteOffers')} />
          )
        }
        draw={draw}
      >
        {batchOperate && (
          <BatchBar
            title="作废"
            count={checkedValues.length}
            busy={voiding}
            onSubmit={voidChosen}
            onClose={batch.endBatch}
          />
        )}
      </DocumentList>
    );
  },
);
