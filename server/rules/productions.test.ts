/*
 * Drives the production mutations and queries through a GraphQL server with seeded data and checks
 * what they leave in the records. The tests share one server, which is reset before each of them.
 * A send gives back the error message of its mutation, or undefined where it went through, so
 * toBeUndefined on a send means success. make creates the usual plan, and newest, read and company
 * look at the rows without a query.
 */
import { createServer } from '../createServer';

/** An order for 300 m of red and 100 m of blue, who dyes and finishes them, and the steps of a dyeing. */
const server = createServer({
  seed(company) {
    company.create('Role', { id: 'root', name: 'root' });
    company.create('Employee', { id: 'boss', name: '周雅琴', roleId: 'root' });
    company.create('Role', { id: 'follower', name: '跟单', appMenuAllowed: ['ProduceOrders'] });
    company.create('Employee', { id: 'wang', name: '王芳', roleId: 'follower' });
    company.create('Warehouse', { id: 'store', name: '成品仓', default: true });
    for (const id of ['dyer', 'own']) company.create('Factory', { id, name: id });
    company.create('Company', { name: '锦程', defaultFactoryId: 'own' });
    const cloth = { quantityUnit: 'meter', variantCategory: 'finished' };
    for (const id of ['red', 'blue']) company.create('ProductVariant', { id, name: id, ...cloth });
    company.create('ProductVariant', {
      id: 'grey',
      name: 'grey',
      quantityUnit: 'meter',
      variantCategory: 'raw',
    });
    company.create('Order', { id: 'order', orderNumber: 'XS1', urgent: true });
    const line = { orderId: 'order', quantityUnit: 'meter' };
    company.create('OrderItem', {
      id: 'reds',
      productVariantId: 'red',
      quantity: 300,
      batchCount: 3,
      ...line,
    });
    company.create('OrderItem', {
      id: 'blues',
      productVariantId: 'blue',
      quantity: 100,
      batchCount: 1,
      ...line,
    });
    company.create('OptionalColumn', { id: 'packing', name: 'packing', label: '包装', type: 'input_field' });
    company.create('ProductionType', { id: 'dyeing', name: '染色', optionalColumnIds: ['packing'] });
    for (const name of ['染色', '检验']) {
      const { id: procedureKindId } = company.create('ProcedureKind', { name });
      // The second step may be passed by boss alone, while wang, who sends by default, may pass
      // the first.
      const passing = name === '检验' ? { passMode: 'custom', passerIds: ['boss'] } : { passMode: 'all' };
      company.create('ProcedureType', { productionTypeId: 'dyeing', procedureKindId, ...passing });
    }
  },
});
const { company } = server;
beforeEach(() => server.reset());

async function send(name: string, input: object, by = 'wang'): Promise<string | undefined> {
  // The variable's type is read from the schema, so one helper serves mutations whose input types
  // differ. It takes the first argument, which has to be called input, and an unknown mutation
  // name makes it throw.
  const { type } = company.shape.schema.getMutationType()!.getFields()[name]!.args[0]!;
  const change = `mutation ($input: ${type.toString()}) { ${name}(input: $input) { __typename } }`;
  return (await server.ask(change, { input }, company.sessions.open(by).jwtToken)).errors?.[0].message;
}
const ask = async (query: string) =>
  (await server.ask(`{ ${query} }`, {}, company.sessions.open('wang').jwtToken)).data;

const plans = () => company.all('Production');
/**
 * Rests on all() listing the plans in the order of their creation, and looks them up anew on each
 * call, so it follows later changes.
 */
const newest = () => plans().at(-1)!;
const read = (...names: string[]) => names.map((name) => company.read(newest(), name));

async function make(input: object = {}) {
  // By default an outer plan for the whole line of 300 m at dyer; a null in the input, as for
  // orderItemId, takes a default away.
  const dyed = { productionTypeId: 'dyeing', flowType: 'outer', factoryId: 'dyer', orderItemId: 'reds' };
  expect(await send('createProduction', { ...dyed, ...input })).toBeUndefined();
  return newest().id;
}
const go = (status: string, ...ids: string[]) => send('updateProductionStatuses', { ids, status });

test('a plan takes over what its line says, with the steps of its type', async () => {
  // The quantity goes in as text and has to come out as the number 120, in place of the 300 of the
  // line.
  await make({ quantity: '120', sn: 'K-1', dueAt: '2026-03-09T17:30:00.000Z' });
  expect(newest()).toMatchObject({
    orderId: 'order',
    productVariantId: 'red',
    quantity: 120,
    status: 'pending',
  });
  // 17:30 in UTC is 01:30 of the next day at +08:00, the offset in which the date comes back.
  expect(newest().dueAt).toBe('2026-03-10T01:30:00+08:00');
  expect(company.list(newest(), 'procedures.procedureType.name')).toEqual(['染色', '检验']);
  expect(company.list(newest(), 'optionalInputs.column.label')).toEqual(['包装']);
  // The number is taken as well, but createPlan looks for the product first, so that is the
  // refusal to expect.
  expect(await send('createProduction', { productionTypeId: 'dyeing', flowType: 'self', sn: 'K-1' })).toBe(
    '请选择要生产的产品',
  );
  expect(await send('updateProduction', { id: await make(), sn: 'K-1' })).toMatch('已存在');

  // The order's other line, and what is left of the first one.
  expect(
    await send('createProductionsFromOrderAuto', {
      orderId: 'order',
      productionTypeId: 'dyeing',
      flowType: 'self',
    }),
  ).toBeUndefined();
  // Red has plans for 120 and 300 m on a line of 300, since the update above made a second plan,
  // so nothing of it is open. Blue alone gets a new one, for its 100 m.
  expect(plans().map(({ quantity }) => quantity)).toEqual([120, 300, 100]);
});

test('a status is asked for, the table says whether a step leads there, and several plans move together or not at all', async () => {
  const [one, other] = [await make(), await make({ flowType: 'self' })];
  expect(await go('working', one, other)).toBeUndefined();
  // The outer plan could go to to_ship, as it does alone further down, but the self plan can't,
  // and its refusal holds back both.
  expect(await go('to_ship', one, other)).toMatch('目前为“生产中”，不能切换到“待出厂”');
  expect(plans().map(({ status }) => status)).toEqual(['working', 'working']);
  expect(await go('to_ship', one)).toBeUndefined();
  expect(await go('completed', other)).toBeUndefined();
  expect(await send('updateProductionFlowType', { id: one, flowType: 'self' })).toMatch('不能切换流程');

  // The default line is taken away, so order, line and goods have to come through the parent,
  // which is completed and thereby becomes dispatched.
  const next = await make({ orderItemId: null, parentId: other, prevQuantity: 90 });
  expect(company.need('Production', other).status).toBe('dispatched');
  expect(newest()).toMatchObject({ orderId: 'order', outputOrderItemId: 'reds', productVariantId: 'red' });
  const again = { productionTypeId: 'dyeing', flowType: 'self', parentId: other };
  expect(await send('createProduction', again)).toMatch('已流转，不能重复创建');
  expect(await send('deleteProduction', { id: next })).toBeUndefined();
  // Once the plan that went on is gone, the parent gets an end status back: completed, because it
  // is made in-house; an outer one would be shipped.
  expect(company.need('Production', other).status).toBe('completed');
});

test('open steps go with their plan to another factory, and a voided plan is named where several are scheduled', async () => {
  const [one, other] = [await make(), await make()];
  const [dyed, checked] = company.list(company.need('Production', one), 'procedures');
  company.create('Factory', { id: 'inspector', name: 'inspector' });
  // This step now stands with another factory than its plan, which is still at dyer, and that is
  // what keeps it there later.
  await send('updateProcedure', { id: checked.id, factoryId: 'inspector' });
  company.create('Factory', { id: 'finisher', name: 'finisher' });
  const schedule = { ids: [one, other], status: 'working', factoryId: 'finisher' };
  const { sn } = company.void('Production', other);
  expect(await send('updateProductionStatuses', schedule)).toBe(`生产计划 ${sn} 已作废，请返回后重试`);
  expect(await send('updateProductionStatuses', { ...schedule, ids: [one] })).toBeUndefined();
  const factoryOf = ({ id }: { id: string }) => company.need('Procedure', id).factoryId;
  // The first step was at dyer like its plan and goes along to finisher; the second differed from
  // the plan's former factory and stays.
  expect([dyed, checked].map(factoryOf)).toEqual(['finisher', 'inspector']);
});

test('nothing is made for a line that was voided meanwhile', async () => {
  company.void('OrderItem', 'reds');
  const plan = { productionTypeId: 'dyeing', flowType: 'self', productVariantId: 'red' };
  expect(await send('createProduction', { ...plan, orderItemId: 'reds' })).toMatch('订单中的产品 red 已作废');
  const { productVariantId: _, ...head } = plan;
  // The line of blue comes first, so its plan is made before red is refused; the empty list at the
  // end shows that it doesn't outlive the refusal.
  const quantities = [{ orderItemId: 'blues' }, { orderItemId: 'reds' }];
  expect(await send('batchCreateProductions', { ...head, recipeGroups: [], quantities })).toMatch(
    '产品 red 已作废',
  );
  expect(plans()).toEqual([]);
});

test('steps are passed one by one, by whom they are open to', async () => {
  const id = await make();
  expect(await send('passProduction', { id })).toMatch('不能完成工序');
  await go('working', id);
  expect(await send('passProduction', { id, trace: { longitude: 120, latitude: 30 } })).toBeUndefined();
  expect(await send('passProduction', { id })).toMatch('您不是“检验”的切换工序操作人');
  const [dyed, checked] = company.list(newest(), 'procedures');
  for (const progress of [
    { dyeVatNumber: '7', producedQuantity: 40 },
    { isOthers: true, producedQuantity: 20 },
  ]) {
    expect(
      await send('createOrUpdateDyeVatProgress', { procedureId: checked.id, ...progress }),
    ).toBeUndefined();
  }
  // The same vat number replaces its former amount of 40 instead of adding to it, so the step has
  // 50 + 20 = 70. This is the last step, so the plan has made 70, and with nothing sent or stored
  // yet the 70 are in stock and remain.
  const again = { procedureId: checked.id, dyeVatNumber: '7', producedQuantity: 50 };
  await send('createOrUpdateDyeVatProgress', again);
  expect(company.read(checked, 'producedQuantity')).toBe(70);
  expect(read('inStockQuantity', 'remainQuantity')).toEqual([70, 70]);
  expect(await send('passProduction', { id }, 'boss')).toBeUndefined();
  expect(await send('passProduction', { id }, 'boss')).toBe('当前已是最后一道工序！');

  await send('deleteAllDyeVatProgresses', { procedureId: checked.id });
  // Reopening the last step makes it the current one again, as that is the first without
  // completedAt; the step before keeps its status and who completed it.
  await send('updateProcedure', { id: checked.id, status: 'pending' });
  expect(company.read(newest(), 'currentProcedure').id).toBe(checked.id);
  expect(company.need('Procedure', dyed.id)).toMatchObject({ status: 'completed', completerId: 'wang' });
});

/**
 * The order of the arrays expected below. With a plan of 300 m, each of those arrays adds up to
 * 300.
 */
const bar = [
  'remainderQuantity',
  'producingQuantity',
  'usagesAmount',
  'shippedQuantity',
  'inStockQuantity',
  'lossQuantity',
];

test('the parts of a plan add up to it, on cards of their own, too, and its goods leave once', async () => {
  const id = await make();
  const parts = () => bar.map((name) => company.read(company.need('Production', id), name));
  expect(parts()).toEqual([300, 0, 0, 0, 0, 0]);
  expect(await send('createSubordinateProduction', { parentId: id, quantity: 50 })).toMatch('不能开卡');
  const first = { productionId: id, dueAt: '2026-03-09', subordinate: { quantity: 100, sn: 'K' } };
  expect(await send('createSubordinateProductionFirst', first)).toBeUndefined();
  expect(
    await send('createSubordinateProduction', { parentId: id, quantity: 50, count: 2, sn: 'L' }),
  ).toBeUndefined();
  const cards = company.list(company.need('Production', id), 'subordinates');
  expect(cards.map(({ sn }) => sn)).toEqual(['K', 'L-1', 'L-2']);
  // One card of 100 and two of 50 take 200 of the 300 and are in work, while 100 stay open on the
  // plan.
  expect(parts()).toEqual([100, 200, 0, 0, 0, 0]);

  const stock = { factoryId: 'dyer', productVariantId: 'grey', quantityUnit: 'meter', initialQuantity: 80 };
  await send('createRawClothsStock', stock);
  const [grey] = company.all('RawClothsStock');
  const item = {
    rawClothsStockId: grey!.id,
    quantity: 90,
    productionIds: cards.slice(1).map((card) => card.id),
  };
  expect(await send('batchCreateRawClothsUsages', { items: [item] })).toBeUndefined();
  const held = () => company.need('RawClothsStock', grey!.id).quantity;
  // The 90 are split over two cards, 45 each. The stock goes from 80 to -10, which is allowed, and
  // the cloth counts as used instead of producing: 200 - 90 = 110.
  expect([held(), ...parts()]).toEqual([-10, 100, 110, 90, 0, 0, 0]);
  const [usage] = company.all('RawClothsUsage');
  await send('updateRawClothsUsage', { id: usage!.id, quantity: 40 });
  // One share falls from 45 to 40, so 85 are used, the stock is 80 - 85 = -5 and 115 are
  // producing.
  expect([held(), ...parts()]).toEqual([-5, 100, 115, 85, 0, 0, 0]);
  expect(await send('deleteProduction', { id: cards[1].id })).toMatch('关联');
  await send('deleteRawClothsUsage', { id: usage!.id });
  expect([held(), ...parts()]).toEqual([35, 100, 155, 45, 0, 0, 0]);

  const take = { productionIds: [cards[0].id] };
  expect(await send('batchCreateReceptions', take)).toBeUndefined();
  expect(company.all('Reception')).toMatchObject([
    { orderId: 'order', factoryId: 'dyer', status: 'delivering' },
  ]);
  // Card K leaves with its 100, which come off producing: 155 - 100 = 55.
  expect(parts()).toEqual([100, 55, 45, 100, 0, 0]);
  expect(await send('batchCreateReceptions', take)).toMatch('没有可入仓的数量');
  // The whole plan brings what is on its cards, too.
  expect(await send('batchCreateReceptions', { productionIds: [id] })).toBeUndefined();
  expect(parts()).toEqual([0, 0, 0, 300, 0, 0]);
  expect(await send('batchCreateReceptions', { productionIds: [cards[1].id] })).toMatch('没有可入仓的数量');

  const { order, production } = await ask(`
    order(id: "order") { productionsMeta { totalCount } items { productionQuantity } }
    production(id: "${cards[0].id}") { order { orderNumber } urgent outputOrderItem { id } }
  `);
  // The cards aren't counted beside their plan; otherwise the line would show 500 rather than 300.
  expect(order).toEqual({
    productionsMeta: { totalCount: 1 },
    items: [{ productionQuantity: 300 }, { productionQuantity: 0 }],
  });
  expect(production).toEqual({
    order: { orderNumber: 'XS1' },
    urgent: true,
    outputOrderItem: { id: 'reds' },
  });
});

test('what a plan with cards has put into the stock of its factory leaves that once the rest is gone', async () => {
  const id = await make({ batchCount: 3 });
  await send('createSubordinateProductionFirst', { productionId: id, subordinate: { quantity: 200 } });
  const goods = (quantity: number) => ({ items: [{ productionId: id, quantity, batchCount: 1 }] });
  expect(await send('batchPutIntoRawClothsStocks', goods(30))).toBeUndefined();
  const plan = () => company.need('Production', id);
  const remain = () => ['remainQuantity', 'remainBatchCount'].map((name) => company.read(plan(), name));
  // The card has 200 of the 300, so 100 are the plan's own. Of these, 30 went into the factory's
  // stock, with one roll of three, which leaves 70 and 2.
  expect(remain()).toEqual([70, 2]);
  expect(await send('createReception', { warehouseId: 'store', ...goods(80) })).toBeUndefined();
  // The 80 take the 70 that lie in no stock first, then 10 of the 30 in the factory's stock, where
  // 20 stay.
  expect(company.all('RawClothsStock')).toMatchObject([{ quantity: 20 }]);
  expect(remain()).toEqual([20, 1]);
});

test('goods that have left with their plan don’t leave again with its card, nor come into the stock of the factory', async () => {
  const id = await make();
  await send('createSubordinateProductionFirst', { productionId: id, subordinate: { quantity: 300 } });
  const plan = company.need('Production', id);
  const [card] = company.list(plan, 'subordinates');
  const told = (...names: string[]) =>
    names.map((name) => company.read(company.need('Production', id), name));
  const goods = (productionId: string, quantity: number) => ({ items: [{ productionId, quantity }] });
  expect(told('remainQuantity')).toEqual([0]);
  expect(await send('batchPutIntoRawClothsStocks', goods(id, 300))).toMatch('已全部入厂库存或出厂');
  // Who insists may send them all the same.
  expect(await send('createReception', { warehouseId: 'store', ...goods(id, 200) })).toBeUndefined();
  // The 200 that left with the plan come off its card: 300 - 200 = 100 can still leave there, and
  // these are what counts as producing below.
  expect(company.read(card, 'remainQuantity')).toBe(100);
  expect(told(...bar)).toEqual([0, 100, 0, 200, 0, 0]);
  expect(await send('createReception', { warehouseId: 'store', ...goods(card.id, 100) })).toBeUndefined();
  expect(await send('batchPutIntoRawClothsStocks', goods(card.id, 100))).toMatch('已全部入厂库存或出厂');
  expect(told(...bar)).toEqual([0, 0, 0, 300, 0, 0]);
});

test('what came of the raw cloth is told once all is made, and never in metres of kilograms', async () => {
  const id = await make();
  const plan = () => company.need('Production', id);
  const told = () => company.read(plan(), 'yieldRate');
  const usage = { productionId: id, productVariantId: 'grey' };
  const stock = { factoryId: 'dyer', productVariantId: 'grey' };
  company.create('RawClothsStock', { id: 'weighed', ...stock, quantityUnit: 'kg' });
  company.create('RawClothsUsage', { ...usage, rawClothsStockId: 'weighed', quantity: 60 });
  company.update('Procedure', company.list(plan(), 'procedures').at(-1)!.id, { producedQuantity: 297 });
  company.update('Production', id, { status: 'to_ship' });
  // The 60 are kilograms and the plan is in metres, so no raw cloth counts as used and there is no
  // yield; the rule's null reads as undefined here.
  expect(told()).toBeUndefined();
  company.create('RawClothsStock', { id: 'measured', ...stock, quantityUnit: 'meter' });
  company.create('RawClothsUsage', { ...usage, rawClothsStockId: 'measured', quantity: 330 });
  // 297 made of 330 put in, both in metres; the kilograms still don't count.
  expect(told()).toBe(0.9);
  company.update('Production', id, { status: 'working' });
  expect(told()).toBeUndefined();
  // Nobody has counted what waits at the factory while the first part of it is out.
  company.update('Procedure', company.list(plan(), 'procedures').at(-1)!.id, { producedQuantity: 0 });
  company.create('RawClothsTransfer', { productionId: id, quantity: 99, quantityUnit: 'meter' });
  company.update('Production', id, { status: 'to_ship' });
  // In to_ship the amount made counts as known just where one was counted, and the last step is at
  // 0 now.
  expect(told()).toBeUndefined();
  company.update('Production', id, { status: 'shipped' });
  // Once the plan is shipped, what was sent stands for what was made: 99 / 330 = 0.3.
  expect(told()).toBe(0.3);
});

test('rolls that are put in leave the warehouse once, and lie there again when that is called off', async () => {
  const id = await make();
  const roll = { productVariantId: 'grey', unifieldLabelValue: 48.5, unifieldLabelUnit: 'meter' };
  const stored = { stockStatus: 'in_stock', allocStatus: 'pickable' };
  company.create('BatchCloth', { id: 'roll', code: '2603090001', ...roll, ...stored });
  const use = { productionId: id, batchClothIds: ['roll'] };
  expect(await send('createRawClothsUsage', use)).toBeUndefined();
  // The roll has left the warehouse, so a second use is refused with its code.
  expect(await send('createRawClothsUsage', use)).toMatch('2603090001');
  expect(company.all('RawClothsUsage')).toMatchObject([{ quantity: 48.5, batchCount: 1 }]);
  expect(company.need('BatchCloth', 'roll').stockStatus).toBe('shipped');
  expect(await send('deleteRawClothsUsage', { id: company.all('RawClothsUsage')[0]!.id })).toBeUndefined();
  expect(company.need('BatchCloth', 'roll')).toMatchObject(stored);
  expect(company.all('RawClothsUsage')).toEqual([]);
});

test('lists count under the same filters, without cards, and repairs stand with whoever does them', async () => {
  const [one] = [await make(), await make({ flowType: 'self_repair' }), await make({ orderItemId: 'blues' })];
  // This sets the plan itself to working, as the counts below show, and adds a card, which the
  // lists of plans leave out.
  await send('createSubordinateProductionFirst', { productionId: one, subordinate: { quantity: 10 } });
  const { outside, own, meta, cards } = await ask(`
    outside: productions(flowType: outer) { pageInfo { totalCount } }
    own: productions(flowType: self, allOrderItemId: "reds") { pageInfo { totalCount } }
    meta: productionsMeta(flowType: outer, orderNumber: "XS1") { statusCounts { name count } }
    cards: productionSubordinates(orderId: "order") { nodes { parent { id } } }
  `);
  // The repair is found under the filter self, though its flow type is self_repair.
  expect([outside, own].map(({ pageInfo }) => pageInfo.totalCount)).toEqual([2, 1]);
  expect(meta.statusCounts.filter(({ count }: { count: number }) => count)).toEqual([
    { name: 'pending', count: 1 },
    { name: 'working', count: 1 },
  ]);
  expect(cards.nodes).toEqual([{ parent: { id: one } }]);
});
