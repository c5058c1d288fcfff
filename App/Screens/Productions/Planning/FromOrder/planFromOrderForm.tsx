/*
 * Extends planHeadForm with quantities, a unit and the paper fields. The unit field is the pivot:
 * the label beside each quantity is read from it, and its buttons come from the quantityUnitTypes
 * query brought in by composeGpl. The host can set isSettled, which locks the unit while the
 * quantities stay open to typing.
 */
import { fetchQuantityUnitTypes } from '@/Data/enumQueries';
import { props } from '@/Data/withData';
import { dynamicGPLCompose } from '@/Forms/customFields/dynamicGPLCompose';
import { type Choice, extendForm } from '@/Forms/defineForm';
import { notNegative } from '@/Forms/fields/notNegative';
import { type EnteredQuantity, QuantityField, totalOf } from '@/Forms/fields/QuantityField';
import { enumOptions } from '@/Forms/recordOptions';
import { type PlanHead, type PlanPapers, paperFields, planFields, planHeadForm } from '../Create/planFields';

export type PlanFromOrder = PlanHead &
  PlanPapers & {
    /**
     * The typed text, not a number; the form keeps numeric entries as strings until they are sent.
     */
    quantity?: string;
    unit?: Choice;
    meterWeight?: string;
    /** What the plan before it hands on. */
    prevQuantity?: EnteredQuantity;
    batchCount?: string;
  };

/**
 * Handed over by the screen that shows the form, and read inside the fields through getProps.
 */
type Host = {
  /** How much is to be made is known already, and in which unit. */
  isSettled?: boolean;
};

/** A plan for a line of an order, for all of its lines, or one that goes on with what another has made. */
export const planFromOrderForm = extendForm(planHeadForm)<PlanFromOrder>()({
  composeGpl: [fetchQuantityUnitTypes, ...dynamicGPLCompose, props<Host>()],
  layout: [
    ['productionTypeId', 'procedureTypeId', 'productionFlowType', 'status', 'factoryId', 'producerIds'],
    ['quantity', 'prevQuantity', 'unit', 'batchCount', 'meterWeight', 'dueAt'],
    ['images', 'colorTag', 'note'],
  ],
  fields: [
    { ...planFields.procedureTypeId, label: '默认生产工序', placeholder: '请填写默认生产工序' } as never,
    { ...planFields.colorTag, label: '标签', placeholder: '请填写标签' },
    { name: 'dueAt', label: '交付时间', required: '请填写交付时间', type: 'date' },
    ...Object.values(paperFields),
    {
      name: 'quantity',
      label: '下单数量',
      required: true,
      type: 'number',
      // Read from the form rather than fixed, so the label follows the chosen unit; before a
      // choice there is none.
      unit: ({ form }) => form.getFieldValue('unit')?.label,
      rules: [notNegative('下单数量')],
      countedIn: 'unit',
    },
    {
      name: 'prevQuantity',
      label: '发货数量',
      placeholder: '请填写发货数量',
      required: true,
      countedIn: 'unit',
      rules: [
        {
          // Once rolls are entered, their total decides and the typed figure is ignored. Without
          // rolls the typed text is converted: "0" fails, and so does a text that is no number,
          // since NaN > 0 is false.
          check: ({ typed, rolls }) => (rolls.length ? totalOf(rolls) : Number(typed)) > 0,
          message: '请输入数量且数量大于 0',
        },
      ],
      render: ({ input, form }) => (
        <QuantityField {...input} unit={form.getFieldValue('unit')?.label ?? ''} byRoll="either" />
      ),
    },
    {
      name: 'unit',
      label: '单位',
      required: true,
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('quantityUnitTypes')),
      // 256 metres would become 256 yards.
      isLocked: ({ getProps }) => !!getProps('isSettled'),
    },
    { name: 'batchCount', label: '匹数', type: 'digits' },
    { name: 'meterWeight', label: '克重要求', type: 'number', unit: 'g', rules: [notNegative('克重要求')] },
  ],
});
