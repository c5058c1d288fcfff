import { useEffect, useState } from 'react';
import type { FilterVariables } from '@/Components/Filters/filterEntries';
import type { PlaceIn } from '@/Components/Lists/pagedRows';
import { type NarrowedQuery, useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { listIn } from '@/Data/connection/pages';
import { noop } from '@/Utilities/noop';
import { counted } from '@/Utilities/texts';
import { useNewest } from '@/Utilities/useNewest';

/** Some of the documents, by their kind or by how far they have come. */
export type Tab<Id extends string = string> = {
  /** What the variable of its row is set to; "all" sets it to null. */
  id: Id | 'all';
  title: string;
  /** How many there are under the same filters. */
  count?: number | null;
  /** Not every company has such documents: the tab shows once there are any. */
  ifAny?: boolean;
};

type Rows<Variables> = {
  readonly [Name in keyof Variables & string]?: readonly Tab<Variables[Name] & string>[];
};

type Documents = NarrowedQuery & {
  edition: number;
  refetch: (variables?: any) => Promise<unknown>;
  ask: (variables: any) => Promise<object>;
};

/** What was searched for may well be there, only further on its way: nobody should make it once more. */
const elsewhere = { caption: '这里没有找到', text: '请点上面的其他标签看看' };

type Chosen<Names extends string> = { readonly [Name in Names]: string };

/**
 * Documents in tabs. Each row of tabs fills a variable of the list; the tabs at first are those that the variables of the
 * query ask for. The counts stand in the same query and take all its filters but the one that they count.
 *
 *   const { pickingCount, completedCount } = preorders.preordersMeta ?? {};
 *   const list = useDocumentList(preorders, 'preorders', {
 *     variantCategory: [{ id: 'finished', title: '成品' }, { id: 'raw', title: '坯布' }],
 *     status: [{ id: 'picking', title: '待预占', count: pickingCount }, …],
 *   });
 *   <DocumentList list={list} title="预占单列表" filters={preorderFilters} onCreate={create} draw={drawPreorder} />
 *
 * `variablesOf` is needed only for filters that are no variables of the query by themselves, and for what depends on the
 * tab.
 */
export function useDocumentList<
  Query extends Documents,
  const Place extends string,
  Names extends keyof Query['variables'] & string,
>(
  query: Query,
  place: PlaceIn<Query, Place>,
  rows: Pick<Rows<Query['variables']>, Names>,
  variablesOf?: (filters: FilterVariables, tabs: Chosen<Names>) => Query['variables'],
) {
  type State = Chosen<Names>;
  const names = Object.keys(rows) as Names[];
  const tabsOf = (name: Names): readonly Tab[] => rows[name] ?? [];
  const opened = query.scope as { [name: string]: string | null | undefined };
  const start = Object.fromEntries(names.map((name) => [name, opened[name] ?? 'all'])) as State;
  const asVariables = (chosen: State) =>
    Object.fromEntries(names.map((name) => [name, chosen[name] === 'all' ? null : chosen[name]]));

  const list = useNarrowedList<Query, Place, State>(query, place, start, (state) => ({
    ...variablesOf?.(state.filters ?? {}, state),
    ...asVariables(state),
  }));
  const { state, narrow } = list;
  const turnTo = (name: Names, id: string) => narrow({ [name]: id } as Partial<State>);

  /** The tabs that have held something since the list was opened. */
  const [filled, setFilled] = useState<readonly string[]>([]);
  const isShown = ({ id, count, ifAny }: Tab) => !ifAny || !!count || filled.includes(id);

  const settle = useNewest((name: Names, { id }: Tab, count: number) => {
    if (count) setFilled((others) => [...others, id]);
    else if (state[name] === id) turnTo(name, tabsOf(name).find(isShown)!.id);
  });
  /** An answer that the app remembers may be older than the newest document, so the server is asked. */
  const countHidden = useNewest(async () => {
    for (const name of names) {
      for (const tab of tabsOf(name)) {
        const isCounted = 'count' in tab && state[name] !== tab.id;
        if (isCounted || isShown(tab)) continue;
        const answer = await query.ask({ ...asVariables(state), [name]: tab.id, page: 1, perPage: 1 });
        settle(name, tab, listIn(answer, place)?.pageInfo?.totalCount ?? 0);
      }
    }
  });
  // Without an answer the tabs stay as they are.
  const lookForHidden = () => void countHidden().catch(noop);
  useEffect(lookForHidden, [list.renewals]);

  const isPart = names.some((name) => state[name] !== 'all');
  const isSearched = Object.entries(state.filters ?? {}).some(
    ([name, value]) => name !== 'orderBy' && value != null && value !== '',
  );
  return {
    ...list,
    rows: { ...list.rows, empty: isPart && isSearched ? elsewhere : undefined },
    /** For each row what `TabButtons` takes. */
    tabs: names.map((name) =>
      tabsOf(name)
        .filter(isShown)
        .map(({ id, title, count }) => ({
          id,
          title: counted(title, count),
          isSelected: id === state[name],
          onClick: () => turnTo(name, id),
        })),
    ),
  };
}
