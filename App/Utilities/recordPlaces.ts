import { receptionRoute } from './routes';

/** What an activity, a notification or a push message tells of the record that it is about. */
export type Mention = {
  /** The kind of the record, such as "Order". */
  type?: string | null;
  id?: string | null;
  deleted?: boolean | null;
  status?: string | null;
  /** The reception that a quality control belongs to. */
  receptionId?: string | null;
  /** The pattern that a factory's own version of it belongs to. */
  patternId?: string | null;
  customerName?: string | null;
  /** What happened, such as "order.create_audit", and to which kind of record. */
  key?: string | null;
  trackableType?: string | null;
  /** Whether the reader works with production plans of the newer kind. */
  newProductions?: boolean;
};

type Place = {
  route: string | ((about: Mention) => string | false);
  /** What the route is opened with: `{ data: { id } }` unless told otherwise. */
  params?: (id: string, about: Mention) => object;
  /** Where the id of the record to open lies, if not in `id`. */
  id?: 'receptionId' | 'patternId';
  /** Can be looked at even after it was voided. */
  voided?: true;
};

export type Places = Partial<Record<string, Place>>;

const inData = (id: string) => ({ data: { id } });
const byId = (id: string) => ({ id });

const records: Places = {
  BatchCloth: { route: 'BatchClothDetail', params: (id, { deleted }) => ({ id, deleted }) },
  BaseShipment: { route: 'OutStorageDetail' },
  Shipment: { route: 'OutStorageDetail' },
  Production: { route: 'ProductionDetail' },
  Reception: { route: ({ status }) => receptionRoute(status) },
  QualityControlTask: { route: 'IncomingStorageDetail', id: 'receptionId' },
  Order: { route: 'OrderDetail' },
};

const pattern: Place = { route: 'PatternDetail', params: (patternId) => ({ patternId }) };

export const activityPlaces: Places = {
  ...records,
  BatchCloth: { ...records.BatchCloth!, voided: true },
  Pattern: pattern,
  FactoryPattern: { ...pattern, id: 'patternId' },
};

export const pushPlaces: Places = {
  ...records,
  RawClothsStock: { route: 'RawClothInFactory' },
  Factory: { route: 'FactoryDetail', params: byId },
  RawClothsReception: { route: 'RawClothReceptionPurchaseDetail' },
  RawClothsShipment: { route: 'RawClothShipmentDetail' },
  Customer: {
    route: ({ trackableType }) => trackableType === 'ReceivableItem' && 'ReceivableItems',
    params: (id, { customerName }) => ({ defaultFilterText: customerName, customer: { id } }),
  },
  Order: { route: ({ key }) => (key === 'order.create_audit' ? 'AuditingOrderDetail' : 'OrderDetail') },
};

export const notificationPlaces: Places = {
  ...pushPlaces,
  Production: {
    route: ({ newProductions }) => (newProductions ? 'NewProductionDetail' : 'ProductionDetail'),
  },
  TransferShipment: { route: 'TransferShipmentDetail' },
  Refund: { route: 'RefundDetail', params: byId },
  Preorder: { route: 'PreorderDetail', params: byId },
};

/** The screen that shows a record which is mentioned somewhere, and what it is opened with; none for many kinds. */
export function placeOf(places: Places, about: Mention): [route: string, params: object] | undefined {
  const place = places[about.type ?? ''];
  const id = about[place?.id ?? 'id'];
  if (!place || !id || (about.deleted && !place.voided)) return undefined;
  const { params = inData } = place;
  const route = typeof place.route === 'string' ? place.route : place.route(about);
  return route ? [route, params(id, about)] : undefined;
}
