/*
 * Plays the shipping of an order's goods through the real screens against a made-up company, from
 * opening the form to the input that reaches the server. Tests usually build an order with
 * `setup`, open the form with `open`, complete lines with `complete` and then submit. They judge
 * by the shipments that exist afterwards, the input of the mutation and the messages in `reports`.
 * What is changed in `company` between completing and submitting stands for a colleague who works
 * at the same time.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { startTasks } from '@/Shell/Tasks/tasks';
import {
  answerOnce,
  company,
  hooks,
  isClosed,
  openScreen,
  payload,
  reports,
  secondThought,
  signInAs,
  tap,
  type,
} from '@/Shell/testing';
import { currentRoute, goBack } from '@/Store/navigation';
import store from '@/Store/store';

const meter = { name: 'meter', zh_CN: '米' };
/**
 * Reads the input with which the named operation was asked, so it makes sense only after a submit.
 */
const inputOf = (name: string) => hooks.asked(name).input;

/** An order with 100 m of each of two colours at 5.5, which the customer wants at his shop. */
function setup(order: object = {}) {
  const li = company.called('Employee', '周雅琴');
  // The manager matters: choosing this warehouse puts him among the people who are told, and the
  // first test expects his id in `noticeIds`.
  const warehouse = company.create('Warehouse', { name: '成品仓', managerIds: [li.id] });
  const shipmentType = company.create('ShipmentType', { name: '普通发货' });
  // A field of the company's own, which shows up on the screen of a line. `complete` waits for its
  // label, and its empty value still travels in `customValues`.
  const boxMark = company.create('CustomAttr', {
    name: '箱唛',
    attachableType: 'ShipmentType',
    attachableId: shipmentType.id,
  });
  const customer = company.create('Customer', { name: '云裳' });
  const receiver = company.create('Contact', {
    name: '张三',
    mobile: '13800000000',
    contactableId: customer.id,
    contactableType: 'Customer',
  });
  // Receiver and address belong to the customer and are named by the order, so the form can be
  // submitted without choosing either.
  const address = company.create('Address', {
    province: '浙江省',
    street: '轻纺路 1 号',
    addressableId: customer.id,
    addressableType: 'Customer',
  });
  const { id } = company.create('Order', {
    orderNumber: 'XS-1',
    customerId: customer.id,
    receiverId: receiver.id,
    addressId: address.id,
    currencyUnit: 'rmb',
    ...order,
  });
  // The names come out as JC-C1 and JC-C2, and messages put the code behind them: "JC-C1 C1".
  const lines = ['C1', 'C2'].map((code) => {
    const variant = company.create('ProductVariant', {
      name: `JC-${code}`,
      variantCode: code,
      quantityUnit: 'meter',
    });
    return company.create('OrderItem', {
      orderId: id,
      productVariantId: variant.id,
      quantity: 100,
      quantityUnit: 'meter',
      price: 5.5,
    });
  });
  return { id, lines, li, warehouse, boxMark, customer, receiver, address };
}

/**
 * `data` is spread last, so `params` can add to it but not replace it.
 */
const open = (data: object, params?: object) => openScreen('CreateOutStorageOrder', { ...params, data });

/** Completes the first line that isn't complete yet. */
async function complete(quantity?: string) {
  // A completed card offers editing instead, so index 0 moves on by itself: a second call
  // completes the second line.
  await tap('完善产品信息', 0);
  await screen.findByText('箱唛');
  // Without a quantity the proposed one stays, which is how tests see what the screen suggests.
  if (quantity) await type('需求数量', quantity);
  await tap('提交产品信息');
  // Asks for several matches, because a single-match query would fail once two lines are complete.
  await screen.findAllByText('编辑产品信息');
}

beforeAll(startTasks);

test('the lines of an order that are complete and chosen leave once', async () => {
  const own = setup();
  await open({ id: own.id, fromOrder: true });
  await complete('60.5');
  // Nothing has changed for which it would be asked again.
  expect(hooks.log.filter(({ operation }) => operation === 'orderToShip')).toHaveLength(1);
  // The only complete line is taken out, so nothing is left to send, although the second line is
  // still there uncompleted.
  await tap('取消选择');
  await tap('提交');
  expect(reports).toEqual(['error 请至少选择一个产品']);
  await tap('选择该产品');

  const submit = () => screen.getByRole('button', { name: '提交' });
  await waitFor(() => expect(submit()).toBeEnabled());
  // Keeps one element for both presses, so that the second hits the same button even if the screen
  // has moved on.
  const button = submit();
  await fireEvent.press(button);
  await fireEvent.press(button);
  await isClosed();
  // Two presses must leave one shipment; a second one would land in `others`.
  const [shipment, ...others] = company.all('Shipment');
  expect(others).toEqual([]);
  expect(shipment).toMatchObject({
    orderId: own.id,
    customerId: own.customer.id,
    contactId: own.receiver.id,
    addressId: own.address.id,
    warehouseId: own.warehouse.id,
    batchCategory: 'goods',
  });
  // An array has to match in length too, so this also proves that the uncompleted second line
  // stays behind. The 0 for `moreOrLess` is what a line starts with when nothing was agreed, and
  // the rolls are null because the order names none.
  expect(inputOf('createShipmentFromOrder')).toMatchObject({
    currencyUnit: 'rmb',
    noticeIds: [own.li.id],
    optionalValues: null,
    note: '',
    items: [
      {
        orderItemId: own.lines[0]!.id,
        quantity: 60.5,
        quantityUnit: 'meter',
        price: 5.5,
        moreOrLess: 0,
        expectedBatchCount: null,
        customValues: [{ customAttrId: own.boxMark.id, value: '' }],
      },
    ],
  });
  expect(reports.at(-1)).toBe('success 创建成功');
});

test('completed lines outlive an end of the app, as chosen or left out', async () => {
  const own = setup();
  await open({ id: own.id });
  await complete('60.5');
  await complete('30');
  // Leaves out the first line, with 60.5, so that only the 30 of the second may be sent later.
  await tap('取消选择', 0);
  // Has to be taken before the unmount, which empties the draft in the store.
  const { outStorageOrderDraft } = store.getState();
  // Who goes back puts them away; a phone that ends the app doesn't.
  await screen.unmount();
  expect(store.getState().outStorageOrderDraft.product).toEqual({});
  // Puts the saved slice back as if it had been read from the phone's storage at the next start.
  store.dispatch({ type: 'KEPT_READ', slices: { outStorageOrderDraft } });

  await open({ id: own.id });
  // Nothing is completed again here: both the entered values and the choice must come from the
  // draft.
  await tap('提交');
  await isClosed();
  // One item only: the first line came back as left out, not as chosen anew.
  expect(inputOf('createShipmentFromOrder').items).toMatchObject([
    { orderItemId: own.lines[1]!.id, quantity: 30 },
  ]);
});

test('the rest of a line is proposed, and who sends more is asked, as a colleague may have sent it already', async () => {
  const own = setup();
  const { productVariantId, id: orderItemId } = own.lines[0]!;
  const items = [{ productVariantId, orderItemId, quantity: 60, quantityUnit: 'meter' }];
  // The colleague's 60 of the 100 m leave 40, which becomes the proposal of the line.
  company.create('Shipment', { status: 'picking', items });
  await open({ id: own.id, fromOrder: true });
  // Called without a quantity, so the 40 found below is the screen's own figure.
  await complete();
  await screen.findByText('40 米');
  await tap('编辑产品信息');
  // 100 is more than the 40 still open, which must lead to a question and not to a refusal.
  await type('需求数量', '100');
  await tap('提交产品信息');
  await tap('提交');
  await screen.findByText('JC-C1 C1 待发货数量只有 40 米，本次 100 米');
  // The one shipment is the colleague's: asking alone has created nothing.
  expect(company.all('Shipment')).toHaveLength(1);
  await tap('仍要提交');
  await isClosed();
  expect(company.all('Shipment')).toHaveLength(2);
});

test('the rolls of the whole quantity are not those of a part', async () => {
  const own = setup();
  // Seven rolls belong to the full 100 m, so they are proposed only while that quantity stands.
  company.update('OrderItem', own.lines[0]!.id, { batchCount: 7 });
  await open({ id: own.id, fromOrder: true });
  await tap('完善产品信息', 0);
  await screen.findByDisplayValue('7');
  await type('需求数量', '60');
  // At 60 m nobody knows the number of rolls, so the proposal has to go, and at 100 m it comes
  // back.
  await waitFor(() => expect(screen.queryByDisplayValue('7')).toBeNull());
  await type('需求数量', '100');
  await screen.findByDisplayValue('7');
  // A number typed by hand is no proposal any more: 8 must outlive the change to 60.
  await type('匹数', '8');
  await type('需求数量', '60');
  await screen.findByDisplayValue('8');
});

test('what was agreed anew while somebody ships is told, and a new unit refuses', async () => {
  const own = setup();
  const [line] = own.lines;
  await open({ id: own.id, fromOrder: true });
  await complete('60');
  // Comes after the line was completed at 5.5, so the price on the line and the one of the order
  // differ at submit.
  company.update('OrderItem', line!.id, { price: 7.5 });
  await tap('提交');
  await screen.findByText('您填写时，JC-C1 C1 订单单价由 5.5 元 / 米 变为 7.5 元 / 米，本次 5.5 元 / 米');
  // Cancelling keeps the form open, which lets the same line run into the second change.
  await tap('取消');
  // A price per metre says nothing about kilograms, so this time there is no way to go on without
  // editing the line.
  company.update('OrderItem', line!.id, { quantityUnit: 'kg' });
  await secondThought();
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('error JC-C1 已改为按公斤计价，请重新编辑该产品'));
  // Neither the cancelled question nor the refusal may leave a shipment behind.
  expect(company.all('Shipment')).toEqual([]);
});

test('a step back asks before it costs the lines that are complete', async () => {
  await open({ id: setup().id, fromOrder: true });
  await complete();
  await act(async () => goBack());
  await screen.findByText('已完善的 1 个产品还没有提交，离开后需要重新填写。');
  // Staying must keep the route, and the next step back has to ask again rather than remember the
  // answer.
  await tap('取消');
  expect(currentRoute()?.name).toBe('CreateOutStorageOrder');
  await act(async () => goBack());
  await tap('仍要离开');
  await isClosed();
});

test('who sees no prices ships at the agreed one, as it is by then', async () => {
  const own = setup();
  await signInAs('马小军');
  await open({ id: own.id, fromOrder: true });
  await tap('完善产品信息', 0);
  await screen.findByText('箱唛');
  // Makes sure that this employee really gets no price field, as the rest of the test depends on
  // it.
  expect(screen.queryByText('单价')).toBeNull();
  await tap('提交产品信息');
  await screen.findByText('编辑产品信息');
  // Somebody who saw the old price would be asked about this change. Here nobody entered a price,
  // so 7.5 is sent without a question.
  company.update('OrderItem', own.lines[0]!.id, { price: 7.5 });
  await tap('提交');
  await isClosed();
  expect(inputOf('createShipmentFromOrder')!.items).toMatchObject([{ price: 7.5 }]);
});

test('the agreed price and quantity hold for the agreed unit only', async () => {
  await open({ id: setup().id });
  await tap('完善产品信息', 0);
  // Changing the unit drops the quantity of 100 and the price of 5.5, both agreed per metre. The
  // two refusals that follow show one after the other that each is gone.
  await tap('公斤');
  await tap('提交产品信息');
  await waitFor(() => expect(reports).toEqual(['error 请填写需求数量']));
  await type('需求数量', '30');
  await tap('提交产品信息');
  await waitFor(() => expect(reports.at(-1)).toBe('error 请填写单价'));
  // No price has been typed, so the line can only be taken because the agreed one returns with the
  // metre.
  await tap('米');
  await tap('提交产品信息');
  await screen.findAllByText('编辑产品信息');
});

test('what the server says of an order counts as a notice, since it never names the shipment', async () => {
  await open({ id: setup().id });
  await complete();
  // Replaces the answer to one request only, with a notice and no shipment named.
  answerOnce(
    'createShipmentFromOrder',
    payload('createShipmentFromOrder', { notice: { message: '等待审核' } }),
  );
  await tap('提交');
  await isClosed();
  // The screen closes all the same, and no message of success joins the notice.
  expect(reports).toEqual(['error 等待审核']);
});

test('a plan is finished only when its goods have been shipped', async () => {
  const own = setup();
  const [line] = own.lines;
  const plan = company.create('Production', { orderId: own.id, productVariantId: line!.productVariantId });
  const told: unknown[] = [];
  // Has no price on purpose: it starts at 0, which brings up the question about free goods.
  const product = {
    id: plan.id,
    quantity: 80,
    batchCount: 4,
    quantityUnitLabel: meter,
    productVariant: company.find('ProductVariant', line!.productVariantId),
  };
  await open(
    { id: own.id, fromProduction: true, product, callback: () => told.push('finished') },
    { title: '生产计划发往客户' },
  );
  // The customer comes from the order of the plan, so his name shows that the order has been
  // loaded.
  await screen.findByText('云裳');
  await tap('全部发货完毕');
  await tap('完善产品信息');
  await tap('提交产品信息');
  await screen.findByText('有产品价格为0 请检查后确认是否继续？');
  await tap('确认');
  // A refusal inside a regular answer, not a failed request: the plan must not count as finished
  // because of it.
  const refusal = { shipments: [], error: { id: null, code: 1, message: '仓库盘点中' } };
  answerOnce('batchCreateShipments2', payload('batchCreateShipments2', refusal));
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['error 仓库盘点中']));
  expect(told).toEqual([]);

  // The prepared refusal is used up, so the same form now goes through without being filled in
  // again.
  await tap('提交');
  await isClosed();
  expect(told).toEqual(['finished']);
  // Goods of a plan go through another mutation than lines of an order, and carry `productionId`.
  // The 4 rolls stay because the whole 80 are shipped.
  expect(inputOf('batchCreateShipments2')).toMatchObject({
    customerId: own.customer.id,
    items: [
      {
        productionId: plan.id,
        productVariantId: line!.productVariantId,
        quantity: 80,
        price: 0,
        expectedBatchCount: 4,
      },
    ],
  });
});

test('what was made for one customer and goes to another is still owed to the first', async () => {
  const title = company.create('InvoiceTitle', { title: '云裳服饰有限公司' });
  const own = setup({ invoiceTitleId: title.id });
  const [line] = own.lines;
  const other = company.create('Customer', { name: '天泰' });
  // The second customer needs a contact and an address of his own, since the form requires both
  // and the test picks neither by hand.
  company.create('Contact', {
    name: '李四',
    mobile: '13900000000',
    contactableId: other.id,
    contactableType: 'Customer',
  });
  company.create('Address', { street: '人民路 2 号', addressableId: other.id, addressableType: 'Customer' });
  const plan = company.create('Production', {
    orderId: own.id,
    orderItemId: line!.id,
    productVariantId: line!.productVariantId,
  });
  const product = {
    id: plan.id,
    quantity: 80,
    price: 5.5,
    quantityUnitLabel: meter,
    orderItem: { id: line!.id, unshipmentsQuantityWithUnit: '100 米', quantityUnitLabel: meter },
    productVariant: company.find('ProductVariant', line!.productVariantId),
  };
  await open({ id: own.id, fromProduction: true, product }, { title: '生产计划发往客户' });
  await screen.findByText('云裳服饰有限公司');
  await tap('客户');
  await tap('天泰');
  // The billing name belongs to the first customer and has to leave the form with him.
  await waitFor(() => expect(screen.queryByText('云裳服饰有限公司')).toBeNull());
  // 150 is more than the 100 m open on the order line, yet no question is answered below: goods
  // for somebody else don't count against that line.
  await complete('150');
  await tap('提交');
  await isClosed();
  expect(company.all('Shipment')).toMatchObject([{ customerId: other.id }]);
  // Still the full 100 m, as the shipment to the other customer takes nothing off the order.
  expect(company.read(line!, 'unshipmentsQuantityWithUnit')).toBe('100 米');
});

// Each row spoils one field of a line that would otherwise be taken with its proposed 100 at 5.5.
// The large quantity comes to 165000000.
test.each([
  ['需求数量', '', '请填写需求数量'],
  ['需求数量', '30000000', '金额不能超过1亿元！'],
  ['单价', '', '请填写单价'],
  ['单价', '-5.5', '单价不能为负数'],
])('a line isn\'t taken when its %s is "%s"', async (field, text, refusal) => {
  await open({ id: setup().id });
  await tap('完善产品信息', 0);
  await type(field, text);
  await tap('提交产品信息');
  // Compares message and route together: a refused line must also leave its screen open.
  expect([reports, currentRoute()?.name]).toEqual([[`error ${refusal}`], 'CreateOutStorageOrderProductEdit']);
});

test("the order's own fields and its foreign currency go along", async () => {
  const own = setup({ currencyUnit: 'usd' });
  // The exchange rate shows only when several currencies are in use, so the setting is switched on
  // whether or not the company already has it.
  const setting = company.all('Setting').find(({ code }) => code === 'multi_currency');
  if (setting) company.update('Setting', setting.id, { flag: true });
  else company.create('Setting', { code: 'multi_currency', flag: true });
  // Both columns share label and type but not their names, so the value has to find its way from
  // one to the other without the name.
  const column = { label: '合同号', type: 'input_field' };
  const ofShipment = company.create('OptionalColumn', { name: 'contract_of_shipment', ...column });
  // The shipment has the column only through its type.
  company.update('ShipmentType', company.all('ShipmentType')[0]!.id, { optionalColumnIds: [ofShipment.id] });
  const optionalInputs = [{ column: { name: 'contract_of_order', ...column }, value: 'HT-9' }];
  // It is made in the list of samples.
  await open({ id: own.id }, { autoFillOptionalInputs: true, optionalInputs, batchCategory: 'samples' });
  await screen.findByDisplayValue('HT-9');
  await type('对主货币汇率', '7.1');
  await complete();
  await tap('提交');
  await isClosed();
  expect(inputOf('createShipmentFromOrder')).toMatchObject({
    currencyUnit: 'usd',
    exchangeRate: 7.1,
    batchCategory: 'samples',
    optionalValues: [{ name: 'contract_of_shipment', value: 'HT-9' }],
  });
});

test('what a sample order wants leaves as samples, which may be free', async () => {
  const { id: orderTypeId } = company.create('OrderType', { name: '样品订单', productCategory: 'samples' });
  await open({ id: setup({ orderTypeId }).id, fromOrder: true });
  // The tick shows for samples alone, so finding it already proves that the category followed the
  // type of the order.
  await tap('是否免费');
  await complete('2');
  await tap('提交');
  await isClosed();
  expect(inputOf('createShipmentFromOrder')).toMatchObject({ batchCategory: 'samples', free: true });
});

test('who follows an order of a customer whom he may not see still sends its goods', async () => {
  const own = setup();
  const role = company.create('Role', { name: 'merchandiser', appMenu: [], appMenuAllowed: [] });
  company.create('Employee', { name: '新人', roleId: role.id });
  await signInAs('新人');
  // Narrows who may see the customer after the order exists, so that the order can be opened while
  // its customer can't.
  company.update('Customer', own.customer.id, { visibility: 'default' });
  await open({ id: own.id, fromProduction: true });
  // Waits until the customer has really been asked for; otherwise the empty `reports` below would
  // prove nothing.
  await waitFor(() => expect(hooks.count('customerForAdd')).toBe(1));
  expect(await screen.findAllByText('完善产品信息')).toHaveLength(2);
  await secondThought();
  // He hasn't asked for the customer, so nobody tells him that he may not see him.
  expect([reports, currentRoute()?.name]).toEqual([[], 'CreateOutStorageOrder']);
});
