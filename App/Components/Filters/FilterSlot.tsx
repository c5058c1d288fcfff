/*
 * Draws the input that fits the current entry of a filter bar, and turns what is entered into
 * query variables. Ranges come first because they fill two variables; a switch on the input type
 * then picks the control for a single one. What is shown comes from the state of the bar. Picks go
 * back to it through choose, and typed text through type and endTyping, so no value is kept here.
 */
import { type KeyboardTypeOptions, StyleSheet, TextInput } from 'react-native';
import { Colors, Fonts, Shades } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { numberTyped, plainDigits, plainSigns } from '@/Utilities/numbers';
import { DatePickerField } from '../Dates/DatePickerField';
import { PagedOptionList } from '../Lists/PagedOptionList';
import { MemberSelectField } from '../Members/MemberSelectField';
import { DropdownMenu } from '../Menus/DropdownMenu';
import { ImageRadioItem } from '../Pickers/ImageRadioItem';
import { ImageSelectField } from '../Pickers/ImageSelectField';
import { ProductCategoryField } from '../Pickers/ProductCategoryField';
import { SearchSelectField } from '../Pickers/SearchSelectField';
import { SelectField } from '../Pickers/SelectField';
import { DateRangeSlot } from './DateRangeSlot';
import { DateTimeRangeSlot } from './DateTimeRangeSlot';
import type { FilterOption, Paged, Plain } from './filterEntries';
import type { FilterBar, FilterBarProps } from './useFilterBar';

/**
 * The scope is read only for ranges, and productId only when a page of options is fetched.
 */
type Props = { bar: FilterBar } & Pick<FilterBarProps, 'scope' | 'productId'>;

/** No choice is no filter: an empty list would find nothing. */
const orNone = <T,>(chosen: readonly T[]) => (chosen.length ? chosen : null);

/** Searches whose keyboard offers only numbers know no letters: "150cm" would be refused. */
const cleaned = (text: string, keyboardType?: KeyboardTypeOptions) => {
  // The pattern keeps the longest beginning that can become a number: from "12.5.3" it takes
  // "12.5", and a lone "-" stays so that a negative number can be begun. Every part of it may be
  // empty, so it matches whatever the text is, and the "!" holds.
  if (keyboardType === 'numeric') return /^-?\d*\.?\d*/.exec(numberTyped(text))![0];
  return keyboardType ? plainDigits(text) : plainSigns(text);
};

/** The input of the entry on which a filter bar stands. */
export function FilterSlot({ bar, scope, productId }: Props) {
  const { entry, state, choose } = bar;
  if (!entry) return null;
  // This test also narrows the type: filterValue is a pair of names in here, and a single name
  // after the return.
  if (entry.inputType === 'dateRange' || entry.inputType === 'dateTimeRange') {
    const [start, end] = entry.filterValue;
    // The bar's own values cover those of the scope. A null in the bar covers them too, since
    // spreading copies it.
    const chosen = { ...scope, ...state.filterValue };
    const range = {
      value: [chosen[start], chosen[end]] as const,
      // Both ends go in one call, so no half-changed range passes through the bar.
      onChange: (from: string, to: string) => choose({ [start]: from, [end]: to }),
    };
    return entry.inputType === 'dateRange' ? (
      <DateRangeSlot title={entry.dropDownTitle} {...range} />
    ) : (
      <DateTimeRangeSlot entry={entry} untouched={state.untouched} {...range} />
    );
  }

  const name = entry.filterValue;
  const held = state.filterValue[name];
  // Shared by the picker fields below; the text input, the dropdown and the date field are set up
  // on their own.
  const look = {
    filterMode: true,
    rightIcon: false,
    label: entry.dropDownTitle,
    title: entry.dropDownTitle,
    placeholder: state.filterText,
  };
  // A filter that was set from outside comes with a label alone.
  const option: FilterOption | undefined =
    state.data ?? (held == null ? undefined : { value: held, label: state.filterText });
  // May be called without an option, and the variable then becomes null. An option { value: 7,
  // label: 'A' } sends 7 for the variable, "A" as its text, and the option itself.
  const chooseOne = (option?: Pick<FilterOption, 'value' | 'label'>) =>
    choose({ [name]: option?.value ?? null }, option?.label, option);
  // Values 3 and 5 go out as [3, 5]; taking the last one away sends null. No text is passed, only
  // the options themselves.
  const chooseSeveral = (options: readonly FilterOption[]) =>
    choose({ [name]: orNone(options.map(({ value }) => value)) }, undefined, options);

  /** Further pages of colours are those of the product that the other bar filters by. */
  const pagesOf = ({ optionsData, pageInfo, pagination, refetch }: Paged) => ({
    optionsData,
    pagination: true,
    isFetching: pagination?.loading,
    error: pagination?.error,
    currentPage: pageInfo?.currentPage,
    totalPage: pageInfo?.totalPages,
    // A productId of null is turned into undefined, as loadMoreEntries takes a string or nothing.
    // Without a pagination the call does nothing.
    onFetch: (page: number) => pagination?.loadMoreEntries(page, productId ?? undefined, true),
    onChangeText: refetch,
  });

  // Names the fields one by one, so that the rest of the entry, such as inputType and filterValue,
  // doesn't reach the picker as props.
  const plain = (entry: Plain) => ({
    optionsData: entry.optionsData,
    isFetching: entry.isFetching,
    error: entry.error,
    onFetch: entry.onFetch,
    onOpen: entry.onOpen,
  });

  // The cases cover the input types that remain after the ranges. A type added to the entries
  // needs a case here, or the slot draws nothing for it.
  switch (entry.inputType) {
    // The box shows the held value and not the raw typing, so signs that cleaned drops don't stay
    // in it. The empty string for a missing value keeps the input controlled.
    case 'textInput':
      return (
        <TextInput
          aria-label={entry.dropDownTitle}
          value={held ?? ''}
          onChangeText={(text) => bar.type({ [name]: cleaned(text, entry.keyboardType) })}
          onEndEditing={bar.endTyping}
          placeholder={entry.placeholder ?? `请输入${entry.dropDownTitle}`}
          placeholderTextColor={Shades.hint}
          keyboardType={entry.keyboardType}
          returnKeyType="search"
          underlineColorAndroid="transparent"
          style={styles.input}
        />
      );
    case 'dropdown': {
      // Options are compared by value below, so a choice rebuilt from the held value and its label
      // is found as well. A value that isn't in the list gives the index -1.
      const options = entry.optionsData ?? [];
      return (
        <DropdownMenu
          data={options}
          selectIndex={options.findIndex(({ value }) => value === option?.value)}
          placeholder={state.filterText}
          handler={(index) => chooseOne(options[index])}
          tintColor={option ? Colors.charcoal : Shades.hint}
          selectItemColor={Colors.primary}
          bgColor="transparent"
          menuLabelStyle={styles.text}
          sectionStyle={styles.dropdown}
        />
      );
    }
    case 'searchView':
      return <SelectField {...look} {...plain(entry)} value={option} onChange={chooseOne} />;
    // The entry's initialValue stands in only while the bar is untouched; after that, a filter
    // without a choice is shown as empty.
    case 'searchViewPagination': {
      const pages = pagesOf(entry);
      return (
        <ImageSelectField
          {...look}
          value={option ?? (state.untouched ? entry.initialValue : undefined)}
          onChange={chooseOne}
          onChangeText={pages.onChangeText}
          isFetching={pages.isFetching}
        >
          <PagedOptionList {...pages} data={pages.optionsData}>
            {entry.radioItemStyle === 'image' ? <ImageRadioItem /> : undefined}
          </PagedOptionList>
        </ImageSelectField>
      );
    }
    // Takes state.data and not option, because option would pair the whole list of held values
    // with a single label.
    case 'searchMultipleView':
      return <SearchSelectField {...look} {...plain(entry)} value={state.data} onChange={chooseSeveral} />;
    // Opening fetches the first page only while optionsData is null or undefined. An empty list
    // counts as an answer and isn't asked for again.
    case 'searchMultipleViewPagination': {
      const pages = pagesOf(entry);
      return (
        <SearchSelectField
          {...look}
          {...pages}
          search
          value={state.data}
          onOpen={() => pages.optionsData ?? pages.onFetch(1)}
          onChange={chooseSeveral}
        />
      );
    }
    case 'searchAlphabetView': {
      // The mode decides the shape of the value and the handler together: a list goes with
      // chooseSeveral, a single option with chooseOne.
      const several = entry.searchAlphabetViewCheckMode;
      return (
        <MemberSelectField
          {...look}
          {...entry}
          checkMode={several}
          value={several ? state.data : option}
          onChange={several ? chooseSeveral : chooseOne}
        />
      );
    }
    // The variable gets the whole members here, where chooseSeveral would send only their values.
    // An empty choice still becomes null.
    case 'searchAlphabetMultipleView':
      return (
        <MemberSelectField
          {...look}
          {...entry}
          checkMode
          value={state.data}
          onChange={(members: FilterOption[]) => choose({ [name]: orNone(members) }, undefined, members)}
        />
      );
    case 'productCategorySearchView':
      return (
        <ProductCategoryField
          {...look}
          filedStyle="horizontal"
          noCreate
          // The products of an upper category are those of all below it.
          everyLevelSelection
          optionsData={entry.optionsData}
          isFetching={entry.isFetching}
          dataRefetch={entry.dataRefetch}
          value={option}
          onChange={chooseOne}
        />
      );
    // The picked day is held as the text that formatDate makes of it, and that text comes back as
    // the value.
    case 'date':
      return (
        <DatePickerField
          filterMode
          title={entry.dropDownTitle}
          placeholder="请选择日期"
          value={held}
          onChange={(day) => choose({ [name]: formatDate(day) })}
        />
      );
  }
}

/**
 * The dropdown and the text input share their height and font size, so the row keeps its look when
 * the bar moves between them.
 */
const styles = StyleSheet.create({
  text: { fontSize: Fonts.size.small },
  dropdown: { height: 40, justifyContent: 'flex-start' },
  input: {
    flex: 1,
    height: 40,
    padding: 0,
    fontSize: Fonts.size.small,
    color: Colors.charcoal,
  },
});
