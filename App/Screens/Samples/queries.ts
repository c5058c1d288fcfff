/*
 * Holds the queries and mutations for sampling tasks, from the list down to single status changes.
 * Screens and hooks pass them to `withData` or `useData` and get the results as named properties.
 * Queries with `start: 'onDemand'` wait to be asked, such as the status check before a step back,
 * while the list and the detail derive their variables from the route.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { permission } from '@/Data/settingQueries';
import { newestFirst } from '@/Data/variables';

/** Finished samples, for the orders that follow them. */
export const strikeOffGrouped = query({
  document: graphql(`
    query strikeOffGrouped(
      $page: Int, $perPage: Int, $orderBy: StrikeOffOrder, $status: StrikeOffStatus, $numberCont: String
    ) {
      strikeOffs(page: $page, perPage: $perPage, orderBy: $orderBy, status: $status, numberCont: $numberCont) {
        nodes {
          id number
          customer { ...customerOption }
          item { id quantity quantityUnitLabel { ...label } productVariant { ...productVariant } }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // `as const` keeps the literal type, which a `StrikeOffStatus` variable needs; a plain string
  // would be too wide.
  variables: () => ({ page: 1, perPage: 20, orderBy: newestFirst, status: 'finished' as const }),
  pages: 'strikeOffs',
  start: 'onDemand',
});

/** The list, and how many tasks it has in each status under the same filters. */
export const fetchStrikeOffs = query({
  document: graphql(`
    query strikeOffs {
      strikeOffs @narrowed {
        nodes { ...strikeOffCard optionalInputs { ...optionalInput } }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // The route's `defaultFilterValue` is spread last, so it overrides the values above it; without
  // one the spread adds nothing.
  variables: ({ route }) => ({
    page: 1,
    perPage: 20,
    orderBy: newestFirst,
    ...(route.params?.defaultFilterValue as object),
  }),
  pages: 'strikeOffs',
});

/**
 * One answer serves several needs: `item` for the sample, `activities` for the timeline, `status`
 * for the steps on offer.
 */
export const fetchStrikeOff = query({
  document: graphql(`
    query strikeOff($id: ID!, $deleted: Boolean) {
      strikeOff(id: $id, deleted: $deleted) {
        id number status dueAt note createdAt
        statusLabel { ...label }
        customer { ...customerOption }
        strikeOffType { id name default optionalColumns { ...optionalColumn } }
        sellers { id name }
        producers { id name }
        noticers { id name }
        images { ...attachmentSimple }
        optionalInputs { ...optionalInput }
        payables { ...payableCard }
        activities { ...activity }
        creationAuditing { ...decision }
        item { ...strikeOffItem }
      }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.strikeOffId as string | undefined, deleted: false }),
});

/** Where a task stands by now: others move it, too. */
export const fetchStrikeOffStatus = query({
  property: 'strikeOffStatus',
  document: graphql(`query strikeOffStatus($id: ID!) { strikeOff(id: $id) { id status } }`),
  start: 'onDemand',
});

/**
 * Types in the cache show at once and are still fetched anew, so changes made elsewhere turn up.
 */
export const fetchStrikeOffTypes = query({
  document: graphql(`
    query strikeOffTypes { strikeOffTypes { id name default optionalColumns { ...optionalColumn } } }
  `),
  fetchPolicy: 'cache-and-network',
});

/**
 * The first argument is the property name that `useStrikeOffSteps` destructures, so renaming it
 * has to happen in both places.
 */
export const strickOffPermission = permission('strickOffPermission', 'StrikeOff');

/** One task for each item. */
export const batchCreateStrikeOffs = mutation(
  'batchCreateStrikeOffs',
  'strikeOffs @guess { id } error { ...error }',
);

export const updateStrikeOff = mutation('updateStrikeOff');

/**
 * Carries steps in both directions: the input is the task's id and an action such as `finish` or
 * `go_back`, not the status to reach.
 */
export const updateStrikeOffStatus = mutation('updateStrikeOffStatus');

export const deleteStrikeOff = mutation('deleteStrikeOff');

/** What is payable for a sample that was made. */
export const updateSample = mutation('updateSample');
