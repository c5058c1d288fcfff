import type { ReactNode } from 'react';
import { View } from 'react-native';
import { DateField } from '@/Components/Dates/DateField';
import { DateRangeField } from '@/Components/Dates/DateRangeField';
import { NoticeBar } from '@/Components/Display/NoticeBar';
import { OptionButtonsField } from '@/Components/Inputs/OptionButtonsField';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { ToggleField } from '@/Components/Inputs/ToggleField';
import { MemberSelectField } from '@/Components/Members/MemberSelectField';
import type { SelectOption } from '@/Components/Pickers/options';
import { SearchSelectField } from '@/Components/Pickers/SearchSelectField';
import { SelectField } from '@/Components/Pickers/SelectField';
import { ImageUploadField } from '@/Components/Pictures/ImageUploadField';
import { picturesLast } from '@/Platform/keptPictures';
import { toDate } from '@/Utilities/dates';
import type { Field, Input } from '../defineForm';
import { passes, type Rule } from '../form';
import { groupedPeople, orderOptions, pagedOptions, plainOptions } from '../queryOptions';
import { namedOption } from '../recordOptions';
import type { Lists } from './dynamicGPLCompose';
import { type CustomField, type CustomValue, type Entry, isTrue, textsOf, typedTypes } from './values';

type Type = CustomField['type'];
type Excluded = { readonly [T in Type]?: readonly Pick<SelectOption, 'value'>[] };
type DeleteOption = (option: SelectOption) => void;

type Drawing = {
  input: Input<any>;
  column: CustomField;
  list: <Name extends keyof Lists>(name: Name) => Lists[Name];
  /** The column's own choices. */
  choices: SelectOption[];
  onDelete?: DeleteOption;
};
type Draw = (drawing: Drawing) => ReactNode;

/** Customers are also found by their contact persons. */
const customers = ({ list }: Drawing) =>
  groupedPeople(list('customersGrouped'), 'customersGrouped', 'nameOrContactNameCont');

const factories = ({ list }: Drawing) => groupedPeople(list('factoriesGrouped'), 'factoriesGrouped');

const suppliers = ({ list }: Drawing) => groupedPeople(list('suppliersGrouped'), 'suppliersGrouped');

const productions = ({ list }: Drawing) =>
  pagedOptions(list('productionSn'), 'productions', ({ id, sn }) => ({ value: id, label: sn }), 'snCont');

const orders = ({ list }: Drawing) => orderOptions(list('ordersIndex'));

const carriers = ({ list }: Drawing) =>
  pagedOptions(list('logisticsCompanies'), 'logisticsCompanies', namedOption, 'pyNameCont');

function materials({ list }: Drawing) {
  const all = list('materials');
  return plainOptions(all, all.materials?.map(namedOption));
}

const ownChoices = ({ choices, onDelete }: Drawing) => ({ optionsData: choices, onDelete });

const date =
  (mode: 'date' | 'datetime'): Draw =>
  ({ input }) => <DateField {...input} mode={mode} initialValue={new Date()} />;

// A number of the company's own is no quantity: the limit of quantities doesn't hold for it.
const number: Draw = ({ input }) => (
  <TextInputField {...input} numericType="unlimited" keyboardType="numeric" />
);
const text: Draw = ({ input }) => <TextInputField {...input} />;

/** Tables are only shown. */
const draws: Record<Exclude<Type, 'table_field'>, Draw> & { table_field?: undefined } = {
  attachments_field: ({ input }) => (
    <View>
      <ImageUploadField {...input} />
      {!picturesLast && input.value?.length > 0 && (
        <NoticeBar content="刷新页面后，这些图片需要重新添加" fontSize={12} />
      )}
    </View>
  ),
  customer_select_field: (drawing) => <MemberSelectField {...drawing.input} {...customers(drawing)} />,
  customer_multiple_select_field: (drawing) => (
    <MemberSelectField checkMode {...drawing.input} {...customers(drawing)} />
  ),
  factory_select_field: (drawing) => <MemberSelectField {...drawing.input} {...factories(drawing)} />,
  factory_multiple_select_field: (drawing) => (
    <MemberSelectField checkMode {...drawing.input} {...factories(drawing)} />
  ),
  supplier_select_field: (drawing) => <MemberSelectField {...drawing.input} {...suppliers(drawing)} />,
  supplier_multiple_select_field: (drawing) => (
    <MemberSelectField checkMode {...drawing.input} {...suppliers(drawing)} />
  ),
  production_select_field: (drawing) => <SelectField {...drawing.input} {...productions(drawing)} />,
  production_multiple_select_field: (drawing) => (
    <SearchSelectField search {...drawing.input} {...productions(drawing)} />
  ),
  order_select_field: (drawing) => <SelectField {...drawing.input} {...orders(drawing)} />,
  order_multiple_select_field: (drawing) => (
    <SearchSelectField search {...drawing.input} {...orders(drawing)} />
  ),
  logistics_company_select_field: (drawing) => <SelectField {...drawing.input} {...carriers(drawing)} />,
  logistics_company_multiple_select_field: (drawing) => (
    <SearchSelectField search {...drawing.input} {...carriers(drawing)} />
  ),
  material_select_field: (drawing) => <SelectField {...drawing.input} {...materials(drawing)} />,
  material_multiple_select_field: (drawing) => (
    <SearchSelectField search {...drawing.input} {...materials(drawing)} />
  ),
  employee_select_field: (drawing) => <SelectField {...drawing.input} {...ownChoices(drawing)} />,
  employee_multiple_select_field: (drawing) => (
    <SearchSelectField {...drawing.input} {...ownChoices(drawing)} />
  ),
  select_field: (drawing) => <SelectField {...drawing.input} {...ownChoices(drawing)} />,
  multiple_select_field: (drawing) => <SearchSelectField {...drawing.input} {...ownChoices(drawing)} />,
  radio_field: ({ input, column }) => (
    <OptionButtonsField {...input} data={column.collection?.map((each) => ({ value: each, label: each }))} />
  ),
  date_field: date('date'),
  datetime_field: date('datetime'),
  date_range_field: ({ input: { value, ...input } }) => (
    // What the wheels show at first can be confirmed as it stands.
    <DateRangeField
      {...input}
      {...(value ? { value } : { initialValue: [new Date(), new Date()] })}
      mode="date"
    />
  ),
  boolean_field: ({ input }) => <ToggleField {...input} />,
  decimal_field: number,
  integer_field: number,
  input_field: text,
  text_field: text,
};

/** What the field holds before anybody touches it: whatever will be sent is shown. */
function initialValue({ type, defaultVal, validations }: CustomField) {
  if (typedTypes.includes(type)) return defaultVal ?? undefined;
  if (type === 'date_field' || type === 'datetime_field') return toDate(defaultVal);
  if (type === 'select_field' || type === 'radio_field')
    return defaultVal ? { value: defaultVal, label: defaultVal } : undefined;
  // A switch always shows one of two states, and must show the one that is sent. One that must say something says no.
  if (type !== 'boolean_field') return undefined;
  return defaultVal ? isTrue(defaultVal) : validations?.presence ? false : undefined;
}

function rulesOf({ label, validations }: CustomField): Rule[] {
  const { is, maximum, minimum } = validations?.length ?? {};
  const long = (fits: (length: number) => boolean, message: string): Rule => ({
    check: (value) => (typeof value !== 'string' && !Array.isArray(value)) || fits(value.length),
    message: label + message,
  });
  return [
    ...(validations?.presence || validations?.acceptance
      ? [{ required: true as const, message: `请填写${label}` }]
      : []),
    ...(is == null ? [] : [long((length) => length === is, `长度需等于${is}`)]),
    ...(maximum == null ? [] : [long((length) => length <= maximum, `长度需小于${maximum}`)]),
    ...(minimum == null ? [] : [long((length) => length >= minimum, `长度需大于${minimum}`)]),
  ];
}

/**
 * The form field of a column that a company has added, none for a type that this version doesn't know. `excluded`
 * holds the options that are not offered, by the type of their fields; with `onDelete` options can be deleted.
 */
export function getDynamicFormField(
  column: CustomField,
  excluded: Excluded = {},
  onDelete?: DeleteOption,
): Field | undefined {
  const draw = draws[column.type];
  if (!draw) return undefined;
  const { name, label, hint, type } = column;
  const left = new Set(excluded[type]?.map(({ value }) => value));
  const choices = (column.collectionForUi ?? []).filter(({ value }) => !left.has(value));
  return {
    name,
    label,
    title: label,
    // Without a word, nobody sees that something can be typed there.
    placeholder: hint || (typedTypes.includes(type) ? `请填写${label}` : undefined),
    tag: 'dynamic',
    initialValue: initialValue(column),
    rules: rulesOf(column),
    render: ({ input, getProps }) => draw({ input, column, list: getProps, choices, onDelete }),
  };
}

/** The form fields of all columns of a record type: the one that the company lists last comes first. */
export const getDynamicFormFields = (
  columns: readonly CustomField[],
  excluded?: Excluded,
  onDelete?: (option: SelectOption, column: CustomField) => void,
): Field[] =>
  [...columns].reverse().flatMap((column) => {
    const deleteOption = onDelete && ((option: SelectOption) => onDelete(option, column));
    return getDynamicFormField(column, excluded, deleteOption) ?? [];
  });

/**
 * The form fields that correct what a record holds. Its pictures stay there and out of the form, so nobody has to take them
 * once more.
 */
export const getDynamicEditFields = (
  columns: readonly CustomField[],
  saved: readonly CustomValue[],
): Field[] => {
  const pictured = new Set(
    saved
      .filter((one) => one.column.type === 'attachments_field' && textsOf(one).length)
      .map(({ column }) => column.name),
  );
  return getDynamicFormFields(columns).map((field) =>
    pictured.has(field.name) ? { ...field, rules: [] } : field,
  );
};

/** What the form of these columns would object to, had it been asked: a flow can be led past it. */
export function objectionTo(columns: readonly CustomField[], entries: readonly Entry[]): string | undefined {
  for (const column of [...columns].reverse()) {
    const entry = entries.find(({ name }) => name === column.name);
    const value = entry && 'value' in entry ? entry.value : initialValue(column);
    const broken = draws[column.type] && rulesOf(column).find((rule) => !passes(rule, value));
    if (broken) return broken.message;
  }
  return undefined;
}
