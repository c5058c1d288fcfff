import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';

// What bills are made of. Merged ones still tell it, whoever asks: papers, lists, statements and reports.

export type Share = {
  amount: number;
  /** What it is for, also where money was charged beside the goods of a shipment. */
  document?: Row;
  orderId?: string;
  /** The bill that somebody has written by hand, which is merged by now or this very one. */
  charge?: Row;
};

/** What a bill keeps of each document, by its id. */
export type Kept = { type: string; amount: number; orderId?: string };

/** The shares of a bill by document; what was charged by hand has its own. */
export function sharesOf(bill: Row, company: Company): Share[] {
  const { __typename, id, documentIds, shares = {}, chargeIds = documentIds ? [] : [id] } = bill;
  const billed = Object.entries(shares as Record<string, Kept>).flatMap(
    ([documentId, { type, ...share }]) => {
      const document = company.find(type, documentId);
      return document ? { ...share, document } : [];
    },
  );
  const charged = (chargeIds as string[]).map((chargeId): Share => {
    const charge = company.records.get(__typename, chargeId)!;
    const document = company.find('Shipment', charge.shipmentId);
    return { amount: charge.amount, document, orderId: charge.associatedOrderId, charge };
  });
  return [...billed, ...charged];
}

/** The documents that a bill was made for. */
export const documentsOf = (bill: Row, company: Company): Row[] => [
  ...new Set(sharesOf(bill, company).flatMap(({ document }) => document ?? [])),
];

/** The shipment that a document is, or whose goods came back with it. */
export function shipmentOf(document: Row, company: Company): Row | undefined {
  if (document.__typename === 'Shipment') return document;
  return document.__typename === 'Refund' ? company.find('Shipment', document.shipmentId) : undefined;
}

export const shipmentsOf = (bill: Row, company: Company): Row[] =>
  documentsOf(bill, company).flatMap((document) => shipmentOf(document, company) ?? []);

/** Whose goods left with a shipment, or came back: it may have been merged of those for several orders. */
const ordersIn = ({ document, charge }: Share, company: Company): string[] => {
  const path = { Shipment: 'items.mergedOrders', Refund: 'items.orderItem.order' }[
    document?.__typename ?? ''
  ];
  return path && !charge ? company.list(document!, path).map(({ id }) => id) : [];
};

export const ordersOf = (bill: Row, company: Company): string[] => [
  ...new Set(
    sharesOf(bill, company).flatMap((share) => [share.orderId ?? [], ordersIn(share, company)].flat()),
  ),
];

/** What customers owe for an order or a shipment. */
export const billsAbout = (company: Company, id: string): Row[] => [
  ...new Set(
    ['associatedOrderId', 'orderIds', 'shipmentId', 'shipmentIds'].flatMap((key) =>
      company.records.leadingTo('Receivable', key, id),
    ),
  ),
];

/** What was charged by hand for an order or a shipment. */
export const chargesFor = (company: Company, id: string): Row[] =>
  billsAbout(company, id)
    .flatMap((bill) => sharesOf(bill, company))
    .flatMap(({ charge, orderId, document }) =>
      charge && [orderId, document?.id].includes(id) ? charge : [],
    );
