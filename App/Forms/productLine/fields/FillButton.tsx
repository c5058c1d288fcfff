/*
 * Draws a small button beside a field and leaves the filling itself to onPress.
 */
import { StyleSheet, Text } from 'react-native';
import { Touchable } from '@/Components/Touchable';
import { Shades } from '@/Theme/Themes';

/** Beside a field's label: takes all that is left. */
export function FillButton({ label, onPress }: { label: string; onPress: () => void }) {
  // With a hitSlop of 8 on each side, the height of 28 takes touches over 28 + 8 + 8 = 44.
  return (
    <Touchable label={`${label}全发`} onPress={onPress} hitSlop={8} style={styles.button}>
      <Text style={styles.text}>全发</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 70,
    height: 28,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Shades.azure,
  },
  text: { fontSize: 13, color: 'white' },
});
