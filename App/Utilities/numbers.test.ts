/*
 * Pins down the rounding that the number helpers share and how each treats empty, zero and
 * malformed input. They differ there on purpose of use: for "-", the value to show is 0, the one
 * to submit throws, and the one for documents stays "-".
 */
import {
  floatNumberToFixed,
  floatNumberToFixedForce,
  floatNumberToFixedInSubmit,
  floatToPercent,
  getExchangeRate,
  getPercentage,
  handlePxToMM,
  type Numeric,
} from './numbers';

// 1.1 + 1.575 lies just off 2.675 in binary and still gives 2.68, because round starts from 15
// significant digits. At 1e21 the shifted value is beyond the safe integers, so it comes back
// unrounded.
test.each<[value: Numeric, decimals: number | undefined, rounded: number]>([
  ['12.5', undefined, 12.5],
  [0.1 + 0.2, undefined, 0.3],
  [1.005, undefined, 1.01],
  [-1.005, undefined, -1.01],
  [1.1 + 1.575, undefined, 2.68],
  [99_999_999.995, undefined, 100_000_000],
  [100_000_000.01, undefined, 100_000_000.01],
  [2.5, 0, 3],
  ['1.00005', 4, 1.0001],
  [0.000_001, 5, 0],
  [1e-9, 2, 0],
  [1e21, 2, 1e21],
  ['', undefined, 0],
  [null, undefined, 0],
  ['-', undefined, 0],
])('%p with %p decimals is %p', (value, decimals, rounded) => {
  expect(floatNumberToFixed(value, decimals)).toBe(rounded);
});

test('an empty value is left out of a request, a zero is not', () => {
  // Passed to map directly, the function would take the index as its decimals: 0.02555 at index 4
  // would become 0.0256.
  expect(['', null, undefined, '0', '0.02555'].map((value) => floatNumberToFixedInSubmit(value))).toEqual([
    undefined,
    undefined,
    undefined,
    0,
    0.02555,
  ]);
  for (const text of ['12,5', '1.2.3', '-'])
    expect(() => floatNumberToFixedInSubmit(text)).toThrow('不是数字');
});

test('prices in documents show two decimals, and more where they have them', () => {
  expect([12, 3.5, '3.456', '-', 0].map(floatNumberToFixedForce)).toEqual([
    '12.00',
    '3.50',
    '3.456',
    '-',
    '0.00',
  ]);
});

test('percentages', () => {
  // 0.29 * 100 is 28.999999999999996 in binary, so this fails without the rounding.
  expect(floatToPercent(0.29)).toBe(29);
  expect(floatToPercent(null)).toBeUndefined();
  expect(getPercentage(1, 3)).toBe(33.33);
  expect(getPercentage(1, 3, 1, 100)).toBe(33.3);
  expect(getPercentage(150, 100)).toBe(150);
  expect(getPercentage(5, 0)).toBe(0);
  expect(getPercentage(null, 5)).toBe(0);
});

test('a rate of 0 or none is left out', () => {
  expect(['6.8123', '0', '', undefined].map(getExchangeRate)).toEqual([
    6.8123,
    undefined,
    undefined,
    undefined,
  ]);
});

// 800 / 203 * 25.4 is about 100.1, rounded to whole millimetres.
test('a label size is shown in millimetres', () => expect(handlePxToMM(800, 203)).toBe(100));
