import { getNamedType, isNonNullType, isObjectType } from 'graphql';
import { createServer } from '../server/createServer';
import { isRecord } from '../server/engine/contract';
import { seed } from '../server/seed/company';

const { company } = createServer({ seed });
const { shape } = company;
const viewer = company.all('Employee')[0];
const types = Object.values(shape.schema.getTypeMap())
  .filter((type) => isObjectType(type) && !/^(__|Query$|Mutation$)/.test(type.name))
  .map(({ name }) => name);

/** Whoever asks for one field too many must not lose the whole record. */
test('every record of the seed answers each of its fields', () => {
  const problems: string[] = [];
  for (const type of types) {
    for (const field of Object.values(shape.fields(type))) {
      try {
        const read = shape.read(type, field.name);
        if (!isRecord(shape.schema.getType(type)!)) continue;
        const rows = company.all(type);
        for (const row of [rows[0], rows[rows.length >> 1], rows.at(-1)]) {
          const value = row && read(row, company.as({ viewer }), {});
          if (row && isNonNullType(field.type) && (value ?? null) === null)
            problems.push(`${type}.${field.name}: ${getNamedType(field.type).name} is missing`);
        }
      } catch (error) {
        problems.push(`${type}.${field.name}: ${(error as Error).message}`);
      }
    }
  }
  expect([...new Set(problems)]).toEqual([]);
});
