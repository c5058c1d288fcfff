/*
 * Edits the lengths and prices that are payable for one received line or for one transfer between
 * factories. Both cases share LengthEditor: the wrappers supply the query, the summary and the
 * request, and FinancialLengths picks one by the type in the route. In the editor, mode, unit,
 * level and price describe the next entry, while grades holds what was entered so far; a dialog
 * adds one length at a time to it. Nothing reaches the server until the form is saved, when owedOf
 * applies a price that was typed above to the grades and the result goes out through send.
 */
import { type ComponentProps, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { InputModal } from '@/Components/Inputs/InputModal';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { TextButton } from '@/Components/TextButton';
import { fetchQuantityModeTypes, fetchQuantityUnitTypes } from '@/Data/enumQueries';
import type {
  QuantityUnit,
  RawClothsTransferUseQuantitiesQuery,
  ReceptionItemUseQuantitiesQuery,
} from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import type { Form } from '@/Forms/form';
import { plainOptions } from '@/Forms/queryOptions';
import { enumOptions, unitOption } from '@/Forms/recordOptions';
import { useEditForm, useFieldValue } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import {
  updateRawClothsTransferFinancialQuantity,
  updateReceptionItem,
} from '@/Screens/IncomingStorage/changeQueries';
import { paramsOf } from '@/Store/navigation';
import { sendsHere } from '@/Store/press';
import { Colors, Shades, Texts } from '@/Theme/Themes';
import { amountIn, type Unit } from '@/Utilities/amounts';
import type { Question } from '@/Utilities/dialog';
import { figure } from '@/Utilities/figure';
import { floatNumberToFixed, numberText, OutOfCount } from '@/Utilities/numbers';
import { Toast } from '@/Utilities/Toast';
import { fetchRawClothsTransferUseQuantities, fetchReceptionItemUseQuantities } from '../queries';
import { GradeSections } from './GradeSections';
import {
  asQuantities,
  type GradedLengths,
  gradesOf,
  priceOf,
  totalsOf,
  withLength,
  withPrice,
} from './gradedLengths';

type Line = NonNullable<ReceptionItemUseQuantitiesQuery['receptionItem']>;
type Transfer = NonNullable<RawClothsTransferUseQuantitiesQuery['rawClothsTransfer']>;

/**
 * The first four fields describe the next entry, and only grades holds the result. The unit counts
 * for both, because it is also sent for the whole list when saving.
 */
type Values = {
  mode: Choice;
  unit: Choice;
  level?: string;
  price?: string;
  grades: Entered;
};

/** One value: of two lists of grades that were entered for the same goods, only one can be owed. */
type Entered = { value: readonly GradedLengths[]; label: string };

/**
 * The label is derived from the list each time, so list and label can't drift apart. Grades that
 * add up to 3 rolls, a length of 120 and 600 yuan read “3 匹 120，600 元”. Whatever writes to grades
 * has to go through here.
 */
const entered = (grades: readonly GradedLengths[]): Entered => {
  const { batchCount, length, amount } = totalsOf(grades);
  return { value: grades, label: `${batchCount} 匹 ${length}，${amount} 元` };
};

/**
 * What is entered, at the price that stands above it by now; nothing where nobody can tell for what that is. What has stayed
 * there from the last roll says nothing: that may have been taken out again.
 */
const owedOf = ({ isTyped }: Pick<Form<Values>, 'isTyped'>, { grades, level, price }: Partial<Values>) =>
  withPrice(
    grades?.value ?? [],
    (isTyped('level') || isTyped('price') ? level?.trim() : undefined) ?? '',
    price && isTyped('price') ? floatNumberToFixed(price, 5) : undefined,
  );

type Host = {
  /** Once something was entered, all that follows is entered in the same way. */
  isSettled: boolean;
  /** A transfer is paid in the unit in which it was counted: no request can name another. */
  keepsUnit?: boolean;
};

/**
 * The entry fields and the list of grades stand on separate cards. isSettled and keepsUnit aren't
 * form values: they come in as props from LengthEditor, and the fields read them through getProps.
 */
const ReceptionItemFinancialForm = defineForm<Values>()({
  composeGpl: [fetchQuantityUnitTypes, fetchQuantityModeTypes, props<Host>()],
  layout: [['mode', 'unit', 'level', 'price'], ['grades']],
  fields: [
    {
      name: 'mode',
      label: '模式',
      required: true,
      type: 'buttons',
      initialValue: { value: 'general', label: '粗码模式' },
      options: ({ getProps }) =>
        plainOptions(getProps('quantityModeTypes'), enumOptions(getProps('quantityModeTypes'))),
      // Rolls measured one by one and lengths given for a whole batch aren't mixed in one record,
      // so the choice disappears after the first entry.
      showIf: ({ getProps }) => !getProps('isSettled'),
    },
    {
      name: 'unit',
      label: '单位',
      required: true,
      type: 'buttons',
      // With keepsUnit the list is cut down to the unit that the form already holds, so the
      // buttons still show it but offer no other. While the units are loading there is nothing to
      // filter, which the optional call allows for.
      options: ({ form, getProps }) => {
        const units = enumOptions(getProps('quantityUnitTypes'));
        const own = form.getFieldValue('unit')?.value;
        return plainOptions(
          getProps('quantityUnitTypes'),
          getProps('keepsUnit') ? units?.filter(({ value }) => value === own) : units,
        );
      },
    },
    {
      name: 'level',
      label: '等级',
      // Naming a grade that is already in the list brings up its price, so a further length can be
      // added at the same one. A price that was typed by hand has precedence and isn't
      // overwritten.
      onChange: ({ form, value }) => {
        const known = priceOf(form.getFieldValue('grades')?.value ?? [], value);
        if (known && !form.isTyped('price')) form.setFieldsValue({ price: numberText(known) });
      },
    },
    {
      name: 'price',
      label: '单价',
      type: 'number',
      // The price is per unit of length, so its caption follows the unit field: with 米 chosen it
      // reads “元 / 米”.
      unit: ({ form }) => `元 / ${form.getFieldValue('unit')?.label ?? ''}`,
      goesWith: ['unit'],
    },
    {
      name: 'grades',
      label: '应付数量',
      // Shows the grades as they would be saved, with a price typed above already applied. Where
      // owedOf can't tell which grade that price is for, the list appears as it was entered.
      // Changes made in the sections are wrapped by entered, so the label is worked out anew.
      render: ({ input, form }) => (
        <GradeSections
          grades={owedOf(form, form.getFieldsValue()) ?? input.value?.value ?? []}
          unit={form.getFieldValue('unit')?.label ?? ''}
          onChange={(grades) => input.onChange(entered(grades))}
        />
      ),
    },
  ],
});

/**
 * What was entered in another unit isn't the same in this one, unless that was wrong: as it was for somebody who has only just
 * entered all of it.
 */
function moved(form: Form<Values>, unit: Choice, owed: readonly GradedLengths[]): Question | undefined {
  // Grades without a unit of their own can't conflict with the chosen one and are left out.
  const others = owed.filter((grade) => grade.unit && grade.unit.value !== unit.value);
  // Looks at the stored value and not at the present one: a record is new as long as nothing had
  // been saved for it before.
  const isNew = !form.stored('grades')?.value.length;
  // No question is needed when each grade fits the unit, or when a new record was entered wholly
  // in another one: there the unit is simply being corrected. If just some of the new grades
  // differ, the question still comes.
  if (!others.length || (isNew && others.length === owed.length)) return undefined;
  const { length } = totalsOf(others);
  // The figure stays and only the unit changes, without conversion. If 100 米 had been entered and
  // 码 is chosen now, the message says that 100 米 becomes 100 码.
  return {
    title: '单位已修改',
    message: `原有的应付数量 ${length} ${others[0]!.unit!.label}将变为 ${length} ${unit.label}`,
    confirm: '仍要保存',
  };
}

/** What the next entry takes from the form. */
const ofEntry = ['mode', 'unit', 'level', 'price'] as const;

/**
 * Turns a record into the values the form starts with. It serves both kinds of record, as they
 * have these five fields in common.
 */
function valuesOf({
  financialQuantities,
  detailPrice,
  currencyUnit,
  quantityUnitLabel,
  unifiedFinancialQuantityUnitLabel,
}: Line | Transfer) {
  // Until something was entered, it may be payable in no unit yet.
  const label = unifiedFinancialQuantityUnitLabel ?? quantityUnitLabel;
  // Stays undefined when the record names no unit at all; the unit is a required field, so the
  // user has to choose one before an entry can be made.
  const unit = label ? unitOption(label) : undefined;
  const grades = gradesOf(financialQuantities, unit);
  // Separates the case of exactly one grade from the others. Its own price can stand in the price
  // field; with several grades, or none, no single one would be right, and the detail price is
  // used instead.
  const [only, ...others] = grades;
  // A missing currency counts as yuan. For another currency the price is left empty, because the
  // field is labelled in yuan and the figure would be read as such.
  return {
    grades: entered(grades),
    // The price stands here in yuan.
    price:
      (currencyUnit ?? 'rmb') === 'rmb'
        ? numberText(only && !others.length ? only.price : detailPrice)
        : undefined,
    unit,
  };
}

/**
 * Kept as text, exactly as typed, so that a half-finished number such as “12.” isn't changed under
 * the user's hands. Conversion happens in problemOf and when the entry is added.
 */
type Typed = { length: string; batchCount: string };

const nothing: Typed = { length: '', batchCount: '' };

/** What was sent, until something is entered: its length stays open where nobody knows it in that unit. */
function expectedOf(record: Line | Transfer, unit: Unit): Typed {
  const { expectedQuantity: value, expectedBatchCount, financialQuantities } = record;
  // The expected length covers all that was sent. Offering it again after a first entry would
  // invite counting the same goods twice.
  if (financialQuantities.length) return nothing;
  // A transfer is paid in its own unit.
  const cloth = 'productVariant' in record ? record.productVariant.product : undefined;
  // A received line knows its cloth, which is handed over for the conversion between units; a
  // transfer has no productVariant and gets none. Where no amount can be worked out the length
  // becomes 0, which leaves the field blank below.
  const length = amountIn(unit, { value, unit: record.quantityUnitLabel, cloth }) ?? 0;
  // A length of 45.5 is offered as “45.50”. Zero becomes an empty field and not “0”, so the
  // placeholder shows and the user is asked for a figure.
  return {
    length: length > 0 ? length.toFixed(2) : '',
    batchCount: expectedBatchCount > 0 ? String(expectedBatchCount) : '',
  };
}

/** Why a length can't be entered. */
function problemOf({ length, batchCount }: Typed, isDetailed: boolean, price: string | undefined) {
  // Covers several cases at once: an empty text and “0” both convert to 0, other text to NaN, and
  // all of them count as no length.
  if (!Number(length)) return '请输入长度';
  if (Number(length) > OutOfCount) return '输入长度不能超过1亿';
  // The number of rolls is asked for only when a length stands for a whole batch. It is cut to a
  // whole number first, as it is when added, so “0.5” is refused as no roll.
  if (!isDetailed && !Math.trunc(Number(batchCount))) return '请输入匹数';
  // Length and price may each be within bounds while their product isn't. Without a price the
  // amount is 0 and passes.
  if (Number(length) * Number(price || 0) > OutOfCount) return '金额不能超过1亿！';
  return undefined;
}

type Query = ComponentProps<typeof FormScreen>['query'] & { refetch: () => Promise<any> };

/**
 * What differs between a received line and a transfer. recordIn finds the record inside an answer
 * of the query, mode can fix the way of entering from outside, and send gets the finished grades
 * with the chosen unit, which a caller may ignore.
 */
type EditorProps = {
  query: Query;
  record: Line | Transfer | null | undefined;
  recordIn: (answer: any) => Line | Transfer | null | undefined;
  mode?: string | null;
  keepsUnit?: boolean;
  summary: readonly (readonly [label: string, value: string, difference?: string])[];
  send: (grades: ReturnType<typeof asQuantities>, unit: QuantityUnit) => Promise<unknown>;
};

/** What a processed line is paid by: a length for each grade, or one for each roll. */
const LengthEditor = withData([props<EditorProps>()], function LengthEditor(editor) {
  const { query, record, recordIn, summary, send } = editor;
  // The starting values are taken from the query's answer through recordIn, so the editor needn't
  // know which query it is. An answer without a record yields no values.
  const form: Form<Values> = useEditForm<Values, any>(query, (answer) => {
    const found = recordIn(answer);
    return found && valuesOf(found);
  });
  // Read through hooks so that the component renders again when one of them changes. The totals
  // below depend on all three, and reading them from the form directly wouldn't trigger that.
  const [grades, level, price] = [
    useFieldValue(form, 'grades'),
    useFieldValue(form, 'level'),
    useFieldValue(form, 'price'),
  ];
  const chosenUnit = useFieldValue(form, 'unit');
  const unit = chosenUnit?.label ?? '';
  const chosenMode = useFieldValue(form, 'mode')?.value;
  // Remembers the mode of the last entry made on this screen. Before saving, the record itself
  // can't tell, since its stored quantities are still the old ones.
  const [settled, setSettled] = useState<string>();
  // The order matters: a mode given by the route comes first, then that of the quantities already
  // stored, then that of an entry just made. Only when all three are missing do the mode buttons
  // decide.
  const known = editor.mode ?? record?.financialQuantities[0]?.mode ?? settled;
  const isDetailed = (known ?? chosenMode) === 'detail';
  const title = isDetailed ? '细码信息' : '粗码信息';
  // The same calculation as on saving, so the totals on screen include a typed price before it is
  // sent. Where that price can't be assigned to a grade, the plain list is added up.
  const totals = totalsOf(owedOf(form, { grades, level, price }) ?? grades?.value ?? []);

  const [isOpen, setIsOpen] = useState(false);
  // Undefined means that nobody has touched the dialog yet, and only then are the expected figures
  // offered. After an entry it is set to empty texts and not back to undefined, so the suggestion
  // doesn't return.
  const [typed, setTyped] = useState<Typed>();
  // Nobody knows the length of a single roll.
  const entry = typed ?? (record && !isDetailed ? expectedOf(record, chosenUnit) : nothing);

  // The fields outside the dialog are validated first, because they can't be corrected while it
  // covers them.
  const open = () => {
    const { message } = form.validateFields(ofEntry);
    if (message) Toast.fail(message);
    else setIsOpen(true);
  };
  // Validates again before anything changes, since the entry needs the form's values as well as
  // its own. A problem with the length is reported ahead of one in the form. Returns whether the
  // entry was added, which the dialog uses to decide whether to close.
  const add = () => {
    const { message, values } = form.validateFields(ofEntry);
    const problem = problemOf(entry, isDetailed, values.price) ?? message;
    if (problem) {
      Toast.fail(problem);
      return false;
    }
    // In detailed mode each length stands for one roll, so no separate count is given. Otherwise
    // the one length covers the number of rolls typed beside it. A blank level becomes null,
    // meaning goods without a grade.
    const added = {
      level: values.level || null,
      isDetailed,
      lengths: [Number(entry.length)],
      batchCount: isDetailed ? 0 : Math.trunc(Number(entry.batchCount)),
      price: floatNumberToFixed(values.price, 5),
      unit: values.unit,
    };
    // Starts from the form's present list and not from the one of the last render, so that an
    // entry is added to everything entered before it.
    form.type('grades', entered(withLength(form.getFieldValue('grades')?.value ?? [], added)));
    setTyped(nothing);
    // Recorded together with the first entry, so the mode buttons vanish and the next entry is
    // made in the same way.
    setSettled(isDetailed ? 'detail' : 'general');
    // The price has gone to this grade: another one that is named next keeps its own.
    form.resetFields(['level', 'price']);
    // Rolls come in series of the same grade and price, so both are put back and the dialog stays
    // open for the next one. They are put back after the reset, which ends their state as typed:
    // owedOf then no longer takes them for a new price.
    if (isDetailed) form.setFieldsValue({ level: values.level, price: values.price });
    else setIsOpen(false);
    return true;
  };

  const { submit, submitting } = useSubmit<Values, unknown>({
    form,
    // Runs on the values before they are sent and can answer in three ways: a text refuses, an
    // object with a field name points at the field to correct, and the question from moved lets
    // the user confirm.
    check: (values) => {
      // Undefined here means that a price or level was typed which can't be matched to any of the
      // grades entered.
      const owed = owedOf(form, values);
      if (owed)
        return totalsOf(owed).amount > OutOfCount ? '合计的金额不能大于1亿!' : moved(form, values.unit, owed);
      // With several grades and no level, the price could belong to any of them, so the level is
      // asked for. In the remaining case the named grade has no quantity yet, and the message
      // leads to the button that adds one.
      return values.grades.value.length > 1 && !values.level
        ? { at: 'level', message: '请填写这个单价是哪个等级的' }
        : { at: 'price', message: `${values.level ?? ''} 还没有应付数量，请点击“开始创建”`.trim() };
    },
    // Recalculates with owedOf, so what is sent has the same prices that were checked and shown.
    send: (values) => send(asQuantities(owedOf(form, values) ?? []), values.unit.value as QuantityUnit),
    success: '更新成功',
  });
  // Binds the field definitions to this form. Besides the known mode, a roll count above zero also
  // settles it, which covers lists that were filled through the sections themselves.
  const Fields = createFormElement(form, ReceptionItemFinancialForm);
  return (
    <FormScreen
      title={title}
      action="开始创建"
      submit={open}
      headerRight={
        <TextButton title={submitting ? '保存中...' : '保存'} busy={submitting} onPress={sendsHere(submit)} />
      }
      form={form}
      query={query}
    >
      <View style={styles.summary}>
        {summary.map(([label, value, difference]) => (
          <View key={label} style={styles.fact}>
            <Text style={styles.label}>{label}</Text>
            <Text style={styles.value}>
              {value}
              {!!difference && <Text style={styles.difference}>{` ${difference}`}</Text>}
            </Text>
          </View>
        ))}
        <Text style={styles.totals}>
          {`当前已创建 ${totals.batchCount} 匹 ${totals.length} ${unit}，共计 ${totals.amount} 元`}
        </Text>
      </View>
      <Fields isSettled={!!known || totals.batchCount > 0} keepsUnit={editor.keepsUnit} />
      <InputModal
        visible={isOpen}
        title={title}
        saveText=" "
        width={250}
        needKeyboardAware
        extraKeyboardScrollHeight={200}
        onSave={() => add() && setIsOpen(false)}
        onClose={() => setIsOpen(false)}
      >
        <View style={styles.fields}>
          <TextInputField
            autoFocus
            selectTextOnFocus
            label="长度"
            placeholder="请输入长度"
            keyboardType="numeric"
            unit={unit}
            value={entry.length}
            onChange={(length) => setTyped({ ...entry, length })}
          />
          {!isDetailed && (
            <TextInputField
              selectTextOnFocus
              label="匹数"
              placeholder="请输入匹数"
              keyboardType="numeric"
              unit="匹"
              value={entry.batchCount}
              onChange={(batchCount) => setTyped({ ...entry, batchCount })}
            />
          )}
          <Button title="创建" onPress={add} style={styles.create} />
        </View>
      </InputModal>
    </FormScreen>
  );
});

/**
 * Missing figures read as 0: a count of 3 with “120 米” gives “3 匹 120 米”, and nothing at all gives
 * “0 匹 0”.
 */
const rolls = (count: number | null | undefined, quantity: string | number | null | undefined) =>
  `${count ?? 0} 匹 ${quantity ?? 0}`;

/**
 * A difference that rounds to zero yields undefined, so the summary shows no difference beside the
 * value.
 */
const difference = (line: Line, name: 'receivedExpectedDiff' | 'completedReceivedDiff') =>
  floatNumberToFixed(line[name]) ? figure(line, 'expectedQuantity', line[name]) : undefined;

const ReceptionItemLengths = withData(
  [fetchReceptionItemUseQuantities, updateReceptionItem],
  function ReceptionItemLengths({ receptionItem: query, updateReceptionItem, route }) {
    // The record's id comes from the route and is used for the update; the figures shown come from
    // the query, which may still be loading. The summary stays empty until then.
    const { data, mode } = paramsOf<'updaterReceptionItemDetail'>(route);
    const { receptionItem: line } = query;
    return (
      <LengthEditor
        query={query}
        record={line}
        recordIn={({ receptionItem }: ReceptionItemUseQuantitiesQuery) => receptionItem}
        mode={mode}
        summary={
          line
            ? [
                [
                  '到货详情',
                  rolls(line.receivedBatchCount, line.receivedQuantityWithLabelUnit),
                  difference(line, 'receivedExpectedDiff'),
                ],
                [
                  '打卷详情',
                  rolls(line.completedBatchCount, line.completedQuantityWithLabelUnit),
                  difference(line, 'completedReceivedDiff'),
                ],
              ]
            : []
        }
        send={(financialQuantities, financialQuantityUnit) =>
          updateReceptionItem({
            variables: {
              input: { id: data.id, financialQuantityUnit, financialQuantities, currencyUnit: 'rmb' },
            },
          })
        }
      />
    );
  },
);

/**
 * Sends no unit with the quantities, which is why keepsUnit is set: a unit chosen here would be
 * lost on saving. The summary compares what was passed on with what the other factory signed for.
 */
const TransferLengths = withData(
  [fetchRawClothsTransferUseQuantities, updateRawClothsTransferFinancialQuantity],
  function TransferLengths({
    rawClothsTransfer: query,
    updateRawClothsTransferFinancialQuantity: update,
    route,
  }) {
    const { data, mode } = paramsOf<'updaterReceptionItemDetail'>(route);
    const { rawClothsTransfer: transfer } = query;
    return (
      <LengthEditor
        query={query}
        record={transfer}
        recordIn={({ rawClothsTransfer }: RawClothsTransferUseQuantitiesQuery) => rawClothsTransfer}
        mode={mode}
        keepsUnit
        summary={
          transfer
            ? [
                ['转厂详情', rolls(transfer.batchCount, figure(transfer, 'quantity'))],
                ['签收详情', rolls(transfer.receivedBatchCount, figure(transfer, 'receivedQuantity'))],
              ]
            : []
        }
        send={(financialQuantities) => update({ variables: { input: { id: data.id, financialQuantities } } })}
      />
    );
  },
);

/** What is payable for goods that came in, or that one factory passed on to another. */
export function FinancialLengths(screen: ComponentProps<typeof TransferLengths>) {
  // Each case has its own queries and requests, so the choice is made between two components and
  // only the one needed is mounted.
  const { type } = paramsOf<'updaterReceptionItemDetail'>(screen.route!);
  return type === 'RawClothsTransfer' ? (
    <TransferLengths {...screen} />
  ) : (
    <ReceptionItemLengths {...screen} />
  );
}

const styles = StyleSheet.create({
  summary: {
    gap: 8,
    marginBottom: 10,
    paddingVertical: 12,
    paddingHorizontal: 15,
    backgroundColor: Colors.snow,
  },
  fact: { flexDirection: 'row', justifyContent: 'space-between', gap: 10 },
  label: Texts.label,
  value: { ...Texts.text, flexShrink: 1, textAlign: 'right' },
  difference: { color: Colors.fire },
  totals: { fontSize: 16, lineHeight: 22, color: Shades.granite },
  fields: { gap: 5, paddingBottom: 10, backgroundColor: Colors.snow },
  create: { marginHorizontal: 10 },
});
