import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { money, rounded, sum } from './quantities.ts';
import { numberOf, partner, settled } from './shared.ts';

const payed = (row: Row, company: Company) => sum(company.list(row, 'items').map(({ amount }) => amount));
const remainder = (row: Row, company: Company) => rounded((row.amount ?? 0) - payed(row, company));

const receiverType = ({ receiverType: type, employeeId }: Row) => type ?? (employeeId ? 'Employee' : null);
const receiverId = ({ receiverId: id, employeeId }: Row) => id ?? employeeId ?? null;
const receiverName = (row: Row, company: Company) =>
  row.receiverName ?? partner(company, receiverType(row), receiverId(row))?.name ?? null;

const amounts = (rows: readonly Row[], value: (row: Row) => number = ({ amount }) => amount) =>
  money(rows.map((row) => ({ value: value(row), currencyUnit: row.currencyUnit ?? 'rmb' })));

const assigned = ({ children }: Row) => sum(children?.map(({ amount }: Row) => amount) ?? []);
const unassigned = (deposit: Row) =>
  rounded((deposit.depositAmount ?? deposit.amount ?? 0) - assigned(deposit));

type Grade = Record<string, any>;

/** Figures of one grade: one for all of its rolls, or one for each. */
const isDetailed = ({ mode }: Grade) => mode === 'detail';
const gradeQuantity = (grade: Grade): number =>
  isDetailed(grade) ? sum(grade.detailQuantities ?? []) : (grade.generalQuantity ?? 0);
const gradePrice = (grade: Grade): number | null =>
  (isDetailed(grade) ? grade.detailPrice : grade.generalPrice) ?? null;

/**
 * What the processing of a received line or of a transfer costs: its grades once they are agreed, else all that came. A
 * transfer that corrects an earlier one counts negative.
 */
export function processingOf({ financialQuantities, reason, __typename, ...goods }: Row) {
  const quantity = goods.receivedQuantity ?? goods.quantity ?? 0;
  const amount = financialQuantities?.length
    ? sum(financialQuantities.map((grade: Grade) => gradeQuantity(grade) * (gradePrice(grade) ?? 0)))
    : rounded(quantity * (goods.detailPrice ?? 0));
  return __typename === 'RawClothsTransfer' && reason === 'error' ? -amount : amount;
}

export const payables: Rules = {
  'keeps Payable': ['items'],

  'Payable.payedAmount': payed,
  'Payable.remainderAmount': remainder,
  'Payable.status': (row, company) => settled(row.amount ?? 0, remainder(row, company)),
  'Payable.receiverType': receiverType,
  'Payable.receiverId': receiverId,
  'Payable.receiverName': receiverName,
  'Payable.repay': (row) => row.repay ?? !!row.employeeId,
  'Payable.payeeNumber': ({ payeeNumber, payeeType, payeeId }, company) => {
    if (payeeNumber || payeeType !== 'Sample') return payeeNumber ?? numberOf(company, payeeType, payeeId);
    return company.records.leadingTo('StrikeOff', 'itemId', payeeId)[0]?.number ?? null;
  },
  'Payable.payee': ({ payeeType, payeeId }, company) => {
    if (payeeType === 'Production') return company.find('Production', payeeId) ?? null;
    if (payeeType !== 'Sample') return null;
    return company.records.leadingTo('Sample', 'strikeOffItemId', payeeId).at(-1) ?? null;
  },
  'PayableItem.receiverName': receiverName,
  'PayableItemPage.count': ({ rows }) => rows.length,
  'PayableItemPage.payedAmounts': ({ rows }) => amounts(rows.filter(({ deduction }: Row) => !deduction)),
  'PayableItemPage.deductionAmounts': ({ rows }) => amounts(rows.filter(({ deduction }: Row) => deduction)),

  'Deposit.amount': unassigned,
  'Deposit.depositAmount': ({ depositAmount, amount }) => depositAmount ?? amount ?? 0,
  'Deposit.receiverName': receiverName,
  'DepositAssignment.depositableNumber': ({ depositableType, depositableId }, company) =>
    numberOf(company, depositableType, depositableId),
  'DepositPage.totalCount': ({ rows }) => rows.length,
  'DepositPage.totalAmounts': ({ rows }) => amounts(rows, (row) => row.depositAmount ?? row.amount ?? 0),
  'DepositPage.usedAmounts': ({ rows }) => amounts(rows, assigned),
  'DepositPage.unusedAmounts': ({ rows }) => amounts(rows, unassigned),

  'FinancialQuantity.quantity': gradeQuantity,
  'FinancialQuantity.batchCount': (grade) =>
    isDetailed(grade) ? (grade.detailQuantities ?? []).length : (grade.generalBatchCount ?? 0),
  'FinancialQuantity.price': gradePrice,
};
