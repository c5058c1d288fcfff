/*
 * Defines the forms for recipes and groups, and the arithmetic that they share with the screens
 * and the request. In a complete plan weights flow downwards by partOf: of 200 kg fibre a group of
 * 40 % takes 80, a recipe of 50 % in it 40, and a density of 10 % puts 4 in each bin. Handlers in
 * the forms redo the steps below the field that changed, while weighed and sharing redo them for
 * stored recipes. Plain recipes have no such chain: their weights are typed.
 */
import { fetchQuantityUnitTypes } from '@/Data/enumQueries';
import { props } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { notNegative } from '@/Forms/fields/notNegative';
import { pagedOptions, plainOptions } from '@/Forms/queryOptions';
import { enumOptions } from '@/Forms/recordOptions';
import { fetchAllColors } from '@/Screens/Products/colorQueries';
import { fetchMaterials } from '@/Screens/RawCloths/queries';
import { decimals, floatNumberToFixed, type Numeric } from '@/Utilities/numbers';
import type { CompleteGroup, CompleteRecipe, PlainRecipe } from './planValue';

/** A part of a weight, in per cent. */
export const partOf = (whole: Numeric, percentage: Numeric) =>
  floatNumberToFixed((Number(percentage ?? 0) * Number(whole ?? 0)) / 100, decimals.recipeWeight);

/**
 * Each percentage is rounded before it is added and the sum once more, so that leftovers of binary
 * fractions don't spoil the comparison with exactly 100 in useRecipes. An empty list gives 0.
 */
export const ratioSum = (recipes: readonly { percentage?: string }[]) =>
  floatNumberToFixed(
    recipes.reduce((sum, { percentage }) => sum + floatNumberToFixed(percentage, decimals.rate), 0),
  );

/** What goes into the bins altogether. */
export const totalWeight = ({ weightPerWarehouse, warehouseCount }: PlainRecipe) =>
  floatNumberToFixed(Number(weightPerWarehouse ?? 0) * Number(warehouseCount ?? 0), decimals.recipeWeight);

/** How much goes into each bin, as far as nobody has typed that. */
const perBin = (loss: Numeric, density: Numeric) =>
  Number(loss) && density ? String(partOf(loss, density)) : '';

/** A recipe with its share of the group's loss as that is by now. */
export function weighed(
  { loss: before, ...recipe }: Omit<CompleteRecipe, 'loss'> & { loss?: Numeric },
  groupLoss: Numeric,
) {
  // A missing amount per bin becomes an empty text, which is also what perBin gives when it has
  // nothing to reckon with, so the two compare as equal.
  const { percentage, density, patternPercentage: typed = '' } = recipe;
  const loss = partOf(groupLoss, percentage);
  // An amount counts as typed when it differs from what the former loss would have given. With a
  // former loss of 40 and a density of 10, '4' is a reckoned amount and becomes '5' when the loss
  // rises to 50, while '6' stays. So the loss passed in has to be the one that the amount was
  // reckoned from.
  const isTyped = typed !== perBin(before, density);
  return { ...recipe, loss, patternPercentage: isTyped ? typed : perBin(loss, density) };
}

/** A group with its share of the plan's fibre as that is by now. */
export function sharing(group: CompleteGroup, fibre: Numeric): CompleteGroup {
  const loss = partOf(fibre, group.percentage);
  // Each recipe still carries its former loss here, which weighed needs to tell typed amounts from
  // reckoned ones. New objects are returned, and the given group stays as it was.
  return { ...group, loss, data: group.data.map((recipe) => weighed(recipe, loss)) };
}

/**
 * Preselected, so that the weight per bin shows a unit from the start.
 */
const kilograms: Choice = { value: 'kg', label: '公斤' };

/**
 * Each field is required, since the total is no field of its own: totalWeight works it out from
 * weight and count wherever it is shown or sent.
 */
export const plainRecipeFields = defineForm<PlainRecipe>()({
  composeGpl: [fetchQuantityUnitTypes],
  layout: [['materialTypeName', 'material', 'weightPerWarehouse', 'unit', 'percentage', 'warehouseCount']],
  fields: [
    { name: 'materialTypeName', label: '物料类型', placeholder: '请输入物料类型', required: true },
    { name: 'material', label: '物料名称', placeholder: '请输入物料名称', required: true },
    {
      name: 'weightPerWarehouse',
      label: '每仓重量',
      placeholder: '请输入每仓重量',
      required: true,
      type: 'number',
      unit: ({ form }) => form.getFieldValue('unit')?.label,
      rules: [notNegative('每仓重量')],
    },
    {
      name: 'unit',
      label: '单位',
      required: true,
      initialValue: kilograms,
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('quantityUnitTypes')),
    },
    {
      name: 'percentage',
      label: '配比',
      placeholder: '请输入配比',
      required: true,
      type: 'number',
      unit: '%',
      rules: [notNegative('配比')],
    },
    {
      name: 'warehouseCount',
      label: '仓数',
      placeholder: '请输入仓数',
      required: true,
      type: 'number',
      rules: [notNegative('仓数')],
    },
  ],
});

/** A recipe as its form holds it. */
export type RecipeValues = Omit<CompleteRecipe, 'loss'> & { loss?: string };

/**
 * The form holds loss as a text, whereas a finished recipe holds a number; the CompleteRecipe
 * screen converts both ways. groupLoss has to be passed as a prop, because the weight of a recipe
 * can't be told without it.
 */
export const completeRecipeFields = defineForm<RecipeValues>()({
  composeGpl: [fetchMaterials, fetchAllColors, props<{ groupLoss?: Numeric }>()],
  layout: [['materialTypeName', 'color', 'percentage', 'loss', 'density', 'patternPercentage']],
  fields: [
    {
      name: 'materialTypeName',
      label: '原材料名称及规格',
      required: true,
      type: 'choice',
      options: ({ getProps }) => {
        const { materials } = getProps('materials');
        // The id is what planInput sends as materialRecordId. The variant's id rides along in data
        // for useStockNotice, which can't ask for the stock without it.
        return plainOptions(
          getProps('materials'),
          materials?.map(({ id, name, variantCode, productVariant }) => ({
            value: id,
            label: variantCode || name,
            data: { productVariantId: productVariant?.id },
          })),
        );
      },
    },
    {
      name: 'color',
      label: '颜色',
      type: 'choice',
      // The code is both value and label, and planInput sends it as the color.
      options: ({ getProps }) =>
        pagedOptions(
          getProps('colors'),
          'colors',
          ({ code }) => ({ value: code, label: code }),
          'pyCodeCont',
        ),
    },
    {
      name: 'percentage',
      label: '配比',
      placeholder: '请输入配比',
      required: true,
      type: 'number',
      unit: '%',
      rules: [notNegative('配比')],
      onChange: ({ form, getProps, value }) => {
        // The new percentage is put in by hand, as the form may still hold the former one. The
        // loss in the form is still the old one too, and weighed relies on that.
        const recipe = weighed({ ...form.getFieldsValue(), percentage: value }, getProps('groupLoss'));
        // Both are set together: with a new loss beside an old amount, the next change would take
        // that amount for a typed one.
        form.setFieldsValue({ loss: String(recipe.loss), patternPercentage: recipe.patternPercentage });
      },
    },
    { name: 'loss', label: '总重量', type: 'number', unit: 'kg', isLocked: () => true },
    {
      name: 'density',
      label: '仓数',
      placeholder: '请输入仓数',
      type: 'number',
      unit: '%',
      rules: [notNegative('仓数')],
      // A new density replaces the amount per bin even if that was typed, unlike a new percentage.
      // A loss of 40 with a density of 25 gives '10', and an emptied density clears the amount.
      onChange: ({ form, value }) =>
        form.setFieldsValue({ patternPercentage: perBin(form.getFieldValue('loss'), value) }),
    },
    {
      name: 'patternPercentage',
      label: '每仓数量',
      placeholder: '请输入每仓数量',
      type: 'number',
      unit: 'kg',
      rules: [notNegative('每仓数量')],
    },
  ],
});

/**
 * What the form of a group holds. Its recipes are kept outside the form, in useRecipes.
 */
export type GroupHead = Omit<CompleteGroup, 'data' | 'loss'> & { loss?: string };

export const groupFields = defineForm<GroupHead>()({
  composeGpl: [props<{ fibre?: Numeric }>()],
  layout: [['name', 'percentage', 'loss', 'topWoolWeight']],
  fields: [
    { name: 'name', label: '组名称', placeholder: '请输入组名称' },
    {
      name: 'percentage',
      label: '组配比',
      placeholder: '请输入组配比',
      required: true,
      type: 'number',
      unit: '%',
      rules: [notNegative('组配比')],
      // Updates the group's own loss alone. The recipes aren't part of this form, so
      // CompleteRecipeGroups watches loss and weighs them anew. Without a known fibre the result
      // is '0'.
      onChange: ({ form, getProps, value }) =>
        form.setFieldsValue({ loss: String(partOf(getProps('fibre'), value)) }),
    },
    {
      name: 'loss',
      label: '组耗',
      placeholder: '请输入组耗',
      type: 'number',
      unit: 'kg',
      // Locked because it follows from percentage and fibre; a typed figure would be overwritten
      // at the next change of the percentage.
      isLocked: () => true,
    },
    {
      name: 'topWoolWeight',
      label: '毛条克重',
      placeholder: '请输入毛条克重',
      type: 'number',
      unit: 'g/米',
      rules: [notNegative('毛条克重')],
    },
  ],
});
