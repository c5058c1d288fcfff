import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { Shades } from '@/Theme/Themes';
import type { Work } from '@/Utilities/working';
import { useScreenInsets } from '../ScreenInsets';

/**
 * Says in the middle of the screen what is under way, or small over the title where that is quiet work. Touches go through:
 * the user may go on.
 */
export function WorkSign({ work: { text, quiet } }: { work: Work }) {
  const { top } = useScreenInsets();
  return (
    <View style={[styles.place, quiet && { top: top + 10, justifyContent: 'flex-start' }]}>
      <View role="status" style={[styles.sign, quiet && styles.small]}>
        <ActivityIndicator color="white" size={quiet ? 12 : undefined} />
        <Text style={[styles.text, quiet && styles.smallText]}>{text}</Text>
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
  small: { gap: 6, paddingVertical: 4, paddingHorizontal: 12, borderRadius: 12 },
  text: { fontSize: 15, color: 'white' },
  smallText: { fontSize: 12 },
});
