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
import { amountText } from '@/Utilities/amounts';
import { formatDate } from '@/Utilities/dates';
import { floatNumberToFixed } from '@/Utilities/numbers';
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
      const { receivable: bill } = credit ? await receivable.ask({ id: credit.id }) : {};
      const unit = bill?.currencyUnitLabel ?? agreed?.currencyUnitLabel;
      if (!unit || !(bill || agreed?.amount)) return undefined;
      // There is no credit before the goods are in store: only the payments themselves tell what was paid back.
      const made = bill ? [] : ((await paidBack.peek({ customerId }))?.receivableItems.nodes ?? []);
      const left = made
        .filter((item) => item.refund?.id === refundId && item.currencyUnitLabel.name === unit.name)
        .reduce((rest, item) => rest + item.amount, bill ? -bill.remainderAmount : agreed!.amount);
      const open = { name: '待退金额', left, unit };
      if (unit.name === currencyUnit) return open;
      // How much this is in the other currency isn't known, but whether anything is left, or a colleague has paid.
      const nothing = { seen: undefined, news: `${open.name}只有 ${amountText({ value: left, unit })}` };
      return {
        ...open,
        by: Math.sign(amount) / 1000,
        documents: bill?.items.length,
        ...(floatNumberToFixed(left) <= 0 && amount > 0 && nothing),
      };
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
