/*
 * Keeps the ids of the rolls to mark while a menu of colours is open, and sends them with the
 * colour that is picked. `markRolls` sets the ids, which also makes `colourMenu` visible; closing
 * the menu or picking a colour clears them.
 */
import { useState } from 'react';
import { MenuModal } from '@/Components/Sheets/MenuModal';
import { fetchColorTag } from '@/Data/enumQueries';
import type { ColorTag } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { enumOptions } from '@/Forms/recordOptions';
import { useSubmit } from '@/Forms/useSubmit';
import { batchUpdateBatchCloths } from './changeQueries';

/** Asks for a colour and marks rolls with it. The screen draws `colourMenu`. */
export function useColourMarks() {
  const data = useData([fetchColorTag, batchUpdateBatchCloths], {});
  const [ids, setIds] = useState<string[]>();
  const { submit } = useSubmit({
    send: (input: { ids: string[]; colorTag: ColorTag }) =>
      data.batchUpdateBatchCloths({ variables: { input } }),
    success: '标记成功',
    busy: '提交中...',
    doubt: false,
  });

  const colourMenu = (
    <MenuModal
      visible={!!ids}
      title="标记颜色"
      closeModal={() => setIds(undefined)}
      modalButtons={enumOptions(data.colorTag)?.map(({ value, label }) => ({
        name: label,
        onClick: () => {
          // Closes the menu before the request is sent. `ids` still holds the rolls in this
          // closure, since the new state shows up with the next render.
          setIds(undefined);
          if (ids) void submit({ ids, colorTag: value as ColorTag });
        },
      }))}
    />
  );
  return {
    markRolls: (rolls: readonly { id: string }[]) => setIds(rolls.map(({ id }) => id)),
    colourMenu,
  };
}
