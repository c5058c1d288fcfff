import {
  type DocumentNode,
  isTypeDefinitionNode,
  type TypeDefinitionNode,
  type TypeNode,
  visit,
} from 'graphql';

const capital = (name: string) => name.charAt(0).toUpperCase() + name.slice(1);

/** `BulkCreateReceivableItemInput` belongs to `bulkCreateReceivableItems`. */
const inputOf = (change: string) => `${capital(change).replace(/^(Bulk\w+)s$/, '$1')}Input`;

const plain = (type: TypeNode): string => (type.kind === 'NamedType' ? type.name.value : plain(type.type));

/**
 * The company's server has an input type for each change, `<Change>Input`, and an order for each record, `<Record>Order`.
 * Areas write what many of them hold only once, as `IdInput` and `OrderBy`; here each gets its own under the right name.
 */
export function withOwnNames(contract: DocumentNode): DocumentNode {
  const types = new Map<string, TypeDefinitionNode>();
  for (const part of contract.definitions) if (isTypeDefinitionNode(part)) types.set(part.name.value, part);
  const own = new Map<string, TypeDefinitionNode>();
  const shapes = new Set<string>();

  function named<T extends TypeNode>(type: T, value: string): T {
    const shape = plain(type);
    const given = types.get(shape);
    if (!given) throw new Error(`The contract has no type ${shape}`);
    if (shape !== value && types.has(value)) throw new Error(`${value} must be the type of its change alone`);
    shapes.add(shape);
    own.set(value, { ...given, name: { ...given.name, value } });
    return visit(type, { Name: (name) => ({ ...name, value }) });
  }

  /** What a list or a page holds. */
  function recordOf(type: TypeNode): string {
    const given = types.get(plain(type));
    const nodes = given && 'fields' in given && given.fields?.find(({ name }) => name.value === 'nodes');
    return nodes ? plain(nodes.type) : plain(type);
  }

  const renamed = visit(contract, {
    FieldDefinition: (field) => ({
      ...field,
      arguments: field.arguments?.map((argument) => {
        const { name, type } = argument;
        if (plain(type) === 'OrderBy')
          return { ...argument, type: named(type, `${recordOf(field.type)}Order`) };
        // Only changes have one.
        return name.value === 'input'
          ? { ...argument, type: named(type, inputOf(field.name.value)) }
          : argument;
      }),
    }),
  });

  const used = new Set<string>();
  visit(renamed, { NamedType: ({ name }) => void used.add(name.value) });
  const rest = renamed.definitions.filter(
    (part) =>
      !isTypeDefinitionNode(part) ||
      !(own.has(part.name.value) || (shapes.has(part.name.value) && !used.has(part.name.value))),
  );
  return { ...renamed, definitions: [...rest, ...own.values()] };
}
