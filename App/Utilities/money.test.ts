/*
 * Pins down how amounts read in four forms: Chinese capitals, short axis labels, grouped digits
 * and totals by currency. The tables feed single values through one function each, and the last
 * two tests cover dealNumber and the text that getMoneyFromAmounts builds with it.
 */
import { abbreviateNumber, convertCurrency, getMoneyFromAmounts } from './money';
import { dealNumber } from './numbers';

test.each([
  ['', ''],
  [0, '零元整'],
  ['abc', '零元整'],
  [0.001, '零元整'],
  [0.5, '伍角'],
  [1.05, '壹元伍分'],
  [1.005, '壹元壹分'],
  [0.1 + 0.2, '叁角'],
  [-3, '叁元整'],
  [100.5, '壹佰元伍角'],
  [1001, '壹仟零壹元整'],
  [10010, '壹万零壹拾元整'],
  ['20000.1', '贰万元壹角'],
  [1_000_000, '壹佰万元整'],
  [100_000_000, '壹亿元整'],
  [100_010_000, '壹亿零壹万元整'],
  [1e12, '壹兆元整'],
  [1e15, ''],
])('%p in capitals is %p', (amount, capitals) => expect(convertCurrency(amount)).toBe(capitals));

// The unit follows the exponent after rounding to two digits, so 9999 counts as 1.0e+4 and becomes
// 0.9999万, rounded to 1万. With a unit one more decimal is kept than asked for: 12,600 with 0 gives
// 1.3万.
test.each([
  [undefined, undefined, undefined],
  [0, undefined, '0'],
  [1.5, undefined, '1.5'],
  [250, 0, '250'],
  [9999, undefined, '1万'],
  [12_500, undefined, '1.25万'],
  [12_600, 0, '1.3万'],
  [-10_000, undefined, '-1.000万'],
  [123_456_789, undefined, '1.235亿'],
  [1e13, undefined, '10万亿'],
  [5e15, undefined, '5000万亿'],
])('%p with %p decimals stands on an axis as %p', (value, decimals, text) =>
  expect(abbreviateNumber(value, decimals)).toBe(text),
);

test('amounts set their thousands apart', () => {
  // The arrow keeps map's index away from the second parameter, where 1 would act as the flag and
  // give "999.90".
  expect([0, '999.9', 1234567.005, -1234].map((amount) => dealNumber(amount))).toEqual([
    '0',
    '999.9',
    '1,234,567.01',
    '-1,234',
  ]);
  expect(dealNumber(1234, true)).toBe('1,234.00');
});

test('totals name each currency', () => {
  const amounts = [
    { value: -1200.5, currencyUnitLabel: { name: 'rmb', zh_CN: '元' } },
    { value: 3, currencyUnitLabel: { name: 'usd', zh_CN: '美元' } },
  ];
  expect(getMoneyFromAmounts(amounts)).toBe('-1,200.5 元，3 美元');
  expect(getMoneyFromAmounts(amounts, true)).toBe('1,200.5 元，3 美元');
  expect(getMoneyFromAmounts([])).toBe('0 元');
});
