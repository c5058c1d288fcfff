import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { isBrowser } from '@/Platform/platform';

/** A value that swings from 0 to 1 and back for as long as its widget is shown. */
export function useLoop(duration: number) {
  const [value] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const useNativeDriver = !isBrowser;
    const swing = Animated.loop(
      Animated.sequence(
        [1, 0].map((toValue) => Animated.timing(value, { toValue, duration, useNativeDriver })),
      ),
    );
    swing.start();
    return () => swing.stop();
  }, [value, duration]);

  return value;
}
