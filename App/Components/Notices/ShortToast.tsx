/*
 * Shows a text in a rounded label, centred 100 above the bottom edge. Its frame spans the whole
 * width but takes no touches. It has no timer: it stays as long as its parent renders it.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Shades } from '@/Theme/Themes';

/** A plain text near the bottom. */
export function ShortToast({ text }: { text: string }) {
  return (
    <View style={styles.place}>
      <Text role="alert" style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 100,
    zIndex: 1000,
    alignItems: 'center',
    paddingHorizontal: 30,
    pointerEvents: 'none',
  },
  text: {
    overflow: 'hidden',
    paddingVertical: 10,
    paddingHorizontal: 18,
    borderRadius: 20,
    fontSize: 14,
    color: 'white',
    backgroundColor: Shades.toast,
  },
});
