import type { OfferItemFragment } from '@/Data/generated/graphql';
import { defineRoutes, type OneRecord, page, record } from '@/Store/routes';

export default defineRoutes({
  Offers: page(() => require('./OfferList').OfferList),
  OfferDetail: record<OneRecord>('updateOffer', () => require('./Detail/OfferDetail').OfferDetail),
  /** Makes an offer of what lies in its cart, or changes the head of one. */
  CreateOffer: page<{ data?: { id: string } }>(() => require('./CreateOffer').CreateOffer),
  UpdateOfferItem: page<{ data: OfferItemFragment; offerId: string }>(
    () => require('./Detail/UpdateOfferItem').UpdateOfferItem,
  ),
  BatchAddOfferItems: page(() => require('./BatchAddOfferItems').BatchAddOfferItems),
});
