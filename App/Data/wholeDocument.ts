import {
  type DocumentNode,
  type FragmentDefinitionNode,
  Kind,
  type OperationDefinitionNode,
  type SelectionNode,
  visit,
} from 'graphql';

/**
 * An operation with the fields of its fragments in their places. Only where records of several `kinds` may stand are they
 * told apart by their type: a company's server may call the others otherwise, and refuses a request for one unknown name.
 */
export function wholeDocument(
  operation: OperationDefinitionNode,
  fragmentOf: (name: string) => FragmentDefinitionNode,
  kinds: readonly string[],
): DocumentNode {
  const inPlace = (selection: SelectionNode): readonly SelectionNode[] => {
    if (selection.kind !== Kind.FRAGMENT_SPREAD) return [selection];
    const { typeCondition, selectionSet } = fragmentOf(selection.name.value);
    return kinds.includes(typeCondition.name.value)
      ? [{ kind: Kind.INLINE_FRAGMENT, typeCondition, selectionSet }]
      : selectionSet.selections.flatMap(inPlace);
  };
  const whole = visit(operation, {
    SelectionSet: (set) => ({ ...set, selections: set.selections.flatMap(inPlace) }),
  });
  return { kind: Kind.DOCUMENT, definitions: [whole], loc: operation.loc };
}
