import type { SelectOption } from './options';
import type { Picking } from './useTicked';

type Calls<Option> = {
  createMode?: boolean;
  onCreate?: (text: string) => unknown;
  onChange?: (ticked: readonly Option[]) => unknown;
};

/** What a picker's one button does: it confirms the ticks, and first makes an option of the searched text, if any. */
export function confirmation<Option extends SelectOption>(
  { text, setText, ticked }: Picking<Option>,
  { createMode, onCreate, onChange }: Calls<Option>,
) {
  const creates = !!createMode && text !== '';
  return {
    creates,
    title: creates ? '创建' : '完成',
    disabled: !creates && ticked.length === 0,
    onPress: () => {
      if (creates) onCreate?.(text);
      setText('');
      onChange?.(ticked);
    },
  };
}
