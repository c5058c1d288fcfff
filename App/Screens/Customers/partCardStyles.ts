import { StyleSheet } from 'react-native';
import { Colors } from '@/Theme/Themes';

/** Cards of the people and places of a customer: what they are at the left, what can be done at the right. */
export const partCardStyles = StyleSheet.create({
  card: { marginBottom: 10, paddingLeft: 15, borderRadius: 8, backgroundColor: Colors.snow },
  row: { flexDirection: 'row' },
  texts: { flex: 1, paddingTop: 6, paddingBottom: 14 },
  side: { minWidth: 64, alignItems: 'flex-end', gap: 10, paddingVertical: 14, paddingHorizontal: 15 },
  buttons: { flexDirection: 'row', gap: 22 },
});
