/*
 * Supplies voiding and colour marking for the lines of a reception, together with the menu in
 * which the colour is picked. Marking takes two steps: the action only remembers the line, which
 * opens the menu, and the choice made there sends the change. Both requests are followed by the
 * caller's `onRefetch`.
 */
import { useState } from 'react';
import { MenuModal } from '@/Components/Sheets/MenuModal';
import { fetchColorTag } from '@/Data/enumQueries';
import type { ColorTag, ReceptionItemFragment } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { useVoid } from '@/Forms/records/useVoid';
import { useSubmit } from '@/Forms/useSubmit';
import { deleteReceptionItem, updateReceptionItem } from '../changeQueries';

export type LineActions = {
  /**
   * Starts the void as soon as it is called, so it belongs inside a press handler and not in the
   * render.
   */
  deleteItem: (item: ReceptionItemFragment) => void;
  updateItemColorTag: (item: ReceptionItemFragment) => void;
};

/** What can be done with each line of a reception. `colorMenu` belongs on the screen. */
export function useLineActions(onRefetch: () => unknown) {
  const change = useData([fetchColorTag, updateReceptionItem, deleteReceptionItem], {});
  const [marked, setMarked] = useState<ReceptionItemFragment>();

  const { destroy } = useVoid({
    question: { title: '确定作废产品吗' },
    send: (id) => change.deleteReceptionItem({ variables: { input: { id } } }),
    success: '作废成功',
    refetch: onRefetch,
    blocked: { destroyingType: 'ReceptionItem' },
  });
  const { submit: mark } = useSubmit({
    // Takes these three fields out of the whole line that the menu passes in.
    send: ({ id, currencyUnit, colorTag }: Pick<ReceptionItemFragment, 'id' | 'currencyUnit' | 'colorTag'>) =>
      change.updateReceptionItem({ variables: { input: { id, currencyUnit, colorTag } } }),
    doubt: false,
    busy: '提交中...',
    success: '标记成功',
    refetch: onRefetch,
  });

  const actions: LineActions = {
    deleteItem: ({ id }) => void destroy(id),
    updateItemColorTag: setMarked,
  };
  const colorMenu = (
    <MenuModal
      visible={!!marked}
      title="标记颜色"
      closeModal={() => setMarked(undefined)}
      modalButtons={change.colorTag.__type?.enumValues?.map(({ name, description }) => ({
        name: description ?? name,
        onClick: () => {
          // Closes the menu first. `marked` still holds the line in this closure, and the chosen
          // colour is spread last to replace its old one.
          setMarked(undefined);
          if (marked) void mark({ ...marked, colorTag: name as ColorTag });
        },
      }))}
    />
  );
  return { actions, colorMenu };
}
