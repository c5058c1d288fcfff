/*
 * Shows a live camera pane that reports the codes it sees, or a notice when the camera cannot be
 * used. Permission is asked for on mount, and the answer moves the state from 'asking' to 'open'
 * or 'refused'; an error while the camera mounts can still turn 'open' into 'refused' or
 * 'missing'. Scanned codes and, where `typing` is set, typed ones both end in onRead.
 */
import { useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, Text, TextInput, View, type ViewStyle } from 'react-native';
import { Button } from '@/Components/Button';
import { Icon } from '@/Components/Icon';
import { useNewest } from '@/Components/useNewest';
import { CameraView } from '@/Platform/CameraView';
import { mayUseCamera } from '@/Platform/camera';
import { displayName } from '@/Platform/displayName';
import { isBrowser } from '@/Platform/platform';
import { openSettingsPage } from '@/Platform/settingsPage';
import { Colors, Fonts, Metrics } from '@/Theme/Themes';
import { ScanFrame } from './ScanFrame';
import { TorchButton } from './TorchButton';

type Props = {
  /** Called again and again while a code is in sight. */
  onRead: (text: string) => void;
  /** Takes a typed code where there is no camera, for screens without a field of their own. */
  typing?: boolean;
  style?: StyleProp<ViewStyle>;
};

/**
 * The cast keeps the literal types, which would otherwise widen to string[]. Codes of other kinds
 * are not asked for.
 */
const codes = { barcodeTypes: ['qr', 'code128'] as ('qr' | 'code128')[] };

/** What the camera sees, with a torch. The camera is free again as soon as this is gone. */
export function CodeCamera({ onRead, typing = false, style }: Props) {
  // Nothing leads back from 'refused' or 'missing', because the CameraView is no longer drawn
  // then. After the user has granted the permission, the component has to be mounted anew to ask
  // again.
  const [state, setState] = useState<'asking' | 'open' | 'refused' | 'missing'>('asking');
  // Kept apart from the camera state, so a torch switched on while the state is still 'asking' is
  // passed to the camera when that mounts.
  const [lit, setLit] = useState(false);
  const read = useNewest(({ data }: { data: string }) => onRead(data));

  useEffect(() => {
    void mayUseCamera().then((may) => setState(may ? 'open' : 'refused'));
  }, []);

  // The wording follows from state and `typing`: a missing camera without `typing` suggests the
  // gun or typing by hand, a refused one just the gun, and with `typing` both suggest typing. A
  // typed code is trimmed before it is reported, so " 12 " arrives as "12" and a blank entry is
  // ignored.
  if (state === 'refused' || state === 'missing') {
    return (
      <View style={[styles.pane, style]}>
        <Icon name="ios-camera" size={48} color={Colors.steel} />
        <Text style={styles.text}>
          {state === 'missing'
            ? `没有可用的相机\n请${typing ? '' : '使用码枪或'}手动输入`
            : `${displayName}未获得相机权限\n请允许后重试，或${typing ? '手动输入' : '使用码枪'}`}
        </Text>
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
        {state === 'refused' && !isBrowser && <Button title="去设置" onPress={openSettingsPage} />}
      </View>
    );
  }
  // 'asking' and 'open' share this layout, so the frame and the torch button stay in place when
  // the picture appears behind them.
  return (
    <View style={[styles.pane, style]}>
      {state === 'open' && (
        <CameraView
          facing="back"
          enableTorch={lit}
          barcodeScannerSettings={codes}
          onBarcodeScanned={read}
          onMountError={(error) =>
            // Browsers ask the user only now, and tell a refusal by its name.
            setState((error as unknown as Error).name === 'NotAllowedError' ? 'refused' : 'missing')
          }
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
    gap: 16,
    overflow: 'hidden',
    backgroundColor: '#232323',
  },
  text: {
    maxWidth: 300,
    fontSize: Fonts.size.regular,
    lineHeight: 24,
    color: Colors.snow,
    textAlign: 'center',
  },
  field: {
    width: 280,
    height: 44,
    paddingVertical: 0,
    paddingHorizontal: 16,
    borderRadius: 22,
    fontSize: Fonts.size.regular,
    color: Colors.content,
    textAlign: 'center',
    backgroundColor: Colors.snow,
  },
  torch: { position: 'absolute', bottom: 24 },
});
