import { graphql } from '@/Data/graphql';

// How operations of all areas select offers.

/** A card of an offer with its lines. */
export const offerCardFragment = graphql(`
  fragment offerCard on Offer {
    id number status offerType customerName free createdAt
    statusLabel { ...label }
    creator { id name }
    quantitySummary { ...quantitySummary }
    images { ...attachmentSimple }
    availableImages { ...attachmentSimple }
    items {
      id price bulkPrice taxRate quantity
      priceUnitLabel { ...label }
      quantityUnitLabel { ...label }
      productVariant { ...baseProductVariant product { id aliasName } }
      product { id name title aliasName images { ...attachmentSimple } }
    }
  }
`);

/** A line on the page of its offer, from which orders and sample shipments are made. */
export const offerItemFragment = graphql(`
  fragment offerItem on OfferItem {
    id price bulkPrice quantity lowestQuantity taxRate taxInclusive @guess note
    quantityUnitLabel { ...label }
    currencyUnitLabel { ...label }
    customValues { customAttr { id name } value }
    product { id name title aliasName images { ...attachmentSimple } }
    productVariant {
      ...productVariant
      defaultPrice { price currencyUnit priceUnitLabel { ...label } }
      product { aliasName }
      sampleWarehouses { id name }
      sampleCloths: batchCloths2(sample: true) { totalUnifieldQuantitySummary { format } }
    }
  }
`);
