import type { BaseBatchClothFragment, FullBatchClothFragment } from '@/Data/generated/graphql';
import { defineRoutes, page, record, type Scope } from '@/Store/routes';

const batchClothDetail = record<{
  code: string;
  deleted?: boolean;
  product?: object;
  shipmentItemType?: string;
}>('updateBatchCloth', () => require('./Detail/BatchClothDetail').BatchClothDetail);

/** The rolls of a position, of a product or of a kind. */
type OfRolls = Scope & {
  data?: { productVariantId?: string; stockPositionId?: string; isGroupBatchCloths?: boolean };
};

type RollToMake = {
  variantCategory?: string;
  product?: object;
  data?: object;
  createRawCloth?: boolean;
  createSampleBatchCloth?: boolean;
  createIntermediaryBatchCloth?: boolean;
};

export default defineRoutes({
  RawBatchCloths: page<OfRolls>(() => require('./Lists/RollList').RollList),
  BatchCloths: page<OfRolls>(() => require('./Lists/DyeVatList').DyeVatList),
  ProductVariantStockDetail: page<
    Scope & {
      productVariant?: object;
      data: { productVariantId: string; totalShipped?: string };
    }
  >(() => require('./Lists/VariantRolls').VariantRolls),
  RefundItemDetail: page<{ product: object; id?: string; refundType?: string }>(
    () => require('./Lists/ReturnedRolls').ReturnedRolls,
  ),
  BatchClothsList: page<OfRolls>(() => require('./Report/RollDailyReport').RollDailyReport),

  CreateBatchCloth: page<RollToMake>(() => require('./Create/CreateBatchCloth').CreateBatchCloth),
  BulkVoidBatchCloths: page<{ product?: object; from?: string }>(
    () => require('./BulkVoid/BulkVoidBatchCloths').BulkVoidBatchCloths,
  ),

  BatchClothDetail: batchClothDetail,
  /** One above another, as that of a roll which lies in another one. */
  NestedBatchClothDetail: batchClothDetail,
  AuditingBatchClothDetail: record<{ code: string }>(
    'updateBatchCloth',
    () => require('./Detail/AuditingBatchClothDetail').AuditingBatchClothDetail,
  ),
  BatchClothsEdit: page<{
    data: FullBatchClothFragment;
    isMergePackBatchCloth?: boolean;
    flag?: boolean;
  }>(() => require('./Detail/BatchClothsEdit').BatchClothsEdit),
  HoldBatchCloth: page<{ id: string }>(() => require('./Detail/HoldBatchCloth').HoldBatchCloth),
  RecommendBatchCloth: page<{ data: { batchCloths: readonly BaseBatchClothFragment[] } }>(
    () => require('./Detail/RecommendBatchCloth').RecommendBatchCloth,
  ),
  OrderQcReport: page<{ data?: { id: string }; product?: object }>(
    () => require('./Detail/OrderQcReport').OrderQcReport,
  ),
});
