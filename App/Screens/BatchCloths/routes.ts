import { defineRoutes, page } from '@/Store/routes';

const batchClothDetail = page(() => require('./Detail/BatchClothDetail').BatchClothDetail);

export default defineRoutes({
  RawBatchCloths: page(() => require('./Lists/RollList').RollList),
  BatchCloths: page(() => require('./Lists/DyeVatList').DyeVatList),
  BatchClothsList: page(() => require('./Report/RollDailyReport').RollDailyReport),

  BatchClothDetail: batchClothDetail,
  /** One above another, as that of a roll which lies in another one. */
  NestedBatchClothDetail: batchClothDetail,
  BatchClothsEdit: page(() => require('./Detail/BatchClothsEdit').BatchClothsEdit),
  HoldBatchCloth: page(() => require('./Detail/HoldBatchCloth').HoldBatchCloth),
  RecommendBatchCloth: page(() => require('./Detail/RecommendBatchCloth').RecommendBatchCloth),
  OrderQcReport: page(() => require('./Detail/OrderQcReport').OrderQcReport),
});
