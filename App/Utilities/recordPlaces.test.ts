/*
 * Looks up each mention in two maps, one for notifications and one for activities, since the same
 * record may open different screens or none.
 */
import { activityPlaces, type Mention, notificationPlaces, placeOf } from './recordPlaces';

const data = { id: '5' };

// A deleted BatchCloth opens only from an activity, where its place is marked as voided.
// FactoryPattern opens with patternId "7" instead of its own id "5".
test.each<[Mention, notification: unknown, activity: unknown]>([
  [{ type: 'Production' }, ['ProductionDetail', { data }], ['ProductionDetail', { data }]],
  [
    { type: 'Production', newProductions: true },
    ['NewProductionDetail', { data }],
    ['ProductionDetail', { data }],
  ],
  [{ type: 'Refund' }, ['RefundDetail', data], undefined],
  [{ type: 'TransferShipment' }, ['TransferShipmentDetail', { data }], undefined],
  [{ type: 'FactoryPattern', patternId: '7' }, undefined, ['PatternDetail', { patternId: '7' }]],
  [{ type: 'BatchCloth', deleted: true }, undefined, ['BatchClothDetail', { id: '5', deleted: true }]],
  [{ type: 'Order', deleted: true }, undefined, undefined],
  [
    { type: 'Order', key: 'order.create_audit' },
    ['AuditingOrderDetail', { data }],
    ['OrderDetail', { data }],
  ],
  [{ type: 'Order', id: null }, undefined, undefined],
  [{ type: 'Payable' }, undefined, undefined],
])('%j leads from a notification to %j, from an activity to %j', (about, notification, activity) => {
  // The row is spread last, so its `id: null` replaces the default "5" and nothing opens.
  expect(placeOf(notificationPlaces, { id: '5', ...about })).toEqual(notification);
  expect(placeOf(activityPlaces, { id: '5', ...about })).toEqual(activity);
});
