import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { defineRoutes, type OneRecord, page, record, type Scope, wizard } from '@/Store/routes';
import type { BroughtToSend } from './Create/factoryShipmentFlow';
import type { SentLine, SentTransfer } from './Signing/signing';

export default defineRoutes({
  RawClothShipments: page<Scope>(() => require('./FactoryShipmentList').FactoryShipmentList),
  RawClothShipmentDetail: record<OneRecord & { variantCategory?: ProductVariantCategory | null }>(
    'updateRawClothsShipment',
    () => require('./Detail/FactoryShipmentDetail').FactoryShipmentDetail,
  ),
  CreateRawClothShipment: wizard<BroughtToSend & { from?: string }>(() =>
    require('./Create/factoryShipmentFlow'),
  ),
  /** Goods that a factory sends to a warehouse. */
  FactoryExitOrderWizard: wizard(() => require('./Exit/exitFlow')),
  RawClothShipmentDetailShipShipmentItem: page<SentLine>(
    () => require('./Signing/signing').SignForShipmentLine,
  ),
  /** The whole shipment, once each line is signed for. */
  RawClothShipmentDetailShipShipment: page<{ id: string }>(
    () => require('./Signing/SignForShipment').SignForShipment,
  ),
  RawClothsTransferDetailShipShipmentItem: page<SentTransfer>(
    () => require('./Signing/signing').SignForTransfer,
  ),
});
