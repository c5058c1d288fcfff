import { useRoute } from '@react-navigation/native';
import { useSyncExternalStore } from 'react';
import { useAskBeforeBack } from '@/Components/useAskBeforeBack';
import { dialog } from '@/Utilities/dialog';
import { watched } from '@/Utilities/watched';

/** What had been made when the rest was refused, by the key of the form's screen. A draft keeps that itself. */
const halfDone = watched<Readonly<Record<string, string>>>({});

export const noteHalfDone = (routeKey: string, made: string) =>
  halfDone.set({ ...halfDone.get(), [routeKey]: made });

/** Asks who goes back before the rest was sent: nobody would miss it, or the whole would be made once more. */
export function useAskHalfDone() {
  const { key } = useRoute();
  const made = useSyncExternalStore(halfDone.watch, () => halfDone.get()[key] ?? '');
  useAskBeforeBack(!!made, (gone) =>
    dialog.confirm({
      gone,
      title: `${made}已保存，但没有全部完成`,
      message: '现在离开，其余填写的内容将丢失。',
      confirm: '离开',
    }),
  );
}
