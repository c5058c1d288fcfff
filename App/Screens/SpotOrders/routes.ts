/*
 * Maps the spot order routes to their screens and parameter types. The `require` calls sit inside
 * functions, so this table loads no screen by itself until the function of its route is called.
 */
import { scannerOptions } from '@/Scanning/Opening/scannerOptions';
import { defineRoutes, page, type Scope } from '@/Store/routes';

export default defineRoutes({
  SpotOrderShipments: page<Scope>(() => require('./SpotOrderShipmentList').SpotOrderShipmentList),
  SpotOrderShipmentDetail: page<{ shipmentId: string }>(
    () => require('./SpotOrderShipmentDetail').SpotOrderShipmentDetail,
  ),
  SpotOrderShipmentPickDetailYard: page<{ shipmentId: string; index?: number }>(
    () => require('./SpotOrderShipmentPickDetailYard').SpotOrderShipmentPickDetailYard,
  ),
  SpotOrderShipmentScanner: {
    getComponent: () => require('./SpotOrderShipmentScanner').SpotOrderShipmentScanner,
    options: scannerOptions,
  },
});
