import type { ReceptionItemFragment } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { useColourMarks } from '@/Forms/records/useColourMarks';
import { useVoid } from '@/Forms/records/useVoid';
import { deleteReceptionItem, updateReceptionItem } from '../changeQueries';

export type LineActions = {
  deleteItem: (item: ReceptionItemFragment) => void;
  updateItemColorTag: (item: ReceptionItemFragment) => void;
};

/** What can be done with each line of a reception. `colourMenu` belongs on the screen. */
export function useLineActions() {
  const change = useData([updateReceptionItem, deleteReceptionItem], {});
  const { destroy } = useVoid({
    question: { title: '确定作废产品吗' },
    send: (id) => change.deleteReceptionItem({ variables: { input: { id } } }),
    success: '作废成功',
    blocked: { destroyingType: 'ReceptionItem' },
  });
  const { mark, colourMenu } = useColourMarks<ReceptionItemFragment>({
    send: ({ id, currencyUnit }, colorTag) =>
      change.updateReceptionItem({ variables: { input: { id, currencyUnit, colorTag } } }),
  });
  const actions: LineActions = { deleteItem: ({ id }) => void destroy(id), updateItemColorTag: mark };
  return { actions, colourMenu };
}
