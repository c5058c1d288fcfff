import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  CreateWarehouseStock: page(() => require('./OpeningStock/CreateWarehouseStock').CreateWarehouseStock),
  CreateIncomingOrder: page(() => require('./FromOrder/CreateIncomingOrder').CreateIncomingOrder),
  CreateIncomingStorage: {
    steps: {
      index: page(() => require('./Create/CreateReceptionBaseForm').CreateReceptionBaseForm),
      product: page(() => require('./Create/ReceptionLineStep').ReceptionLineStep),
      result: page(() => require('./Create/CreateReceptionPreview').CreateReceptionPreview),
    },
  },
  IncomingStorageList: page(() => require('./Lists/ReceptionList').ReceptionList),
  ReceptionDyeVats: page(() => require('./Lists/ReceptionDyeVats').ReceptionDyeVats),
  UpdateReception: page(() => require('./Detail/UpdateReception').UpdateReception),
  IncomingStorageDetail: page(() => require('./Detail/ReceptionDetail').ReceptionDetail),
  /** While the goods are on their way. */
  IncomingStorageShippedDetail: page(() => require('./Detail/DeliveryDetail').DeliveryDetail),
  CreateIncomingOrderShippedProductEdit: page(() => require('./Signing/SignForDelivery').SignForDelivery),
  CreateIncomingOrderProductEdit: page(() => require('./FromOrder/IncomingOrderLine').IncomingOrderLine),
  ManualReception: page(() => require('./Rolls/ManualReception').ManualReception),
  ReceptionItemDetail: page(() => require('./Rolls/ReceptionItemDetail').ReceptionItemDetail),
  WarehouseStockHistories: page(() => require('./Rolls/WarehouseStockHistories').WarehouseStockHistories),
  IncomingStorageByPosition: {
    steps: {
      index: page(() => require('./Rolls/PositionScanStep').PositionScanStep),
      incoming: page(() => require('./Rolls/PositionClothScanStep').PositionClothScanStep),
    },
  },
  ReceptionItemInfoEdit: page(() => require('./Rolls/ReceptionItemInfoEdit').ReceptionItemInfoEdit),
});
