import { defineRoutes, page, type Refetch } from '@/Store/routes';
import type { PlanToFill } from './PlanRollsEntry';
import type { LineToSendBack } from './PurchaseRefundPicking';
import type { LineToTakeBack } from './RefundPicking';

const planRolls = page<PlanToFill>(() => require('./PlanRollsEntry').PlanRollsEntry);

export default defineRoutes({
  /** Rolls that a plan is to mend. */
  ProductionBatchClothRework: planRolls,
  /** Raw cloth that goes into a plan, roll by roll. */
  RawClothsUsageInput: planRolls,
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
