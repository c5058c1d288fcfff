/*
 * Declares the fields for the head and the papers of a production plan, and joins the head fields
 * into a form with defaults. The chosen type carries its whole record in `data`, and most of the
 * rest is derived from there: producers, preset steps, and through the first step the factory and
 * the flow. The same derivation, `valuesOfType`, serves the defaults and a change of type.
 * Choosing steps or giving a step another factory writes back into the form, so the form's copy of
 * the type, not the loaded list, is what the step picker reads.
 */
import { IconButton } from '@/Components/IconButton';
import { OrderedMultiSelectField } from '@/Components/Pickers/OrderedMultiSelectField';
import { SelectField } from '@/Components/Pickers/SelectField';
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { fetchProductionFlowType } from '@/Data/enumQueries';
import type { ProductionTypeFragment } from '@/Data/generated/graphql';
import { type Data, props } from '@/Data/withData';
import { type Choice, defineForm, type FieldOf } from '@/Forms/defineForm';
import { colorTagField } from '@/Forms/fields/colorTagField';
import type { Form } from '@/Forms/form';
import { pagedOptions } from '@/Forms/queryOptions';
import { enumOptions, namedOption, stepOption } from '@/Forms/recordOptions';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { opens } from '@/Store/navigation';
import { productionStatus } from '@/Utilities/optionConstants';
import { fetchProductionTypes } from '../queries';

type Step = ProductionTypeFragment['procedureTypes'][number];
type TypeChoice = Choice<ProductionTypeFragment>;
export type StepChoice = Choice<Step>;

/** The head of a new production plan, however it is made. */
export type PlanHead = {
  productionTypeId?: TypeChoice;
  /**
   * The order counts: the first step decides the factory and the flow.
   */
  procedureTypeId?: readonly StepChoice[];
  productionFlowType?: Choice;
  factoryId?: Choice | null;
  producerIds?: readonly Choice[];
  dueAt?: Date;
  colorTag?: { value: string | null; label: string } | null;
};

export type PlanPapers = {
  status?: (typeof productionStatus)[number];
  images?: readonly PictureEntry[];
  note?: string;
};

/**
 * Props of the opener. They are merged with the query results, so the defaults can read them
 * beside the loaded types.
 */
type Host = {
  /** "samples" or "goods". */
  batchCategory?: string;
  /** What the plans of the list have in common to which the new one comes. */
  listed?: { productionCategoryId?: string; flowType?: string };
};

/**
 * Tells whether a factory has to be named: true for 'outer' and 'repair', false for other flows
 * and for none chosen yet. The factory field is shown by it.
 */
export const goesOut = (flow: Choice | undefined) => flow?.value === 'outer' || flow?.value === 'repair';

/**
 * Written out because `valuesOfSteps` has no loaded options at hand. Its value must stay one that
 * `goesOut` accepts, or a factory would be filled in while its field is hidden.
 */
const outside: Choice = { value: 'outer', label: '外发' };

/**
 * Keeps the whole record in `data`, since steps, producers and category are later read from the
 * choice itself.
 */
export const typeOption = (type: ProductionTypeFragment): TypeChoice => ({
  ...namedOption(type),
  data: type,
});

/** Steps name the factory to which the goods go first. */
function valuesOfSteps(steps: readonly StepChoice[] | undefined): Partial<PlanHead> {
  const factory = steps?.[0]?.data?.factory;
  // Without a factory the result is empty rather than undefined keys, so spreading it leaves the
  // flow and factory of the form as they are.
  return factory ? { productionFlowType: outside, factoryId: namedOption(factory) } : {};
}

/**
 * Steps are preset only if the type asks for all of them and has some. Otherwise the user is left
 * to pick.
 */
const stepsOfType = (type: ProductionTypeFragment | undefined) =>
  type?.checkAllProcedureTypes && type.procedureTypes.length > 0
    ? type.procedureTypes.map(stepOption)
    : undefined;

/**
 * What follows from a type of production: who looks after it, its steps, and where it goes. The factory that came with the
 * steps of another type, `before`, goes with them: a printer doesn't dye.
 */
export function valuesOfType(
  type: ProductionTypeFragment | undefined,
  before: Partial<PlanHead> = {},
): Partial<PlanHead> {
  const procedureTypeId = stepsOfType(type);
  // The factory that the old steps would have brought, worked out anew from them, to tell it from
  // one picked by hand.
  const { factoryId: former } = valuesOfSteps(before.procedureTypeId);
  // The order of the spreads matters: the old factory is dropped first, then the new steps may set
  // theirs. Say the old first step brought factory 7 and the form still has 7: it is emptied, or
  // becomes 9 if the new first step names 9. Had the user picked 8, no key is added for it and 8
  // stays unless the new steps bring a factory.
  return {
    producerIds: type?.producers.map(namedOption),
    procedureTypeId,
    ...(former && former.value === before.factoryId?.value && { factoryId: undefined }),
    ...valuesOfSteps(procedureTypeId),
  };
}

const composeGpl = [fetchProductionTypes, fetchProductionFlowType, props<Host>()] as const;
type Known = Data<typeof composeGpl>;

/** By then the types are known: what follows from one fills in with it. */
const ofType =
  <K extends keyof PlanHead>(name: K) =>
  ({ productionTypes }: Known, form: Form<PlanHead>) =>
    productionTypes.productionTypes
      ? valuesOfType(form.getFieldValue('productionTypeId')?.data)[name]
      : undefined;

/** The fields one by one: each way to a plan has some more, and calls a few otherwise. */
export const planFields = {
  productionTypeId: {
    name: 'productionTypeId',
    label: '生产类型',
    placeholder: '请填写生产类型',
    required: true,
    onChange: ({ form, value }) => {
      // Choosing the same type again must not overwrite steps and producers changed by hand. The
      // comparison, and the former steps handed to `valuesOfType`, need the form to hold the
      // previous choice still.
      if (value?.value !== form.getFieldValue('productionTypeId')?.value)
        form.setFieldsValue(valuesOfType(value?.data, form.getFieldsValue()));
    },
    render: ({ input, getProps }) => (
      <SelectField<TypeChoice>
        {...input}
        {...pagedOptions(getProps('productionTypes'), 'productionTypes', namedOption, 'pyNameCont')}
        extraLabel={
          <IconButton
            name="ios-add-circle-outline"
            size={20}
            label="创建生产类型"
            onPress={opens('CreateProductionType')}
          />
        }
      />
    ),
  },
  procedureTypeId: {
    name: 'procedureTypeId',
    label: '生产工序',
    placeholder: '请填写生产工序',
    required: true,
    // Looks at the first step alone. Moving a step with factory 9 to the front sets the flow to
    // 'outer' and the factory to 9; an emptied list changes neither.
    onChange: ({ form, value }) => form.setFieldsValue(valuesOfSteps(value)),
    render: ({ input, form }) => {
      const type = form.getFieldValue('productionTypeId')?.data;
      /** The type and the chosen steps keep the factory that the step has by now. */
      const keepFactory = (step: Step) => (factory: Choice) => {
        // The picker gives a choice, while a step holds a record, so value and label turn back
        // into id and name.
        const changed = { ...step, factory: { id: factory.value, name: factory.label } };
        const steps = type!.procedureTypes.map((each) => (each.id === step.id ? changed : each));
        const chosen = form
          .getFieldValue('procedureTypeId')
          ?.map((each) => (each.value === step.id ? stepOption(changed) : each));
        // Both copies of the step are written together, or the options and the ticked steps would
        // disagree. The plan's own factory follows only if the changed step comes first and the
        // flow goes out: with A and B chosen, a new factory for B leaves it alone.
        form.setFieldsValue({
          productionTypeId: typeOption({ ...type!, procedureTypes: steps }),
          procedureTypeId: chosen,
          ...(chosen?.[0]?.value === step.id &&
            goesOut(form.getFieldValue('productionFlowType')) && { factoryId: factory }),
        });
      };
      return (
        <OrderedMultiSelectField<StepChoice & { optionLabel?: string; optionClicked?: () => unknown }>
          {...input}
          search
          optionsData={(type?.procedureTypes ?? []).map((step) => ({
            ...stepOption(step),
            optionLabel: '修改工厂',
            optionClicked: opens('UpdateProcedureFactory', () => ({
              procedureType: step,
              updateFactory: keepFactory(step),
            })),
          }))}
          onChange={(steps) =>
            // A step that was ticked before it got its factory comes with it.
            input.onChange(
              steps.map(({ value, label, data }) => {
                // Looks the step up in the type's present copy, which `keepFactory` may have
                // changed. A step the type no longer has keeps its own three keys, and in both
                // cases the option's label and click handler stay out of the form.
                const now = type?.procedureTypes.find(({ id }) => id === value);
                return now ? stepOption(now) : { value, label, data };
              }),
            )
          }
        />
      );
    },
  },
  productionFlowType: {
    name: 'productionFlowType',
    label: '流程类型',
    placeholder: '请填写流程类型',
    required: true,
    type: 'buttons',
    options: ({ getProps }) => enumOptions(getProps('productionFlowType')),
  },
  factoryId: {
    name: 'factoryId',
    label: '工厂',
    showIf: ({ form }) => goesOut(form.getFieldValue('productionFlowType')),
    type: 'person',
    of: factoriesGrouped,
    creator: 'CreateFactory',
  },
  producerIds: { name: 'producerIds', label: '生产负责人', required: true, type: 'people' },
  dueAt: {
    name: 'dueAt',
    label: '生产交期',
    required: '请填写生产交期',
    type: 'date',
  },
  colorTag: colorTagField,
} satisfies { [K in keyof PlanHead]-?: FieldOf<PlanHead, object, Known, K> };

/**
 * `satisfies` with `-?` demands an entry for every key of `PlanPapers`, so a key added to the type
 * without a field fails to compile, while the literal types are kept.
 */
export const paperFields = {
  status: {
    name: 'status',
    label: '状态流转',
    placeholder: '请选择状态流转',
    required: true,
    initialValue: productionStatus[0],
    type: 'buttons',
    options: productionStatus,
  },
  images: { name: 'images', label: '图片', placeholder: '点击上传图片', type: 'pictures' },
  note: { name: 'note', label: '备注', type: 'note' },
} satisfies { [K in keyof PlanPapers]-?: FieldOf<PlanPapers, object, object, K> };

/** What all ways to a plan ask. */
export const planHeadForm = defineForm<PlanHead>()({
  composeGpl,
  defaults: {
    productionTypeId: ({ productionTypes: { productionTypes }, batchCategory = 'goods', listed }) => {
      const types = productionTypes?.nodes;
      // The category of the list comes first, then the batch category, then whatever type is
      // first. A list of category 5 gets a type of category 5 even when a type matching 'samples'
      // stands before it. The check for `category` keeps a type without one from matching a list
      // without one, as undefined would equal undefined.
      const first =
        types?.find(({ category }) => category && category.id === listed?.productionCategoryId) ??
        types?.find(({ category }) => category?.batchCategory === batchCategory) ??
        types?.[0];
      return first && typeOption(first);
    },
    producerIds: ofType('producerIds'),
    procedureTypeId: ofType('procedureTypeId'),
    // The flow of the list wins over the one that the type's first step implies. Without a match
    // the latter is taken, which is 'outer' or nothing.
    productionFlowType: (known, form) =>
      enumOptions(known.productionFlowType)?.find(({ value }) => value === known.listed?.flowType) ??
      ofType('productionFlowType')(known, form),
    factoryId: ofType('factoryId'),
  },
  layout: [
    ['productionTypeId', 'procedureTypeId', 'productionFlowType', 'factoryId', 'producerIds', 'dueAt'],
  ],
  fields: Object.values(planFields),
});
