import { defineRoutes, page, record, type Scope } from '@/Store/routes';
import type { PlanToFill } from './PlanRollsEntry';
import type { LineToSendBack } from './PurchaseRefundPicking';
import type { LineToTakeBack } from './RefundPicking';

type LineToPick = { product: object };

type LinesToPick = { data: object; items: object; tabs: object };

/** Rolls to choose from. */
type Choice = Scope & {
  mode?: 'outOfStock';
  cloths?: readonly string[];
  parentType?: string;
  onItemPress?: (roll: any) => unknown;
};

const planRolls = page<PlanToFill>(() => require('./PlanRollsEntry').PlanRollsEntry);

export default defineRoutes({
  /** Rolls that a plan is to mend. */
  ProductionBatchClothRework: planRolls,
  /** Raw cloth that goes into a plan, roll by roll. */
  RawClothsUsageInput: planRolls,
  PickingStorage: page<LineToPick>(() => require('./PickingStorage').PickingStorage),
  BatchPickingStorageForShipment: page<LinesToPick & { isSample?: boolean }>(
    () => require('./BatchPickingStorageForShipment').BatchPickingStorageForShipment,
  ),
  TransferShipmentPickingStorage: record<LineToPick & { isTransfer: true }>(
    'updateTransferShipment',
    () => require('./PickingStorage').TransferShipmentPickingStorage,
  ),
  BatchPickingStorageForTransferShipment: page<LinesToPick & { isTransfer: true }>(
    () => require('./BatchPickingStorageForShipment').BatchPickingStorageForTransferShipment,
  ),
  RawClothShipmentPickingStorage: record<{
    product: object;
    data: object;
    shipmentItemType?: string;
  }>(
    'updateRawClothsShipment',
    () => require('./RawClothShipmentPickingStorage').RawClothShipmentPickingStorage,
  ),
  PickingStorageForPreorder: record<{
    item: object;
    product?: object | null;
    warehouse?: object | null;
  }>('allocBatchClothToPreorder', () => require('./PickingStorageForPreorder').PickingStorageForPreorder),
  RefundPicking: record<LineToTakeBack>('updateRefund', () => require('./RefundPicking').RefundPicking),
  PurchaseRefundPicking: record<LineToSendBack>(
    'returnBatchClothToShipper',
    () => require('./PurchaseRefundPicking').PurchaseRefundPicking,
  ),
  ShipmentPackagePicking: page<{ data: { shipmentId: string } }>(
    () => require('./Choose/ShipmentPackagePicking').ShipmentPackagePicking,
  ),
  PickedBatchClothDetail: page<
    Choice & {
      product?: object;
      transferShipmentItem?: object;
      shipmentItemId?: string;
      noWarehouse?: boolean;
      multiMode?: boolean;
      onSubmitMultiMode?: (...rolls: any[]) => unknown;
    }
  >(() => require('./Choose/PickedBatchClothDetail').PickedBatchClothDetail),
  PickedBatchClothDetailForPackage: page<
    Choice & {
      warehouseName?: string;
      warehouses: readonly object[];
      deleteType?: boolean;
      selectAddBatchCloth: (...rolls: any[]) => void;
      clearBatchCloth: () => void;
    }
  >(() => require('./Choose/PickedBatchClothDetailForPackage').PickedBatchClothDetailForPackage),
  PickedBatchClothDetailForShipmentItem: page<
    Choice & { shipmentItemId: string; batchClothsOrderBy?: object; orderInfo?: object | null }
  >(() => require('./Choose/PickedBatchClothDetailForShipmentItem').PickedBatchClothDetailForShipmentItem),
  SelectedBatchCloths: page<{
    selectStatus: 'batchCloth' | 'package';
    selectBatch: () => object;
    changeStatusBar: (...chosen: any[]) => void;
    getTipTitle: () => string;
    submit: () => unknown;
  }>(() => require('./Choose/SelectedBatchCloths').SelectedBatchCloths),
  DivideAndPickingBatchCloth: page(
    () => require('./Choose/DivideAndPickingBatchCloth').DivideAndPickingBatchCloth,
  ),
});
