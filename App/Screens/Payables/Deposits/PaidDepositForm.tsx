/*
 * Serves two ends with one form: paying a new deposit to somebody, or, with isUse, tying an
 * existing one to a document. The receiver and the document each come from the route's params if
 * given there, and else from the form. `receiver` and `document` settle that in one place, so the
 * steps that use them agree. For a purchase, `takes` works out what is still unpaid; `send` then
 * calls useDeposit or createDeposit.
 */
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
import type { MoneyValues } from '@/Forms/money/moneyValues';
import { receiverFields, receiverNames, receiverOf } from '@/Forms/money/receiverFields';
import { twinOf } from '@/Forms/money/twinOf';
import { whenOpened } from '@/Forms/queryOptions';
import { formatTime } from '@/Utilities/dates';
import { createDeposit, fetchDeposits, fetchPurchaseWorth, useDeposit } from '../depositQueries';
import { openPurchase } from '../openDeposit';
import { boughtDocuments, documentOf, holdTypeField } from './depositFields';

/**
 * Taken by position, so the names are right only as long as boughtDocuments returns its fields in
 * this order.
 */
const [purchase, production, reception] = boughtDocuments('numberCont');

/** Pays somebody before anything is owed, or puts to use what was paid. */
export const PaidDepositForm = moneyForm<'CreatePayableDeposit'>()({
  data: [createDeposit, useDeposit, fetchPurchaseWorth, whenOpened(fetchDeposits)],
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
  mode: ({ receiverType, receiverId, depositableType, depositableId, isUse, id, account }, data) => {
    // Without a receiver in the params its fields are shown and read; with one they are left out
    // below.
    const receiver = (values: MoneyValues) =>
      receiverId ? { receiverType: receiverType as PayableReceiverType, receiverId } : receiverOf(values);
    const document = (values: MoneyValues) =>
      depositableId
        ? { depositableType: depositableType as DepositableType, depositableId }
        : documentOf(values);
    return {
      title: '创建定金',
      formParams: receiverId ? { receiverType, receiverId } : undefined,
      without: [
        ...(receiverId ? receiverNames : []),
        ...(depositableId ? (['holdType', 'RawClothsReception', 'Production', 'Reception'] as const) : []),
        ...(isUse ? (['currencyUnit', 'exchangeRate'] as const) : []),
      ],
      start: { account: account && { value: account.id, label: account.name } },
      // A new deposit may stay without a document, but an existing one can't be put to use without
      // it.
      check: (values) => (isUse && !document(values).depositableId ? '请填写关联单号' : undefined),
      // Only a new deposit for a purchase has something to compare with; the other cases end with
      // undefined before anything is asked. The purchase and up to 100 deposits paid to the same
      // receiver are fetched together, as neither request needs the other's answer.
      takes: async (values, money) => {
        const { depositableType: kind, depositableId: id } = document(values);
        if (isUse || !id || kind !== 'RawClothsReception') return undefined;
        const [{ rawClothsReception: purchase }, { deposits }] = await Promise.all([
          data.purchaseWorth.ask({ id }),
          data.deposits.ask({ received: false, ...receiver(values), perPage: 100 }),
        ]);
        // What is paid in another currency can't be compared.
        if (purchase?.currencyUnitLabel.name !== money.currencyUnit) return undefined;
        const { currencyUnitLabel: unit } = purchase;
        const open = openPurchase(purchase, deposits.nodes);
        // Keeps the deposits of this purchase and puts depositAmount in the place of `amount` for
        // twinOf. One with a depositAmount of 500 and an amount of 200 goes in as 500, and one
        // without a depositAmount as 0.
        const made = deposits.nodes
          .filter(({ depositableId }) => depositableId === id)
          .map((deposit) => ({ ...deposit, amount: deposit.depositAmount ?? 0 }));
        return { name: '采购单未付金额', ...open, unit, news: twinOf(made, money, open.left) };
      },
      // accountId is taken out of `money` because both mutations need it through `about`. Putting
      // a deposit to use sends none of the rest of `money`. A new deposit without a chosen time
      // gets the current one.
      send: (values, { accountId, ...money }) => {
        const about = { ...receiver(values), ...document(values), accountId: accountId! };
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
    };
  },
});
