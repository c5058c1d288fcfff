/*
 * Ties the names of routes to their screens and types the params with which each one is opened.
 * Each screen is required inside a function, so its module isn't loaded when this one is; the
 * imports above are types and vanish when compiled. Forms also pass a string ahead of the screen,
 * such as 'createBatchCloth'.
 */
import type { BaseBatchClothFragment, FullBatchClothFragment } from '@/Data/generated/graphql';
import { defineRoutes, form, page, type Scope } from '@/Store/routes';
import type { LineToVoid } from './BulkVoid/BulkVoidBatchCloths';
import type { RefundLine } from './Lists/ReturnedRolls';

/**
 * Shared by two routes below, so a change of these params affects both.
 */
const batchClothDetail = page<{
  code: string;
  deleted?: boolean;
  product?: object;
  shipmentItemType?: string;
}>(() => require('./Detail/BatchClothDetail').BatchClothDetail);

/** The rolls of a position, of a product or of a kind. */
type OfRolls = Scope & {
  /**
   * `scopeOf` in the list queries and its namesake in the report queries pick their variables from
   * here, each reading a different part.
   */
  data?: {
    productVariantId?: string;
    stockPositionId?: string;
    stockPositionName?: string;
    /**
     * Read by the report: when true, it covers what is in stock, with rolls typed in by hand;
     * otherwise those are left out.
     */
    isGroupBatchCloths?: boolean;
    warehouseId?: string;
    orderNumber?: string;
    qualityControlTaskId?: string;
    /**
     * Null is passed on by the lists as it is, unlike undefined, which JSON leaves out.
     */
    pack?: boolean | null;
  };
  /** The line of a return with which they came back. */
  refund?: { id: string };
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
      /**
       * Required here, unlike in `OfRolls`: the route can't be opened without a variant.
       */
      data: { productVariantId: string; totalShipped?: string };
    }
  >(() => require('./Lists/VariantRolls').VariantRolls),
  RefundItemDetail: page<{ product: RefundLine; id?: string; refundType?: string }>(
    () => require('./Lists/ReturnedRolls').ReturnedRolls,
  ),
  BatchClothsList: page<OfRolls>(() => require('./Report/RollDailyReport').RollDailyReport),

  CreateBatchCloth: form<RollToMake>(
    'createBatchCloth',
    () => require('./Create/CreateBatchCloth').CreateBatchCloth,
  ),
  BulkVoidBatchCloths: form<{ product?: LineToVoid; from?: string }>(
    'batchDeleteBatchCloth2',
    () => require('./BulkVoid/BulkVoidBatchCloths').BulkVoidBatchCloths,
  ),

  BatchClothDetail: batchClothDetail,
  /** One above another, as that of a roll which lies in another one. */
  NestedBatchClothDetail: batchClothDetail,
  AuditingBatchClothDetail: page<{ code: string }>(
    () => require('./Detail/AuditingBatchClothDetail').AuditingBatchClothDetail,
  ),
  BatchClothsEdit: form<{
    /**
     * The whole record is handed over, not a code to look it up by.
     */
    data: FullBatchClothFragment;
    isMergePackBatchCloth?: boolean;
    flag?: boolean;
  }>('updateBatchCloth', () => require('./Detail/BatchClothsEdit').BatchClothsEdit),
  HoldBatchCloth: form<{ id: string }>(
    'holdBatchClothStock',
    () => require('./Detail/HoldBatchCloth').HoldBatchCloth,
  ),
  RecommendBatchCloth: page<{ data: { batchCloths: readonly BaseBatchClothFragment[] } }>(
    () => require('./Detail/RecommendBatchCloth').RecommendBatchCloth,
  ),
  OrderQcReport: page<{ data?: { id: string }; product?: object }>(
    () => require('./Detail/OrderQcReport').OrderQcReport,
  ),
});
