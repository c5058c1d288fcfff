import type { Change, Words } from './rights';

type Known<C extends Change> = C;

/**
 * The changes that take from something with an end: an order, a plan, a stock, a purchase, a bill. Whoever sends one tells
 * what is left, or why there is no end: see `takes` in `Forms/useSubmit.ts`. Rolls that are scanned are taken by themselves.
 */
export type Taking = Known<
  | Words<'createShipment createShipmentItem createShipmentFromOrder createShipmentFromOrderAuto'>
  | Words<'batchCreateShipments batchCreateShipments2'>
  | Words<'createPreorder createTransferShipment batchCreateTransferShipmentItem createRefund'>
  | Words<'createProduction batchCreateProductions createProductionsFromOrderAuto'>
  | Words<'createSubordinateProduction createSubordinateProductionFirst'>
  | Words<'batchCreateRawClothsUsages createRawClothsUsage updateRawClothsUsage'>
  | Words<'createRawClothsReceptionPurchase receiveRawClothsReception createPurchaseRefund createRawClothsShipment'>
  | Words<'createReception batchCreateReceptions2 batchCreateReceptionsFromProductionWithStock'>
  | Words<'createReceptionFromRawClothsStock batchCreateReceptionsFromRawClothsStock batchPutIntoRawClothsStocks'>
  | Words<'createRawClothsTransfer createRawClothsTransferFromProduction batchCreateRawClothsTransfers'>
  | Words<'batchCreateRawClothsTransferFromProduction createRawClothsChange'>
  | Words<'updateShipmentItemStock updatePurchaseRefundItemStock updateReceptionItemStock returnBatchClothToStock'>
  | Words<'createReceivableItem bulkCreateReceivableItems createPayableItem bulkCreatePayableItems'>
  | Words<'createDeposit useDeposit assignDeposit createAccountTransfer createAccountChange divideBatchCloth'>
>;
