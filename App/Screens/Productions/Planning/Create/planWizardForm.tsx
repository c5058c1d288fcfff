/*
 * Extends the form of a plan's head with its papers and with the fields that only a new plan asks
 * for. What is entered here holds for the whole plan, and planInput repeats it in the request for
 * each line.
 */
import { props } from '@/Data/withData';
import { extendForm } from '@/Forms/defineForm';
import { factoryAttention } from '@/Forms/fields/attentions';
import { isCompletePlush } from '@/Utilities/productionSteps';
import { paperFields, planHeadForm } from './planFields';
import type { PlanValue } from './planValue';

/**
 * Taken from the signature of isCompletePlush, so the prop follows when that changes.
 */
type Host = { plushSetting?: Parameters<typeof isCompletePlush>[1] };

/** The first step of a new plan. */
export const planWizardForm = extendForm(planHeadForm)<PlanValue>()({
  composeGpl: [props<Host>()],
  layout: [
    [
      'productionTypeId',
      'procedureTypeId',
      'status',
      'productionFlowType',
      'factoryId',
      'isRawUsage',
      'producerIds',
      'dueAt',
      'deliveredAt',
      'orderNumberType',
      'orderNumber',
    ],
    ['images', 'colorTag', 'note', 'factory_attention'],
  ],
  fields: [
    ...Object.values(paperFields),
    { name: 'isRawUsage', label: '投料', type: 'switch' },
    {
      name: 'deliveredAt',
      label: '订单交期',
      type: 'date',
      // Depends on the chosen production type, so it can appear or vanish while the form is open.
      showIf: ({ form, getProps }) =>
        isCompletePlush(form.getFieldValue('productionTypeId')?.data, getProps('plushSetting')),
    },
    { name: 'orderNumberType', label: '单号自动生成', type: 'tick' },
    {
      name: 'orderNumber',
      label: '单号手动输入',
      placeholder: '请输入单号',
      required: true,
      // While the tick is set planInput sends no number, even if the draft holds one.
      showIf: ({ form }) => !form.getFieldValue('orderNumberType'),
      rules: [{ pattern: /^[A-Za-z0-9-]+$/, message: '单号只支持英文、数字或 -' }],
    },
    { name: 'factory_attention', ...factoryAttention },
  ],
});
