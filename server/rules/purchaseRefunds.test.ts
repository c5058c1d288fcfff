/*
 * Sends refund mutations as GraphQL requests to a seeded server, then checks the rows and computed
 * fields they leave behind. The tests share one server whose data is reset before each of them, so
 * a test can count on a single purchase of 500 metres at 6.5 and on 90 metres in stock. Requests
 * run as `wang` unless told otherwise; `li` is used where an approval has to come first.
 */
import { createServer } from '../createServer';

const server = createServer({
  seed(company) {
    const boss = company.create('Role', { name: 'root' });
    // This role opens the refund menu but does not let its holder approve, so refunds made by `li`
    // wait for a decision, while those of `wang` skip it.
    const buyer = company.create('Role', { name: 'buyer', appMenuAllowed: ['PurchaseRefunds'] });
    company.create('Employee', { id: 'wang', name: '王芳', roleId: boss.id });
    company.create('Employee', { id: 'li', name: '李娜', roleId: buyer.id });
    company.create('Warehouse', { id: 'raw', name: '坯布仓' });
    company.create('Supplier', { id: 'mill', name: '织厂' });
    company.create('ProductVariant', { id: 'twill', quantityUnit: 'meter', variantCategory: 'raw' });
    const kept = { productVariantId: 'twill', quantityUnit: 'meter' };
    const purchase = { id: 'bought', number: 'CG1', shipperType: 'Supplier', shipperId: 'mill' };
    // Dollars differ from the `rmb` that a refund falls back to, so a test can tell that the
    // currency came from the purchase.
    company.create('RawClothsReception', { ...purchase, status: 'arrived', currencyUnit: 'usd' });
    const line = { id: 'line', ...kept, receptionId: 'bought', purchasedQuantity: 500 };
    company.create('RawClothsReceptionItem', { ...line, price: 6.5, rawNum: 'P1' });
    company.create('WarehouseStock', {
      id: 'bales',
      ...kept,
      warehouseId: 'raw',
      quantity: 90,
      batchCount: 3,
    });
  },
});
const { company } = server;

async function send(name: string, input: object, by = 'wang'): Promise<string | undefined> {
  const { type } = company.shape.schema.getMutationType()!.getFields()[name]!.args[0]!;
  const change = `mutation ($input: ${type.toString()}) { ${name}(input: $input) { __typename } }`;
  const { jwtToken } = company.sessions.open(by);
  // Only the first error text comes back; undefined means that the mutation went through.
  return (await server.ask(change, { input }, jwtToken)).errors?.[0].message;
}

/**
 * A function, not a value: rows are read again at each call, so a status is current and a second
 * refund in the same test takes the place of the first. It relies on rows being listed in the
 * order of their creation.
 */
const refund = () => company.all('PurchaseRefund').at(-1)!;
const source = { refundableType: 'RawClothsReception', refundableId: 'bought', warehouseId: 'raw' };
const line = { itemRefundableId: 'line', itemRefundableType: 'RawClothsReceptionItem' };

beforeEach(() => server.reset());

test('goods of a purchase go back to its supplier at its price, with or without their rolls', async () => {
  const items = [{ ...line, quantity: 60 }];
  expect(await send('createPurchaseRefund', { ...source, refundType: 'return', items: [] })).toMatch(
    '至少添加',
  );
  expect(await send('createPurchaseRefund', { ...source, refundType: 'return', items })).toBeUndefined();
  expect(refund()).toMatchObject({ shipperId: 'mill', currencyUnit: 'usd', status: 'to_be_confirmed' });
  // 60 metres at 6.5, a price taken from the purchase line since the input has none.
  expect(company.read(refund(), 'totalAmount')).toBe(390);

  const [{ id }] = company.list(refund(), 'items');
  const giveBack = (quantity: number) =>
    send('updatePurchaseRefundItemStock', {
      purchaseRefundItemId: id,
      stockInfo: [{ quantity, batchCount: 1 }],
    });
  // Stock holds 90, so 100 is refused and must leave nothing behind: the next draw still starts
  // from 90.
  expect(await giveBack(100)).toMatch('库存不足');
  expect(await giveBack(40)).toBeUndefined();
  expect(company.need('WarehouseStock', 'bales')).toMatchObject({ quantity: 50, batchCount: 2 });
  const sent = company.need('PurchaseRefundItem', id);
  // No rolls are involved: the one draw of 40 metres in 1 batch gives all three figures, with 40 ×
  // 6.5 = 260.
  expect(['batchQuantity', 'batchCount', 'refundedMoney'].map((name) => company.read(sent, name))).toEqual([
    40, 1, 260,
  ]);

  // He owes what came back to him, also what follows once that is agreed.
  await send('updatePurchaseRefundReturnStatus', { id: refund().id, action: 'finish' });
  const credited = () => company.all('Payable').map(({ amount }) => amount);
  expect(credited()).toEqual([-260]);
  await giveBack(10);
  // The draw after the finish replaces the credit instead of adding a second one: (40 + 10) × 6.5
  // = 325.
  expect(credited()).toEqual([-325]);
});

test('each kind of refund goes its own way, after an approval by whoever may give it', async () => {
  const make = (refundType: string, by?: string) =>
    send('createPurchaseRefund', { ...source, refundType, items: [{ ...line, quantity: 1 }] }, by);
  await make('exchange', 'li');
  const { id, creationAuditingId } = refund();
  const [status, exchange] = [() => refund().status, 'updatePurchaseExchangeStatus'];
  expect(status()).toBe('pending_approval');
  expect(await send(exchange, { id, action: 'send' })).toMatch('状态已改变');
  await send('updateAuditingStatus2', { id: creationAuditingId, event: 'approve' });
  // The order matters: `finish` is permitted only once `send` has led to `exchanging`.
  for (const [action, after] of [
    ['send', 'exchanging'],
    ['finish', 'exchange_finished'],
  ] as const) {
    expect(company.read(refund(), 'permittedActions')).toBe(action);
    expect(await send(exchange, { id, action })).toBeUndefined();
    expect(status()).toBe(after);
  }
  await make('financial');
  expect(await send(exchange, { id: refund().id, action: 'finish' })).toMatch('状态已改变');
  expect(await send('updatePurchaseFinancialStatus', { id: refund().id, action: 'finish' })).toBeUndefined();
  expect(status()).toBe('financial_finished');
  // The array must match in length too, so the finished exchange, for which nothing went back, has
  // left no payable. The one here is 1 × 6.5, negative because the supplier owes it.
  expect(company.all('Payable')).toMatchObject([{ amount: -6.5, currencyUnit: 'usd', receiverId: 'mill' }]);
});

test('whoever decides on a return to a supplier reads so among the notifications', async () => {
  await send(
    'createPurchaseRefund',
    { ...source, refundType: 'return', items: [{ ...line, quantity: 1 }] },
    'li',
  );
  const { data, errors } = await server.ask(
    '{ notifications { nodes { activity { trackableType trackableTypeLabel { zh_CN } } } } }',
    {},
    company.sessions.open('wang').jwtToken,
  );
  expect(errors).toBeUndefined();
  const label = { zh_CN: '采购退货单' };
  // Exactly one entry: `wang` is told as the approver, not as a noticer, since the input names
  // none.
  expect(data.notifications.nodes).toEqual([
    { activity: { trackableType: 'PurchaseRefund', trackableTypeLabel: label } },
  ]);
});

test('of the rolls that went back the newest is listed first, and none is lost with a void', async () => {
  await send('createPurchaseRefund', {
    ...source,
    refundType: 'exchange',
    items: [{ ...line, quantity: 60 }],
  });
  const [{ id }] = company.list(refund(), 'items');
  for (const code of ['1', '2']) {
    const roll = company.create('BatchCloth', { code, productVariantId: 'twill', stockStatus: 'in_stock' });
    // The first one was picked for something else before.
    if (code === '1') company.records.put({ ...roll, allocatedNumber: 900 });
    await send('returnBatchClothToShipper', { refundItemId: id, items: [{ batchClothCode: code }] });
  }
  const listed = await server.ask(
    `{ batchCloths(purchaseRefundItemId: "${id}", orderBy: { field: "AllocedAt", direction: DESC }) { nodes { code } } }`,
    {},
    company.sessions.open('wang').jwtToken,
  );
  // Roll 1 went back first and so comes second, in spite of the 900 it carried from before.
  expect(listed.data).toEqual({ batchCloths: { nodes: [{ code: '2' }, { code: '1' }] } });
  // Has to come before the void: the roll is still tied to the refund and therefore cannot be
  // deleted.
  expect(await send('deleteBatchCloth', { id: company.all('BatchCloth')[0]!.id })).toMatch('有关联');
  company.void('PurchaseRefund', refund().id);
  expect(company.all('BatchCloth')).toMatchObject([{ stockStatus: 'in_stock' }, { stockStatus: 'in_stock' }]);
});

test('a roll that is found in the warehouse after all has not gone back', async () => {
  company.create('StockPosition', { id: 'A1', name: 'A1', warehouseId: 'raw' });
  const roll = { id: 'roll', code: '1', productVariantId: 'twill', stockStatus: 'in_stock' };
  company.create('BatchCloth', { ...roll, unifieldLabelValue: 50, unifieldLabelUnit: 'meter' });
  await send('createPurchaseRefund', {
    ...source,
    refundType: 'exchange',
    items: [{ ...line, quantity: 60 }],
  });
  const [{ id }] = company.list(refund(), 'items');
  const returned = () => company.read(company.need('PurchaseRefundItem', id), 'batchQuantity');
  await send('returnBatchClothToShipper', { refundItemId: id, items: [{ batchClothCode: '1' }] });
  // The roll counts with its label of 50 metres, not with the 60 that were agreed.
  expect(returned()).toBe(50);
  expect(await send('transferBatchCloth', { id: 'roll', toStockPositionId: 'A1' })).toBeUndefined();
  // Moving the roll to a position in the warehouse takes it off the refund, so the figure drops
  // from 50 to 0.
  expect([returned(), company.need('BatchCloth', 'roll').stockStatus]).toEqual([0, 'in_stock']);
});
