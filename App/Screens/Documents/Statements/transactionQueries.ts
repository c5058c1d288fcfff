/*
 * Defines the queries behind statements: the transaction lines of one party, the balances around a
 * period, unused deposits and the monthly reports. One fragment lists the fields of a line, and
 * both fetchers of lines share it with their document and differ only in the currency they ask
 * for. Filters for the lines come from the route, while balances and deposits take the party from
 * the route and the period from the props. Empty route or prop values are mostly turned into
 * undefined, so that they don't act as filters.
 */
import type { CurrencyUnit, TransactionableType, TransactionerType } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { query, type Source } from '@/Data/query';
import { formatDate, type Time, toDate } from '@/Utilities/dates';

// What went between the company and one party, as statements list it.

export const transactionFragment = graphql(`
  fragment statementGoods on ProductVariant {
    id name title variantCode
    rawCloth { id name }
    product { id aliasName }
    images { ...attachmentSimple }
    availableImages { ...attachmentSimple }
  }

  fragment statementShipment on Shipment {
    id
    sellers { id name department { id name } }
    contact { id name }
    batchCategoryLabel { ...label }
    order { id sellers { id name } }
  }

  fragment statementPlan on Production {
    id batchCount quantity detailBatchCount totalDetailQuantity detailPrice
    order { id orderNumber }
    quantityUnitLabel { ...label }
    productVariant { ...statementGoods }
  }

  fragment statementSample on Sample {
    id aliasName actualPrice quantity actualQuantity
    strikeOff { id strikeOffType { id default } }
    quantityUnitLabel { ...label }
    productVariant { ...statementGoods }
  }

  fragment transaction on Transaction {
    id date createdAt amount remainderAmount detailedType detailedTypeName transactionableType transactionerName
    note reason payeeNumber taxInclusive billedAt trackerName
    detailedTypeLabel { ...label }
    transactionableTypeLabel { ...label }
    receivablePayableItemTypeLabel { ...label }
    currencyUnitLabel { ...label }
    transactionable { id currencyUnitLabel { ...label } }
    account { id name }
    associatedOrder { id orderNumber }
    receivable { id product { id title name } }
    shipmentItem {
      id batchCount shippedQuantity shippedYard price
      images { ...attachmentSimple }
      quantityUnitLabel { ...label }
      priceUnitLabel { ...label }
      currencyUnitLabel { ...label }
      orderItem { id order { id orderNumber } }
      shipment { ...statementShipment }
      productVariant { ...statementGoods }
    }
    receptionItem {
      id detailBatchCount detailPrice detailQuantities
      financialQuantityUnitLabel { ...label }
      images { ...attachmentSimple }
      quantityUnitLabel { ...label }
      priceUnitLabel { ...label }
      financialQuantities { detailAmount }
      orderItem { id order { id orderNumber sellers { id name } } }
      productVariant { ...statementGoods }
    }
    refundItem {
      id cachedBatchCount cachedBatchQuantity quantityWithYard price
      images { ...attachmentSimple }
      quantityUnitLabel { ...label }
      currencyUnitLabel { ...label }
      orderItem { id order { id orderNumber } }
      refund { id shipment { ...statementShipment } }
      productVariant { ...statementGoods }
    }
    rawClothsReceptionItem {
      id receivedQuantity receivedAt financialBatchCount financialQuantityWithUnit financialPrice
      quantityUnitLabel { ...label }
      currencyUnitLabel { ...label }
      productVariant { ...statementGoods }
    }
    purchaseRefundItem {
      id batchCount batchQuantity quantity price
      currencyUnitLabel { ...label }
      quantityUnitLabel { ...label }
      productVariant { ...statementGoods }
    }
    financialQuantity {
      batchCount quantity price
      quantityUnitLabel { ...label }
      receptionItem {
        id aliasName completedQuantity currencyUnit
        quantityUnitLabel { ...label }
        financialQuantityUnitLabel { ...label }
        reception { id arrivedAt }
        orderItem { id order { id orderNumber } }
        productVariant { ...statementGoods }
      }
      rawClothsTransfer { id currencyUnitLabel { ...label } production { ...statementPlan } }
    }
    payable {
      id
      payee { __typename ...statementPlan ...statementSample }
      product { id title name }
    }
  }
`);

/**
 * Both fetchers of lines use this document, so a field added to the fragment reaches the converted
 * and the plain statement alike.
 */
const transactionsDocument = graphql(`
  query statementTransactions {
    transactions @narrowed {
      nodes { ...transaction }
      pageInfo { ...pageInfo }
    }
  }
`);

/**
 * Turns the parameters of the route into the filters of the query. The oldest line comes first,
 * 100 to a page. An empty id, type or date becomes undefined, while transactionableTypes goes on
 * as it is, so an empty list stays an empty list. The two flags become true for any truthy
 * parameter and false when it is missing.
 */
const ofRoute = ({ route: { params = {} } }: Source) => ({
  page: 1,
  perPage: 100,
  balanceMode: false,
  orderBy: { field: 'Date', direction: 'ASC' } as const,
  transactionerId: params.transactionerId || undefined,
  transactionerType: (params.transactionerType || undefined) as TransactionerType | undefined,
  transactionableTypes: params.transactionableTypes as TransactionableType[] | undefined,
  startDate: (params.startDate || undefined) as string | undefined,
  endDate: (params.endDate || undefined) as string | undefined,
  totalReceivableItem: !!params.totalReceivableItem,
  totalPayableItem: !!params.totalPayableItem,
});

/**
 * Asks for the lines in one currency, which lets the amounts of a sheet be added up.
 * fetchPlainTransactions sends the same filters without it.
 */
export const fetchTransactions = query({
  property: 'transactions',
  document: transactionsDocument,
  // The const assertion keeps 'rmb' a literal type instead of widening it to string.
  variables: (source) => ({ ...ofRoute(source), currencyUnit: 'rmb' as const }),
  pages: 'transactions',
});

/** The transactions as they were booked, each line in its own currency. */
export const fetchPlainTransactions = query({
  property: 'transactions',
  document: transactionsDocument,
  variables: ofRoute,
  pages: 'transactions',
});

/** The last line of an account tells what is open, whatever a statement leaves out. */
export const fetchStatementBalances = query({
  property: 'balances',
  document: graphql(`
    query statementBalances(
      $transactionerId: ID!, $transactionerType: TransactionerType, $currencyUnit: CurrencyUnit, $orderBy: TransactionOrder,
      $hasPast: Boolean!, $dayBefore: Date, $endDate: Date
    ) {
      before: transactions(
        transactionerId: $transactionerId, transactionerType: $transactionerType, currencyUnit: $currencyUnit,
        orderBy: $orderBy, endDate: $dayBefore, page: 1, perPage: 1
      ) @include(if: $hasPast) {
        nodes { id remainderAmount transactionable { id currencyUnitLabel { ...label } } }
      }
      after: transactions(
        transactionerId: $transactionerId, transactionerType: $transactionerType, currencyUnit: $currencyUnit,
        orderBy: $orderBy, endDate: $endDate, page: 1, perPage: 1
      ) {
        nodes { id remainderAmount transactionerName transactionable { id currencyUnitLabel { ...label } } }
      }
    }
  `),
  // Both parts of the query ask for one line in descending order of date, which is the latest up
  // to their end date; ascending order would give the first line of the account instead. For a
  // period that starts on 1 March, before looks up to the last day of February and after up to the
  // end date. Without a start date hasPast is false and before is left out of the answer.
  variables: ({ route: { params = {} }, props: { startDate, endDate, currencyUnit } }) => ({
    transactionerId: params.transactionerId as string | undefined,
    transactionerType: (params.transactionerType || undefined) as TransactionerType | undefined,
    currencyUnit: currencyUnit as CurrencyUnit,
    orderBy: { field: 'Date', direction: 'DESC' } as const,
    hasPast: !!startDate,
    dayBefore: startDate ? dayBefore(startDate) : undefined,
    endDate: (endDate || undefined) as string | undefined,
  }),
});

/** What a customer has paid in advance, and isn't used yet. */
export const fetchDepositsForTransaction = query({
  document: graphql(`
    query depositsForTransaction($customerId: ID, $startDate: Date, $endDate: Date, $used: Boolean) {
      deposits(customerId: $customerId, startDate: $startDate, endDate: $endDate, used: $used) {
        totalAmounts { ...currency }
      }
    }
  `),
  // The customer comes from the route and the period from the props. The fixed used: false keeps
  // deposits that were already spent out of the total.
  variables: ({ route: { params = {} }, props }) => ({
    customerId: (params.transactionerId || undefined) as string | undefined,
    startDate: (props.startDate || undefined) as string | undefined,
    endDate: (props.endDate || undefined) as string | undefined,
    used: false,
  }),
});

/** What each customer or receiver was charged last month, and has paid. */
const monthly = (reportType: 'receivable' | 'payable') =>
  query({
    document: graphql(`
      query monthlyTransactionsReports {
        monthlyTransactionsReports @narrowed {
          nodes {
            id month year currencyUnit transactionerId transactionerType transactionerName
            receivedAmount receivableAmount receivableDeductionAmount receivableRefundAmount
            payableAmount payableDeductionAmount payedAmount payableRefundAmount
            currencyUnitLabel { ...label }
            transactionerTypeLabel { ...label }
          }
          pageInfo { ...pageInfo }
        }
      }
    `),
    // The month is worked out when the variables are asked for, not when the module loads, so an
    // app left open over the turn of a month doesn't keep the old one.
    variables: () => {
      const today = new Date();
      // In January the month index is -1, which Date resolves to December of the year before.
      // Leaving out the day means the first, so on 31 March this gives 1 February and can't spill
      // over into March.
      const last = new Date(today.getFullYear(), today.getMonth() - 1);
      // Year and month are both read from the shifted date, so January 2025 asks for year 2024 and
      // month 12. getMonth counts from 0, hence the added 1.
      return { page: 1, perPage: 20, reportType, year: last.getFullYear(), month: last.getMonth() + 1 };
    },
    pages: 'monthlyTransactionsReports',
  });

/**
 * The two queries are built once, when the module loads, and differ only in the report type they
 * send.
 */
export const fetchReceivableMonthTransactions = monthly('receivable');
export const fetchPayableMonthTransactions = monthly('payable');

/**
 * Steps back one day on the calendar. On the first of a month the day becomes 0, which Date reads
 * as the last day of the month before. Taking 24 hours off instead could miss the day where the
 * clocks change.
 */
function dayBefore(time: Time) {
  // The assertion holds only for a time that toDate can read. The one caller checks for an empty
  // start date first.
  const day = toDate(time)!;
  return formatDate(new Date(day.getFullYear(), day.getMonth(), day.getDate() - 1));
}
