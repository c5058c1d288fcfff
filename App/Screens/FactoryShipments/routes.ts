import { defineRoutes, page, type Refetch } from '@/Store/routes';
import type { SentLine, SentTransfer } from './Signing/signing';

export default defineRoutes({
  RawClothShipmentDetailShipShipmentItem: page<SentLine>(
    () => require('./Signing/signing').SignForShipmentLine,
  ),
  /** The whole shipment, once each line is signed for. */
  RawClothShipmentDetailShipShipment: page<Refetch & { id: string }>(
    () => require('./Signing/SignForShipment').SignForShipment,
  ),
  RawClothsTransferDetailShipShipmentItem: page<SentTransfer>(
    () => require('./Signing/signing').SignForTransfer,
  ),
});
