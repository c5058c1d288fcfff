type Page<Node> = { nodes: readonly Node[]; pageInfo: { currentPage: number; totalPages: number } };

/** A query of one page of records, as a screen or a form receives it. */
type PagedList<Field extends string, Node, Search extends string> = {
  loading: boolean;
  error?: unknown;
  refetch: (variables?: { [K in Search]?: any }) => Promise<unknown>;
  loadMoreEntries: (page: number) => Promise<unknown>;
} & { [K in Field]?: Page<Node> | null };

/**
 * What a select field needs to offer the records of a query: its options, their search on the server and further
 * pages. Nothing is asked before the field is opened. `<SelectField {...input} {...pagedOptions(…)} />`
 */
export function pagedOptions<Field extends string, Node, Option, Search extends string>(
  list: PagedList<Field, Node, Search>,
  field: Field,
  option: (node: Node) => Option,
  search: Search,
) {
  const page = list[field];
  const searchFor = (text = '') => void list.refetch({ [search]: text } as { [K in Search]?: string });
  return {
    // Without options the field shows that they are loading, or that they could not be had.
    optionsData: page?.nodes.map((node) => ({ ...option(node), data: node })),
    isFetching: list.loading,
    pagination: true,
    currentPage: page?.pageInfo.currentPage ?? 1,
    totalPage: page?.pageInfo.totalPages ?? 1,
    onFetch: (next: number) => list.loadMoreEntries(next),
    onOpen: () => void (page || list.refetch()),
    onChangeText: (text: string) => searchFor(text),
    onSubmit: (text: string) => searchFor(text),
    onCancel: () => searchFor(),
  };
}
