/*
 * Builds the three technology steps of a plan, for carding, weaving and finishing, out of one
 * factory that pairs a title with a form definition. Each screen opens its form on the shared plan
 * draft, merges what was entered back into that draft on submit, and then goes on. The carding
 * step also reckons two totals from the first line of the draft, and its loose fibre total is
 * shared out again over the complete recipe groups whenever one of the steps is submitted.
 */
import { OrderedMultiSelectField } from '@/Components/Pickers/OrderedMultiSelectField';
import { SearchSelectField } from '@/Components/Pickers/SearchSelectField';
import { useData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { type Choice, defineForm, type FormDefinition, type Input } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { useTypedChoices } from '@/Forms/fields/TagField';
import type { Form } from '@/Forms/form';
import type { LineScreen } from '@/Forms/productLine/useLineStep';
import { plainOptions } from '@/Forms/queryOptions';
import { namedOption } from '@/Forms/recordOptions';
import { useDraftForm } from '@/Forms/useDraftForm';
import { useSubmit } from '@/Forms/useSubmit';
import { fetchMaterials } from '@/Screens/RawCloths/queries';
import { paramsOf } from '@/Store/navigation';
import type { StepChoice } from './planFields';
import {
  followSteps,
  isCompleteGroup,
  type PlanValue,
  planDraft,
  type Technology,
  takenBy,
} from './planValue';
import { sharing } from './recipeFields';

/** Reckoned for the first product, each time the use per metre changes. */
const totalOf =
  (total: 'looseFibreQuantity' | 'baseSilkQty') =>
  ({ form, value }: { form: Form<Technology>; value?: string }) => {
    // The draft is read at the moment of the change, so the total follows the lines as they stand
    // then and not as they were when the form opened.
    const [first] = planDraft.now().lines;
    // Without a line the total becomes "0" and fibreFor undefined. fibreFor notes which line the
    // total was reckoned for; no field shows it, so the submit below has to fetch it by name.
    form.setFieldsValue({ [total]: String(first ? takenBy(value, first) : 0), fibreFor: first?.id });
  };

/**
 * Locks the two totals, which are written by the onChange of the use per metre beside them.
 */
const always = () => true;

const cardingFields = defineForm<Technology>()({
  layout: [['mixedWool', 'looseFibreLoss', 'looseFibreQuantity', 'baseSilkLoss', 'baseSilkQty']],
  fields: [
    { name: 'mixedWool', label: '混毛', type: 'number', unit: '次' },
    {
      name: 'looseFibreLoss',
      label: '散纤单耗',
      type: 'number',
      unit: 'kg/m',
      onChange: totalOf('looseFibreQuantity'),
    },
    { name: 'looseFibreQuantity', label: '散纤总量', type: 'number', unit: 'kg', isLocked: always },
    {
      name: 'baseSilkLoss',
      label: '底丝单耗',
      type: 'number',
      unit: 'kg/m',
      onChange: totalOf('baseSilkQty'),
    },
    { name: 'baseSilkQty', label: '底丝总量', type: 'number', unit: 'kg', isLocked: always },
  ],
});

/**
 * Names typed in by hand come before the fetched materials among the options. The order of the
 * spreads matters: what useTypedChoices returns has to come after input, or the plain handlers of
 * input would replace it.
 */
function MaterialsField(input: Input<readonly Choice[] | undefined>) {
  const { materials: list } = useData([fetchMaterials], {});
  const { created, ...typed } = useTypedChoices(input.onChange);
  return (
    <SearchSelectField<Choice>
      {...input}
      {...plainOptions(list, list.materials && [...created, ...list.materials.map(namedOption)])}
      {...typed}
      search
    />
  );
}

const weavingFields = defineForm<Technology>()({
  layout: [['materialNames', 'rawClothLength', 'rawClothWeigthCheck', 'techRequire']],
  fields: [
    {
      name: 'materialNames',
      label: '底丝名称及规格',
      placeholder: '请填写底丝名称及规格',
      render: ({ input }) => <MaterialsField {...input} />,
    },
    { name: 'rawClothLength', label: '坯布长度', type: 'number', unit: '米' },
    { name: 'rawClothWeigthCheck', label: '坯布实际重量', type: 'number', unit: 'g/米' },
    { name: 'techRequire', label: '技术要求', type: 'note' },
  ],
});

/**
 * The two picked keys are no fields of this step. They are in the type because the steps on offer,
 * and whether all of them start chosen, are read from them.
 */
const finishingFields = defineForm<Technology & Pick<PlanValue, 'procedureTypeId' | 'productionTypeId'>>()({
  init: ({ form }) => {
    // An earlier choice stays as it is. Only where there is none and the production type asks for
    // all are the procedures taken over: with three procedures and nothing chosen, followTech
    // starts with all three if the flag is set, and empty if not.
    const chosen = followSteps(form.getFieldsValue());
    const all = form.getFieldValue('productionTypeId')?.data?.checkAllProcedureTypes;
    form.setFieldsValue({
      followTech: chosen.length || !all ? chosen : form.getFieldValue('procedureTypeId'),
    });
  },
  layout: [['starchRateText', 'techRequireInFinisheTech', 'followTech']],
  fields: [
    { name: 'starchRateText', label: '浆料配比', type: 'note' },
    { name: 'techRequireInFinisheTech', label: '技术要求', type: 'note' },
    {
      name: 'followTech',
      label: '后整理工艺',
      placeholder: '请填写后整理工艺',
      render: ({ input, form }) => (
        <OrderedMultiSelectField<StepChoice>
          {...input}
          search
          optionsData={form.getFieldValue('procedureTypeId') ?? []}
        />
      ),
    },
  ],
});

const step = (title: string, fields: FormDefinition<any>) =>
  function TechnologyStep({ route, goOn }: LineScreen) {
    // The same screen serves the first pass and a later correction; this flag decides how the
    // draft form is set up and whether the button saves or goes on.
    const isEdit = !!paramsOf<'technology'>(route).goBackAfterSubmit;
    const form = useDraftForm<PlanValue>(planDraft.form(isEdit));
    const { submit } = useSubmit<PlanValue, void>({
      form,
      send: (values) => {
        // The draft lies underneath and the values of this step on top, so what the other steps
        // entered is kept. Incomplete recipe groups pass through unchanged; complete ones are
        // shared anew, since the fibre total may have changed in this very step.
        const all = { ...planDraft.now().values, ...values, fibreFor: form.getFieldValue('fibreFor') };
        planDraft.saveValues({
          ...all,
          recipeGroups: all.recipeGroups?.map((group) =>
            isCompleteGroup(group) ? sharing(group, all.looseFibreQuantity) : group,
          ),
        });
      },
      leave: goOn,
    });
    const Fields = createFormElement(form, fields);
    return (
      <FormScreen inHeader title={title} action={isEdit ? '保存' : '下一步'} submit={submit}>
        <Fields />
      </FormScreen>
    );
  };

export const CardingTech = step('和毛工艺', cardingFields);
export const WeaveTech = step('织造工艺', weavingFields);
export const FinisheTech = step('整理工艺', finishingFields);
