import type { ReactNode } from 'react';
import type { OptionSource, SearchCalls, SelectOption } from './options';
import type { PickerRowProps } from './PickerRow';
import { usePickerField } from './usePickerField';

/** What a picker of several options takes. Its search bar calls the screen at each key. */
export type MultiPickerProps<Option> = OptionSource<Option> &
  SearchCalls & {
    visible: boolean;
    title?: string;
    /** Of the search bar. */
    placeholder?: string;
    /** In the order in which they were ticked. */
    value?: readonly Option[] | null;
    onChange?: (ticked: readonly Option[]) => unknown;
    onClose: () => void;
    /** Shows the search bar. */
    search?: boolean;
    /** Offers to make an option of the searched text. The screen adds it to the value itself. */
    createMode?: boolean;
    onCreate?: (text: string) => unknown;
    /** Offers to delete the options. */
    onDelete?: (option: Option) => void;
  };

export type MultiFieldProps<Option> = PickerRowProps &
  Omit<MultiPickerProps<Option>, 'visible' | 'onClose'> & {
    filedStyle?: 'horizontal' | 'vertical';
    disable?: boolean;
    /** Stand before and after the label. */
    extraLabel?: ReactNode;
    extraTitle?: ReactNode;
    /** Names a chosen option in the row, where its label says more than there is room for. */
    shortLabel?: (option: Option) => string;
    onOpen?: () => unknown;
    /** Whether a choice ends the screen's search. */
    clearSearchAfterClose?: boolean;
  };

/** A field of several choices: the properties of its row and those of its picker. */
export function useMultiField<Option extends SelectOption>(props: MultiFieldProps<Option>, joint = '/') {
  const { extraLabel, extraTitle, ...given } = props;
  const { value, filedStyle, onChange, shortLabel, clearSearchAfterClose = true } = props;
  const { visible, search, open, close, leave } = usePickerField(props);
  const text = Array.isArray(value) ? value.map(shortLabel ?? (({ label }) => label)).join(joint) : '';
  return {
    row: {
      ...given,
      text,
      // A long list of names has room only under the label.
      vertical: text !== '' || filedStyle === 'vertical',
      left: extraLabel,
      right: extraTitle,
      disabled: props.disable,
      onPress: open,
    },
    picker: {
      ...given,
      visible,
      onChange: (ticked: readonly Option[]) => {
        onChange?.(ticked);
        if (clearSearchAfterClose) search('');
        close();
      },
      onClose: leave,
    },
  };
}
