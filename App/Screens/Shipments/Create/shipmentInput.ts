/*
 * Turns the values and lines taken down for a new shipment into the input of the create mutation.
 * Choices are reduced to their values or labels, helpers bring dates, rates and pictures into the
 * form to send, and the items are built from the lines. What the draft doesn't hold, such as the
 * currencies and the offer, comes in through Around.
 */
import type { CreateShipmentInput, CurrencyUnit } from '@/Data/generated/graphql';
import { currencyToSend } from '@/Data/permits';
import { pictureUploads } from '@/Forms/fields/pictures';
import { labelsIn, valuesIn } from '@/Forms/recordOptions';
import { lineInput, ownValues } from '@/Forms/wizard/flowDraft';
import { formatDate } from '@/Utilities/dates';
import { floatNumberToFixedInSubmit, getExchangeRate, wholeNumber } from '@/Utilities/numbers';
import type { TakenShipment } from './shipmentValue';

type Input = CreateShipmentInput;

type Around = {
  currencies: Parameters<typeof currencyToSend>[0];
  /** The company's own fields of a line. */
  customAttrs: readonly { id: string }[];
  /**
   * Goes into the input as it is, and stays undefined for a shipment made without an offer.
   */
  offerId?: string;
};

/** What is sent to make a shipment. */
export function shipmentInput(taken: TakenShipment, around: Around): Input {
  const shipment = taken.values;
  // organization_id must be chosen by now, since reading its value throws without it; the other
  // choices may be missing. An empty date or order goes out as null. In the items taxInclusive
  // stands after the spread, so the setting of the shipment wins over one that a line brings.
  return {
    currencyUnit: currencyToSend(around.currencies, shipment.currencyUnit?.value) as CurrencyUnit,
    exchangeRate: getExchangeRate(shipment.exchangeRate),
    invoiceTitleId: shipment.invoiceTitleId?.value,
    customerId: shipment.organization_id!.value,
    contactId: shipment.organization_connector?.value,
    addressId: shipment.receiver_address?.value,
    orderedAt: formatDate(shipment.orderedAt) || null,
    dueAt: formatDate(shipment.delivery_date) || null,
    batchCategory: shipment.batch_category?.value as Input['batchCategory'],
    variantCategory: shipment.variantCategory?.value as Input['variantCategory'],
    offerId: around.offerId,
    orderId: shipment.order_index?.value ?? null,
    warehouseId: shipment.warehouse_id?.value,
    // The list may name somebody twice.
    noticeIds: [...new Set(valuesIn(shipment.noticer_ids))],
    warehouseAttentions: labelsIn(shipment.warehouse_attention),
    sellerIds: valuesIn(shipment.seller),
    note: shipment.note,
    meterWeightRate: floatNumberToFixedInSubmit(shipment.meterWeightRate),
    logisticsCompanyId: shipment.logisticsCompanyId?.value,
    logisticsNumber: shipment.logisticsNumber,
    logisticsImages: pictureUploads(shipment.logisticsImages),
    colorTag: shipment.colorTag?.value as Input['colorTag'],
    autoShip: shipment.autoShip?.value,
    free: shipment.free,
    autoAlloc: shipment.autoAlloc,
    autoEven: shipment.autoEven,
    accountId: shipment.account?.value,
    receiveVouchers: pictureUploads(shipment.receiveVouchers),
    optionalValues: ownValues(taken),
    items: taken.lines.map((line) => ({
      ...lineInput(line, around.customAttrs),
      taxInclusive: !!shipment.taxInclusive,
      expectedBatchCount: wholeNumber(line.batch_count),
    })),
  };
}
