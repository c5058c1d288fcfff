import type { OfferItemFragment } from '@/Data/generated/graphql';
import { defineRoutes, form, type OneRecord, page } from '@/Store/routes';

export default defineRoutes({
  Offers: page(() => require('./OfferList').OfferList),
  OfferDetail: page<OneRecord>(() => require('./Detail/OfferDetail').OfferDetail),
  /** Makes an offer of what lies in its cart, or changes the head of one. */
  CreateOffer: form<{ data?: { id: string } }>('createOffer', () => require('./CreateOffer').CreateOffer),
  UpdateOfferItem: form<{ data: OfferItemFragment; offerId: string }>(
    'updateOfferItem',
    () => require('./Detail/UpdateOfferItem').UpdateOfferItem,
  ),
  BatchAddOfferItems: page(() => require('./BatchAddOfferItems').BatchAddOfferItems),
});
