import type { OptionalColumnFragment, OptionalInputFragment } from '@/Data/generated/graphql';
import type { Upload } from '@/Data/Upload';
import { formatDate, formatTime, toDate } from '@/Utilities/dates';
import { pictureUploads } from '../fields/pictures';
import { isEmpty } from '../merging';

/** A field that a company has added to one of its record types, as the company described it. */
export type CustomField = OptionalColumnFragment;

/** What a record holds in such a field. */
export type CustomValue = OptionalInputFragment;

/** A field with what the form holds for it, as drafts keep it. */
export type Entry = Pick<CustomField, 'name' | 'type'> &
  Partial<Pick<CustomField, 'id' | 'label' | 'defaultVal'>> & { value?: unknown };

export type Item = { name: string; value?: string; values?: string[]; files?: Upload[] };

type Chosen = { id: string; name?: string; sn?: string; orderNumber?: string };

/** Where the chosen records stand beside the bare value. */
const records = {
  customer_select_field: 'valueForCustomer',
  customer_multiple_select_field: 'valueForCustomers',
  factory_select_field: 'valueForFactory',
  factory_multiple_select_field: 'valueForFactories',
  supplier_select_field: 'valueForSupplier',
  supplier_multiple_select_field: 'valueForSuppliers',
  production_select_field: 'valueForProduction',
  production_multiple_select_field: 'valueForProductions',
  order_select_field: 'valueForOrder',
  order_multiple_select_field: 'valueForOrders',
  logistics_company_select_field: 'valueForLogisticsCompany',
  logistics_company_multiple_select_field: 'valueForLogisticsCompanies',
  material_select_field: 'valueForMaterial',
  material_multiple_select_field: 'valueForMaterials',
  employee_select_field: 'valueForEmployee',
  employee_multiple_select_field: 'valueForEmployees',
} as const;

const recordsOf = (saved: CustomValue): Chosen[] => {
  const key = records[saved.column.type as keyof typeof records];
  return key ? [saved[key] ?? []].flat() : [];
};

const nameOf = ({ name, sn, orderNumber }: Chosen) => name ?? sn ?? orderNumber ?? '';
const option = (text: string) => ({ value: text, label: text });

/** The plain texts of a saved value, such as the addresses of its pictures. */
export const textsOf = ({ values }: CustomValue) =>
  (values ?? []).map((each) => (typeof each === 'string' ? each : each.name));

export const isTrue = (text: string | null) => text === 't' || text === 'true';
const unlessEmpty = <T>(list: T[]) => (list.length ? list : undefined);

function formValue(saved: CustomValue): unknown {
  const { column, value, values } = saved;
  if (column.type in records) {
    const options = recordsOf(saved).map((record) => ({ value: record.id, label: nameOf(record) }));
    return column.type.includes('multiple') ? unlessEmpty(options) : options[0];
  }
  switch (column.type) {
    case 'multiple_select_field':
      return unlessEmpty(
        (values ?? []).map((each) =>
          typeof each === 'string' ? option(each) : { value: each.id, label: each.name },
        ),
      );
    case 'select_field':
    case 'radio_field':
      return value ? option(value) : undefined;
    case 'date_range_field':
      return values && values.length >= 2 ? textsOf(saved).slice(0, 2).map(toDate) : undefined;
    case 'date_field':
    case 'datetime_field':
      return toDate(value);
    case 'boolean_field':
      return isTrue(value);
    case 'attachments_field':
      return unlessEmpty(textsOf(saved).map((url) => ({ url })));
    default:
      return value ?? undefined;
  }
}

/**
 * The saved values as the form takes them, by field name. Attachments stay on the record and out of the form, unless the
 * record `isReplaced`.
 */
export const getDynamicColumnValue = (
  saved: readonly CustomValue[],
  isReplaced = false,
): Record<string, unknown> =>
  Object.fromEntries(
    saved
      .filter(({ column }) => isReplaced || column.type !== 'attachments_field')
      .map((one) => [one.column.name, formValue(one)]),
  );

/** The same for a record of another type, of those that its form has, too: there they may go by other names. */
export const valuesForColumns = (
  saved: readonly CustomValue[] = [],
  columns: readonly CustomField[],
  isReplaced?: boolean,
) =>
  getDynamicColumnValue(
    saved.flatMap((input) => {
      const { label, type } = input.column;
      const column = columns.find((each) => each.label === label && each.type === type);
      return column ? { ...input, column } : [];
    }),
    isReplaced,
  );

/** Fields into which a text is typed. */
export const typedTypes: readonly CustomField['type'][] = [
  'decimal_field',
  'integer_field',
  'input_field',
  'text_field',
];

/** Fields that open with the company's default. */
const prefilled: readonly CustomField['type'][] = [
  ...typedTypes,
  'select_field',
  'radio_field',
  'date_field',
  'datetime_field',
];

/** What a field stands for: the default, unless somebody had it before him and took it out. */
function heldIn(entry: Entry): any {
  const isEmptied = 'value' in entry && prefilled.includes(entry.type);
  return entry.value || (isEmptied ? undefined : entry.defaultVal);
}

/** What a change sends for one field. */
export function getDynamicFormItemValue(entry: Entry): Item {
  const { name, type, value } = entry;
  if (typeof value === 'boolean') return { name, value: String(value) };
  const given = heldIn(entry) ?? '';
  if (Array.isArray(given)) {
    if (type === 'date_range_field') return { name, values: given.map((date) => formatDate(date)) };
    if (type !== 'attachments_field') return { name, values: given.map(({ value: chosen }) => chosen) };
    return { name, files: pictureUploads(given) };
  }
  if (type === 'date_field') return { name, value: formatDate(given) };
  if (type === 'datetime_field') return { name, value: formatTime(given) };
  return { name, value: typeof given === 'object' ? given.value : given };
}

/** What a record holds in them is in no form: sent without something new, they would empty it. */
const keptOnRecord: readonly CustomField['type'][] = ['attachments_field', 'table_field'];

/** What a change sends for the fields of a record type, given the values that its form held. */
export const getOptionalValues = (
  columns: readonly CustomField[],
  values: Readonly<Record<string, unknown>> | null = {},
): Item[] =>
  columns
    .map((column): Entry => {
      const isAsked = !!values && column.name in values;
      return isAsked ? { ...column, value: values[column.name] } : column;
    })
    .filter(({ type, value }) => !keptOnRecord.includes(type) || !isEmpty(value))
    .map(getDynamicFormItemValue);

/** What a draft holds for a field, as previews show it. The labels of several choices are joined. */
export function getEntryText(entry: Entry, joint: string): string {
  const { type, value } = entry;
  if (typeof value === 'boolean') return value ? '是' : '否';
  const given = heldIn(entry) || '暂无';
  if (type === 'date_range_field' && Array.isArray(given)) {
    return given.map((date) => formatDate(date)).join(' ~ ');
  }
  if (Array.isArray(given)) return given.map(({ label }) => label).join(joint);
  if (type === 'date_field') return formatDate(given) || given;
  if (type === 'datetime_field') return formatTime(given) || given;
  return given.label ?? given;
}

/** A saved value as the details of a record show it. */
export function getOptionalInputsFieldValue(saved: CustomValue): string {
  const { column, value } = saved;
  const names = recordsOf(saved).map(nameOf);
  const texts = names.length ? names : value ? [value] : textsOf(saved);
  switch (column.type) {
    case 'boolean_field':
      return value ? (isTrue(value) ? '是' : '否') : '暂无';
    case 'datetime_field':
      return value?.replace(/(\d\d:\d\d):\d\d$/, '$1') || '暂无';
    case 'date_range_field':
      return texts.join(' ~ ') || '暂无';
    case 'customer_multiple_select_field':
    case 'logistics_company_multiple_select_field':
      return texts.join(' , ') || '暂无';
    default:
      return texts.join(', ') || '暂无';
  }
}
