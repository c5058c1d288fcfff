/*
 * Asks for the details of a single line before the batch screen plans it. The form starts from the
 * figures the line already has, turned into text, and yields a CompletedItem, which the batch
 * screen shows on its card and turns back into numbers when sending.
 */
import { gramWeightUnits, widthUnits } from '@/Data/enumQueries';
import { gramWeightUnitSetting, widthUnitSetting } from '@/Data/settingQueries';
import { props } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { measureUnit } from '@/Forms/fields/measureUnit';
import { notNegative } from '@/Forms/fields/notNegative';
import { lineScreen } from '@/Forms/productLine/lineScreen';
import type { OpenLine } from '@/Forms/productLine/useLinesToComplete';
import { unitOption } from '@/Forms/recordOptions';
import { getSettingDefaultValue, typeToLabel } from '@/Utilities/labels';
import { numberText } from '@/Utilities/numbers';
import type { ItemToPlan } from './itemsToPlan';

/**
 * Figures stay text, as typed. Only the quantity is required; the rest may be missing and is then
 * sent without a value.
 */
export type CompletedItem = {
  quantity: string;
  batchCount?: string;
  meterWeight?: string;
  width?: string;
  widthUnit?: Choice;
  gramWeight?: string;
  gramWeightUnit?: Choice;
};

export type ItemToComplete = OpenLine<ItemToPlan, CompletedItem>;

const itemFields = defineForm<CompletedItem>()({
  composeGpl: [
    widthUnits,
    gramWeightUnits,
    widthUnitSetting,
    gramWeightUnitSetting,
    props<{ unit: string }>(),
  ],
  defaults: {
    // Both units have a default from the settings, while start below names a unit only where the
    // line has one.
    widthUnit: ({ widthUnitSetting: { setting } }) => getSettingDefaultValue(setting?.val),
    gramWeightUnit: ({ gramWeightUnitSetting: { setting } }) => getSettingDefaultValue(setting?.val),
  },
  layout: [['quantity', 'batchCount', 'meterWeight', 'width', 'widthUnit', 'gramWeight', 'gramWeightUnit']],
  fields: [
    {
      name: 'quantity',
      label: '需求数量',
      required: true,
      type: 'number',
      // The unit differs from line to line, so it comes in through the host and not from the
      // definition.
      unit: ({ getProps }) => getProps('unit'),
      rules: [notNegative('需求数量')],
    },
    { name: 'batchCount', label: '匹数', type: 'digits' },
    { name: 'meterWeight', label: '克重要求', type: 'number', unit: 'g', rules: [notNegative('克重要求')] },
    { name: 'width', label: '门幅', type: 'number', maxLength: 10, rules: [notNegative('门幅')] },
    measureUnit('widthUnit', '门幅单位'),
    { name: 'gramWeight', label: '克重', type: 'number', maxLength: 10, rules: [notNegative('克重')] },
    measureUnit('gramWeightUnit', '克重单位'),
  ],
});

/** How much of one line is to be made, and how it has to turn out. */
export const BatchCreateProductionFromOrderProductEdit = lineScreen<CompletedItem, ItemToComplete>()({
  title: '批量创建生产计划-产品详情',
  fields: itemFields,
  // The unit is shown beside the quantity but is no field, so the amount is always entered in the
  // unit of the line.
  host: ({ goods }) => ({ unit: typeToLabel(goods.quantityUnitLabel) }),
  // Every figure can be changed before it is planned. For an offer the quantity here is already
  // converted into the unit of the variant.
  start: ({ goods }) => ({
    quantity: numberText(goods.quantity),
    batchCount: numberText(goods.batchCount),
    meterWeight: numberText(goods.meterWeight),
    width: numberText(goods.width),
    widthUnit: goods.widthUnitLabel ? unitOption(goods.widthUnitLabel) : undefined,
    gramWeight: numberText(goods.gramWeight),
    gramWeightUnit: goods.gramWeightUnitLabel ? unitOption(goods.gramWeightUnitLabel) : undefined,
  }),
});
