import type { Choice } from '@/Forms/defineForm';
import { type Approved, defineRoutes, page, type Refetch } from '@/Store/routes';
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
  PutOrderBatchClothsIntoStock: page<Refetch & { order: OrderToPutAway }>(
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
  StockCheckDetail: page<Approved & { stockCheckId: string }>(
    () => require('./StockCheck/StockCheckDetail').StockCheckDetail,
  ),
  CategoryStockReport: page(() => require('./Reports/CategoryStockReport').CategoryStockReport),
});
