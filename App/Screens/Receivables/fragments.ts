import { graphql } from '@/Data/graphql';

// How operations of all areas select what customers owe.

/** What is owed for an order, among its other records. */
export const orderReceivableFragment = graphql(`
  fragment orderReceivable on Receivable {
    id receiveableNumber amount receivedAmount createdAt dueAt note reason
    statusLabel { ...label }
    currencyUnitLabel { ...label }
    fundType { id name }
    creator { id name }
  }
`);

/** A card of what is owed, with what was paid on it. */
export const receivableCardFragment = graphql(`
  fragment receivableCard on Receivable {
    id amount deductionAmount receivedAmount remainderAmount currencyUnit
    currencyUnitLabel { ...label }
    status
    statusLabel { ...label }
    debtAt dueAt createdAt reason note takeIntoOverdue hasRefundDeduction
    creator { id name }
    customer { id name connectors { id name } }
    shipment { id sellers { id name } }
    fundType { id name }
    receiveableType receiveableId receiveableNumber
    associatedOrder { id orderNumber }
    colorTag
    colorTagLabel { ...label }
    items {
      id amount deduction reverse exchangeRate receivedAt note type
      currencyUnitLabel { ...label }
      account { id name }
      images { ...attachmentSimple }
    }
  }
`);

/** What a customer paid, or what was deducted, among others of its kind. */
export const receivableItemFragment = graphql(`
  fragment receivableItem on ReceivableItem {
    id amount deduction reverse exchangeRate receivedAt createdAt reason note
    currencyUnitLabel { ...label }
    customer { id name connectors { id name } }
    creator { id name }
    account { id name }
    images { ...attachmentSimple }
  }
`);

/** One of the two accounts of a transfer. */
export const transferAccountFragment = graphql(`
  fragment transferAccount on Account { id name accountName currencyUnitLabel { ...label } }
`);
