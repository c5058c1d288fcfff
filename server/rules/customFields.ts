/*
 * Stores what users enter in the fields a company defined itself, and reads it back. keepInputs
 * turns submitted values into OptionalInput records, which saveOptionalValues ties to a record
 * through its optionalInputIds; the valueFor rules later resolve those inputs to the records they
 * name. The columnId on an input leads to its column, whose type decides how the value is read.
 * withValues stands apart from this and works on a customValues list held inside a line.
 */
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';

type Value = { name: string; value?: string; values?: string[]; files?: object[] };

type Choice = { value: string; label: string };

/** One of the company's own choices, as records hold it. */
const choice = (choices: readonly Choice[] | null, id: string) => ({
  id,
  name: choices?.find(({ value }) => value === id)?.label ?? id,
});

/** Keeps what was filled in for the fields that a company defined itself, and gives the ids of the inputs. */
export function keepInputs(company: Company, columns: readonly Row[], values: readonly Value[] = []) {
  // Taking name and files out here keeps both from the stored record, since the rest is spread
  // into it below.
  return values.flatMap(({ name, files, ...value }) => {
    const column = columns.find((each) => each.name === name);
    // A name that matches no column is dropped without an error, so fewer ids than values can come
    // back.
    if (!column) return [];
    const urls = files?.map((file) => company.keep(file as never).url as string);
    const isChoice = column.type === 'multiple_select_field';
    // The ids of a multiple choice become pairs of id and name, and uploaded files become their
    // urls. Otherwise kept is undefined, and the spread below leaves the values as they were
    // submitted.
    const kept = isChoice ? value.values?.map((id) => choice(column.collectionForUi, id)) : urls;
    return [
      company.create('OptionalInput', { columnId: column.id, ...value, ...(kept && { values: kept }) }).id,
    ];
  });
}

/** A line with what was typed into the plain text fields that are named; the others keep their values. */
export function withValues(line: Row, customValues: readonly Row[] = []): Row {
  const written = new Set(customValues.map(({ customAttrId }) => customAttrId));
  const kept = (line.customValues ?? []).filter(({ customAttrId }: Row) => !written.has(customAttrId));
  // An entry sent with an empty value clears its field: written has already removed the old entry,
  // and this filter keeps the new one out.
  return { ...line, customValues: [...kept, ...customValues.filter(({ value }) => value)] };
}

/**
 * The column's type is checked first, so an input of another kind gives an empty list. A single
 * value is wrapped in a list to take the same path as several, and ids that lead to no record drop
 * out.
 */
const rowsNamed = ({ columnId, value, values }: Row, company: Company, kind: string, type: string) =>
  company.find('OptionalColumn', columnId)?.type === kind
    ? ((values ?? [value]) as string[]).flatMap((id) => company.find(type, id) ?? [])
    : [];

/** The record that a select field's value names. */
const one = (kind: string, type: string) => (input: Row, company: Company) =>
  rowsNamed(input, company, `${kind}_select_field`, type)[0] ?? null;

const several = (kind: string, type: string) => (input: Row, company: Company) =>
  rowsNamed(input, company, `${kind}_multiple_select_field`, type);

export const customFields: Rules = {
  /** The fields are those of the record's type or of what it already holds; others keep their values. */
  'Mutation.saveOptionalValues': ({ valueableType, valueableId, items }, company) => {
    const record = company.need(valueableType, valueableId);
    const before: Row[] = (record.optionalInputIds ?? []).flatMap(
      (id: string) => company.find('OptionalInput', id) ?? [],
    );
    // The record's type is taken to be the first to-one relation whose target has optionalColumns.
    // Without such a relation, or when the record names no type, the columns of the whole company
    // serve instead.
    const type = [...company.shape.relations(valueableType).values()].find(
      ({ target, many }) => !many && company.shape.relation(target.name, 'optionalColumns'),
    );
    const owner = type?.key && company.find(type.target.name, record[type.key]);
    const columns = owner ? company.list(owner, 'optionalColumns') : company.all('OptionalColumn');
    const written = new Set(items.map(({ name }: Value) => name));
    // Inputs are matched by the name of their column, so a field that is sent again loses its old
    // input here.
    const kept = before.filter((input) => !written.has(company.read(input, 'column.name')));
    company.update(valueableType, valueableId, {
      optionalInputIds: [...kept.map(({ id }) => id), ...keepInputs(company, columns, items)],
    });
  },

  /** The choices with their texts: staff are named by their ids. */
  'OptionalColumn.collectionForUi': ({ type, collection, collectionForUi }, company) => {
    const textOf = (value: string) =>
      type.startsWith('employee') ? (company.find('Employee', value)?.name ?? value) : value;
    // Without a collection, the stored collectionForUi is passed on, or null.
    return collection?.map((value: string) => ({ value, label: textOf(value) })) ?? collectionForUi ?? null;
  },

  'OptionalInput.valueForCustomer': one('customer', 'Customer'),
  'OptionalInput.valueForCustomers': several('customer', 'Customer'),
  'OptionalInput.valueForEmployee': one('employee', 'Employee'),
  'OptionalInput.valueForEmployees': several('employee', 'Employee'),
  'OptionalInput.valueForFactory': one('factory', 'Factory'),
  'OptionalInput.valueForFactories': several('factory', 'Factory'),
  'OptionalInput.valueForSupplier': one('supplier', 'Supplier'),
  'OptionalInput.valueForSuppliers': several('supplier', 'Supplier'),
  'OptionalInput.valueForLogisticsCompany': one('logistics_company', 'LogisticsCompany'),
  'OptionalInput.valueForLogisticsCompanies': several('logistics_company', 'LogisticsCompany'),
  'OptionalInput.valueForMaterial': one('material', 'Material'),
  'OptionalInput.valueForMaterials': several('material', 'Material'),
  'OptionalInput.valueForOrder': one('order', 'Order'),
  'OptionalInput.valueForOrders': several('order', 'Order'),
  'OptionalInput.valueForProduction': one('production', 'Production'),
  'OptionalInput.valueForProductions': several('production', 'Production'),
};
