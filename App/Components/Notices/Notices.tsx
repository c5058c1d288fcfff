import { useSyncExternalStore } from 'react';
import { dialogs } from '@/Utilities/dialog';
import { working } from '@/Utilities/working';
import { AlertBanner } from './AlertBanner';
import { banner, shortToast } from './banner';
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
  const report = useSyncExternalStore(banner.watch, banner.get);
  const text = useSyncExternalStore(shortToast.watch, shortToast.get);
  const work = useSyncExternalStore(working.watch, working.get).at(-1);
  if (!useTopmost(inModal)) return null;
  const toasts = (
    <>
      {report && <AlertBanner report={report} />}
      {!!text && <ShortToast text={text} />}
      {work && <WorkSign work={work} />}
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
