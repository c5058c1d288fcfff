import {
  getCurrentPositionAsync,
  getLastKnownPositionAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import { PermissionRefused } from './PermissionRefused';

const PATIENCE = 3000;

async function locate(): Promise<[longitude: number, latitude: number]> {
  const { granted } = await requestForegroundPermissionsAsync();
  if (!granted) throw new PermissionRefused('未获得定位权限');
  // Deep in a warehouse the phone may find no new position in time.
  const { coords } =
    (await getLastKnownPositionAsync({ maxAge: 60_000 })) ?? (await getCurrentPositionAsync());
  return [coords.longitude, coords.latitude];
}

/** Where the phone is. Fails when that isn't known within three seconds. */
export function getLongitudeAndLatitude(): Promise<[longitude: number, latitude: number]> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('定位请求超时')), PATIENCE);
    locate()
      .then(resolve, reject)
      .finally(() => clearTimeout(timer));
  });
}
