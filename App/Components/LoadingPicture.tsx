/*
 * Draws a loading sign: thirteen upright threads stay still in an SVG while a shuttle slides
 * across them, driven by one looping animated value.
 */
import { Animated, StyleSheet, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import { inks } from '@/Images/inks';
import { Shuttle } from '@/Images/Shuttle';
import { useLoop } from './useLoop';

/**
 * The x of each thread, ten apart: 15, 25 and so on to 135, which leaves 15 free at both sides of
 * the 150 wide box.
 */
const warp = Array.from({ length: 13 }, (_, thread) => 15 + thread * 10);

/** A shuttle that runs to and fro between the threads. */
export function LoadingPicture() {
  // The shuttle is 60 wide, so a shift from 5 to 85 keeps it between 5 and 145, inside the loom.
  const way = useLoop(800).interpolate({ inputRange: [0, 1], outputRange: [5, 85] });
  return (
    <View role="progressbar" aria-label="正在加载" style={styles.loom}>
      <Svg width={150} height={150} viewBox="0 0 150 150" style={StyleSheet.absoluteFill}>
        <Path
          d={warp.map((x) => `M${x} 35v80`).join('')}
          stroke={inks.sky}
          strokeWidth={2}
          strokeLinecap="round"
        />
      </Svg>
      <Animated.View style={[styles.shuttle, { transform: [{ translateX: way }] }]}>
        <Shuttle width={60} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  loom: { width: 150, height: 150 },
  shuttle: { position: 'absolute', top: 65 },
});
