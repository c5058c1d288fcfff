/*
 * Declares the queries and mutations for payables: the bills themselves, sums over a selection,
 * balances by receiver, and the reception lines, transfers and samples that give rise to costs.
 * Each query pairs a document with a `variables` function that works out the first request from
 * the route or the props; `pages` names the field that holds `nodes` and `pageInfo`. Where a
 * record or a selection is needed and the route brings none, `fetchPayable` and
 * `fetchPayablesMetaForSelected` yield undefined instead of variables.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';
import { newestFirst } from '@/Data/variables';
import { formatDate, thisMonth } from '@/Utilities/dates';

// What the company owes, and what it pays on it. Payments among others are in `Receivables/queries.ts`, as accounts list
// both.

export const fetchPayables = query({
  document: graphql(`
    query payables {
      payables @narrowed {
        nodes { ...payableCard }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // The route's filter is spread last, so it can add to the defaults or replace them. Opened by
  // `useReceiverLinks`, the list starts with page 1, ten entries, newest first, plus
  // `receiverType` and `receiverId`. Without route params the spread adds nothing.
  variables: ({ route }) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    ...route.params?.defaultFilterValue,
  }),
  pages: 'payables',
});

/** The payable that the route names, or the one to be paid. */
export const fetchPayable = query({
  document: graphql(`query payable($id: ID!) { payable(id: $id) { ...payableCard } }`),
  // Callers name the payable in different ways: by `payableId`, by a whole `payable` or `item` in
  // the route, or by a prop. The first that is neither null nor undefined wins, and the prop comes
  // last, so a route that names a payable overrules it.
  variables: ({ route: { params }, props }) => {
    const id: string | undefined =
      params?.payableId ?? params?.payable?.id ?? params?.item?.id ?? props.payableId;
    // The document requires `$id`, so without one there are no variables at all rather than an
    // object with an undefined id. This is the case for a form that makes a new payable.
    return id ? { id } : undefined;
  },
});

/** What the selected payables come to. */
export const fetchPayablesMetaForSelected = query({
  document: graphql(`
    query payablesMeta($ids: [ID!]) {
      payablesMeta(ids: $ids) {
        totalAmounts { ...currency }
        receivedAmounts { ...currency }
        remainderAmounts { ...currency }
      }
    }
  `),
  // The ids are those that the route `CreatePayableItem` takes as `payables` when several are paid
  // at once.
  variables: ({ route }) => {
    const ids = route.params?.payables;
    // An empty selection counts like a missing one: ['3', '8'] gives both ids, [] gives undefined.
    // As `$ids` may be null in the document, a request without it would be valid and no longer
    // tied to the selection. The spread makes a new array, so the variables don't share the
    // route's.
    return ids?.length ? { ids: [...ids] } : undefined;
  },
});

export const fetchPayableTypes = query({
  document: graphql(`
    query payableTypes($page: Int, $perPage: Int) {
      payableTypes(page: $page, perPage: $perPage) { nodes { id name } pageInfo { ...pageInfo } }
    }
  `),
  // The document declares no order, so the sequence of the types is up to the server. Nothing here
  // depends on the route or the props.
  variables: () => ({ page: 1, perPage: 20 }),
  pages: 'payableTypes',
  start: 'onDemand',
});

/** What each receiver of a kind was owed and paid in a period: at first the factories in the current month. */
export const fetchReceiversRemainder = query({
  document: graphql(`
    query receiversRemainder {
      receiversRemainder @narrowed {
        nodes {
          id receiverId receiverName
          customer { id connectors { id name } }
          pastRemainderAmounts { ...currency }
          amounts { ...currency }
          receivedAmounts { ...currency }
          deductionAmounts { ...currency }
          remainderAmounts { ...currency }
        }
        meta {
          pastRemainderAmounts { ...currency }
          amounts { ...currency }
          receivedAmounts { ...currency }
          deductionAmounts { ...currency }
          remainderAmounts { ...currency }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // A function and not a constant, so that `thisMonth()` is worked out when the variables are
  // asked for; a value fixed at loading would go stale in an app left open over the end of a
  // month. The order is by balance and descending, so the receiver with the largest remainder
  // comes first, unlike the lists that use `newestFirst`.
  variables: () => ({
    page: 1,
    perPage: 10,
    transactionerType: 'Factory' as const,
    ...thisMonth(),
    filterAllZero: false,
    orderBy: { direction: 'DESC' as const, field: 'RemainderAmount' },
  }),
  pages: 'receiversRemainder',
});

/**
 * The route `CreateRepayPayable` is registered under this name, while the route `CreatePayable`
 * goes under `updatePayable`, although it makes new ones as well. Whoever renames a mutation has
 * to look at both.
 */
export const createPayable = mutation('createPayable');

export const updatePayable = mutation('updatePayable');

export const deletePayable = mutation('deletePayable');

export const createPayableItem = mutation('createPayableItem');

export const bulkCreatePayableItems = mutation('bulkCreatePayableItems');

/** The lines that came in today, until the user looks for something else; with `allDays` all from the start. */
export const fetchReceptionItems = query({
  document: graphql(`
    query receptionItems(
      $page: Int, $perPage: Int, $orderBy: ReceptionItemOrder, $startDate: Date, $endDate: Date, $status: ReceptionStatus,
      $statuses: [ReceptionStatus!], $numberCont: String, $orderId: ID, $customerId: ID, $factoryId: ID,
      $supplierId: ID, $trackerId: ID, $sellerId: ID, $colorTag: ColorTag, $colorCodeCont: String,
      $productNameCont: String, $factoryPatternCodeCont: String, $factoryPatternColorCodeCont: String,
      $rawClothNameCont: String, $hasFinancialQuantity: Boolean
    ) {
      receptionItems(
        page: $page, perPage: $perPage, orderBy: $orderBy, startDate: $startDate, endDate: $endDate, status: $status,
        statuses: $statuses, numberCont: $numberCont, orderId: $orderId, customerId: $customerId,
        factoryId: $factoryId, supplierId: $supplierId, trackerId: $trackerId, sellerId: $sellerId,
        colorTag: $colorTag, colorCodeCont: $colorCodeCont, productNameCont: $productNameCont,
        factoryPatternCodeCont: $factoryPatternCodeCont, factoryPatternColorCodeCont: $factoryPatternColorCodeCont,
        rawClothNameCont: $rawClothNameCont, hasFinancialQuantity: $hasFinancialQuantity
      ) {
        nodes { ...processedItem }
        pageInfo { ...pageInfo }
      }
    }

    fragment processedItem on ReceptionItem {
      id dyeVatNumber receivedQuantity receivedBatchCount detailPrice financialLabelDiff currencyUnit colorTag
      colorTagLabel { ...label }
      priceUnitLabel { ...label }
      quantityUnitLabel { ...label }
      unifiedFinancialQuantityUnitLabel { ...label }
      financialQuantities { mode name batchCount quantity price quantityUnitLabel { ...label } }
      images { ...attachmentSimple }
      productVariant { id name variantCode variantTypeLabel { ...label } availableImages { ...attachmentSimple } }
      reception {
        id number arrivedAt
        statusLabel { ...label }
        factory { id name }
        supplier { id name }
        order { id: orderId orderNumber }
      }
    }
  `),
  // With `allDays` the inner spread gets false and adds nothing: neither the two dates nor the
  // route's filter apply, only the statuses, the order and the paging. Otherwise the range runs
  // from today to the date 24 hours from now, so a list opened on the 14th asks for the 14th to
  // the 15th. The route's filter follows the dates and may replace them.
  variables: ({ route, props }) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    statuses: ['arrived' as const, 'completed' as const],
    ...(!props.allDays && {
      startDate: formatDate(new Date(), 'YYYY-MM-DD'),
      endDate: formatDate(new Date(Date.now() + 86_400_000), 'YYYY-MM-DD'),
      ...route.params?.defaultFilterValue,
    }),
  }),
  fetchPolicy: 'cache-and-network',
  pages: 'receptionItems',
});

/**
 * Despite its name this takes the id of a reception line or of a transfer, from the `data` that
 * the route `updaterReceptionItemDetail` carries. The cast checks nothing at run time, and both
 * documents below require `$id`, so the route has to bring `data`.
 */
const payableOf = ({ route }: Source) => ({ id: route.params?.data?.id as string | undefined });

/**
 * The three `completed…` fields are all asked with the same `excludeParent` argument. Count,
 * quantity and difference are comparable only as long as it stays the same for all of them.
 */
export const fetchReceptionItemUseQuantities = query({
  document: graphql(`
    query receptionItemUseQuantities($id: ID!) {
      receptionItem(id: $id) {
        id expectedQuantity expectedBatchCount detailPrice receivedBatchCount receivedQuantityWithLabelUnit
        receivedExpectedDiff currencyUnit
        completedBatchCount(excludeParent: true)
        completedQuantityWithLabelUnit(excludeParent: true)
        completedReceivedDiff(excludeParent: true)
        quantityUnitLabel { ...label }
        productVariant { id product { ...soldProduct } }
        unifiedFinancialQuantityUnitLabel { ...label }
        financialQuantities { ...financialQuantity }
      }
    }
  `),
  variables: payableOf,
});

/**
 * Counterpart for a transfer, which that route marks with `type: 'RawClothsTransfer'`. Both
 * queries read the id from the same place, so the type has to decide which of them is asked: an id
 * of one kind means nothing to the other.
 */
export const fetchRawClothsTransferUseQuantities = query({
  document: graphql(`
    query rawClothsTransferUseQuantities($id: ID!) {
      rawClothsTransfer(id: $id) {
        id expectedQuantity expectedBatchCount detailPrice quantity batchCount receivedQuantity receivedBatchCount
        currencyUnit
        quantityUnitLabel { ...label }
        unifiedFinancialQuantityUnitLabel { ...label }
        financialQuantities { ...financialQuantity }
      }
    }
  `),
  variables: payableOf,
});

/** What is payable for a line. */
export const UpdateFinancialRawClothsReceptionItem = mutation(
  'updateFinancialRawClothsReceptionItem',
  'receptionItem { id }',
);

/** Samples to choose from: those of a factory where the form names it. */
export const fetchStrikeOffSampleCodes = query({
  property: 'samplesCode',
  document: graphql(`
    query sampleCodes(
      $page: Int, $perPage: Int, $deleted: Boolean, $orderBy: SampleOrder, $factoryId: ID, $numberCont: String
    ) {
      samples(
        page: $page, perPage: $perPage, deleted: $deleted, orderBy: $orderBy, factoryId: $factoryId,
        numberCont: $numberCont
      ) {
        nodes { id number }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // The factory comes from the form's current `receiverId`. While the form has none, `factoryId`
  // is undefined and the samples aren't narrowed to a factory.
  variables: ({ props: { formParams } }) => ({
    page: 1,
    perPage: 20,
    deleted: false,
    orderBy: newestFirst,
    factoryId: formParams?.receiverId as string | undefined,
  }),
  pages: 'samples',
  start: 'onDemand',
});

/**
 * Selects quantity, price and sum twice, plain and as `actual…`, so both sets can stand side by
 * side. The form behind the route `UpdateSamplesCost` is registered under
 * `batchUpdateSampleActualPrice`, which concerns the second set.
 */
export const fetchStrikeOffSamplesForProcessCosts = query({
  document: graphql(`
    query samplesForProcessCosts {
      samples @narrowed {
        nodes {
          id code quantity price sumPrice actualQuantity actualPrice actualSumPrice createdAt factoryPatternCode
          colorTag
          colorTagLabel { ...label }
          creator { id name }
          factory { id name }
          productVariant { id name title variantCode }
          strikeOff {
            id number
            customer { id name }
            producers { id name }
            images { ...attachmentSimple }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // Pages through the same `samples` field as the query for sample codes, with the same size and
  // order, but starts without a factory.
  variables: () => ({ page: 1, perPage: 20, deleted: false, orderBy: newestFirst }),
  pages: 'samples',
});

/**
 * Hangs on `viewer` and has neither variables nor `pages`: the list comes whole, in one answer.
 */
export const fetchRepayPayable = query({
  property: 'repayPayable',
  document: graphql(`query repayPayables { viewer { id repayPayables { ...repayPayable } } }`),
});
