import type { ProductVariantFragment } from '@/Data/generated/graphql';
import type { Choice } from '@/Forms/defineForm';
import type { PickedVariant } from '@/Forms/productLine/fields/ProductVariantPicker';
import { kept } from '@/Forms/productLine/lines';
import type { ChosenVariant, LineValues, VariantOption } from '@/Forms/productLine/ProductLine';
import { patternText, unitOption } from '@/Forms/recordOptions';
import { flowDraft } from '@/Forms/wizard/flowDraft';
import { rateOf } from '@/Utilities/clothRate';
import type { Label } from '@/Utilities/labels';
import { decimals, floatNumberToFixed, type Numeric, numberText } from '@/Utilities/numbers';
import { moreOrLessMark } from '@/Utilities/optionConstants';
import type { PlanHead, PlanPapers, StepChoice } from './planFields';

/** How a plush cloth is made. Numbers are texts, as they were typed. */
export type Technology = {
  mixedWool?: string;
  looseFibreLoss?: string;
  looseFibreQuantity?: string;
  baseSilkLoss?: string;
  baseSilkQty?: string;
  /** The line for which these totals were reckoned. */
  fibreFor?: string;
  materialNames?: readonly Choice[];
  rawClothLength?: string;
  rawClothWeigthCheck?: string;
  techRequire?: string;
  starchRateText?: string;
  techRequireInFinisheTech?: string;
  followTech?: readonly StepChoice[];
};

export type PlainRecipe = {
  materialTypeName?: string;
  material?: string;
  weightPerWarehouse?: string;
  unit?: Choice;
  percentage?: string;
  warehouseCount?: string;
};

export type CompleteRecipe = {
  materialTypeName?: Choice;
  color?: Choice;
  percentage?: string;
  /** In kg. */
  loss?: number;
  /** In per cent of it. */
  density?: string;
  patternPercentage?: string;
};

export type CompleteGroup = {
  name?: string;
  percentage?: string;
  loss?: number;
  topWoolWeight?: string;
  data: readonly CompleteRecipe[];
};

/** A plain group is nothing but its recipes. */
export type RecipeGroup = readonly PlainRecipe[] | CompleteGroup;

export type PlanValue = PlanHead &
  PlanPapers &
  Technology & {
    orderNumberType?: boolean;
    orderNumber?: string;
    isRawUsage?: boolean;
    deliveredAt?: Date;
    factory_attention?: readonly Choice[];
    recipeGroups?: readonly RecipeGroup[];
  };

export const isCompleteGroup = (group: RecipeGroup): group is CompleteGroup => 'data' in group;

/** The groups with their places: those of the other way to write them stay in the draft, and out of sight. */
export const groupsOf = ({ recipeGroups }: PlanValue, isComplete: boolean) =>
  (recipeGroups ?? []).flatMap((group, place) =>
    isCompleteGroup(group) === isComplete ? { group, place } : [],
  );

export type PlanLineValues = Pick<
  LineValues,
  'unit' | 'moreOrLessWithMark' | 'width' | 'widthUnit' | 'gramWeight' | 'gramWeightUnit'
> & {
  productVariant?: PickedVariant;
  yard_count?: string;
  batch_count?: string;
  /** In per cent, as the two rates below. */
  ratedLossRate?: string;
  meterWeight?: string;
  meterWeightCheckRate?: string;
  meterCheckRate?: string;
  grossHeight?: string;
};

export type PlanLine = Omit<PlanLineValues, 'productVariant'> & {
  /** The id of the variant. */
  id: string;
  /** The line of an order that it serves. */
  orderItemId?: string;
  productVariant: VariantOption;
  product?: { value: string; label: string };
};

export const planDraft = flowDraft<PlanValue, PlanLine>('productionFormDraft');

/** The steps of finishing, as far as the plan still has them: its type may have changed since. */
export const followSteps = ({ followTech = [], procedureTypeId = [] }: PlanValue) =>
  followTech.filter(({ value }) => procedureTypeId.some((step) => step.value === value));

type Measured = 'yard_count' | 'unit' | 'width' | 'widthUnit' | 'gramWeight' | 'gramWeightUnit';

/**
 * What a cloth takes per metre is taken for its metres: of one that is weighed, width and gram weight tell them. Where nothing
 * does, its own count stands for them.
 */
export const takenBy = (each: Numeric, line: Pick<PlanLine, Measured>) => {
  const rate = rateOf('meter', line.unit?.value ?? 'meter', {
    width: Number(line.width),
    widthUnit: line.widthUnit?.value,
    gramWeight: Number(line.gramWeight),
    gramWeightUnit: line.gramWeightUnit?.value,
  });
  const metres = floatNumberToFixed(floatNumberToFixed(line.yard_count, 5) * (rate ?? 1));
  return floatNumberToFixed(Number(each ?? 0) * metres, decimals.recipeWeight);
};

/** The line that serves this one of an order. */
export const servingLine = (lines: readonly PlanLine[], orderItemId: string | undefined) =>
  lines.find((line) => !!orderItemId && line.orderItemId === orderItemId);

const chosenIn = ({ productVariant }: PlanLineValues) =>
  [productVariant?.data ?? []].flat() as ChosenVariant[];

/** One line for each variant that is chosen. The line of an order is served also with another colour than it names. */
export const linesOf = (values: PlanLineValues, before: readonly PlanLine[]): PlanLine[] =>
  chosenIn(values).map((variant, index) => {
    const { value, label } = values.productVariant?.upData ?? {};
    return {
      ...values,
      id: variant.value,
      orderItemId: before[index]?.orderItemId,
      productVariant: kept(variant),
      ...(value && label && { product: { value, label } }),
    };
  });

export const valuesOf = ({ productVariant: data, product, ...values }: PlanLine): PlanLineValues => ({
  ...values,
  productVariant: { value: data.value, data, upData: product },
});

export const isUntouched = ({ productVariant, yard_count, batch_count }: PlanLineValues) =>
  !productVariant?.upData && !productVariant?.value && !yard_count && !batch_count;

/** A line of an order, as whoever wants it made hands it over. */
export type ItemToProduce = {
  orderItemId: string;
  productVariant: ProductVariantFragment;
  /** Absent where nobody knows how much is to be made. */
  quantity?: number | null;
  receivedQuantity?: number | null;
  batchCount?: number | null;
  receivedBatchCount?: number | null;
  unit?: { value: string; label: string };
  ratedLossRate?: Numeric;
  moreOrLess?: number | null;
  moreOrLessMark?: string | null;
  width?: number | null;
  widthUnitLabel?: (Label & { name: string }) | null;
  gramWeight?: number | null;
  gramWeightUnitLabel?: (Label & { name: string }) | null;
};

export function lineOfItem(item: ItemToProduce): PlanLine {
  const { productVariant: variant, widthUnitLabel, gramWeightUnitLabel } = item;
  const { id, product, availableImages } = variant;
  const option = {
    value: id,
    label: patternText(variant),
    data: variant,
    images: availableImages.map(({ url }) => url),
  };
  const mark = moreOrLessMark.find(({ value }) => value === item.moreOrLessMark) ?? moreOrLessMark[0];
  return {
    id,
    orderItemId: item.orderItemId,
    productVariant: kept(option as ChosenVariant),
    ...(product && { product: { value: product.id, label: product.name } }),
    yard_count: numberText(item.receivedQuantity || item.quantity),
    batch_count: numberText(item.receivedBatchCount || item.batchCount),
    unit: item.unit,
    ratedLossRate: numberText(item.ratedLossRate),
    ...(item.moreOrLess && { moreOrLessWithMark: { value: String(item.moreOrLess), mark } }),
    width: numberText(item.width),
    widthUnit: widthUnitLabel ? unitOption(widthUnitLabel) : undefined,
    gramWeight: numberText(item.gramWeight),
    gramWeightUnit: gramWeightUnitLabel ? unitOption(gramWeightUnitLabel) : undefined,
  };
}
