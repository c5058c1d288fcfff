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
  isInterfaceType,
  isObjectType,
  Kind,
  type OperationDefinitionNode,
  parse,
  Source,
  TypeInfo,
  type TypeNode,
  validate,
  visit,
  visitWithTypeInfo,
} from 'graphql';
import { suggestionList } from 'graphql/jsutils/suggestionList.js';
import { misguessed, withoutGuesses } from '../App/Data/connection/guesses.ts';

type Declared = { file: string; text: string };
type Request = { name: string; document: DocumentNode };
/** What a server says to a request, and the file in which the reason stands. */
type Refusal = { text: string; file: string };

/** Every request that the app declares, with the fragments that it needs. */
export function requestsIn(declared: readonly Declared[]): Request[] {
  const parts = declared.flatMap(({ file, text }) => parse(new Source(text, file)).definitions);
  const fragments = new Map(
    parts.flatMap((part) => (part.kind === Kind.FRAGMENT_DEFINITION ? [[part.name.value, part]] : [])),
  );
  const spreads = new Map(
    parts.map((part) => {
      const names: string[] = [];
      visit(part, { FragmentSpread: ({ name }) => void names.push(name.value) });
      return [part, names] as const;
    }),
  );
  return parts.flatMap((part) => {
    if (part.kind !== Kind.OPERATION_DEFINITION) return [];
    // The set grows while it is walked: fragments name further fragments.
    const definitions = new Set<OperationDefinitionNode | FragmentDefinitionNode>([part]);
    for (const each of definitions) {
      for (const name of spreads.get(each)!) definitions.add(fragments.get(name)!);
    }
    const document = { kind: Kind.DOCUMENT, definitions: [...definitions] } as const;
    return { name: part.name?.value ?? '', document };
  });
}

/** Why a server refuses a request, though it was asked again without the guesses that it doesn't know. */
export function refusalsOf(document: DocumentNode, schema: GraphQLSchema) {
  const leftOut = new Set<string>();
  for (;;) {
    const sent = withoutGuesses(document, leftOut);
    const errors = validate(schema, sent);
    const refusals = errors.map(
      ({ message, nodes }): Refusal => ({
        text: message + proposal(message, sent, schema),
        file: nodes?.[0]?.loc?.source.name ?? '',
      }),
    );
    const wrong = misguessed(
      document,
      errors.map(({ message }) => message),
      leftOut,
    );
    if (!wrong.length) return { refusals, leftOut: [...leftOut] };
    for (const guess of wrong) leftOut.add(guess);
  }
}

const wordsIn = (name: string) => name.split(/_|(?=[A-Z])/).map((word) => word.toLowerCase());

/** The names that are spelt alike, or else those of which one holds all words of the other. */
function near(name: string, known: readonly string[]) {
  const holds = (one: string, other: string) => wordsIn(other).every((word) => wordsIn(one).includes(word));
  const alike = suggestionList(name, known);
  const found = alike.length ? alike : known.filter((each) => holds(each, name) || holds(name, each));
  const told = found.slice(0, 3).map((each) => `"${each}"`);
  return told.length ? ` Did you mean ${told.join(' or ')}?` : '';
}

/** What the refusal itself doesn't propose. */
function proposal(message: string, document: DocumentNode, schema: GraphQLSchema) {
  const [, type] = /^Unknown type "(\w+)"/.exec(message) ?? [];
  if (type) return typeMeant(type, document, schema);
  const [, field = '', owner = ''] = /^Cannot query field "(\w+)" on type "(\w+)"\.$/.exec(message) ?? [];
  const known = schema.getType(owner);
  return isObjectType(known) || isInterfaceType(known) ? near(field, Object.keys(known.getFields())) : '';
}

const plain = (type: TypeNode): string =>
  type.kind === Kind.NAMED_TYPE ? type.name.value : plain(type.type);

/** Where a variable of an unknown type is used stands the right one. */
function typeMeant(unknown: string, document: DocumentNode, schema: GraphQLSchema) {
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
  return meant.size ? ` Here it is "${[...meant].join('", "')}".` : '';
}

/** A server describes itself, at its address or in a file that was saved of it. */
async function describedAt(place: string) {
  if (!/^https?:/.test(place)) return schemaIn(readFileSync(place, 'utf8'));
  const { TOKEN } = process.env;
  const headers = { 'Content-Type': 'application/json', ...(TOKEN && { Authorization: `Bearer ${TOKEN}` }) };
  const body = JSON.stringify({ query: getIntrospectionQuery() });
  try {
    return schemaIn(await (await fetch(place, { method: 'POST', headers, body })).text());
  } catch (error) {
    const reason = `${place} doesn't describe itself (${(error as Error).message}).`;
    throw new Error(`${reason} Where it wants to know who asks, give a sign-in's token as TOKEN.`);
  }
}

function schemaIn(text: string) {
  if (!/^\s*\{/.test(text)) return buildSchema(text, { assumeValid: true });
  const saved = JSON.parse(text);
  if (saved.errors) throw new Error(saved.errors[0].message);
  return buildClientSchema(saved.data ?? saved, { assumeValid: true });
}

/** Texts, each with the files in which their reason stands, and whom it concerns. */
class Findings extends Map<string, Map<string, Set<string>>> {
  note(text: string, file: string, whom = '') {
    const files = this.get(text) ?? new Map<string, Set<string>>();
    this.set(text, files.set(file, (files.get(file) ?? new Set()).add(whom)));
  }

  tell(heading: string) {
    if (!this.size) return;
    console.log(`\n${heading}`);
    for (const [text, files] of this) {
      console.log(`\n${text}`);
      for (const [file, whom] of files)
        console.log(`  ${[file, [...whom].join(', ')].filter(Boolean).join(': ')}`);
    }
  }
}

/** Tells what a company's server would refuse of all that the app asks. */
export async function tellRefusals(
  place: string,
  requests: readonly Request[],
  sources: readonly Declared[],
  contract: GraphQLSchema,
) {
  const schema = await describedAt(place);
  const [refused, codes] = [new Findings(), new Findings()];
  const spared = new Map<string, string[]>();
  let count = 0;
  for (const { name, document } of requests) {
    const { refusals, leftOut } = refusalsOf(document, schema);
    if (refusals.length) count += 1;
    for (const { text, file } of refusals) refused.note(text, file, name);
    for (const guess of leftOut) spared.set(guess, [...(spared.get(guess) ?? []), name]);
  }
  // These are sent as values, so that no request shows them.
  for (const name of ['SettingCode', 'PermissionResource']) {
    const [ours, theirs] = [contract.getType(name), schema.getType(name)];
    if (!isEnumType(ours) || !isEnumType(theirs)) continue;
    const known = theirs.getValues().map((value) => value.name);
    for (const { name: code } of ours.getValues()) {
      if (known.includes(code)) continue;
      const text = `${name} has no "${code}".${near(code, known)}`;
      const used = sources.filter((source) => RegExp(`'${code}'|: ${code}\\b`).test(source.text));
      for (const { file } of used) codes.note(text, file);
    }
  }
  console.log(`${place} refuses ${count} of ${requests.length} requests of the app.`);
  refused.tell('To mend in schema/ and in these files, where `urgent: isUrgent` would spare the screens:');
  codes.tell("Settings and permits that it doesn't know:");
  if (spared.size) console.log('\nOnly guessed, and left out there without harm:\n');
  for (const [guess, names] of spared) console.log(`${guess}: ${names.join(', ')}`);
}
