/*
 * Runs receptions against a server seeded with a few records, mostly through its mutations, and
 * compares what is stored afterwards. Calling opened builds a fresh server, so no test sees the
 * data of another. On top of that, received creates one reception of 100 m and keeps a ready input
 * for the steps that can be taken on it. The helpers send and step give back undefined on success
 * and the refusal as text otherwise, which is what many expectations compare.
 */
import { createServer } from '../createServer';
import type { Row } from '../engine/records.ts';

/** One cloth, a factory that holds it, an order for it, and a warehouse. */
const opened = () => {
  const server = createServer({
    seed(company) {
      // Type, id and creation time are supplied here because put is handed a whole record.
      const add = (type: string, id: string, values: object) =>
        company.records.put({ __typename: type, id, createdAt: company.now(), ...values });
      company.create('Role', { id: 'root', name: 'root' });
      company.create('Employee', { id: 'wang', name: '王芳', roleId: 'root' });
      add('Warehouse', 'store', { name: '成品仓', default: true, defaultPositionId: 'A1' });
      add('StockPosition', 'A1', { name: 'A1', warehouseId: 'store', stockFullName: '成品仓 A1' });
      add('ProductVariant', 'red', { name: 'red', quantityUnit: 'meter', variantCategory: 'finished' });
      add('Order', 'order', { sellerIds: ['wang'] });
      add('OrderItem', 'ordered', { orderId: 'order', productVariantId: 'red', quantityUnit: 'meter' });
      add('Factory', 'dyer', { name: '染厂' });
      add('Factory', 'finisher', { name: '后整理厂' });
      const made = { productVariantId: 'red', quantityUnit: 'meter', orderId: 'order' };
      add('Production', 'plan', { factoryId: 'dyer', status: 'working', ...made });
      // These 500 m in 5 rolls are what the figures in the factory tests at the end start from.
      add('RawClothsStock', 'there', {
        factoryId: 'dyer',
        productVariantId: 'red',
        quantityUnit: 'meter',
        quantity: 500,
        batchCount: 5,
      });
      add('Shipment', 'out', { status: 'picking', warehouseId: 'store' });
      add('ShipmentItem', 'sold', { shipmentId: 'out', productVariantId: 'red', quantity: 50 });
    },
  });
  const { company } = server;
  const { jwtToken } = company.sessions.open('wang');
  return {
    company,
    ask: (text: string) => server.ask(text, {}, jwtToken),
    send: async (name: string, input: object) => {
      // The type of the input is read from the schema, so one helper serves different mutations,
      // as long as their first argument is called input.
      const { type } = company.shape.schema.getMutationType()!.getFields()[name]!.args[0]!;
      const text = `mutation ($input: ${type.toString()}) { ${name}(input: $input) { __typename } }`;
      const { errors } = await server.ask(text, { input }, jwtToken);
      const [error] = errors ?? [];
      // A refusal is its message, followed by its code if there is one, hence the patterns below
      // that end in 40003.
      return error && [error.message, error.extensions?.code].filter(Boolean).join(' ');
    },
  };
};

const goods = { warehouseId: 'store', orderId: 'order', items: [{ productVariantId: 'red', quantity: 100 }] };

/** A reception of 100 m, on its way or there already, and ways to change it. */
async function received(arrivedAt?: string) {
  const { company, send } = opened();
  await send('createReception', { ...goods, arrivedAt });
  const { id } = company.all('Reception')[0]!;
  const line = company.all('ReceptionItem')[0]!.id;
  const steps: Record<string, object> = {
    markReceptionAsArrived: { id, items: [{ id: line, receivedQuantity: '98.5', receivedBatchCount: 2 }] },
    finishReception: { id },
    allocBatchClothToReception: { receptionItemId: line, batchClothsInfo: [{ quantity: 50 }] },
    updateReceptionItemStock: {
      receptionItemId: line,
      stockInfo: [{ quantity: 20, batchCount: 1, vatNum: '7' }],
    },
    deleteReceptionItem: { id: line },
    deleteReception: { id },
  };
  return {
    company,
    // A function and not a value, so that every call looks the record up as it is then.
    line: () => company.records.get('ReceptionItem', line)!,
    status: () => company.records.get('Reception', id)!.status,
    step: (name: string, more?: object) => send(name, { ...steps[name], ...more }),
  };
}

// The columns are the status before, the mutation, the refusal expected and the status after. A
// refused step must leave the status as it was.
test.each([
  ['delivering', 'markReceptionAsArrived', undefined, 'arrived'],
  ['delivering', 'finishReception', '该入仓单不在验布中', 'delivering'],
  ['delivering', 'allocBatchClothToReception', '此入仓单尚未收货', 'delivering'],
  ['delivering', 'updateReceptionItemStock', '此入仓单尚未收货', 'delivering'],
  ['arrived', 'markReceptionAsArrived', '该入仓单已签收', 'arrived'],
  ['arrived', 'finishReception', undefined, 'completed'],
  ['arrived', 'allocBatchClothToReception', undefined, 'arrived'],
  ['arrived', 'updateReceptionItemStock', undefined, 'arrived'],
])('a reception that is %s: %s', async (from, name, refusal, to) => {
  const { status, step } = await received(from === 'arrived' ? '2026-03-09 08:20' : undefined);
  expect(status()).toBe(from);
  expect(await step(name)).toBe(refusal);
  expect(status()).toBe(to);
});

test('a factory is owed what was agreed for its plan, also for goods of a dollar order', async () => {
  const { company, send } = opened();
  company.update('Production', 'plan', { detailPrice: 2.5 });
  const [item] = goods.items;
  const items = [{ ...item, productionId: 'plan' }];
  const dollars = { currencyUnit: 'usd', exchangeRate: 7 };
  await send('createReception', {
    ...goods,
    ...dollars,
    arrivedAt: '2026-03-09 08:20',
    factoryId: 'dyer',
    items,
  });
  // 100 m at the plan's 2.5 make 250, in rmb and without the rate of 7, though the reception
  // itself was sent in usd.
  expect(company.all('Payable')).toMatchObject([{ amount: 250, currencyUnit: 'rmb', receiverId: 'dyer' }]);
});

test('what came, was rolled and is payable is compared', async () => {
  const { company, line, step } = await received();
  await step('markReceptionAsArrived');
  await step('allocBatchClothToReception');
  const price = [{ name: '正品', generalQuantity: 49, generalPrice: 2 }];
  await step('updateReceptionItem', { id: line().id, currencyUnit: 'rmb', financialQuantities: price });
  const read = (path: string) => company.read(line(), path);
  // 100 m were expected, 98.5 received, 50 rolled and 49 priced, so the differences are 98.5 - 100
  // = -1.5, 50 - 98.5 = -48.5 and 49 - 50 = -1.
  expect(['receivedExpectedDiff', 'completedReceivedDiff', 'financialLabelDiff'].map(read)).toEqual([
    -1.5, -48.5, -1,
  ]);
  // Progress is a percentage of what was received, not of what was expected: 50 / 98.5 gives
  // 50.76.
  expect([read('orderItem.id'), read('sellers.name'), read('quantityProgress')]).toEqual([
    'ordered',
    '王芳',
    50.76,
  ]);
  // Paid by weight, 50 metres are compared only once it is known what they weigh.
  company.records.put({ ...line(), financialQuantities: [{ generalQuantity: 49, quantityUnit: 'kg' }] });
  expect(read('financialLabelDiff')).toBe(0);
  // Every roll gets its own figure as kg too, so the 50 rolled can be set against the 49 payable.
  for (const { id, unifieldLabelValue: secondaryLabelValue } of company.all('BatchCloth')) {
    company.update('BatchCloth', id, { secondaryLabelValue, secondaryLabelUnit: 'kg' });
  }
  expect(read('financialLabelDiff')).toBe(-1);

  // A roll that was weighed is rolled, too.
  const [roll] = company.all('BatchCloth').filter(({ receptionItemId }) => receptionItemId === line().id);
  // The roll now has kg as its main unit and metres as its second. The line counts in metres, so
  // the 50 is expected and not the 20.
  const length = { secondaryLabelValue: 50, secondaryLabelUnit: 'meter' };
  const weight = { unifieldLabelValue: 20, unifieldActualValue: 20, unifieldLabelUnit: 'kg' };
  company.records.put({ ...roll!, ...weight, ...length });
  expect(read('completedQuantity')).toBe(50);
});

test('a roll has the length that follows from its weight, and the other way about', async () => {
  const { company, line, step } = await received('2026-03-09 08:20');
  const conversion = { conversionSourceUnit: 'kg_net_weight', conversionTargetUnit: 'meter' };
  company.records.put({ ...line(), ...conversion, conversionCoefficient: 4 });
  // At 4 m to the kg, 25 kg net give 100 m, and the gross 25.5 is passed over. 100 yards are 91.44
  // m and give 22.86 kg. Pieces fit neither unit and stay without a second figure.
  const entered = [
    { quantity: 25.5, quantityUnit: 'kg', grossWeight: 25.5, netWeight: 25 },
    { quantity: 100, quantityUnit: 'yard' },
    { quantity: 1, quantityUnit: 'piece' },
  ];
  expect(await step('allocBatchClothToReception', { batchClothsInfo: entered })).toBeUndefined();
  expect(
    company.all('BatchCloth').map((roll) => [roll.secondaryLabelValue, roll.secondaryLabelUnit]),
  ).toEqual([
    [100, 'meter'],
    [22.86, 'kg'],
    [undefined, undefined],
  ]);
});

test('a reception is voided with or without its rolls, but not once they are picked; its line only without', async () => {
  for (const withBatchCloths of [false, true]) {
    const { company, step } = await received('2026-03-09 08:20');
    await step('allocBatchClothToReception');
    await step('updateReceptionItemStock');
    await step('updateReceptionItemStock');
    // Two entries of 20 with the same vat add up in one stock record instead of making two.
    expect(company.all('WarehouseStock').map(({ quantity, rawNum }) => [quantity, rawNum])).toEqual([
      [40, '7'],
    ]);
    expect(await step('deleteReceptionItem')).toMatch(/40003$/);
    const [roll] = company.all('BatchCloth');
    // A shipment line on the roll is enough for it to count as picked; putting the earlier record
    // back frees it again.
    company.records.put({ ...roll!, shipmentItemId: 'sold' });
    expect(await step('deleteReception', { withBatchCloths })).toMatch(/40003$/);
    company.records.put(roll!);
    expect(await step('deleteReception', { withBatchCloths })).toBeUndefined();
    // Without withBatchCloths the roll outlives its reception, whereas the loose stock falls to 0
    // either way.
    expect(company.all('BatchCloth')).toHaveLength(withBatchCloths ? 0 : 1);
    expect(company.all('WarehouseStock')[0]!.quantity).toBe(0);
  }
});

test('bought goods that sign for themselves count once, as their rolls are entered and voided', async () => {
  const { company, ask, send } = opened();
  const line = { productVariantId: 'red', purchasedQuantity: 100, quantityUnit: 'meter' };
  const { id } = company.create('RawClothsReception', { status: 'purchased', items: [line] });
  const [bought] = company.all('RawClothsReceptionItem');
  const items = [{ id: bought!.id, quantity: 100, batchCount: 2 }];
  const where = { receptionType: 'to_warehouse', warehouseId: 'store', direct: true };
  expect(await send('receiveRawClothsReception', { id, ...where, items })).toBeUndefined();
  const [{ id: receptionItemId }] = company.all('ReceptionItem') as [Row];
  const held = () => {
    const red = company.need('ProductVariant', 'red');
    // Metres and number of rolls come first, then metres and count of the goods kept without
    // rolls. Entering a roll should move goods from the second pair to the first.
    const names = [
      'quantityInStock',
      'countInStock',
      'quantityInWarehouseStock',
      'batchCountInWarehouseStock',
    ];
    return names.map((name) => company.read(red, name));
  };
  const enter = (quantity: number) =>
    send('allocBatchClothToReception', { receptionItemId, batchClothsInfo: [{ quantity }] });
  expect(held()).toEqual([0, 0, 100, 2]);
  await enter(48);
  expect(held()).toEqual([48, 1, 52, 1]);
  await enter(54);
  // 54 m are entered while 52 are left loose, so the loose figure stops at 0 instead of falling to
  // -2, and the rolls show 102.
  expect(held()).toEqual([102, 2, 0, 0]);
  await send('deleteBatchCloth', { id: company.all('BatchCloth')[0]!.id });
  // Voiding the roll of 48 leaves 54 rolled and 100 - 54 = 46 loose: the loose part is measured
  // against the 100 received, not raised from 0 by 48.
  expect(held()).toEqual([54, 1, 46, 1]);
  const { data } = await ask('{ receptionItems(productVariantId: "red") { nodes { id } } }');
  expect(data.receptionItems.nodes).toEqual([{ id: receptionItemId }]);
  expect(
    await send('deleteReception', { id: company.all('Reception')[0]!.id, withBatchCloths: true }),
  ).toBeUndefined();
  expect(held()).toEqual([0, 0, 0, 0]);
});

test('goods leave the factory that held them, and no more than it holds', async () => {
  const { company, send } = opened();
  const leave = (quantity: number) =>
    send('batchCreateReceptionsFromRawClothsStock', {
      warehouseId: 'store',
      items: [{ rawClothsStockId: 'there', quantity, batchCount: 1 }],
    });
  expect(await leave(600)).toBe('red 在染厂的库存不足，只剩 500 米 / 5 匹');
  // Stock is taken after the reception has been created, so an empty list shows that the refusal
  // undid what the call had written.
  expect(company.all('Reception')).toEqual([]);
  expect(await leave(200)).toBeUndefined();
  expect(company.all('Reception')).toMatchObject([{ factoryId: 'dyer', status: 'delivering' }]);
  // The goods have left the stock although the reception is still delivering: 500 - 200 = 300.
  expect(company.need('RawClothsStock', 'there').quantity).toBe(300);
});

// All cases move 100 m with 500 at the dyer. Made goods that stay bring it to 600. Sent on from
// the plan, they leave that stock alone and show as 0 at the finisher until signed for. Sent from
// the stock and already arrived, they give 400 and 100.
test.each<[string, string, object, Record<string, number>]>([
  ['stays there', 'batchPutIntoRawClothsStocks', { productionId: 'plan' }, { dyer: 600 }],
  [
    'goes on to another factory, which signs for it',
    'batchCreateRawClothsTransferFromProduction',
    { productionId: 'plan' },
    { dyer: 500, finisher: 0 },
  ],
  [
    'goes on, and needs no signature',
    'batchCreateRawClothsTransfers',
    { fromStockId: 'there' },
    { dyer: 400, finisher: 100 },
  ],
])('what a factory has made %s', async (_, name, source, stocks) => {
  const { company, send } = opened();
  const items = [{ ...source, quantity: 100, batchCount: 1 }];
  const status = 'fromStockId' in source ? 'arrived' : undefined;
  const to = name.includes('Transfer') ? { toFactoryId: 'finisher', status } : {};
  expect(await send(name, { items, ...to })).toBeUndefined();
  // The seed has no stock at the finisher, so its entry has to come from the transfer itself.
  const held = company.all('RawClothsStock').map(({ factoryId, quantity }) => [factoryId, quantity]);
  expect(Object.fromEntries(held)).toEqual(stocks);
});
