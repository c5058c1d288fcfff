import type { ReactNode } from 'react';
import { PaginatedList } from '../Lists/PaginatedList';
import { SearchBar } from '../SearchBar';
import type { OptionSource, SearchCalls, SelectOption } from './options';
import { PickerHeader } from './PickerHeader';
import { type Mark, PickerOption } from './PickerOption';
import { PickerWindow } from './PickerWindow';
import type { Picking } from './usePicking';

type Props<Option extends SelectOption> = OptionSource<Option> &
  SearchCalls & {
    visible: boolean;
    title?: string;
    /** Of the search bar. */
    placeholder?: string;
    search?: boolean;
    picking: Picking<Option>;
    mark: Mark;
    /** What a touch does in place of turning the option's tick. */
    onPress?: (option: Option) => void;
    onDelete?: (option: Option) => void;
    onLeave: () => void;
    leaveIcon?: 'back' | 'close';
    left?: ReactNode;
    right: ReactNode;
  };

/** The window in which options are searched and ticked. `onCancel` is what the search bar's "取消" does. */
export function OptionPicker<Option extends SelectOption>(props: Props<Option>) {
  const { picking, mark, pagination, onPress = picking.toggle, onDelete, onLeave } = props;
  const { text, setText, ticked } = picking;

  const drawOption = (option: Option) => (
    <PickerOption
      option={option}
      mark={mark}
      place={ticked.findIndex(({ value }) => value === option.value) + 1}
      onPress={() => onPress(option)}
      onDelete={
        onDelete &&
        (() => {
          onDelete(option);
          onLeave();
        })
      }
    />
  );

  return (
    <PickerWindow visible={props.visible} onLeave={onLeave}>
      <PickerHeader {...props} />
      {props.search && (
        <SearchBar
          value={text}
          placeholder={props.placeholder}
          onChange={(next) => {
            setText(next);
            props.onChangeText?.(next);
          }}
          onSubmit={props.onSubmit}
          onCancel={() => {
            setText('');
            props.onCancel?.();
          }}
        />
      )}
      <PaginatedList
        data={props.optionsData}
        itemKey="value"
        renderItem={drawOption}
        isFetching={props.isFetching}
        {...(pagination && {
          onFetch: props.onFetch,
          currentPage: props.currentPage,
          totalPage: props.totalPage,
        })}
        noRefresh={!pagination}
      />
    </PickerWindow>
  );
}
