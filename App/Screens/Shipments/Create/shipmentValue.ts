import type { PictureEntry } from '@/Components/Pictures/usePictures';
import type { Choice } from '@/Forms/defineForm';
import { type Contact, type Customer, type CustomerValues, reachOf } from '@/Forms/fields/customerFields';
import { flowDraft, type Taken } from '@/Forms/wizard/flowDraft';

/**
 * The base information of a shipment that is being made, as `orderValue` of its draft holds it. Who opens the wizard for
 * a customer writes it there first.
 */
export type ShipmentValue = CustomerValues & {
  /** Finished or raw cloth. */
  variantCategory?: Choice | null;
  /** Goods or samples. */
  batch_category?: Choice | null;
  warehouse_id?: Choice | null;
  taxInclusive?: boolean | null;
  order_index?: Choice | null;
  seller?: readonly Choice[] | null;
  noticer_ids?: readonly Choice[] | null;
  colorTag?: { value: string | null; label: string } | null;
  warehouse_attention?: readonly Choice[] | null;
  note?: string | null;
  meterWeightRate?: string | null;

  free?: boolean | null;
  /** Samples may leave at once. */
  autoShip?: { value: boolean; label: string } | null;
  autoAlloc?: boolean | null;
  autoEven?: boolean | null;
  account?: Choice | null;
  receiveVouchers?: readonly PictureEntry[] | null;

  currencyUnit?: Choice | null;
  exchangeRate?: string | null;

  logisticsCompanyId?: Choice | null;
  logisticsNumber?: string | null;
  logisticsImages?: readonly PictureEntry[] | null;
  invoiceTitleId?: Choice | null;

  orderedAt?: Date | null;
  delivery_date?: Date | null;
};

/** What in a shipment hangs on its customer. */
export const valuesOfCustomer = (customer?: Customer | null, contact?: Contact) => ({
  ...reachOf(customer, contact),
  taxInclusive: !!customer?.taxInclusive,
});

export type TakenShipment = Taken<ShipmentValue>;

/** What was taken down of a new shipment. */
export const shipmentDraft = flowDraft<ShipmentValue>('shipmentFormDraft');
