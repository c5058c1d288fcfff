/*
 * Shows the roll that the query finds inside an approval frame, which also gets the query, the
 * route and the roll's `delAuditing`; while there is no roll, the approval is undefined and the
 * frame stays without content.
 */
import { withData } from '@/Data/withData';
import { ApprovalScreen } from '@/Forms/records/ApprovalScreen';
import { findCloth } from '../queries';
import { BatchClothDetailContent } from './BatchClothDetailContent';

/** A roll that somebody wants to void. */
export const AuditingBatchClothDetail = withData(
  [findCloth],
  function AuditingBatchClothDetail({ findCloth: query, route }) {
    const { batchCloth } = query;
    return (
      <ApprovalScreen title="布匹详情页" query={query} approval={batchCloth?.delAuditing} route={route}>
        {batchCloth && <BatchClothDetailContent batchCloth={batchCloth} />}
      </ApprovalScreen>
    );
  },
);
