import { act, screen, waitFor, within } from '@testing-library/react-native';
import { setBadgeCountAsync } from 'expo-notifications/build/setBadgeCountAsync';
import { Text } from 'react-native';
import { Button } from '@/Components/Button';
import { EventTrackerIdentity } from '@/Data/connection/tracker';
import { changeSession, readSession } from '@/Data/session';
import { storage } from '@/Platform/storage';
import { linkDevice, readLinkedDevice } from '@/Scanning/Devices/linkedDevice';
import { goBack, navigate, opens } from '@/Store/navigation';
import { defineRoutes } from '@/Store/routes';
import shoppingCart from '@/Store/shoppingCart';
import store from '@/Store/store';
import { events } from '@/Utilities/events';
import { company, hooks, openScreen, signInAs, tap, type } from '../testing';

jest.mock('expo-notifications/build/setBadgeCountAsync', () => ({
  setBadgeCountAsync: jest.fn(async () => true),
}));

/**
 * The page shows nothing but its name, so finding that text proves which route was opened.
 */
const page = (name: string) => ({
  getComponent: () => () => <Text>{name}</Text>,
});

/** The tab as a screen of its own, and some to which it leads. */
const routes = defineRoutes({
  Work: { getComponent: () => require('./Work').Work },
  Order: {
    // The button's text occurs nowhere in the menu, so a test can tell by it that the order page
    // is really there.
    getComponent: () => () => (
      <>
        <Text>订单列表</Text>
        <Button title="新建订单" onPress={opens('CreateOrder')} />
      </>
    ),
  },
  Productions: page('生产列表'),
  BatchCloths: page('按缸号的布匹'),
  RawBatchCloths: page('逐匹的布匹'),
  Auditings: page('审核列表'),
});

const open = () => openScreen('Work', undefined, routes);
const params = () => store.getState().nav.routes.at(-1)?.params;
/**
 * Reads the section names in the order of the tabs. Without a menu it gives an empty list instead
 * of throwing, which lets a test assert that nothing is drawn yet.
 */
const sections = () =>
  screen.queryAllByRole('tab').map((tab) => within(tab).getByText(/./).props.children as string);
const favour = (...texts: [text: string, route: string][]) =>
  store.dispatch(
    shoppingCart.addOftenUsedWorkTabItems(texts.map(([text, route]) => ({ id: text, text, route }))),
  );

// Order types and production categories are created because menu entries come from them: 大货订单 and
// 现货订单 from the types, 染色外发 from the category.
beforeEach(async () => {
  for (const name of ['大货订单', '现货订单']) {
    const type = company.create('OrderType', { name });
    company.create('OrderStatus', { name: '待确认', orderTypeId: type.id });
  }
  company.create('ProductionCategory', { name: '染色', batchCategory: 'goods' });
  const allowed: Record<string, string[]> = {
    root: ['Order', 'Productions', 'RawBatchCloths'],
    seller: ['Order'],
  };
  // Only root and seller are given pages here. Other roles stay as they are, and the test of
  // people who may open nothing relies on that.
  for (const { id, name } of company.all('Role')) {
    if (allowed[name]) company.update('Role', id, { appMenuAllowed: allowed[name] });
  }
  favour();
  await storage.remove('isDyeVat');
  // Emptied in place, because the hooks go on writing to this same array.
  hooks.log.length = 0;
});

// 常用 is expected for both people although no favourites were set, so that section does not depend
// on having any.
test.each([
  ['周雅琴', ['常用', '样品', '销售', '生产', '仓库']],
  ['陈思远', ['常用', '销售']],
])('%s sees what the role permits', async (name, expected) => {
  await signInAs(name);
  await open();
  await waitFor(() => expect(sections()).toEqual(expected));
});

// The role is changed on the server only after the message is shown, so the entry can come from
// nothing but the tap on 刷新.
test.each(['曹阿姨', '彭新宇'])('%s, who may open nothing, is told so and can look again', async (name) => {
  await signInAs(name);
  await open();
  await screen.findByText('请联系管理员为您的角色开通，或稍后再来看看');
  const staff = company.called('Employee', name);
  const seller = company.called('Role', 'seller');
  company.update('Employee', staff.id, { roleId: seller.id });
  await tap('刷新');
  await tap('大货订单');
  await screen.findByText('新建订单');
});

// The refusal hits a counter, not one of the queries that make up the menu. Even so the menu has
// to follow the new role: 销售 goes and 生产 comes.
test('what the role may do no longer leaves the menu with the first refusal', async () => {
  await signInAs('陈思远');
  await open();
  await waitFor(() => expect(sections()).toEqual(['常用', '销售']));
  const role = company.all('Role').find(({ name }) => name === 'seller')!;
  company.update('Role', role.id, { appMenuAllowed: ['Productions'] });
  hooks.next({ code: 40002 }, 'auditingCount');
  events.emit('updateHeaderData');
  await waitFor(() => expect(sections()).toEqual(['常用', '生产']));
});

test('a pull brings the pages that the role has been given since', async () => {
  await signInAs('陈思远');
  await open();
  await waitFor(() => expect(sections()).toEqual(['常用', '销售']));
  const role = company.all('Role').find(({ name }) => name === 'seller')!;
  company.update('Role', role.id, { appMenuAllowed: ['Order', 'Productions'] });
  // The list is found by its refresh control, whose handler is then called directly in place of a
  // pulling gesture.
  const [list] = screen.root!.queryAll(({ props }) => !!props.refreshControl);
  await act(async () => list!.props.refreshControl.props.onRefresh());
  await waitFor(() => expect(sections()).toEqual(['常用', '销售', '生产']));
});

test('the server is asked for nothing twice, and what failed is asked for again', async () => {
  hooks.next({ message: '服务器繁忙' }, 'orderTypes');
  await open();
  await screen.findByText('染色外发');
  expect(screen.queryByText('大货订单')).toBeNull();
  // Waiting for the devices request makes sure that it is in the log before the log is checked for
  // repeats.
  await waitFor(() => expect(hooks.count('devices')).toBe(1));
  // Operation and variables together make up a request, so the same operation with other variables
  // is no repeat. The set drops doubles, and the lists are equal only if there were none.
  const asked = hooks.log.map(({ operation, variables }) => `${operation} ${JSON.stringify(variables)}`);
  expect(asked).toEqual([...new Set(asked)]);

  await act(async () => events.emit('updateHeaderData'));
  await screen.findByText('大货订单');
  // Two requests are the failed one and its repetition. The categories had arrived the first time
  // and stay at one.
  expect(hooks.count('orderTypes')).toBe(2);
  expect(hooks.count('productionCategories')).toBe(1);
});

// While the order types are held back, both counters already show 1 but there is no tab at all.
// Once the answer is let through, 染色外发 is looked up without waiting, because it has to come
// together with 大货订单.
test('the menu shows when it is whole, so that no entry moves under a finger', async () => {
  const answer = hooks.hold('orderTypes');
  company.create('Order', { issue: true });
  company.create('Production', { status: 'pending' });
  await open();
  await screen.findByLabelText('异常订单 1');
  await screen.findByLabelText('待排生产 1');
  expect(sections()).toEqual([]);
  answer();
  await screen.findByText('大货订单');
  screen.getByText('染色外发');
});

// The held answer is released only after 染色外发 has appeared, so the menu must have stopped waiting
// by itself. The late entries then join it.
test('one answer that hangs keeps the rest of the menu back for a moment only', async () => {
  const answer = hooks.hold('orderTypes');
  await open();
  await screen.findByText('染色外发');
  expect(screen.queryByText('大货订单')).toBeNull();
  answer();
  await screen.findByText('大货订单');
});

// The failed order types arrive with the second round and push new entries into a menu that is
// already visible. That is the moment at which a finger could hit the wrong one.
test('a tap at the moment when entries move is not taken for one on what came there', async () => {
  hooks.next({ message: '服务器繁忙' }, 'orderTypes');
  await open();
  await screen.findByText('染色外发');
  const now = Date.now();
  // With the clock standing still, no time passes between the arrival of the entries and the first
  // tap, however slow the machine is. That tap must leave the route at Work; the same tap 500 ms
  // later must open the orders.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(now);
  await act(async () => events.emit('updateHeaderData'));
  await screen.findByText('大货订单');
  await tap('大货订单');
  expect(store.getState().nav.routes.at(-1)?.routeName).toBe('Work');
  clock.mockReturnValue(now + 500);
  await tap('大货订单');
  await screen.findByText('订单列表');
  // Later tests would otherwise run with a clock that stands still.
  clock.mockRestore();
});

test('when nothing can be loaded, there is a way to try again', async () => {
  // No operation is named and the failure has no end, so all requests fail until the hooks are
  // reset.
  hooks.next({ message: '服务器繁忙', times: Infinity });
  await open();
  await screen.findByText('加载失败');
  expect(screen.getByText('服务器繁忙')).toBeOnTheScreen();
  hooks.reset();
  await tap('重试');
  await screen.findByText('大货订单');
});

// The counter goes from 0 to 1 while the tab is in front. The second order is created under the
// order page, and the counter reaches 2 only after going back.
test('counters follow the work of others, but not while the tab is covered', async () => {
  await open();
  await screen.findByLabelText('异常订单 0');
  company.create('Order', { issue: true });
  await act(async () => events.emit('updateHeaderData'));
  await screen.findByLabelText('异常订单 1');

  await tap('异常订单 1');
  await screen.findByText('订单列表');
  expect(params()).toEqual({ defaultFilterValue: { issue: true, completed: false } });
  const before = hooks.count('issueCountOrderNum');
  company.create('Order', { issue: true });
  // Twenty minutes pass on the fake clock, enough to expose a timer that still runs under the
  // other page. The two exceptions stay real so that pending asynchronous work can go on
  // meanwhile.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask'] });
  await act(() => jest.advanceTimersByTimeAsync(1_200_000));
  jest.useRealTimers();
  events.emit('updateHeaderData');
  // Neither the elapsed time nor the event may have sent a request, so the number is the one taken
  // after leaving the tab.
  expect(hooks.count('issueCountOrderNum')).toBe(before);
  await act(async () => goBack());
  await screen.findByLabelText('异常订单 2');

  await tap('待审核项 0');
  await screen.findByText('审核列表');
  expect(params()).toEqual({ defaultFilterValue: { variantCategory: null } });
});

test('favourites are shown as far as they are permitted, and rolls as the user likes to see them', async () => {
  favour(['成品布匹', 'RawBatchCloths'], ['现货订单', 'Order']);
  await open();
  // Two matches are the favourite and the same entry in its own section.
  await waitFor(() => expect(screen.getAllByText('成品布匹')).toHaveLength(2));
  expect(screen.getAllByText('现货订单')).toHaveLength(2);

  await tap('成品布匹');
  await screen.findByText('逐匹的布匹');
  await act(async () => goBack());
  // The route of the entry stays RawBatchCloths; this stored setting alone turns the next tap
  // towards the pages by dye lot.
  await storage.set('isDyeVat', 'true');
  await tap('成品布匹');
  await screen.findByText('按缸号的布匹');
});

test('the search finds entries of all sections', async () => {
  await open();
  await screen.findByText('染色外发');
  await tap('搜索功能');
  await type('请输入关键字进行搜索', '现货');
  const found = await screen.findAllByText('现货订单');
  // The menu stays mounted behind the search. 染色外发 is found once, in the menu only, while 现货订单 is
  // found twice, in the menu and among the results.
  expect(screen.getAllByText('染色外发')).toHaveLength(1);
  expect(found).toHaveLength(2);
  await tap('现货订单');
  await screen.findByText('订单列表');
  expect(params()).toMatchObject({ defaultFilterValue: { orderTypeId: expect.any(String) } });
});

// No to-dos are created, so the three unread notifications make up the whole number on the icon.
// The sheet behind 更多 shows the same 3.
test('the icon counts unread notifications and open to-dos', async () => {
  const receiverId = (await readSession()).userId;
  for (let unread = 0; unread < 3; unread++) company.create('Notification', { receiverId, read: false });
  await open();
  await waitFor(() => expect(setBadgeCountAsync).toHaveBeenLastCalledWith(3));
  await tap('更多');
  await screen.findByText('3');
});

// The first opening only leaves a mark in the session and sends no refresh. Going to Root and back
// is the second opening, which finds the mark and exchanges both tokens.
test('every opening but the first after a sign-in renews the tokens; only the first is counted', async () => {
  EventTrackerIdentity.ShareInstance().clearXET();
  await open();
  await waitFor(async () => expect((await readSession()).needRefreshToken).toBe('true'));
  expect(hooks.count('refreshToken')).toBe(0);

  const before = await readSession();
  await act(async () => navigate('Root'));
  await act(async () => navigate<string>('Work'));
  await waitFor(async () => expect((await readSession()).refreshToken).not.toBe(before.refreshToken));
  expect((await readSession()).token).not.toBe(before.token);
  expect(hooks.count('refreshToken')).toBe(1);
  expect(company.events).toEqual([{ event: 'open', payload: {} }]);
  // The session outlives the test, and with the mark left in it the next opening would renew
  // tokens too.
  await changeSession({ needRefreshToken: '' });
});

// The device was linked under another name and an older address. Only the address is taken from
// the server; the name given at linking stays.
test('the linked printer is found again at its new address', async () => {
  const device = company.create('Device', { name: '打印机', privateIp: '192.168.1.9', status: 'online' });
  await linkDevice({ ...device, name: '仓库', privateIp: '192.168.1.2' });
  await open();
  await waitFor(async () =>
    expect(await readLinkedDevice()).toMatchObject({
      printDeviceName: '仓库',
      printDevicePrivateIp: '192.168.1.9',
    }),
  );
});
