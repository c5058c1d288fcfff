import { graphql } from '@/Data/graphql';

// How operations of all areas select shipments to factories.

/** A card of a shipment to a factory with its lines. */
export const factoryShipmentCardFragment = graphql(`
  fragment factoryShipmentCard on RawClothsShipment {
    id number status variantCategory createdAt handledAt
    statusLabel { ...label }
    creator { id name }
    warehouse { id name }
    rawClothsReception { id shipperName }
    factory { id name }
    tags { id name }
    order { id orderNumber }
    skuImages { ...attachmentSimple }
    items {
      id quantity batchCount
      quantityUnitLabel { ...label }
      productVariant {
        ...baseProductVariant
        variantCategoryLabel { ...label }
        material { id name color }
      }
    }
  }
`);

/** A shipment to a factory on its own page and its documents, with the rolls picked for each line. */
export const rawClothsShipmentFragment = graphql(`
  fragment rawClothsShipment on RawClothsShipment {
    ...factoryShipmentCard
    note deliveredAt batchCount batchQuantity shippedCount
    images { ...attachmentSimple }
    receiver { ...contact }
    warehouse { defaultPosition { id } }
    shipInvoices { ...attachmentSimple }
    items {
      status statusLabel { ...label }
      batchQuantity shippedCount receivedQuantity receivedBatchCount rawNum factoryNumber note
      balanceQuantity price shippedPrice
      currencyUnitLabel { ...label }
      receiver { id name }
      images { ...attachmentSimple }
      productVariant { rawCloth { id } }
      batchCloths {
        ...baseBatchCloth
        status unifieldDeductValue totalDefects
        dyeVat { vatNum }
      }
    }
    activities { ...activity }
  }
`);

/** Goods that one factory hands on to another, with what is payable for them. */
export const rawClothsTransferFragment = graphql(`
  fragment rawClothsTransfer on RawClothsTransfer {
    id status createdAt quantity batchCount receivedQuantity receivedBatchCount reason
    statusLabel { ...label }
    quantityUnitLabel { ...label }
    creator { id name }
    fromStock {
      id rawNum
      factory { id name }
      productVariant { ...baseProductVariant }
    }
    toStock {
      id rawNum
      factory { id name }
    }
    production {
      id sn
      trackers { id name }
      productVariant { ...baseProductVariant images { ...attachmentSimple } }
    }
    transferInvoices { ...attachmentSimple }
    detailPrice financialMode financialAmount financialLabelDiff
    financialQuantities { name batchCount quantity price quantityUnitLabel { ...label } }
    currencyUnitLabel { ...label }
    unifiedFinancialQuantityUnitLabel { ...label }
  }
`);

/** What a production plan took of a raw cloth. */
export const rawClothsUsageFragment = graphql(`
  fragment rawClothsUsage on RawClothsUsage {
    id quantity batchCount createdAt auto dyeVatNumber
    creator { id name }
    rawClothsStock {
      id rawNum
      quantityUnitLabel { ...label }
      productVariant { id name variantCode quantityUnitLabel { ...label } }
    }
    warehouseStock { id quantityUnitLabel { ...label } }
    production { id sn }
  }
`);
