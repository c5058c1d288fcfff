import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  PickingStorage: page(() => require('./PickingStorage').PickingStorage),
  BatchPickingStorageForShipment: page(
    () => require('./BatchPickingStorageForShipment').BatchPickingStorageForShipment,
  ),
});
