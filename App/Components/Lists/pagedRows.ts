import { listIn } from '@/Data/connection/pages';

type Page<Node> = { nodes: readonly Node[]; pageInfo: { currentPage: number; totalPages: number } };

/** A paged query, as a screen receives it. */
export type PagedQuery = {
  loading: boolean;
  error?: Error;
  loadMoreEntries: (page: number) => Promise<unknown>;
};

type At<Answer, Place extends string> = Place extends `${infer First}.${infer Rest}`
  ? At<NonNullable<Answer[First & keyof Answer]>, Rest>
  : NonNullable<Answer[Place & keyof Answer]>;

type RowAt<Query, Place extends string> = [At<Query, Place>] extends [never]
  ? never
  : At<Query, Place> extends Page<infer Row>
    ? Row
    : never;

/** Where an answer holds a page of records, also one level down: `order.batchCloths`. */
export type PlaceIn<Query, Place extends string> = [RowAt<Query, Place>] extends [never] ? never : Place;

/**
 * What a list needs of a paged query: `<PaginatedList {...pagedRows(shipments, 'shipments')} … />`.
 * What stands above the rows, as in a tab of a detail, goes into `ListHeaderComponent`: inside a scroll view the list
 * would draw all its rows.
 */
export function pagedRows<Query extends PagedQuery, const Place extends string>(
  query: Query,
  place: PlaceIn<Query, Place>,
) {
  const { loading, error, loadMoreEntries } = query;
  // What was found before must not pass for what is asked for now.
  const page = loading ? undefined : listIn(query, place);
  const { nodes, pageInfo } = (page ?? {}) as Partial<Page<RowAt<Query, Place>>>;
  return {
    data: nodes,
    currentPage: pageInfo?.currentPage,
    totalPage: pageInfo?.totalPages,
    isFetching: loading,
    error,
    onFetch: loadMoreEntries,
  };
}

/** The same for a query that gives all its rows at once. */
export const allRows = <Row>(
  query: { loading: boolean; error?: Error; refetch: () => unknown },
  data: readonly Row[] | null | undefined,
) => ({
  data: query.loading ? undefined : data,
  isFetching: query.loading,
  error: query.error,
  onFetch: () => query.refetch(),
});
