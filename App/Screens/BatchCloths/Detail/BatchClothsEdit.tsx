/*
 * Lets the user correct a roll's figures, dye vat, measures, quality and note, and sends what was
 * changed. The roll arrives in the route's params; `valuesOf` turns it into form values, mostly
 * text, and `inputOf` turns these back into the shape of the mutation. The field definitions stand
 * outside the component and read the roll, its units and two flags through `getProps`, which
 * `FormScreen` fills from `host`. Before sending, `check` looks at a newly typed main quantity,
 * and `send` then adds the fields that must travel together.
 */
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { batchClothQcStatus, fetchColorTag } from '@/Data/enumQueries';
import type {
  BatchClothQcStatus,
  ColorTag,
  FindClothQuery,
  FullBatchClothFragment,
  GramWeightUnit,
  WidthUnit,
} from '@/Data/generated/graphql';
import { gramWeightUnitSetting, widthUnitSetting } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { notNegative } from '@/Forms/fields/notNegative';
import { plainOptions } from '@/Forms/queryOptions';
import { enumOptions, namedOption, unitOption, valuesIn } from '@/Forms/recordOptions';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { farCorrection } from '@/Utilities/farCorrection';
import { getSettingDefaultValue, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, floatNumberToFixedInSubmit, numberText, wholeNumber } from '@/Utilities/numbers';
import { overDeducted } from '@/Utilities/overDeducted';
import { updateBatchCloth } from '../changeQueries';
import { fetchBatchClothLevel, findCloth } from '../queries';

/**
 * Numbers are kept as the text that was typed, and choices as value with label; `inputOf` is where
 * both are converted.
 */
type Values = {
  packageNumber?: string;
  total?: string;
  unifieldLabelValue?: string;
  secondaryLabelValue?: string;
  dyeVat?: string;
  vatCount?: string;
  width?: string;
  gramWeight?: string;
  qcStatus?: Choice;
  qcLevelId?: Choice;
  colorTag?: Choice;
  employee?: Choice[];
  note?: string;
};

/**
 * Must match what the component passes as `host`, since the fields read these by name.
 */
type Given = {
  cloth: FullBatchClothFragment;
  units: { width?: Choice; gramWeight?: Choice };
  /** The roll holds others, whose quantities it sums up. */
  isParent: boolean;
  /** Shows who is credited with the roll. */
  withStaff: boolean;
};

/**
 * Refuses 0 and negative numbers. `Number('')` is 0 and other unreadable text gives NaN, so
 * neither of them passes.
 */
const isQuantity = { message: '请输入数量', check: (text: string) => Number(text) > 0 };

/**
 * Two fields bear the label 主单位, and `isParent` decides which one is seen: a roll that holds
 * others shows its sum as a disabled `total`, any other roll an editable quantity. A field added
 * here needs a place in `layout`, `valuesOf` and `inputOf` too.
 */
const clothFields = defineForm<Values>()({
  composeGpl: [batchClothQcStatus, fetchColorTag, fetchBatchClothLevel, props<Given>()],
  layout: [
    ['packageNumber'],
    ['total', 'unifieldLabelValue', 'secondaryLabelValue'],
    ['dyeVat', 'vatCount'],
    ['width', 'gramWeight'],
    ['qcStatus', 'qcLevelId', 'colorTag', 'employee'],
    ['note'],
  ],
  fields: [
    { name: 'packageNumber', label: '包号', type: 'digits', showIf: ({ getProps }) => getProps('isParent') },
    {
      name: 'total',
      label: '主单位',
      showIf: ({ getProps }) => getProps('isParent'),
      render: ({ input, getProps }) => (
        <TextInputField {...input} disable unit={typeToLabel(getProps('cloth').unifieldLabelUnitLabel)} />
      ),
    },
    {
      name: 'unifieldLabelValue',
      label: '主单位',
      placeholder: '请输入主单位数量',
      required: '请输入数量',
      type: 'number',
      unit: ({ getProps }) => typeToLabel(getProps('cloth').unifieldLabelUnitLabel),
      rules: [isQuantity],
      showIf: ({ getProps }) => !getProps('isParent'),
      // Keeps the second figure in proportion while the main one is typed. With 50 and 20 stored,
      // typing 40 gives 20 * 40 / 50 = 16. It reckons from the stored pair and not from what the
      // form shows, so rounding does not pile up with each keystroke.
      onChange: ({ form, value }) => {
        const [main, second] = [form.stored('unifieldLabelValue'), form.stored('secondaryLabelValue')];
        // Nothing follows when there is no second figure, when the text is empty, 0 or no number
        // yet, or once the user has typed a second figure of their own, which must not be
        // overwritten.
        if (!second || !Number(value) || form.isTyped('secondaryLabelValue')) return;
        const following = (Number(second) * Number(value)) / Number(main);
        form.setFieldsValue({ secondaryLabelValue: numberText(floatNumberToFixed(following)) });
      },
    },
    {
      name: 'secondaryLabelValue',
      label: '副单位',
      placeholder: '请输入副单位数量',
      type: 'number',
      unit: ({ getProps }) => typeToLabel(getProps('cloth').secondaryLabelUnitLabel),
      rules: [isQuantity],
      // A second figure can be corrected but not introduced here: the field is absent when the
      // roll has none.
      showIf: ({ getProps }) => !getProps('isParent') && getProps('cloth').secondaryLabelValue,
    },
    {
      name: 'dyeVat',
      label: '缸号',
      placeholder: '请输入缸号',
      // A roll number within a vat means nothing without the vat, so filling in 卷号 makes 缸号
      // required.
      rules: (form) => (form.getFieldValue('vatCount') ? [{ required: true, message: '请输入缸号' }] : []),
    },
    { name: 'vatCount', label: '卷号', placeholder: '请输入卷号', type: 'digits' },
    {
      name: 'width',
      label: '门幅',
      type: 'number',
      maxLength: 10,
      unit: ({ getProps }) => getProps('units').width?.label,
      rules: [notNegative('门幅')],
    },
    {
      name: 'gramWeight',
      label: '克重',
      type: 'number',
      maxLength: 10,
      unit: ({ getProps }) => getProps('units').gramWeight?.label,
      rules: [notNegative('克重')],
    },
    {
      name: 'qcStatus',
      label: '品控状态',
      required: true,
      type: 'choice',
      options: ({ getProps }) => {
        const statuses = getProps('batchClothQcStatus');
        return plainOptions(statuses, enumOptions(statuses));
      },
    },
    {
      name: 'qcLevelId',
      label: '布匹等级',
      type: 'choice',
      options: ({ getProps }) => {
        const levels = getProps('qcLevels');
        return plainOptions(levels, levels.qcLevels?.map(namedOption));
      },
    },
    {
      name: 'colorTag',
      label: '颜色标签',
      type: 'choice',
      options: ({ getProps }) => {
        const tags = getProps('colorTag');
        return plainOptions(tags, enumOptions(tags));
      },
    },
    { name: 'employee', label: '业绩员工', type: 'people', showIf: ({ getProps }) => getProps('withStaff') },
    { name: 'note', label: '备注', type: 'note' },
  ],
});

/**
 * Null turns into undefined, the form's mark for an empty field. `total` and `unifieldLabelValue`
 * start from the same number, as only one of them is shown.
 */
const valuesOf = (cloth: FullBatchClothFragment): Values => ({
  packageNumber: cloth.packageNumber?.toString(),
  total: String(cloth.unifieldLabelValue),
  unifieldLabelValue: String(cloth.unifieldLabelValue),
  secondaryLabelValue: cloth.secondaryLabelValue?.toString(),
  dyeVat: cloth.dyeVat?.vatNum ?? undefined,
  vatCount: cloth.dyeVat?.vatCount?.toString(),
  width: cloth.width?.toString(),
  gramWeight: cloth.gramWeight?.toString(),
  qcStatus: (cloth.qcStatusLabel && unitOption(cloth.qcStatusLabel)) ?? undefined,
  qcLevelId: (cloth.qcLevel && namedOption(cloth.qcLevel)) ?? undefined,
  colorTag: (cloth.colorTagLabel && unitOption(cloth.colorTagLabel)) ?? undefined,
  employee: cloth.employees.map(namedOption),
  note: cloth.note ?? undefined,
});

/**
 * The emptied package number, width, weight, level and note go out as null, which differs from
 * leaving a field out. An empty second figure becomes undefined instead, and so is not sent as a
 * value. `total` has no counterpart here, being for display only. Vat name and count form one
 * object, so a change to either sends both.
 */
const inputOf = (values: Values) => ({
  packageNumber: values.packageNumber ? floatNumberToFixed(values.packageNumber) : null,
  unifieldLabelValue: floatNumberToFixedInSubmit(values.unifieldLabelValue),
  secondaryLabelValue: values.secondaryLabelValue
    ? floatNumberToFixed(values.secondaryLabelValue)
    : undefined,
  dyeVat: {
    vatNum: values.dyeVat ?? '',
    vatCount: wholeNumber(values.vatCount),
  },
  width: values.width || null,
  gramWeight: values.gramWeight || null,
  qcStatus: (values.qcStatus?.value ?? null) as BatchClothQcStatus | null,
  qcLevelId: values.qcLevelId?.value ?? null,
  colorTag: (values.colorTag?.value ?? null) as ColorTag | null,
  note: values.note || null,
  employeeIds: valuesIn(values.employee),
});

/** A roll that came with a reception has no unit for its measures: it takes the company's usual one. */
const unitOf = (
  own: Parameters<typeof unitOption>[0] | null,
  usual: { setting?: { val: string | null } | null },
) => (own ? unitOption(own) : getSettingDefaultValue(usual.setting?.val));

/** Corrects what is known of a roll. */
export const BatchClothsEdit = withData(
  [updateBatchCloth, findCloth, widthUnitSetting, gramWeightUnitSetting],
  function BatchClothsEdit({ updateBatchCloth, findCloth, widthUnitSetting, gramWeightUnitSetting, route }) {
    const { data: cloth, isMergePackBatchCloth = false, flag = false } = paramsOf<'BatchClothsEdit'>(route);
    // Somebody may cut the roll meanwhile, and its length would be put back.
    const form = useEditForm<Values, FindClothQuery>(
      { batchCloth: cloth, refetch: () => findCloth.ask({ id: cloth.id }) },
      ({ batchCloth }) => batchCloth && valuesOf(batchCloth),
    );

    // Used twice: the labels stand beside the inputs, and the values are sent with a changed
    // measure.
    const units = {
      width: unitOf(cloth.widthUnitLabel, widthUnitSetting),
      gramWeight: unitOf(cloth.gramWeightUnitLabel, gramWeightUnitSetting),
    };

    const sending = useSubmit({
      form,
      record: `布匹 ${cloth.code}`,
      // Looks at the quantity only if the user typed it, so an old roll with odd figures can still
      // have its note corrected. The deduction is tested first, against a copy of the roll bearing
      // the new quantity, and its message is tied to the field; only then is the new figure
      // compared with the old by `farCorrection`.
      check: ({ unifieldLabelValue }) => {
        if (!form.isTyped('unifieldLabelValue')) return undefined;
        const next = { ...cloth, unifieldLabelValue: Number(unifieldLabelValue) };
        const message = overDeducted(next, typeToLabel(cloth.unifieldLabelUnitLabel));
        if (message) return { at: 'unifieldLabelValue', message };
        return farCorrection(cloth, Number(unifieldLabelValue));
      },
      send: (values) => {
        // `inputOf` is handed over as a function so that the comparison is made on converted
        // values, not on the raw text of the form.
        const changes = form.changes(values, inputOf);
        // Beside a new main figure a second one that is absent would follow it.
        const { secondaryLabelValue } = changes.unifieldLabelValue ? inputOf(values) : changes;
        // The order matters: `secondaryLabelValue` comes after the spread and replaces the one in
        // `changes`. A unit goes along only with a measure that was changed to something, so a
        // width altered from 150 to 155 carries its unit, while a cleared width is null and
        // carries none.
        const input = {
          ...changes,
          id: cloth.id,
          secondaryLabelValue,
          widthUnit: changes.width ? (units.width?.value as WidthUnit) : undefined,
          gramWeightUnit: changes.gramWeight ? (units.gramWeight?.value as GramWeightUnit) : undefined,
        };
        return updateBatchCloth({ variables: { input } });
      },
      success: '更新成功',
    });

    // `cloth` here is the roll from the route, which supplies units and flags; the values in the
    // inputs come from the form.
    return (
      <FormScreen
        title="编辑布匹"
        fields={clothFields}
        host={{ cloth, units, isParent: isMergePackBatchCloth, withStaff: flag }}
        {...sending}
      />
    );
  },
);
