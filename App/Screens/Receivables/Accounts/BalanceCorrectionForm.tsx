import { amountField, noteField, paymentSign } from '@/Forms/money/moneyFields';
import { moneyForm } from '@/Forms/money/moneyForm';
import { unitOption } from '@/Forms/recordOptions';
import { createAccountChange } from '../accountQueries';

/** Raises or lowers what an account is said to hold. */
export const BalanceCorrectionForm = moneyForm<'CreateAccountChanges'>()({
  data: [createAccountChange],
  action: '校正余额',
  cards: [
    [
      { ...paymentSign, label: '请选择增加或减少', required: '请选择增加或减少' },
      { ...noteField, label: '原因', required: true },
      amountField('金额'),
    ],
  ],
  mode: ({ account }, { createAccountChange }) => ({
    title: '校正余额',
    currency: account.currencyUnitLabel && unitOption(account.currencyUnitLabel),
    send: (_, { amount, note }) =>
      createAccountChange({ variables: { input: { accountId: account.id, amount, note } } }),
    success: '创建成功',
    failure: '创建失败',
  }),
});
