import { type DocumentNode, type FieldNode, Kind, type OperationDefinitionNode } from 'graphql';

/** The settings for which a request asks and nothing else, each with its name in the answer and a request of its own. */
export function settingsIn({ definitions }: DocumentNode, variables: Record<string, unknown>) {
  const operation = definitions[0] as OperationDefinitionNode;
  const fields = operation.selectionSet.selections as readonly FieldNode[];
  if (fields.some(({ name }) => name.value !== 'setting')) return [];
  return fields.map((field) => {
    const code = field.arguments?.[0]?.value;
    const selectionSet = { ...operation.selectionSet, selections: [field] };
    const alone: DocumentNode = {
      kind: Kind.DOCUMENT,
      definitions: [{ ...operation, selectionSet }],
    };
    return {
      name: (field.alias ?? field.name).value,
      code:
        code?.kind === Kind.VARIABLE ? variables[code.name.value] : code?.kind === Kind.ENUM && code.value,
      alone,
    };
  });
}

/**
 * What counts for a setting that the company hasn't made, or whose code its server doesn't know: forms would wait for it for
 * ever. A currency can be chosen then, so that no dollars go out as yuan.
 */
export const unset = (code: unknown) => ({
  __typename: 'Setting',
  flag: code === 'multi_currency',
  val: code === 'main_currency_unit' ? 'rmb' : null,
});
