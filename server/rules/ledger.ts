/*
 * Turns bills, payments and deposits into dated entries and draws balances, overdue amounts,
 * statements and monthly reports from them. ledger collects the entries of one party, the oldest
 * first, and overdue and the running balances depend on that order. A list of transactions passes
 * through linesOf, or movementsOf for an account, then balanced, passes and transaction; the
 * balance has to be worked out before filters drop lines. Reports of remainders go through
 * statement and statements instead. Amounts stay apart by currency unless they are converted
 * explicitly.
 */
import type { Company } from '../engine/company.ts';
import { page } from '../engine/filters.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { partsOf } from './bills.ts';
import { convert, mainCurrency } from './currencies.ts';
import { unusedOf } from './payments.ts';
import { money, moneyLine, rounded, sum } from './quantities.ts';
import { partner } from './shared.ts';
import { documentsOf, type Share, sharesOf, shipmentOf } from './shares.ts';
import { worthOf } from './shipments.ts';

// The running account of the company with everybody: customers owe it, all others are owed by it. Statistics, statements
// and what a customer's page shows are all drawn from here.

export type Entry = {
  /**
   * Kept whole, because later steps read its `__typename`, party, exchange rate and notes.
   */
  record: Row;
  /** Money paid back is a `refund`, and negative. A `deposit` waits to be used and changes no debt. */
  kind: 'bill' | 'paid' | 'deduction' | 'refund' | 'deposit';
  /**
   * Signed. A negative bill is a credit and lowers the debt; a negative refund raises it again, as
   * changeOf turns the sign of payments.
   */
  amount: number;
  currencyUnit: string;
  /**
   * The first ten characters of a time, compared as text throughout. It is empty when no time is
   * known, which sorts before every day.
   */
  date: string;
  /** Of a bill that counts as overdue once this day is past. */
  dueAt?: string;
};

/**
 * The first time that isn't empty wins, so callers pass the preferred one first and usually
 * `createdAt` last.
 */
const dayOf = (...times: (string | null | undefined)[]) => (times.find(Boolean) ?? '').slice(0, 10);

/**
 * The type `refund` wins over everything, then the deduction flag, then the sign. An amount of -50
 * is a refund, but with the flag set it is a deduction. Payments of type `advance` come out as
 * `paid`.
 */
const paymentKind = ({ amount, deduction, type }: Row): Entry['kind'] =>
  type === 'refund' || (!deduction && amount < 0) ? 'refund' : deduction ? 'deduction' : 'paid';

function entryOf(record: Row, company: Company): Entry {
  // The default stands in only for a currency that is undefined; null would be kept.
  const { __typename, amount, currencyUnit = 'rmb', createdAt } = record;
  const about = { record, amount, currencyUnit };
  if (__typename === 'Deposit') {
    const date = dayOf(record.settledAt, createdAt);
    // Overrides the amount of the record with the part that is still unused, so a deposit that is
    // used up has an entry of 0.
    return { ...about, kind: 'deposit', amount: unusedOf(record, company), date };
  }
  // Whatever is neither a deposit nor named as an item is taken for a bill below, so a new kind of
  // record needs its own case before that.
  if (__typename.endsWith('Item')) {
    return { ...about, kind: paymentKind(record), date: dayOf(record.receivedAt, record.payedAt, createdAt) };
  }
  // Without a due day a bill is never overdue, and one that is excluded by `takeIntoOverdue` is
  // treated the same way. The empty text of dayOf becomes undefined here.
  const dueAt = record.takeIntoOverdue === false ? undefined : dayOf(record.dueAt) || undefined;
  return { ...about, kind: 'bill', date: dayOf(record.debtAt, createdAt), dueAt };
}

/** What the staff claim is owed once it is approved. */
export const isOwed = ({ repay, creationAuditingId }: Row, company: Company) =>
  !repay || !creationAuditingId || company.find('Auditing', creationAuditingId)?.status === 'approved';

/**
 * Entries of the same day compare as equal, and since sorting is stable they keep the order in
 * which they were collected.
 */
const byDate = (one: { date: string }, other: { date: string }) =>
  one.date < other.date ? -1 : one.date > other.date ? 1 : 0;

/** Everything between the company and one party, the oldest first. */
export function ledger(company: Company, type: string, id: string): Entry[] {
  const isCustomer = type === 'Customer';
  // Customers have a key of their own, while all other parties share `receiverId`. That key alone
  // doesn't tell what kind of party it names, so the type is checked too.
  const of = (kind: string) =>
    company.records
      .leadingTo(kind, isCustomer ? 'customerId' : 'receiverId', id)
      .filter((record) => isCustomer || record.receiverType === type);
  // Claims that await approval are left out, as they aren't owed yet.
  const records = isCustomer
    ? [...of('Receivable'), ...of('ReceivableItem')]
    : [...of('Payable').filter((payable) => isOwed(payable, company)), ...of('PayableItem')];
  // On the same day bills come before payments and payments before deposits, because the sort
  // keeps this order.
  return [...records, ...of('Deposit')].map((record) => entryOf(record, company)).sort(byDate);
}

/**
 * Keeps the order of the entries, so the last one of a ledger's kind is the latest. Inside ledger
 * the same name means a local helper.
 */
export const of = (entries: readonly Entry[], kind: Entry['kind']) =>
  entries.filter((entry) => entry.kind === kind);

/** What an entry adds to the debt. */
const changeOf = ({ kind, amount }: Entry) => (kind === 'bill' ? amount : kind === 'deposit' ? 0 : -amount);

/**
 * Adds the amounts as they were recorded, signs included, where owed adds what they do to the
 * debt.
 */
const amounts = (entries: readonly Entry[]) =>
  money(entries.map(({ amount, currencyUnit }) => ({ value: amount, currencyUnit })));

/** What is open in each currency. */
export const owed = (entries: readonly Entry[]) =>
  money(
    entries
      .filter(({ kind }) => kind !== 'deposit')
      .map((entry) => ({ value: changeOf(entry), currencyUnit: entry.currencyUnit })),
  );

/** Payments and credits go to the oldest bills of their currency; what is left of one after its day is overdue. */
export function overdue(company: Company, entries: readonly Entry[]) {
  const today = company.today();
  // Grouped first, since a payment in one currency settles no bill in another.
  return [...Map.groupBy(entries, ({ currencyUnit }) => currencyUnit).values()]
    .flatMap((own) => {
      const isDebt = ({ kind, amount }: Entry) => kind === 'bill' && amount > 0;
      // All that isn't a debt goes into one sum, credits and refunds included. A payment of 80, a
      // credit of -20 and a refund of -10 change the debt by -80, -20 and 10, which leaves 90 to
      // hand out.
      let paid = -sum(own.filter((entry) => !isDebt(entry)).map(changeOf));
      // Relies on the entries being the oldest first; in another order the money would settle the
      // wrong bills.
      return own.filter(isDebt).flatMap((bill) => {
        // With 90 to hand out, a bill of 60 is settled and one of 50 has 20 open. If more was
        // refunded than paid, `paid` is negative, and the cap keeps the open part from exceeding
        // the bill.
        const open = rounded(Math.min(bill.amount, Math.max(0, bill.amount - paid)));
        paid = Math.max(0, paid - bill.amount);
        // A bill that is due today isn't overdue yet. One without a due day still uses up its part
        // of the money above.
        return open > 0 && bill.dueAt && bill.dueAt < today ? [{ dueAt: bill.dueAt, open }] : [];
      });
    })
    .sort((one, other) => (one.dueAt < other.dueAt ? -1 : 1));
}

/** What was paid in advance and isn't used yet, in the main currency. */
const leftInAdvance = ({ __typename, id }: Row, company: Company) =>
  sum(
    of(ledger(company, __typename, id), 'deposit').map(({ amount, currencyUnit, record }) =>
      convert(company, amount, currencyUnit, mainCurrency(company), record.exchangeRate),
    ),
  );

/** The same for a directory, each currency by itself. */
export const advanceLine = ({ __typename, id }: Row, company: Company) =>
  moneyLine(
    of(ledger(company, __typename, id), 'deposit')
      .filter(({ amount }) => amount)
      .map(({ amount: value, currencyUnit }) => ({ value, currencyUnit })),
  );

type Args = Record<string, any>;

/**
 * Both ends belong to the period, and an end that isn't given is open.
 */
const isWithin = ({ date }: { date: string }, { startDate, endDate }: Args) =>
  !(startDate && date < startDate) && !(endDate && date > endDate);

/**
 * These names have to match the keys that statement returns: isEmpty and the totals of statements
 * go through them.
 */
const figures = [
  'pastRemainderAmounts',
  'amounts',
  'receivedAmounts',
  'deductionAmounts',
  'refundAmounts',
  'remainderAmounts',
] as const;

/** What was owed before a period, what came of it, and what is owed at its end. */
function statement(entries: readonly Entry[], period: Args) {
  // Without a start nothing is past. Entries after the end fall into neither list, so they don't
  // touch the remainder: 100 owed before, a bill of 50 and a payment of 30 leave 120.
  const past = entries.filter(({ date }) => period.startDate && date < period.startDate);
  const own = entries.filter((entry) => isWithin(entry, period));
  return {
    pastRemainderAmounts: owed(past),
    amounts: amounts(of(own, 'bill')),
    receivedAmounts: amounts(of(own, 'paid')),
    deductionAmounts: amounts(of(own, 'deduction')),
    refundAmounts: amounts(of(own, 'refund')),
    remainderAmounts: owed([...past, ...own]),
  };
}

/** What a receiver has paid back lowers what he was paid. */
const asPayment = (entry: Entry): Entry => (entry.kind === 'refund' ? { ...entry, kind: 'paid' } : entry);

type Statement = ReturnType<typeof statement>;

/**
 * A figure without any currency counts as zero too, as `every` holds for an empty list.
 */
const isEmpty = (row: Statement) => figures.every((name) => row[name].every(({ value }) => value === 0));

function statements(rows: readonly Statement[], args: Args) {
  const { filterAllZero } = args;
  // Has three states: true shows only the rows where all is zero, false only the others, and
  // anything that isn't a boolean shows both.
  const shown = rows.filter((row) => typeof filterAllZero !== 'boolean' || isEmpty(row) === filterAllZero);
  // The totals are taken over all rows that pass the filter, not just those of the page.
  const meta = figures.map((name) => [name, money(shown.flatMap((row) => row[name]))]);
  return { ...page(shown, args), meta: Object.fromEntries(meta) };
}

/**
 * The kinds of party that bills are owed to; the report of a month goes through all of them.
 */
const parties = ['Factory', 'Supplier', 'Relevance', 'Employee', 'Department', 'LogisticsCompany'];

/**
 * Looked up by `detailedType`, so a new one given by linesOf or movementsOf needs its wording
 * here.
 */
const texts: Record<string, string> = {
  Receivable: '应收',
  Payable: '应付',
  RefundItem: '退货',
  PurchaseRefundItem: '采购退货',
  ReceivableItem: '回款',
  PayableItem: '付款',
  Deduction: '抵扣',
  Refund: '退款',
  Deposit: '定金',
  DepositChange: '使用定金',
  AccountTransfer: '转账',
  AccountChange: '校正',
};

/**
 * One line of a statement before its balance is known. What is shown and what is added to the
 * balance are separate, since their signs may differ.
 */
type Line = {
  record: Row;
  type: string;
  detailedType: string;
  amount: number;
  /** What it adds to the balance. */
  change: number;
  currencyUnit: string;
  date: string;
  /**
   * Keyed by the name of the field under which transaction shows each item; goodsOf looks at the
   * first one.
   */
  items?: Record<string, Row>;
  /** Of a bill, what this line of it is about. */
  share?: Share;
};

/** An entry as statements list it: a bill with a line for each line of its documents. */
function linesOf(entry: Entry, company: Company): Line[] {
  const { record, kind, amount, currencyUnit, date } = entry;
  // The change follows from the amount that is shown, unless `more` brings its own. A part without
  // an amount falls back to that of the entry.
  const line = (type: string, detailedType: string, shown = amount, more: object = {}) => ({
    record,
    type,
    detailedType,
    amount: shown,
    change: changeOf({ ...entry, amount: shown }),
    currencyUnit,
    date,
    ...more,
  });
  const { __typename } = record;
  // Shows the deposit in full, while the amount of the entry is only what is unused. The balance
  // doesn't move either way.
  if (kind === 'deposit') return [line('Deposit', 'Deposit', record.depositAmount)];
  // Using a deposit is what lowers the debt, so this line has a change although the deposit itself
  // had none.
  if (record.type === 'advance') return [line('DepositChange', 'DepositChange')];
  // A refund of -20 to a customer is shown as 20 and still adds 20 to what he owes. Its change has
  // to be given apart, because one derived from the shown 20 would be -20.
  if (kind === 'refund') {
    if (__typename === 'PayableItem') return [line(__typename, 'Refund')];
    // Customers read how much came back to them.
    return [line('NegativeReceivableItem', 'Refund', -amount, { change: changeOf(entry) })];
  }
  if (kind !== 'bill') return [line(__typename, kind === 'deduction' ? 'Deduction' : __typename)];
  // The parts of a bill each bring their own amount, so the balance moves line by line. What is
  // left of a part after `type`, `items` and `amount` is kept as its share.
  return partsOf(record, company).map(({ type = __typename, items, amount: own, ...share }) =>
    line(type, type.endsWith('RefundItem') ? type : __typename, own, { items, share }),
  );
}

/** What went through an account; what it changed there is in the account's currency. */
export function movementsOf({ id }: Row, company: Company): Line[] {
  // Finds the records that name the account under `key`. Where no separate amount is given, the
  // change is shown as the amount.
  const booked = (type: string, key: string, change: (row: Row) => number, amount = change) =>
    company.records.leadingTo(type, key, id).map((record) => ({
      record,
      type,
      detailedType: type,
      amount: amount(record),
      change: change(record),
      currencyUnit: record.currencyUnit ?? company.find('Account', id)?.currencyUnit ?? 'rmb',
      date: dayOf(record.receivedAt, record.payedAt, record.transferedAt, record.settledAt, record.createdAt),
    }));
  // Prefers what was booked in the currency of the account; the other fields are fallbacks for
  // records that have none.
  const moved = (row: Row) => row.accountAmount ?? row.amount ?? row.depositAmount ?? 0;
  // Money that leaves is negative, including deposits with `received` set to false. A transfer is
  // read from both sides: one of 100 that arrives as 700 changes the source by -100 and the target
  // by 700.
  return [
    ...booked('ReceivableItem', 'accountId', moved, ({ amount }) => amount),
    ...booked(
      'PayableItem',
      'accountId',
      (row) => -moved(row),
      ({ amount }) => -amount,
    ),
    ...booked('Deposit', 'accountId', (row) => (row.received === false ? -moved(row) : moved(row))),
    ...booked('AccountTransfer', 'toAccountId', ({ exchangeAmount }) => exchangeAmount),
    ...booked('AccountTransfer', 'fromAccountId', ({ amount }) => -amount),
    ...booked('AccountChange', 'accountId', ({ amount }) => amount),
  ];
}

/** The lines of a statement with the balance that each leaves, in the currency asked for. */
function balanced(lines: readonly Line[], args: Args, company: Company) {
  // One running balance for each currency, starting at 0. The lines have to come in by date.
  const balances: Record<string, number> = {};
  return lines.flatMap((line) => {
    const isPast = !!args.startDate && line.date < args.startDate;
    // Without `balanceMode` the balance starts anew with the period. After a bill of 100 before
    // the start and a payment of 30 within it, the payment shows -30, but with the mode 70.
    if (isPast && !args.balanceMode) return [];
    // If no currency is asked for, each line stays in its own and moves only that balance.
    const currencyUnit: string = args.currencyUnit ?? line.currencyUnit;
    const { record, items = {} } = line;
    const asked = (amount: number) =>
      convert(company, amount, line.currencyUnit, currencyUnit, record.exchangeRate);
    const remainderAmount = rounded((balances[currencyUnit] ?? 0) + asked(line.change));
    // Has to be stored before the line may be dropped below, or past lines would be lost to the
    // opening balance.
    balances[currencyUnit] = remainderAmount;
    if (isPast || !isWithin(line, args)) return [];
    return { ...line, items, amount: asked(line.amount), currencyUnit, remainderAmount };
  });
}

type Balanced = ReturnType<typeof balanced>[number];

/** The line of a document that a line of a statement was billed for. */
function goodsOf({ items }: Balanced, company: Company): Row | undefined {
  // Only the first item counts; a line without items has no goods.
  const [[name, item] = []] = Object.entries(items);
  if (name !== 'financialQuantity') return item;
  // A financial quantity isn't goods itself but belongs to some: a reception line, or else the
  // production behind a transfer of raw cloths.
  return item!.receptionItem ?? company.read(item!.rawClothsTransfer, 'production');
}

/** The bill behind a line: itself, or what it was paid on. */
const billBehind = ({ record }: { record: Row }, company: Company): Row | undefined =>
  /^(Receivable|Payable)$/.test(record.__typename)
    ? record
    : (company.find('Receivable', record.receivableId) ?? company.find('Payable', record.payableId));

/** What a line is about; a payment is for all that is on its bill. */
function documentsBehind(line: Line, company: Company): Row[] {
  // A part of a bill speaks for its own document only. If it has none, the result is empty and
  // doesn't widen to the whole bill.
  if (line.share) return line.share.document ? [line.share.document] : [];
  const bill = billBehind(line, company);
  // Movements without a bill, such as transfers between accounts, have no documents.
  return bill ? documentsOf(bill, company) : [];
}

/** When the documents of a bill were checked with the other side (对账). */
export const billedAt = (bill: Row, company: Company) =>
  documentsOf(bill, company).some(({ isBilling }) => isBilling) ? dayOf(bill.debtAt) : null;

/** The filters of a statement. They take nothing from its balances. */
function passes(line: Balanced, args: Args, company: Company) {
  const { amount, statuses, transactionableTypes, batchCategory, billedStartDate, billedEndDate } = args;
  const bill = billBehind(line, company);
  const goods = goodsOf(line, company);
  const variant = goods && company.find('ProductVariant', goods.productVariantId);
  // The product is reached through the variant of the goods, and by the record's own `productId`
  // only when there is no variant.
  const product = company.find('Product', variant ? variant.productId : line.record.productId);
  // An empty filter lets everything pass; otherwise one of the names has to contain the text, in
  // the same case.
  const holds = (text: string | null | undefined, ...names: (string | null | undefined)[]) =>
    !text || names.some((name) => name?.includes(text));
  const billed = bill && (billedStartDate || billedEndDate) ? billedAt(bill, company) : null;
  // A filter that isn't given holds by itself, and all of them have to hold. Amounts match
  // regardless of sign, so 50 finds -50 too. A missing end of the billing range becomes an empty
  // text or '9', which sort before and after the days of our time.
  return (
    (!transactionableTypes?.length || transactionableTypes.includes(line.type)) &&
    (typeof amount !== 'number' || Math.abs(line.amount) === Math.abs(amount)) &&
    (!statuses?.length || (!!bill && statuses.includes(company.read(bill, 'status')))) &&
    (!batchCategory ||
      documentsBehind(line, company).some(
        (document) => shipmentOf(document, company)?.batchCategory === batchCategory,
      )) &&
    (!(billedStartDate || billedEndDate) ||
      (!!billed && billed >= (billedStartDate ?? '') && billed <= (billedEndDate ?? '9'))) &&
    holds(args.productNameCont, variant?.name, product?.name) &&
    holds(args.productTitleCont, variant?.title, product?.title) &&
    holds(args.productAliasNameCont, goods?.aliasName, product?.aliasName)
  );
}

/** A line with all that a statement may show beside it. */
function transaction(line: Balanced, company: Company) {
  const { record, type, detailedType, items, currencyUnit, share } = line;
  const bill = billBehind(line, company);
  const documents = documentsBehind(line, company);
  // Decides which side the row is told from: the party, and whether the bill is shown as
  // `receivable` or `payable`.
  const isCustomers = !!(record.customerId || bill?.customerId);
  const party = isCustomers
    ? company.find('Customer', record.customerId)
    : partner(company, record.receiverType, record.receiverId);
  // One bill may give several lines with the same record, so the ids of their items are added to
  // tell the rows apart. An item without an id is known by its reception line and name.
  const key = Object.values(items).map((item) => item.id ?? item.receptionItem?.id + item.name);
  // A charge has its own reason and note, which come before those of the bill.
  const charge = share?.charge ?? record;
  const ordered = company.find('OrderItem', goodsOf(line, company)?.orderItemId);
  // The currency the record was made in; that of the row may be the one that was asked for.
  const ownCurrency = record.currencyUnit ?? currencyUnit;
  return {
    ...items,
    id: [record.id, ...(record.isMerged ? [share?.charge?.id ?? share?.document?.id] : []), ...key].join(' '),
    amount: line.amount,
    remainderAmount: line.remainderAmount,
    currencyUnit,
    date: line.date,
    createdAt: record.createdAt,
    reason: charge.reason ?? record.reason ?? bill?.reason ?? null,
    note: charge.note ?? record.note ?? null,
    detailedType,
    detailedTypeName: texts[detailedType],
    detailedTypeLabel: { name: detailedType, zh_CN: texts[detailedType] },
    transactionableType: type,
    // `Deposit` is worded for what customers pay.
    ...(record.received === false && { transactionableTypeLabel: { name: type, zh_CN: '预付款' } }),
    transactionable: { id: record.id, currencyUnit: ownCurrency },
    receivablePayableItemTypeLabel: record.__typename.endsWith('ableItem')
      ? {
          name: record.type ?? 'normal',
          zh_CN: company.shape.textOf(`${record.__typename}Type`, record.type ?? 'normal'),
        }
      : null,
    transactionerName: party?.name ?? null,
    account: company.find('Account', record.accountId) ?? null,
    payeeNumber: documents.flatMap(({ number, code }) => number ?? code ?? []).join('、') || null,
    taxInclusive: !!(bill && company.read(bill, 'taxInclusive')),
    billedAt: bill ? billedAt(bill, company) : null,
    trackerName:
      company.find('Employee', documents[0]?.trackerId ?? documents[0]?.trackerIds?.[0])?.name ?? null,
    associatedOrder:
      company.find('Order', ordered?.orderId ?? share?.orderId ?? bill?.associatedOrderId) ?? null,
    receivable: isCustomers ? (share?.charge ?? bill ?? null) : null,
    payable: isCustomers ? null : (bill ?? null),
  };
}

function transactions(args: Args, company: Company) {
  const { accountId, transactionerId: id, transactionerType = 'Customer' } = args;
  const account = company.find('Account', accountId);
  // With neither a party nor a known account there is nothing to list. If both are given, the
  // account wins.
  if (!id && !account) return page([], args);
  const lines = account
    ? movementsOf(account, company).sort(byDate)
    : ledger(company, transactionerType, id).flatMap((entry) => linesOf(entry, company));
  // The balances are final before any line is filtered out, so a filtered list shows the same
  // balances as the full one.
  const found = balanced(lines, args, company).filter((line) => passes(line, args, company));
  const { field = 'CreatedAt', direction = 'DESC' } = args.orderBy ?? {};
  // Records that lack a creation time are placed by their day.
  const value = (line: Balanced) =>
    field === 'Amount' ? line.amount : field === 'Date' ? line.date : (line.record.createdAt ?? line.date);
  const sorted = found.toSorted((one, other) =>
    value(one) < value(other) ? -1 : value(one) > value(other) ? 1 : 0,
  );
  // Reversing after an ascending sort turns lines of equal value around as well, so of those the
  // one with the latest balance comes first.
  if (direction === 'DESC') sorted.reverse();
  const { nodes, ...about } = page(sorted, args);
  // Only the lines of the page are completed, which spares the lookups for all the others.
  return { ...about, nodes: nodes.map((line) => transaction(line, company)) };
}

/** Everybody with whom the company had to do: customers, or those whom it owes. */
const everybody = (company: Company, isReceivable: boolean) =>
  (isReceivable ? ['Customer'] : parties).flatMap((type) => company.all(type));

/** The figures of a month, a row for each party and currency. */
function monthly(args: Args, company: Company) {
  const { transactionerId, transactionerType, reportType = 'receivable' } = args;
  const isReceivable = reportType === 'receivable';
  const [year, month] = [args.year, args.month].map(String);
  // The month is padded to match the start of a day: 2024 and 3 become `2024-03`.
  const wanted = `${year}-${month!.padStart(2, '0')}`;
  const rows = everybody(company, isReceivable)
    .filter(({ id, __typename }) =>
      transactionerId ? id === transactionerId : !transactionerType || __typename === transactionerType,
    )
    .flatMap((party) => {
      // A party without entries in the month forms no groups below and so gets no row.
      const own = ledger(company, party.__typename, party.id).filter(({ date }) => date.startsWith(wanted));
      return [...Map.groupBy(own, ({ currencyUnit }) => currencyUnit)].map(([currencyUnit, entries]) => {
        // Rows have the same fields for both sides, and those of the side that wasn't asked for
        // are 0. Deposits are in none of the totals.
        const total = (kind: Entry['kind'], isShown: boolean) =>
          isShown ? sum(of(entries, kind).map(({ amount }) => amount)) : 0;
        return {
          id: `${party.id} ${wanted} ${currencyUnit}`,
          year: args.year,
          month: args.month,
          currencyUnit,
          transactionerId: party.id,
          transactionerType: party.__typename,
          transactionerName: party.name,
          receivableAmount: total('bill', isReceivable),
          receivedAmount: total('paid', isReceivable),
          receivableDeductionAmount: total('deduction', isReceivable),
          receivableRefundAmount: total('refund', isReceivable),
          payableAmount: total('bill', !isReceivable),
          payedAmount: total('paid', !isReceivable),
          payableDeductionAmount: total('deduction', !isReceivable),
          payableRefundAmount: total('refund', !isReceivable),
        };
      });
    });
  return page(rows, args);
}

/** How much of a share is for an order: its goods may have left in one shipment with those of another one. */
function partFor(id: string, { document, charge, orderId, amount }: Share, company: Company) {
  // Only the goods of a shipment can be divided among orders; a charge or another document belongs
  // to one order or to none.
  const lines = document?.__typename === 'Shipment' && !charge ? company.list(document, 'items') : [];
  const own = lines.filter((line) => company.list(line, 'mergedOrders').some((order) => order.id === id));
  // Equal lengths mean that all lines are for this order, or that there are none and `orderId`
  // decides. In both cases the billed amount is taken as it stands.
  if (own.length === lines.length) return lines.length || orderId === id ? amount : 0;
  // Of three lines of which two, worth 80 and 120, are for this order, 200 is its part.
  return sum(own.map((line) => worthOf(line, company)));
}

/** How a customer stands when papers are written, and how he did without what they bill. */
function paperAccount(company: Company, customerId: string | null, billed: (share: Share) => number) {
  if (!customerId) return null;
  const entries = ledger(company, 'Customer', customerId);
  const before = entries.flatMap((entry) => {
    if (entry.kind !== 'bill') return entry;
    // Takes out what these papers bill and keeps the rest of the entry; a bill that was wholly for
    // them disappears.
    const amount = rounded(entry.amount - sum(sharesOf(entry.record, company).map(billed)));
    return amount ? { ...entry, amount } : [];
  });
  // The ledger is sorted, so the last entry is the latest payment; without one this is undefined
  // and the fields below are empty or null.
  const [receipt] = of(entries, 'paid').slice(-1);
  const [refund] = of(entries, 'refund').slice(-1);
  const amountsOf = (entry: Entry | undefined) =>
    entry ? money([{ value: Math.abs(entry.amount), currencyUnit: entry.currencyUnit }]) : [];
  // For a bill of 500, of which 200 is for these papers, and a payment of 100,
  // `currentRemainderAmounts` holds 200 and `remaindAmounts` 400.
  return {
    lastestAmounts: amountsOf(receipt),
    lastestCreatedAt: receipt?.record.receivedAt ?? receipt?.record.createdAt ?? null,
    latestRefundAmounts: amountsOf(refund),
    currentRemainderAmounts: owed(before),
    remaindAmounts: owed(entries),
  };
}

export const ledgers: Rules = {
  'Shipment.paperAccount': (shipment, company) => {
    // Papers may cover several shipments at once; then the shares of each part count, and
    // otherwise just those of the shipment.
    const billed = new Set(((shipment.parts ?? [shipment]) as Row[]).map(({ id }) => id));
    return paperAccount(company, shipment.customerId, ({ document, amount }) =>
      document && billed.has(document.id) ? amount : 0,
    );
  },
  'Order.paperAccount': ({ id, customerId }, company) =>
    paperAccount(company, customerId, (share) => partFor(id, share, company)),
  'Customer.depositAmount': leftInAdvance,
  'Factory.depositAmount': leftInAdvance,
  'Supplier.depositAmount': leftInAdvance,
  'Query.customersRemainder': (args, company) => {
    const { customerIds, departmentIds } = args;
    // Only the customers are searched for by these arguments. The period goes to statement, as it
    // limits entries and not customers.
    const rows = company
      .search('Customer', 'customersRemainder', { customerIds, departmentIds })
      .map((customer) => ({
        id: customer.id,
        customer,
        ...statement(ledger(company, 'Customer', customer.id), args),
      }));
    return statements(rows, args);
  },
  'Query.receiversRemainder': (args, company) => {
    const { transactionerType: type = 'Factory', transactionerIds, orderBy } = args;
    const main = mainCurrency(company);
    // Brings the currencies together just to order the rows; the figures shown stay separate.
    const open = ({ remainderAmounts }: Statement) =>
      sum(remainderAmounts.map(({ value, currencyUnit }) => convert(company, value, currencyUnit, main)));
    // Those who are owed the most come first. Refunds are turned into payments beforehand, which
    // leaves the remainder as it was, because both kinds change the debt alike.
    const rows = company
      .all(type)
      .filter(({ id }) => !transactionerIds?.length || transactionerIds.includes(id))
      .map((receiver) => ({
        id: receiver.id,
        receiverId: receiver.id,
        receiverName: receiver.name,
        customer: null,
        ...statement(ledger(company, type, receiver.id).map(asPayment), args),
      }))
      .sort((one, other) => open(other) - open(one));
    return statements(orderBy?.direction === 'ASC' ? rows.reverse() : rows, args);
  },
  'Query.transactions': transactions,
  'Query.monthlyTransactionsReports': monthly,
};
