/*
 * Asks the server for rolls with their quality data in two shapes: in pages of 30 with totals, and
 * grouped by variant and dye vat. The paged query turns the params of the route into variables
 * through `scopeOf`. The grouped one takes ready variables from props, as a `RollSelection`, and
 * `coversToday` decides whether the period of the current day is laid over them.
 */
import type { BatchClothsForReportsQueryVariables } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { query, type Source } from '@/Data/query';
import { newestFirst } from '@/Data/variables';
import { momentOf, type Time, toDate } from '@/Utilities/dates';

// The daily report of the rolls that were measured at inspection.

/** What the report was opened for: all that was inspected, or whatever lies in one vat of a variant. */
function scopeOf({ route: { params = {} } }: Source): Partial<BatchClothsForReportsQueryVariables> {
  const { data = {}, product, refund, receptionItemId, defaultFilterValue } = params;
  // Part of each scope below. A parent roll would count what lies in it a second time.
  const scope = { excludeParent: true, receptionItemId };
  // The `id` of `product` goes out as a shipment item, not as a product. A line of a shipment or
  // refund names its rolls by itself, so both early returns leave out `data` and the filters of
  // the route.
  if (product) return { ...scope, shipmentItemId: product.id };
  if (refund) return { ...scope, refundItemId: refund.id };
  const { stockPositionId, productVariantId, isGroupBatchCloths } = data;
  // The order of the spreads matters. Filters of the route come after the scope and may replace
  // it, even `inStore`, but `manual: false` comes last and holds against them. A group gets
  // `inStore: true` and no `manual`; anything else gets `manual: false` and no `inStore`.
  return {
    ...scope,
    stockPositionId,
    productVariantId,
    ...(isGroupBatchCloths && { inStore: true }),
    ...defaultFilterValue,
    // Rolls typed in by hand lie in their vat, too.
    ...(!isGroupBatchCloths && { manual: false }),
  };
}

/**
 * A new filter has to be added in three places: the declared variables, `batchCloths` and
 * `batchClothsMeta`. If it is missing from the last, the totals of defects and stock count other
 * rolls than the list shows. Page, size and order go to the list alone.
 */
export const fetchBatchClothsForReports = query({
  property: 'batchCloths',
  document: graphql(`
    query batchClothsForReports(
      $page: Int, $perPage: Int, $orderBy: BatchClothOrder, $codeCont: String,
      $variantCategory: ProductVariantCategory, $sample: Boolean, $inStore: Boolean,
      $stockStatus: BatchClothStockStatus, $stockPositionId: ID, $excludeParent: Boolean, $manual: Boolean,
      $shipmentItemId: ID, $receptionItemId: ID, $refundItemId: ID, $factoryId: ID, $vatNum: String,
      $hasVatNum: Boolean, $orderId: ID, $orderNumber: String, $customerId: ID, $sellerId: ID,
      $productVariantId: ID, $productId: ID, $colorCode: String, $colorCodeCont: String, $factoryPatternId: ID,
      $qcStatus: BatchClothQcStatus, $qcLevelId: ID, $defectTypeId: ID, $machineCodes: [String!],
      $employeeId: ID, $startTime: DateTime, $endTime: DateTime
    ) {
      batchCloths(
        page: $page, perPage: $perPage, orderBy: $orderBy, codeCont: $codeCont,
        variantCategory: $variantCategory, sample: $sample, inStore: $inStore, stockStatus: $stockStatus,
        stockPositionId: $stockPositionId, excludeParent: $excludeParent, manual: $manual,
        shipmentItemId: $shipmentItemId, receptionItemId: $receptionItemId, refundItemId: $refundItemId,
        factoryId: $factoryId, vatNum: $vatNum, hasVatNum: $hasVatNum, orderId: $orderId,
        orderNumber: $orderNumber, customerId: $customerId, sellerId: $sellerId,
        productVariantId: $productVariantId, productId: $productId, colorCode: $colorCode,
        colorCodeCont: $colorCodeCont, factoryPatternId: $factoryPatternId, qcStatus: $qcStatus,
        qcLevelId: $qcLevelId, defectTypeId: $defectTypeId, machineCodes: $machineCodes,
        employeeId: $employeeId, startTime: $startTime, endTime: $endTime
      ) {
        nodes { ...reportedBatchCloth }
        pageInfo { ...pageInfo }
        totalIsolatedActualQuantitySummary { format }
        totalIsolatedLabelQuantitySummary { format }
      }
      batchClothsMeta(
        codeCont: $codeCont, variantCategory: $variantCategory, sample: $sample, inStore: $inStore,
        stockStatus: $stockStatus, stockPositionId: $stockPositionId, excludeParent: $excludeParent,
        manual: $manual, shipmentItemId: $shipmentItemId, receptionItemId: $receptionItemId,
        refundItemId: $refundItemId, factoryId: $factoryId, vatNum: $vatNum, hasVatNum: $hasVatNum,
        orderId: $orderId, orderNumber: $orderNumber, customerId: $customerId, sellerId: $sellerId,
        productVariantId: $productVariantId, productId: $productId, colorCode: $colorCode,
        colorCodeCont: $colorCodeCont, factoryPatternId: $factoryPatternId, qcStatus: $qcStatus,
        qcLevelId: $qcLevelId, defectTypeId: $defectTypeId, machineCodes: $machineCodes,
        employeeId: $employeeId, startTime: $startTime, endTime: $endTime
      ) {
        totalDefectsLength totalDefectsCount totalOutStoreCount totalInStoreCount
      }
    }
  `),
  // The paging comes after the scope, so no filter of the route can replace the first page, the
  // size or the order.
  variables: (source) => ({ ...scopeOf(source), page: 1, perPage: 30, orderBy: newestFirst }),
  fetchPolicy: 'cache-and-network',
  pages: 'batchCloths',
  start: 'onDemand',
});

/** The time from the first moment of one day to the last of another. */
export const wholeDays = (from: Time, to: Time) => ({
  startTime: momentOf(from)!,
  endTime: new Date(toDate(to)!.setHours(23, 59, 59, 999)).toISOString(),
});

/**
 * Worked out at each call, so an app left open past midnight moves on to the new day. Each end
 * gets a `Date` of its own, because `setHours` changes the one it is called on.
 */
export const today = () => wholeDays(new Date(), new Date());

export type RollSelection = {
  /** The variables of the list whose rolls are reported. */
  selection: { startTime?: string | null; endTime?: string | null };
  /** Without a period the report covers all days, not only today. */
  everyDay: boolean;
};

/**
 * Half a period counts as none: with a `startTime` but no `endTime` this is true, and `today()`
 * then replaces the start as well.
 */
export const coversToday = ({ selection: { startTime, endTime }, everyDay }: RollSelection) =>
  !everyDay && !(startTime && endTime);

/** The same rolls all at once, by variant and dye vat. */
export const batchClothsQc = query({
  document: graphql(`
    query batchClothsQc {
      batchClothsQc @narrowed {
        nodes {
          productVariant { id name variantCode variantTypeLabel { ...label } }
          batchClothsCount
          items { vatNum batchCloths { ...rollInReport } }
        }
        meta { totalCount totalActualLength totalActualWeight totalDeductLength totalDeductWeight }
      }
    }
  `),
  variables: ({ props }) => {
    // The cast isn't checked: whoever uses this query must pass these props. A missing `everyDay`
    // reads as false and limits the report to today.
    const own = props as RollSelection;
    // Without a selection there are no variables at all. `today()` is spread last so that it wins
    // over a half-filled period.
    return own.selection && { ...own.selection, ...(coversToday(own) && today()) };
  },
});

export const fetchBatchClothMacheCodes = query({
  document: graphql(`query machineCodes { machineCodes }`),
  fetchPolicy: 'cache-first',
  start: 'onDemand',
});
