import { mutation } from '@/Data/mutation';

// The prices of many processing jobs at once. Those of receptions are among the changes of receptions.

export const batchUpdateProductionDetailPrice = mutation('batchUpdateProductionDetailPrice');

export const batchUpdateRawClothsTransfersDetailPrice = mutation('batchUpdateRawClothsTransfersDetailPrice');
