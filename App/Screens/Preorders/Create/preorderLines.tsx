/*
 * Builds the wizard step in which the goods of a preorder are entered. The shared goods-line form
 * is extended with hold days, a required quantity and a required price, and the data named in
 * composeGpl reaches the price field through getProps. The resulting fields and the helpers of
 * goodsLines are then handed to lineStep, with the two last entries set for preorders.
 */
import { currencyUnits } from '@/Data/enumQueries';
import { isForbidden } from '@/Data/permits';
import { fetchCurrencySetting, orderItemPermission } from '@/Data/settingQueries';
import { props } from '@/Data/withData';
import { type Choice, extendForm, type Field } from '@/Forms/defineForm';
import { notNegative } from '@/Forms/fields/notNegative';
import { goodsLineFields } from '@/Forms/goodsLine/goodsLineFields';
import { type GoodsLine, type GoodsValues, goodsLines } from '@/Forms/goodsLine/goodsLines';
import { makerOf } from '@/Forms/goodsLine/makerOf';
import type { FlowDraft } from '@/Forms/wizard/flowDraft';
import { lineStep } from '@/Forms/wizard/lineStep';
import { getCurrencyUnit } from '@/Utilities/labels';
import { holdDaysField } from '../holdDays';

type Terms = { preOrderDay?: string; price?: string };
type LineValues = GoodsValues & Terms;

/** Goods that are kept for a customer who hasn't ordered them. */
export type PreorderLine = GoodsLine & Terms;

const meters: Choice = { value: 'meter', label: '米' };

/**
 * A field named quantity must exist in the shared form: the cast hides a miss, and spreading
 * undefined below would leave a field with a label but no name.
 */
const quantityField = goodsLineFields.fields.find(({ name }) => name === 'quantity') as Field<LineValues>;

const lineFields = extendForm(goodsLineFields)<LineValues>()({
  composeGpl: [
    currencyUnits,
    fetchCurrencySetting,
    orderItemPermission,
    props<{ currency?: Choice | null }>(),
  ],
  defaults: { quantityUnit: () => meters },
  layout: [['productVariant'], ['preOrderDay', 'quantity', 'batchCount', 'price'], ['quantityUnit']],
  fields: [
    { name: 'preOrderDay', ...holdDaysField },
    {
      ...quantityField,
      label: '需求数量',
      placeholder: '请填写需求数量',
      required: true,
      rules: [notNegative('需求数量')],
    } as Field<LineValues>,
    {
      name: 'price',
      label: '单价',
      type: 'number',
      required: true,
      rules: [notNegative('单价')],
      goesWith: ['quantityUnit'],
      unit: ({ form, getProps }) => {
        const main = getProps('currencySetting').mainCurrencyUnit?.val;
        // The label of a chosen currency wins. Without one, the main currency is looked up among
        // the enum values, so a price per kilogram reads 元 / 公斤.
        const currency =
          getProps('currency')?.label ?? getCurrencyUnit(main, getProps('currencyUnits').__type?.enumValues);
        return `${currency} / ${form.getFieldValue('quantityUnit')?.label ?? ''}`;
      },
      isWithheld: ({ getProps }) => isForbidden(getProps('orderItemPermission'), 'view_price'),
    },
  ],
});

/** The step that takes the goods: what is missing among them is made on the way. */
export const preorderLineStep = (draft: FlowDraft<any, PreorderLine>) =>
  lineStep<LineValues, PreorderLine, object>({
    draft,
    fields: lineFields,
    ...goodsLines,
    // Stands after the spread so that it replaces the shared check it calls. A line with nothing
    // but hold days or a price counts as touched, and so does a price of '0', which is a text and
    // therefore truthy.
    isUntouched: (values) => goodsLines.isUntouched(values) && !values.preOrderDay && !values.price,
    creator: ({ variantCategory }, form) => makerOf(variantCategory, form),
  });
