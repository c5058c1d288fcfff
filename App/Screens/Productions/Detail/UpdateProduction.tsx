/*
 * Edits a plan in one step, or in two where it has optional inputs. The first screen turns the
 * plan just read into form values, compares what was typed with what was stored, and keeps the
 * difference as mutation input. Without optional inputs it saves that difference itself; otherwise
 * it hands it on unsaved in the route params, together with its own key. The second screen saves
 * the optional values, then that difference, and closes both routes. Until the second one is
 * finished, nothing of the first has been stored.
 */
import { OrderedMultiSelectField } from '@/Components/Pickers/OrderedMultiSelectField';
import type { PlanToEditQuery, UpdateProductionInput } from '@/Data/generated/graphql';
import { saveOptionalValues } from '@/Data/recordQueries';
import { props, withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { customFieldsForm } from '@/Forms/customFields/customFieldsForm';
import { getDynamicEditFields } from '@/Forms/customFields/getDynamicFormField';
import { getDynamicColumnValue, getOptionalValues } from '@/Forms/customFields/values';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { factoryAttention } from '@/Forms/fields/attentions';
import { colorTagField } from '@/Forms/fields/colorTagField';
import { notNegative } from '@/Forms/fields/notNegative';
import { labelsIn, namedOption, stepOption, valuesIn } from '@/Forms/recordOptions';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { leave, navigate, paramsOf } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixedInSubmit, numberText, wholeNumber } from '@/Utilities/numbers';
import { isOwnMake } from '@/Utilities/productionSteps';
import { updateProduction } from '../queries';
import { usePlansNow } from '../usePlansNow';
import { fetchPlanToEdit } from './queries';
import { useResizing } from './useResizing';

/** Lists don't bring all that is edited: the plan is read anew. */
export type PlanToEdit = { production: { id: string } };

type Plan = NonNullable<PlanToEditQuery['production']>;

type Values = {
  factoryId?: Choice;
  procedureTypeIds?: readonly Choice[];
  quantity?: string;
  batchCount?: string;
  meterWeight?: string;
  colorTag?: { value: string | null; label: string } | null;
  factoryAttentions?: Choice[];
  dueAt?: Date;
};

/**
 * The fields get the plan as a prop, since labels, units and visibility depend on it. A date is
 * proposed only where the plan has none: with a stored dueAt the default comes out as false.
 */
const planFields = defineForm<Values>()({
  composeGpl: [props<{ plan: Plan }>()],
  defaults: { dueAt: ({ plan }) => !plan.dueAt && new Date() },
  layout: [
    [
      'factoryId',
      'procedureTypeIds',
      'quantity',
      'batchCount',
      'meterWeight',
      'colorTag',
      'factoryAttentions',
    ],
    ['dueAt'],
  ],
  fields: [
    {
      name: 'factoryId',
      label: '工厂',
      type: 'person',
      of: factoriesGrouped,
      // A plan of the company's own make has no outside factory to choose, so the field is left
      // out.
      showIf: ({ getProps }) => !isOwnMake(getProps('plan')),
    },
    {
      name: 'procedureTypeIds',
      label: '生产工序',
      placeholder: '请填写生产工序',
      // The choices come from the plan's production type. A plan without one gets an empty list
      // rather than an error.
      render: ({ input, getProps }) => (
        <OrderedMultiSelectField
          {...input}
          search
          optionsData={getProps('plan').productionType?.procedureTypes.map(stepOption) ?? []}
        />
      ),
      // Once work has begun, its steps are settled. Whoever has just chosen others is told so when he saves.
      showIf: ({ getProps, form }) =>
        getProps('plan').status === 'pending' ||
        `${valuesIn(form.getFieldValue('procedureTypeIds'))}` !==
          `${valuesIn(form.stored('procedureTypeIds'))}`,
    },
    {
      name: 'quantity',
      label: '生产数量',
      type: 'number',
      unit: ({ getProps }) => typeToLabel(getProps('plan').quantityUnitLabel),
      rules: [notNegative('生产数量')],
    },
    { name: 'batchCount', label: '匹数', type: 'digits', unit: '匹' },
    { name: 'meterWeight', label: '克重要求', type: 'number', unit: 'g', rules: [notNegative('克重要求')] },
    colorTagField,
    { name: 'factoryAttentions', ...factoryAttention },
    { name: 'dueAt', label: '交付时间', type: 'date' },
  ],
});

/**
 * Numbers become text because the fields edit text. A missing plan is passed through as undefined,
 * so this can run before the query has brought one.
 */
const valuesOf = ({ production: plan }: Partial<PlanToEditQuery>) =>
  plan && {
    factoryId: plan.factory && namedOption(plan.factory),
    procedureTypeIds: plan.procedures.map(({ procedureType }) => stepOption(procedureType)),
    quantity: numberText(plan.quantity),
    batchCount: numberText(plan.batchCount),
    meterWeight: numberText(plan.meterWeight),
    colorTag: plan.colorTag && { value: plan.colorTag, label: typeToLabel(plan.colorTagLabel) },
    factoryAttentions: plan.factoryAttentions.map(namedOption),
    dueAt: plan.dueAt ? new Date(plan.dueAt) : undefined,
  };

/**
 * Used for comparing as well as for sending. An emptied weight, colour or date becomes null,
 * because undefined would drop out of the JSON and leave the old value standing. Steps go by their
 * ids, but notes for the factory by their labels.
 */
const inputOf = (values: Partial<Values>): Omit<UpdateProductionInput, 'id'> => ({
  factoryId: values.factoryId?.value,
  procedureTypeIds: valuesIn(values.procedureTypeIds),
  quantity: floatNumberToFixedInSubmit(values.quantity),
  batchCount: wholeNumber(values.batchCount),
  meterWeight: floatNumberToFixedInSubmit(values.meterWeight) ?? null,
  colorTag: (values.colorTag?.value ?? null) as UpdateProductionInput['colorTag'],
  factoryAttentions: labelsIn(values.factoryAttentions),
  dueAt: values.dueAt ? formatDate(values.dueAt) : null,
});

/** A plan of which all of this is gone would say nothing any more. */
const saysSomething = (values: Values) =>
  !!(
    values.factoryId ||
    Number(values.quantity) ||
    values.dueAt ||
    wholeNumber(values.batchCount) ||
    values.colorTag?.value
  );

/** Changes what was agreed about a plan. Where the company has fields of its own, these follow, and all is saved together. */
export const UpdateProduction = withData(
  [fetchPlanToEdit, updateProduction],
  function UpdateProduction({ production: query, updateProduction, route }) {
    const { production } = paramsOf<'UpdateProduction'>(route);
    const plan = query.production;
    const form = useEditForm<Values, PlanToEditQuery>(query, valuesOf);
    // Decides between the two ways through this screen: its button, its message, whether it saves,
    // and where it leads.
    const hasMore = !!plan?.optionalInputs.length;
    const resizing = useResizing();
    const { staysBehind } = usePlansNow();
    const sending = useSubmit({
      form,
      // Steps may be missing where none were stored, but a plan that had some can't lose them all.
      // An undefined list passes; only an empty one is refused.
      check(values) {
        if (form.stored('procedureTypeIds')?.length && values.procedureTypeIds?.length === 0)
          return { at: 'procedureTypeIds', message: '请填写生产工序' };
        return saysSomething(values) || '请至少填写一个修改项';
      },
      // The two are asked one after the other and their results joined into one list. An untouched
      // factory is passed as undefined, so that a mere change of quantity isn't taken for a move.
      takes: async ({ quantity, factoryId }) => [
        ...(await resizing(production.id, form.stored('quantity'), quantity)),
        ...(await staysBehind([production], form.isTyped('factoryId') ? factoryId : undefined)),
      ],
      // What is returned here reaches leave below. With a second step to come nothing is sent, and
      // without any change no request is made either.
      send: async (values) => {
        const changes = form.changes(values, inputOf);
        if (!hasMore && Object.keys(changes).length)
          await updateProduction({ variables: { input: { id: production.id, ...changes } } });
        return changes;
      },
      success: hasMore ? undefined : '更新成功',
      // This screen stays open under the next one, which needs its key to close it later.
      leave: (changes) => {
        if (hasMore) navigate('UpdateProductionDynamic', { production, changes, below: route.key });
        else leave(route.key);
      },
    });
    const Fields = createFormElement(form, planFields);
    return (
      <FormScreen title="修改生产计划" action={hasMore ? '下一步' : '保存'} query={query} {...sending}>
        {plan && <Fields plan={plan} />}
      </FormScreen>
    );
  },
);

/**
 * The changes are already in the form the mutation takes, so the second step adds just the id.
 */
export type OwnFieldsToEdit = PlanToEdit & {
  /** What was changed in the step before. */
  changes: Partial<UpdateProductionInput>;
  /** The step before, which closes with this one. */
  below: string;
};

type OwnValues = Record<string, unknown>;

export const UpdateProductionDynamic = withData(
  [fetchPlanToEdit, saveOptionalValues, updateProduction],
  function UpdateProductionDynamic({ production: query, saveOptionalValues, updateProduction, route }) {
    const { production, changes, below } = paramsOf<'UpdateProductionDynamic'>(route);
    const saved = query.production?.optionalInputs;
    const columns = (saved ?? []).map(({ column }) => column);
    // Each optional column is a form value under its own name, which is what the filter in send
    // relies on.
    const form = useEditForm<OwnValues, PlanToEditQuery>(
      query,
      ({ production: plan }) => plan && getDynamicColumnValue(plan.optionalInputs),
    );
    const sending = useSubmit({
      form,
      send: async (values) => {
        // Attachments that nobody has touched stay as they are.
        const changed = Object.keys(form.changes(values, (all) => all));
        // Values are taken only from columns whose names are among the changes. If just one of
        // three fields was edited, one item is sent and the other two keep what they have.
        const items = getOptionalValues(
          columns.filter(({ name }) => changed.includes(name)),
          values,
        );
        const { id } = production;
        // The optional values go first. If saving them fails, the await throws and the changes of
        // the first step aren't sent, so both are still at hand for another try.
        if (items.length) {
          const input = { valueableId: id, valueableType: 'Production', items };
          await saveOptionalValues({ variables: { input } });
        }
        if (Object.keys(changes).length) await updateProduction({ variables: { input: { id, ...changes } } });
      },
      success: '更新成功',
      // The upper screen closes first, then the one it was opened from. Both go by key, so it
      // doesn't matter what else has been opened since.
      leave: () => {
        leave(route.key);
        leave(below);
      },
    });
    return (
      <FormScreen
        title="编辑自定义字段"
        action="完成"
        fields={customFieldsForm}
        host={{ fields: getDynamicEditFields(columns, saved ?? []) }}
        query={query}
        {...sending}
      />
    );
  },
);
