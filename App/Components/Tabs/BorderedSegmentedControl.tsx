/*
 * Gives `Segments` a frame and count bubbles, and leaves the rest to it. The caller's props are
 * spread first, so a `shape` or `bubble` among them is overridden here.
 */
import { StyleSheet, Text } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { Segments, type SegmentsProps } from './Segments';

/** Framed segments, with their counts in bubbles. */
export function BorderedSegmentedControl({
  borderRadius = 5,
  ...props
}: SegmentsProps & { borderRadius?: number }) {
  // A single segment is both first and last, and so gets all four corners rounded.
  const last = props.values.length - 1;
  // A count of 0 or a missing one draws no bubble. Segments after the first drop their left
  // border, or the line between two would be double.
  return (
    <Segments
      {...props}
      shape={(index) => [
        styles.frame,
        // Neighbours share one line.
        index > 0 && styles.joined,
        index === 0 && { borderTopLeftRadius: borderRadius, borderBottomLeftRadius: borderRadius },
        index === last && { borderTopRightRadius: borderRadius, borderBottomRightRadius: borderRadius },
      ]}
      bubble={(index, active) =>
        !!props.badges?.[index] && (
          <Text style={[styles.bubble, active && styles.activeBubble]}>{props.badges[index]}</Text>
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  frame: { borderColor: Colors.primary },
  joined: { borderLeftWidth: 0 },
  bubble: {
    top: -3,
    marginLeft: 5,
    paddingHorizontal: 5,
    borderRadius: 20,
    overflow: 'hidden',
    fontSize: 11,
    fontWeight: 'bold',
    color: Colors.snow,
    backgroundColor: 'red',
  },
  activeBubble: { color: Colors.black, backgroundColor: Colors.snow },
});
