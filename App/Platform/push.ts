import {
  clearLastNotificationResponse,
  getLastNotificationResponse,
} from 'expo-notifications/build/NotificationsEmitter';
import JPush from 'jpush-react-native';
import { PermissionsAndroid, Platform } from 'react-native';
import { PUSH_KEY } from './settings';

/** The service answers each call with this number. Nobody waits for the answers. */
const sequence = 1;

/** An iPhone tells of the tap that starts the app before the push service is there. */
function tapThatStartedTheApp(): string | undefined {
  if (Platform.OS !== 'ios') return undefined;
  const trigger = getLastNotificationResponse()?.notification.request.trigger as
    | { payload?: { aps?: { payload?: string } } }
    | undefined;
  clearLastNotificationResponse();
  return trigger?.payload?.aps?.payload;
}

/** Push notifications through a service of its own: most phones of the staff come without Google's. */
export const push = {
  /**
   * Registers the phone. A tap tells the payload; one that started the app is told right away. What is asked of the
   * service without a connection is lost, so it tells of each new one.
   */
  start(tapped: (payload: string) => void, connected: () => void) {
    if (!PUSH_KEY) return;
    JPush.addConnectEventListener(({ connectEnable }) => connectEnable && connected());
    JPush.addNotificationListener(({ notificationEventType, extras }) => {
      const payload = (extras as { payload?: string } | undefined)?.payload;
      if (notificationEventType === 'notificationOpened' && payload) tapped(payload);
    });
    const first = tapThatStartedTheApp();
    if (first) tapped(first);
    JPush.init({ appKey: PUSH_KEY, channel: 'app', production: !__DEV__ });
  },

  /** From now on the phone gets what is sent to this name, and only that. */
  setAlias(alias: string) {
    if (PUSH_KEY) JPush.setAlias({ sequence, alias });
  },

  /** Lets the phone show notifications. An iPhone's user is asked at the start. */
  askToNotify() {
    if (PUSH_KEY && Platform.OS === 'android' && Platform.Version >= 33) {
      PermissionsAndroid.request('android.permission.POST_NOTIFICATIONS').catch(console.warn);
    }
  },

  deleteAlias() {
    if (PUSH_KEY) JPush.deleteAlias({ sequence });
  },

  /** The service counts on from here when it sends the next notification. */
  setBadge(badge: number) {
    if (PUSH_KEY) JPush.setBadge({ badge, appBadge: badge });
  },
};
