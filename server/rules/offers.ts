import type { Rules } from '../engine/rules.ts';
import { inUnit, priceUnit, summary } from './quantities.ts';

export const offers: Rules = {
  'Offer.quantitySummary': (offer, company) => summary(company.list(offer, 'items').map(inUnit)),
  'OfferItem.priceUnit': priceUnit,
};
