/*
 * Runs the receipt forms against a simulated company: screens are opened, filled in and saved as a
 * user would, and then the bills, the account and the sent input are checked. Each test calls
 * setup for its own customer, account and exchange rates, and creates the bills or the refund it
 * needs.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { startTasks } from '@/Shell/Tasks/tasks';
import { answerOnce, company, hooks, openScreen, ready, reports, tap, type } from '@/Shell/testing';
import { currentRoute, navigate } from '@/Store/navigation';

beforeAll(startTasks);

const inputOf = (name: string) => hooks.asked(name).input;
/**
 * Waits for both signs of a finished save: the app is back at Root and the last report is a
 * success. Checking the figures sooner could read them before the booking.
 */
const isClosed = () =>
  waitFor(() =>
    expect([currentRoute()?.name, reports.at(-1)]).toEqual(['Root', expect.stringMatching('success')]),
  );
const left = (id: string) => company.read(company.need('Receivable', id), 'remainderAmount');

function setup() {
  const customer = company.create('Customer', { name: '云裳' });
  // Creates a bill and gives back just its id; the currency is rmb unless named.
  const owe = (amount: number, currencyUnit = 'rmb') =>
    company.create('Receivable', { customerId: customer.id, amount, currencyUnit, debtAt: '2026-11-02' }).id;
  const account = company.create('Account', { name: '基本户', currencyUnit: 'rmb', initialAmount: 0 });
  for (const [currencyUnit, exchangeRate] of [
    ['usd', 7.1],
    ['eur', 7.78],
  ]) {
    company.create('ExchangeRate', { currencyUnit, toCurrencyUnit: 'rmb', exchangeRate });
  }
  // balance is a function so that it reads the account when called, after the receipt, and not the
  // 0 of the start.
  return { customer, owe, balance: () => company.read(company.need('Account', account.id), 'amount') };
}

const choose = async (field: string, option: string) => {
  await tap(field);
  await tap(option);
  await tap('完成');
};

test('a receipt pays its bill, with what is deducted beside it, and is booked once', async () => {
  const { owe, balance } = setup();
  const receivableId = owe(100);
  const receivablesRefetch = jest.fn();
  await openScreen('CreateReceivableItem', { receivableId, receivablesRefetch });
  // The comma makes this an invalid amount; saving must report an error and leave the form open
  // for the correction below.
  await type('回款金额', '12,5');
  await type('抵扣金额', '5');
  await choose('账户', '基本户');
  await tap('保存');
  await waitFor(() => expect(reports.at(-1)).toBe('error 请填写正确的回款金额'));
  await type('回款金额', '60');
  // Pressed twice to show that one receipt comes out of it. The bill falls by 60 + 5 to 35, while
  // the account gets the 60 alone, as a deduction brings in no money. A second booking would have
  // put 120 in the account.
  const button = screen.getByRole('button', { name: '保存' });
  await fireEvent.press(button);
  await fireEvent.press(button);
  await isClosed();
  expect([left(receivableId), balance(), reports.at(-1)]).toEqual([35, 60, 'success 更新成功']);
  expect(receivablesRefetch).toHaveBeenCalledTimes(1);
});

test('one sum pays several bills in their own currency; those of two aren’t paid at once', async () => {
  const { owe } = setup();
  const dollars = [owe(100, 'usd'), owe(50, 'usd')];
  await openScreen('CreateReceivableItem', { receivableIds: dollars });
  await screen.findByText(/应收总计 .*150.*美元/);
  await type('回款金额', '120');
  await choose('账户', '基本户');
  await tap('保存');
  await isClosed();
  expect(inputOf('bulkCreateReceivableItems')).toMatchObject({ currencyUnit: 'usd', totalAmount: 120 });
  // The sum fills the bills in the order of their ids: 120 covers the 100 in full, and the other
  // 20 bring the 50 down to 30.
  expect(dollars.map(left)).toEqual([0, 30]);

  // The second dollar bill still has 30 open, so together with a new one in rmb it makes a
  // selection in two currencies, which the form itself must refuse.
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
  // Replaced once the first rate is asked for; calling it then lets that held answer through.
  let send = () => {};
  answerOnce('latestExchangeRate', async (ask) => {
    await new Promise<void>((resolve) => {
      send = resolve;
    });
    return ask();
  });
  // The dollar rate is held back while the euro rate arrives. When the dollar's 7.1 is released
  // afterwards, the field must still show 7.78.
  await tap('美元');
  await tap('欧元');
  await screen.findByDisplayValue('7.78');
  send();
  await ready('保存');
  expect(screen.getByDisplayValue('7.78')).toBeOnTheScreen();
  // The main currency needs no rate, so the field for it disappears.
  await tap('元');
  expect(screen.queryByText('对主货币汇率')).toBeNull();
});
