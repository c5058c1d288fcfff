/*
 * Corrects an account's balance by a signed amount, with a reason that must be given. Before
 * sending, the balance is asked for anew and held against the one the user saw.
 */
import { amountField, noteField, paymentSign } from '@/Forms/money/moneyFields';
import { moneyForm } from '@/Forms/money/moneyForm';
import { whenOpened } from '@/Forms/queryOptions';
import { unitOption } from '@/Forms/recordOptions';
import { createAccountChange, fetchAccountById } from '../accountQueries';

/** Raises or lowers what an account is said to hold. */
export const BalanceCorrectionForm = moneyForm<'CreateAccountChanges'>()({
  data: [createAccountChange, whenOpened(fetchAccountById)],
  action: '校正余额',
  cards: [
    [
      { ...paymentSign, label: '请选择增加或减少', required: '请选择增加或减少' },
      { ...noteField, label: '原因', required: true },
      amountField('金额'),
    ],
  ],
  mode: ({ account }, { createAccountChange, account: query }) => ({
    title: '校正余额',
    currency: account.currencyUnitLabel && unitOption(account.currencyUnitLabel),
    seen: account.amount,
    // The amount is negative for a decrease, while "by" counts what is taken away, hence the
    // minus. Lowering 10 by 2.5 means an amount of -2.5 and a "by" of 2.5. An account that is no
    // longer found gives undefined.
    takes: async (_, { amount }) => {
      const { account: now } = await query.ask();
      return now
        ? { name: '当前余额', left: now.amount, by: -amount, unit: now.currencyUnitLabel }
        : undefined;
    },
    send: (_, { amount, note }) =>
      createAccountChange({ variables: { input: { accountId: account.id, amount, note } } }),
    success: '创建成功',
    failure: '创建失败',
  }),
});
