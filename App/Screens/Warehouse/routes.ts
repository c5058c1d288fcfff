/*
 * Maps the names of the warehouse routes to their screens and types the params that some of them
 * take. Each screen is required inside a function, so reading this table loads none of them.
 * OrderToPutAway comes in as a type, which is gone at run time and loads nothing either.
 */
import type { Choice } from '@/Forms/defineForm';
import { defineRoutes, form, page } from '@/Store/routes';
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
    /**
     * The choice goes back through this callback instead of a route result. stock_position holds
     * the id of the position, not its name.
     */
    selectPosition: (chosen: { stock_position: string }) => unknown;
  }>(() => require('./SelectStockPosition').SelectStockPosition),
  PutOrderBatchClothsIntoStock: form<{ order: OrderToPutAway }>(
    'putOrderBatchClothsIntoStock',
    () => require('./PutOrderBatchClothsIntoStock').PutOrderBatchClothsIntoStock,
  ),
  WarehouseStockReport: page(() => require('./Reports/WarehouseStockReport').WarehouseStockReport),
  StockCheck: page(() => require('./StockCheck/StockCheckList').StockCheckList),
  CreateStockCheck: form('createStockCheck', {
    steps: {
      index: page(() => require('./StockCheck/StockCheckPositionStep').StockCheckPositionStep),
      incoming: page(() => require('./StockCheck/StockCheckScanStep').StockCheckScanStep),
    },
  }),
  StockCheckDetail: page<{ stockCheckId: string }>(
    () => require('./StockCheck/StockCheckDetail').StockCheckDetail,
  ),
  CategoryStockReport: page(() => require('./Reports/CategoryStockReport').CategoryStockReport),
});
