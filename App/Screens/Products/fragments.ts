/*
 * Defines named selections that build on one another: the base variant goes into both the full
 * variant and the list row, the full variant into the form option, and the row into the detail
 * page. A field added low down therefore reaches the larger selections and the operations that
 * spread them. Some fragments use variables they can't declare: an operation that spreads
 * allottable has to declare $warehouseId, and one that spreads productVariantDetail has to declare
 * $currencyUnit. Spreads such as label and attachmentSimple are defined outside this module.
 */
import { graphql } from '@/Data/graphql';

// How operations of all areas select products, their variants and what the variants are made of.

export const baseProductVariantFragment = graphql(`
  fragment baseProductVariant on ProductVariant {
    id name title variantCode
    variantTypeLabel { ...label }
    availableImages { ...attachmentSimple }
  }
`);

/**
 * One document with two fragments, as soldProduct is also spread by productVariantRow. GraphQL
 * merges repeated fields, and productVariantOption relies on that: it takes rawCloth { id name }
 * from here, adds lossRate and price, and so receives a rawCloth with all four.
 */
export const productVariantFragment = graphql(`
  fragment productVariant on ProductVariant {
    ...baseProductVariant
    variantCategory
    images { ...attachmentSimple }
    quantityUnit
    quantityUnitLabel { ...label }
    rawCloth { id name }
    product { ...soldProduct }
  }

  fragment soldProduct on Product {
    id name width gramWeight
    widthUnitLabel { ...label }
    gramWeightUnitLabel { ...label }
  }
`);

/** What a form that takes a variant fills in from it. */
export const productVariantOptionFragment = graphql(`
  fragment productVariantOption on ProductVariant {
    ...productVariant
    reorderCount skuCost lossRate
    prices { currencyUnit price cost priceUnitLabel { ...label } }
    defaultPrice { currencyUnit price cost priceUnitLabel { ...label } }
    rawCloth { lossRate price { value type } }
    material { id name price quantityUnitLabel { ...label } materialType { id name } }
    factoryPattern { id colorsCount }
    product { title rootCategory { id defaultOrderPrice } }
  }
`);

/** What can still be allotted of a variant, in the warehouse that the operation names. */
export const allottableFragment = graphql(`
  fragment allottable on ProductVariant {
    quantityInStock
    countInStockStatus(warehouseId: $warehouseId)
    quantityInWarehouseStock(warehouseId: $warehouseId)
    batchCountInWarehouseStock(warehouseId: $warehouseId)
    batchCloths2(warehouseId: $warehouseId) {
      totalUnifieldQuantitySummary {
        format
        arrayData { type value }
      }
    }
  }
`);

/**
 * Used for defaultPrice in the row, and for prices and procedurePrice on the detail page. There
 * procedurePrice has to be an alias: the row already selects defaultPrice without an argument, and
 * GraphQL rejects one response name with differing arguments. productVariantOption writes its
 * price fields out, so a field added here doesn't reach it.
 */
export const productPriceFragment = graphql(`
  fragment productPrice on ProductPrice {
    price lowestPrice cost currencyUnit
    priceUnitLabel { ...label }
    currencyUnitLabel { ...label }
  }
`);

/**
 * Lists, the colour's own page and createColor share this, so a field added here is loaded for
 * options too. Variant rows select only id and code, without the images.
 */
export const colorFragment = graphql(`
  fragment color on Color {
    id code
    images { ...attachmentSimple }
  }
`);

/**
 * color has no selection of its own here, so it is a plain value, unlike the color { id code }
 * object of a variant.
 */
export const factoryPatternFragment = graphql(`
  fragment factoryPattern on FactoryPattern {
    id variantCode color fileName
    images { ...attachmentSimple }
  }
`);

/** A row of the variant lists. */
export const productVariantRowFragment = graphql(`
  fragment productVariantRow on ProductVariant {
    ...baseProductVariant
    variantCategory
    product { ...soldProduct }
    color { id code }
    factoryPattern { id variantCode }
    rawCloth { id name }
    quantityUnitLabel { ...label }
    quantityInStock countInStock quantityInOrders quantityInShipments shippedQuantityInShipments
    defaultPrice { ...productPrice }
  }
`);

/** The variant's own page with its suppliers and its costing, which may be reckoned in a currency of its own. */
export const productVariantDetailFragment = graphql(`
  fragment productVariantDetail on ProductVariant {
    ...productVariantRow
    variantCategoryLabel { ...label }
    draft
    images { ...attachmentSimple }
    lowestQuantity
    properties { propertyId name value }
    prices { ...productPrice }
    shippedQuantityLengthInShipments shippedQuantityWeightInShipments
    rawCloth { density yarnCount spec variantSpec }
    product {
      id name title aliasName enName orderNumberPrefix specification compositionsNote compsNote note
      width
      widthUnitLabel { ...label }
      gramWeight
      gramWeightUnitLabel { ...label }
      category { id name }
      tags { id name }
      properties { propertyId name value }
      creator { id name }
      createdAt
    }
    lossRate standardProfitRate profitRate factoryCode procedureCurrencyUnit
    procedureProductVariant { id name }
    rawClothSupplier { id name }
    procedurePrice: defaultPrice(currencyUnit: $currencyUnit) {
      ...productPrice
      purchasePrice
      costUnitLabel { ...label }
      purchaseUnitLabel { ...label }
      exchangeRate toCurrencyPrice toCurrencyLowestPrice toCurrencyCost
    }
    productVariantProcedures {
      id
      procedureKind { id name }
      factory { id name }
      cost fee
      currencyUnitLabel { ...label }
      quantityUnitLabel { ...label }
      compressionRate
    }
    productVariantSuppliers {
      id
      supplier { id name }
      date productCode productName price
      priceUnitLabel { ...label }
    }
  }
`);
