/*
 * Tests the payables screens from the outside: records are created in `company`, a screen is
 * opened, and fields are found by the labels a user sees. What comes of it is read from `company`,
 * from the messages in `reports` or from the input of a mutation. Some tests change `company`
 * directly while a form is open, which stands for a colleague at work. Records that a screen
 * should offer are mostly created before it opens.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { startTasks } from '@/Shell/Tasks/tasks';
import { company, hooks, isDone, openScreen, reports, secondThought, tap, type } from '@/Shell/testing';
import { currentRoute, navigate } from '@/Store/navigation';
import { bill } from '../../../server/rules/bills.ts';
import { assignDeposit, takeDeposit } from '../../../server/rules/deposits.ts';

beforeAll(startTasks);

/**
 * For checks on what a form sent, which the stored record alone wouldn't show, such as a field
 * that was left out.
 */
const inputOf = (name: string) => hooks.asked(name).input;
const left = (id: string) => company.read(company.need('Payable', id), 'remainderAmount');

/**
 * The sums in the tests rest on these records: an account that starts with 1000 yuan, and a dollar
 * worth 7.1 yuan.
 */
function setup() {
  const factory = company.create('Factory', { name: '鸿运印染' });
  const supplier = company.create('Supplier', { name: '华孚色纺' });
  // `about` is spread last, so a test can replace any default, such as the currency. Only the id
  // is returned, which is what `left` takes.
  const owe = (amount: number, about = {}) =>
    company.create('Payable', {
      receiverType: 'Factory',
      receiverId: factory.id,
      amount,
      currencyUnit: 'rmb',
      ...about,
    }).id;
  const account = company.create('Account', { name: '基本户', currencyUnit: 'rmb', initialAmount: 1000 });
  company.create('ExchangeRate', { currencyUnit: 'usd', toCurrencyUnit: 'rmb', exchangeRate: 7.1 });
  return {
    factory,
    supplier,
    owe,
    // A function, so that each call reads the account anew instead of repeating the balance from
    // before a payment.
    balance: () => company.read(company.need('Account', account.id), 'amount'),
  };
}

/**
 * For fields whose options stay open until 完成 confirms them. Options that take effect at once,
 * such as 元 or 抵扣, need only `tap`.
 */
const choose = async (field: string, option: string) => {
  await tap(field);
  await tap(option);
  await tap('完成');
};

test('what is owed by hand names whom: a carrier that is typed is made once, also when the rest fails', async () => {
  setup();
  company.create('PayableType', { name: '加工应付' });
  company.create('PayableType', { name: '快递费' });
  await openScreen('CreatePayable', {});
  // The dot at the end of the amount is deliberate: 12 is what counts in the end.
  await choose('收款方类型', '工厂');
  await type('应付金额', '12.');
  await tap('保存');
  await waitFor(() => expect(reports).toEqual(['error 请选择加工厂']));

  await choose('收款方类型', '物流公司');
  // The field for the factory goes away with its receiver type, so its missing value can't block
  // saving any longer.
  expect(screen.queryByText('加工厂')).toBeNull();
  const known = company.create('LogisticsCompany', { name: '德邦物流' });
  await tap('物流公司');
  await type('请选择物流公司', '德邦');
  await screen.findByText('德邦物流');
  // Part of a known name was typed, so this means a new carrier called 德邦. Choosing again drops
  // it, and the count at the end shows that it was never stored.
  await tap('创建');
  await tap('重新选择');
  await tap('物流公司');
  await type('请选择物流公司', '顺路物流');
  await tap('创建');
  await tap('款项类型');
  await tap('快递费');
  // The types on offer follow the receiver: the one for processing isn't shown for a carrier.
  expect(screen.queryByText('加工应付')).toBeNull();
  await tap('完成');
  // Turns the sign, so the 12 is saved as -12.
  await tap('负');
  // Only the payable is refused. The carrier has been created by then, so the second attempt has
  // to use it again.
  hooks.next({ message: '暂时无法保存' }, 'createPayable');
  await tap('保存');
  await waitFor(() => expect(reports.at(-1)).toBe('error 暂时无法保存'));
  await secondThought();
  await tap('保存');
  await isDone();
  // The first company is 德邦物流, created by the test, and the second is the typed one. Anything in
  // `others` would mean that saving again had created the carrier twice.
  const [, carrier, ...others] = company.all('LogisticsCompany');
  expect(others).toEqual([]);
  const owed = {
    receiverType: 'LogisticsCompany',
    receiverId: carrier!.id,
    amount: -12,
    currencyUnit: 'rmb',
  };
  expect(company.all('Payable')).toMatchObject([owed]);

  // The whole name of one that is there means that one.
  await openScreen('CreatePayable', {});
  await choose('收款方类型', '物流公司');
  await type('应付金额', '5');
  await tap('物流公司');
  // The space at the end is part of the test: the name still finds the existing company, and no
  // third one is created.
  await type('请选择物流公司', '德邦物流 ');
  await tap('创建');
  await choose('款项类型', '快递费');
  await tap('保存');
  await waitFor(() =>
    expect(company.all('Payable').map(({ receiverId }) => receiverId)).toEqual([carrier!.id, known.id]),
  );
});

test('of a payable only what is told about it can be corrected', async () => {
  const id = setup().owe(100, { reason: '印花', note: '加急', colorTag: 'red' });
  await openScreen('CreatePayable', { payableId: id });
  await screen.findByDisplayValue('印花');
  // The amount can't be changed here, so its field isn't shown at all.
  expect(screen.queryByText('应付金额')).toBeNull();
  await type('事由', '染色');
  await choose('颜色标签', '无颜色');
  await tap('保存');
  await isDone();
  // Only changed fields are sent. The note stayed as it was and is missing, while the removed
  // colour is an explicit `null`, because a missing key would say nothing about it.
  expect(inputOf('updatePayable')).toEqual({ id, reason: '染色', colorTag: null });
});

test('a payment goes to its payable in that currency, and a deduction takes no account', async () => {
  const { factory, owe, balance } = setup();
  const id = owe(100, { currencyUnit: 'usd' });
  const payable = { id, receiverType: 'Factory' as const, receiverId: factory.id };
  await openScreen('CreatePayableItem', { payable });
  await screen.findByText('剩余金额 100 美元');
  await type('付款金额', '40');
  await choose('账户', '基本户');
  await tap('保存');
  await isDone();
  // 40 of the 100 dollars are paid, which leaves 60. The account is in yuan and loses 40 × 7.1 =
  // 284, so 1000 becomes 716.
  expect([left(id), balance()]).toEqual([60, 716]);

  // Navigating directly changes state outside the helpers, hence the `act`. The same payable is
  // opened again, now with 60 dollars left.
  await act(async () => navigate('CreatePayableItem', { payable }));
  await tap('抵扣');
  expect(screen.queryByText('账户')).toBeNull();
  await type('付款金额', '60');
  await tap('保存');
  await waitFor(() => expect(left(id)).toBe(0));
  // The deduction settled the last 60 dollars, yet the account still holds the 716 from before.
  expect(balance()).toBe(716);
});

test('several payables are paid at once, if they are in one currency', async () => {
  const { owe, balance } = setup();
  const bills = [owe(100), owe(50)];
  // Stays out of `bills`, because it is voided later and can't be read like the other two.
  const another = owe(7);
  owe(9, { currencyUnit: 'usd' });
  await openScreen('Payables');
  // The list has to be loaded before anything can be ticked.
  await screen.findAllByText('9 美元');
  await tap('更多');
  await tap('批量付款');
  // A step back ends the selection, and only that.
  await tap('返回');
  await waitFor(() => expect(screen.queryByText('批量付款 ( 0 )')).toBeNull());
  expect(currentRoute()?.name).toBe('Payables');
  await tap('更多');
  await tap('批量付款');
  // An amount can appear more than once on the screen, so the first match is pressed. These two
  // payables differ in currency, which is what the error below is about.
  for (const amount of ['100 元', '9 美元']) await fireEvent.press(screen.getAllByText(amount)[0]!);
  // Who looks for the button in the menu again keeps them.
  await tap('更多');
  await tap('批量付款');
  await tap('批量付款 ( 2 )');
  expect(reports).toEqual(['error 请选择同一个货币单位的应付记录进行付款']);
  // Pressing 9 美元 a second time unticks it. With 50 and 7 added to the 100, three payables in yuan
  // remain, 157 in all.
  for (const amount of ['9 美元', '50 元', '7 元']) await fireEvent.press(screen.getAllByText(amount)[0]!);
  await tap('批量付款 ( 3 )');
  await screen.findByText(/应付总计 157 元/);
  await type('付款金额', '157');
  await choose('账户', '基本户');
  // A colleague voids one of them.
  company.void('Payable', another);
  await tap('保存');
  // The form notices the change and asks first. Going on regardless is still refused, because one
  // of the payables is gone.
  await tap('仍要提交');
  await waitFor(() => expect(reports.at(-1)).toMatch(/已被删除/));
  // The others are still ticked.
  await tap('返回');
  // The voided payable has dropped out of the selection, so the count falls from 3 to 2 and the
  // total from 157 to 150.
  await tap('批量付款 ( 2 )');
  await screen.findByText(/应付总计 150 元/);
  await type('付款金额', '120');
  await choose('账户', '基本户');
  await tap('保存');
  // 1000 - 120 = 880 also shows that the refused payment of 157 took nothing from the account.
  await waitFor(() => expect(balance()).toBe(880));
  // The money fills the payables in order: 100 settles the first, and the remaining 20 bring the
  // second from 50 down to 30.
  expect(bills.map(left)).toEqual([0, 30]);
  // A successful payment ends the selection, unlike the refused one, which kept it.
  await waitFor(() => expect(screen.queryByText(/批量付款 \(/)).toBeNull());
  await waitFor(() => expect(screen.getAllByText('30 元').length).toBeGreaterThan(0));
});

test('a payment to somebody who is owed nothing yet is his alone', async () => {
  const { supplier } = setup();
  // Used twice with the same values, so that the second run meets the payment of the first.
  const pay = async () => {
    await act(async () => navigate('CreatePayableItem'));
    await choose('收款方类型', '供应商');
    await tap('供应商');
    await tap('华孚色纺');
    await type('付款金额', '80');
    await choose('账户', '基本户');
    await secondThought();
    await tap('保存');
  };
  await openScreen('PayableItems');
  await pay();
  // The list holds exactly this one message, so the first payment went through without an error.
  await waitFor(() => expect(reports).toEqual(['success 更新成功']));
  expect(inputOf('createPayableItem')).toMatchObject({ receiverType: 'Supplier', receiverId: supplier.id });
  await pay();
  // The same sum to the same supplier is questioned before it is booked. The pattern stops at the
  // comma, since the rest of the message varies.
  await screen.findByText(/^已有一笔相同的款项：80 元，/);
  await tap('取消');
});

test('money that was laid out is claimed in its currency, and waits for approval', async () => {
  setup();
  await openScreen('RepayPayables');
  await tap('报销申请');
  await type('报销金额', '20');
  await tap('保存');
  // The form presets no currency and refuses to save without one.
  await waitFor(() => expect(reports).toEqual(['error 请选择货币单位']));
  await tap('美元');
  // The rate is filled in from the exchange rate that `setup` created, and it is stored with the
  // claim below.
  await screen.findByDisplayValue('7.1');
  await type('原因', '拜访客户');
  await tap('保存');
  // The claim turns up on the list the form was opened from.
  await screen.findByText('20 美元');
  expect(screen.getByText('拜访客户')).toBeOnTheScreen();
  const [claim] = company.all('Payable');
  expect(claim).toMatchObject({ repay: true, exchangeRate: 7.1 });
  expect(company.read(claim!, 'creationAuditing.status')).toBe('pending');
});

test('a deposit is taken for an order, in parts given to others, and given back while nothing was used', async () => {
  setup();
  const customer = company.create('Customer', { name: '云裳' });
  // The three orders differ in one respect each: XS1 fits the deposit, XS2 belongs to another
  // customer, and XS3 is in dollars.
  const order = company.create('Order', { customerId: customer.id, orderNumber: 'XS1', currencyUnit: 'rmb' });
  company.create('Order', {
    customerId: company.create('Customer', { name: '华彩' }).id,
    orderNumber: 'XS2',
  });
  company.create('Order', { customerId: customer.id, orderNumber: 'XS3', currencyUnit: 'usd' });
  await openScreen('Deposits');
  await tap('更多');
  await tap('创建应收定金');
  await tap('客户');
  await tap('云裳');
  await tap('元');
  await type('金额', '100');
  await choose('账户', '基本户');
  await tap('提交');
  await screen.findByText(/^共计 1 条定金记录/);
  // `getByText` throws when nothing matches, so each call is a check without an `expect`.
  for (const sum of [/^总计 100 元/, /^已分配 0 元/, /^未分配 100 元/]) screen.getByText(sum);
  await tap('分配');
  // The form proposes everything that is still unassigned, here the full 100.
  await screen.findByDisplayValue('100');
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('error 请填写关联单号'));
  await type('定金金额', '60');
  await tap('关联订单');
  await screen.findByText('XS1');
  // Neither that of another customer, nor one in another currency.
  for (const other of ['XS2', 'XS3']) expect(screen.queryByText(other)).toBeNull();
  await tap('XS1');
  await tap('完成');
  const [deposit] = company.all('Deposit');
  // By a colleague.
  assignDeposit({ id: deposit!.id, depositableType: 'Order', depositableId: order.id, amount: 30 }, company);
  await tap('提交');
  // The colleague's 30 leave 70 of the 100 that the form started with. The 60 typed here still
  // fit, so the user may go on.
  await screen.findByText('您填写时，未分配金额由 100 元 变为 70 元');
  await tap('仍要提交');
  await tap('展开全部2个分配单据');
  expect(screen.getAllByText('XS1')).toHaveLength(2);
  // Both parts, 30 and 60, went to the same order, which counts them as one deposit of 90.
  expect(company.list(order, 'deposits.amount')).toEqual([90]);
  await tap('作废');
  await tap('确认作废');
  // Voiding is possible even though parts were assigned to an order; the deposit then disappears
  // altogether.
  await waitFor(() => expect(company.all('Deposit')).toEqual([]));

  // Of two that are alike, one is called off with its order.
  takeDeposit(company, {
    customerId: customer.id,
    amount: 100,
    currencyUnit: 'rmb',
    accountId: company.called('Account', '基本户').id,
    depositableType: 'Order',
    depositableId: order.id,
  });
  await openScreen('Deposits');
  await screen.findByText('XS1');
  screen.getByText('取消');
});

test('a deposit for a shipment is its customer’s, in its currency', async () => {
  setup();
  const customerId = company.create('Customer', { name: '云裳' }).id;
  const { id } = company.create('Shipment', { number: 'CK1', customerId, currencyUnit: 'usd' });
  await openScreen('CreateDeposit');
  await tap('出仓单');
  await choose('关联出仓单', 'CK1');
  // The customer is taken from the shipment, and so is the currency, which brings the rate of 7.1
  // with it. Neither is entered by hand.
  await screen.findByText('云裳');
  await screen.findByDisplayValue('7.1');
  await type('金额', '20');
  await choose('账户', '基本户');
  await tap('提交');
  await isDone();
  expect(company.all('Deposit')).toMatchObject([{ customerId, depositableId: id, currencyUnit: 'usd' }]);
});

test('who pays for the goods of an order is its customer, and how much in which currency is known, too', async () => {
  setup();
  const customer = company.create('Customer', { name: '云裳' });
  // The share due for the goods is 70 percent: XS1 is worth 10 × 10 = 100, so 70 are due, and XS2
  // is worth 30 × 10 = 300, so 210 are due.
  const depositRecipe = { enabled: true, depositPercentage: 0, purchasePercentage: 0.7 };
  const about = { customerId: customer.id, depositRecipe };
  const order = company.create('Order', { ...about, orderNumber: 'XS1', currencyUnit: 'usd' });
  const { id: productVariantId } = company.create('ProductVariant', { name: 'JC-1' });
  const goods = { productVariantId, quantity: 10, quantityUnit: 'meter', price: 10 };
  company.create('OrderItem', { orderId: order.id, ...goods });
  const other = company.create('Order', { ...about, orderNumber: 'XS2' });
  company.create('OrderItem', { orderId: other.id, ...goods, quantity: 30 });
  await openScreen('CreateDeposit', { isPurchase: true });
  // Nobody can choose the customer there.
  await tap('提交');
  // The message asks for the order and not for the customer, who follows from it.
  await waitFor(() => expect(reports).toEqual(['error 请填写关联订单']));
  await choose('关联订单', 'XS2');
  await screen.findByDisplayValue('210');
  // Choosing another order has to replace the proposed amount, or the 210 of XS2 would be booked
  // for XS1.
  await choose('关联订单', 'XS1');
  await screen.findByDisplayValue('70');
  await screen.findByDisplayValue('7.1');
  expect(screen.getByText('云裳')).toBeOnTheScreen();
  await choose('账户', '基本户');
  await tap('提交');
  await isDone();
  expect(company.all('Deposit')).toMatchObject([
    {
      depositType: 'purchase',
      depositAmount: 70,
      currencyUnit: 'usd',
      exchangeRate: 7.1,
      customerId: customer.id,
      depositableId: order.id,
    },
  ]);

  // A colleague still sees it open.
  const due = { id: order.id, customer: null, expectedDepositAmount: 70, openDeposit: 70 };
  const currencyUnitLabel = { name: 'usd', zh_CN: '美元', en: 'dollar' };
  // The order is handed over with 70 dollars open, although the deposit above has already covered
  // them. The form has to compare this with the current state before it books.
  await act(async () =>
    navigate('CreateDeposit', { isPurchase: true, order: { ...due, currencyUnitLabel } }),
  );
  await choose('账户', '基本户');
  await tap('提交');
  await screen.findByText('您填写时，未付提货款由 70 美元 变为 0 美元，本次 70 美元');
  await tap('取消');
  // 70 dollars aren't 70 yuan.
  await tap('元');
  await tap('提交');
  // Changing the currency empties the proposed amount instead of carrying the number over. Back in
  // dollars, the 70 return.
  await waitFor(() => expect(reports.at(-1)).toBe('error 请填写金额'));
  await tap('美元');
  await screen.findByDisplayValue('70');
});

test('a deposit that a colleague has booked for the same order is not booked again unasked', async () => {
  setup();
  const { id: customerId } = company.create('Customer', { name: '云裳' });
  const { id } = company.create('Order', { customerId, orderNumber: 'XS1', currencyUnit: 'rmb' });
  const accountId = company.called('Account', '基本户').id;
  const about = { customerId, accountId, currencyUnit: 'rmb', depositableType: 'Order', depositableId: id };
  takeDeposit(company, { ...about, amount: 500 });
  const { id: earlier } = takeDeposit(company, { ...about, amount: 300 });
  // Moves the 300 into the past, while the 500 stays recent. Only a recent deposit of the same
  // amount makes the form ask.
  company.update('Deposit', earlier, { createdAt: '2026-01-05T10:00:00+08:00' });
  await openScreen('CreateDeposit');
  await choose('关联订单', 'XS1');
  await type('金额', '500');
  await choose('账户', '基本户');
  await tap('提交');
  await screen.findByText(/^已有一笔相同的款项：500 元，/);
  await tap('取消');
  // The next part of it, as large as one of last year.
  await type('金额', '300');
  await tap('提交');
  // The two from the start and the new 300 make three. The 500 was cancelled, and the 300 was
  // booked without a question.
  await waitFor(() => expect(company.all('Deposit')).toHaveLength(3));
});

test('who pays in advance more than a purchase is about, or what a colleague has paid, is asked', async () => {
  const { supplier } = setup();
  const receiver = { receiverType: 'Supplier', receiverId: supplier.id };
  const purchase = company.create('RawClothsReception', {
    shipperType: 'Supplier',
    shipperId: supplier.id,
    number: 'CG1',
    currencyUnit: 'rmb',
    status: 'purchased',
    items: [{ purchasedQuantity: 100, quantityUnit: 'meter', price: 10 }],
  });
  // The purchase is worth 100 × 10 = 1000. With these 300 paid in advance, 700 remain, so the 800
  // below are too much.
  takeDeposit(company, {
    ...receiver,
    received: false,
    accountId: company.all('Account')[0]!.id,
    currencyUnit: 'rmb',
    amount: 300,
    depositableType: 'RawClothsReception',
    depositableId: purchase.id,
  });
  await openScreen('CreatePayableDeposit', receiver);
  await type('定金金额', '800');
  await choose('关联采购单', 'CG1');
  await choose('账户', '基本户');
  await tap('提交');
  await screen.findByText('采购单未付金额只有 700 元，本次 800 元');
  await tap('取消');

  // A colleague pays its bill.
  const owed = bill(company, company.update('RawClothsReception', purchase.id, { status: 'arrived' }))!;
  // The 300 paid in advance already count towards the bill of 1000, so these 700 settle it. The
  // unpaid part is the smaller of what the deposits leave, 700, and what the bill leaves, 0.
  company.create('PayableItem', { payableId: owed.id, amount: 700 });
  await type('定金金额', '700');
  await tap('提交');
  // The form has stayed open since before the bill was paid, so the 0 shows that the purchase is
  // looked up again on submitting.
  await screen.findByText('采购单未付金额只有 0 元，本次 700 元');
  await tap('取消');
});

test('what was paid to a supplier for a purchase pays its bill as soon as the goods are there', async () => {
  const { supplier, balance } = setup();
  const purchase = company.create('RawClothsReception', {
    shipperType: 'Supplier',
    shipperId: supplier.id,
    number: 'CG1',
    currencyUnit: 'rmb',
    status: 'purchased',
    items: [{ purchasedQuantity: 100, quantityUnit: 'meter', price: 10 }],
  });
  const other = company.create('Supplier', { name: '华美' });
  company.create('RawClothsReception', { shipperType: 'Supplier', shipperId: other.id, number: 'CG2' });
  await openScreen('CreatePayableDeposit');
  await choose('收款方类型', '供应商');
  await tap('供应商');
  await tap('华美');
  await tap('关联采购单');
  await screen.findByText('CG2');
  // Only purchases from the chosen supplier are offered.
  expect(screen.queryByText('CG1')).toBeNull();
  await tap('CG2');
  await tap('完成');
  // Whoever has meant another supplier doesn't pay him for these goods.
  await tap('华美');
  await tap('华孚色纺');
  // A change of supplier also removes the purchase that was already chosen.
  await waitFor(() => expect(screen.queryByText('CG2')).toBeNull());
  await openScreen('CreatePayableDeposit', { receiverType: 'Supplier', receiverId: supplier.id });
  // With the receiver given on opening, the form doesn't ask for one.
  expect(screen.queryByText('收款方类型')).toBeNull();
  await type('定金金额', '300');
  await choose('关联采购单', 'CG1');
  await choose('账户', '基本户');
  await tap('提交');
  await isDone();
  // The deposit leaves the account when it is paid, before there is any bill: 1000 - 300 = 700.
  expect(balance()).toBe(700);
  const owed = bill(company, company.update('RawClothsReception', purchase.id, { status: 'arrived' }))!;
  // The bill keeps its full amount of 1000, and the deposit only lowers what is left of it. That
  // this is 700 like the balance is a coincidence of the numbers.
  expect([owed.amount, left(owed.id)]).toEqual([1000, 700]);
});

test('a deposit that the company has paid is given to a purchase from whoever got it', async () => {
  const { supplier } = setup();
  // Each purchase is worth 100 × 10 = 1000 and has arrived, so `bill` can be called on it straight
  // away.
  const buy = (number: string, shipperId: string) =>
    company.create('RawClothsReception', {
      shipperType: 'Supplier',
      shipperId,
      number,
      currencyUnit: 'rmb',
      status: 'arrived',
      items: [{ purchasedQuantity: 100, quantityUnit: 'meter', price: 10 }],
    });
  const owed = bill(company, buy('CG1', supplier.id))!;
  buy('CG2', company.create('Supplier', { name: '华美' }).id);
  // `received: false` marks money that the company has paid out and not taken in, which is why 分配
  // then offers purchases instead of orders.
  const receiver = { received: false, receiverType: 'Supplier', receiverId: supplier.id };
  const accountId = company.all('Account')[0]!.id;
  takeDeposit(company, { ...receiver, accountId, currencyUnit: 'rmb', amount: 400 });
  await openScreen('Deposits');
  await tap('分配');
  await screen.findByDisplayValue('400');
  await type('定金金额', '250');
  await tap('关联采购单');
  await screen.findByText('CG1');
  // CG2 was sold by another supplier, who never got this deposit.
  expect(screen.queryByText('CG2')).toBeNull();
  await tap('CG1');
  await tap('完成');
  await tap('提交');
  await screen.findByText(/^未分配 150 元/);
  // Assigning 250 of the 400 leaves 150 unassigned and lowers the existing bill from 1000 to 750.
  expect(left(owed.id)).toBe(750);
});

test('an order may be let go on without the payment that was pressed, if somebody approves', async () => {
  const order = company.create('Order', { orderNumber: 'XS1' });
  await openScreen('CreateSkipDepositsApplication', {
    order: {
      id: order.id,
      orderNumber: 'XS1',
      customer: { name: '云裳' },
      depositReason: '定金还差 30 元',
      purchaseDepositReason: '提货款还差 70 元',
    },
    isPurchase: true,
  });
  // `isPurchase` decides which of the two reasons is filled in first. Switching the type swaps the
  // text each time, so reason and type always belong together here.
  await screen.findByDisplayValue('提货款还差 70 元');
  await tap('定金');
  await screen.findByDisplayValue('定金还差 30 元');
  await tap('提货款');
  await screen.findByDisplayValue('提货款还差 70 元');
  await tap('提交');
  await isDone();
  // The type was switched away and back, and the last choice is the one that is stored.
  expect(company.all('SkipDepositsApplication')).toMatchObject([
    { orderId: order.id, applicationType: 'purchase' },
  ]);
});

test('a fee of a purchase has two decimals, and belongs to whoever sold the goods', async () => {
  const { supplier } = setup();
  const purchase = company.create('RawClothsReception', { shipperType: 'Supplier', shipperId: supplier.id });
  await openScreen('CreatePayOthers', {
    rawClothsReception: {
      id: purchase.id,
      shipperType: 'Supplier',
      shipperId: supplier.id,
      shipperName: '华孚色纺',
    },
  });
  await screen.findByDisplayValue('华孚色纺');
  // Commas may group thousands, but one after the decimal point makes the text no number.
  await type('应付总额', '12,345.6,7');
  await tap('保存');
  // Checked without waiting, as the form refuses the text before anything is sent.
  expect(reports.at(-1)).toBe('error 应付总额只能填写数字');
  await type('应付总额', '12.345');
  await tap('保存');
  await isDone();
  // The third decimal is cut off, not rounded up: 12.345 becomes 12.34. The supplier is the
  // receiver, while the payee is the purchase itself.
  expect(company.all('Payable')).toMatchObject([
    { amount: 12.34, isSundry: true, receiverId: supplier.id, payeeId: purchase.id },
  ]);
});
