import { createContext, useContext, useEffect } from 'react';
import { mayAsk } from '@/Data/permits';
import type { Owned, People, Press } from '@/Store/press';
import { noop } from '@/Utilities/noop';
import { isFinal, isOpenToNamed, owners } from '@/Utilities/rights';

/** The signed-in staff member. As long as he isn't known, everything is offered. */
export const Viewer = createContext<(Parameters<typeof mayAsk>[0] & { id: string }) | null>(null);

type Named = { owners?: readonly string[]; helpers?: readonly string[] };

/** The ids of those who are named on the record that a page shows. */
export const NamedHere = createContext<Named & { tell?: (named: Named) => void }>({});

const idsOf = (people: People) => people.flatMap((person) => person?.id ?? []);

const ownersOf = (record: Owned) => idsOf(owners.flatMap((role) => record[role] ?? []));

/**
 * Whether the viewer may ask for that to which a touch leads. The shared buttons ask by themselves; so does what draws a
 * frame around some of them.
 */
export function useOffers() {
  const viewer = useContext(Viewer);
  const here = useContext(NamedHere);
  return ({ change, record }: Press<any> = noop) => {
    if (!viewer || !change || mayAsk(viewer, change)) return true;
    if (!isOpenToNamed(change)) return false;
    const helpers = isFinal(change) ? [] : here.helpers;
    return [ownersOf(record ?? {}), here.owners, helpers].some((named) => named?.includes(viewer.id));
  };
}

/**
 * Whoever is named on the record of a page works with it, whatever his role opens: `useNamed(order)`. The `helpers` have a
 * hand in it: they lead it on, and take nothing back.
 */
export function useNamed(record: Owned | null | undefined, helpers?: People | null) {
  const { tell } = useContext(NamedHere);
  const named = JSON.stringify({ owners: ownersOf(record ?? {}), helpers: idsOf(helpers ?? []) });
  useEffect(() => tell?.(JSON.parse(named)), [named, tell]);
}
