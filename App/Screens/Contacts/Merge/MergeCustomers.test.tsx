/*
 * Merges records through the screen and checks which operation and input go out, what the user is
 * told and, for customers, what becomes of the records. The records are created first and then
 * handed over as route params, the way a list does it.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, tap, tapInVain } from '@/Shell/testing';

/**
 * Keeps the order of the names, so a test can tell the kept record from the others by position.
 */
const made = (type: string, ...names: string[]) =>
  names.map((name) => ({ value: company.create(type, { name }).id, label: name }));
/**
 * Takes the last merge in the log. Raw cloths are replaced rather than merged, hence the two
 * prefixes; it throws if nothing was sent.
 */
const input = () =>
  hooks.log.findLast(({ operation }) => /^(merge|replace)/.test(operation!))!.variables.input;

test('what named a merged customer names the one that is kept, after a refusal too', async () => {
  const customers = made('Customer', '云裳', '云裳服饰', '云裳制衣');
  // The order belongs to a customer that goes, so its later `customerId` proves that it was handed
  // over.
  const order = company.create('Order', { orderNumber: 'XS-1', customerId: customers[2]!.value });
  await openScreen('MergeCustomers', { customers });
  await screen.findByText('选择客户');
  // Nothing is chosen yet, so the press must not send anything.
  await tapInVain('合并');
  expect(hooks.count('mergeCustomers')).toBe(0);

  hooks.next({ message: '客户正在审核' }, 'mergeCustomers');
  await tap('云裳服饰');
  await tap('合并');
  await waitFor(() => expect(reports).toEqual(['error 客户正在审核']));
  // The choice outlives the refusal, so the second press needs no new one.
  expect(screen.getByRole('radio', { name: '云裳服饰' })).toBeChecked();
  await tap('合并');
  await waitFor(() => expect(reports.at(-1)).toBe('success 合并成功'));
  const [first, kept, third] = customers.map(({ value }) => value);
  expect(input()).toEqual({ id: kept, otherIds: [first, third] });
  expect(company.find('Order', order.id)).toMatchObject({ customerId: kept });
  expect(company.find('Customer', first!)).toBeUndefined();
});

test.each([
  ['supplier', 'Supplier', '供应商', 'mergeSuppliers'],
  ['factory', 'Factory', '工厂', 'mergeFactories'],
  ['productVariant', 'ProductVariant', '规格', 'mergeProductVariants'],
  ['rawCloth', 'RawCloth', '坯布', 'replaceRawCloth'],
])('the list of each kind merges its own: %s', async (type, record, word, operation) => {
  const customers = made(record, '甲', '乙');
  await openScreen('MergeCustomers', { customers, type, title: `选择${word}` });
  await screen.findByText(`选择${word}`);
  await tap('乙');
  await tap('合并');
  await waitFor(() => expect(reports).toEqual(['success 合并成功']));
  expect(hooks.count(operation)).toBe(1);
  const [other, kept] = customers.map(({ value }) => value);
  // Only raw cloths name the kept record `replaceWith`; the other kinds send it as `id`.
  expect(input()).toEqual(
    type === 'rawCloth' ? { ids: [other], replaceWith: kept } : { id: kept, otherIds: [other] },
  );
});

test('goods that are counted in different units become one only once that was asked', async () => {
  const [metres, kilograms] = made('RawCloth', '斜纹', '绒布');
  const customers = [
    { ...metres!, unit: '米' },
    { ...kilograms!, unit: '公斤' },
  ];
  await openScreen('MergeCustomers', { customers, type: 'rawCloth' });
  await tap('斜纹');
  await tap('合并');
  await screen.findByText(/绒布 以公斤计/);
  // The question has to come before the request, not after it.
  expect(hooks.count('replaceRawCloth')).toBe(0);
  await tap('仍要合并');
  await waitFor(() => expect(reports).toEqual(['success 合并成功']));
});
