/*
 * Shows the back camera in a modal and hands the photo that the user takes to the caller. The
 * state from useCamera decides what is drawn: the live picture and the shutter while it is 'open',
 * a NoCamera notice once it is 'refused' or 'missing', and just the close button while it is still
 * 'asking'. A press on the shutter goes through the camera ref to toPicture and from there to
 * onSuccess, while an error ends in a toast and leaves the camera up for another try.
 */
import { type ComponentRef, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { IconButton } from '@/Components/IconButton';
import { Modal } from '@/Components/Modal';
import { useScreenInsets } from '@/Components/ScreenInsets';
import { Touchable } from '@/Components/Touchable';
import { usePress } from '@/Components/usePress';
import { CameraView } from '@/Platform/CameraView';
import { type Picture, toPicture } from '@/Platform/photos';
import { Colors, Texts } from '@/Theme/Themes';
import { getErrorMessage } from '@/Utilities/errors';
import { Toast } from '@/Utilities/Toast';
import { codes } from './CodeCamera';
import { NoCamera } from './NoCamera';
import { useCamera } from './useCamera';

type Props = {
  onSuccess: (picture: Picture) => void;
  onCancel: () => void;
  /**
   * Switches code reading on: without it both scanner props are undefined. It gets the bare text
   * of a code and may be called repeatedly for the same one.
   */
  onBarCodeRead?: (text: string) => void;
};

/**
 * The camera itself is given just the quality; the limits on width and height go to toPicture
 * along with it.
 */
const shape = { quality: 0.6, maxWidth: 1600, maxHeight: 1600 };

/** The camera over the whole screen, for one photo. Whoever shows it takes it away. */
export function CameraCaptureModal({ onSuccess, onCancel, onBarCodeRead }: Props) {
  const camera = useRef<ComponentRef<typeof CameraView>>(null);
  const { state, onMountError } = useCamera();
  const { top, bottom } = useScreenInsets();
  const { running, press } = usePress(async () => {
    try {
      // The ref is null while no CameraView is mounted. The call then gives undefined, and the
      // check below ends the press without a photo or a message.
      const photo = await camera.current?.takePictureAsync({ quality: shape.quality });
      // Awaited inside the try, so a failed conversion ends in the toast just like a failed
      // capture.
      if (photo) onSuccess(await toPicture(photo, shape));
    } catch (error) {
      Toast.fail(getErrorMessage(error));
    }
  });
  return (
    <Modal visible onClose={onCancel}>
      <View style={styles.screen}>
        {state === 'open' && (
          <CameraView
            ref={camera}
            facing="back"
            barcodeScannerSettings={onBarCodeRead && codes}
            onBarcodeScanned={onBarCodeRead && (({ data }) => onBarCodeRead(data))}
            onMountError={onMountError}
            style={StyleSheet.absoluteFill}
          />
        )}
        {(state === 'refused' || state === 'missing') && (
          <NoCamera state={state} instead="从产品页面上传图片" style={StyleSheet.absoluteFill} />
        )}
        <IconButton
          name="ios-close"
          size={36}
          color={Colors.snow}
          onPress={onCancel}
          style={[styles.close, { top: top + 10 }]}
        />
        {state === 'open' && (
          <Touchable
            onPress={press}
            disabled={running}
            style={[styles.shutter, { bottom: bottom + 30 }, running && styles.busy]}
          >
            <Text style={styles.text}>拍照</Text>
          </Touchable>
        )}
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', backgroundColor: Colors.content },
  close: { position: 'absolute', left: 10, width: 44, height: 44 },
  shutter: {
    position: 'absolute',
    width: 76,
    height: 76,
    borderRadius: 38,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.snow,
  },
  busy: { opacity: 0.5 },
  text: Texts.body,
});
