import { graphql } from '@/Data/graphql';

// How operations of all areas select shipments and their lines.

/** A card of a shipment with its lines. */
export const shipmentCardFragment = graphql(`
  fragment shipmentCard on Shipment {
    id number colorTag customerName customer { id } status currencyUnit
    statusLabel { ...label }
    batchCategoryLabel { ...label }
    totalQuantitiesWithUnit totalMergedQuantities expectedBatchCount
    refunds { id }
    shippedAt mergedAt free createdAt
    creator { id name }
    images { ...attachmentSimple }
    items {
      id aliasName quantity expectedBatchCount
      quantityUnitLabel { ...label }
      images { ...attachmentSimple }
      productVariant { ...productVariant }
    }
  }
`);

/** A line among the records of its variant. */
export const shipmentItemRecordFragment = graphql(`
  fragment shipmentItemRecord on ShipmentItem {
    id quantity batchQuantity price shippedPrice
    quantityUnitLabel { ...label }
    currencyUnitLabel { ...label }
    statusLabel { ...label }
    shipment { id number customer { id name } }
  }
`);

/** One shipment without its lines. */
export const shipmentFragment = graphql(`
  fragment shipment on Shipment {
    id number status colorTag free note meterWeightRate exchangeRate taxInclusive
    statusLabel { ...label }
    batchCategory batchCategoryLabel { ...label }
    variantCategory
    currencyUnitLabel { ...label }
    customerName customer { id name taxInclusive connectors { id name } }
    receiverName receiverMobile addressText
    contact { id name mobile }
    address { ...address }
    warehouse { id name }
    logisticsCompany { id name }
    logisticsNumber
    logisticsImages { ...attachmentSimple }
    images { ...attachmentSimple }
    receivable {
      id amount receivedAmount deductionAmount remainderAmount
      currencyUnitLabel { ...label }
    }
    possibleOrders { orderId }
    order { id orderNumber sellers { id } }
    sellers { id name }
    creator { id name }
    orderedAt shippedAt createdAt mergedAt
    shippedCount totalShippedPriceWithManualDecimalDeduction toCurrencyUnitLabel { ...label }
    delAuditing { id status canApprove }
    warehouseAttentions { id name }
    optionalInputs { ...optionalInput }
  }
`);

/** A line on the page of its shipment. */
export const shipmentItemFragment = graphql(`
  fragment shipmentItem on ShipmentItem {
    id status price shippedPrice taxInclusive quantity quantityUnit batchCount expectedBatchCount aliasName
    statusLabel { ...label }
    quantityUnitLabel { ...label }
    currencyUnitLabel { ...label }
    allocatedQuantity allocatedQuantityWithUnit allocatedSecondaryQuantityWithUnit totalLabelQuantitiesWithUnit
    images { ...attachmentSimple }
    customValues { value customAttr { id name } }
    productVariant { ...productVariant }
    shipment { id free batchCategory }
    warehouseStockHistories {
      id quantity batchCount
      warehouseStock { id vatNum warehouse { id name } quantityUnitLabel { ...label } }
    }
  }
`);
