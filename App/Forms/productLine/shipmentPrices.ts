import { isForbidden } from '@/Data/permits';
import { orderItemPermission, shipmentItemPermission } from '@/Data/settingQueries';
import type { Data } from '@/Data/withData';

export const shipmentPricePermits = [orderItemPermission, shipmentItemPermission] as const;

/** Whether the prices of a new shipment are none of the viewer's. Who may correct them later names them from the start. */
export const hidesShipmentPrices = (data: Data<typeof shipmentPricePermits>) =>
  isForbidden(data.orderItemPermission, 'view_price') &&
  isForbidden(data.shipmentItemPermission, 'update_price');
