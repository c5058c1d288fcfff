/*
 * Declares the routes for picking, returning and choosing rolls, with the parameters each screen
 * expects. The form entries also carry the name of an operation; the page entries have just a
 * loader. Screens are required inside those loaders, so a screen's module isn't loaded from here
 * until its loader runs, and what is imported from the screens above is types alone, which vanish
 * at compile time.
 */
import type { Sort } from '@/Components/Filters/useHeldFilters';
import type { PreorderFragment, RawClothsShipmentFragment } from '@/Data/generated/graphql';
import { defineRoutes, form, page, type Scope } from '@/Store/routes';
import type { PlanToFill } from './PlanRollsEntry';
import type { LineToSendBack } from './PurchaseRefundPicking';
import type { LineToTakeBack } from './RefundPicking';
import type { LineToLookAt } from './RollsOnLine';

/**
 * The id is all that an opener must give; status may be absent or null.
 */
type LineToPick = { product: { id: string; status?: string | null } };

/**
 * Taken from the generated fragment, so a change of its fields shows up here as a type error.
 */
type PreorderLine = PreorderFragment['items'][number];

type DocumentToPick = { data: { id: string } };

/** Rolls to choose from. */
type Choice = Scope & {
  mode?: 'outOfStock';
  cloths?: readonly string[];
  parentType?: string;
  batchClothsOrderBy?: Sort;
  /**
   * Passed as a function, so it would be lost if the route's parameters were serialised. The
   * second argument is 'delete' or left out.
   */
  onItemPress?: (roll: any, change?: 'delete') => unknown;
};

/**
 * One loader for two routes that differ in their operation name.
 */
const planRolls = page<PlanToFill>(() => require('./PlanRollsEntry').PlanRollsEntry);

export default defineRoutes({
  /** Rolls that a plan is to mend. */
  ProductionBatchClothRework: form('returnBatchClothToFactory', planRolls),
  /** Raw cloth that goes into a plan, roll by roll. */
  RawClothsUsageInput: form('createRawClothsUsage', planRolls),
  PickingStorage: form<LineToPick>(
    'getBatchClothOutOfStock',
    () => require('./PickingStorage').PickingStorage,
  ),
  BatchPickingStorageForShipment: form<DocumentToPick>(
    'getBatchClothOutOfStock',
    () => require('./BatchPickingStorageForShipment').BatchPickingStorageForShipment,
  ),
  TransferShipmentPickingStorage: form<LineToPick>(
    'updateTransferShipment',
    () => require('./PickingStorage').TransferShipmentPickingStorage,
  ),
  BatchPickingStorageForTransferShipment: form<DocumentToPick>(
    'updateTransferShipment',
    () => require('./BatchPickingStorageForShipment').BatchPickingStorageForTransferShipment,
  ),
  RawClothShipmentPickingStorage: form<{
    product: RawClothsShipmentFragment['items'][number];
    /**
     * The query for the rolls on such a line also asks for its document, so the id is required,
     * while the warehouse may be left out.
     */
    data: { id: string; warehouseId?: string; defaultPosition?: object | null };
    shipmentItemType?: string;
  }>(
    'updateRawClothsShipment',
    () => require('./RawClothShipmentPickingStorage').RawClothShipmentPickingStorage,
  ),
  PickingStorageForPreorder: form<{
    item: PreorderLine;
    product?: PreorderLine['orderItem'];
    warehouse?: PreorderFragment['warehouse'];
    /**
     * Needed beside the item because the query for the line's rolls asks for the whole preorder by
     * its id.
     */
    preorderId: string;
  }>('allocBatchClothToPreorder', () => require('./PickingStorageForPreorder').PickingStorageForPreorder),
  RefundPicking: form<LineToTakeBack>(
    'returnBatchClothToStock',
    () => require('./RefundPicking').RefundPicking,
  ),
  PurchaseRefundPicking: form<LineToSendBack>(
    'returnBatchClothToShipper',
    () => require('./PurchaseRefundPicking').PurchaseRefundPicking,
  ),
  ShipmentPackagePicking: form<{ data: { shipmentId: string } }>(
    'batchGetBatchClothOutOfStock',
    () => require('./Choose/ShipmentPackagePicking').ShipmentPackagePicking,
  ),
  RollsOnLine: page<LineToLookAt>(() => require('./RollsOnLine').RollsOnLine),
  PickedBatchClothDetail: page<
    Choice & {
      product?: object;
      transferShipmentItem?: { id: string };
      /**
       * The line may be one of a shipment or, above, of a transfer; the type requires neither.
       */
      shipmentItemId?: string;
      noWarehouse?: boolean;
      multiMode?: boolean;
      onSubmitMultiMode?: (...rolls: any[]) => unknown;
    }
  >(() => require('./Choose/PickedBatchClothDetail').PickedBatchClothDetail),
  PickedBatchClothDetailForPackage: page<
    Choice & {
      warehouseName?: string;
      warehouses: readonly { id: string; name: string }[];
      deleteType?: boolean;
      selectAddBatchCloth: (...rolls: any[]) => void;
      clearBatchCloth: () => void;
    }
  >(() => require('./Choose/PickedBatchClothDetailForPackage').PickedBatchClothDetailForPackage),
  PickedBatchClothDetailForShipmentItem: page<
    Choice & {
      shipmentItemId: string;
      /**
       * That there is no order can be told in three ways: left out, null, or a null orderId.
       */
      orderInfo?: { orderId: string | null } | null;
    }
  >(() => require('./Choose/PickedBatchClothDetailForShipmentItem').PickedBatchClothDetailForShipmentItem),
  SelectedBatchCloths: page<{
    selectStatus: 'batchCloth' | 'package';
    /**
     * The opener hands over a function rather than a value, so the page can ask for the choice as
     * it stands at the time of the call.
     */
    selectBatch: () => object;
    changeStatusBar: (...chosen: any[]) => void;
    getTipTitle: () => string;
    submit: () => unknown;
  }>(() => require('./Choose/SelectedBatchCloths').SelectedBatchCloths),
  DivideAndPickingBatchCloth: page(
    () => require('./Choose/DivideAndPickingBatchCloth').DivideAndPickingBatchCloth,
  ),
});
