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

export const allocBatchClothToPreorder = mutation({
  property: 'allocBatchClothToPreorder',
  document: graphql(`
    mutation allocBatchClothToPreorder($input: AllocBatchClothToPreorderInput!) {
      allocBatchClothToPreorder(input: $input) { batchCloths { id code unifieldLabelValue } }
    }
  `),
});

/** Holds what it cuts off. */
export const divideAndHoldingBatchCloth = mutation({
  property: 'divideAndHoldingBatchCloth',
  document: graphql(`
    mutation divideAndHoldingBatchCloth($input: DivideAndHoldingBatchClothInput!) {
      divideAndHoldingBatchCloth(input: $input) { success }
    }
  `),
});
