import { useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import type { Lines } from '@/Store/Drafts/draftRules';
import incoming from '@/Store/Drafts/incomingOrderDraft';
import outStorage from '@/Store/Drafts/outStorageOrderDraft';
import refund from '@/Store/Drafts/refundFormDraft';
import store from '@/Store/store';

const drafts = {
  incomingOrderDraft: [incoming.incomingEditProduct, incoming.clearDraft],
  outStorageOrderDraft: [outStorage.outStorageEditProduct, outStorage.clearDraft],
  refundFormDraft: [refund.refundFormEditProduct, refund.refundFormClearDraft],
} as const;

export type LinesDraft = keyof typeof drafts;

/** A line as it was completed, and whether it was left out again. */
type Kept<L> = { line?: L; isLeft?: boolean };

/**
 * The lines that a screen completes, by the ids of their goods. They last as long as the screen does, also where the phone
 * has ended the app meanwhile.
 */
export function useKeptLines<L extends object>(draft: LinesDraft = 'outStorageOrderDraft') {
  const { name } = useRoute();
  const [edit, clear] = drafts[draft];
  const [lines, setLines] = useState(() => {
    const kept: Lines = store.getState()[draft].product ?? {};
    // Several screens share a draft, and the ids of an order's lines.
    const own = Object.entries(kept).filter(([, { of }]) => of === name);
    return Object.fromEntries(own) as Readonly<Record<string, Kept<L>>>;
  });
  useEffect(() => () => void store.dispatch(clear()), [clear]);

  const keep = (id: string, now: Kept<L>) => {
    const line = { ...lines[id], ...now };
    setLines((others) => ({ ...others, [id]: line }));
    store.dispatch(edit({ ...line, id, of: name }));
  };
  return [lines, keep] as const;
}
