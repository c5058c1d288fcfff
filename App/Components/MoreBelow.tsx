/*
 * Compares three measurements of a ScrollView, its visible height, the end of its content and the
 * scroll offset, to decide whether the arrow is drawn. The arrow lies over the lowest visible rows
 * and lets touches through to them.
 */
import { type ComponentProps, useState } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { Icon } from './Icon';

/**
 * A caller's onLayout, onContentSizeChange or onScroll is replaced by the one set below, as the
 * measuring depends on them.
 */
type Props = Omit<ComponentProps<typeof ScrollView>, 'style'> & {
  style?: StyleProp<ViewStyle>;
  /** What the rows stand on. */
  backgroundColor?: string;
  arrowColor?: string;
};

/** A short list in a frame of limited height, with an arrow at its foot while rows are hidden below it. */
export function MoreBelow(props: Props) {
  const { style, backgroundColor = Colors.snow, arrowColor = Colors.primary, ...others } = props;
  // Stays 0 until the first layout, which holds the arrow back till then.
  const [height, setHeight] = useState(0);
  const [end, setEnd] = useState(0);
  // For example, seven rows of 44 end at 308: in a height of 200 the hidden 108 bring the arrow,
  // and at offset 90 the remaining 18 don't.
  const [offset, setOffset] = useState(0);

  // Half a row is seen well enough.
  const more = height > 0 && end - offset - height > 20;
  return (
    <View style={[styles.frame, style, { backgroundColor }]}>
      <ScrollView
        {...others}
        scrollEventThrottle={50}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        onContentSizeChange={(_width, next) => setEnd(next)}
        onScroll={({ nativeEvent }) => setOffset(nativeEvent.contentOffset.y)}
        style={styles.rows}
      />
      {more && (
        <View testID="more below" aria-hidden style={styles.foot}>
          <View style={[StyleSheet.absoluteFill, styles.veil, { backgroundColor }]} />
          <View>
            <Icon name="down" size={18} color={arrowColor} />
          </View>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flexShrink: 1, overflow: 'hidden' },
  rows: { flexGrow: 0, flexShrink: 1 },
  foot: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  veil: { opacity: 0.85 },
});
