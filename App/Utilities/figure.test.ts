/*
 * Pins the texts that users read for quantities, prices, amounts and widths, using one shared line
 * record and variations of it. It also holds the compile-time rule that a record must bring its
 * figure's unit, so the type checker has to run over it as well.
 */
import { figure, linePrice, printed, totalOf } from './figure';

const [metres, kilograms] = [
  { name: 'meter', zh_CN: '米' },
  { name: 'kg', zh_CN: '公斤' },
];
const dollars = { name: 'usd', zh_CN: '美元' };
const line = {
  quantity: 1300.456,
  price: 2.355,
  amount: 3062.57,
  quantityUnitLabel: metres,
  currencyUnitLabel: dollars,
  priceUnitLabel: { zh_CN: '美元/米' },
};

test('each figure goes by its own unit of the record', () => {
  expect(figure(line, 'quantity')).toBe('1300.46 米');
  expect(figure(line, 'quantity', line.quantity - 1300)).toBe('0.46 米');
  // Passed explicitly, undefined still counts as a reckoned value, so the text says 0 rather than
  // falling back to the record's 1300.456.
  const nothing: number | undefined = undefined;
  expect(figure(line, 'quantity', nothing)).toBe('0 米');
  expect(figure(line, 'price')).toBe('2.355 美元/米');
  expect(figure({ ...line, price: null }, 'price')).toBe('未填写');
  expect(linePrice(line)).toBe('2.355 美元 / 米');
  expect(figure(line, 'amount')).toBe('3,062.57 美元');
  expect(printed(line, 'amount')).toBe('3062.57 美元');
  expect(figure({ width: 1.455, widthUnitLabel: { zh_CN: 'm' } }, 'width')).toBe('1.455 m');
});

test('figures of several units are no sum', () => {
  const roll = { quantity: 25.5, quantityUnitLabel: kilograms };
  // Sums stay apart by unit: the two rolls make 25.5 + 25.5 = 51, and the metres stand beside
  // them.
  expect(totalOf([line, roll, roll], 'quantity')).toBe('1300.46 米，51 公斤');
});

test('a record without the unit of its figure is refused before anything runs', () => {
  // At run time a missing unit merely leaves the bare number; the directive below fails type
  // checking once the call compiles.
  const { quantityUnitLabel: _, ...bare } = line;
  // @ts-expect-error Its query has to ask for the unit.
  expect(figure(bare, 'quantity')).toBe('1300.46');
  // @ts-expect-error So does that of a price's line.
  linePrice({ price: 2, currencyUnitLabel: dollars });
});
