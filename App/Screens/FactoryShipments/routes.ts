import { defineRoutes, page } from '@/Store/routes';
import type { SentLine, SentTransfer } from './Signing/signing';

export default defineRoutes({
  RawClothShipmentDetailShipShipmentItem: page<SentLine>(
    () => require('./Signing/signing').SignForShipmentLine,
  ),
  RawClothsTransferDetailShipShipmentItem: page<SentTransfer>(
    () => require('./Signing/signing').SignForTransfer,
  ),
});
