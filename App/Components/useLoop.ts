import { useEffect, useState } from 'react';
import { Animated, Platform } from 'react-native';

/** A value that swings from 0 to 1 and back for as long as its widget is shown. */
export function useLoop(duration: number) {
  const [value] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const useNativeDriver = Platform.OS !== 'web';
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
