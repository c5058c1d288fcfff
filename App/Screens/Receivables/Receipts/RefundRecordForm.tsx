import {
  amountField,
  askedCurrency,
  dayField,
  moneyAccount,
  noteField,
  paymentSign,
  voucherField,
} from '@/Forms/money/moneyFields';
import { moneyForm } from '@/Forms/money/moneyForm';
import { whenOpened } from '@/Forms/queryOptions';
import { formatDate } from '@/Utilities/dates';
import { createReceivableItem, fetchReceivable } from '../queries';

/** Books money that a customer gets back for goods that he has returned. */
export const RefundRecordForm = moneyForm<'CreateReceivableItemFromRefund'>()({
  data: [createReceivableItem, whenOpened(fetchReceivable)],
  inHeader: true,
  cards: [
    [
      paymentSign,
      ...askedCurrency,
      amountField('退款金额'),
      { ...moneyAccount, label: '退款账户', placeholder: '请填写退款账户' },
      noteField,
      voucherField,
    ],
    [dayField('receivedAt', '退款日期', true)],
  ],
  mode: ({ receivableId, refundId, customerId, credit }, { createReceivableItem, receivable }) => ({
    title: '创建退款记录',
    seen: credit && -credit.remainderAmount,
    takes: async (_, { currencyUnit }) => {
      const { receivable: bill } = credit ? await receivable.ask({ id: credit.id }) : {};
      // What is paid back in another currency can't be compared.
      if (bill?.currencyUnitLabel.name !== currencyUnit) return undefined;
      return { name: '待退金额', left: -bill.remainderAmount, unit: bill.currencyUnitLabel };
    },
    send: ({ receivedAt }, money) =>
      createReceivableItem({
        variables: {
          input: {
            ...money,
            receivableId,
            refundId,
            customerId,
            deduction: true,
            receivedAt: formatDate(receivedAt),
          },
        },
      }),
    success: '退款成功',
  }),
});
