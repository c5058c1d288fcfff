/*
 * Loads one purchase refund and shows its page, or a page saying it is missing when the query
 * holds no refund.
 */
import { MissingPage } from '@/Components/MissingRecord';
import { withData } from '@/Data/withData';
import { useOpener } from '@/Forms/records/useOpener';
import { paramsOf } from '@/Store/navigation';
import { PurchaseRefundPage } from './PurchaseRefundPage';
import { fetchPurchaseRefund } from './refundQueries';

/** Goods that go back to whoever they were bought from. */
export const PurchaseRefundDetail = withData(
  [fetchPurchaseRefund],
  function PurchaseRefundDetail({ purchaseRefund: query, route }) {
    const refund = query.purchaseRefund;
    // Runs before the branch below because a hook must be called on every render, even while there
    // is no refund yet.
    const { refresh } = useOpener(paramsOf<'PurchaseRefundDetail'>(route).refetch, query, refund);
    return refund ? (
      <PurchaseRefundPage refund={refund} refresh={refresh} />
    ) : (
      <MissingPage title="退货单详情" query={query} />
    );
  },
);
