/*
 * Describes the form in which a roll is typed in by hand: a main quantity, a second one beside it,
 * vat, printing choices and grade. What `composeGpl` names, queries and the props of `Host` alike,
 * is read through `getProps`, and options, visibility and hints are worked out from it. The main
 * unit steers the second one: `secondaryUnits` serves both the change handler and the buttons, so
 * the two agree on what may be chosen. Net and gross weight are shown as a hint and are not
 * written into the values.
 */
import { TextInputField } from '@/Components/Inputs/TextInputField';
import {
  fetchQuantityLengthUnitTypes,
  fetchQuantityUnitTypes,
  fetchQuantityWeightUnitTypes,
} from '@/Data/enumQueries';
import type { ReceptionItemFragment } from '@/Data/generated/graphql';
import { autoNetWeightSetting } from '@/Data/settingQueries';
import { props } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { enumOptions, namedOption } from '@/Forms/recordOptions';
import { fetchBatchClothLevel } from '@/Screens/BatchCloths/queries';
import type { PrintSetting } from '@/Store/printSetting';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { keepsBothWeights } from '../lineFields';

/**
 * Quantities stay the text that was typed; rules and hints turn them into numbers when they need
 * one.
 */
export type RollValues = {
  actualUnit: Choice;
  actualValue: string;
  actualSecondaryUnit?: Choice;
  actualSecondaryValue?: string;
  dyeVat?: string;
  vatCount?: string;
  needCopy: { value: 0 | 1 | 2; label: string };
  printMethod: { value: PrintSetting['printMethod']; label: string };
  qcLevel?: Choice;
};

type Host = {
  item: ReceptionItemFragment;
  hasConversionCoefficient: boolean;
  /** How many rolls were entered here: after each, the next quantity is typed at once. */
  entered: number;
};

type Units = ReturnType<typeof enumOptions>;

/**
 * The order counts twice: it is the order of the buttons, and the field below takes `copies[2]` as
 * its initial value, so moving an entry changes the default from 0 copies.
 */
const copies: RollValues['needCopy'][] = [
  { value: 1, label: '单' },
  { value: 2, label: '双' },
  { value: 0, label: '否' },
];

/**
 * Unlike `copies`, no entry is preselected in the field below, which is required all the same.
 */
export const printMethods: RollValues['printMethod'][] = [
  { value: 'local', label: '内' },
  { value: 'mqtt', label: '外' },
];

/** Both weights of a roll, as they follow from the one on the scales. */
function weightHint(typed: string | undefined, item: ReceptionItemFragment) {
  // With 20 typed, a decrement of 0.5 and an increment of 0.3, the hint reads net 19.5 and gross
  // 20.3. An offset that is null counts as 0, and a weight of 0 gives no hint.
  const weight = floatNumberToFixed(typed);
  if (!weight) return undefined;
  const net = floatNumberToFixed(weight - (item.netWeightDecrement ?? 0));
  const gross = floatNumberToFixed(weight + (item.grossWeightIncrement ?? 0));
  return `净重${net}公斤, 毛重${gross}公斤`;
}

/**
 * Typed after the parameter of `enumOptions`, so that the lists go in just as the queries deliver
 * them.
 */
type Measured = {
  quantityLengthUnitTypes: Parameters<typeof enumOptions>[0];
  quantityWeightUnitTypes: Parameters<typeof enumOptions>[0];
};

/**
 * Compares by value, as the labels don't matter. While the list is missing, nothing is among it.
 */
const isAmong = (units: Units, unit: Choice | undefined) =>
  !!units?.some(({ value }) => value === unit?.value);

/** A length is weighed besides, and all else measured. */
function secondaryUnits(unit: Choice | undefined, lists: Measured): Units {
  // With metres as the main unit the weights are offered, with kilograms the lengths. The lengths
  // are also what is left while no main unit is chosen.
  const lengths = enumOptions(lists.quantityLengthUnitTypes);
  return isAmong(lengths, unit) ? enumOptions(lists.quantityWeightUnitTypes) : lengths;
}

export const manualReceptionFormDefinition = defineForm<RollValues>()({
  name: '手动入仓',
  composeGpl: [
    autoNetWeightSetting,
    fetchQuantityUnitTypes,
    fetchQuantityLengthUnitTypes,
    fetchQuantityWeightUnitTypes,
    fetchBatchClothLevel,
    props<Host>(),
  ],
  layout: [
    ['actualUnit', 'actualValue'],
    ['actualSecondaryUnit', 'actualSecondaryValue'],
    ['dyeVat', 'vatCount'],
    ['needCopy', 'printMethod'],
    ['qcLevel'],
  ],
  fields: [
    {
      name: 'actualUnit',
      label: '主单位',
      required: '请选择主单位',
      // Takes the new unit from `value`. A second quantity typed before belongs to the old pair of
      // units and is dropped in any case. Its unit survives if it is still offered: from one
      // length to another, kilograms stay chosen; from metres to kilograms the list turns to
      // lengths, and kilograms are cleared.
      onChange({ form, getProps, value }) {
        const units = secondaryUnits(value, {
          quantityLengthUnitTypes: getProps('quantityLengthUnitTypes'),
          quantityWeightUnitTypes: getProps('quantityWeightUnitTypes'),
        });
        const chosen = form.getFieldValue('actualSecondaryUnit');
        form.setFieldsValue({
          actualSecondaryValue: undefined,
          actualSecondaryUnit: isAmong(units, chosen) ? chosen : undefined,
        });
      },
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('quantityUnitTypes')),
    },
    {
      name: 'actualValue',
      placeholder: '请输入',
      required: '请输入主单位数量',
      rules: [{ check: (quantity) => floatNumberToFixed(quantity) > 0, message: '请输入数量' }],
      render({ input, form, getProps }) {
        // The main quantity gets the hint if it is in kilograms and the setting asks for both
        // weights.
        const isWeighed =
          form.getFieldValue('actualUnit')?.value === 'kg' &&
          keepsBothWeights(getProps('autoNetWeightSetting'));
        // As the key, a new count mounts a fresh input, and `autoFocus` works only on mounting. At
        // 0 the keyboard stays away; from 0 to 1 the input is replaced and takes the focus.
        const entered = getProps('entered');
        return (
          <TextInputField
            {...input}
            key={entered}
            autoFocus={entered > 0}
            spoken="主单位数量"
            keyboardType="numeric"
            unit={isWeighed ? weightHint(input.value, getProps('item')) : undefined}
          />
        );
      },
    },
    {
      name: 'actualSecondaryUnit',
      label: '副单位',
      // Must be the same condition as that of `actualSecondaryValue`, or a unit would stand
      // without its quantity.
      showIf: ({ getProps }) => !getProps('hasConversionCoefficient'),
      // Without its unit the quantity would be lost.
      rules: (form) =>
        form.getFieldValue('actualSecondaryValue')?.trim()
          ? [{ required: true, message: '请选择副单位' }]
          : [],
      type: 'buttons',
      // Must build the same list as `onChange` of the main unit, or a unit kept there could be
      // missing among the buttons.
      options: ({ form, getProps }) =>
        secondaryUnits(form.getFieldValue('actualUnit'), {
          quantityLengthUnitTypes: getProps('quantityLengthUnitTypes'),
          quantityWeightUnitTypes: getProps('quantityWeightUnitTypes'),
        }),
    },
    {
      name: 'actualSecondaryValue',
      placeholder: '请输入',
      rules: [{ check: (quantity) => floatNumberToFixed(quantity) > 0, message: '请输入数量' }],
      showIf: ({ getProps }) => !getProps('hasConversionCoefficient'),
      render({ input, form, getProps }) {
        const item = getProps('item');
        const lengths = enumOptions(getProps('quantityLengthUnitTypes'));
        // Here the offsets of the line decide, not the setting: if both are 0 or null, net and
        // gross would equal what was typed. The main unit has to be a length, as only then is the
        // second quantity a weight.
        const isWeighed =
          !!(item.grossWeightIncrement || item.netWeightDecrement) &&
          isAmong(lengths, form.getFieldValue('actualUnit'));
        return (
          <TextInputField
            {...input}
            spoken="副单位数量"
            keyboardType="numeric"
            unit={isWeighed ? weightHint(input.value, item) : undefined}
          />
        );
      },
    },
    { name: 'dyeVat', label: '缸号' },
    {
      name: 'vatCount',
      label: '卷号',
      type: 'digits',
      required: true,
      // Blanks alone don't count as a vat, so the number of the roll isn't asked for then.
      showIf: ({ form }) => form.getFieldValue('dyeVat')?.trim(),
    },
    {
      name: 'needCopy',
      isSent: false,
      label: '打印数量',
      type: 'buttons',
      options: copies,
      initialValue: copies[2],
      required: true,
    },
    {
      name: 'printMethod',
      isSent: false,
      label: '打印方式',
      type: 'buttons',
      options: printMethods,
      required: true,
    },
    {
      name: 'qcLevel',
      label: '布匹等级',
      type: 'buttons',
      // Without a list of grades the field has no options; it isn't required.
      options: ({ getProps }) => getProps('qcLevels').qcLevels?.map(namedOption),
    },
  ],
});
