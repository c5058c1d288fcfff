import { useState } from 'react';
import { Animated } from 'react-native';

/**
 * Lets a `FilterHeader` shrink and fade as the list below it is scrolled up.
 *
 *   const { header: shrinking, onScroll } = useShrinkingHeader();
 *   <FilterHeader {...list.header} {...shrinking} … />
 *   <PaginatedList {...list.rows} onScroll={onScroll} … />
 */
export function useShrinkingHeader() {
  const [scrolled] = useState(() => new Animated.Value(0));
  const [onScroll] = useState(() =>
    Animated.event([{ nativeEvent: { contentOffset: { y: scrolled } } }], { useNativeDriver: false }),
  );
  return { header: { scrolled }, onScroll };
}

/**
 * What a header of this height comes to. It shrinks by half of what is scrolled: a list that grew as fast as it moves
 * would jump at its end.
 */
export function shrunk(scrolled: Animated.Value, height: number) {
  const follow = (distance: number, outputRange: [number, number]) =>
    scrolled.interpolate({ inputRange: [0, distance], outputRange, extrapolate: 'clamp' });
  return { height: follow(2 * height, [height, 0]), opacity: follow(height, [1, 0]) };
}
