import type { Rules } from './engine/rules.ts';
import { accounts } from './rules/accounts.ts';
import { batchClothChanges } from './rules/batchClothChanges.ts';
import { batchCloths } from './rules/batchCloths.ts';
import { bills } from './rules/bills.ts';
import { blockers } from './rules/blockers.ts';
import { colors } from './rules/colors.ts';
import { customers } from './rules/customers.ts';
import { customFields } from './rules/customFields.ts';
import { dashboard } from './rules/dashboard.ts';
import { deposits } from './rules/deposits.ts';
import { devices } from './rules/devices.ts';
import { documents } from './rules/documents.ts';
import { factories } from './rules/factories.ts';
import { factoryShipments } from './rules/factoryShipments.ts';
import { factoryStockChanges } from './rules/factoryStockChanges.ts';
import { factoryTransfers } from './rules/factoryTransfers.ts';
import { grades } from './rules/grades.ts';
import { incomingStorage } from './rules/incomingStorage.ts';
import { ledgers } from './rules/ledger.ts';
import { merges } from './rules/merges.ts';
import { newShipments } from './rules/newShipments.ts';
import { offers } from './rules/offers.ts';
import { openingStock } from './rules/openingStock.ts';
import { orders } from './rules/orders.ts';
import { payables } from './rules/payables.ts';
import { rights } from './rules/permits.ts';
import { picking } from './rules/picking.ts';
import { preorders } from './rules/preorders.ts';
import { productionDetail } from './rules/productionDetail.ts';
import { productionGoods } from './rules/productionGoods.ts';
import { productionPlanning } from './rules/productionPlanning.ts';
import { productions } from './rules/productions.ts';
import { productStocks } from './rules/productStocks.ts';
import { products } from './rules/products.ts';
import { purchaseChanges } from './rules/purchaseChanges.ts';
import { purchaseRefunds } from './rules/purchaseRefunds.ts';
import { purchases } from './rules/purchases.ts';
import { rawCloths } from './rules/rawCloths.ts';
import { receivables } from './rules/receivables.ts';
import { receptionChanges } from './rules/receptionChanges.ts';
import { refunds } from './rules/refunds.ts';
import { samples } from './rules/samples.ts';
import { shared } from './rules/shared.ts';
import { shipmentChanges } from './rules/shipmentChanges.ts';
import { shipments } from './rules/shipments.ts';
import { signIn } from './rules/signIn.ts';
import { spotOrders } from './rules/spotOrders.ts';
import { staff } from './rules/staff.ts';
import { suppliers } from './rules/suppliers.ts';
import { tags } from './rules/tags.ts';
import { todos } from './rules/todos.ts';
import { transfers } from './rules/transfers.ts';
import { warehouse } from './rules/warehouse.ts';

/** What the company decides by itself, a table per area. */
export const rules: Rules = {
  ...shared,
  ...blockers,
  ...signIn,
  ...customFields,
  ...devices,
  ...tags,
  ...products,
  ...productStocks,
  ...merges,
  ...colors,
  ...customers,
  ...orders,
  ...batchCloths,
  ...batchClothChanges,
  ...incomingStorage,
  ...receptionChanges,
  ...openingStock,
  ...warehouse,
  ...picking,
  ...shipments,
  ...newShipments,
  ...shipmentChanges,
  ...spotOrders,
  ...transfers,
  ...refunds,
  ...preorders,
  ...purchases,
  ...purchaseChanges,
  ...purchaseRefunds,
  ...rawCloths,
  ...suppliers,
  ...productionPlanning,
  ...productions,
  ...productionDetail,
  ...productionGoods,
  ...factories,
  ...factoryShipments,
  ...factoryTransfers,
  ...factoryStockChanges,
  ...samples,
  ...offers,
  ...bills,
  ...grades,
  ...ledgers,
  ...accounts,
  ...receivables,
  ...payables,
  ...deposits,
  ...documents,
  ...dashboard,
  ...todos,
  ...staff,
  ...rights,
};
