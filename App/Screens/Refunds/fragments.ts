import { graphql } from '@/Data/graphql';

// How operations of all areas select refunds.

/** A card of a customer's refund with its lines. */
export const refundCardFragment = graphql(`
  fragment refundCard on Refund {
    id number refundType status reason createdAt inStoredAt
    customer { id name }
    creator { id name }
    totalQuantities cachedBatchQuantity sumMoney sumRefundedMoney
    currencyUnitLabel { ...label }
    images { ...attachmentSimple }
    items {
      id quantity
      quantityUnitLabel { ...label }
      productVariant { ...baseProductVariant variantCategoryLabel { ...label } }
    }
  }
`);
