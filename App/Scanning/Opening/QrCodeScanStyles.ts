import { StyleSheet } from 'react-native';
import { ifIphoneX } from '@/Platform/notch';
import { Colors, Fonts } from '@/Theme/Themes';

/** The scan screens are dark, so that the camera's picture stands out. */
export const QrCodeScanStyles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.content },
  content: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  camera: { position: 'absolute', inset: 0 },
  hint: { fontSize: Fonts.size.regular, color: Colors.snow },
  // Above the frame of the camera and the picture of the gun.
  busy: { position: 'absolute', top: 24, pointerEvents: 'none' },
  bottomBar: {
    height: ifIphoneX(150, 125),
    paddingTop: 16,
    flexDirection: 'row',
    justifyContent: 'space-evenly',
    backgroundColor: Colors.shadowColor,
  },
  tab: { minWidth: 88, alignItems: 'center', gap: 6 },
  tabText: { fontSize: 16, fontWeight: 'bold', color: Colors.snow },
});
