import type { Fact } from '@/Components/Display/Facts';
import { UnitConversionField } from '@/Components/Inputs/UnitConversionField';
import type { ConvertUnit, LabelStyleFragment } from '@/Data/generated/graphql';
import { isOn, settingValue } from '@/Data/permits';
import { autoNetWeightSetting, receptionLengthWeightCoefficientConvertSetting } from '@/Data/settingQueries';
import type { Choice, Input } from '@/Forms/defineForm';
import { LabelStylesField } from '@/Forms/fields/LabelStylesField';
import { notNegative } from '@/Forms/fields/notNegative';
import { labelStyleOption } from '@/Forms/recordOptions';
import { unitValueToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, numberText } from '@/Utilities/numbers';

// What all forms ask about the rolls of a reception's line: how they are labelled, how a weight becomes a net and a
// gross one, and by which coefficient a length follows from a weight.
//
//   const fields = defineForm<Values & LineValues>()({
//     composeGpl: lineSettings,
//     fields: [{ name: 'aliasName', label: '款号' }, lineFields.dyeVatNumber, …],
//   });
//   const form = useForm<Values & LineValues>(lineValues(item));
//   send: (values) => updateReceptionItem({ variables: { input: { id, ...lineInput(values) } } })

type Conversion = {
  conversionCoefficient?: number | string | null;
  conversionSourceUnit?: string | null;
  conversionTargetUnit?: string | null;
  /** Both units are weights, or both are lengths. */
  showTypeErr?: boolean;
  /** What a question calls it, where a colleague has corrected it, too. */
  label?: string;
};

const unitText = (unit: string) => unitValueToLabel[unit.startsWith('kg') ? 'kg' : unit];

/** "1公斤等于3.2米"; nothing while a part of it is missing. */
export const conversionText = (line: Conversion) => {
  const { conversionSourceUnit: source, conversionCoefficient, conversionTargetUnit: target } = line;
  return source && target && conversionCoefficient
    ? `1${unitText(source) ?? ''}等于${conversionCoefficient}${unitText(target) ?? ''}`
    : undefined;
};

/** Tells on the card of a line how its rolls are weighed, as far as that was entered. */
export function weightFacts(line: LineValues | undefined): Fact[] {
  const { grossWeightIncrement, netWeightDecrement, convertCoefficient } = line ?? {};
  const conversion = convertCoefficient && conversionText(convertCoefficient);
  return [
    grossWeightIncrement && ['毛重增量：', `${grossWeightIncrement} kg`],
    netWeightDecrement && ['净重减量：', `${netWeightDecrement} kg`],
    conversion && ['转换系数：', conversion],
  ];
}

export type LineValues = {
  dyeVatNumber?: string;
  labelStyleIds?: readonly Choice[];
  grossWeightIncrement?: string;
  netWeightDecrement?: string;
  convertCoefficient?: Conversion;
};

/** These settings decide which of the fields show. */
export const lineSettings = [autoNetWeightSetting, receptionLengthWeightCoefficientConvertSetting] as const;

type Setting = NonNullable<Parameters<typeof isOn>[0]>;
type Weighed = { getProps: (name: 'autoNetWeightSetting') => Setting };
type Converted = { getProps: (name: 'receptionLengthWeightCoefficientConvertSetting') => Setting };

/** Whether the company keeps the net weight of a roll beside its gross one. */
export function keepsBothWeights(setting: Setting | undefined) {
  const kept = settingValue<readonly string[]>(setting, []);
  return kept.includes('use_net_weight') && kept.includes('use_gross_weight');
}

const weight = (label: string) =>
  ({
    label,
    placeholder: '请输入',
    type: 'number',
    unit: 'kg',
    rules: [notNegative(label)],
    showIf: ({ getProps }: Weighed) => keepsBothWeights(getProps('autoNetWeightSetting')),
  }) as const;

export const lineFields = {
  dyeVatNumber: {
    name: 'dyeVatNumber',
    label: '缸号',
    type: 'code',
  },
  labelStyleIds: {
    name: 'labelStyleIds',
    label: '不干胶样式',
    placeholder: '请选择不干胶样式',
    render: ({ input }: { input: Input<readonly Choice[] | undefined> }) => <LabelStylesField {...input} />,
  },
  grossWeightIncrement: { ...weight('毛重增量'), name: 'grossWeightIncrement' },
  netWeightDecrement: { ...weight('净重减量'), name: 'netWeightDecrement' },
  convertCoefficient: {
    name: 'convertCoefficient',
    label: '转换系数',
    rules: [{ message: '请选择不同类型的单位', check: ({ showTypeErr }: Conversion) => !showTypeErr }],
    showIf: ({ getProps }: Converted) => isOn(getProps('receptionLengthWeightCoefficientConvertSetting')),
    render: ({ input, getProps }: Weighed & { input: Input<Conversion | undefined> }) => (
      <UnitConversionField
        autoNetWeightSetting={getProps('autoNetWeightSetting')}
        value={input.value}
        onChange={(changed) => input.onChange({ ...changed, label: conversionText(changed) })}
      />
    ),
  },
} as const;

type Line = Omit<Conversion, 'showTypeErr' | 'label'> & {
  dyeVatNumber?: string | null;
  labelStyles?: readonly LabelStyleFragment[] | null;
  grossWeightIncrement?: number | null;
  netWeightDecrement?: number | null;
};

/** What a line says, as the form holds it. */
export function lineValues(line: Line): LineValues {
  const { conversionCoefficient, conversionSourceUnit, conversionTargetUnit } = line;
  return {
    dyeVatNumber: line.dyeVatNumber ?? undefined,
    labelStyleIds: line.labelStyles?.map(labelStyleOption) ?? [],
    grossWeightIncrement: numberText(line.grossWeightIncrement),
    netWeightDecrement: numberText(line.netWeightDecrement),
    convertCoefficient: {
      conversionCoefficient,
      conversionSourceUnit,
      conversionTargetUnit,
      label: conversionText(line),
    },
  };
}

const kilograms = (typed: string | undefined) => (typed === undefined ? typed : floatNumberToFixed(typed));

/** What a request says of a line. What the form doesn't show is left out: the line keeps it. */
export function lineInput(values: LineValues) {
  const { dyeVatNumber, labelStyleIds, grossWeightIncrement, netWeightDecrement, convertCoefficient } =
    values;
  return {
    dyeVatNumber,
    labelStyleIds: labelStyleIds?.map(({ value }) => value),
    grossWeightIncrement: kilograms(grossWeightIncrement),
    netWeightDecrement: kilograms(netWeightDecrement),
    ...(convertCoefficient && {
      conversionSourceUnit: convertCoefficient.conversionSourceUnit as ConvertUnit | null | undefined,
      conversionTargetUnit: convertCoefficient.conversionTargetUnit as ConvertUnit | null | undefined,
      conversionCoefficient: Number(convertCoefficient.conversionCoefficient) || null,
    }),
  };
}
