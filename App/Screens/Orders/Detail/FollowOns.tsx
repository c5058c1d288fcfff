/*
 * Shows a button with a sheet of the documents that can follow, and opens the chosen one only
 * after the sheet has gone.
 */
import { useRef, useState } from 'react';
import { Button } from '@/Components/Button';
import { ActionSheetModal } from '@/Components/Sheets/ActionSheetModal';
import type { followOnsOf } from './followOnDocuments';

type Props = { followOns: ReturnType<typeof followOnsOf> };

/** The button that starts another document from the order. */
export function FollowOns({ followOns }: Props) {
  const [open, setOpen] = useState(false);
  const chosen = useRef<() => void>(undefined);
  return (
    <>
      <Button title="新建单据" look="ghost" onPress={() => setOpen(true)} />
      <ActionSheetModal
        visible={open}
        onClose={() => setOpen(false)}
        data={followOns.map((followOn) => ({
          label: followOn.label,
          onPress: () => {
            // Only remembered here, in a ref, as the sheet is still showing.
            chosen.current = followOn.open;
          },
        }))}
        onModalHide={() => {
          // Also runs when the sheet was closed without a choice. Clearing it keeps such a closing
          // from opening the previous document again.
          chosen.current?.();
          chosen.current = undefined;
        }}
      />
    </>
  );
}
