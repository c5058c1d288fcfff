import type {
  ProductVariantCategory,
  ReceptionFragment,
  ReceptionItemFragment,
} from '@/Data/generated/graphql';
import type { Params } from '@/Store/navigation';
import { defineRoutes, type OneRecord, page, record, wizard } from '@/Store/routes';
import type { GoodsToFinish } from './FromOrder/FinishPlans';
import type { LineToReceive } from './FromOrder/IncomingOrderLine';
import type { StockEntry } from './Rolls/WarehouseStockHistories';

export default defineRoutes({
  CreateWarehouseStock: page<{ isWarehouseDetailMode?: boolean; variantCategory?: ProductVariantCategory }>(
    () => require('./OpeningStock/CreateWarehouseStock').CreateWarehouseStock,
  ),
  CreateIncomingOrder: page<{ data: object; note?: string }>(
    () => require('./FromOrder/CreateIncomingOrder').CreateIncomingOrder,
  ),
  /** What plans have made goes into the warehouse, into their factory's stock or on to another factory. */
  CreateReceptionOrFactoryStockFromProduction: page<GoodsToFinish>(
    () => require('./FromOrder/FinishPlans').FinishPlans,
  ),
  CreateIncomingStorage: wizard(() => require('./Create/receptionFlow')),
  IncomingStorageList: page(() => require('./Lists/ReceptionList').ReceptionList),
  ReceptionDyeVats: page<{ prevRouteName?: string; prevParams?: Params }>(
    () => require('./Lists/ReceptionDyeVats').ReceptionDyeVats,
  ),
  UpdateReception: page<{ data: ReceptionFragment }>(
    () => require('./Detail/UpdateReception').UpdateReception,
  ),
  IncomingStorageDetail: record<OneRecord>(
    'updateReception',
    () => require('./Detail/ReceptionDetail').ReceptionDetail,
  ),
  /** While the goods are on their way. */
  IncomingStorageShippedDetail: record<OneRecord>(
    'updateReception',
    () => require('./Detail/DeliveryDetail').DeliveryDetail,
  ),
  CreateIncomingOrderShippedProductEdit: page<{ reception: ReceptionFragment; from?: string }>(
    () => require('./Signing/SignForDelivery').SignForDelivery,
  ),
  CreateIncomingOrderProductEdit: page<LineToReceive>(
    () => require('./FromOrder/IncomingOrderLine').IncomingOrderLine,
  ),
  ManualReception: page<{
    data: ReceptionItemFragment;
    dyeVatDate: string;
    hasConversionCoefficient?: boolean;
  }>(() => require('./Rolls/ManualReception').ManualReception),
  ReceptionItemDetail: record<{ receptionItemId: string; inStore?: boolean }>(
    'updateReception',
    () => require('./Rolls/ReceptionItemDetail').ReceptionItemDetail,
  ),
  WarehouseStockHistories: page<{ data: readonly StockEntry[] }>(
    () => require('./Rolls/WarehouseStockHistories').WarehouseStockHistories,
  ),
  IncomingStorageByPosition: {
    steps: {
      index: page(() => require('./Rolls/PositionScanStep').PositionScanStep),
      incoming: page(() => require('./Rolls/PositionClothScanStep').PositionClothScanStep),
    },
  },
  ReceptionItemInfoEdit: page<{ item: ReceptionItemFragment }>(
    () => require('./Rolls/ReceptionItemInfoEdit').ReceptionItemInfoEdit,
  ),
});
