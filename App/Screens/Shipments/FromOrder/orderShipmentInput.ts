/*
 * Turns the values of a filled-in form into the shape that the server's mutations take, once for
 * the shipment as a whole and once for a line. Both functions only map: choices are reduced to
 * their `value`, figures pass through the number helpers, and nothing is fetched or checked here.
 * The caller adds the owner and the list of lines, so one result serves both shipments of an order
 * and shipments of plans.
 */
import type { CreateShipmentFromOrderInput } from '@/Data/generated/graphql';
import { pictureUploads } from '@/Forms/fields/pictures';
import { labelsIn, valuesIn } from '@/Forms/recordOptions';
import { formatDate } from '@/Utilities/dates';
import {
  floatNumberToFixed,
  floatNumberToFixedInSubmit,
  getExchangeRate,
  wholeNumber,
} from '@/Utilities/numbers';
import type { ShippedLine } from './goodsToShip';
import type { OrderShipmentValues } from './orderShipmentForm';

/**
 * These two keys are left out because the mutations differ in them: an order is sent with its
 * `orderId`, while plans go with a `customerId` and items that name a production.
 */
type Input = Omit<CreateShipmentFromOrderInput, 'orderId' | 'items'>;
/**
 * Used below for its enum types alone, since a choice holds its value without them.
 */
type Item = CreateShipmentFromOrderInput['items'][number];

/** What is sent to make shipments of an order's lines or of plans. `currency` is that of the order. */
export const shipmentInput = (shipment: OrderShipmentValues, currency: string | null | undefined): Input => ({
  invoiceTitleId: shipment.invoiceTitleId?.value,
  logisticsImages: pictureUploads(shipment.images),
  noticeIds: valuesIn(shipment.noticer_ids),
  currencyUnit: (shipment.currencyUnit?.value ?? currency) as Input['currencyUnit'],
  exchangeRate: getExchangeRate(shipment.exchangeRate),
  contactId: shipment.organization_connector?.value ?? null,
  free: shipment.free,
  meterWeightRate: floatNumberToFixedInSubmit(shipment.meterWeightRate),
  addressId: shipment.receiver_address?.value ?? null,
  warehouseAttentions: labelsIn(shipment.warehouse_attention),
  orderedAt: formatDate(shipment.orderedAt) || null,
  warehouseId: shipment.warehouseId?.value,
  batchCategory: shipment.batchCategory?.value as Input['batchCategory'],
  note: shipment.note ?? '',
  logisticsCompanyId: shipment.logisticsCompanyId?.value,
  logisticsNumber: shipment.logisticsNumber,
  colorTag: (shipment.colorTag?.value ?? null) as Input['colorTag'],
});

/** What a request says of one line. `customAttrs` are the company's own fields of a line. */
export const itemInput = (line: ShippedLine, customAttrs: readonly { id: string }[]) => ({
  quantity: floatNumberToFixed(line.qty),
  price: floatNumberToFixedInSubmit(line.price),
  quantityUnit: line.unit?.value as Item['quantityUnit'],
  aliasName: line.aliasName,
  moreOrLess: floatNumberToFixed(line.moreOrLessWithMark?.value),
  moreOrLessMark: line.moreOrLessWithMark?.mark.value as Item['moreOrLessMark'],
  expectedBatchCount: wholeNumber(line.batch_count),
  customValues: customAttrs.map(({ id }) => ({
    customAttrId: id,
    value: (line as Record<string, any>)[id] ?? '',
  })),
});
