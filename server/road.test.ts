/*
 * Follows goods and money through whole chains of changes, from buying and processing to shipping,
 * returns and payment, and holds the sums on different records against each other. Records are put
 * in place with `company.create`, changes go through `send` as GraphQL mutations with one
 * employee's token, and `figures` reads the results back. The server is reset before each test,
 * which then builds its own goods and orders. Within a test the order of steps matters, as later
 * figures build on earlier changes.
 */
import { createServer } from './createServer';
import type { Row } from './engine/records.ts';
import { rounded, sum } from './rules/quantities.ts';

/**
 * The ids are fixed because the tests write them out, as `poplin` or `9000000001`. The account
 * starts at 0, so its amount later is just what was paid in.
 */
const server = createServer({
  seed(company) {
    const { id: roleId } = company.create('Role', { name: 'root' });
    company.create('Employee', { id: 'wang', name: '王芳', roleId });
    company.create('Warehouse', { id: 'raw', name: '坯布仓' });
    company.create('StockPosition', { id: '9000000001', name: 'A1', warehouseId: 'raw' });
    company.create('Factory', { id: 'dyer', name: '鸿运印染' });
    company.create('Supplier', { id: 'mill', name: '魏桥纺织' });
    company.create('ProductVariant', { id: 'poplin', quantityUnit: 'meter', variantCategory: 'raw' });
    company.create('ProductVariant', { id: 'green', quantityUnit: 'meter', variantCategory: 'finished' });
    company.create('Customer', { id: 'yunqi', name: '云栖服饰' });
    company.create('Account', { id: 'bank', name: '基本户', currencyUnit: 'rmb', initialAmount: 0 });
  },
});
const { company } = server;
/**
 * Opened once, before the first reset, and used for the changes and queries after each of them.
 */
const { jwtToken } = company.sessions.open('wang');

async function send(name: string, input: object) {
  // Asks the schema for the type of the input, which differs from change to change. `toString`
  // keeps the `!` of a required one, as the variable must be declared with it.
  const { type } = company.shape.schema.getMutationType()!.getFields()[name]!.args[0]!;
  const change = `mutation ($input: ${type.toString()}) { ${name}(input: $input) { __typename } }`;
  const { errors } = await server.ask(change, { input }, jwtToken);
  // Errors come back inside the answer. Thrown here, they stop a test at the change that failed,
  // and `rejects.toThrow` can look at their message.
  if (errors) throw new Error(`${name}: ${errors[0].message}`);
}

/**
 * Gives a row for each record of the type and in it a value for each name, so `[[4112.74]]` also
 * says that there is exactly one record.
 */
const figures = (type: string, ...names: string[]) =>
  company.all(type).map((row) => names.map((name) => company.read(row, name)));

// The tests read all records of a type and expect exact rows, so anything left by an earlier test
// would spoil them.
beforeEach(() => server.reset());

// Of 1000 metres bought, 600.4 go to the warehouse and 396 to the factory. The supplier's bill has
// to grow with what was received, not with what was ordered or sent.
test('a supplier is owed what came, in the warehouse and at the factory', async () => {
  const bought = { productVariantId: 'poplin', purchasedQuantity: 1000, price: 6.85 };
  const { id } = company.create('RawClothsReception', {
    status: 'purchased',
    variantCategory: 'raw',
    shipperType: 'Supplier',
    shipperId: 'mill',
    items: [bought],
  });
  const [{ id: line }] = company.list(company.need('RawClothsReception', id), 'items');
  const arrive = (where: object, quantity: number, direct: boolean) =>
    send('receiveRawClothsReception', {
      id,
      ...where,
      direct,
      items: [{ id: line, quantity, batchCount: 5 }],
    });
  await arrive({ receptionType: 'to_warehouse', warehouseId: 'raw' }, 600.4, true);
  await arrive({ receptionType: 'to_factory', factoryId: 'dyer' }, 396, false);
  // Marking the purchase as arrived bills nothing more: only the warehouse's part is owed, 600.4 ×
  // 6.85 = 4112.74.
  await send('markRawClothsReceptionAsArrived', { id });
  // The factory hasn't signed yet.
  expect(figures('Payable', 'amount')).toEqual([[4112.74]]);
  const [sent] = company.all('RawClothsShipmentItem');
  // The factory signs for 390 of the 396 metres that were sent, and the bill must follow the
  // smaller figure.
  await send('markRawClothsShipmentItemAsDelivered', {
    id: sent!.id,
    receivedQuantity: 390,
    receivedBatchCount: 5,
  });
  // 390 × 6.85 = 2671.50 comes on top of 4112.74. The six metres that got lost count as not
  // delivered: 1000 − 600.4 − 390 = 9.6.
  expect(figures('Payable', 'amount')).toEqual([[6784.24]]);
  // The rest is still to come.
  expect(figures('RawClothsReceptionItem', 'untransferredQuantity')).toEqual([[9.6]]);
  const [{ id: delivered }] = company.list(company.all('Reception')[0]!, 'items');
  // These 600.4 metres are already owed at 6.85 through the purchase, so a price of 7 on the
  // warehouse's own line is refused.
  const grade = { name: '', generalBatchCount: 5, generalQuantity: 600.4, generalPrice: 7 };
  await expect(send('updateReceptionItem', { id: delivered, financialQuantities: [grade] })).rejects.toThrow(
    '请在采购应付中录入',
  );
  // The refused change has left no trace: 600.4 + 390 = 990.4 metres, and 5 + 5 = 10 rolls.
  expect(
    figures('RawClothsReceptionItem', 'receivedQuantity', 'financialQuantity', 'financialBatchCount'),
  ).toEqual([[990.4, 990.4, 10]]);
  // Voiding both deliveries takes back 2671.50 and 4112.74. The payable itself remains, with an
  // amount of 0.
  company.void('RawClothsShipment', sent!.shipmentId);
  company.void('Reception', company.all('Reception')[0]!.id);
  expect(figures('Payable', 'amount')).toEqual([[0]]);
});

test('a line of an order costs what was bought and processed for it', async () => {
  const line = { productVariantId: 'green', quantity: 400, quantityUnit: 'meter' };
  // About the same length as the 400 metres' quarter, but counted in yards, so its cost must be
  // given for a yard.
  const yards = { ...line, quantity: 109.36, quantityUnit: 'yard' };
  const order = company.create('Order', { currencyUnit: 'rmb', items: [line, yards] });
  const [{ id: orderItemId }] = company.list(order, 'items');
  const bought = { productVariantId: 'green', purchasedQuantity: 500, price: 8 };
  company.create('RawClothsReception', { orderId: order.id, status: 'purchased', items: [bought] });
  // Names the first line, so the 1.5 for processing falls on that one alone, while the purchase
  // names only the order and counts for both.
  const processed = { productVariantId: 'green', orderItemId, receivedQuantity: 400, detailPrice: 1.5 };
  company.create('Reception', { orderId: order.id, factoryId: 'dyer', items: [processed] });
  // Costs are for one unit of the line: 8 + 1.5 = 9.5 for a metre, and 8 × 0.9144 = 7.3152,
  // rounded to 7.32, for a yard.
  expect(company.list(order, 'items.cost')).toEqual([9.5, 7.32]);
});

test('a roll that is made while it is picked was among the goods without rolls, and lies there again when voided', async () => {
  company.create('WarehouseStock', {
    warehouseId: 'raw',
    productVariantId: 'poplin',
    quantityUnit: 'meter',
    quantity: 500,
    batchCount: 5,
  });
  // Read anew at each call, since the stock changes between the steps.
  const stock = () => figures('WarehouseStock', 'quantity', 'batchCount')[0];
  const typed = {
    manual: true,
    productVariantId: 'poplin',
    stockPositionId: '9000000001',
    actualUnit: 'yard',
  };
  // With `shortcut` the roll is taken from the goods without rolls: 100 yards are 91.44 metres, so
  // 500 − 91.44 = 408.56 remain, and one roll fewer.
  await send('createBatchCloth', { ...typed, shortcut: true, actualValue: 100 });
  expect(stock()).toEqual([408.56, 4]);
  // Without `shortcut` the roll is new to the warehouse, and the loose goods stay as they are.
  await send('createBatchCloth', { ...typed, actualValue: 100 });
  expect(stock()).toEqual([408.56, 4]);
  // The first roll is the one made with `shortcut`; only its metres have a place to go back to.
  await send('deleteBatchCloth', { id: company.all('BatchCloth')[0]!.id });
  expect(stock()).toEqual([500, 5]);
});

test('a roll that was measured is taken from goods that are kept by weight', async () => {
  // Width in centimetres and grams per square metre are what turns a length into a weight.
  const cloth = company.create('Product', { width: 150, gramWeight: 200 });
  company.update('ProductVariant', 'poplin', { productId: cloth.id });
  const kept = { warehouseId: 'raw', productVariantId: 'poplin', quantityUnit: 'kg' };
  company.create('WarehouseStock', { ...kept, quantity: 500, batchCount: 5 });
  const typed = { manual: true, shortcut: true, productVariantId: 'poplin', stockPositionId: '9000000001' };
  // 100 m × 1.5 m × 200 g make 30 kg, so 470 of the 500 remain. Deleting the roll must give back
  // the same 30 kg.
  await send('createBatchCloth', { ...typed, actualUnit: 'meter', actualValue: 100 });
  expect(figures('WarehouseStock', 'quantity', 'batchCount')).toEqual([[470, 4]]);
  await send('deleteBatchCloth', { id: company.all('BatchCloth')[0]!.id });
  expect(figures('WarehouseStock', 'quantity', 'batchCount')).toEqual([[500, 5]]);
});

test('a roll that is made for a line which names its goods was one of those', async () => {
  const lying = { warehouseId: 'raw', productVariantId: 'poplin', quantityUnit: 'meter' };
  // Two stocks that differ only in `rawNum`. `P1` comes first, so taking simply the first match
  // would show in the figures below.
  for (const rawNum of ['P1', 'P9']) {
    company.create('WarehouseStock', { ...lying, rawNum, quantity: 300, batchCount: 6 });
  }
  const line = { productVariantId: 'poplin', quantityUnit: 'meter', quantity: 50, rawNum: 'P9' };
  const { id } = company.create('RawClothsShipment', {
    warehouseId: 'raw',
    status: 'picking',
    items: [line],
  });
  const [{ id: shipmentItemId }] = company.list(company.need('RawClothsShipment', id), 'items');
  const typed = { manual: true, shortcut: true, productVariantId: 'poplin', stockPositionId: '9000000001' };
  // Nothing here says which of the two stocks the roll was part of; that is known only once it is
  // picked for the line.
  await send('createBatchCloth', { ...typed, actualUnit: 'meter', actualValue: 50 });
  const [{ code: batchClothCode }] = company.all('BatchCloth');
  const shipmentItems = [{ batchClothCode, shipmentItemId, shipmentItemType: 'RawClothsShipmentItem' }];
  await send('getBatchClothOutOfStock', { shipmentItems });
  // The line names `P9`, so the 50 metres and the one roll are missing there, and `P1` is whole
  // again or untouched.
  expect(figures('WarehouseStock', 'rawNum', 'quantity', 'batchCount')).toEqual([
    ['P1', 300, 6],
    ['P9', 250, 5],
  ]);
});

// One order goes all the way from shipping to payment. Its prices are chosen so that rounding
// matters, and every paper and report must still agree to the cent.
test('an order shipped in metres and yards, taxed, returned in part and paid comes to the same everywhere', async () => {
  const order = company.create('Order', {
    customerId: 'yunqi',
    currencyUnit: 'rmb',
    orderedAt: company.today(),
  });
  const shipment = company.create('Shipment', {
    customerId: 'yunqi',
    orderId: order.id,
    currencyUnit: 'rmb',
    batchCategory: 'goods',
    status: 'picking',
  });
  // Makes a line of the order, the line of the shipment that serves it, and rolls ready to be
  // picked, which together measure the line's quantity: 300 + 298.4 = 598.4.
  const sell = (quantity: number, quantityUnit: string, price: number, rolls: number[]) => {
    const line = { productVariantId: 'green', quantity, quantityUnit, price, taxRate: 13 };
    const orderItemId = company.create('OrderItem', { ...line, orderId: order.id }).id;
    const { id } = company.create('ShipmentItem', { ...line, shipmentId: shipment.id, orderItemId });
    const codes = rolls.map((unifieldLabelValue) => {
      const lies = { stockPositionId: '9000000001', stockStatus: 'in_stock', allocStatus: 'pickable' };
      const label = { unifieldLabelValue, unifieldLabelUnit: quantityUnit };
      return company.create('BatchCloth', { productVariantId: 'green', ...label, ...lies }).code as string;
    });
    return { id, codes };
  };
  const lines = [sell(598.4, 'meter', 17.35, [300, 298.4]), sell(409.5, 'yard', 15.87, [306.5, 103])];
  for (const { id, codes } of lines) {
    const picked = { shipmentItemId: id, shipmentItemType: 'ShipmentItem' };
    const shipmentItems = codes.map((batchClothCode) => ({ ...picked, batchClothCode }));
    await send('getBatchClothOutOfStock', { shipmentItems });
  }
  await send('shipShipment', { id: shipment.id });

  const sumOf = (type: string, name: string) =>
    rounded(sum(company.all(type).map((row) => company.read(row, name))));
  // Both ends are today, the day on which the order was placed and the shipment leaves, so the two
  // reports cover the same goods.
  const day = `dateInterval: day, subject: customer, startDate: "${company.today()}", endDate: "${company.today()}"`;
  const { data } = await server.ask(
    `{
      ordered: dashboardOrder2(${day}) { amounts { totalAmount } }
      shipped: dashboardWarehouse2Shipments(${day}) { totalAmount }
    }`,
    {},
    jwtToken,
  );
  // 598.4 × 17.35 = 10382.24 and 409.5 × 15.87 = 6498.765; together 16881.005, and with 13 % tax
  // 19075.536, so 19075.54. Taxed lines rounded one by one, 11731.93 and 7343.60, would come to a
  // cent less.
  expect([
    data.ordered.amounts.totalAmount,
    data.shipped.totalAmount,
    sumOf('Receivable', 'amount'),
    sumOf('ShipmentItem', 'shippedPrice'),
    sumOf('OrderItem', 'shippedPrice'),
    sumOf('Shipment', 'totalShippedPriceWithManualDecimalDeduction'),
    sumOf('Order', 'totalShippedPriceWithManualDecimalDeduction'),
  ]).toEqual(Array(7).fill(19075.54));
  expect(figures('OrderItem', 'shippedQuantity')).toEqual([[598.4], [409.5]]);

  // The second roll of the line in yards comes back whole, all 103 of it.
  const returned = {
    itemRefundableType: 'ShipmentItem',
    itemRefundableId: lines[1]!.id,
    quantity: 103,
    price: 15.87,
  };
  const from = { refundableType: 'BaseShipment', refundableId: shipment.id, warehouseId: 'raw' };
  await send('createRefund', { ...from, refundType: 'return', reason: '色差', items: [returned] });
  const [refund] = company.all('Refund');
  const [{ id: refundItemId }] = company.list(refund!, 'items');
  // The roll goes back on the shelf first; only then is the refund marked as stored.
  await send('returnBatchClothToStock', { refundItemId, items: [{ batchClothCode: lines[1]!.codes[1] }] });
  await send('updateRefundReturnStatus', { id: refund!.id, action: 'store' });
  // What left stays on the papers, roll by roll.
  const { data: papers } = await server.ask(
    `{
      shipment(id: "${shipment.id}") { items { batchCloths { label: unifieldLabelValue } } }
      order(id: "${order.id}") { items { shippedQuantity possibleBatchCloths { nodes { label: unifieldLabelValue } } } }
    }`,
    {},
    jwtToken,
  );
  // Sorted, because the order in which a paper lists its rolls doesn't matter here.
  const labels = (rolls: { label: number }[]) =>
    rolls.map(({ label }) => label).toSorted((one, other) => one - other);
  const left = [
    [298.4, 300],
    [103, 306.5],
  ];
  // The roll of 103 is still listed and the shipped quantities are unchanged: a return gets its
  // own paper and doesn't rewrite the old ones.
  expect(papers.shipment.items.map((line: any) => labels(line.batchCloths))).toEqual(left);
  expect(papers.order.items.map((line: any) => labels(line.possibleBatchCloths.nodes))).toEqual(left);
  expect(papers.order.items.map((line: any) => line.shippedQuantity)).toEqual([598.4, 409.5]);

  // Holds the bill and the credit for the return, so that the payment settles them together.
  const receivableIds = company.all('Receivable').map((bill) => bill.id);
  const rmb = { currencyUnit: 'rmb', exchangeRate: 1, accountId: 'bank' };
  const deposit = { customerId: 'yunqi', depositableType: 'Order', depositableId: order.id };
  await send('createDeposit', { ...rmb, ...deposit, amount: 5000 });
  await send('bulkCreateReceivableItems', { ...rmb, receivableIds, totalAmount: 12000 });
  // The credit is 103 × 15.87 × 1.13 = 1847.11 and is used up. On the bill remain 19075.54 −
  // 1847.11 − 5000 − 12000 = 228.43.
  expect(figures('Receivable', 'amount', 'remainderAmount')).toEqual([
    [19075.54, 228.43],
    [-1847.11, 0],
  ]);
  const { data: statement } = await server.ask(
    '{ transactions(transactionerId: "yunqi", transactionerType: Customer, currencyUnit: rmb) { nodes { remainderAmount } } }',
    {},
    jwtToken,
  );
  // The customer's statement must end with the same remainder as the bill.
  expect(statement.transactions.nodes[0].remainderAmount).toBe(228.43);
  // Only money counts here, 5000 + 12000; the credit settles a part of the bill without reaching
  // the account.
  expect(figures('Account', 'amount')).toEqual([[17000]]);
});

test('rolls that were weighed serve lines in metres, and all papers name what was billed', async () => {
  const about = { customerId: 'yunqi', currencyUnit: 'rmb' };
  const line = { productVariantId: 'green', quantity: 100, quantityUnit: 'meter', price: 9.9 };
  const orderId = company.create('Order', about).id;
  const orderItemId = company.create('OrderItem', { ...line, orderId }).id;
  const { id } = company.create('Shipment', {
    ...about,
    orderId,
    status: 'picking',
    items: [{ ...line, orderItemId }],
  });
  const [{ id: shipmentItemId }] = company.list(company.need('Shipment', id), 'items');
  // A roll of 25.3 kg without any length; what `more` adds decides whether metres can be found for
  // it.
  const weighed = (more: object) =>
    company.create('BatchCloth', {
      productVariantId: 'green',
      unifieldLabelValue: 25.3,
      unifieldLabelUnit: 'kg',
      stockPositionId: '9000000001',
      stockStatus: 'in_stock',
      ...more,
    });
  // Each roll is picked by a change of its own, so the one that is refused can't take the others
  // with it.
  const pick = ({ id: batchClothId }: { id: string }) =>
    send('batchGetBatchClothOutOfStock', {
      shipmentType: 'Shipment',
      shipmentId: id,
      batchClothIds: [batchClothId],
    });
  // Has its length on a second label, and those 81 metres count.
  await pick(weighed({ secondaryLabelValue: 81, secondaryLabelUnit: 'meter' }));
  // Has no length, but 1.5 m × 200 g weigh 0.3 kg for each metre, so 25.3 kg are 84.33 metres.
  await pick(weighed({ width: 150, widthUnit: 'cm', gramWeight: 200 }));
  // With neither a length nor width and weight there is nothing to reckon from, so the pick fails
  // instead of billing kilograms as metres.
  await expect(pick(weighed({}))).rejects.toThrow(/没有长度，不能按米计算/);
  await send('shipShipment', { id });
  // 81 + 84.33; the refused roll adds nothing.
  expect(figures('OrderItem', 'shippedQuantity')).toEqual([[165.33]]);

  // The same sum from six places. `flat(2)` turns the rows into plain numbers, and as each place
  // has one record, six of them are expected.
  const named = () =>
    [
      figures('Receivable', 'amount'),
      figures('ShipmentItem', 'shippedPrice'),
      figures('OrderItem', 'shippedPrice'),
      figures('OrderItem', 'possibleAmount'),
      figures('Order', 'totalShippedPriceWithManualDecimalDeduction'),
      [company.list(company.need('Order', orderId), 'groupedBatchCloths').map((group) => group.shippedPrice)],
    ].flat(2);
  // 165.33 × 9.9 = 1636.767. The metres are rounded before the price is applied; with 84.333… it
  // would be 1636.80.
  expect(named()).toEqual(Array(6).fill(1636.77));
  // The price changes after the goods have left, and all six must follow: 165.33 × 10.01 =
  // 1654.95.
  await send('batchUpdateShipmentItemPrices', { items: [{ id: shipmentItemId, price: 10.01 }] });
  expect(named()).toEqual(Array(6).fill(1654.95));
  // Takes off what is behind the decimal point, 0.95, and the papers of the order must show it as
  // well as the bill.
  await send('createShipmentInternDeduction', { id, deductionType: 'decimal_floor' });
  expect(named()).toEqual(Array(6).fill(1654));
});

/** Lets a shipment leave with 50 metres for each line. */
async function ship(shipment: Row) {
  // Makes a new roll for each line and picks it, so the shipment needs to be in picking and its
  // lines shouldn't hold other rolls, which would be billed too.
  for (const { id: shipmentItemId } of company.list(shipment, 'items')) {
    const { code: batchClothCode } = company.create('BatchCloth', {
      productVariantId: 'green',
      unifieldLabelValue: 50,
      unifieldLabelUnit: 'meter',
      stockPositionId: '9000000001',
      stockStatus: 'in_stock',
    });
    const shipmentItems = [{ batchClothCode, shipmentItemId, shipmentItemType: 'ShipmentItem' }];
    await send('getBatchClothOutOfStock', { shipmentItems });
  }
  await send('shipShipment', { id: shipment.id });
}

test('what was paid in advance settles the next bill once the first shipment is voided', async () => {
  const about = { customerId: 'yunqi', currencyUnit: 'rmb' };
  const { id: orderId } = company.create('Order', about);
  const deposit = { ...about, depositableType: 'Order', depositableId: orderId, accountId: 'bank' };
  await send('createDeposit', { ...deposit, amount: 500 });
  const items = [{ productVariantId: 'green', quantity: 50, quantityUnit: 'meter', price: 10 }];
  // One after the other, because the advance goes to the bill that comes first. Each shipment is
  // worth 50 × 10 = 500, just what was paid.
  for (const number of ['CK1', 'CK2']) {
    await ship(company.create('Shipment', { ...about, number, orderId, status: 'picking', items }));
  }
  expect(figures('Receivable', 'remainderAmount')).toEqual([[0], [500]]);
  // The voided bill is no longer listed, and the 500 it had used are free again and settle the
  // second one.
  await send('deleteShipment', { id: company.all('Shipment')[0]!.id });
  expect(figures('Receivable', 'remainderAmount')).toEqual([[0]]);
});

// Two orders of 500 each leave in one shipment with one bill, and each order must still find its
// shipment, its bill and its returns.
test('goods of two orders that leave as one are known to both, with what was paid for either', async () => {
  const about = { customerId: 'yunqi', currencyUnit: 'rmb' };
  const goods = { productVariantId: 'green', quantity: 50, quantityUnit: 'meter', price: 10 };
  const orders = [goods, goods].map((line) => company.create('Order', { ...about, items: [line] }));
  // Paid for the second order only, so the shared bill has to look beyond the first order to find
  // it.
  const deposit = { ...about, depositableType: 'Order', depositableId: orders[1]!.id, accountId: 'bank' };
  await send('createDeposit', { ...deposit, amount: 300 });
  for (const order of orders) {
    const [{ id: orderItemId }] = company.list(order, 'items');
    const input = { orderId: order.id, warehouseId: 'raw', initStatus: 'picking', items: [{ orderItemId }] };
    await send('createShipmentFromOrder', input);
  }
  // Turns the two shipments into one that has a line for each order.
  await send('mergeShipment', { shipmentIds: company.all('Shipment').map(({ id }) => id) });
  const [merged] = company.all('Shipment');
  // What was made for either is proposed for its line.
  for (const { id: orderId } of orders) {
    const lying = { stockStatus: 'in_stock', stockPositionId: '9000000001', unifieldLabelUnit: 'meter' };
    company.create('BatchCloth', { ...lying, orderId, productVariantId: 'green', unifieldLabelValue: 50 });
  }
  const proposed = `{ batchClothsMeta(exceptShipmentOrderId: "${merged!.id}") { counts } }`;
  expect((await server.ask(proposed, {}, jwtToken)).data).toEqual({ batchClothsMeta: { counts: 2 } });
  // And what is held for the second one is picked for its line.
  const [, { id: shipmentItemId, orderItemId }] = company.list(merged!, 'items');
  // The rolls were made in the order of `orders`, so the second one belongs to the second order,
  // like the line taken above.
  const [, held] = company.all('BatchCloth');
  await send('holdBatchClothStock', {
    holdType: 'OrderItem',
    holdId: orderItemId,
    batchClothIds: [held!.id],
  });
  const onLine = [{ batchClothCode: held!.code, shipmentItemId, shipmentItemType: 'ShipmentItem' }];
  await send('getBatchClothOutOfStock', { shipmentItems: onLine });
  // Put back, because `ship` adds 50 metres to each line; with this roll still on it, the second
  // line would bill 100.
  await send('putBatchClothBackToStock', { shipmentItems: onLine });
  await ship(merged!);
  // 2 × 50 × 10 = 1000, less the 300 paid for the second order.
  expect(figures('Receivable', 'amount', 'remainderAmount')).toEqual([[1000, 700]]);
  for (const { id } of orders) {
    const asked = `{
      shipments(orderId: "${id}") { nodes { id } }
      receivables(orderId: "${id}") { nodes { amount } }
      order(id: "${id}") { paperAccount { currentRemainderAmounts { value } } }
    }`;
    const { data } = await server.ask(asked, {}, jwtToken);
    // Lists must match in length too, so each order finds exactly one shipment and one bill, the
    // shared one with its whole 1000.
    expect(data).toMatchObject({
      // Beside what its own paper bills.
      order: { paperAccount: { currentRemainderAmounts: [{ value: 200 }] } },
      shipments: { nodes: [{ id: merged!.id }] },
      receivables: { nodes: [{ amount: 1000 }] },
    });
    expect(company.list(company.need('Order', id), 'shipments')).toHaveLength(1);
  }

  // Goods that come back are those of one order.
  const [, line] = company.list(company.need('Shipment', merged!.id), 'items');
  // Returns the whole second line, 50 × 10 = 500, and with it goods of the second order alone.
  await send('createRefund', {
    refundableType: 'BaseShipment',
    refundableId: merged!.id,
    refundType: 'return',
    reason: '色差',
    warehouseId: 'raw',
    items: [{ itemRefundableId: line.id, itemRefundableType: 'ShipmentItem', quantity: 50, price: 10 }],
  });
  const [refund] = company.all('Refund');
  const [{ id: refundItemId }] = company.list(refund!, 'items');
  const [{ code: batchClothCode }] = company.list(line, 'batchCloths');
  await send('returnBatchClothToStock', { refundItemId, items: [{ batchClothCode }] });
  await send('updateRefundReturnStatus', { id: refund!.id, action: 'store' });
  // Negative amounts are credits; the filter leaves out the shared bill, which both orders have.
  const credits = orders.map(({ id }) =>
    company.list(company.need('Order', id), 'receivables').filter(({ amount }) => amount < 0),
  );
  // The first order must have no credit at all: unlike the bill, this one isn't shared.
  expect(credits).toMatchObject([[], [{ amount: -500 }]]);
});
