import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';

type Value = { name: string; value?: string; values?: string[]; files?: object[] };

/** Keeps what was filled in for the fields that a company defined itself, and gives the ids of the inputs. */
export function keepInputs(company: Company, columns: readonly Row[], values: readonly Value[] = []) {
  return values.flatMap(({ name, files, ...value }) => {
    const column = columns.find((each) => each.name === name);
    if (!column) return [];
    const urls = files?.map((file) => company.keep(file as never).url as string);
    return [
      company.create('OptionalInput', { columnId: column.id, ...value, ...(urls && { values: urls }) }).id,
    ];
  });
}

/** The records that a select field's value names. */
const named =
  (type: string, many: boolean) =>
  (input: { columnId: string; value?: string; values?: string[] }, company: Company) => {
    const kind = company.find('OptionalColumn', input.columnId)?.type ?? '';
    if (!kind.startsWith(type.toLowerCase()) || kind.includes('multiple') !== many) return many ? [] : null;
    const rows = (input.values ?? [input.value]).flatMap((id) => company.find(type, id) ?? []);
    return many ? rows : (rows[0] ?? null);
  };

export const customFields: Rules = {
  /** The fields are those of the record's type or of what it already holds; others keep their values. */
  'Mutation.saveOptionalValues': ({ valueableType, valueableId, items }, company) => {
    const record = company.need(valueableType, valueableId);
    const before = company.list(record, 'optionalInputs');
    const type = [...company.shape.relations(valueableType).values()].find(
      ({ target, many }) => !many && company.shape.relation(target.name, 'optionalColumns'),
    );
    const owner = type?.key && company.find(type.target.name, record[type.key]);
    const columns = owner ? company.list(owner, 'optionalColumns') : company.all('OptionalColumn');
    const written = new Set(items.map(({ name }: Value) => name));
    const kept = before.filter((input) => !written.has(company.read(input, 'column.name')));
    company.update(valueableType, valueableId, {
      optionalInputIds: [...kept.map(({ id }) => id), ...keepInputs(company, columns, items)],
    });
    return { success: true };
  },

  'OptionalInput.valueForEmployee': named('Employee', false),
  'OptionalInput.valueForEmployees': named('Employee', true),
  'OptionalInput.valueForFactory': named('Factory', false),
  'OptionalInput.valueForFactories': named('Factory', true),
  'OptionalInput.valueForProduction': named('Production', false),
  'OptionalInput.valueForProductions': named('Production', true),
};
