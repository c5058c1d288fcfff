import { readdirSync, readFileSync } from 'node:fs';
import {
  buildASTSchema,
  type GraphQLArgument,
  GraphQLError,
  type GraphQLField,
  type GraphQLInputField,
  type GraphQLNamedType,
  type GraphQLOutputType,
  type GraphQLScalarType,
  getNamedType,
  getNullableType,
  isAbstractType,
  isListType,
  isObjectType,
  Kind,
  parse,
  Source,
  visit,
} from 'graphql';
import { wallClock } from './clock.ts';
import { withOwnNames } from './typeNames.ts';

/** The contract as all areas wrote it together. */
export function readDefinitions(folder = 'schema') {
  const files = readdirSync(folder).filter((name) => name.endsWith('.graphql'));
  return withOwnNames({
    kind: Kind.DOCUMENT,
    definitions: files.flatMap((name) => definitionsIn(`${folder}/${name}`)),
  });
}

function definitionsIn(file: string) {
  try {
    return parse(new Source(readFileSync(file, 'utf8'), file)).definitions;
  } catch (error) {
    // As a text it names the file, and shows the line.
    throw new Error(String(error));
  }
}

/** Only what is known of the company's server, without the guesses. */
export function readKnown() {
  const known = (part: { directives?: readonly { name: { value: string } }[] }) =>
    part.directives?.some(({ name }) => name.value === 'guess') ? null : undefined;
  // What a change answers may be guessed altogether, and a type without fields is none.
  return buildASTSchema(visit(readDefinitions(), { FieldDefinition: known, InputValueDefinition: known }), {
    assumeValid: true,
  });
}

export function readContract() {
  // `npm run generate` has checked it.
  const schema = buildASTSchema(readDefinitions(), { assumeValidSDL: true });
  const [decimal, secret, moment] = ['Decimal', 'Secret', 'DateTime'].map(
    (name) => schema.getType(name) as GraphQLScalarType,
  );
  decimal.parseValue = number;
  moment.parseValue = companyTime;
  secret.serialize = Boolean;
  return schema;
}

/** Forms send numbers as they were typed. */
function number(value: unknown) {
  if (value === '') return null;
  const read = Number(value);
  if (Number.isNaN(read)) throw new GraphQLError(`${JSON.stringify(value)} 不是数字`);
  return read;
}

/** Phones may tell a moment in another zone: what is due today would be late at night. */
function companyTime(value: unknown) {
  const isMoment = typeof value === 'string' && /T.*(Z|[+-]\d\d:\d\d)$/.test(value);
  return isMoment ? wallClock(Date.parse(value)) : value;
}

/** What `@from` says about a field, an argument or an input. */
export function pathOf({ astNode }: GraphQLField<unknown, unknown> | GraphQLArgument | GraphQLInputField) {
  const value = astNode?.directives?.find(({ name }) => name.value === 'from')?.arguments?.[0]?.value;
  return value?.kind === 'StringValue' ? value.value : undefined;
}

export const isList = (type: GraphQLOutputType) => isListType(getNullableType(type));

export const isRecord = (type: GraphQLNamedType) =>
  isAbstractType(type) || (isObjectType(type) && String(type.getFields().id?.type) === 'ID!');

/** What a page holds, or undefined for any other type. */
export function nodesOf(type: GraphQLNamedType) {
  const nodes = isObjectType(type) ? type.getFields().nodes : undefined;
  return nodes && getNamedType(nodes.type);
}
