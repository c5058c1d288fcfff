/*
 * Declares the GraphQL selections that purchase queries and mutations spread by name, from the
 * short card in lists to the full purchase behind its forms. The full one nests the data on
 * automatic receiving and the line fragment, which in turn spreads what is billed, so a field
 * added to an inner fragment reaches every operation that uses an outer one. Names matter as much
 * as fields: documents elsewhere refer to `purchaseCard`, `billedLine` and the others without
 * importing them, and types such as `PurchaseCardFragment` carry them too.
 */
import { graphql } from '@/Data/graphql';

// How operations of all areas select purchases.

/** A card of a purchase with its lines. */
export const purchaseCardFragment = graphql(`
  fragment purchaseCard on RawClothsReception {
    id number status variantCategory shipperName amount totalPurchasedQuantity createdAt expectedArrivedAt
    rawClothsShipmentsCount rawClothsShipmentQuantities rawClothsShipmentBatchCount
    statusLabel { ...label }
    shipperTypeLabel { ...label }
    currencyUnitLabel { ...label }
    creator { id name }
    buyers { id name }
    images { ...attachmentSimple }
    skuImages { ...attachmentSimple }
    items {
      id purchasedQuantity price payedAmount
      quantityUnitLabel { ...label }
      priceUnitLabel { ...label }
      currencyUnitLabel { ...label }
      productVariant { ...baseProductVariant material { id name color } }
    }
  }
`);

/** How the goods of a purchase are passed on by themselves once they arrive. */
export const autoReceiveDataFragment = graphql(`
  fragment autoReceiveData on RawClothsReception {
    autoReceiving autoReceivingReceptionType autoReceivingHandledAt autoSignReceived autoReceivingNote
    autoReceivingFactory { id name }
    autoReceivingWarehouse { id name }
    autoReceivingNotifiers { id name }
    autoReceivingImages { id url }
  }
`);

/** A purchase with its lines, what came of them, and everything that its forms fill in again. */
export const rawClothsReceptionFragment = graphql(`
  fragment rawClothsReception on RawClothsReception {
    id number status variantCategory createdAt purchasedAt expectedArrivedAt handledAt
    statusLabel { ...label }
    shipperTypeLabel { ...label }
    shipperType shipperId shipperName note spec taxRate exchangeRate billingType currencyUnit
    billingTypeLabel { ...label }
    currencyUnitLabel { ...label }
    receptionTypeLabel { ...label }
    creator { id name }
    operator { id name }
    buyers { id name }
    trackers { id name }
    tags { id name }
    purchaseType { id name }
    order { id orderNumber }
    warehouse { id name }
    factory { id name }
    payable { id }
    creationAuditing { id status }
    dataChangeAttributes { column previousValue currentValue }
    images { ...attachmentSimple }
    skuImages { ...attachmentSimple }
    optionalInputs { ...optionalInput }
    ...autoReceiveData
    items { ...rawClothsReceptionItem }
    receptions { ...receptionCard }
    rawClothsShipments { ...factoryShipmentCard handledAt }
  }
`);

/** What the company owes for a line. */
export const billedLineFragment = graphql(`
  fragment billedLine on RawClothsReceptionItem {
    id financialPrice financialAmount financialBatchCount financialQuantity
    financialUnitLabel { ...label }
    currencyUnitLabel { ...label }
    quantityUnitLabel { ...label }
  }
`);

/**
 * A line with its three sets of figures side by side: what was bought (`purchasedQuantity`), what
 * came of it (`quantity`) and, through `billedLine`, what is owed. The unit label is selected here
 * and in the nested fragment, which GraphQL merges into one field. `untransferredQuantity` is what
 * is still to be passed on: with 100 bought and 70 of it left, 30 count as arrived.
 */
export const rawClothsReceptionItemFragment = graphql(`
  fragment rawClothsReceptionItem on RawClothsReceptionItem {
    id price amount rawNum factoryNumber quantity batchCount purchasedQuantity purchasedBatchCount
    quantityUnit
    quantityUnitLabel { ...label }
    ...billedLine
    stockQuantity shippedQuantity receivedQuantity untransferredQuantity moreOrLess moreOrLessMark
    productVariant { ...productVariant rawClothsStocksQuantity material { id name color } }
    manualBatchCloths { id code status unifieldLabelValue unifieldLabelUnitLabel { ...label } }
    priceChanges {
      id createdAt
      operator { id name }
      dataChangeAttributes { column previousValue currentValue createdAt }
    }
  }
`);
