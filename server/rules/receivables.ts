import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { money, rounded, sum } from './quantities.ts';
import { numberOf, settled } from './shared.ts';

const received = (row: Row, company: Company, deduction: boolean) =>
  sum(
    company
      .list(row, 'items')
      .filter((item) => !!item.deduction === deduction)
      .map(({ amount }) => amount),
  );
const remainder = (row: Row, company: Company) =>
  rounded((row.amount ?? 0) - received(row, company, false) - received(row, company, true));

const amounts = (rows: readonly Row[]) =>
  money(rows.map(({ amount, currencyUnit }) => ({ value: amount, currencyUnit: currencyUnit ?? 'rmb' })));

export const receivables: Rules = {
  'keeps Receivable': ['items'],

  /** A receipt belongs to the customer of its bill. */
  'new ReceivableItem': ({ receivableId }, company) => {
    const bill = company.find('Receivable', receivableId);
    return {
      customerId: bill?.customerId,
      currencyUnit: bill?.currencyUnit,
      type: 'normal',
      receivedAt: company.now(),
    };
  },
  'Receivable.receivedAmount': (row, company) => received(row, company, false),
  'Receivable.deductionAmount': (row, company) => received(row, company, true),
  'Receivable.remainderAmount': remainder,
  'Receivable.status': (row, company) => settled(row.amount ?? 0, remainder(row, company)),
  'Receivable.hasRefundDeduction': (row, company) =>
    company.list(row, 'items').some(({ deduction, type }) => deduction && type === 'refund'),
  'Receivable.receiveableNumber': ({ receiveableType, receiveableId }, company) =>
    numberOf(company, receiveableType, receiveableId),
  'ReceivableItem.receivableItemType': (item, company) => ({
    name: company.shape.textOf('ReceivableItemType', item.type ?? 'normal'),
  }),
  'ReceivableItemPage.count': ({ rows }) => rows.length,
  'ReceivableItemPage.receivedAmounts': ({ rows }) =>
    amounts(rows.filter(({ deduction }: Row) => !deduction)),
  'ReceivableItemPage.deductionAmounts': ({ rows }) =>
    amounts(rows.filter(({ deduction }: Row) => deduction)),

  /** In and out, the oldest first. */
  'Account.accountTransfers': ({ id }, company) =>
    company
      .all('AccountTransfer')
      .filter(({ fromAccountId, toAccountId }) => fromAccountId === id || toAccountId === id)
      .map((transfer) => ({ ...transfer, transferIn: transfer.toAccountId === id })),
};
