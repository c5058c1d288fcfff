/*
 * Pins for a line of 200 m which amounts `differenceOf` lets pass and how it words the others;
 * undefined stands for an empty list.
 */
import { differenceOf } from './differenceOf';

const line = {
  productVariant: { name: 'JC01', variantCode: 'C1' },
  quantity: 200,
  quantityUnitLabel: { name: 'meter', zh_CN: '米' },
};

// Agreed rolls decide a shortage: 190 m in 19 of 20 rolls is reported, 150 m in all 20 isn't.
// Excess length is reported even then.
test.each<[number, [number, number] | undefined, string | undefined]>([
  [194.5, undefined, undefined],
  [150, undefined, 'JC01 - C1 只预占 150 / 200 米'],
  [219, undefined, undefined],
  [714.4, undefined, 'JC01 - C1 已预占 714.4 / 200 米'],
  [190, [19, 20], 'JC01 - C1 只预占 19 / 20 匹'],
  [150, [20, 20], undefined],
  [714.4, [20, 20], 'JC01 - C1 已预占 714.4 / 200 米'],
])('%d of 200 m, and of the rolls %j', (has, rolls, text) =>
  expect(differenceOf(line, '预占', has, rolls)[0]?.text).toBe(text),
);

test('of a line for which no figure was asked, something is needed', () => {
  const open = { ...line, quantity: null };
  expect(differenceOf(open, '配货', 0, [0, null])[0]?.text).toBe('JC01 - C1 尚未配货');
  expect(differenceOf(open, '配货', 50, [1, null])).toEqual([]);
});
