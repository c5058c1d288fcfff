import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

export const deletePayable = mutation(
  graphql(`mutation deletePayable($input: IdInput!) { deletePayable(input: $input) { success } }`),
);
