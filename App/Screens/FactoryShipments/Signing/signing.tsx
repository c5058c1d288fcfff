/*
 * Fits the common signing form to two kinds of goods: a line of a shipment and a transfer between
 * factories. Each component reads what was sent from its route and gives `SignForGoods` a way to
 * look up the present state and a way to send. `surely` gets the mutation, its input and `isMade`,
 * which uses that same lookup to tell whether a lost answer had gone through.
 */
import { surely } from '@/Data/surely';
import { withData } from '@/Data/withData';
import { paramsOf } from '@/Store/navigation';
import { markRawClothsShipmentItemAsDelivered, markRawClothsTransferAsArrived } from '../changeQueries';
import { fetchShipmentSigned, fetchTransferSigned } from '../queries';
import { type Sent, SignForGoods } from './SignForGoods';

export type SentLine = Sent & {
  shipmentId: string;
  factoryNumber?: string | null;
  note?: string | null;
  /** How the goods are called. */
  variantCode?: string;
};

/** A line of a shipment has come to its factory. */
export const SignForShipmentLine = withData(
  [markRawClothsShipmentItemAsDelivered, fetchShipmentSigned],
  function SignForShipmentLine({ markRawClothsShipmentItemAsDelivered: mark, shipmentSigned, route }) {
    const sent = paramsOf<'RawClothShipmentDetailShipShipmentItem'>(route);
    return (
      <SignForGoods
        sent={sent}
        subject={`货号 ${sent.variantCode ?? ''} `}
        needsFigure
        success="完善成功"
        now={async () => {
          // The query knows shipments, not single lines, so the line is picked out by its id. If
          // the shipment or the line is gone, the result is empty and the form reads that as
          // voided.
          const { rawClothsShipment } = await shipmentSigned.ask({ id: sent.shipmentId });
          return rawClothsShipment?.items.find(({ id }) => id === sent.id);
        }}
        send={(signed, isMade) => surely(mark, { input: { id: sent.id, ...signed } }, isMade)}
        routeKey={route.key}
      />
    );
  },
);

/**
 * Whether there is a production decides if the raw number can be filled in.
 */
export type SentTransfer = Sent & { production?: { id: string } | null };

/** The goods of a transfer have come from one factory to another. */
export const SignForTransfer = withData(
  [markRawClothsTransferAsArrived, fetchTransferSigned],
  function SignForTransfer({ markRawClothsTransferAsArrived: mark, transferSigned, route }) {
    const sent = paramsOf<'RawClothsTransferDetailShipShipmentItem'>(route);
    // Unlike a line, which may send null for its rolls, a transfer sends 0 when the count is left
    // empty.
    return (
      <SignForGoods
        sent={sent}
        subject="该转厂单"
        // What lay in a stock keeps the number that it has there.
        hidden={sent.production ? ['factoryNumber', 'note'] : ['rawNum', 'factoryNumber', 'note']}
        success="签收成功"
        now={async () => (await transferSigned.ask({ id: sent.id })).rawClothsTransfer}
        send={({ receivedBatchCount, ...signed }, isMade) =>
          surely(
            mark,
            { input: { id: sent.id, ...signed, receivedBatchCount: receivedBatchCount ?? 0 } },
            isMade,
          )
        }
        routeKey={route.key}
      />
    );
  },
);
