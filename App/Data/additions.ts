/** What counts twice when it is sent twice, beside `createOrder` and its like: by what it makes or moves. */
const additions: Record<string, string> = {
  BatchCloth:
    'batchCreateBatchCloths divideBatchCloth batchDivideAndPickingBatchCloth divideAndHoldingBatchCloth',
  Deposit: 'useDeposit assignDeposit',
  DyeVatProgress: 'createDigitalDyeVatProgress',
  FactoryPattern: 'batchCreateFactoryPatterns',
  Order: 'batchCreateOrders',
  PayableItem: 'bulkCreatePayableItems',
  Production:
    'batchCreateProductions createProductionsFromOrderAuto createSubordinateProduction ' +
    'createSubordinateProductionFirst passProduction',
  ProductVariant: 'batchCreateProductVariants',
  PurchaseRefundItem: 'updatePurchaseRefundItemStock',
  RawClothsReception: 'createRawClothsReceptionPurchase receiveRawClothsReception',
  RawClothsStock: 'batchPutIntoRawClothsStocks',
  RawClothsTransfer:
    'batchCreateRawClothsTransfers createRawClothsTransferFromProduction ' +
    'batchCreateRawClothsTransferFromProduction',
  RawClothsUsage: 'batchCreateRawClothsUsages',
  ReceivableItem: 'bulkCreateReceivableItems',
  Reception:
    'batchCreateReceptions batchCreateReceptions2 createReceptionFromRawClothsStock ' +
    'batchCreateReceptionsFromRawClothsStock batchCreateReceptionsFromProductionWithStock',
  ReceptionItem: 'updateReceptionItemStock',
  Shipment: 'batchCreateShipments batchCreateShipments2 createShipmentFromOrder createShipmentFromOrderAuto',
  ShipmentItem: 'batchCreateShipmentItem updateShipmentItemStock',
  StrikeOff: 'batchCreateStrikeOffs',
  TransferShipmentItem: 'batchCreateTransferShipmentItem',
};

const recordOf = new Map(
  Object.entries(additions).flatMap(([record, changes]) =>
    changes.split(' ').map((change) => [change, record] as const),
  ),
);

/**
 * The record of which there is more after a change. Nothing where it only sets what is there, so that it may come twice;
 * a picture too many harms nobody, either.
 */
export const addedBy = (change: string) =>
  recordOf.get(change) ?? /^create(?!OrUpdate|Attachment)(\w+)/.exec(change)?.[1];
