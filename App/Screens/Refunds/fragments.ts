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

/** A line of a refund, and the rolls that came back with it. */
export const refundItemFragment = graphql(`
  fragment refundItem on RefundItem {
    id quantity quantityUnit batchQuantity cachedBatchQuantity money refundedMoney
    quantityUnitLabel { ...label }
    currencyUnitLabel { ...label }
    images { ...attachmentSimple }
    productVariant { ...productVariant rawCloth { id name } }
    batchCloths { ...returnedBatchCloth }
    returnFactoryBatchCloths { ...returnedBatchCloth }
  }
`);

export const returnedBatchClothFragment = graphql(`
  fragment returnedBatchCloth on BatchCloth {
    id code
    ...labelledBatchCloth
    qcStatusLabel { ...label }
  }
`);

/** A refund on its own page. */
export const refundFragment = graphql(`
  fragment refund on Refund {
    id number refundType status permittedActions reason createdAt returnedAt inStoredAt
    customer { id name connectors { id name } }
    creator { id name }
    warehouse { id name }
    images { ...attachmentSimple }
    order { id: orderId orderNumber }
    shipment { id number receivable { id } }
    reception { id number status }
    creationAuditing { ...decision }
    refundReceivable { ...receivableCard }
    activities { ...activity }
    items { ...refundItem }
  }
`);
