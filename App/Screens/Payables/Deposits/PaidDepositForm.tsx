import type { DepositableType, PayableReceiverType } from '@/Data/generated/graphql';
import {
  amountField,
  askedCurrency,
  dayField,
  moneyAccount,
  moneyField,
  noteField,
  voucherField,
} from '@/Forms/money/moneyFields';
import { moneyForm } from '@/Forms/money/moneyForm';
import { receiverFields, receiverNames, receiverOf } from '@/Forms/money/receiverFields';
import { formatTime } from '@/Utilities/dates';
import { createDeposit, useDeposit } from '../depositQueries';
import { boughtDocuments, documentOf, holdTypeField } from './depositFields';

const [purchase, production, reception] = boughtDocuments('numberCont');

/** Pays somebody before anything is owed, or puts to use what was paid. */
export const PaidDepositForm = moneyForm<'CreatePayableDeposit'>()({
  data: [createDeposit, useDeposit],
  action: '提交',
  cards: [
    [
      ...receiverFields,
      ...askedCurrency,
      amountField('定金金额'),
      holdTypeField('RawClothsReception', 'Production', 'Reception'),
      purchase,
      production,
      reception,
      moneyAccount,
      noteField,
      moneyField({ ...voucherField, label: '附件' }),
      dayField('settledAt', '付款时间'),
    ],
  ],
  mode: ({ receiverType, receiverId, depositableType, depositableId, isUse, id, account }, data) => ({
    title: '创建定金',
    formParams: receiverId ? { receiverType, receiverId } : undefined,
    without: [
      ...(receiverId ? receiverNames : []),
      ...(depositableId ? (['holdType', 'RawClothsReception', 'Production', 'Reception'] as const) : []),
      ...(isUse ? (['currencyUnit', 'exchangeRate'] as const) : []),
    ],
    start: { account: account && { value: account.id, label: account.name } },
    check: (values) =>
      isUse && !depositableId && !documentOf(values).depositableId ? '请填写关联单号' : undefined,
    send: (values, { accountId, ...money }) => {
      const about = {
        ...(receiverId
          ? { receiverType: receiverType as PayableReceiverType, receiverId }
          : receiverOf(values)),
        ...(depositableId
          ? { depositableType: depositableType as DepositableType, depositableId }
          : documentOf(values)),
        accountId: accountId!,
      };
      if (isUse) return data.useDeposit({ variables: { input: { id: id!, ...about } } });
      return data.createDeposit({
        variables: {
          input: {
            ...money,
            ...about,
            received: false,
            settledAt: formatTime(values.settledAt ?? new Date()),
          },
        },
      });
    },
    success: '提交成功',
  }),
});
