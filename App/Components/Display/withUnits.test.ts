/*
 * Pins down where `withUnits` joins figures and units, with the invisible characters written as
 * escapes.
 */
import { withUnits } from './withUnits';

test('no line ends within a figure or its unit', () => {
  expect(withUnits('共计 132 公斤，20 美元，5 米 3 匹，3 元/公斤，201 g/m²')).toBe(
    '共计 132\u00a0公\u2060斤，20\u00a0美\u2060元，5\u00a0米 3\u00a0匹，3\u00a0元/\u2060公\u2060斤，201\u00a0g/\u2060m²',
  );
});

test('what a sum is off by is left out', () => {
  // 0.00257 has five decimals, too few to be rounded.
  expect(['99.89999999999999 / 100 米', 7.1200000000001, 0.00257].map(withUnits)).toEqual([
    '99.9 / 100\u00a0米',
    '7.12',
    '0.00257',
  ]);
});
