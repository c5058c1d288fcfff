import {
  type DocumentNode,
  type FieldNode,
  type FragmentDefinitionNode,
  Kind,
  type OperationDefinitionNode,
  visit,
} from 'graphql';

// A company's server may not know every field that the app would like to show, and refuses the whole request for one that it
// doesn't know. What is only guessed bears the mark `@guess`, in the contract and in the queries: where the server refuses
// it, the same is asked again without it, and the screen does without that line.

const isMark = ({ name }: { name: { value: string } }) => name.value === 'guess';

/** `followed`, or `batchCloths(orderId, page)`: a server may know a field, and not each way to narrow it. */
function guessOf({ name, arguments: given = [] }: FieldNode) {
  const names = given.map((argument) => argument.name.value);
  return names.length ? `${name.value}(${names.join(', ')})` : name.value;
}

/** What is only guessed in a document. */
export function guessesIn(document: DocumentNode) {
  const guesses = new Set<string>();
  visit(document, {
    Field(field) {
      if (field.directives?.some(isMark)) guesses.add(guessOf(field));
    },
  });
  return [...guesses];
}

/** Of the guesses those that a refusal names. */
export const misguessed = (
  document: DocumentNode,
  refusals: readonly string[],
  unknown: ReadonlySet<string>,
) =>
  guessesIn(document).filter((guess) => {
    const name = RegExp(`\\b${guess.replace(/\(.*/, '')}\\b`);
    return !unknown.has(guess) && refusals.some((refusal) => name.test(refusal));
  });

/** Stands where a field was left out, and answers the type of its record. */
export const gap = 'left_out_';

const leftOut = ({ alias, name }: FieldNode): FieldNode => ({
  kind: Kind.FIELD,
  alias: { kind: Kind.NAME, value: gap + (alias ?? name).value },
  name: { kind: Kind.NAME, value: '__typename' },
});

/** A document as a server takes it that doesn't know these fields, nor anything that only they needed. */
export function withoutGuesses(document: DocumentNode, unknown: ReadonlySet<string>): DocumentNode {
  const { definitions } = visit(document, {
    Field(field) {
      if (!field.directives?.some(isMark)) return undefined;
      if (unknown.has(guessOf(field))) return leftOut(field);
      return { ...field, directives: field.directives.filter((each) => !isMark(each)) };
    },
  });
  const operation = definitions.find((part) => part.kind === Kind.OPERATION_DEFINITION)!;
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
