/*
 * Defines the form for receipts and chooses, from the route parameters, how it behaves. A
 * non-empty receivableIds books one sum on several bills in bulk; otherwise a receivableId books
 * on that bill, and without either the receipt stands on the customer alone. The mode function
 * supplies moneyForm with the fields to leave out, the currency, the amount seen at opening, a
 * fresh look at what is open, and the mutation to send.
 */
import {
  amountField,
  customerField,
  dayField,
  deductedToo,
  moneyAccount,
  noteField,
  paymentSign,
  receiptKind,
  voucherField,
} from '@/Forms/money/moneyFields';
import { moneyForm, openIn, openOn, signed } from '@/Forms/money/moneyForm';
import type { MoneyValues } from '@/Forms/money/moneyValues';
import { twinOf } from '@/Forms/money/twinOf';
import { whenOpened } from '@/Forms/queryOptions';
import { unitOption } from '@/Forms/recordOptions';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { getMoneyFromAmounts } from '@/Utilities/money';
import {
  bulkCreateReceivableItems,
  createReceivableItem,
  fetchReceivable,
  fetchReceivableItems,
  fetchReceivablesMeta,
} from '../queries';

/**
 * Shown when neither a bill nor a list of bills was passed.
 */
const alone = '注：此处创建的回款记录只影响客户的总欠款额度并只出现在总回款记录中，不会关联任何应收记录。';

/** What is deducted by "减少" lowers the debt. */
const deducted = ({ deductionAmount, deductionAmountType }: MoneyValues) =>
  signed(deductionAmount, !deductionAmountType?.value);

/** Books what came in or is deducted: on one receivable, on several at once, or on a customer alone. */
export const ReceiptForm = moneyForm<'CreateReceivableItem'>()({
  data: [
    createReceivableItem,
    bulkCreateReceivableItems,
    fetchReceivable,
    fetchReceivablesMeta,
    whenOpened(fetchReceivableItems),
  ],
  cards: [
    [
      receiptKind,
      customerField,
      paymentSign,
      amountField('回款金额'),
      ...deductedToo,
      moneyAccount,
      noteField,
      voucherField,
    ],
    [dayField('receivedAt', '回款日期', '请填写回款日期'), dayField('balanceAt', '结算日期')],
  ],
  mode: ({ receivableId, receivableIds = [], customerId, customerName, remainderAmount, booked }, data) => {
    const { receivable, receivablesMeta: meta } = data;
    const shared = { title: '创建回款记录', success: '更新成功', booked };
    // Tested first, so a list of ids wins over a single receivableId. The default [] makes a
    // missing list count as empty.
    if (receivableIds.length) {
      const totals = meta.receivablesMeta;
      // There is one total per currency, so anything in others means the bills are mixed. Bills of
      // 10 rmb and 30 usd give two totals: the first sets the currency, the second makes check
      // refuse. Without totals, first is undefined and the currency is null.
      const [first, ...others] = totals?.totalAmounts ?? [];
      return {
        ...shared,
        without: ['deduction', 'customer', 'deductionAmountType', 'deductionAmount'],
        currency: first ? unitOption(first.currencyUnitLabel) : null,
        waitsFor: meta,
        seen: totals && openIn(totals.remainderAmounts).left,
        // Refetches instead of using the loaded totals, because colleagues may have booked on
        // these bills since the form was opened; seen holds the older figure.
        takes: async () => openIn((await meta.refetch()).receivablesMeta?.remainderAmounts),
        notice: totals
          ? `您当前选中 ${receivableIds.length} 条记录，应收总计 ${getMoneyFromAmounts(totals.totalAmounts)}，当前回款总计 ${getMoneyFromAmounts(totals.receivedAmounts)}，剩余欠款 ${getMoneyFromAmounts(totals.remainderAmounts)}。`
          : undefined,
        // ReceivableList checks this as well, but the form can also be opened directly with ids.
        check: () => (others.length ? '请选择同一个货币单位的应收记录进行回款' : undefined),
        // The input calls the sum totalAmount, so amount is taken out of money before the rest is
        // spread. An empty balance date is sent as null.
        send: ({ receivedAt, balanceAt }, { amount, ...money }) =>
          data.bulkCreateReceivableItems({
            variables: {
              input: {
                ...money,
                receivableIds: [...receivableIds],
                customerId,
                totalAmount: amount,
                receivedAt: formatDate(receivedAt),
                balanceAt: formatDate(balanceAt) || null,
              },
            },
          }),
      };
    }
    const { receivable: bill } = receivable;
    return {
      ...shared,
      ...(receivableId
        ? {
            without: ['customer'] as const,
            currency: bill ? unitOption(bill.currencyUnitLabel) : null,
            waitsFor: receivable,
            notice: bill ? `剩余金额 ${figure(bill, 'remainderAmount')}` : undefined,
            seen: remainderAmount ?? bill?.remainderAmount,
            // What a receipt takes off the bill is the money plus the signed deduction. With 100
            // open, 60 paid and 5 deducted, by is 65 and 35 remain. If openOn finds nothing, its
            // empty result is passed on as it is.
            takes: async (values, { amount }) => {
              const open = openOn((await receivable.ask()).receivable);
              return open && { ...open, by: amount + deducted(values) };
            },
          }
        : {
            notice: alone,
            // With no bill there is no remainder to compare, so left is null. Instead the
            // customer's receipts of the same day are fetched and twinOf looks among them for one
            // like this, to catch a double entry.
            takes: async ({ customer, receivedAt }, money) => {
              const day = formatDate(receivedAt);
              const { receivableItems } = await data.receivableItems.ask({ customerId: customer?.value });
              const made = receivableItems.nodes.filter((item) => formatDate(item.receivedAt) === day);
              return { left: null, unit: null, news: twinOf(made, money) };
            },
            start: customerId ? { customer: { value: customerId, label: customerName ?? '' } } : {},
          }),
      // Serves both the single bill and the customer alone. With a bill the customer field is
      // hidden, so customerId comes from the route and may be undefined, as when ReceivableCard
      // opens the form.
      send: (values, { accountId, ...money }) => {
        // A pure deduction moves no money, so its account is left out even if one was picked
        // before. The deduction amount goes through the same helper as in takes, which keeps the
        // checked and the sent figure equal.
        const deduction = !!values.deduction?.value;
        return data.createReceivableItem({
          variables: {
            input: {
              ...money,
              receivableId,
              customerId: receivableId ? customerId : values.customer?.value,
              deduction,
              accountId: deduction ? undefined : accountId,
              deductionAmount: deducted(values),
              receivedAt: formatDate(values.receivedAt),
              balanceAt: formatDate(values.balanceAt) || null,
            },
          },
        });
      },
    };
  },
});
