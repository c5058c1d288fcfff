/*
 * Shows an order's rolls as a grid of tiles, with a summary of quantities and flaws above and two
 * counters below. `withData` runs the query and hands it over as `order`; summary and counters
 * read their totals from its `batchCloths`, while the list gets the query itself to page through.
 * Pressing a tile opens that roll's page by its code.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { NavBar } from '@/Components/NavBar';
import { QcBatchClothTile } from '@/Components/Rolls/QcBatchClothTile';
import { withData } from '@/Data/withData';
import { fetchOrderBatchCloths } from '@/Screens/Orders/queries';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors, Fonts, Metrics } from '@/Theme/Themes';

/**
 * The default covers undefined only, which is what the counters receive before the order has
 * loaded; they then read 0.
 */
function Counter({ name, count = 0 }: { name: string; count?: number }) {
  return (
    <Text style={styles.counter}>
      {name} <Text style={styles.count}>{count}</Text> 匹
    </Text>
  );
}

/** The rolls made for the order in the route's `data`, and how sound they are. */
export const OrderQcReport = withData(
  [fetchOrderBatchCloths],
  function OrderQcReport({ order: query, navigation, route }) {
    // Added as padding under the counters, so that they stay clear of the system's area at the
    // screen's lower edge.
    const { bottom } = useSafeAreaInsets();
    // Not used on this page, only handed on to the roll's page; it is undefined when the route
    // brings none.
    const { product } = route.params ?? {};
    // Undefined until the query has answered, so the summary is left out rather than drawn with
    // gaps. Its totals are texts that already bear their unit, as in "90.5 米", and a missing one
    // becomes an empty string.
    const rolls = query.order?.batchCloths;
    return (
      <View style={FormScreenStyles.container}>
        <NavBar title="订单质检报告" />
        {rolls && (
          <SummaryBar
            content={
              `共计 ${rolls.pageInfo.totalCount} 匹布，合 ${rolls.totalBalanceLength ?? ''}，` +
              `${rolls.totalBalanceWeight ?? ''}， 含 ${rolls.defectiveTotalBalanceLength ?? ''} 次品，` +
              `计 ${rolls.defectsCount} 个瑕疵`
            }
          />
        )}
        <PaginatedList
          {...pagedRows(query, 'order.batchCloths')}
          numColumns={5}
          renderItem={(cloth) => (
            <QcBatchClothTile
              data={cloth}
              clickBatchCloth={({ code }) => navigation.navigate('BatchClothDetail', { code, product })}
            />
          )}
        />
        <View style={[styles.bar, { paddingBottom: bottom }]}>
          <Counter name="剩余在库" count={rolls?.inStoreCount} />
          <Counter name="已发货" count={rolls?.shippedCount} />
        </View>
      </View>
    );
  },
);

/**
 * `flex: 1` on each counter splits the bar into equal halves, whatever the length of the numbers.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    backgroundColor: Colors.snow,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  counter: {
    flex: 1,
    paddingVertical: 14,
    fontSize: Fonts.size.regular,
    textAlign: 'center',
    color: Colors.description,
  },
  count: { fontWeight: 'bold', color: Colors.primary },
});
