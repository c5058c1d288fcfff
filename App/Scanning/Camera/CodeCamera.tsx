import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, TextInput, View, type ViewStyle } from 'react-native';
import { CameraView } from '@/Platform/CameraView';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { useNewest } from '@/Utilities/useNewest';
import { NoCamera } from './NoCamera';
import { ScanFrame } from './ScanFrame';
import { TorchButton } from './TorchButton';
import { useCamera } from './useCamera';

type Props = {
  /** Called again and again while a code is in sight. */
  onRead: (text: string) => void;
  /** Takes a typed code where there is no camera, for screens without a field of their own. */
  typing?: boolean;
  /** Drawn only where there is no camera: what listens to the gun that the user is told to take instead. */
  gun?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** Codes that the camera reads. */
export const codes = { barcodeTypes: ['qr', 'code128'] as ('qr' | 'code128')[] };

/** What the camera sees, with a torch. The camera is free again as soon as this is gone. */
export function CodeCamera({ onRead, typing = false, gun, style }: Props) {
  const { state, onMountError } = useCamera();
  const [lit, setLit] = useState(false);
  const read = useNewest(({ data }: { data: string }) => onRead(data));

  if (state === 'refused' || state === 'missing') {
    return (
      <NoCamera
        state={state}
        instead={typing ? '手动输入' : state === 'missing' ? '使用码枪或手动输入' : '使用码枪'}
        style={style}
      >
        {gun}
        {typing && (
          <TextInput
            aria-label="编号"
            placeholder="输入编号，按回车键确认"
            placeholderTextColor={Colors.label}
            autoCorrect={false}
            autoCapitalize="none"
            returnKeyType="done"
            underlineColorAndroid="transparent"
            onSubmitEditing={({ nativeEvent: { text } }) => text.trim() && onRead(text.trim())}
            style={styles.field}
          />
        )}
      </NoCamera>
    );
  }
  return (
    <View style={[styles.pane, style]}>
      {state === 'open' && (
        <CameraView
          facing="back"
          enableTorch={lit}
          barcodeScannerSettings={codes}
          onBarcodeScanned={read}
          onMountError={onMountError}
          style={StyleSheet.absoluteFill}
        />
      )}
      <ScanFrame size={Metrics.scannerRectWidth} />
      <View style={styles.torch}>
        <TorchButton lit={lit} onPress={() => setLit(!lit)} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  pane: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: Colors.content,
  },
  field: {
    ...Texts.body,
    width: 280,
    height: 44,
    paddingVertical: 0,
    paddingHorizontal: 16,
    borderRadius: 22,
    textAlign: 'center',
    backgroundColor: Colors.snow,
  },
  torch: { position: 'absolute', bottom: 24 },
});
