/*
 * Registers shared selections under their fragment names, so that an operation can spread them
 * without importing these constants. `graphql` finds the names with a pattern that wants single
 * spaces in `fragment name on Type`; `documentOf` later looks them up and adds those that an
 * operation needs. Fragments may spread others, as `currency` does with `label`, so a change here
 * reaches many requests.
 */
import { graphql } from './graphql';

// How operations select the small records that appear everywhere: `…Label { ...label }`.

export const errorFragment = graphql(`
  fragment error on Error {
    id code message
  }
`);

export const labelFragment = graphql(`
  fragment label on Label {
    name zh_CN
  }
`);

/**
 * `askPages` works out the page numbers anew from `totalCount`; without it `totalPages` would
 * become 0. Three pages of 20 rows are asked for as one of 60: with a total of 130, `currentPage`
 * becomes 3 and `totalPages` 7.
 */
export const pageInfoFragment = graphql(`
  fragment pageInfo on PageInfo {
    currentPage totalPages totalCount
  }
`);

export const currencyFragment = graphql(`
  fragment currency on Currency {
    value currencyUnit
    currencyUnitLabel { ...label }
  }
`);

export const quantitySummaryFragment = graphql(`
  fragment quantitySummary on QuantitySummary {
    format
    arrayData { type value }
  }
`);

export const attachmentSimpleFragment = graphql(`
  fragment attachmentSimple on Attachment {
    id url
  }
`);

export const addressFragment = graphql(`
  fragment address on Address {
    id category country province city area street enAddress
  }
`);

/**
 * `collectionForUi` has the same value and label pairs as the options of the enumerations.
 */
export const optionalColumnFragment = graphql(`
  fragment optionalColumn on OptionalColumn {
    id name label type hint defaultVal
    validations { presence acceptance length { is maximum minimum } }
    collection
    collectionForUi { value label }
  }
`);

/**
 * Each kind of record has a singular and a plural field. Most are named by `name`, but orders by
 * `orderNumber` and productions by `sn`, so code that shows them can't read `name` throughout.
 */
export const optionalInputFragment = graphql(`
  fragment optionalInput on OptionalInput {
    id
    column { id name label type }
    value values
    valueForCustomer { id name }
    valueForCustomers { id name }
    valueForEmployee { id name }
    valueForEmployees { id name }
    valueForFactory { id name }
    valueForFactories { id name }
    valueForSupplier { id name }
    valueForSuppliers { id name }
    valueForLogisticsCompany { id name }
    valueForLogisticsCompanies { id name }
    valueForMaterial { id name }
    valueForMaterials { id name }
    valueForOrder { id orderNumber }
    valueForOrders { id orderNumber }
    valueForProduction { id sn }
    valueForProductions { id sn }
  }
`);

/** Whether a record may go on, and why it may not. */
export const decisionFragment = graphql(`
  fragment decision on Auditing { id status canApprove histories { opinion } }
`);

/** What it is about may be of any kind: a server may answer only what all kinds have. */
export const activityFragment = graphql(`
  fragment activity on Activity {
    id key
    owner { id name avatar }
    text notificationText trackableType
    trackableTypeLabel { ...label }
    trackable { id @guess deleted @guess status @guess receptionId @guess images @guess { ...attachmentSimple } }
    routableType
    routable { id @guess deleted @guess customerName @guess }
    recipientImages { ...attachmentSimple }
    createdAt
  }
`);
