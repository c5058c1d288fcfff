import { useState } from 'react';
import { Animated } from 'react-native';

/**
 * Lets a filter header shrink and fade as the list below it is scrolled up. It shrinks by half of what is scrolled: a
 * list that grew as fast as it moves would jump at its end.
 */
export function useShrinkingHeader(height: number) {
  const [scrolled] = useState(() => new Animated.Value(0));
  const follow = (distance: number, outputRange: [number, number]) =>
    scrolled.interpolate({ inputRange: [0, distance], outputRange, extrapolate: 'clamp' });
  const [header] = useState(() => ({
    headerHeight: follow(2 * height, [height, 0]),
    imageOpacity: follow(height, [1, 0]),
  }));
  const [onScroll] = useState(() =>
    Animated.event([{ nativeEvent: { contentOffset: { y: scrolled } } }], { useNativeDriver: false }),
  );
  return { header, onScroll };
}
