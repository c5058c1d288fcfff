/*
 * Ticks several options in a searched window and offers to create one from a text that no listed
 * label matches. The text and the ticks come from `useTicked`, and both buttons hand the ticks to
 * `onChange`.
 */
import { TextButton } from '../TextButton';
import { OptionPicker } from './OptionPicker';
import type { SelectOption } from './options';
import type { MultiPickerProps } from './useMultiField';
import { useTicked } from './useTicked';

type Props<Option> = MultiPickerProps<Option> & { clearSearchAfterClose?: boolean };

export function SearchSelectModal<Option extends SelectOption>(props: Props<Option>) {
  const { optionsData, createMode, onCreate, onChange, onClose, clearSearchAfterClose = true } = props;
  const picking = useTicked<Option>({ ...props, keepsText: !clearSearchAfterClose });
  const { text, setText, ticked } = picking;
  // The match is exact, including case: "red" can be created beside "Red". Only the options at
  // hand are compared.
  const creates = createMode && text !== '' && !optionsData?.some(({ label }) => label === text);

  // Hands on the ticks of the current render, after the screen has heard the new text through
  // `onCreate`.
  const create = () => {
    onCreate?.(text);
    setText('');
    onChange?.(ticked);
  };

  return (
    <OptionPicker
      {...props}
      picking={picking}
      mark="tick"
      leaveIcon="close"
      onLeave={() => {
        setText('');
        onClose();
      }}
      right={
        <>
          {creates && <TextButton title="创建" onPress={create} />}
          <TextButton title="完成" onPress={() => void onChange?.(ticked)} />
        </>
      }
    />
  );
}
