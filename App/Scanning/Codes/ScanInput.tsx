import type { ComponentProps, ReactNode } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';
import { IconButton } from '@/Components/IconButton';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { checkCameraPermission } from '@/Utilities/phonePermissions';
import { CodeCamera } from '../Camera/CodeCamera';
import { GunListener } from '../Gun/GunListener';
import { CodeField } from './CodeField';
import { FailedCodes } from './FailedCodes';
import { LastCode } from './LastCode';
import type { Codes } from './useCodes';

type Props = Pick<ComponentProps<typeof CodeField>, 'placeholder' | 'keyboardType'> & {
  codes: Codes;
  /** The text of the field, where the screen keeps it to show there what a code stood for. */
  value?: string;
  /** Hears of typed letters, and of the emptying once a code is taken. */
  onChangeText?: (text: string) => void;
  /** Stands below the bar: what the user has to know before he goes on. */
  notice?: string;
  /** Stands at the end of the bar. */
  children?: ReactNode;
};

/** The bar of a scanning screen: takes codes of the gun, typed ones, and those that its camera sees. */
export function ScanInput({ codes, notice, children, ...field }: Props) {
  const { cameraOpen, openCamera } = codes;

  const turnCamera = () => {
    if (cameraOpen) return openCamera(false);
    checkCameraPermission(() => {
      // The soft keyboard would hide what the camera sees.
      Keyboard.dismiss();
      openCamera(true);
    });
  };

  const gun = <GunListener onRead={codes.read} onListening={codes.setListening} isWhole={codes.isWhole} />;
  return (
    <View>
      {codes.shown && !cameraOpen && gun}
      {codes.shown && cameraOpen && <CodeCamera onRead={codes.read} gun={gun} style={styles.camera} />}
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
      {!!notice && <Text style={styles.notice}>{notice}</Text>}
      <LastCode codes={codes} />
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
  notice: { ...Texts.text, paddingVertical: 8, paddingHorizontal: 14, backgroundColor: '#FFF1DF' },
});
