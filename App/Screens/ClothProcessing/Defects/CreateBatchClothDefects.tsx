/*
 * Shows the form for a new flaw and records it on the roll that the route hands over. The fields
 * depend on the kind of flaw, which decides between one place and a start with an end, and on the
 * flag, which adds the person responsible and the quantity deducted. On saving, check first
 * refuses or questions the values, then send turns the typed text into numbers and builds the
 * input. If the outcome is unclear, find can look the flaw up among those of the roll.
 */
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { props, withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { notNegative } from '@/Forms/fields/notNegative';
import { pictureUploads } from '@/Forms/fields/pictures';
import { plainOptions } from '@/Forms/queryOptions';
import { namedOption } from '@/Forms/recordOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { createDefect } from '@/Screens/BatchCloths/changeQueries';
import { defectTypes } from '@/Screens/BatchCloths/listQueries';
import { paramsOf } from '@/Store/navigation';
import { amountIn } from '@/Utilities/amounts';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { deductPoints, defectType } from '@/Utilities/optionConstants';
import { overDeducted } from '@/Utilities/overDeducted';
import { fetchDefectsOfCloth } from '../queries';

type Kind = { label: string; value: number };

/**
 * Numbers are held as typed text until send converts them. A single flaw uses location, a
 * continuous one start and finish.
 */
type Values = {
  defectTypeId: Choice;
  images?: PictureEntry[];
  defectType: Kind;
  location?: string;
  start?: string;
  finish?: string;
  deductPoints: Kind;
  trackerId?: Choice;
  deductQuantity?: string;
};

/** How long it is, and how much of that was deducted before. */
export type MeasuredRoll = {
  unifieldLabelValue: number;
  /**
   * Null counts as 0 when a further deduction is added.
   */
  unifieldDeductValue: number | null;
  unifieldLabelUnitLabel?: Label | null;
};

/**
 * What the screen passes to its fields through host; withStaff is the flag of the route.
 */
type Given = { unit: string; withStaff: boolean };

/**
 * Taken by position: the first option must be the single flaw and the second the continuous one,
 * as the place fields and the input depend on it.
 */
const [single, continuous] = defectType;

/** A rounded place would lie beyond the flaw. What is no number stays for the field to refuse. */
const cutTo = (decimals: number) => {
  // With one decimal, "12.39" becomes "12.3", not 12.4. "12.3" and "12" have no digit too many and
  // don't match, nor does text such as "abc", so they come back unchanged.
  const longer = new RegExp(`^(\\d+\\.\\d{${decimals}})\\d+$`);
  return (text?: string) => text?.replace(longer, '$1');
};

type Drawing = {
  form: { getFieldValue: (name: 'defectType') => Kind | undefined };
  getProps: (name: 'unit') => string;
};

/** Where a flaw of that kind lies, or begins, or ends. */
const placeOf = (kind: Kind, label: string) =>
  ({
    label,
    required: true,
    type: 'number',
    unit: ({ getProps }: Drawing) => getProps('unit'),
    normalize: cutTo(1),
    rules: [notNegative(label)],
    // Only the places of the chosen kind are shown: location for a single flaw, start and finish
    // for a continuous one.
    showIf: ({ form }: Drawing) => form.getFieldValue('defectType')?.value === kind.value,
  }) as const;

const defectFields = defineForm<Values>()({
  composeGpl: [defectTypes, props<Given>()],
  fields: [
    {
      name: 'defectTypeId',
      label: '瑕疵类型',
      required: true,
      type: 'choice',
      options: ({ getProps }) => {
        const types = getProps('defectTypes');
        return plainOptions(types, types.defectTypes?.map(namedOption));
      },
    },
    { name: 'images', label: '瑕疵图片', placeholder: '点击上传图片', type: 'pictures' },
    {
      name: 'defectType',
      label: '瑕疵种类',
      required: true,
      type: 'buttons',
      options: defectType,
      initialValue: single,
    },
    { name: 'location', ...placeOf(single, '瑕疵位置') },
    { name: 'start', ...placeOf(continuous, '瑕疵起始位置') },
    { name: 'finish', ...placeOf(continuous, '瑕疵结束位置') },
    {
      name: 'deductPoints',
      label: '美标四分制',
      type: 'buttons',
      options: deductPoints,
      initialValue: deductPoints[0],
    },
    { name: 'trackerId', label: '责任人', type: 'person', showIf: ({ getProps }) => getProps('withStaff') },
    {
      name: 'deductQuantity',
      label: '扣损数量',
      type: 'number',
      unit: ({ getProps }) => getProps('unit'),
      normalize: cutTo(2),
      rules: [notNegative('扣损数量')],
      // Without the flag nobody is asked for a deduction, and the check then counts it as 0.
      showIf: ({ getProps }) => getProps('withStaff'),
    },
  ],
});

/**
 * Both check and send use this, so the places compared are the ones that get saved.
 */
const place = (text?: string) => floatNumberToFixed(text, 1);

/** Whether a flaw lies where a roll has ended. One that was weighed may be of any length. */
function liesBeyond(end: number, { unifieldLabelValue: value, unifieldLabelUnitLabel: unit }: MeasuredRoll) {
  // A unit that can't be turned into metres gives undefined, and the roll is not checked. A flaw
  // that ends exactly at the end still lies on it: 50 on a roll of 50 passes, 50.1 does not.
  return !!unit && amountIn({ name: 'meter' }, { value, unit }) !== undefined && end > value;
}

/** Records a flaw of a roll. */
export const CreateBatchClothDefects = withData(
  [createDefect, fetchDefectsOfCloth],
  function CreateBatchClothDefects({ createDefect, defectsOfCloth, route }) {
    const { id, roll, flag = false } = paramsOf<'CreateBatchClothDefects'>(route);
    const unit = typeToLabel(roll.unifieldLabelUnitLabel);
    const form = useForm<Values>();
    const sending = useSubmit({
      form,
      check: ({ location, start, finish, deductQuantity }) => {
        // Compared as numbers: as text, "12.3" would come before "3" and pass. A start equal to
        // the finish is allowed.
        if (start !== undefined && place(start) > place(finish)) return '瑕疵起始位置不能大于瑕疵结束位置';
        // Earlier deductions count too: with 30 already deducted from a roll of 50, another 25
        // makes 55, which is more than it holds.
        const deducted = floatNumberToFixed((roll.unifieldDeductValue ?? 0) + Number(deductQuantity ?? 0));
        // Looked at only if a quantity was typed, so a flaw without a deduction is not held up by
        // earlier ones.
        const refusal = deductQuantity && overDeducted({ ...roll, unifieldDeductValue: deducted }, unit);
        if (refusal) return { at: 'deductQuantity', message: refusal };
        // The finish is enough for a continuous flaw, since its start was found above not to lie
        // after it.
        const end = place(finish ?? location);
        if (!liesBeyond(end, roll)) return undefined;
        const message = `瑕疵位置 ${end} ${unit}，布匹只有 ${roll.unifieldLabelValue} ${unit}`;
        // Unlike the refusals above, this is a question, and the user may save all the same.
        return { title: '请确认', message, confirm: '仍要保存' };
      },
      send: (values) => {
        const isSingle = values.defectType.value === single.value;
        // Points of 0 become undefined, so none are sent.
        const points = values.deductPoints.value || undefined;
        const where = isSingle
          ? { location: place(values.location) }
          : { start: place(values.start), finish: place(values.finish) };
        // The points go under deductPoints for a single flaw and under unitPoints for a continuous
        // one. An empty or zero deduction is left undefined.
        const defect = {
          defectTypeId: values.defectTypeId.value,
          ...where,
          ...(isSingle ? { deductPoints: points } : { unitPoints: points }),
          images: pictureUploads(values.images),
          trackerId: values.trackerId?.value,
          deductQuantity: floatNumberToFixed(values.deductQuantity) || undefined,
        };
        // Asks for the roll's flaws again and looks for one with the same type and place. Places
        // are compared as rounded in where, which holds no location for a continuous flaw; its
        // start and finish must then both agree.
        const find = async () => {
          const { defects = [] } = (await defectsOfCloth.ask({ id })).batchCloth ?? {};
          const isRecorded = defects.some(
            ({ defectType, location, start, finish }) =>
              defectType?.id === defect.defectTypeId &&
              (where.location === undefined
                ? start === where.start && finish === where.finish
                : location === where.location),
          );
          return isRecorded;
        };
        // Passing find along lets a save whose answer was lost be recognised instead of being
        // recorded twice.
        return createDefect({ variables: { input: { id, defect } }, find });
      },
      success: '添加瑕疵成功',
    });
    return (
      <FormScreen
        title="创建瑕疵记录"
        action="保存"
        fields={defectFields}
        host={{ unit, withStaff: flag }}
        inHeader
        {...sending}
      />
    );
  },
);
