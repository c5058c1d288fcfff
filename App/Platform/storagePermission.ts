import { PermissionsAndroid, Platform } from 'react-native';

/** Since Android 11 an app writes to its own folders, and adds pictures, without asking, and is refused when it asks. */
const LAST_TO_ASK_FOR_STORAGE = 29;

export const storesUnasked = () =>
  Platform.OS === 'android' && Number(Platform.Version) > LAST_TO_ASK_FOR_STORAGE;

/** From Android 13 on the system's own photo picker asks for nothing. */
const LAST_TO_ASK_FOR_PHOTOS = 32;

/** Only asks: the photo library can be opened whatever the answer is. */
export function askToReadPhotos() {
  if (Platform.OS !== 'android' || Number(Platform.Version) > LAST_TO_ASK_FOR_PHOTOS) return;
  const title = '需要访问相册';
  PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.READ_EXTERNAL_STORAGE, {
    title,
    message: title,
    buttonPositive: '确认',
  }).catch(console.warn);
}
