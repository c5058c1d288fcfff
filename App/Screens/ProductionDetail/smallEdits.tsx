/*
 * Two small edit screens for a plan, one for its quantity and roll count, the other for the
 * factory's points of attention. Both take the plan's id and a refetch from the route, fill a
 * form, and hand useSubmit a send function that calls the same updateProduction mutation with just
 * that screen's fields. They differ in where the form starts: the quantities come from a freshly
 * fetched plan, the attentions from what the route passed along, so the second screen loads
 * nothing itself.
 */
import type { ProductionQuery } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { notNegative } from '@/Forms/fields/notNegative';
import { useEditForm, useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { updateProduction } from '@/Screens/Productions/queries';
import { paramsOf } from '@/Store/navigation';
import type { Refetch } from '@/Store/routes';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, numberText } from '@/Utilities/numbers';
import { fetchProduction } from './queries';

export type QuantityToEdit = Refetch & {
  production: { id: string; quantity?: number; batchCount?: number; quantityUnitLabel?: Label | null };
};

type Quantity = { quantity: string; batchCount: string };

const quantityFields = defineForm<Quantity>()({
  composeGpl: [props<{ unit?: string }>()],
  fields: [
    {
      name: 'quantity',
      label: '生产数量',
      required: true,
      type: 'number',
      // The unit is not a form value: it reaches the field as a prop of the rendered Fields
      // element, which composeGpl declares.
      unit: ({ getProps }) => getProps('unit'),
      rules: [notNegative('生产数量')],
    },
    { name: 'batchCount', label: '生产匹数', required: true, type: 'digits', unit: '匹' },
  ],
});

/**
 * Both fields are typed as text, so they pass through the number conversion here on their way to
 * the mutation.
 */
const quantityInput = ({ quantity, batchCount }: Partial<Quantity>) => ({
  quantity: floatNumberToFixed(quantity),
  batchCount: floatNumberToFixed(batchCount),
});

/** How much a plan is to make. */
export const UpdateProductionQuantity = withData(
  [fetchProduction, updateProduction],
  function UpdateProductionQuantity({ production: query, updateProduction, route }) {
    const { production: plan, refetch } = paramsOf<'UpdateProductionQuantity'>(route);
    // A stored 0 is turned into undefined before numberText, so a plan with quantity 0 and
    // batchCount 5 hands on 5 for the rolls and no number for the quantity.
    const form = useEditForm<Quantity, ProductionQuery>(
      query,
      ({ production }) =>
        production && {
          quantity: numberText(production.quantity || undefined),
          batchCount: numberText(production.batchCount || undefined),
        },
    );
    const { submit, submitting } = useSubmit({
      form,
      send: (values) => {
        // The id is the one from the route, so sending does not depend on the fetched record.
        const input = { id: plan.id, ...form.changes(values, quantityInput) };
        return updateProduction({ variables: { input } });
      },
      success: '编辑成功',
      refetch,
      leave: route.key,
      doubt: false,
    });
    const Fields = createFormElement(form, quantityFields);
    return (
      <FormScreen
        title="编辑生产数量"
        action="提交"
        onAction={submit}
        busy={submitting}
        busyTitle="更新中..."
        form={form}
        query={query}
      >
        <Fields unit={typeToLabel(plan.quantityUnitLabel)} />
      </FormScreen>
    );
  },
);

export type AttentionsToEdit = Refetch & { id: string; factoryAttentions: readonly { name: string }[] };

const attentionFields = defineForm<{ factory_attention?: Choice[] }>()({
  fields: [
    {
      name: 'factory_attention',
      label: '工厂注意事项',
      placeholder: '请列出工厂需要注意的事项',
      type: 'tags',
      of: 'factory_attention',
    },
  ],
});

/** What a factory has to mind with a plan. */
export const UpdateProductionAttentions = withData(
  [updateProduction],
  function UpdateProductionAttentions({ updateProduction, route }) {
    const { id, factoryAttentions, refetch } = paramsOf<'UpdateProductionAttentions'>(route);
    // A name serves as both value and label, since the route brings nothing else to tell the
    // attentions apart.
    const form = useForm<{ factory_attention?: Choice[] }>({
      factory_attention: factoryAttentions.map(({ name }) => ({ value: name, label: name })),
    });
    const { submit, submitting } = useSubmit({
      form,
      // Only the labels are sent, as one complete list. With no choice in the form the default
      // makes it an empty list, not a missing field.
      send: ({ factory_attention: chosen = [] }) =>
        updateProduction({
          variables: { input: { id, factoryAttentions: chosen.map(({ label }) => label) } },
        }),
      success: '更新成功',
      refetch,
      leave: route.key,
      doubt: false,
    });
    const Fields = createFormElement(form, attentionFields);
    return (
      <FormScreen
        title="更新生产注意事项"
        action="提交"
        onAction={submit}
        busy={submitting}
        busyTitle="更新中..."
      >
        <Fields />
      </FormScreen>
    );
  },
);
