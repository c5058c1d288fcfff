import { readContract } from '../server/engine/contract';

const contract = readContract();

/** How the company's server calls the types of what it is sent. */
test.each([
  ['customers', 'orderBy', 'CustomerOrder'],
  ['firmwares', 'orderBy', 'FirmwareOrder'],
  ['productions', 'orderBy', 'ProductionOrder'],
  ['receptionItems', 'orderBy', 'ReceptionItemOrder'],
  ['deleteBroadcast', 'input', 'DeleteBroadcastInput!'],
  ['deleteTransferShipmentItem', 'input', 'DeleteTransferShipmentItemInput!'],
  ['mergeReceivable', 'input', 'MergeReceivableInput!'],
  ['bulkCreateReceivableItems', 'input', 'BulkCreateReceivableItemInput!'],
])('%s takes %s: %s', (root, argument, type) => {
  const { [root]: field } = {
    ...contract.getQueryType()!.getFields(),
    ...contract.getMutationType()!.getFields(),
  };
  expect(String(field?.args.find(({ name }) => name === argument)?.type)).toBe(type);
});
