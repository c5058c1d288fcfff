/*
 * Drives the order list as a user would and checks the rows, the tabs with their counts, and the
 * variables of the requests. setup creates a type with statuses and orders, openType opens the
 * screen on it, and the small helpers below read tabs and rows back from the screen. Data is
 * sometimes changed behind the screen's back, to see whether a reload picks it up. Since requests
 * take time, nearly every step waits for its result before the next one starts.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import { Button } from '@/Components/Button';
import { company, hooks, openScreen, reports, signInAs, tap } from '@/Shell/testing';
import { goBack } from '@/Store/navigation';
import { events } from '@/Utilities/events';

/** A type with three statuses, and an order of 100 m for each status that is named. */
function setup(...standings: string[]) {
  const { id: orderTypeId } = company.create('OrderType', { name: '大货订单' });
  // Maps the name of a status to its id, so tests can write statuses.生产中.
  const statuses = Object.fromEntries(
    ['待确认', '生产中', '已发货'].map((name) => [
      name,
      company.create('OrderStatus', { orderTypeId, name }).id,
    ]),
  );
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  // Position decides the number and the customer: setup('待确认', '生产中') makes XS-1 for 客户1 and XS-2
  // for 客户2.
  const orders = standings.map((standing, index) => {
    const order = company.create('Order', {
      orderTypeId,
      statusId: statuses[standing],
      orderNumber: `XS-${index + 1}`,
      customerId: company.create('Customer', { name: `客户${index + 1}` }).id,
    });
    // The same line for each order. Its cost of 12.5 per metre is what the test on permissions
    // looks for.
    const line = { quantity: 100, quantityUnit: 'meter', cost: 12.5, priceUnit: 'rmb_meter' };
    company.create('OrderItem', { orderId: order.id, productVariantId: variant.id, ...line });
    return order;
  });
  return { orderTypeId, statuses, orders };
}

/**
 * Opens on the status 待确认, whatever the orders are. A null for completed is passed on as it is,
 * since the default of false applies only when the argument is left out.
 */
const openType = ({ orderTypeId, statuses }: ReturnType<typeof setup>, completed: boolean | null = false) =>
  openScreen('Order', { defaultFilterValue: { orderTypeId, orderStatusId: statuses.待确认, completed } });

/**
 * Reads the titles of the tabs from left to right, taking the first child of each text. With
 * selected: true it gives the chosen tab only.
 */
const tabs = (options?: { selected: boolean }) =>
  screen
    .queryAllByRole('tab', options)
    .flatMap((tab) => tab.queryAll(({ type }) => type === 'Text'))
    .map(({ children }) => children[0]);
const tabsBecome = (...titles: string[]) => waitFor(() => expect(tabs()).toEqual(titles));
const selected = () => tabs({ selected: true });

const asked = () => hooks.asked('orders');
/** The list reuses its rows, so they stand in any order. */
const listed = () => screen.queryAllByText(/^XS-/).map(({ children }) => children[0]);
/**
 * Compares as sets, so neither the order of the rows nor a number shown twice matters. Called
 * without numbers, it waits for an empty list.
 */
const lists = (...numbers: string[]) => waitFor(() => expect(new Set(listed())).toEqual(new Set(numbers)));

const newestFirst = { field: 'CreatedAt', direction: 'DESC' };

test('a type opens on its first status, and a tab narrows to another or to none', async () => {
  const own = setup('待确认', '生产中', '待确认');
  await openType(own);
  // The counts cover the whole type, not just the open tab: two, one and none make three.
  await tabsBecome('待确认 ( 2 )', '生产中 ( 1 )', '已发货 ( 0 )', '全部订单 ( 3 )');
  await lists('XS-1', 'XS-3');
  expect(selected()).toEqual(['待确认 ( 2 )']);
  expect(asked()).toMatchObject({ page: 1, perPage: 10, completed: false, orderBy: newestFirst });
  expect(asked()).not.toHaveProperty('urgentFirst');

  await tap('生产中 ( 1 )');
  await lists('XS-2');
  expect(asked().orderStatusId).toBe(own.statuses.生产中);
  await tap('全部订单 ( 3 )');
  await lists('XS-1', 'XS-2', 'XS-3');
  // The last tab drops the status but keeps the type.
  expect(asked()).toMatchObject({ orderStatusId: null, orderTypeId: own.orderTypeId });
});

test('filters, sort and the tab hold together', async () => {
  const own = setup('待确认', '待确认', '生产中');
  await openType(own, null);
  await lists('XS-1', 'XS-2');
  await tap('客户：请输入关键词');
  // The picker lies above the cards, though it comes first.
  await waitFor(() => expect(screen.getAllByText('客户1')).toHaveLength(2));
  await fireEvent.press(screen.getAllByText('客户1')[0]!);
  await lists('XS-1');
  // From here on the customer must be found in each request, through two sorts and a change of
  // tab.
  const { customerId } = own.orders[0]!;
  expect(asked()).toMatchObject({ customerId, urgentFirst: true, completed: null });

  // A new field starts descending, and pressing it again turns it to ascending.
  await tap('交付日期');
  await waitFor(() => expect(asked().orderBy).toEqual({ field: 'DueAt', direction: 'DESC' }));
  await tap('交付日期，降序');
  await waitFor(() => expect(asked().orderBy).toEqual({ field: 'DueAt', direction: 'ASC' }));
  await tap('全部订单 ( 1 )');
  await waitFor(() => expect(asked().orderStatusId).toBeNull());
  // The tab shows one order because the counts follow the filter as well.
  expect(asked()).toMatchObject({ customerId, orderBy: { field: 'DueAt', direction: 'ASC' } });
});

test('a list of one type offers the numbers of its own orders only', async () => {
  const { id: orderTypeId } = company.create('OrderType', { name: '样品订单' });
  // An order of another type, which must not turn up among the options.
  company.create('Order', { orderTypeId, orderNumber: 'YP-1' });
  await openType(setup('待确认'));
  await lists('XS-1');
  // The cards have these words, too.
  await fireEvent.press(screen.getAllByText('客户')[0]!);
  await fireEvent.press(await screen.findByRole('radio', { name: '订单号' }));
  await tap('订单号：请输入关键词');
  // In the list, and as an option.
  await waitFor(() => expect(screen.getAllByText('XS-1')).toHaveLength(2));
  expect(screen.queryByText('YP-1')).toBeNull();
});

test('where the chosen tab holds none of the orders that were searched for, theirs comes into sight', async () => {
  await openType(setup('待确认', '已发货'));
  await tabsBecome('待确认 ( 1 )', '生产中 ( 0 )', '已发货 ( 1 )', '全部订单 ( 2 )');
  // Tests have no real layout, so each tab is told that it is 150 wide.
  for (const tab of screen.getAllByRole('tab'))
    await fireEvent(tab.parent!, 'layout', { nativeEvent: { layout: { width: 150 } } });
  // An instance made only to get at the mocked scrollTo, which the mounted scroll view shares.
  const { scrollTo } = new (ScrollView as any)({});
  await tap('客户：请输入关键词');
  await waitFor(() => expect(screen.getAllByText('客户2')).toHaveLength(1));
  // Forgets earlier scrolling, so that only what follows the choice of customer counts.
  scrollTo.mockClear();
  await tap('客户2');
  await tabsBecome('待确认 ( 0 )', '生产中 ( 0 )', '已发货 ( 1 )', '全部订单 ( 1 )');
  // The order is in the third tab, behind two tabs of 150 each, hence 300.
  await waitFor(() => expect(scrollTo).toHaveBeenCalledWith({ x: 300 }));
  await screen.findByText('请点上面的“已发货 ( 1 )”');
  // The tab is brought into sight but not chosen; a hint asks the user to press it.
  expect(selected()).toEqual(['待确认 ( 0 )']);
});

test('a list opened for one customer keeps to him, whatever is sorted, filtered and lifted', async () => {
  const { orders } = setup('待确认', '待确认');
  const { id, customerId } = orders[0]!;
  // Both orders get the colour, so that only the customer can keep the second one out once red is
  // filtered for.
  company.update('Order', id, { colorTag: 'red' });
  company.update('Order', orders[1]!.id, { colorTag: 'red' });
  await openScreen('Order', { defaultFilterValue: { customerId, completed: null } });
  await lists('XS-1');
  // Runs some steps and expects exactly one more request, still for this customer. The count is
  // taken before the steps, which is why they come in as a function.
  const keeps = async (steps: () => Promise<unknown>, more: object) => {
    const before = hooks.count('orders');
    await steps();
    await waitFor(() => expect(hooks.count('orders')).toBe(before + 1));
    expect(asked()).toMatchObject({ customerId, ...more });
    await lists('XS-1');
  };
  await keeps(() => tap('交付日期'), { completed: null, orderBy: { field: 'DueAt' } });
  const choose =
    (...steps: string[]) =>
    async () => {
      for (const step of steps) await tap(step);
    };
  // Three choices in the filter panel lead to a single request, sent on 完成.
  await keeps(choose('筛选', '红色', '未完成', '完成'), { colorTag: 'red', completed: false });
  // Reset goes back to what the screen was opened with: completed is null again, not false.
  await keeps(choose('筛选', '重置', '完成'), { colorTag: null, completed: null });
});

test('the overdue switch starts afresh, also under a later filter or sort', async () => {
  const own = setup('待确认', '生产中');
  // Only the second order is overdue, and it isn't in the tab that opens. The switch has to leave
  // that tab to find it.
  company.update('Order', own.orders[1]!.id, { dueAt: '2020-01-01' });
  await openType(own);
  await lists('XS-1');
  await tap('筛选');
  await tap('红色');
  await tap('完成');
  // No order is red, so the list is empty. The switch must lift this filter, or the overdue order
  // would stay hidden.
  await lists();
  await tap('只看逾期订单');
  await lists('XS-2');
  expect(selected()).toEqual(['全部订单 ( 1 )']);
  expect(asked()).toMatchObject({ overdue: true, orderStatusId: null, colorTag: null, completed: false });

  await tap('只看逾期订单');
  await lists('XS-1');
  // Switching off brings back the status that the screen was opened with.
  expect(selected()).toEqual(['待确认 ( 1 )']);
  await tap('生产中 ( 1 )');
  // The list was descending by this field already, so the press turns it to ascending.
  await tap('创建时间');
  await lists('XS-2');
  expect(asked()).toMatchObject({
    overdue: null,
    orderStatusId: own.statuses.生产中,
    completed: false,
    orderBy: { field: 'CreatedAt', direction: 'ASC' },
  });
});

test('orders that need attention have tabs of their own, whose brackets change with a recount', async () => {
  const { orders } = setup('待确认', '待确认', '待确认');
  // One order is marked and one is late, which makes two that need attention. The third joins them
  // only later on.
  company.update('Order', orders[0]!.id, { issue: true });
  company.update('Order', orders[1]!.id, { dueAt: '2020-01-01' });
  await openScreen('Order', { defaultFilterValue: { issue: true, completed: false } });
  await tabsBecome('所有（2）', '交付延期（1）', '回款预警（0）', '标记异常（1）');
  await lists('XS-1', 'XS-2');
  await tap('只看逾期订单');
  await lists('XS-2');

  // Changed without the screen's knowledge. The press on the next tab reloads, and the counts go
  // from two to three and from one to two.
  company.update('Order', orders[2]!.id, { dueAt: '2020-01-01' });
  await tap('交付延期 ( 1 )');
  await lists('XS-2', 'XS-3');
  expect(asked()).toMatchObject({ issue: true, issueType: 'overdue', overdue: null, completed: false });
  // Spaced brackets follow a recount, where the first count had full-width ones without spaces.
  await tabsBecome('所有 ( 3 )', '交付延期 ( 2 )', '回款预警 ( 0 )', '标记异常 ( 1 )');
  await tap('所有 ( 3 )');
  await lists('XS-1', 'XS-2', 'XS-3');
  expect(asked().issueType).toBeNull();
});

test('without a type there are no tabs, and the switch works all the same', async () => {
  const { orders } = setup('待确认', '生产中');
  company.update('Order', orders[0]!.id, { dueAt: '2020-01-01' });
  await openScreen('Order');
  await lists('XS-1', 'XS-2');
  await tap('只看逾期订单');
  await lists('XS-1');
  await tap('只看逾期订单');
  await lists('XS-1', 'XS-2');
  // There is still no tab after the switch was used twice.
  expect(tabs()).toEqual([]);
  await tap('筛选');
  // Nothing was passed for completed, and the filter then stands on uncompleted.
  expect(screen.getByRole('radio', { name: '未完成' })).toBeChecked();
});

test('what the screens above have changed or added is there when they close, with new counts', async () => {
  const { orderTypeId, statuses, orders } = setup('待确认', '待确认');
  const change = () => company.update('Order', orders[0]!.id, { statusId: statuses.生产中 });
  const { customerId, statusId } = orders[1]!;
  const add = () => company.create('Order', { orderNumber: 'XS-3', customerId, orderTypeId, statusId });
  // These take the place of the real detail and creation screens. A press changes the data and
  // emits 'changed', which tells the list below that it is out of date.
  const Detail = () => <Button title="修改" onPress={() => (change(), events.emit('changed'))} />;
  const Wizard = () => <Button title="创建" onPress={() => (add(), events.emit('changed'))} />;
  await openScreen(
    'Order',
    { defaultFilterValue: { orderTypeId, orderStatusId: statuses.待确认 } },
    { OrderDetail: { getComponent: () => Detail }, CreateOrder: { getComponent: () => Wizard } },
  );
  await tap('XS-1');
  await tap('修改');
  // XS-1 has moved to 生产中 by now, so the open tab loses it and the counts shift from two and none
  // to one and one.
  await act(async () => goBack());
  await lists('XS-2');
  await tabsBecome('待确认 ( 1 )', '生产中 ( 1 )', '已发货 ( 0 )', '全部订单 ( 2 )');
  await tap('新建订单');
  await tap('创建');
  await act(async () => goBack());
  await lists('XS-2', 'XS-3');
});

test('a tab that fails to load can be loaded again, or left for another one', async () => {
  await openType(setup('待确认', '生产中'));
  await lists('XS-1');
  // Has to be queued before the press, as it answers the next request for orders.
  hooks.next({ message: '服务器繁忙' }, 'orders');
  await tap('生产中 ( 1 )');
  await tap('重试');
  await lists('XS-2');
  hooks.next({ message: '服务器繁忙' }, 'orders');
  await tap('已发货 ( 0 )');
  await waitFor(() => expect(screen.getByText('重试')).toBeOnTheScreen());
  // The failed tab is left without a retry, and its error must not stick to the one chosen next.
  await tap('待确认 ( 1 )');
  await lists('XS-1');
});

// How often each text is expected for a role: the first sees everything, the second no costs, the
// third neither costs nor customers, nor the button for a new order.
test.each([
  ['王建国', { 成本: 1, 客户1: 1, 客户: 1, 新建订单: 1 }],
  ['陈思远', { 成本: 0, 客户1: 1, 客户: 1, 新建订单: 1 }],
  ['马小军', { 成本: 0, 客户1: 0, 客户: 0, 新建订单: 0 }],
])('%s sees costs and customers as the role permits', async (name, expected) => {
  await signInAs(name);
  await openType(setup('待确认'));
  // Costs stand on the lines, so the card must be unfolded before their absence proves anything.
  await tap('展开 ( 1 )');
  await screen.findByText('数量 100 米');
  const count = (found: unknown[]) => found.length;
  await waitFor(() =>
    expect({
      成本: count(screen.queryAllByText('成本 12.5 元/米')),
      客户1: count(screen.queryAllByText('客户1')),
      客户: count(screen.queryAllByLabelText(/^客户：/)),
      新建订单: count(screen.queryAllByLabelText('新建订单')),
    }).toEqual(expected),
  );
  // Roles differ in what they see of the order, not in whether it is listed.
  expect(listed()).toEqual(['XS-1']);
});

test('several orders are completed at once, also after one of them was refused', async () => {
  const { orders } = setup('待确认', '待确认', '待确认');
  await openScreen('Order');
  await lists('XS-1', 'XS-2', 'XS-3');
  await tap('更多');
  await tap('批量操作');
  // XS-3 is tapped twice, which ticks and unticks it, so two remain.
  for (const number of ['XS-1', 'XS-2', 'XS-3', 'XS-3']) await tap(number);
  expect(screen.getAllByRole('checkbox', { checked: true })).toHaveLength(2);
  // The one ticked first is completed, the other isn't.
  hooks.next({}, 'updateOrder');
  // The answers are used up in turn: the first update goes through, the second is refused.
  hooks.next({ message: '订单已锁定' }, 'updateOrder');
  await tap('置为已完成 ( 2 )');
  await tap('确认更新');
  await waitFor(() => expect(reports).toEqual(['error 订单 XS-1 已保存，但没有全部完成：订单已锁定']));
  // The completed order leaves both the list and the selection, so the next try covers only the
  // one that was refused.
  await lists('XS-2', 'XS-3');
  await tap('置为已完成 ( 1 )');
  await tap('确认更新');
  await lists('XS-3');
  expect(orders.map(({ id }) => !!company.find('Order', id)!.completedAt)).toEqual([true, true, false]);
  // Success ends the selection, and the checkboxes go with it.
  expect(screen.queryByRole('checkbox')).toBeNull();
});
