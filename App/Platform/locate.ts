import { Location } from 'expo-location/next';
import { PermissionRefused } from './PermissionRefused';

/** In seconds. Deep in a warehouse the phone may find no new position in time. */
const FRESH = 60;

/** Where the phone is. The package's older functions need Google's services, which most phones of the staff lack. */
export async function locate(): Promise<[longitude: number, latitude: number]> {
  const { granted } = await Location.requestForegroundPermissions();
  if (!granted) throw new PermissionRefused('未获得定位权限');
  const position = await Location.getPosition({ maxCachedAge: FRESH, timeout: 3 });
  // Without a new position comes the last one, however old it is.
  if (!position || Date.now() - position.timestamp > 1000 * FRESH)
    throw new Error('定位失败，请检查定位服务');
  return [position.coordinates.longitude, position.coordinates.latitude];
}
