import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

/** Stock checks, at first those that are still being counted. */
export const fetchStockChecks = query({
  document: graphql(`
    query stockChecks(
      $page: Int, $perPage: Int, $orderBy: StockCheckOrder, $completed: Boolean, $stockPositionId: ID
    ) {
      stockChecks(
        page: $page, perPage: $perPage, orderBy: $orderBy, completed: $completed, stockPositionId: $stockPositionId
      ) {
        nodes { ...stockCheckInList }
        pageInfo { ...pageInfo }
        incompletedCount completedCount
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst, completed: false }),
  pages: 'stockChecks',
});

/** Stock checks that wait for the signed-in staff member's decision. */
export const fetchStockCheckAuditings = query({
  property: 'stockCheckAuditings',
  document: graphql(`
    query stockCheckAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "StockCheck") {
        nodes { ...auditing auditable { ... on StockCheck { ...stockCheckInList } } }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst }),
  pages: 'auditings',
});

/** The check that a screen was opened with. */
export const fetchStockCheckSimple = query({
  property: 'stockCheckSimple',
  document: graphql(`query stockCheckSimple($id: ID!) { stockCheck(id: $id) { ...stockCheckInList } }`),
  variables: ({ route }) => ({ id: route.params?.stockCheckId }),
});

/** What is still to be counted; in the end that is 盘亏: what the books place there, but nobody found. */
export const fetchStockCheckUncheck = query({
  property: 'stockCheckUncheck',
  document: graphql(`
    query stockCheckUncheck($id: ID!, $page: Int, $perPage: Int) {
      stockCheck(id: $id) {
        ...stockCheckInList
        creationAuditing { id status canApprove }
        uncheckedBatchCloths(page: $page, perPage: $perPage) {
          nodes { ...stockCheckBatchCloth }
          pageInfo { ...pageInfo }
        }
      }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.stockCheckId, page: 1, perPage: 20 }),
  pages: 'stockCheck.uncheckedBatchCloths',
});

/** 盘盈: what was found there, but is booked elsewhere. */
export const fetchStockCheckOver = query({
  property: 'stockCheckOver',
  document: graphql(`
    query stockCheckOver($id: ID!, $page: Int, $perPage: Int) {
      stockCheck(id: $id) {
        ...stockCheckInList
        creationAuditing { id status canApprove }
        overcheckedBatchCloths(page: $page, perPage: $perPage) {
          nodes { ...stockCheckBatchCloth }
          pageInfo { ...pageInfo }
        }
      }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.stockCheckId, page: 1, perPage: 20 }),
  pages: 'stockCheck.overcheckedBatchCloths',
});

/** The roll of a code, and where the books place it: `ask` for it. */
export const findClothToCount = query({
  property: 'findCloth',
  document: graphql(`
    query clothToCount($code: ID!) {
      batchCloth(code: $code) { id code stockPosition { id } stockStatusLabel { ...label } }
    }
  `),
  start: 'onDemand',
});

/** The position of a code, with its first rolls: `ask` for it. */
export const fetchStockPositionWithBatchCloths = query({
  document: graphql(`
    query stockPositionWithBatchCloths($id: ID!) {
      stockPosition(id: $id) {
        id name
        batchCloths(page: 1, perPage: 20) {
          nodes {
            id unifieldLabelValue
            quantityUnitLabel { ...label }
            productVariant { id name product { id } }
          }
          pageInfo { ...pageInfo }
        }
      }
    }
  `),
  start: 'onDemand',
});

export const createStockCheck = mutation('createStockCheck', 'stockCheck { id }');

/** The newest check that is being counted in a position: `ask` for it. */
export const fetchBegunStockCheck = query({
  property: 'begunStockCheck',
  document: graphql(`
    query begunStockCheck($stockPositionId: ID!, $orderBy: StockCheckOrder) {
      stockChecks(page: 1, perPage: 1, orderBy: $orderBy, completed: false, stockPositionId: $stockPositionId) {
        nodes { id checkedCount createdAt checkers { id name } }
      }
    }
  `),
  variables: () => ({ orderBy: newestFirst }),
  start: 'onDemand',
});

/** Discards a stock check that is still being counted. */
export const deleteStockCheck = mutation('deleteStockCheck');

export const checkBatchCloth = mutation('checkBatchCloth');

export const batchCheckBatchCloths = mutation('batchCheckBatchCloths');

/** Books a roll where it was found. */
export const transferBatchCloth = mutation('transferBatchCloth');

export const completeStockCheck = mutation('completeStockCheck');
