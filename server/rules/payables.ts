/*
 * Rules for what the company owes: bills, the payments on them, and the answers to queries and
 * changes about both. The changes check their input and then hand the money to pay and settle,
 * which book it as items on a bill. Paid amount, remainder and status aren't kept on the bill
 * here; they are worked out from its items at reading. A bill marked repay is a claim by staff,
 * which takes its own way through approval.
 */
import type { Company } from '../engine/company.ts';
import { page } from '../engine/filters.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { openApproval, tell } from './approvals.ts';
import { bill } from './bills.ts';
import { atPrice } from './grades.ts';
import { billedAt, isOwed } from './ledger.ts';
import { endRefused, endSetOff, pay, remainderOf, settle, useDeposits } from './payments.ts';
import { leaders, permitted } from './permits.ts';
import { rounded } from './quantities.ts';
import { amountsOf, byGoods, sumsOf, variantsOf } from './receivables.ts';
import { clockTime, numberOf, partner, settled } from './shared.ts';
import { documentsOf } from './shares.ts';

/**
 * Falls back to the employee where no type is stored: a row with just employeeId "zhou" reads as
 * type Employee and id "zhou". receiverId falls back by the same rule, so change the two together.
 */
const receiverType = ({ receiverType: type, employeeId }: Row) => type ?? (employeeId ? 'Employee' : null);
const receiverId = ({ receiverId: id, employeeId }: Row) => id ?? employeeId ?? null;
/**
 * A name stored on the row wins over the partner's present name.
 */
export const receiverName = (row: Row, company: Company) =>
  row.receiverName ?? partner(company, receiverType(row), receiverId(row))?.name ?? null;

/** Whether one of the receptions behind it arrived by then. */
const arrived =
  (counts: (arrivedAt: string, day: string) => boolean) => (payable: Row, day: string, company: Company) =>
    documentsOf(payable, company).some(({ arrivedAt }) => arrivedAt && counts(arrivedAt.slice(0, 10), day));

/**
 * The shared entries are spread first, so an entry below with the same key replaces the shared
 * one.
 */
export const payables: Rules = {
  ...byGoods('Payable'),
  'keeps Payable': ['items'],
  'may createPayableItem': permitted('PayableItem', 'create'),
  'may bulkCreatePayableItems': permitted('PayableItem', 'create'),
  'new Payable': ({ repay }, company) => ({
    number: company.nextNumber('Payable', 'number', repay ? 'BX' : 'YF'),
  }),
  'voided PayableItem': endSetOff,
  /** Claims of the staff are owed only once they are approved, and stay with who made them. */
  'decided Payable': (payable, approval, company) => {
    // A refused bill that isn't a claim goes to endRefused, which voids it unless it was billed
    // for documents.
    if (!payable.repay) endRefused(payable, approval, company);
  },

  /** Claims that nobody has approved are nobody's to pay. */
  'Query.payables': (args, company) => {
    // Filters before paging, so that unapproved claims don't take up places on a page.
    const rows = company.search('Payable', 'payables', args).filter((payable) => isOwed(payable, company));
    return page(rows, args);
  },
  'Payable?billedStartDate': (payable, day, company) => (billedAt(payable, company) ?? '') >= day,
  'Payable?billedEndDate': (payable, day, company) => (billedAt(payable, company) ?? '9') <= day,
  'Payable?isBilling': (payable, wanted, company) => !!billedAt(payable, company) === wanted,
  'Payable?receptionStartDate': arrived((arrivedAt, day) => arrivedAt >= day),
  'Payable?receptionEndDate': arrived((arrivedAt, day) => arrivedAt <= day),
  'Payable?rawClothNameCont': (payable, text, company) =>
    variantsOf(payable, company).some((variant) => company.read(variant, 'rawCloth')?.name.includes(text)),
  'Payable.payedAmount': (row, company) => rounded((row.amount ?? 0) - remainderOf(row, company)),
  'Payable.remainderAmount': remainderOf,
  'Payable.status': (row, company) => settled(row.amount ?? 0, remainderOf(row, company)),
  'Payable.receiverType': receiverType,
  'Payable.receiverId': receiverId,
  'Payable.receiverName': receiverName,
  'Payable.repay': (row) => row.repay ?? !!row.employeeId,
  'Payable.payeeNumber': ({ payeeNumber, payeeType, payeeId }, company) => {
    // A typed number comes first, then the fixed text for a transfer, then the number of the
    // payee's own document.
    if (payeeNumber) return payeeNumber;
    if (payeeType === 'RawClothsTransfer') return '转厂单';
    if (payeeType !== 'Sample') return numberOf(company, payeeType, payeeId);
    // A sample has its number from the first strike-off that leads to this item, or null where
    // there is none.
    return company.records.leadingTo('StrikeOff', 'itemId', payeeId)[0]?.number ?? null;
  },
  'Payable.payee': ({ payeeType, payeeId }, company) => {
    if (payeeType === 'Production') return company.find('Production', payeeId) ?? null;
    if (payeeType !== 'Sample') return null;
    // Takes the last sample made from the strike-off item. With no sample at(-1) gives undefined,
    // which becomes null.
    return company.records.leadingTo('Sample', 'strikeOffItemId', payeeId).at(-1) ?? null;
  },
  'Query.payablesMeta': ({ ids }, company) => {
    // Ids that find no bill drop out, and missing ids give an empty list.
    const bills = (ids ?? []).flatMap((id: string) => company.find('Payable', id) ?? []);
    return {
      totalAmounts: amountsOf(bills),
      receivedAmounts: amountsOf(bills, (each) => rounded((each.amount ?? 0) - remainderOf(each, company))),
      remainderAmounts: amountsOf(bills, (each) => remainderOf(each, company)),
    };
  },

  /** Says only whether sums are wanted. */
  'PayableItem?total': () => true,
  'PayableItem.reverse': ({ amount }) => amount < 0,
  'PayableItem.receiverName': receiverName,
  'PayableItemPage.count': ({ rows }) => rows.length,
  'PayableItemPage.payedAmounts': sumsOf(({ deduction }) => !deduction),
  'PayableItemPage.deductionAmounts': sumsOf(({ deduction }) => !!deduction),

  'Mutation.createPayable': ({ debtAt, dueAt, noticerIds, ...input }, company) => {
    // Comes before the first write, so a refusal leaves no bill behind.
    if (!partner(company, input.receiverType, input.receiverId)) throw new Refusal('请选择收款方');
    const payable = company.create('Payable', {
      ...input,
      debtAt: clockTime(debtAt) ?? company.now(),
      dueAt: clockTime(dueAt),
      // The staff find what they claimed under their own name.
      ...(input.repay && { employeeId: input.receiverId }),
      ...(input.payeeType === 'Order' && { associatedOrderId: input.payeeId }),
    });
    // Has to follow the creation, because the deposits look for their bills among the stored
    // records. Without a payeeId it does nothing.
    useDeposits(company, payable.payeeId);
    if (noticerIds?.length) tell(company, noticerIds, payable, 'payable.create', '创建了报销');
    if (!input.repay) return { payable };
    const approval = openApproval(company, payable, leaders(company), input.reason);
    // Returns the updated row, since the one created above doesn't carry the approval's id yet.
    return { payable: company.update('Payable', payable.id, { creationAuditingId: approval.id }) };
  },
  'Mutation.createPayableItem': (input, company) => {
    const { payableId, receiverType: type, receiverId: id, accountId, ...item } = input;
    const owed = payableId && company.need('Payable', payableId);
    // With a bill no receiver is needed: pay copies the party from the bill.
    if (!owed && !partner(company, type, id)) throw new Refusal('请选择收款方');
    // Refuses zero and a missing amount, but lets a negative one through, which is money that the
    // receiver pays back.
    if (!item.amount) throw new Refusal('请填写付款金额');
    const party = owed ? {} : { receiverType: type, receiverId: id };
    // A deduction moves no money. Without an account pay returns before it works out an account
    // amount, so no balance changes.
    const account = item.deduction ? null : accountId;
    return { payableItems: [pay(company, 'Payable', owed, { ...item, ...party, accountId: account })] };
  },
  'Mutation.bulkCreatePayableItems': ({ payableIds, totalAmount, ...about }, company) => ({
    payableItems: settle(company, 'Payable', payableIds, totalAmount, about),
  }),

  'Mutation.batchUpdateRawClothsTransfersDetailPrice': ({ ids, detailPrice }, company) => {
    for (const id of ids) {
      const transfer = company.need('RawClothsTransfer', id);
      // Bills from the row that update returns, which already holds the new price.
      bill(company, company.update('RawClothsTransfer', id, atPrice(transfer, detailPrice)));
    }
  },
  'Mutation.batchUpdateProductionDetailPrice': ({ ids, detailPrice }, company) => {
    for (const id of ids) company.update('Production', id, { detailPrice });
  },
  'Mutation.batchUpdateSampleActualPrice': ({ ids, actualPrice }, company) => {
    for (const id of ids) {
      const { quantity, actualQuantity } = company.need('Sample', id);
      // An actual quantity that is already recorded stays, even zero. Where there is none, an
      // ordered 10 becomes the actual 10.
      const values = { actualPrice, actualQuantity: actualQuantity ?? quantity };
      bill(company, company.update('Sample', id, values));
    }
  },
};
