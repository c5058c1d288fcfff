import { launchCameraAsync, requestCameraPermissionsAsync } from 'expo-image-picker';
import { PermissionRefused } from './PermissionRefused';
import { type Photo, photosOf } from './photos';

/** Asks the user the first time only. */
export async function mayUseCamera(): Promise<boolean> {
  return (await requestCameraPermissionsAsync()).granted;
}

/** Opens the camera for one photo; gives none when the user leaves it. */
export async function takePhoto(): Promise<Photo | undefined> {
  if (!(await mayUseCamera())) throw new PermissionRefused('未获得相机权限');
  return photosOf(await launchCameraAsync({ mediaTypes: 'images' }))[0];
}
