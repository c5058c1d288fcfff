import type { OfferItemFragment } from '@/Data/generated/graphql';
import type { Choice } from '@/Forms/defineForm';
import type { Customer } from '@/Forms/fields/customerFields';
import type { LineToMake } from '@/Forms/productLine/CreateProduct';
import { defineRoutes, type OneRecord, page, record } from '@/Store/routes';
import type { Cart } from '@/Store/shoppingCart';
import type { Numeric } from '@/Utilities/numbers';

/** A tab of the carts to begin with, or the samples of an offer that are to be sent; and what goes on to the next form. */
export type CartOpening = {
  type?: 'offer' | 'shipment';
  defaultSelectedTab?: number;
  data?: Cart;
  customer?: Customer | null;
  strikeOff?: Choice;
  offerId?: string;
  exchangeRate?: Numeric;
  mainCurrencyUnit?: Choice;
  free?: boolean;
};

export default defineRoutes({
  Offers: page(() => require('./OfferList').OfferList),
  OfferDetail: record<OneRecord>('updateOffer', () => require('./Detail/OfferDetail').OfferDetail),
  /** Makes an offer of what lies in its cart, or changes the head of one. */
  CreateOffer: page<{ data?: { id: string } }>(() => require('./CreateOffer').CreateOffer),
  UpdateOfferItem: page<{ data: OfferItemFragment; offerId: string }>(
    () => require('./Detail/UpdateOfferItem').UpdateOfferItem,
  ),
  BatchAddOfferItems: page(() => require('./BatchAddOfferItems').BatchAddOfferItems),
  ShoppingCart: page<CartOpening>(() => require('./Cart/ShoppingCart').ShoppingCart),
  /** Enters a product for the cart that was open. */
  ShoppingCartCreateProduct: page<LineToMake>(
    () => require('@/Forms/productLine/CreateProduct').CreateProduct,
  ),
});
