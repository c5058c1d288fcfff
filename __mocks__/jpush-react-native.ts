/**
 * Keeps the alias, the badge and a single listener in static fields, so a later listener replaces
 * the earlier one. `tap` hands that listener the notification as JSON text in `extras.payload`,
 * and does nothing while none is set.
 */
type Opened = { notificationEventType: 'notificationOpened'; extras: { payload: string } };

/** The push service as a phone knows it. Tests read whose notifications the phone takes, and tap one. */
export default class JPush {
  static alias?: string;
  static badge?: number;
  static #listener?: (event: Opened) => void;

  static addNotificationListener(listener: (event: Opened) => void) {
    JPush.#listener = listener;
  }
  static addConnectEventListener(listener: (event: { connectEnable: boolean }) => void) {
    // Until a listener is added, `connect` does nothing; afterwards each call reports success
    // before it returns.
    JPush.connect = () => listener({ connectEnable: true });
  }
  static connect() {}
  static init() {}
  static setAlias({ alias }: { alias: string }) {
    JPush.alias = alias;
  }
  static deleteAlias() {
    JPush.alias = undefined;
  }
  static setBadge({ badge }: { badge: number }) {
    JPush.badge = badge;
  }

  static tap(notification: object) {
    JPush.#listener?.({
      notificationEventType: 'notificationOpened',
      extras: { payload: JSON.stringify(notification) },
    });
  }
}
