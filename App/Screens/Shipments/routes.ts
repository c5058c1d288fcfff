import type { Params } from '@/Store/navigation';
import { defineRoutes, type OneRecord, page, record, type Scope, wizard } from '@/Store/routes';
import type { InfoToChange } from './Detail/UpdateShipmentInfo';
import type { PriceToChange } from './Detail/UpdateShipmentItemPrice';
import type { OrderToShip } from './FromOrder/CreateOutStorageOrder';
import type { LineToShip } from './FromOrder/ShippedOrderLine';
import type { CustomerShipments } from './Lists/ShipmentCustomerCard';

const shipmentDetail = record<OneRecord>(
  'updateShipment',
  () => require('./Detail/OutStorageDetail').OutStorageDetail,
);

const newShipment = wizard(() => require('./Create/shipmentFlow'));

/** A view of shipments took the place of the list, and gives it back. */
type View = { prevRouteName?: string; prevParams?: Params };

export default defineRoutes({
  OutStorages: page<
    Scope & { variantCategories?: readonly string[]; defaultFilterText?: string; defaultActiveIndex?: number }
  >(() => require('./Lists/ShipmentList').ShipmentList),
  ShipmentDyeVats: page<View>(() => require('./Lists/ShipmentDyeVats').ShipmentDyeVats),
  ShipmentCustomers: page<View>(() => require('./Lists/ShipmentCustomers').ShipmentCustomers),
  CustomerShipmentDetail: record<Scope & { data: CustomerShipments }>(
    'updateShipment',
    () => require('./Detail/CustomerShipmentDetail').CustomerShipmentDetail,
  ),

  OutStorageDetail: shipmentDetail,
  AuditingShipmentDetail: record<OneRecord>(
    'updateShipment',
    () => require('./Detail/AuditingShipmentDetail').AuditingShipmentDetail,
  ),
  /** Older notifications name it so. */
  LegacyOutStorageDetail: shipmentDetail,
  ShipShipment: page<{
    id: string;
    status?: string;
    logisticsCompany?: { id: string; name: string } | null;
    logisticsNumber?: string | null;
  }>(() => require('./Detail/ShipShipment').ShipShipment),
  UpdateShipmentInfo: page<InfoToChange>(() => require('./Detail/UpdateShipmentInfo').UpdateShipmentInfo),
  UpdateShipmentItemPrice: page<PriceToChange>(
    () => require('./Detail/UpdateShipmentItemPrice').UpdateShipmentItemPrice,
  ),
  RefundPickedBatchClothDetail: page<{
    batchCloths?: readonly object[];
    product?: object;
  }>(() => require('./Detail/AllocatedBatchClothYards').AllocatedBatchClothYards),

  ShipmentTypeChooser: page<{ variantCategory?: string; batchCategory?: string }>(
    () => require('./Create/ShipmentTypeChooser').ShipmentTypeChooser,
  ),
  CreateOutStorageOrder: page<OrderToShip>(
    () => require('./FromOrder/CreateOutStorageOrder').CreateOutStorageOrder,
  ),
  CreateOutStorageOrderProductEdit: page<LineToShip>(
    () => require('./FromOrder/ShippedOrderLine').ShippedOrderLine,
  ),
  CreateShipment: newShipment,
  CreateShipmentWithoutOrder: newShipment,
});
