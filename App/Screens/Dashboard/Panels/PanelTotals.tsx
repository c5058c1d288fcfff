/*
 * Sets three totals side by side, each under its unit, with a dash for one that is not there.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Shades } from '@/Theme/Themes';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { type Figures, quantityLines } from './figures';

/** How much it was, by length, weight and piece. */
export function PanelTotals({ figures }: { figures: Figures | undefined }) {
  const { totalLength, totalWeight, totalPiece } = figures?.quantities ?? {};
  // Units and totals are matched by position alone, so the lines must come in the order length,
  // weight, piece; another order would put a total under the wrong unit.
  const units = quantityLines(figures).map(({ unit }) => unit);
  // Only undefined becomes a dash; a total of 0 is formatted as a number.
  return (
    <View style={styles.row}>
      {[totalLength, totalWeight, totalPiece].map((total, at) => (
        <View key={at} style={styles.total}>
          <Text style={styles.unit}>{units[at]}</Text>
          <Text numberOfLines={1} adjustsFontSizeToFit style={styles.value}>
            {total === undefined ? '-' : floatNumberToFixed(total, 1)}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { height: 84, marginTop: 8, flexDirection: 'row', alignItems: 'center' },
  total: { flex: 1, alignItems: 'center', gap: 10 },
  unit: { fontSize: 12, color: Shades.graphite },
  value: { fontSize: 20, fontWeight: 'bold', color: Shades.lead },
});
