import { graphql } from '@/Data/graphql';

// How operations of all areas select offers.

/** A card of an offer with its lines. */
export const offerCardFragment = graphql(`
  fragment offerCard on Offer {
    id number status offerType customerName createdAt
    statusLabel { ...label }
    creator { id name }
    quantitySummary { ...quantitySummary }
    images { ...attachmentSimple }
    availableImages { ...attachmentSimple }
    items {
      id price bulkPrice taxRate
      priceUnitLabel { ...label }
      productVariant { ...baseProductVariant }
      product { id name title images { ...attachmentSimple } }
    }
  }
`);
