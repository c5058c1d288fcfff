/*
 * Declares the selections that operations share by spreading them by name, so each operation
 * needn't repeat the fields. They build on one another: the standing of an order goes into the
 * card, the order page and the line record, and the order page also takes in the full line, the
 * step history and the deposit recipe. A field added to an inner fragment therefore widens each
 * operation that reaches it, and a removed one is missing there too. Where a fragment and its user
 * select the same object, GraphQL merges both: the order page's status has id and name from the
 * standing, and the two approval flags from its own selection.
 */
import { graphql } from '@/Data/graphql';

// How operations of all areas select orders and their lines.

/** Where an order stands: its status, the work under way or last completed in it, and what is pressing. */
export const orderStandingFragment = graphql(`
  fragment orderStanding on Order {
    status { id name }
    lastStatusHistory { id lastCompletedSubStatusHistory { id subStatus { id name } } }
    currentProcedure { id procedureType { id name } }
    urgent overdue receivableOverdue
  }
`);

/** A card of the order list with its lines. */
export const orderCardFragment = graphql(`
  fragment orderCard on Order {
    id orderNumber customerName colorTag orderedAt dueAt createdAt
    ...orderStanding
    sellers { id name }
    images { ...attachmentSimple }
    totalQuantity shippedQuantity totalQuantityUnitLabel { ...label }
    totalQuantities
    items {
      id quantity quantityUnitLabel { ...label }
      cost priceUnitLabel { ...label }
      productVariant { ...baseProductVariant color { id } rawCloth { id name } }
    }
  }
`);

/**
 * The full line, as the order page, the shipping queries and the preorder pick load it. The
 * shipping query adds the stock and the unshipped quantity beside the spread, so the other users
 * don't load them. Both the variant and the raw variant behind its cloth spread productVariant.
 * That nesting has to stay out here: GraphQL forbids a fragment that reaches itself, so
 * productVariant can't contain it. Some units are selected only as labels, but the quantity's unit
 * also comes as its plain value.
 */
export const orderItemFragment = graphql(`
  fragment orderItem on OrderItem {
    id productName aliasName note
    quantity quantityUnit quantityUnitLabel { ...label }
    batchCount shippedQuantity shippedPrice productionQuantity
    price priceUnitLabel { ...label }
    currencyUnitLabel { ...label }
    cost preCost taxInclusive taxRate
    moreOrLess moreOrLessMark moreOrLessMarkLabel { ...label }
    width widthUnitLabel { ...label }
    gramWeight gramWeightUnitLabel { ...label } meterWeight
    images { ...attachmentSimple }
    labelStyles { ...labelStyle }
    customValues { customAttr { id name } value }
    productVariant {
      ...productVariant
      draft
      rawCloth { lossRate rawProductVariant { ...productVariant } }
      factoryPattern { id variantCode color }
      color { id code }
      productionPresets { id productionType { id name } factory { id name } }
    }
  }
`);

/** The procedure steps of the status in which the order stands. */
export const subStatusHistoryFragment = graphql(`
  fragment subStatusHistory on SubStatusHistory {
    id status statusLabel { ...label }
    subStatus { id name }
    expectCompletedAt allocTime completeTime
    allocEmployees { id name }
    completeEmployee { id name }
    images { ...attachmentSimple }
  }
`);

/** The order as its own page opens: what the first tab shows, and what its actions need. */
export const orderFragment = graphql(`
  fragment order on Order {
    id orderNumber followed @guess completedAt orderedAt dueAt createdAt
    ...orderStanding
    status { needCustomApprove needCustomNotice }
    nextStatuses @guess { id }
    lastStatusHistory {
      customApprovers { id name }
      customNoticers { id name }
      subStatusHistories { ...subStatusHistory }
    }
    orderType { id name productCategory orderStatuses { id name isInit approvers { id name } noticers { id name } } }
    customer { id name connectors { id } }
    customerName
    receiver { id name mobile }
    address { id }
    addressText
    invoiceTitle { id title }
    sellers { id name }
    creator { id name }
    variantCategoryLabel { ...label }
    billingTypeLabel { ...label }
    colorTag colorTagLabel { ...label }
    tags { id name }
    factoryAttentions { id name }
    warehouseAttentions { id name }
    currencyUnitLabel { ...label }
    exchangeRate
    depositRecipe { ...depositRecipe }
    images { ...attachmentSimple }
    optionalInputs { ...optionalInput }
    totalQuantity shippedQuantity totalQuantityUnitLabel { ...label }
    totalQuantities
    items { ...orderItem }
    rawClothsItems {
      rawCloth { id rawProductVariant { ...productVariant } }
      quantity quantityUnitLabel { ...label }
    }
    productions { id flowType }
    creationAuditing { id status canApprove }
    delAuditing { id canApprove }
  }
`);

/**
 * The deposit terms, spread into the order page. Deposit and purchase each come with a percentage
 * and a range, the balance with a percentage alone. No id is selected, so a recipe can't be told
 * from another by itself, only by the order it was loaded with.
 */
export const depositRecipeFragment = graphql(`
  fragment depositRecipe on DepositRecipe {
    enabled depositPercentage depositPercentageRange purchasePercentage purchasePercentageRange balancePercentage
  }
`);

/**
 * A price change of a line, with who made it and for which variant. Here unit and currencyUnit are
 * themselves selected as labels, whereas a line has priceUnitLabel and currencyUnitLabel, so code
 * written for one doesn't fit the other unchanged. The time is selected with the changed
 * attributes, next to the column and its values before and after, and not on the price change
 * itself.
 */
export const orderItemPriceChangeFragment = graphql(`
  fragment orderItemPriceChange on OrderItemPriceChange {
    id price unit { ...label } currencyUnit { ...label }
    operator { id name }
    dataChangeAttributes { column previousValue currentValue createdAt }
    productVariant { ...baseProductVariant rawCloth { id name } }
  }
`);

/** Production plans of an order or of one of its lines, by how far they are. */
export const productionsMetaFragment = graphql(`
  fragment productionsMeta on ProductionsMeta {
    totalCount pendingQuantities workingQuantities toShipQuantities shippedQuantities
  }
`);

/** A line among the records of its variant, colour or customer. */
export const orderItemRecordFragment = graphql(`
  fragment orderItemRecord on OrderItem {
    id quantity shippedQuantity quantityUnitLabel { ...label }
    price shippedPrice currencyUnitLabel { ...label }
    productVariant { ...baseProductVariant }
    order {
      id orderNumber
      customer { id name }
      images { ...attachmentSimple }
      ...orderStanding
    }
  }
`);

/** The money records of an order. */
export const orderFinanceFragment = graphql(`
  fragment orderFinance on Order {
    id orderNumber depositReason purchaseDepositReason expectedDepositAmount purchaseDepositsAmount
    currencyUnitLabel { ...label }
    customer { id name }
    manualReceivables { ...orderReceivable }
    purchaseDeposits { ...depositCard }
    deposits { ...depositCard }
    receivables { ...orderReceivable }
  }
`);
