/*
 * Checks that a plan counted in kilograms starts in the metres of its order, with the quantity
 * converted only if the cloth's weight is known.
 */
import { type Goods, startOf } from './goodsToShip';

const [metre, kilo] = [
  { name: 'meter', zh_CN: '米' },
  { name: 'kg', zh_CN: '公斤' },
];
/**
 * 1.5 m wide at 200 g/m² weighs 0.3 kg a metre, so 30 kg make 100 m.
 */
const product = {
  width: 150,
  widthUnitLabel: { name: 'cm' },
  gramWeight: 200,
  gramWeightUnitLabel: { name: 'g_m2' },
};

test.each([
  ['at the price of a metre', { product }, '100'],
  ['without a figure, where nobody knows its weight', {}, undefined],
])('a plan that is weighed ships in the metres of its order, %s', (_, known, qty) => {
  const plan: Goods = {
    id: '1',
    quantity: 30,
    quantityUnitLabel: kilo,
    price: 5.5,
    orderItem: { id: '2', quantityUnitLabel: metre },
    productVariant: { id: '3', name: 'JC01', ...known },
  };
  expect(startOf(plan)).toMatchObject({ qty, price: '5.5', unit: { value: 'meter' } });
});
