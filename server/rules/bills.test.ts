/*
 * Checks which documents give rise to a bill, for how much and to whom, and how that bill follows
 * later changes. A table of cases makes one document each and passes it to `bill`; two longer
 * tests then change prices, payments and lines and look again. All work on one seeded server that
 * is reset before each test, so amounts can be compared exactly and whole lists can be expected.
 */
import { createServer } from '../createServer.ts';
import type { Row } from '../engine/records.ts';
import { bill } from './bills.ts';
import { takeBack } from './rollMoves.ts';

/**
 * The names of the fund and payable types have to be those that `bill` gives its debts, as it
 * finds their ids by name. The intervals of 30 and 60 days lead to due dates, and the rate of 7
 * turns dollars into the main currency.
 */
const server = createServer({
  seed: (company) => {
    company.create('Customer', { id: 'yunshang', name: '云裳', billingInterval: 30 });
    company.create('Factory', { id: 'xingda', name: '兴达染整', billingInterval: 60 });
    company.create('Supplier', { id: 'huamei', name: '华美' });
    company.create('ProductVariant', { id: 'twill', name: '斜纹布', quantityUnit: 'meter' });
    company.create('ExchangeRate', { currencyUnit: 'usd', toCurrencyUnit: 'rmb', exchangeRate: 7 });
    for (const name of ['货款', '退货退款']) company.create('FundType', { name });
    for (const name of ['加工应付', '采购应付', '采购退款']) company.create('PayableType', { name });
    company.create('RawClothsStock', { id: 'there', factoryId: 'xingda', productVariantId: 'twill' });
  },
});
const { company } = server;
// Needed by the last test in particular, which expects exactly two payables among all there are.
beforeEach(() => server.reset());

const goods = { productVariantId: 'twill', quantityUnit: 'meter' };
/**
 * Fetches a record as it is stored at this moment; one held from before a change would still show
 * the old values.
 */
const now = ({ __typename, id }: Row) => company.records.get(__typename, id)!;

/** A shipment of 50 metres. */
function shipped(line: object = {}, about: object = {}) {
  // `line` changes the goods and `about` the shipment. Both are spread last, so a case can
  // override any default, even the status.
  const shipment = company.create('Shipment', {
    customerId: 'yunshang',
    status: 'shipped',
    shippedAt: '2026-12-01T09:00:00+08:00',
    currencyUnit: 'rmb',
    items: [{ ...goods, quantity: 50, price: 10, ...line }],
    ...about,
  });
  // The line gets its id when the shipment is created, and the roll below needs that id to point
  // to it.
  const [item] = company.list(shipment, 'items');
  company.create('BatchCloth', {
    productVariantId: 'twill',
    unifieldLabelValue: 50,
    unifieldLabelUnit: 'meter',
    shipmentItemId: item.id,
  });
  return shipment;
}

/**
 * Agreed figures that differ from what was received: 90 at 3 comes to 270, where 100 received at
 * 2.5 would be 250. The amount thus shows which of the two was used.
 */
const grade = { mode: 'general', generalQuantity: 90, generalBatchCount: 2, generalPrice: 3 };

// Each case has a name, a function that makes the document, and the fields to be found on its
// bill, or undefined if there must be none. It is a function because the table is built before any
// reset, while the document has to be made after it. With 13 percent tax left out of the price,
// 500 becomes 565; the two grades in different currencies come to 270 + 10 * 7 = 340.
test.each<[string, () => Row, object | undefined]>([
  ['goods that left', () => shipped(), { amount: 500, customerId: 'yunshang', fundType: '货款' }],
  ['tax that the price leaves out', () => shipped({ taxRate: 13 }), { amount: 565 }],
  ['tax within the price', () => shipped({ taxRate: 13, taxInclusive: true }), { amount: 500 }],
  [
    'dollars',
    () => shipped({}, { currencyUnit: 'usd', toCurrencyUnit: 'rmb' }),
    { amount: 500, currencyUnit: 'usd' },
  ],
  ['a gift', () => shipped({}, { free: true }), undefined],
  ['what is still being picked', () => shipped({}, { status: 'picking', shippedAt: null }), undefined],
  [
    'a return that is in store',
    () => {
      // The line says 3 metres, but the roll taken back below has 2.5. The expected -25 is 2.5 *
      // 10, so what counts is what really came.
      const refund = company.create('Refund', {
        customerId: 'yunshang',
        inStoredAt: company.now(),
        items: [{ ...goods, quantity: 3, price: 10 }],
      });
      const size = { unifieldLabelValue: 2.5, unifieldLabelUnit: 'meter' };
      const roll = company.create('BatchCloth', { productVariantId: 'twill', ...size });
      // Has to come before `bill` reads the refund, since it ties the roll to the line.
      takeBack(company, company.list(refund, 'items')[0], roll, refund);
      return refund;
    },
    { amount: -25, fundType: '退货退款' },
  ],
  [
    'processing by received goods',
    () =>
      company.create('Reception', {
        factoryId: 'xingda',
        arrivedAt: company.now(),
        items: [{ ...goods, receivedQuantity: 100, detailPrice: 2.5 }],
      }),
    { amount: 250, receiverType: 'Factory', receiverId: 'xingda', payableType: '加工应付' },
  ],
  [
    'what a supplier delivered without a purchase',
    () =>
      company.create('Reception', {
        supplierId: 'huamei',
        arrivedAt: company.now(),
        items: [{ ...goods, receivedQuantity: 100, detailPrice: 2.5 }],
      }),
    { amount: 250, receiverType: 'Supplier', receiverId: 'huamei' },
  ],
  [
    'processing by agreed grades, of which one is in dollars',
    () =>
      company.create('Reception', {
        factoryId: 'xingda',
        arrivedAt: company.now(),
        items: [
          { ...goods, receivedQuantity: 100, detailPrice: 2.5, financialQuantities: [grade] },
          { ...goods, receivedQuantity: 10, detailPrice: 1, currencyUnit: 'usd' },
        ],
      }),
    { amount: 340, currencyUnit: 'rmb' },
  ],
  [
    'a transfer with its grades',
    () => company.create('RawClothsTransfer', { fromStockId: 'there', financialQuantities: [grade] }),
    { amount: 270, receiverId: 'xingda' },
  ],
  [
    'a purchase that arrived',
    () =>
      company.create('RawClothsReception', {
        status: 'arrived',
        shipperType: 'Supplier',
        shipperId: 'huamei',
        items: [{ ...goods, purchasedQuantity: 100, price: 8.5 }],
      }),
    { amount: 850, receiverType: 'Supplier', receiverId: 'huamei', payableType: '采购应付' },
  ],
  [
    'money that a supplier gives back',
    () =>
      company.create('PurchaseRefund', {
        refundType: 'financial',
        status: 'financial_finished',
        shipperId: 'huamei',
        items: [{ ...goods, quantity: 20, price: 8.5 }],
      }),
    { amount: -170, payableType: '采购退款' },
  ],
  [
    'goods that were to go back to a supplier, and are still here',
    () =>
      company.create('PurchaseRefund', {
        status: 'return_finished',
        shipperId: 'huamei',
        items: [{ ...goods, quantity: 20, price: 8.5 }],
      }),
    undefined,
  ],
])('%s', (_, make, expected) => {
  const made = bill(company, make());
  // Ids of types are generated, so they are turned into names to compare with. A bill has only one
  // of the two, and the other name stays undefined.
  const shown = made && {
    ...made,
    fundType: company.find('FundType', made.fundTypeId)?.name,
    payableType: company.find('PayableType', made.payableTypeId)?.name,
  };
  // Only the fields named in the case are compared; the rest of the bill may be anything.
  if (expected) expect(shown).toMatchObject(expected);
  else expect(shown).toBeUndefined();
  // One that the contract doesn't know would keep the whole list from everybody.
  if (made?.payeeType) expect(company.shape.enumValues('PayeeType')).toContain(made.payeeType);
});

test('a bill follows its document: a new price changes it, a step back or a void ends it', () => {
  const shipment = shipped();
  // The id is kept to show below that a new price changes this same bill and doesn't make another.
  const { id, debtAt, dueAt } = bill(company, shipment)!;
  // The debt arises when the goods are shipped, and 30 days after 1 December is 31 December, at
  // the same hour.
  expect([debtAt, dueAt]).toEqual([shipment.shippedAt, '2026-12-31T09:00:00+08:00']);
  // 50 metres at 12 make the 600 expected next.
  company.update('ShipmentItem', company.list(shipment, 'items')[0].id, { price: 12 });
  expect(bill(company, shipment)).toMatchObject({ id, amount: 600 });
  // A payment on the bill now stands in the way of voiding the shipment, until it is voided
  // itself.
  company.create('ReceivableItem', { receivableId: id, amount: 100 });
  expect(() => company.void('Shipment', shipment.id)).toThrow('请先作废关联数据');
  company.void('ReceivableItem', company.all('ReceivableItem')[0]!.id);
  company.void('Shipment', shipment.id);
  // Read anew, as `bill` returned the record before it was voided.
  expect(now({ __typename: 'Receivable', id }).deletedAt).toBeTruthy();
});

test('a line of a delivery that is voided is owed no longer, by itself or on its purchase', () => {
  // 100 metres at 8.5 make the 850 owed to the supplier.
  const purchase = company.create('RawClothsReception', {
    status: 'arrived',
    handledAt: company.now(),
    shipperType: 'Supplier',
    shipperId: 'huamei',
    items: [{ ...goods, purchasedQuantity: 100, price: 8.5 }],
  });
  // Two deliveries of 60 and 40 metres: the first belongs to the purchase and is owed through it,
  // the second is processing owed to a factory, 100 * 2 = 200.
  const deliveries = [{ rawClothsReceptionId: purchase.id }, { factoryId: 'xingda' }].map((about) =>
    company.create('Reception', {
      ...about,
      arrivedAt: company.now(),
      items: [60, 40].map((receivedQuantity) => ({ ...goods, receivedQuantity, detailPrice: 2 })),
    }),
  );
  // For the first delivery this makes the bill of its purchase, not one of its own.
  for (const delivery of deliveries) bill(company, delivery);
  // A function, so that the amounts are read again after the lines are voided.
  const owed = () => company.all('Payable').map(({ amount }) => amount);
  expect(owed()).toEqual([850, 200]);
  // Takes away the 40 metres of each, leaving 60 * 8.5 = 510 and 60 * 2 = 120. `bill` isn't called
  // here again, so voiding a line has to bring the amounts up to date by itself.
  for (const delivery of deliveries) company.void('ReceptionItem', company.list(delivery, 'items')[1].id);
  expect(owed()).toEqual([510, 120]);
});
