/*
 * Checks how the lines for an order are counted and when a known cost may be proposed.
 * `linesForOrder` returns its lines by variant id, hence the `raw` key in the expectations.
 */
import { costOf, linesForOrder } from './purchaseLines';

// With a loss of 5%, 100 meters need 105. 100 yards are 91.44 meters, which makes 96.012 and is
// rounded to 96.01.
test.each([
  ['yard', '96.01'],
  ['meter', '105'],
  // What a length weighs, nobody knows here.
  ['kg', undefined],
])('raw cloth for 100 %s of an order is counted in its own unit', (name, quantity) => {
  const rawProductVariant = { id: 'raw', name: '斜纹坯', quantityUnitLabel: { name: 'meter', zh_CN: '米' } };
  const item = {
    quantity: 100,
    quantityUnitLabel: { name, zh_CN: name },
    productVariant: { rawCloth: { lossRate: 0.05, rawProductVariant } },
  };
  const order = { variantCategory: 'finished', items: [item] } as unknown as Parameters<
    typeof linesForOrder
  >[0];
  expect(linesForOrder(order, 'raw')).toMatchObject({ raw: { unit: { value: 'meter' } } });
  expect(linesForOrder(order, 'raw').raw!.purchasedQuantity).toBe(quantity);
});

test('what can only be counted in part is left for the buyer', () => {
  const label = (name: string) => ({ name, zh_CN: name });
  const rawCloth = { lossRate: 0, rawProductVariant: { id: 'raw', quantityUnitLabel: label('meter') } };
  // The kg stands between two meters on purpose: 100 is there first, the kg empties the sum, and
  // the last 100 must not start it afresh.
  const items = ['meter', 'kg', 'meter'].map((unit) => ({
    quantity: 100,
    quantityUnitLabel: label(unit),
    productVariant: { rawCloth },
  }));
  const order = { variantCategory: 'finished', items } as unknown as Parameters<typeof linesForOrder>[0];
  expect(linesForOrder(order, 'raw').raw!.purchasedQuantity).toBeUndefined();
});

const kept = { quantityUnitLabel: { name: 'meter', zh_CN: '米' } } as const;
const byWeight = { currencyUnit: 'rmb', cost: 40, priceUnitLabel: { name: 'rmb_kg' } };
const last = { product: { rootCategory: { defaultOrderPrice: 'recent_order_price' } } };

// Rows without a fourth entry expect no price, but the unit is expected in each row. The main
// currency is "rmb" throughout, so a cost that names no currency is lost in "usd", while
// `usd_meter` matches both currency and unit and gives '1'.
test.each<[string, object, currency: string, price?: string]>([
  ['the last purchase names no currency', { ...last, recentRawClothsReceptionPrice: 38 }, 'rmb', '38'],
  ['so it is none in dollars', { ...last, recentRawClothsReceptionPrice: 38 }, 'usd'],
  ['a material', { variantCategory: 'material', material: { price: 5, ...kept } }, 'usd'],
  ['a raw cloth', { variantCategory: 'raw', rawCloth: { price: { value: 6.5, type: null } } }, 'usd'],
  [
    'one in dollars',
    { variantCategory: 'raw', rawCloth: { price: { value: 1, type: 'usd_meter' } } },
    'usd',
    '1',
  ],
  ['one by weight', { variantCategory: 'raw', rawCloth: { price: { value: 1, type: 'usd_kg' } } }, 'usd'],
  ['a finished cloth listed by weight', { variantCategory: 'finished', prices: [byWeight] }, 'rmb'],
])('a cost holds for its currency and its unit: %s', (_, variant, currency, ...[price]) => {
  expect(costOf({ ...kept, ...variant } as Parameters<typeof costOf>[0], currency, 'rmb')).toEqual({
    price,
    unit: { value: 'meter', label: '米' },
  });
});
