import { useRef, useState } from 'react';
import type { PaginatedListRef } from './PaginatedList';

type Page<Node> = { nodes: readonly Node[]; pageInfo: { currentPage: number; totalPages: number } };

/** A query of one page of records, as a screen receives it. */
type PagedQuery<Field extends string, Node, Variables> = {
  loading: boolean;
  refetch: (variables: Variables) => Promise<unknown>;
  loadMoreEntries: (page: number) => Promise<unknown>;
} & { [F in Field]?: Page<Node> | null };

/**
 * Everything that a list screen is narrowed to (its tab, its filters, its switches) is one state, and only here do
 * the variables of the query come from it. Each change starts the list anew from its top.
 *
 *   const list = useNarrowedList(orders, 'orders', { tab: 'all', filters: {} }, ({ tab, filters }) => ({
 *     ...noFilters(entries),
 *     ...filters,
 *     orderStatusId: tab === 'all' ? null : tab,
 *   }));
 *   <FilterHeader filterHeaderConfig={entries} fetchFilterStorage={(filters) => list.narrow({ filters })} />
 *   <PaginatedList {...list.rows} itemKey="id" renderItem={…} />
 */
export function useNarrowedList<Field extends string, Node, Variables, State extends object>(
  query: PagedQuery<Field, Node, Variables>,
  field: Field,
  start: State,
  variablesOf: (state: State) => Variables,
) {
  const [state, setState] = useState(start);
  const ref = useRef<PaginatedListRef>(null);
  // What was found before must not pass for what is asked for now.
  const page = query.loading ? undefined : query[field];

  const narrow = (changes: Partial<State>) => {
    const next = { ...state, ...changes };
    setState(next);
    ref.current?.onReset();
    void query.refetch(variablesOf(next));
  };

  const rows = {
    ref,
    data: page?.nodes,
    currentPage: page?.pageInfo.currentPage,
    totalPage: page?.pageInfo.totalPages,
    isFetching: query.loading,
    onFetch: query.loadMoreEntries,
  };
  return { state, narrow, rows };
}
