import { withData } from '@/Data/withData';
import { DocumentFrame } from '@/Forms/records/DocumentFrame';
import { safeAddress } from '@/Utilities/safeAddress';
import { fetchMemoDetail } from '../queries';

/** A list that the company has laid out by itself, for an offer or a shipment. */
export const MemoDocument = withData(
  [fetchMemoDetail],
  function MemoDocument({ fetchShipmentsMemoDetail: query }) {
    const address = query.memo?.fileLink;
    return (
      <DocumentFrame
        title="码单"
        query={query}
        content={address ? { picture: safeAddress(address) } : undefined}
        titles={['生成码单打印版', '生成码单分享版']}
        name="Memo-"
      />
    );
  },
);
