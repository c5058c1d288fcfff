import { type Ref, type RefObject, useRef, useState } from 'react';
import { useNewest } from '@/Utilities/useNewest';
import type { FilterVariables } from '../Filters/filterEntries';
import type { FilterBarRef } from '../Filters/useFilterBar';
import type { FilterHeaderRef } from '../Filters/useHeldFilters';
import type { PaginatedListRef } from './PaginatedList';
import { type PagedQuery, type PlaceIn, pagedRows } from './pagedRows';
import { useRenewals } from './useRenewals';

export type NarrowedQuery = PagedQuery & {
  variables: object;
  scope: object;
  edition: number;
  refetch: (variables: any) => Promise<unknown>;
};

type Filtered = {
  /** What the filters hold, once somebody has filtered or sorted. */
  filters?: FilterVariables;
};

/**
 * Everything that a list screen is narrowed to (its tab, its filters, its switches) is one state, and only here do the
 * variables of the query come from it. Each change starts the list anew from its top. What the list was opened for
 * stays, whatever is chosen and lifted: null alone widens it, as for a tab "全部".
 *
 *   const list = useNarrowedList(orders, 'orders', { tab: 'all' }, ({ tab }) => ({
 *     orderStatusId: tab === 'all' ? null : tab,
 *   }));
 *   <FilterHeader {...list.header} filterHeaderConfig={filters} />   or   <BackFilterHeader {...list.bar} … />
 *   <TabButtons buttons={tabs.map(({ id, title }) => ({ id, title, onClick: (tab) => list.narrow({ tab }), … }))} />
 *   <PaginatedList {...list.rows} renderItem={drawOrder} />
 */
export function useNarrowedList<
  Query extends NarrowedQuery,
  const Place extends string,
  State extends object,
>(
  query: Query,
  place: PlaceIn<Query, Place>,
  start: State & Filtered,
  variablesOf?: (state: State & Filtered) => Query['variables'],
) {
  const newest = useRef(start);
  const [state, setState] = useState(start);
  const list = useRef<PaginatedListRef>(null);
  const filter = useRef<FilterBarRef | FilterHeaderRef>(null);

  const narrow = useNewest((changes: Partial<State & Filtered>) => {
    newest.current = { ...newest.current, ...changes };
    setState(newest.current);
    list.current?.onReset();
    const chosen = Object.entries({ ...newest.current.filters, ...variablesOf?.(newest.current) });
    void query.refetch({
      ...Object.fromEntries(Object.keys(query.variables).map((name) => [name, null])),
      ...query.scope,
      ...Object.fromEntries(chosen.filter(([, value]) => value !== undefined)),
    });
  });

  /** Lifts all filters and the sort, and narrows to what is given, which may be other filters. */
  const clear = useNewest((changes?: Partial<State & Filtered>) => {
    const shown = filter.current;
    shown?.clearFilterState();
    if (shown && 'clearFilterMenu' in shown) shown.clearFilterMenu();
    narrow({ filters: {}, ...changes } as Partial<State & Filtered>);
  });

  const rows = pagedRows(query, place);
  return {
    /** What the list can be filtered by. */
    variables: query.variables as Query['variables'],
    state,
    narrow,
    clear,
    rows: { ref: list, ...rows },
    /** Of what is `gone`, nothing can be unticked any more: see `useBatch`. */
    ...useRenewals(query.edition, rows),
    /** For a `FilterHeader`. */
    header: {
      ref: filter as RefObject<FilterHeaderRef | null>,
      scope: query.scope as FilterVariables,
      fetchFilterStorage: (filters: FilterVariables) => narrow({ filters } as Partial<State & Filtered>),
    },
    /** For a header with one filter: `BackFilterHeader`, `FilterSearchBar`. */
    bar: {
      ref: filter as Ref<FilterBarRef>,
      scope: query.scope as FilterVariables,
      onChange: (filters: FilterVariables) => narrow({ filters } as Partial<State & Filtered>),
      clearFilter: () => clear(),
    },
  };
}
