import {
  type DocumentNode,
  type FieldNode,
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

export const operationIn = ({ definitions: [operation] }: DocumentNode) =>
  operation as OperationDefinitionNode;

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

/** An operation as a server takes it that doesn't know these fields, nor the variables that only they needed. */
function withoutGuesses(document: DocumentNode, unknown: ReadonlySet<string>): OperationDefinitionNode {
  const operation = visit(operationIn(document), {
    Field(field) {
      if (!field.directives?.some(isMark)) return undefined;
      if (unknown.has(guessOf(field))) return leftOut(field);
      return { ...field, directives: field.directives.filter((each) => !isMark(each)) };
    },
  });
  const used = new Set<string>();
  visit(operation.selectionSet, { Variable: ({ name }) => void used.add(name.value) });
  const variableDefinitions = operation.variableDefinitions?.filter(({ variable }) =>
    used.has(variable.name.value),
  );
  return { ...operation, variableDefinitions };
}

const nameIn = (type: string) => /\w+/.exec(type)![0];
const isBuiltIn = (type: string) => /^(ID|String|Int|Float|Boolean)$/.test(nameIn(type));

/** A variable as one request has it, and as all have it that use a type of the contract for the same. */
function variableOf({ variable, type }: VariableDefinitionNode, { name }: OperationDefinitionNode) {
  const [declared, own] = [print(type), `${name!.value} $${variable.name.value}`];
  return { declared, own, shared: isBuiltIn(declared) ? own : `${declared} $${variable.name.value}` };
}

/** What a server wants in place of the last type of a variable, in the words of two kinds of servers. */
function wantedType(variable: string, last: string, refusals: readonly string[]) {
  const mismatches = [
    RegExp(`\\$${variable}\\b.* expecting type "([^"]+)"`),
    RegExp(`\\$${variable}\\b.* \\(\\S+ / (\\S+)\\)`),
  ];
  const unknown = RegExp(`^(Unknown type "${nameIn(last)}"|${nameIn(last)} isn't )`);
  for (const refusal of refusals) {
    for (const words of mismatches) {
      const [, wanted] = words.exec(refusal) ?? [];
      if (wanted) return wanted;
    }
    // Given a text, it says which type it wants.
    if (!isBuiltIn(last) && unknown.test(refusal)) return last.replace(nameIn(last), 'String');
  }
  return last;
}

/** What one server was found to know otherwise than the app does, and how it is asked since. */
export function dialect() {
  const unknown = new Set<string>();
  /** Each with how often it was corrected: a server that wants several types for one variable gets none. */
  const types = new Map<string, { type: string; corrections: number }>();

  function typeOf(definition: VariableDefinitionNode, operation: OperationDefinitionNode) {
    const { own, shared } = variableOf(definition, operation);
    return types.get(own) ?? types.get(shared);
  }

  return {
    unknown: unknown as ReadonlySet<string>,
    types: types as ReadonlyMap<string, { type: string }>,

    /** How a document is sent, and how many refusals that has taken. */
    worded(document: DocumentNode) {
      const operation = withoutGuesses(document, unknown);
      let corrections = guessesIn(document).filter((guess) => unknown.has(guess)).length;
      const variableDefinitions = operation.variableDefinitions?.map((definition) => {
        const found = typeOf(definition, operation);
        if (!found) return definition;
        corrections += found.corrections;
        return { ...definition, type: parseType(found.type) };
      });
      const sent: DocumentNode = {
        kind: Kind.DOCUMENT,
        definitions: [{ ...operation, variableDefinitions }],
      };
      return { sent, corrections };
    },

    /** Gives the guesses that are left out from now on; nothing where the refusals say nothing new. */
    learn(document: DocumentNode, refusals: readonly string[]): string[] | undefined {
      const wrong = guessesIn(document).filter((guess) => {
        const field = RegExp(`field ["'\`](\\w+\\.)?${guess.replace(/\(.*/, '')}["'\`]`, 'i');
        return !unknown.has(guess) && refusals.some((refusal) => field.test(refusal));
      });
      for (const guess of wrong) unknown.add(guess);

      let isNew = wrong.length > 0;
      const operation = operationIn(document);
      for (const definition of operation.variableDefinitions ?? []) {
        const { declared, own, shared } = variableOf(definition, operation);
        const last = typeOf(definition, operation) ?? { type: declared, corrections: 0 };
        const wanted = wantedType(definition.variable.name.value, last.type, refusals);
        if (wanted === last.type || last.corrections === 3) continue;
        // Others call the type the same, but may do without a value.
        const isName = nameIn(wanted) !== nameIn(last.type);
        const type = isName && !last.type.endsWith('!') ? wanted.replace(/!$/, '') : wanted;
        types.set(isName ? shared : own, { type, corrections: last.corrections + 1 });
        isNew = true;
      }
      return isNew ? wrong : undefined;
    },
  };
}
