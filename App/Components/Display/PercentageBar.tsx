/*
 * Shows a percentage as a figure and as a bar that fills the rest of the row.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Fonts, Shades } from '@/Theme/Themes';

/** How far something is. More than all of it fills the bar, and its figure stands out. */
export function PercentageBar({ percentage }: { percentage: number }) {
  // At 120 the figure reads 120% in bold while the fill stops at 100%; exactly 100 stays plain.
  // The figure isn't rounded here, so callers pass it as it should read.
  return (
    <View style={styles.progress}>
      <Text style={[styles.percentage, percentage > 100 && styles.over]}>{percentage}%</Text>
      <View style={styles.track}>
        <View style={[styles.fill, { width: `${Math.min(percentage, 100)}%` }]} />
      </View>
    </View>
  );
}

/**
 * The figure's minimum width lets bars below each other start at the same place.
 */
const styles = StyleSheet.create({
  progress: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  percentage: { minWidth: 60, marginRight: 8, fontSize: Fonts.size.regular, color: Shades.sky },
  over: { fontWeight: 'bold', color: Colors.bloodOrange },
  track: { flex: 1, height: 6, borderRadius: 3, overflow: 'hidden', backgroundColor: Shades.faintBlue },
  fill: { height: '100%', borderRadius: 3, backgroundColor: Shades.sky },
});
