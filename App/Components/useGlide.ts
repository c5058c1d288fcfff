import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { isBrowser } from '@/Platform/platform';

/** A value that glides to 1 when something is switched on, and back to 0. */
export function useGlide(on: boolean, duration: number) {
  const toValue = on ? 1 : 0;
  const [value] = useState(() => new Animated.Value(toValue));
  useEffect(() => {
    Animated.timing(value, {
      toValue,
      duration,
      easing: (time) => time,
      useNativeDriver: !isBrowser,
    }).start();
  }, [value, toValue, duration]);
  return value;
}
