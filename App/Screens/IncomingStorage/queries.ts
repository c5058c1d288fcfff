import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

export const deleteReception = mutation({
  property: 'deleteReception',
  document: graphql(
    `mutation deleteReception($input: IdInput!) { deleteReception(input: $input) { success } }`,
  ),
});

export const deleteReceptionItem = mutation({
  property: 'deleteReceptionItem',
  document: graphql(
    `mutation deleteReceptionItem($input: IdInput!) { deleteReceptionItem(input: $input) { success } }`,
  ),
});
