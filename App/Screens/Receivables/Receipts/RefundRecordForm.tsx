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
import { createReceivableItem, fetchPaidBack, fetchReceivable } from '../queries';

/** Books money that a customer gets back for goods that he has returned. */
export const RefundRecordForm = moneyForm<'CreateReceivableItemFromRefund'>()({
  data: [createReceivableItem, whenOpened(fetchReceivable), fetchPaidBack],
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
  mode: (
    { receivableId, refundId, customerId, credit, agreed },
    { createReceivableItem, receivable, paidBack },
  ) => ({
    title: '创建退款记录',
    seen: credit && -credit.remainderAmount,
    takes: async (_, { currencyUnit, amount }) => {
      const name = '待退金额';
      const { receivable: bill } = credit ? await receivable.ask({ id: credit.id }) : {};
      if (bill) {
        const open = { name, left: -bill.remainderAmount, unit: bill.currencyUnitLabel };
        if (bill.currencyUnitLabel.name === currencyUnit) return open;
        // How much this is in the currency of the credit isn't known, but whether a colleague has paid is.
        return { ...open, by: Math.sign(amount) / 1000, documents: bill.items.length };
      }
      if (!agreed?.amount || agreed.currencyUnitLabel.name !== currencyUnit) return undefined;
      // There is no credit before the goods are in store: only the payments themselves tell what was paid back.
      const made = (await paidBack.peek({ customerId }))?.receivableItems.nodes ?? [];
      const left = made
        .filter((item) => item.refund?.id === refundId && item.currencyUnitLabel.name === currencyUnit)
        .reduce((rest, item) => rest + item.amount, agreed.amount);
      return { name, left, unit: agreed.currencyUnitLabel };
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
