import { mutation } from '@/Data/mutation';

// What becomes of receptions: they are made, signed for, turned into rolls and stock, inspected, corrected and voided.

/** Goods that are there already when `arrivedAt` is named; else they are on their way. */
export const createReception = mutation('createReception', 'reception { ...receptionCard }');

export const batchCreateReceptions2 = mutation('batchCreateReceptions2', 'receptions { ...receptionCard }');

/** Signs for a delivery with what really came. */
export const markReceptionAsArrived = mutation('markReceptionAsArrived', 'reception { id status }');

/** The goods are inspected. */
export const finishReception = mutation('finishReception');

export const updateReception = mutation('updateReception');

/** Corrects a line: only what is named changes; `currencyUnit` is always sent back. */
export const updateReceptionItem = mutation('updateReceptionItem');

export const batchUpdateReceptionItemDetailPrice = mutation('batchUpdateReceptionItemDetailPrice');

/** A quantity comes into stock without its rolls (粗码). */
export const updateReceptionItemStock = mutation('updateReceptionItemStock');

/** Rolls that are typed in on the spot; their labels are printed next. */
export const allocBatchClothToReception = mutation(
  'allocBatchClothToReception',
  'batchCloths { id code unifieldLabelValue possiableLabelStyles { id } }',
);

/** Its rolls stay in stock, unless `withBatchCloths` voids them, too. */
export const deleteReception = mutation('deleteReception');

export const deleteReceptionItem = mutation('deleteReceptionItem');

export const batchDeleteReceptions = mutation('batchDeleteReceptions');

// Goods that leave a factory, or that a plan has made there.

export const batchCreateReceptionsFromRawClothsStock = mutation(
  'batchCreateReceptionsFromRawClothsStock',
  'receptions { id }',
);

export const createReceptionFromRawClothsStock = mutation(
  'createReceptionFromRawClothsStock',
  'receptions { id }',
);

export const batchCreateReceptionsFromProductionWithStock = mutation(
  'batchCreateReceptionsFromProductionWithStock',
  'receptions { id }',
);

export const batchPutIntoRawClothsStocks = mutation('batchPutIntoRawClothsStocks');

export const batchCreateRawClothsTransfers = mutation('batchCreateRawClothsTransfers');

export const batchCreateRawClothsTransferFromProduction = mutation(
  'batchCreateRawClothsTransferFromProduction',
);

/** What is payable for a transfer. */
export const updateRawClothsTransferFinancialQuantity = mutation('updateRawClothsTransferFinancialQuantity');
