import type { ReactNode } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { IconButton } from '@/Components/IconButton';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { checkCameraPermission } from '@/Utilities/permissions';
import { CodeCamera } from '../Camera/CodeCamera';
import { GunListener } from '../Gun/GunListener';
import { CodeField } from './CodeField';
import { codeText } from './codeKinds';
import { FailedCodes } from './FailedCodes';
import type { Codes } from './useCodes';

type Props = {
  codes: Codes;
  placeholder?: string;
  /** The text of the field, where the screen keeps it to show there what a code stood for. */
  value?: string;
  /** Hears of typed letters, and of the emptying once a code is taken. */
  onChangeText?: (text: string) => void;
  /** Stands at the end of the bar. */
  children?: ReactNode;
};

const states = {
  none: ['barcode', Colors.label],
  waiting: ['refresh', Colors.label],
  done: ['tick', Colors.negative],
  failed: ['alert', Colors.fire],
} as const;

/** The bar of a scanning screen: takes codes of the gun, typed ones, and those that its camera sees. */
export function ScanInput({ codes, children, ...field }: Props) {
  const { cameraOpen, openCamera, last, waiting } = codes;
  const [icon, color] = states[last?.state ?? 'none'];

  const turnCamera = () => {
    if (cameraOpen) return openCamera(false);
    checkCameraPermission(() => {
      // The soft keyboard would hide what the camera sees.
      Keyboard.dismiss();
      openCamera(true);
    });
  };

  return (
    <View>
      {codes.shown && !cameraOpen && (
        <GunListener onRead={codes.read} onListening={codes.setListening} isWhole={codes.isWhole} />
      )}
      {codes.shown && cameraOpen && <CodeCamera onRead={codes.read} style={styles.camera} />}
      <View style={styles.bar}>
        <CodeField codes={codes} {...field} />
        <IconButton
          name="scan"
          label={cameraOpen ? '关闭相机' : '相机扫码'}
          color={cameraOpen ? Colors.primary : Colors.charcoal}
          onPress={turnCamera}
        />
        {children}
      </View>
      <View aria-live="polite" style={styles.last}>
        <Icon name={icon} size={14} color={color} />
        <Text numberOfLines={1} style={last ? styles.code : styles.hint}>
          {last ? codeText(last.code) : '等待扫码'}
        </Text>
        {waiting > 1 && <Text style={styles.hint}>还有 {waiting} 个待处理</Text>}
      </View>
      <FailedCodes codes={codes} />
    </View>
  );
}

const styles = StyleSheet.create({
  camera: { height: Metrics.screenWidth },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingVertical: 8,
    paddingHorizontal: 14,
    backgroundColor: Colors.snow,
  },
  last: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    // Chinese letters stand taller than the digits of a code.
    height: 28,
    paddingBottom: 8,
    paddingHorizontal: 14,
    backgroundColor: Colors.snow,
  },
  code: { ...Texts.text, flexShrink: 1 },
  hint: { ...Texts.label, flexShrink: 0 },
});
