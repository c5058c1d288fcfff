/*
 * Draws a row of counters that shrinks and fades while the menu below is scrolled. Height and
 * opacity are derived from the caller's animated offset, so scrolling needs no new render.
 */
import { Animated, StyleSheet, Text } from 'react-native';
import { Touchable } from '@/Components/Touchable';
import { CounterPicture } from '@/Images/CounterPicture';
import { Colors } from '@/Theme/Themes';

type Counter = {
  /**
   * Also the key in the row, so it must differ between counters.
   */
  label: string;
  /**
   * Shown as 0 when it is missing.
   */
  value?: number;
  picture: 'issue' | 'production' | 'auditing';
  onPress: () => void;
};

type Props = {
  counters: Counter[];
  /** How far the menu below is scrolled: the row makes room for it. */
  offset: Animated.Value;
};

/** The work that waits for attention. */
export function Counters({ counters, offset }: Props) {
  // Half a point of height goes with each point scrolled: 60 scrolled leaves 90 - 30 = 60. The
  // clamp keeps 90 for an offset below zero.
  const height = offset.interpolate({ inputRange: [0, 180], outputRange: [90, 0], extrapolate: 'clamp' });
  // Fades faster than the row shrinks: at 90 it is invisible but still 45 high.
  const opacity = offset.interpolate({ inputRange: [0, 90], outputRange: [1, 0], extrapolate: 'clamp' });
  return (
    <Animated.View style={[styles.row, { height, opacity }]}>
      {counters.map(({ label, value = 0, picture, onPress }) => (
        <Touchable key={label} label={`${label} ${value}`} onPress={onPress} style={styles.counter}>
          <CounterPicture name={picture} />
          <Text style={styles.label}>{label}</Text>
          <Text style={styles.value}>{value}</Text>
        </Touchable>
      ))}
    </Animated.View>
  );
}

/**
 * The counters keep their 71 points, so the row must cut them off as it gets lower.
 */
const styles = StyleSheet.create({
  row: {
    paddingHorizontal: 14,
    flexDirection: 'row',
    gap: 10,
    overflow: 'hidden',
    backgroundColor: Colors.snow,
  },
  counter: { flex: 1, height: 71, marginTop: 8, borderRadius: 8, overflow: 'hidden' },
  label: { position: 'absolute', top: 12, left: 12, fontSize: 12, fontWeight: 'bold', color: Colors.snow },
  value: { position: 'absolute', top: 34, left: 12, fontSize: 19, fontWeight: 'bold', color: Colors.snow },
});
