import type { Company } from '../engine/company.ts';
import type { Rules } from '../engine/rules.ts';
import { inUnit, priceUnit, summary } from './quantities.ts';

/** How many offers have a status, whichever status the list shows. */
const having =
  (status: string) =>
  ({ args }: { args: object }, company: Company) =>
    company.search('Offer', 'offers', { ...args, statuses: [status] }).length;

export const offers: Rules = {
  'keeps Offer': ['orders', 'shipments'],
  'parts Offer': ['items'],

  'OfferPage.readyToShipStatusCount': having('ready_to_ship'),
  'OfferPage.shippedStatusCount': having('shipped'),
  'OfferPage.receivedStatusCount': having('received'),
  'Offer.quantitySummary': (offer, company) => summary(company.list(offer, 'items').map(inUnit)),
  'OfferItem.priceUnit': priceUnit,
};
