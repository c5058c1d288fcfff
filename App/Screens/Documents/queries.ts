import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

export const deleteDocument = mutation(
  graphql(`mutation deleteDocument($input: IdInput!) { deleteDocument(input: $input) { success } }`),
);
