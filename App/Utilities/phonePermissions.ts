import { mayUseCamera } from '@/Platform/camera';
import { displayName } from '@/Platform/displayName';
import { isIos } from '@/Platform/platform';
import { openSettingsPage } from '@/Platform/settingsPage';
import { dialog } from './dialog';

/** Asks the user to allow something in the system's settings, and leads there. */
export function alertPermission(message: string) {
  dialog.alert({
    title: message,
    buttons: [
      { text: '取消', cancel: true },
      { text: '去设置', onPress: openSettingsPage },
    ],
  });
}

const leadToSettings = (title: string) =>
  dialog.alert({ title, buttons: [{ text: '确认', onPress: openSettingsPage }] });

export function explainPhotosRefusal() {
  if (isIos) leadToSettings(`请在iPhone的"设置-隐私相机"选项中，允许${displayName}访问你的照片和相机`);
  else dialog.alert({ title: `请在手机 「 系统设置 」中确认 ${displayName} APP 拥有访问照片和相机的权限` });
}

/**
 * Goes on when the camera may be used. Android's scan screens also read a code gun, and ask for the camera when its
 * picture opens.
 */
export function checkCameraPermission(goOn: () => void) {
  if (!isIos) return goOn();
  void mayUseCamera().then((may) => {
    if (may) goOn();
    else leadToSettings(`请在iPhone的"设置-隐私相机"选项中，允许${displayName}访问你的相机`);
  });
}
