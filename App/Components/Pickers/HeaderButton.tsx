/*
 * Draws a text that can be pressed, greyed while it is disabled. The touch area reaches 10 beyond
 * the text on each side, as the words alone are a small target.
 */
import { StyleSheet, Text } from 'react-native';
import { Colors, Fonts } from '@/Theme/Themes';
import { Touchable } from '../Touchable';

type Props = { title: string; onPress: () => void; disabled?: boolean };

export function HeaderButton({ title, onPress, disabled }: Props) {
  return (
    <Touchable onPress={onPress} disabled={disabled} hitSlop={10}>
      <Text style={[styles.text, disabled && styles.off]}>{title}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  text: { fontSize: Fonts.size.medium, color: Colors.primary },
  off: { color: Colors.steel },
});
