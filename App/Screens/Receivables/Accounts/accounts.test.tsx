/*
 * Plays the account screens from end to end against a simulated company whose records can be read
 * and changed directly. One test opens, renames and corrects an account, the other makes a
 * transfer while rates arrive late or not at all. Messages are matched by their full text, so new
 * wording on the screens has to be followed here.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { startTasks } from '@/Shell/Tasks/tasks';
import {
  answerOnce,
  company,
  hooks,
  isClosed,
  openScreen,
  payload,
  reports,
  tap,
  type,
} from '@/Shell/testing';
import { navigate } from '@/Store/navigation';

beforeAll(startTasks);

const balance = (name: string) => company.read(company.called('Account', name), 'amount');

/**
 * Sets up two accounts in rmb with 1000 and 0, one in usd with 100, and a rate of 7.2 from usd to
 * rmb.
 */
function setup() {
  company.create('ExchangeRate', { currencyUnit: 'usd', toCurrencyUnit: 'rmb', exchangeRate: 7.2 });
  company.create('Account', { name: '基本户', currencyUnit: 'rmb', initialAmount: 1000 });
  company.create('Account', { name: '现金', currencyUnit: 'rmb', initialAmount: 0 });
  return company.create('Account', { name: '外币户', currencyUnit: 'usd', initialAmount: 100 });
}

/**
 * A choice takes effect only after it is confirmed, hence the third tap.
 */
const choose = async (field: string, option: string) => {
  await tap(field);
  await tap(option);
  await tap('完成');
};

test('an account is opened in a currency that is asked for, and keeps it however it is renamed', async () => {
  // The currency field is expected only with this setting on, so it is switched on before the
  // screen opens.
  const setting = company.all('Setting').find(({ code }) => code === 'multi_currency')!;
  company.update('Setting', setting.id, { flag: true });
  setup();
  await openScreen('CreateAccount');
  await type('账户名称', '欧元户');
  await tap('创建账户');
  await waitFor(() => expect(reports).toEqual(['error 请选择货币单位']));
  await tap('美元');
  // Choosing the dollar fills in the rate from the setup.
  await screen.findByDisplayValue('7.2');
  await type('期初余额', '12.5');
  await tap('创建账户');
  await isClosed();
  const account = company.called('Account', '欧元户');
  expect(account).toMatchObject({ currencyUnit: 'usd', initialAmount: 12.5 });

  await act(async () => navigate('AccountDetail', { account: { id: account.id } }));
  await tap('更多');
  await tap('编辑账户');
  await screen.findByDisplayValue('欧元户');
  expect(screen.queryByText('货币单位')).toBeNull();
  await type('账户名称', '美元户');
  await tap('编辑账户');
  await screen.findByText('美元户');
  // Exact equality shows that the untouched texts are not sent along.
  expect(hooks.asked('updateAccount').input).toEqual({ id: account.id, currencyUnit: 'usd', name: '美元户' });

  await tap('更多');
  await tap('校正余额');
  await tap('减少');
  await type('原因', '手续费');
  await type('金额', '2.5');
  // The balance falls from 12.5 to 10 while the form is open, which has to bring up the warning
  // below.
  company.create('AccountChange', { accountId: account.id, amount: -2.5 });
  await tap('校正余额');
  await screen.findByText('您填写时，当前余额由 12.5 美元 变为 10 美元');
  await tap('仍要提交');
  // The correction of 2.5 is taken from the new balance of 10, not from the 12.5 first seen.
  await screen.findByText('7.5 美元');
});

test('a transfer takes the rate of its two accounts, never that of two chosen before', async () => {
  setup();
  await openScreen('CreateTransfer');
  await choose('转出账户', '基本户');
  // Holds the first rate request open until answer() is called, by which time another target
  // account has been chosen.
  let answer = () => {};
  answerOnce('latestExchangeRate', async (ask) => {
    await new Promise<void>((resolve) => {
      answer = resolve;
    });
    return ask();
  });
  await choose('转入账户', '外币户');
  await choose('转入账户', '现金');
  await screen.findByDisplayValue('1');
  answer();
  // A null answer stands for a pair without a known rate, and the field has to show 0.
  answerOnce('latestExchangeRate', payload('latestExchangeRate', null!));
  await choose('转入账户', '外币户');
  await screen.findByDisplayValue('0');
  await type('金额', '720');
  await tap('保存');
  await waitFor(() => expect(reports).toEqual(['error 汇率不允许为 0 或为负数']));
  await type('汇率', '0.1389');
  // Another account in the same currency leaves it as it was typed.
  await choose('转出账户', '现金');
  await choose('转出账户', '基本户');
  await screen.findByDisplayValue('100.01');
  await tap('保存');
  await isClosed();
  // 1000 less 720 leaves 280, and 100 plus the converted 100.01 makes 200.01.
  expect([balance('基本户'), balance('外币户')]).toEqual([280, 200.01]);
  expect(hooks.asked('createAccountTransfer').input).toMatchObject({ amount: 720, exchangeRate: 0.1389 });
});
