/*
 * Two small forms, each editing one part of a plan. `fetchProduction` loads the plan,
 * `useEditForm` turns it into form values, and `useSubmit` hands the entered values to `send`,
 * which passes the plan's id and the result of `form.changes` to `updateProduction`. The id for
 * the mutation comes from the route, not from the loaded plan.
 */
import type { ProductionQuery } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { factoryAttention } from '@/Forms/fields/attentions';
import { notNegative } from '@/Forms/fields/notNegative';
import { labelsIn, namedOption } from '@/Forms/recordOptions';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, numberText } from '@/Utilities/numbers';
import { updateProduction } from '../queries';
import { fetchProduction } from './queries';
import { useResizing } from './useResizing';

type Quantity = { quantity: string; batchCount: string };

const quantityFields = defineForm<Quantity>()({
  composeGpl: [props<{ unit?: string }>()],
  fields: [
    {
      name: 'quantity',
      label: '生产数量',
      required: true,
      type: 'number',
      // Read from the `host` given to `FormScreen` below, because the unit belongs to the loaded
      // plan; rolls have a fixed one.
      unit: ({ getProps }) => getProps('unit'),
      rules: [notNegative('生产数量')],
    },
    { name: 'batchCount', label: '生产匹数', required: true, type: 'digits', unit: '匹' },
  ],
});

/**
 * Turns the form's text back into mutation input. Either field may be absent, and
 * `floatNumberToFixed` then gets undefined.
 */
const quantityInput = ({ quantity, batchCount }: Partial<Quantity>) => ({
  quantity: floatNumberToFixed(quantity),
  batchCount: floatNumberToFixed(batchCount),
});

/** How much a plan is to make. */
export const UpdateProductionQuantity = withData(
  [fetchProduction, updateProduction],
  function UpdateProductionQuantity({ production: query, updateProduction, route }) {
    // The route must carry `production` itself: with a bare id `planOf` could still load the plan,
    // but `plan.id` would throw on submitting.
    const { production: plan } = paramsOf<'UpdateProductionQuantity'>(route);
    // A stored 0 reaches `numberText` as undefined, whereas 120 is passed on as it is.
    const form = useEditForm<Quantity, ProductionQuery>(
      query,
      ({ production }) =>
        production && {
          quantity: numberText(production.quantity || undefined),
          batchCount: numberText(production.batchCount || undefined),
        },
    );
    // Called here because a hook can't be called inside the `takes` callback, which runs later.
    const resizing = useResizing();
    const sending = useSubmit({
      form,
      // Compares by quantity alone: it gets the stored and the entered one, but not the roll
      // count.
      takes: ({ quantity }) => resizing(plan.id, form.stored('quantity'), quantity),
      send: (values) => {
        const input = { id: plan.id, ...form.changes(values, quantityInput) };
        return updateProduction({ variables: { input } });
      },
      success: '编辑成功',
    });
    return (
      <FormScreen
        title="编辑生产数量"
        fields={quantityFields}
        host={{ unit: typeToLabel(query.production?.quantityUnitLabel) }}
        busyTitle="更新中..."
        query={query}
        {...sending}
      />
    );
  },
);

/**
 * The form's key differs from the plan's `factoryAttentions`, so the two callbacks below translate
 * between them.
 */
type Attentions = { factory_attention?: Choice[] };

const attentionFields = defineForm<Attentions>()({
  fields: [{ name: 'factory_attention', ...factoryAttention }],
});

/** What a factory has to mind with a plan. */
export const UpdateProductionAttentions = withData(
  [fetchProduction, updateProduction],
  function UpdateProductionAttentions({ production: query, updateProduction, route }) {
    // Here the id has to stand directly in the params, not within a plan.
    const { id } = paramsOf<'UpdateProductionAttentions'>(route);
    const form = useEditForm<Attentions, ProductionQuery>(
      query,
      ({ production: plan }) =>
        plan && {
          factory_attention: plan.factoryAttentions.map(namedOption),
        },
    );
    const sending = useSubmit({
      form,
      send: async (values) => {
        // `labelsIn` undoes what `namedOption` did on loading, turning choices into what the
        // mutation takes.
        const changes = form.changes(values, ({ factory_attention: chosen }) => ({
          factoryAttentions: labelsIn(chosen),
        }));
        // With no changes the mutation is skipped. This path and the one below both resolve to
        // undefined, so `useSubmit` can't tell them apart by the result.
        if (!Object.keys(changes).length) return;
        await updateProduction({ variables: { input: { id, ...changes } } });
      },
      success: '更新成功',
    });
    return (
      <FormScreen
        title="更新生产注意事项"
        fields={attentionFields}
        busyTitle="更新中..."
        query={query}
        {...sending}
      />
    );
  },
);
