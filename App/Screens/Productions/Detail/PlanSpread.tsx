/*
 * Shows how much of a plan is at which stage, once in its own unit and once in rolls. `PlanSpread`
 * puts six figures in a fixed order, `partsOf` turns them into named and coloured parts by their
 * position, and `Bar` draws these with a legend.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ProductionSpreadFragment } from '@/Data/generated/graphql';
import { Colors, Shades, Texts } from '@/Theme/Themes';
import { unitFor } from '@/Utilities/figure';
import { type Label } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';

type Part = { name: string; color: string; value: number; unit: string };

/**
 * Matched by position with the names in `partsOf` and with both lists in `PlanSpread`. A new stage
 * has to go into the same place in all of them.
 */
const colors = [Colors.darkBorder, Colors.primary, Colors.negative, '#F56909', '#F5A623', Colors.fire];

const partsOf = (values: readonly (number | null)[], what: string, unit: string): Part[] =>
  values.flatMap((given, index) => {
    // Rounded before the test below, so an amount that rounds to 0 gets neither a stripe nor an
    // entry.
    const value = floatNumberToFixed(given);
    if (!value) return [];
    // Just the sixth name depends on the sign: a loss of -3 is shown as 增值 3.
    const loss = value < 0 ? '增值' : '损耗';
    // `index` is the place in the full list, so dropped zeros don't shift names: for 0, 30 the 30
    // is still 生产中.
    const name = ['待排单', '生产中', '投坯', '出厂', '在厂库存', loss][index]! + what;
    // The sign is gone from here on, since the value also serves as the flex of a stripe.
    return { name, color: colors[index]!, value: Math.abs(value), unit };
  });

/** How much of something is where: a bar, and what its colours mean. */
function Bar({ parts }: { parts: readonly Part[] }) {
  // Without parts the whole block goes, margin included. Otherwise widths follow the values: 30
  // and 10 take three quarters and one quarter of the bar.
  if (!parts.length) return null;
  return (
    <View style={styles.block}>
      <View style={styles.bar}>
        {parts.map(({ name, color, value }) => (
          <View key={name} style={{ flex: value, backgroundColor: color }} />
        ))}
      </View>
      <View style={styles.legend}>
        {parts.map(({ name, color, value, unit }) => (
          <View key={name} style={styles.entry}>
            <View style={[styles.square, { backgroundColor: color }]} />
            <Text style={styles.text}>{`${name} ${value} ${unit}`.trim()}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}

/** How a plan spreads over its way through the factory, in its own unit and in rolls. */
export function PlanSpread({ plan }: { plan: ProductionSpreadFragment & { quantityUnitLabel: Label } }) {
  const quantities = [
    plan.remainderQuantity,
    plan.producingQuantity,
    plan.usagesAmount,
    plan.shippedQuantity,
    plan.inStockQuantity,
    plan.lossQuantity,
  ];
  // Same order of stages as the quantities above.
  const rolls = [
    plan.remainderBatchCount,
    plan.producingBatchCount,
    plan.usagesBatchCount,
    plan.shippedBatchCount,
    plan.inStockBatchCount,
    plan.lossBatchCount,
  ];
  // The unit found for the producing quantity is used for all six quantities.
  return (
    <>
      <Bar parts={partsOf(quantities, '数量', unitFor(plan, 'producingQuantity'))} />
      <Bar parts={partsOf(rolls, '匹数', '匹')} />
    </>
  );
}

const styles = StyleSheet.create({
  block: { gap: 10, marginTop: 12 },
  bar: { height: 20, flexDirection: 'row' },
  // Two in a row on any phone.
  legend: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 6 },
  entry: { width: '50%', flexDirection: 'row', gap: 6, paddingRight: 6 },
  square: { width: 16, height: 16 },
  text: { ...Texts.note, flex: 1, lineHeight: 16, color: Shades.iron },
});
