/*
 * Shows a page of stock rolls as pressable tiles under a filter header. The rolls and their paging
 * come in from the opener, useNarrowedList joins them with the user's filters, and the rows it
 * returns are thinned by `without` before they reach the list. What is chosen stays with the
 * caller: a press goes out through `onPress`, and the mark comes back through `chosen.has`. As the
 * thinning happens after loading, a page can end up with nothing to show, and the component then
 * asks for the next one itself.
 */
import { type ReactNode, useEffect } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import type { Sort } from '@/Components/Filters/useHeldFilters';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { TextButton } from '@/Components/TextButton';
import type { Data } from '@/Data/withData';
import { useFilters } from '@/Forms/listFilters';
import { Colors, Fonts, Shades, Texts } from '@/Theme/Themes';
import type { fetchBatchCloths } from '../../BatchCloths/listQueries';
import { PickableClothTile, type StockRoll } from './PickableClothTile';
import { PickerFilterHeader } from './PickerFilterHeader';
import { stockFilters } from './stockFilters';

type Props = {
  rolls: Data<[typeof fetchBatchCloths]>['batchCloths'];
  filters?: typeof stockFilters;
  sort?: Sort;
  /** The order that the list was opened for holds only until the user filters. */
  leavesOrder?: boolean;
  /** Rolls that aren't offered. */
  without?: readonly string[];
  /**
   * Asked anew for every tile that is drawn, so the answer has to be cheap; a lookup by id in a
   * set will do.
   */
  chosen: { has: (roll: StockRoll) => boolean };
  /** Stays the same function. */
  onPress: (roll: StockRoll) => void;
  /** Between the filters and the rolls. */
  children?: ReactNode;
};

/** The rolls in stock that would do, four in a row, with the filters to find the right ones. */
export function StockRolls(props: Props) {
  const { rolls, filters = stockFilters, sort, leavesOrder = false, without = [], chosen, onPress } = props;
  // Once filters are held, the order is named outright: the one the user picked, or null for none.
  // Before that, or without `leavesOrder`, the empty object leaves the opener's order alone.
  const list = useNarrowedList(rolls, 'batchCloths', {}, ({ filters: held }) =>
    leavesOrder && held ? { orderId: held.orderId ?? null } : {},
  );
  const entries = useFilters(filters);

  const { currentPage = 1, totalPage = 1, onFetch } = list.rows;
  // Stays undefined until rows have arrived, which keeps "not loaded yet" apart from "nothing
  // left".
  const data = list.rows.data?.filter(({ id }) => !without.includes(id));
  // With page 1 of 2 and all its rolls in `without`, the length is 0 and 1 < 2, so this is true.
  // On the last page it is false, and an empty list may show as empty.
  const isBlank = data?.length === 0 && currentPage < totalPage;
  // `currentPage` is needed among the dependencies: if page 2 is blank as well, `isBlank` stays
  // true, and only the new page number sets off the request for page 3.
  useEffect(() => {
    if (isBlank) void onFetch(currentPage + 1);
  }, [isBlank, currentPage]);

  return (
    <View style={styles.area}>
      <PickerFilterHeader {...list.header} filterHeaderConfig={entries} defaultSortFilter={sort} />
      {leavesOrder && !list.state.filters && !!rolls.scope.orderId && (
        <View style={styles.ofOrder}>
          <Text style={styles.chosen}>只显示本订单的布匹</Text>
          <TextButton title="显示全部" onPress={() => list.clear()} />
        </View>
      )}
      {props.children}
      <PaginatedList
        {...list.rows}
        data={isBlank ? undefined : data}
        numColumns={4}
        listStyle={styles.grid}
        renderItem={(roll) => (
          <PickableClothTile item={roll} selected={chosen.has(roll)} clickBatchCloth={onPress} />
        )}
      />
      {rolls.loading && (
        <View style={styles.pill}>
          <ActivityIndicator size="small" color={Colors.snow} />
          <Text style={styles.loading}>加载中，请等待！</Text>
        </View>
      )}
    </View>
  );
}

/** What is chosen, in one line above the list. */
export const ChosenLine = ({ children }: { children: ReactNode }) => (
  <View aria-live="polite" style={styles.line}>
    <Text numberOfLines={1} adjustsFontSizeToFit style={styles.chosen}>
      已选择：{children}
    </Text>
  </View>
);

/**
 * The pill floats over the lower tiles, and `pointerEvents: 'none'` lets touches through to them
 * while more is loading.
 */
const styles = StyleSheet.create({
  area: { flex: 1 },
  grid: { paddingHorizontal: 5 },
  pill: {
    position: 'absolute',
    bottom: 10,
    width: '60%',
    height: 40,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 20,
    backgroundColor: Shades.dimmed,
    pointerEvents: 'none',
  },
  loading: { fontSize: Fonts.size.regular, color: Colors.snow },
  ofOrder: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: 15,
    paddingVertical: 10,
  },
  line: { minHeight: 38, paddingHorizontal: 15, justifyContent: 'center' },
  chosen: Texts.quiet,
});
