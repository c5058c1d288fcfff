/*
 * Runs returns, repairs, stock corrections and preorders through a real server, by sending
 * mutations and then reading the records. Each test calls `opened` for a server with fresh data of
 * its own and uses the helpers that come with it. `send` gives back either the answer or the text
 * of the refusal, and `done` insists on an answer. Most returns need `ship` to be run first,
 * because a roll that has not left cannot come back.
 */
import { createServer } from '../createServer.ts';
import type { Row } from '../engine/records.ts';
import { partsOf } from './bills.ts';

/** A shipment to Li that has left with two rolls of 60 and 40 metres, and another one that is being picked for him. */
function opened() {
  const server = createServer({
    seed(company) {
      // Puts rows straight into the records under fixed ids, so that tests can name them and
      // shipments can start out as `picking`.
      const add = (type: string, id: string, values: object) =>
        company.records.put({ __typename: type, id, createdAt: company.now(), ...values });
      add('Role', 'root', { name: 'root' });
      // This role cannot approve refunds, so what its employee creates has to wait. The root role
      // creates refunds that are open at once.
      add('Role', 'keeper', { name: 'keeper', appMenuAllowed: ['OutStorages'] });
      add('Employee', 'wang', { name: '王芳', roleId: 'root' });
      add('Employee', 'zhao', { name: '赵敏', roleId: 'keeper' });
      add('Warehouse', 'store', { name: '成品仓', default: true, defaultPositionId: 'A1' });
      // The rolls start at A2 while the default position is A1. A roll found at A1 has therefore
      // been put there by its return, not left where it was.
      for (const id of ['A1', 'A2']) {
        add('StockPosition', id, { name: id, warehouseId: 'store', stockFullName: `成品仓 ${id}` });
      }
      for (const id of ['li', 'chen']) add('Customer', id, { name: id });
      add('ProductVariant', 'red', { name: 'red', quantityUnit: 'meter' });
      // 100 metres at 10 make 1000, and the two rolls of 60 and 40 fill the line exactly.
      const cloth = { productVariantId: 'red', quantity: 100, quantityUnit: 'meter', price: 10 };
      const shipment = { warehouseId: 'store', batchCategory: 'goods', currencyUnit: 'rmb' };
      add('Order', 'order', { customerId: 'li' });
      add('OrderItem', 'ordered', { orderId: 'order', ...cloth });
      add('Shipment', 'first', { ...shipment, customerId: 'li', orderId: 'order', status: 'picking' });
      add('ShipmentItem', 'sold', { shipmentId: 'first', orderItemId: 'ordered', ...cloth });
      // One shipment for the same customer and one for a stranger, to show who may take a held or
      // returned roll.
      for (const [id, customerId] of [['second', 'li'] as const, ['other', 'chen'] as const]) {
        add('Shipment', id, { ...shipment, customerId, status: 'picking' });
        add('ShipmentItem', `${id} line`, { shipmentId: id, ...cloth });
      }
      for (const [id, unifieldLabelValue] of [['long', 60] as const, ['short', 40] as const]) {
        // Ties each roll to the order and a package. A return has to clear these links, and
        // calling it off has to bring them back.
        const made = { orderId: 'order', possibleOrderItemId: 'ordered', packageId: 'pack' };
        const state = { stockStatus: 'in_stock', allocStatus: 'pickable', stockPositionId: 'A2' };
        const size = { unifieldLabelValue, unifieldLabelUnit: 'meter' };
        add('BatchCloth', id, { code: id, productVariantId: 'red', ...made, ...state, ...size });
      }
      add('Package', 'pack', { number: 1 });
    },
  });
  const { company } = server;
  const send = async (name: string, input: object, answer = '__typename', who = 'wang') => {
    // The type of the input is read from the schema, so one helper can declare the variable for
    // any mutation.
    const { type } = company.shape.schema.getMutationType()!.getFields()[name]!.args[0]!;
    const text = `mutation ($input: ${type.toString()}) { ${name}(input: $input) { ${answer} } }`;
    const { data, errors } = await server.ask(text, { input }, company.sessions.open(who).jwtToken);
    // A refusal comes back as a plain string and a success as an object, so a test can compare
    // either directly.
    return (errors?.[0]?.message as string | undefined) ?? data[name];
  };
  // A refusal is a string and fails this check, which then shows its text.
  const done = async (...sent: Parameters<typeof send>) => {
    expect(await send(...sent)).toEqual(expect.any(Object));
  };
  // The same input serves for taking a roll out and for putting it back.
  const pick = (code: string, shipmentItemId = 'sold') => ({
    shipmentItems: [{ batchClothCode: code, shipmentItemId, shipmentItemType: 'ShipmentItem' }],
  });
  const refund = async (more: object = {}) => {
    const input = {
      refundableType: 'BaseShipment',
      refundableId: 'first',
      refundType: 'return',
      reason: '色差',
      warehouseId: 'store',
      items: [{ itemRefundableId: 'sold', itemRefundableType: 'ShipmentItem', quantity: 60, price: 10 }],
      ...more,
    };
    await done('createRefund', input);
    // The mutation is asked for no id, so the refund is taken as the last one in the records.
    const made = company.all('Refund').at(-1)!;
    return { id: made.id, line: company.list(made, 'items')[0]!.id as string };
  };
  return {
    ...server,
    send,
    done,
    pick,
    refund,
    // Both rolls must be picked before the shipment leaves; afterwards they count as sold to `li`.
    ship: async () => {
      await done('getBatchClothOutOfStock', pick('long'));
      await done('getBatchClothOutOfStock', pick('short'));
      await done('shipShipment', { id: 'first' });
    },
    back: (refundItemId: string, ...codes: string[]) => ({
      refundItemId,
      items: codes.map((batchClothCode) => ({ batchClothCode })),
    }),
    roll: (id: string) => company.need('BatchCloth', id),
    read: (type: string, id: string, path: string) => company.read(company.need(type, id), path),
    // Amounts in the order in which the receivables were made; a credit is negative.
    owed: () => company.all('Receivable').map(({ amount }: Row) => amount),
  };
}

test('what came back is free for anybody, and stays on the papers and the bill of its shipment', async () => {
  const { company, done, ship, refund, back, roll, read, owed, pick, send } = opened();
  await ship();
  const sold = { itemRefundableId: 'sold', itemRefundableType: 'ShipmentItem', price: 10 };
  // Announces 100 metres although 60 will come back, so that the announced and the returned
  // amounts can be told apart below.
  const { id, line } = await refund({ items: [{ ...sold, quantity: 100 }] });
  // Nothing has come back yet, so the refund cannot leave its first status.
  expect(await send('updateRefundReturnStatus', { id, action: 'store' })).toMatch('尚未退回布匹');
  await done('returnBatchClothToStock', back(line, 'long'));
  // The roll loses its links to the shipment, the order and the package, so that anybody can buy
  // it.
  expect(roll('long')).toMatchObject({
    stockStatus: 'in_stock',
    allocStatus: 'pickable',
    stockPositionId: 'A1',
    shipmentItemId: null,
    orderId: null,
    possibleOrderItemId: null,
    packageId: null,
  });
  expect(await send('deleteRefund', { id })).toBe('请先取消退货');
  expect(await send('deleteShipment', { id: 'first' })).toMatch('有关联');

  // The customer signs for the rest, and another one buys what came back, less a piece.
  await done('updateShipmentStatus', { id: 'first', action: 'receive' });
  // Receiving the shipment must not touch the roll that has already come back from it.
  expect(roll('long').stockStatus).toBe('in_stock');
  await done('updateRefundReturnStatus', { id, action: 'store' });
  // The shipment bills 100 × 10 = 1000, and the refund credits the 60 metres returned, not the 100
  // announced.
  expect(owed()).toEqual([1000, -600]);
  // The tax that was billed on top is paid back, too.
  company.update('ShipmentItem', 'sold', { taxRate: 13 });
  // 60 × 10 = 600, and 13 percent on top makes 678. The tax is read from the shipment item, though
  // it was set after the return.
  expect(read('Refund', id, 'sumRefundedMoney')).toBe(678);
  company.update('ShipmentItem', 'sold', { taxRate: 0, taxInclusive: true });
  expect(company.all('Receivable').map((bill) => company.read(bill, 'taxInclusive'))).toEqual([true, true]);
  // A statement names what came back, not what was announced.
  expect(partsOf(company.all('Receivable')[1]!, company)).toMatchObject([{ amount: -600 }]);
  // 60 metres divided by 0.9144 are 65.617 yards, rounded to 65.62.
  expect(read('RefundItem', line, 'quantityWithYard')).toBe(65.62);
  // Cutting 15 metres off leaves 45 on the roll, which the other customer then buys for 450.
  await done('divideBatchCloth', { id: 'long', divide: 15 });
  await done('getBatchClothOutOfStock', pick('long', 'other line'));
  await done('shipShipment', { id: 'other' });

  const price = { id: 'sold', price: 11 };
  await done('batchUpdateShipmentItemPrices', { items: [price] }, 'shipmentItems { id }');
  // The new price raises the shipment to 100 × 11 = 1100. The credit stays at -600, because the
  // refund line keeps its own price.
  expect(owed()).toEqual([1100, -600, 450]);
  expect(read('Shipment', 'first', 'shippedCount')).toBe(2);
  expect(read('OrderItem', 'ordered', 'shipmentBalanceQuantity')).toBe('100 米');
  // Still 60 although the roll now measures 45, since the line reads the copy kept when the roll
  // came back.
  expect(read('RefundItem', line, 'batchQuantity')).toBe(60);
  expect(read('RefundItem', line, 'batchClothBackups.batchCloth.cachedRefundLabel')).toBe(60);
  expect(await send('updateRefundReturnStatus', { id, action: 'store' })).toMatch('目前为“已入仓”');
  await done('updateRefundReturnStatus', { id, action: 'reopen' });
  // Reopening removes the credit and leaves both shipments' amounts alone.
  expect(owed()).toEqual([1100, 450]);
  const callOff = { batchCloths: [{ refundItemId: line, batchClothCodes: ['long'] }] };
  // The roll has gone out on another shipment, so its return can no longer be undone.
  expect(await send('batchCancelReturnFromRefund', callOff)).toBe('布匹 long 已配货');
});

test('a return that is called off leaves everything as it was, and nothing of what was typed in', async () => {
  const { company, done, ship, refund, back, roll, read, send } = opened();
  await ship();
  // The time of the last update is left out of the comparison, since calling off writes the roll
  // again.
  const { updatedAt: _, ...before } = roll('long');
  const { id, line } = await refund();
  await done('returnBatchClothToStock', back(line, 'long'));
  // No unit is given, so the 12 count in metres like the line, and 60 + 12 make 72.
  const typed = { refundItemId: line, batchClothsInfo: [{ quantity: 12 }] };
  await done('allocReturnToStock', typed);
  expect(read('RefundItem', line, 'batchQuantity')).toBe(72);
  expect(await send('backToPickingShipment', { id: 'first' })).toMatch('已有退货，不能重新配货');
  // The typed-in roll got its code from the server, so the codes are read from the line.
  const codes = company.list(company.need('RefundItem', line), 'batchCloths').map(({ code }) => code);
  await done('batchCancelReturnFromRefund', {
    batchCloths: [{ refundItemId: line, batchClothCodes: codes }],
  });
  expect(roll('long')).toMatchObject(before);
  // The two seeded rolls remain; the one typed in for the return is gone with it.
  expect(company.all('BatchCloth')).toHaveLength(2);
  expect(read('RefundItem', line, 'batchQuantity')).toBe(0);
  // Works now that no roll is left on the refund.
  await done('deleteRefund', { id });
});

test('only what this customer has comes back, as long as the refund waits for it', async () => {
  const { ship, refund, back, send, pick, company } = opened();
  // Made out to a customer without any shipment behind it, so the line has to name its variant
  // itself.
  const stranger = await refund({
    refundableType: 'Customer',
    refundableId: 'chen',
    items: [{ productVariantId: 'red', quantity: 60, price: 10 }],
  });
  expect(await send('returnBatchClothToStock', back(stranger.line, 'long'))).toBe('布匹 long 已在仓库');
  // Set by hand to a status that is neither in stock nor shipped, to reach the second check of
  // `soldTo`. It is put back below so that the roll can be shipped.
  company.records.put({ ...company.need('BatchCloth', 'long'), stockStatus: 'pending' });
  expect(await send('returnBatchClothToStock', back(stranger.line, 'long'))).toBe('布匹 long 未曾发给客户');
  company.records.put({ ...company.need('BatchCloth', 'long'), stockStatus: 'in_stock' });
  await ship();
  expect(await send('returnBatchClothToStock', back(stranger.line, 'long'))).toBe('布匹 long 售予其他客户');

  // A keeper's refund waits for approval.
  const input = {
    refundableType: 'Customer',
    refundableId: 'li',
    refundType: 'return',
    reason: '色差',
    warehouseId: 'store',
    items: [{ productVariantId: 'red', quantity: 60 }],
  };
  // `zhao` may not approve, so the refund waits for those who may, and an approval is opened with
  // it.
  expect(await send('createRefund', input, 'refund { status creationAuditing { status } }', 'zhao')).toEqual({
    refund: { status: 'pending_approval', creationAuditing: { status: 'pending' } },
  });
  const waiting = company.all('RefundItem').at(-1)!;
  // By now the roll was shipped to this very customer, so the status of the refund is all that
  // stands in the way.
  expect(await send('returnBatchClothToStock', back(waiting.id, 'long'))).toMatch('目前为“待审核”');
  expect(
    await send('createRefund', { ...input, refundableType: 'BaseShipment', refundableId: 'second' }),
  ).toMatch('尚未发货');
  // The roll still belongs to the first shipment, as none of the attempts above took it back.
  expect(await send('getBatchClothOutOfStock', pick('long', 'second line'))).toMatch('已配货');
});

test('what is to be mended waits for its own plan', async () => {
  const { company, done, ship, refund, back, roll, send, pick } = opened();
  await ship();
  const { id, line } = await refund({ refundType: 'repair' });
  await done('returnBatchClothToStock', back(line, 'long', 'short'));
  // A roll that came back for repair is held for its refund, so not even a shipment of its owner
  // may take it yet.
  expect(await send('getBatchClothOutOfStock', pick('long', 'second line'))).toBe('布匹 long 已预占');
  // Two repair plans, of which only `mend` names this refund. The hold on the roll lets no other
  // plan have it.
  for (const [plan, refundId] of [['mend', id] as const, ['weave', null] as const]) {
    const values = { id: plan, createdAt: company.now(), status: 'pending', flowType: 'repair', refundId };
    company.records.put({ __typename: 'Production', ...values });
  }
  const sent = (productionId: string) => ({ productionId, items: [{ batchClothCode: 'long' }] });
  expect(await send('returnBatchClothToFactory', sent('weave'))).toBe('布匹 long 已预占');
  // A colleague has made it a plan for new goods.
  company.update('Production', 'mend', { flowType: 'outer' });
  expect(await send('returnBatchClothToFactory', sent('mend'))).toMatch('不是返修计划');
  company.update('Production', 'mend', { flowType: 'repair' });
  await done('returnBatchClothToFactory', sent('mend'));
  // At the factory the roll counts as shipped and is no longer held.
  expect(roll('long')).toMatchObject({ stockStatus: 'shipped', hold: null });
  const off = (refundItemId: string, code: string) => ({
    batchCloths: [{ refundItemId, batchClothCodes: [code] }],
  });
  await done('batchCancelReturnFromProduction', {
    batchCloths: [{ productionId: 'mend', batchClothCodes: ['long'] }],
  });
  // Coming back from the plan restores the hold of the refund, so the roll is waiting for repair
  // again and not free for sale.
  const waits = { stockStatus: 'in_stock', stockPositionId: 'A1', hold: { holdId: id } };
  expect(roll('long')).toMatchObject(waits);
  // Neither does a voided plan take it along.
  await done('returnBatchClothToFactory', sent('mend'));
  await done('deleteProduction', { id: 'mend' });
  expect(roll('long')).toMatchObject(waits);
  await done('batchCancelReturnFromRefund', off(line, 'long'));
  expect(roll('long')).toMatchObject({ stockStatus: 'shipped', shipmentItemId: 'sold', hold: null });

  // `short` is still on the refund, which is what allows it to leave its first status after `long`
  // was called off.
  await done('updateRefundRepairStatus', { id, action: 'repair' });
  await done('updateRefundRepairStatus', { id, action: 'finish' });
  // The one receivable is that of the shipment. A repair has a price of 0 and adds no credit.
  expect(company.all('Receivable')).toHaveLength(1);
  // It goes back to its owner, and to nobody else.
  expect(await send('getBatchClothOutOfStock', pick('short', 'other line'))).toBe('布匹 short 已预占');
  await done('getBatchClothOutOfStock', pick('short', 'second line'));
});

test('what was made for an order and is being mended was sent to nobody', async () => {
  const { company, done } = opened();
  company.create('Production', { id: 'mend', status: 'pending', flowType: 'repair' });
  const [plan] = company.all('Production');
  await done('returnBatchClothToFactory', { productionId: plan!.id, items: [{ batchClothCode: 'long' }] });
  // The roll was made for this order item and is out of the house, yet sending it to be mended
  // must not count as a delivery.
  expect(company.read(company.need('OrderItem', 'ordered'), 'shippedQuantity')).toBe(0);
});

test('what a stock check finds though it had left stays on its papers, too', async () => {
  const { done, ship, roll, read, send, pick } = opened();
  await ship();
  const shelf = { stocks: [{ batchClothId: 'long', stockPositionCode: 'A1' }], setInStock: true };
  expect(await send('putBatchClothIntoStock', shelf)).toBe('布匹 long 已出仓');
  // A transfer brings back a roll that had left, where putting it on the shelf is refused. No
  // refund is involved.
  await done('transferBatchCloth', { id: 'long', toStockPositionId: 'A1' });
  expect(roll('long')).toMatchObject({ stockStatus: 'in_stock', shipmentItemId: null, orderId: null });
  // Still the full 1000, although one of the two rolls lies in stock again.
  expect(read('Shipment', 'first', 'totalShippedPriceWithManual')).toBe(1000);
  // It can be picked anew, and counts once.
  await done('backToPickingShipment', { id: 'first' });
  await done('getBatchClothOutOfStock', pick('long'));
  // 60 + 40 = 100. Counting both the old trace of the roll and the new pick would give 160.
  expect(read('ShipmentItem', 'sold', 'batchQuantity')).toBe(100);
});

test('a preorder holds its own rolls, over slips and voids, until its days are over', async () => {
  const { company, done, roll, send, pick, ask } = opened();
  await done('createPreorder', {
    customerId: 'li',
    warehouseId: 'store',
    items: [{ productVariantId: 'red', quantity: 60, holdInterval: 3 }],
  });
  const [preorder] = company.all('Preorder');
  const [line] = company.list(preorder!, 'items');
  const held = { allocStatus: 'holding', preorderItemId: line.id };
  await done('allocBatchClothToPreorder', {
    preorderItemId: line.id,
    batchClothsInfo: [{ batchClothCode: 'long' }],
  });
  // Held for an order and not for the preorder, to show at the end that the other hold is left
  // alone.
  await done('holdBatchClothStock', { holdType: 'Order', holdId: 'order', batchClothIds: ['short'] });
  expect(await send('getBatchClothOutOfStock', pick('long', 'other line'))).toBe('布匹 long 已预占');

  // Its customer's shipments may take it, and what they put back is held again.
  await done('getBatchClothOutOfStock', pick('long', 'second line'));
  await done('putBatchClothBackToStock', pick('long', 'second line'));
  expect(roll('long')).toMatchObject(held);
  await done('getBatchClothOutOfStock', pick('long', 'second line'));
  // Voiding the shipment puts the roll back under the preorder's hold, just as taking it off by
  // hand did.
  await done('deleteShipment', { id: 'second' });
  expect(roll('long')).toMatchObject(held);

  await done('finishPreorder', { id: preorder!.id });
  const days = async () => {
    const { data } = await ask(
      `{ preorder(id: "${preorder!.id}") { items { remainderDays batchCloths { id } } } }`,
      {},
      company.sessions.open('wang').jwtToken,
    );
    return data.preorder.items[0];
  };
  expect(await days()).toEqual({ remainderDays: 3, batchCloths: [{ id: 'long' }] });
  // Moves the clock on by exactly the three days of the hold. The listed timers stay real, because
  // the server needs them to finish its asynchronous work.
  jest.useFakeTimers({
    now: Date.now() + 3 * 86_400_000,
    doNotFake: ['nextTick', 'setImmediate', 'setTimeout'],
  });
  try {
    expect(await days()).toEqual({ remainderDays: 0, batchCloths: [] });
  } finally {
    // Done even when the expectation fails, or the tests that follow would run on the faked clock.
    jest.useRealTimers();
  }
  // The clock is back to the present here, so the roll is free because its hold was removed, not
  // because of the date.
  expect(roll('long')).toMatchObject({ allocStatus: 'pickable', hold: null });
  expect(roll('short')).toMatchObject({ allocStatus: 'holding' });
});
