const nameOf = (argument: string) => argument.replace(/:.*/, '');

/**
 * Writes out what `@narrowed` says in a query: that a field takes all of its arguments, from variables of the same names. So
 * a list and its counts are narrowed alike. `known` has the arguments of a field as "page: Int, status: OrderStatus".
 */
export function writeOut(text: string, known: Record<string, string>): string {
  const variables = new Set<string>();
  const fields = text.replace(/(\w+) @narrowed/g, (marked, field: string) => {
    const given = known[field]?.split(', ');
    if (!given) return marked;
    for (const each of given) variables.add(`$${each}`);
    return `${field}(${given.map((each) => `${nameOf(each)}: $${nameOf(each)}`).join(', ')})`;
  });
  if (!variables.size) return text;
  // An operation may have variables of its own beside them.
  return fields.replace(/(query \w+)(?:\(([^)]*)\))?/, (_, start: string, own?: string) => {
    return `${start}(${[...variables, own].filter(Boolean).join(', ')})`;
  });
}
