import { AppState } from 'react-native';
import { storage } from '@/Platform/storage';
import { startListening } from '@/Store/store';

/** What ends a wait, whichever comes first. */
type Triggers = { action?: string | null; resume?: boolean; seconds?: number };

function firstOf({ action, resume, seconds }: Triggers): Promise<void> {
  return new Promise((resolve) => {
    const ends: (() => void)[] = [];
    const go = () => {
      for (const end of ends) end();
      resolve();
    };
    if (action) ends.push(startListening({ predicate: ({ type }) => type === action, effect: go }));
    if (resume) {
      const watch = AppState.addEventListener('change', (now) => now === 'active' && go());
      ends.push(() => watch.remove());
    }
    if (seconds) {
      const timer = setTimeout(go, 1000 * seconds);
      ends.push(() => clearTimeout(timer));
    }
  });
}

const defaults = {
  /** An action of this type asks for a sync. */
  syncActionName: 'SYNC',
  syncOnResume: true,
  /** Seconds between two syncs; 0 for none by the clock. */
  syncOnInterval: 0,
  syncOnStart: true,
  /** How long the very first run on a phone is put off, in seconds, and which action ends that earlier. */
  delayByInterval: 0,
  delayByAction: null as string | null,
};

/** Syncs again and again until the app ends. A sync that fails stops nothing. */
export async function hotUpdateSyncTask(sync: () => Promise<unknown>, options: Partial<typeof defaults>) {
  const chosen = { ...defaults, ...options };
  const { syncActionName, syncOnResume, syncOnInterval, syncOnStart, delayByInterval, delayByAction } =
    chosen;

  if ((delayByInterval || delayByAction) && !(await storage.get('CODE_PUSH_DELAY_KEY'))) {
    await storage.set('CODE_PUSH_DELAY_KEY', 'VALUE');
    await firstOf({ action: delayByAction, seconds: delayByInterval });
  }
  if (syncOnStart) await sync().catch(console.warn);
  for (;;) {
    await firstOf({ action: syncActionName, resume: syncOnResume, seconds: syncOnInterval });
    await sync().catch(console.warn);
  }
}
