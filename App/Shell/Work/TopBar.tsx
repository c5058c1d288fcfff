import type { ReactNode } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { ifIphoneX } from '@/Platform/notch';
import { Colors } from '@/Theme/Themes';

type Props = { children: ReactNode };

/** The white bar at the top of the tab and of its search. */
export function TopBar({ children }: Props) {
  return <View style={styles.bar}>{children}</View>;
}

const ios = Platform.OS === 'ios';
const paddingTop = ios ? ifIphoneX(60, 35) : 0;

const styles = StyleSheet.create({
  bar: {
    height: paddingTop + (ios ? 55 : 65),
    paddingTop,
    paddingHorizontal: 14,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    backgroundColor: Colors.snow,
  },
});
