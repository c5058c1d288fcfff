/*
 * Pins where a shortfall begins: 194.5 of 200 metres passes the nine-tenths limit of 180, while
 * rolls may lack none.
 */
import { shortfallOf } from './shortfall';

const line = { productVariant: { name: 'JC01', variantCode: 'C1' } };

test.each([
  [194.5, 200, '米', []],
  [150, 200, '米', 'JC01 - C1 只预占 150 / 200 米'],
  [19, 20, '匹', 'JC01 - C1 只预占 19 / 20 匹'],
  [20, 20, '匹', []],
])('%d of %d %s', (has, wanted, unit, told) => {
  expect(shortfallOf(line, '预占', has, wanted, unit)).toEqual(told);
});
