// The package's own entry registers for push messages of another service.
import { setBadgeCountAsync } from 'expo-notifications/build/setBadgeCountAsync';
import { push } from './push';

/** The number on the app's icon. Not every Android launcher shows one. */
export function setApplicationIconBadgeNumber(count: number) {
  push.setBadge(count);
  setBadgeCountAsync(count).catch(console.warn);
}
