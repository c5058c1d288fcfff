/*
 * Holds the app's tables of steps against the enumerations of the contract. Whatever state a step
 * starts from or leads to needs a description there, and so does the step's own name where the
 * table comes with an enumeration of actions.
 */
import { isEnumType } from 'graphql';
import { factoryShipmentSteps, factoryTransferSteps } from '../App/Utilities/factorySteps';
import { preorderSteps } from '../App/Utilities/preorderSteps';
import { productionSteps } from '../App/Utilities/productionSteps';
import { purchaseRefundSteps, purchaseSteps } from '../App/Utilities/purchaseSteps';
import { refundSteps } from '../App/Utilities/refundSteps';
import { shipmentSteps, spotOrderSteps, transferSteps } from '../App/Utilities/shipmentSteps';
import { strikeOffSteps } from '../App/Utilities/strikeOffSteps';
import { readContract } from '../server/engine/contract';

const contract = readContract();

/** What the contract has a text for, as states and buttons show it. */
function textsOf(name: string) {
  const type = contract.getType(name);
  if (!isEnumType(type)) throw new Error(`${name} is no enumeration`);
  // A value without a description drops out, so a table that uses it fails just as if the contract
  // didn't know it.
  return type.getValues().flatMap(({ name: value, description }) => (description ? [value] : []));
}

/** The ways of records with the enumerations of their states and of their steps, and steps that are changes of their own. */
test.each<[table: object, statuses: string, actions?: string, others?: string[]]>([
  [shipmentSteps, 'ShipmentStatus', 'ShipmentAction', ['back']],
  [transferSteps, 'ShipmentStatus', 'TransferShipmentAction', ['ship']],
  [spotOrderSteps, 'SpotOrderShipmentStatus', 'SpotOrderShipmentAction'],
  [factoryShipmentSteps, 'RawClothsShipmentStatus', 'RawClothsShipmentAction', ['deliver', 'revert', 'back']],
  [factoryTransferSteps, 'RawClothsTransferStatus'],
  [preorderSteps, 'PreorderStatus'],
  [productionSteps, 'ProductionStatus'],
  [purchaseSteps, 'RawClothsReceptionStatus'],
  [refundSteps.return, 'RefundReturnStatus', 'RefundReturnAction'],
  [refundSteps.repair, 'RefundRepairStatus', 'RefundRepairAction'],
  [purchaseRefundSteps.return, 'PurchaseRefundReturnStatus', 'PurchaseRefundReturnAction'],
  [purchaseRefundSteps.financial, 'PurchaseRefundFinancialStatus', 'PurchaseRefundFinancialAction'],
  [purchaseRefundSteps.exchange, 'PurchaseRefundExchangeStatus', 'PurchaseRefundExchangeAction'],
  [strikeOffSteps, 'StrikeOffStatus', 'StrikeOffAction'],
])('%# each state and step has its text', (table, statuses, actions = '', others = []) => {
  // A step without `to` gives `outside` and `own` instead. That pair stays nested until `flat`
  // below: from a and b, with outside c and own d, first comes a, b, [c, d], then a, b, c, d.
  const passed = Object.values(table).flatMap(({ from, to, outside, own }) => [
    ...from,
    to ?? [outside, own],
  ]);
  // The contract may have more states than the table passes, but not fewer.
  expect(textsOf(statuses)).toEqual(expect.arrayContaining(passed.flat()));
  // Without an enumeration of actions the names of the steps go unchecked. `others` lets those
  // pass for which the enumeration has no text.
  if (actions) expect([...textsOf(actions), ...others]).toEqual(expect.arrayContaining(Object.keys(table)));
});
