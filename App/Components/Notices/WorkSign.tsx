import { useSyncExternalStore } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { Shades } from '@/Theme/Themes';
import { working } from '@/Utilities/working';

/** Says in the middle of the screen what is under way. It covers nothing: the user may go on. */
export function WorkSign() {
  const work = useSyncExternalStore(working.watch, working.get).at(-1);
  if (!work) return null;
  return (
    <View style={styles.place}>
      <View role="status" style={styles.sign}>
        <ActivityIndicator color="white" />
        <Text style={styles.text}>{work.text}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    inset: 0,
    zIndex: 999,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  sign: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 12,
    paddingHorizontal: 20,
    borderRadius: 8,
    backgroundColor: Shades.toast,
  },
  text: { fontSize: 15, color: 'white' },
});
