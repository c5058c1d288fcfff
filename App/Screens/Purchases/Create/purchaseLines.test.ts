import { linesForOrder } from './purchaseLines';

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
