import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';
import { thisMonth } from '@/Utilities/dates';

// What the company owes, and what it pays on it. Payments among others are in `Receivables/queries.ts`, as accounts list
// both.

export const fetchPayables = query({
  property: 'payables',
  document: graphql(`
    query payables(
      $page: Int, $perPage: Int, $orderBy: OrderBy, $startDate: Date, $endDate: Date, $billedStartDate: Date,
      $billedEndDate: Date, $receptionStartDate: Date, $receptionEndDate: Date, $receiverType: PayableReceiverType,
      $receiverId: ID, $payeeType: PayeeType, $payeeId: ID, $currencyUnit: CurrencyUnit, $payableTypeIds: [ID!],
      $statuses: [PayableStatus!], $taxInclusive: Boolean, $isBilling: Boolean, $isSundry: Boolean,
      $colorTag: ColorTagFilter, $productNameCont: String, $colorCodeCont: String, $patternColorCodeCont: String,
      $rawClothNameCont: String, $amount: Float
    ) {
      payables(
        page: $page, perPage: $perPage, orderBy: $orderBy, startDate: $startDate, endDate: $endDate,
        billedStartDate: $billedStartDate, billedEndDate: $billedEndDate, receptionStartDate: $receptionStartDate,
        receptionEndDate: $receptionEndDate, receiverType: $receiverType, receiverId: $receiverId,
        payeeType: $payeeType, payeeId: $payeeId, currencyUnit: $currencyUnit, payableTypeIds: $payableTypeIds,
        statuses: $statuses, taxInclusive: $taxInclusive, isBilling: $isBilling, isSundry: $isSundry,
        colorTag: $colorTag, productNameCont: $productNameCont, colorCodeCont: $colorCodeCont,
        patternColorCodeCont: $patternColorCodeCont, rawClothNameCont: $rawClothNameCont, amount: $amount
      ) {
        nodes { ...payableCard }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: ({ route }) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    ...route.params?.defaultFilterValue,
  }),
  fetchPolicy: 'network-only',
  pages: 'payables',
});

/** The one that the route names, or the one to be paid. */
export const fetchPayable = query({
  property: 'payable',
  document: graphql(`query payable($id: ID!) { payable(id: $id) { ...payableCard } }`),
  variables: ({ route: { params }, props }) => {
    const id: string | undefined =
      params?.payableId ?? params?.payable?.id ?? params?.item?.id ?? props.payableId;
    return id ? { id } : undefined;
  },
  fetchPolicy: 'network-only',
});

/** What those that were selected come to. */
export const fetchPayablesMetaForSelected = query({
  property: 'payablesMeta',
  document: graphql(`
    query payablesMeta($ids: [ID!]) {
      payablesMeta(ids: $ids) {
        totalAmounts { ...currency }
        receivedAmounts { ...currency }
        remainderAmounts { ...currency }
      }
    }
  `),
  variables: ({ route }) => {
    const ids: string[] | undefined = route.params?.payables;
    return ids?.length ? { ids } : undefined;
  },
  fetchPolicy: 'network-only',
});

export const fetchPayableTypes = query({
  property: 'payableTypes',
  document: graphql(`
    query payableTypes($page: Int, $perPage: Int) {
      payableTypes(page: $page, perPage: $perPage) { nodes { id name } pageInfo { ...pageInfo } }
    }
  `),
  variables: () => ({ page: 1, perPage: 20 }),
  fetchPolicy: 'network-only',
  pages: 'payableTypes',
  start: 'onDemand',
});

/** What each receiver of a kind was owed and paid in a period: at first the factories in the current month. */
export const fetchReceiversRemainder = query({
  property: 'receiversRemainder',
  document: graphql(`
    query receiversRemainder(
      $page: Int, $perPage: Int, $orderBy: OrderBy, $transactionerType: PayableReceiverType, $transactionerIds: [ID!],
      $startDate: Date, $endDate: Date, $filterAllZero: Boolean
    ) {
      receiversRemainder(
        page: $page, perPage: $perPage, orderBy: $orderBy, transactionerType: $transactionerType,
        transactionerIds: $transactionerIds, startDate: $startDate, endDate: $endDate, filterAllZero: $filterAllZero
      ) {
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
  variables: () => ({
    page: 1,
    perPage: 10,
    transactionerType: 'Factory' as const,
    ...thisMonth(),
    filterAllZero: false,
    orderBy: { direction: 'DESC' as const, field: 'RemainderAmount' },
  }),
  fetchPolicy: 'network-only',
  pages: 'receiversRemainder',
});

export const createPayable = mutation(
  graphql(`
    mutation createPayable($input: CreatePayableInput!) { createPayable(input: $input) { payable { id } } }
  `),
);

export const updatePayable = mutation(
  graphql(`
    mutation updatePayable($input: UpdatePayableInput!) { updatePayable(input: $input) { payable { id } } }
  `),
);

export const deletePayable = mutation(
  graphql(`mutation deletePayable($input: IdInput!) { deletePayable(input: $input) { success } }`),
);

export const createPayableItem = mutation(
  graphql(`
    mutation createPayableItem($input: CreatePayableItemInput!) {
      createPayableItem(input: $input) { payableItems { id } }
    }
  `),
);

export const bulkCreatePayableItems = mutation(
  graphql(`
    mutation bulkCreatePayableItems($input: BulkCreatePayableItemInput!) {
      bulkCreatePayableItems(input: $input) { payableItems { id } }
    }
  `),
);
