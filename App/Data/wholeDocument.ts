import {
  type DocumentNode,
  type FragmentDefinitionNode,
  Kind,
  type OperationDefinitionNode,
  type SelectionNode,
  visit,
} from 'graphql';

/**
 * An operation with the fields of its fragments in their places. Only what several kinds of records may answer, as the `mixed`
 * fields say, is told apart by the types: a company's server may call the others otherwise, and refuses a request for one
 * unknown name.
 */
export function wholeDocument(
  operation: OperationDefinitionNode,
  fragmentOf: (name: string) => FragmentDefinitionNode,
  mixed: readonly string[],
): DocumentNode {
  const inPlace = (selection: SelectionNode, isMixed: boolean): readonly SelectionNode[] => {
    if (selection.kind !== Kind.FRAGMENT_SPREAD) return [selection];
    const { typeCondition, selectionSet } = fragmentOf(selection.name.value);
    return isMixed
      ? [{ kind: Kind.INLINE_FRAGMENT, typeCondition, selectionSet }]
      : selectionSet.selections.flatMap((each) => inPlace(each, false));
  };
  const whole = visit(operation, {
    SelectionSet(set, _, parent) {
      const isMixed =
        !!parent && 'kind' in parent && parent.kind === Kind.FIELD && mixed.includes(parent.name.value);
      return { ...set, selections: set.selections.flatMap((each) => inPlace(each, isMixed)) };
    },
  });
  return { kind: Kind.DOCUMENT, definitions: [whole], loc: operation.loc };
}
