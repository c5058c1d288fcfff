/*
 * Draws a pressable word whose colour the caller may choose and which fades while disabled.
 */
import { StyleSheet, Text } from 'react-native';
import { Colors, Fonts } from '@/Theme/Themes';
import { Touchable } from './Touchable';

type Props = { title: string; onPress: () => unknown; disabled?: boolean; color?: string };

/** A word at the end of a header. */
export function HeaderButton({ title, onPress, disabled, color = Colors.primary }: Props) {
  // `styles.off` changes only the opacity, so a disabled word keeps its colour, at 0.4 strength.
  return (
    <Touchable onPress={onPress} disabled={disabled} hitSlop={10}>
      <Text style={[styles.text, { color }, disabled && styles.off]}>{title}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  text: { fontSize: Fonts.size.regular },
  off: { opacity: 0.4 },
});
