/*
 * Draws a legend, a chart and the tip for a point from one list of lines. Axis labels and the
 * tip's time come from a single line, while values are looked up in each line by the same index,
 * so the lines have to run over the same times.
 */
import { StyleSheet, Text, View } from 'react-native';
import { TrendChart } from '@/Components/Charts/TrendChart';
import type { DashboardInterval } from '@/Data/generated/graphql';
import { Colors } from '@/Theme/Themes';
import { floatNumberToFixed } from '@/Utilities/numbers';
import type { TrendLine } from './figures';
import { timeLabels } from './timeLabels';

type Props = {
  /**
   * The colour is the React key in legend and tip, so it must differ from line to line.
   */
  lines: readonly TrendLine[];
  /** The period of the figures that are shown, which may still be those of the last choice. */
  interval: DashboardInterval;
  /** Quantities have one, amounts as many as they need. */
  decimals?: number;
};

/** How figures went over a period; a finger on the chart reads them. */
export function Trend({ lines, interval, decimals }: Props) {
  // The first line with points lends its times: with 0, 24 and 24 points it is the second. If all
  // are empty the first stands in, and without any lines this is undefined, hence the `?.` below.
  // A line that has no point at an index reads 0 in the tip.
  const labelled = lines.find(({ nodes }) => nodes.length) ?? lines[0];
  return (
    <View style={styles.area}>
      <View style={styles.legend}>
        {lines.map(({ color, unit }) => (
          <View key={color} style={styles.entry}>
            <View style={[styles.bar, { backgroundColor: color }]} />
            <Text style={styles.unit}>{unit}</Text>
          </View>
        ))}
      </View>
      <TrendChart
        series={lines.map(({ color, nodes }) => ({ color, values: nodes.map(({ value }) => value) }))}
        labels={timeLabels(interval, labelled?.nodes ?? [])}
        tip={(index) => (
          <>
            <Text style={styles.time}>{labelled?.nodes[index]?.time}</Text>
            {lines.map(({ color, unit, nodes }) => (
              <View key={color} style={styles.entry}>
                <View style={[styles.bar, { backgroundColor: color }]} />
                <Text style={styles.value}>
                  {`${unit}：${floatNumberToFixed(nodes[index]?.value ?? 0, decimals)}`}
                </Text>
              </View>
            ))}
          </>
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  area: { paddingHorizontal: 8, paddingBottom: 12 },
  legend: { height: 39, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 12 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingVertical: 2 },
  bar: { width: 14, height: 2, borderRadius: 1 },
  unit: { fontSize: 12, color: Colors.description },
  time: { fontSize: 12, fontWeight: 'bold', color: Colors.content },
  value: { fontSize: 11, color: Colors.description },
});
