import type { FilterVariables } from '@/Components/Filters/filterEntries';
import type { PlaceIn } from '@/Components/Lists/pagedRows';
import { type NarrowedQuery, useNarrowedList } from '@/Components/Lists/useNarrowedList';

type State = { category?: 'all' | 'goods' | 'samples' };

/**
 * Money for goods, for samples or for both, in tabs for a `DocumentList`. Another tab lifts all filters; none is lit as
 * long as the list shows what it was opened for.
 */
export function useCategories<Query extends NarrowedQuery, const Place extends string>(
  query: Query,
  place: PlaceIn<Query, Place>,
  title: string,
  variablesOf: (filters: FilterVariables) => Query['variables'],
  isOpenedForSome = false,
) {
  const start: State = { category: isOpenedForSome ? undefined : 'all' };
  const list = useNarrowedList<Query, Place, State>(query, place, start, ({ category, filters = {} }) => ({
    ...variablesOf(filters),
    batchCategory: !category || category === 'all' ? null : category,
  }));
  const tabs = [
    { id: 'all', title },
    { id: 'goods', title: '大货' },
    { id: 'samples', title: '样品' },
  ] as const;
  return {
    ...list,
    tabs: [
      tabs.map((tab) => ({
        ...tab,
        isSelected: tab.id === list.state.category,
        onClick: () => list.clear({ category: tab.id }),
      })),
    ],
  };
}
