/*
 * Checks how amounts of cloth are told in another unit, added up and proposed for form fields. The
 * expectations rest on one sample cloth, whose width and weight link lengths to kilos, and on
 * units in both shapes: a record's label and a form's choice.
 */
import {
  type Amount,
  amountIn,
  type Cloth,
  proposedIn,
  restIn,
  stockIn,
  typedIn,
  type Unit,
} from './amounts';

const [metre, yard, kilo, piece] = ['meter', 'yard', 'kg', 'piece'].map((name) => ({ name }));
/** 58 inches of it weigh 300 g a metre. */
const cloth: Cloth = {
  width: 58,
  widthUnitLabel: { name: 'in' },
  gramWeight: 203.638,
  gramWeightUnitLabel: { name: 'g_m2' },
};
/**
 * The choice's `value` is what gets compared with a label's `name`.
 */
const yards = { value: 'yard', label: '码' };

test.each<[Unit, Amount, number | undefined]>([
  [metre, { value: '100', unit: yard }, 91.44],
  [yards, { value: 91.44, unit: metre }, 100],
  [metre, { value: 30, unit: kilo, cloth }, 100],
  [kilo, { value: 100, unit: metre, cloth }, 30],
  [metre, { value: 30, unit: kilo }, undefined],
  [piece, { value: 30, unit: metre, cloth }, undefined],
  ['匹', { value: 3, unit: '匹' }, 3],
  [metre, { value: 30, unit: null }, 30],
  [metre, { value: 0, unit: kilo }, 0],
])('%j of %j', (unit, amount, expected) => {
  const told = amountIn(unit, amount);
  // Undefined and 0 pass through `&&` unrounded, so "nobody knows" stays distinct from nothing.
  expect(told && Math.round(told * 100) / 100).toBe(expected);
});

test('a field stays open where nobody knows, and as it was typed in its own unit', () => {
  expect(proposedIn(metre, { value: 30, unit: kilo })).toBeUndefined();
  expect(typedIn(metre, { value: '12.', unit: metre })).toBe('12.');
  expect(typedIn(kilo, { value: '12.', unit: metre })).toBeUndefined();
  const taken = [
    { value: 100, unit: metre },
    { value: -50, unit: yard },
  ];
  // 50 yards are 45.72 m, and 100 - 45.72 leaves 54.28.
  expect(restIn(metre, taken)).toBe(54.28);
  expect(restIn(metre, [...taken, { value: -3, unit: kilo }])).toBeUndefined();
});

test('all that is in stock counts rolls of each unit, as far as anybody knows how much they are', () => {
  const stock = [
    { type: 'kg', value: 3 },
    { type: 'meter', value: 50 },
  ];
  // 3 kg at 0.3 kg a metre are 10 m, beside the 50.
  expect(stockIn(metre, stock, { own: 'meter', cloth })).toBe('60');
  expect(stockIn(metre, stock, { own: 'meter' })).toBe('50');
  expect(stockIn(kilo, stock, { own: 'meter' })).toBeUndefined();
});
