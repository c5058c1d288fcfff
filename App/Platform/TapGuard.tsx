import type { PropsWithChildren } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';

type Touch = Pick<GestureResponderEvent['nativeEvent'], 'target' | 'timestamp' | 'pageX' | 'pageY'>;

let last: Touch = { target: 0, timestamp: -Infinity, pageX: 0, pageY: 0 };

function isStray({ nativeEvent: touch }: GestureResponderEvent) {
  const before = last;
  last = touch;
  return (
    touch.target !== before.target &&
    touch.timestamp - before.timestamp < 300 &&
    Math.hypot(touch.pageX - before.pageX, touch.pageY - before.pageY) < 30
  );
}

/**
 * Fingers in gloves tap twice. When the first tap has opened a screen or closed a window, the second must not press
 * what has come under the finger, such as the next step's "下一步".
 */
export function TapGuard({ children }: PropsWithChildren) {
  return (
    <View style={styles.all} onStartShouldSetResponderCapture={isStray}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ all: { flex: 1 } });
