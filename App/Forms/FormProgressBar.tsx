import { StyleSheet, View } from 'react-native';
import { Colors } from '@/Theme/Themes';

/** How far a wizard has come. Stands first in a `FormScreen`, right under its header. */
export function FormProgressBar({ total = 1, current = 0 }: { total?: number; current?: number }) {
  const done = Math.floor((current / total) * 100);
  return (
    <View role="progressbar" aria-valuenow={done} style={styles.track}>
      <View style={[styles.bar, { width: `${done}%` }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { width: '100%', height: 3, marginTop: -10, marginBottom: 10, backgroundColor: Colors.lightPrimary },
  bar: { height: 3, backgroundColor: Colors.primary },
});
