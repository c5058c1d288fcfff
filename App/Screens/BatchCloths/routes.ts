import type { BaseBatchClothFragment, FullBatchClothFragment } from '@/Data/generated/graphql';
import { type Approved, defineRoutes, page, type Refetch } from '@/Store/routes';

const batchClothDetail = page<
  Refetch & { code: string; deleted?: boolean; product?: object; shipmentItemType?: string }
>(() => require('./Detail/BatchClothDetail').BatchClothDetail);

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
  AuditingBatchClothDetail: page<Approved & { code: string }>(
    () => require('./Detail/AuditingBatchClothDetail').AuditingBatchClothDetail,
  ),
  BatchClothsEdit: page<{
    data: FullBatchClothFragment;
    isMergePackBatchCloth?: boolean;
    flag?: boolean;
    onRefetch?: () => unknown;
  }>(() => require('./Detail/BatchClothsEdit').BatchClothsEdit),
  HoldBatchCloth: page<Refetch & { id: string }>(() => require('./Detail/HoldBatchCloth').HoldBatchCloth),
  RecommendBatchCloth: page<{ data: { batchCloths: readonly BaseBatchClothFragment[] } }>(
    () => require('./Detail/RecommendBatchCloth').RecommendBatchCloth,
  ),
  OrderQcReport: page(() => require('./Detail/OrderQcReport').OrderQcReport),
});
