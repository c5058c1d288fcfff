/*
 * Checks the money and quantity sums of order lines against worked figures. Each line is built
 * from texts and goes through totalsOf or quantityTotals. Money is expected to be rounded to cents
 * for each line first and summed after that.
 */
import { lineTotals, quantityTotals, totalsOf } from './lineTotals';
import type { ProductLine } from './ProductLine';

const line = (yard_count: string, price?: string, tax_rate?: string, unit = '米'): ProductLine => ({
  id: yard_count,
  whether_return: false,
  yard_count,
  price,
  tax_rate,
  unit: { value: unit, label: unit },
});

// The figures are beforeTax, tax and total, in that order. With tax included, 10 × 100 stays the
// total and the 130 is taken out of it, which leaves 870.
test.each<[what: string, lines: ProductLine[], taxInclusive: boolean, figures: [number, number, number]]>([
  ['nothing', [], false, [0, 0, 0]],
  ['tax on top', [line('10', '100', '13')], false, [1000, 130, 1130]],
  ['tax included', [line('10', '100', '13')], true, [870, 130, 1000]],
  ['a line without price or tax', [line('10', '100', '13'), line('5')], false, [1000, 130, 1130]],
  // 0.1 + 0.2, and halves that binary numbers miss by a hair.
  ['many small amounts', [line('1', '0.1'), line('1', '0.2'), line('1', '1.005')], false, [1.31, 0, 1.31]],
  ['a price in fractions of a cent', [line('8000', '0.1255', '13')], false, [1004, 130.52, 1134.52]],
  ['half a metre', [line('100.5', '12.35', '13')], false, [1241.18, 161.35, 1402.53]],
])('%s', (_, lines, taxInclusive, [beforeTax, tax, total]) => {
  expect(totalsOf(lines, taxInclusive)).toEqual({ beforeTax, tax, total });
});

test('the figures of an order are the sums of those that its lines show', () => {
  const lines = [line('100.5', '12.35', '6'), line('33.3', '0.0155', '13'), line('7.7', '9.99', '9')];
  for (const taxInclusive of [true, false]) {
    const { beforeTax, tax, total } = totalsOf(lines, taxInclusive);
    const shown = lines.map((each) => lineTotals(each, taxInclusive).total);
    // Adding whole cents keeps binary fractions out of the sums, which toBe compares exactly.
    const cents = (...amounts: number[]) => amounts.reduce((sum, each) => sum + Math.round(each * 100), 0);
    expect(cents(total)).toBe(cents(...shown));
    expect(cents(total)).toBe(cents(beforeTax, tax));
  }
});

test('quantities are summed for each unit', () => {
  // 10, 5, 0.1 and 0.2 share the default unit and make 15.3; the line in 公斤 must stay apart.
  const lines = [line('10'), line('0.25', '1', '0', '公斤'), line('5'), line('0.1'), line('0.2')];
  expect(quantityTotals(lines)).toBe('15.3 米，0.25 公斤');
});
