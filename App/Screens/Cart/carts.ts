import { withTerms } from '@/Forms/proposals';
import shoppingCart, { type Cart, type CartItem, type Origin } from '@/Store/shoppingCart';
import { OutOfCount } from '@/Utilities/numbers';

/**
 * Notes on the goods which offer or sample they were taken from, since their prices hold in its currency only: the cart
 * may be left, and opened from elsewhere.
 */
export const takenFrom = (origin: Origin, cart: Cart): Cart =>
  Object.fromEntries(Object.entries(cart).map(([id, item]) => [id, { ...item, origin }]));

export const originOf = (items: readonly CartItem[]): Origin | undefined =>
  items.find(({ origin }) => origin)?.origin;

export const nameOf = ({ name, variantCode }: CartItem) => [name, variantCode].filter(Boolean).join(' ');

/** What is typed for an item, and can be lent to the others. */
export type SharedField = keyof Pick<
  CartItem,
  'price' | 'quantity' | 'lowestQuantity' | 'bulkPrice' | 'tax_rate' | 'note' | 'quantityUnit'
>;

const lineFields = { price: '单价', quantityUnit: '单位', quantity: '数量' } as const;

/** The carts, by the kind of record that is made of each, in `form`. `shared`: what one item can lend to all others. */
export const carts = {
  offer: {
    title: '询样',
    form: 'CreateOffer',
    items: 'offerItems',
    add: shoppingCart.addOfferItems,
    clear: shoppingCart.removeAllOfferItems,
    shared: { ...lineFields, lowestQuantity: '起订量', note: '备注' },
    texts: { lowestQuantity: '起订量', bulkPrice: '大货价', tax_rate: '税点', note: '备注' },
  },
  purchase: {
    title: '采购',
    form: 'CreateRawClothReceptionPurchase',
    items: 'purchaseItems',
    add: shoppingCart.addPurchaseItems,
    clear: shoppingCart.removeAllPurchaseItems,
    shared: lineFields,
    texts: {},
  },
  order: {
    title: '下单',
    form: 'CreateOrder',
    items: 'items',
    add: shoppingCart.addItems,
    clear: shoppingCart.removeAllItems,
    shared: lineFields,
    texts: { tax_rate: '税点' },
  },
  shipment: {
    title: '出仓',
    form: 'CreateShipment',
    items: 'shipmentItems',
    add: shoppingCart.addShipmentItems,
    clear: shoppingCart.removeAllShipmentItems,
    shared: lineFields,
    texts: { tax_rate: '税点' },
  },
} as const satisfies Record<
  string,
  {
    title: string;
    form: string;
    items: string;
    add: unknown;
    clear: unknown;
    shared: Partial<Record<SharedField, string>>;
    texts: Partial<Record<SharedField, string>>;
  }
>;

export type CartKind = keyof typeof carts;
export const cartKinds = Object.keys(carts) as CartKind[];

const goesWith = ['quantityUnit'];
const ofUnit = [
  { name: 'price', goesWith },
  { name: 'bulkPrice', goesWith },
  { name: 'lowestQuantity', countedIn: 'quantityUnit' },
];

export const soldIn = (item: CartItem, unit: CartItem['unit']) =>
  withTerms(ofUnit, item, { quantityUnit: unit, unit });

/**
 * All items with what the first one says in these fields. What it doesn't say, each keeps, and so does an item in another
 * unit with its price.
 */
export function lendFirst(items: readonly CartItem[], fields: readonly SharedField[]): Cart {
  const first = items[0]!;
  const { price, ...lent }: Partial<CartItem> = Object.fromEntries(
    fields.flatMap((field) => ((first[field] ?? '') === '' ? [] : [[field, first[field]]])),
  );
  const unit = lent.quantityUnit;
  return Object.fromEntries(
    items.map((item) => {
      const own = unit ? soldIn(item, unit) : item;
      const fits = price !== undefined && own.quantityUnit?.value === first.quantityUnit?.value;
      return [item.id, { ...own, ...lent, ...(fits && { price }) }];
    }),
  );
}

const amounts = {
  quantity: '数量',
  price: '单价',
  bulkPrice: '大货价',
  lowestQuantity: '起订量',
  tax_rate: '税点',
} as const;

/** Why an item can't go on as it was typed. */
function problemOf(item: CartItem) {
  for (const field of Object.keys(amounts) as (keyof typeof amounts)[]) {
    const label = amounts[field];
    const text = String(item[field] ?? '').trim();
    const value = Number(text);
    if (Number.isNaN(value)) return `${label}“${text}”不是数字`;
    if (value < 0) return `${label}不能为负数`;
    if (value > OutOfCount) return `${label}不能超过 1 亿`;
    if (field === 'tax_rate' && value > 100) return '税点不允许超过 100%';
  }
  return undefined;
}

/** The first one of a cart that has to be put right, and why. */
export function problemIn(items: readonly CartItem[]) {
  for (const item of items) {
    const problem = problemOf(item);
    if (problem) return `${nameOf(item)}：${problem}`;
  }
  return undefined;
}
