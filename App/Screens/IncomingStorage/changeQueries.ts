import { mutation } from '@/Data/mutation';

// What becomes of receptions: they are made, signed for, turned into rolls and stock, inspected, corrected and voided.

/** Goods that are there already when `arrivedAt` is named; else they are on their way. */
export const createReception = mutation('createReception', 'reception { ...receptionCard }');

export const batchCreateReceptions2 = mutation(
  'batchCreateReceptions2',
  'receptions @guess { ...receptionCard }',
);

/** Signs for a delivery with what really came. */
export const markReceptionAsArrived = mutation('markReceptionAsArrived');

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
  'batchCloths @guess { id code unifieldLabelValue possiableLabelStyles { id } }',
);

/** Its rolls stay in stock, unless `withBatchCloths` voids them, too. */
export const deleteReception = mutation('deleteReception');

export const deleteReceptionItem = mutation('deleteReceptionItem');

export const batchDeleteReceptions = mutation('batchDeleteReceptions');

// Goods that leave a factory, or that a plan has made there.

export const batchCreateReceptionsFromRawClothsStock = mutation('batchCreateReceptionsFromRawClothsStock');

export const createReceptionFromRawClothsStock = mutation('createReceptionFromRawClothsStock');

export const batchCreateReceptionsFromProductionWithStock = mutation(
  'batchCreateReceptionsFromProductionWithStock',
);

export const batchPutIntoRawClothsStocks = mutation('batchPutIntoRawClothsStocks');

export const batchCreateRawClothsTransfers = mutation('batchCreateRawClothsTransfers');

export const batchCreateRawClothsTransferFromProduction = mutation(
  'batchCreateRawClothsTransferFromProduction',
);

/** What is payable for a transfer. */
export const updateRawClothsTransferFinancialQuantity = mutation('updateRawClothsTransferFinancialQuantity');
