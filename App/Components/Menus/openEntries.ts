import type { Press } from '@/Store/press';

type Entry = readonly [label: string, isOpen: unknown, onPress: Press];

/** Of all that a menu may hold, what can be done about a record as it stands now. */
export const openEntries = (entries: readonly Entry[]) =>
  entries.flatMap(([label, isOpen, onPress]) => (isOpen ? [{ label, onPress }] : []));
