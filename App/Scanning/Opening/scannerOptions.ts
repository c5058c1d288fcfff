import { Colors, Shades } from '@/Theme/Themes';

/** The header of a screen that is all camera. */
export const scannerOptions = {
  title: '扫描二维码',
  headerTransparent: true,
  headerStyle: { backgroundColor: Shades.shade },
  headerTitleStyle: { color: Colors.snow },
  headerTintColor: Colors.snow,
};
