import type { PropsWithChildren } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';

type Touch = Pick<GestureResponderEvent['nativeEvent'], 'target' | 'timestamp' | 'pageX' | 'pageY'>;

let last: Touch = { target: 0, timestamp: -Infinity, pageX: 0, pageY: 0 };
let follows = false;

/** Whether this tap is a further one of a double tap. */
export const isRepeated = () => follows;

export function isStray({ nativeEvent: touch }: { nativeEvent: Touch }) {
  const before = last;
  follows =
    touch.timestamp - before.timestamp < 300 &&
    Math.hypot(touch.pageX - before.pageX, touch.pageY - before.pageY) < 30;
  // However many taps follow each other, all are meant for what the first of them pressed.
  last = follows ? { ...touch, target: before.target } : touch;
  return touch.target !== last.target;
}

/**
 * Fingers in gloves tap twice or more. When the first tap has opened a screen or closed a window, the others must not
 * press what has come under the finger, such as the next step's "下一步".
 */
export function TapGuard({ children }: PropsWithChildren) {
  return (
    <View style={styles.all} onStartShouldSetResponderCapture={isStray}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ all: { flex: 1 } });
