/*
 * Asks for one production and the comments on each of its procedures in a single query, and names
 * the mutation that deletes a comment.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';

/** What was said about each step of a production plan. */
export const fetchCommentList = query({
  document: graphql(`
    query commentList($id: ID!) {
      production(id: $id) {
        id
        procedures {
          id
          comments { id content createdAt creator { id name avatar } images { ...attachmentSimple } }
        }
      }
    }
  `),
  // Reads `productionId`; the route's `id` may be that of a single procedure.
  variables: ({ route }) => ({ id: route.params?.productionId }),
});

export const deleteComment = mutation('deleteComment');
