/*
 * Holds the shared selections that operations spread by fragment name. They build on each other:
 * customer includes currencyAccount and contact, so a field added to either is also fetched
 * wherever a whole customer is.
 */
import { graphql } from '@/Data/graphql';

// How operations of all areas select customers, their contact persons.

export const contactFragment = graphql(`
  fragment contact on Contact {
    id name mobile landline wechat email productNotes financialInfo notes
    companiesPosition { id name }
    images { ...attachmentSimple }
  }
`);

/** What a form fills in when it takes the customer. */
export const customerOptionFragment = graphql(`
  fragment customerOption on Customer {
    id name taxInclusive customerType
    contacts { id name mobile }
    addresses { ...address }
  }
`);

/**
 * Amounts come beside the currency they are in; the finance page draws one card from each of
 * these.
 */
export const currencyAccountFragment = graphql(`
  fragment currencyAccount on CurrencyAccount {
    id currencyUnit currencyUnitLabel { ...label }
    receivableAmount receivedAmount remainderAmount overdueAmount availableCredit dailyReceivedAmount
  }
`);

/**
 * Used by the customer query and by the results of createCustomer and updateCustomer, so a change
 * here widens all three. It selects customerTypeLabel but not customerType, which is why prefill
 * takes the type from the label's name when it works out the billing type.
 */
export const customerFragment = graphql(`
  fragment customer on Customer {
    id name aliasName number phone landline email fax note taxInclusive level billingInterval
    customerTypeLabel { ...label }
    channelLabel { ...label }
    visibilityLabel { ...label }
    connectors { id name }
    visibleEmployees { id name }
    tags { id name }
    properties { propertyId name value }
    ordersMeta { orderLastCreatedAt totalCount totalQuantityLength totalQuantityWeight }
    currencyAccounts { ...currencyAccount }
    addresses { ...address }
    contacts { ...contact }
    creator { id name }
    createdAt
    creationAuditing { id canApprove }
  }
`);
