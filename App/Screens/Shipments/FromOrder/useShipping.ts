/*
 * Sends a filled-in shipment form through one of two mutations, one for the lines of an order and
 * one for plans. The returned function first settles the logistics company and the invoice title,
 * then waits for the line attributes, and only then builds the input and sends it. Both ways share
 * the shipment's values and differ in the owner and in the ids that their items carry.
 */
import { useData } from '@/Data/withData';
import { type CustomField, getOptionalValues } from '@/Forms/customFields/values';
import { useNewChoices } from '@/Forms/fields/newChoices';
import type { Form } from '@/Forms/form';
import { nothingReturned } from '@/Forms/records/madeOrNot';
import { numberText } from '@/Utilities/numbers';
import { batchCreateShipments2, createShipmentFromOrder } from '../newShipmentQueries';
import { useLineAttributes } from '../useLineAttributes';
import type { Goods, ShippedLine } from './goodsToShip';
import type { OrderShipmentValues, ShippedOrder } from './orderShipmentForm';
import { itemInput, shipmentInput } from './orderShipmentInput';

type Shipping = {
  form: Form<OrderShipmentValues>;
  lines: readonly { goods: Goods; line: ShippedLine }[];
  /** Who isn't shown prices has entered none: the agreed one holds. */
  priceOf: (goods: Goods) => Goods['price'];
  /** For finished plans it may be unknown. */
  order: ShippedOrder | null | undefined;
  isFromPlans: boolean;
  shipmentType?: string;
  /** The company's own fields, where they are shown. */
  columns?: readonly CustomField[];
};

/** Sends what makes shipments of an order's lines, or of finished plans, and first makes what was only typed for them. */
export function useShipping({ form, lines, priceOf, order, isFromPlans, shipmentType, columns }: Shipping) {
  const server = useData([createShipmentFromOrder, batchCreateShipments2], {});
  const attributes = useLineAttributes(shipmentType);
  const { resolveLogistics, resolveInvoiceTitle } = useNewChoices();

  return async (shipment: OrderShipmentValues) => {
    // Both must be settled before sending, because their ids go into the input. If either throws,
    // no shipment is requested.
    const logisticsCompanyId = await resolveLogistics(shipment, form.setFieldsValue);
    const invoiceTitleId = await resolveInvoiceTitle(shipment, form.setFieldsValue);
    const customAttrs = await attributes();
    // The two ids stand after the spread so that they replace those which `shipmentInput` read
    // from the form's values.
    const shared = {
      ...shipmentInput(shipment, order?.currencyUnitLabel?.name),
      logisticsCompanyId,
      invoiceTitleId,
      optionalValues: columns ? getOptionalValues(columns, shipment as Record<string, unknown>) : null,
    };

    // The line is spread last, so its own price wins: agreed 12, entered 11, sends 11. The agreed
    // price holds only where the line has no `price` key at all.
    const inputOf = (goods: Goods, line: ShippedLine) =>
      itemInput({ price: numberText(priceOf(goods)), ...line }, customAttrs);
    if (!isFromPlans) {
      const items = lines.map(({ goods, line }) => ({
        ...inputOf(goods, line),
        orderItemId: goods.id,
      }));
      const input = { ...shared, orderId: order!.id, items };
      const answer = await server.createShipmentFromOrder({ variables: { input } });
      // A `notice` doesn't throw. It is returned under `error`, so the caller has to look into the
      // answer.
      return { createShipmentFromOrder: { error: answer.createShipmentFromOrder.notice } };
    }
    const items = lines.map(({ goods, line }) => ({
      ...inputOf(goods, line),
      productionId: goods.id,
      productVariantId: goods.productVariant.id,
    }));
    const input = { ...shared, customerId: shipment.organization_id?.value, items };
    const answer = await server.batchCreateShipments2({ variables: { input } });
    // An answer without a single shipment counts as a failure and falls through to the throw.
    if (answer.batchCreateShipments2.shipments.length) return answer;
    throw nothingReturned('出仓单');
  };
}
