import { screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, secondThought, signInAs, tap, type } from '@/Shell/testing';
import type { Screen } from '@/Store/nav';
import type { Params } from '@/Store/navigation';

// Asking for the position fails in every test, so no result can depend on where a device is.
jest.mock('@/Platform/position', () => ({ getLongitudeAndLatitude: () => Promise.reject(new Error()) }));

let opened: Record<string, Params | undefined> = {};
// Without this reset a wait for a flow to open could be met by the parameters of an earlier test.
beforeEach(() => {
  opened = {};
});

/** Stands in for screens of other areas, and tells what they were opened with. */
const standIns = (...names: string[]) =>
  Object.fromEntries(
    names.map((name) => [
      name,
      {
        // The shape is that of a screen entry with a lazily fetched component. The component draws
        // nothing and records its parameters as it renders.
        getComponent:
          () =>
          ({ route }: Screen) => {
            opened[name] = route.params;
            return null;
          },
      },
    ]),
  );

function setup() {
  const { id: orderTypeId } = company.create('OrderType', { name: '大货订单' });
  const { id: statusId } = company.create('OrderStatus', { orderTypeId, name: '生产' });
  const customerId = company.create('Customer', { name: '云裳服饰' }).id;
  const price = { value: 6.5, currencyUnit: 'rmb' };
  // The loss rate enters the expected quantities of raw cloth: 100 yards are 91.44 metres, and 5
  // percent more makes 96.012, rounded to 96.01.
  const rawCloth = company.create('RawCloth', { name: '府绸坯', price, lossRate: 0.05 });
  const raw = company.create('ProductVariant', {
    name: 'PB01',
    rawClothId: rawCloth.id,
    variantCategory: 'raw',
    quantityUnit: 'meter',
  });
  // The raw cloth and its raw variant refer to each other, so this side of the link can only be
  // set once both exist.
  company.update('RawCloth', rawCloth.id, { rawProductVariantId: raw.id });
  const orderOf = (orderNumber: string) =>
    company.create('Order', { orderTypeId, statusId, orderNumber, customerId, exchangeRate: 1 });
  const [order, other] = [orderOf('XS-1'), orderOf('XS-2')];
  // JC01 is made from the raw cloth and JC02 has none. An order with both shows that only the
  // first leads to a raw cloth line.
  const variantId = company.create('ProductVariant', { name: 'JC01', rawClothId: rawCloth.id }).id;
  const plainId = company.create('ProductVariant', { name: 'JC02' }).id;
  const line = { orderId: order.id, quantity: 100, quantityUnit: 'meter', price: 29.6 };
  // This line is in yards while the raw variant is in metres, so the tests also cover the
  // conversion of units.
  const item = company.create('OrderItem', { ...line, quantityUnit: 'yard', productVariantId: variantId });
  company.create('OrderItem', { ...line, productVariantId: plainId });
  // Both orders get the same records, told apart by the order number in their texts. A list that
  // ignored its order would show the XS-2 ones as well.
  for (const { id: orderId, orderNumber } of [order, other]) {
    const sold = { orderId, customerId };
    company.create('Shipment', { ...sold, number: `CK-${orderNumber}`, status: 'shipped' });
    company.create('Refund', { ...sold, number: `TH-${orderNumber}`, reason: `破洞 ${orderNumber}` });
    company.create('RawClothsReception', {
      orderId,
      number: `CG-${orderNumber}`,
      variantCategory: 'raw',
      status: 'purchased',
      shipperName: '鸿运织造',
    });
    const owed = company.create('Receivable', {
      associatedOrderId: orderId,
      receiveableType: 'Shipment',
      amount: 200,
      currencyUnit: 'rmb',
    });
    // 300 against the 200 owed is what the finance tab shows as 150 %.
    company.create('ReceivableItem', { receivableId: owed.id, amount: 300, currencyUnit: 'rmb' });
  }
  return { order, item, raw };
}

const open = (id: string, more: object = {}, ...others: string[]) =>
  openScreen('OrderDetail', { data: { id }, ...more }, standIns(...others));

test('each tab shows the records of this order alone, and asks for them when it is opened', async () => {
  const { order } = setup();
  await open(order.id, {}, 'OutStorageDetail');
  await screen.findByText('JC01');
  // The lines of the order are on screen by now, yet shipments have not been asked for. The same
  // check for refunds follows while the shipments are showing.
  expect(hooks.count('shipments')).toBe(0);
  await tap('出仓退货');
  await screen.findByText('产品数：');
  expect(hooks.count('refunds')).toBe(0);
  await tap('退货单');
  await screen.findByText('破洞 XS-1');
  expect(screen.queryByText('破洞 XS-2')).toBeNull();
  await tap('生产采购');
  await tap('坯布采购');
  await screen.findByText('CG-XS-1');
  expect(screen.queryByText('CG-XS-2')).toBeNull();
  await tap('财务信息');
  await tap('应收记录');
  await screen.findByText('150 %');
});

test('the money that is due first is taken in the order, until nothing of it is missing', async () => {
  const { order } = setup();
  company.update('Order', order.id, {
    depositRecipe: { enabled: true, depositPercentage: 0.3, purchasePercentage: 0 },
  });
  company.create('Account', { name: '基本户', currencyUnit: 'rmb', initialAmount: 0 });
  // The reason and the amount are read from the company before the screen opens, so the test
  // compares the forms with the state before any payment.
  const due: string = company.read(company.need('Order', order.id), 'depositReason');
  const amount = company.read(company.need('Order', order.id), 'expectedDepositAmount');
  await open(order.id);
  for (const step of ['财务信息', '定金信息', '申请免定金']) await tap(step);
  await screen.findByDisplayValue(due);
  for (const step of ['返回', '创建定金']) await tap(step);
  await screen.findByDisplayValue(String(amount));
  // Paying only 10 leaves a remainder, which the second form must offer by itself as the amount
  // less 10.
  await type('金额', '10');
  for (const step of ['账户', '基本户', '完成', '提交']) await tap(step);
  await waitFor(() => expect(reports).toEqual(['success 提交成功']));
  await secondThought();
  await tap('创建定金');
  await screen.findByDisplayValue(String(amount - 10));
  for (const step of ['账户', '基本户', '完成', '提交']) await tap(step);
  // Once the remainder is paid, the reason for the deposit has to go from the screen.
  await waitFor(() => expect(screen.queryByText(due)).toBeNull());
});

test('a shipment that is voided leaves the tab of its order', async () => {
  const { order } = setup();
  await open(order.id);
  for (const step of ['出仓退货', '产品数：', '更多', '作废出仓单', '确认作废']) await tap(step);
  await waitFor(() => expect(reports).toEqual(['success 删除出仓单成功！']));
  // The report alone isn't enough: the list must also drop the card without being opened again.
  await waitFor(() => expect(screen.queryByText('产品数：')).toBeNull());
});

// Each row gives a role, the user to sign in, additional route parameters and what that user
// should see. In the last row the parameters, and not only the user, ask for customers to be
// hidden.
test.each([
  ['bookkeeper', '唐丽华', {}, { customer: true, money: true }],
  ['seller', '李晓梅', {}, { customer: true, money: false }],
  ['warehouse keeper', '马小军', {}, { customer: false, money: false }],
  [
    'follower of production',
    '周雅琴',
    { hideCustomer: true, isProduceOrder: true },
    { customer: false, money: false },
  ],
])('a %s sees customers and money in the tabs as permitted', async (_, name, flags, sees) => {
  await signInAs(name);
  const { order } = setup();
  await open(order.id, flags);
  await tap('出仓退货');
  await screen.findByText('产品数：');
  expect(screen.queryAllByText(/云裳/).length > 0).toBe(sees.customer);
  await tap('生产采购');
  await tap('坯布采购');
  await screen.findByText('CG-XS-1');
  // Money is judged by whether the finance tab is there at all.
  await waitFor(() => expect(!!screen.queryByText('财务信息')).toBe(sees.money));
});

test('other documents start with what the order knows; raw cloth only of lines that have some', async () => {
  const { order, raw } = setup();
  const flows = [
    'CreateRawClothReceptionPurchase',
    'CreateRawClothShipment',
    'CreateIncomingOrder',
    'BatchCreateProductionFromOrder',
  ];
  await open(order.id, {}, ...flows);
  await tap('新建单据');
  await tap('坯布发厂');
  await waitFor(() => expect(opened.CreateRawClothShipment).toBeDefined());
  // toMatchObject compares the length of arrays, so this also proves that JC02 adds no line.
  expect(opened.CreateRawClothShipment).toMatchObject({
    orderIndex: { value: order.id, label: 'XS-1' },
    // As much as is bought for it.
    items: [{ productVariant: { id: raw.id }, quantity: 96.01, quantityUnitLabel: { name: 'meter' } }],
  });
});

test.each([
  ['成品采购', { variantCategory: 'finished', items: [{ price: undefined, unit: { value: 'yard' } }, {}] }],
  ['坯布采购', { variantCategory: 'raw', items: [{ quantity: 96.01, unit: { value: 'meter' } }] }],
])('%s starts with the lines of the order', async (name, expected) => {
  const { order } = setup();
  await open(order.id, {}, 'CreateRawClothReceptionPurchase');
  await tap('新建单据');
  await tap(name);
  await waitFor(() => expect(opened.CreateRawClothReceptionPurchase).toMatchObject(expected));
});

test.each([
  ['新建单据', '生产计划'],
  ['排产', undefined],
])('what a sample order wants is planned as a sample: %s', async (button, entry) => {
  const { order } = setup();
  company.update('OrderType', order.orderTypeId, { productCategory: 'samples' });
  const types = [
    ['染色加工', 'goods'],
    ['打样加工', 'samples'],
  ];
  // One production type for goods and one for samples: finding the sample type on screen shows
  // that the plan was started as a sample.
  for (const [name, batchCategory] of types) {
    const { id: categoryId } = company.create('ProductionCategory', { name, batchCategory });
    company.create('ProductionType', { name, categoryId });
  }
  await open(order.id);
  await tap(button, button === '排产' ? 0 : undefined);
  if (entry) await tap(entry);
  await screen.findByText('打样加工');
});

test('no raw cloth is bought for what was delivered from stock', async () => {
  const { order, item } = setup();
  const { id: shipmentId } = company.create('Shipment', { orderId: order.id, status: 'shipped' });
  const { id: shipmentItemId } = company.create('ShipmentItem', {
    shipmentId,
    orderItemId: item.id,
    productVariantId: item.productVariantId,
    quantity: 50,
    quantityUnit: 'yard',
  });
  company.create('BatchCloth', {
    shipmentItemId,
    productVariantId: item.productVariantId,
    unifieldLabelValue: 50,
    unifieldLabelUnit: 'yard',
    stockStatus: 'shipped',
  });
  await open(order.id, {}, 'CreateRawClothReceptionPurchase');
  await tap('新建单据');
  await tap('坯布采购');
  // 50 of the 100 yards came from stock. The other 50 are 45.72 metres, and with 5 percent loss
  // 48.006, rounded to 48.01.
  const half = { items: [{ quantity: 48.01 }] };
  await waitFor(() => expect(opened.CreateRawClothReceptionPurchase).toMatchObject(half));
});

test('finished goods bought from their list begin at the prices of the order, and name its currency', async () => {
  const { order } = setup();
  await open(order.id, {}, 'CreateRawClothReceptionPurchase');
  await tap('生产采购');
  await tap('成品采购');
  await tap('采购成品');
  // Unlike the finished purchase among the new documents, this one must carry the sale price of
  // each line.
  await waitFor(() =>
    expect(opened.CreateRawClothReceptionPurchase).toMatchObject({
      pricedIn: 'rmb',
      items: company.list(order, 'items').map(({ price }) => ({ price })),
    }),
  );
});

test('somebody says something about the order, and sees it among what has happened', async () => {
  const { order } = setup();
  await open(order.id);
  await tap('订单动态');
  await tap('添加评论');
  await type('评论', '客户要求分两批发货');
  await tap('提交评论');
  await screen.findByText(/客户要求分两批发货/);
  // Exactly one report is expected, so a second message or an error would fail the test.
  expect(reports).toEqual(['success 评论成功']);
});
