import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import {
  createContext,
  isValidElement,
  type ReactElement,
  type Ref,
  use,
  useCallback,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
} from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { events } from '@/Utilities/events';
import { Touchable } from '../Touchable';
import { type Emptiness, ListEmptyView } from './ListEmptyView';
import { ListFailedView } from './ListFailedView';
import { ListLoadingMoreView } from './ListLoadingMoreView';
import { ListPlaceholder } from './ListPlaceholder';
import { RefreshControl } from './RefreshControl';
import { RowGuard } from './RowGuard';
import { type Pages, usePages } from './usePages';

/** What the window around a list searches for: each further letter leads back to the top, where the best hits are. */
export const SearchedText = createContext('');

export type PaginatedListRef = {
  /** Scrolls back to the top, as before a refetch with a new filter. */
  onReset: () => void;
  scrollToIndex: FlashListRef<unknown>['scrollToIndex'];
};

type ScrollReports = Pick<
  FlashListProps<unknown>,
  'onScroll' | 'scrollEventThrottle' | 'onScrollBeginDrag' | 'onScrollEndDrag' | 'onMomentumScrollEnd'
>;

export type PaginatedListProps<T> = Pages &
  ScrollReports & {
    /** The rows loaded so far; absent before the first answer. */
    data?: readonly T[] | null;
    /** The field that keys a row, where that isn't its id. */
    itemKey?: keyof T & string;
    /** A row that leaves the screen is taken down: what the user enters in it must live outside. */
    renderItem: (item: T, index: number) => ReactElement | null;
    numColumns?: number;
    noRefresh?: boolean;
    ListHeaderComponent?: FlashListProps<T>['ListHeaderComponent'];
    ListEmptyComponent?: FlashListProps<T>['ListEmptyComponent'];
    /** Says beside the picture of an empty list how it fills. */
    empty?: Emptiness;
    listStyle?: StyleProp<ViewStyle>;
    /** Asks for page 1 before it is first drawn. */
    loadsItself?: boolean;
    /** The free space below the last row. */
    endSpace?: number;
    ref?: Ref<PaginatedListRef>;
  };

/** Draws inside the row's guard whatever the screen makes of its record. */
const Row = <T,>({
  draw,
  item,
  index,
}: {
  draw: PaginatedListProps<T>['renderItem'];
  item: T;
  index: number;
}) => draw(item, index);

export function PaginatedList<T>({
  data,
  itemKey = 'id' as keyof T & string,
  renderItem,
  currentPage,
  totalPage,
  onFetch,
  isFetching,
  error,
  numColumns = 1,
  noRefresh = false,
  ListHeaderComponent: Header,
  ListEmptyComponent,
  empty,
  listStyle,
  loadsItself = false,
  endSpace = 35,
  scrollEventThrottle = 16,
  ref,
  ...scrollReports
}: PaginatedListProps<T>) {
  const list = useRef<FlashListRef<T>>(null);
  const pages = usePages({ currentPage, totalPage, onFetch, isFetching, error });

  const onReset = () => list.current?.scrollToOffset({ offset: 0, animated: false });
  const searched = use(SearchedText);
  useEffect(() => {
    if (searched) onReset();
  }, [searched]);

  useImperativeHandle(ref, () => ({
    onReset,
    scrollToIndex: async (place) => list.current?.scrollToIndex(place),
  }));

  useLayoutEffect(() => {
    if (loadsItself) void pages.ask(1);
  }, []);

  // A screen may show only some of the records, and none of this page: nobody could scroll on from there.
  const isSkipped = data?.length === 0 && pages.more && !pages.running && !pages.failed;
  useEffect(() => {
    if (isSkipped) pages.next();
  }, [isSkipped, currentPage]);

  /** What else the screen shows, such as the counts of its tabs, is to be as new as the list. */
  const pull = () => {
    events.emit('changed');
    void pages.ask(1);
  };

  const keyOf = (item: T) => String(item[itemKey]);
  // The list reuses the place of a row for another record. Its key keeps a row's own state from moving along.
  const drawRow = useCallback(
    ({ item, index }: { item: T; index: number }) => (
      <RowGuard key={keyOf(item)} of={item}>
        <Row draw={renderItem} item={item} index={index} />
      </RowGuard>
    ),
    [renderItem, itemKey],
  );

  const hasPicture = ListEmptyComponent === undefined;
  const isPictureAlone = hasPicture && !Header && data?.length === 0;

  // Without rows it is still the same list: a header that shrinks as it scrolls must hear that it is back at its top.
  const instead = () => {
    if (data)
      return pages.running || pages.more ? null : hasPicture ? (
        <ListEmptyView {...empty} style={styles.empty} />
      ) : (
        ListEmptyComponent
      );
    return pages.settled && onFetch ? (
      <ListFailedView error={pages.error} onRetry={() => pages.ask(1)} />
    ) : (
      <ListPlaceholder count={4} />
    );
  };

  return (
    <FlashList
      key={numColumns}
      ref={list}
      data={data ?? []}
      keyExtractor={keyOf}
      renderItem={drawRow}
      numColumns={numColumns}
      ListHeaderComponent={
        Header && <RowGuard of={data}>{isValidElement(Header) ? Header : <Header />}</RowGuard>
      }
      ListEmptyComponent={instead()}
      ListFooterComponent={
        !pages.more ? (
          <View style={{ height: endSpace }} />
        ) : pages.failed ? (
          <Touchable style={styles.retry} onPress={pages.next}>
            <Text style={styles.retryText}>加载失败，点击重试</Text>
          </Touchable>
        ) : (
          <ListLoadingMoreView />
        )
      }
      refreshControl={
        noRefresh ? undefined : (
          <RefreshControl
            refreshing={!!data && pages.refreshing}
            onRefresh={pull}
            colors={[Colors.primary]}
            tintColor={Colors.primary}
          />
        )
      }
      onEndReached={pages.next}
      // Without rows the end is always in sight. Page 2 would follow page 1 at each change of a filter.
      onEndReachedThreshold={data?.length ? 0.5 : -Infinity}
      // New records arrive at the top, where the user who pulled the list wants to see them.
      maintainVisibleContentPosition={{ disabled: true }}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={scrollEventThrottle}
      style={[styles.area, isPictureAlone && styles.white, listStyle]}
      {...scrollReports}
    />
  );
}

const styles = StyleSheet.create({
  // Any higher, and the user could scroll on into nothing.
  empty: { height: 300 },
  white: { backgroundColor: Colors.snow },
  area: { flex: 1 },
  retry: { height: 40, alignItems: 'center', justifyContent: 'center' },
  retryText: { color: Colors.primary },
});
