import type { ReactElement } from 'react';
import type { KeyboardTypeOptions } from 'react-native';
import type { Time } from '@/Utilities/dates';
import type { MemberSource } from '../Members/MemberList';
import type { SelectOption } from '../Pickers/options';
import type { CategoryPickerProps } from '../Pickers/ProductCategoryPicker';

export type FilterOption = SelectOption;

/** Query variables and what they are filtered by. */
export type FilterVariables = Record<string, any>;

type Entry = {
  dropDownTitle: string;
  /** Both icons stand in the section button of the entry, where its header has such buttons. */
  defaultIcon?: ReactElement;
  activeIcon?: ReactElement;
};

type Options = { optionsData?: readonly FilterOption[] | null };

/** Options that come as one list. */
export type Plain = Options & {
  isFetching?: boolean;
  error?: Error;
  onFetch?: () => unknown;
  /** Here the screen asks for options that it doesn't have yet. */
  onOpen?: () => unknown;
};

/** Options that the screen has the server search and page. */
export type Paged = Options & {
  pageInfo?: { currentPage: number; totalPages: number } | null;
  /** The query of the options. */
  pagination?: {
    loading?: boolean;
    error?: Error;
    loadMoreEntries: (page: number, productId?: string, ofProduct?: boolean) => unknown;
    variables?: Record<string, any>;
    offerNext?: (variables: any) => unknown;
  };
  refetch?: (text: string) => unknown;
};

type People = Omit<MemberSource, 'onRetry'> & {
  /** Here the screen asks for people that it doesn't have yet. */
  onOpen?: () => unknown;
};

type Input =
  /** Without a placeholder it asks for what its title says: "请输入色号". */
  | { inputType: 'textInput'; placeholder?: string; keyboardType?: KeyboardTypeOptions }
  | (Plain & { inputType: 'searchView' | 'searchMultipleView' })
  | (Options & { inputType: 'dropdown' })
  | (Paged & {
      inputType: 'searchViewPagination';
      /** "image" shows the pictures of the options. */
      radioItemStyle?: 'image';
      initialValue?: FilterOption | null;
    })
  | (Paged & { inputType: 'searchMultipleViewPagination' })
  | (People & {
      inputType: 'searchAlphabetView';
      /** Several persons may be chosen. */
      searchAlphabetViewCheckMode?: boolean;
    })
  | (People & { inputType: 'searchAlphabetMultipleView' })
  | (Pick<CategoryPickerProps, 'optionsData' | 'isFetching' | 'dataRefetch'> & {
      inputType: 'productCategorySearchView';
    })
  | { inputType: 'date' };

type RangeInput =
  | { inputType: 'dateRange' }
  | {
      inputType: 'dateTimeRange';
      mode?: 'date' | 'datetime';
      /** How the range is shown. */
      format?: string;
      initialValue?: readonly [Time, Time];
      /** Where the wheels stand while nothing is chosen. */
      initialStartValue?: Time;
      initialEndValue?: Time;
    };

/**
 * One way to filter a list: its title, the query variable it fills (a range fills two), and the input that gives the
 * value. `FilterEntry<keyof typeof orders.variables>` refuses names that the query doesn't know.
 */
export type FilterEntry<Name extends string = string> = Entry &
  ((Input & { filterValue: Name }) | (RangeInput & { filterValue: readonly [start: Name, end: Name] }));

/** Every variable that the filters fill, as null: a refetch with it lifts those that hold nothing now. */
export const noFilters = (entries: readonly Pick<FilterEntry, 'filterValue'>[]): FilterVariables =>
  Object.fromEntries(entries.flatMap(({ filterValue }) => filterValue).map((name) => [name, null]));
