import type { ReactNode } from 'react';
import { View } from 'react-native';
import { SafeAreaProvider, useSafeAreaInsets } from 'react-native-safe-area-context';
import { isAndroid } from '@/Platform/platform';
import { Colors } from '@/Theme/Themes';

type Props = { children: ReactNode };

/**
 * Newer Androids draw apps below the system's bars. The screens are made for the room between them, where older
 * phones and scanner terminals draw them. An iPhone's screens know its notch themselves.
 */
export function SystemBars({ children }: Props) {
  const { top, bottom, left, right } = useSafeAreaInsets();
  if (!isAndroid) return children;
  const room = {
    flex: 1,
    borderTopWidth: top,
    borderTopColor: Colors.black,
    paddingBottom: bottom,
    paddingLeft: left,
    paddingRight: right,
    backgroundColor: Colors.snow,
  };
  return (
    <View style={room}>
      <SafeAreaProvider>{children}</SafeAreaProvider>
    </View>
  );
}
