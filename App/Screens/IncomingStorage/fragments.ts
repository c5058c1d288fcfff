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
    productVariant { id availableImages { ...attachmentSimple } }
    order { id: orderId orderNumber orderType { id name } }
    factory { id name }
    supplier { id name }
    refund { id }
    totalExpectedBatchCount totalExpectedDefectiveBatchCount totalReceivedBatchCount totalReceivedDefectiveBatchCount
    totalLabelQuantities totalBatchCount
    items {
      id dyeVatNumber aliasName
      quantityUnitLabel { ...label }
      expectedQuantity expectedDefectiveQuantity receivedQuantity receivedDefectiveQuantity
      images { ...attachmentSimple }
      factoryPatternColor { id code }
      productVariant { ...productVariant variantCategoryLabel { ...label } material { id name color } }
    }
  }
`);

/** A reception as its own screens show it. */
export const receptionFragment = graphql(`
  fragment reception on Reception {
    ...receptionCard
    qc notes factoryName
    colorTagLabel { ...label }
    tracker { id name }
    warehouse { id name }
    production { id sn status }
    order {
      id: orderId orderNumber
      orderType { id name }
      tags { id name }
      seller { id name }
      items { id shippedQuantity quantityUnitLabel { ...label } productVariant { id } }
    }
    attachments { ...attachmentSimple }
    items { ...receptionItem }
    optionalInputs { ...optionalInput }
    activities { ...activity }
  }
`);

/** A line with all that is typed in, counted and measured for it. */
export const receptionItemFragment = graphql(`
  fragment receptionItem on ReceptionItem {
    id aliasName dyeVatNumber dyeVatCount quantityUnit currencyUnit colorTag
    reception { id arrivedAt }
    productVariant {
      ...productVariant
      draft
      factoryPattern { id variantCode }
      color { id code }
      material { id name color }
      variantCategoryLabel { ...label }
    }
    factoryPatternColor { id code }
    sellers { id name }
    images { ...attachmentSimple }
    quantityUnitLabel { ...label }
    convertUnitLabel { ...label }
    expectedQuantity expectedBatchCount expectedDefectiveQuantity expectedDefectiveBatchCount
    receivedQuantity receivedBatchCount receivedDefectiveQuantity receivedDefectiveBatchCount
    totalBatchCount(excludeParent: true)
    completedBatchCount(excludeParent: true)
    completedQuantity(excludeParent: true)
    labelQuantity(excludeParent: true)
    totalBatchClothsQuantity(excludeParent: true) { id value unit }
    completedQuantityWithLabelUnit(excludeParent: true)
    totalFinancialQuantity batchCountProgress quantityProgress
    receivedExpectedDiff
    completedReceivedDiff(excludeParent: true)
    labelCompletedDiff(excludeParent: true)
    shippedLabelDiff financialLabelDiff
    unifieldLabelUnitLabel { ...label }
    unifieldShippedUnitLabel { ...label }
    unifiedFinancialQuantityUnitLabel { ...label }
    grossWeightIncrement netWeightDecrement
    conversionSourceUnit conversionTargetUnit conversionCoefficient
    conversionSourceUnitLabel { ...label }
    conversionTargetUnitLabel { ...label }
    qualityControlTask { id }
    warehouseStockHistories { id quantity batchCount warehouseStock { id vatNum } }
    colorTagLabel { ...label }
    labelStyles { ...receptionLabelStyle }
    orderItem { id labelStyles { ...receptionLabelStyle } }
  }

  fragment receptionLabelStyle on LabelStyle {
    ...labelStyle
    label: name value: id
  }
`);

/** What is payable for one grade of what came. */
export const financialQuantityFragment = graphql(`
  fragment financialQuantity on FinancialQuantity {
    name mode generalQuantity generalBatchCount generalPrice detailQuantities detailPrice
  }
`);
