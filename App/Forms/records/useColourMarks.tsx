/*
 * Holds the thing to be marked while a menu of colours is open, and sends it with the colour that
 * is tapped. `marked` is also what keeps the menu visible, so clearing it closes the menu.
 */
import { useState } from 'react';
import { MenuModal } from '@/Components/Sheets/MenuModal';
import { fetchColorTag } from '@/Data/enumQueries';
import type { ColorTag } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { enumOptions } from '../recordOptions';
import { useSubmit } from '../useSubmit';

type Marking<T> = { send: (marked: T, colorTag: ColorTag) => Promise<unknown> };

/** `mark` asks for a colour, and marks with it what it is given. The screen draws `colourMenu`. */
export function useColourMarks<T extends object>({ send }: Marking<T>) {
  const { colorTag } = useData([fetchColorTag], {});
  const [marked, mark] = useState<T>();
  const close = () => mark(undefined);
  const { submit } = useSubmit({
    send: (chosen: { marked: T; colour: ColorTag }) => send(chosen.marked, chosen.colour),
    success: '标记成功',
    busy: '提交中...',
    doubt: false,
  });
  const colourMenu = (
    <MenuModal
      visible={!!marked}
      title="标记颜色"
      closeModal={close}
      modalButtons={enumOptions(colorTag)?.map(({ value, label }) => ({
        name: label,
        // Closing first loses nothing: `marked` here is still the value from the render that drew
        // the button, and `submit` gets it as an argument.
        onClick: () => {
          close();
          if (marked) void submit({ marked, colour: value as ColorTag });
        },
      }))}
    />
  );
  return { mark: (it: T) => mark(it), colourMenu };
}
