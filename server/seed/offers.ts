/*
 * Makes offers for up to 36 customers, one a day going back from today, and sends the samples for
 * those past the first eight. `seedOffers` creates an offer in the name of the customer's first
 * connector and hands it to `send`, which ships it later the same day. Customers need a contact,
 * an address and a connector beforehand, and the rolls must be in stock.
 */
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { addressText } from '../rules/shared.ts';
import { freeRolls } from './batchCloths.ts';
import { add, boss, by, day, dice } from './dice.ts';
import { warehouseNamed } from './warehouse.ts';

/** Swatches that customers ask for, with the prices that they are offered; most were sent. */
export function seedOffers(company: Company) {
  const chance = dice(127);
  for (const name of ['用途', '手感要求']) {
    add(company, 'CustomAttr', { name, attachableType: 'Offer', placeholder: `请填写${name}` });
  }
  // The name `event` is the one under which every third offer fills in its value below.
  const event = { name: 'event', label: '展会', type: 'input_field', attachableType: 'Offer' };
  add(company, 'OptionalColumn', event);
  const variants = company
    .all('ProductVariant')
    .filter(({ productId, variantCategory }) => productId && variantCategory === 'finished');
  // The index is both the age in days and the stage: 0 to 7 are just offered, 8 to 15 are sent,
  // and from 16 on the samples have been received and an order may follow.
  for (const [index, customer] of chance.some(company.all('Customer'), 36).entries()) {
    const [contact] = company.records.leadingTo('Contact', 'contactableId', customer.id);
    const [address] = company.records.leadingTo('Address', 'addressableId', customer.id);
    const free = chance.chance(0.7);
    // Customers with "import and export" in their name are quoted in dollars.
    const abroad = customer.name.includes('进出口');
    const seller = company.need('Employee', customer.connectorIds[0]);
    const { offer } = by(
      company,
      seller,
      day(-index, '16:15:00'),
    )('createOffer', {
      customerId: customer.id,
      free,
      freight: 12,
      freightPayMethod: chance.one(['prepaid', 'collect']),
      currencyUnit: abroad ? 'usd' : 'rmb',
      exchangeRate: abroad ? 7.12 : 1,
      receiverName: contact.name,
      receiverMobile: contact.mobile,
      addressText: addressText(address),
      optionalValues: index % 3 ? [] : [{ name: 'event', value: '上海面辅料展' }],
      items: chance.some(variants, chance.between(1, 5)).map((variant) => {
        // Cost is 65 percent of the bulk price, converted and rounded to a tenth. A cost of 13
        // gives 20 in rmb or 2.8 in usd. The price for small amounts is a fifth higher, 24 or 3.4.
        const price = Math.round((variant.skuCost / 0.65 / (abroad ? 7.12 : 1)) * 10) / 10;
        return {
          productVariantId: variant.id,
          price: Math.round(price * 12) / 10,
          bulkPrice: price,
          taxRate: 13,
          quantity: chance.between(1, 3),
          lowestQuantity: 100,
        };
      }),
    });
    if (index < 8) continue;
    send(company, offer, { contactId: contact.id, addressId: address.id, free }, index);
    const order = company.records.leadingTo('Order', 'customerId', customer.id).at(-1);
    // The customer's latest order is taken as the result of the offer.
    if (order && index >= 16) company.records.put({ ...order, offerId: offer.id });
  }
}

/** Cuts the samples of an offer off rolls in stock, and sends them. */
function send(company: Company, offer: Row, receiver: object, daysAgo: number) {
  // `later` counts forward from the day of the offer: 16 days ago and 3 later is day -13.
  const at = (time: string, later = 0) => by(company, boss(company), day(later - daysAgo, time));
  // Finds one roll per line of the offer. Lines without a fitting roll drop out, and if none is
  // left nothing is shipped.
  const lines = company
    .list(offer, 'items')
    .flatMap((line) => freeRolls(company, line.productVariantId).find(isLong) ?? []);
  if (!lines.length) return;
  const { shipment } = at('17:05:00')('createShipment', {
    ...receiver,
    offerId: offer.id,
    customerId: offer.customerId,
    currencyUnit: offer.currencyUnit,
    exchangeRate: offer.exchangeRate,
    warehouseId: warehouseNamed(company, '样品仓').id,
    batchCategory: 'samples',
    initStatus: 'picking',
    items: lines.map(({ productVariantId }) => {
      const { quantity, price } = company
        .list(offer, 'items')
        .find((line) => line.productVariantId === productVariantId)!;
      return { productVariantId, quantity, price };
    }),
  });
  // Items and rolls are matched by position, so the items must come back in the order in which
  // they were sent above.
  for (const [index, line] of company.list(shipment, 'items').entries()) {
    // `divide` is the quantity offered, 1 to 3, which is cut off the roll.
    const cut = { shipmentItemId: line.id, ids: [lines[index]!.id], divide: line.quantity, sample: true };
    at('17:20:00')('batchDivideAndPickingBatchCloth', cut);
  }
  at('17:45:00')('shipShipment', { id: shipment.id });
  // Received three days after sending; with at least 16 days gone, that day lies in the past.
  if (daysAgo >= 16) at('10:00:00', 3)('updateShipmentStatus', { id: shipment.id, action: 'receive' });
}

/**
 * Long enough for the 1 to 3 that an offer asks for, and not itself a piece with a parent roll.
 */
const isLong = ({ unifieldLabelValue, parentId }: Row) => unifieldLabelValue > 10 && !parentId;
