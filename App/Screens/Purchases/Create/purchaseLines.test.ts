import { costOf } from './purchaseLines';

test.each([
  ['rmb', '8.5'],
  ['usd', undefined],
])('raw cloth that is priced in yuan costs in %s: %s', (currency, price) => {
  const rawCloth = { price: { value: 8.5, type: 'rmb_meter' } };
  expect(costOf({ variantCategory: 'raw', rawCloth } as never, currency).price).toBe(price);
});
