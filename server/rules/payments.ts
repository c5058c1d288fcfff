import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import { exchange, mainCurrency, rateBetween, rebook } from './currencies.ts';
import { rounded, sum } from './quantities.ts';
import { billsAbout } from './shares.ts';

// Money on bills, and money paid in advance. The two sides mirror each other.

export type Side = 'Receivable' | 'Payable';
type Values = Record<string, any>;

export const remainderOf = (bill: Row, company: Company) =>
  rounded((bill.amount ?? 0) - sum(company.list(bill, 'items').map(({ amount }) => amount)));

/** A customer has one for each currency. */
export const accountsOf = (company: Company, customerId: string) =>
  company.records.leadingTo('CurrencyAccount', 'customerId', customerId);

export function openAccount(company: Company, customerId: string | undefined, currencyUnit: string) {
  const customer = company.find('Customer', customerId);
  if (!customer || accountsOf(company, customer.id).some((held) => held.currencyUnit === currencyUnit))
    return;
  company.create('CurrencyAccount', { customerId: customer.id, currencyUnit });
}

/** Who pays on a bill, or is paid. */
const partyOf = (bill: Row, company: Company) =>
  bill.__typename === 'Receivable'
    ? { receivableId: bill.id, customerId: bill.customerId }
    : {
        payableId: bill.id,
        receiverType: company.read(bill, 'receiverType'),
        receiverId: company.read(bill, 'receiverId'),
      };

/**
 * Books a payment or a deduction. It counts on its bill in the bill's currency and on its account in the account's, both
 * converted now: a balance doesn't move with the rates of later days.
 */
export function pay(company: Company, side: Side, bill: Row | undefined, values: Values): Row {
  const main = mainCurrency(company);
  const { amount, currencyUnit = bill?.currencyUnit ?? main, ...about } = values;
  const agreed = currencyUnit === bill?.currencyUnit ? bill?.exchangeRate : undefined;
  const rate =
    currencyUnit === main ? 1 : about.exchangeRate || rateBetween(company, currencyUnit, main) || agreed;
  const paid = { amount, currencyUnit, exchangeRate: rate };
  const account = about.accountId && company.need('Account', about.accountId);
  const item = company.create(`${side}Item`, {
    type: 'normal',
    [side === 'Receivable' ? 'receivedAt' : 'payedAt']: company.now(),
    ...about,
    ...(bill && partyOf(bill, company)),
    ...rebook(company, paid, bill?.currencyUnit ?? currencyUnit),
  });
  if (!account) return item;
  const accountAmount = exchange(company, amount, currencyUnit, account.currencyUnit ?? main, rate);
  return company.records.put({ ...item, accountAmount });
}

const oldestFirst = (one: Row, other: Row) =>
  (one.debtAt ?? one.createdAt) < (other.debtAt ?? other.createdAt) ? -1 : 1;

/**
 * Spreads one sum over several bills. It goes to the oldest first, and what is too much stays on the last one. Credits
 * among them are then set off against what is still open.
 */
export function settle(company: Company, side: Side, ids: readonly string[], total: number, about: Values) {
  const bills = [...new Set(ids)].map((id) => company.need(side, id)).sort(oldestFirst);
  if (!bills.length) throw new Refusal('请至少选中一个记录');
  if (new Set(bills.map(({ currencyUnit }) => currencyUnit)).size > 1) {
    throw new Refusal('请选择同一个货币单位的记录');
  }
  const made: Row[] = [];
  const open = (bill: Row) => remainderOf(bill, company);
  const put = (bill: Row, amount: number, more: Values) => {
    if (amount) made.push(pay(company, side, bill, { ...about, ...more, amount }));
  };
  const sign = Math.sign(total);
  const paid = bills.filter((bill) => open(bill) * sign > 0);
  let left = Math.abs(total);
  for (const bill of paid) {
    const part = Math.min(left, Math.abs(open(bill)));
    left = rounded(left - part);
    const rest = bill === paid.at(-1) ? left : 0;
    if (rest) left = 0;
    put(bill, sign * rounded(part + rest), {});
  }
  put(bills.at(-1)!, sign * left, {});

  const setOff = { deduction: true, accountId: undefined, images: undefined, currencyUnit: undefined };
  for (const credit of bills.filter((bill) => open(bill) < 0 && bill.amount < 0)) {
    for (const debt of bills.filter((bill) => open(bill) > 0)) {
      const part = Math.min(-open(credit), open(debt));
      if (part <= 0) break;
      const from = made.length;
      put(debt, part, setOff);
      put(credit, -part, setOff);
      // Neither side of a set-off holds without the other.
      const setOffIds = made.slice(from).map(({ id }) => id);
      for (const item of made.slice(from)) company.records.put({ ...item, setOffIds });
    }
  }
  if (!made.length) throw new Refusal('请填写金额');
  return made;
}

/** A void takes the other side of a set-off along. */
export function endSetOff({ __typename, id, setOffIds = [] }: Row, company: Company) {
  for (const other of setOffIds)
    if (other !== id && company.find(__typename, other)) company.void(__typename, other);
}

/** Money that was refused counts nowhere. What was billed for a document is owed as long as that stands. */
export function endRefused({ __typename, id, documentIds }: Row, { status }: Row, company: Company) {
  if (status === 'refused' && !documentIds) company.void(__typename, id);
}

const sideOf = ({ received }: Row): Side => (received === false ? 'Payable' : 'Receivable');

/** What bills have taken of a deposit. */
export const usesOf = (deposit: Row, company: Company) =>
  company.records.leadingTo(`${sideOf(deposit)}Item`, 'depositId', deposit.id);

export const wholeOf = ({ depositAmount, amount }: Row): number => depositAmount ?? amount ?? 0;

/** What of a deposit no bill has used yet. */
export const unusedOf = (deposit: Row, company: Company) =>
  rounded(wholeOf(deposit) - sum(usesOf(deposit, company).map(({ amount }) => amount)));

/** What of a deposit is meant for a document. */
export const heldFor = (deposit: Row, id: string): number =>
  deposit.depositableId === id
    ? wholeOf(deposit)
    : sum(
        (deposit.children ?? [])
          .filter(({ depositableId }: Row) => depositableId === id)
          .map(({ amount }: Row) => amount),
      );

export const depositsFor = (company: Company, id: string) => [
  ...new Set([
    ...company.records.leadingTo('Deposit', 'depositableId', id),
    ...company.records.leadingTo('Deposit', 'assignedIds', id),
  ]),
];

/** The bills that a document's deposits may settle: all of an order, those of a shipment, those for goods bought or made. */
const billsFor = (company: Company, deposit: Row, id: string) => {
  const isCustomers = sideOf(deposit) === 'Receivable';
  const whose = isCustomers ? 'customerId' : 'receiverId';
  const owed = (key: string) => company.records.leadingTo('Payable', key, id);
  const found = isCustomers
    ? billsAbout(company, id)
    : new Set(['associatedOrderId', 'documentIds', 'payeeId'].flatMap(owed));
  return [...found]
    .filter((bill) => bill.currencyUnit === deposit.currencyUnit && bill[whose] === deposit[whose])
    .sort(oldestFirst);
};

/** What was paid in advance for a document settles its bills, and is free again where a bill has become smaller. */
export function useDeposits(company: Company, id: string | null | undefined) {
  for (const { id: depositId } of id ? depositsFor(company, id) : []) {
    const deposit = company.need('Deposit', depositId);
    const side = sideOf(deposit);
    const uses = () => usesOf(deposit, company).filter(({ usedForId }) => usedForId === id);
    for (const use of uses()) {
      const bill = company.read(use, side === 'Receivable' ? 'receivable' : 'payable');
      const tooMuch = bill ? -remainderOf(bill, company) : use.amount;
      if (tooMuch <= 0) continue;
      if (tooMuch < use.amount) company.records.put({ ...use, amount: rounded(use.amount - tooMuch) });
      else company.void(use.__typename, use.id);
    }
    let left = rounded(heldFor(deposit, id!) - sum(uses().map(({ amount }) => amount)));
    for (const bill of billsFor(company, deposit, id!)) {
      const amount = Math.min(left, remainderOf(bill, company));
      if (amount <= 0) continue;
      const use = pay(company, side, bill, { amount, type: 'advance', depositId });
      company.records.put({ ...use, usedForId: id });
      left = rounded(left - amount);
    }
  }
}
