/*
 * Drives the customer screens as a user would, by tapping labels, and compares what is then shown,
 * reported, stored and asked for. `setup` fills the mock `company` with a customer and his people,
 * `open` brings his screen up, and `choose` picks an entry of its menu. Results are read from
 * three shared places: `reports` for messages, the store for routes and drafts, and `hooks` for
 * the queries and changes that were sent. Tests that need another user call `signInAs` before
 * opening the screen.
 */
import { act, screen, userEvent, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { withData } from '@/Data/withData';
import { startTasks } from '@/Shell/Tasks/tasks';
import {
  company,
  hooks,
  openScreen,
  reports,
  secondThought,
  signInAs,
  tap,
  tapInVain,
} from '@/Shell/testing';
import orderFormDraft from '@/Store/Drafts/orderFormDraft';
import { goBack, navigate } from '@/Store/navigation';
import store from '@/Store/store';
import { dialogs } from '@/Utilities/dialog';
import { CustomerLink } from '../CustomerLink';
import { fetchCustomerById } from '../queries';
import { CustomerDetailTabs } from './CustomerDetailTabs';

const staff = (name: string) => company.called('Employee', name);
/**
 * Compares the whole list of reports, so a message too many fails as surely as a missing one, and
 * the order counts too.
 */
const tells = (...expected: string[]) => waitFor(() => expect(reports).toEqual(expected));
/**
 * The last route of the stack is the screen on top.
 */
const shown = () => store.getState().nav.routes.at(-1)!;
/**
 * Stands in for a screen that only has to be reachable: it renders nothing, and the tests look at
 * the route instead.
 */
const page = { getComponent: () => () => null };

/**
 * `more` is spread last, so a test may add fields to the customer or replace the usual ones, as
 * `setup({ name: '锦达服饰' })` does.
 */
function setup(more: object = {}) {
  const customer = company.create('Customer', { name: '云裳服饰', taxInclusive: true, ...more });
  const contact = company.create('Contact', {
    name: '张三',
    mobile: '13900000000',
    contactableId: customer.id,
    contactableType: 'Customer',
  });
  // The order of creation matters: 一号 comes first and so is the default address, and the tests
  // refer to the three by their index.
  const addresses = ['一', '二', '三'].map((street) =>
    company.create('Address', {
      province: '浙江省',
      city: '绍兴市',
      street: `${street}号`,
      category: '仓库',
      addressableId: customer.id,
      addressableType: 'Customer',
    }),
  );
  return { customer, contact, addresses };
}

/**
 * `more` comes after the usual filter and may replace it, while `routes` adds screens that the
 * test wants to reach from here.
 */
const open = (id: string, more: object = {}, routes = {}) =>
  openScreen('CustomerDetail', { id, defaultFilterValue: { customerId: id }, ...more }, routes);
/**
 * The entries are found only once the menu is open, hence two taps for each choice.
 */
const choose = async (entry: string) => {
  await tap('更多');
  await tap(entry);
};

beforeAll(startTasks);

test('an address becomes the default one, and contacts go after a question', async () => {
  const { customer, addresses } = setup();
  await open(customer.id);
  await screen.findByText('浙江省绍兴市一号');
  // Three addresses but two buttons, since the first is the default already.
  expect(screen.getAllByText('设为默认')).toHaveLength(2);
  await tap('设为默认');
  const [first, second, third] = addresses.map(({ id }) => id);
  // The third address was moved: its id leads, and the other two follow in their former order, so
  // 1, 2, 3 becomes 3, 1, 2.
  await waitFor(() =>
    expect(company.list(company.find('Customer', customer.id)!, 'addresses').map(({ id }) => id)).toEqual([
      third,
      first,
      second,
    ]),
  );
  await tap('删除张三');
  await screen.findByText('确定要删除该联系人吗');
  await tap('确认');
  await tells('success 删除联系人成功');
  await screen.findByText('联系人 ( 0 )');
});

test('the default address is chosen only by who may change addresses', async () => {
  const { customer } = setup({ visibility: 'all' });
  await signInAs('曹阿姨');
  await open(customer.id);
  // Waiting for an address that could have the button proves that the page is drawn; on an empty
  // screen the check below would pass for nothing.
  await screen.findByText('浙江省绍兴市二号');
  expect(screen.queryByText('设为默认')).toBeNull();
});

test('the customer is handed over to those ticked now, and to nobody when none is', async () => {
  const { customer } = setup({ visibility: 'default', connectorIds: [staff('孙佳怡').id] });
  await signInAs('孙佳怡');
  await open(customer.id);
  await choose('移交销售');
  // This tick is dropped by going back. Were it remembered, the next 完成 would hand the customer to
  // 曹阿姨.
  await userEvent.press(await screen.findByRole('checkbox', { name: '曹阿姨' }));
  await tap('返回');
  await choose('移交销售');
  await screen.findByRole('checkbox', { name: '曹阿姨' });
  // Nobody is ticked here, so `chooseSellers` must send nothing.
  await tap('完成');
  await choose('移交销售');
  await userEvent.press(await screen.findByRole('checkbox', { name: '陈思远' }));
  await tap('完成');
  await tells('success 移交销售成功');
  await screen.findByText('对接人 陈思远');
  // Whoever has handed him over may not see him any more: what is loaded anew after the change is refused.
  await secondThought();
  // Still the one success, with no error from reading the customer again.
  expect(reports).toEqual(['success 移交销售成功']);
  expect(shown().routeName).toBe('CustomerDetail');
  // Three rounds through the picker, one change sent: neither going back nor finishing without a
  // tick counts.
  expect(hooks.count('updateCustomer')).toBe(1);
  // The new list replaces the old one, so 孙佳怡 is gone from it rather than joined by 陈思远.
  expect(company.find('Customer', customer.id)).toMatchObject({ connectorIds: [staff('陈思远').id] });
});

test('a customer with orders goes after them, and leaves the list that he was opened from', async () => {
  const { customer } = setup();
  // One order is enough to keep the customer from being deleted at once; the way then leads
  // through `DeleteList`.
  company.create('Order', { orderNumber: 'XS-1', customerId: customer.id });
  await open(customer.id, {});
  await choose('删除客户');
  await tap('确认');
  await tap('查看关联数据');
  await waitFor(() => expect(shown().routeName).toBe('DeleteList'));
  await tap('订单（1）');
  await tap('作废 XS-1');
  await tap('确认');
  await tap('作废数据');
  await tap('确认作废');
  // Two voids were confirmed, first the order and then what had been blocked by it, and each
  // reports its own success.
  await tells('success 作废单项成功', 'success 作废单项成功');
  expect(company.find('Customer', customer.id)).toBeUndefined();
});

test('a new order begins with the customer, and keeps what else its draft holds', async () => {
  const { customer, contact, addresses } = setup();
  // The draft disagrees with the customer on tax on purpose: his `true` must win, while the order
  // number, of which he knows nothing, must stay.
  store.dispatch(orderFormDraft.orderFormValuesDraft({ orderNumber: 'XS-9', taxInclusive: false }));
  await open(customer.id, {}, { CreateOrder: page });
  await choose('创建订单');
  await waitFor(() => expect(shown().routeName).toBe('CreateOrder'));
  expect(store.getState().orderFormDraft.orderValue).toEqual({
    orderNumber: 'XS-9',
    organization_id: { value: customer.id, label: '云裳服饰' },
    organization_connector: { value: contact.id, label: '张三' },
    connector_phone: { value: '13900000000', label: '13900000000' },
    receiver_address: { value: addresses[0]!.id, label: '( 仓库 ) 浙江省绍兴市一号' },
    taxInclusive: true,
    billingType: { value: 'arrears', label: '欠款订单' },
  });

  // Choosing the second address by hand shows whether beginning again for the same customer leaves
  // the draft alone; filled in anew, it would fall back to 一号.
  const address = { value: addresses[1]!.id, label: '二号' };
  const begun = { ...store.getState().orderFormDraft.orderValue, receiver_address: address };
  store.dispatch(orderFormDraft.orderFormValuesDraft(begun));
  await act(async () => goBack());
  await choose('创建订单');
  await waitFor(() => expect(shown().routeName).toBe('CreateOrder'));
  expect(store.getState().orderFormDraft.orderValue).toEqual(begun);

  // One product in the draft is what the question below counts as 1 款产品.
  store.dispatch(orderFormDraft.orderFormSaveProducts({ 1: { id: '1' } }));
  // `strikeOff` belongs to the former customer and has to go with him. The billing type is set to
  // `arrears` so that `cash` can only have come from the new one.
  const ofFormer = { strikeOff: { value: '9', label: 'SO-9' }, billingType: { value: 'arrears' } };
  const { orderValue } = store.getState().orderFormDraft;
  store.dispatch(orderFormDraft.orderFormValuesDraft({ ...orderValue, ...ofFormer }));
  const other = setup({ name: '锦达服饰', customerType: 'month' }).customer;
  await act(async () => navigate('CustomerDetail', { id: other.id }));
  await screen.findByText('锦达服饰');
  await choose('创建订单');
  await screen.findByText(/^云裳服饰的订单还没有提交（1 款产品）。继续将改为锦达服饰的订单/);
  await tap('取消');
  // After 取消 the draft still belongs to the former customer.
  expect(store.getState().orderFormDraft.orderValue?.organization_id.value).toBe(customer.id);
  await secondThought();
  await choose('创建订单');
  await tap('继续');
  await waitFor(() => expect(shown().routeName).toBe('CreateOrder'));
  // The products outlive the change of customer, while what hung on the former one is replaced or
  // set to null.
  expect(store.getState().orderFormDraft).toMatchObject({
    orderValue: { organization_id: { value: other.id }, strikeOff: null, billingType: { value: 'cash' } },
    products: { 1: { id: '1' } },
  });
  // The store is imported, not made anew for each test, so the draft is emptied here rather than
  // left to those that follow.
  store.dispatch(orderFormDraft.orderFormClearDraft());
});

test('opened from a document, a customer has all that was sent to him', async () => {
  const { customer } = setup();
  company.create('Shipment', { number: 'CK-1', customerId: customer.id, status: 'shipped' });
  // No dates are among the parameters, so the period is open at both ends and CK-1 counts whenever
  // it was sent.
  await open(customer.id);
  await tap('出仓单');
  await screen.findByText(/^共计 1 条记录/);
});

test('the dashboard opens the shipments of its period, which can be lifted', async () => {
  const { customer } = setup();
  const asked = () => hooks.asked('shipments');
  await open(customer.id, {
    fromRoute: 'DashboardWarehouse',
    startDateDashboardWarehouse: '2026-12-01',
    endDateDashboardWarehouse: '2026-12-31',
    defaultFilterValue: { customerId: customer.id, status: null, statuses: null },
  });
  // No tab is tapped before this: `fromRoute` alone brings up the shipments, with the end of the
  // period in their bar.
  await screen.findByText('2026-12-31');
  const period = { shippedStartDate: '2026-12-01', shippedEndDate: '2026-12-31' };
  await waitFor(() => expect(asked()).toMatchObject({ customerId: customer.id, status: null, ...period }));
  await tap('清除');
  // A lifted period is sent as null, and the filter by customer stays.
  await waitFor(() => expect(asked()).toMatchObject({ customerId: customer.id, shippedStartDate: null }));
});

test('in an approval the customer is only read', async () => {
  const { customer } = setup();
  // Draws the tabs straight from the query, without the bar and menu of `CustomerDetail`, the way
  // an approval would embed them.
  const Read = withData([fetchCustomerById], ({ customer: { customer } }) =>
    customer ? <CustomerDetailTabs isAuditing customer={customer} /> : null,
  );
  await openScreen('Read', { id: customer.id }, { Read: { getComponent: () => Read } });
  await screen.findByText('浙江省绍兴市一号');
  // Each is sought both as text and as accessibility label, because an icon button has no text to
  // be found by.
  for (const label of ['设为默认', '删除张三']) {
    expect([screen.queryByText(label), screen.queryByLabelText(label)]).toEqual([null, null]);
  }
  await tapInVain('默认');
  await tapInVain('呼叫张三');
  expect(dialogs.shown()).toBeUndefined();
});

test('nobody comes to a customer whom he may not see, wherever the name stands', async () => {
  const mine = staff('陈思远').id;
  const hidden = setup({ visibility: 'default', connectorIds: [staff('孙佳怡').id] }).customer;
  const own = setup({ connectorIds: [mine] }).customer;
  // Three ways for a name to stand: 甲 is a customer of someone else, 乙 is his own but within an
  // approval, and 丙 is his own and free to open.
  const names = () => (
    <>
      <CustomerLink id={hidden.id} name="甲" connectors={[{ id: staff('孙佳怡').id }]}>
        <Text>甲</Text>
      </CustomerLink>
      <CustomerLink id={own.id} name="乙" connectors={[{ id: mine }]} isAuditing>
        <Text>乙</Text>
      </CustomerLink>
      <CustomerLink id={own.id} name="丙" connectors={[{ id: mine }]}>
        <Text>丙</Text>
      </CustomerLink>
    </>
  );
  await signInAs('陈思远');
  await openScreen('Names', undefined, { Names: { getComponent: () => names } });
  // 丙 being a button shows that the links are ready, so that the two vain taps prove something.
  await screen.findByRole('button', { name: '丙' });
  await tap('甲');
  await tap('乙');
  expect(shown().routeName).toBe('Names');

  // Going round the link must not help either: the screen itself refuses, and the route below
  // comes back on top.
  await act(async () => navigate('CustomerDetail', { id: hidden.id }));
  await tells('error 您暂无权限查看该详情，请联系管理员开设相关权限。');
  expect(shown().routeName).toBe('Names');
  await tap('丙');
  await waitFor(() => expect(shown().params).toMatchObject({ id: own.id, name: '丙' }));
  await act(async () => screen.unmount());

  await signInAs('马小军');
  // Emptied so that the count below covers this user alone and not the visits before.
  hooks.log.length = 0;
  await open(own.id);
  await screen.findByText('您无权查看此页面');
  // The guard wraps the component that holds the query, so the customer is never even asked for.
  expect(hooks.count('customer')).toBe(0);
});

test('however he was opened, a customer shows his own records, and amounts to those who may know them', async () => {
  const { customer } = setup();
  for (const { id: customerId, name } of [customer, setup({ name: '锦达服饰' }).customer]) {
    company.create('Shipment', { customerId, number: `CC-${name}`, status: 'pending' });
    company.create('Offer', { customerId, status: 'ready_to_ship', offerType: 'sku' });
    // The refund gets an item of 10 at 50, so that there is an amount to show or to withhold.
    const refund = company.create('Refund', { customerId, refundType: 'return', reason: `${name}退货` });
    const { id: productVariantId } = company.create('ProductVariant', { name: 'JC01' });
    company.create('RefundItem', { refundId: refund.id, productVariantId, quantity: 10, price: 50 });
  }
  // Opened with the id alone, without the filter that `open` adds; the lists must still keep to
  // this customer.
  await openScreen('CustomerDetail', { id: customer.id });
  await tap('退货');
  await screen.findByText('退货金额：');
  await act(async () => screen.unmount());

  await signInAs('林海燕');
  await openScreen('CustomerDetail', { id: customer.id });
  await tap('出仓单');
  await screen.findByText('CC-云裳服饰');
  // Both customers have such a shipment, so the absence of the other one shows that the list is
  // filtered.
  expect(screen.queryByText('CC-锦达服饰')).toBeNull();
  await tap('退货');
  await screen.findByText('云裳服饰退货');
  expect([screen.queryByText('锦达服饰退货'), screen.queryByText('退货金额：')]).toEqual([null, null]);
  await tap('报价');
  // Each offer card has one such row, so a single match means a single offer, though two exist.
  expect(await screen.findAllByText('报价人')).toHaveLength(1);
});
