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
import { formatDate } from '@/Utilities/dates';
import { createReceivableItem } from '../queries';

/** Books money that a customer gets back for goods that he has returned. */
export const RefundRecordForm = moneyForm<'CreateReceivableItemFromRefund'>()({
  data: [createReceivableItem],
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
  mode: ({ receivableId, refundId, customerId }, { createReceivableItem }) => ({
    title: '创建退款记录',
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
