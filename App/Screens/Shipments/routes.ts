import { defineRoutes, page } from '@/Store/routes';

const newShipment = {
  steps: {
    index: page(() => require('./Create/CreateShipmentBaseForm').CreateShipmentBaseForm),
    dynamic: page(() => require('./Create/CreateShipmentDynamicFields').CreateShipmentDynamicFields),
    product: page(() => require('@/Forms/productLine/ProductItemFormScreen').ProductItemFormScreen),
    result: page(() => require('./Create/CreateShipmentPreview').CreateShipmentPreview),
  },
};

export default defineRoutes({
  ShipmentTypeChooser: page(() => require('./Create/ShipmentTypeChooser').ShipmentTypeChooser),
  CreateShipment: newShipment,
  CreateShipmentWithoutOrder: newShipment,
});
