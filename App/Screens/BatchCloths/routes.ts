import { defineRoutes, page } from '@/Store/routes';

const batchClothDetail = page(() => require('./Detail/BatchClothDetail').BatchClothDetail);

export default defineRoutes({
  RawBatchCloths: page(() => require('./Lists/RollList').RollList),
  BatchCloths: page(() => require('./Lists/DyeVatList').DyeVatList),
  ProductVariantStockDetail: page(() => require('./Lists/VariantRolls').VariantRolls),
  RefundItemDetail: page(() => require('./Lists/ReturnedRolls').ReturnedRolls),
  BatchClothsList: page(() => require('./Report/RollDailyReport').RollDailyReport),

  CreateBatchCloth: page(() => require('./Create/CreateBatchCloth').CreateBatchCloth),
  BulkVoidBatchCloths: page(() => require('./BulkVoid/BulkVoidBatchCloths').BulkVoidBatchCloths),

  BatchClothDetail: batchClothDetail,
  /** One above another, as that of a roll which lies in another one. */
  NestedBatchClothDetail: batchClothDetail,
  AuditingBatchClothDetail: page(() => require('./Detail/AuditingBatchClothDetail').AuditingBatchClothDetail),
  BatchClothsEdit: page(() => require('./Detail/BatchClothsEdit').BatchClothsEdit),
  HoldBatchCloth: page(() => require('./Detail/HoldBatchCloth').HoldBatchCloth),
  RecommendBatchCloth: page(() => require('./Detail/RecommendBatchCloth').RecommendBatchCloth),
  OrderQcReport: page(() => require('./Detail/OrderQcReport').OrderQcReport),
});
