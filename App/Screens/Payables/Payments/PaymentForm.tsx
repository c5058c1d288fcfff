/*
 * Defines the form that records a payment, and adapts it to what it was opened with. The mode
 * function picks one of three cases from the route parameters: several payables, a single one, or
 * none, where just the receiver's balance is affected. Each case sets which fields are left out,
 * which notice shows, what was seen as still open when the form loaded, how to ask the server for
 * the present state, and how the values are sent.
 */
import {
  amountField,
  dayField,
  moneyAccount,
  noteField,
  paymentKind,
  paymentSign,
  voucherField,
} from '@/Forms/money/moneyFields';
import { moneyForm, openIn, openOn } from '@/Forms/money/moneyForm';
import { receiverFields, receiverNames, receiverOf } from '@/Forms/money/receiverFields';
import { twinOf } from '@/Forms/money/twinOf';
import { whenOpened } from '@/Forms/queryOptions';
import { unitOption } from '@/Forms/recordOptions';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { getMoneyFromAmounts } from '@/Utilities/money';
import { fetchPayableItems } from '../../Receivables/queries';
import {
  bulkCreatePayableItems,
  createPayableItem,
  fetchPayable,
  fetchPayablesMetaForSelected,
} from '../queries';

const alone =
  '注：此处创建的付款记录只影响供应商或工厂的总应付额度并只出现在总付款记录中，不会关联任何应付记录。';

/** Books what the company paid or set off: on one payable, on several at once, or on a receiver alone. */
export const PaymentForm = moneyForm<'CreatePayableItem'>()({
  data: [
    createPayableItem,
    bulkCreatePayableItems,
    fetchPayable,
    fetchPayablesMetaForSelected,
    whenOpened(fetchPayableItems),
  ],
  inHeader: true,
  cards: [
    [
      paymentKind,
      ...receiverFields,
      paymentSign,
      amountField('付款金额'),
      moneyAccount,
      noteField,
      voucherField,
    ],
    [dayField('payedAt', '付款日期', '请填写付款日期')],
  ],
  mode: ({ payable, payables, booked }, data) => {
    const shared = { title: '创建付款记录', success: '更新成功', booked };
    // Several payables come first: when they are given, a single payable among the parameters is
    // ignored.
    if (payables) {
      const totals = data.payablesMeta.payablesMeta;
      // The totals hold one entry for each currency. The first one sets the currency of the form,
      // and any further entry shows that the selection is mixed.
      const [first, ...others] = totals?.totalAmounts ?? [];
      return {
        ...shared,
        without: ['deduction', ...receiverNames],
        currency: first ? unitOption(first.currencyUnitLabel) : null,
        waitsFor: data.payablesMeta,
        seen: totals && openIn(totals.remainderAmounts).left,
        // Asks the server again and doesn't reuse the loaded totals, which seen was made from:
        // somebody else may have paid in the meantime.
        takes: async () => openIn((await data.payablesMeta.refetch()).payablesMeta?.remainderAmounts),
        notice: totals
          ? `您当前选中 ${payables.length} 条记录，应付总计 ${getMoneyFromAmounts(totals.totalAmounts)}，当前付款总计 ${getMoneyFromAmounts(totals.receivedAmounts)}，剩余应付 ${getMoneyFromAmounts(totals.remainderAmounts)}。`
          : undefined,
        // One total is sent for all the payables together, so it can have just one currency. A
        // selection in two currencies is refused here.
        check: () => (others.length ? '请选择同一个货币单位的应付记录进行付款' : undefined),
        send: ({ payedAt }, { amount, ...money }) =>
          data.bulkCreatePayableItems({
            variables: {
              input: {
                ...money,
                payableIds: [...payables],
                totalAmount: amount,
                payedAt: formatDate(payedAt),
              },
            },
          }),
      };
    }
    const { payable: bill } = data.payable;
    return {
      ...shared,
      ...(payable
        ? {
            without: receiverNames,
            currency: bill ? unitOption(bill.currencyUnitLabel) : null,
            waitsFor: data.payable,
            notice: bill ? `剩余金额 ${figure(bill, 'remainderAmount')}` : undefined,
            seen: payable.remainderAmount ?? bill?.remainderAmount,
            // Asks afresh for the same reason as with several payables, while seen prefers the
            // remainder that the opening screen showed.
            takes: async () => openOn((await data.payable.ask()).payable),
          }
        : {
            notice: alone,
            // Without a payable there is no remainder to compare. What can be noticed instead is a
            // similar payment to the same receiver: its payments are fetched, cut down to the
            // chosen day, and handed to twinOf together with the new one.
            takes: async (values, money) => {
              const day = formatDate(values.payedAt);
              const { payableItems } = await data.payableItems.ask({ ...receiverOf(values), total: false });
              // Both sides are formatted before they are compared, so payments match by day even
              // where their times differ.
              const made = payableItems.nodes.filter((item) => formatDate(item.payedAt) === day);
              return { left: null, unit: null, news: twinOf(made, money) };
            },
          }),
      // The account is taken out of the rest, so that spreading money below can't send it along
      // with a deduction.
      send: (values, { accountId, ...money }) => {
        const deduction = !!values.deduction?.value;
        // With a payable the receiver fields were left out of the form, so the receiver has to
        // come from the payable itself.
        const receiver = payable
          ? { receiverType: payable.receiverType!, receiverId: payable.receiverId! }
          : receiverOf(values);
        // A deduction moves no money and is sent without an account. The payableId stays undefined
        // when the payment is for a receiver alone.
        return data.createPayableItem({
          variables: {
            input: {
              ...money,
              ...receiver,
              payableId: payable?.id,
              deduction,
              accountId: deduction ? undefined : accountId,
              payedAt: formatDate(values.payedAt),
            },
          },
        });
      },
    };
  },
});
