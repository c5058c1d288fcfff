/*
 * The form that records progress of one step, for a new entry or an existing record. It serves two
 * kinds: by vat, with amounts going in and coming out, counted in rolls or in the plan's unit; and
 * digital, with the amount one operator has done. `valuesOf` turns a record into form values, and
 * `send` turns the values into the input of one of three mutations. For entries by vat, `check`
 * first asks for the step's present records, so that the user can confirm before amounts are
 * replaced or exceed what was planned or put in.
 */
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { fetchCurrentStaffSimple } from '@/Data/currentStaffQueries';
import type { DyeVatProgressFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { notNegative } from '@/Forms/fields/notNegative';
import { pictureUploads } from '@/Forms/fields/pictures';
import type { Form } from '@/Forms/form';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { employeesGrouped } from '@/Screens/Staff/queries';
import { paramsOf } from '@/Store/navigation';
import { formatTime, toDate } from '@/Utilities/dates';
import { floatNumberToFixed, floatNumberToFixedInSubmit, numberText, wholeNumber } from '@/Utilities/numbers';
import {
  createDigitalDyeVatProgress,
  createOrUpdateDyeVatProgress,
  fetchProgressByNow,
  updateDigitalDyeVatProgress,
} from './queries';
import { amountsOf, countsRolls, isByVat, vatOf } from './stepProgress';

export type ProgressToEnter = {
  /** Of the step. */
  id: string;
  /** How a new record is made: one that is changed stays of its kind. */
  productionMode?: 'traditional' | 'digital';
  /** The record that is changed; without it a new one. */
  record?: DyeVatProgressFragment;
  quantityUnitLabel?: string;
  /** What the step has made so far, and what it is to make. */
  producedQuantity?: number;
  productionQuantity?: number;
  /** What was put in, in rolls and in the plan's unit. */
  rawClothsUsagesBatchCount?: number;
  rawClothsUsagesQuantityCount?: number;
};

/**
 * Holds the fields of both kinds, though only one kind is shown at a time. By vat the amounts
 * coming out are `rolls` and `quantity`; `producedQuantity` and `producedBatchCount` belong to the
 * digital kind. The amounts are text as typed and become numbers only on checking and sending.
 */
type Values = {
  category?: Choice;
  dyeVat?: string;
  progressType?: Choice;
  inputRolls?: string;
  rolls?: string;
  inputQuantity?: string;
  quantity?: string;
  producedQuantity: string;
  producedBatchCount?: string;
  operatorId: Choice;
  operatedAt: Date;
  note?: string;
  images?: PictureEntry[];
};

const categories = [
  { value: 'all', label: '其他' },
  { value: 'dyeVat', label: '自定义缸号' },
];
const types = [
  { value: 'batchCount', label: '匹数' },
  { value: 'quantity', label: '数量' },
];

/**
 * The part of the form's argument that the conditions below use. `inRolls(false)` also holds while
 * no `progressType` is chosen, but neither variant holds for the digital kind.
 */
type Drawing = { form: Form<Values>; getProps: (name: 'isDigital') => boolean };

/** By vat the amounts are counted in rolls or in the plan's unit. */
const inRolls =
  (wanted: boolean) =>
  ({ form, getProps }: Drawing) =>
    !getProps('isDigital') && (form.getFieldValue('progressType')?.value === 'batchCount') === wanted;

/**
 * The host passes `isDigital` and `isNew`, and the `showIf` conditions draw one of the two kinds
 * from them. Range and vat number are asked for only in a new entry, as an existing record keeps
 * its vat.
 */
const progressFields = defineForm<Values>()({
  composeGpl: [
    fetchCurrentStaffSimple,
    props<{ isDigital: boolean; isNew: boolean; quantityUnitLabel?: string }>(),
  ],
  defaults: {
    // Whoever enters new digital progress is suggested as its operator. For a change this gives
    // nothing, as `valuesOf` brings the operator of the record.
    operatorId: ({ currentStaffSimple, isDigital, isNew }) => {
      const viewer = currentStaffSimple.viewer;
      return isDigital && isNew && viewer ? { value: viewer.id, label: viewer.name } : undefined;
    },
  },
  fields: [
    {
      name: 'category',
      label: '产品范围',
      required: true,
      type: 'buttons',
      options: categories,
      showIf: ({ getProps }) => !getProps('isDigital') && getProps('isNew'),
    },
    {
      name: 'dyeVat',
      label: '缸号',
      required: true,
      showIf: ({ form, getProps }) =>
        !getProps('isDigital') && getProps('isNew') && form.getFieldValue('category')?.value === 'dyeVat',
    },
    {
      name: 'progressType',
      label: '上下机类型',
      required: true,
      type: 'buttons',
      options: types,
      showIf: ({ getProps }) => !getProps('isDigital'),
    },
    { name: 'inputRolls', label: '上机匹数', type: 'digits', unit: '匹', showIf: inRolls(true) },
    { name: 'rolls', label: '下机匹数', type: 'digits', unit: '匹', showIf: inRolls(true) },
    {
      name: 'inputQuantity',
      label: '上机数量',
      type: 'number',
      unit: ({ getProps }) => getProps('quantityUnitLabel'),
      rules: [notNegative('上机数量')],
      showIf: inRolls(false),
    },
    {
      name: 'quantity',
      label: '下机数量',
      type: 'number',
      unit: ({ getProps }) => getProps('quantityUnitLabel'),
      rules: [notNegative('下机数量')],
      showIf: inRolls(false),
    },
    {
      name: 'producedQuantity',
      label: '完成数量',
      required: true,
      type: 'number',
      unit: ({ getProps }) => getProps('quantityUnitLabel'),
      rules: [notNegative('完成数量')],
      showIf: ({ getProps }) => getProps('isDigital'),
    },
    {
      name: 'producedBatchCount',
      label: '完成匹数',
      type: 'digits',
      showIf: ({ getProps }) => getProps('isDigital'),
    },
    {
      name: 'operatorId',
      label: '操作人',
      required: true,
      type: 'person',
      of: employeesGrouped,
      showIf: ({ getProps }) => getProps('isDigital'),
    },
    {
      name: 'operatedAt',
      label: '操作时间',
      required: true,
      type: 'datetime',
      showIf: ({ getProps }) => getProps('isDigital'),
    },
    { name: 'note', label: '备注' },
    { name: 'images', label: '图片', type: 'pictures' },
  ],
});

/**
 * Fills the form from a record, or with the starting choices of a new entry: the present time for
 * digital, otherwise 其他 counted in rolls.
 */
function valuesOf(record: DyeVatProgressFragment | undefined, isDigital: boolean): Partial<Values> {
  if (!record)
    return isDigital ? { operatedAt: new Date() } : { category: categories[0], progressType: types[0] };
  const { operator, note } = record;
  // An amount of 0 is treated like one that was never entered. When a changed record by vat is
  // sent, `amountsIn` puts the 0 back through its `blank`.
  const text = (value: number) => numberText(value || undefined);
  if (isDigital) {
    return {
      producedQuantity: text(record.producedQuantity),
      producedBatchCount: text(record.producedBatchCount),
      operatorId: operator ? { value: operator.id, label: operator.name } : undefined,
      operatedAt: toDate(record.operatedAt),
      note: note ?? undefined,
    };
  }
  // Range and vat number are not filled in: these fields are hidden for a record, and `vatIn`
  // takes both from the record itself.
  return {
    progressType: types[countsRolls(record) ? 0 : 1],
    inputRolls: text(record.inputBatchCount),
    rolls: text(record.producedBatchCount),
    inputQuantity: text(record.inputQuantity),
    quantity: text(record.producedQuantity),
    note: note ?? undefined,
  };
}

const countsInRolls = ({ progressType }: Values) => progressType?.value === 'batchCount';

/** What was typed, in rolls or in the plan's unit; `blank` stands for what wasn't. */
const amountsIn = (values: Values, blank?: 0) =>
  countsInRolls(values)
    ? {
        inputBatchCount: wholeNumber(values.inputRolls) ?? blank,
        producedBatchCount: wholeNumber(values.rolls) ?? blank,
      }
    : {
        inputQuantity: floatNumberToFixedInSubmit(values.inputQuantity) ?? blank,
        producedQuantity: floatNumberToFixedInSubmit(values.quantity) ?? blank,
      };

/**
 * Called without `blank`, so that an amount not typed stays undefined; with 0 in its place no
 * entry would ever count as blank. Amounts typed under the other way of counting are not looked
 * at.
 */
const isBlank = (values: Values) =>
  !values.note &&
  !values.images?.length &&
  Object.values(amountsIn(values)).every((each) => each === undefined);

/** Records how far a step of work is: by vat, or by who has done how much of it. */
export const UpdateProcedure = withData(
  [
    createOrUpdateDyeVatProgress,
    createDigitalDyeVatProgress,
    updateDigitalDyeVatProgress,
    fetchProgressByNow,
  ],
  function UpdateProcedure({ route, ...change }) {
    const opened = paramsOf<'UpdateProcedure'>(route);
    const { id, record, quantityUnitLabel } = opened;
    // The record decides before the parameter does, since a form opened to change one may come
    // without a `productionMode`.
    const isDigital = record ? !isByVat(record) : opened.productionMode === 'digital';
    // A change can be refreshed from the step's current records; a new entry has nothing to
    // refetch. The last function gives false when the record to change is no longer among them,
    // and otherwise the values to fill in.
    const form = useEditForm<Values, { now: DyeVatProgressFragment | undefined }>(
      {
        now: record,
        refetch: record
          ? async () => {
              const { nodes } = (await change.progressByNow.ask({ procedureId: id })).dyeVatProgresses;
              return { now: nodes.find((each) => each.id === record.id) };
            }
          : null,
      },
      ({ now }) => (!record || now) && valuesOf(now, isDigital),
    );

    // A changed record stands for its own vat, so a change can't move it to another. A new entry
    // for vat 12 gives `isOthers: false` with that number, and one for 其他 gives `isOthers: true`
    // without a number.
    const vatIn = ({ category, dyeVat }: Values) =>
      record ??
      (category?.value === 'dyeVat' ? { isOthers: false, dyeVatNumber: dyeVat } : { isOthers: true });

    /** A vat has one record, to which a new entry for it is added. */
    async function recordBefore(values: Values) {
      if (record) return undefined;
      const { dyeVatProgresses } = await change.progressByNow.ask({ procedureId: id });
      // Vats are compared by what `vatOf` makes of them, for the new entry and for the known
      // records alike. Digital records are passed over.
      const vat = vatOf(vatIn(values));
      return dyeVatProgresses.nodes.find((each) => isByVat(each) && vatOf(each) === vat);
    }

    /** Who enters more of a vat may mean what came since, and would lose what was there. */
    function replaced(values: Values, before: DyeVatProgressFragment) {
      // Only an amount that is known, not 0, and typed differently counts as lost. With 5 rolls on
      // record, typing 8 is a loss, while typing 5 or leaving the field empty is none.
      const isLost = Object.entries(amountsIn(values)).some(([name, amount]) => {
        const known = before[name as keyof ReturnType<typeof amountsIn>];
        return known && amount !== undefined && amount !== known;
      });
      if (!isLost) return undefined;
      const told = amountsOf(before, quantityUnitLabel ?? '', countsInRolls(values));
      return `${vatOf(before)} 已有记录：${told.map((amount) => amount.join(' ')).join('，')}。提交后以本次填写的为准。`;
    }

    /** More came out than went in: mostly a slip. */
    function doubt(values: Values, before?: DyeVatProgressFragment) {
      const isInRolls = countsInRolls(values);
      const typed = (isInRolls ? values.rolls : values.quantity) ?? '';
      const made = floatNumberToFixed(typed);
      const { producedQuantity, productionQuantity } = opened;
      const put = isInRolls ? opened.rawClothsUsagesBatchCount : opened.rawClothsUsagesQuantityCount;
      const unit = isInRolls ? ' 匹' : '';
      // A plan may have no quantity, and then no end.
      if (!isInRolls && typed && producedQuantity !== undefined && productionQuantity) {
        // What this vat already has is taken off first, because the new amount replaces it. With
        // 90 made in all, 30 of them from this vat, an entry of 50 gives 90 - 30 + 50 = 110, which
        // is questioned for a plan of 100.
        const inAll = floatNumberToFixed(producedQuantity - (before?.producedQuantity ?? 0) + made);
        if (inAll > productionQuantity) return '当前生产数量大于投坯数量，确定提交吗？';
      }
      // Without a known amount put in, or with 0, there is nothing to compare. With 10 rolls put
      // in, 12 coming out are questioned and 10 are not.
      return put && put < made
        ? `您当前标记该任务完成进度 ${typed}${unit}，已超过实际投坯 ${put}${unit}，请确认是否继续标记完成？`
        : undefined;
    }

    async function mayReplace(values: Values) {
      const before = await recordBefore(values);
      // Both warnings go into one question, a line each, so the user confirms once. If neither
      // applies, the text is empty and `true` lets the entry through.
      const message = [before && replaced(values, before), doubt(values, before)].filter(Boolean).join('\n');
      return message ? { title: '请确认', message, confirm: '确认' } : true;
    }

    const sending = useSubmit({
      form,
      check: (values) => {
        if (isDigital) return true;
        // The message belongs to a field that is on screen, and only those of the chosen way of
        // counting are. A changed record may be emptied; a new entry must hold an amount, a note
        // or a picture.
        const at = countsInRolls(values) ? 'rolls' : 'quantity';
        return !record && isBlank(values)
          ? { at, message: '请填写进度、备注或上传图片' }
          : mayReplace(values);
      },
      send: (values): Promise<unknown> => {
        const added = pictureUploads(values.images);
        // What is left empty in a new entry leaves as it is what the vat's record already has.
        const blank = record ? '' : undefined;
        // Spreading the 0 of an empty list adds no key, so `images` is sent only when there are
        // uploads. A note that was cleared is sent as empty text for a changed record.
        const said = { note: values.note || blank, ...(added.length && { images: added }) };
        if (isDigital) {
          const done = {
            ...said,
            producedQuantity: floatNumberToFixed(values.producedQuantity),
            producedBatchCount: wholeNumber(values.producedBatchCount),
            operatorId: values.operatorId.value,
            operatedAt: formatTime(values.operatedAt),
          };
          // A digital update names the record by its id, a new one names the step.
          return record
            ? change.updateDigitalDyeVatProgress({ variables: { input: { id: record.id, ...done } } })
            : change.createDigitalDyeVatProgress({ variables: { input: { procedureId: id, ...done } } });
        }
        const { isOthers, dyeVatNumber } = vatIn(values);
        // `record && 0` is 0 for a change and undefined for a new entry. Clearing the rolls of a
        // record thus sends 0, while the same empty field in a new entry sends no amount. New and
        // changed entries by vat share one mutation, which is given the step and the vat but no
        // record id.
        const amounts = amountsIn(values, record && 0);
        const input = { procedureId: id, isOthers, dyeVatNumber, ...said, ...amounts };
        return change.createOrUpdateDyeVatProgress({ variables: { input } });
      },
      success: isDigital && record ? '修改成功' : '完善成功',
    });
    return (
      <FormScreen
        title="完善生产进度"
        fields={progressFields}
        host={{ isDigital, isNew: !record, quantityUnitLabel }}
        {...sending}
      />
    );
  },
);
