import { enumeration } from '@/Data/enumQueries';
import type { PayableReceiverType } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';
import { tagOptions } from '@/Data/tagOptions';
import { newestFirst } from '@/Data/variables';

// Receptions and what they bring; `changeQueries` beside this file changes them.

/** One reception, with how many rolls have come of it and how much these are. */
export const fetchReception = query({
  property: 'reception',
  document: graphql(`
    query reception($id: ID!) {
      reception(id: $id) { ...reception }
      batchClothsMeta(receptionId: $id) { counts }
      held: batchClothsMeta(receptionId: $id, holding: true) { counts }
      batchCloths(receptionId: $id, perPage: 1) { totalBalanceQuantitySummary { format } }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.data?.id as string | undefined }),
});

export const fetchReceptions = query({
  document: graphql(`
    query receptions {
      receptions @narrowed {
        nodes { ...receptionCard }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    statuses: ['arrived' as const, 'completed' as const],
    arriving: true,
  }),
  pages: 'receptions',
});

/** Receptions as options, of one payee where the form names him. */
export const fetchReceptionIndex = query({
  document: graphql(`
    query receptionIndex(
      $page: Int, $perPage: Int, $orderBy: ReceptionOrder, $numberCont: String, $receiverId: ID,
      $receiverType: PayableReceiverType
    ) {
      receptions(
        page: $page, perPage: $perPage, orderBy: $orderBy, numberCont: $numberCont, receiverId: $receiverId,
        receiverType: $receiverType
      ) {
        nodes { id number }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: ({ props }) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    receiverId: props.formParams?.receiverId as string | undefined,
    receiverType: props.formParams?.receiverType as PayableReceiverType | undefined,
  }),
  fetchPolicy: 'cache-and-network',
  start: 'onDemand',
  pages: 'receptions',
});

/** What somebody has signed for. */
export const fetchSigned = query({
  property: 'signed',
  document: graphql(`
    query signed($id: ID!) {
      reception(id: $id) {
        id status
        items {
          id receivedQuantity receivedBatchCount receivedDefectiveQuantity receivedDefectiveBatchCount
        }
      }
    }
  `),
  start: 'onDemand',
});

/** What has come in for the lines of an order. */
export const fetchOrderArrivals = query({
  property: 'orderArrivals',
  document: graphql(`
    query orderArrivals($id: ID!) {
      order(id: $id) {
        id
        items {
          id quantity moreOrLess moreOrLessMark quantityUnitLabel { ...label }
          productVariant { id product { ...soldProduct } }
        }
        receptions {
          id items { id receivedQuantity expectedQuantity quantityUnitLabel { ...label } orderItem { id } }
        }
      }
    }
  `),
  start: 'onDemand',
});

/** What of a line is in stock without its rolls. */
export const fetchRoughStock = query({
  property: 'roughStock',
  document: graphql(`
    query roughStock($id: ID!) {
      receptionItem(id: $id) {
        id receivedQuantity receivedBatchCount receivedDefectiveQuantity receivedDefectiveBatchCount
        totalBatchCount completedQuantity(excludeParent: true)
        warehouseStockHistories { id quantity batchCount }
      }
    }
  `),
  start: 'onDemand',
});

export const fetchReceptionItem = query({
  document: graphql(`query receptionItem($id: ID!) { receptionItem(id: $id) { ...receptionItem } }`),
  variables: ({ route }) => ({ id: route.params?.receptionItemId as string | undefined }),
  fetchPolicy: 'cache-and-network',
});

/** The same while rolls are entered for it: none of these changes in which unit it comes, nor what its tubes weigh. */
export const fetchItemToEnter = query({
  document: graphql(`query itemToEnter($id: ID!) { receptionItem(id: $id) { ...receptionItem } }`),
  variables: ({ route }) => ({ id: route.params?.data?.id as string | undefined }),
  changedBy: /updateReception/i,
});

export const fetchReceptionDyeVats = query({
  document: graphql(`
    query receptionDyeVats {
      receptionDyeVats @narrowed {
        nodes {
          id vatNum expectedQuantity receivedQuantity actualQuantity labelQuantity
          quantityUnitLabel { ...label }
          receptionItem {
            id
            images { ...attachmentSimple }
            productVariant { id name variantCode availableImages { ...attachmentSimple } rawCloth { id name } }
          }
          reception {
            id status number createdAt arrivedAt factoryName
            statusLabel { ...label }
            receptionTypeLabel { ...label }
            creator { id name }
            order { id: orderId orderNumber }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst }),
  pages: 'receptionDyeVats',
});

// What receptions can be, and bear.

export const fetchReceptionTags = tagOptions('receptionTags', 'raw_cloths_reception');

export const ReceptionStatus = enumeration('receptionStatus', 'ReceptionStatus');
export const receptionType = enumeration('receptionType', 'ReceptionType');

/** What the role may do with a purchase and its lines. */
export const permissionReceptionDetail = query({
  property: 'permissionReceptionDetail',
  document: graphql(`
    query permissionReceptionDetail {
      permission(resource: RawClothsReception) { id permits { name value } }
      itemPermission: permission(resource: RawClothsReceptionItem) { id permits { name value } }
    }
  `),
  fetchPolicy: 'cache-and-network',
});

/** The number of the next roll in a vat that is typed as a number, or that its day names. */
export const fetchNextVatCount = query({
  document: graphql(`
    query nextVatCountOf($productVariantId: ID, $vatNum: String, $vatDate: String) {
      nextVatCount(productVariantId: $productVariantId, vatNum: $vatNum, vatDate: $vatDate) { nextVatCount }
    }
  `),
  start: 'onDemand',
});

/** Totals of the rolls whose codes were read. */
export const fetchBatchClothsMetaByCode = query({
  property: 'batchClothsMeta',
  document: graphql(`
    query batchClothsMetaByCode($codes: [ID!]) {
      batchClothsMeta(codes: $codes) {
        counts
        totalCosts { value currencyUnitLabel { ...label } }
        productVariant { id name variantCode }
      }
      batchCloths(codes: $codes) { totalBalanceQuantitySummary { ...quantitySummary } }
    }
  `),
  start: 'onDemand',
});

/** Refunds as options. */
export const fetchRefundsIndex = query({
  property: 'refundsIndex',
  document: graphql(`
    query refundsIndex($page: Int, $perPage: Int, $orderBy: RefundOrder, $numberCont: String) {
      refunds(page: $page, perPage: $perPage, orderBy: $orderBy, numberCont: $numberCont) {
        nodes { id number }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst }),
  pages: 'refunds',
  start: 'onDemand',
});

/** Goods that went back to their suppliers, as options. */
export const fetchPurchaseRefundsSimple = query({
  document: graphql(`
    query purchaseRefundsSimple($page: Int, $perPage: Int, $orderBy: PurchaseRefundOrder, $numberCont: String) {
      purchaseRefunds(page: $page, perPage: $perPage, orderBy: $orderBy, numberCont: $numberCont) {
        nodes { id number }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst }),
  pages: 'purchaseRefunds',
  start: 'onDemand',
});
