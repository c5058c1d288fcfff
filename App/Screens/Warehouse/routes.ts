import type { Choice } from '@/Forms/defineForm';
import { defineRoutes, page, record } from '@/Store/routes';
import type { OrderToPutAway } from './PutOrderBatchClothsIntoStock';

export default defineRoutes({
  Warehouses: {
    steps: {
      index: page(() => require('./WarehouseList').WarehouseList),
      stockZone: page(() => require('./StockZonePositions').StockZonePositions),
    },
  },
  SelectStockPosition: page<{
    initialValue?: { warehouse: Choice; stockPosition?: string[] };
    selectPosition: (chosen: { stock_position: string }) => unknown;
  }>(() => require('./SelectStockPosition').SelectStockPosition),
  PutOrderBatchClothsIntoStock: page<{ order: OrderToPutAway }>(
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
  StockCheckDetail: record<{ stockCheckId: string }>(
    'completeStockCheck',
    () => require('./StockCheck/StockCheckDetail').StockCheckDetail,
  ),
  CategoryStockReport: page(() => require('./Reports/CategoryStockReport').CategoryStockReport),
});
