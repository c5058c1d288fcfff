import type { Emptiness } from '../Lists/ListEmptyView';

/** One choice. Options with the same `value` are the same choice. */
export type SelectOption<Data = any> = {
  value: string | number | boolean | null;
  label: string;
  /** Small, right after the label. */
  extraLabel?: string;
  /** Small, on a line of its own. */
  tipLabel?: string;
  /** Picture addresses. */
  images?: readonly string[];
  /** They are shown with their edges. */
  wholeImages?: boolean;
  /** Made of a searched text that no record has yet: whoever receives it creates the record. */
  type?: 'new';
  /** The record behind the option. */
  data?: Data;
};

export const newOption = (text: string): SelectOption => ({ label: text, value: text, type: 'new' });

/** The options that the screen holds, and how further ones are had. */
export type OptionSource<Option> = {
  /** Absent while they load. */
  optionsData?: readonly Option[] | null;
  isFetching?: boolean;
  /** Why they could not be had. */
  error?: Error;
  /** Why there may be none, and what helps. */
  empty?: Emptiness;
  /** Without it the list neither refreshes nor loads more. */
  pagination?: boolean;
  /** Loads a page, or the whole plain list once more after it could not be had. */
  onFetch?: (page: number) => unknown;
  totalPage?: number;
  currentPage?: number;
};

/** What the screen hears of the search. */
export type SearchCalls = {
  onChangeText?: (text: string) => unknown;
  onSubmit?: (text: string) => unknown;
  onCancel?: () => unknown;
};
