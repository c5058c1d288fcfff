/*
 * Draws an on/off switch whose state belongs to the caller. A press only reports the opposite of
 * `value`; thumb and track change once the new `value` comes back.
 */
import { Animated, StyleSheet } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { Touchable } from '../Touchable';
import { useGlide } from '../useGlide';

type Props = { value: boolean; onChange: (value: boolean) => void; label?: string; color?: string };

export function Switch({ value, onChange, label, color = Colors.primary }: Props) {
  // The thumb's way: a track of 50 less 2 of padding on both sides leaves 46, and the thumb takes
  // 26, so it moves 20.
  const translateX = useGlide(value, 120).interpolate({ inputRange: [0, 1], outputRange: [0, 20] });

  return (
    <Touchable
      role="switch"
      label={label}
      checked={value}
      hitSlop={10}
      onPress={() => onChange(!value)}
      style={[styles.track, value && { backgroundColor: color }]}
    >
      <Animated.View style={[styles.thumb, { transform: [{ translateX }] }]} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  track: { width: 50, height: 30, padding: 2, borderRadius: 15, backgroundColor: Colors.frost },
  thumb: {
    width: 26,
    height: 26,
    borderRadius: 13,
    backgroundColor: Colors.snow,
    boxShadow: '0 1px 3px rgba(0, 0, 0, 0.25)',
  },
});
