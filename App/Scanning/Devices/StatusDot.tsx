/*
 * Draws a round dot, blue and labelled 在线 only if the status is exactly 'online'. Everything else,
 * null and undefined included, is grey and labelled 离线.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '@/Theme/Themes';

/** Blue while a device is on. */
export function StatusDot({ status }: { status?: string | null }) {
  return (
    <View
      role="img"
      aria-label={status === 'online' ? '在线' : '离线'}
      style={[styles.dot, status === 'online' && styles.online]}
    />
  );
}

const styles = StyleSheet.create({
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: Colors.grey },
  online: { backgroundColor: Colors.lightPrimary },
});
