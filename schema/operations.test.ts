/*
 * Asks a server in this process, filled with the seed, every query that the app's query modules
 * export, and expects answers without errors. The variables are made up from the types that the
 * schema gives them, except that an `id` is taken from an existing record where there is one. All
 * requests share one server and the session of one employee whose role is root.
 */
import { globSync } from 'node:fs';
import {
  type FieldNode,
  type GraphQLInputType,
  getNamedType,
  getNullableType,
  isEnumType,
  isInputObjectType,
  isListType,
  isNonNullType,
  type OperationDefinitionNode,
  print,
  typeFromAST,
} from 'graphql';
import { documentOf } from '@/Data/graphql';
import type { QueryWrapper } from '@/Data/query';
import store from '@/Store/store';
import { createServer } from '../server/createServer';
import { nodesOf } from '../server/engine/contract';
import { seed } from '../server/seed/company';

const server = createServer({ seed });
const { company } = server;
const { schema } = company.shape;
const root = company.all('Employee').find((row) => company.read(row, 'role.name') === 'root')!;
const { jwtToken } = company.sessions.open(root.id);

/** Every query that the app declares, in all areas. */
const queries = globSync('App/**/*ueries.ts').flatMap((file) =>
  Object.entries(require(`../${file}`) as Record<string, QueryWrapper | undefined>)
    .filter(([, wrapper]) => wrapper?.kind === 'query')
    .map(([name, wrapper]) => [`${file} ${name}`, wrapper!.options] as const),
);

/**
 * Looked up by the name of the scalar; one that isn't listed leaves its variable undefined.
 */
const samples: Record<string, unknown> = {
  ID: 'unknown',
  String: 'X',
  Int: 1,
  Float: 1,
  Decimal: '1',
  Boolean: true,
  Date: '2026-03-09',
  DateTime: '2026-03-09 08:00',
};

function sample(type: GraphQLInputType): unknown {
  const named = getNamedType(type);
  // Has to come before the other checks, since `named` has already lost its list: `[Status!]!`
  // becomes a list with one value of Status.
  if (isListType(getNullableType(type))) return [sample(named)];
  if (isEnumType(named)) return named.getValues()[0]!.value;
  if (!isInputObjectType(named)) return samples[named.name];
  // An input with a field `direction` is taken for an order; another one is sent empty, which
  // works as long as none of its fields is required.
  return 'direction' in named.getFields() ? { field: 'Id', direction: 'DESC' } : {};
}

/** The first record of the kind that an operation looks up, so that all of its fields are read. */
function lookedUp({ selectionSet }: OperationDefinitionNode) {
  // Only the first field of the operation counts, by its own name and not by its alias.
  const { name } = selectionSet.selections[0] as FieldNode;
  const field = schema.getQueryType()!.getFields()[name.value];
  const answer = field && getNamedType(field.type);
  // For a page this is the type of its nodes. Without any record the result is undefined, and the
  // caller falls back to the sample.
  return answer && company.all((nodesOf(answer) ?? answer).name)[0]?.id;
}

test.each(queries)('%s', async (_, { document: declared, variables: choose }) => {
  const document = documentOf(declared);
  const operation = document.definitions[0] as OperationDefinitionNode;
  const types = (operation.variableDefinitions ?? []).map(({ variable, type }) => {
    return [variable.name.value, typeFromAST(schema, type as never) as unknown as GraphQLInputType] as const;
  });
  const valued = (some: typeof types) =>
    Object.fromEntries(
      some.map(([name, type]) => [name, (name === 'id' && lookedUp(operation)) || sample(type)]),
    );
  // An `id` counts as needed even where it may be null, else the query might find no record to
  // read.
  const needed = types.filter(([name, type]) => name === 'id' || isNonNullType(type));
  // A query without `variables` adds nothing here. In the first round below, later values win: its
  // own `perPage` replaces the 10, and the needed ones replace its own.
  const own = choose?.({ route: { key: '', name: '', params: {} }, props: {}, state: store.getState() });

  // As a screen opens with it, then with every filter at once.
  for (const variables of [{ perPage: 10, ...own, ...valued(needed) }, valued(types)]) {
    const { errors } = await server.ask(print(document), variables, jwtToken);
    expect(errors).toBeUndefined();
  }
});
