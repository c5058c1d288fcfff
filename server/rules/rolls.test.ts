/*
 * Checks what stock mutations do to rolls of cloth, and which requests they refuse, by sending
 * GraphQL to a server seeded for the purpose. Every test calls opened for a server of its own, so
 * no state passes from one test to the next. Its send turns a mutation into the first error
 * message, or undefined on success; stateOf, ask or the company's records then show what became of
 * the rolls. The expected figures rest on the seeded quantities and positions, so a change to the
 * seed shifts counts in many tests at once.
 */
import { createServer } from '../createServer';

/** A shipment, a preorder, a reception, refunds and a plan for one cloth, and rolls of it in every state. */
const opened = () => {
  const server = createServer({
    seed(company) {
      // The values are spread last, so a record may bring its own createdAt in place of the
      // current time. The rolls use this to have a fixed age.
      const add = (type: string, id: string, values: object) =>
        company.records.put({ __typename: type, id, createdAt: company.now(), ...values });
      // The mutations are sent as an employee with this role. A test that needs other menus or
      // permissions changes the role after the seed has run.
      company.create('Role', {
        id: 'keeper',
        name: '仓管',
        appMenuAllowed: [
          'PreorderList',
          'OutStorages',
          'PurchaseRefunds',
          'IncomingStorageList',
          'StockCheck',
          'Productions',
        ],
      });
      company.create('Employee', { id: 'wang', name: '王芳', roleId: 'keeper' });
      // A1 is the default position, and rolls that are typed in or returned without naming a
      // position are expected to lie there.
      add('Warehouse', 'store', { name: '成品仓', default: true, defaultPositionId: 'A1' });
      for (const id of ['A1', 'A2']) {
        add('StockPosition', id, { name: id, warehouseId: 'store', stockFullName: `成品仓 ${id}` });
      }
      // Shared by the order, shipment, preorder, reception and refund lines: each asks for 100
      // meters of red, so one roll of 60 never fills a line and two do.
      const cloth = { productVariantId: 'red', quantity: 100, quantityUnit: 'meter' };
      for (const id of ['red', 'blue']) add('ProductVariant', id, { name: id, quantityUnit: 'meter' });
      add('Order', 'order', {});
      add('OrderItem', 'ordered', { orderId: 'order', ...cloth });
      add('Shipment', 'out', {
        status: 'picking',
        orderId: 'order',
        warehouseId: 'store',
        batchCategory: 'goods',
      });
      add('ShipmentItem', 'line', { shipmentId: 'out', ...cloth });
      // This line belongs to no shipment in the seed. It gives the roll 'gone' something it was
      // sold on, so that cancelling its return can make it shipped and picked again.
      add('ShipmentItem', 'sold', cloth);
      add('Preorder', 'pre', { orderId: 'order' });
      add('PreorderItem', 'kept', { preorderId: 'pre', orderItemId: 'ordered', ...cloth });
      add('Reception', 'in', { status: 'arrived', warehouseId: 'store', orderId: 'order' });
      add('ReceptionItem', 'came', { receptionId: 'in', ...cloth });
      add('Refund', 'back', { warehouseId: 'store', status: 'to_be_confirmed' });
      add('RefundItem', 'returned', { refundId: 'back', ...cloth });
      add('PurchaseRefund', 'bad', { status: 'to_be_confirmed' });
      add('PurchaseRefundItem', 'refused', { purchaseRefundId: 'bad', ...cloth });
      // Tied to the refund and still pending, so that a roll can be sent to it for mending and the
      // sending cancelled again.
      add('Production', 'mend', { status: 'pending', flowType: 'repair', refundId: 'back' });
      add('Package', 'pack', { status: 'packed', number: 1 });
      // A roll is free, 60 meters long and at A1 unless its values say otherwise. Four rolls keep
      // both that place and the stock status: one, three, packed and blue. This is where the 4 in
      // the stock check tests comes from.
      const roll = (id: string, values: object) => {
        const state = { stockStatus: 'in_stock', allocStatus: 'pickable', stockPositionId: 'A1' };
        const size = { unifieldLabelValue: 60, unifieldLabelUnit: 'meter' };
        add('BatchCloth', id, { code: id, productVariantId: 'red', ...state, ...size, ...values });
      };
      // The fixed dates put one, two and three in a known order of age, which the test of the
      // proposed rolls relies on. The rolls without a date take the time of the seed.
      roll('one', { createdAt: '2026-01-01' });
      roll('two', { stockPositionId: 'A2', createdAt: '2026-01-02' });
      roll('three', { createdAt: '2026-01-03' });
      roll('packed', { packageId: 'pack' });
      roll('blue', { productVariantId: 'blue' });
      roll('gone', {
        stockStatus: 'shipped',
        allocStatus: 'picked',
        stockPositionId: null,
        shipmentItemId: 'sold',
      });
      // Has left without a shipment line: what ties it to a document is the id in
      // allocatedWithoutDemandIds of the yard line below. That link is why deleting it is refused.
      roll('left', { stockStatus: 'shipped', stockPositionId: null });
      add('SpotOrderShipment', 'yard', { status: 'shipped' });
      const taken = { allocatedWithoutDemandIds: ['left'] };
      add('SpotOrderShipmentItem', 'yard line', { spotOrderShipmentId: 'yard', ...taken });
      company.create('StockCheck', { id: 'check', number: 'PD1', stockPositionId: 'A1' });
    },
  });
  const { company } = server;
  const { jwtToken } = company.sessions.open('wang');
  return {
    company,
    ask: (text: string) => server.ask(text, {}, jwtToken),
    send: async (name: string, input: object) => {
      // The input type is looked up in the schema, so a test gives just the name of a mutation. It
      // must take its input as the first argument, called input, and return an object type, since
      // __typename is selected on it. An unknown name throws here instead of coming back as a
      // message.
      const { type } = company.shape.schema.getMutationType()!.getFields()[name]!.args[0]!;
      const text = `mutation ($input: ${type.toString()}) { ${name}(input: $input) { __typename } }`;
      const { errors } = await server.ask(text, { input }, jwtToken);
      // A refusal is returned and not thrown. A step whose result is not compared with undefined
      // can therefore fail unnoticed, and shows up at the earliest in the figures checked after
      // it.
      return errors?.[0]?.message as string | undefined;
    },
  };
};

/** `in_stock pickable A1 60` */
const stateOf = ({ company }: ReturnType<typeof opened>, id: string) => {
  // Reads the record anew at each call, so it shows the state after the last mutation. A null
  // position is joined as an empty text, which is why the expected state of a shipped roll has two
  // spaces, as in 'shipped picked  60'.
  const roll = company.need('BatchCloth', id);
  return [roll.stockStatus, roll.allocStatus, roll.stockPositionId, roll.unifieldLabelValue].join(' ');
};

/**
 * The state in which 'one' starts, and to which it must return whenever a step is undone or
 * refused.
 */
const free = 'in_stock pickable A1 60';
const toShipment = { shipmentType: 'Shipment', shipmentId: 'out' };
const items = (batchClothCode: string) => [{ batchClothCode }];
/**
 * The cancelling mutations take rolls grouped by document line. The line may be an empty object
 * where the mutation needs no document, as when rolls are voided.
 */
const codes = (line: object, code: string) => ({ batchCloths: [{ ...line, batchClothCodes: [code] }] });
const onLine = { batchClothCode: 'one', shipmentItemId: 'line', shipmentItemType: 'ShipmentItem' };
const rollInPreorder = { preorderItemId: 'kept', batchClothsInfo: items('one') };

// Each row follows one roll through steps on the same server, with the state expected after each.
// When a roll is divided, the followed one is what remains: 10 yards are 9.144 meters, so 60
// becomes 50.86 and stays pickable, while the piece cut off goes to the line. Asking for all 60
// cuts nothing, and the roll itself is picked. Undoing must also restore the position, so 'two'
// starts at A2: a fall back to the default A1 would show.
test.each<[string, string, [name: string, input: object, state: string][]]>([
  [
    'picked for a whole shipment',
    'one',
    [['batchGetBatchClothOutOfStock', { ...toShipment, batchClothIds: ['one'] }, 'in_stock picked A1 60']],
  ],
  [
    'picked for a line, and put back',
    'one',
    [
      ['getBatchClothOutOfStock', { shipmentItems: [onLine] }, 'in_stock picked A1 60'],
      ['putBatchClothBackToStock', { shipmentItems: [onLine] }, free],
    ],
  ],
  [
    'picked with its package, and put back with it',
    'packed',
    [
      ['pickPackage', { shipmentId: 'out', packageIds: ['pack'] }, 'in_stock picked A1 60'],
      ['unpickPackage', { shipmentId: 'out', packageId: 'pack' }, free],
    ],
  ],
  [
    'divided for a line, in yards',
    'one',
    [
      [
        'batchDivideAndPickingBatchCloth',
        { shipmentItemId: 'line', ids: ['one'], divide: '10', quantityUnit: 'yard' },
        'in_stock pickable A1 50.86',
      ],
    ],
  ],
  [
    'picked whole where all of it is wanted',
    'one',
    [
      [
        'batchDivideAndPickingBatchCloth',
        { shipmentItemId: 'line', ids: ['one'], divide: 60 },
        'in_stock picked A1 60',
      ],
    ],
  ],
  [
    'held for a preorder until it is released, or its order picks it',
    'one',
    [
      ['allocBatchClothToPreorder', rollInPreorder, 'in_stock holding A1 60'],
      ['releaseBatchClothStock', { holdType: 'OrderItem', holdId: 'ordered', batchClothIds: ['one'] }, free],
      ['allocBatchClothToPreorder', rollInPreorder, 'in_stock holding A1 60'],
      ['batchGetBatchClothOutOfStock', { ...toShipment, batchClothIds: ['one'] }, 'in_stock picked A1 60'],
    ],
  ],
  [
    'free again once the preorder is voided',
    'one',
    [
      ['allocBatchClothToPreorder', rollInPreorder, 'in_stock holding A1 60'],
      ['deletePreorderItem', { id: 'kept' }, free],
    ],
  ],
  [
    'divided for a preorder',
    'one',
    [
      [
        'divideAndHoldingBatchCloth',
        { preorderItemId: 'kept', id: 'one', divide: 20 },
        'in_stock pickable A1 40',
      ],
    ],
  ],
  [
    'taken back from a customer, and not after all',
    'gone',
    [
      ['returnBatchClothToStock', { refundItemId: 'returned', items: items('gone') }, free],
      ['batchCancelReturnFromRefund', codes({ refundItemId: 'returned' }, 'gone'), 'shipped picked  60'],
    ],
  ],
  [
    'sent back to its supplier, and not after all',
    'two',
    [
      ['returnBatchClothToShipper', { refundItemId: 'refused', items: items('two') }, 'shipped pickable  60'],
      [
        'batchCancelReturnFromPurchaseRefund',
        codes({ purchaseRefundItemId: 'refused' }, 'two'),
        'in_stock pickable A2 60',
      ],
    ],
  ],
  [
    'sent to the factory that mends it, and not after all',
    'two',
    [
      ['returnBatchClothToFactory', { productionId: 'mend', items: items('two') }, 'shipped pickable  60'],
      ['batchCancelReturnFromProduction', codes({ productionId: 'mend' }, 'two'), 'in_stock pickable A2 60'],
    ],
  ],
  [
    'moved to where it was found',
    'gone',
    [['transferBatchCloth', { id: 'gone', toStockPositionId: 'A2' }, 'in_stock pickable A2 60']],
  ],
])('a roll is %s', async (_, id, steps) => {
  const server = opened();
  for (const [name, input, state] of steps) {
    // The name stands beside the message so that a failing row tells which of its steps was
    // refused.
    expect([name, await server.send(name, input)]).toEqual([name, undefined]);
    expect(stateOf(server, id)).toBe(state);
  }
});

// Several rows put a valid 'one' before the entry that is refused: twice the same roll, or 'one'
// followed by 'blue' or 'gone'. A mutation that kept what it had done before meeting the bad entry
// would leave 'one' changed, and the last expectation would fail. Dividing by 61 is refused
// because the roll has 60.
test.each<[string, object, string]>([
  ['getBatchClothOutOfStock', { shipmentItems: [onLine, onLine] }, '布匹 one 已配货'],
  ['putBatchClothBackToStock', { shipmentItems: [onLine] }, '该布匹不在此出仓单'],
  [
    'batchGetBatchClothOutOfStock',
    { ...toShipment, batchClothIds: ['one', 'blue'] },
    '布匹 blue 的规格不在此出仓单',
  ],
  [
    'batchDivideAndPickingBatchCloth',
    { shipmentItemId: 'line', ids: ['one'], divide: 61 },
    '数量必须大于 0 且小于布匹数量',
  ],
  [
    'allocBatchClothToPreorder',
    { preorderItemId: 'kept', batchClothsInfo: [...items('one'), ...items('gone')] },
    '布匹 gone 不在仓库',
  ],
  ['returnBatchClothToStock', { refundItemId: 'returned', items: items('one') }, '布匹 one 已在仓库'],
  [
    'returnBatchClothToShipper',
    { refundItemId: 'refused', items: [...items('one'), ...items('one')] },
    '布匹 one 不在仓库',
  ],
  ['batchCancelReturnFromRefund', codes({ refundItemId: 'returned' }, 'one'), '布匹 one 不在此单据'],
  ['divideBatchCloth', { id: 'gone', divide: 20 }, '布匹 gone 已出仓'],
  ['mergeBatchCloth', { id: 'one', ids: ['one', 'blue'] }, '所选布匹的规格不同，不能合匹'],
  ['packBatchCloths', { batchClothIds: ['one', 'left'] }, '布匹 left 已出仓'],
  ['unpackBatchCloth', { id: 'one' }, '布匹 one 没有合匹'],
  [
    'holdBatchClothStock',
    { holdType: 'Order', holdId: 'order', batchClothIds: ['left'] },
    '布匹 left 已出仓',
  ],
  ['deleteBatchCloth', { id: 'left' }, '此数据与其他数据有关联，请先作废关联数据'],
])('%s refuses %j, and changes nothing', async (name, input, message) => {
  const server = opened();
  expect(await server.send(name, input)).toBe(message);
  expect(stateOf(server, 'one')).toBe(free);
});

test('rolls typed in for a reception or a refund lie in stock, with their vat, and count for the line', async () => {
  const server = opened();
  const { company, ask, send } = server;
  // The vat has a hyphen of its own. The text reads as the day 20260309, the vat 'A-1' and the
  // count 1, so the day ends at the first hyphen and the count begins after the last.
  const typed = { quantity: '50', quantityUnit: 'yard', dyeVat: { strict: true, value: '20260309-A-1-1' } };
  const received = { receptionItemId: 'came', batchClothsInfo: [{ ...typed, grossWeight: 12.5 }] };
  expect(await send('allocBatchClothToReception', received)).toBeUndefined();
  // The very same input again: the vat number is now taken, so the second roll is refused.
  expect(await send('allocBatchClothToReception', received)).toBe('卷号已存在');
  // Neither unit nor position is given here, and the roll is still expected at A1 with a quantity
  // of 30.
  expect(
    await send('allocReturnToStock', { refundItemId: 'returned', batchClothsInfo: [{ quantity: 30 }] }),
  ).toBeUndefined();
  const [came] = company.records.leadingTo('BatchCloth', 'receptionItemId', 'came');
  const [back] = company.list(company.need('RefundItem', 'returned'), 'batchCloths');
  // The order is not part of what was typed; it comes from the reception the line belongs to. The
  // unit stays in yards though the line is in meters.
  expect(came).toMatchObject({
    unifieldLabelUnit: 'yard',
    orderId: 'order',
    dyeVat: { vatNum: 'A-1', vatCount: 1 },
  });
  // The same vat of another day begins anew.
  const next = (day: string) => `nextVatCount(vatNum: "A-1", vatDate: "${day}") { nextVatCount }`;
  // Two aliases ask the same field for two days in one request. The first day has count 1 in use,
  // so 2 comes next.
  const { data } = await ask(`{ same: ${next('20260309')} other: ${next('20260310')} }`);
  expect(data).toMatchObject({ same: { nextVatCount: 2 }, other: { nextVatCount: 1 } });
  expect(stateOf(server, came!.id)).toBe('in_stock pickable A1 50');
  expect(stateOf(server, back.id)).toBe('in_stock pickable A1 30');
});

test('what is proposed for a shipment fills it, the oldest rolls first', async () => {
  const { ask, company, send } = opened();
  // Older than the other rolls but measured in kg, while the shipment line asks for meters. It
  // must not appear among the proposed rolls, although sorting by age alone would put it first.
  const weighed = { productVariantId: 'red', unifieldLabelValue: 25, unifieldLabelUnit: 'kg' };
  const lying = { stockStatus: 'in_stock', stockPositionId: 'A1', createdAt: '2025-01-01' };
  company.create('BatchCloth', { ...weighed, ...lying });
  const proposed = async () => {
    // The search text is in capitals while the variant is named 'red', so the package is found
    // only if case is ignored.
    const { data } = await ask(`{
      batchClothsMeta(exceptShipmentOrderId: "out") { ids }
      packages(shipmentId: "out", requiredSkuIds: ["red"], skuParams: { productTitleOrName: "RED" }) { allIds }
    }`);
    return [data.batchClothsMeta.ids, data.packages.allIds];
  };
  // The line wants 100 meters: 'one' gives 60 and 'two' brings it to 120, so the proposal stops
  // before 'three'.
  expect(await proposed()).toEqual([['one', 'two'], ['pack']]);
  await send('pickPackage', { shipmentId: 'out', packageIds: ['pack'] });
  // The picked package covers 60 of the 100 meters. The 40 that remain are filled by 'one' alone,
  // and the package is no longer offered.
  expect(await proposed()).toEqual([['one'], []]);
});

test('what leaves a position while it is counted is no loss there', async () => {
  const { ask, send } = opened();
  // The count of unchecked rolls and the list of them are both read, so that a change to one that
  // forgets the other is noticed.
  const figures = async () => {
    const { data } = await ask(
      '{ stockCheck(id: "check") { inStoreCount uncheckedBatchClothsCount uncheckedBatchCloths { nodes { id } } } }',
    );
    const { inStoreCount, uncheckedBatchClothsCount, uncheckedBatchCloths } = data.stockCheck;
    return [inStoreCount, uncheckedBatchClothsCount, uncheckedBatchCloths.nodes.length];
  };
  expect(await figures()).toEqual([4, 4, 4]);
  await send('transferBatchCloth', { id: 'one', toStockPositionId: 'A2' });
  expect(await figures()).toEqual([3, 3, 3]);
  // Found there all the same, it is counted as one that is booked elsewhere.
  await send('checkBatchCloth', { id: 'one', stockCheckId: 'check' });
  expect(await figures()).toEqual([3, 3, 3]);
  // Completing freezes the figures. Before it a transfer out of A1 lowered them from 4 to 3; after
  // it 'three' leaves as well and they stay at 3.
  await send('completeStockCheck', { id: 'check' });
  await send('transferBatchCloth', { id: 'three', toStockPositionId: 'A2' });
  expect(await figures()).toEqual([3, 3, 3]);
});

test('the figures of a stock check leave out what was voided, and shipped rolls are found as a surplus', async () => {
  const { ask, company, send } = opened();
  const figures = async () => {
    const { data } = await ask(`{
      stockCheck(id: "check") {
        checkedCount inStoreCount uncheckedBatchClothsCount overcheckedBatchClothsCount
        stockPosition { batchCloths { pageInfo { totalCount } } }
      }
    }`);
    const { stockPosition, ...counts } = data.stockCheck;
    // The figures come in the order in which the query names the fields, with the rolls in the
    // position last. Reordering the query changes what the numbers below mean.
    return [...Object.values(counts), stockPosition.batchCloths.pageInfo.totalCount];
  };
  // Written straight to the records so that 'three' is shipped and yet keeps A1 as its position.
  // It must not count as stock there, which leaves one, packed and blue.
  company.records.put({ ...company.need('BatchCloth', 'three'), stockStatus: 'shipped' });
  expect(await figures()).toEqual([0, 3, 3, 0, 3]);
  await send('batchCheckBatchCloths', { ids: ['one', 'two', 'three'], stockCheckId: 'check' });
  // Three rolls are checked, of which 'two' is booked at A2 and 'three' is shipped: these are the
  // surplus of 2. Of the three rolls in stock at A1, packed and blue are still unchecked.
  expect(await figures()).toEqual([3, 3, 2, 2, 3]);
  await send('completeStockCheck', { id: 'check' });
  const { data } = await ask('{ stockCheck(id: "check") { uncheckedBatchCloths { nodes { id } } } }');
  // Voids one of the two missing rolls, whichever is listed first. With 'one' and 'two' voided as
  // well, 'three' is left as checked and surplus, and the other missing roll as in stock and
  // unchecked, so each figure is 1. Completion freezes the figures against moves, but not against
  // voiding.
  company.void('BatchCloth', data.stockCheck.uncheckedBatchCloths.nodes[0].id);
  company.void('BatchCloth', 'one');
  company.void('BatchCloth', 'two');
  expect(await figures()).toEqual([1, 1, 1, 1, 1]);
});

test('merged rolls lie in a position as one, and the old label counts for it', async () => {
  const { company, ask, send } = opened();
  expect(await send('mergeBatchCloth', { id: 'one', ids: ['one', 'three'] })).toBeUndefined();
  const figures = async () => {
    const { data } = await ask(`{
      stockPosition(id: "A1") { batchCloths { pageInfo { totalCount } } }
      stockChecks { nodes { id inStoreCount checkedCount overcheckedBatchClothsCount } }
    }`);
    // Picks the check that the test creates, not the seeded one. Until it exists the fallback
    // gives an undefined id instead of an error.
    const { id, ...counts } =
      data.stockChecks.nodes.find((check: { id: string }) => check.id !== 'check') ?? {};
    return { id, figures: [data.stockPosition.batchCloths.pageInfo.totalCount, ...Object.values(counts)] };
  };
  await send('createStockCheck', { stockPositionId: 'A1', checkAt: '2026-03-09T00:00:00Z', checkerIds: [] });
  const { id, figures: before } = await figures();
  // In A1 lie the merged roll, packed and blue: three, where there were four before the merge.
  expect(before).toEqual([3, 3, 0, 0]);
  await send('batchCheckBatchCloths', { ids: ['one', 'three'], stockCheckId: id });
  // Both old labels are scanned, but they stand for the same merged roll, so the count is 1 and
  // neither label is a surplus.
  expect((await figures()).figures).toEqual([3, 3, 1, 0]);
  // The merged roll is a new record, and the newest one is expected at the end of the list. Other
  // tests find merged or cut rolls the same way, so they must look before anything else creates a
  // roll.
  const { id: merged, code } = company.all('BatchCloth').at(-1)!;
  expect(await send('divideBatchCloth', { id: 'one', divide: 20 })).toBe(
    `布匹 one 已合匹为 ${code}，请先拆包`,
  );
  // Unpacking it would give back what was cut off.
  expect(await send('divideBatchCloth', { id: merged, divide: 20 })).toBe(
    `布匹 ${code} 由多匹合成，请先拆包`,
  );
});

test('a roll that is picked for a sale from the yard still lies there: it is counted, put elsewhere and taken off', async () => {
  const server = opened();
  const { company, send } = server;
  // This list replaces the seeded one, so the keeper works here with these two menus alone.
  // Allocating for the yard also takes the permission created next.
  company.update('Role', 'keeper', { appMenuAllowed: ['SpotOrderShipments', 'StockCheck'] });
  company.create('Permission', {
    roleId: 'keeper',
    resource: 'SpotOrderShipment',
    permits: [{ name: 'allocate_functions', value: true }],
  });
  // The yard sale is seeded as shipped, with a line that names neither cloth nor quantity. Both
  // have to change before 'one', with its 60 meters of red, can be allocated to it.
  company.update('SpotOrderShipment', 'yard', { status: 'picking' });
  company.update('SpotOrderShipmentItem', 'yard line', { productVariantId: 'red', quantity: 60 });
  const shipmentItems = [{ batchClothCode: 'one', shipmentId: 'yard' }];
  expect(await send('batchClothsAllocateShipmentFromCustomerDemandOrder', { shipmentItems })).toBeUndefined();
  await send('createStockCheck', { stockPositionId: 'A1', checkAt: '2026-03-09T00:00:00Z', checkerIds: [] });
  const { id } = company.all('StockCheck').at(-1)!;
  await send('batchCheckBatchCloths', { ids: ['one'], stockCheckId: id });
  // All four rolls at A1 still count as being there, including 'one', and scanning 'one' yields no
  // surplus.
  expect(company.need('StockCheck', id)).toMatchObject({ inStoreCount: 4, overcheckedBatchClothIds: [] });

  const stocks = [{ batchClothId: 'one', stockPositionCode: 'A2' }];
  expect(await send('putBatchClothIntoStock', { setInStock: true, stocks })).toBeUndefined();
  // Although setInStock is sent, the roll keeps its allocation; just the position changes.
  expect(stateOf(server, 'one')).toBe('allocate_finished picked A2 60');
  // What is cut off isn't part of the sale.
  expect(await send('divideBatchCloth', { id: 'one', divide: 20 })).toBeUndefined();
  expect(stateOf(server, company.all('BatchCloth').at(-1)!.id)).toBe('in_stock pickable A2 20');
  await send('cancelAllocShipmentFromCustomerDemandOrder', { batchClothCodes: ['one'] });
  // The roll comes back with the 40 meters that were left after the cut, and in A2 where it was
  // put, not where it was first allocated.
  expect(stateOf(server, 'one')).toBe('in_stock pickable A2 40');
});

// The old record stays after a merge and its id and code can still be sent, so each of these
// mutations has to notice the merge. The message names the merged roll, which is the one to
// unpack.
test.each<[string, object]>([
  ['getBatchClothOutOfStock', { shipmentItems: [onLine] }],
  ['batchGetBatchClothOutOfStock', { ...toShipment, batchClothIds: ['one'] }],
  ['allocBatchClothToPreorder', rollInPreorder],
  ['packBatchCloths', { batchClothIds: ['one'] }],
  ['returnBatchClothToShipper', { refundItemId: 'refused', items: items('one') }],
  ['deleteBatchCloth', { id: 'one' }],
  ['updateBatchCloth', { id: 'one', unifieldLabelValue: 50 }],
])('%s refuses the old label of a merged roll, whose cloth would be gone twice', async (name, input) => {
  const { company, send } = opened();
  await send('mergeBatchCloth', { id: 'one', ids: ['one', 'three'] });
  const { code } = company.all('BatchCloth').at(-1)!;
  expect(await send(name, input)).toBe(`布匹 one 已合匹为 ${code}，请先拆包`);
});

test('merged cloth is one everywhere: in its lists, its reception and its order, wherever it goes', async () => {
  const { company, ask, send } = opened();
  const made = { receptionItemId: 'came', possibleOrderItemId: 'ordered', orderId: 'order' };
  for (const id of ['one', 'three']) company.update('BatchCloth', id, made);
  // Different units and a deduction make the merge convert both figures instead of merely adding
  // them.
  company.update('BatchCloth', 'three', { unifieldLabelUnit: 'yard', unifieldDeductValue: 5 });
  const figures = async () => {
    const { data } = await ask(`{
      batchCloths(productVariantId: "red", inStore: true, orderId: "order") { pageInfo { totalCount } }
      reception(id: "in") { totalBatchCount totalLabelQuantities }
      order(id: "order") { quantityInStock shipmentBalanceQuantity }
    }`);
    const { batchCloths, reception, order } = data;
    return [
      batchCloths.pageInfo.totalCount,
      ...Object.values(reception),
      order.quantityInStock,
      order.shipmentBalanceQuantity,
    ];
  };
  // The reception counts labels in full, 60 meters and 60 yards, while the order's stock is net of
  // deductions, so 'three' gives 55 yards there. Unlike units are listed side by side and not
  // added up.
  expect(await figures()).toEqual([2, 2, '60 米、60 码', '60 米、55 码', null]);
  await send('mergeBatchCloth', { id: 'one', ids: ['one', 'three'] });
  const { id, unifieldLabelValue, unifieldDeductValue } = company.all('BatchCloth').at(-1)!;
  // The merged roll takes meters: 60 yards are 54.864 meters, which with 60 makes 114.86, and the
  // 5 deducted yards are 4.57.
  expect([unifieldLabelValue, unifieldDeductValue]).toEqual([114.86, 4.57]);
  // In stock the two rolls have become one of 114.86 less 4.57, or 110.29 meters. The reception
  // still reports the two rolls as they came in, since merging doesn't alter what was received.
  expect(await figures()).toEqual([1, 2, '60 米、60 码', '110.29 米', null]);
  const offered = 'batchCloths(orderId: "order", stockStatus: in_stock, allocating: false) { nodes { id } }';
  // The old labels must not be offered beside the merged roll, or the same cloth could be
  // allocated twice.
  expect((await ask(`{ ${offered} }`)).data.batchCloths.nodes).toEqual([{ id }]);

  // The old label still hangs on it where it is put away.
  await send('putBatchClothIntoStock', { stocks: [{ batchClothCode: 'three', stockPositionCode: 'A2' }] });
  expect(company.need('BatchCloth', id).stockPositionId).toBe('A2');
  await send('batchGetBatchClothOutOfStock', { ...toShipment, batchClothIds: [id] });
  await send('updateBatchCloth', { id, stockStatus: 'shipped' });
  // Once shipped, the 110.29 meters move from the stock of the order to its shipment balance, and
  // the reception is still unchanged.
  expect(await figures()).toEqual([0, 2, '60 米、60 码', null, '110.29 米']);
});

test('what has left can’t be measured anew, though it can be labelled otherwise', async () => {
  const { send } = opened();
  expect(await send('updateBatchCloth', { id: 'gone', unifieldLabelValue: 50 })).toBe('布匹 gone 已出仓');
  // The length is sent here too, but equals the 60 on record. What is refused is a changed length,
  // not the presence of the field, so a form may send all its values back.
  expect(
    await send('updateBatchCloth', { id: 'gone', unifieldLabelValue: 60, note: '色差' }),
  ).toBeUndefined();
});

test('what was held for a sale from the yard and didn’t leave with it can be picked by others', async () => {
  const server = opened();
  const { company, send } = server;
  company.create('Permission', {
    roleId: 'keeper',
    resource: 'SpotOrderShipment',
    permits: [{ name: 'pass_ship', value: true }],
  });
  company.update('SpotOrderShipment', 'yard', { status: 'ready_to_ship' });
  const hold = { holdType: 'SpotOrderShipmentItem', holdId: 'yard line' };
  // The hold is recorded on both sides, on the roll and in the list of the yard line, and the test
  // has to set them to match.
  company.update('BatchCloth', 'one', { allocStatus: 'holding', hold });
  company.update('SpotOrderShipmentItem', 'yard line', { holdBatchClothsFromDemandOrderIds: ['one'] });
  expect(await send('getBatchClothOutOfStock', { shipmentItems: [onLine] })).toBe('布匹 one 已预占');
  // The line's allocated roll is 'left', not 'one'. Shipping therefore ends without 'one', and its
  // hold must be dropped, or no other shipment could pick it.
  expect(await send('actionSpotOrderShipment', { shipmentId: 'yard', action: 'ship' })).toBeUndefined();
  expect(await send('getBatchClothOutOfStock', { shipmentItems: [onLine] })).toBeUndefined();
});

test('a package of which one roll was scanned by itself is picked with all the others', async () => {
  const { company, send } = opened();
  company.update('BatchCloth', 'one', { packageId: 'pack' });
  await send('getBatchClothOutOfStock', { shipmentItems: [onLine] });
  const whole = { shipmentId: 'out', packageIds: ['pack'] };
  expect(await send('pickPackage', whole)).toBeUndefined();
  // The package holds 'one' and 'packed'. Picking it adds 'packed' to the line and doesn't count
  // 'one' a second time, so the line has two rolls. With nothing left to pick, the same request is
  // then refused.
  expect(company.read(company.need('ShipmentItem', 'line'), 'batchCount')).toBe(2);
  expect(await send('pickPackage', whole)).toMatch('已配货');
});

test('a package gets a number that no other one bears', async () => {
  const { send } = opened();
  // Number 1 belongs to the seeded package. Number 2 is free until the next line takes it, and
  // then it is refused on the way through updateBatchCloth too.
  expect(await send('packBatchCloths', { number: 1, batchClothIds: ['one'] })).toBe('包号 1 已存在');
  expect(await send('packBatchCloths', { number: 2, batchClothIds: ['one'] })).toBeUndefined();
  expect(await send('updateBatchCloth', { id: 'three', packageNumber: 2 })).toBe('包号 2 已存在');
  expect(await send('mergeBatchCloth', { id: 'three', ids: ['three', 'one'] })).toBe(
    '布匹 one 已打包，请先拆包',
  );
});

test('a weight can’t be merged with a length', async () => {
  const { company, send } = opened();
  company.update('BatchCloth', 'three', { unifieldLabelUnit: 'kg' });
  expect(await send('mergeBatchCloth', { id: 'one', ids: ['one', 'three'] })).toBe(
    '所选布匹的单位不同，不能合匹',
  );
});

test('a merged roll weighs what its rolls weigh, where that is known of each', async () => {
  const { company, send } = opened();
  // A null weight also clears the unit, because null && 'kg' is null.
  const weigh = (id: string, value: number | null) =>
    company.update('BatchCloth', id, { secondaryLabelValue: value, secondaryLabelUnit: value && 'kg' });
  // A function and not a value, since the test merges twice and reads the roll again after a
  // change. Each call gives the newest record.
  const merged = () => company.all('BatchCloth').at(-1)!;
  weigh('one', 20);
  await send('mergeBatchCloth', { id: 'one', ids: ['one', 'three'] });
  // The weight of 'three' is unknown, so the sum must be unknown as well; 20 would pass for the
  // weight of both.
  expect(merged().secondaryLabelValue).toBeNull();
  await send('unpackBatchCloth', { id: merged().id });
  weigh('three', 12);
  await send('mergeBatchCloth', { id: 'three', ids: ['one', 'three'] });
  expect(merged()).toMatchObject({ secondaryLabelValue: 32, secondaryLabelUnit: 'kg' });

  // What was deducted from them stays so beside a new flaw.
  company.update('BatchCloth', 'one', { unifieldDeductValue: 2 });
  company.create('DefectType', { id: 'hole', name: '破洞' });
  const defect = { defectTypeId: 'hole', location: 3, deductQuantity: 0.5 };
  await send('createDefect', { id: merged().id, defect });
  expect(merged().unifieldDeductValue).toBe(2.5);
});

test('a roll is worth less for its flaws, and as much as before without them', async () => {
  const { company, send } = opened();
  for (const id of ['A', 'B', 'C']) company.create('QcLevel', { id, name: id });
  company.create('DefectType', { id: 'hole', name: '破洞' });
  const worth = () => {
    const { unifieldDeductValue: deducted, fpsPoints: points, qcLevelId } = company.need('BatchCloth', 'one');
    return [deducted, points, qcLevelId];
  };
  const flaw = { defectTypeId: 'hole', location: 3, deductPoints: 3, deductQuantity: 0.5 };
  await send('createDefect', { id: 'one', defect: flaw });
  expect(worth()).toEqual([0.5, 3, 'B']);
  await send('createDefect', {
    id: 'one',
    defect: { defectTypeId: 'hole', start: 5, finish: 7, unitPoints: 4 },
  });
  // A flaw with a stretch costs its points per unit of length: from 5 to 7 at 4 points makes 8,
  // and with the earlier 3 that is 11. It deducts no cloth, so the 0.5 stays.
  expect(worth()).toEqual([0.5, 11, 'C']);
  const tooMuch = { ...flaw, deductQuantity: 59.6 };
  // The deductions add up: 0.5 on record and 59.6 more make 60.1, beyond the 60 meters of the
  // roll. The refused flaw must not be stored, as the messages below still speak of 0.5.
  expect(await send('createDefect', { id: 'one', defect: tooMuch })).toMatch('少于扣损的 60.1 米');
  // Cutting off 59.6 and measuring anew at 0.4 both leave less cloth than the 0.5 deducted, so
  // they must meet the same check.
  for (const [name, input] of [
    ['divideBatchCloth', { divide: 59.6 }],
    ['updateBatchCloth', { unifieldLabelValue: 0.4 }],
  ] as const) {
    expect(await send(name, { id: 'one', ...input })).toBe(
      '布匹数量 0.4 米，少于扣损的 0.5 米，请先核对瑕疵',
    );
  }
  await send('batchDeleteDefects', { ids: company.all('Defect').map(({ id }) => id) });
  expect(worth()).toEqual([0, 0, 'A']);
});

test('a corrected number in the vat stays in its vat, and is nobody else’s', async () => {
  const { company, send } = opened();
  const vat = (id: string) => company.need('BatchCloth', id).dyeVat.value;
  const put = (id: string, value: string, vatNum: string, vatCount: number) =>
    company.records.put({ ...company.need('BatchCloth', id), dyeVat: { id, value, vatNum, vatCount } });
  // This vat is itself written like a day and has no day before it, whereas the other two have the
  // day first and then the vat 7. A correction must replace the count at the end and keep whatever
  // stands before it.
  put('one', '20270102-1', '20270102', 1);
  put('two', '20261230-7-1', '7', 1);
  put('three', '20261230-7-2', '7', 2);
  const number = (id: string, vatNum: string, vatCount: number) =>
    send('updateBatchCloth', { id, dyeVat: { vatNum, vatCount } });
  await number('one', '20270102', 2);
  await number('two', '7', 3);
  expect([vat('one'), vat('two')]).toEqual(['20270102-2', '20261230-7-3']);
  // Count 2 of this vat belongs to 'three'. The last line sends 'three' its own count again, which
  // must pass: the search for duplicates has to leave out the roll being updated.
  expect(await number('two', '7', 2)).toBe('卷号已存在');
  expect(await number('three', '7', 2)).toBeUndefined();
});

test.each([
  ['pending', '布匹 one 作废正在等待审核'],
  ['refused', '布匹 one 的作废申请已被拒绝，请联系审核人'],
])('a void that is %s is not simply carried out', async (status, message) => {
  const { company, send } = opened();
  const { id: delAuditingId } = company.create('Auditing', { approverIds: ['li'], status });
  // The request to void is put on the record directly, so that the roll is met with its auditing
  // already pending or refused.
  company.records.put({ ...company.need('BatchCloth', 'one'), delAuditingId });
  expect(await send('batchDeleteBatchCloth2', codes({}, 'one'))).toBe(message);
  expect(company.find('BatchCloth', 'one')).toBeDefined();
});

test('a stock check counts each roll once, wherever the books place it', async () => {
  const { ask, company, send } = opened();
  const figures = () => {
    const check = company.need('StockCheck', 'check');
    // The list of surplus rolls may be absent from the record, hence the empty default.
    const { uncheckedBatchClothIds: missing, overcheckedBatchClothIds: surplus = [] } = check;
    return [check.checkedCount, check.inStoreCount, missing.length, surplus.length];
  };
  const count = (id: string) => send('checkBatchCloth', { id, stockCheckId: 'check' });
  expect(figures()).toEqual([0, 4, 4, 0]);
  await send('batchCheckBatchCloths', { ids: ['one', 'three', 'one'], stockCheckId: 'check' });
  // 'one' is scanned twice in the same batch and counts once: two checked, with packed and blue
  // missing.
  expect(figures()).toEqual([2, 4, 2, 0]);
  await count('two');
  // 'two' is booked at A2, so it is checked and a surplus, while the stock of A1 stays at 4.
  expect(figures()).toEqual([3, 4, 2, 1]);
  await send('transferBatchCloth', { id: 'two', toStockPositionId: 'A1' });
  await count('two');
  // Booked into A1 and scanned again, 'two' turns from a surplus into stock of the position: 5 in
  // store, none over, and still 3 checked.
  expect(figures()).toEqual([3, 5, 2, 0]);
  expect(await send('completeStockCheck', { id: 'check' })).toBeUndefined();
  // Completion happens once. A completed check can be neither completed again nor deleted.
  expect(await send('completeStockCheck', { id: 'check' })).toBe('该盘点单已完成');
  expect(await send('deleteStockCheck', { id: 'check' })).toBe('该盘点单已完成');
  const { data } = await ask('{ stockChecks(completed: true) { nodes { creationAuditing { status } } } }');
  // Completing also leaves the check with an auditing that is still pending, and it is listed as
  // completed regardless.
  expect(data.stockChecks.nodes).toEqual([{ creationAuditing: { status: 'pending' } }]);
  expect((await ask('{ batchCloth(id: "two") { stockFullName } }')).data.batchCloth.stockFullName).toBe(
    '成品仓 A1',
  );
});
