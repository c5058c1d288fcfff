import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

export const deleteDocument = mutation({
  property: 'deleteDocument',
  document: graphql(
    `mutation deleteDocument($input: IdInput!) { deleteDocument(input: $input) { success } }`,
  ),
});
