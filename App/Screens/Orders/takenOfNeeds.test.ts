/*
 * Checks how earlier documents lessen what an order needs: which lines a further document starts
 * with, and what is asked when it takes more than the rest.
 */
import { questionOf, summed } from '@/Forms/takes';
import { linesLeft, takenOfNeeds } from './takenOfNeeds';

const units = { meter: '米', kg: '公斤' };
const need = (id: string, quantity: number, unit: keyof typeof units = 'meter') => ({
  id: `${id} ${unit}`,
  productVariant: { value: id, label: id },
  quantity: String(quantity),
  unit: { value: unit, label: units[unit] },
  batchCount: '2',
});
/**
 * With `product` null there is nothing to convert metres into kilograms by.
 */
const given = (id: string, quantity: number, name: keyof typeof units = 'meter') => ({
  productVariant: { id, product: null },
  quantity,
  quantityUnitLabel: { name, zh_CN: units[name] },
});
const figures = (lines: ReturnType<typeof need>[]) =>
  lines.map(({ id, quantity, batchCount }) => [id, quantity, batchCount]);

test('a further document starts with the rest, and nothing is asked about that', () => {
  const needs = [need('C1', 100), need('C1', 30, 'kg'), need('C2', 50), need('C3', 80)];
  // The kilograms of C1 meet their own line and use it up, 30 − 30 = 0, so it drops out. C3 is
  // needed in metres only, so its kilograms fall to that line unconverted.
  const before = [given('C1', 40), given('C1', 30, 'kg'), given('C3', 20, 'kg')];
  const left = linesLeft(needs, before);
  expect(figures(left)).toEqual([
    ['C1 meter', '60', undefined],
    ['C2 meter', '50', '2'],
    // Nobody knows how many metres these kilograms were.
    ['C3 meter', undefined, undefined],
  ]);
  const asked = (lines: typeof needs) =>
    questionOf(summed(takenOfNeeds('待采购数量', lines, needs, before)))?.message;
  expect(asked(left.slice(0, 2))).toBeUndefined();
  // 100 exceeds the 60 left of C1; for C3 the 20 kilograms stay a separate amount.
  expect(asked([need('C1', 100), need('C3', 80)])).toBe(
    'C1 待采购数量只有 60 米，本次 100 米\nC3 待采购数量只有 80 米 - 20 公斤，本次 80 米',
  );
});

test('where nothing is left the lines stay, without a figure', () =>
  expect(figures(linesLeft([need('C1', 100)], [given('C1', 100)]))).toEqual([
    ['C1 meter', undefined, undefined],
  ]));
