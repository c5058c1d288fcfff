import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

// The prices of many processing jobs at once. Those of receptions are among the changes of receptions.

export const batchUpdateProductionDetailPrice = mutation(
  graphql(`
    mutation batchUpdateProductionDetailPrice($input: DetailPriceInput!) {
      batchUpdateProductionDetailPrice(input: $input) { success }
    }
  `),
);

export const batchUpdateRawClothsTransfersDetailPrice = mutation(
  graphql(`
    mutation batchUpdateRawClothsTransfersDetailPrice($input: DetailPriceInput!) {
      batchUpdateRawClothsTransfersDetailPrice(input: $input) { success }
    }
  `),
);
