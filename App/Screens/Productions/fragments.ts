import { graphql } from '@/Data/graphql';

// How operations of all areas select production plans.

/** A card of a production plan. */
export const productionCardFragment = graphql(`
  fragment productionCard on Production {
    id sn status flowType urgent overdue colorTag dueAt note batchCount quantity compressionRate
    remainQuantity shippedQuantity shippedBatchCount factoryName customerName
    statusLabel { ...label }
    quantityUnitLabel { ...label }
    creator { id name }
    factory { id name }
    producers { id name }
    productionType { id name }
    currentProcedure {
      id
      assignees { id name }
      procedureType { id name }
      factory { id name }
    }
    productVariant { ...productVariant color { id code } factoryPattern { id color } }
    factoryPatternColor { id code }
    order { id orderNumber urgent }
    outputOrderItem { id productVariant { id productionPresets { id } } }
    currentProductionPreset { id }
  }
`);

/** How much of a plan was planned, and what of it was taken, with that of its cards: see `leftOf`. */
export const planTakenFragment = graphql(`
  fragment planTaken on Production {
    id sn status flowType quantity batchCount compressionRate shippedQuantity shippedBatchCount rawClothsUsagesQuantityCount
  }
`);

/** A part of a plan that has a card of its own. */
export const productionPartFragment = graphql(`
  fragment productionPart on Production {
    id sn status flowType urgent factoryName note createdAt quantity batchCount remainQuantity
    statusLabel { ...label }
    quantityUnitLabel { ...label }
    creator { id name }
    factory { id name }
    currentProcedure { id procedureType { id name } }
    productVariant { ...productVariant color { id code } factoryPattern { id color } }
    factoryPatternColor { id code }
    ...productionSpread
    ...planTaken
  }
`);

/** A change of what was ordered. */
export const orderedQuantityFragment = graphql(`
  fragment orderedQuantity on OrderItemQuantityChange {
    dataChangeAttributes { column previousValue currentValue createdAt }
  }
`);

/** How a plan spreads over its way: the parts of its bar. */
export const productionSpreadFragment = graphql(`
  fragment productionSpread on Production {
    remainderQuantity producingQuantity usagesAmount shippedQuantity inStockQuantity lossQuantity
    remainderBatchCount producingBatchCount usagesBatchCount shippedBatchCount inStockBatchCount lossBatchCount
  }
`);

/** A step of a plan. */
export const procedureFragment = graphql(`
  fragment procedure on Procedure {
    id status producedQuantity producedBatchCount completedAt @guess expectCompletedAt productionRequirement procedureProblem
    procedureType { id name next { id name } }
    completer { id name }
    trace { id longitude latitude }
    assignees { id name }
    factory { id name }
    dyeVatProgresses { ...dyeVatProgress }
    comments { id }
  }
`);

/** What was recorded of a step. */
export const dyeVatProgressFragment = graphql(`
  fragment dyeVatProgress on DyeVatProgress {
    id dyeVatNumber isOthers inputQuantity inputBatchCount producedQuantity producedBatchCount operatedAt note createdAt
    operator { id name }
    creator { id name }
    images { ...attachmentSimple }
  }
`);

/** How a plush is blended, woven and finished. */
export const productionTechFragment = graphql(`
  fragment productionTech on Production {
    cardingTech { mixedWool looseFibreLoss looseFibreQuantity baseSilkLoss baseSilkQty }
    weaveTech { materials { id name } rawClothLength rawClothWeigthCheck techRequire }
    finisheTech { techRequire starchRateText followProcedureTypes { id name } }
    recipeGroups { ...recipeGroup }
  }
`);

export const recipeGroupFragment = graphql(`
  fragment recipeGroup on RecipeGroup {
    name percentage loss topWoolWeight
    recipes {
      id material percentage loss density patternPercentage weight warehouseCount weightPerWarehouse
      materialRecord { id name color }
    }
  }
`);

/** A type of production, as forms choose it: who works it, in which steps, and what they have to fill in. */
export const productionTypeFragment = graphql(`
  fragment productionType on ProductionType {
    id name plush plushMode checkAllProcedureTypes
    category { id name batchCategory variantCategory }
    producers { id name }
    procedureTypes { id name factory { id name } }
    optionalColumns { ...optionalColumn }
  }
`);

/** A way that goods go, as the next plan for them takes it over. */
export const planPresetFragment = graphql(`
  fragment planPreset on ProductionPreset {
    id
    productionType { ...productionType }
    factory { id name }
    inputProductVariant { id }
    outputProductVariant { id }
  }
`);

/** What the plan's own screens show above its lists. */
export const productionFragment = graphql(`
  fragment production on Production {
    ...productionCard
    ...productionSpread
    ...productionTech
    ...planTaken
    prevQuantity remainQuantity yieldRate lossRate
    rawClothsUsagesQuantityCount rawClothsUsagesBatchCount
    createdAt followed @guess rawNum rawNums quantityUnit
    width widthUnit gramWeight gramWeightUnit meterWeight ratedLossRate moreOrLess moreOrLessMark meterCheckRate meterWeightCheckRate grossHeight
    labelLengthQuantity labelWeightQuantity
    flowTypeLabel { ...label }
    colorTagLabel { ...label }
    customer { id name }
    productionType { id category { id variantCategory } }
    productVariant { id unitType }
    order { id orderNumber urgent warehouseAttentions { id name } }
    orderItem {
      id quantity quantityUnit productionQuantity price unshipmentsQuantityWithUnit
      quantityUnitLabel { ...label }
      quantityChanges { ...orderedQuantity }
    }
    outputOrderItem { id order { id } productVariant { id productionPresets { ...planPreset } } }
    parent { id sn }
    scheduledFrom @guess { ...planTaken rawNums subordinates @guess { ...planTaken } }
    refund { id refundableReception { id production { id } } }
    factoryAttentions { id name }
    images { ...attachmentSimple }
    procedures { ...procedure }
    completedProcedures { id status producedQuantity producedBatchCount }
    qualityControlTask { id completedQuantity completedBatchCount }
    optionalInputs { ...optionalInput }
    batchCloths { id }
    creationAuditing { id canApprove }
    subordinates @guess { ...productionPart }
  }
`);
