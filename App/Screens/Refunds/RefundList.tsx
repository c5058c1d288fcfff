/*
 * Lists refunds under one tab for each status, with search filters and a button to create one. Two
 * queries bring the status texts of returns and repairs, and these both form the tabs and label
 * the cards. The counts come with the refunds themselves.
 */
import { useCallback } from 'react';
import type { RefundCardFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { DocumentList } from '@/Forms/records/DocumentList';
import { useDocumentList } from '@/Forms/records/useDocumentList';
import { opens } from '@/Store/navigation';
import { fetchRefundRepairStatus, fetchRefundReturnStatus, fetchRefunds } from './queries';
import { RefundCard } from './RefundCard';
import { refundFilters } from './refundFilters';

/** What customers sent back, for good or to be mended. */
export const RefundList = withData(
  [fetchRefunds, fetchRefundReturnStatus, fetchRefundRepairStatus],
  function RefundList({ refunds, refundReturnStatus, refundRepairStatus }) {
    const returnStatus = refundReturnStatus.orphanEnumItems;
    const repairStatus = refundRepairStatus.orphanEnumItems;
    const { refundsMeta: meta } = refunds;
    // Stays undefined until the counts arrive, so a tab then has no number instead of a false 0.
    const counts = meta && [...meta.returnStatusCounts, ...meta.repairStatusCounts];

    // A status that both kinds go through has one tab.
    const statuses = [...(repairStatus ?? []), ...(returnStatus ?? [])];
    // The first entry of a name wins, so repair statuses come first and give the text. The count
    // adds up both kinds: one return and one repair in to_be_confirmed make 2.
    const tabs = statuses
      .filter(({ name }, index) => statuses.findIndex((first) => first.name === name) === index)
      .map(({ name, description }) => ({
        id: name,
        title: description,
        count: counts?.reduce((sum, { value, count }) => sum + (value === name ? count : 0), 0),
      }));
    // The filter sumMoney is no query variable, so it is blanked and turned into an order: DESC
    // becomes a descending orderBy on SumMoney.
    const list = useDocumentList(
      refunds,
      'refunds',
      { status: [{ id: 'all', title: '全部退货', count: meta?.totalCount }, ...tabs] },
      ({ sumMoney }) => ({
        sumMoney: undefined,
        ...(sumMoney && { orderBy: { field: 'SumMoney', direction: sumMoney } }),
      }),
    );

    const drawRefund = useCallback(
      (refund: RefundCardFragment) => (
        <RefundCard data={refund} returnStatus={returnStatus} repairStatus={repairStatus} />
      ),
      [returnStatus, repairStatus],
    );
    return (
      <DocumentList
        list={list}
        filters={refundFilters}
        createTitle="创建"
        onCreate={opens('CreateRefund')}
        draw={drawRefund}
      />
    );
  },
);
