import { TextButton } from '../TextButton';
import { OptionPicker } from './OptionPicker';
import type { OptionSource, SearchCalls, SelectOption } from './options';
import { useTicked } from './useTicked';

export type SearchListProps<Option> = OptionSource<Option> &
  SearchCalls & {
    title?: string;
    /** Of the search bar. */
    placeholder?: string;
    /** Ticked when the list opens. Without this property the last tick stays. */
    value?: Partial<Pick<SelectOption, 'value' | 'label'>> | null;
    /** Offers to delete the options. */
    onDelete?: (option: Option) => void;
  };

type Props<Option> = SearchListProps<Option> & {
  visible: boolean;
  /** Receives nothing when nothing is ticked. */
  onSelect: (option?: Option) => void;
};

/** A searched list of which one option is ticked and confirmed. `onCancel`: it was left without a choice. */
export function SearchListModal<Option extends SelectOption>(props: Props<Option>) {
  const picking = useTicked<Option>({ ...props, startsOver: 'value' in props });
  const { ticked, setTicked, isTicked } = picking;
  return (
    <OptionPicker
      {...props}
      search
      picking={picking}
      mark="radio"
      onPress={(option) => setTicked(isTicked(option) ? [] : [option])}
      onLeave={() => props.onCancel?.()}
      right={<TextButton title="完成" onPress={() => props.onSelect(ticked[0])} />}
    />
  );
}
