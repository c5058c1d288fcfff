/*
 * Draws a single series as a filled chart under a centred heading, with a line of zeros while
 * there are no values.
 */
import { StyleSheet, Text, View } from 'react-native';
import { TrendChart } from '@/Components/Charts/TrendChart';
import type { DashboardInterval } from '@/Data/generated/graphql';
import { Colors, Texts } from '@/Theme/Themes';
import { figureLabels } from './timeLabels';

type Props = { title: string; unit: string; data?: readonly number[]; interval: DashboardInterval };

/**
 * Sets how many zeros stand in for missing data; an interval not listed here gets 12.
 */
const pointsOf: Partial<Record<DashboardInterval, number>> = { week: 7, month: 30 };

/** How one figure went over a period, as a filled line. */
export function FigureTrend({ title, unit, data, interval }: Props) {
  // An empty list is treated like a missing one. 'month' without data gives 30 zeros, and
  // 'yesterday' gives 12. The labels are made from the length of this list, so they match the
  // points in either case.
  const values = data?.length ? data : Array.from({ length: pointsOf[interval] ?? 12 }, () => 0);
  return (
    <View style={styles.area}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.unit}>{`( ${unit} )`}</Text>
      <TrendChart
        area
        height={188}
        series={[{ color: '#0074FF', values }]}
        labels={figureLabels(interval, values.length)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  area: { marginTop: 20 },
  title: { ...Texts.title, textAlign: 'center' },
  unit: { marginLeft: 8, marginBottom: 4, fontSize: 12, color: Colors.description },
});
