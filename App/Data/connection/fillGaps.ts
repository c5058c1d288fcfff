import { type DocumentNode, Kind, type SelectionSetNode } from 'graphql';
import { gaps } from '../generated/gaps';
import { gap, operationIn } from './guesses';

/** Sums of decimals are a hair off in binary: 99.89999999999999 is 99.9, and who compares it with what was typed finds no other. */
const meant = (value: number) =>
  // Most come as they were meant, and that is told much faster.
  Number.isInteger(value) || Math.round(value * 1e4) / 1e4 === value ? value : Number(value.toPrecision(12));

/** A field as it was asked for, perhaps several times, and what was asked of its records. */
type Asked = { name: string; sets: SelectionSetNode[]; fields?: Map<string, Asked> };

function fieldsOf(asked: Asked) {
  if (asked.fields) return asked.fields;
  const fields = new Map<string, Asked>();
  const add = ({ selections }: SelectionSetNode) => {
    for (const selection of selections) {
      if (selection.kind === Kind.INLINE_FRAGMENT) add(selection.selectionSet);
      if (selection.kind !== Kind.FIELD) continue;
      const key = (selection.alias ?? selection.name).value;
      const field = fields.get(key) ?? { name: selection.name.value, sets: [] };
      if (selection.selectionSet) field.sets.push(selection.selectionSet);
      fields.set(key, field);
    }
  };
  for (const set of asked.sets) add(set);
  asked.fields = fields;
  return fields;
}

/** The id of a record that must be there and isn't, such as deleted goods: no page asks for it, and no change takes it. */
export const missingId = '∅';

/** What stands for a missing value: of a record that must be there, one of which nothing is known. */
function standInFor(type: string, asked: Asked): unknown {
  const standIn = gaps[type]?.[asked.name];
  if (Array.isArray(standIn)) return [];
  if (typeof standIn !== 'object') return standIn ?? null;
  const { __typename } = standIn as { __typename: string };
  const record: Record<string, unknown> = {};
  for (const [key, field] of fieldsOf(asked)) record[key] = standInFor(__typename, field);
  if ('id' in record) record.id = missingId;
  return { ...record, __typename };
}

function fill(answer: unknown, asked: Asked) {
  if (Array.isArray(answer)) {
    for (const each of answer) fill(each, asked);
    return;
  }
  if (typeof answer !== 'object' || !answer) return;
  const record = answer as Record<string, unknown>;
  const fields = fieldsOf(asked);
  const needed = gaps[record.__typename as string];
  for (const name in record) {
    const value = record[name];
    if (name.startsWith(gap)) {
      const left = name.slice(gap.length);
      record[left] = Array.isArray(gaps[value as string]?.[left]) ? [] : null;
      delete record[name];
    } else if (typeof value === 'number') {
      const now = name === 'id' ? String(value) : meant(value);
      if (now !== value) record[name] = now;
    } else if (value === null) {
      const field = needed && fields.get(name);
      if (field && field.name in needed) record[name] = standInFor(record.__typename as string, field);
    } else if (typeof value === 'object') {
      if (Array.isArray(value) && value.includes(null)) record[name] = value.filter((row) => row !== null);
      fill(record[name], fields.get(name) ?? { name, sets: [] });
    }
  }
}

const known = new WeakMap<DocumentNode, Asked>();

/**
 * Puts something into the gaps of an answer. The company's server may leave out what the contract calls never null: a
 * missing figure counts as 0 then, a text as empty, a yes as no, a list as empty, and a list loses its missing rows. So an
 * order stays open whose goods were deleted, or whose unit nobody has entered. Of what was left out, as the server doesn't
 * know it, only a list is made up. Figures come as they were meant, and ids as texts.
 */
export function fillGaps(answer: unknown, query: DocumentNode) {
  const asked = known.get(query) ?? { name: '', sets: [operationIn(query).selectionSet] };
  known.set(query, asked);
  fill(answer, asked);
}
