import { cloneElement, type ReactElement, type Ref } from 'react';
import { View } from 'react-native';
import { fill } from '@/Theme/fill';
import { OptionRow } from '../OptionRow';
import { PaginatedList, type PaginatedListRef } from './PaginatedList';
import { useAskAgain } from './useAskAgain';
import type { Pages } from './usePages';

type Option = { value: unknown; label: string };

type Props<O extends Option> = Pages & {
  data?: readonly O[] | null;
  itemKey?: keyof O & string;
  /** Draws an option; it tells the choice by calling `onChange` with it. */
  renderItem?: (option: O & { onChange: (option: O) => void }) => ReactElement | null;
  /** In place of `renderItem`: one element that is given each option's fields and `onChange`. */
  children?: ReactElement<object>;
  /** Called before `onChange`. */
  extraChange?: (option: O) => void;
  onChange?: (option: O) => void;
  /** Read by the tab view around it. */
  tabLabel?: string;
  /** Stands under the options. */
  extraButton?: ReactElement;
  ref?: Ref<Pick<PaginatedListRef, 'onReset'>>;
};

/** Pages of options inside a picker. It loads its first page itself and keeps no choice: marking one is the row's business. */
export function PagedOptionList<O extends Option>({
  itemKey = 'value',
  renderItem,
  children,
  extraChange,
  onChange,
  extraButton,
  ref,
  ...list
}: Props<O>) {
  useAskAgain(list.data, list, () => list.onFetch?.(1));

  const choose = (option: O) => {
    extraChange?.(option);
    onChange?.(option);
  };

  const drawOption = (option: O) => {
    const row = { ...option, onChange: choose };
    if (renderItem) return renderItem(row);
    if (children) return cloneElement(children, row);
    return <OptionRow label={option.label} onPress={() => choose(option)} />;
  };

  return (
    <View style={fill}>
      <PaginatedList
        {...list}
        ref={ref as Ref<PaginatedListRef>}
        itemKey={itemKey}
        renderItem={drawOption}
        loadsItself
        endSpace={0}
      />
      {extraButton}
    </View>
  );
}
