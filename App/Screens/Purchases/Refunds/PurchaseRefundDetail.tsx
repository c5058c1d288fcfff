/*
 * Loads one purchase refund and shows its page, passing on `refetch` so the page can read it anew,
 * or shows a missing-record page where the query holds none.
 */
import { MissingPage } from '@/Components/MissingRecord';
import { withData } from '@/Data/withData';
import { PurchaseRefundPage } from './PurchaseRefundPage';
import { fetchPurchaseRefund } from './refundQueries';

/** Goods that go back to whoever they were bought from. */
export const PurchaseRefundDetail = withData(
  [fetchPurchaseRefund],
  function PurchaseRefundDetail({ purchaseRefund: query }) {
    const refund = query.purchaseRefund;
    return refund ? (
      <PurchaseRefundPage refund={refund} read={query.refetch} />
    ) : (
      <MissingPage title="退货单详情" query={query} />
    );
  },
);
