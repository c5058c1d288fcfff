/*
 * Handles what customers owe and what they pay: bills are created and merged, receipts, deductions
 * and refunds are booked, and lists of both are filtered and summed. A typed receipt goes through
 * receive, which makes one or two payments of it, and on to announce, which tells the sellers; a
 * payment over several bills goes through settle and ends in announce as well. What is still open
 * comes from remainderOf, and the status of a bill is derived from it. The filters are written for
 * a bill, and byBill lets receipts use them through the bill they belong to.
 */
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { tell } from './approvals.ts';
import { billOf, mergeBills, partsOf } from './bills.ts';
import { mainCurrency, rateBetween } from './currencies.ts';
import { endRefused, endSetOff, openAccount, pay, remainderOf, settle, useDeposits } from './payments.ts';
import { isGranted, permitted } from './permits.ts';
import { money, rounded, sum } from './quantities.ts';
import { numberOf, settled } from './shared.ts';
import { documentsOf, ordersOf, shipmentsOf } from './shares.ts';

type Input = Record<string, any>;

/**
 * Receipts and deductions are both items of a bill, told apart by a flag; an item without the flag
 * counts as a receipt.
 */
const received = (row: Row, company: Company, deduction: boolean) =>
  sum(
    company
      .list(row, 'items')
      .filter((item) => !!item.deduction === deduction)
      .map(({ amount }) => amount),
  );

/**
 * A row without a currency counts as rmb. Callers can pass their own figure for a row, as
 * receivablesMeta does with the remainder.
 */
export const amountsOf = (rows: readonly Row[], value: (row: Row) => number = ({ amount }) => amount) =>
  money(rows.map((row) => ({ value: value(row), currencyUnit: row.currencyUnit ?? 'rmb' })));

/** Sums that nobody asked for are left out. */
export const sumsOf =
  (counts: (row: Row) => boolean) =>
  ({ rows, args }: { rows: readonly Row[]; args: Input }) =>
    args.total === true || args.total === 'only_total' ? amountsOf(rows.filter(counts)) : [];

/** The variants of what was billed. */
export const variantsOf = (bill: Row, company: Company): Row[] =>
  partsOf(bill, company).flatMap(({ items }) =>
    Object.values(items ?? {}).flatMap((item) => {
      // An item may carry a reception line or a raw cloth transfer, and the variant is then named
      // there, otherwise on the item itself. One that leads to no variant adds nothing, as flatMap
      // drops the empty list.
      const goods = item.receptionItem ?? item.rawClothsTransfer ?? item;
      return company.find('ProductVariant', goods.productVariantId) ?? [];
    }),
  );

type Filter = (bill: Row, value: any, company: Company) => boolean;

/**
 * Makes a filter for one path of the variants: a bill passes as soon as one value there contains
 * the text, with upper and lower case told apart.
 */
const holding =
  (path: string): Filter =>
  (bill, text: string, company) =>
    variantsOf(bill, company).some((variant) =>
      company.list(variant, path).some((value) => value?.includes(text)),
    );

/** Filters by the goods that were billed, alike for what is owed on either side. */
export function byGoods(type: 'Receivable' | 'Payable') {
  const rules: Rules = {};
  const isNamed = holding('name');
  rules[`${type}?productNameCont`] = (bill, text, company) =>
    !!company.find('Product', bill.productId)?.name.includes(text) || isNamed(bill, text, company);
  rules[`${type}?colorCodeCont`] = holding('variantCode');
  rules[`${type}?patternColorCodeCont`] = holding('variantCode');
  // Bills without a tag are found by asking for 'none'.
  rules[`${type}?colorTag`] = ({ colorTag }, wanted) => (colorTag ?? 'none') === wanted;
  return rules;
}

/** Who sold it: those of the shipments, else those who look after the customer. */
const isSoldBy: Filter = (bill, ids: string[], company) => {
  const own: string[] = shipmentsOf(bill, company).flatMap(({ sellerIds = [] }) => sellerIds);
  // The customer's connectors stand in only where no shipment names a seller: with a on the
  // shipment and b on the customer, the bill is found for a and not for b.
  const sellers = own.length ? own : (company.find('Customer', bill.customerId)?.connectorIds ?? []);
  return sellers.some((id: string) => ids.includes(id));
};
const isOfCategory: Filter = (bill, category, company) =>
  shipmentsOf(bill, company).some(({ batchCategory }) => batchCategory === category);
const isForOrder: Filter = (bill, id, company) => ordersOf(bill, company).includes(id);
const isForShipment: Filter = (bill, wanted, company) =>
  documentsOf(bill, company).some(({ id }) => id === wanted);

/** A payment that belongs to no bill is its customer's. */
const byBill =
  (test: Filter): Filter =>
  (item, value, company) =>
    test(company.find('Receivable', item.receivableId) ?? item, value, company);

const internal = /^(货款|退货退款)$/;

/** What is paid back for a return lowers its credit; until the goods are in store, only the customer's account. */
function payBack(company: Company, { refundId, ...item }: Input) {
  const refund = company.need('Refund', refundId);
  const credit = billOf(company, refund);
  // The customer on the refund goes before one that was typed in.
  const customerId = refund.customerId ?? item.customerId;
  const currency = company.shape.textOf('CurrencyUnit', item.currencyUnit ?? mainCurrency(company));
  tell(company, [], refund, 'refund.pay_back', `退款 ${item.amount} ${currency}`);
  // Money going out is booked as a negative payment: 200 paid back becomes -200. The receivableId
  // is cleared because the bill meant here is the credit found through the refund, and the
  // overrides have to follow the spread to win over typed values.
  return pay(company, 'Receivable', credit, {
    ...item,
    customerId,
    refundId,
    receivableId: undefined,
    type: 'refund',
    amount: -item.amount,
  });
}

function receive(company: Company, { deductionAmount, accountId, ...item }: Input) {
  if (item.refundId) return [payBack(company, { ...item, accountId })];
  const bill = item.receivableId && company.need('Receivable', item.receivableId);
  if (!bill && !company.find('Customer', item.customerId)) throw new Refusal('请选择客户');
  if (!item.amount && !deductionAmount) throw new Refusal('请填写回款金额');
  // An item that is itself flagged as a deduction moves no money, so it gets no account.
  const made = item.amount
    ? [pay(company, 'Receivable', bill, { ...item, accountId: item.deduction ? null : accountId })]
    : [];
  if (!deductionAmount) return made;
  // The second payment shares bill and customer with the first, but names no account and does not
  // carry the images again. An amount of 900 with a deductionAmount of 100 is booked as two
  // payments, 900 and 100.
  const deduction = { ...item, amount: deductionAmount, deduction: true, images: undefined };
  return [...made, pay(company, 'Receivable', bill, deduction)];
}

/** Those who look after a customer hear that he has paid. */
function announce(company: Company, made: readonly Row[]) {
  // Deductions bring in no money, so they are not announced, yet they are returned with the rest.
  const receipts = made.filter(({ deduction }) => !deduction);
  // One message goes out for each customer, not for each receipt: 300 and 200 from the same
  // customer are told as 500. The currency named is that of the first receipt in the group.
  for (const [customerId, items = []] of Object.entries(
    Object.groupBy(receipts, (item) => item.customerId),
  )) {
    const sellers: string[] = company.find('Customer', customerId)?.connectorIds ?? [];
    const amount = rounded(sum(items.map((item) => item.amount)));
    const currency = company.shape.textOf('CurrencyUnit', items[0]!.currencyUnit);
    tell(company, sellers, items[0]!, 'receivableItem.create', `回款 ${amount} ${currency}`);
  }
  return { receivableItems: made };
}

/**
 * Sending a bill back with its debtAt unchanged needs no special right: the stored time is cut to
 * its first ten characters, so 2026-03-09 08:20 equals a sent 2026-03-09. Another day needs
 * update_core.
 */
export const receivables: Rules = {
  ...byGoods('Receivable'),
  'keeps Receivable': ['items'],
  'may createReceivableItem': permitted('ReceivableItem', 'create'),
  'may bulkCreateReceivableItems': permitted('ReceivableItem', 'create'),
  'may updateReceivable': ({ id, debtAt }, company) =>
    !debtAt ||
    debtAt === company.find('Receivable', id)?.debtAt?.slice(0, 10) ||
    isGranted(company, 'Receivable', 'update_core'),

  /** With the first bill in a currency the customer has an account in it. */
  'new Receivable': ({ customerId, currencyUnit }, company) => {
    openAccount(company, customerId, currencyUnit ?? 'rmb');
    return {};
  },
  /** A receipt belongs to the customer of its bill. */
  'new ReceivableItem': ({ receivableId }, company) => {
    // Looked up with find, because a receipt may come without a bill; customer and currency are
    // then undefined here.
    const bill = company.find('Receivable', receivableId);
    return {
      customerId: bill?.customerId,
      currencyUnit: bill?.currencyUnit,
      type: 'normal',
      receivedAt: company.now(),
    };
  },
  'voided ReceivableItem': endSetOff,
  'decided Receivable': endRefused,
  'decided ReceivableItem': endRefused,

  'Receivable?sellerIds': isSoldBy,
  'Receivable?batchCategory': isOfCategory,
  'Receivable?orderId': isForOrder,
  'Receivable?shipmentId': isForShipment,
  'Receivable?orderInvoiceTitleIdEq': (bill, id, company) =>
    [
      ...ordersOf(bill, company).map((orderId) => company.find('Order', orderId)),
      ...shipmentsOf(bill, company),
    ].some((document) => document?.invoiceTitleId === id),
  'Receivable.receivedAmount': (row, company) => received(row, company, false),
  'Receivable.deductionAmount': (row, company) => received(row, company, true),
  'Receivable.remainderAmount': remainderOf,
  'Receivable.status': (row, company) => settled(row.amount ?? 0, remainderOf(row, company)),
  'Receivable.taxInclusive': (row, company) =>
    row.taxInclusive ?? shipmentsOf(row, company).some((shipment) => company.read(shipment, 'taxInclusive')),
  'Receivable.hasRefundDeduction': (row, company) =>
    company.list(row, 'items').some(({ deduction, type }) => deduction && type === 'refund'),
  'Receivable.receiveableNumber': ({ receiveableType, receiveableId, ...bill }, company) =>
    receiveableId
      ? numberOf(company, receiveableType, receiveableId)
      : documentsOf(bill as Row, company)
          .map(({ number }) => number)
          .join('、') || null,
  'Query.receivablesMeta': ({ ids }, company) => {
    // Ids that lead to no bill are skipped without a refusal.
    const bills = (ids ?? []).flatMap((id: string) => company.find('Receivable', id) ?? []);
    // Received is worked out as amount less remainder, not summed from the items, so that the
    // totals fit together: a bill of 1000 with 300 open counts 700 as received.
    return {
      totalAmounts: amountsOf(bills),
      receivedAmounts: amountsOf(bills, (bill) => rounded((bill.amount ?? 0) - remainderOf(bill, company))),
      remainderAmounts: amountsOf(bills, (bill) => remainderOf(bill, company)),
    };
  },
  /** Funds that the company's server uses itself. */
  'FundType?internTrue': ({ name }, wanted) => internal.test(name) === wanted,

  /** Says only whether sums are wanted. */
  'ReceivableItem?total': () => true,
  'ReceivableItem?orderId': byBill(isForOrder),
  'ReceivableItem?shipmentId': byBill(isForShipment),
  'ReceivableItem?sellerIds': byBill(isSoldBy),
  'ReceivableItem?batchCategory': byBill(isOfCategory),
  'ReceivableItem.reverse': ({ amount }) => amount < 0,
  'ReceivableItem.receivableItemType': (item, company) => ({
    name: company.shape.textOf('ReceivableItemType', item.type ?? 'normal'),
  }),
  'ReceivableItemPage.count': ({ rows }) => rows.length,
  'ReceivableItemPage.receivedAmounts': sumsOf(({ deduction }) => !deduction),
  'ReceivableItemPage.deductionAmounts': sumsOf(({ deduction }) => !!deduction),

  'Query.latestExchangeRate': ({ currencyUnit, toCurrencyUnit }, company) => {
    const exchangeRate = rateBetween(company, currencyUnit, toCurrencyUnit);
    return exchangeRate ? { currencyUnit, toCurrencyUnit, exchangeRate } : null;
  },

  /** What is charged beside the goods of a shipment is in its currency, and belongs to its order. */
  'Mutation.createReceivable': ({ receiveableType, receiveableId, ...input }, company) => {
    // Any type but Order is taken to be a shipment. Without an id there is no shipment, and about
    // adds nothing below.
    const shipment = receiveableId && receiveableType !== 'Order' && company.need('Shipment', receiveableId);
    const about = shipment && {
      shipmentId: shipment.id,
      associatedOrderId: shipment.orderId,
      currencyUnit: shipment.currencyUnit ?? mainCurrency(company),
    };
    // What comes from the shipment follows the input in the spread, so a typed currency gives way
    // to the shipment's.
    const receivable = company.create('Receivable', {
      ...input,
      ...about,
      receiveableType,
      receiveableId,
      takeIntoOverdue: true,
    });
    // These calls have to follow the creation, as they are given the order and the shipment read
    // from the new bill.
    useDeposits(company, receivable.associatedOrderId);
    useDeposits(company, receivable.shipmentId);
    return { receivable };
  },
  'Mutation.mergeReceivable': ({ ids, ...about }, company) => ({
    receivable: mergeBills(company, ids, about),
  }),
  'Mutation.createReceivableItem': (input, company) => announce(company, receive(company, input)),
  /** Each payment is the customer's of its own bill. */
  'Mutation.bulkCreateReceivableItems': ({ receivableIds, totalAmount, ...about }, company) =>
    announce(company, settle(company, 'Receivable', receivableIds, totalAmount, about)),
};
