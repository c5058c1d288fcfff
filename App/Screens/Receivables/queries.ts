import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { permission } from '@/Data/settingQueries';
import { newestFirst } from '@/Data/variables';
import { thisMonth } from '@/Utilities/dates';

// What customers owe and pay, with the exchange rates and the invoice titles that it is written in.

/** The latest rate from one currency to another; none when the company knows none. */
export const latestExchangeRate = query({
  document: graphql(`
    query latestExchangeRate($currencyUnit: CurrencyUnit!, $toCurrencyUnit: CurrencyUnit!) {
      latestExchangeRate(currencyUnit: $currencyUnit, toCurrencyUnit: $toCurrencyUnit) { exchangeRate }
    }
  `),
  start: 'onDemand',
});

/** Invoice titles, searched with the text that the form keeps in its `initialData`. */
export const fetchInvoiceTitles = query({
  document: graphql(`
    query invoiceTitles($titleCont: String) { invoiceTitles(titleCont: $titleCont) { id title } }
  `),
  // A form without `initialData` leaves the text undefined, and the titles are then asked for
  // without a search.
  variables: ({ props }) => ({ titleCont: props.initialData?.invoiceTitleCont as string | null | undefined }),
  start: 'onDemand',
});

/**
 * Selects the same two fields as `fetchInvoiceTitles`, so a new title has the shape of a found
 * one.
 */
export const createInvoiceTitle = mutation('createInvoiceTitle', 'invoiceTitle { id title }');

/** What each kind of money that a customer owes is called. */
export const fetchFundTypes = query({
  document: graphql(`
    query fundTypes($page: Int, $perPage: Int, $internTrue: Boolean, $nameCont: String) {
      fundTypes(page: $page, perPage: $perPage, internTrue: $internTrue, nameCont: $nameCont) {
        nodes { id name }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // The route's filter is spread last and therefore wins: one with `perPage: 50` replaces the 20
  // above it, and one with `nameCont` adds a search.
  variables: ({ route, props }) => ({
    page: 1,
    perPage: 20,
    internTrue: props.internTrue as boolean | undefined,
    ...route.params?.defaultFilterValue,
  }),
  pages: 'fundTypes',
  start: 'onDemand',
});

/** The receivables of one customer where the route names him, else of all. */
export const fetchReceivables = query({
  document: graphql(`
    query receivables {
      receivables @narrowed {
        nodes { ...receivableCard }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: ({ route }) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    customerId: route.params?.customer?.id as string | undefined,
  }),
  pages: 'receivables',
});

export const fetchReceivable = query({
  document: graphql(`query receivable($id: ID!) { receivable(id: $id) { ...receivableCard } }`),
  // The route goes before the props: with '7' in the route and '9' in the props, '7' is asked for.
  variables: ({ route, props }) => ({
    id: (route.params?.receivableId ?? props.receivableId ?? '') as string,
  }),
});

/** What the selected receivables come to. */
export const fetchReceivablesMeta = query({
  document: graphql(`
    query receivablesMeta($ids: [ID!]) {
      receivablesMeta(ids: $ids) {
        totalAmounts { ...currency }
        receivedAmounts { ...currency }
        remainderAmounts { ...currency }
      }
    }
  `),
  // An empty or missing selection gives no variables at all. The document would accept a request
  // without ids, but that would no longer be about a selection.
  variables: ({ route }) => {
    const ids = route.params?.receivableIds;
    // Copied, so that the array handed on isn't the route's own.
    return ids?.length ? { ids: [...ids] } : undefined;
  },
});

/**
 * Shared by the receipts and the deductions below. Both ask for the field `receivableItems`, so
 * each sets a `property` of its own to keep the two results apart.
 */
const receivableItemsDocument = graphql(`
  query receivableItems {
    receivableItems @narrowed {
      nodes { ...receivableItem }
      pageInfo { ...pageInfo }
      count
      receivedAmounts { ...currency }
      deductionAmounts { ...currency }
    }
  }
`);

/**
 * The start that receipts and deductions have in common. Whatever the route doesn't name becomes
 * null. Callers spread it first and put their own conditions after it.
 */
const ofRoute = (params: { [name: string]: any } | undefined) => ({
  page: 1,
  perPage: 10,
  orderBy: newestFirst,
  customerId: (params?.customer?.id ?? null) as string | null,
  accountId: (params?.account?.id ?? null) as string | null,
});

/** Ordinary receipts; those of an account without deductions. */
export const fetchReceivableItems = query({
  property: 'receivableItems',
  document: receivableItemsDocument,
  // With account '3' in the route, `deduction` is false and deductions stay out; with customer '8'
  // alone it is undefined, which sets no condition, so his deductions are listed among his
  // receipts.
  variables: ({ route: { params } }) => ({
    ...ofRoute(params),
    deduction: params?.account?.id ? false : undefined,
    total: 'without_total',
    type: 'normal' as const,
  }),
  pages: 'receivableItems',
});

export const fetchReceivableDeductions = query({
  property: 'receivableDeductions',
  document: receivableItemsDocument,
  // Sets no `type`, unlike the receipts above, which are restricted to 'normal'.
  variables: ({ route: { params } }) => ({ ...ofRoute(params), deduction: true }),
  pages: 'receivableItems',
});

/** What a customer got back for his returns. */
export const fetchPaidBack = query({
  property: 'paidBack',
  document: graphql(`
    query paidBack($customerId: ID, $orderBy: ReceivableItemOrder) {
      receivableItems(page: 1, perPage: 50, orderBy: $orderBy, customerId: $customerId, type: refund) {
        nodes { id amount currencyUnitLabel { ...label } refund { id } }
      }
    }
  `),
  // The customer isn't set here although the document takes one. The page is fixed at the newest
  // 50 in the document itself, and there is no `pages` to go beyond them.
  variables: () => ({ orderBy: newestFirst }),
  start: 'onDemand',
});

/** What the company paid, to everybody or out of the account that the route names. */
export const fetchPayableItems = query({
  document: graphql(`
    query payableItems {
      payableItems @narrowed {
        nodes { ...payableItem }
        pageInfo { ...pageInfo }
        count
        payedAmounts { ...currency }
        deductionAmounts { ...currency }
      }
    }
  `),
  // Reads the account alone: a customer in the route makes no difference to payments.
  variables: ({ route: { params } }) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    accountId: (params?.account?.id ?? null) as string | null,
    total: true,
  }),
  pages: 'payableItems',
});

/** The statement of the account that the route names, else of its customer. */
export const fetchTransactions = query({
  document: graphql(`
    query accountTransactions(
      $page: Int, $perPage: Int, $transactionerId: ID, $transactionerType: TransactionerType, $accountId: ID,
      $totalReceivableItem: Boolean, $totalPayableItem: Boolean, $amount: Float
    ) {
      transactions(
        page: $page, perPage: $perPage, transactionerId: $transactionerId, transactionerType: $transactionerType,
        accountId: $accountId, totalReceivableItem: $totalReceivableItem, totalPayableItem: $totalPayableItem,
        amount: $amount
      ) {
        nodes {
          id amount reason note createdAt detailedType transactionableType
          detailedTypeLabel { ...label }
          transactionableTypeLabel { ...label }
          currencyUnitLabel { ...label }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // Either the account or the customer is sent, never both. A route with account '3' gives
  // `accountId` '3' and leaves the two transactioner fields undefined; one with `customerId` '8'
  // gives '8' and 'Customer'. Note that the customer is read from `customerId` here, and not from
  // `customer.id` as in the lists above.
  variables: ({ route: { params } }) => ({
    page: 1,
    perPage: 10,
    totalReceivableItem: true,
    totalPayableItem: true,
    accountId: params?.account ? ((params.account.id ?? '') as string) : undefined,
    transactionerId: params?.account ? undefined : ((params?.customerId ?? '') as string),
    transactionerType: params?.account ? undefined : ('Customer' as const),
  }),
  pages: 'transactions',
});

export const receivablePermission = permission('receivablePermission', 'Receivable');

export const createReceivable = mutation('createReceivable', 'receivable { id }');

export const updateReceivable = mutation('updateReceivable', 'receivable { id }');

export const mergeReceivable = mutation('mergeReceivable', 'receivable { id }');

/**
 * Answers with a list even for one receipt, because a sum and the deduction beside it are booked
 * as two records.
 */
export const createReceivableItem = mutation('createReceivableItem', 'receivableItems { id }');

/**
 * Spreads one total over several receivables of one currency: 120 on debts of 100 and 50 leaves 0
 * and 30.
 */
export const bulkCreateReceivableItems = mutation('bulkCreateReceivableItems', 'receivableItems { id }');

export const deleteReceivable = mutation('deleteReceivable');

export const deleteReceivableItem = mutation('deleteReceivableItem');

/** What each customer owed, bought and paid in a period: at first the current month. */
export const fetchCustomersRemainder = query({
  document: graphql(`
    query customersRemainder {
      customersRemainder @narrowed {
        nodes {
          id
          customer {
            id name
            connectors { id name }
            connectorsWithLeftDepartments { id name }
          }
          pastRemainderAmounts { ...currency }
          amounts { ...currency }
          receivedAmounts { ...currency }
          deductionAmounts { ...currency }
          refundAmounts { ...currency }
          remainderAmounts { ...currency }
        }
        meta {
          pastRemainderAmounts { ...currency }
          amounts { ...currency }
          receivedAmounts { ...currency }
          deductionAmounts { ...currency }
          refundAmounts { ...currency }
          remainderAmounts { ...currency }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // `thisMonth` has to supply `startDate` and `endDate`, since the statistics screen reads both
  // back from these variables.
  variables: () => ({ page: 1, perPage: 10, filterAllZero: false, ...thisMonth() }),
  pages: 'customersRemainder',
});
