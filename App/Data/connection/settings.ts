import { type DocumentNode, type FieldNode, Kind } from 'graphql';
import { operationIn } from './guesses';

/** The settings for which a request asks and nothing else, each with its name in the answer and a request of its own. */
export function settingsIn(query: DocumentNode, variables: Record<string, unknown>) {
  const operation = operationIn(query);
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

/** Without these, dollars would go out as yuan, and no roll could be sent to a factory. */
const mayRelyOn: readonly unknown[] = ['multi_currency', 'warehouse_stock_detail_mode'];

/** What counts for a setting that the company hasn't made, or whose code its server doesn't know: forms would wait for ever. */
export const unset = (code: unknown, isKnown: boolean) => ({
  __typename: 'Setting',
  flag: !isKnown && mayRelyOn.includes(code),
  val: code === 'main_currency_unit' ? 'rmb' : null,
});
