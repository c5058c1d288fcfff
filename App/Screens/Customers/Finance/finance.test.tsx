/*
 * Runs the two finance screens against the simulated company: one test creates an account, the
 * other reads what accounts show.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { company, openScreen, reports, tap, type } from '@/Shell/testing';

test('a further currency gets its account, with a credit that is none but an amount', async () => {
  const { id } = company.create('Customer', { name: '云裳' });
  await openScreen('CreateCurrencyAccount', { customerId: id });
  await type('信用额度', '1,012.345');
  await tap('保存');
  await waitFor(() => expect(reports).toEqual(['error 请选择货币单位']));
  // The third decimal is cut, not rounded, once typing has rested. The rule lets 1012.345 pass
  // meanwhile, as it differs from 1012.34 by less than 0.01, so only the currency was reported.
  await screen.findByDisplayValue('1012.34');
  await tap('美元');
  // No amount can be read from "-5", which counts as 0; the difference of 5 breaks the rule.
  await type('信用额度', '-5');
  await tap('保存');
  await waitFor(() => expect(reports.at(-1)).toBe('error 请填写正确的信用额度'));
  await type('信用额度', '');
  await tap('保存');
  await waitFor(() => expect(reports.at(-1)).toBe('success 更新成功'));
  expect(company.all('CurrencyAccount')).toMatchObject([
    { customerId: id, currencyUnit: 'usd', creditLine: null },
  ]);
});

test('each account tells in its own currency what is owed', async () => {
  const { id } = company.create('Customer', { name: '云裳' });
  for (const currencyUnit of ['rmb', 'usd'])
    company.create('CurrencyAccount', { customerId: id, currencyUnit });
  // Only the rmb account gets a debt, so the usd card has to show zero.
  company.create('Receivable', { customerId: id, amount: 1200.5, currencyUnit: 'rmb' });
  await openScreen('CustomerFinanceDetail', { id });
  await screen.findByText('人民币账户');
  screen.getByText('美元账户');
  screen.getByText('剩余欠款：1,201 元');
  screen.getByText('逾期总计：0 美元');
});
