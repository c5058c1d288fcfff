/*
 * Lays out a screen of documents from state that its caller holds in `list`; the component itself
 * adds just the filter entries and the shrinking of the header. A title decides the top: with one,
 * a `NavBar` and a `FilterHeader` fed by `list.header`; without one, a `BackFilterHeader` fed by
 * `list.bar`. Below come up to two rows of tabs, the totals once `list.rows.data` is there, and
 * the rows. Scrolling the rows reports back to the hook that shrinks the titled header.
 */
import type { ComponentProps, ReactElement, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import { FilterHeader } from '@/Components/Filters/FilterHeader';
import type { FilterMenuItem } from '@/Components/Filters/FilterMenu';
import type { FilterBarRef } from '@/Components/Filters/useFilterBar';
import type { FilterHeaderRef } from '@/Components/Filters/useHeldFilters';
import { useShrinkingHeader } from '@/Components/Filters/useShrinkingHeader';
import { PaginatedList, type PaginatedListProps } from '@/Components/Lists/PaginatedList';
import { NavBar } from '@/Components/NavBar';
import { SegmentTabs } from '@/Components/Tabs/SegmentTabs';
import { TabButtons } from '@/Components/Tabs/TabButtons';
import type { TabButton } from '@/Components/Tabs/tabButtons';
import { TextButton } from '@/Components/TextButton';
import { goBack } from '@/Store/navigation';
import type { Press } from '@/Store/press';
import orderListStyles from '@/Theme/orderListStyles';
import { Colors } from '@/Theme/Themes';
import { type ListFilters, useFilters } from '../listFilters';

/**
 * Passed on to `FilterHeader` untouched, so these have an effect only on a list with a title.
 */
type Filtering = Pick<
  ComponentProps<typeof FilterHeader>,
  'sortFilters' | 'defaultSortFilter' | 'menuTitle' | 'showSelectedIds'
>;

type Props<Row extends { id: string | null }, Variables extends object, Own extends string> = Filtering & {
  /** From `useDocumentList`. */
  list: {
    /**
     * Ties `filters` and the keys of `filterMenuItems` to the variables of the same query.
     */
    variables: Variables;
    /**
     * `renderItem` is left out because `draw` takes its place; an `onScroll` or `endSpace` given
     * here is overridden too.
     */
    rows: Omit<PaginatedListProps<Row>, 'renderItem'>;
    header: Partial<ComponentProps<typeof FilterHeader>> & { ref: React.RefObject<FilterHeaderRef | null> };
    bar: { ref: React.Ref<FilterBarRef>; onChange: (filters: any) => void };
    clear: () => void;
    /**
     * The first row is drawn as buttons, the second as segments; a third would not be shown.
     */
    tabs: readonly (readonly TabButton[])[];
  };
  /** Without a title, one filter at a time stands in its place. */
  title?: string;
  filters: ListFilters<Variables, Own>;
  filterMenuItems?: readonly FilterMenuItem<keyof Variables & string>[];
  /** Makes a new document. */
  onCreate?: Press;
  createTitle?: string;
  /** In place of the button that makes one. */
  right?: ReactElement;
  /** The totals of what is listed: they show once it is there. */
  summary?: string;
  /** Stays the same function as long as all rows look the same: `useCallback`, with the permits that they show by. */
  draw: (row: Row) => ReactElement;
  /** At the foot, such as a `BatchBar`. */
  children?: ReactNode;
};

/** A list of documents under its title, filters and tabs: see `useDocumentList`. */
export function DocumentList<
  Row extends { id: string | null },
  Variables extends object,
  Own extends string = never,
>(props: Props<Row, Variables, Own>) {
  // What isn't named here reaches `FilterHeader` through `filtering`, after `list.header`, and so
  // wins over it. A new prop that the header must not get has to be taken out on this line.
  const { list, title, filters, onCreate, createTitle = '新建', draw, children, ...filtering } = props;
  const entries = useFilters(filters);
  // The two belong together: `shrinking` follows the scrolling only while the list below gets this
  // `onScroll`.
  const { header: shrinking, onScroll } = useShrinkingHeader();
  // An element in `right` wins over `onCreate`; with neither, the corner stays empty.
  const right = props.right ?? (onCreate && <TextButton title={createTitle} onPress={onCreate} />);
  // The defaults let a list come with fewer rows of tabs: for `[]` both are empty, and neither bar
  // is drawn.
  const [first = [], second = []] = list.tabs;
  return (
    <View style={orderListStyles.container}>
      {title ? (
        <>
          <NavBar title={title} rightElement={right} />
          <FilterHeader
            belowNavBar
            refetchAfterTitleChange
            {...list.header}
            {...shrinking}
            {...filtering}
            filterHeaderConfig={entries}
          />
        </>
      ) : (
        <BackFilterHeader
          {...list.bar}
          filterHeaderConfig={entries}
          clearFilter={() => list.clear()}
          onLeftIconClick={goBack}
          rightElement={right}
        />
      )}
      {first.length > 0 && <TabButtons buttons={first} />}
      {second.length > 0 && (
        <View style={styles.segments}>
          <SegmentTabs
            data={second.map((tab) => ({ ...tab, name: tab.title }))}
            segmentIndex={second.findIndex(({ isSelected }) => isSelected)}
            onTabChange={(_, { id, onClick }) => onClick(id)}
          />
        </View>
      )}
      <SummaryBar long content={list.rows.data && props.summary} />
      <PaginatedList {...list.rows} renderItem={draw} onScroll={onScroll} endSpace={20} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  segments: { padding: 10, backgroundColor: Colors.snow },
});
