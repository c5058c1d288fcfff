/*
 * Plays the making of shipments through the screens, from the base step or the chooser to the
 * detail, against records kept in `company`. The helpers build a small company, hand over a cart
 * and walk to the preview; the tests then compare what was asked of the server, what it holds and
 * what is left in the draft. The store is shared between tests, so the draft and the phone's
 * warehouse are reset before each.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { cartEntries } from '@/Forms/productLine/cartEntries';
import { startTasks } from '@/Shell/Tasks/tasks';
import {
  answerOnce,
  company,
  hooks,
  openScreen,
  payload,
  pressTwice,
  reports,
  signInAs,
  tap,
  tapInVain,
  type,
} from '@/Shell/testing';
import shipmentFormDraft from '@/Store/Drafts/shipmentFormDraft';
import type { NavRoute } from '@/Store/nav';
import { goBack } from '@/Store/navigation';
import printSetting from '@/Store/printSetting';
import store from '@/Store/store';
import { type ShipmentValue, shipmentDraft } from './shipmentValue';

const page = { getComponent: () => () => null };
const pages = { OutStorageDetail: page, CreateOutStorageOrder: page, CreateRawClothShipment: page };
const open = (params?: object, route = 'CreateShipment') => openScreen(route, params, pages);

const draft = () => store.getState().shipmentFormDraft;
const value = () => draft().orderValue as ShipmentValue;
const labels = (name: 'seller' | 'noticer_ids') => value()[name]?.map(({ label }) => label);
/**
 * Follows the active index down the nested navigators to the innermost route, the one in front.
 * The empty key and name merely satisfy the type, since `nav` is spread over them.
 */
const shown = ({ nav } = store.getState()): NavRoute => {
  let route: NavRoute = { key: '', routeName: '', ...nav };
  while (route.routes) route = route.routes[route.index!]!;
  return route;
};
/**
 * Names of the outermost routes alone, bottom first; steps inside a flow don't appear.
 */
const opened = () =>
  (store.getState().nav as { routes?: NavRoute[] }).routes!.map(({ routeName }) => routeName);
const input = () => hooks.asked('createShipment').input;

/** A company with a warehouse, two colours of a cloth, and a customer. */
function setup() {
  const [wang, li] = ['王建国', '周雅琴'].map((name) => company.called('Employee', name));
  // The first employee manages this warehouse and is therefore expected in `noticeIds` later on.
  const warehouse = company.create('Warehouse', { name: '成品仓', managerIds: [wang!.id] });
  const shipmentType = company.create('ShipmentType', { name: '普通发货' });
  const product = company.create('Product', { name: 'JC0001' });
  const variants = ['C1', 'C2'].map((name) =>
    company.create('ProductVariant', {
      name,
      variantCode: name,
      productId: product.id,
      quantityUnit: 'meter',
    }),
  );
  // Tax-inclusive prices come from the customer: the tests expect `taxInclusive` on every item
  // sent.
  const customer = company.create('Customer', { name: '云裳', taxInclusive: true });
  const ofCustomer = { contactableId: customer.id, contactableType: 'Customer' };
  // Linked to the customer by id and type, which is how choosing the customer alone can bring a
  // contact into the shipment.
  const contact = company.create('Contact', { name: '张三', mobile: '13800000000', ...ofCustomer });
  return { wang: wang!, li: li!, warehouse, shipmentType, product, variants, customer, contact };
}

/** What the cart hands over: 10 m of each colour at 5.5. */
const cart = ({ variants, product }: ReturnType<typeof setup>) => {
  const sold = variants.map((variant) => ({
    ...variant,
    variantCategory: 'finished',
    quantityUnitLabel: { name: 'meter', zh_CN: '米' },
    product,
  }));
  const items = Object.values(cartEntries(sold as never));
  // Quantity and price are strings, as a form holds them; the request is expected to carry the
  // numbers 10 and 5.5.
  return { skipAddProduct: true, data: items.map((item) => ({ ...item, quantity: '10', price: '5.5' })) };
};

/** Goes as far as the preview, for the customer. */
async function openPreview(own: ReturnType<typeof setup>, more: object = {}) {
  // `more` is spread last, so a test can replace the lines as well as add params.
  await open({ ...cart(own), ...more });
  // The default warehouse arrives only after loading; its name tells that the form has been
  // filled.
  await screen.findByText('成品仓');
  await tap('客户');
  await tap('云裳');
  await tap('下一步');
  await screen.findByText('出仓单预览');
}

beforeAll(startTasks);
// Both live in the store and would otherwise carry the values of one test into the next.
beforeEach(() => {
  store.dispatch(shipmentFormDraft.shipmentFormClearDraft());
  store.dispatch(printSetting.printSettingSuccess({ shipmentWarehouse: null }));
});

test('a cart becomes one shipment, however often it is sent', async () => {
  const own = setup();
  const callback = jest.fn();
  await openPreview(own, { callback });
  await screen.findByText('数量总计：10 米, 10 米');
  // Two presses in a row must still leave a single shipment; `others` below has to be empty.
  await pressTwice('完成');
  await waitFor(() => expect(shown().routeName).toBe('OutStorageDetail'));

  const [shipment, ...others] = company.all('Shipment');
  expect(others).toEqual([]);
  // The flow has been replaced, not covered: nothing of it lies between the root and the detail.
  expect([shown().params?.data.id, opened()]).toEqual([shipment!.id, ['Root', 'OutStorageDetail']]);
  expect(reports).toEqual(['success 创建成功']);
  // The callback ran once, and the draft is empty again, so the next shipment starts with nothing.
  expect([callback.mock.calls.length, draft().orderValue, draft().products]).toEqual([1, null, {}]);
  expect(shipment).toMatchObject({
    status: 'pending',
    customerId: own.customer.id,
    contactId: own.contact.id,
  });
  expect(input()).toMatchObject({
    currencyUnit: 'rmb',
    batchCategory: 'goods',
    variantCategory: 'finished',
    orderId: null,
    dueAt: null,
    noticeIds: [own.wang.id],
    sellerIds: [own.li.id],
    items: own.variants.map(({ id }) => ({
      productVariantId: id,
      quantity: 10,
      price: 5.5,
      taxInclusive: true,
      expectedBatchCount: null,
    })),
  });
});

test('goods of which the cart doesn’t say how much are shipped only where that is meant', async () => {
  const own = setup();
  const [first, second] = cart(own).data;
  // The second line loses its quantity, which the question then reports as 0 metres.
  await openPreview(own, { data: [first, { ...second, quantity: undefined }] });
  await tap('完成');
  await screen.findByText(/^JC0001 C2，0 米，单价 5.5\s仓库不知道该配多少/);
  await tap('取消');
  // Refusing the question sends nothing, and the draft remains good enough to press 完成 a second
  // time.
  expect(company.all('Shipment')).toEqual([]);
  await tap('完成');
  await tap('确认');
  await waitFor(() => expect(company.all('Shipment')).toHaveLength(1));
});

test('samples of an offer stay linked to it, also after a restart', async () => {
  const offerId = company.create('Offer', {}).id;
  await openPreview(setup(), { offerId });
  // Opened a second time without params: the offer's id can now come from nowhere but the draft.
  await open();
  await screen.findByText('成品仓');
  await tap('下一步');
  await tap('完成');
  await waitFor(() => expect(shown().routeName).toBe('OutStorageDetail'));
  expect(input().offerId).toBe(offerId);
});

test('samples that a colleague has sent for the same offer are not sent again without a question', async () => {
  const own = setup();
  const productVariantId = own.variants[0]!.id;
  // The offer covers 10 m of the first colour. Once the colleague has sent these 10, 0 are left
  // against the 10 of this shipment.
  const items = [{ productVariantId, quantity: 10, quantityUnit: 'meter' }];
  const offerId = company.create('Offer', { items }).id;
  await openPreview(own, { offerId });
  // Made after the preview was opened, so the question can only appear if the offer is looked up
  // again on sending.
  company.create('Shipment', { offerId, items });
  await tap('完成');
  await screen.findByText('C1 待寄样数量只有 0 米，本次 10 米');
  await tap('取消');
  // The one shipment is the colleague's.
  expect(company.all('Shipment')).toHaveLength(1);
});

test('samples of an offer that a colleague has voided can be sent all the same', async () => {
  const offerId = company.create('Offer', {}).id;
  await openPreview(setup(), { offerId });
  // Voided while the preview is already open; the shipment must go through without a question.
  company.void('Offer', offerId);
  await tap('完成');
  await waitFor(() => expect(company.all('Shipment')).toHaveLength(1));
});

test('goods from the cart are none of the samples that were begun before', async () => {
  // Samples that leave at once were begun earlier. The cart's goods must replace the category and
  // also drop `autoShip`, which would otherwise ship them immediately.
  store.dispatch(
    shipmentFormDraft.shipmentFormValuesDraft({
      batch_category: { value: 'samples', label: '样品' },
      autoShip: { value: true, label: '自动发货 ( 已出仓 )' },
    }),
  );
  await openPreview(setup());
  await tap('完成');
  await waitFor(() => expect(shown().routeName).toBe('OutStorageDetail'));
  expect(input()).toMatchObject({ batchCategory: 'goods' });
  expect(input().autoShip).toBeUndefined();
});

test('a typed logistics company is made once, though the shipment is refused at first', async () => {
  await open(cart(setup()));
  await screen.findByText('成品仓');
  await tap('客户');
  await tap('云裳');
  await tap('物流单号');
  await type('编辑物流单号', 'SF0001');
  await tap('保存');
  await tap('下一步');
  // A tracking number without a company is stopped at the base step, before anything is made.
  expect(reports).toEqual(['error 请填写物流公司']);
  await tap('物流公司');
  await type('请选择物流公司', '闪电快运');
  await tap('创建');
  await tap('下一步');
  // Only the first attempt to create the shipment is refused; the typed company has been made by
  // then.
  hooks.next({ message: '客户已停用' }, 'createShipment');
  await tap('完成');
  await waitFor(() => expect(reports.at(-1)).toBe('error 客户已停用'));
  await tap('完成');
  await waitFor(() => expect(shown().routeName).toBe('OutStorageDetail'));
  const [made, ...others] = company.all('LogisticsCompany');
  // The second attempt has to use the company from the first one instead of making another of the
  // same name.
  expect(others).toEqual([]);
  expect(company.all('Shipment')[0]).toMatchObject({
    logisticsCompanyId: made!.id,
    logisticsNumber: 'SF0001',
  });
});

test('whoever edits the base information keeps the lines as they are now', async () => {
  const own = setup();
  await openPreview(own);
  await tap('查看产品');
  await waitFor(() => expect(screen.getAllByLabelText('删除JC0001')).toHaveLength(2));
  // One of two lines is removed before editing. The params still hold the whole cart, so the base
  // step must not save its lines again.
  await fireEvent.press(screen.getAllByLabelText('删除JC0001')[0]!);
  await tap('确认');
  await tap('修改基础信息');
  await tap('产品类型');
  await tap('样品');
  await tap('完成');
  await tap('保存');
  // One quantity instead of two: the removed line hasn't come back.
  await screen.findByText('数量总计：10 米');
  expect([Object.keys(draft().products), value().batch_category?.value]).toEqual([
    [own.variants[1]!.id],
    'samples',
  ]);
});

test('for another customer the prices are asked for anew, also those of further lines', async () => {
  const own = setup();
  const other = company.create('Customer', { name: '锦绣' });
  // Just the first colour has a list price, so that one line finds a new price and the other finds
  // none.
  company.update('ProductVariant', own.variants[0]!.id, {
    prices: [{ currencyUnit: 'rmb', price: 7, cost: 4 }],
  });
  await openPreview(own);
  await tap('修改基础信息');
  await tap('客户');
  await tap('锦绣');
  await tap('保存');
  await screen.findByText('客户已更改');
  await tap('重新获取');
  await screen.findByText('没有找到价格');
  await tap('确认');
  await screen.findByText('出仓单预览');
  // A line without a price is emptied instead of keeping the old customer's 5.5.
  expect(shipmentDraft.now().lines.map(({ price }) => price)).toEqual(['7', '']);
  await tap('继续添加产品');
  // A further line is opened for the new customer, whose prices then apply to it.
  await waitFor(() => expect(shown()).toMatchObject({ params: { customerId: other.id } }));
});

test('who goes back from the preview finds what was corrected there: another customer’s price, another warehouse’s stock', async () => {
  const own = setup();
  const [first, next] = own.variants.map(({ id }) => id);
  const other = company.create('Customer', { name: '锦绣' });
  const far = company.create('Warehouse', { name: '外仓' });
  const [near, away] = [own.warehouse, far].map(({ id: warehouseId }) =>
    company.create('StockPosition', { name: 'A1', warehouseId }),
  );
  // The first colour lies in both warehouses, 40 m near and 7 m away; the second only away, with 9
  // m. The number shown thus tells which warehouse was asked.
  for (const [productVariantId, position, unifieldLabelValue] of [
    [first, near, 40],
    [first, away, 7],
    [next, away, 9],
  ] as const) {
    const roll = { productVariantId, stockPositionId: position!.id, unifieldLabelValue };
    company.create('BatchCloth', {
      ...roll,
      unifieldLabelUnit: 'meter',
      stockStatus: 'in_stock',
      allocStatus: 'pickable',
    });
  }
  // Makes the price of the latest order the default one, so that the shipments created below
  // decide what is suggested.
  const category = company.create('ProductCategory', { defaultOrderPrice: 'recent_order_price' });
  company.update('Product', own.product.id, { categoryId: category.id });
  // The same colour was sold to the first customer at 15 and to the other at 18: 18 on the screen
  // proves that the new customer was used.
  for (const [{ id: customerId }, price] of [
    [own.customer, 15],
    [other, 18],
  ] as const) {
    const items = [{ productVariantId: next, quantity: 1, quantityUnit: 'meter', price }];
    company.create('Shipment', { customerId, currencyUnit: 'rmb', items });
  }
  await open({}, 'CreateShipmentWithoutOrder');
  await screen.findByText('成品仓');
  await tap('客户');
  await tap('云裳');
  await tap('成品');
  await tap('下一步');
  await tap('花色');
  await tap('色号: C1 ( JC0001 - 暂无坯布 )');
  await screen.findByText('40 米');
  await tap('需求数量全发');
  await tap('请填写价格');
  await type('价格', '5');
  await tap('保存');
  await tap('提交');
  await screen.findByText('出仓单预览');
  await tap('修改基础信息');
  await tap('客户');
  await tap('锦绣');
  await tap('仓库');
  await tap('外仓');
  await tap('完成');
  await tap('保存');
  // The price typed for the first line stays; only stock and further lines follow the corrected
  // base values.
  await tap('保留原价');
  await screen.findByText('出仓单预览');
  // Going back isn't a press on an element, so `act` is needed to let the screens settle.
  await act(async () => goBack());
  await screen.findByText('7 米');
  await tap('继续添加产品');
  await tap('花色');
  await tap('色号: C2 ( JC0001 - 暂无坯布 )');
  await screen.findByText('9 米');
  await screen.findByText('18 元 / 米');
});

test('a sample that was cut of other goods can be sent, and the rest of these goods not in its place', async () => {
  const own = setup();
  const { id: stockPositionId } = company.create('StockPosition', { warehouseId: own.warehouse.id });
  // Both colours have 3 m in the same position and differ only in `sample`, which is set on the
  // first.
  own.variants.forEach(({ id: productVariantId }, index) =>
    company.create('BatchCloth', {
      productVariantId,
      stockPositionId,
      sample: index === 0,
      unifieldLabelValue: 3,
      unifieldLabelUnit: 'meter',
      stockStatus: 'in_stock',
      allocStatus: 'pickable',
    }),
  );
  await open({ batchCategory: 'samples', variantCategory: 'finished' }, 'CreateShipmentWithoutOrder');
  await screen.findByText('成品仓');
  await tap('客户');
  await tap('云裳');
  await tap('下一步');
  await tap('花色');
  await screen.findByText('色号: C1 ( JC0001 - 暂无坯布 )');
  // Looked for after the first colour has appeared; earlier, its absence would prove nothing as
  // the list might still be loading.
  expect(screen.queryByText('色号: C2 ( JC0001 - 暂无坯布 )')).toBeNull();
});

test('who sees no prices leaves them to others: the list price of the new unit isn’t known, and nothing isn’t 0', async () => {
  const own = setup();
  // Signed in as somebody who may not see prices; the total and the price field are expected to be
  // missing.
  await signInAs('郑国栋');
  await openPreview(own);
  expect(screen.queryByText('价税合计：')).toBeNull();
  await tap('查看产品');
  await tap('编辑JC0001', 0);
  // Another unit makes the price per metre useless, and this person can't enter a new one.
  await tap('公斤');
  expect(screen.queryByText('价格')).toBeNull();
  await tap('请填写需求数量');
  await type('需求数量', '3');
  await tap('保存');
  await tap('保存');
  await tap('完成');
  await waitFor(() => expect(shown().routeName).toBe('OutStorageDetail'));
  // The line with the changed unit is sent without a price, since 0 would mean free goods. The
  // untouched line keeps its 5.5.
  expect(input().items.map(({ price }: { price?: number }) => price)).toEqual([undefined, 5.5]);
});

// Without any error in the answer the app has to supply its own message; with one, the server's
// words are shown.
test.each([
  ['says nothing of a shipment', { shipment: null, error: null }, /^error 服务器没有返回新出仓单/],
  [
    'refuses in its answer',
    { shipment: null, error: { id: null, code: 1, message: '仓库盘点中' } },
    /^error 仓库盘点中$/,
  ],
])('a server that %s leaves the draft as it is', async (_, answer, report) => {
  await openPreview(setup());
  answerOnce('createShipment', payload('createShipment', answer));
  await tap('完成');
  await waitFor(() => expect(reports.at(-1)).toMatch(report));
  // Still at the preview with both lines, so it can be tried again.
  expect([shown().routeName, Object.keys(draft().products).length]).toEqual(['result', 2]);
});

test('what the server says beside the new shipment is read before it is opened', async () => {
  await openPreview(setup());
  const error = { id: null, code: 1, message: '客户额度已超，等待审核' };
  // Shipment and error in the same answer: the shipment counts as made, so the draft is emptied
  // and its detail opened, but the message takes the place of the success report.
  answerOnce('createShipment', payload('createShipment', { shipment: { id: '9' }, error }));
  await tap('完成');
  await waitFor(() => expect(shown()).toMatchObject({ params: { data: { id: '9' } } }));
  expect([reports, draft().products]).toEqual([['error 客户额度已超，等待审核'], {}]);
});

test('base information that was left unfinished is there again, also without lines', async () => {
  setup();
  const batch_category = { value: 'samples', label: '样品' };
  // A draft with base values and no products, as is left when somebody stops at the first step.
  store.dispatch(shipmentFormDraft.shipmentFormValuesDraft({ batch_category, note: '周五前送到' }));
  await open();
  await screen.findByDisplayValue('周五前送到');
  expect(screen.getByRole('button', { name: /产品类型.*样品/ })).toBeOnTheScreen();
});

test('nobody goes on before the currencies are known, in which the goods may be priced', async () => {
  const own = setup();
  const setting = company.all('Setting').find(({ code }) => code === 'multi_currency')!;
  company.update('Setting', setting.id, { flag: true });
  // Holds the answer back until `answer()` is called, so that the time before the currencies are
  // known can be tested.
  const answer = hooks.hold('currencySetting');
  await open({ ...cart(own), mainCurrencyUnit: { value: 'usd', label: '美元' }, exchangeRate: 7.1 });
  await screen.findByText('成品仓');
  await tap('客户');
  await tap('云裳');
  // Has to do nothing, as the brought dollar rate would be passed over otherwise.
  await tapInVain('下一步');
  answer();
  await screen.findByDisplayValue('7.1');
  // 0 is no usable rate; the refusal comes before the next step opens.
  await type('对主货币汇率', '0');
  await tap('下一步');
  expect(reports).toEqual(['error 汇率不允许为 0 或为负数']);
  await type('对主货币汇率', '7.1');
  await tap('下一步');
  await tap('完成');
  await waitFor(() => expect(shown().routeName).toBe('OutStorageDetail'));
  expect(input()).toMatchObject({ currencyUnit: 'usd', exchangeRate: 7.1 });
});

test('the prices of a cart are no dollars because samples left behind were priced in them', async () => {
  const own = setup();
  const setting = company.all('Setting').find(({ code }) => code === 'multi_currency')!;
  company.update('Setting', setting.id, { flag: true });
  const batch_category = { value: 'samples', label: '样品' };
  const currencyUnit = { value: 'usd', label: '美元' };
  const left = { batch_category, currencyUnit, exchangeRate: '7.1' };
  // Dollars are left in the draft, while the cart brings prices but no currency. The change has to
  // be asked about before the prices are carried over.
  store.dispatch(shipmentFormDraft.shipmentFormValuesDraft(left));
  await open(cart(own));
  await screen.findByText('成品仓');
  await tap('客户');
  await tap('云裳');
  await tap('下一步');
  await screen.findByText('货币已更改');
  await tap('保留原价');
  await screen.findByText('出仓单预览');
});

describe('samples that leave at once', () => {
  // Puts one roll of each colour on a shelf, the lengths given in the order of the variants, and
  // returns the rolls in that order.
  const withSamples = (own: ReturnType<typeof setup>, ...metres: number[]) => {
    const zone = company.create('StockZone', { name: 'A', warehouseId: own.warehouse.id });
    const shelf = company.create('Shelf', { name: '1', zoneId: zone.id });
    const stockPositionId = company.create('StockPosition', {
      name: '1',
      shelfId: shelf.id,
      warehouseId: own.warehouse.id,
    }).id;
    return own.variants.map(({ id }, index) =>
      company.create('BatchCloth', {
        productVariantId: id,
        sample: true,
        stockStatus: 'in_stock',
        stockPositionId,
        unifieldLabelValue: metres[index],
        unifieldActualValue: metres[index],
        unifieldLabelUnit: 'meter',
      }),
    );
  };
  const preview = async (own: ReturnType<typeof setup>) => {
    await open({ ...cart(own), isSample: true });
    await screen.findByText('成品仓');
    await tap('客户');
    await tap('云裳');
    await tap('自动发货 ( 已出仓 )');
    // Returns the next step as a function, so that a test can set more on the base form before
    // going on.
    return () => tap('下一步').then(() => screen.findByText('出仓单预览'));
  };

  test('ask whether nothing is taken out of stock', async () => {
    const own = setup();
    // `自动扣减库存` is left untouched, which is what brings up the question.
    await (await preview(own))();
    await tap('完成');
    await screen.findByText('该出仓单不扣减库存，您确认要创建吗？');
    await tap('取消');
    // Cancelling means that no request goes out at all.
    expect(hooks.count('createShipment')).toBe(0);
  });

  test('name those that there are too few of', async () => {
    const own = setup();
    // 10 m of each are wanted: 30 suffices for the first colour, 4 doesn't for the second, so C2
    // alone is listed.
    withSamples(own, 30, 4);
    const goOn = await preview(own);
    await tap('自动扣减库存');
    await goOn();
    await tap('完成');
    await screen.findByText('下列样品库存不足');
    expect(screen.getByText('1. C2')).toBeOnTheScreen();
    // Nothing was made, and both lines are still in the draft.
    expect([company.all('Shipment'), Object.keys(draft().products).length]).toEqual([[], 2]);
    await tap('确认');
  });

  test('are cut off, billed and paid', async () => {
    const own = setup();
    const [roll] = withSamples(own, 30, 10);
    const account = company.create('Account', { name: '基本户', number: '1', currencyUnit: 'rmb' });
    const goOn = await preview(own);
    await tap('自动扣减库存');
    await tap('自动平账');
    await tap('下一步');
    // Settling at once needs an account to receive the money.
    expect(reports).toEqual(['error 请选择收款账户']);
    await tap('收款账户');
    await tap('基本户');
    await tap('完成');
    await goOn();
    await tap('完成');
    await waitFor(() => expect(shown().routeName).toBe('OutStorageDetail'));
    expect(company.all('Shipment')[0]).toMatchObject({ status: 'shipped', batchCategory: 'samples' });
    // Of the 30 m roll 10 were cut off, which leaves 20 in stock.
    expect(company.find('BatchCloth', roll!.id)).toMatchObject({
      unifieldLabelValue: 20,
      stockStatus: 'in_stock',
    });
    // Two lines of 10 m at 5.5, tax included, make 110.
    expect(company.all('ReceivableItem')).toMatchObject([{ amount: 110, accountId: account.id }]);
  });
});

test('whoever is to know is told by the setting and the warehouse, until somebody else is chosen', async () => {
  const own = setup();
  const [one, other] = [own.li, own.wang].map(({ id, name }) => ({ id, name }));
  const setting = company.all('Setting').find(({ code }) => code === 'shipment_noticers');
  // The setting keeps its people as a JSON string, not as a list.
  const told = { code: 'shipment_noticers', flag: true, val: JSON.stringify([one, other]) };
  // The setting may exist already; a second one with the same code would make it unclear which
  // applies.
  if (setting) company.update('Setting', setting.id, told);
  else company.create('Setting', told);
  company.create('Warehouse', { name: '样品仓', managerIds: [own.li.id] });
  await open();
  await screen.findByText('成品仓');
  await tap('成品');
  expect([labels('seller'), labels('noticer_ids')]).toEqual([['周雅琴'], ['周雅琴', '王建国']]);
  await tap('仓库');
  await tap('样品仓');
  await tap('完成');
  expect(labels('noticer_ids')).toEqual(['周雅琴', '王建国', '周雅琴']);
});

test('goods are shipped for an order of their own customer', async () => {
  const { customer } = setup();
  const other = company.create('Customer', { name: '锦达' });
  company.create('Order', { orderNumber: 'XS-1', customerId: customer.id });
  company.create('Order', { orderNumber: 'XS-2', customerId: other.id });
  await open();
  await tap('客户');
  await tap('云裳');
  await tap('关联订单');
  await screen.findByText('XS-1');
  expect(screen.queryByText('XS-2')).toBeNull();
  await tap('XS-1');
  await tap('完成');
  await tap('客户');
  await tap('锦达');
  // With another customer the chosen order has to go, as it belongs to the former one.
  await waitFor(() => expect(screen.queryByText('XS-1')).toBeNull());
  await tap('关联订单');
  await screen.findByText('XS-2');
});

test("this phone's warehouse goes before the company's first one, and what was fixed can't be changed", async () => {
  setup();
  const { id } = company.create('Warehouse', { name: '样品仓' });
  const shipmentWarehouse = { value: id, label: '样品仓' };
  // Kept on the phone, not in the company's records; it must win over the warehouse created first
  // in `setup`.
  store.dispatch(printSetting.printSettingSuccess({ shipmentWarehouse }));
  await open({ batchCategory: 'goods', variantCategory: 'raw' }, 'CreateShipmentWithoutOrder');
  await screen.findByText('样品仓');
  expect(await screen.findByRole('radio', { name: '坯布' })).toBeChecked();
  // A category given by the params is shown but disabled.
  expect(screen.getByRole('button', { name: /产品类型.*大货/, disabled: true })).toBeOnTheScreen();
});

test("a warehouse that is gone is no phone's own", async () => {
  setup();
  // No warehouse has this id, so the company's own first one is expected instead of the stored
  // label.
  const shipmentWarehouse = { value: 'gone', label: '旧仓' };
  store.dispatch(printSetting.printSettingSuccess({ shipmentWarehouse }));
  await open({}, 'CreateShipmentWithoutOrder');
  await screen.findByText('成品仓');
});

test('a currency without a rate is refused, and an emptied draft begins anew', async () => {
  await open(cart(setup()));
  await screen.findByText('成品仓');
  await tap('客户');
  await tap('云裳');
  await tap('美元');
  // Choosing dollars brings up a rate of 0, which has to be corrected before going on.
  await screen.findByDisplayValue('0');
  await tap('下一步');
  expect(reports).toEqual(['error 汇率不允许为 0 或为负数']);
  await tap('元');
  // The main currency needs no rate, so the field disappears.
  await waitFor(() => expect(screen.queryByText('对主货币汇率')).toBeNull());

  await tap('清空草稿');
  await tap('确定');
  expect([draft().products, value()]).toEqual([{}, null]);
  // After clearing, the defaults are filled in anew, and the customer has to be chosen once more.
  await screen.findByText('成品仓');
  await tap('客户');
  await tap('云裳');
  await tap('成品');
  await tap('下一步');
  // The cart's lines are gone as well: the next step is the one for adding products, not the
  // preview.
  await screen.findByText('添加产品');
  // Nothing lies there: another warehouse may have it.
  await tap('花色');
  await screen.findByText('所选仓库没有相关库存');
});

describe('the chooser', () => {
  const choose = (params?: object) => openScreen('ShipmentTypeChooser', params, pages);

  test('leads to the wizard, which closes it in the end', async () => {
    const own = setup();
    store.dispatch(shipmentFormDraft.shipmentFormSaveProducts({}));
    await choose(cart(own));
    await tap('下一步');
    await screen.findByText('成品仓');
    await tap('客户');
    await tap('云裳');
    await tap('下一步');
    await tap('完成');
    // The chooser is absent from the routes, so it was closed together with the flow.
    await waitFor(() => expect(opened()).toEqual(['Root', 'OutStorageDetail']));
  });

  test('hands an order to its own flows', async () => {
    const order = company.create('Order', { orderNumber: 'XS-1' });
    // Preselects the raw category, which is why none has to be tapped before 下一步.
    await choose({ variantCategory: 'raw' });
    await tap('请选择关联订单');
    await tap('XS-1');
    await tap('完成');
    await tap('发往工厂');
    await tap('下一步');
    // The params carry the whole choice, id and label, so the flow can show the order without
    // loading it first.
    expect(shown()).toMatchObject({
      routeName: 'CreateRawClothShipment',
      params: {
        variantCategory: 'raw',
        batchCategory: 'goods',
        orderIndex: { value: order.id, label: 'XS-1' },
      },
    });
  });

  test('wants to know what goes to a factory', async () => {
    company.create('Order', { orderNumber: 'XS-1' });
    await choose();
    await tap('发往工厂');
    await tap('下一步');
    // The category is required for a factory; after switching to a customer the same form goes
    // through without one.
    expect(reports).toEqual(['error 请选择产品类别']);
    await tap('发往客户');
    await tap('请选择关联订单');
    await tap('XS-1');
    await tap('完成');
    await tap('下一步');
    expect(shown()).toMatchObject({
      routeName: 'CreateOutStorageOrder',
      params: { data: { mode: 'relatedOrder' } },
    });
  });
});
