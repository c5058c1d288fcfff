/*
 * Draws the four corners of a square with a thin line that sweeps between top and bottom, driven
 * by a looping animation value.
 */
import { Animated, StyleSheet, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import { useLoop } from '@/Components/useLoop';
import { Colors } from '@/Theme/Themes';

type Props = { size: number };

/** The square in which a code is looked for. */
export function ScanFrame({ size }: Props) {
  // The line is 2 high, so ending at size - 14 leaves the same gap of 12 below as above: with a
  // size of 200 it moves from 12 to 186, and its lower edge stops at 188.
  const way = useLoop(1600).interpolate({ inputRange: [0, 1], outputRange: [12, size - 14] });
  return (
    <View aria-hidden style={{ width: size, height: size }}>
      <Svg width={size} height={size} viewBox="0 0 100 100" style={StyleSheet.absoluteFill}>
        <Path
          d="M1 12V1h11M88 1h11v11M99 88v11H88M12 99H1V88"
          fill="none"
          stroke={Colors.lightPrimary}
          strokeWidth={1.6}
        />
      </Svg>
      <Animated.View style={[styles.line, { transform: [{ translateY: way }] }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    height: 2,
    marginHorizontal: 14,
    borderRadius: 1,
    backgroundColor: Colors.lightPrimary,
    opacity: 0.8,
  },
});
