import { useIsFocused } from '@react-navigation/native';
import { useRef } from 'react';
import { View } from 'react-native';
import type { Screen } from '@/Store/nav';
import { leave, paramsOf } from '@/Store/navigation';
import { CodeCamera } from '../Camera/CodeCamera';
import { QrCodeScanStyles as styles } from './QrCodeScanStyles';

/** Reads one code for the screen that opened it, which makes out itself what the text means. */
export function QrCodeScanWithCallback({ route }: Screen) {
  const done = useRef(false);
  const shown = useIsFocused();

  const read = (text: string) => {
    if (done.current) return;
    done.current = true;
    try {
      paramsOf<'QrCodeScanWithCallback'>(route).callback?.(text);
    } finally {
      // The callback may have opened a screen above this one.
      leave(route.key);
    }
  };

  return (
    <View style={styles.page}>{shown && <CodeCamera typing onRead={read} style={styles.camera} />}</View>
  );
}
