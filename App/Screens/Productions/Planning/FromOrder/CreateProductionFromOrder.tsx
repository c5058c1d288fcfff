/*
 * Creates a plan for one line of an order, for all lines of an order at once, or as the
 * continuation of another plan. What the opener passes decides the starting values, the hidden
 * fields and which of two mutations is sent. Custom values are saved after that, since they need
 * the ids of the plans just made. At the end either the callback of the opener takes over or the
 * screen gives way to the list that fits the kind of plan.
 */
import { useMemo } from 'react';
import type { ProductionTypeFragment, QuantityUnit } from '@/Data/generated/graphql';
import { saveOptionalValues } from '@/Data/recordQueries';
import { withData } from '@/Data/withData';
import { getDynamicFormFields } from '@/Forms/customFields/getDynamicFormField';
import { type CustomField, getOptionalValues } from '@/Forms/customFields/values';
import { FormScreen } from '@/Forms/FormScreen';
import type { Step } from '@/Forms/lastTry';
import { stepOption } from '@/Forms/recordOptions';
import { perhapsMade } from '@/Forms/records/madeOrNot';
import { useFieldValue, useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf, replace } from '@/Store/navigation';
import { toDate } from '@/Utilities/dates';
import { floatNumberToFixed, floatNumberToFixedInSubmit, numberText, wholeNumber } from '@/Utilities/numbers';
import { isRepair } from '@/Utilities/productionSteps';
import { updateProduction } from '../../queries';
import { correctPlan } from '../Create/correctPlan';
import { goesOut, typeOption, valuesOfType } from '../Create/planFields';
import { headInput, papersInput } from '../Create/planInput';
import { asksToPlanMore, unplanned } from '../plannedOfOrder';
import { createProduction, createProductionsFromOrderAuto } from '../queries';
import { type PlanFromOrder, planFromOrderForm } from './planFromOrderForm';

/**
 * The type and factory fill in the form, where they can be seen. The two variants appear in no
 * field and go straight into the input.
 */
type Preset = {
  productionType?: ProductionTypeFragment | null;
  factory?: { id: string; name: string } | null;
  inputProductVariant?: { id: string } | null;
  outputProductVariant?: { id: string } | null;
};

export type PlanToCreate = {
  /** The new plan goes on with what another one has made. */
  isFromProduction?: boolean;
  /** Takes the new plan and the route of this screen, in place of the way to the list. */
  callback?: (id: string, routeKey: string) => unknown;
  /**
   * If orderId is set, the whole order is planned and the id of a single line is not used.
   */
  data?: {
    /** All lines of that order. */
    orderId?: string;
    /** One line of an order. */
    id?: string;
    quantity?: number;
    /** How much of the line is planned already. */
    productionQuantity?: number;
    /** How much the new plan is to make, where that is settled. */
    currentProductionQuantity?: number;
    parentId?: string;
    productionPreset?: Preset;
    /**
     * The name may come under either key; start takes name first, then factoryName, then an empty
     * label.
     */
    factory?: { id: string; name?: string; factoryName?: string } | null;
    unit?: string;
    /**
     * The value that is sent and compared, while unit is only its label.
     */
    unitValue?: string;
    dueAt?: string | null;
  };
};

/**
 * One shared array, so that the memo of the custom fields is not thrown away on each render while
 * no type is chosen.
 */
const none: readonly CustomField[] = [];
/**
 * Preselected when the plan continues another one or comes with a preset.
 */
const outside = { value: 'outer', label: '外发' };

/** What the opener has settled. */
function start({ isFromProduction, data = {} }: PlanToCreate): Partial<PlanFromOrder> {
  const {
    productionPreset: preset,
    unit,
    unitValue,
    dueAt,
    quantity = 0,
    productionQuantity: planned = 0,
  } = data;
  const type = preset?.productionType ?? undefined;
  // A factory in the preset goes before the one given beside it.
  const factory = preset?.factory ?? data.factory;
  // Each part is spread in only when it is known, so the form gets no empty choices. The
  // procedures have to come after valuesOfType to win over a value of the same name. The quantity
  // starts with what is left: 500 ordered and 200 planned give 300, while 600 planned give no
  // figure instead of -100. A missing due date becomes today.
  return {
    ...(type && {
      productionTypeId: typeOption(type),
      ...valuesOfType(type),
      procedureTypeId: type.procedureTypes.map(stepOption),
    }),
    ...(factory && {
      factoryId: {
        value: factory.id,
        label: factory.name ?? ('factoryName' in factory ? factory.factoryName : '') ?? '',
      },
    }),
    ...((isFromProduction || preset) && { productionFlowType: outside }),
    // A name alone would look chosen, and go out as nothing.
    ...(unitValue && { unit: { value: unitValue, label: unit ?? '' } }),
    ...(!isFromProduction && {
      quantity: numberText(Math.max(0, quantity - planned) || undefined),
      dueAt: toDate(dueAt) ?? new Date(),
    }),
  };
}

/** What the form asks for in one case only. */
function hiddenIn({ isFromProduction, data = {} }: PlanToCreate) {
  // For a whole order no single amount or unit could fit all lines, and makeAll adds none of these
  // to its input. Otherwise exactly one of quantity and prevQuantity is hidden.
  if (data.orderId) return ['quantity', 'prevQuantity', 'batchCount', 'unit'];
  return isFromProduction ? ['quantity'] : ['prevQuantity'];
}

export const CreateProductionFromOrder = withData(
  [createProduction, createProductionsFromOrderAuto, saveOptionalValues, updateProduction],
  function CreateProductionFromOrder({ route, ...change }) {
    const opened = paramsOf<'CreateProductionFromOrder'>(route);
    const { callback, data = {} } = opened;
    const { productionPreset: preset, currentProductionQuantity: settled } = data;
    const form = useForm<PlanFromOrder>(start(opened));
    const columns = useFieldValue(form, 'productionTypeId')?.data?.optionalColumns ?? none;
    const ownFields = useMemo(() => getDynamicFormFields(columns), [columns]);
    // Worked out once when the screen opens, since the case it depends on is settled by the
    // opener.
    const hidden = useMemo(() => hiddenIn(opened), []);

    const makeOne = async (values: PlanFromOrder, step: Step) => {
      // The amount taken from the step before is either one typed figure or a list of rolls. If
      // there are rolls, only their single amounts are sent and the typed figure is left out.
      const { typed, rolls = [] } = values.prevQuantity ?? {};
      // With a preset, the line of the order is named as the one the output is for, under a
      // different key. A settled quantity goes before whatever the form holds; if it is missing or
      // 0, the typed one counts, and an empty field sends undefined.
      const input = {
        ...headInput(values),
        ...papersInput(values),
        ...(preset ? { outputOrderItemId: data.id } : { orderItemId: data.id }),
        inputProductVariantId: preset?.inputProductVariant?.id,
        productVariantId: preset?.outputProductVariant?.id,
        parentId: data.parentId,
        quantity: settled || (values.quantity ? floatNumberToFixed(values.quantity) : undefined),
        quantityUnit: values.unit?.value as QuantityUnit | undefined,
        batchCount: wholeNumber(values.batchCount),
        meterWeight: floatNumberToFixedInSubmit(values.meterWeight),
        ...(rolls.length
          ? { prevDetailQuantities: rolls.map((roll) => floatNumberToFixed(roll)) }
          : { prevQuantity: floatNumberToFixedInSubmit(typed) }),
        recipeGroups: [],
      };
      // The last argument deals with a plan that an earlier try has already made: correctPlan gets
      // the input of that time and the present one, so a change made in between reaches the
      // existing plan without a second one being created.
      const answer = await step('生产计划', change.createProduction, { input }, async (made, before) => {
        const { id } = made.createProduction.production!;
        await correctPlan('生产计划', id, before.input, input, change.updateProduction);
        return made;
      });
      // Wrapped in an array so that send can treat one plan and many alike.
      return [answer.createProduction.production!];
    };

    // Sends the order and the shared head only; amounts are left to the lines themselves.
    const makeAll = async (values: PlanFromOrder, step: Step) => {
      const input = {
        ...headInput(values),
        ...papersInput(values),
        orderId: data.orderId!,
        meterWeight: floatNumberToFixedInSubmit(values.meterWeight),
        recipeGroups: [],
      };
      const answer = await step('生产计划', change.createProductionsFromOrderAuto, { input });
      return answer.createProductionsFromOrderAuto.productions;
    };

    const sending = useSubmit({
      form,
      takes: ({ quantity: value, unit: typedIn, productionFlowType: flow }) => {
        // Without an ordered quantity there is no limit to pass, and what is mended was made before.
        if (preset || data.orderId || !data.quantity || isRepair({ flowType: flow?.value })) return [];
        // 500 ordered and 200 planned leave 300. The figure is in the unit of the line, and is not
        // held at zero here, so it turns negative where too much is planned already.
        const left = data.quantity - (data.productionQuantity ?? 0);
        const unit = { value: data.unitValue ?? '', label: data.unit ?? '' };
        // A settled amount is counted in the unit of the line, a typed one in the unit picked
        // beside it. Both units go along so that the two sides can be compared.
        const by = [settled ? { value: settled, unit } : { value, unit: typedIn }];
        return [{ id: 'line', name: unplanned, left, by, unit }];
      },
      asks: asksToPlanMore,
      // The order is fixed: plans first, then their custom values one after another, each awaited.
      // Without custom values the loop has nothing to run over. The outcome also carries whether
      // the work goes out, which leave needs to pick the list.
      send: async (values, step) => {
        const plans = await (data.orderId ? makeAll : makeOne)(values, step);
        const items = getOptionalValues(columns, values as Record<string, unknown>);
        for (const { id } of items.length ? plans : [])
          await change.saveOptionalValues({
            variables: { input: { valueableId: id, valueableType: 'Production', items } },
          });
        return { plans, isOut: goesOut(values.productionFlowType) };
      },
      doubt: perhapsMade('生产计划', '重复生产', '生产列表'),
      success: '创建生产计划成功',
      // A callback gets the first plan only, and no list is opened then. If no plan came back, the
      // way leads to the list even with a callback.
      leave: ({ plans: [plan], isOut }) => {
        if (callback && plan) return void callback(plan.id, route.key);
        if (isOut) replace(route.key, 'Productions');
        else replace(route.key, 'SelfProductions', { defaultFilterValue: { flowType: 'self' } });
      },
    });
    // The quantity counts as settled only together with its unit; an amount without unitValue
    // leaves isSettled false.
    return (
      <FormScreen
        title="创建生产计划"
        fields={planFromOrderForm}
        host={{ fields: ownFields, hidden, isSettled: !!settled && !!data.unitValue }}
        {...sending}
      />
    );
  },
);
