import type { QueryWrapper } from '@/Data/query';

type Page<Node> = { nodes: readonly Node[]; pageInfo: { currentPage: number; totalPages: number } };

/** A query whose answer can be narrowed by a text, as a screen or a form receives it. */
type Searched<Search extends string> = {
  loading: boolean;
  error?: Error;
  variables: { [K in Search]?: any };
  offerNow: (variables?: { [K in Search]?: any }) => void;
  offerNext: (variables: { [K in Search]?: any }) => void;
};

/** The same for one page of records. */
type PagedList<Field extends string, Node, Search extends string> = Searched<Search> & {
  loadMoreEntries: (page: number, productId?: string, ofProduct?: boolean) => unknown;
} & { [K in Field]?: Page<Node> | null };

/** Each option carries its record. */
const optionsOf = <Node, Option>(page: Page<Node> | null | undefined, option: (node: Node) => Option) =>
  page?.nodes.map((node) => ({ ...option(node), data: node }));

/** Searches the options of a picker on the server. */
export const searching =
  <Search extends string>(list: Searched<Search>, search: Search) =>
  (text = '') => {
    // Pickers end every choice with an empty search, also where there was none.
    if ((list.variables[search] ?? '') === text) return;
    const variables = { [search]: text } as { [K in Search]?: string };
    if (text) list.offerNow(variables);
    else list.offerNext(variables);
  };

type Narrowed = { stockStatuses?: unknown; warehouseId?: unknown; sample?: unknown };

/** Who is offered only what lies in stock can't know that another warehouse would have it. */
function emptinessOf({ stockStatuses, warehouseId, sample }: Narrowed) {
  if (!stockStatuses) return undefined;
  const missing = `没有相关${sample ? '样品' : '库存'}`;
  return warehouseId
    ? { caption: `所选仓库${missing}`, text: '请返回更换仓库，或选择其他产品' }
    : { caption: missing, text: '这里只列出有库存的产品' };
}

/**
 * What a select field needs to offer the records of a query: its options, their search on the server and further
 * pages. Nothing is asked before the field is opened. `<SelectField {...input} {...pagedOptions(…)} />` Without a
 * `search` variable the field itself searches what has been loaded.
 */
export function pagedOptions<Field extends string, Node, Option, Search extends string>(
  list: PagedList<Field, Node, Search>,
  field: Field,
  option: (node: Node) => Option,
  search?: Search,
) {
  const page = list[field];
  const searchFor = search && searching(list, search);
  return {
    // Without options the field shows that they are loading, or that they could not be had.
    optionsData: optionsOf(page, option),
    isFetching: list.loading,
    error: list.error,
    empty: emptinessOf(list.variables),
    pagination: true,
    currentPage: page?.pageInfo.currentPage ?? 1,
    totalPage: page?.pageInfo.totalPages ?? 1,
    onFetch: (next: number) => (next === 1 ? list.offerNow() : list.loadMoreEntries(next)),
    onOpen: () => list.offerNow(),
    onChangeText: searchFor,
    onSubmit: searchFor,
    onCancel: searchFor && (() => searchFor('')),
  };
}

/** Orders, by their numbers. */
export const orderOptions = <Node extends { id: string; orderNumber: string }>(
  orders: PagedList<'orders', Node, 'orderNumberCont'>,
) =>
  pagedOptions(
    orders,
    'orders',
    ({ id, orderNumber }) => ({ value: id, label: orderNumber }),
    'orderNumberCont',
  );

/**
 * The same for a filter over a list:
 * `{ dropDownTitle: '色号', inputType: 'searchViewPagination', filterValue: 'colorCodeCont', ...pagedFilter(…) }`
 */
export function pagedFilter<Field extends string, Node, Option, Search extends string>(
  list: PagedList<Field, Node, Search>,
  field: Field,
  option: (node: Node) => Option,
  search?: Search,
) {
  const page = list[field];
  return {
    optionsData: optionsOf(page, option),
    pageInfo: page?.pageInfo,
    pagination: list,
    refetch: search && searching(list, search),
  };
}

/** Options that other screens need at once wait here until somebody opens them. */
export const whenOpened = <W extends QueryWrapper>(wrapper: W): W => ({
  ...wrapper,
  options: { ...wrapper.options, start: 'onDemand' },
});

/** The options of a query that gives them all at once, for a field or a filter. They load when it is opened. */
export function plainOptions<Option>(
  list: { loading: boolean; error?: Error; offerNow: () => void },
  options: readonly Option[] | null | undefined,
) {
  return {
    optionsData: options,
    isFetching: list.loading,
    error: list.error,
    onFetch: () => list.offerNow(),
    onOpen: () => list.offerNow(),
  };
}

/**
 * People by their initials, for a field or a filter: `{...groupedPeople(customersGrouped, 'customersGrouped')}`.
 * They are searched by name unless another variable of the query is named.
 */
export function groupedPeople<Field extends string, Search extends string = 'pyNameCont'>(
  list: Searched<Search> & { [K in Field]?: string | null },
  field: Field,
  by = 'pyNameCont' as Search,
) {
  const people = list[field];
  return {
    members: people,
    searchData: people,
    isFetching: list.loading,
    error: list.error,
    search: searching(list, by),
    onOpen: () => list.offerNow(),
  };
}

/** The categories of one level, for a field or a filter that walks their tree: `{...categoryLevel(productCategories)}`. */
export function categoryLevel<Category extends { id: string; name: string }>(list: {
  loading: boolean;
  refetch: (variables: { productCategoryAncestorId?: any }) => unknown;
  productCategories?: readonly Category[] | null;
}) {
  return {
    optionsData: list.productCategories?.map((data) => ({ value: data.id, label: data.name, data })),
    isFetching: list.loading,
    dataRefetch: (id: unknown) => list.refetch({ productCategoryAncestorId: id }),
  };
}
