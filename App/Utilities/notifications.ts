import { receptionRoute } from './routes';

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

function destination(notification: PushNotification): [route: string, params: object] | undefined {
  const { routableId: id, trackableId } = notification;
  const data = { id };
  switch (notification.routableType) {
    case 'BatchCloth':
      return ['BatchClothDetail', { id, deleted: notification.trackableDeleted }];
    case 'RawClothsStock':
      return ['RawClothInFactory', { data }];
    case 'Factory':
      return ['FactoryDetail', { id }];
    case 'RawClothsReception':
      return ['RawClothReceptionPurchaseDetail', { data }];
    case 'RawClothsShipment':
      return ['RawClothShipmentDetail', { data }];
    case 'Production':
      return ['ProductionDetail', { data }];
    case 'BaseShipment':
    case 'Shipment':
      return ['OutStorageDetail', { data }];
    case 'Reception':
      return [receptionRoute(notification.trackableStatus), { data }];
    case 'QualityControlTask':
      return trackableId ? ['IncomingStorageDetail', { data: { id: trackableId } }] : undefined;
    case 'Customer':
      if (notification.trackableType !== 'ReceivableItem') return undefined;
      return ['ReceivableItems', { defaultFilterText: notification.routableLabel, customer: { id } }];
    case 'Order':
      return [notification.key === 'order.create_audit' ? 'AuditingOrderDetail' : 'OrderDetail', { data }];
    default:
      return undefined;
  }
}

/** Opens the record that a tapped push notification is about. The notification counts as read in any case. */
export function goNotificationDetail(
  notification: PushNotification,
  navigator: Navigator,
  markAsRead?: MarkAsRead,
) {
  const { notificationId, trackableDeleted } = notification;
  // It stays unread in the list when this fails; the record opens all the same.
  if (notificationId) markAsRead?.({ variables: { input: { id: notificationId } } }).catch(console.warn);
  const target = trackableDeleted ? undefined : destination(notification);
  if (target) navigator.navigate(...target);
}
