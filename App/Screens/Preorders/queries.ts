import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

export const deletePreorder = mutation({
  property: 'deletePreorder',
  document: graphql(
    `mutation deletePreorder($input: IdInput!) { deletePreorder(input: $input) { success } }`,
  ),
});

export const deletePreorderItem = mutation({
  property: 'deletePreorderItem',
  document: graphql(
    `mutation deletePreorderItem($input: IdInput!) { deletePreorderItem(input: $input) { success } }`,
  ),
});
