/*
 * Sets the light sign and the display name side by side in a box of fixed size.
 */
import { StyleSheet, Text, View } from 'react-native';
import { displayName } from '@/Platform/displayName';
import { Logo } from './Logo';

/** The sign with the app's name, for dark grounds, 160 × 50. */
export function NameLogo() {
  return (
    <View style={styles.logo}>
      <Logo size={50} light />
      <Text style={styles.name}>{displayName}</Text>
    </View>
  );
}

/**
 * The sign takes 50 and the gap 12, which leaves 98 of the width for the name.
 */
const styles = StyleSheet.create({
  logo: {
    width: 160,
    height: 50,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
  },
  name: { fontSize: 34, fontWeight: 'bold', letterSpacing: 4, color: 'white' },
});
