import { readFileSync } from 'node:fs';
import {
  buildClientSchema,
  buildSchema,
  type DocumentNode,
  type FragmentDefinitionNode,
  type GraphQLSchema,
  getIntrospectionQuery,
  getNamedType,
  isEnumType,
  Kind,
  type OperationDefinitionNode,
  parse,
  TypeInfo,
  type TypeNode,
  validate,
  visit,
  visitWithTypeInfo,
} from 'graphql';
import { suggestionList } from 'graphql/jsutils/suggestionList.js';
import { misguessed, withoutGuesses } from '../App/Data/connection/guesses.ts';

export type Source = { file: string; text: string };
type Request = { place: string; document: DocumentNode };

/** Every request that the app declares, with the fragments that it needs. */
export function requestsIn(declared: readonly Source[]): Request[] {
  const parts = declared.flatMap(({ file, text }) => parse(text).definitions.map((part) => ({ file, part })));
  const fragments = new Map(
    parts.flatMap(({ part }) => (part.kind === Kind.FRAGMENT_DEFINITION ? [[part.name.value, part]] : [])),
  );
  const spreads = new Map(
    parts.map(({ part }) => {
      const names: string[] = [];
      visit(part, { FragmentSpread: ({ name }) => void names.push(name.value) });
      return [part, names] as const;
    }),
  );
  return parts.flatMap(({ file, part }) => {
    if (part.kind !== Kind.OPERATION_DEFINITION) return [];
    // The set grows while it is walked: fragments name further fragments.
    const definitions = new Set<OperationDefinitionNode | FragmentDefinitionNode>([part]);
    for (const each of definitions) {
      for (const name of spreads.get(each)!) definitions.add(fragments.get(name)!);
    }
    const document = { kind: Kind.DOCUMENT, definitions: [...definitions] } as const;
    return { place: `${part.name?.value} in ${file}`, document };
  });
}

/** Why a server refuses a request, though it was asked again without the guesses that it doesn't know. */
export function refusalsOf(document: DocumentNode, schema: GraphQLSchema) {
  const leftOut = new Set<string>();
  for (;;) {
    const sent = withoutGuesses(document, leftOut);
    const refusals = validate(schema, sent).map(({ message }) => message + typeMeant(message, sent, schema));
    const wrong = misguessed(document, refusals, leftOut);
    if (!wrong.length) return { refusals, leftOut: [...leftOut] };
    for (const name of wrong) leftOut.add(name);
  }
}

const plain = (type: TypeNode): string =>
  type.kind === Kind.NAMED_TYPE ? type.name.value : plain(type.type);

/** Where the type of a variable isn't known, the place where it is used tells the right one. */
function typeMeant(message: string, document: DocumentNode, schema: GraphQLSchema) {
  const [, unknown] = /^Unknown type "(\w+)"/.exec(message) ?? [];
  if (!unknown) return '';
  const variables = new Set<string>();
  const meant = new Set<string>();
  const info = new TypeInfo(schema);
  visit(
    document,
    visitWithTypeInfo(info, {
      VariableDefinition({ variable, type }) {
        if (plain(type) === unknown) variables.add(variable.name.value);
        return false;
      },
      Variable({ name }) {
        const type = info.getInputType();
        if (variables.has(name.value) && type) meant.add(getNamedType(type).name);
      },
    }),
  );
  return meant.size ? ` It is used as "${[...meant].join('", "')}".` : '';
}

/** A server describes itself, at its address or in a file that was saved of it. */
async function describedAt(place: string) {
  if (!/^https?:/.test(place)) {
    const text = readFileSync(place, 'utf8');
    if (!text.trimStart().startsWith('{')) return buildSchema(text, { assumeValid: true });
    const saved = JSON.parse(text);
    return buildClientSchema(saved.data ?? saved, { assumeValid: true });
  }
  const headers = {
    'Content-Type': 'application/json',
    ...(process.env.TOKEN && { Authorization: `Bearer ${process.env.TOKEN}` }),
  };
  const body = JSON.stringify({ query: getIntrospectionQuery() });
  const response = await fetch(place, { method: 'POST', headers, body });
  const { data, errors } = await response.json();
  if (!data)
    throw new Error(`${place} doesn't describe itself: ${errors?.[0]?.message ?? response.statusText}`);
  return buildClientSchema(data, { assumeValid: true });
}

/** Texts, each with the places where it holds. */
class Places extends Map<string, Set<string>> {
  note(text: string, place: string) {
    this.set(text, (this.get(text) ?? new Set()).add(place));
  }

  told() {
    return [...this]
      .map(([text, places]) => `\n${text}\n${[...places].map((each) => `  ${each}\n`).join('')}`)
      .join('');
  }
}

/** Tells what a company's server would refuse of all that the app asks. */
export async function tellRefusals(
  place: string,
  requests: readonly Request[],
  sources: readonly Source[],
  contract: GraphQLSchema,
) {
  const schema = await describedAt(place);
  const [refused, spared, codes] = [new Places(), new Places(), new Places()];
  let count = 0;
  for (const { place: request, document } of requests) {
    const { refusals, leftOut } = refusalsOf(document, schema);
    if (refusals.length) count += 1;
    for (const refusal of refusals) refused.note(refusal, request);
    for (const name of leftOut) spared.note(name, request);
  }
  // These are sent as values, so that no request shows them.
  for (const name of ['SettingCode', 'PermissionResource']) {
    const [ours, theirs] = [contract.getType(name), schema.getType(name)];
    if (!isEnumType(ours) || !isEnumType(theirs)) continue;
    const known = theirs.getValues().map((value) => value.name);
    for (const { name: code } of ours.getValues()) {
      if (known.includes(code)) continue;
      const [near] = suggestionList(code, known);
      const text = `${name} has no "${code}".${near ? ` Did you mean "${near}"?` : ''}`;
      const used = sources.filter(({ text }) => RegExp(`'${code}'|: ${code}\\b`).test(text));
      for (const { file } of used) codes.note(text, file);
    }
  }
  console.log(`${place} refuses ${count} of ${requests.length} requests of the app.`);
  if (refused.size) console.log(refused.told());
  if (codes.size) console.log(`Settings and permits that it doesn't know:\n${codes.told()}`);
  if (spared.size)
    console.log(`What was only guessed, and is left out there without harm:\n${spared.told()}`);
}
