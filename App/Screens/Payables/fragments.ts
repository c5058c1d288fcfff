import { graphql } from '@/Data/graphql';

// How operations of all areas select what the company owes, and what was paid in advance.

/** A card of a payable with its payments. */
export const payableCardFragment = graphql(`
  fragment payableCard on Payable {
    id number receiverType receiverId receiverName payeeType payeeId payeeNumber
    receiverTypeLabel { ...label }
    payableType { id name }
    colorTag
    colorTagLabel { ...label }
    status
    statusLabel { ...label }
    createdAt dueAt amount payedAmount remainderAmount reason note
    currencyUnit
    currencyUnitLabel { ...label }
    associatedOrder { id orderNumber }
    creator { id name }
    images { ...attachmentSimple }
    items {
      id amount deduction reverse exchangeRate payedAt note
      currencyUnitLabel { ...label }
      images { ...attachmentSimple }
    }
  }
`);

/** A payment among others. */
export const payableItemFragment = graphql(`
  fragment payableItem on PayableItem {
    id amount deduction reverse exchangeRate payedAt createdAt reason note receiverName
    receiverTypeLabel { ...label }
    currencyUnitLabel { ...label }
    account { id name }
    creator { id name }
  }
`);

/** A deposit among the money records of its order. */
export const depositCardFragment = graphql(`
  fragment depositCard on Deposit {
    id amount note createdAt
    currencyUnitLabel { ...label }
    creator { id name }
  }
`);
