import type { TiesOf } from '@/Forms/defineForm';
import { isEmpty } from '@/Forms/merging';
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

const ties: TiesOf<CartItem> = {
  price: { goesWith: ['quantityUnit'] },
  bulkPrice: { goesWith: ['quantityUnit'] },
  lowestQuantity: { countedIn: 'quantityUnit' },
  // Typed here by the user, for whom the unit may well come last.
  quantity: { countedIn: false },
};
const ofUnit = Object.entries(ties).map(([name, tie]) => ({ name, ...tie }));

/** The item in another unit. What it cost in the former one comes back with that, and is asked for until then. */
export function soldIn(item: CartItem, unit: NonNullable<CartItem['unit']>): CartItem {
  const { price, bulkPrice, lowestQuantity, quantityUnit } = item;
  const { [unit.value]: known, ...inUnits } = {
    ...item.inUnits,
    [quantityUnit?.value ?? '']: { price, bulkPrice, lowestQuantity },
  };
  return { ...withTerms(ofUnit, item, { quantityUnit: unit, unit }), ...known, inUnits };
}

/** Tax is 0 in a new line until somebody says otherwise. */
const isTold = ([name, value]: readonly [string, unknown]) =>
  !isEmpty(value) && !(name === 'tax_rate' && value === '0');

/** Goods that are entered again keep what is not said anew, such as their note. */
export const enteredAgain = (cart: Cart, entry: Cart): Cart =>
  Object.fromEntries(
    Object.entries(entry).map(([id, item]) => {
      const { [id]: held } = cart;
      if (!held) return [id, item];
      const own = item.quantityUnit ? soldIn(held, item.quantityUnit) : held;
      return [id, { ...own, ...Object.fromEntries(Object.entries(item).filter(isTold)) }];
    }),
  );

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

const isBlank = (value: CartItem['price']) => value === undefined || value === '';

/** What was known in another unit, and has to be given anew where the cart asks for it. */
function missingIn({ inUnits = {}, quantityUnit, ...item }: CartItem, kind: CartKind) {
  const isMissing = (name: 'price' | 'bulkPrice' | 'lowestQuantity') =>
    (name === 'price' || name in carts[kind].texts) &&
    isBlank(item[name]) &&
    Object.values(inUnits).some((known) => !isBlank(known[name]));
  const each = `请填写每${quantityUnit?.label ?? ''}的`;
  if (isMissing('price')) return `${each}单价`;
  if (isMissing('bulkPrice')) return `${each}大货价`;
  return isMissing('lowestQuantity') ? '请填写起订量' : undefined;
}

/** Why an item can't go on as it was typed. */
function problemOf(item: CartItem, kind: CartKind, needsPrice: boolean) {
  for (const field of Object.keys(amounts) as (keyof typeof amounts)[]) {
    const label = amounts[field];
    const text = String(item[field] ?? '').trim();
    const value = Number(text);
    if (Number.isNaN(value)) return `${label}“${text}”不是数字`;
    if (value < 0) return `${label}不能为负数`;
    if (value > OutOfCount) return `${label}不能超过 1 亿`;
    if (field === 'tax_rate' && value > 100) return '税点不允许超过 100%';
  }
  return needsPrice ? missingIn(item, kind) : undefined;
}

/** The first one of a cart that has to be put right, and why. Free goods and who sees no prices need none. */
export function problemIn(items: readonly CartItem[], kind: CartKind, needsPrice: boolean) {
  for (const item of items) {
    const problem = problemOf(item, kind, needsPrice);
    if (problem) return `${nameOf(item)}：${problem}`;
  }
  return undefined;
}
