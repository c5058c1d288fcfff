/*
 * Draws the finance panel of the dashboard, or a notice for those who may not see prices. The
 * amounts sit in a component of their own, so without that right it isn't mounted and its two
 * queries aren't started from here.
 */
import { StyleSheet, Text, View } from 'react-native';
import { props, withData } from '@/Data/withData';
import { Colors } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { dashboardFinance, trendChartFinance } from '../queries';
import { DashboardFinancePending } from './DashboardFinancePending';
import { FigureTrend } from './FigureTrend';
import { PanelPage } from './PanelPage';
import { useNewDay } from './useNewDay';

/** What is still to be received, and what came in yesterday; only for those who may see amounts. */
export const DashboardFinance = ({ isViewPrice }: { isViewPrice: boolean }) =>
  isViewPrice ? <Amounts /> : <Text style={styles.barred}>您无查看权限</Text>;

const Amounts = withData(
  [dashboardFinance, trendChartFinance, props()],
  function Amounts({ dashboardFinance: query, trendChartFinance: trend }) {
    // Both queries are renewed together, so that the pending amounts and the trend are of the same
    // moment. The page and the new-day hook share this function.
    const reload = () => {
      void query.refetch();
      void trend.refetch();
    };
    useNewDay(reload);
    // Only the first query decides whether the page is ready. The trend may come later, hence the
    // optional reads of its unit and data.
    return (
      <PanelPage
        query={query}
        reload={reload}
        ready={!!query.dashboardFinance}
        above={<View style={styles.head} />}
      >
        <DashboardFinancePending data={query.dashboardFinance} type="ReceivableItem" />
        <FigureTrend
          title="昨日回款趋势图"
          unit={typeToLabel(trend.trendChart?.currencyUnitLabel)}
          data={trend.trendChart?.data}
          interval="yesterday"
        />
      </PanelPage>
    );
  },
);

/**
 * A line height equal to the height of 360 centres the single line of the notice vertically. Its
 * top margin of 40 matches the head above the amounts.
 */
const styles = StyleSheet.create({
  head: { height: 40 },
  barred: {
    height: 360,
    lineHeight: 360,
    marginTop: 40,
    marginHorizontal: 12,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: Colors.snow,
    textAlign: 'center',
    fontSize: 17,
    color: Colors.content,
  },
});
