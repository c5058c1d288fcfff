/*
 * Drives the supplier screens against a simulated company: creating one, showing one, and hiding
 * what a role may not know. The tests act by visible text, then check three places: the messages
 * in reports, the current route and the records of the company. The supplier helper prepares the
 * record for the last two tests.
 */
import { screen, userEvent, waitFor } from '@testing-library/react-native';
import {
  answerOnce,
  company,
  openScreen,
  payload,
  reports,
  secondThought,
  signInAs,
  tap,
  type,
} from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';

/**
 * Compares the whole history of messages, so it fits while few have been given. Later steps look
 * at the last one alone.
 */
const tells = (...expected: string[]) => waitFor(() => expect(reports).toEqual(expected));

test('a form gets its new supplier, and one who is there already leaves what was typed', async () => {
  const property = company.create('Property', { name: '主营', attachedModel: 'Supplier' });
  const callback = jest.fn();
  await openScreen('CreateSupplier', { callback });
  await screen.findByText('周雅琴');
  await type('供应商名', '宏达织造');
  await type('主营', '斜纹坯');
  await type('账期时间', '-30');
  await type('详细地址', '轻纺路 1 号');
  await userEvent.press(screen.getByRole('button', { name: '创建供应商' }));
  await tells('error 账期时间不能为负数');
  await type('账期时间', '30');
  // Makes the next creation fail with an error inside the payload. The answer serves once, so the
  // press after it reaches the company.
  answerOnce(
    'createSupplier',
    payload('createSupplier', { supplier: null, error: { code: 1, message: '供应商已存在' } }),
  );
  await userEvent.press(screen.getByRole('button', { name: '创建供应商' }));
  await waitFor(() => expect(reports.at(-1)).toBe('error 供应商已存在'));
  // A refusal must neither leave the form nor call back.
  expect([currentRoute()?.name, callback.mock.calls]).toEqual(['CreateSupplier', []]);
  // Only the name is typed again. The address, the property and the 30 days checked below must
  // therefore have outlived both failures.
  await type('供应商名', '恒力坯布');
  await secondThought();
  await userEvent.press(screen.getByRole('button', { name: '创建供应商' }));
  await waitFor(() => expect(reports.at(-1)).toBe('success 创建成功'));
  const made = company.called('Supplier', '恒力坯布');
  expect(company.list(made, 'addresses')).toMatchObject([{ street: '轻纺路 1 号' }]);
  // The connector was not typed by the test: it is the employee whose name the form showed on
  // opening.
  expect(made).toMatchObject({
    billingInterval: 30,
    connectorIds: [company.called('Employee', '周雅琴').id],
    properties: [expect.objectContaining({ propertyId: property.id, value: '斜纹坯' })],
  });
  expect(callback).toHaveBeenCalledWith(expect.objectContaining({ id: made.id, name: '恒力坯布' }));
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
});

/**
 * Makes a supplier with exactly one account and one purchase, which the counts "( 1 )" rely on,
 * and returns the id for the route.
 */
const supplier = () => {
  const { id } = company.create('Supplier', {
    name: '恒力坯布',
    phone: '13700000000',
    depositAmount: 8000,
    billingInterval: 0,
  });
  company.create('OrganizationAccount', {
    name: '恒力对公',
    number: '6222-1',
    supplierId: id,
  });
  company.create('RawClothsReception', {
    number: 'CG-9',
    status: 'purchased',
    variantCategory: 'raw',
    shipperType: 'Supplier',
    shipperId: id,
    currencyUnit: 'rmb',
    items: [],
  });
  return id;
};

test('a supplier is shown with his accounts and with what was bought from him', async () => {
  await openScreen('SupplierDetail', { supplierId: supplier() });
  await screen.findByText('收款账户 ( 1 )');
  await tap('删除恒力对公');
  await tap('确认');
  await tells('success 删除收款账户成功');
  await screen.findByText('收款账户 ( 0 )');
  await tap('采购记录 ( 1 )');
  await screen.findByText(/共计 1 条采购记录/);
  await tap('CG-9');
  expect(currentRoute()?.name).toBe('RawClothReceptionPurchaseDetail');
});

// The second column lists which of the three texts the named employee may see, in the order of the
// array all, since filter keeps that order.
test.each([
  ['唐丽华', ['13700000000', '定金金额', '联系地址 ( 0 )']],
  ['郑国栋', []],
])('%s sees of a supplier what the role may know', async (name, seen) => {
  const supplierId = supplier();
  await signInAs(name);
  await openScreen('SupplierDetail', { supplierId });
  await tap('恒力坯布');
  // Waits for a text that both roles get. Without it, the empty expectation could pass before the
  // details are drawn.
  await screen.findByText('创建时间');
  const all = ['13700000000', '定金金额', '联系地址 ( 0 )'];
  await waitFor(() => expect(all.filter((text) => screen.queryAllByText(text).length)).toEqual(seen));
});
