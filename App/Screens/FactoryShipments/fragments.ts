import { graphql } from '@/Data/graphql';

// How operations of all areas select shipments to factories.

/** A card of a shipment to a factory with its lines. */
export const factoryShipmentCardFragment = graphql(`
  fragment factoryShipmentCard on RawClothsShipment {
    id number status variantCategory createdAt
    statusLabel { ...label }
    creator { id name }
    warehouse { id name }
    rawClothsReception { id shipperName }
    factory { id name }
    images { ...attachmentSimple }
    skuImages { ...attachmentSimple }
    items {
      id quantity batchCount
      quantityUnitLabel { ...label }
      productVariant { ...baseProductVariant }
    }
  }
`);
