/*
 * Reads each field of the schema's object types on a sample of the seed's records, without going
 * through a query. A field that throws, or that is empty though its type says never null, is
 * noted, and the test fails once at the end with the whole list.
 */
import { getNamedType, isNonNullType, isObjectType } from 'graphql';
import { createServer } from '../server/createServer';
import { isRecord, nodesOf } from '../server/engine/contract';
import { page } from '../server/engine/filters';
import { seed } from '../server/seed/company';

const { company } = createServer({ seed });
const { shape } = company;
const viewer = company.all('Employee')[0];
const types = Object.values(shape.schema.getTypeMap())
  .filter((type) => isObjectType(type) && !/^(__|Query$|Mutation$)/.test(type.name))
  .map(({ name }) => name);

/** Records of a type, and pages of them with their totals. */
function samples(type: string): any[] {
  const nodes = nodesOf(shape.schema.getType(type)!);
  // A page type gets one page made of all its records; nodes that are no records give no samples.
  if (nodes) return isRecord(nodes) ? [page(company.all(nodes.name), {})] : [];
  const rows = company.all(type);
  // Takes rows at even distances, 20 at most: 45 rows make steps of 3, which leaves 15.
  return rows.filter((_, index) => index % Math.ceil(rows.length / 20) === 0);
}

/** Whoever asks for one field too many must not lose the whole record. */
test('every record of the seed answers each of its fields', () => {
  const problems: string[] = [];
  for (const type of types) {
    for (const field of Object.values(shape.fields(type))) {
      try {
        const read = shape.read(type, field.name);
        for (const row of samples(type)) {
          const value = read(row, company.as({ viewer }), {});
          // Undefined counts as null here, while 0, false and an empty text are values.
          if (isNonNullType(field.type) && (value ?? null) === null)
            problems.push(`${type}.${field.name}: ${getNamedType(field.type).name} is missing`);
        }
      } catch (error) {
        // The first error ends the reading of this field; the next field still gets its turn.
        problems.push(`${type}.${field.name}: ${(error as Error).message}`);
      }
    }
  }
  // Many rows can fail alike, so each problem is told once.
  expect([...new Set(problems)]).toEqual([]);
});
