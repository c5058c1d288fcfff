/*
 * Checks three rules of production plans: which step links two statuses, which status a step ends
 * in, and when the whole technology is asked for. Plans are bare literals, so the results rest on
 * the step table alone.
 */
import { isCompletePlush, type ProductionStatus, statusAfter, stepTo } from './productionSteps';

// For "self", both finish and ship lead from working to completed; stepTo returns the first match,
// so finish must stand before ship in the table.
test.each<[flow: string, from: ProductionStatus, to: ProductionStatus, step: string | undefined]>([
  ['outer', 'picking', 'pending', 'confirm'],
  ['outer', 'working', 'to_ship', 'finish'],
  ['outer', 'working', 'shipped', 'ship'],
  ['outer', 'shipped', 'to_ship', 'reopen'],
  ['outer', 'working', 'completed', undefined],
  ['repair', 'to_ship', 'shipped', 'ship'],
  ['self', 'working', 'completed', 'finish'],
  ['self', 'completed', 'working', 'reopen'],
  ['self_repair', 'working', 'to_ship', undefined],
  ['self', 'dispatched', 'working', undefined],
  ['outer', 'shipped', 'pending', undefined],
])('a plan made by %s goes from %s to %s by %s', (flowType, status, wanted, step) => {
  expect(stepTo({ status, flowType }, wanted)).toBe(step);
});

test('the status to ask for depends on who makes the goods', () => {
  const after = ['outer', 'self', 'repair', 'self_repair'].map((flowType) =>
    statusAfter({ flowType }, 'ship'),
  );
  expect(after).toEqual(['shipped', 'completed', 'shipped', 'completed']);
});

// A plush type decides before the setting is read. The last row's bare word isn't JSON, so parsing
// throws and counts as false.
test.each([
  [{ plush: true, plushMode: 'complete' }, null, true],
  [{ plush: true, plushMode: 'simple' }, { flag: true, val: '{"value":"complete"}' }, false],
  [{ plush: false }, { flag: true, val: '{"value":"complete"}' }, true],
  [null, { flag: false, val: '{"value":"complete"}' }, false],
  [undefined, { flag: true, val: 'complete' }, false],
])('whether the whole technology is asked for: %j, %j', (type, setting, expected) => {
  expect(isCompletePlush(type, setting)).toBe(expected);
});
