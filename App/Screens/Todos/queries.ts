import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';

/** The approvals that wait for the signed-in staff member. */
export const fetchAuditingCount = query({
  property: 'auditingCount',
  document: graphql(`
    query auditingCount { auditings(page: 1, perPage: 1, status: pending) { pageInfo { totalCount } } }
  `),
});

export const fetchTodoCount = query({
  property: 'todosCount',
  document: graphql(`query todosCount { todos(page: 1, perPage: 1) { incompletedCount } }`),
  fetchPolicy: 'cache-first',
});

/** Approves or refuses what waits for the signed-in staff member, whatever kind of record it is. */
export const updateAuditingStatus2 = mutation('updateAuditingStatus2');
