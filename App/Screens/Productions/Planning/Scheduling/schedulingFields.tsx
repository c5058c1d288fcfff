import { type Data, props } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { type Specification, SpecificationField } from '@/Forms/fields/SpecificationField';
import type { Form } from '@/Forms/form';
import { pagedOptions } from '@/Forms/queryOptions';
import { namedOption } from '@/Forms/recordOptions';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { findFactoryPatternColor } from '@/Screens/Products/colorQueries';
import { fetchAllRawCloths } from '@/Screens/RawCloths/queries';
import { noop } from '@/Utilities/noop';
import type { ProductionStatus } from '@/Utilities/productionSteps';
import { sameValue } from '@/Utilities/sameValue';

/** The plan that is scheduled, as its page hands it over. */
export type PlanToSchedule = {
  id: string;
  sn?: string;
  status?: ProductionStatus;
  flowType?: string | null;
  compressionRate?: number | null;
  productVariant?: {
    id: string;
    variantCode?: string | null;
    rawCloth?: { id: string; name: string } | null;
    factoryPattern?: { id: string } | null;
  } | null;
  productionType?: { category?: { variantCategory?: string | null } | null } | null;
  factoryPatternColor?: { code?: string | null } | null;
};

export type Scheduling = {
  factoryId: Choice;
  rawCloth?: Choice;
  productName?: Specification;
  /** What the factory calls the pattern. */
  factoryPatternColor?: string;
  dueAt?: Date;
};

type Host = {
  /** Without it, several plans at once. */
  plan?: PlanToSchedule;
  /** The company makes the goods itself. */
  self?: boolean;
};

/** The colourway that the goods have: the variant's own, else the one that is chosen here. */
export const patternOf = (plan: PlanToSchedule | undefined, chosen: Specification | undefined) =>
  plan?.productVariant?.factoryPattern?.id ?? (chosen?.kind === 'pattern' ? chosen.value : undefined);

const lacks = (plan: PlanToSchedule | undefined, part: 'rawCloth' | 'variantCode') =>
  !!plan?.productVariant && !plan.productVariant[part];

type Codes = Data<[typeof findFactoryPatternColor]>['factoryPatternColor'];

/**
 * Fills in what the chosen factory calls the pattern. The code of another factory or pattern goes at once; only the answer for
 * those that are chosen by then may fill the field, and never over what was typed.
 */
function lookUpCode(form: Form<Scheduling>, plan: PlanToSchedule | undefined, codes: Codes, changed: object) {
  const chosen = () => ({
    factoryId: form.getFieldValue('factoryId')?.value,
    factoryPatternId: patternOf(plan, form.getFieldValue('productName')),
  });
  const asked = { ...chosen(), ...changed };
  form.setFieldsValue({ factoryPatternColor: undefined });
  if (!asked.factoryId || !asked.factoryPatternId) return;
  const take = (code: string | null | undefined) => {
    if (code && sameValue(chosen(), asked) && !form.getFieldValue('factoryPatternColor')) {
      form.setFieldsValue({ factoryPatternColor: code });
    }
  };
  // Without an answer the user names it.
  codes.ask(asked).then(({ factoryPatternColor }) => take(factoryPatternColor?.code), noop);
}

/** Which of the goods' open points have to be settled at once. */
const define = (needed: { code: boolean; goods: boolean }) =>
  defineForm<Scheduling>()({
    composeGpl: [findFactoryPatternColor, fetchAllRawCloths, props<Host>()],
    fields: [
      {
        name: 'factoryId',
        label: '工厂',
        required: true,
        type: 'person',
        of: factoriesGrouped,
        showIf: ({ getProps }) => !getProps('self'),
        onChange: ({ form, getProps, value }) =>
          lookUpCode(form, getProps('plan'), getProps('factoryPatternColor'), { factoryId: value?.value }),
      },
      {
        name: 'rawCloth',
        label: '坯布',
        required: needed.goods,
        type: 'choice',
        options: ({ getProps }) => pagedOptions(getProps('rawCloths'), 'rawCloths', namedOption, 'nameCont'),
        showIf: ({ getProps }) => lacks(getProps('plan'), 'rawCloth'),
      },
      {
        name: 'productName',
        label: '产品规格',
        placeholder: '请选择产品规格',
        required: needed.goods,
        showIf: ({ getProps }) => lacks(getProps('plan'), 'variantCode'),
        onChange: ({ form, getProps, value }) =>
          lookUpCode(form, getProps('plan'), getProps('factoryPatternColor'), {
            factoryPatternId: patternOf(getProps('plan'), value),
          }),
        render: ({ input }) => <SpecificationField {...input} />,
      },
      {
        name: 'factoryPatternColor',
        label: '工厂花号',
        required: needed.code,
        showIf: ({ form, getProps }) =>
          !getProps('self') && patternOf(getProps('plan'), form.getFieldValue('productName')),
      },
      { name: 'dueAt', label: '交付时间', type: 'date' },
    ],
  });

/** Whom the goods go to, what of them is still open, and until when. */
export const schedulingFields = define({ code: true, goods: false });

/** Of goods that are only half done a factory needn't name the pattern yet. */
export const roughSchedulingFields = define({ code: false, goods: false });

/** A card tells whoever works by it all of the goods. */
export const cardSchedulingFields = define({ code: true, goods: true });
