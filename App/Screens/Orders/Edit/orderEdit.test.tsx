/*
 * Drives the edit screens of an order and of its line from the order's page, with the records of a
 * pretend company behind them. Each test builds its order with setup and acts through visible
 * texts. It then checks what the user was told in reports, what was requested in hooks.log, and
 * what the records hold afterwards. Changing a record directly while a form is open plays the part
 * of a colleague. The reports pile up within a test, so some checks clear them or look only at the
 * last one.
 */
import { screen, userEvent, waitFor } from '@testing-library/react-native';
import {
  company,
  hooks,
  openScreen,
  ready,
  reports,
  secondThought,
  signInAs,
  tap,
  type,
} from '@/Shell/testing';

/**
 * Gives the inputs of every request of that name, in the order of the log, so index 0 is the first
 * one sent.
 */
const sent = (operation: string) =>
  hooks.log.filter((one) => one.operation === operation).map(({ variables }) => variables.input);
/**
 * Compares the whole list, so an unexpected extra report fails the test as well as a missing one.
 */
const tells = (...expected: string[]) => waitFor(() => expect(reports).toEqual(expected));

/**
 * The common start is 100 metres at 29.6 in usd, in 4 rolls, with a rate of 7.1. Tests rely on
 * these numbers. Of the two contacts the first is the receiver, and the second is returned to be
 * chosen instead.
 */
function setup() {
  const { id: orderTypeId } = company.create('OrderType', { name: '大货订单' });
  const { id: statusId } = company.create('OrderStatus', { orderTypeId, name: '待确认' });
  const customer = company.create('Customer', { name: '云裳服饰' });
  const contact = (name: string) =>
    company.create('Contact', { name, contactableId: customer.id, contactableType: 'Customer' });
  const [luo, chen] = [contact('罗艳'), contact('陈静')];
  const order = company.create('Order', {
    orderTypeId,
    statusId,
    orderNumber: 'XS-1',
    customerId: customer.id,
    receiverId: luo.id,
    currencyUnit: 'usd',
    exchangeRate: 7.1,
  });
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  const item = company.create('OrderItem', {
    orderId: order.id,
    productVariantId: variant.id,
    quantity: 100,
    quantityUnit: 'meter',
    price: 29.6,
    batchCount: 4,
  });
  return { order, item, chen, orderTypeId };
}

/**
 * Editing the order lies behind the 更多 menu, whereas the button for a line can be tapped at once.
 */
const open = async (order: { id: string }, action: string) => {
  await openScreen('OrderDetail', { data: { id: order.id } });
  if (action === '编辑订单') await tap('更多');
  await tap(action);
};

test('the receiver and the currency of an order are put right; only the last currency gets its rate', async () => {
  const { order, item, chen } = setup();
  for (const [currencyUnit, exchangeRate] of Object.entries({ eur: 7.8, jpy: 0.05 }))
    company.create('ExchangeRate', { currencyUnit, toCurrencyUnit: 'rmb', exchangeRate });
  await open(order, '编辑订单');
  await tap('罗艳');
  await tap('陈静');
  await tap('完成');
  // Holds back the rate of the euro until the yen has been chosen and its 0.05 is on the screen.
  const answer = hooks.hold('latestExchangeRate');
  await tap('欧元');
  await waitFor(() => expect(hooks.count('latestExchangeRate')).toBe(1));
  await tap('日元');
  await screen.findByDisplayValue('0.05');
  answer();
  // Gives the late answer time to do harm. Were it taken, the rate would turn to 7.8 and the check
  // of 0.05 below would fail.
  await new Promise((resolve) => setTimeout(resolve, 100));
  // By a colleague, at the same time.
  company.update('Order', order.id, { dueAt: '2030-05-01' });
  await tap('提交');
  await screen.findByText(/JC01：29.6 日元\/米/);
  await tap('仍要修改');
  await tells('success 更新成功');
  expect(company.find('Order', order.id)).toMatchObject({
    receiverId: chen.id,
    currencyUnit: 'jpy',
    exchangeRate: 0.05,
  });
  // The number stays 29.6 although it now means yen, so the record has to name the currency before
  // and after.
  expect(company.all('OrderItemPriceChange')).toMatchObject([
    {
      price: 29.6,
      dataChangeAttributes: [{ column: '货币单位', previousValue: 'usd', currentValue: 'jpy' }],
    },
  ]);
  // It tells of its own time, whatever becomes of the line.
  company.update('OrderItem', item.id, { quantityUnit: 'yard' });
  expect(company.read(company.all('OrderItemPriceChange')[0]!, 'unit')).toMatchObject({ name: 'meter' });
  // The user never touched the delivery date, so the date in the request has to be the one the
  // colleague set meanwhile.
  expect(sent('updateOrder')[0]).toMatchObject({ dueAt: '2030-05-01', factoryAttentions: [] });
  await screen.findByText(/陈静/);
});

/**
 * Settings are found by their code and must already exist; an unknown code throws here.
 */
const turn = (code: string, flag: boolean) =>
  company.update('Setting', company.all('Setting').find((setting) => setting.code === code)!.id, { flag });

test('the main currency counts as 1', async () => {
  const { order } = setup();
  await open(order, '编辑订单');
  await tap('元');
  // The main currency needs no rate, so the field goes away, yet 1 is still sent.
  await waitFor(() => expect(screen.queryByText('对主货币汇率')).toBeNull());
  await tap('提交');
  await tap('仍要修改');
  await tells('success 更新成功');
  expect(sent('updateOrder')[0]).toMatchObject({ currencyUnit: 'rmb', exchangeRate: 1 });
});

test('a company with one currency sends none', async () => {
  const { order } = setup();
  turn('multi_currency', false);
  await open(order, '编辑订单');
  // Waits until the form is drawn. Without this, the missing currency field would prove nothing.
  await screen.findByText('预计交付时间');
  expect(screen.queryByText('货币单位')).toBeNull();
  await tap('提交');
  await waitFor(() => expect(sent('updateOrder')).toHaveLength(1));
  // Looks at the keys because the field must be absent altogether, not just empty.
  expect(Object.keys(sent('updateOrder')[0])).not.toContain('currencyUnit');
});

test('a line keeps its own texts, and its price counts to the fourth decimal', async () => {
  const { order, item, orderTypeId } = setup();
  const attr = company.create('CustomAttr', {
    name: '客户色号',
    attachableType: 'OrderType',
    attachableId: orderTypeId,
  });
  company.update('OrderItem', item.id, { customValues: [{ customAttrId: attr.id, value: 'A7' }] });
  // The list of attributes fails however often it is asked for. The form then has no field for A7,
  // and the text must still be sent from the line itself.
  hooks.next({ message: '服务器繁忙', times: Infinity }, 'customAttrs');
  await open(order, '修改');
  await screen.findByDisplayValue('100');
  await type('下单金额', '29.60014');
  await tap('提交产品信息');
  await tells('success 更新成功');
  expect(sent('updateOrderItem')).toEqual([
    {
      id: item.id,
      batchCount: 4,
      labelStyleIds: [],
      customValues: [{ customAttrId: attr.id, value: 'A7' }],
    },
  ]);
  // Only the price was changed, but the quantity and its unit go along with it. The fifth decimal
  // of 29.60014 is dropped.
  expect(sent('updateOrderItemPriceAndQuantity')).toEqual([
    { id: item.id, quantity: 100, quantityUnit: 'meter', price: 29.6001 },
  ]);
});

test('what a colleague changes meanwhile stays, and of another unit or currency the user is told', async () => {
  const { order, item } = setup();
  await open(order, '修改');
  await screen.findByDisplayValue('29.6');
  // Comes after the form has shown 29.6, so the form holds old numbers. Only the 120 is the user's
  // own; the 35 and the 6 must survive the save.
  company.update('OrderItem', item.id, { price: 35, batchCount: 6 });
  await type('下单数量', '120');
  await tap('提交产品信息');
  await tells('success 更新成功');
  expect(company.find('OrderItem', item.id)).toMatchObject({ quantity: 120, price: 35, batchCount: 6 });

  await secondThought();
  await tap('修改');
  // Unit and currency both change under a price that is being typed. A 36 meant as dollars per
  // metre must not be saved as yuan per yard without asking.
  company.update('OrderItem', item.id, { quantityUnit: 'yard' });
  company.update('Order', order.id, { currencyUnit: 'rmb' });
  await type('下单金额', '36');
  await tap('提交产品信息');
  await screen.findByText('您填写时，同事修改了：\n单位：码（原来是：米）\n货币单位：元（原来是：美元）');
  await tap('取消');
  // After cancelling, the form shows the new unit and currency, and the stored price is still 35.
  await screen.findByText('元/码');
  expect(company.find('OrderItem', item.id)).toMatchObject({ price: 35 });
});

test('what was typed for a line stays where there is no connection', async () => {
  const { order, item } = setup();
  await open(order, '修改');
  await type('下单数量', '120');
  // The form has to be ready before the connection goes, so that only the sending fails.
  await ready('提交产品信息');
  hooks.down = true;
  await tap('提交产品信息');
  // With no connection the form must not close: useSaveOrderItem closes after a refusal only if an
  // answer came or was lost on its way.
  await waitFor(() => expect(reports.length).toBeGreaterThan(0));
  expect(screen.getByDisplayValue('120')).toBeOnTheScreen();
  hooks.down = false;
  await secondThought();
  await tap('提交产品信息');
  await waitFor(() => expect(reports.at(-1)).toBe('success 更新成功'));
  expect(company.find('OrderItem', item.id)).toMatchObject({ quantity: 120 });
});

test('a line that a colleague has voided meanwhile leaves the order behind its form, too', async () => {
  const { order, item } = setup();
  await open(order, '修改');
  await type('下单数量', '120');
  company.void('OrderItem', item.id);
  await tap('提交产品信息');
  // This refusal is an answer, so the form closes, and the order beneath it no longer lists the
  // line.
  await tells('error 这条数据已经不存在，可能已被同事作废');
  await waitFor(() => expect(screen.queryByText('JC01')).toBeNull());
});

test('no quantity but a number that can be ordered replaces the one of a line', async () => {
  const { order, item } = setup();
  await open(order, '修改');
  // Each text breaks a different rule: not a number, below zero, and zero itself.
  for (const [typed, message] of [
    ['1.2.3', '下单数量只能填写数字'],
    ['-5', '下单数量不能为负数'],
    ['0', '下单数量不能为 0'],
  ] as const) {
    // Emptied in place, as tells compares this very array; otherwise the messages of earlier
    // rounds would still be in it.
    reports.length = 0;
    await type('下单数量', typed);
    await tap('提交产品信息');
    await tells(`error ${message}`);
  }
  expect(company.find('OrderItem', item.id)).toMatchObject({ quantity: 100 });
  // The price of a metre isn't that of a yard.
  await type('下单数量', '100');
  await tap('码');
  await screen.findByText('美元/码');
  reports.length = 0;
  await tap('提交产品信息');
  await tells('error 请填写下单金额');
  // Back in the original unit the old price is valid again and returns without being typed.
  await tap('米');
  expect(screen.getByLabelText('下单金额')).toHaveDisplayValue('29.6');
});

test('who is not told a price changes the quantity and leaves the price alone', async () => {
  const { order, item } = setup();
  company.update('OrderItem', item.id, { price: null });
  await signInAs('林海燕');
  await open(order, '修改');
  await type('下单数量', '120');
  await tap('提交产品信息');
  await tells('success 更新成功');
  // The price is null for this user. It must not turn into 0, and toEqual would fail on any price
  // but an undefined one.
  expect(sent('updateOrderItemPriceAndQuantity')).toEqual([
    { id: item.id, quantity: 120, quantityUnit: 'meter' },
  ]);
});

test('who corrects the price of goods that have left is told that their bill stays', async () => {
  const { order, item } = setup();
  const notice = '已发货部分的应收不变，请到出仓单修改';
  await open(order, '修改');
  await screen.findByDisplayValue('100');
  // Nothing is on a shipment yet, so no notice may appear. The form is opened again after each of
  // the two stages that follow.
  expect(screen.queryByText(/出仓单/)).toBeNull();
  const shipment = company.create('Shipment', {
    status: 'picking',
    orderId: order.id,
    customerId: order.customerId,
  });
  const line = { shipmentId: shipment.id, orderItemId: item.id, productVariantId: item.productVariantId };
  // Hides the helper of the same name for the rest of this test.
  const sent = company.create('ShipmentItem', {
    ...line,
    quantity: 40,
    quantityUnit: 'meter',
  });
  await open(order, '修改');
  await screen.findByText('该产品已开出仓单，改价后请核对出仓单上的单价');
  // The shipment and its roll of 40 metres are both marked as shipped before the other notice is
  // expected.
  company.update('Shipment', shipment.id, { status: 'shipped' });
  const roll = {
    unifieldLabelValue: 40,
    unifieldLabelUnit: 'meter',
    stockStatus: 'shipped',
    allocStatus: 'picked',
  };
  company.create('BatchCloth', { ...roll, productVariantId: item.productVariantId, shipmentItemId: sent.id });
  await open(order, '修改');
  await screen.findByText(notice);
});

test('an agreed price keeps its unit and its currency for who may not see it', async () => {
  const { order, item } = setup();
  await signInAs('林海燕');
  await open(order, '修改');
  await screen.findByRole('radio', { name: '米' });
  // Only the present unit is offered, since a user who can't see the price couldn't enter one for
  // another unit.
  expect(screen.getAllByRole('radio')).toHaveLength(1);
  await type('下单数量', '120');
  await tap('提交产品信息');
  await tells('success 更新成功');
  expect(company.find('OrderItem', item.id)).toMatchObject({
    quantity: 120,
    quantityUnit: 'meter',
    price: 29.6,
  });

  await secondThought();
  await open(order, '编辑订单');
  await screen.findByRole('radio', { name: '美元' });
  // The same holds for the order: its own currency is there and the others are not.
  expect(screen.queryByRole('radio', { name: '欧元' })).toBeNull();
});

test('where changes are approved, a new quantity asks for the reason, and fewer pieces do not', async () => {
  const { order, item } = setup();
  turn('order_item_edit_auditing', true);
  await open(order, '修改');
  await type('匹数', '5');
  await tap('提交产品信息');
  await tells('success 更新成功');
  // A change from 4 rolls to 5 touches neither quantity nor price, so it is saved at once and
  // without a reason.
  expect(hooks.count('updateOrderItemPriceAndQuantity')).toBe(0);

  await secondThought();
  await tap('修改');
  company.update('OrderItem', item.id, { quantity: 90 });
  await type('下单数量', '120');
  await tap('提交产品信息');
  await screen.findByText('您填写时，同事修改了：\n下单数量：90 米（您填写的是：120 米）');
  await tap('仍要保存');
  await screen.findByText('变更数量或价格需要重新审核，请输入变更原因（非必填）');
  // Still the one request of the first save: reaching the reason screen has sent nothing.
  expect(hooks.count('updateOrderItem')).toBe(1);
  await userEvent.type(screen.getByPlaceholderText('请输入不超过50字的原因'), '客户加单');
  // The second half is sent also when the first was refused, and both screens close.
  hooks.next({ message: '标签样式已删除' }, 'updateOrderItem');
  await tap('提交');
  await tells('success 更新成功', 'error 标签样式已删除');
  // The refused labels don't hold back the quantity, which arrives together with its reason.
  expect(sent('updateOrderItemPriceAndQuantity')).toMatchObject([{ quantity: 120, reason: '客户加单' }]);
  expect(company.find('OrderItem', item.id)).toMatchObject({ quantity: 120 });
  await waitFor(() => expect(screen.queryByText('更新下单信息')).toBeNull());
  await screen.findByText('XS-1');

  await secondThought();
  await tap('修改');
  await type('下单数量', '130');
  await tap('提交产品信息');
  await tap('提交');
  // The change is saved, yet it is reported as an error, because useSaveOrderItem passes the
  // notice of the answer on as one. A refusal of either half would be thrown instead of that
  // answer.
  await waitFor(() => expect(reports.at(-1)).toBe('error 修改已保存，订单等待重新审核'));
});

test('who corrects only the unit of a line keeps its numbers by typing them again', async () => {
  const { order, item } = setup();
  await open(order, '修改');
  await screen.findByDisplayValue('100');
  // Changing the unit calls for the numbers to be entered again. The same digits are accepted
  // then, so 100 metres at 29.6 become 100 yards at 29.6 without conversion.
  await tap('码');
  await type('下单数量', '100');
  await type('下单金额', '29.6');
  await tap('提交产品信息');
  await tells('success 更新成功');
  expect(company.find('OrderItem', item.id)).toMatchObject({
    quantity: 100,
    quantityUnit: 'yard',
    price: 29.6,
  });
});
