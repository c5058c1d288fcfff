/*
 * Completes one line of a plan's goods before they go to a factory. `start` turns the plan into
 * proposed values, the fields in `sentLineFields` let them be changed, and the outcome has the
 * shape of `SentPlanLine`. The plan itself reaches the fields through `host`, while the choices of
 * unit come from a query named in `composeGpl`.
 */
import { SuggestedTextField } from '@/Components/Inputs/SuggestedTextField';
import { fetchQuantityUnitTypes } from '@/Data/enumQueries';
import { props } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { notNegative } from '@/Forms/fields/notNegative';
import { lineScreen } from '@/Forms/productLine/lineScreen';
import type { OpenLine } from '@/Forms/productLine/useLinesToComplete';
import { enumOptions, unitOption } from '@/Forms/recordOptions';
import { type Label } from '@/Utilities/labels';
import { numberText } from '@/Utilities/numbers';

/** A production plan, as far as its goods go on to a factory. */
export type PlanToSend = {
  id: string;
  sn?: string | null;
  productVariant: { name: string; availableImages?: readonly { url: string }[] };
  /** What is still there. */
  quantity?: number | null;
  batchCount?: number | null;
  quantityUnitLabel?: (Label & { name: string }) | null;
  rawNum?: string | null;
  /** Numbers that the cloth of the plan had. */
  rawNums?: readonly string[];
};

/** What of its goods goes, and under which number they are to lie there. */
export type SentPlanLine = {
  quantity?: string;
  quantityUnit: Choice;
  batchCount?: string;
  rawNum?: string;
};

export type PlanLineToSend = OpenLine<PlanToSend, SentPlanLine>;

const sentLineFields = defineForm<SentPlanLine>()({
  composeGpl: [fetchQuantityUnitTypes, props<{ goods: PlanToSend }>()],
  fields: [
    {
      name: 'quantity',
      label: '数量',
      type: 'number',
      rules: [notNegative('数量')],
      countedIn: 'quantityUnit',
      // Read from the form at hand, so the unit beside the quantity follows the choice made in
      // `quantityUnit`; without one it is undefined.
      unit: ({ form }) => form.getFieldValue('quantityUnit')?.label,
    },
    {
      name: 'quantityUnit',
      label: '单位',
      required: true,
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('quantityUnitTypes')),
    },
    { name: 'batchCount', label: '匹数', type: 'number', rules: [notNegative('匹数')] },
    {
      name: 'rawNum',
      label: '坯号',
      placeholder: '请填写坯号',
      rules: [{ check: (typed) => typed.length <= 50, message: '坯号不能超过50个字' }],
      // Needs `goods` from `host`. A plan without `rawNums` gets an empty list of suggestions, and
      // another number can still be typed, up to 50 characters.
      render: ({ input, getProps }) => (
        <SuggestedTextField {...input} suggestions={getProps('goods').rawNums ?? []} />
      ),
    },
  ],
});

/** Completes what of a plan goes to a factory. */
export const SentPlanLineScreen = lineScreen<SentPlanLine, PlanLineToSend>()({
  title: '产品详情',
  fields: sentLineFields,
  // `||` treats a quantity or count of 0 like a missing one: both reach `numberText` as null. A
  // plan without a unit leaves `quantityUnit` empty, and as that field is required, somebody has
  // to choose one.
  start: ({ goods }) => ({
    quantity: numberText(goods.quantity || null),
    batchCount: numberText(goods.batchCount || null),
    quantityUnit: goods.quantityUnitLabel && unitOption(goods.quantityUnitLabel),
    rawNum: goods.rawNum,
  }),
  host: ({ goods }) => ({ goods }),
});
