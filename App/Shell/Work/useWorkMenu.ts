/*
 * Matches the stored favourites with the menu that the role permits, and returns both along with
 * the raw stored list. Text and route together identify an entry.
 */
import { useMemo } from 'react';
import { useAppSelector } from '@/Store/store';
import { getAllowedMenu } from '@/Utilities/menu';
import type { MenuEntry } from '@/Utilities/workTab';

export const isSameEntry = (
  one: Pick<MenuEntry, 'text' | 'route'>,
  other: Pick<MenuEntry, 'text' | 'route'>,
) => one.text === other.text && one.route === other.route;

/** What the role may open, and the user's favourites among it. */
export function useWorkMenu(answers: Parameters<typeof getAllowedMenu>[0]) {
  const allowed = getAllowedMenu(answers);
  const sections = useMemo(() => allowed.filter(({ data }) => data.length > 0), [allowed]);

  const stored = useAppSelector(({ shoppingCart }) => shoppingCart.oftenUsedWorkTabItems);
  const favourites = useMemo(() => {
    const entries = sections.flatMap(({ data }) => data);
    // Keeps the stored order. A favourite without a permitted entry is left out here but stays in
    // the store. The stored id goes over the entry, so that a favourite can be removed or moved by
    // it.
    return stored.flatMap((favourite) => {
      const entry = entries.find((each) => isSameEntry(each, favourite));
      return entry ? [{ ...entry, id: favourite.id }] : [];
    });
  }, [sections, stored]);

  return { sections, favourites, stored };
}
