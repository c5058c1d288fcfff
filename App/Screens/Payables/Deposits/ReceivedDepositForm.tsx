/*
 * Builds the form for a customer's money in two versions, which differ in their order field;
 * isPurchase in the route's params picks one. Within each, `mode` decides by isUse whether an
 * existing deposit is put to use or a new one is created. For a new one, `takes` looks up what is
 * still unpaid on the order. Fields that the params already settle are left out.
 */
import {
  amountField,
  askedCurrency,
  customerField,
  dayField,
  type MoneyField,
  moneyAccount,
  moneyField,
  noteField,
  voucherField,
} from '@/Forms/money/moneyFields';
import { moneyForm } from '@/Forms/money/moneyForm';
import { twinOf } from '@/Forms/money/twinOf';
import { whenOpened } from '@/Forms/queryOptions';
import { unitOption } from '@/Forms/recordOptions';
import { fetchOrderFinance } from '@/Screens/Orders/recordQueries';
import type { Screen } from '@/Store/nav';
import { paramsOf } from '@/Store/navigation';
import { formatTime } from '@/Utilities/dates';
import { createDeposit, useDeposit } from '../depositQueries';
import { depositsOf, openDeposit } from '../openDeposit';
import { documentOf, holdTypeField, orderToPayField, shipmentField } from './depositFields';

/**
 * The order field has to be known when the form is built, but isPurchase is read from the params
 * only later, so each kind of payment needs a form of its own.
 */
const receivedDeposit = (orderToPay: MoneyField) =>
  moneyForm<'CreateDeposit'>()({
    data: [createDeposit, useDeposit, whenOpened(fetchOrderFinance)],
    action: '提交',
    cards: [
      [
        holdTypeField('Order', 'Shipment'),
        orderToPay,
        shipmentField,
        customerField,
        ...askedCurrency,
        // What is due for one order isn't for another, nor is it in another currency; what is typed stays.
        moneyField({ ...amountField('金额'), goesWith: ['orderId', 'holdType', 'currencyUnit'] }),
        moneyAccount,
        noteField,
        moneyField({ ...voucherField, label: '附件' }),
        dayField('settledAt', '回款时间'),
      ],
    ],
    mode: ({ isPurchase, order, isUse, id, depositableId, account }, data) => {
      // Both ways of using the form start from this. With an order, its currency and the sum due
      // are filled in: an openDeposit of 0 with an expected deposit of 300 gives "0", since ??
      // lets a zero stand, while a missing openDeposit gives "300". Without an order neither is
      // filled in.
      const shared = {
        title: isPurchase ? '创建提货款' : '创建定金',
        start: {
          account: account && { value: account.id, label: account.name },
          ...(order && {
            currencyUnit: unitOption(order.currencyUnitLabel),
            // Of a part that was paid before only the rest is due.
            debt: String(order.openDeposit ?? order.expectedDepositAmount ?? 0),
          }),
        },
        success: '提交成功',
      };
      // Putting a deposit to use asks for the account and, unless the params name one, the
      // document. There is no `takes` here, so no unpaid sum is looked up.
      if (isUse) {
        return {
          ...shared,
          without: [
            ...(depositableId ? (['holdType', 'orderId', 'shipmentId'] as const) : []),
            'customer',
            'currencyUnit',
            'exchangeRate',
            'debt',
            'note',
            'images',
            'settledAt',
          ],
          check: (values) =>
            !depositableId && !documentOf(values).depositableId ? '请填写关联单号' : undefined,
          // With a depositableId in the params, `false` is spread, which adds nothing, so no
          // document is sent.
          send: (values, { accountId }) =>
            data.useDeposit({
              variables: { input: { id: id!, accountId, ...(!depositableId && documentOf(values)) } },
            }),
        };
      }
      return {
        ...shared,
        seen: order?.openDeposit,
        // The order in the params goes before the one chosen in the form. With neither, no request
        // is made and the result is undefined. The order is asked for here rather than taken from
        // the params, which hold it as it was when the screen was opened.
        takes: async ({ orderId }, money) => {
          const id = order?.id ?? orderId?.value;
          const { order: now } = id ? await data.orderFinance.ask({ id }) : {};
          if (!now) return undefined;
          // What is paid in another currency can't be compared.
          const isAlike = now.currencyUnitLabel.name === money.currencyUnit;
          const left = isAlike ? openDeposit(now, isPurchase) : undefined;
          // Earlier payments are counted whatever the currency. If it differs, only `left` is
          // undefined.
          const made = depositsOf(now, isPurchase);
          return {
            name: isPurchase ? '未付提货款' : '未付定金',
            left,
            unit: now.currencyUnitLabel,
            documents: made.length,
            news: twinOf(made, money, left),
          };
        },
        without: order
          ? ['holdType', 'orderId', 'shipmentId', 'customer']
          : isPurchase
            ? ['holdType', 'shipmentId']
            : [],
        fixed: isPurchase ? ['customer'] : [],
        // An order in the params decides both the document and the customer; else both come from
        // the form, and the customer can be undefined. depositType follows isPurchase alone. A
        // missing time becomes the current one.
        send: (values, { accountId, ...money }) =>
          data.createDeposit({
            variables: {
              input: {
                ...money,
                ...(order ? { depositableType: 'Order', depositableId: order.id } : documentOf(values)),
                customerId: order ? order.customer?.id : values.customer?.value,
                accountId: accountId!,
                depositType: isPurchase ? 'purchase' : 'normal',
                settledAt: formatTime(values.settledAt ?? new Date()),
              },
            },
          }),
      };
    },
  });

/**
 * Both forms are built once, outside of any component. Built during a render, each would be a new
 * component type every time, and React would mount it afresh and lose what was typed.
 */
const Deposit = receivedDeposit(orderToPayField);
/** Its customer follows from the order. */
const GoodsPayment = receivedDeposit(moneyField({ ...orderToPayField, required: '请填写关联订单' }));

/** Takes money from a customer before anything is owed, or puts to use what was taken. */
export const ReceivedDepositForm = (screen: Screen) =>
  paramsOf<'CreateDeposit'>(screen.route).isPurchase ? <GoodsPayment {...screen} /> : <Deposit {...screen} />;
