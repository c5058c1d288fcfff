import type { FilterVariables } from '@/Components/Filters/filterEntries';
import type { PlaceIn } from '@/Components/Lists/pagedRows';
import { type NarrowedQuery, useNarrowedList } from '@/Components/Lists/useNarrowedList';

type Tab<Id> = { id: Id; title: string };

/**
 * A list of money in tabs, for a `DocumentList`. Another tab lifts all filters. The first one is lit at first, unless
 * another is given: null for none, as long as the list shows what it was opened for.
 */
export function useMoneyTabs<
  Query extends NarrowedQuery,
  const Place extends string,
  const Id extends string,
>(
  query: Query,
  place: PlaceIn<Query, Place>,
  tabs: readonly [Tab<Id>, ...Tab<Id>[]],
  variablesOf: (filters: FilterVariables, tab: Id | undefined) => Query['variables'],
  first: Id | null = tabs[0].id,
) {
  const start: { tab?: Id } = { tab: first ?? undefined };
  const list = useNarrowedList<Query, Place, typeof start>(query, place, start, ({ tab, filters = {} }) =>
    variablesOf(filters, tab),
  );
  return {
    ...list,
    tabs: [
      tabs.map((tab) => ({
        ...tab,
        isSelected: tab.id === list.state.tab,
        onClick: () => list.clear({ tab: tab.id }),
      })),
    ],
  };
}

/** The same for money that is for goods, for samples or for both. */
export const useCategories = <Query extends NarrowedQuery, const Place extends string>(
  query: Query,
  place: PlaceIn<Query, Place>,
  title: string,
  variablesOf: (filters: FilterVariables) => Query['variables'],
  isOpenedForSome?: boolean,
) =>
  useMoneyTabs(
    query,
    place,
    [
      { id: 'all', title },
      { id: 'goods', title: '大货' },
      { id: 'samples', title: '样品' },
    ],
    (filters, tab) => ({
      ...variablesOf(filters),
      batchCategory: !tab || tab === 'all' ? null : tab,
    }),
    isOpenedForSome ? null : 'all',
  );
