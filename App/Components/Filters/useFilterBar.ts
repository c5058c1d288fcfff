import { type Ref, useEffect, useImperativeHandle, useState } from 'react';
import { Keyboard } from 'react-native';
import { formatDate, type Time } from '@/Utilities/dates';
import { sameValue } from '@/Utilities/sameValue';
import { useDebounced } from '../useDebounced';
import type { FilterEntry, FilterVariables } from './filterEntries';
import { rememberProduct } from './offersOfProduct';

/** What was picked, for which variable. */
export type FilterChoice = {
  filterValue: FilterEntry['filterValue'];
  /** The picked option, or those that were; none for typed texts and dates. */
  data?: any;
};

export type FilterBarProps = {
  ref?: Ref<FilterBarRef>;
  filterHeaderConfig?: readonly FilterEntry[];
  /** Hears of the variables of the current entry whenever its value is given or changed. */
  onChange?: (values: FilterVariables, choice: FilterChoice) => void;
  /** Shows the clear button. The screen then calls `clearFilterState` and filters anew. */
  clearFilter?: () => void;
  defaultActiveIndex?: number;
  /** Stands in the bar at first, until something is chosen. */
  defaultFilterText?: string;
  /** The first value of a date or range. */
  defaultDate?: Time;
  defaultStartDate?: Time;
  defaultEndDate?: Time;
  /** Touching the current entry again leaves its value alone. */
  keepValueWhileHeaderIndexNotChange?: boolean;
  /** What the list was opened with. A period among it holds, and is shown, until another one is chosen. */
  scope?: FilterVariables;
  /** Narrows the colours that are offered to those of this product. */
  productId?: string | null;
};

type FilterBarState = {
  activeIndex: number;
  /** The variables of the current entry. */
  filterValue: FilterVariables;
  /** The label of what is chosen, else a hint. */
  filterText: string;
};

export type FilterBarRef = {
  /** Shows a filter that was set elsewhere. */
  setFilterState: (state: Partial<FilterBarState>) => void;
  clearFilterState: () => void;
};

const nothing = { filterValue: {}, filterText: '请输入关键词', data: undefined };

const isFilled = (values: FilterVariables) =>
  Object.values(values).some((value) => value != null && value !== '');

/** Typing rests this long before the list is asked for. */
const rest = 300;

/** The first value of the entry that a bar opens on. */
function firstValue(entry: FilterEntry | undefined, props: FilterBarProps): FilterVariables {
  const { defaultDate, defaultStartDate, defaultEndDate } = props;
  if (entry?.inputType === 'date' && defaultDate) return { [entry.filterValue]: formatDate(defaultDate) };
  if (entry?.inputType !== 'dateRange' || !defaultStartDate || !defaultEndDate) return {};
  const [start, end] = entry.filterValue;
  return { [start]: formatDate(defaultStartDate), [end]: formatDate(defaultEndDate) };
}

/** Which of its entries a filter bar stands on, and what is chosen there. */
export function useFilterBar(props: FilterBarProps) {
  const {
    filterHeaderConfig: entries = [],
    onChange,
    keepValueWhileHeaderIndexNotChange: keepsValue,
  } = props;
  const [state, setState] = useState(() => {
    const activeIndex = props.defaultActiveIndex ?? 0;
    const entry = entries[activeIndex];
    return {
      activeIndex,
      name: entry?.filterValue,
      filterValue: firstValue(entry, props),
      filterText: props.defaultFilterText ?? nothing.filterText,
      data: undefined as any,
      /** An entry may come with a first value of its own, which counts until the user does something here. */
      untouched: true,
      /** What was chosen last still narrows the list, also after the user has turned to another entry. */
      narrows: false,
    };
  });

  // Colours are no longer those of a product that was chosen on an earlier screen.
  useEffect(() => rememberProduct(''), []);

  // Screens make their entries anew as they draw, and some leave one out or add one meanwhile.
  const isCurrent = (entry?: FilterEntry) =>
    !!entry && (!state.name || sameValue(entry.filterValue, state.name));
  const activeIndex = isCurrent(entries[state.activeIndex])
    ? state.activeIndex
    : Math.max(0, entries.findIndex(isCurrent));
  const entry: FilterEntry | undefined = entries[activeIndex];

  const tell = useDebounced(
    (values: FilterVariables, choice: FilterChoice) => onChange?.(values, choice),
    rest,
  );

  const set = (changes: Partial<typeof state>) => {
    // What was typed before must not come back.
    tell.cancel();
    setState((before) => ({ ...before, ...changes, untouched: false }));
  };
  const turnTo = (index: number) => ({ activeIndex: index, name: entries[index]?.filterValue });

  useImperativeHandle(props.ref, () => ({
    setFilterState: (given) =>
      set({ ...nothing, ...given, ...(given.activeIndex !== undefined && turnTo(given.activeIndex)) }),
    clearFilterState() {
      Keyboard.dismiss();
      set({ ...nothing, narrows: false });
    },
  }));

  const switchTo = (index: number) => {
    if (index !== activeIndex || !keepsValue) set({ ...nothing, ...turnTo(index) });
  };

  /** Takes a value over and reports it. */
  const choose = (filterValue: FilterVariables, filterText = nothing.filterText, data?: unknown) => {
    set({ filterValue, filterText, data, narrows: isFilled(filterValue) });
    onChange?.(filterValue, { filterValue: entry!.filterValue, data });
  };

  /** The same, once typing has rested. */
  const type = (filterValue: FilterVariables) => {
    set({ filterValue, narrows: isFilled(filterValue) });
    tell(filterValue, { filterValue: entry!.filterValue });
  };

  const isEmpty =
    !state.narrows &&
    !isFilled(state.filterValue) &&
    !(state.untouched && entry && 'initialValue' in entry && entry.initialValue);

  return { entries, activeIndex, entry, state, isEmpty, switchTo, choose, type, endTyping: tell.flush };
}

export type FilterBar = ReturnType<typeof useFilterBar>;
