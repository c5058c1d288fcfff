import type { AccountQuery } from '@/Data/generated/graphql';
import { amountField, noteField, paymentSign } from '@/Forms/money/moneyFields';
import { figureOf, moneyForm } from '@/Forms/money/moneyForm';
import { whenOpened } from '@/Forms/queryOptions';
import { unitOption } from '@/Forms/recordOptions';
import { createAccountChange, fetchAccountById } from '../accountQueries';

const balanceOf = (account: Partial<NonNullable<AccountQuery['account']>> | null | undefined) =>
  figureOf(
    account?.currencyUnitLabel && [{ value: account.amount, currencyUnitLabel: account.currencyUnitLabel }],
  );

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
    goesBy: {
      label: '当前余额',
      seen: balanceOf(account),
      now: async () => balanceOf((await query.ask()).account),
      by: (amount) => amount,
    },
    send: (_, { amount, note }) =>
      createAccountChange({ variables: { input: { accountId: account.id, amount, note } } }),
    success: '创建成功',
    failure: '创建失败',
  }),
});
