import { useSyncExternalStore } from 'react';
import { dialogs } from '@/Utilities/dialog';
import { AlertBanner } from './AlertBanner';
import { DialogWindow } from './DialogWindow';
import { ShortToast } from './ShortToast';
import { useTopmost } from './useTopmost';
import { WorkSign } from './WorkSign';

/**
 * Draws toasts and dialogs. A modal is a window of its own, which hides what the app draws below it, so each has its
 * notices and only the topmost shows them.
 */
export function Notices({ inModal = false }) {
  const dialog = useSyncExternalStore(dialogs.watch, dialogs.shown);
  if (!useTopmost(inModal)) return null;
  const toasts = (
    <>
      <AlertBanner />
      <ShortToast />
      <WorkSign />
    </>
  );
  if (!dialog) return toasts;
  const { Window = DialogWindow } = dialog;
  return (
    <Window key={dialog.id} dialog={dialog}>
      {toasts}
    </Window>
  );
}
