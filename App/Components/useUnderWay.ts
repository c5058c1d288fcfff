import { useSyncExternalStore } from 'react';
import { dialogs } from '@/Utilities/dialog';

/** Whether what runs is really under way: while it only asks the user, nothing is. */
export function useUnderWay(running: boolean) {
  const asks = useSyncExternalStore(dialogs.watch, () => running && !!dialogs.shown());
  return running && !asks;
}
