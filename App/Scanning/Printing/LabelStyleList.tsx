/*
 * Draws a searchable, paged list of label sizes and marks the ones the caller has chosen. Its rows
 * are put together on each render from the presets, the loaded styles and those chosen sizes that
 * no longer turn up among them. No choice is kept here: a press hands the size to `onPress`, and
 * the new choice comes back through `chosen`. A change in the header's filter resets the list and
 * then refetches by name.
 */
import { type ReactElement, type ReactNode, useRef } from 'react';
import { View } from 'react-native';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import { PaginatedList, type PaginatedListRef } from '@/Components/Lists/PaginatedList';
import { type Mark, PickerOption } from '@/Components/Pickers/PickerOption';
import type { fetchLabelStyles } from '@/Data/labelStyleQueries';
import { textFilter } from '@/Forms/listFilters';
import { labelStyleOption } from '@/Forms/recordOptions';
import { goBack } from '@/Store/navigation';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { printSize } from '@/Utilities/optionConstants';
import type { Size } from './packageLabelStyles';

const nameFilter = [textFilter('标签名', 'nameCont')] as const;

export type LabelStyles = NonNullable<ReturnType<typeof fetchLabelStyles>['gives']>;

type Props = {
  labelStyles: LabelStyles;
  /** Come before the company's styles, unless one is searched for. */
  presets?: readonly Size[];
  /**
   * Matched with the rows by `value` alone, so a stored size still gets its mark when its label
   * has changed.
   */
  chosen: readonly Size[];
  mark?: Mark;
  onPress: (size: Size) => void;
  /** At the right end of the header. */
  action: ReactElement | null;
  /** Between the header and the list. */
  children: ReactNode;
};

/** The label styles of the company, to be searched by name and chosen from. */
export function LabelStyleList(props: Props) {
  const { labelStyles, presets = [], chosen, mark = 'radio', onPress, action, children } = props;
  const list = useRef<PaginatedListRef>(null);
  const { nodes, pageInfo } = labelStyles.labelStyles ?? {};
  // Taken from the variables of the query. A null or empty name counts as no search.
  const isSearched = !!labelStyles.variables.nameCont;
  const first = isSearched ? [] : presets;
  const offered = [...first, ...(nodes ?? []).map(labelStyleOption)];
  // What the company has deleted meanwhile can still be unticked. The preset sizes aren't its own.
  const { currentPage = 0, totalPages = 1 } = pageInfo ?? {};
  // Absence means deletion only once the last page of an unfiltered list is in. On page 1 of 3, a
  // chosen style from page 3 would otherwise be shown as deleted. Without `pageInfo` the defaults
  // compare 0 with 1, so nothing counts as gone.
  const isWhole = !isSearched && !labelStyles.loading && currentPage >= totalPages;
  // `printSize` is added even where no presets are offered, so that a chosen preset isn't taken
  // for a deleted style there.
  const known = [...offered, ...printSize];
  const gone = isWhole ? chosen.filter(({ value }) => !known.some((size) => size.value === value)) : [];
  // These keep the very objects of `gone`, which the rows below rely on when they look a size up
  // by identity to add the suffix to its label.
  const sizes = [...gone, ...offered];

  // With neither nodes nor presets the list gets `undefined`, not an empty array, which keeps
  // "nothing loaded yet" apart from "loaded and empty". Presets show before the first answer.
  return (
    <View style={ListScreenStyles.container}>
      <BackFilterHeader
        filterHeaderConfig={nameFilter}
        onLeftIconClick={goBack}
        rightElement={action}
        onChange={(values) => {
          list.current?.onReset();
          // The null comes first so that a name in `values` overrides it, and values without a
          // name end the search.
          void labelStyles.refetch({ nameCont: null, ...values });
        }}
      />
      {children}
      <PaginatedList
        ref={list}
        data={nodes || first.length > 0 ? sizes : undefined}
        itemKey="value"
        currentPage={pageInfo?.currentPage}
        totalPage={pageInfo?.totalPages}
        isFetching={labelStyles.loading}
        onFetch={(page) => (page === 1 ? labelStyles.refetch() : labelStyles.loadMoreEntries(page))}
        renderItem={(size) => (
          <PickerOption
            option={gone.includes(size) ? { ...size, label: `${size.label}（已删除）` } : size}
            mark={mark}
            place={chosen.some(({ value }) => value === size.value) ? 1 : 0}
            onPress={() => onPress(size)}
          />
        )}
      />
    </View>
  );
}
