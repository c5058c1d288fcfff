/*
 * Holds the requests with which screens read purchase refunds, change them and learn what the user
 * may do. Reading is split by purpose: one refund in full, its rolls alone, a paged list, and the
 * refunds of one purchase. Queries take their variables from the route where they depend on the
 * page that is open. Statuses and actions are kept apart for returns, refunds of money and
 * exchanges.
 */
import { enumeration } from '@/Data/enumQueries';
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { permission } from '@/Data/settingQueries';
import { newestFirst } from '@/Data/variables';
import { statuses } from '@/Screens/Refunds/queries';

// Goods that go back to whoever they were bought from.

export const purchaseRefundFragment = graphql(`
  fragment purchaseRefund on PurchaseRefund {
    id number refundType status permittedActions reason shipperName createdAt
    shipperTypeLabel { ...label }
    warehouse { id name defaultPosition { id } firstPosition { id } }
    order { id: orderId orderNumber }
    creator { id name }
    creationAuditing { ...decision }
    items {
      id quantity quantityUnit batchQuantity refundedMoney
      images { ...attachmentSimple }
      quantityUnitLabel { ...label }
      currencyUnitLabel { ...label }
      productVariant { ...baseProductVariant variantCategory rawCloth { id name } }
      batchCloths { id code unifieldLabelValue unifieldLabelUnitLabel { ...label } }
    }
  }
`);

export const fetchPurchaseRefund = query({
  document: graphql(`query purchaseRefund($id: ID!) { purchaseRefund(id: $id) { ...purchaseRefund } }`),
  // The id comes from the route, so a screen that uses this has to be opened with an `id`
  // parameter.
  variables: ({ route }) => ({ id: route.params?.id as string | undefined }),
});

/** Tells what has become of a roll when no answer came. */
export const fetchRollsOfRefund = query({
  property: 'rollsOfRefund',
  document: graphql(`
    query rollsOfRefund($id: ID!) { purchaseRefund(id: $id) { id items { id batchCloths { id code } } } }
  `),
  start: 'onDemand',
});

/** The purchase refunds of one kind of goods at a time. */
export const fetchPurchaseRefunds = query({
  document: graphql(`
    query purchaseRefunds {
      purchaseRefunds @narrowed {
        nodes {
          id number refundType status shipperName totalAmount totalQuantity createdAt
          shipperTypeLabel { ...label }
          currencyUnitLabel { ...label }
          creator { id name }
          items { id }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // These are the starting values: the first ten, newest first, of finished goods. `as const`
  // keeps the category a literal instead of widening it to any string.
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst, category: 'finished' as const }),
  fetchPolicy: 'cache-and-network',
  pages: 'purchaseRefunds',
});

/** What has gone back of a purchase so far, or is to. */
export const fetchRefundsOfPurchase = query({
  property: 'refundsOfPurchase',
  document: graphql(`
    query refundsOfPurchase($purchaseNumber: String!) {
      purchaseRefunds(purchaseNumberCont: $purchaseNumber) {
        nodes {
          id rawClothsReception @guess { id } creationAuditing { id status }
          items { id quantity quantityUnitLabel { ...label } productVariant { id } }
        }
      }
    }
  `),
  // Depends on the purchase's number being in the route's `data`. Without a number it gives no
  // variables at all, rather than a search with an empty one. The auditing status is fetched along
  // with the quantities because refused refunds don't reduce what may still go back.
  variables: ({ route }) => {
    const purchaseNumber: string | undefined = route.params?.data?.number;
    return purchaseNumber ? { purchaseNumber } : undefined;
  },
});

/**
 * Each kind of refund goes through statuses of its own; an exchange, for example, moves from
 * waiting to be confirmed to being exchanged.
 */
export const fetchPurchaseRefundReturnStatus = statuses(
  'purchaseRefundReturnStatus',
  'PurchaseRefundReturnStatus',
);
export const fetchPurchaseRefundFinancialStatus = statuses(
  'purchaseRefundFinancialStatus',
  'PurchaseRefundFinancialStatus',
);
export const fetchPurchaseRefundExchangeStatus = statuses(
  'purchaseRefundExchangeStatus',
  'PurchaseRefundExchangeStatus',
);

/**
 * The actions are split by kind of refund in the same way as the statuses above.
 */
export const purchaseRefundReturnAction = enumeration(
  'purchaseRefundReturnAction',
  'PurchaseRefundReturnAction',
);
export const purchaseRefundFinancialAction = enumeration(
  'purchaseRefundFinancialAction',
  'PurchaseRefundFinancialAction',
);
export const purchaseRefundExchangeAction = enumeration(
  'purchaseRefundExchangeAction',
  'PurchaseRefundExchangeAction',
);

export const purchaseRefundPermission = permission('purchaseRefundPermission', 'PurchaseRefund');

/**
 * Serves both ways of starting a refund. A direct one names the shipper and the product variants,
 * one from a purchase names the purchase and its items. The text given to `mutation` is also the
 * name of the prop through which a screen gets the function, so the two have to change together.
 */
export const createPurchaseRefund = mutation('createPurchaseRefund');

/**
 * One mutation per kind of refund, matching the three sets of statuses and actions.
 */
export const updatePurchaseRefundReturnStatus = mutation('updatePurchaseRefundReturnStatus');
export const updatePurchaseFinancialStatus = mutation('updatePurchaseFinancialStatus');
export const updatePurchaseExchangeStatus = mutation('updatePurchaseExchangeStatus');

/** Books goods that go back without a record of each roll. */
export const updatePurchaseRefundItemStock = mutation('updatePurchaseRefundItemStock');
