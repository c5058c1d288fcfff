/*
 * Checks that a history of partial changes, given newest first, is rebuilt oldest first with both
 * quantity and unit in each row.
 */
import { orderedQuantities } from './OrderedQuantities';

type Line = Parameters<typeof orderedQuantities>[0];

const change = (...changed: [column: string, previousValue: string, currentValue: string][]) => ({
  dataChangeAttributes: changed.map(([column, previousValue, currentValue]) => ({
    column,
    previousValue,
    currentValue,
    createdAt: '',
  })),
});

test('a change that names only the quantity or only its unit shows the other one as it was then', () => {
  const line = {
    quantity: 90,
    quantityUnit: 'yard',
    quantityChanges: [
      change(['下单数量', '120', '90']),
      change(['数量单位', 'meter', 'yard']),
      change(['下单数量', '100', '120'], ['数量单位', 'meter', 'meter']),
      change(['下单数量', '80.5', '100']),
    ],
  } as Line;
  // The oldest change names no unit; its 米 comes from the previous value in the change after it.
  // The last row has 码 because the unit changed before 90 was set.
  expect(orderedQuantities(line).map(([, text]) => text)).toEqual([
    '80.5 米 → 100 米',
    '100 米 → 120 米',
    '120 米 → 120 码',
    '120 码 → 90 码',
  ]);
});
