/*
 * Holds the GraphQL contract to what is known of the company's server: the types of certain
 * arguments, the filters that lists share with their counts, and the fields that some types do or
 * don't have. The contract is read once, and the tests inspect its types without sending any
 * request. Most tables name a type or field with a list of words that is split at spaces.
 */
import { isInterfaceType, isListType, isNonNullType, isObjectType } from 'graphql';
import { readContract } from '../server/engine/contract';

const contract = readContract();

function fieldsOf(type: string) {
  // A name that the contract lacks ends here too, so a misspelt type fails with its name and not
  // with an empty set of fields.
  const found = contract.getType(type);
  if (!isObjectType(found) && !isInterfaceType(found)) throw new Error(`${type} has no fields`);
  return found.getFields();
}

test('what is only guessed may be missing: no figure is made up for it', () => {
  const types = Object.values(contract.getTypeMap()).filter(isObjectType);
  const certain = types.flatMap((type) =>
    Object.values(type.getFields()).flatMap((field) => {
      // Built-in types have no astNode, and so count as not guessed.
      const isGuess = field.astNode?.directives?.some((directive) => directive.name.value === 'guess');
      // A guessed `Float!` is reported as "Type.field", while a plain `Float` passes. A required
      // list passes as well, since it can be empty without making anything up.
      return isGuess && isNonNullType(field.type) && !isListType(field.type.ofType)
        ? `${type.name}.${field.name}`
        : [];
    }),
  );
  expect(certain).toEqual([]);
});

/** How the company's server calls the types of what it is sent. */
test.each([
  ['Query', 'broadcasts', 'orderBy', 'BroadcastOrder'],
  ['Query', 'customers', 'orderBy', 'CustomerOrder'],
  ['Query', 'firmwares', 'orderBy', 'FirmwareOrder'],
  ['Query', 'productions', 'orderBy', 'ProductionOrder'],
  ['Query', 'products', 'orderBy', 'ProductOrder'],
  ['Query', 'products', 'name', 'String'],
  ['Query', 'receptionItems', 'orderBy', 'ReceptionItemOrder'],
  ['Mutation', 'deleteBroadcast', 'input', 'DeleteBroadcastInput!'],
  ['Mutation', 'deleteTransferShipmentItem', 'input', 'DeleteTransferShipmentItemInput!'],
  ['Mutation', 'mergeReceivable', 'input', 'MergeReceivableInput!'],
  ['Mutation', 'bulkCreateReceivableItems', 'input', 'BulkCreateReceivableItemInput!'],
  ['Mutation', 'updatePurchaseFinancialStatus', 'input', 'UpdatePurchaseFinancialStatusInput!'],
  ['Mutation', 'updatePurchaseExchangeStatus', 'input', 'UpdatePurchaseExchangeStatusInput!'],
])('%s.%s takes %s: %s', (type, field, argument, wanted) => {
  // The type is compared as the schema writes it, with its "!" where it is required. A missing
  // field or argument becomes "undefined", which matches no row.
  expect(String(fieldsOf(type)[field]?.args.find(({ name }) => name === argument)?.type)).toBe(wanted);
});

/** A filter that only the list takes leaves its counts as they were. Beside these, they are counts by just that. */
test.each([
  ['batchCloths', 'preorderItemId purchaseRefundItemId rawClothsShipmentItemId rawClothsReceptionId'],
  ['orderItems', 'customerId sellerId productVariantId productId'],
  ['orders', 'ids orderTypeId orderStatusId orderStatusIds issue issueType'],
  ['preorders', ''],
  ['productions', ''],
  ['rawClothsReceptions', 'purchasedQuantity receivedQuantity'],
  ['rawClothsShipments', ''],
  ['refunds', ''],
  ['transferShipments', ''],
])('the counts of %s take its filters', (list, others) => {
  const filtersOf = (field: string) => fieldsOf('Query')[field]!.args.map(({ name }) => name);
  // What remains are the filters of the list that its counts, the field named with "Meta" at the
  // end, don't take.
  const left = filtersOf(list).filter((name) => !filtersOf(`${list}Meta`).includes(name));
  // For productions the last word is empty, so just the five common names may be missing from the
  // counts. A new filter that is added to the list alone fails until it is added to the counts or
  // named in the table.
  const known = `page perPage orderBy urgentFirst status ${others}`.split(' ');
  expect(left.filter((name) => !known.includes(name))).toEqual([]);
});

/** What it answers is this, and what stands behind it is unknown there. */
test.each([
  ['Attachment', 'id url filename', 'fileName createdAt'],
  ['Broadcast', 'id title content image', ''],
  ['ExchangeRate', 'exchangeRate', 'id'],
  ['OrderSummary', 'orderId orderNumber', 'id'],
  ['Recipe', 'id material materialRecord weight', 'materialTypeName quantityUnitLabel'],
  ['Setting', 'flag val', 'id'],
])('%s answers %s, not %s', (type, known, unknown) => {
  const names = Object.keys(fieldsOf(type));
  // Further fields are allowed beside the known ones. The names in the last column must be absent,
  // and an empty column forbids nothing.
  expect(names).toEqual(expect.arrayContaining(known.split(' ')));
  expect(names.filter((name) => unknown.split(' ').includes(name))).toEqual([]);
});
