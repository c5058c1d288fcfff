/*
 * Supplies voiding and colour marking for the lines of a reception, so that its cards need to know
 * nothing of the requests behind them. Both actions take the line at the time of the press, which
 * lets one call of the hook serve a whole list.
 */
import type { ReceptionItemFragment } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { useColourMarks } from '@/Forms/records/useColourMarks';
import { useVoid } from '@/Forms/records/useVoid';
import type { Press } from '@/Store/press';
import { deleteReceptionItem, updateReceptionItem } from '../changeQueries';

export type LineActions = {
  /**
   * Only prepares the void and returns the handler that starts it, so it may be called while
   * rendering.
   */
  deleteItem: (item: ReceptionItemFragment) => Press;
  updateItemColorTag: (item: ReceptionItemFragment) => void;
};

/** What can be done with each line of a reception. `colourMenu` belongs on the screen. */
export function useLineActions() {
  const change = useData([updateReceptionItem, deleteReceptionItem], {});
  const { voids } = useVoid({
    question: { title: '确定作废产品吗' },
    by: change.deleteReceptionItem,
    success: '作废成功',
    blocked: { destroyingType: 'ReceptionItem' },
  });
  const { mark, colourMenu } = useColourMarks<ReceptionItemFragment>({
    // Sends nothing of the line but its id.
    send: ({ id }, colorTag) => change.updateReceptionItem({ variables: { input: { id, colorTag } } }),
  });
  const actions: LineActions = { deleteItem: ({ id }) => voids(id), updateItemColorTag: mark };
  return { actions, colourMenu };
}
