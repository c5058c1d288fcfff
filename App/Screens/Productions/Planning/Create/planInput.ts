/*
 * Builds the create request for one line of a plan's draft: planInput joins what holds for the
 * whole plan with the measures of that line. Whether the plan is complete decides on the
 * technology, on the measures sent and on which recipe groups go out. For a complete plan the
 * technology comes first, because the line's fibre total sets the share by which group weights are
 * scaled. headInput asserts that production type and flow type are chosen, so the head has to be
 * filled in before a request is built.
 */
import type {
  ColorTag,
  CreateProductionInput,
  GramWeightUnit,
  MoreOrLessMark,
  ProductionFlowType,
  ProductionStatus,
  QuantityUnit,
  WidthUnit,
} from '@/Data/generated/graphql';
import { pictureUploads } from '@/Forms/fields/pictures';
import { labelsIn, valuesIn } from '@/Forms/recordOptions';
import { formatDate } from '@/Utilities/dates';
import {
  decimals,
  floatNumberToFixed,
  floatNumberToFixedInSubmit,
  type Numeric,
  wholeNumber,
} from '@/Utilities/numbers';
import { goesOut, type PlanHead, type PlanPapers } from './planFields';
import {
  type CompleteGroup,
  followSteps,
  groupsOf,
  isCompleteGroup,
  type PlainRecipe,
  type PlanLine,
  type PlanValue,
  type RecipeGroup,
  takenBy,
} from './planValue';
import { totalWeight } from './recipeFields';

const decimal = (value: Numeric) => floatNumberToFixedInSubmit(value);

/** What every request for new plans says of their head. */
export const headInput = (head: PlanHead) => ({
  productionTypeId: head.productionTypeId!.value,
  procedureTypeIds: valuesIn(head.procedureTypeId),
  flowType: head.productionFlowType!.value as ProductionFlowType,
  // The draft of a plan that is made at home now may still hold a factory.
  factoryId: goesOut(head.productionFlowType) ? head.factoryId?.value : undefined,
  producerIds: valuesIn(head.producerIds),
  dueAt: formatDate(head.dueAt) || undefined,
  colorTag: (head.colorTag?.value ?? undefined) as ColorTag | undefined,
});

/**
 * The status may be unset and then goes out as undefined, unlike the types that headInput asserts.
 */
export const papersInput = ({ status, note, images }: PlanPapers) => ({
  status: status?.value as ProductionStatus | undefined,
  note,
  images: pictureUploads(images),
});

/**
 * The weight isn't stored with a plain recipe but worked out here from the typed texts: 12.5 per
 * bin in 4 bins gives 50, in the unit that goes along.
 */
const plainRecipe = ({ unit, ...recipe }: PlainRecipe) => ({
  material: recipe.material,
  materialTypeName: recipe.materialTypeName,
  quantityUnit: unit?.value as QuantityUnit | undefined,
  percentage: decimal(recipe.percentage),
  warehouseCount: decimal(recipe.warehouseCount),
  weightPerWarehouse: decimal(recipe.weightPerWarehouse),
  weight: totalWeight(recipe),
});

/**
 * The weights of the draft are scaled to the line, while percentages, density and topWoolWeight go
 * out as they are, being relative or per metre. patternPercentage holds kilograms, so it is scaled
 * like loss. With a share of 1.5, a group loss of 80 goes out as 120.
 */
const completeGroup = ({ data, ...group }: CompleteGroup, share: number) => {
  // An empty text or the number 0 gives undefined, so no weight is sent for it.
  const ofShare = (weight: Numeric) =>
    weight ? floatNumberToFixed(Number(weight) * share, decimals.recipeWeight) : undefined;
  return {
    name: group.name,
    percentage: decimal(group.percentage),
    loss: ofShare(group.loss),
    topWoolWeight: decimal(group.topWoolWeight),
    recipes: data.map((recipe) => ({
      materialRecordId: recipe.materialTypeName?.value,
      color: recipe.color?.value,
      percentage: decimal(recipe.percentage),
      loss: ofShare(recipe.loss),
      density: decimal(recipe.density),
      patternPercentage: ofShare(recipe.patternPercentage),
    })),
  };
};

/**
 * Plain groups ignore the share: their weights were typed as amounts and don't derive from the
 * fibre.
 */
const groupInput = (group: RecipeGroup, share: number) =>
  isCompleteGroup(group) ? completeGroup(group, share) : { recipes: group.map(plainRecipe) };

/** The fibre was reckoned for one line; each other one makes a plan of its own size. */
function technologyInput(values: PlanValue, line: PlanLine, isFirst: boolean) {
  // If fibreFor names a line that isn't in the draft any more, no line counts as the reckoned one.
  const isReckoned = values.fibreFor ? values.fibreFor === line.id : isFirst;
  // Keeps the draft's total for the reckoned line, and also where the amount per metre is empty or
  // zero, since there is nothing to multiply. Otherwise an amount of 0.4 on a line of 500 metres
  // gives 200.
  const total = (each: Numeric, reckoned: Numeric) =>
    isReckoned || !Number(each) ? decimal(reckoned) : takenBy(each, line);
  return {
    cardingTech: {
      mixedWool: decimal(values.mixedWool),
      looseFibreLoss: decimal(values.looseFibreLoss),
      looseFibreQuantity: total(values.looseFibreLoss, values.looseFibreQuantity),
      baseSilkLoss: decimal(values.baseSilkLoss),
      baseSilkQty: total(values.baseSilkLoss, values.baseSilkQty),
    },
    weaveTech: {
      materials: valuesIn(values.materialNames),
      rawClothLength: decimal(values.rawClothLength),
      rawClothWeigthCheck: decimal(values.rawClothWeigthCheck),
      techRequire: values.techRequire,
    },
    finisheTech: {
      techRequire: values.techRequireInFinisheTech,
      followProcedureTypeIds: valuesIn(followSteps(values)),
      starchRateText: values.starchRateText,
    },
  };
}

/** One line of the draft as the plan that it becomes. */
export function planInput(
  values: PlanValue,
  line: PlanLine,
  { isComplete, isFirst }: { isComplete: boolean; isFirst: boolean },
): CreateProductionInput {
  const technology = isComplete ? technologyInput(values, line, isFirst) : undefined;
  const fibre = technology?.cardingTech.looseFibreQuantity;
  // The line's fibre against the draft's: 300 for this line and 200 in the draft give 1.5. It is 1
  // where either is missing or zero, which also keeps the division from being by zero.
  const share = fibre && Number(values.looseFibreQuantity) ? fibre / Number(values.looseFibreQuantity) : 1;
  const { value: allowance, mark } = line.moreOrLessWithMark ?? {};
  // ratedLossRate is typed in per cent and sent as a fraction, 3.5 becoming 0.035, whereas the two
  // check rates go out in per cent. The unit of a measure and the mark of the allowance are sent
  // only together with their number.
  return {
    ...headInput(values),
    ...papersInput(values),
    sn: values.orderNumberType ? undefined : values.orderNumber,
    isRawUsage: !!values.isRawUsage,
    deliveredAt: (isComplete && formatDate(values.deliveredAt)) || undefined,
    factoryAttentions: labelsIn(values.factory_attention),

    orderItemId: line.orderItemId,
    productVariantId: line.id,
    quantity: floatNumberToFixed(line.yard_count),
    quantityUnit: line.unit?.value as QuantityUnit | undefined,
    batchCount: wholeNumber(line.batch_count),
    width: decimal(line.width),
    // The form fills in the company's unit, also where there is nothing to measure.
    widthUnit: line.width ? (line.widthUnit?.value as WidthUnit | undefined) : undefined,
    gramWeight: decimal(line.gramWeight),
    gramWeightUnit: line.gramWeight ? (line.gramWeightUnit?.value as GramWeightUnit | undefined) : undefined,
    ratedLossRate: line.ratedLossRate ? floatNumberToFixed(Number(line.ratedLossRate) / 100, 5) : undefined,
    moreOrLess: decimal(allowance),
    moreOrLessMark: allowance ? (mark?.value as MoreOrLessMark | undefined) : undefined,
    ...(isComplete
      ? {
          meterCheckRate: decimal(line.meterCheckRate),
          meterWeightCheckRate: decimal(line.meterWeightCheckRate),
          grossHeight: decimal(line.grossHeight),
        }
      : { meterWeight: decimal(line.meterWeight) }),
    ...technology,
    recipeGroups: groupsOf(values, isComplete).map(({ group }) => groupInput(group, share)),
  };
}
