import {
  type DocumentNode,
  type FieldNode,
  type FragmentDefinitionNode,
  Kind,
  type OperationDefinitionNode,
  parseType,
  print,
  type VariableDefinitionNode,
  visit,
} from 'graphql';

// A company's server may not know all names that the app uses, and refuses the whole request for one that it doesn't know.
//
// - What is only guessed bears the mark `@guess`, in the contract and in the queries: where the server refuses it, the same is
//   asked again without it, and the screen does without that line.
// - A refused type of a variable is asked for: the server says which one it wants where it is given a plain text.

const isMark = ({ name }: { name: { value: string } }) => name.value === 'guess';

/** `followed`, or `batchCloths(orderId, page)`: a server may know a field, and not each way to narrow it. */
function guessOf({ name, arguments: given = [] }: FieldNode) {
  const names = given.map((argument) => argument.name.value);
  return names.length ? `${name.value}(${names.join(', ')})` : name.value;
}

function guessesIn(document: DocumentNode) {
  const guesses = new Set<string>();
  visit(document, {
    Field(field) {
      if (field.directives?.some(isMark)) guesses.add(guessOf(field));
    },
  });
  return [...guesses];
}

const operationIn = ({ definitions }: DocumentNode) =>
  definitions.find((part) => part.kind === Kind.OPERATION_DEFINITION)!;

type Refusal = { message: string; code?: number | null; locations?: readonly object[] };

/** Whether a server has refused how it was asked: it points at a place in the text, and hasn't begun to answer. */
export const refusesNames = ({ data, errors }: { data?: unknown; errors?: readonly Refusal[] }) =>
  data === undefined && !!errors?.[0]?.locations && !errors[0].code;

/** Stands where a field was left out, and answers the type of its record. */
export const gap = 'left_out_';

const leftOut = ({ alias, name }: FieldNode): FieldNode => ({
  kind: Kind.FIELD,
  alias: { kind: Kind.NAME, value: gap + (alias ?? name).value },
  name: { kind: Kind.NAME, value: '__typename' },
});

/** A document as a server takes it that doesn't know these fields, nor anything that only they needed. */
function withoutGuesses(document: DocumentNode, unknown: ReadonlySet<string>): DocumentNode {
  const { definitions } = visit(document, {
    Field(field) {
      if (!field.directives?.some(isMark)) return undefined;
      if (unknown.has(guessOf(field))) return leftOut(field);
      return { ...field, directives: field.directives.filter((each) => !isMark(each)) };
    },
  });
  const operation = operationIn({ kind: Kind.DOCUMENT, definitions });
  const fragments = new Map(
    definitions.flatMap((part) =>
      part.kind === Kind.FRAGMENT_DEFINITION ? [[part.name.value, part] as const] : [],
    ),
  );
  // The set grows while it is walked: fragments name further fragments.
  const used = new Set<OperationDefinitionNode | FragmentDefinitionNode>([operation]);
  const variables = new Set<string>();
  for (const { selectionSet } of used) {
    visit(selectionSet, {
      FragmentSpread: ({ name }) => void used.add(fragments.get(name.value)!),
      Variable: ({ name }) => void variables.add(name.value),
    });
  }
  const variableDefinitions = operation.variableDefinitions?.filter(({ variable }) =>
    variables.has(variable.name.value),
  );
  used.delete(operation);
  return { kind: Kind.DOCUMENT, definitions: [{ ...operation, variableDefinitions }, ...used] };
}

const isBuiltIn = (type: string) => /^\W*(ID|String|Int|Float|Boolean)\W*$/.test(type);

/** A variable by its name and type, or by its request where so many have that type that others may be taken as they are. */
function variableOf({ variable, type }: VariableDefinitionNode, { name }: OperationDefinitionNode) {
  const declared = print(type);
  return `${isBuiltIn(declared) ? name!.value : declared} $${variable.name.value}`;
}

/** The type that a server wants where it was given another one, in the words of two kinds of servers. */
const wantedFor = (variable: string, refusal: string) =>
  [
    RegExp(`\\$${variable}\\b.* expecting type "([^"]+)"`),
    RegExp(`\\$${variable}\\b.* \\(\\S+ / (\\S+)\\)`),
  ].flatMap((words) => words.exec(refusal)?.[1] ?? [])[0];

/** What one server was found to know otherwise than the app does, and how it is asked since. */
export function dialect() {
  const unknown = new Set<string>();
  /** Each with how often it was corrected: a server that wants two types for one variable gets neither. */
  const types = new Map<string, { type: string; corrections: number }>();

  return {
    unknown: unknown as ReadonlySet<string>,
    types: types as ReadonlyMap<string, { type: string }>,

    /** How a document is sent, and how many refusals that has taken. */
    worded(document: DocumentNode) {
      const known = withoutGuesses(document, unknown);
      const operation = operationIn(known);
      let corrections = guessesIn(document).filter((guess) => unknown.has(guess)).length;
      const worded = visit(known, {
        VariableDefinition(definition) {
          const found = types.get(variableOf(definition, operation));
          if (!found) return false;
          corrections += found.corrections;
          return { ...definition, type: parseType(found.type) };
        },
      });
      return { document: worded, corrections };
    },

    /** Tells what is new in a refusal of a document. */
    learn(document: DocumentNode, refusals: readonly string[]): string[] {
      const wrong = guessesIn(document).filter((guess) => {
        const name = RegExp(`(?<!\\$)\\b${guess.replace(/\(.*/, '')}\\b`);
        return !unknown.has(guess) && refusals.some((refusal) => name.test(refusal));
      });
      for (const guess of wrong) unknown.add(guess);

      const operation = operationIn(document);
      const renamed = (operation.variableDefinitions ?? []).flatMap((definition) => {
        const variable = variableOf(definition, operation);
        const { type: last, corrections } = types.get(variable) ?? {
          type: print(definition.type),
          corrections: 0,
        };
        const name = /\w+/.exec(last)![0];
        const wanted = refusals.flatMap((refusal) => {
          const other = wantedFor(definition.variable.name.value, refusal);
          if (other) return other;
          const isUnknown =
            !isBuiltIn(last) && RegExp(`^(Unknown type "${name}"|${name} isn't )`).test(refusal);
          return isUnknown ? last.replace(name, 'String') : [];
        })[0];
        if (!wanted || wanted === last || corrections === 2) return [];
        types.set(variable, { type: wanted, corrections: corrections + 1 });
        return [`${name} of $${definition.variable.name.value}`];
      });
      return [...wrong, ...renamed];
    },
  };
}
