/*
 * Maps the route names of the shipment screens to the screens themselves and to the parameters
 * each one takes. Screens are required inside functions, so a module is loaded when its function
 * is called and not when this table is read. The imports of screen files are types only and vanish
 * at build time, which keeps them from undoing that. Forms also carry the name of a mutation, such
 * as createShipment.
 */
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import type { Params } from '@/Store/navigation';
import { defineRoutes, form, type OneRecord, page, type Scope, wizard } from '@/Store/routes';
import type { InfoToChange } from './Detail/UpdateShipmentInfo';
import type { PriceToChange } from './Detail/UpdateShipmentItemPrice';
import type { OrderToShip } from './FromOrder/CreateOutStorageOrder';
import type { LineToShip } from './FromOrder/ShippedOrderLine';
import type { CustomerShipments } from './Lists/ShipmentCustomerCard';

/**
 * One definition serves two route names, so both lead to the same screen and take the same
 * parameters.
 */
const shipmentDetail = page<OneRecord>(() => require('./Detail/OutStorageDetail').OutStorageDetail);

/**
 * Shared by the two CreateShipment routes, with and without an order, so a change to the flow
 * reaches both.
 */
const newShipment = wizard(() => require('./Create/shipmentFlow'));

/** A view of shipments took the place of the list, and gives it back. */
type View = { prevRouteName?: string; prevParams?: Params };

/**
 * The keys are the names that navigation uses. Renaming one breaks callers that still navigate by
 * the old name.
 */
export default defineRoutes({
  OutStorages: page<
    Scope & {
      /**
       * Readonly, so a screen has to copy the list before changing it.
       */
      variantCategories?: readonly ProductVariantCategory[];
      defaultFilterText?: string;
      defaultActiveIndex?: number;
    }
  >(() => require('./Lists/ShipmentList').ShipmentList),
  ShipmentDyeVats: page<View>(() => require('./Lists/ShipmentDyeVats').ShipmentDyeVats),
  ShipmentCustomers: page<View>(() => require('./Lists/ShipmentCustomers').ShipmentCustomers),
  CustomerShipmentDetail: page<Scope & { data: CustomerShipments }>(
    () => require('./Detail/CustomerShipmentDetail').CustomerShipmentDetail,
  ),

  OutStorageDetail: shipmentDetail,
  AuditingShipmentDetail: page<OneRecord>(
    () => require('./Detail/AuditingShipmentDetail').AuditingShipmentDetail,
  ),
  /** Older notifications name it so. */
  LegacyOutStorageDetail: shipmentDetail,
  ShipShipment: form<{
    /**
     * Only the id is required. The company and number may be missing or null, so a shipment can be
     * opened here before either is known.
     */
    id: string;
    status?: string;
    logisticsCompany?: { id: string; name: string } | null;
    logisticsNumber?: string | null;
  }>('shipShipment', () => require('./Detail/ShipShipment').ShipShipment),
  UpdateShipmentInfo: form<InfoToChange>(
    'updateShipment',
    () => require('./Detail/UpdateShipmentInfo').UpdateShipmentInfo,
  ),
  UpdateShipmentItemPrice: form<PriceToChange>(
    'updateShipmentItem',
    () => require('./Detail/UpdateShipmentItemPrice').UpdateShipmentItemPrice,
  ),
  RefundPickedBatchClothDetail: page<{
    /**
     * Typed merely as objects, so the compiler vouches for none of their fields; the screen has to
     * narrow them itself.
     */
    batchCloths?: readonly object[];
    product?: object;
  }>(() => require('./Detail/AllocatedBatchClothYards').AllocatedBatchClothYards),

  ShipmentTypeChooser: page<{ variantCategory?: string; batchCategory?: string }>(
    () => require('./Create/ShipmentTypeChooser').ShipmentTypeChooser,
  ),
  CreateOutStorageOrder: form<OrderToShip>(
    'createShipmentFromOrder',
    () => require('./FromOrder/CreateOutStorageOrder').CreateOutStorageOrder,
  ),
  CreateOutStorageOrderProductEdit: page<LineToShip>(
    () => require('./FromOrder/ShippedOrderLine').ShippedOrderLine,
  ),
  CreateShipment: form('createShipment', newShipment),
  CreateShipmentWithoutOrder: form('createShipment', newShipment),
});
