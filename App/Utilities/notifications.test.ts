/*
 * Checks which screen a tapped notification opens and that it is marked as read whether or not one
 * opens. Each row gives the fields of a notification and the full list of navigate calls expected,
 * so an empty list means that nothing opens.
 */
import { goNotificationDetail, type PushNotification } from './notifications';

const data = { id: '5' };

// A row is spread over the common ids 1 and 5, so it names only the fields that decide its case.
// The QualityControlTask with trackableId 9 opens record 9 and not 5.
test.each<[PushNotification, unknown[][]]>([
  [
    { routableType: 'BatchCloth', trackableDeleted: false },
    [['BatchClothDetail', { id: '5', deleted: false }]],
  ],
  [{ routableType: 'BatchCloth', trackableDeleted: true }, []],
  [{ routableType: 'Factory' }, [['FactoryDetail', { id: '5' }]]],
  [{ routableType: 'BaseShipment' }, [['OutStorageDetail', { data }]]],
  [{ routableType: 'Reception' }, [['IncomingStorageDetail', { data }]]],
  [
    { routableType: 'Reception', trackableStatus: 'delivering' },
    [['IncomingStorageShippedDetail', { data }]],
  ],
  [{ routableType: 'QualityControlTask' }, []],
  [
    { routableType: 'QualityControlTask', trackableId: '9' },
    [['IncomingStorageDetail', { data: { id: '9' } }]],
  ],
  [{ routableType: 'Customer', trackableType: 'Customer' }, []],
  [
    { routableType: 'Customer', trackableType: 'ReceivableItem', routableLabel: '锦绣' },
    [['ReceivableItems', { defaultFilterText: '锦绣', customer: data }]],
  ],
  [{ routableType: 'Order', key: 'order.create_audit' }, [['AuditingOrderDetail', { data }]]],
  [{ routableType: 'Order' }, [['OrderDetail', { data }]]],
  [{ routableType: 'Refund' }, []],
])('%j opens its record and is read', (notification, opened) => {
  const navigate = jest.fn();
  // The request fails in each case, which shows that opening the record doesn't wait for it. The
  // error ends in console.warn, silenced below.
  const markAsRead = jest.fn().mockRejectedValue(new Error('offline'));
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  goNotificationDetail({ notificationId: '1', routableId: '5', ...notification }, { navigate }, markAsRead);
  expect(navigate.mock.calls).toEqual(opened);
  // The id sent is that of the notification, not the 5 of the record.
  expect(markAsRead).toHaveBeenCalledWith({ variables: { input: { id: '1' } } });
});
