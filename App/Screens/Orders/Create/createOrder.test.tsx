/*
 * Tests how an order is created, from the form by way of products and own fields to the preview
 * and the server's answer. A test sets up the records of a company, puts a draft into the store or
 * fills the form, opens the screen and works it by the texts it shows. Results are read from the
 * store, which holds the draft, the cart and the navigation, from the log of requests, and from
 * the records the company has afterwards. The tests share that store, so draft and cart are
 * emptied before each of them.
 */
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { cartEntries } from '@/Forms/productLine/cartEntries';
import { linesFromRecords } from '@/Forms/productLine/linesFromRecords';
import type { ProductLine } from '@/Forms/productLine/ProductLine';
import { crashReports } from '@/Platform/crashReports';
import { startTasks } from '@/Shell/Tasks/tasks';
import {
  answerOnce,
  company,
  hooks,
  openScreen,
  payload,
  pressTwice,
  reports,
  secondThought,
  signInAs,
  tap,
  type,
} from '@/Shell/testing';
import orderFormDraft from '@/Store/Drafts/orderFormDraft';
import type { NavRoute } from '@/Store/nav';
import { goBack, navigate } from '@/Store/navigation';
import shoppingCart from '@/Store/shoppingCart';
import store from '@/Store/store';
import type { OrderValue } from '../orderValue';

/**
 * Stands in for the pages an order leads to. The tests check the route and its params, so these
 * pages have nothing to render.
 */
const page = { getComponent: () => () => null };
const open = (params?: object) =>
  openScreen('CreateOrder', params, { OrderDetail: page, AuditingOrderDetail: page, Order: page });

/** A company with one type of order, a customer and two colours of a cloth. */
function setup({ columns = [], ...status }: { columns?: object[]; needCustomApprove?: boolean } = {}) {
  // The manager is looked up and not created, so the company must already have an employee of this
  // name.
  const manager = company.called('Employee', '王建国');
  const optionalColumnIds = columns.map((column) => company.create('OptionalColumn', column).id);
  const orderType = company.create('OrderType', { name: '大货订单', optionalColumnIds });
  const start = { orderTypeId: orderType.id, name: '待确认', isInit: true, approverIds: [manager.id] };
  // The overrides are spread last, so a test can add needCustomApprove. The manager in approverIds
  // is the one the request later names in customApproverIds.
  company.create('OrderStatus', { ...start, ...status });
  const product = company.create('Product', { name: 'JC0001' });
  // Both colours belong to the same product, so deleting JC0001 affects every line of the standard
  // draft.
  const variants = ['米白', '藏青'].map((name) =>
    company.create('ProductVariant', { name, productId: product.id, quantityUnit: 'meter' }),
  );
  return { manager, orderType, variants, customer: customerNamed('云裳', '张三') };
}

/**
 * Makes a customer with one contact and one address, tied to him by id and type. Mobile and street
 * are built from the names: 锦华 and 李四 give 138-李四 and 锦华路 1 号, so a text on the screen tells whose
 * it is.
 */
function customerNamed(name: string, contact: string) {
  const customer = company.create('Customer', { name, taxInclusive: true, customerType: 'month' });
  const owner = { contactableId: customer.id, contactableType: 'Customer' };
  company.create('Contact', { name: contact, mobile: `138-${contact}`, ...owner });
  const place = { province: '浙江省', city: '绍兴市', street: `${name}路 1 号` };
  company.create('Address', { ...place, addressableId: customer.id, addressableType: 'Customer' });
  return customer;
}

const rmb = { value: 'rmb', label: '元' };

/** A draft in which only the confirmation is missing: 100 m of each colour at 12.5. */
function fillDraft({ variants, customer }: ReturnType<typeof setup>, more: OrderValue = {}) {
  // Spread last, so that a test can replace a default, such as the currency and its rate.
  const base: OrderValue = {
    organization_id: { value: customer.id, label: customer.name },
    currencyUnitAndExchangeRate: { picker: rmb, text: '1' },
    ...more,
  };
  // Pairs of variant id and record, from which fromEntries builds the map that linesFromRecords
  // takes. Price and tax rate are text, as they would be typed.
  const lines = variants.map(({ id, name }) => [
    id,
    { id, name, quantity: 100, price: '12.5', tax_rate: '13', unit: { value: 'meter', label: '米' } },
  ]);
  store.dispatch(orderFormDraft.orderFormValuesDraft(base));
  store.dispatch(orderFormDraft.orderFormSaveProducts(linesFromRecords(Object.fromEntries(lines))));
  // The cart gets the same ids as the draft, so a test can see that a line which has been ordered
  // leaves both.
  store.dispatch(shoppingCart.addItems(Object.fromEntries(variants.map(({ id }) => [id, { id }]))));
}

/**
 * Goes from a filled draft to the preview. The name of the order type has to be on the screen
 * before the tap, because the form refuses the next step while its data is still loading.
 */
async function openPreview(own: ReturnType<typeof setup>, more?: OrderValue) {
  fillDraft(own, more);
  await open();
  await screen.findByText('大货订单');
  await tap('下一步');
  await screen.findByText('订单预览');
}

/**
 * These helpers read the store when they are called, so they can be called again after a tap. A
 * result kept in a variable stays as it was then.
 */
const draft = () => store.getState().orderFormDraft;
const lines = () => Object.values(draft().products) as ProductLine[];
const cart = () => Object.keys(store.getState().shoppingCart.items);
/**
 * Follows the active index of each nested navigator down to a route that has no routes of its own.
 * Inside the wizard this gives the step, such as index, product or result, and not the wizard
 * itself.
 */
const shown = ({ nav } = store.getState()): NavRoute => {
  let route: NavRoute = { key: '', routeName: '', ...nav };
  while (route.routes) route = route.routes[route.index!]!;
  return route;
};
/**
 * The input of the latest createOrder or batchCreateOrders request. The pattern leaves out the
 * first letter because its case differs between the two names. At least one such request must have
 * been sent before.
 */
const input = () => hooks.log.findLast(({ operation }) => /reateOrders?$/.test(operation))!.variables.input;

beforeAll(startTasks);
beforeEach(() => {
  store.dispatch(orderFormDraft.orderFormClearDraft());
  store.dispatch(shoppingCart.removeAllItems());
});

test('the customer of a draft who is chosen again keeps the address and the tax that were chosen for him', async () => {
  const own = setup();
  const place = { province: '浙江省', city: '杭州市', street: '二号路' };
  const { id } = company.create('Address', {
    ...place,
    addressableId: own.customer.id,
    addressableType: 'Customer',
  });
  // The draft holds the second address and no tax, while the customer himself has taxInclusive
  // true and another address as well. If choosing him again filled in his defaults, the tax at
  // least would change.
  fillDraft(own, { taxInclusive: false, receiver_address: { value: id, label: '二号路' } });
  await open();
  await tap('客户');
  // The field already reads 云裳 from the draft, so the list has to be open before that text is
  // tapped.
  await screen.findByText('Y');
  await tap('云裳');
  // The draft named the customer by value and label alone. Once data is there, the new choice has
  // been taken over and the other fields can be compared.
  await waitFor(() => expect(draft().orderValue?.organization_id).toHaveProperty('data'));
  expect(draft().orderValue).toMatchObject({ receiver_address: { value: id }, taxInclusive: false });
});

test('two quick taps make one order, and leave an empty wizard', async () => {
  const own = setup();
  fillDraft(own);
  await open({});
  await screen.findByText('大货订单');
  await tap('下一步');
  // Both presses come before any answer, so the second has to be ignored for the company to end up
  // with one order.
  await pressTwice('完成');

  await waitFor(() => expect(shown()).toMatchObject({ routeName: 'OrderDetail' }));
  const [order, ...others] = company.all('Order');
  expect(others).toEqual([]);
  expect(shown().params?.data.id).toBe(order!.id);
  expect(reports).toEqual(['success 创建订单成功']);
  // Base values, lines and cart are all emptied once the order exists.
  expect([draft().orderValue, draft().products, cart()]).toEqual([null, {}, []]);

  // The draft's texts go out as numbers: price '12.5' becomes 12.5 and tax rate '13' becomes 13.
  // Each line names its variant, and a batch count that was not given is null.
  expect(input()).toMatchObject({
    customerId: own.customer.id,
    orderTypeId: own.orderType.id,
    customApproverIds: [own.manager.id],
    currencyUnit: 'rmb',
    dueAt: null,
    items: [
      { productVariantId: own.variants[0]!.id, quantity: 100, price: 12.5, taxRate: 13, batchCount: null },
      { productVariantId: own.variants[1]!.id },
    ],
  });
  // Unlike dueAt, which goes out as null, these two are absent from the request when nothing was
  // entered.
  expect(input()).not.toHaveProperty('orderNumber');
  expect(input()).not.toHaveProperty('depositRecipe');
});

test('an order that was left begins in the list of another type as one of those, and then keeps its own', async () => {
  const own = setup();
  const exports = company.create('OrderType', { name: '外贸订单' });
  company.create('OrderStatus', { orderTypeId: exports.id, name: '待签约', isInit: true });
  await open({ orderTypeId: own.orderType.id });
  await screen.findByText('大货订单');
  await tap('紧急订单');
  // The type so far came from the list and was not picked by hand, so the type of this list
  // replaces it. The urgent mark was set by the user and stays.
  await open({ orderTypeId: exports.id });
  await screen.findByText('外贸订单');
  await screen.findByText('待签约');
  expect(draft().orderValue?.urgent).toBe(true);

  // Picked and confirmed in the form, the type now belongs to the draft. Opening from the list of
  // 外贸订单 once more no longer changes it.
  await tap('订单类型');
  await tap('大货订单');
  await tap('完成');
  await screen.findByText('待确认');
  await open({ orderTypeId: exports.id });
  await screen.findByText('大货订单');
  expect(draft().orderValue?.order_type?.label).toBe('大货订单');
});

test('the lines of the next order outlive a late answer to the last one', async () => {
  const own = setup();
  await openPreview(own);
  // Holds back the answer to createOrder until the returned function is called, so that the test
  // can act while the order is under way.
  const makeOrder = hooks.hold('createOrder');
  await tap('完成');
  await tap('放弃创建');
  await screen.findByText('订单正在提交，现在离开仍可能创建成功。确认离开吗？');
  // Until an answer comes, the draft remembers which lines were sent, here both colours.
  expect(draft().source?.unanswered).toHaveLength(own.variants.length);
  await tap('确定');
  await act(async () => {
    // This line was not part of the request. The late answer may take away what was sent and
    // nothing else, so next has to be left over.
    store.dispatch(orderFormDraft.orderFormSaveProduct({ id: 'next', yard_count: '5' }));
  });
  makeOrder();
  await waitFor(() => expect(reports).toEqual(['success 创建订单成功']));
  expect([company.all('Order').length, Object.keys(draft().products)]).toEqual([1, ['next']]);
  // The order is reported, but the user has left the wizard and is not taken to it.
  expect(shown().routeName).toBe('Root');
});

test('who goes back while the order is being made finds an empty wizard afterwards', async () => {
  await openPreview(setup());
  const makeOrder = hooks.hold('createOrder');
  await tap('完成');
  // Going back does not cancel the request. From the form the user can reach the preview again
  // while the answer is still due.
  await act(async () => goBack());
  await tap('下一步');
  const [line] = lines();
  // The order was sent at 12.5, and the line now says 13. That is why a message to confirm appears
  // instead of the usual report. The changed line is removed too, since its variant has been
  // ordered.
  await act(async () => store.dispatch(orderFormDraft.orderFormSaveProduct({ ...line!, price: '13' })));
  makeOrder();
  await screen.findByText('订单已按修改前的内容创建');
  await tap('确认');
  expect([shown().routeName, draft().orderValue, draft().products]).toEqual(['OrderDetail', null, {}]);
});

test('the customer of the next order outlives a late answer to the last one', async () => {
  const own = setup();
  const other = customerNamed('锦华', '李四');
  await openPreview(own);
  const makeOrder = hooks.hold('createOrder');
  await tap('完成');
  await tap('放弃创建');
  await tap('确定');
  // The wizard opens again before the answer, so the draft still holds the lines that were sent,
  // now with another customer.
  await act(async () => navigate('CreateOrder'));
  await tap('客户');
  await tap('锦华');
  makeOrder();
  await waitFor(() => expect(reports).toEqual(['success 创建订单成功']));
  // The answer removes the lines that were sent but leaves the new customer. The user stays on the
  // first step and is not taken to the order of before.
  await waitFor(() => expect(draft().products).toEqual({}));
  expect([value().organization_id?.value, shown().routeName]).toEqual([other.id, 'index']);
});

/** Turns an order of two colours, of which one has a price in dollars, to that currency. */
async function turnToDollars() {
  const own = setup();
  company.create('ExchangeRate', { currencyUnit: 'usd', toCurrencyUnit: 'rmb', exchangeRate: 7.12 });
  // Only the first colour gets a price in dollars, so a change of currency finds 2.3 for one line
  // and nothing for the other.
  company.update('ProductVariant', own.variants[0]!.id, { prices: [{ price: 2.3, currencyUnit: 'usd' }] });
  await openPreview(own);
  await tap('编辑订单信息');
  await tap('美元');
  // The rate is fetched after the currency is tapped, so it has to show before the edit is saved.
  await screen.findByText(/7\.12/);
  await tap('保存');
}

test('in another currency the prices are asked for anew, and none goes out that was not found', async () => {
  await turnToDollars();
  await tap('重新获取');
  await tap('确认');
  // The second colour ends up empty and does not keep 12.5, which was meant in yuan and would now
  // be read as dollars. The empty price is what stops the order below.
  expect(lines().map(({ price }) => price)).toEqual(['2.3', '']);
  await tap('完成');
  expect(reports).toEqual(['error 请填写完全产品的信息']);

  // Nobody has agreed on that price yet: another colour brings its own.
  const { id: colorId } = company.create('Color', { code: 'C9' });
  const { productId } = company.all('ProductVariant')[0]!;
  company.create('ProductVariant', { productId, colorId, prices: [{ currencyUnit: 'usd', price: 4.1 }] });
  await tap('2.3');
  await tap('花色');
  await tap('色号: C9 ( JC0001 - 暂无坯布 )');
  await screen.findByText('4.1 美元 / 米');
});

test('who sees no prices takes none along into another currency, and is not asked about them', async () => {
  await signInAs('林海燕');
  await turnToDollars();
  // Nothing is tapped between saving and this notice, because the question about prices is left
  // out for someone who can't see them. The prices come out as if fetched anew, and the one line
  // without a price is counted.
  await screen.findByText('1 个产品还没有单价，下单后请让销售填写');
  expect(lines().map(({ price }) => price)).toEqual(['2.3', '']);
});

test('dollars do not become yuan because the settings could not be read', async () => {
  // Lets the next request for the currency settings fail with this message.
  hooks.next({ message: '系统繁忙' }, 'currencySetting');
  fillDraft(setup(), {
    currencyUnitAndExchangeRate: { picker: { value: 'usd', label: '美元' }, text: '7.12' },
  });
  await open();
  await screen.findByText('大货订单');
  await tap('下一步');
  expect(reports).toEqual(['error 资料还没有加载完，请稍候']);
  // The step was refused while the settings were missing. It is tried again when the currency can
  // be named on the form.
  await screen.findByText('美元');
  await secondThought();
  await tap('下一步');
  await tap('保留原价');
  await tap('完成');
  // Checks the stored order and not the draft, so the currency must have come through to the end.
  await waitFor(() => expect(company.all('Order')).toMatchObject([{ currencyUnit: 'usd' }]));
});

test('finished cloth does not go out as raw, nor does a sample bring its cloth before it is saved', async () => {
  const own = setup();
  const item = { productVariantId: own.variants[0]!.id, quantity: 30, quantityUnit: 'meter' };
  const itemId = company.create('StrikeOffItem', item).id;
  company.create('StrikeOff', { number: 'SO-1', status: 'finished', customerId: own.customer.id, itemId });
  await openPreview(own);
  // The lines before any edit, to compare with after each step that must leave them alone.
  const { products } = draft();
  await tap('编辑订单信息');
  await tap('关联 S/O 样');
  await tap('SO-1');
  await tap('完成');
  // 完成 confirmed the sample within the edit, but 返回 leaves that edit unsaved. The sample's 30 m
  // must therefore not have reached the lines.
  await tap('返回');
  expect(draft().products).toEqual(products);

  await tap('编辑订单信息');
  await tap('坯布');
  await tap('保存');
  // The lines are finished cloth and no longer fit an order of 坯布, so saving asks first. 取消 keeps
  // lines and edit as they are, while 删除并继续 below removes the lines.
  await tap('取消');
  expect(draft().products).toEqual(products);
  await tap('保存');
  await tap('删除并继续');
  await waitFor(() => expect(draft().products).toEqual({}));
});

/**
 * Fails the way fetch does when a connection breaks. The app gets no answer, so it can't know
 * whether the order was made.
 */
const lost = () => {
  throw new TypeError('Failed to fetch');
};

// Takes the spies off crashReports, so that a silenced report does not carry over into later
// tests.
afterEach(() => jest.restoreAllMocks());

// A row holds the words for the title, the step that spoils the answer and the message the user
// must see. The refusal comes once as a failed request and once inside a regular answer. The third
// row has neither order nor error, so the app has to find its own words, and in the last there is
// no connection.
test.each<[string, prepare: () => void, message: string]>([
  ['refuses', () => hooks.next({ message: '客户额度不足' }, 'createOrder'), '客户额度不足'],
  [
    'answers with a message and no order',
    () =>
      answerOnce('createOrder', payload('createOrder', { order: null, error: { message: '客户额度不足' } })),
    '客户额度不足',
  ],
  [
    'answers without an order',
    () => answerOnce('createOrder', payload('createOrder', { order: null, error: null })),
    '服务器没有返回新订单，请先到订单列表确认，再重新提交',
  ],
  [
    'is switched off',
    () => {
      hooks.down = true;
    },
    '与服务器断开连接，请检查您的网络状态',
  ],
])('when the server %s, all that was typed is still there', async (_, prepare, message) => {
  const reported = jest.spyOn(crashReports, 'report').mockImplementation();
  const context = jest.spyOn(crashReports, 'setContext');
  await openPreview(setup());
  // The whole draft is compared afterwards, including its source, so no trace of the failed
  // attempt may stay in it.
  const before = draft();
  prepare();
  await tap('完成');
  await waitFor(() => expect(reports).toContain(`error ${message}`));
  expect([shown().routeName, draft(), cart().length]).toEqual(['result', before, 2]);

  expect(String(reported.mock.calls[0]![0])).toBe('Error: Create Order Failed!');
  // The context is JSON text that goes along with the report. It has to hold the message and code
  // of the failure, but no word that points to credentials.
  const told = context.mock.calls.find(([name]) => name === 'orderInputValue')![1] as string;
  expect(JSON.parse(told)).toMatchObject({ error: { message, code: 0 } });
  expect(told).not.toMatch(/authorization|bearer|headers|token/i);
  // A later report is about something else.
  expect(context.mock.calls.findLast(([name]) => name === 'orderInputValue')![1]).toBeUndefined();

  // The other failures applied to one request; this switch stays on until it is set back.
  hooks.down = false;
  // After these failures the second attempt goes out without a question, unlike after an answer
  // that was lost, and makes the one order.
  await tap('完成');
  await waitFor(() => expect(shown().routeName).toBe('OrderDetail'));
  expect(company.all('Order')).toHaveLength(1);
});

test('a product that a colleague has deleted meanwhile is named, and the draft stays', async () => {
  jest.spyOn(crashReports, 'report').mockImplementation();
  await openPreview(setup());
  // The product disappears between preview and sending, so the draft still points to variants that
  // can no longer be ordered.
  company.void('Product', company.called('Product', 'JC0001').id);
  await tap('完成');
  await waitFor(() => expect(reports).toEqual(['error 规格 JC0001 已被删除，请重新选择']));
  // No order was made, and both lines are kept so that the user can choose again.
  expect([company.all('Order'), lines().length]).toEqual([[], 2]);
});

test('an order that may have been made is not sent again unasked', async () => {
  jest.spyOn(crashReports, 'report').mockImplementation();
  await openPreview(setup());
  const { products } = draft();
  // The request goes out and its answer is lost. Unlike a refusal, this leaves open whether an
  // order exists.
  answerOnce('createOrder', lost);
  await tap('完成');
  const told = 'error 没有收到服务器的答复，请先确认是否已经提交成功，再重新操作';
  await waitFor(() => expect(reports).toContain(told));
  expect([shown().routeName, draft().products]).toEqual(['result', products]);

  // The second attempt now asks first, because sending again could make the order twice.
  await tap('完成');
  await tap('取消');
  // The count leaves out the attempt that answerOnce took over, so 0 means that 取消 has sent
  // nothing.
  expect(hooks.count('createOrder')).toBe(0);
  await tap('完成');
  await tap('仍要提交');
  await waitFor(() => expect(shown().routeName).toBe('OrderDetail'));
});

test('an order that waits for approval opens there, and the server says why', async () => {
  await openPreview(setup({ needCustomApprove: true }));
  await tap('完成');
  await waitFor(() => expect(shown().routeName).toBe('AuditingOrderDetail'));
  // The text arrives as an error, yet the order has been made. The draft is therefore emptied as
  // after a success.
  expect(reports).toEqual(['error 订单已提交，等待审核']);
  expect(draft().products).toEqual({});
});

describe('an order split into several', () => {
  /** The server makes an order for each raw cloth. */
  function twoCloths() {
    // Each colour gets a raw cloth of its own, so two lines become two orders.
    const own = setup();
    for (const { id, name } of own.variants)
      company.update('ProductVariant', id, { rawClothId: company.create('RawCloth', { name }).id });
    return own;
  }

  test('leads to the list of its type', async () => {
    const own = twoCloths();
    await openPreview(own, { split: true });
    await tap('完成');
    await waitFor(() => expect(shown().routeName).toBe('Order'));
    expect(company.all('Order')).toHaveLength(2);
    // With two orders there is no single one to open. The list is filtered to the type and first
    // status they share, so both are in view.
    expect(shown().params?.defaultFilterValue).toEqual({
      variantCategory: 'finished',
      orderTypeId: own.orderType.id,
      orderStatusId: company.all('OrderStatus')[0]!.id,
    });
  });

  test('keeps what was refused, and sends only that again', async () => {
    jest.spyOn(crashReports, 'report').mockImplementation();
    const own = twoCloths();
    const [white, blue] = own.variants;
    // An answer in which only the white line was made and the error speaks for the rest. The
    // variant id in items is what ties the order to a line of the draft.
    const made = { id: '1', orderNumber: 'XS1', items: [{ id: '1', productVariant: { id: white!.id } }] };
    await openPreview(own, { split: true });
    const errors = [{ message: '藏青已停产' }];
    answerOnce('batchCreateOrders', payload('batchCreateOrders', { orders: [made], errors }));
    await tap('完成');
    await waitFor(() => expect(reports).toEqual(['error 已创建 1 个订单，其余产品未创建：藏青已停产']));
    // The white line has left draft and cart, the blue one stays in both, and the user remains on
    // the preview.
    expect([shown().routeName, Object.keys(draft().products), cart()]).toEqual([
      'result',
      [blue!.id],
      [blue!.id],
    ]);

    // One line is left, so this attempt makes one order and leads to that order instead of the
    // list.
    await tap('完成');
    await waitFor(() => expect(shown().routeName).toBe('OrderDetail'));
    expect(input().items).toMatchObject([{ productVariantId: blue!.id }]);
  });
});

/**
 * For a draft that has values. A cleared one is null, which the cast hides from the compiler.
 */
const value = () => draft().orderValue as OrderValue;
/**
 * The labels of the three fields that follow the customer. A field that is null and one that is
 * missing both give undefined.
 */
const reach = () => {
  const { organization_connector: contact, connector_phone: phone, receiver_address: address } = value();
  return [contact?.label, phone?.label, address?.label];
};
/**
 * What can be chosen, as opposed to what is chosen. Contacts are listed by name and addresses by
 * street, because an address has no name.
 */
const offered = () => {
  const { contacts, address } = store.getState().orderDraft.source!;
  return [contacts, address].map((list: { name?: string; street?: string }[]) =>
    list.map(({ name, street }) => name ?? street),
  );
};

test('whatever sets the customer replaces contact, phone, address and what can be chosen of them', async () => {
  setup();
  customerNamed('锦华', '李四');
  // Has no contact, address or tax setting, so anything left over from 云裳 would show.
  const nobody = company.create('Customer', { name: '新客', customerType: null });
  await open();

  await tap('客户');
  await tap('云裳');
  await waitFor(() => expect(reach()).toEqual(['张三', '138-张三', '浙江省绍兴市云裳路 1 号']));
  expect([value().taxInclusive, value().billingType?.label]).toEqual([true, '现金订单']);
  await tap('客户');
  await tap(nobody.name);
  await waitFor(() => expect(reach()).toEqual([undefined, undefined, undefined]));
  expect(offered()).toEqual([[], []]);
  // Tax and billing type are set again as well: they go from true and 现金订单 to false and 欠款订单.
  expect([value().taxInclusive, value().billingType?.label]).toEqual([false, '欠款订单']);

  // Among all contacts, one brings its customer.
  await fireEvent.press(screen.getAllByLabelText('清除')[0]!);
  await tap('联系人');
  await tap('李四');
  await tap('完成');
  await waitFor(() => expect(value().organization_id?.label).toBe('锦华'));
  expect(reach()).toEqual(['李四', '138-李四', '浙江省绍兴市锦华路 1 号']);
  // The contact was picked from a list of everyone's, but what is offered afterwards belongs to 锦华
  // alone.
  expect(offered()).toEqual([['李四'], ['锦华路 1 号']]);
});

test('a new customer whose answer comes late leaves the one that was chosen meanwhile', async () => {
  setup();
  await open();
  await tap('新建客户');
  await type('客户名称', '新客');
  const answer = hooks.hold('createCustomer');
  await tap('提交');
  // Leaves the page of the new customer while its request is still open.
  await act(async () => goBack());
  await tap('客户');
  await tap('云裳');
  await waitFor(() => expect(reach()[0]).toBe('张三'));
  // Nothing has been reported so far, so the success below can only come from the answer that was
  // held back.
  expect(reports).toEqual([]);
  answer();
  await waitFor(() => expect(reports).toEqual(['success 创建成功']));
  expect(value().organization_id?.label).toBe('云裳');
});

test('a draft follows its address when that moves, and lets go of a contact who is gone', async () => {
  const own = setup();
  const [contact] = company.list(own.customer, 'contacts');
  const [address] = company.list(own.customer, 'addresses');
  // The draft below keeps the ids and the old labels. The address still exists, so its id leads to
  // the new street. The contact does not, so he and his phone are cleared with a warning.
  company.update('Address', address!.id, { street: '新厂路 9 号' });
  company.void('Contact', contact!.id);
  fillDraft(own, {
    organization_connector: { value: contact!.id, label: '张三' },
    connector_phone: { value: '138-张三', label: '138-张三' },
    receiver_address: { value: address!.id, label: '浙江省绍兴市云裳路 1 号' },
  });
  await open();
  await waitFor(() => expect(reports).toEqual(['warn 联系人已被删除，请重新选择']));
  await waitFor(() => expect(reach()).toEqual([undefined, undefined, '浙江省绍兴市新厂路 9 号']));
});

test('an edit from the preview returns to it, and lines are added for what it says then', async () => {
  const own = setup();
  const other = customerNamed('锦华', '李四');
  await openPreview(own);
  // The key tells one opened route from another. Finding it again proves a return to the same
  // preview and not a second one of the same name.
  const preview = shown().key;

  // Left by the arrow, an edit changes nothing.
  await tap('编辑订单信息');
  await tap('紧急订单');
  await tap('返回');
  expect([shown().key, !!value().urgent]).toEqual([preview, false]);

  await tap('编辑订单信息');
  await tap('客户');
  await tap('锦华');
  await tap('保存');
  // A new customer raises the question about prices too, as a new currency does, and the return to
  // the preview waits for the answer.
  await tap('保留原价');
  await waitFor(() => expect(shown().key).toBe(preview));
  expect(value().organization_id?.value).toBe(other.id);

  await tap('添加产品');
  await waitFor(() => expect(shown().routeName).toBe('product'));
  // The product step is told the customer as he is after the edit, so new lines are for 锦华 and not
  // for 云裳.
  expect(shown().params).toMatchObject({ customerId: other.id, orderType: { value: own.orderType.id } });
});

test.each([
  ['', '请填写货币信息和汇率信息'],
  ['0', '汇率不允许为 0 或为负数'],
  ['-7', '汇率不允许为 0 或为负数'],
])('the rate "%s" is refused', async (text, message) => {
  // An empty rate counts as missing, while zero and negative ones have a message of their own. In
  // each case the form stays on its first step.
  fillDraft(setup(), { currencyUnitAndExchangeRate: { picker: rmb, text } });
  await open();
  await screen.findByText('大货订单');
  await tap('下一步');
  expect([reports, shown().routeName]).toEqual([[`error ${message}`], 'index']);
});

test('the currency chosen last keeps its own rate, whichever answer comes last', async () => {
  setup();
  for (const [currencyUnit, exchangeRate] of [
    ['usd', 7.12],
    ['eur', 7.9],
  ])
    company.create('ExchangeRate', { currencyUnit, toCurrencyUnit: 'rmb', exchangeRate });
  await open();
  // Only the first rate asked for, that of the dollar, is held. The euro's comes through at once,
  // so the two answers arrive in reverse order.
  const answer = hooks.hold('latestExchangeRate');
  await tap('美元');
  await tap('欧元');
  await waitFor(() => expect(value().currencyUnitAndExchangeRate?.text).toBe('7.9'));
  answer();
  // The late answer must change nothing, so there is no sign to wait for. The pause gives a wrong
  // change time to appear.
  await act(() => new Promise((done) => setTimeout(done, 100)));
  expect(value().currencyUnitAndExchangeRate).toMatchObject({ picker: { label: '欧元' }, text: '7.9' });
  // No rate of rmb to itself was created, yet going back to 元 gives 1 and not the euro's 7.9.
  await tap('元');
  expect(value().currencyUnitAndExchangeRate?.text).toBe('1');
});

test('deposit terms come from the type, and go out as exact fractions', async () => {
  const own = setup();
  const depositRecipe = {
    enabled: true,
    depositPercentage: 0.3,
    purchasePercentage: 0,
    balancePercentage: 0.7,
  };
  company.update('OrderType', own.orderType.id, { depositRecipe });
  fillDraft(own);
  await open();
  await tap('收取定金');
  // The type stores fractions and the form shows percentages, so 0.7 reads 70.
  expect(screen.getByLabelText('尾款付款比例').props.value).toBe('70');
  await type('定金付款比例', '101');
  await tap('下一步');
  expect(reports).toEqual(['error 定金付款比例应在 0 到 100 之间']);
  // 60 is within the range by itself, but with the 70 of the balance it makes 130 and breaks the
  // limit on the sum.
  await type('定金付款比例', '60');
  await tap('下一步');
  expect(reports.at(-1)).toBe('error 定金、提货和尾款的付款比例合计不能超过 100%');
  // 12.5 and 70 make 82.5, so a sum below 100 is accepted. The request turns 12.5 back into 0.125
  // and leaves the balance at 0.7.
  await type('定金付款比例', '12.5');
  await tap('下一步');
  await tap('完成');
  await waitFor(() => expect(shown().routeName).toBe('OrderDetail'));
  expect(input().depositRecipe).toMatchObject({ depositPercentage: 0.125, balancePercentage: 0.7 });
});

describe("the company's own fields", () => {
  const choices = ['卷装', '匹装', '折叠'];
  const packing = { name: 'packing', label: '包装方式', type: 'select_field', collection: choices };
  // Presence makes this field required; packing has no such rule and can stay empty.
  const port = { name: 'port', label: '目的港', type: 'input_field', validations: { presence: true } };

  // Stops at the step of the own fields, which lies between form and preview when the type has
  // such columns. 目的港 must be among them, since its label is what the helper waits for.
  async function openOwnFields(own: ReturnType<typeof setup>, params?: object) {
    fillDraft(own);
    await open(params);
    await screen.findByText('大货订单');
    await tap('下一步');
    await screen.findByText('目的港');
  }

  test('are asked for, sent, and kept as they were edited', async () => {
    const own = setup({ columns: [port, packing] });
    const [column] = company.all('OptionalColumn');
    // A value as a copied order brings it. It names its column, and the field starts out with
    // Hamburg.
    const copied = { id: '1', value: 'Hamburg', values: null, column };
    await openOwnFields(own, { optionalInputs: [copied] });
    expect(screen.getByLabelText('目的港').props.value).toBe('Hamburg');
    // A single space does not satisfy a required field.
    await type('目的港', ' ');
    await tap('提交');
    expect(reports).toEqual(['error 请填写目的港']);
    await type('目的港', '宁波');
    await tap('提交');
    await screen.findByText('宁波');

    // The screen was opened with Hamburg. Passing through the form again must not bring that back
    // over the 宁波 typed since.
    await tap('编辑订单信息');
    await tap('下一步');
    expect(screen.getByLabelText('目的港').props.value).toBe('宁波');
    await tap('提交');
    await tap('完成');
    await waitFor(() => expect(shown().routeName).toBe('OrderDetail'));
    expect(input().optionalValues).toContainEqual({ name: 'port', value: '宁波' });
  });

  test('are asked for after all, where the way back has led past them', async () => {
    const own = setup();
    // The first type has no own fields, so the preview was reached without that step. This one has
    // a required field.
    const optionalColumnIds = [company.create('OptionalColumn', port).id];
    const { id: orderTypeId } = company.create('OrderType', { name: '外贸订单', optionalColumnIds });
    company.create('OrderStatus', { orderTypeId, name: '待确认', isInit: true });
    await openPreview(own);
    await tap('编辑订单信息');
    await tap('订单类型');
    await tap('外贸订单');
    await tap('完成');
    await tap('下一步');
    await screen.findByText('目的港');
    // Two steps back: from the own fields to the form, and from there to the preview that was
    // opened before those fields applied.
    for (const _ of [1, 2]) {
      await tap('返回');
      await secondThought();
    }
    // 目的港 is still empty, so finishing is refused and the step with the field opens, where it can
    // be typed.
    await tap('完成');
    await waitFor(() => expect(reports).toEqual(['error 请填写目的港']));
    await type('目的港', '宁波');
    await tap('提交');
    await tap('完成');
    await waitFor(() => expect(shown().routeName).toBe('OrderDetail'));
    expect(input().optionalValues).toEqual([{ name: 'port', value: '宁波' }]);
  });

  test('lose the options that are deleted, one after the other', async () => {
    const own = setup({ columns: [port, packing] });
    await openOwnFields(own);
    // The options sent with each deletion, oldest first.
    const sent = () =>
      hooks.log
        .filter(({ operation }) => operation === 'updateOptionalColumn')
        .map(({ variables }) => variables.input.collection);
    await tap('包装方式');
    await tap('删除卷装');
    await waitFor(() => expect(sent()).toEqual([['匹装', '折叠']]));
    // The first step brings the fields back as they were when it opened.
    await tap('返回');
    await secondThought();
    await tap('下一步');
    await tap('包装方式');
    expect(screen.queryByText('卷装')).toBeNull();
    await tap('删除折叠');
    // The second deletion has to start from what the first one left. Worked out from the fields as
    // they were at the beginning, it would send 卷装 and 匹装 and so bring back a deleted option.
    await waitFor(() => expect(sent()).toEqual([['匹装', '折叠'], ['匹装']]));

    // Takes the screens down and clears the draft, so the options shown next can't come from what
    // either of them still held.
    await cleanup();
    store.dispatch(orderFormDraft.orderFormClearDraft());
    await openOwnFields(own);
    await tap('包装方式');
    await screen.findByText('匹装');
    expect(screen.queryByText('折叠')).toBeNull();
  });
});

test('fields that this member of staff hides are neither shown nor filled', async () => {
  const own = setup();
  const viewer = company.called('Employee', '周雅琴');
  const visibility = ['address', 'taxInclusive', 'customNoticers'].map((name) => ({ name, value: 'hidden' }));
  company.update('Employee', viewer.id, { setting: { visibility } });
  // The address field is hidden from this employee. After the customer is chosen it must hold
  // neither 旧地址 nor the customer's own address, but null.
  fillDraft(own, { receiver_address: { value: '1', label: '旧地址' }, taxInclusive: true });
  await open();
  await waitFor(() => expect(screen.queryByText('收货地址')).toBeNull());
  await tap('客户');
  // The field names the draft's customer; the other one is in the list.
  await waitFor(() => expect(screen.getAllByText('云裳')).toHaveLength(2));
  await tap('云裳');
  await waitFor(() => expect(value().organization_connector?.label).toBe('张三'));
  // Whether prices include tax is always shown, and what was chosen stays.
  expect([value().receiver_address, value().taxInclusive]).toEqual([null, true]);
  expect(screen.getByText('价格含税')).toBeOnTheScreen();
});

test('a cleared draft leaves a fresh form, whose next step is a product', async () => {
  const own = setup();
  fillDraft(own, { urgent: true });
  // Opens with a line handed over and the product step skipped. Clearing has to undo both, which
  // shows at the end, where the next step asks for a product.
  await open({ skipAddProduct: true, data: { [own.variants[0]!.id]: { ...own.variants[0], quantity: 1 } } });
  await tap('清空草稿');
  await tap('确定');
  await waitFor(() => expect(draft()).toMatchObject({ orderValue: null, products: {} }));
  expect(screen.getByLabelText('紧急订单')).not.toBeChecked();
  await tap('客户');
  await tap('云裳');
  await tap('元');
  await tap('下一步');
  await waitFor(() => expect(shown().routeName).toBe('product'));
});

test('the type of a copied order can be confirmed, and who takes an order is in charge of it', async () => {
  const own = setup();
  const { id, name } = own.orderType;
  const [status] = company.all('OrderStatus');
  // With no approver on the status, nobody is named to take charge, so the sellers of the order
  // are sent as its approvers.
  company.update('OrderStatus', status!.id, { approverIds: [] });
  // The type as a copied order carries it, with little more than its name and statuses. Confirming
  // it unchanged must be enough to go on.
  const copied = { id, name, orderStatuses: [{ id: status!.id, name: status!.name, isInit: true }] };
  fillDraft(own, { order_type: { value: id, label: name, data: copied as object } });
  await open();
  await tap('订单类型');
  await tap('完成');
  await tap('下一步');
  await tap('完成');
  await waitFor(() => expect(shown().routeName).toBe('OrderDetail'));
  expect(input().customApproverIds).toEqual(input().sellerIds);
});

test('a text that is no tag yet becomes one', async () => {
  // One of the two texts exists as a tag already, the other is typed below.
  company.create('Tag', { name: '加防潮袋', tagType: 'warehouse_attention' });
  await openPreview(setup());
  await tap('编辑订单信息');
  await tap('仓库注意事项');
  await tap('加防潮袋');
  await type('请列出仓库需要注意的事项', '贴唛头');
  await tap('创建');
  await screen.findByText('加防潮袋/贴唛头');
  await tap('保存');
  await tap('完成');
  await waitFor(() => expect(shown().routeName).toBe('OrderDetail'));
  expect(input().warehouseAttentions).toEqual(['加防潮袋', '贴唛头']);
  // One tag from before and one new: the known text has not been made a second time.
  expect(company.all('Tag')).toHaveLength(2);
});

test('a new invoice title is made with the order, and once', async () => {
  company.create('InvoiceTitle', { title: '云裳服饰有限公司' });
  await openPreview(setup());
  await tap('编辑订单信息');
  await tap('发票抬头');
  await screen.findByText('云裳服饰有限公司');
  await type('请选择发票抬头', '云裳贸易');
  await tap('创建');
  await tap('保存');
  // Refuses the order once, so that it is sent twice with the same new title.
  hooks.next({ message: '客户额度不足' }, 'createOrder');
  await tap('完成');
  await waitFor(() => expect(reports).toEqual(['error 客户额度不足']));
  await tap('完成');
  await waitFor(() => expect(shown().routeName).toBe('OrderDetail'));
  const titles = company.all('InvoiceTitle');
  // One title from before and one new, although there were two attempts. The request carries the
  // id of the new one.
  expect([titles.length, input().invoiceTitleId]).toEqual([2, titles.at(-1)!.id]);
});

test('a finished sample brings its customer and its cloth, at the price of the cloth', async () => {
  const { variants, customer } = setup();
  // Price and cost differ, so a mix-up of the two would show in the order.
  const prices = [{ currencyUnit: 'rmb', price: 18, cost: 9 }];
  company.update('ProductVariant', variants[0]!.id, { prices });
  company.update('Product', variants[0]!.productId, { width: 150, widthUnit: 'cm' });
  const item = { productVariantId: variants[0]!.id, quantity: 30, quantityUnit: 'meter' };
  const sample = company.create('StrikeOff', {
    number: 'SO-1',
    status: 'finished',
    customerId: customer.id,
    itemId: company.create('StrikeOffItem', item).id,
  });
  await open();
  await tap('关联 S/O 样');
  await tap('SO-1');
  await tap('完成');
  await waitFor(() => expect(reach()[0]).toBe('张三'));
  // It isn't what somebody else has ordered.
  company.create('Customer', { name: '锦达服饰' });
  await tap(customer.name);
  await tap('锦达服饰');
  // The sample belongs to 云裳, so the change to 锦达服饰 drops it. Choosing it again brings its own
  // customer back.
  await waitFor(() => expect(screen.queryByText('SO-1')).toBeNull());
  await tap('关联 S/O 样');
  await tap('SO-1');
  await tap('完成');
  await waitFor(() => expect(reach()[0]).toBe('张三'));
  await tap('元');
  await tap('下一步');
  await screen.findByText('数量总计 30 米');
  await tap('完成');
  await waitFor(() => expect(shown().routeName).toBe('OrderDetail'));
  expect(input()).toMatchObject({ strikeOffId: sample.id, customerId: customer.id });
  // The 30 m come from the item of the sample, the 18 from the variant's price and the width from
  // the product.
  expect(company.all('OrderItem')).toMatchObject([
    { price: 18, quantity: 30, quantityUnit: 'meter', width: 150, widthUnit: 'cm' },
  ]);
});

test('how much is ordered of what was sampled in sets, and at which price, somebody has to say', async () => {
  const { variants, customer } = setup();
  // Unlike the 30 m of the test before, this quantity of 3 has no unit, and the variant has no
  // price. Neither can be taken over, so the order is refused until both are filled in.
  const item = company.create('StrikeOffItem', { productVariantId: variants[0]!.id, quantity: 3 });
  const about = { status: 'finished', customerId: customer.id, itemId: item.id };
  company.create('StrikeOff', { number: 'SO-1', ...about });
  await open();
  await tap('关联 S/O 样');
  await tap('SO-1');
  await tap('完成');
  await tap('元');
  await tap('下一步');
  await screen.findByText(/请在预览中点开这些产品，填写价格。$/);
  await tap('确认');
  await tap('完成');
  await waitFor(() => expect(reports).toEqual(['error 请填写完全产品的信息']));
  expect(company.all('Order')).toEqual([]);
});

test('a cart brings its lines, their customer and its offer, also after a restart', async () => {
  const { variants, customer, orderType } = setup();
  const { id, name, productId } = variants[0]!;
  const own = { attachableType: 'OrderType', attachableId: orderType.id };
  // The attribute belongs to the order type, so a value for it has a place on the lines of this
  // order.
  const customAttrId = company.create('CustomAttr', { ...own, name: '客户色号' }).id;
  const entries = cartEntries([
    {
      id,
      name,
      variantCode: 'C1',
      variantTypeLabel: { name: 'color', zh_CN: '色号' },
      variantCategory: 'finished',
      quantityUnitLabel: { name: 'meter', zh_CN: '米' },
      product: {
        id: productId,
        name: 'JC0001',
        width: 150,
        widthUnitLabel: { name: 'cm', zh_CN: '厘米' },
        gramWeight: 201,
        gramWeightUnitLabel: null,
      },
      defaultPrice: { price: 3, currencyUnit: null, priceUnitLabel: null },
    },
  ]);
  // The card of the cart lets the user type these.
  const customValues = [{ customAttrId, value: 'PANTONE 19-4024' }];
  // What was typed is laid over the entry, so the line starts with 20 and the customer's colour
  // number.
  store.dispatch(shoppingCart.addItems({ [id]: { ...entries[id]!, quantity: '20', customValues } }));
  const [contact] = company.all('Contact');
  // The contact of setup with another mobile. The preview then shows whether the one handed over
  // was used or the one on record.
  const contacts = [{ id: contact!.id, name: '张三', mobile: '13800000000' }];
  company.create('StrikeOff', { id: '9', number: 'SO-9' });
  const offerId = company.create('Offer', {}).id;
  await open({
    skipAddProduct: true,
    offerId,
    route: 'OrderDetail',
    data: store.getState().shoppingCart.items,
    strikeOff: { value: '9', label: 'SO-9' },
    customer: { id: customer.id, name: customer.name, contacts, addresses: [] },
    mainCurrencyUnit: { value: 'usd', label: '美元' },
    exchangeRate: '7.12',
  });
  await screen.findByText('大货订单');
  await tap('下一步');
  await screen.findByText('税前应收(美元)');
  expect(screen.getByText('13800000000')).toBeOnTheScreen();
  // The line keeps the variant's id and has its parts spelled out as options with value and label.
  // The price 3 has become text, as in a form.
  expect(Object.values(draft().products)).toMatchObject([
    {
      id,
      yard_count: '20',
      price: '3',
      unit: { value: 'meter', label: '米' },
      product: { value: productId, label: 'JC0001' },
      specification: { value: id, label: '色号: C1' },
    },
  ]);
  // Opened without params this time, so offer, price and custom values can only come from the
  // stored draft.
  await open();
  await screen.findByText('大货订单');
  await tap('下一步');
  await tap('完成');
  await waitFor(() => expect(company.all('Order')).toHaveLength(1));
  expect(input().offerId).toBe(offerId);
  // The price goes out as a number again, while width and weight go out as text.
  expect(input().items).toMatchObject([
    { productVariantId: id, price: 3, customValues, width: '150', widthUnit: 'cm', gramWeight: '201' },
  ]);
  await waitFor(() => expect(cart()).toEqual([]));
});

test('who sees no prices is told that a seller has to fill them in, and whoever does finds them missing', async () => {
  const own = setup();
  fillDraft(own);
  await signInAs('林海燕');
  const unit = { value: 'kg', label: '公斤' };
  // The same ids as in the draft, but without a price. These lines replace the ones at 12.5, which
  // is why both count as having none.
  const entries = own.variants.map(({ id, name }) => [id, { id, name, quantity: 20, unit }]);
  await open({ skipAddProduct: true, data: Object.fromEntries(entries) });
  await screen.findByText('大货订单');
  await tap('下一步');
  await screen.findByText('2 个产品还没有单价，下单后请让销售填写');
  await tap('完成');
  await waitFor(() => expect(company.all('Order')).toHaveLength(1));
  await signInAs('王建国');
  // Opens the real page of the order, not the blank one that open registers, so the missing prices
  // are read as a seller sees them.
  await openScreen('OrderDetail', { data: { id: company.all('Order')[0]!.id } });
  expect(await screen.findAllByText('未填写')).toHaveLength(2);
});

test('a raw cloth that is ordered again can be edited', async () => {
  // The draft is for raw cloth already, so the line handed over fits its category.
  fillDraft(setup(), { variantCategory: { value: 'raw', label: '坯布' } });
  const cloth = company.create('ProductVariant', { name: '32 支汗布坯', variantCategory: 'raw' });
  const unit = { value: 'kg', label: '公斤' };
  const { id, name, variantCategory } = cloth;
  await open({ skipAddProduct: true, data: { [id]: { id, name, variantCategory, quantity: 20, unit } } });
  await screen.findByText('大货订单');
  await tap('下一步');
  await tap('编辑32 支汗布坯');
  await type('税点', '13');
  await tap('价格');
  await type('价格', '28');
  // The price is saved first and then the line it belongs to, hence the two taps.
  await tap('保存');
  await tap('保存');
  await screen.findByText('数量总计 20 公斤');
  // The draft keeps what was typed as text, so the price is '28' and the tax rate '13'.
  expect(Object.values(draft().products)).toMatchObject([{ id, price: '28', tax_rate: '13' }]);
});
