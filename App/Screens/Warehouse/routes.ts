import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  Warehouses: {
    steps: {
      index: page(() => require('./WarehouseList').WarehouseList),
      stockZone: page(() => require('./StockZonePositions').StockZonePositions),
    },
  },
  SelectStockPosition: page(() => require('./SelectStockPosition').SelectStockPosition),
  PutOrderBatchClothsIntoStock: page(
    () => require('./PutOrderBatchClothsIntoStock').PutOrderBatchClothsIntoStock,
  ),
  WarehouseStockReport: page(() => require('./Reports/WarehouseStockReport').WarehouseStockReport),
  StockCheck: page(() => require('./StockCheck/StockCheckList').StockCheckList),
  CreateStockCheck: {
    steps: {
      index: page(() => require('./StockCheck/StockCheckPositionStep').StockCheckPositionStep),
      incoming: page(() => require('./StockCheck/StockCheckScanStep').StockCheckScanStep),
    },
  },
  StockCheckDetail: page(() => require('./StockCheck/StockCheckDetail').StockCheckDetail),
  CategoryStockReport: page(() => require('./Reports/CategoryStockReport').CategoryStockReport),
});
