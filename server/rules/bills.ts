import { hasLeft } from '../../App/Utilities/shipmentFlow.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { convert, mainCurrency } from './currencies.ts';
import { processingOf } from './payables.ts';
import { money, rounded, sum } from './quantities.ts';
import { partner } from './shared.ts';
import { goodsAmount } from './shipments.ts';

// What customers owe and what the company owes for its documents. The two sides mirror each other.

type Side = 'Receivable' | 'Payable';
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
      amount: -company.read(refund, 'sumMoney'),
      currencyUnit: refund.currencyUnit ?? 'rmb',
      at: refund.inStoredAt,
      about: {
        customerId: refund.customerId ?? company.read(refund, 'shipment')?.customerId,
        associatedOrderId: refund.orderId ?? company.read(refund, 'shipment')?.orderId,
        reason: refund.reason,
      },
    },
  Reception: (reception, company) =>
    !!reception.arrivedAt &&
    !!reception.factoryId &&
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
        receiverType: 'Factory',
        receiverId: reception.factoryId,
        associatedOrderId: reception.orderId,
      },
    },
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
      amount: -company.read(refund, 'totalAmount'),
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

/** The bill that a document is part of; merged ones keep a share for each of theirs. */
export const billOf = (company: Company, document: Row): Row | undefined =>
  company.records.leadingTo(sideOf(document), 'documentIds', document.id)[0];

export const isMerged = (bill: Row) => bill.documentIds?.length > 1;

/** What was used of a deposit was booked by nobody, and goes with its bill. */
const isOwn = ({ type }: Row) => type !== 'advance';

/** The payments that keep a document from being voided. */
export function paymentsOf(document: Row, company: Company): Row[] {
  const known = billOf(company, document);
  return known && !isMerged(known) ? company.list(known, 'items').filter(isOwn) : [];
}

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
    shares: { [document.id]: debt.amount },
  });
}

/** Takes a document out of its bill, which ends with the last of them. */
function drop(company: Company, document: Row, bill: Row) {
  const { [document.id]: share = 0, ...shares } = bill.shares;
  if (isMerged(bill)) {
    const documentIds = bill.documentIds.filter((id: string) => id !== document.id);
    company.records.put({ ...bill, documentIds, shares, amount: rounded(bill.amount - share) });
    return;
  }
  for (const item of company.list(bill, 'items')) if (!isOwn(item)) company.void(item.__typename, item.id);
  company.void(bill.__typename, bill.id);
}

/**
 * Keeps the bill of a document to what the document says now: makes, changes or voids it. To be called after every change
 * of a price, of a quantity, or of how far the document has come.
 */
export function bill(company: Company, { __typename, id }: Row): Row | undefined {
  const document = company.records.get(__typename, id)!;
  const debt = !document.deletedAt && debts[__typename]!(document, company);
  const known = billOf(company, document);
  if (!debt) {
    if (known) drop(company, document, known);
    return undefined;
  }
  if (!known) return debt.amount ? make(company, document, debt) : undefined;
  const { currencyUnit } = debt;
  if (currencyUnit !== known.currencyUnit && (isMerged(known) || company.list(known, 'items').length)) {
    throw new Refusal('已有回款、付款或合并的账单，不能修改货币单位');
  }
  return company.records.put({
    ...known,
    currencyUnit,
    shares: { ...known.shares, [id]: debt.amount },
    amount: rounded(known.amount - (known.shares[id] ?? 0) + debt.amount),
  });
}

/** For a document that was voided. */
export const billed = (document: Row, company: Company) => {
  bill(company, document);
};

export const bills: Rules = {
  'Shipment.receivable': (shipment, company) => billOf(company, shipment) ?? null,
  'Refund.refundReceivable': (refund, company) => billOf(company, refund) ?? null,
  'RawClothsReception.payable': (purchase, company) => billOf(company, purchase) ?? null,
};
