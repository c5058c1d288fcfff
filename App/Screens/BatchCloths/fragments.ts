import { graphql } from '@/Data/graphql';

// How operations of all areas select rolls.

/** A roll in a list. */
export const baseBatchClothFragment = graphql(`
  fragment baseBatchCloth on BatchCloth {
    id code colorTag createdAt sample variantCategory
    dyeVat { id value vatCount }
    qcStatus qcStatusLabel { ...label }
    stockStatusLabel { ...label }
    allocStatus
    unifieldLabelValue unifieldLabelUnitLabel { ...label }
    children { id }
    dividedToCount
    productVariant { id }
    order { id orderType { id name } }
    stockPosition { id stockFullName warehouse { id name } }
    stockFullName
  }
`);

/** A roll on a line of a spot-order shipment. */
export const batchClothForSpotOrderShipmentFragment = graphql(`
  fragment batchCloth on BatchCloth {
    id code allocatedAt stockStatus
    dyeVat { id value vatCount }
    unifieldLabelValue unifieldLabelUnitLabel { ...label }
  }
`);

/** How much of it there is, as its label tells it in one unit or in two. */
export const labelledBatchClothFragment = graphql(`
  fragment labelledBatchCloth on BatchCloth {
    id unifieldLabelValue unifieldLabelUnitLabel { ...label }
    secondaryLabelValue secondaryLabelUnitLabel { ...label }
  }
`);

/** A roll on the screen that picks it, or puts it back. */
export const pickedBatchClothFragment = graphql(`
  fragment pickedBatchCloth on BatchCloth {
    ...baseBatchCloth
    status packageNumber
    package { id }
    dyeVat { vatNum }
    secondaryLabelValue secondaryLabelUnitLabel { ...label }
  }
`);

/** A roll that was just picked, with the line that holds it and how many rolls that has now. */
export const movedBatchClothFragment = graphql(`
  fragment movedBatchCloth on BatchCloth {
    id code actualValue
    unifieldLabelValue unifieldLabelUnitLabel { ...label }
    secondaryLabelValue secondaryLabelUnitLabel { ...label }
    package { id }
    productVariant { id }
    shipmentItem { id batchCount }
    transferShipmentItem { id batchCount }
    rawClothsShipmentItem { id batchCount: shippedCount }
  }
`);

/** What is left of a roll, or the piece that was split off. */
export const dividedBatchClothFragment = graphql(`
  fragment dividedBatchCloth on BatchCloth {
    id code unifieldLabelValue unifieldDeductValue allocStatus status
    unifieldLabelUnitLabel { ...label }
    productVariant { id availableImages { ...attachmentSimple } }
    possiableLabelStyles { id }
  }
`);

/** A roll on its own page. */
export const fullBatchClothFragment = graphql(`
  fragment fullBatchCloth on BatchCloth {
    ...baseBatchCloth
    status note machineCode packageNumber
    package { id }
    productVariant { ...productVariant }
    order { orderNumber sellers { id name } }
    dyeVat { vatNum }
    creator { id name }
    employees { id name }
    unitType
    secondaryLabelValue secondaryLabelUnitLabel { ...label }
    unifieldActualValue unifieldDeductValue
    width widthUnitLabel { ...label }
    gramWeight gramWeightUnitLabel { ...label }
    qcLevel { id name }
    defects {
      id name location start finish deductQuantity
      tracker { id name }
      images { ...attachmentSimple }
    }
    defectsMeta { totalCount totalDeductPoints totalFps qcLevel }
    hold { __typename }
    shipmentItem { id shipment { id status } }
    rawClothsShipmentItem { id shipment { id status } }
    parent @guess { id code }
    children { ...baseBatchCloth packageNumber }
    colorTagLabel { ...label }
    labelLengthUnitLabel { ...label }
    labelWeightUnitLabel { ...label }
    dividedTo { id code unifieldLabelValue unifieldLabelUnitLabel { ...label } divider { id name } createdAt }
    activities { ...activity }
    possiableLabelStyles { id }
    creationAuditing { id canApprove }
    delAuditing { id canApprove }
  }
`);

/** A raw roll with the stock of its cloth, at factories and in the warehouses. */
export const rawBatchClothCardFragment = graphql(`
  fragment rawBatchClothCard on BatchCloth {
    id code
    productVariant {
      id
      rawCloth { id name images { ...attachmentSimple } }
      rawClothsStocksQuantity rawClothsStocksBatchCount
      quantityInWarehouseStock batchCountInWarehouseStock
      quantityUnitLabel { ...label }
    }
  }
`);

/** A roll that was cut off another one as a sample. */
export const sampleCutFragment = graphql(`
  fragment sampleCut on BatchCloth {
    id code unifieldLabelValue createdAt
    unifieldLabelUnitLabel { ...label }
    divider { id name }
  }
`);

/** An inspected roll on its card in the daily report. */
export const reportedBatchClothFragment = graphql(`
  fragment reportedBatchCloth on BatchCloth {
    id code createdAt machineCode totalDefects fpsPoints
    creator { id name }
    qcStatusLabel { ...label }
    qcLevel { id name }
    dyeVat { id value }
    order { id orderNumber sellers { id name } }
    productVariant { id name title variantCode variantTypeLabel { ...label } availableImages { ...attachmentSimple } }
    labelLengthValue labelLengthUnitLabel { ...label }
    labelWeightValue labelWeightUnitLabel { ...label }
    actualLengthValue actualLengthUnitLabel { ...label }
    actualWeightValue actualWeightUnitLabel { ...label }
    width widthUnitLabel { ...label }
    gramWeight gramWeightUnitLabel { ...label }
  }
`);

/** A roll on its line in the roll report. */
export const rollInReportFragment = graphql(`
  fragment rollInReport on BatchCloth {
    id createdAt fpsPoints totalDefects note unifieldDeductValue
    dyeVat { id vatCount }
    qcLevel { id name }
    creator { id name }
    order { id orderNumber }
    labelLengthValue labelLengthUnitLabel { ...label }
    labelWeightValue labelWeightUnitLabel { ...label }
    actualLengthValue actualLengthUnitLabel { ...label }
    actualWeightValue actualWeightUnitLabel { ...label }
    unifieldLabelUnitLabel { ...label }
    width widthUnitLabel { ...label }
    gramWeight gramWeightUnitLabel { ...label }
    receptionItem { id production { id completedProcedures { completer { id name } } } }
    possibleOrderItem { id quantity quantityUnitLabel { ...label } gramWeight gramWeightUnitLabel { ...label } }
  }
`);
