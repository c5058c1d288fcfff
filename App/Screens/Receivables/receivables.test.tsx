/*
 * Drives the forms and lists for receivables as a user would, and checks what is then left on each
 * bill and in the account. Tests build their data with `setup`, fill in a form by its labels,
 * save, and compare `left` and `balance` with worked sums. Records written straight to `company`
 * while a form is open play the part of a colleague, so the point at which they are written
 * matters. Held, delayed and lost answers stand for a slow or broken connection. Some tests count
 * all records or reports, so nothing may be left over from the test before.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { startTasks } from '@/Shell/Tasks/tasks';
import {
  answerOnce,
  company,
  hooks,
  isDone,
  openScreen,
  pressTwice,
  ready,
  reports,
  secondThought,
  signInAs,
  tap,
  type,
} from '@/Shell/testing';
import { goBack, navigate } from '@/Store/navigation';
import { bill } from '../../../server/rules/bills.ts';

beforeAll(startTasks);

const inputOf = (name: string) => hooks.asked(name).input;
/**
 * Reads the record anew at each call, so it has to be called after the booking it checks. Below
 * zero, the customer has money to get.
 */
const left = (id: string) => company.read(company.need('Receivable', id), 'remainderAmount');

/**
 * The account starts at 0, so its balance is the sum of what a test has booked to it. `owe`
 * returns the id alone, and a negative amount makes a credit.
 */
function setup() {
  const { id: sellerId } = company.called('Employee', '王建国');
  const customer = company.create('Customer', { name: '云裳', connectorIds: [sellerId] });
  const owe = (amount: number, currencyUnit = 'rmb') =>
    company.create('Receivable', { customerId: customer.id, amount, currencyUnit, debtAt: '2026-11-02' }).id;
  const account = company.create('Account', { name: '基本户', currencyUnit: 'rmb', initialAmount: 0 });
  for (const [currencyUnit, exchangeRate] of [
    ['usd', 7.1],
    ['eur', 7.78],
  ]) {
    company.create('ExchangeRate', { currencyUnit, toCurrencyUnit: 'rmb', exchangeRate });
  }
  // `balance` is a function because the amount changes as the test goes on.
  return { customer, owe, balance: () => company.read(company.need('Account', account.id), 'amount') };
}

/**
 * The picker takes over an option when it is confirmed, hence the third tap.
 */
const choose = async (field: string, option: string) => {
  await tap(field);
  await tap(option);
  await tap('完成');
};

test('a receipt pays its bill, with what is deducted beside it, and is booked once', async () => {
  const { customer, owe, balance } = setup();
  const receivableId = owe(100);
  await openScreen('CreateReceivableItem', { receivableId });
  await screen.findByText('剩余金额 100 元');
  // A comma makes this no valid sum: saving must report that and book nothing, or the results
  // below would be off.
  await type('回款金额', '12,5');
  await type('抵扣金额', '5');
  await choose('账户', '基本户');
  await tap('保存');
  await waitFor(() => expect(reports.at(-1)).toBe('error 请填写正确的回款金额'));
  await type('回款金额', '60');
  await pressTwice('保存');
  await isDone();
  // 100 - 60 - 5 leaves 35, while the account gets 60, as a deduction brings in no money. Had the
  // second press counted, -30 and 120 would stand here.
  expect([left(receivableId), balance(), reports.at(-1)]).toEqual([35, 60, 'success 更新成功']);
  expect(company.all('Activity').at(-1)).toMatchObject({ text: '回款 60 元', routableId: customer.id });

  // Sums that nobody asked for aren't 0.
  await act(async () => navigate('ReceivableItems'));
  // The two records are the 60 received and the 5 deducted.
  await screen.findByText('共计 2 条回款记录。');
});

// The same course for a debt and a credit, which differ in sign, in form and in the labels shown.
test.each([
  ['paid', 100, '回款金额', '账户', '剩余金额'],
  ['paid back', -100, '退款金额', '退款账户', '待退金额'],
])(
  'what a colleague has %s meanwhile is not booked again unasked',
  async (_, amount, field, account, open) => {
    const { customer, owe, balance } = setup();
    const receivableId = owe(amount);
    // What the user saw when he opened the form. The form compares it with what is open when he
    // saves.
    const shown = {
      id: receivableId,
      remainderAmount: amount,
      currencyUnitLabel: { name: 'rmb', zh_CN: '元' },
    };
    if (amount > 0) await openScreen('CreateReceivableItem', { receivableId, remainderAmount: amount });
    else {
      const { id: refundId } = company.create('Refund', { customerId: customer.id });
      await openScreen('CreateReceivableItemFromRefund', { refundId, credit: shown });
      await tap('元');
    }
    await type(field, '100');
    await choose(account, '基本户');
    // Has to follow the opening of the form, so that the 100 seen there is out of date.
    company.create('ReceivableItem', { receivableId, amount });
    await tap('保存');
    // Both cases read 100 and 0, since a credit of -100 is shown without its sign.
    await screen.findByText(`您填写时，${open}由 100 元 变为 0 元，本次 100 元`);
    await tap('取消');
    await ready('保存');
    // The colleague's record names no account, so a balance of 0 proves that the cancelled receipt
    // wasn't booked.
    expect([left(receivableId), balance()]).toEqual([0, 0]);
  },
);

// The credit is in dollars and the payment in yuan. At 7.1, 3,500 yuan are about 493 dollars, less
// than the 600 that are left after the first 400, so the first question is about the change and
// not about too high a sum.
test('a credit in dollars that a colleague has paid back meanwhile is not paid in yuan unasked', async () => {
  const { customer, owe } = setup();
  const id = owe(-1000, 'usd');
  const { id: refundId } = company.create('Refund', { customerId: customer.id });
  const credit = { id, remainderAmount: -1000, currencyUnitLabel: { name: 'usd', zh_CN: '美元' } };
  const payBack = async () => {
    await openScreen('CreateReceivableItemFromRefund', { refundId, credit });
    await tap('元');
    await type('退款金额', '3500');
    await choose('退款账户', '基本户');
  };
  await payBack();
  company.create('ReceivableItem', { receivableId: id, amount: -400 });
  await tap('保存');
  await screen.findByText('您填写时，待退金额由 1,000 美元 变为 600 美元');
  await tap('取消');
  // With 400 and 600 paid back, nothing of the 1,000 is left.
  company.create('ReceivableItem', { receivableId: id, amount: -600 });
  await tap('保存');
  await screen.findByText('待退金额只有 0 美元');
  await tap('取消');
  // Voiding both records restores the 1,000 that the form was opened with, so the same form now
  // saves without a question.
  for (const item of company.all('ReceivableItem')) company.void('ReceivableItem', item.id);
  await tap('保存');
  await isDone();
});

test('what is rounded up is booked unasked, but no more, and no tenth of a cent', async () => {
  const { owe, balance } = setup();
  const receivableId = owe(100);
  await openScreen('CreateReceivableItem', { receivableId });
  await type('回款金额', '1000');
  await choose('账户', '基本户');
  await tap('保存');
  await screen.findByText('剩余金额只有 100 元，本次 1,000 元');
  await tap('取消');
  // Digits after the second decimal are cut off: 99.209 is booked as 99.2 and leaves 0.8. Rounding
  // would book 99.21 and leave 0.79.
  await type('回款金额', '99.209');
  await tap('保存');
  await isDone();
  expect([left(receivableId), balance()]).toEqual([0.8, 99.2]);

  await openScreen('CreateReceivableItem', { receivableId });
  // 1 on a debt of 0.8 is 0.2 too much and passes without a question, unlike the 1,000 on 100
  // above.
  await type('回款金额', '1');
  await choose('账户', '基本户');
  await tap('保存');
  await isDone();
  expect([left(receivableId), balance()]).toEqual([-0.2, 100.2]);
});

test('what a colleague has booked today for a customer without any bill is not booked again unasked', async () => {
  const { customer, balance } = setup();
  const { id: customerId, name: customerName } = customer;
  const book = (amount: number, receivedAt: string) =>
    company.create('ReceivableItem', { customerId, amount, currencyUnit: 'rmb', receivedAt });
  // This equal sum of another day stays booked to the end, and yet raises no question once the
  // colleague's record is voided.
  book(100, '2026-11-02');
  await openScreen('CreateReceivableItem', { customerId, customerName });
  await type('回款金额', '100');
  await choose('账户', '基本户');
  const colleagues = book(100, company.today());
  await tap('保存');
  await screen.findByText(/^已有一笔相同的款项：100 元，/);
  await tap('取消');
  company.void('ReceivableItem', colleagues.id);
  await tap('保存');
  // Neither record made by `book` names an account, so the 100 comes from the form alone.
  await waitFor(() => expect(balance()).toBe(100));
});

// A credit is paid out with a positive sum: 382.2 on -382.2 leaves 0 and takes the money from the
// account. The 3,822 before it is ten times too much and must be asked about.
test('what a customer has to get goes back to him, and no more unasked', async () => {
  const { owe, balance } = setup();
  const credit = owe(-382.2);
  await openScreen('Receivables');
  await tap('创建回款');
  await type('回款金额', '3822');
  await choose('账户', '基本户');
  await tap('保存');
  await screen.findByText('待退金额只有 382.2 元，本次 3,822 元');
  await tap('取消');
  await type('回款金额', '382.2');
  await tap('保存');
  await waitFor(() => expect([left(credit), balance()]).toEqual([0, -382.2]));

  const several = [owe(-30), owe(-20)];
  await openScreen('CreateReceivableItem', { receivableIds: several });
  // As the form names what is left.
  await type('回款金额', '-50');
  await choose('账户', '基本户');
  await tap('保存');
  // The minus sign is accepted as well: -50 settles -30 and -20, and the balance falls from -382.2
  // to -432.2.
  await waitFor(() => expect([...several.map(left), balance()]).toEqual([0, 0, -432.2]));
});

test('two who book the same receipt in the same moment are told', async () => {
  const { owe } = setup();
  const receivableId = owe(100);
  await openScreen('CreateReceivableItem', { receivableId });
  await type('回款金额', '90');
  await type('抵扣金额', '10');
  await choose('账户', '基本户');
  const answer = hooks.hold('createReceivableItem');
  await tap('保存');
  // The request must be under way before the colleague books; otherwise the form could notice his
  // receipt before sending its own.
  await waitFor(() => expect(hooks.count('createReceivableItem')).toBe(1));
  company.create('ReceivableItem', { receivableId, amount: 100 });
  answer();
  // The colleague's 100 and the form's 90 + 10 both count, so 100 - 200 gives -100.
  await screen.findByText(/同一时刻登记了同一笔，请核对： 剩余金额：100 元 → -100 元/);
  await tap('确认');
});

test('who goes back while a receipt is under way can’t book it again', async () => {
  const { owe } = setup();
  const receivableId = owe(100);
  const pay = async () => {
    await act(async () => navigate('CreateReceivableItem', { receivableId }));
    await type('回款金额', '100');
    await choose('账户', '基本户');
    await tap('保存');
  };
  await openScreen('Receivables');
  const answer = hooks.hold('createReceivableItem');
  await pay();
  // Going back makes sense for this test once the request is out, as its answer is still held
  // then.
  await waitFor(() => expect(hooks.count('createReceivableItem')).toBe(1));
  await act(async () => goBack());
  await pay();
  await secondThought();
  answer();
  await screen.findByText('上次操作可能已经成功');
  await tap('取消');
  expect(left(receivableId)).toBe(0);
  // The second save led to a question and not to a request; the first one alone has paid the 100.
  expect(hooks.count('createReceivableItem')).toBe(1);
});

test('after a lost answer another sum is booked unasked, and an equal one once the user insists', async () => {
  const receivableId = setup().owe(100);
  const pay = async (amount: string) => {
    await act(async () => navigate('CreateReceivableItem', { receivableId }));
    await type('回款金额', amount);
    await choose('账户', '基本户');
    await tap('保存');
  };
  await openScreen('Accounts');
  // Applies to the next booking alone: the 20 further down gets its answer as usual.
  hooks.next({ lost: true }, 'createReceivableItem');
  await pay('30');
  await waitFor(() => expect(reports.at(-1)).toMatch(/没有收到服务器的答复/));
  await act(async () => goBack());
  await pay('20');
  // 100 - 30 - 20: the 30 was booked although its answer never arrived, which is why repeating it
  // needs a question.
  await waitFor(() => expect(left(receivableId)).toBe(50));
  await secondThought();
  await pay('30');
  await screen.findByText(/^\d\d:\d\d 已经提交过相同的内容（回款金额：30，账户：基本户）/);
  await tap('仍要提交');
  // The user insisted, so a second 30 is booked: 50 - 30 leaves 20.
  await waitFor(() => expect(left(receivableId)).toBe(20));
});

test('a bill that a colleague has voided takes no receipt, and says so', async () => {
  const receivableId = setup().owe(100);
  // Voided before the form opens, so the form finds no bill to pay.
  company.void('Receivable', receivableId);
  await openScreen('CreateReceivableItem', { receivableId });
  await screen.findByText('找不到相关信息');
});

test('one sum pays several bills in their own currency; those of two aren’t paid at once', async () => {
  const { owe } = setup();
  const dollars = [owe(100, 'usd'), owe(50, 'usd')];
  await openScreen('CreateReceivableItem', { receivableIds: dollars });
  await screen.findByText(/应收总计 .*150.*美元/);
  await type('回款金额', '120');
  await choose('账户', '基本户');
  await tap('保存');
  await isDone();
  expect(inputOf('bulkCreateReceivableItems')).toMatchObject({ currencyUnit: 'usd', totalAmount: 120 });
  // The debts are paid in the order given: 100 of the 120 settles the first, and the other 20
  // leaves 30 of the second.
  expect(dollars.map(left)).toEqual([0, 30]);

  // A debt in yuan beside the 30 dollars still open: the mix is refused on saving.
  await act(async () => navigate('CreateReceivableItem', { receivableIds: [owe(10), dollars[1]!] }));
  await type('回款金额', '20');
  await choose('账户', '基本户');
  await tap('保存');
  await waitFor(() => expect(reports.at(-1)).toBe('error 请选择同一个货币单位的应收记录进行回款'));
});

test('only the rate of the currency that is chosen last comes in', async () => {
  const { customer } = setup();
  const refund = company.create('Refund', { customerId: customer.id });
  await openScreen('CreateReceivableItemFromRefund', { refundId: refund.id, customerId: customer.id });
  // Does nothing until the delayed request begins and puts its own release here.
  let send = () => {};
  answerOnce('latestExchangeRate', async (ask) => {
    await new Promise<void>((resolve) => {
      send = resolve;
    });
    return ask();
  });
  await tap('美元');
  await tap('欧元');
  await screen.findByDisplayValue('7.78');
  // Lets the answer for dollars arrive after the one for euros; it must not replace the 7.78.
  send();
  await ready('保存');
  expect(screen.getByDisplayValue('7.78')).toBeOnTheScreen();
  expect(screen.getByText('对主货币汇率 (欧元 兑 元)')).toBeOnTheScreen();
  await type('对主货币汇率', '7.9');
  // Tapping the currency that is already chosen keeps the rate typed by hand.
  await tap('欧元');
  await screen.findByDisplayValue('7.9');
  // The main currency needs no rate against itself, so the field goes away.
  await tap('元');
  expect(screen.queryByText(/对主货币汇率/)).toBeNull();
});

test('debts are merged for whom they belong to: another of the same name isn’t taken for him', async () => {
  const { owe } = setup();
  owe(100);
  const other = company.create('Customer', { name: '云裳' });
  company.create('Receivable', { customerId: other.id, amount: 50, currencyUnit: 'rmb' });
  const dollars = owe(9, 'usd');
  await openScreen('Receivables');
  await tap('更多');
  await tap('批量回款');
  // Both are selected for a joint receipt; the selection outlasts the change to merging.
  for (const amount of ['100 元', '9 美元']) await tap(amount, 0);
  await tap('更多');
  await tap('合并应收');
  // A touch on a name selects, too.
  for (const _ of ['taken', 'left']) await fireEvent.press(screen.getAllByText('云裳')[0]!);
  // The two touches on a name cancel out, so 100 yuan and 9 dollars are still selected, and their
  // currencies don't match.
  await tap('合并应收 ( 2 )');
  expect(reports).toEqual(['error 请选择同一个货币单位的应收记录进行合并']);
  // Takes the 9 dollars out and the other customer's 50 yuan in.
  for (const amount of ['9 美元', '50 元']) await fireEvent.press(screen.getAllByText(amount)[0]!);
  await tap('合并应收 ( 2 )');
  await screen.findByText('合并应收记录');
  await type('对主货币汇率', '1');
  await tap('保存');
  // The two debts belong to different customers of one name, so the form picks neither and demands
  // a choice.
  await waitFor(() => expect(reports.at(-1)).toBe('error 请选择客户'));
  await tap('客户');
  await fireEvent.press((await screen.findAllByText('云裳')).at(-1)!);
  await tap('保存');
  await waitFor(() => expect(reports.at(-1)).toBe('success 合并成功'));
  const merged = company.all('Receivable').map(({ amount }) => amount);
  // One debt of 150 replaces the 100 and the 50; with the 9 dollars that makes two.
  expect([merged.length, merged.includes(150), inputOf('mergeReceivable').ids.length]).toEqual([2, true, 2]);
  expect(left(dollars)).toBe(9);
});

test('what is charged for a shipment is in its currency', async () => {
  const { customer } = setup();
  const shipment = company.create('Shipment', { customerId: customer.id, currencyUnit: 'usd' });
  await openScreen('CreateReceivable', {
    shipment: { id: shipment.id, currencyUnitLabel: { name: 'usd', zh_CN: '美元' } },
    customerId: customer.id,
    customerName: '云裳',
  });
  // Switches the sign, so the 80 typed next is booked as -80. The currency isn't chosen anywhere:
  // it comes from the shipment.
  await tap('负');
  await type('金额', '80');
  await tap('保存');
  await isDone();
  const [bill] = company.all('Receivable');
  expect(bill).toMatchObject({ amount: -80, currencyUnit: 'usd', receiveableId: shipment.id });
});

test.each([
  ['周雅琴', true],
  ['王建国', false],
])('the date of a debt: %s may correct it: %s', async (name, may) => {
  await signInAs(name);
  await openScreen('CreateReceivable', { receivableId: setup().owe(100), receivableTitleType: 'edit' });
  // The form has to be ready first, as a missing date field would prove nothing on a screen not
  // yet drawn.
  await ready('保存');
  expect(screen.queryAllByText('交易日期')).toHaveLength(may ? 1 : 0);
});

test('goods are billed, paid in part, and the rest is set off against what came back', async () => {
  const { customer, owe, balance } = setup();
  const variant = company.create('ProductVariant', { name: 'JC-1', quantityUnit: 'meter' });
  const line = { productVariantId: variant.id, quantityUnit: 'meter', price: 10 };
  const shipment = company.create('Shipment', {
    customerId: customer.id,
    status: 'shipped',
    shippedAt: '2026-12-01T09:00:00+08:00',
    currencyUnit: 'rmb',
    items: [{ ...line, quantity: 50, taxRate: 13 }],
  });
  company.create('BatchCloth', {
    productVariantId: variant.id,
    unifieldLabelValue: 50,
    unifieldLabelUnit: 'meter',
    shipmentItemId: company.list(shipment, 'items')[0]!.id,
  });
  // 50 meters at 10 make 500, and 13 percent tax adds 65, so the bill is 565. The credit of -65
  // equals that tax, so paying 500 leaves two sums that cancel out.
  bill(company, shipment);
  const credit = owe(-65);

  await openScreen('CustomerReceivedDetail', { customer, id: customer.id });
  await screen.findByText('应收记录 ( 2 )');
  await fireEvent.press(screen.getAllByText('创建回款').at(-1)!);
  await type('回款金额', '500');
  await choose('账户', '基本户');
  await tap('保存');
  await screen.findByText('65 元');

  const receivableIds = company.all('Receivable').map(({ id }) => id);
  await act(async () => navigate('CreateReceivableItem', { receivableIds }));
  await screen.findByText(/剩余欠款 0 元/);
  // A receipt of 0 is accepted here: it sets 65 against -65, brings both to 0 and leaves the
  // account at 500.
  await type('回款金额', '0');
  await choose('账户', '基本户');
  await tap('保存');
  await waitFor(() => expect(receivableIds.map(left)).toEqual([0, 0]));
  expect([left(credit), balance()]).toEqual([0, 500]);
});

test('who works with no money finds what a customer owes, and is offered nothing to book there', async () => {
  const { customer, owe } = setup();
  owe(300);
  await signInAs('曹阿姨');
  await openScreen('CustomerReceivedDetail', { customer, id: customer.id });
  await screen.findByText('应收记录 ( 1 )');
  await tap('更多操作');
  await screen.findByText('生成对账单');
  // The statement is the one entry in the menu, so no entry for booking is hidden behind it.
  await waitFor(() => expect(screen.getAllByRole('menuitem')).toHaveLength(1));
});
