import { hasLeft } from '../../App/Utilities/shipmentSteps.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { convert, mainCurrency, rateBetween, rebook } from './currencies.ts';
import { processingOf } from './grades.ts';
import { openAccount, type Side, useDeposits } from './payments.ts';
import { money, rounded, sum } from './quantities.ts';
import { partner } from './shared.ts';
import { type Kept, ordersOf, type Share, sharesOf, shipmentsOf } from './shares.ts';
import { goodsAmount, worthOf } from './shipments.ts';

// What customers owe and what the company owes for its documents. The two sides mirror each other.

type Debt = {
  side: Side;
  /** 款项类型: a `FundType` or a `PayableType`. */
  type: string;
  amount: number;
  currencyUnit: string;
  /** When it arose; now, unless the document tells. */
  at?: string | null;
  /** Who owes it or is owed, and for what. */
  about: Record<string, unknown>;
};

const day = 86_400_000;

/** One sum where all lines have one currency, else one in the main currency. */
function inOneCurrency(company: Company, amounts: Parameters<typeof money>[0], rate?: number | null) {
  const sums = money(amounts);
  if (sums.length < 2) return { amount: sums[0]?.value ?? 0, currencyUnit: sums[0]?.currencyUnit ?? 'rmb' };
  const main = mainCurrency(company);
  const converted = sums.map(({ value, currencyUnit }) => convert(company, value, currencyUnit, main, rate));
  return { amount: sum(converted), currencyUnit: main };
}

/** What is owed for each kind of document as it stands now; nothing before the goods have moved. */
const debts: Record<string, (document: Row, company: Company) => Debt | false> = {
  Shipment: (shipment, company) =>
    hasLeft(shipment.status) &&
    !shipment.free &&
    !!shipment.customerId && {
      side: 'Receivable',
      type: '货款',
      amount: goodsAmount(shipment, company),
      currencyUnit: shipment.currencyUnit ?? 'rmb',
      at: shipment.shippedAt,
      about: {
        customerId: shipment.customerId,
        associatedOrderId: shipment.orderId,
        shipmentId: shipment.id,
        takeIntoOverdue: true,
      },
    },
  Refund: (refund, company) =>
    !!refund.inStoredAt &&
    (refund.refundType ?? 'return') === 'return' && {
      side: 'Receivable',
      type: '退货退款',
      amount: -(company.read(refund, 'sumRefundedMoney') ?? 0),
      currencyUnit: refund.currencyUnit ?? 'rmb',
      at: refund.inStoredAt,
      about: {
        customerId: refund.customerId ?? company.read(refund, 'shipment')?.customerId,
        // The shipment may have been merged of those for several orders.
        associatedOrderId:
          refund.orderId ??
          company.read(refund, 'items.orderItem.order')?.id ??
          company.read(refund, 'shipment')?.orderId,
        reason: refund.reason,
      },
    },
  Reception: (reception, company) =>
    !!reception.arrivedAt &&
    !!(reception.factoryId ?? reception.supplierId) &&
    !reception.rawClothsReceptionId && {
      side: 'Payable',
      type: '加工应付',
      ...inOneCurrency(
        company,
        company
          .list(reception, 'items')
          .map((line) => ({ value: processingOf(line), currencyUnit: line.currencyUnit ?? 'rmb' })),
        reception.exchangeRate,
      ),
      at: reception.arrivedAt,
      about: {
        receiverType: reception.factoryId ? 'Factory' : 'Supplier',
        receiverId: reception.factoryId ?? reception.supplierId,
        associatedOrderId: reception.orderId,
      },
    },
  /** Paid for with its purchase, if it has one. */
  RawClothsShipment: () => false,
  RawClothsTransfer: (transfer, company) => {
    const factoryId = company.read(transfer, 'fromStock')?.factoryId;
    return (
      !!factoryId &&
      (!!transfer.financialQuantities?.length || !!transfer.detailPrice) && {
        side: 'Payable',
        type: '加工应付',
        amount: company.read(transfer, 'financialAmount'),
        currencyUnit: transfer.currencyUnit ?? 'rmb',
        about: {
          receiverType: 'Factory',
          receiverId: factoryId,
          associatedOrderId: company.read(transfer, 'production')?.orderId,
          ...(transfer.productionId && { payeeType: 'Production', payeeId: transfer.productionId }),
        },
      }
    );
  },
  RawClothsReception: (purchase, company) =>
    company.read(purchase, 'status') === 'arrived' && {
      side: 'Payable',
      type: '采购应付',
      amount: sum(company.list(purchase, 'items.financialAmount')),
      currencyUnit: purchase.currencyUnit ?? 'rmb',
      at: purchase.handledAt,
      about: {
        receiverType: purchase.shipperType ?? 'Supplier',
        receiverId: purchase.shipperId,
        associatedOrderId: purchase.orderId,
      },
    },
  /** What is exchanged comes again. */
  PurchaseRefund: (refund, company) =>
    refund.status.endsWith('_finished') &&
    refund.refundType !== 'exchange' && {
      side: 'Payable',
      type: '采购退款',
      amount: -sum(company.list(refund, 'items.refundedMoney')),
      currencyUnit: refund.currencyUnit ?? 'rmb',
      about: {
        receiverType: refund.shipperType ?? 'Supplier',
        receiverId: refund.shipperId,
        associatedOrderId: refund.orderId,
      },
    },
  Sample: (sample, company) => {
    const amount = company.read(sample, 'actualSumPrice');
    return (
      !!amount &&
      !!sample.factoryId && {
        side: 'Payable',
        type: '加工应付',
        amount,
        currencyUnit: 'rmb',
        about: {
          receiverType: 'Factory',
          receiverId: sample.factoryId,
          payeeType: 'Sample',
          payeeId: sample.strikeOffItemId,
        },
      }
    );
  },
};

const sideOf = (document: Row): Side =>
  document.__typename === 'Shipment' || document.__typename === 'Refund' ? 'Receivable' : 'Payable';

/** A line of a document under the name that a statement gives it, with what it came to. */
type Part = { type: string; amount: number; items: Record<string, Row> };

/** The grades of a processed line; one for all that came, until they are agreed. */
const gradesOf = (line: Row, about: Record<string, Row>): Part[] => {
  const { receivedQuantity, receivedBatchCount, quantityUnit, detailPrice } = line;
  const whole = { mode: 'general', generalQuantity: receivedQuantity ?? line.quantity, quantityUnit };
  const grades = line.financialQuantities?.length
    ? line.financialQuantities
    : [{ ...whole, generalBatchCount: receivedBatchCount, generalPrice: detailPrice }];
  return grades.map((grade: Row) => ({
    type: 'ReceptionItem',
    amount: processingOf({ ...line, financialQuantities: [grade] }),
    items: { financialQuantity: { ...grade, ...about } },
  }));
};

const splits: Record<string, (line: Row, company: Company) => Part[]> = {
  Shipment: (line, company) => [
    { type: 'ShipmentItem', amount: worthOf(line, company), items: { shipmentItem: line } },
  ],
  Refund: (line, company) => [
    { type: 'RefundItem', amount: -company.read(line, 'refundedMoney'), items: { refundItem: line } },
  ],
  Reception: (line) => gradesOf(line, { receptionItem: line }),
  RawClothsReception: (line, company) => [
    {
      type: 'ReceptionItem',
      amount: company.read(line, 'financialAmount'),
      items: { rawClothsReceptionItem: line },
    },
  ],
  PurchaseRefund: (line, company) => [
    {
      type: 'PurchaseRefundItem',
      amount: -company.read(line, 'refundedMoney'),
      items: { purchaseRefundItem: line },
    },
  ],
};

/** What a share was billed for, line by line. */
function linesOf({ document, charge }: Share, company: Company): Part[] {
  if (!document || charge) return [];
  if (document.__typename === 'RawClothsTransfer') return gradesOf(document, { rawClothsTransfer: document });
  const split = splits[document.__typename];
  return split ? company.list(document, 'items').flatMap((line) => split(line, company)) : [];
}

/** What a bill was made for, line by line. What was charged by hand has no goods, nor has what comes of rounding. */
export const partsOf = (bill: Row, company: Company): (Share & Partial<Part>)[] =>
  sharesOf(bill, company).flatMap((share) => {
    const goods = linesOf(share, company);
    const rest = rounded(share.amount - sum(goods.map(({ amount }) => amount)));
    return [...goods, ...(rest || !goods.length ? [{ amount: rest }] : [])].map((part) => ({
      ...share,
      ...part,
    }));
  });

/** The bill that a document is part of; merged ones keep a share for each of theirs. */
export const billOf = (company: Company, document: Row): Row | undefined =>
  company.records.leadingTo(sideOf(document), 'documentIds', document.id)[0];

/** What was used of a deposit was booked by nobody, and goes with its bill. */
const isOwn = ({ type }: Row) => type !== 'advance';

/**
 * What a customer got back while there was no credit for his goods, as before they are in store or while they are counted
 * anew: it lowers their credit as soon as there is one.
 */
const paidEarly = ({ __typename, id }: Row, company: Company) =>
  __typename === 'Refund'
    ? company.records.leadingTo('ReceivableItem', 'refundId', id).filter(({ receivableId }) => !receivableId)
    : [];

const putOn = ({ id, currencyUnit }: Row, item: Row, company: Company) =>
  company.records.put({ ...item, receivableId: id, ...rebook(company, item, currencyUnit) });

/** The payments that keep a document from being voided: of a merged bill only where the others don't take them up. */
export function paymentsOf(document: Row, company: Company): Row[] {
  const known = billOf(company, document);
  const paid = known ? company.list(known, 'items').filter(isOwn) : paidEarly(document, company);
  if (!known?.isMerged) return paid;
  const rest = rounded(known.amount - known.shares[document.id].amount);
  return sum(paid.map(({ amount }) => amount)) > Math.max(rest, 0) ? paid : [];
}

/** The rate to the main currency, as it was agreed on for the document. */
const rateOf = (company: Company, { exchangeRate }: Row, currencyUnit: string) => {
  const main = mainCurrency(company);
  return currencyUnit === main ? 1 : exchangeRate || rateBetween(company, currencyUnit, main);
};

function make(company: Company, document: Row, { side, type, at, about, ...debt }: Debt) {
  const kind = side === 'Receivable' ? 'FundType' : 'PayableType';
  const debtAt = at ?? company.now();
  const owner =
    side === 'Receivable'
      ? company.find('Customer', about.customerId as string)
      : partner(company, about.receiverType as string, about.receiverId as string);
  const interval = owner?.billingInterval;
  const made = company.create(side, {
    ...debt,
    exchangeRate: rateOf(company, document, debt.currencyUnit),
    [side === 'Receivable' ? 'fundTypeId' : 'payableTypeId']: company
      .all(kind)
      .find(({ name }) => name === type)?.id,
    ...(side === 'Receivable'
      ? { receiveableType: document.__typename, receiveableId: document.id }
      : { payeeType: document.__typename, payeeId: document.id }),
    debtAt,
    dueAt: typeof interval === 'number' ? company.timeOf(Date.parse(debtAt) + interval * day) : null,
    ...about,
  });
  return company.records.put({
    ...made,
    documentIds: [document.id],
    shares: {
      [document.id]: {
        type: document.__typename,
        amount: debt.amount,
        orderId: about.associatedOrderId as string | undefined,
      } satisfies Kept,
    },
  });
}

/** A merged bill is found by all that it is about. */
const listed = (bill: Row, company: Company): Row => ({
  ...bill,
  orderIds: ordersOf(bill, company),
  shipmentIds: shipmentsOf(bill, company).map(({ id }) => id),
});

/** Takes a document out of its bill, which ends with it unless it was merged with others. */
function drop(company: Company, document: Row, bill: Row) {
  const { [document.id]: share, ...shares } = bill.shares;
  if (bill.isMerged) {
    if (paymentsOf(document, company).length) throw new Refusal('合并的应收已有回款，请先作废回款');
    const documentIds = bill.documentIds.filter((id: string) => id !== document.id);
    const amount = rounded(bill.amount - share.amount);
    company.records.put(listed({ ...bill, documentIds, shares, amount }, company));
    return;
  }
  for (const item of company.list(bill, 'items')) {
    if (!isOwn(item)) company.void(item.__typename, item.id);
    // What was paid back waits for the next credit.
    else if (item.refundId === document.id) company.records.put({ ...item, receivableId: null });
  }
  company.void(bill.__typename, bill.id);
}

/**
 * Keeps the bill of a document to what the document says now: makes, changes or voids it. To be called after every change
 * of a price, of a quantity, or of how far the document has come.
 */
export function bill(company: Company, { __typename, id }: Row): Row | undefined {
  const document = company.records.get(__typename, id)!;
  const purchase = /^(Reception|RawClothsShipment)$/.test(__typename) && document.rawClothsReceptionId;
  // How much of a purchase has come decides what is owed for it.
  if (purchase) return bill(company, company.records.get('RawClothsReception', purchase)!);
  const debt = !document.deletedAt && debts[__typename]!(document, company);
  const known = billOf(company, document);
  if (!debt) {
    if (!known) return undefined;
    drop(company, document, known);
    // What had been paid on it in advance settles the next one.
    for (const paidFor of known.orderIds ?? [known.associatedOrderId]) useDeposits(company, paidFor);
    return undefined;
  }
  if (!known && !debt.amount) return undefined;
  const owed = known ? follow(company, document, known, debt) : make(company, document, debt);
  const orderIds = ordersOf(owed, company);
  const made = orderIds.length > 1 ? company.records.put({ ...owed, orderIds }) : owed;
  if (!known) for (const item of paidEarly(document, company)) putOn(made, item, company);
  for (const paidFor of [...orderIds, id]) useDeposits(company, paidFor);
  return made;
}

function follow(company: Company, document: Row, known: Row, { currencyUnit, amount }: Debt) {
  const { id } = document;
  if (currencyUnit !== known.currencyUnit && (known.isMerged || company.list(known, 'items').length)) {
    throw new Refusal('已有回款、付款或合并的账单，不能修改货币单位');
  }
  if (known.customerId) openAccount(company, known.customerId, currencyUnit);
  return company.records.put({
    ...known,
    currencyUnit,
    exchangeRate: rateOf(company, document, currencyUnit),
    shares: { ...known.shares, [id]: { ...known.shares[id], amount } },
    amount: rounded(known.amount - known.shares[id].amount + amount),
  });
}

/** For a document that was voided. */
export const billed = (document: Row, company: Company) => {
  bill(company, document);
};

/**
 * Makes one bill of several. It keeps the share of each document, so that a later price moves only that; the payments move
 * along, and are the new customer's.
 */
export function mergeBills(company: Company, ids: readonly string[], about: Record<string, unknown>) {
  const merged = [...new Set(ids)].map((id) => company.need('Receivable', id));
  if (merged.length < 2) throw new Refusal('请至少选中两个应收记录');
  if (new Set(merged.map(({ currencyUnit }) => currencyUnit)).size > 1) {
    throw new Refusal('请选择同一个货币单位的应收记录进行合并');
  }
  const common = (key: string) =>
    new Set(merged.map((each) => each[key])).size === 1 ? merged[0]![key] : null;
  const dueDays: string[] = merged.flatMap(({ dueAt }) => dueAt || []);
  const made = company.create('Receivable', {
    ...about,
    amount: sum(merged.map(({ amount }) => amount)),
    currencyUnit: merged[0]!.currencyUnit,
    exchangeRate: about.exchangeRate ?? common('exchangeRate'),
    dueAt: about.dueAt ?? dueDays.sort((one, other) => one.localeCompare(other))[0],
    associatedOrderId: common('associatedOrderId'),
    shipmentId: common('shipmentId'),
    takeIntoOverdue: merged.some(({ takeIntoOverdue }) => takeIntoOverdue !== false),
  });
  const whole = {
    ...made,
    isMerged: true,
    documentIds: merged.flatMap(({ documentIds = [] }) => documentIds),
    shares: Object.assign({}, ...merged.map(({ shares }) => shares)),
    chargeIds: merged.flatMap((each) =>
      sharesOf(each, company).flatMap(({ charge }) => (charge ? charge.id : [])),
    ),
  };
  const bill = company.records.put(listed(whole, company));
  for (const each of merged) {
    for (const item of company.list(each, 'items')) {
      company.records.put({ ...item, receivableId: bill.id, customerId: bill.customerId });
    }
    company.void('Receivable', each.id);
  }
  for (const orderId of bill.orderIds) useDeposits(company, orderId);
  return bill;
}

export const bills: Rules = {
  'Shipment.receivable': (shipment, company) => billOf(company, shipment) ?? null,
  'Refund.refundReceivable': (refund, company) => billOf(company, refund) ?? null,
  'RawClothsReception.payable': (purchase, company) => billOf(company, purchase) ?? null,
};
