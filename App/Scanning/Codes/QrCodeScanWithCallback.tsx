import { useIsFocused } from '@react-navigation/native';
import { useRef } from 'react';
import { View } from 'react-native';
import type { Screen } from '@/Store/nav';
import { CodeCamera } from './CodeCamera';
import { QrCodeScanStyles as styles } from './QrCodeScanStyles';

/** Reads one code for the screen that opened it, which makes out itself what the text means. */
export function QrCodeScanWithCallback({ navigation, route }: Screen) {
  const done = useRef(false);
  const shown = useIsFocused();

  const read = (text: string) => {
    if (done.current) return;
    done.current = true;
    try {
      route.params?.callback?.(text);
    } finally {
      navigation.goBack();
    }
  };

  return (
    <View style={styles.page}>{shown && <CodeCamera typing onRead={read} style={styles.camera} />}</View>
  );
}
