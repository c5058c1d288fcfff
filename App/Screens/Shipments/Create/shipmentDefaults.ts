import { fetchCurrentStaffSimple } from '@/Data/currentStaffQueries';
import { currencyUnits, fetchShipmentBatchCategory } from '@/Data/enumQueries';
import { isOn, settingValue } from '@/Data/permits';
import { fetchShipmentNoticersSetting } from '@/Data/settingQueries';
import type { Data } from '@/Data/withData';
import type { Choice, Defaults } from '@/Forms/defineForm';
import { noticersOf, warehouseOption } from '@/Forms/fields/warehouseOptions';
import { enumOptions, namedOption } from '@/Forms/recordOptions';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import type { ShipmentValue } from './shipmentValue';

// What a new shipment starts with.

/** What tells it, for the form to ask for. */
export const startGpl = [
  fetchCurrentStaffSimple,
  fetchWarehouses,
  fetchShipmentNoticersSetting,
  fetchShipmentBatchCategory,
  currencyUnits,
] as const;

type Known = Data<typeof startGpl> & {
  mainCurrency?: string | null;
  /** The one that this phone's user has chosen for all shipments. */
  ownWarehouse: Choice | null;
};

type Named = Parameters<typeof namedOption>[0];

/** Whom a shipment from that warehouse is told to. */
export const noticersFrom = (setting: Known['shipmentNoticersSetting'], warehouse?: Choice | null) =>
  noticersOf(isOn(setting) ? settingValue<Named[]>(setting, []) : [], warehouse);

/** This phone's, else the company's first one. */
function startWarehouse({ warehouses: { warehouses }, ownWarehouse }: Known): Choice | undefined {
  const start = warehouses?.find(({ id }) => id === ownWarehouse?.value) ?? warehouses?.[0];
  return start && warehouseOption(start);
}

export const shipmentDefaults: Defaults<ShipmentValue, Known> = {
  currencyUnit: ({ currencyUnits, mainCurrency }) =>
    enumOptions(currencyUnits)?.find(({ value }) => value === mainCurrency),
  seller: ({ currentStaffSimple: { viewer } }) => viewer && [namedOption(viewer)],
  batch_category: ({ shipmentBatchCategory }) => enumOptions(shipmentBatchCategory)?.[0],
  warehouse_id: startWarehouse,
  noticer_ids: (known, form) =>
    startWarehouse(known) &&
    !known.shipmentNoticersSetting.loading &&
    noticersFrom(known.shipmentNoticersSetting, form.getFieldValue('warehouse_id')),
};
