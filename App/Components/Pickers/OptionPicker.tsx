import type { ReactNode } from 'react';
import { SearchedText } from '../Lists/PaginatedList';
import { SearchBar } from '../SearchBar';
import { FullScreenModal } from '../Sheets/FullScreenModal';
import { ModalHeader } from '../Sheets/ModalHeader';
import { OptionList, type OptionListProps } from './OptionList';
import type { SearchCalls, SelectOption } from './options';

type Props<Option extends SelectOption> = OptionListProps<Option> &
  SearchCalls & {
    visible: boolean;
    /** Without a title, the label of the field stands there. */
    title?: string;
    label?: string;
    /** Of the search bar. */
    placeholder?: string;
    search?: boolean;
    /** Leaves the header out: the search bar's "取消" leaves the window. */
    bare?: boolean;
    onLeave: () => void;
    leaveIcon?: 'back' | 'close';
    left?: ReactNode;
    right?: ReactNode;
    /** In place of the options. */
    children?: ReactNode;
  };

/**
 * The window in which options are searched and ticked: by the screen when it hears `onChangeText`, else by their
 * labels. `onCancel` is what the search bar's "取消" does.
 */
export function OptionPicker<Option extends SelectOption>(props: Props<Option>) {
  const { picking, visible, optionsData, onChangeText, onLeave, onDelete } = props;
  const { text, setText } = picking;
  const word = onChangeText ? '' : text.toLowerCase();
  return (
    <FullScreenModal visible={visible} onLeave={onLeave}>
      {!props.bare && <ModalHeader {...props} title={props.title || props.label || '搜索列表'} />}
      {props.search && (
        <SearchBar
          value={text}
          placeholder={props.placeholder}
          onChange={(next) => {
            setText(next);
            onChangeText?.(next);
          }}
          onSubmit={props.onSubmit}
          onCancel={() => {
            setText('');
            if (props.onCancel) props.onCancel();
            else onChangeText?.('');
          }}
          alwaysCancel={props.bare}
          busy={props.isFetching}
          // A few options are seen at a glance, and the keyboard would cover them.
          autoFocus={(optionsData?.length ?? Number.POSITIVE_INFINITY) > 8}
        />
      )}
      <SearchedText value={text}>
        {props.children ?? (
          <OptionList<Option>
            {...props}
            optionsData={
              word ? optionsData?.filter(({ label }) => label.toLowerCase().includes(word)) : optionsData
            }
            onDelete={
              onDelete &&
              ((option) => {
                onDelete(option);
                onLeave();
              })
            }
          />
        )}
      </SearchedText>
    </FullScreenModal>
  );
}
