import { StyleSheet, Text } from 'react-native';
import { Colors, Fonts } from '@/Theme/Themes';

/** A note that stays in sight as long as nobody knows whether the roll was made. */
export const UnsureRoll = ({ quantity }: { quantity: string }) => (
  <Text aria-live="polite" style={styles.unsure}>
    {quantity} 待确认，联网后自动核对
  </Text>
);

const styles = StyleSheet.create({
  unsure: { paddingVertical: 6, fontSize: Fonts.size.small, textAlign: 'center', color: Colors.fire },
});
