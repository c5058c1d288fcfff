import type { Choice } from '@/Forms/defineForm';
import type { Customer } from '@/Forms/fields/customerFields';
import type { LineToMake } from '@/Forms/productLine/CreateProduct';
import { defineRoutes, page } from '@/Store/routes';
import type { Cart } from '@/Store/shoppingCart';
import type { Numeric } from '@/Utilities/numbers';

/** A tab of the carts to begin with, or the samples of an offer that are to be sent; and what goes on to the next form. */
type CartOpening = {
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
  ShoppingCart: page<CartOpening>(() => require('./ShoppingCart').ShoppingCart),
  /** Enters a product for the cart that was open. */
  ShoppingCartCreateProduct: page<LineToMake>(
    () => require('@/Forms/productLine/CreateProduct').CreateProduct,
  ),
});
