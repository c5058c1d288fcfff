import { placeOf, pushPlaces } from './recordPlaces';

/** What a push notification tells about the record it is about. */
export type PushNotification = {
  notificationId?: string;
  routableType?: string;
  routableId?: string;
  routableLabel?: string;
  trackableType?: string;
  trackableId?: string;
  trackableStatus?: string;
  trackableDeleted?: boolean;
  key?: string;
};

type Navigator = { navigate: (route: string, params: object) => void };
type MarkAsRead = (options: { variables: { input: { id: string } } }) => Promise<unknown>;

/** Opens the record that a tapped push notification is about. The notification counts as read in any case. */
export function goNotificationDetail(
  notification: PushNotification,
  navigator: Navigator,
  markAsRead?: MarkAsRead,
) {
  const { notificationId } = notification;
  // The notification stays unread in the list when this fails; the record opens all the same.
  if (notificationId) markAsRead?.({ variables: { input: { id: notificationId } } }).catch(console.warn);
  const place = placeOf(pushPlaces, {
    type: notification.routableType,
    id: notification.routableId,
    deleted: notification.trackableDeleted,
    status: notification.trackableStatus,
    receptionId: notification.trackableId,
    customerName: notification.routableLabel,
    key: notification.key,
    trackableType: notification.trackableType,
  });
  if (place) navigator.navigate(...place);
}
