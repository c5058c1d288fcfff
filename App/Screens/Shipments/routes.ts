import { defineRoutes, page } from '@/Store/routes';

const shipmentDetail = page(() => require('./Detail/OutStorageDetail').OutStorageDetail);

const newShipment = {
  steps: {
    index: page(() => require('./Create/CreateShipmentBaseForm').CreateShipmentBaseForm),
    dynamic: page(() => require('./Create/CreateShipmentDynamicFields').CreateShipmentDynamicFields),
    product: page(() => require('@/Forms/productLine/ProductItemFormScreen').ProductItemFormScreen),
    result: page(() => require('./Create/CreateShipmentPreview').CreateShipmentPreview),
  },
};

export default defineRoutes({
  OutStorages: page(() => require('./Lists/ShipmentList').ShipmentList),
  ShipmentDyeVats: page(() => require('./Lists/ShipmentDyeVats').ShipmentDyeVats),
  ShipmentCustomers: page(() => require('./Lists/ShipmentCustomers').ShipmentCustomers),
  CustomerShipmentDetail: page(() => require('./Detail/CustomerShipmentDetail').CustomerShipmentDetail),

  OutStorageDetail: shipmentDetail,
  AuditingShipmentDetail: page(() => require('./Detail/AuditingShipmentDetail').AuditingShipmentDetail),
  /** Older notifications name it so. */
  LegacyOutStorageDetail: shipmentDetail,
  ShipShipment: page(() => require('./Detail/ShipShipment').ShipShipment),
  UpdateShipmentInfo: page(() => require('./Detail/UpdateShipmentInfo').UpdateShipmentInfo),
  UpdateShipmentItemPrice: page(() => require('./Detail/UpdateShipmentItemPrice').UpdateShipmentItemPrice),
  RefundPickedBatchClothDetail: page(
    () => require('./Detail/AllocatedBatchClothYards').AllocatedBatchClothYards,
  ),

  ShipmentTypeChooser: page(() => require('./Create/ShipmentTypeChooser').ShipmentTypeChooser),
  CreateOutStorageOrder: page(() => require('./FromOrder/CreateOutStorageOrder').CreateOutStorageOrder),
  CreateOutStorageOrderProductEdit: page(() => require('./FromOrder/ShippedOrderLine').ShippedOrderLine),
  CreateShipment: newShipment,
  CreateShipmentWithoutOrder: newShipment,
});
