import { useIsFocused } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { CodeCamera } from '@/Scanning/Camera/CodeCamera';
import { readCode } from '@/Scanning/Codes/parseCode';
import { QrCodeScanStyles as styles } from '@/Scanning/Opening/QrCodeScanStyles';
import type { Screen } from '@/Store/nav';
import { leave, paramsOf, replace } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { getErrorMessage } from '@/Utilities/errors';
import { Toast } from '@/Utilities/Toast';

/** How long the spinner says that a code was read, in milliseconds. */
const pause = 1096;

/** Opens the shipment of a code, or gives that of a roll to the screen that asked for it. */
export function SpotOrderShipmentScanner({ navigation, route }: Screen) {
  const shown = useIsFocused();
  const [reading, setReading] = useState(false);
  const isReading = useRef(false);

  const turn = (on: boolean) => {
    isReading.current = on;
    setReading(on);
  };

  const take = async (text: string) => {
    let problem = '请扫描布匹或出仓单的二维码！';
    const unread = (error: unknown) => void (problem = getErrorMessage(error));
    const { kind, id = '' } = (await readCode(text).catch(unread)) ?? {};
    // The user may have gone elsewhere meanwhile.
    if (!navigation.isFocused()) return turn(false);
    if (kind === 'SpotOrderShipmentDetail') {
      replace(route.key, 'SpotOrderShipmentDetail', { shipmentId: id });
    } else if (!kind && /^\d{10}$/.test(id)) {
      try {
        paramsOf<'SpotOrderShipmentScanner'>(route).callback?.(id);
      } finally {
        // The callback may have opened the roll above this screen.
        leave(route.key);
      }
    } else {
      turn(false);
      Toast.fail(problem);
    }
  };

  const read = (code: string) => {
    if (isReading.current) return;
    turn(true);
    setTimeout(() => void take(code), pause);
  };

  return (
    <View style={styles.page}>
      {shown && <CodeCamera typing onRead={read} style={styles.camera} />}
      {reading && (
        <ActivityIndicator
          size="large"
          color={Colors.snow}
          style={[styles.busy, { top: 120, alignSelf: 'center' }]}
        />
      )}
    </View>
  );
}
