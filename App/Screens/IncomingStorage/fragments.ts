import { graphql } from '@/Data/graphql';

// How operations of all areas select receptions.

/** A card of a reception with its lines. */
export const receptionCardFragment = graphql(`
  fragment receptionCard on Reception {
    id number colorTag customerName status
    statusLabel { ...label }
    receptionTypeLabel { ...label }
    createdAt arrivedAt handledAt
    creator { id name }
    images { ...attachmentSimple }
    productVariant { id images { ...attachmentSimple } }
    order { id orderNumber orderType { id name } }
    factory { id name }
    supplier { id name }
    refund { id }
    totalExpectedQuantity totalExpectedBatchCount totalExpectedDefectiveQuantity totalExpectedDefectiveBatchCount
    totalReceivedQuantity totalReceivedBatchCount totalReceivedDefectiveQuantity totalReceivedDefectiveBatchCount
    totalLabelQuantities totalBatchCount
    items {
      id dyeVatNumber aliasName
      images { ...attachmentSimple }
      factoryPatternColor { id code }
      productVariant { ...productVariant variantCategoryLabel { ...label } material { id name color } }
    }
  }
`);
