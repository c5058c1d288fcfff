/*
 * Makes offers with their lines and tells how far each has come. The status isn't set here but
 * worked out from the offer's shipments whenever it is read. The counts beside the list run the
 * same search once for each status, with the other filters kept.
 */
import { hasLeft } from '../../App/Utilities/shipmentSteps.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { keepInputs, withValues } from './customFields.ts';
import { inUnit, priceUnit, summary } from './quantities.ts';
import { settingOf } from './shared.ts';

type Input = Record<string, any>;

/** How many offers have a status, whichever status the list shows. */
const having =
  (status: string) =>
  ({ args }: { args: object }, company: Company) =>
    company.search('Offer', 'offers', { ...args, statuses: [status] }).length;

/** Nobody moves an offer on: it is as far as its samples are. */
function statusOf(offer: Row, company: Company) {
  // One delivered shipment is enough for `received`, even when another hasn't left yet. Without
  // any shipment the offer is `ready_to_ship`.
  const shipments = company.list(offer, 'shipments');
  if (shipments.some(({ status }) => status === 'delivered')) return 'received';
  return shipments.some(({ status }) => hasLeft(status)) ? 'shipped' : 'ready_to_ship';
}

function makeOffer(company: Company, { items, optionalValues, ...input }: Input) {
  // Refused before a number is drawn, so an offer without lines leaves no trace.
  if (!items.length) throw new Refusal('请至少添加一款产品');
  const main = settingOf(company, 'main_currency_unit')?.val ?? 'rmb';
  const columns = company.all('OptionalColumn').filter(({ attachableType }) => attachableType === 'Offer');
  // Drops what is null or missing, which would otherwise overwrite the defaults below; 0 and false
  // stay.
  const given = Object.fromEntries(Object.entries(input).filter(([, value]) => value != null));
  const offer = company.create('Offer', {
    number: company.nextNumber('Offer', 'number', 'XY'),
    offerType: 'sku',
    currencyUnit: main,
    ...given,
    optionalInputIds: keepInputs(company, columns, optionalValues ?? []),
  });
  for (const { customValues, ...item } of items as Input[]) {
    // The unit of the goods stands in where the line names none, and a missing quantity becomes 0.
    const { quantityUnit } = company.need('ProductVariant', item.productVariantId);
    const line = company.create('OfferItem', {
      ...item,
      quantity: item.quantity ?? 0,
      quantityUnit: item.quantityUnit ?? quantityUnit,
      offerId: offer.id,
    });
    // Custom values are laid over the line once it exists, and the result replaces the stored row.
    company.records.put(withValues(line, customValues));
  }
  return offer;
}

export const offers: Rules = {
  'keeps Offer': ['orders', 'shipments'],
  'parts Offer': ['items'],

  'Offer.status': statusOf,
  'Mutation.createOffer': (input, company) => ({ offer: makeOffer(company, input) }),
  'Mutation.updateOfferItem': ({ id, customValues, ...input }, company) => ({
    offerItem: company.records.put(withValues(company.update('OfferItem', id, input), customValues)),
  }),

  'OfferPage.readyToShipStatusCount': having('ready_to_ship'),
  'OfferPage.shippedStatusCount': having('shipped'),
  'OfferPage.receivedStatusCount': having('received'),
  'Offer.quantitySummary': (offer, company) => summary(company.list(offer, 'items').map(inUnit)),
  'OfferItem.priceUnit': priceUnit,
};
