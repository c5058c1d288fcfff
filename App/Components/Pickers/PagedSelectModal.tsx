/*
 * Ticks at most one option in a searched window, or makes a new one of the searched text. The text
 * and the tick both come from `useTicked`, and the button at the right hands the outcome to
 * `onSelect`.
 */
import { TextButton } from '../TextButton';
import { OptionPicker } from './OptionPicker';
import { newOption, type SelectOption } from './options';
import type { SearchListProps } from './SearchListModal';
import { useTicked } from './useTicked';

type Props<Option> = SearchListProps<Option> & {
  visible: boolean;
  onSelect: (option: Option | SelectOption | Record<string, never>) => void;
};

export function PagedSelectModal<Option extends SelectOption>(props: Props<Option>) {
  const picking = useTicked<Option>({ visible: props.visible, startsOver: true });
  const { text, ticked, setTicked, isTicked } = picking;
  const [chosen] = ticked;
  // A tick wins over the text: "ab" with a ticked option hands on that option, "ab" alone a new
  // one, and neither an empty object.
  const creates = !chosen && text !== '';
  return (
    <OptionPicker
      {...props}
      search
      picking={picking}
      mark="radio"
      onPress={(option) => setTicked(isTicked(option) ? [] : [option])}
      onLeave={() => {
        // Without a text there is no search for the screen to end.
        if (text) props.onChangeText?.('');
        props.onCancel?.();
      }}
      right={
        <TextButton
          title={creates ? '创建' : '完成'}
          onPress={() => props.onSelect(creates ? newOption(text) : (chosen ?? {}))}
        />
      }
    />
  );
}
