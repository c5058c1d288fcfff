/*
 * Draws the cards for receipts, deductions, payments, transactions, transfers and corrections of
 * an account. Each function takes one record and lays out its rows in a RecordCard, sharing small
 * helpers for times, coloured text and money. A money row gives way to a falsy value when the
 * amount is 0 or missing, so that row list holds a gap and not a pair.
 */
import type { ReactElement } from 'react';
import { ColouredValue, RecordCard } from '@/Components/Display/RecordCard';
import type {
  AccountQuery,
  AccountTransactionsQuery,
  PayableItemFragment,
  ReceivableItemFragment,
} from '@/Data/generated/graphql';
import { accountText } from '@/Forms/money/AccountPickerField';
import { CustomerLink } from '@/Screens/Customers/CustomerLink';
import { formatDate, type Time } from '@/Utilities/dates';
import { figure, type Told } from '@/Utilities/figure';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { getAmountTextColor } from '@/Utilities/money';

// What moves the money of an account, one card for each kind.

type Account = NonNullable<AccountQuery['account']>;

const timeOf = (time: Time) => formatDate(time, 'YYYY年MM月DD日 HH:mm');

/**
 * Without a colour given, the choice is left to ColouredValue.
 */
const coloured = (text: string | null | undefined, color?: string) => (
  <ColouredValue color={color}>{text}</ColouredValue>
);

/** A row with money, unless there is none. */
const money = (label: string, item: Told<'amount'>, color?: string) =>
  !!item.amount && ([label, coloured(figure(item, 'amount'), color)] as const);

/**
 * The customer may be missing, so each property is read with care. The declared return type keeps
 * this a pair of label and element, where an inferred type would be a loose array.
 */
const customerRow = ({ customer }: ReceivableItemFragment): readonly [string, ReactElement] => [
  '客户：',
  <CustomerLink key="customer" id={customer?.id} name={customer?.name} connectors={customer?.connectors}>
    {coloured(customer?.name)}
  </CustomerLink>,
];

/** What a customer paid, or what was deducted. */
const receivedCard = (kind: '收款' | '抵扣', reasonOf: (item: ReceivableItemFragment) => string | null) =>
  function drawReceived(item: ReceivableItemFragment) {
    // The kind is put in front of the labels, so '收款' gives '收款时间：', '收款金额：' and '收款事由：'.
    return (
      <RecordCard
        record={item}
        rows={[
          customerRow(item),
          [`${kind}时间：`, timeOf(item.createdAt)],
          money(`${kind}金额：`, item, getAmountTextColor(item.reverse)),
          ['操作人：', coloured(item.creator?.name)],
          [`${kind}事由：`, reasonOf(item)],
        ]}
      />
    );
  };

/**
 * Receipts and deductions keep their reason in different properties, note here and reason in the
 * next, which is why the reader is passed in.
 */
export const drawReceipt = receivedCard('收款', ({ note }) => note);
export const drawDeduction = receivedCard('抵扣', ({ reason }) => reason);

/**
 * The colour of the amount follows from the reverse flag, as it does on the received cards.
 */
export const drawPayment = (item: PayableItemFragment) => (
  <RecordCard
    record={item}
    rows={[
      ['付款账户：', item.account?.name],
      ['付款时间：', timeOf(item.payedAt)],
      money('付款金额：', item, getAmountTextColor(item.reverse)),
      ['创建人：', coloured(item.creator?.name)],
      ['事由：', item.reason],
    ]}
  />
);

/**
 * The amount is given no colour of its own here, unlike on receipts and payments.
 */
export const drawTransaction = (item: AccountTransactionsQuery['transactions']['nodes'][number]) => (
  <RecordCard
    record={item}
    rows={[
      ['时间：', timeOf(item.createdAt)],
      ['类别：', coloured(typeToLabel(item.transactionableTypeLabel))],
      ['项目：', coloured(typeToLabel(item.detailedTypeLabel))],
      money('金额：', item),
      ['事由：', item.reason],
      ['备注：', item.note],
    ]}
  />
);

/**
 * A transfer has two amounts, one for each account. Each is shown in the currency of its own
 * account: the amount with the source, the exchanged amount with the target.
 */
export const drawTransfer = (transfer: Account['accountTransfers'][number]) => {
  // Further down, each account is spread to lend its currency to the figure. The amount has to
  // come after the spread, or a balance held by the account would take its place.
  const { fromAccount, toAccount } = transfer;
  return (
    <RecordCard
      record={transfer}
      images={transfer.images}
      rows={[
        ['转账时间：', formatDate(transfer.transferedAt, 'YYYY年MM月DD日')],
        ['转账类型：', coloured(transfer.transferIn ? '转入' : '转出')],
        ['转入账户：', coloured(accountText(toAccount))],
        ['转出账户：', coloured(accountText(fromAccount))],
        ['金额：', coloured(figure({ ...fromAccount, amount: transfer.amount }, 'amount'))],
        ['汇率：', transfer.exchangeRate],
        ['换算金额：', coloured(figure({ ...toAccount, amount: transfer.exchangeAmount }, 'amount'))],
        ['原因：', transfer.reason],
      ]}
    />
  );
};

/** A correction has no currency of its own. */
export const correctionCard = (currencyUnitLabel: Label | null = null) =>
  function drawCorrection(change: Account['accountChanges'][number]) {
    // The currency is handed in by whoever makes the card, since the account knows it and the
    // correction does not. It is added to a copy, and the record itself stays as it was.
    return (
      <RecordCard
        record={change}
        rows={[
          ['时间：', timeOf(change.createdAt)],
          ['校正人：', coloured(change.creator?.name)],
          money('金额：', { ...change, currencyUnitLabel }),
          ['原因：', change.note],
        ]}
      />
    );
  };
