import { withData } from '@/Data/withData';
import { paramsOf } from '@/Store/navigation';
import { markRawClothsShipmentItemAsDelivered, markRawClothsTransferAsArrived } from '../changeQueries';
import { type Sent, SignForGoods } from './SignForGoods';

export type SentLine = Sent & {
  factoryNumber?: string | null;
  note?: string | null;
  /** How the goods are called. */
  variantCode?: string;
};

/** A line of a shipment has come to its factory. */
export const SignForShipmentLine = withData(
  [markRawClothsShipmentItemAsDelivered],
  function SignForShipmentLine({ markRawClothsShipmentItemAsDelivered: mark, route }) {
    const sent = paramsOf<'RawClothShipmentDetailShipShipmentItem'>(route);
    return (
      <SignForGoods
        sent={sent}
        subject={`货号 ${sent.variantCode ?? ''} `}
        needsFigure
        success="完善成功"
        send={(signed) => mark({ variables: { input: { id: sent.id, ...signed } } })}
        routeKey={route.key}
      />
    );
  },
);

export type SentTransfer = Sent & { production?: { id: string } | null };

/** The goods of a transfer have come from one factory to another. */
export const SignForTransfer = withData(
  [markRawClothsTransferAsArrived],
  function SignForTransfer({ markRawClothsTransferAsArrived: mark, route }) {
    const sent = paramsOf<'RawClothsTransferDetailShipShipmentItem'>(route);
    return (
      <SignForGoods
        sent={sent}
        subject="该转厂单"
        // What lay in a stock keeps the number that it has there.
        hidden={sent.production ? ['factoryNumber', 'note'] : ['rawNum', 'factoryNumber', 'note']}
        success="签收成功"
        send={({ receivedBatchCount, ...signed }) =>
          mark({
            variables: { input: { id: sent.id, ...signed, receivedBatchCount: receivedBatchCount ?? 0 } },
          })
        }
        routeKey={route.key}
      />
    );
  },
);
