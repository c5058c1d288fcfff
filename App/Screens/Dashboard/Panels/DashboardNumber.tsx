/*
 * Formats an amount and splits it at the decimal point, so that the decimals can be drawn smaller
 * within the same line of text.
 */
import { StyleSheet, Text } from 'react-native';
import { isAndroid } from '@/Platform/platform';
import { dealNumber } from '@/Utilities/numbers';

/** An amount in large narrow figures, its decimals smaller. */
export function DashboardNumber({ amount, color }: { amount?: number | null; color: string }) {
  // A missing amount counts as 0, and an empty result becomes '0'. Text without a point gets the
  // decimals '00', so '0' is drawn as 0.00.
  const [whole, decimals = '00'] = (dealNumber(amount ?? 0, true) || '0').split('.');
  return (
    <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.whole, { color }]}>
      {whole}
      <Text style={styles.decimals}>{`.${decimals}`}</Text>
    </Text>
  );
}

const styles = StyleSheet.create({
  whole: { fontFamily: isAndroid ? 'DIN Condensed Bold' : 'DIN Condensed', fontSize: 34, lineHeight: 42 },
  decimals: { fontSize: 22 },
});
