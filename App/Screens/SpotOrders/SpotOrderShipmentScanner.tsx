import { useIsFocused } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { CodeCamera } from '@/Scanning/Camera/CodeCamera';
import { QrCodeScanStyles as styles } from '@/Scanning/Opening/QrCodeScanStyles';
import type { Screen } from '@/Store/nav';
import { leave, paramsOf, replace } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { Toast } from '@/Utilities/Toast';

/** How long the spinner says that a code was read, in milliseconds. */
const pause = 1096;

const shipmentCode = /^[^?]*\?SpotOrderShipmentDetail\$([^$]+)/;

/** Opens the shipment of a code, or gives that of a roll to the screen that asked for it. */
export function SpotOrderShipmentScanner({ navigation, route }: Screen) {
  const shown = useIsFocused();
  const [reading, setReading] = useState(false);
  const isReading = useRef(false);

  const turn = (on: boolean) => {
    isReading.current = on;
    setReading(on);
  };

  const take = (code: string) => {
    const shipmentId = shipmentCode.exec(code)?.[1];
    if (shipmentId) {
      replace(route.key, 'SpotOrderShipmentDetail', { shipmentId });
    } else if (/^\d{10}$/.test(code)) {
      try {
        paramsOf<'SpotOrderShipmentScanner'>(route).callback?.(code);
      } finally {
        // The callback may have opened the roll above this screen.
        leave(route.key);
      }
    } else {
      turn(false);
      Toast.fail('请扫描布匹或出仓单的二维码！');
    }
  };

  const read = (code: string) => {
    if (isReading.current) return;
    turn(true);
    setTimeout(() => {
      // The user may have gone elsewhere meanwhile.
      if (navigation.isFocused()) take(code);
      else turn(false);
    }, pause);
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
