/*
 * Checks figures that the server derives from linked records: totals, balances, prices, combined
 * papers, reports and search results. Each test creates its own records and then compares what a
 * path, a query rule or a search gives. They share one company, so records of earlier tests are
 * still there in later ones; a test must therefore narrow its questions by its own ids, warehouses
 * or dates.
 */
import { createServer } from '../createServer.ts';
import type { Row } from '../engine/records.ts';

const { company } = createServer();
/**
 * Fetches the record anew by type and id, so a row that was kept from before a later change can
 * still be passed in.
 */
const read = (row: Row, path: string) => company.read(company.need(row.__typename, row.id), path);

/** What a record shows because others point to it; screens never send these figures. */
test('figures follow from the rolls, lines and payments that lead to a record', () => {
  const variant = company.create('ProductVariant', { name: '斜纹布', quantityUnit: 'meter' });
  const line = { productVariantId: variant.id, quantity: 100, price: 12 };
  // The second line keeps the price of 12 but is in kilos, so the shipment has no single unit to
  // show. No roll is linked to it, and it adds nothing to the shipped price.
  const shipment = company.create('Shipment', {
    number: 'CK1',
    items: [line, { ...line, quantityUnit: 'kg', quantity: 5 }],
  });
  const reception = company.create('Reception', {
    number: 'RC1',
    items: [{ productVariantId: variant.id, receivedQuantity: 70 }],
  });
  // One roll serves both papers. The shipment counts it after the deduction, 60 - 2 = 58, which
  // makes 58 * 12 = 696; the reception compares the full 60 with the 70 received and gets -10.
  company.create('BatchCloth', {
    productVariantId: variant.id,
    unifieldLabelValue: 60,
    unifieldLabelUnit: 'meter',
    unifieldDeductValue: 2,
    shipmentItemId: company.list(shipment, 'items')[0].id,
    receptionItemId: company.list(reception, 'items')[0].id,
  });
  // A deduction lowers what is open without counting as money received: 1000 - 400 - 100 leaves
  // 500, while the received amount stays 400.
  const owed = {
    amount: 1000,
    currencyUnit: 'rmb',
    items: [{ amount: 400 }, { amount: 100, deduction: true }],
  };
  const receivable = company.create('Receivable', {
    ...owed,
    receiveableType: 'Shipment',
    receiveableId: shipment.id,
  });
  // The same items against 500 leave exactly 0, which is what turns the status to completed.
  const payable = company.create('Payable', { ...owed, amount: 500, number: 'YF1' });

  const shown = (row: Row, paths: string[]) =>
    Object.fromEntries(paths.map((path) => [path, read(row, path)]));
  expect(
    shown(shipment, [
      'totalQuantitiesWithUnit',
      'quantityUnitLabel',
      'shippedCount',
      'totalShippedPriceWithManual',
      'items.batchQuantity',
      'items.priceUnitLabel.zh_CN',
    ]),
  ).toEqual({
    totalQuantitiesWithUnit: '100 米、5 公斤',
    quantityUnitLabel: undefined,
    shippedCount: 1,
    totalShippedPriceWithManual: 696,
    'items.batchQuantity': 58,
    'items.priceUnitLabel.zh_CN': '元/米',
  });
  expect(
    shown(reception, ['totalReceivedQuantity', 'totalBatchCount', 'items.completedReceivedDiff']),
  ).toEqual({ totalReceivedQuantity: 70, totalBatchCount: 1, 'items.completedReceivedDiff': -10 });
  expect(
    shown(receivable, ['receiveableNumber', 'receivedAmount', 'remainderAmount', 'statusLabel.zh_CN']),
  ).toEqual({
    receiveableNumber: 'CK1',
    receivedAmount: 400,
    remainderAmount: 500,
    'statusLabel.zh_CN': '部分回款',
  });
  expect(shown(payable, ['remainderAmount', 'status'])).toEqual({ remainderAmount: 0, status: 'completed' });
});

test('a price holds only for the currency and the unit in which a variant is asked for', () => {
  // The price is per metre, so the variant in metres inherits it from the product and the one in
  // kilos gets an empty list.
  const defaultPrice = { price: 16.8, currencyUnit: 'rmb', priceUnit: 'rmb_meter' };
  const { id: productId } = company.create('Product', { name: 'JC0001', defaultPrice });
  const inMetres = company.create('ProductVariant', { productId, quantityUnit: 'meter' });
  const byWeight = company.create('ProductVariant', { productId, quantityUnit: 'kg' });
  expect([inMetres, byWeight].map((variant) => company.list(variant, 'prices'))).toEqual([
    [defaultPrice],
    [],
  ]);

  const last = () =>
    (['recentOrderPrice', 'recentShipmentPrice', 'recentRawClothsReceptionPrice'] as const).map((figure) =>
      read(inMetres, figure),
    );
  // Makes an order, a shipment and a reception at the same price, so that each of the three recent
  // figures has a source.
  const trade = (price: number, quantityUnit: string, currencyUnit: string) => {
    const items = [{ productVariantId: inMetres.id, quantityUnit, price }];
    for (const type of ['Order', 'Shipment', 'RawClothsReception'])
      company.create(type, { currencyUnit, items });
  };
  trade(16, 'meter', 'rmb');
  trade(2.4, 'meter', 'usd');
  trade(52, 'kg', 'rmb');
  // The later trades in dollars and in kilos don't displace 16, the last price in both the
  // variant's unit and the currency of its default price.
  expect(last()).toEqual([16, 16, 16]);
});

test('papers are in the currency of their shipments, with all that was charged for these', () => {
  const { id: productVariantId } = company.create('ProductVariant', { name: '斜纹布', quantityUnit: 'yard' });
  const send = (shippedAt: string, currencyUnit = 'usd') => {
    const line = { productVariantId, quantity: 100, quantityUnit: 'yard', price: 2 };
    const shipment = company.create('Shipment', { currencyUnit, exchangeRate: 7, shippedAt, items: [line] });
    const [{ id: shipmentItemId }] = company.list(shipment, 'items');
    // The roll is measured in metres but sold by the yard: 91.44 m are 100 yards, and 9.144 m are
    // the 10 yards deducted. That leaves 90 yards at 2, or 180.
    const size = { unifieldLabelValue: 91.44, unifieldDeductValue: 9.144, unifieldLabelUnit: 'meter' };
    company.create('BatchCloth', { productVariantId, shipmentItemId, ...size });
    // The extra charge of 5 is in the shipment's own currency, so each shipment comes to 185 in
    // that currency.
    const charged = { amount: 5, currencyUnit, receiveableType: 'BaseShipment', receiveableId: shipment.id };
    company.create('Receivable', { ...charged, shipmentId: shipment.id });
    return shipment;
  };
  const [first, second, yuan] = [send('2026-12-01'), send('2026-12-02'), send('2026-12-02', 'rmb')];
  // Asks the query for one paper over all the given shipments. Only ids go in, so a later change
  // to a shipment shows up here.
  const paper = (...shipments: Row[]) => {
    const ids = shipments.map(({ id }) => id);
    const combined = company.shape.rules['Query.combinedShipment']!({ ids }, company, {}) as Row;
    const sum = company.read(combined, 'totalShippedPriceWithManualDecimalDeduction');
    return [
      sum,
      company.read(combined, 'toCurrencyUnit'),
      company.list(combined, 'receivables').length,
      combined.shippedAt,
    ];
  };
  expect(paper(first)).toEqual([185, 'usd', 1, '2026-12-01']);
  // Two shipments in dollars stay in dollars, 2 * 185 = 370. Their dates differ, so the paper has
  // none.
  expect(paper(first, second)).toEqual([370, 'usd', 2, null]);
  // Mixed currencies end in yuan: 185 * 7 + 185 = 1480. Both were shipped on the same day, so the
  // date stays.
  expect(paper(second, yuan)).toEqual([1480, 'rmb', 2, '2026-12-02']);
  // Metres were deducted, and yards are told.
  expect(read(first, 'items.deductQuantity')).toBe(10);
  // What is given away isn't billed; what was charged beside it is.
  company.update('Shipment', first.id, { free: true });
  expect(paper(company.need('Shipment', first.id))).toEqual([5, 'usd', 1, '2026-12-01']);
});

test('the dashboard converts a shipment as its bill does, not line by line', () => {
  const { id: productVariantId } = company.create('ProductVariant', { name: '府绸', quantityUnit: 'meter' });
  // The figures are picked so that the order of rounding shows: three lines make 3.06, and 3.06 *
  // 7.12 = 21.7872 gives 21.79. Converted one by one, each line would round to 7.26, and the sum
  // would be 21.78.
  const line = { productVariantId, quantity: 1, quantityUnit: 'meter', price: 1.02 };
  const abroad = { currencyUnit: 'usd', exchangeRate: 7.12, shippedAt: '2025-05-05', status: 'shipped' };
  const shipment = company.create('Shipment', { ...abroad, items: [line, line, line] });
  // Every line gets a roll of 1 m, so its shipped length equals its ordered quantity.
  for (const { id: shipmentItemId } of company.list(shipment, 'items')) {
    const size = { unifieldLabelValue: 1, unifieldLabelUnit: 'meter' };
    company.create('BatchCloth', { productVariantId, shipmentItemId, ...size });
  }
  const period = { startDate: '2025-05-05', endDate: '2025-05-05', subject: 'sku' };
  const { totalAmount } = company.shape.rules['Query.dashboardWarehouse2Shipments']!(
    period,
    company,
    {},
  ) as Row;
  expect(totalAmount).toBe(21.79);
});

test('a production report adds up: each line tells the rolls of the period, also those that were typed in', () => {
  const productVariantId = company.create('ProductVariant', { name: '罗缎', quantityUnit: 'meter' }).id;
  const line = { productVariantId, quantity: 500, quantityUnit: 'meter', price: 1 };
  const order = company.create('Order', { orderNumber: 'SC1', items: [line, line, line] });
  const [first, second, third] = company.list(order, 'items');
  const wind = (of: Row, day: string, unifieldLabelValue: number, manual = false) => {
    const size = { unifieldLabelValue, unifieldLabelUnit: 'meter', manual };
    const roll = company.create('BatchCloth', { productVariantId, possibleOrderItemId: of.id, ...size });
    // The day is written over the finished roll, as the report picks rolls by when they were
    // created.
    company.records.put({ ...roll, createdAt: `2025-06-${day}T10:00:00+08:00` });
  };
  wind(first, '01', 100);
  wind(first, '03', 40);
  wind(first, '03', 50, true);
  wind(second, '03', 60, true);
  // Nothing of it on the day in between.
  wind(third, '01', 70);
  wind(third, '05', 80);
  // Both queries get the same order and period, so the total and the lines can be held against
  // each other.
  const ask = (name: string, period: object) =>
    company.shape.rules[`Query.${name}`]!({ orderId: order.id, ...period }, company, {}) as Row;
  const report = (period: object) => {
    const { inspectionBatchCount, inspectionLength } = ask('orderItemsMeta', period);
    const rows: Row[] = ask('orderItems', period).rows;
    const lines = rows.map((row) => [
      company.read(row, 'inspectionBatchCount'),
      company.read(row, 'inspectionLength'),
    ]);
    return [...lines, [inspectionBatchCount, inspectionLength]];
  };
  // On the 3rd the first line has 40 + 50 and the second 60, typed-in rolls included. The third
  // has rolls on the 1st and the 5th only, so a period within that span must leave it out
  // altogether.
  const day = [
    [2, '90 米'],
    [1, '60 米'],
    [3, '150 米'],
  ];
  expect(report({ qcStartDate: '2025-06-03', qcEndDate: '2025-06-03' })).toEqual(day);
  // A single date must give the same as a period that starts and ends on it.
  expect(report({ qcDate: '2025-06-03' })).toEqual(day);
  // Without a period all six rolls count: 100 + 40 + 50 + 60 + 70 + 80 = 400.
  expect(report({}).at(-1)).toEqual([6, '400 米']);
});

test('what lies in a warehouse is offered from there: rolls, goods without any, and samples by themselves', () => {
  const [near, far] = ['成品仓', '外仓'].map((name) => company.create('Warehouse', { name }).id);
  const { id: stockPositionId } = company.create('StockPosition', { warehouseId: near });
  const [bulk, cut, dye] = ['布', '样', '染料'].map((name) => company.create('ProductVariant', { name }).id);
  // A roll belongs to a warehouse only through its stock position, here one in the first
  // warehouse.
  const roll = { stockPositionId, stockStatus: 'in_stock', allocStatus: 'pickable' };
  company.create('BatchCloth', { ...roll, productVariantId: bulk });
  company.create('BatchCloth', { ...roll, productVariantId: cut, sample: true });
  // The dye has no rolls; its quantity in the warehouse alone must be enough to offer it.
  company.create('WarehouseStock', { productVariantId: dye, warehouseId: near, quantity: 25 });
  const offered = (args: object) =>
    company
      .search('ProductVariant', 'productVariants', { stockStatuses: ['in_stock'], ...args })
      .map(({ name }) => name);
  // Leaving out the sample filter offers all three. Goods without rolls count as not being
  // samples, so the dye appears under false and not under true.
  expect([
    offered({ warehouseId: near }),
    offered({ warehouseId: near, sample: false }),
    offered({ warehouseId: near, sample: true }),
    offered({ warehouseId: far }),
  ]).toEqual([['布', '样', '染料'], ['布', '染料'], ['样'], []]);
});
