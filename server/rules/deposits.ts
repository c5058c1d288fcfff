/*
 * Records advance payments and ties them to the documents they are meant for. A deposit is bound
 * either as a whole, through its own depositableId, or in parts, through its children, and the
 * sums of what is assigned and what is left read both forms. A binding first passes targetOf,
 * which checks party and currency; then the deposit is stored and useDeposits is called for the
 * document. Where the account may be new, enter puts accountAmount on the row before that call.
 */
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { openApproval } from './approvals.ts';
import { exchange, mainCurrency, rateBetween } from './currencies.ts';
import { receiverName } from './payables.ts';
import { endRefused, unusedOf, useDeposits, usesOf, wholeOf } from './payments.ts';
import { leaders } from './permits.ts';
import { rounded, sum } from './quantities.ts';
import { amountsOf } from './receivables.ts';
import { clockTime, numberOf, partner } from './shared.ts';

type Input = Record<string, any>;

/**
 * A whole of 500 with parts of 200 and 100 gives 300 assigned and 200 left. The same 500 bound by
 * depositableId counts as assigned in full, which leaves 0.
 */
const assigned = (deposit: Row) =>
  deposit.depositableId ? wholeOf(deposit) : sum((deposit.children ?? []).map(({ amount }: Row) => amount));
const unassigned = (deposit: Row) => rounded(wholeOf(deposit) - assigned(deposit));

const documentTypes: Record<string, string> = { BaseShipment: 'Shipment' };

/** The document that a deposit is meant for, if it is that customer's or receiver's and in the same currency. */
function targetOf(company: Company, deposit: Input, type: string, id: string) {
  const document = company.need(documentTypes[type] ?? type, id);
  const { received = true, customerId, currencyUnit } = deposit;
  // A document without a currency of its own passes this check whatever the deposit is in.
  if (document.currencyUnit && document.currencyUnit !== currencyUnit) {
    throw new Refusal('定金和单据的货币单位不同');
  }
  // Outgoing money may match the factory, the supplier or the shipper. A document that names none
  // of the three accepts the receiver as given, while incoming money must match the customer
  // exactly. A missing received flag counts as incoming.
  const other = [document.factoryId, document.supplierId, document.shipperId].filter(Boolean);
  const isTheirs = received
    ? document.customerId === customerId
    : !other.length || other.includes(deposit.receiverId);
  if (!isTheirs) throw new Refusal(received ? '定金和单据的客户不同' : '定金和单据的收款方不同');
  // The type is kept as it was passed in: a BaseShipment is looked up as a Shipment but stored as
  // BaseShipment.
  const target = { depositableType: type, depositableId: document.id };
  return type === 'Order' ? { ...target, orderId: document.id } : target;
}

/** Counts a deposit on its account, in the currency of that. */
function enter(company: Company, deposit: Row) {
  const { accountId, currencyUnit, exchangeRate } = deposit;
  const account = company.need('Account', accountId);
  const accountAmount = exchange(company, wholeOf(deposit), currencyUnit, account.currencyUnit, exchangeRate);
  company.records.put({ ...deposit, accountAmount });
}

/** Money comes in from a customer, or goes out, before anything is owed. */
export function takeDeposit(company: Company, input: Input): Row {
  const { amount, settledAt, depositableType, depositableId, ...about } = input;
  // Written as a negation so that a missing amount or NaN is refused along with 0 and negative
  // ones.
  if (!(amount > 0)) throw new Refusal('请填写正确的金额');
  const { received = true, currencyUnit } = about;
  if (received) company.need('Customer', about.customerId);
  else if (!partner(company, about.receiverType, about.receiverId)) throw new Refusal('请选择收款方');
  // Without a depositableId this stays falsy, and spreading it below adds no fields, so the
  // deposit remains free for later assignment.
  const target = depositableId && targetOf(company, about, depositableType, depositableId);
  const main = mainCurrency(company);
  // The main currency has the rate 1 even if the input brings another. Elsewhere a rate from the
  // input wins, and a missing one or 0 falls back to rateBetween.
  const exchangeRate =
    currencyUnit === main ? 1 : about.exchangeRate || rateBetween(company, currencyUnit, main);
  const time = clockTime(settledAt) ?? company.now();
  const deposit = company.create('Deposit', {
    ...about,
    depositableType,
    ...target,
    exchangeRate,
    depositAmount: amount,
    settledAt: time,
    receivedAt: time,
    operatorId: company.viewer?.id,
  });
  // This stores a copy with accountAmount, which the row in hand lacks, so the result is read
  // again at the end.
  enter(company, deposit);
  useDeposits(company, depositableId);
  return company.need('Deposit', deposit.id);
}

/** A part of a free deposit goes to a document. */
export function assignDeposit({ id, depositableType, depositableId, amount }: Input, company: Company) {
  const deposit = company.need('Deposit', id);
  const target = targetOf(company, deposit, depositableType, depositableId);
  if (!(amount > 0)) throw new Refusal('请填写正确的定金金额');
  // With 200 left, 200 passes and 201 is refused. A deposit bound as a whole has 0 left, so no
  // part can be split off.
  if (amount > unassigned(deposit)) throw new Refusal(`该定金只剩 ${unassigned(deposit)} 可以分配`);
  const part = { ...target, amount, depositType: deposit.depositType ?? 'normal' };
  // Both lists grow together, and a second part for the same document adds a second entry to each.
  // New arrays are built, so those of the row that was read stay as they were.
  company.records.put({
    ...deposit,
    children: [...(deposit.children ?? []), part],
    assignedIds: [...(deposit.assignedIds ?? []), depositableId],
  });
  useDeposits(company, depositableId);
}

export const deposits: Rules = {
  'new Deposit': () => ({ received: true, depositType: 'normal' }),
  /** What bills have taken of it is open there again. */
  'voided Deposit': (deposit, company) => {
    for (const use of usesOf(deposit, company)) company.void(use.__typename, use.id);
  },
  'decided Deposit': endRefused,

  'Deposit?used': (deposit, wanted, company) => unusedOf(deposit, company) <= 0 === wanted,
  'Deposit?amount': (deposit, amount) => wholeOf(deposit) === amount,
  /** Where the deposit stands beside one document, what is held for that; else what may still be assigned. */
  'Deposit.amount': (deposit) =>
    deposit.held ?? (deposit.depositableId ? wholeOf(deposit) : unassigned(deposit)),
  'Deposit.depositAmount': wholeOf,
  'Deposit.receiverName': receiverName,
  'DepositAssignment.depositableNumber': ({ depositableType, depositableId }, company) =>
    numberOf(company, depositableType, depositableId),
  'DepositPage.totalCount': ({ rows }) => rows.length,
  'DepositPage.totalAmounts': ({ rows }) => amountsOf(rows, wholeOf),
  'DepositPage.usedAmounts': ({ rows }) => amountsOf(rows, assigned),
  'DepositPage.unusedAmounts': ({ rows }) => amountsOf(rows, unassigned),

  'Mutation.createDeposit': (input, company) => {
    takeDeposit(company, input);
  },
  'Mutation.useDeposit': ({ id, depositableType, depositableId, accountId }, company) => {
    const deposit = company.need('Deposit', id);
    const target = depositableId && targetOf(company, deposit, depositableType, depositableId);
    // Naming the same document again is allowed, so that the account can be changed. Another
    // document is refused as soon as something is assigned, be it the whole or a single part.
    if (target && depositableId !== deposit.depositableId && assigned(deposit)) {
      throw new Refusal('该定金已分配给其他单据');
    }
    // The new account may have another currency, so accountAmount is worked out again from the
    // updated row. Without a document the target is falsy and the binding stays as it is.
    enter(company, company.update('Deposit', id, { ...target, accountId: accountId ?? deposit.accountId }));
    useDeposits(company, depositableId ?? deposit.depositableId);
  },
  'Mutation.assignDeposit': assignDeposit,
  'Mutation.createSkipDepositsApplication': (input, company) => {
    company.need('Order', input.orderId);
    // The application comes first because the approval is opened on it; the approval's id can be
    // written back only afterwards.
    const application = company.create('SkipDepositsApplication', input);
    const approval = openApproval(company, application, leaders(company), input.note);
    company.update('SkipDepositsApplication', application.id, { creationAuditingId: approval.id });
  },
};
