import { StyleSheet } from 'react-native';
import { Colors, Metrics, Texts } from '@/Theme/Themes';

/** What the screens that gather scanned rolls have in common. */
const ScanScreenStyles = StyleSheet.create({
  container: { flex: 1, backgroundColor: Colors.background },
  strip: { paddingHorizontal: 10, backgroundColor: Colors.snow },
  /** Tiles stand four to a row. */
  tiles: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 10,
    paddingHorizontal: Metrics.marginHorizontal,
  },
  tile: { width: (Metrics.screenWidth - 50) / 4 },
  progress: { height: 2, backgroundColor: Colors.primary },
  listTitle: Texts.body,
  label: Texts.label,
  value: Texts.text,
});

export default ScanScreenStyles;
