/*
 * Lists the refunds of one customer in pages. Two further queries bring the return and repair
 * statuses.
 */
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { props, withData } from '@/Data/withData';
import { fetchRefundRepairStatus, fetchRefundReturnStatus, fetchRefunds } from '@/Screens/Refunds/queries';
import { RefundCard } from '@/Screens/Refunds/RefundCard';

/** What the customer sent back. */
export const CustomerRefunds = withData(
  [fetchRefunds, fetchRefundReturnStatus, fetchRefundRepairStatus, props<{ customerId: string }>()],
  function CustomerRefunds({ refunds, refundReturnStatus, refundRepairStatus }) {
    // Every card gets the same two lists of statuses, read once for the page, so that no card has
    // to fetch them for itself.
    return (
      <PaginatedList
        {...pagedRows(refunds, 'refunds')}
        renderItem={(refund) => (
          <RefundCard
            data={refund}
            returnStatus={refundReturnStatus.orphanEnumItems}
            repairStatus={refundRepairStatus.orphanEnumItems}
          />
        )}
      />
    );
  },
);
