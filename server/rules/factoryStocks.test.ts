/*
 * Checks how goods move through factory stocks, partly by calling the booking functions directly
 * and partly by sending mutations as a signed-in employee. Before each test the server is reset,
 * so each starts from the same seeded plan, factories and warehouse. Most of the tests follow one
 * stock or plan through a chain of steps, where every expected figure builds on the one before.
 * The order of steps within a test therefore matters.
 */
import { createServer } from '../createServer';
import type { Row } from '../engine/records';
import { bring, stockAt, take, undo, wayOf } from './factoryStocks';

/**
 * The figures below are worked out from this seed: one plan of 320 metres and 4 rolls at the dyer,
 * with the finisher as a second factory to move goods to.
 */
const server = createServer({
  seed(company) {
    company.create('Role', { id: 'root', name: 'root' });
    company.create('Employee', { id: 'wang', name: '王芳', roleId: 'root' });
    company.create('Warehouse', { id: 'store', name: '成品仓' });
    for (const id of ['dyer', 'finisher']) company.create('Factory', { id, name: id });
    company.create('ProductVariant', { id: 'red', quantityUnit: 'meter', variantCategory: 'finished' });
    const made = { productVariantId: 'red', quantityUnit: 'meter', quantity: 320, batchCount: 4 };
    company.create('Production', { id: 'plan', sn: 'SC1', factoryId: 'dyer', status: 'to_ship', ...made });
  },
});
const { company } = server;
/**
 * Opened once, before the first reset, and used by all tests, so the session has to outlive a
 * reset.
 */
const { jwtToken } = company.sessions.open('wang');

async function send(name: string, input: object): Promise<string | undefined> {
  // The input type is looked up in the schema, so any mutation with a single argument called input
  // can be sent by its name alone.
  const { type } = company.shape.schema.getMutationType()!.getFields()[name]!.args[0]!;
  const change = `mutation ($input: ${type.toString()}) { ${name}(input: $input) { __typename } }`;
  // Gives the first error message, or undefined when the change went through.
  return (await server.ask(change, { input }, jwtToken)).errors?.[0].message;
}

const place = { factoryId: 'dyer', productVariantId: 'red', quantityUnit: 'meter', rawNum: '7' };
/**
 * Reads the stock anew by its id, because the row a test holds still shows the figures from when
 * it was fetched.
 */
const held = (stock: Row) => {
  const { quantity, batchCount, defectiveQuantity } = company.need('RawClothsStock', stock.id);
  return [quantity, batchCount, defectiveQuantity];
};
/**
 * An empty change is enough here: bookings only need a record to be booked under.
 */
const document = () => company.create('RawClothsChange', {});

beforeEach(() => server.reset());

test('goods move by bookings that name their document, and go back with it', () => {
  const stock = stockAt(company, place);
  const [came, left, used] = [document(), document(), document()];
  bring(company, stock, came, { quantity: 100, batchCount: 4, defectiveQuantity: 2, defectiveBatchCount: 1 });
  // The same factory, variant, unit and number lead to the same stock, not to a second one.
  expect(stockAt(company, place).id).toBe(stock.id);

  expect(() => take(company, stock, left, { quantity: 101 })).toThrow('只剩 100 米 / 4 匹');
  // One of the three flawed metres was counted among the good ones.
  take(company, stock, left, { quantity: 60, batchCount: 9, defectiveQuantity: 3 });
  // 100 less 60 is 40, and the third flawed metre makes it 39. Nine rolls were taken where four
  // lay, and the count stops at 0.
  expect(held(stock)).toEqual([39, 0, 0]);
  // Part of these goods has been used, so their arrival can't be undone before the take is.
  expect(() => undo(company, came)).toThrow('工厂已使用');
  undo(company, left);
  // The second undo finds nothing booked and changes nothing. The four rolls that really left come
  // back, not the nine asked for.
  undo(company, left);
  expect(held(stock)).toEqual([100, 4, 2]);

  take(company, stock, left, { quantity: 100 });
  // No rolls were named, yet all four went along with the last good metre. The flawed metres stay.
  expect(held(stock)).toEqual([0, 0, 2]);
  // With the last argument true, the stock may fall below zero, in metres and in rolls.
  take(company, stock, used, { quantity: 5, batchCount: 1 }, true);
  expect(held(stock)).toEqual([-5, -1, 2]);
  // The arrival is undone last, as it would be refused while its goods are still in use.
  for (const each of [used, left, came]) undo(company, each);
  expect(held(stock)).toEqual([0, 0, 0]);
});

test('what a plan has made leaves it once, on whatever way', async () => {
  const plan = company.need('Production', 'plan');
  // Three figures: what has left the plan, whether sent off or kept in stock, then what lies at
  // the dyer and at the finisher.
  const state = () => [
    wayOf(company, plan).sent.quantity + wayOf(company, plan).kept.quantity,
    ...['dyer', 'finisher'].map((id) =>
      company.records
        .leadingTo('RawClothsStock', 'factoryId', id)
        .reduce((all, { quantity }) => all + quantity, 0),
    ),
  ];
  const goods = (quantity: number) => ({ items: [{ productionId: 'plan', quantity, batchCount: 1 }] });
  // Collects what the plan offers next: 320 less 98 is 222, and less 200 it is 22. After that the
  // plan itself is used up, and the 70 and then 30 metres in stock are offered.
  const proposed: number[] = [];
  // Each row is a change, its input and the state after it. The reception of 50 takes 22 from the
  // plan and 28 from the stock, which falls from 98 to 70.
  const steps: [change: string, input: object, after: number[]][] = [
    ['batchPutIntoRawClothsStocks', goods(98), [98, 98, 0]],
    ['createReception', { warehouseId: 'store', ...goods(200) }, [298, 98, 0]],
    // The plan has 22 m left: the rest lies in its factory's stock.
    ['createReception', { warehouseId: 'store', ...goods(50) }, [320, 70, 0]],
    ['batchCreateRawClothsTransferFromProduction', { toFactoryId: 'finisher', ...goods(40) }, [320, 30, 0]],
  ];
  for (const [change, input, after] of steps) {
    expect(await send(change, input)).toBeUndefined();
    expect(state()).toEqual(after);
    proposed.push(company.read(plan, 'remainQuantity'));
  }
  // What lies in the stock already comes last.
  expect(proposed).toEqual([222, 22, 70, 30]);

  // Who puts all of it into the stock once more finds nothing left.
  expect(await send('batchPutIntoRawClothsStocks', goods(98))).toMatch('已全部入厂库存或出厂');

  const [transfer] = company.all('RawClothsTransfer');
  const [early, late] = company.all('Reception');
  // Undone from the newest to the oldest. The late reception gives 28 metres back to the stock and
  // 22 to the plan, so each state is one already seen above.
  const back: [change: string, record: Row, after: number[]][] = [
    ['deleteRawClothsTransfer', transfer!, [320, 70, 0]],
    ['deleteReception', late!, [298, 98, 0]],
    ['deleteReception', early!, [98, 98, 0]],
  ];
  for (const [change, { id }, after] of back) {
    expect(await send(change, { id })).toBeUndefined();
    expect(state()).toEqual(after);
  }

  // Goods that leave the stock itself still belong to the plan, and have left it already.
  const [stock] = company.all('RawClothsStock').filter(({ quantity }) => quantity);
  const items = [{ rawClothsStockId: stock!.id, quantity: 98, batchCount: 1 }];
  expect(
    await send('batchCreateReceptionsFromRawClothsStock', { warehouseId: 'store', items }),
  ).toBeUndefined();
  expect(company.all('Reception')).toMatchObject([{ productionId: 'plan', factoryId: 'dyer' }]);
  // The plan's figure stays at 98, because the goods only went from kept to sent; the dyer's stock
  // is empty.
  expect(state()).toEqual([98, 0, 0]);
});

test('goods of a plan are counted in the unit in which they are booked, and leave its stock for a customer, too', async () => {
  const plan = company.need('Production', 'plan');
  const line = { productionId: 'plan', quantityUnit: 'yard' as const };
  expect(await send('batchPutIntoRawClothsStocks', { items: [{ ...line, quantity: 300 }] })).toBeUndefined();
  const [stock] = company.all('RawClothsStock') as [Row];
  expect(stock).toMatchObject({ quantity: 300, quantityUnit: 'yard' });
  // 300 yards at 0.9144 metres each. The stock counts in yards, the plan in its own metres.
  expect(wayOf(company, plan).kept.quantity).toBe(274.32);

  const sold = { items: [{ ...line, productVariantId: 'red', quantity: 100, expectedBatchCount: 1 }] };
  expect(await send('batchCreateShipments2', sold)).toBeUndefined();
  // Of the 91.44 m that left, 45.68 m weren't in the stock.
  expect(company.need('RawClothsStock', stock.id).quantity).toBe(249.96);
  // 100 yards are 91.44 metres. The 45.76 metres that had to come from the stock are 50.04 yards,
  // and the 249.96 yards left there make 228.56 metres.
  expect(wayOf(company, plan)).toMatchObject({
    sent: { quantity: 91.44, batchCount: 1 },
    kept: { quantity: 228.56 },
  });
  const [shipment] = company.all('Shipment') as [Row];
  expect(await send('deleteShipment', { id: shipment.id })).toBeUndefined();
  expect(company.need('RawClothsStock', stock.id).quantity).toBe(300);
});

test('a stock lives from its opening to its closing, and each figure is the sum of its bookings', async () => {
  const place = { factoryId: 'dyer', productVariantId: 'red', quantityUnit: 'meter', rawNum: 'P1' };
  const opening = { ...place, initialQuantity: '100', initialBatchCount: 4 };
  expect(await send('createRawClothsStock', opening)).toBeUndefined();
  const [{ id }] = company.all('RawClothsStock') as [Row];
  const [change, transfer] = [{ rawClothsStockId: id }, { fromStockId: id, toFactoryId: 'finisher' }];
  const use = (item: object) => ({ items: [{ rawClothsStockId: id, ...item }] });
  // Each row holds a change, its input, the refusal expected and the metres and rolls after it. An
  // empty refusal means the change must go through; a refused one leaves the figures of the row
  // before.
  const steps: [change: string, input: object, refusal: string, after: number[]][] = [
    ['createRawClothsChange', { ...change, reason: 'add_stock', quantity: 20, batchCount: 1 }, '', [120, 5]],
    ['createRawClothsChange', { ...change, reason: 'reduce_stock', quantity: -200 }, '只剩 120 米', [120, 5]],
    [
      'createRawClothsChange',
      { ...change, reason: 'reduce_stock', quantity: -5, batchCount: -1 },
      '',
      [115, 4],
    ],
    ['createRawClothsTransfer', { ...transfer, quantity: 116 }, '只剩 115 米', [115, 4]],
    ['createRawClothsTransfer', { ...transfer, quantity: 15, batchCount: 1 }, '', [100, 3]],
    ['batchCreateRawClothsUsages', use({ productionSn: 'SC9', quantity: 1 }), '找不到生产计划 SC9', [100, 3]],
    ['batchCreateRawClothsUsages', use({ quantity: 1 }), '请填写生产计划', [100, 3]],
    ['batchCreateRawClothsUsages', use({ productionSn: 'SC1', quantity: 110, batchCount: 3 }), '', [-10, 0]],
    ['completeRawClothsStock', { id }, '', [-10, 0]],
    ['createRawClothsTransfer', { ...transfer, quantity: 1 }, '已完成', [-10, 0]],
    ['restoreRawClothsStock', { id }, '', [-10, 0]],
  ];
  for (const [name, input, refusal, after] of steps) {
    // An empty string would match any message, so a step without a refusal is held against a
    // pattern that only an empty message fits.
    expect((await send(name, input)) ?? '').toMatch(refusal || /^$/);
    expect(held({ id } as Row).slice(0, 2)).toEqual(after);
  }
  const asked = `{ rawClothsStock(id: "${id}") {
      rawClothsChanges { quantity batchCount } fromTransfers { nodes { quantity } } rawClothsUsages { cachedStockQuantity } }
    factoryStockHistories(stockId: "${id}") { nodes { quantity trackable { type number } } }
    factory(id: "dyer") { rawClothsStocks { id } } }`;
  const { data } = await server.ask(asked, {}, jwtToken);
  // The refused steps have left no trace. The five bookings, 100, 20, -5, -15 and -110, add up to
  // the -10 that the usage has noted as its remaining stock.
  expect(data).toEqual({
    rawClothsStock: {
      rawClothsChanges: [
        { quantity: 20, batchCount: 1 },
        { quantity: -5, batchCount: -1 },
      ],
      fromTransfers: { nodes: [{ quantity: 15 }] },
      rawClothsUsages: [{ cachedStockQuantity: -10 }],
    },
    factoryStockHistories: {
      nodes: [
        { quantity: 100, trackable: { type: 'RawClothsStock', number: '期初库存' } },
        { quantity: 20, trackable: { type: 'RawClothsChange', number: '库存调整' } },
        { quantity: -5, trackable: { type: 'RawClothsChange', number: '库存调整' } },
        { quantity: -15, trackable: { type: 'RawClothsTransfer', number: '转厂' } },
        { quantity: -110, trackable: { type: 'Production', number: 'SC1' } },
      ],
    },
    factory: { rawClothsStocks: [{ id }] },
  });
});

test('a plan takes loose goods out of a warehouse, no more than there are', async () => {
  const kept = { warehouseId: 'store', productVariantId: 'red', quantityUnit: 'meter', initialQuantity: 50 };
  await send('createWarehouseStock', { ...kept, initialBatchCount: 2 });
  const [{ id }] = company.all('WarehouseStock') as [Row];
  const use = (quantity: number) =>
    send('batchCreateRawClothsUsages', {
      items: [{ warehouseStockId: id, productionId: 'plan', quantity, batchCount: 1 }],
    });
  // Unlike a factory's stock, a warehouse's may not fall below zero: 60 of 50 metres are refused.
  expect(await use(60)).toMatch('库存不足');
  expect(await use(20)).toBeUndefined();
  expect(company.need('WarehouseStock', id)).toMatchObject({ quantity: 30, batchCount: 1 });
  const [usage] = company.all('RawClothsUsage') as [Row];
  expect(usage).toMatchObject({ warehouseStockId: id, cachedStockQuantity: 30 });
  const left = () => company.need('WarehouseStock', id).quantity;
  // The old 20 metres are put back before the new 45 are taken, so 5 of the 50 remain. Taken from
  // the 30 left, 45 would be too many.
  expect(await send('updateRawClothsUsage', { id: usage.id, quantity: 45 })).toBeUndefined();
  expect(left()).toBe(5);
  expect(await send('deleteRawClothsUsage', { id: usage.id })).toBeUndefined();
  expect(left()).toBe(50);
});

test('goods counted in different units are never taken for one another', async () => {
  const [goods, lying] = [{ productionId: 'plan', quantity: 50 }, stockAt(company, place)];
  bring(company, lying, document(), { quantity: 100, batchCount: 2 });
  // Same factory, variant and number as the stock above, but in kilograms, so it has to become a
  // stock of its own.
  const kept = { items: [{ ...goods, quantityUnit: 'kg', rawNum: '7' }] };
  expect(await send('batchPutIntoRawClothsStocks', kept)).toBeUndefined();
  const { data } = await server.ask(
    '{ factoryTotalStock(factoryId: "dyer", productVariantId: "red") { quantity quantityWithUnit } }',
    {},
    jwtToken,
  );
  // The plain quantity leaves the kilograms out, and only the text names both.
  expect(data).toEqual({ factoryTotalStock: { quantity: 100, quantityWithUnit: '100 米、50 公斤' } });

  const exit = (quantityUnit: string) =>
    send('createReceptionFromRawClothsStock', {
      warehouseId: 'store',
      items: [{ rawClothsStockId: lying.id, quantity: 50, quantityUnit }],
    });
  // Kilograms can't be turned into metres and are refused. Yards can: 50 of them are 45.72 metres,
  // which leaves 54.28.
  expect(await exit('kg')).toMatch('以米计');
  expect(await exit('yard')).toBeUndefined();
  expect(held(lying)[0]).toBe(54.28);
});

test('no plan uses more rolls than there are while metres are left', () => {
  const stock = stockAt(company, place);
  bring(company, stock, document(), { quantity: 100, batchCount: 1 });
  take(company, stock, document(), { quantity: 60, batchCount: 2 }, true);
  // The stock may fall below zero here, but with 40 metres left the rolls stop at 0 instead of
  // going to -1.
  expect(held(stock)).toEqual([40, 0, 0]);
});

test('all metres take all rolls along, and nothing comes back to a stock that was closed since', async () => {
  const stock = stockAt(company, place);
  bring(company, stock, document(), { quantity: 100, batchCount: 4 });
  // No rolls are named, but the transfer takes all 100 metres and so carries all four.
  await send('createRawClothsTransfer', { fromStockId: stock.id, toFactoryId: 'finisher', quantity: 100 });
  const [{ id, batchCount }] = company.all('RawClothsTransfer') as [Row];
  expect(batchCount).toBe(4);
  await send('completeRawClothsStock', { id: stock.id });
  // Undoing the transfer would bring goods into a completed stock, so it is refused until the
  // stock is restored.
  expect(await send('deleteRawClothsTransfer', { id })).toMatch('请先恢复');
  await send('restoreRawClothsStock', { id: stock.id });
  expect(await send('deleteRawClothsTransfer', { id })).toBeUndefined();
  expect(held(stock)).toEqual([100, 4, 0]);
  // 90 good and 10 flawed metres empty the stock, so all four rolls leave. One of them is flawed,
  // and three are expected as good.
  const flawed = { expectedDefectiveQuantity: 10, expectedDefectiveBatchCount: 1 };
  const items = [{ rawClothsStockId: stock.id, quantity: 90, ...flawed }];
  await send('batchCreateReceptionsFromRawClothsStock', { warehouseId: 'store', items });
  expect(company.all('ReceptionItem')).toMatchObject([{ expectedBatchCount: 3 }]);
});
