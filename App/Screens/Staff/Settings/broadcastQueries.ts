/*
 * Holds the query for the board's messages and the three mutations that create, change and delete
 * one.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

// The factory's message board.

export const fetchBroadcasts = query({
  document: graphql(`
    query broadcasts($page: Int, $perPage: Int, $orderBy: BroadcastOrder) {
      broadcasts(page: $page, perPage: $perPage, orderBy: $orderBy) {
        nodes { id title content image { ...attachmentSimple } }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // Starts with the ten newest. `pages` names the field of the answer that holds `nodes` and
  // `pageInfo`.
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst }),
  pages: 'broadcasts',
});

/**
 * The answer brings only the id, so the new texts reach the board through the query, not from
 * here.
 */
export const createBroadcast = mutation('createBroadcast', 'broadcast { id }');

export const updateBroadcast = mutation('updateBroadcast', 'broadcast { id }');

export const deleteBroadcast = mutation('deleteBroadcast', 'id');
