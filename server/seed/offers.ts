import type { Company } from '../engine/company.ts';
import { addressText } from '../rules/shared.ts';
import { add, day, dice, numbers } from './dice.ts';

/** Swatches that customers ask for, with the prices that they are offered. */
export function seedOffers(company: Company) {
  const chance = dice(127);
  const variants = company
    .all('ProductVariant')
    .filter(({ productId, variantCategory }) => productId && variantCategory === 'finished');
  const number = numbers('XY');
  for (const [index, customer] of chance.some(company.all('Customer'), 36).entries()) {
    const [contact] = company.records.leadingTo('Contact', 'contactableId', customer.id);
    const [address] = company.records.leadingTo('Address', 'addressableId', customer.id);
    const offer = add(company, 'Offer', {
      number: number(-index),
      status: ['ready_to_ship', 'shipped', 'received'][Math.min(2, index >> 3)],
      offerType: 'sku',
      customerId: customer.id,
      free: chance.chance(0.7),
      freight: 12,
      freightPayMethod: chance.one(['prepaid', 'collect']),
      currencyUnit: 'rmb',
      exchangeRate: 1,
      receiverName: contact.name,
      receiverMobile: contact.mobile,
      addressText: addressText(address),
      creatorId: customer.connectorIds[0],
      createdAt: day(-index, '16:15:00'),
    });
    const order = company.records.leadingTo('Order', 'customerId', customer.id).at(-1);
    if (order && offer.status === 'received') company.records.put({ ...order, offerId: offer.id });
    for (const variant of chance.some(variants, chance.between(1, 5))) {
      const price = Math.round((variant.skuCost / 0.65) * 10) / 10;
      add(company, 'OfferItem', {
        offerId: offer.id,
        productVariantId: variant.id,
        price: Math.round(price * 12) / 10,
        bulkPrice: price,
        taxRate: 13,
        quantity: chance.between(1, 3),
        quantityUnit: variant.quantityUnit,
        batchCount: 1,
        width: 148,
        widthUnit: 'cm',
        gramWeight: 180,
        gramWeightUnit: 'g_m2',
        currencyUnit: 'rmb',
        createdAt: offer.createdAt,
      });
    }
  }
}
