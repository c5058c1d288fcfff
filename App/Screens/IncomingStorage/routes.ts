/*
 * Registers the screens around incoming goods under the names that navigation uses, and types the
 * params each of them takes. A form route also carries the name of an operation, while a page
 * route has just its screen. Screens are given as functions that call require, so a screen's
 * module is loaded when its function is first called and not along with this table. The imports
 * from the screens are types alone, which vanish on compiling and so don't undo that.
 */
import type {
  ProductVariantCategory,
  ReceptionFragment,
  ReceptionItemFragment,
} from '@/Data/generated/graphql';
import type { Params } from '@/Store/navigation';
import { defineRoutes, form, type OneRecord, page, wizard } from '@/Store/routes';
import type { GoodsToFinish } from './FromOrder/FinishPlans';
import type { LineToReceive } from './FromOrder/IncomingOrderLine';
import type { StockEntry } from './Rolls/WarehouseStockHistories';

/**
 * The keys are what callers pass to navigate, as strings, so renaming one means changing its
 * callers too. The member picked from each require has to match an export of that module.
 */
export default defineRoutes({
  CreateWarehouseStock: form<{ isWarehouseDetailMode?: boolean; variantCategory?: ProductVariantCategory }>(
    'createWarehouseStock',
    () => require('./OpeningStock/CreateWarehouseStock').CreateWarehouseStock,
  ),
  CreateIncomingOrder: form<{ data: object; note?: string }>(
    'batchCreateReceptions2',
    () => require('./FromOrder/CreateIncomingOrder').CreateIncomingOrder,
  ),
  /** What plans have made goes into the warehouse, into their factory's stock or on to another factory. */
  CreateReceptionOrFactoryStockFromProduction: form<GoodsToFinish>(
    'createReception',
    () => require('./FromOrder/FinishPlans').FinishPlans,
  ),
  CreateIncomingStorage: form(
    'createReception',
    wizard(() => require('./Create/receptionFlow')),
  ),
  IncomingStorageList: page(() => require('./Lists/ReceptionList').ReceptionList),
  ReceptionDyeVats: page<{ prevRouteName?: string; prevParams?: Params }>(
    () => require('./Lists/ReceptionDyeVats').ReceptionDyeVats,
  ),
  UpdateReception: form<{ data: ReceptionFragment }>(
    'updateReception',
    () => require('./Detail/UpdateReception').UpdateReception,
  ),
  IncomingStorageDetail: page<OneRecord>(() => require('./Detail/ReceptionDetail').ReceptionDetail),
  /** While the goods are on their way. */
  IncomingStorageShippedDetail: page<OneRecord>(() => require('./Detail/DeliveryDetail').DeliveryDetail),
  CreateIncomingOrderShippedProductEdit: form<{ reception: ReceptionFragment; from?: string }>(
    'markReceptionAsArrived',
    () => require('./Signing/SignForDelivery').SignForDelivery,
  ),
  CreateIncomingOrderProductEdit: form<LineToReceive>(
    'updateReceptionItem',
    () => require('./FromOrder/IncomingOrderLine').IncomingOrderLine,
  ),
  ManualReception: form<{
    /**
     * The whole line travels in the params, so a query can find its id at data.id, as
     * fetchItemToEnter does. ReceptionItemDetail differs: it takes a bare receptionItemId, which
     * is where fetchReceptionItem looks.
     */
    data: ReceptionItemFragment;
    /**
     * Required, so the opener must have settled on a day beforehand.
     */
    dyeVatDate: string;
  }>('allocBatchClothToReception', () => require('./Rolls/ManualReception').ManualReception),
  ReceptionItemDetail: page<{ receptionItemId: string; inStore?: boolean }>(
    () => require('./Rolls/ReceptionItemDetail').ReceptionItemDetail,
  ),
  WarehouseStockHistories: page<{ data: readonly StockEntry[] }>(
    () => require('./Rolls/WarehouseStockHistories').WarehouseStockHistories,
  ),
  IncomingStorageByPosition: form('putBatchClothIntoStock', {
    steps: {
      index: page(() => require('./Rolls/PositionScanStep').PositionScanStep),
      incoming: page(() => require('./Rolls/PositionClothScanStep').PositionClothScanStep),
    },
  }),
  ReceptionItemInfoEdit: form<{ item: ReceptionItemFragment }>(
    'updateReceptionItem',
    () => require('./Rolls/ReceptionItemInfoEdit').ReceptionItemInfoEdit,
  ),
});
