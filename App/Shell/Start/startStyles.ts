import { StyleSheet } from 'react-native';
import { ifIphoneX } from '@/Platform/notch';
import { isIos } from '@/Platform/platform';
import { Colors, Shades } from '@/Theme/Themes';

/** What the screens before the main tabs have in common. */
export const startStyles = StyleSheet.create({
  container: { flex: 1, backgroundColor: Colors.snow },
  skipView: {
    position: 'absolute',
    right: 30,
    top: isIos ? ifIphoneX(50, 35) : 20,
    minWidth: 68,
    minHeight: 32,
    paddingHorizontal: 14,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: Shades.darkened,
  },
  logoTextWrap: { flex: 1, alignItems: 'center', justifyContent: 'center', marginTop: -30 },
  writer: { fontSize: 14, textAlign: 'center', color: Colors.charcoal },
  logoBgWrap: { position: 'absolute', bottom: 0 },
});
