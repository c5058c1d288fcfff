/*
 * Sends shipment mutations to a server built on seeded data, then reads the stored rows to see
 * what became of shipments, lines, rolls, stock and bills. The tests share one server and its
 * company, and the data is reset before each of them. Most start from a shipment with two lines
 * and one bound roll that is written straight to the records, change it through mutations, and
 * compare rows that are read afresh. Refusals are checked by their text or code, and undefined
 * stands for success.
 */
import { createServer } from '../createServer.ts';
import type { Row } from '../engine/records.ts';
import { seed } from '../seed/company.ts';

const server = createServer({ seed: (company) => seed(company, 60) });
const { company } = server;
const root = company.all('Employee').find((row) => company.read(row, 'role.name') === 'root')!;

// The root employee above is looked up once, before the first reset, so seeded employees must keep
// their ids through a reset: send opens its sessions by that id.
beforeEach(() => server.reset());

/** Sends a change as somebody, and gives the refusal, if any. */
async function send(name: string, input: string, viewer = root) {
  // Each call opens a session for its viewer, so the permissions of that employee apply; without a
  // viewer it is root.
  const { jwtToken } = company.sessions.open(viewer.id);
  const field = company.shape.fields('Mutation')[name]!;
  // A mutation whose type starts with Done is asked for the id only; the others carry their
  // refusal in an error field, which has to be selected to be seen.
  const read = String(field.type).startsWith('Done') ? 'id' : 'error { code message }';
  const { data, errors } = await server.ask(
    `mutation { ${name}(input: ${input}) { ${read} } }`,
    {},
    jwtToken,
  );
  // A refusal may come as a GraphQL error, with a code or just a message, or inside the payload.
  // The payload is looked at last, because data may be missing where there are errors.
  return errors?.[0]?.extensions?.code ?? errors?.[0]?.message ?? data[name].error?.code;
}

const now = (row: Row) => company.records.get(row.__typename, row.id)!;
const rollsOf = (line: Row) => company.records.leadingTo('BatchCloth', 'shipmentItemId', line.id);

/** A shipment for a customer with two lines, one roll picked for the first. */
function picked(status = 'picking') {
  // The second filter keeps the first roll of each variant, so the two lines are for different
  // variants. The seed has to hold at least two such rolls, or the items below cannot be built.
  const [roll, other] = company
    .all('BatchCloth')
    .filter(
      ({ stockStatus, allocStatus, packageId }) =>
        stockStatus === 'in_stock' && allocStatus === 'pickable' && !packageId,
    )
    .filter(
      (each, index, all) => all.findIndex((one) => one.productVariantId === each.productVariantId) === index,
    );
  // Only the shipment takes the given status: its lines start as picking even where it is pending.
  const shipment = company.create('Shipment', {
    number: `T${company.newId().slice(0, 6)}`,
    status,
    customerId: company.all('Customer')[0]!.id,
    currencyUnit: 'rmb',
    items: [roll!, other!].map(({ productVariantId, unifieldLabelUnit }) => ({
      productVariantId,
      quantity: 50,
      quantityUnit: unifieldLabelUnit,
      price: 10.05,
      status: 'picking',
    })),
  });
  const [first, second] = company.list(shipment, 'items');
  // Both fields matter: shipmentItemId is what the rules find a line's rolls by, and allocStatus
  // marks the roll as taken. The roll that is returned is the one from before this, so its state
  // has to be read with now.
  company.records.put({ ...roll!, shipmentItemId: first.id, allocStatus: 'picked' });
  return { shipment, first, second, roll: roll! };
}

test('a shipment goes its way with its lines, rolls and bill, and back', async () => {
  const { shipment, first, roll } = picked('pending');
  const id = `id: "${shipment.id}"`;
  // Each action works only from the status that the one before it led to, so the order of this
  // table counts.
  for (const [action, status] of [
    ['approve', 'picking'],
    ['allocate_finish', 'allocate_finished'],
    ['approve_ship', 'ready_to_ship'],
  ]) {
    expect(await send('updateShipmentStatus', `{ ${id}, action: ${action} }`)).toBeUndefined();
    expect([now(shipment).status, now(first).status]).toEqual([status, status]);
  }
  expect(await send('updateShipmentStatus', `{ ${id}, action: approve }`)).toMatch('目前为“待发货”');
  expect(await send('shipShipment', `{ ${id} }`)).toBeUndefined();
  expect(await send('shipShipment', `{ ${id} }`)).toMatch('目前为“已出仓”');
  expect(now(roll)).toMatchObject({ stockStatus: 'shipped', shippedAt: expect.any(String) });
  const bill = company.read(now(shipment), 'receivable');
  // Only the first line has a roll, so the second adds nothing, although 50 was ordered on it.
  // What is billed is the net quantity, label less deduction, times 10.05.
  expect(bill.amount).toBeCloseTo(10.05 * (roll.unifieldLabelValue - roll.unifieldDeductValue), 2);

  await send('createShipmentInternDeduction', `{ ${id}, deductionType: decimal_floor }`);
  // The bill in hand was read before the deduction, so its amount is still the unrounded one to
  // compare with.
  expect(now(bill).amount).toBe(Math.floor(bill.amount));
  // Zero is a price like any other: the bill stays and falls to 0, whereas a line with a null
  // price gets no bill, as the next test shows.
  await send('batchUpdateShipmentItemPrices', `{ items: [{ id: "${first.id}", price: 0 }] }`);
  expect(now(bill).amount).toBe(0);
  expect(company.list(now(shipment), 'priceChanges')).toMatchObject([
    { dataChangeAttributes: [{ column: '单价', previousValue: '10.05', currentValue: '0' }] },
  ]);

  expect(await send('backToPickingShipment', `{ ${id} }`)).toBeUndefined();
  expect(now(roll)).toMatchObject({ stockStatus: 'in_stock', shippedAt: null, allocStatus: 'picked' });
  expect(company.find('Receivable', bill.id)).toBeUndefined();
});

test('what left without a price is billed once it has one', async () => {
  const { shipment, first, roll } = picked('ready_to_ship');
  company.update('ShipmentItem', first.id, { price: null });
  await send('shipShipment', `{ id: "${shipment.id}" }`);
  expect(company.read(now(shipment), 'receivable')).toBeUndefined();
  await send('batchUpdateShipmentItemPrices', `{ items: [{ id: "${first.id}", price: 2 }] }`);
  // The debt dates from the day the goods left, not from the day the price was named.
  expect(company.read(now(shipment), 'receivable')).toMatchObject({
    amount: 2 * (roll.unifieldLabelValue - roll.unifieldDeductValue),
    debtAt: now(shipment).shippedAt,
  });
});

test('a line in another unit holds as much cloth, and costs as much unless a price is named', async () => {
  const { first, second } = picked();
  const { id } = second;
  // A metre of this cloth weighs 1.5 m × 200 g = 300 g, so 100 metres are 30 kg. They cost 100 ×
  // 16.8 = 1680, which makes 1680 / 30 = 56 per kg.
  const measures = { width: 150, widthUnit: 'cm', gramWeight: 200, gramWeightUnit: 'g_m2' };
  const product = company.create('Product', { name: 'JC1', ...measures });
  company.update('ProductVariant', second.productVariantId, { productId: product.id });
  company.update('ShipmentItem', id, { quantity: 100, quantityUnit: 'meter', price: 16.8 });
  const change = (input: string) => send('batchUpdateShipmentItemPrices', `{ items: [{ ${input} }] }`);
  expect(await change(`id: "${id}", quantityUnit: kg`)).toBeUndefined();
  expect(now(second)).toMatchObject({ quantity: 30, quantityUnit: 'kg', price: 56 });
  // The named price wins: carrying over 56 per kg would have given 16.8 again.
  await change(`id: "${id}", quantityUnit: meter, price: 17`);
  expect(now(second)).toMatchObject({ quantity: 100, quantityUnit: 'meter', price: 17 });
  expect(await change(`id: "${id}", quantityUnit: piece`)).toBe('不知道 1 米是多少件');
  expect(now(first)).toMatchObject({ quantity: 50 });
});

test('the last line that is picked finishes its shipment', async () => {
  const { shipment, first, second } = picked();
  await send('updateShipmentItemStatus', `{ id: "${first.id}", action: allocate_finish }`);
  expect(now(shipment).status).toBe('picking');
  await send('updateShipmentItemStatus', `{ id: "${second.id}", action: allocate_finish }`);
  expect(now(shipment).status).toBe('allocate_finished');
});

test('a voided shipment gives its rolls back, or takes them along', async () => {
  const kept = picked();
  expect(await send('deleteShipment', `{ id: "${kept.shipment.id}" }`)).toBeUndefined();
  // Without the flag the roll survives and loses its tie to the line; with withBatchCloths, below,
  // it is deleted together with the shipment.
  expect(company.find('BatchCloth', kept.roll.id)).toMatchObject({
    allocStatus: 'pickable',
    shipmentItemId: null,
  });
  const other = picked();
  await send('deleteShipment', `{ id: "${other.shipment.id}", withBatchCloths: true }`);
  expect(company.find('BatchCloth', other.roll.id)).toBeUndefined();
});

test('merged shipments leave as one, or each as it was, in as many steps as they were merged', async () => {
  const [one, other, third] = [picked(), picked(), picked()];
  const merge = async (...shipments: Row[]) => {
    const ids = shipments.map(({ id }) => `"${id}"`).join();
    expect(await send('mergeShipment', `{ shipmentIds: [${ids}] }`)).toBeUndefined();
    // The merged shipment is taken to be the last in the list, as the one created latest.
    return company.all('Shipment').at(-1)!;
  };
  const two = await merge(one.shipment, other.shipment);
  const all = await merge(two, third.shipment);
  expect(company.list(all, 'items')).toHaveLength(6);
  expect(company.find('Shipment', one.shipment.id)).toBeUndefined();
  // The outer merge has to be undone first, since the shipment called two exists again only after
  // that.
  for (const { id } of [all, two]) {
    expect(await send('cancelMergeShipment', `{ shipmentId: "${id}" }`)).toBeUndefined();
  }
  for (const { shipment, first } of [one, other, third]) {
    expect(company.list(company.need('Shipment', shipment.id), 'items')).toHaveLength(2);
    expect(rollsOf(first)).toHaveLength(1);
  }
});

test('each role moves what it is permitted to', async () => {
  const keeper = company
    .all('Employee')
    .find((row) => company.read(row, 'role.name') === 'warehouse_keeper')!;
  const { shipment, first } = picked('pending');
  const id = `id: "${shipment.id}"`;
  expect(await send('updateShipmentStatus', `{ ${id}, action: approve }`, keeper)).toBe(40002);
  expect(
    await send('batchUpdateShipmentItemPrices', `{ items: [{ id: "${first.id}", price: 1 }] }`, keeper),
  ).toBe(40002);
  // Root approves in the keeper's place, so that the shipment is in picking when the keeper ships
  // it directly.
  await send('updateShipmentStatus', `{ ${id}, action: approve }`);
  expect(await send('directShipShipment', `{ ${id} }`, keeper)).toBeUndefined();
});

test('goods without rolls are drawn from the vat that has enough, and go back with their line', async () => {
  const { shipment, first } = picked();
  const warehouseId = company.all('Warehouse')[0]!.id;
  // The shipment has to name the warehouse in which the stock below is created.
  company.update('Shipment', shipment.id, { warehouseId });
  const { productVariantId, quantityUnit } = first;
  const stock = company.create('WarehouseStock', {
    productVariantId,
    quantityUnit,
    warehouseId,
    vatNum: '7',
    quantity: 100,
    batchCount: 4,
  });
  const draw = (info: string) =>
    send(
      'updateShipmentItemStock',
      `{ shipmentItemType: "ShipmentItem", shipmentItemId: "${first.id}", stockInfo: [${info}] }`,
    );
  expect(await draw('{ quantity: 101, vatNum: "7" }')).toMatch('粗码库存不足，最多可出 100');
  // No vat is named here, so the rule has to find one that holds 30. Vat 7 goes from 100 to 70 and
  // from 4 pieces to 3.
  expect(await draw('{ quantity: 30, batchCount: 1 }')).toBeUndefined();
  expect(now(stock)).toMatchObject({ quantity: 70, batchCount: 3 });
  await send('deleteShipmentItem', `{ id: "${first.id}" }`);
  expect(now(stock)).toMatchObject({ quantity: 100, batchCount: 4 });
});
