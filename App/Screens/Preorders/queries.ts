/*
 * Defines what the app reads and changes about preorders. Queries state their document and, where
 * they can, how their variables follow from the route; screens receive them under the given
 * property. Most mutations are named only, while allotting rolls also selects what it wants to
 * know of them. The card and page selections come from fragments defined elsewhere, so a new field
 * belongs there.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

export const fetchPreorders = query({
  property: 'preorders',
  document: graphql(`
    query preorders {
      preorders @narrowed {
        nodes { ...preorderCard }
        pageInfo { ...pageInfo }
      }
      preordersMeta @narrowed { pickingCount completedCount }
    }
  `),
  // The list starts with the ten newest preorders for finished goods that are still being picked.
  // The literal types keep status and category within the values the schema allows.
  variables: () => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    status: 'picking' as const,
    variantCategory: 'finished' as const,
  }),
  fetchPolicy: 'cache-and-network',
  pages: 'preorders',
});

/** One preorder, as the route names it. */
export const fetchPreorder = query({
  document: graphql(`query preorder($id: ID!) { preorder(id: $id) { ...preorder } }`),
  // Without params the id is undefined at run time, whatever the cast says.
  variables: ({ route }) => ({ id: route.params?.id as string }),
  fetchPolicy: 'cache-and-network',
});

/** The lines of orders for which a customer has stock kept by now. */
export const fetchReservedLines = query({
  property: 'reservedLines',
  document: graphql(`
    query reservedLines($customerId: ID, $orderBy: PreorderOrder) {
      preorders(customerId: $customerId, perPage: 200, orderBy: $orderBy) {
        nodes { id number items { id remainderDays orderItem { id } } }
      }
    }
  `),
  start: 'onDemand',
});

/** For how long each line is kept. */
export const fetchHoldIntervals = query({
  property: 'holdIntervals',
  document: graphql(`query holdIntervals($id: ID!) { preorder(id: $id) { id items { id holdInterval } } }`),
  // The form for a line carries the preorder's id as preorderId, beside the item, so id would find
  // nothing here.
  variables: ({ route }) => ({ id: route.params?.preorderId as string }),
  fetchPolicy: 'cache-and-network',
});

export const createPreorder = mutation('createPreorder');

export const finishPreorder = mutation('finishPreorder');

export const cancelPreorder = mutation('cancelPreorder');

export const updatePreorderItem = mutation('updatePreorderItem');

export const deletePreorder = mutation('deletePreorder');

export const deletePreorderItem = mutation('deletePreorderItem');

/**
 * The second argument selects the rolls in the answer, with code and length, so the caller can
 * show what was allotted.
 */
export const allocBatchClothToPreorder = mutation(
  'allocBatchClothToPreorder',
  'batchCloths { id code unifieldLabelValue unifieldLabelUnitLabel { ...label } }',
);

/** Holds what it cuts off. */
export const divideAndHoldingBatchCloth = mutation('divideAndHoldingBatchCloth');
