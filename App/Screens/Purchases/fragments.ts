import { graphql } from '@/Data/graphql';

// How operations of all areas select purchases.

/** A card of a purchase with its lines. */
export const purchaseCardFragment = graphql(`
  fragment purchaseCard on RawClothsReception {
    id number status variantCategory shipperName amount totalPurchasedQuantity createdAt
    statusLabel { ...label }
    currencyUnitLabel { ...label }
    images { ...attachmentSimple }
    items {
      id purchasedQuantity price payedAmount
      quantityUnitLabel { ...label }
      priceUnitLabel { ...label }
      currencyUnitLabel { ...label }
      productVariant { ...baseProductVariant }
    }
  }
`);
