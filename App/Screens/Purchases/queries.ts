/*
 * Defines what screens read about purchases: each wrapper joins a GraphQL document with a function
 * that derives its first variables from the route or from the props of a form. Those that name a
 * connection in `pages` start at page 1 with 10 rows. Where a route's `defaultFilterValue` is
 * spread, it comes last and overrides what stands before it. Wrappers that start on demand derive
 * no variables here, so whoever runs them has to pass the id. `property` names the result, which
 * lets several wrappers share one document.
 */
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { query, type Source } from '@/Data/query';
import { permission } from '@/Data/settingQueries';
import { newestFirst, orderIdOf } from '@/Data/variables';
import { formatDate } from '@/Utilities/dates';

/**
 * Shared by the general list and the three lists per category below, so a change of the selection
 * reaches all four. The counts per status are asked for together with the rows.
 */
const purchasesDocument = graphql(`
  query rawClothsReceptions {
    rawClothsReceptions @narrowed {
      nodes { ...purchaseCard }
      pageInfo { ...pageInfo }
      totalPurchasedLength totalPurchasedWeight totalPurchasedAmount
    }
    rawClothsReceptionsMeta @narrowed { auditingCount purchasedCount arrivedCount rejectedCount }
  }
`);

/** An order's purchases of one category, whatever their status; elsewhere those that the list opens with. */
const purchases = (variantCategory: ProductVariantCategory, elsewhere: object) => (source: Source) => {
  // An order replaces `elsewhere` as a whole, which is why no status is sent then: for order `o`
  // and raw cloth the query is narrowed by `orderId: 'o'` and `variantCategory: 'raw'` alone.
  // Merging the two instead would hide purchases of the order that have another status.
  const orderId = orderIdOf(source.route);
  return {
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    ...(orderId ? { orderId, variantCategory } : elsewhere),
    ...source.route.params?.defaultFilterValue,
  };
};

/**
 * The category `raw` counts only within an order. Elsewhere the list opens with finished goods
 * that wait for approval, unless the route brings its own filter.
 */
export const fetchRawClothsReceptionsPurchase = query({
  property: 'rawClothsReceptions',
  document: purchasesDocument,
  variables: purchases('raw', { status: 'auditing', variantCategory: 'finished' }),
  fetchPolicy: 'cache-and-network',
  pages: 'rawClothsReceptions',
});

/**
 * Makes the same list for another category. The property differs for each so that their results
 * can be told apart, and its literal type is kept for whoever reads the data by that name. Outside
 * an order these lists open with what is purchased, in their own category.
 */
const ofOrder = <const P extends string>(property: P, variantCategory: ProductVariantCategory) =>
  query({
    property,
    document: purchasesDocument,
    variables: purchases(variantCategory, { status: 'purchased', variantCategory }),
    fetchPolicy: 'cache-and-network',
    pages: 'rawClothsReceptions',
  });

/**
 * Despite the name an order is not required: without one on the route, finished goods purchased
 * for any order are listed.
 */
export const fetchFinishedRawClothsReceptionsPurchaseByOrderId = ofOrder(
  'finishedRawClothsReceptionsPurchase',
  'finished',
);
export const fetchIntermediaryRawClothsReceptionsPurchaseByOrderId = ofOrder(
  'intermediaryRawClothsReceptionsPurchase',
  'intermediary',
);
export const fetchMaterialRawClothsReceptionsPurchaseByOrderId = ofOrder(
  'materialRawClothsReceptionsPurchase',
  'material',
);

/**
 * The position of an entry matters, as the query below picks the category by the index of the open
 * tab. Moving an entry changes what a given index shows, and the first one also serves as the
 * fallback.
 */
export const payableKinds = [
  { id: 'finished', title: '成品' },
  { id: 'intermediary', title: '半成品' },
  { id: 'raw', title: '坯布' },
  { id: 'material', title: '物料' },
] as const;

/** What is owed for each purchase and each of its lines. */
export const fetchRawClothsReceptionsPurchaseWithPayable = query({
  document: graphql(`
    query rawClothsReceptionsWithPayable(
      $page: Int, $perPage: Int, $orderBy: RawClothsReceptionOrder, $variantCategory: ProductVariantCategory, $startDate: Date,
      $endDate: Date, $orderId: ID, $receivedQuantity: Float, $purchasedQuantity: Float,
      $patternColorCodeCont: String, $colorCodeCont: String, $productNameCont: String, $shipperId: ID,
      $shipperType: ShipperType, $numberCont: String, $customerId: ID
    ) {
      rawClothsReceptions(
        page: $page, perPage: $perPage, orderBy: $orderBy, variantCategory: $variantCategory, startDate: $startDate,
        endDate: $endDate, orderId: $orderId, receivedQuantity: $receivedQuantity,
        purchasedQuantity: $purchasedQuantity, patternColorCodeCont: $patternColorCodeCont,
        colorCodeCont: $colorCodeCont, productNameCont: $productNameCont, shipperId: $shipperId,
        shipperType: $shipperType, numberCont: $numberCont, customerId: $customerId
      ) {
        nodes {
          id number createdAt shipperName variantCategory
          shipperTypeLabel { ...label }
          creator { id name }
          skuImages { ...attachmentSimple }
          order { id customerName orderNumber }
          totalPurchasedBatchCount totalPurchasedQuantity totalReceivedBatchCount totalReceivedQuantity
          totalFinancialBatchCount totalFinancialQuantityWithUnit totalRealQuantity
          items { ...payableLine }
        }
        pageInfo { ...pageInfo }
      }
    }

    fragment payableLine on RawClothsReceptionItem {
      ...billedLine
      financialQuantityWithUnit detailPrice
      priceUnitLabel { ...label }
      productVariant { ...baseProductVariant rawCloth { id name } }
    }
  `),
  // Without a tab index the category is that of the first entry, `finished`; index 2 gives `raw`,
  // and an index beyond the list, such as 7, falls back to the first again. A date that formats to
  // nothing becomes undefined, so that no empty string is sent as a `Date`. A filter from the
  // route can still replace the category or the dates.
  variables: ({ route: { params } }) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    variantCategory: (payableKinds[params?.defaultTabActiveIndex ?? 0] ?? payableKinds[0]).id,
    startDate: formatDate(params?.defaultStartDate) || undefined,
    endDate: formatDate(params?.defaultEndDate) || undefined,
    ...params?.defaultFilterValue,
  }),
  fetchPolicy: 'cache-and-network',
  pages: 'rawClothsReceptions',
});

/** A purchase, and how much was typed in roll by roll when its goods came. */
export const fetchRawClothsReception = query({
  property: 'rawClothsReception',
  document: graphql(`
    query rawClothsReception($id: ID!) {
      rawClothsReception(id: $id) { ...rawClothsReception }
      batchCloths(rawClothsReceptionId: $id, manual: true, page: 1, perPage: 1) @guess {
        counts
        totalBalanceQuantitySummary { format }
      }
      held: batchCloths(rawClothsReceptionId: $id, manual: true, holding: true, page: 1, perPage: 1) @guess { counts }
    }
  `),
  // One id serves all three selections of the document. The rolls are asked for with a single row
  // per page because only their count and total are wanted, and `held` is an alias, without which
  // the two selections of `batchCloths` with different arguments would clash.
  variables: ({ route }) => ({ id: route.params?.data?.id }),
});

/** What is payable for the lines of a purchase by now, for who corrects one of them. */
export const fetchPayableLines = query({
  property: 'payableLines',
  document: graphql(`
    query payableLines($id: ID!) { rawClothsReception(id: $id) { id items { ...payableLine } } }
  `),
  start: 'onDemand',
});

/** The lines of a purchase as they are by now, for who edits one of them. */
export const fetchPurchasedLines = query({
  property: 'purchasedLines',
  document: graphql(`
    query purchasedLines($id: ID!) { rawClothsReception(id: $id) { id items { ...rawClothsReceptionItem } } }
  `),
  start: 'onDemand',
});

/** How much was bought for an order, of whatever goods. */
export const fetchBoughtForOrder = query({
  property: 'boughtForOrder',
  document: graphql(`
    query boughtForOrder($orderId: ID) {
      rawClothsReceptions(orderId: $orderId, perPage: 200) {
        nodes {
          id status
          items {
            id quantity: purchasedQuantity quantityUnitLabel { ...label }
            productVariant { id product { ...soldProduct } }
          }
        }
      }
    }
  `),
  start: 'onDemand',
});

/** The purchases from whoever is paid with a form (`formParams`), to choose one of them. */
export const fetchRawClothsReceptionIndex = query({
  document: graphql(`
    query rawClothsReceptionIndex(
      $page: Int, $perPage: Int, $orderBy: RawClothsReceptionOrder, $numberCont: String, $rawClothNameCont: String, $shipperId: ID,
      $shipperType: ShipperType
    ) {
      rawClothsReceptions(
        page: $page, perPage: $perPage, orderBy: $orderBy, numberCont: $numberCont,
        rawClothNameCont: $rawClothNameCont, shipperId: $shipperId, shipperType: $shipperType
      ) {
        nodes { id number currencyUnitLabel { ...label } }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // Spreading undefined or false adds nothing, so without `formParams` the purchases of anybody
  // are listed. For a receiver `f` of type `Factory` both `shipperId: 'f'` and `shipperType:
  // 'Factory'` are sent; for a receiver of another type only the id is.
  variables: ({ props: { formParams } }) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    ...(formParams?.receiverId && { shipperId: formParams.receiverId }),
    // Nobody else sells to the company: his id alone finds nothing.
    ...(['Supplier', 'Factory'].includes(formParams?.receiverType) && {
      shipperType: formParams.receiverType,
    }),
  }),
  fetchPolicy: 'cache-and-network',
  pages: 'rawClothsReceptions',
});

/** Which purchases a list of approvals is opened for: null is all kinds of goods, nothing is raw cloth. */
export function purchasesOf({ params }: Source['route']) {
  // A default in destructuring applies to undefined alone. Writing it with `??` would turn null
  // into `raw` too, and a list meant for all kinds would show raw cloth only.
  const { variantCategory = 'raw' }: { variantCategory?: ProductVariantCategory | null } =
    params?.defaultFilterValue ?? {};
  return { variantCategory };
}

/** The purchases that wait for approval. */
export const fetchRawClothsReceptionAuditings = query({
  property: 'rawClothsReceptionAuditings',
  document: graphql(`
    query rawClothsReceptionAuditings(
      $page: Int, $perPage: Int, $orderBy: AuditingOrder, $auditableType: String, $status: AuditingStatus,
      $rawClothsReception: RawClothsReceptionAuditingFilter
    ) {
      auditings(
        page: $page, perPage: $perPage, orderBy: $orderBy, auditableType: $auditableType, status: $status,
        rawClothsReception: $rawClothsReception
      ) {
        nodes {
          ...auditing
          auditable {
            ... on RawClothsReception { ...purchaseCard }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // The route's filter is not spread here as in the purchase lists: only its category is taken,
  // and it goes into the nested `rawClothsReception` filter, since the rows are approvals and not
  // purchases. `auditableType` keeps to approvals of purchases, the one type for which the
  // document selects a card.
  variables: ({ route }) => ({
    page: 1,
    perPage: 10,
    auditableType: 'RawClothsReception',
    status: 'pending' as const,
    orderBy: newestFirst,
    rawClothsReception: purchasesOf(route),
  }),
  pages: 'auditings',
});

export const rawClothsReceptionPermission = permission('rawClothsReceptionPermission', 'RawClothsReception');

/** What is owed for a purchase beside its goods. */
export const fetchPurchasePayables = query({
  document: graphql(`
    query purchasePayables($page: Int, $perPage: Int, $payeeId: ID) {
      payables(page: $page, perPage: $perPage, payeeType: RawClothsReception, payeeId: $payeeId, isSundry: true) {
        nodes {
          id receiverName amount debtAt dueAt reason note createdAt
          payableType { id name }
          currencyUnitLabel { ...label }
          creator { id name }
          images { ...attachmentSimple }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // No order is asked for here, unlike in the purchase lists, so the rows come as the server sorts
  // them.
  variables: ({ route }) => {
    const payeeId: string | undefined = route.params?.data?.id;
    // The document declares `$payeeId` as optional, so GraphQL would not reject a request without
    // it, and the debts asked for would then not be tied to one purchase. That is why a route
    // without an id gives undefined in place of variables.
    return payeeId ? { page: 1, perPage: 10, payeeId } : undefined;
  },
  fetchPolicy: 'cache-and-network',
  pages: 'payables',
});

/** How many such debts there are: they outlive the purchase. */
export const fetchSundryCount = query({
  property: 'sundryCount',
  document: graphql(`
    query sundryCount($payeeId: ID!) {
      payables(page: 1, perPage: 1, payeeType: RawClothsReception, payeeId: $payeeId, isSundry: true) {
        pageInfo { totalCount }
      }
    }
  `),
  start: 'onDemand',
});

/** Whether the role sees and changes the prices of purchased lines. */
export const purchaseItemPermission = permission('purchaseItemPermission', 'RawClothsReceptionItem');
