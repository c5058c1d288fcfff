/*
 * Maps the names of the routes for shipments to factories, for factory exits and for signing to
 * the screens that serve them. Each screen sits behind a function that requires its module, so its
 * code is loaded when that function runs and not along with this table. The screens' own types
 * come in through `import type`, which leaves nothing at run time and so doesn't load them early.
 * The type arguments say which params an entry goes with.
 */
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { defineRoutes, form, type OneRecord, page, type Scope, wizard } from '@/Store/routes';
import type { BroughtToSend } from './Create/factoryShipmentFlow';
import type { SentLine, SentTransfer } from './Signing/signing';

export default defineRoutes({
  RawClothShipments: page<Scope>(() => require('./FactoryShipmentList').FactoryShipmentList),
  RawClothShipmentDetail: page<OneRecord & { variantCategory?: ProductVariantCategory | null }>(
    () => require('./Detail/FactoryShipmentDetail').FactoryShipmentDetail,
  ),
  CreateRawClothShipment: form(
    'createRawClothsShipment',
    wizard<BroughtToSend & { from?: string }>(() => require('./Create/factoryShipmentFlow')),
  ),
  /** Goods that a factory sends to a warehouse. */
  FactoryExitOrderWizard: form(
    'batchCreateReceptionsFromRawClothsStock',
    wizard(() => require('./Exit/exitFlow')),
  ),
  RawClothShipmentDetailShipShipmentItem: form<SentLine>(
    'markRawClothsShipmentItemAsDelivered',
    () => require('./Signing/signing').SignForShipmentLine,
  ),
  /** The whole shipment, once each line is signed for. */
  RawClothShipmentDetailShipShipment: form<{ id: string }>(
    'markRawClothsShipmentAsDelivered',
    () => require('./Signing/SignForShipment').SignForShipment,
  ),
  RawClothsTransferDetailShipShipmentItem: form<SentTransfer>(
    'markRawClothsTransferAsArrived',
    () => require('./Signing/signing').SignForTransfer,
  ),
});
