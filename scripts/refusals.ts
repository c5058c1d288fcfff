/*
 * Finds out which requests of the app a given server would refuse, by validating them against the
 * schema that the server gives of itself; the requests themselves are never sent. Declared texts
 * become whole documents with their fragments, each is validated in the wording that the app's own
 * dialect arrives at, and what remains is gathered by its text and printed. The file of a text
 * travels along as the name of its GraphQL source, which is how an error finds its way back to it.
 */
import { readFileSync } from 'node:fs';
import {
  buildClientSchema,
  buildSchema,
  type DocumentNode,
  type GraphQLEnumType,
  type GraphQLNamedType,
  type GraphQLSchema,
  getIntrospectionQuery,
  getNamedType,
  isEnumType,
  isInputObjectType,
  isInterfaceType,
  isObjectType,
  isRequiredInputField,
  Kind,
  type NamedTypeNode,
  parse,
  Source,
  typeFromAST,
  validate,
} from 'graphql';
import { suggestionList } from 'graphql/jsutils/suggestionList.js';
import { dialect } from '../App/Data/connection/guesses.ts';
import { wholeDocument } from '../App/Data/wholeDocument.ts';

type Declared = { file: string; text: string };
type Request = { name: string; document: DocumentNode };
/** What a server says to a request, and the file in which the reason stands. */
type Refusal = { text: string; file: string };

/** Every request that the app declares, with the fields of its fragments. */
export function requestsIn(declared: readonly Declared[], mixed: readonly string[]): Request[] {
  // The source's name is what `refusalsOf` reads later; without it, an error couldn't tell its
  // file.
  const parts = declared.flatMap(({ file, text }) => parse(new Source(text, file)).definitions);
  // Gathered from all texts before any operation is completed, so a fragment may stand in another
  // file or further down. Of two with the same name the last one counts.
  const fragments = new Map(
    parts.flatMap((part) => (part.kind === Kind.FRAGMENT_DEFINITION ? [[part.name.value, part]] : [])),
  );
  // Operations need a name: one without it throws here.
  return parts.flatMap((part) =>
    part.kind === Kind.OPERATION_DEFINITION
      ? { name: part.name!.value, document: wholeDocument(part, (name) => fragments.get(name)!, mixed) }
      : [],
  );
}

/** The enumerations whose values forms offer. */
export const offeredIn = (text: string) =>
  [...text.matchAll(/\benumeration\(\s*'\w+',\s*'(\w+)'/g)].map(([, name = '']) => name);

/** Why a server refuses a request for good, and what the app finds out by itself. */
export function refusalsOf(document: DocumentNode, schema: GraphQLSchema) {
  const known = dialect();
  // Validates, lets the dialect learn from the messages, and tries again in the new wording. It
  // ends when nothing more is learnt, so `learn` must answer true only for something new. In the
  // test, `followed` ends up left out and CurrencyUnit is sent as Money, while `urgent` stays an
  // error and becomes a refusal.
  for (;;) {
    const { sent } = known.worded(document);
    const errors = validate(schema, sent);
    const messages = errors.map(({ message }) => message);
    if (known.learn(document, messages)) continue;
    const refusals = errors.map(
      ({ message, nodes }): Refusal => ({
        text: message + proposal(message, schema),
        file: nodes?.[0]?.loc?.source.name ?? '',
      }),
    );
    const types = [...known.types].map(([name, { type }]) => `${name} is ${type} there`);
    return { refusals, leftOut: [...known.unknown], types, sent };
  }
}

/**
 * Splits at underscores and before capitals: `latestTraces` gives latest and traces, `vat_num`
 * gives vat and num. Capitals in a row fall apart into single letters.
 */
const wordsIn = (name: string) => name.split(/_|(?=[A-Z])/).map((word) => word.toLowerCase());

/** The names that are spelt alike, or else those of which one holds all words of the other. */
function near(name: string, known: readonly string[]) {
  // Neither the order of the words nor their number matters.
  const holds = (one: string, other: string) => wordsIn(other).every((word) => wordsIn(one).includes(word));
  const alike = suggestionList(name, known);
  const found = alike.length ? alike : known.filter((each) => holds(each, name) || holds(name, each));
  const told = found.slice(0, 3).map((each) => `"${each}"`);
  // Starts with a space because it is appended to a sentence; without a find nothing is appended.
  return told.length ? ` Did you mean ${told.join(' or ')}?` : '';
}

/** What the refusal itself doesn't propose. */
function proposal(message: string, schema: GraphQLSchema) {
  // The pattern ends right after the type, so a message to which GraphQL has already added a
  // proposal doesn't match and gets no second one.
  const [, field = '', owner = ''] = /^Cannot query field "(\w+)" on type "(\w+)"\.$/.exec(message) ?? [];
  const known = schema.getType(owner);
  return isObjectType(known) || isInterfaceType(known) ? near(field, Object.keys(known.getFields())) : '';
}

/** A server describes itself, at its address or in a file that was saved of it. */
async function describedAt(place: string) {
  // Whatever doesn't start with http: or https: is read as a file.
  if (!/^https?:/.test(place)) return schemaIn(readFileSync(place, 'utf8'));
  const { TOKEN } = process.env;
  const headers = { 'Content-Type': 'application/json', ...(TOKEN && { Authorization: `Bearer ${TOKEN}` }) };
  const body = JSON.stringify({ query: getIntrospectionQuery() });
  try {
    // Awaited within the `try`, so that a reply that can't be read as a schema gets the same
    // explanation as a failed connection.
    return schemaIn(await (await fetch(place, { method: 'POST', headers, body })).text());
  } catch (error) {
    const reason = `${place} doesn't describe itself (${(error as Error).message}).`;
    throw new Error(`${reason} Where it wants to know who asks, give a sign-in's token as TOKEN.`);
  }
}

function schemaIn(text: string) {
  // A text that starts with a brace is the JSON of an introspection; anything else is read as
  // schema language. Neither is checked for validity as a schema, so one with flaws of its own can
  // still be compared.
  if (!/^\s*\{/.test(text)) return buildSchema(text, { assumeValid: true });
  const saved = JSON.parse(text);
  if (saved.errors) throw new Error(saved.errors[0].message);
  // Takes the whole reply with its `data` as well as the bare content.
  return buildClientSchema(saved.data ?? saved, { assumeValid: true });
}

/** Texts, each with the files in which their reason stands, and whom it concerns. */
class Findings extends Map<string, Map<string, Set<string>>> {
  /**
   * The same text from several requests is kept once, with a set of names for each file, so
   * repeats don't lengthen the report. Without `whom` the file stands alone.
   */
  note(text: string, file: string, whom = '') {
    const files = this.get(text) ?? new Map<string, Set<string>>();
    this.set(text, files.set(file, (files.get(file) ?? new Set()).add(whom)));
  }

  tell(heading: string) {
    // Without findings the heading is spared, too.
    if (!this.size) return;
    console.log(`\n${heading}`);
    for (const [text, files] of this) {
      console.log(`\n${text}`);
      // Gives `queries.ts: orders, order`, or just the file when no name was noted, as empty parts
      // are dropped before joining.
      for (const [file, whom] of files)
        console.log(`  ${[file, [...whom].join(', ')].filter(Boolean).join(': ')}`);
    }
  }
}

/** The variables of a request, by their names. */
function variablesOf({ definitions }: DocumentNode, schema: GraphQLSchema) {
  const declared = definitions.flatMap(
    (part) => ('variableDefinitions' in part && part.variableDefinitions) || [],
  );
  // Lists and non-null marks are stripped, so `[Money!]!` counts as Money. A type that the schema
  // lacks gives undefined, which `strangers` passes over.
  return new Map(
    declared.map(({ variable, type }) => [
      variable.name.value,
      getNamedType(typeFromAST(schema, type as NamedTypeNode)),
    ]),
  );
}

/** What a server doesn't know of the values that are sent as `ours`, or misses in them. */
function strangers(
  ours: GraphQLNamedType | undefined,
  theirs: GraphQLNamedType | undefined,
  met = new Set<unknown>(),
): string[] {
  // Inputs can contain themselves: without `met` this would never end. It also keeps a type that
  // several fields share from being told repeatedly.
  if (met.has(ours)) return [];
  met.add(ours);
  if (isEnumType(ours) && isEnumType(theirs)) {
    const known = theirs.getValues().map(({ name }) => name);
    // Checked one way only: values that the server has beyond ours are never sent and do no harm.
    const strange = ours.getValues().filter(({ name }) => !known.includes(name));
    return strange.map(({ name }) => `${theirs.name} has no "${name}".${near(name, known)}`);
  }
  // Scalars end here, and so do types of different kinds; they are not compared.
  if (!isInputObjectType(ours) || !isInputObjectType(theirs)) return [];
  const [sent, known] = [ours.getFields(), theirs.getFields()];
  // Looks both ways: first for fields of ours that the server lacks, going down into those it has,
  // then for fields it requires and ours don't offer. A field with a default isn't required.
  return [
    ...Object.values(sent).flatMap(({ name, type }) =>
      known[name]
        ? strangers(getNamedType(type), getNamedType(known[name].type), met)
        : `${theirs.name} has no "${name}".${near(name, Object.keys(known))}`,
    ),
    ...Object.values(known).flatMap((field) =>
      isRequiredInputField(field) && !sent[field.name] ? `${theirs.name} needs "${field.name}".` : [],
    ),
  ];
}

/** The enumerations of a server that are called like ours, or else the one that has most of its values. */
function counterpart(ours: GraphQLEnumType, schema: GraphQLSchema) {
  const all = Object.values(schema.getTypeMap()).filter(isEnumType);
  // The share is reckoned of their values, not of ours: if ours has a, b and c, one with a and b
  // reaches 1, and one with a, b, d and e reaches 0.5, which is not enough below.
  const shared = (theirs: GraphQLEnumType) =>
    ours.getValues().filter(({ name }) => theirs.getValue(name)).length / theirs.getValues().length;
  const [best] = all.toSorted((one, other) => shared(other) - shared(one));
  const called = near(
    ours.name,
    all.map(({ name }) => name),
  );
  // A likeness of names goes before shared values, which count only when no name fits.
  return called || (best && shared(best) > 0.5 ? ` Did you mean "${best.name}"?` : '');
}

/** Tells what a company's server would refuse of all that the app asks. */
export async function tellRefusals(
  place: string,
  requests: readonly Request[],
  sources: readonly Declared[],
  contract: GraphQLSchema,
) {
  const schema = await describedAt(place);
  const [refused, values, types, spared] = [new Findings(), new Findings(), new Findings(), new Findings()];
  const own = new Findings();
  let count = 0;
  for (const { name, document } of requests) {
    const found = refusalsOf(document, schema);
    // Counts requests, not reasons: one with three refusals adds 1. What is refused only for
    // certain values doesn't count.
    if (found.refusals.length) count += 1;
    for (const { text, file } of found.refusals) refused.note(text, file, name);
    // The file of the document as a whole, whereas a refusal names the file in which the field
    // stands, perhaps that of a fragment.
    const file = document.loc?.source.name ?? '';
    for (const each of found.types) types.note(each, file, name);
    for (const guess of found.leftOut) spared.note(guess, file, name);
    // Both sides are matched by the variable's name, since the type may be called otherwise in
    // `sent`, which is already in the server's wording.
    const [ours, theirs] = [variablesOf(document, contract), variablesOf(found.sent, schema)];
    for (const [variable, type] of theirs)
      for (const text of strangers(ours.get(variable), type)) values.note(text, file, name);
  }
  for (const { file, text } of sources) {
    // Forms name their enumerations in the source text, so these are looked up apart from the
    // requests. The contract has to know each of them, as `counterpart` reads its values.
    for (const name of offeredIn(text)) {
      const ours = contract.getType(name) as GraphQLEnumType;
      if (!schema.getType(name)) own.note(`There is no type "${name}".${counterpart(ours, schema)}`, file);
    }
  }
  console.log(`${place} refuses ${count} of ${requests.length} requests of the app.`);
  refused.tell('To mend in schema/ and in these files, where `urgent: isUrgent` would spare the screens:');
  own.tell('To mend there, too: else forms offer the values that stand in schema/, which may be refused:');
  values.tell('Refused only where one of these is sent:');
  types.tell('Found out by the app itself, with two requests more; better mend them in schema/:');
  spared.tell('Only guessed, and left out there without harm:');
}
