/*
 * Asks for the permission before the position, so a refusal rejects with `PermissionRefused`,
 * while a failure to find the position passes through as it came.
 */
import { getCurrentPositionAsync, requestForegroundPermissionsAsync } from 'expo-location';
import { PermissionRefused } from './PermissionRefused';

export async function locate(): Promise<[longitude: number, latitude: number]> {
  const { granted } = await requestForegroundPermissionsAsync();
  if (!granted) throw new PermissionRefused('未获得定位权限');
  const { coords } = await getCurrentPositionAsync();
  return [coords.longitude, coords.latitude];
}
