/*
 * Renders one row of a ranking, with names on the left, quantities and perhaps an amount on the
 * right. nameOf supplies the texts, and the caller decides by passing `currency` and `onPress`
 * whether money is shown and whether the row can be pressed.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import { Colors, Shades } from '@/Theme/Themes';
import { dealNumber, floatNumberToFixed } from '@/Utilities/numbers';
import { nameOf, type Ranked } from './figures';

type Props = {
  row: Ranked;
  /**
   * Counted from 0; only its parity matters here, for the shading.
   */
  index: number;
  /** Of length, weight and pieces. */
  units: readonly string[];
  /** Where amounts are shown. */
  currency?: string;
  /**
   * Without it the row is a plain View, and the arrow's column stays empty but keeps its width.
   */
  onPress?: () => void;
};

/** Who or what counts for how much. */
export function RankingRow({ row, index, units, currency, onPress }: Props) {
  // The subtitle may be undefined or an empty string, as for a product with a title but no
  // variant, hence the `!!` before it is drawn.
  const [title, subtitle] = nameOf(row);
  // The order has to match `units`. Zero and missing values are skipped without shifting the
  // others: of 0, 12 and 3, the 12 still takes units[1].
  const quantities = [row.totalLength, row.totalWeight, row.totalPiece];
  const content = (
    <>
      <View style={styles.names}>
        <Text numberOfLines={subtitle ? 1 : 2} style={styles.name}>
          {title}
        </Text>
        {!!subtitle && (
          <Text numberOfLines={1} style={styles.subtitle}>
            {subtitle}
          </Text>
        )}
      </View>
      <View style={styles.figures}>
        {quantities.map(
          (value, at) =>
            !!value && (
              <Text key={at} style={styles.quantity}>
                {`${floatNumberToFixed(value, 1)} ${units[at] ?? ''}`}
              </Text>
            ),
        )}
        {currency !== undefined && (
          <Text style={styles.amount}>{`${dealNumber(row.totalAmount)} ${currency}`}</Text>
        )}
      </View>
      <View style={styles.arrow}>{onPress && <Icon name="forward" size={12} color={Colors.label} />}</View>
    </>
  );
  // Shades the second, fourth and sixth row and so on.
  const style = [styles.row, index % 2 === 1 && styles.odd];
  return onPress ? (
    <Touchable onPress={onPress} style={style}>
      {content}
    </Touchable>
  ) : (
    <View style={style}>{content}</View>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    marginHorizontal: 12,
    paddingVertical: 8,
    paddingLeft: 16,
    paddingRight: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    backgroundColor: Colors.snow,
  },
  odd: { backgroundColor: '#FAFBFF' },
  names: { flex: 5 },
  name: { fontSize: 14, lineHeight: 20, color: Shades.iron },
  subtitle: { fontSize: 12, lineHeight: 18, color: Colors.description },
  figures: { flex: 3, minWidth: 96, alignItems: 'flex-end' },
  quantity: { fontSize: 13, lineHeight: 18, color: Shades.granite },
  amount: { fontSize: 13, lineHeight: 18, fontWeight: '500', color: '#E0402E' },
  arrow: { width: 12 },
});
