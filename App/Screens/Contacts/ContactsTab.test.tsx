/*
 * Tests the contacts tab through its customer directory: the list and its amounts, filters, the
 * way to other screens, merging, and what a role may see. Each test starts with two customers,
 * only one of which has a phone, a number, a seller and debts. The array of segments is shared by
 * all tests, so one that adds a segment has to take it away again.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Linking, Text } from 'react-native';
import { company, hooks, openScreen, reports, signInAs, tap, type } from '@/Shell/testing';
import { goBack } from '@/Store/navigation';
import { defineRoutes } from '@/Store/routes';
import store from '@/Store/store';
import { events } from '@/Utilities/events';
import { contactSegments } from './contactSegments';

/**
 * A route that draws nothing but a name, which is enough to tell that navigation arrived there.
 */
const page = (name: string) => ({ getComponent: () => () => <Text>{name}</Text> });

const tab = defineRoutes({ Contacts: { getComponent: () => require('./ContactsTab').ContactsTab } });
const further = defineRoutes({
  CustomerDetail: page('客户详情'),
  MergeCustomers: page('合并'),
  CreateCustomer: page('新建客户'),
});

/** The customers alone, whatever other directories there are. */
contactSegments.length = 1;

/**
 * Further routes are registered only by the tests that leave the tab.
 */
const open = (routes = {}) => openScreen('Contacts', undefined, { ...tab, ...routes });
/**
 * The route on top of the stack; its params tell what was passed on.
 */
const shown = () => store.getState().nav.routes.at(-1);
const asked = () => hooks.asked('customersGroupedWithMeta');

beforeEach(() => {
  const seller = company.called('Employee', '陈思远');
  const owing = company.create('Customer', {
    name: '杭州云裳服饰',
    number: 'KH0001',
    phone: '0571-8288 1234',
    connectorIds: [seller!.id],
  });
  for (const currencyUnit of ['rmb', 'usd']) {
    company.create('CurrencyAccount', { customerId: owing.id, currencyUnit });
  }
  const customerId = owing.id;
  // More decimals than money is shown with: the list has to round this to 1,200.5.
  company.create('Receivable', { customerId, amount: 1200.49885, currencyUnit: 'rmb' });
  company.create('Receivable', { customerId, amount: 80, currencyUnit: 'usd', items: [{ amount: 80 }] });
  company.create('Deposit', { customerId, amount: 300, currencyUnit: 'rmb' });
  // Without phone, number or debts, this one must get no call button and must drop out among the
  // debtors.
  company.create('Customer', { name: '宁波锦达制衣厂' });
  // Emptied so that each test looks only at the requests it caused itself.
  hooks.log.length = 0;
});

test('customers stand by initial with what they owe, and one with a number can be called', async () => {
  // Mocked so that nothing is really dialled and the address can be checked.
  const call = jest.spyOn(Linking, 'openURL').mockResolvedValue();
  await open();
  await screen.findByText('杭州云裳服饰 - KH0001');
  for (const letter of ['H', 'N']) await screen.findByRole('heading', { name: letter });
  screen.getByText('欠 1,200.5 元');
  screen.getByText('定 300 元');
  screen.getByText('共 2 位客户');
  expect(screen.getAllByRole('button', { name: /^呼叫/ })).toHaveLength(1);
  await tap('呼叫杭州云裳服饰');
  // The dash and the space in 0571-8288 1234 must not reach the dialler.
  expect(call).toHaveBeenCalledWith('tel:057182881234');
});

test('one filter takes the place of another, while debtors stay debtors', async () => {
  await open();
  await tap('欠款客户');
  await screen.findByText('共 1 位客户');

  await tap('销售');
  await tap('销售：请输入关键词');
  await tap('陈思远');
  await tap('完成');
  // The seller filter joins the debtor filter instead of replacing it.
  await waitFor(() =>
    expect(asked()).toMatchObject({ connectorIds: [expect.any(String)], hasRemainderAmount: true }),
  );

  const tag = company.create('Tag', { name: '老客户', tagType: 'customer' });
  await tap('标签');
  await tap('标签：请输入关键词');
  await tap('老客户');
  await tap('完成');
  // The tag takes the seller's place, so `connectorIds` has to go back to null.
  await waitFor(() => expect(asked()).toMatchObject({ tagIds: [tag.id], connectorIds: null }));

  await tap('联系人姓名');
  await type('联系人姓名', '没有这个人');
  await waitFor(() =>
    expect(asked()).toMatchObject({
      tagIds: null,
      pyNameCont: null,
      contactNameCont: '没有这个人',
      hasRemainderAmount: true,
    }),
  );
  await screen.findByText('共 0 位客户');

  // What still narrows the list can be taken away, though another box stands there.
  await tap('代号');
  // The clear button acts on the contact name still in force, though the box for the code is the
  // one now open.
  await tap('清除');
  await waitFor(() => expect(asked()?.contactNameCont).toBeNull());
  expect(screen.queryByRole('button', { name: '清除' })).toBeNull();
  // Makes the next list request fail, so that the retry has something to recover from.
  hooks.next({ message: '服务器繁忙' }, 'customersGroupedWithMeta');
  await tap('全部客户');
  await tap('重试');
  await screen.findByText('共 2 位客户');
});

test('a customer created elsewhere appears, and a customer leads to its detail', async () => {
  await open(further);
  await screen.findByText('共 2 位客户');
  const { id } = company.create('Customer', { name: '苏州新客户' });
  // The customer was created without the screen's doing; the event tells the list to ask again.
  // `act` lets the resulting updates settle.
  await act(async () => events.emit('changed'));
  await tap('苏州新客户');
  await screen.findByText('客户详情');
  expect(shown()?.params).toEqual({
    id,
    name: '苏州新客户',
    defaultFilterValue: { customerId: id, status: null, statuses: null },
  });
});

test('merging takes at least two customers', async () => {
  await open(further);
  // Stops after the confirmation and leaves the outcome to the caller, since one customer ends in
  // an error and two lead to the merge screen.
  const chooseToMerge = async (...names: string[]) => {
    await tap('更多');
    await tap('合并客户');
    for (const name of names) await fireEvent.press(await screen.findByRole('checkbox', { name }));
    await tap('完成');
  };
  await chooseToMerge('杭州云裳服饰');
  expect(reports).toEqual(['error 请至少选择两位客户进行合并']);
  await chooseToMerge('杭州云裳服饰', '宁波锦达制衣厂');
  await screen.findByText('合并');
  expect(shown()?.params?.customers).toMatchObject([{ label: '杭州云裳服饰' }, { label: '宁波锦达制衣厂' }]);
  await act(async () => goBack());

  // A second customer of the same name: the name alone no longer tells them apart, so the labels
  // add the number, or the phone where there is no number.
  company.create('Customer', { name: '杭州云裳服饰', phone: '13900000000' });
  await act(async () => events.emit('changed'));
  await chooseToMerge('杭州云裳服饰 - KH0001', '杭州云裳服饰 - 13900000000');
  await screen.findByText('合并');
});

test('a role without the customer right sees no customer, also when it was touched before the role was known', async () => {
  await signInAs('马小军');
  await open();
  await screen.findByText('您无权查看此页面');
  // The first screen has to be gone before another employee signs in.
  await act(async () => screen.unmount());

  contactSegments.push({ value: 'factory', label: '工厂', ...page('工厂列表') });
  await signInAs('冯大勇');
  // Keeps the role unknown for now, so the customers tab is still there to be touched.
  const answer = hooks.hold('currentStaff');
  await open();
  await tap('客户');
  answer();
  await screen.findByText('工厂列表');
  // Undoes the push above, as the array outlives this test.
  contactSegments.pop();
  expect(screen.queryByText('客户')).toBeNull();
  // Hiding the directory is not enough: the customers must not even have been requested, by either
  // employee.
  expect(hooks.count('customersGroupedWithMeta')).toBe(0);
});
