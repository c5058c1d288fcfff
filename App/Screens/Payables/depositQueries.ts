/*
 * Defines the queries and mutations for money paid in advance. `fetchDeposits` pages through
 * deposits together with their totals, and `fetchPurchaseWorth`, which starts on demand, gets the
 * item amounts and the bill of one purchase. Those fields, with the `children` of each deposit,
 * are what `openPurchase` needs to work out what is still unpaid.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

// What is paid in advance, by customers and by the company.

export const fetchDeposits = query({
  document: graphql(`
    query deposits(
      $page: Int, $perPage: Int, $orderBy: DepositOrder, $received: Boolean, $customerIds: [ID!], $startDate: Date,
      $endDate: Date, $receiverType: PayableReceiverType, $receiverId: ID, $amount: Float
    ) {
      deposits(
        page: $page, perPage: $perPage, orderBy: $orderBy, received: $received, customerIds: $customerIds,
        startDate: $startDate, endDate: $endDate, receiverType: $receiverType, receiverId: $receiverId, amount: $amount
      ) {
        nodes { ...deposit }
        pageInfo { ...pageInfo }
        totalCount
        totalAmounts { ...currency }
        usedAmounts { ...currency }
        unusedAmounts { ...currency }
      }
    }

    fragment deposit on Deposit {
      id received depositAmount amount exchangeRate settledAt note createdAt depositableId receiverType receiverId
      receiverName
      customer { id name connectors { id name } }
      order { id orderNumber }
      receiverTypeLabel { ...label }
      currencyUnitLabel { ...label }
      account { id name }
      images { ...attachmentSimple }
      creator { id name }
      children { depositableId depositableNumber depositableType @guess depositType amount }
    }
  `),
  // A list starts with the ten newest deposits. `pages` names the field of the answer that is
  // paged, so it has to match the one selected in the document.
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst }),
  pages: 'deposits',
});

/** How much a purchase is about, for who pays for it in advance. */
export const fetchPurchaseWorth = query({
  property: 'purchaseWorth',
  document: graphql(`
    query purchaseWorth($id: ID!) {
      rawClothsReception(id: $id) {
        id currencyUnitLabel { ...label }
        items { id financialAmount }
        payable { id remainderAmount }
      }
    }
  `),
  start: 'onDemand',
});

/**
 * The text has to be the name of the operation, as with the other mutations here.
 */
export const createDeposit = mutation('createDeposit');

/**
 * In spite of its `use` prefix this is a mutation like its neighbours and no React hook.
 */
export const useDeposit = mutation('useDeposit');

export const assignDeposit = mutation('assignDeposit');

export const deleteDeposit = mutation('deleteDeposit');

/** Asks to let an order go on without the money that is due first. */
export const createSkipDepositsApplication = mutation('createSkipDepositsApplication');
