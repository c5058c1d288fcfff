/*
 * One form does two jobs, told apart by `isUpdateFinance` in the route's params. Without it, the
 * form starts from the task's item and records the finished sample through
 * `updateStrikeOffStatus`; with it, the form starts from a sample already made and sends changed
 * payable figures through `updateSample`. The params are also passed to the fields as `host`,
 * where `isRecord` and `hasMoney` decide which are shown. Quantity and price are text while they
 * are edited and become numbers on the way out.
 */
import { TextInputField } from '@/Components/Inputs/TextInputField';
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import type { ColorTag, StrikeOffItemFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { colorTagField } from '@/Forms/fields/colorTagField';
import { pictureUploads } from '@/Forms/fields/pictures';
import { namedOption, valuesIn } from '@/Forms/recordOptions';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { formatDate, toDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, floatNumberToFixedInSubmit, numberText, OutOfCount } from '@/Utilities/numbers';
import { fetchSamplesNow } from '../madeSampleQueries';
import { updateSample, updateStrikeOffStatus } from '../queries';

type Values = {
  factoryPatternCode?: string;
  producers?: readonly Choice[];
  dueAt?: Date;
  code?: string;
  quantity?: string;
  price?: string;
  colorTag?: { value: string | null; label: string } | null;
  note?: string;
  images?: readonly PictureEntry[];
  /** Only shown: what the sample comes to. */
  costCount?: string;
};

export type SampledItem = StrikeOffItemFragment;

/** A sample that was made, as the lists of what is payable have it. */
export type MadeSample = {
  id: string;
  quantity: number;
  price: number | null;
  actualQuantity: number | null;
  actualPrice: number | null;
  colorTag: string | null;
  colorTagLabel: { name: string; zh_CN: string } | null;
  strikeOff: { id: string } | null;
};

/**
 * `data` follows the flag: a `MadeSample` when payables are corrected, the task's item when a
 * sample is recorded. The type itself doesn't tie the two together, so code that reads `data` has
 * to look at `isUpdateFinance` first.
 */
type Host = { isUpdateFinance?: boolean; hiddenFinance?: boolean; data: MadeSample | SampledItem };
type Reads = { getProps: (name: keyof Host) => unknown };

/**
 * A missing flag counts as recording, so a caller has to ask for the finance mode explicitly.
 */
const isRecord = ({ getProps }: Reads) => !getProps('isUpdateFinance');
/**
 * Money is shown unless it is hidden explicitly. The same flag keeps the price out of what is sent
 * when a sample is recorded.
 */
const hasMoney = ({ getProps }: Reads) => !getProps('hiddenFinance');

/**
 * Empty or missing text counts as 0, so a half-filled form comes to 0 and not to NaN. A quantity
 * of "3" at "12.5" comes to 37.5.
 */
const totalOf = ({ quantity, price }: Values) => Number(quantity || 0) * Number(price || 0);

/** Tasks may be for 2.5 metres, samples are counted. */
const wholeText = (quantity: number | null) => numberText(Math.trunc(quantity ?? 0) || undefined);

const strikeOffSampleFormDefinition = defineForm<Values>()({
  composeGpl: [props<Host>()],
  // What the sample was recorded with is proposed to the bookkeeper.
  defaults: {
    // A quantity of 2.5 is proposed as 2. One of 0.5 is cut to 0, which `wholeText` turns into
    // undefined, so no zero is proposed.
    quantity: ({ data }) => wholeText(data.quantity),
    price: ({ data }) => numberText(data.price),
  },
  fields: [
    { name: 'factoryPatternCode', label: '工厂花号', showIf: isRecord },
    { name: 'producers', label: '负责人', required: true, type: 'people', showIf: isRecord },
    { name: 'dueAt', label: '打样时间', type: 'date', showIf: isRecord },
    { name: 'code', label: '打样编号', placeholder: '打样编号', showIf: isRecord },
    { name: 'quantity', label: '数量', required: true, type: 'digits' },
    {
      name: 'price',
      label: '加工费',
      type: 'number',
      unit: '元/套',
      showIf: hasMoney,
      // The limit is on the total, so the check reads the whole form: the same price may pass with
      // a small quantity and fail with a large one. The pattern takes a sign and a trailing point,
      // as in "-3" and "12.", but not a leading point, as in ".5".
      rules: (form) => [
        { pattern: /^[+-]?\d+(\.\d*)?$/, message: '请填写正确的加工费' },
        { check: () => totalOf(form.getFieldsValue()) <= OutOfCount, message: '金额不能超过1亿元！' },
      ],
    },
    {
      name: 'costCount',
      label: '合计',
      showIf: hasMoney,
      // The total is worked out anew at each render and put over the field's own value, so nothing
      // is stored under `costCount` here.
      render: ({ input, form }) => {
        const [quantity, price] = [form.getFieldValue('quantity'), form.getFieldValue('price')];
        // Rounding comes after the multiplication, so the shown total is that of the figures as
        // typed.
        const total = String(floatNumberToFixed(totalOf({ quantity, price })));
        return <TextInputField {...input} value={total} disable unit="元" />;
      },
    },
    colorTagField,
    { name: 'note', label: '备注', showIf: isRecord },
    { name: 'images', label: '附件', type: 'pictures', maxFiles: 5, showIf: isRecord },
  ],
});

/** What the factory calls the pattern, as far as it is known. */
const codeAt = ({ factory, productVariant, factoryPatternCode }: SampledItem) =>
  factoryPatternCode ??
  productVariant?.factoryPatternColors.find((color) => color.factory?.id === factory?.id)?.code;

/**
 * `codeAt` prefers the code written on the item itself. Only when that is null or undefined does
 * it search the variant's pattern colours for the one that belongs to the item's factory.
 */
const ofItem = (item: SampledItem) => ({
  factoryPatternCode: codeAt(item),
  producers: item.producers.map(namedOption),
  dueAt: toDate(item.dueAt),
  code: item.code,
  quantity: wholeText(item.quantity),
  price: numberText(item.price),
  note: item.note,
});

/**
 * Holds just what `ofSample` reads, so that a sample from the route's params and one fetched again
 * both fit.
 */
type Payable = Pick<MadeSample, 'id' | 'actualQuantity' | 'actualPrice' | 'colorTag' | 'colorTagLabel'>;

/** What was agreed with the factory. */
const ofSample = (sample: Payable) => ({
  quantity: numberText(sample.actualQuantity),
  price: numberText(sample.actualPrice),
  colorTag: sample.colorTag ? { value: sample.colorTag, label: typeToLabel(sample.colorTagLabel) } : null,
});

/**
 * Undefined stays undefined, while a null choice and a choice whose value is null both give null.
 */
const tagOf = ({ colorTag }: Values) => colorTag && (colorTag.value as ColorTag | null);

/**
 * Turns form values into the names the server uses, and serves as the mapping for `form.changes`.
 * An empty quantity becomes undefined, where `Number('')` would have made it 0.
 */
const payableInput = (values: Values) => ({
  actualQuantity: values.quantity ? Number(values.quantity) : undefined,
  actualPrice: floatNumberToFixedInSubmit(values.price),
  colorTag: tagOf(values),
});

/** Records the sample that a factory has made, or corrects what is payable for it. */
export const CreateStrikeOffSample = withData(
  [updateStrikeOffStatus, updateSample, fetchSamplesNow],
  function CreateStrikeOffSample({ updateStrikeOffStatus, updateSample, samplesNow, route }) {
    const opened = paramsOf<'CreateStrikeOffSample'>(route);
    const { hiddenFinance } = opened;
    // Both stay undefined when a sample is being recorded, which also leaves `refetch` null below.
    const { id: sampleId, strikeOff } = opened.isUpdateFinance ? opened.data : {};
    // In finance mode the form is filled from `now`, which starts as the sample in the params and
    // can be fetched again. Samples are asked for by task, so the right one is picked from the
    // answer by its id; if it is no longer among them, `now` is undefined and gives no values.
    // When recording, the values come from `opened.data` whatever `now` is.
    const form = useEditForm<Values, { now: Payable | undefined }>(
      {
        now: opened.isUpdateFinance ? opened.data : undefined,
        refetch: strikeOff
          ? async () => {
              const { samples } = await samplesNow.ask({ strikeOffId: strikeOff.id });
              return { now: samples.nodes.find(({ id }) => id === sampleId) };
            }
          : null,
      },
      ({ now }) => (opened.isUpdateFinance ? now && ofSample(now) : ofItem(opened.data)),
    );
    const sending = useSubmit<Values, unknown>({
      form,
      send: (values) => {
        if (opened.isUpdateFinance) {
          // The id stands outside the mapping, so it is sent along whatever has changed.
          const input = { id: opened.data.id, ...form.changes(values, payableInput) };
          return updateSample({ variables: { input } });
        }
        // Empty texts become undefined, not empty strings. The price has two kinds of absence:
        // undefined when it was hidden from the user, null when it was shown and yields no number.
        const sample = {
          sampledAt: formatDate(values.dueAt) || undefined,
          factoryPatternCode: values.factoryPatternCode || undefined,
          code: values.code || undefined,
          producerIds: valuesIn(values.producers),
          quantity: Number(values.quantity),
          price: hiddenFinance ? undefined : (floatNumberToFixedInSubmit(values.price) ?? null),
          attachments: pictureUploads(values.images),
          note: values.note || undefined,
          colorTag: tagOf(values),
        };
        // The status change and the sample's data travel in one call. The id is the one in the
        // params, not that of `opened.data` as in finance mode.
        return updateStrikeOffStatus({
          variables: { input: { id: opened.id, action: 'sampling_finish', sample } },
        });
      },
      doubt: false,
      success: '更新成功',
    });
    return (
      <FormScreen
        inHeader
        title="创建打样"
        action="保存"
        busyTitle="保存中……"
        fields={strikeOffSampleFormDefinition}
        host={{ isUpdateFinance: opened.isUpdateFinance, hiddenFinance, data: opened.data }}
        {...sending}
      />
    );
  },
);
