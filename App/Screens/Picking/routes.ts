import { defineRoutes, page, type Refetch } from '@/Store/routes';
import type { LineToSendBack } from './PurchaseRefundPicking';
import type { LineToTakeBack } from './RefundPicking';

export default defineRoutes({
  PickingStorage: page(() => require('./PickingStorage').PickingStorage),
  BatchPickingStorageForShipment: page(
    () => require('./BatchPickingStorageForShipment').BatchPickingStorageForShipment,
  ),
  TransferShipmentPickingStorage: page(() => require('./PickingStorage').TransferShipmentPickingStorage),
  BatchPickingStorageForTransferShipment: page(
    () => require('./BatchPickingStorageForShipment').BatchPickingStorageForTransferShipment,
  ),
  RawClothShipmentPickingStorage: page(
    () => require('./RawClothShipmentPickingStorage').RawClothShipmentPickingStorage,
  ),
  PickingStorageForPreorder: page(() => require('./PickingStorageForPreorder').PickingStorageForPreorder),
  RefundPicking: page<LineToTakeBack>(() => require('./RefundPicking').RefundPicking),
  PurchaseRefundPicking: page<LineToSendBack>(() => require('./PurchaseRefundPicking').PurchaseRefundPicking),
  ShipmentPackagePicking: page<Refetch & { data: { shipmentId: string } }>(
    () => require('./Choose/ShipmentPackagePicking').ShipmentPackagePicking,
  ),
  PickedBatchClothDetail: page(() => require('./Choose/PickedBatchClothDetail').PickedBatchClothDetail),
  PickedBatchClothDetailForPackage: page(
    () => require('./Choose/PickedBatchClothDetailForPackage').PickedBatchClothDetailForPackage,
  ),
  PickedBatchClothDetailForShipmentItem: page(
    () => require('./Choose/PickedBatchClothDetailForShipmentItem').PickedBatchClothDetailForShipmentItem,
  ),
  SelectedBatchCloths: page(() => require('./Choose/SelectedBatchCloths').SelectedBatchCloths),
  DivideAndPickingBatchCloth: page(
    () => require('./Choose/DivideAndPickingBatchCloth').DivideAndPickingBatchCloth,
  ),
});
