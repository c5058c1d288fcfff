import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

export const deletePreorder = mutation(
  graphql(`mutation deletePreorder($input: IdInput!) { deletePreorder(input: $input) { success } }`),
);

export const deletePreorderItem = mutation(
  graphql(`mutation deletePreorderItem($input: IdInput!) { deletePreorderItem(input: $input) { success } }`),
);

export const allocBatchClothToPreorder = mutation(
  graphql(`
    mutation allocBatchClothToPreorder($input: AllocBatchClothToPreorderInput!) {
      allocBatchClothToPreorder(input: $input) { batchCloths { id code unifieldLabelValue } }
    }
  `),
);

/** Holds what it cuts off. */
export const divideAndHoldingBatchCloth = mutation(
  graphql(`
    mutation divideAndHoldingBatchCloth($input: DivideAndHoldingBatchClothInput!) {
      divideAndHoldingBatchCloth(input: $input) { success }
    }
  `),
);
