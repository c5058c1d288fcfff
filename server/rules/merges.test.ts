/*
 * Sends merge mutations to one test server and looks up in its records where everything that
 * pointed to the merged ones has gone. The tests share this company and nothing resets it between
 * them, so each finds what the earlier ones left behind. Their order matters: the raw cloth test
 * expects a single product variant in the whole company, while the last test creates two more.
 */
import { createServer } from '../createServer';
import type { Row } from '../engine/records';
import { bring, stockAt } from './factoryStocks';
import { add } from './warehouseStocks';

/**
 * Both suppliers and both raw cloths are called `old` and `kept`, and each raw cloth points to a
 * variant of its own, `old goods` or `kept goods`. The reception, the debt of 800 and the roll
 * hang on the `old` side, so a merge has something to move.
 */
const server = createServer({
  seed(company) {
    const boss = company.create('Role', { name: 'root' });
    company.create('Employee', { id: 'wang', name: '王芳', roleId: boss.id });
    for (const id of ['old', 'kept']) {
      company.create('Supplier', { id, name: id });
      company.create('RawCloth', { id, name: id, rawProductVariantId: `${id} goods` });
      const variant = { id: `${id} goods`, variantCategory: 'raw', quantityUnit: 'meter', rawClothId: id };
      company.create('ProductVariant', variant);
    }
    const shipper = { shipperType: 'Supplier', shipperId: 'old', status: 'purchased' };
    company.create('RawClothsReception', { id: 'bought', ...shipper });
    company.create('Payable', { id: 'owed', receiverType: 'Supplier', receiverId: 'old', amount: 800 });
    company.create('BatchCloth', { id: 'roll', code: '1', productVariantId: 'old goods' });
  },
});
const { company } = server;

/**
 * The change is pasted into the query as text, so its arguments are written in GraphQL syntax. A
 * new session is opened for each call, for the employee whose role is `root`.
 */
const send = (change: string) =>
  server.ask(`mutation { ${change} { id } }`, {}, company.sessions.open('wang').jwtToken);

test('what was bought from a merged supplier, and what he is owed, goes to the kept one', async () => {
  expect((await send('mergeSuppliers(input: { id: "kept", otherIds: ["old"] })')).errors).toBeUndefined();
  expect(company.need('RawClothsReception', 'bought').shipperId).toBe('kept');
  expect(company.need('Payable', 'owed').receiverId).toBe('kept');
});

test('the newest order of a customer is the newest, also after a merge', async () => {
  // The kept customer A has the newer order, but B's is created after it. A lookup that took the
  // order created last would answer 3 January before the merge and 1 January after it.
  for (const [id, day] of [
    ['A', '03'],
    ['B', '01'],
  ]) {
    company.create('Customer', { id, name: id });
    const order = company.create('Order', { customerId: id });
    company.records.put({ ...order, createdAt: `2026-01-${day}T08:00:00+08:00` });
  }
  const last = () => company.read(company.need('Customer', 'A'), 'ordersMeta').orderLastCreatedAt;
  expect(last()).toMatch('2026-01-03');
  expect((await send('mergeCustomers(input: { id: "A", otherIds: ["B"] })')).errors).toBeUndefined();
  expect(last()).toMatch('2026-01-03');
});

test('rolls of a merged raw cloth lie in stock as the kept one', async () => {
  expect(
    (await send('replaceRawCloth(input: { ids: ["old"], replaceWith: "kept" })')).errors,
  ).toBeUndefined();
  expect(company.need('BatchCloth', 'roll').productVariantId).toBe('kept goods');
  // The variant of the replaced raw cloth has to be gone as well, not just unused.
  expect(company.all('ProductVariant').map(({ id }) => id)).toEqual(['kept goods']);
});

test('a kept factory calls its patterns as before, and takes over the codes of others that it had none for', async () => {
  for (const id of ['old dyer', 'dyer']) company.create('Factory', { id, name: id });
  // The old factory's code for `spring` is created before the kept one's. Going by age would
  // therefore keep `OLD`; the kept factory's rows have to come first when duplicates are dropped.
  for (const [factoryId, factoryPatternId, code] of [
    ['old dyer', 'spring', 'OLD'],
    ['dyer', 'spring', 'KEPT'],
    ['old dyer', 'autumn', 'ONLY'],
  ]) {
    company.create('FactoryPatternColor', { factoryId, factoryPatternId, code });
  }
  await send('mergeFactories(input: { id: "dyer", otherIds: ["old dyer"] })');
  const codes = company.records.leadingTo('FactoryPatternColor', 'factoryId', 'dyer');
  expect(new Set(codes.map(({ code }) => code))).toEqual(new Set(['KEPT', 'ONLY']));
});

test('goods that a merge has made the same are one stock, in a warehouse and at a factory', async () => {
  const { id: warehouseId } = company.create('Warehouse', { name: '成品仓' });
  for (const id of ['C1', 'C1 old']) {
    company.create('ProductVariant', { id, quantityUnit: 'meter' });
    company.create('Factory', { id: `dyer of ${id}`, name: id });
    const goods = { productVariantId: id, quantityUnit: 'meter' };
    add(company, { warehouseId, ...goods }, { quantity: 300, batchCount: 6 });
    const stock = stockAt(company, { factoryId: `dyer of ${id}`, ...goods });
    bring(company, stock, company.create('RawClothsChange', {}), { quantity: 80, batchCount: 2 });
  }
  await send('mergeProductVariants(input: { id: "C1", otherIds: ["C1 old"] })');
  // After the variants are one, their raw cloth still lies at two factories and stays two stocks.
  // Merging the factories is what makes these the same.
  await send('mergeFactories(input: { id: "dyer of C1", otherIds: ["dyer of C1 old"] })');

  const kept = (type: string) =>
    company.records
      .leadingTo(type, 'productVariantId', 'C1')
      .map(({ quantity, batchCount }) => [quantity, batchCount]);
  // One inner pair for each type shows that a single stock is left: 300 + 300 in 6 + 6 rolls in
  // the warehouse, 80 + 80 in 2 + 2 at the factory.
  expect([kept('WarehouseStock'), kept('RawClothsStock')]).toEqual([[[600, 12]], [[160, 4]]]);
  const [{ id: stockId }] = company.records.leadingTo('RawClothsStock', 'productVariantId', 'C1') as [Row];
  // Both deliveries, one from each former stock, now belong to the history of the one that stayed.
  expect(company.records.leadingTo('FactoryStockHistory', 'stockId', stockId)).toHaveLength(2);
});
