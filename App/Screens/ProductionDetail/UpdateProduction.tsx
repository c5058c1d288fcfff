/*
 * Edits a production plan in one or two steps. The first form holds the agreed values; if the plan
 * has optional inputs of the company's own, a second form follows for these. Both read the plan
 * anew by the same query, turn it into form values and send only what differs from them. Each step
 * saves for itself, so leaving the second keeps what the first has changed. The first step hands
 * over its route key, with which the second closes both screens at the end.
 */
import type { PlanToEditQuery, UpdateProductionInput } from '@/Data/generated/graphql';
import { saveOptionalValues } from '@/Data/recordQueries';
import { props, withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { customFieldsForm } from '@/Forms/customFields/customFieldsForm';
import { getDynamicFormFields } from '@/Forms/customFields/getDynamicFormField';
import { getDynamicColumnValue, getOptionalValues } from '@/Forms/customFields/values';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { colorTagField } from '@/Forms/fields/colorTagField';
import { notNegative } from '@/Forms/fields/notNegative';
import { namedOption, valuesIn } from '@/Forms/recordOptions';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { updateProduction } from '@/Screens/Productions/queries';
import { leave, navigate, paramsOf } from '@/Store/navigation';
import type { Refetch } from '@/Store/routes';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, floatNumberToFixedInSubmit, numberText, wholeNumber } from '@/Utilities/numbers';
import { isOwnMake } from '@/Utilities/productionFlow';
import { fetchPlanToEdit } from './queries';

/** Lists don't bring all that is edited: the plan is read anew. */
export type PlanToEdit = Refetch & { production: { id: string } };

/**
 * Numbers are kept as the text in their fields and become numbers only on sending, in inputOf.
 */
type Values = {
  factoryId?: Choice;
  quantity?: string;
  batchCount?: string;
  meterWeight?: string;
  colorTag?: { value: string | null; label: string } | null;
  factoryAttentions?: Choice[];
  dueAt?: Date;
};

/**
 * The names in the layout must match those of the fields. The props declared here are handed over
 * by the screen, and fields read them through getProps.
 */
const planFields = defineForm<Values>()({
  composeGpl: [props<{ own: boolean; unit?: string }>()],
  layout: [
    ['factoryId', 'quantity', 'batchCount', 'meterWeight', 'colorTag', 'factoryAttentions'],
    ['dueAt'],
  ],
  fields: [
    {
      name: 'factoryId',
      label: '工厂',
      type: 'person',
      of: factoriesGrouped,
      // A plan made in the company's own works has no factory to choose. While the plan isn't
      // loaded, own is false.
      showIf: ({ getProps }) => !getProps('own'),
    },
    {
      name: 'quantity',
      label: '生产数量',
      type: 'number',
      // The unit belongs to the plan and can't be fixed in the definition.
      unit: ({ getProps }) => getProps('unit'),
      rules: [notNegative('生产数量')],
    },
    { name: 'batchCount', label: '匹数', type: 'digits', unit: '匹' },
    { name: 'meterWeight', label: '克重要求', type: 'number', unit: 'g', rules: [notNegative('克重要求')] },
    colorTagField,
    { name: 'factoryAttentions', label: '工厂注意事项', type: 'tags', of: 'factory_attention' },
    { name: 'dueAt', label: '交付时间', type: 'date' },
  ],
});

/**
 * Gives undefined as long as there is no plan. An attention is known by its name alone, which
 * therefore serves as both value and label.
 */
const valuesOf = ({ production: plan }: Partial<PlanToEditQuery>) =>
  plan && {
    factoryId: plan.factory && namedOption(plan.factory),
    quantity: numberText(plan.quantity),
    batchCount: numberText(plan.batchCount),
    meterWeight: numberText(plan.meterWeight),
    colorTag: plan.colorTag && { value: plan.colorTag, label: typeToLabel(plan.colorTagLabel) },
    factoryAttentions: plan.factoryAttentions.map(({ name }) => ({ value: name, label: name })),
    dueAt: plan.dueAt ? new Date(plan.dueAt) : undefined,
  };

/**
 * The counterpart of valuesOf. A cleared field must still say something to the server: a cleared
 * weight, colour tag or date goes as null, and a cleared number of rolls as 0.
 */
const inputOf = (values: Partial<Values>): Omit<UpdateProductionInput, 'id'> => ({
  factoryId: values.factoryId?.value,
  quantity: floatNumberToFixed(values.quantity),
  batchCount: wholeNumber(values.batchCount) ?? 0,
  meterWeight: floatNumberToFixedInSubmit(values.meterWeight) ?? null,
  colorTag: (values.colorTag?.value ?? null) as UpdateProductionInput['colorTag'],
  factoryAttentions: valuesIn(values.factoryAttentions),
  dueAt: values.dueAt ? formatDate(values.dueAt) : null,
});

/** Changes what was agreed about a plan, and then what the company's own fields say of it. */
export const UpdateProduction = withData(
  [fetchPlanToEdit, updateProduction],
  function UpdateProduction({ production: query, updateProduction, route }) {
    const { production, refetch } = paramsOf<'UpdateProduction'>(route);
    const plan = query.production;
    // Holds the values as they were loaded, against which changes are told later.
    const form = useEditForm<Values, PlanToEditQuery>(query, valuesOf);
    // Decides three things: the button's text, whether success is reported here, and where leave
    // goes. With a second step the message is left to that step.
    const hasMore = !!plan?.optionalInputs.length;
    const { submit, submitting } = useSubmit({
      form,
      send: async (values) => {
        // If only the weight was changed, only meterWeight goes along with the id. With no changes
        // nothing is sent at all, so a user who only wants the second step causes no update.
        const changes = form.changes(values, inputOf);
        if (!Object.keys(changes).length) return;
        await updateProduction({ variables: { input: { id: production.id, ...changes } } });
      },
      success: hasMore ? undefined : '更新成功',
      refetch,
      // This screen stays open beneath the second step, so going back returns to it. Its key is
      // passed on as below for closing it later.
      leave: () => {
        if (hasMore) navigate('UpdateProductionDynamic', { production, refetch, below: route.key });
        else leave(route.key);
      },
      doubt: false,
    });
    const Fields = createFormElement(form, planFields);
    return (
      <FormScreen
        title="修改生产计划"
        action={hasMore ? '下一步' : '保存'}
        onAction={submit}
        busy={submitting}
        form={form}
        query={query}
      >
        <Fields own={!!plan && isOwnMake(plan)} unit={typeToLabel(plan?.quantityUnitLabel)} />
      </FormScreen>
    );
  },
);

export type OwnFieldsToEdit = PlanToEdit & {
  /** The step before, which closes with this one. */
  below: string;
};

/**
 * The company decides on the columns, so names and kinds of values aren't known to the types.
 */
type OwnValues = Record<string, any>;

export const UpdateProductionDynamic = withData(
  [fetchPlanToEdit, saveOptionalValues],
  function UpdateProductionDynamic({ production: query, saveOptionalValues, route }) {
    const { production, refetch, below } = paramsOf<'UpdateProductionDynamic'>(route);
    const saved = query.production?.optionalInputs;
    // Each optional input brings its column, and from these both the fields and the values to save
    // are made. Before the plan is loaded the list is empty.
    const columns = (saved ?? []).map(({ column }) => column);
    const form = useEditForm<OwnValues, PlanToEditQuery>(
      query,
      ({ production: plan }) => plan && getDynamicColumnValue(plan.optionalInputs),
    );
    const { submit, submitting } = useSubmit({
      form,
      send: (values) => {
        // Attachments that nobody has touched stay as they are.
        const changed = Object.keys(form.changes(values, (all) => all));
        // With columns a and b of which only b was changed, b alone is sent, and a keeps its saved
        // value.
        const items = getOptionalValues(
          columns.filter(({ name }) => changed.includes(name)),
          values,
        );
        // Nothing has changed, so no request is made.
        if (!items.length) return undefined;
        const input = { valueableId: production.id, valueableType: 'Production', items };
        return saveOptionalValues({ variables: { input } });
      },
      success: '更新成功',
      refetch,
      // Closes this screen first and then the step beneath it, so the user lands where the editing
      // began.
      leave: () => {
        leave(route.key);
        leave(below);
      },
      doubt: false,
    });
    // The fields aren't listed in the form's definition as in the first step; they are handed in
    // below, made from the columns.
    const Fields = createFormElement(form, customFieldsForm);
    return (
      <FormScreen
        title="自定义信息"
        action="完成"
        onAction={submit}
        busy={submitting}
        form={form}
        query={query}
      >
        <Fields fields={getDynamicFormFields(columns)} />
      </FormScreen>
    );
  },
);
