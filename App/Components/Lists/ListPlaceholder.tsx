/*
 * Draws `count` identical rows, each a square beside four bars, the last one shorter. A single
 * looping value sets the opacity of them all, so they fade in step however many there are. The
 * wrapper carries the busy state and the label for screen readers, as the shapes have no text.
 */
import { Animated, StyleSheet, View } from 'react-native';
import { Colors, Metrics, Shades } from '@/Theme/Themes';
import { useLoop } from '../useLoop';

type Props = { count?: number };

/** Fading rows that stand in for a list or a record while it loads. */
export function ListPlaceholder({ count = 1 }: Props) {
  // Maps the loop's 0 to full opacity and its 1 to 0.4; halfway, at 0.5, it gives 0.7.
  const opacity = useLoop(700).interpolate({ inputRange: [0, 1], outputRange: [1, 0.4] });
  return (
    <View role="progressbar" aria-label="正在加载" aria-busy>
      {Array.from({ length: count }, (_, row) => (
        <View key={row} style={styles.row}>
          <Animated.View style={[styles.picture, { opacity }]} />
          <Animated.View style={[styles.lines, { opacity }]}>
            <View style={styles.line} />
            <View style={styles.line} />
            <View style={styles.line} />
            <View style={[styles.line, styles.lastLine]} />
          </Animated.View>
        </View>
      ))}
    </View>
  );
}

const bone = Shades.listLine;

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 10,
    padding: 10,
    backgroundColor: Colors.snow,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.border,
  },
  picture: { width: 60, height: 60, borderRadius: 4, backgroundColor: bone },
  lines: { flex: 1, gap: 5, justifyContent: 'center' },
  line: { height: 11, borderRadius: 3, backgroundColor: bone },
  lastLine: { width: '30%' },
});
