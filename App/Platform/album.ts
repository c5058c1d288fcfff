import { Asset, requestPermissionsAsync } from 'expo-media-library';
import { PermissionRefused } from './PermissionRefused';
import { storesUnasked } from './storagePermission';

/** Where the user finds a saved picture. */
export const albumName = '相册';

/** Adds a picture file to the phone's photos. The name counts only where pictures are downloaded. */
export async function saveToAlbum(uri: string, _name: string): Promise<void> {
  const onlyToAdd = true;
  if (!storesUnasked() && !(await requestPermissionsAsync(onlyToAdd)).granted)
    throw new PermissionRefused('未获得相册权限');
  await Asset.create(uri);
}
