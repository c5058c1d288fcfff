/*
 * Keeps four carts of goods and the list of often-used work tabs in one slice. A cart maps keys to
 * items, and the rows that fill or empty one differ only in the field they touch, so two helpers
 * build them. Each change makes a new state object through merge, while the carts it doesn't
 * concern stay the same objects. The work tabs are replaced as a whole list.
 */
import type { Numeric } from '@/Utilities/numbers';
import { defineSlice, merge } from './slice';

type Choice = { value: string; label: string };

/** What an order takes over from the offer or the sample that its goods were taken from. */
export type Origin = {
  customer?: { id: string; name: string } | null;
  strikeOff?: Choice;
  offerId?: string;
  exchangeRate?: Numeric;
  mainCurrencyUnit?: Choice;
};

/** A product variant as the adding screen holds it, with what was typed for it in the cart. */
export type CartItem = {
  id: string;
  name?: string;
  variantCode?: string | null;
  variantTypeLabel?: { name: string; zh_CN: string } | null;
  rawCloth?: { name: string } | null;
  availableImages?: readonly { url: string }[] | null;
  origin?: Origin;
  quantityUnit?: Choice;
  /** What it cost in other units, which were chosen before. */
  inUnits?: Readonly<Record<string, Pick<CartItem, 'price' | 'bulkPrice' | 'lowestQuantity'>>>;
  unit?: Choice;
  price?: number | string;
  quantity?: string;
  product?: { id: string; name: string };
  fromSample?: boolean;
  lowestQuantity?: string;
  bulkPrice?: string;
  tax_rate?: string;
  note?: string;
  customValues?: { customAttrId: string; value: string }[];
};
export type Cart = Record<string, CartItem>;
export type WorkTabItem = { id: string; route: string; text: string };

type State = {
  offerItems: Cart;
  purchaseItems: Cart;
  items: Cart;
  shipmentItems: Cart;
  oftenUsedWorkTabItems: WorkTabItem[];
};
type CartName = Exclude<keyof State, 'oftenUsedWorkTabItems'>;

const INITIAL_STATE: State = Object.freeze({
  offerItems: {},
  purchaseItems: {},
  items: {},
  shipmentItems: {},
  oftenUsedWorkTabItems: [],
});

/**
 * Lays the new items over the cart by key. A key that is already there gets the new item whole,
 * not field by field: if a holds quantity 2 and a is added again with only a price, the quantity
 * is gone.
 */
const add = (cart: CartName) =>
  [
    (payload: Cart) => ({ payload }),
    (state: State, { payload }: { payload: Cart }) =>
      merge(state, { [cart]: { ...state[cart], ...payload } }),
  ] as const;

const empty = (cart: CartName) => [() => ({}), (state: State) => merge(state, { [cart]: {} })] as const;

const cartOf: Record<string, CartName | undefined> = {
  offer: 'offerItems',
  shipment: 'shipmentItems',
  purchase: 'purchaseItems',
};

function removeSome(state: State, { ids, itemType }: { ids: string[]; itemType?: string }) {
  // Without a type, order is looked up; cartOf doesn't list it, so the general cart is used, as
  // for an unlisted type such as sample. The ids are matched against the cart's keys, not the id
  // inside an item.
  const cart = cartOf[itemType ?? 'order'] ?? 'items';
  const left = Object.entries(state[cart]).filter(([id]) => !ids.includes(id));
  return merge(state, { [cart]: Object.fromEntries(left) });
}

const slice = defineSlice(INITIAL_STATE, {
  addOfferItems: add('offerItems'),
  addPurchaseItems: add('purchaseItems'),
  addItems: add('items'),
  addShipmentItems: add('shipmentItems'),
  removeSomeItems: [(ids: string[], itemType?: string) => ({ ids, itemType }), removeSome],
  removeAllOfferItems: empty('offerItems'),
  removeAllPurchaseItems: empty('purchaseItems'),
  removeAllItems: empty('items'),
  removeAllShipmentItems: empty('shipmentItems'),
  addOftenUsedWorkTabItems: [
    (payload: WorkTabItem[]) => ({ payload }),
    (state, { payload }) => merge(state, { oftenUsedWorkTabItems: payload }),
  ],
});

export default slice.creators;
export const { reducer, types: ShoppingCartTypes } = slice;
