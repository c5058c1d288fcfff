import { graphql } from '@/Data/graphql';

// How operations of all areas select shipments and their lines.

/** A card of a shipment with its lines. */
export const shipmentCardFragment = graphql(`
  fragment shipmentCard on Shipment {
    id number colorTag customerName status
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
