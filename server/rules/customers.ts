/*
 * Decides who may see a customer, and works out the figures shown about him. Money figures start
 * from his ledger, narrowed to one currency for a single account, while quantities start from the
 * lines of his orders. These figures are derived on reading rather than written to the customer.
 * The mutations create and merge customers and put their addresses in order, with the accounts
 * held to one per currency.
 */
import type { Company } from '../engine/company.ts';
import { initials } from '../engine/names.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { advanceLine, ledger, of, overdue, owed } from './ledger.ts';
import { keepFirst } from './merges.ts';
import { accountsOf } from './payments.ts';
import { asLine, daysSince, rounded, sum, totalIn, type Unit } from './quantities.ts';
import { lastMade } from './shared.ts';

/**
 * Days are counted from the due date of the first entry that overdue returns. Null means that
 * nothing is overdue, which differs from zero days.
 */
const overdueDays = (company: Company, customer: Row) => {
  const [first] = overdue(company, ledger(company, 'Customer', customer.id));
  return first ? daysSince(company, first.dueAt) : null;
};

/**
 * Quantities keep their own units here, so that callers can either total them in one unit or pick
 * out the lines of certain units.
 */
const lineAmounts = (company: Company, customer: Row) =>
  company
    .list(customer, 'Order.customer.items')
    .map(({ quantity, quantityUnit }) => ({ value: quantity, unit: quantityUnit }));

/**
 * The ledger belongs to the customer, not to the account. Without this filter, his accounts in
 * different currencies would be given each other's entries.
 */
const account = (account: Row, company: Company) =>
  ledger(company, 'Customer', account.customerId).filter(
    ({ currencyUnit }) => currencyUnit === account.currencyUnit,
  );

/** The text of an object with a list of records under each first letter. */
export function grouped<T extends { name: string }>(records: readonly T[]) {
  // The first character of the name alone decides its group; an initial outside A to Z goes under
  // '#'.
  const groups = Map.groupBy(records, ({ name }) => /^[A-Z]/.exec(initials(name.slice(0, 1)))?.[0] ?? '#');
  // Letters ascend and '#' comes last, so groups met as '#', 'B', 'A' are written as 'A', 'B',
  // '#'. Keys like these keep their insertion order in an object, which carries the sorting into
  // the text.
  return JSON.stringify(
    Object.fromEntries([...groups].sort(([a], [b]) => (a === '#' ? 1 : b === '#' ? -1 : a < b ? -1 : 1))),
  );
}

/** Besides those in charge of him, who sells, ships or bills for everybody. No role that a company makes itself is one. */
const letIn = new Set([
  'root',
  'sales_manager',
  'financial_officer',
  'warehouse_manager',
  'warehouse_keeper',
  'inspector',
]);

/**
 * The account figures share the entries from account and differ in which of them they sum.
 * Available credit is the credit line less what is owed, so 1000 with 300 owed leaves 700; without
 * a credit line it is null rather than zero. The hasRemainderAmount filter lets everybody pass
 * unless it is switched on.
 */
export const customers: Rules = {
  /** A customer that is not open to all. */
  'sees Customer': (customer, company) => {
    // Without a viewer nothing is hidden, so work done in nobody's name also reaches restricted
    // customers.
    if (customer.visibility === 'all' || !company.viewer) return true;
    // Missing lists count as empty, so the creator still finds his customer when nobody else was
    // named.
    const mine = [
      ...(customer.connectorIds ?? []),
      ...(customer.visibleEmployeeIds ?? []),
      customer.creatorId,
    ];
    return mine.includes(company.viewer.id) || letIn.has(company.read(company.viewer, 'role.name'));
  },
  /** Nor do the people of a hidden customer. */
  'sees Contact': ({ contactableId }, company) => {
    const customer = company.records.get('Customer', contactableId);
    // A contact whose contactableId leads to no customer is not hidden by this rule.
    return !customer || company.sees(customer);
  },
  'new Customer': () => ({ visibility: 'all', level: 3, billingInterval: 30 }),
  'keeps Customer': [
    'Order.customer',
    'Shipment.customer',
    'Receivable.customer',
    'ReceivableItem.customer',
    'Deposit.customer',
    'Refund.customer',
    'Preorder.customer',
    'Offer.customer',
    'StrikeOff.customer',
  ],
  'parts Customer': ['contacts', 'addresses', 'currencyAccounts'],

  'Customer?hasRemainderAmount': (customer, wanted, company) =>
    !wanted || owed(ledger(company, 'Customer', customer.id)).some(({ value }) => value > 0),
  'Customer.firstOverdueInterval': (customer, company) => overdueDays(company, customer),
  'Customer.totalLengthQuantity': (customer, company, { lengthUnit = 'meter' }) =>
    totalIn(lengthUnit as Unit, lineAmounts(company, customer)),
  'Customer.totalWeightQuantity': (customer, company) => totalIn('kg', lineAmounts(company, customer)),
  'Customer.ordersMeta': (customer, company) => {
    const orders = company.list(customer, 'Order.customer');
    const lines = lineAmounts(company, customer);
    // Lines in units other than these three enter neither quantity, though their orders still
    // count in totalCount.
    return {
      orderLastCreatedAt: lastMade(orders)?.createdAt ?? null,
      totalCount: orders.length,
      totalQuantityLength: asLine(lines.filter(({ unit }) => unit === 'meter' || unit === 'yard')),
      totalQuantityWeight: asLine(lines.filter(({ unit }) => unit === 'kg')),
    };
  },

  'CurrencyAccount.receivableAmount': (row, company) =>
    sum(of(account(row, company), 'bill').map(({ amount }) => amount)),
  'CurrencyAccount.receivedAmount': (row, company) =>
    sum(of(account(row, company), 'paid').map(({ amount }) => amount)),
  'CurrencyAccount.remainderAmount': (row, company) => owed(account(row, company))[0]?.value ?? 0,
  'CurrencyAccount.overdueAmount': (row, company) =>
    sum(overdue(company, account(row, company)).map(({ open }) => open)),
  'CurrencyAccount.availableCredit': (row, company) =>
    row.creditLine ? rounded(row.creditLine - (owed(account(row, company))[0]?.value ?? 0)) : null,
  'CurrencyAccount.dailyReceivedAmount': (row, company) =>
    sum(
      of(account(row, company), 'paid')
        .filter(({ date }) => date === company.today())
        .map(({ amount }) => amount),
    ),

  'Query.customersGrouped': (args, company) =>
    grouped(
      company.search('Customer', 'customersGrouped', args).map((customer) => {
        const orders = company.list(customer, 'Order.customer');
        // Empty times are removed first, and the rest are sorted as text further down, which puts
        // the latest ISO time at the end. With no shipment the last element is undefined, and days
        // turns that into null.
        const shipped: string[] = company.list(customer, 'Shipment.customer.shippedAt').filter(Boolean);
        const days = (time?: string) => (time ? daysSince(company, time) : null);
        return {
          id: customer.id,
          name: customer.name,
          number: customer.number ?? null,
          phone: customer.phone ?? null,
          tax_inclusive: !!customer.taxInclusive,
          customer_type: customer.customerType ?? null,
          unused_deposit_amount: advanceLine(customer, company),
          first_overdue_interval: overdueDays(company, customer),
          latest_order_interval: days(lastMade(orders)?.createdAt),
          latest_shipment_interval: days(shipped.sort().at(-1)),
          currency_accounts: company.list(customer, 'currencyAccounts').map((each) => ({
            remainder_amount: company.read(each, 'remainderAmount'),
            currency_unit_label: company.read(each, 'currencyUnitLabel')?.zh_CN,
          })),
          contacts: company.list(customer, 'contacts').map(({ id, name, mobile }) => ({ id, name, mobile })),
          addresses: company
            .list(customer, 'addresses')
            .map(({ id, category, country, province, city, area, street }) => ({
              id,
              category,
              country,
              province,
              city,
              area,
              street,
            })),
        };
      }),
    ),

  /** The credit line belongs to the account in the company's main currency. */
  'Mutation.createCustomer': ({ creditLine, ...input }, company) => {
    // The customer is created first because the account is added by his new id. The credit line
    // was taken out of the input, as it is kept on the account; if it is missing or zero, no
    // account is added here.
    const customer = company.create('Customer', input);
    const currencyAccounts = [{ currencyUnit: 'rmb', creditLine }];
    return {
      customer: creditLine ? company.update('Customer', customer.id, { currencyAccounts }) : customer,
    };
  },
  'new CurrencyAccount': ({ customerId, currencyUnit }, company) => {
    // Account figures are filtered by currency, so a second account in the same currency would
    // repeat the sums of the first.
    if (accountsOf(company, customerId).some((account) => account.currencyUnit === currencyUnit))
      throw new Refusal('该货币账户已存在');
    return {};
  },
  /** Of two accounts in one currency the kept customer's stays: what is owed is counted by currency anyway. */
  'Mutation.mergeCustomers': ({ id, otherIds }, company) => {
    // The kept customer's id leads, so his accounts stand before those of the others when
    // keepFirst goes through the list. Doubles are settled before the customers themselves are
    // merged.
    const accounts = [id, ...otherIds].flatMap((each) => accountsOf(company, each));
    keepFirst(company, accounts, 'currencyUnit');
    company.merge('Customer', id, otherIds);
  },
  /** There is no reader here: every photo shows this card. */
  'Mutation.scanCustomer': () => ({
    name: '杭州云裳服饰有限公司',
    phone: '13757118826',
    address: '浙江省杭州市萧山区金城路 358 号',
    fax: '0571-82881234',
    email: 'buyer@yunshang.example',
  }),
  'Mutation.batchSortAddresses': ({ ids }, company) => {
    // The index becomes the position: ids sent as b, a store 0 for b and 1 for a.
    // Customer.addresses sorts by it and counts a missing position as 0, so an address that was
    // not in the list ties with the first one.
    for (const [position, id] of ids.entries()) {
      company.records.put({ ...company.need('Address', id), position });
    }
  },
  'Customer.addresses': (customer, company) =>
    company.records
      .leadingTo('Address', 'addressableId', customer.id)
      .toSorted((a, b) => (a.position ?? 0) - (b.position ?? 0)),
};
