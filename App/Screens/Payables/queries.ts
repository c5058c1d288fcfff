import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

export const deletePayable = mutation({
  property: 'deletePayable',
  document: graphql(`mutation deletePayable($input: IdInput!) { deletePayable(input: $input) { success } }`),
});
