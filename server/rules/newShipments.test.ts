/*
 * Tries the ways in which a shipment comes about, through the same mutations that a client would
 * send, on a seeded company. The company is reset before each test, so a test picks its order,
 * roll or production from the seed and relies on nothing that another has made. What a mutation
 * made is then found as the newest shipment, and its lines, rolls and bills are read from there.
 */
import { createServer } from '../createServer.ts';
import { seed } from '../seed/company.ts';
import { hold } from './rollMoves.ts';

const server = createServer({ seed: (company) => seed(company, 60) });
const { company } = server;
/**
 * Found once, before the first reset. Later just its id is used, so a reset has to bring the same
 * employee back under the same id.
 */
const root = company.all('Employee').find((row) => company.read(row, 'role.name') === 'root')!;

beforeEach(() => server.reset());

async function send(mutation: string, input: object) {
  // The input type is named after the mutation: `createShipment` takes a `CreateShipmentInput`.
  const type = `${mutation[0]!.toUpperCase()}${mutation.slice(1)}Input`;
  const { data, errors } = await server.ask(
    `mutation ($input: ${type}!) { ${mutation}(input: $input) { error { message } } }`,
    { input },
    company.sessions.open(root.id).jwtToken,
  );
  // Gives the message of the first error when the mutation was refused, else its payload. A test
  // therefore compares with a text for a refusal and with `{ error: null }` for a success.
  return errors?.[0]?.message ?? data[mutation];
}

/**
 * Relies on records being listed in the order in which they were created.
 */
const newest = () => company.all('Shipment').at(-1)!;

test('a shipment from an order takes over what nobody says anew', async () => {
  const order = company.all('Order').find((each) => company.list(each, 'items').length > 0)!;
  const [line] = company.list(order, 'items');
  // The quantity of 7 is said anew and replaces the ordered one; price and goods are left out and
  // have to come from the line of the order.
  const item = { orderItemId: line.id, quantity: 7, aliasName: null };
  expect(await send('createShipmentFromOrder', { orderId: order.id, items: [item] })).toEqual({
    error: null,
  });
  const shipment = newest();
  expect(shipment).toMatchObject({ status: 'pending', orderId: order.id, customerId: order.customerId });
  expect(company.list(shipment, 'items')).toMatchObject([
    { orderItemId: line.id, productVariantId: line.productVariantId, quantity: 7, price: line.price },
  ]);
  expect(company.list(shipment, 'items.mergedOrders')).toMatchObject([{ id: order.id }]);
});

test('what is on a live shipment needs no second one', async () => {
  const goods = {
    productVariantId: company.all('ProductVariant')[0]!.id,
    quantity: 500,
    quantityUnit: 'meter',
  };
  const order = company.create('Order', { currencyUnit: 'rmb', items: [goods] });
  const [line] = company.list(order, 'items');
  const left = () => company.read(line, 'unshipmentsQuantityWithUnit');
  await send('createShipmentFromOrder', {
    orderId: order.id,
    items: [{ orderItemId: line.id, quantity: 300 }],
  });
  // The shipment is still pending and nothing has left, yet its 300 count as taken: 500 − 300 =
  // 200. Voiding it gives them back.
  expect(left()).toBe('200 米');
  company.void('Shipment', newest().id);
  expect(left()).toBe('500 米');
});

test('samples that leave their stock alone are billed as they were ordered, to a new customer, too', async () => {
  const { id: customerId } = company.create('Customer', { name: '新客户' });
  const [variant] = company.all('ProductVariant');
  const line = { productVariantId: variant!.id, quantity: 3, quantityUnit: 'meter', price: 12.5 };
  const about = { customerId, batchCategory: 'samples', currencyUnit: 'usd', autoShip: true };
  // Without `autoAlloc` no rolls are looked for, so the bill rests on the line alone: 3 × 12.5 =
  // 37.5. The customer is new, so his account in this currency has to come into being on the way.
  expect(await send('createShipment', { ...about, items: [line] })).toEqual({ error: null });
  expect(company.read(newest(), 'receivable')).toMatchObject({ amount: 37.5 });
  const customer = company.need('Customer', customerId);
  expect(company.list(customer, 'currencyAccounts.remainderAmount')).toEqual([37.5]);
});

test('what a preorder holds is picked at once', async () => {
  const roll = company
    .all('BatchCloth')
    .find(({ stockStatus, allocStatus }) => stockStatus === 'in_stock' && allocStatus === 'pickable')!;
  const { productVariantId, unifieldLabelUnit: quantityUnit } = roll;
  const [order] = company.all('Order');
  const preorder = company.create('Preorder', { orderId: order!.id, customerId: order!.customerId });
  const line = company.create('PreorderItem', {
    preorderId: preorder.id,
    productVariantId,
    quantity: 50,
    quantityUnit,
  });
  // The roll has to be held before the shipment is made, since the mutation picks just what it
  // finds held for the line of the preorder.
  hold(company, roll, line, preorder, line.id);
  // Neither quantity nor goods are named here; both are taken from the line of the preorder.
  const input = { orderId: order!.id, initStatus: 'picking', items: [{ preorderItemId: line.id }] };
  expect(await send('createShipmentFromOrder', input)).toEqual({ error: null });
  const [made] = company.list(newest(), 'items');
  expect(company.find('BatchCloth', roll.id)).toMatchObject({
    shipmentItemId: made.id,
    allocStatus: 'picked',
  });
  // What it holds can't leave twice; once the shipment is voided it is held again.
  expect(await send('createShipmentFromOrder', input)).toMatch('预占的布匹已配货');
  company.void('Shipment', newest().id);
  expect(company.find('BatchCloth', roll.id)).toMatchObject({
    shipmentItemId: null,
    allocStatus: 'holding',
    preorderItemId: line.id,
  });
  // With the roll held again, the check for rolls that are already taken lets the same input pass.
  expect(await send('createShipmentFromOrder', input)).toEqual({ error: null });
});

test('what leaves an order at one touch is owed', async () => {
  const roll = company
    .all('BatchCloth')
    .find(({ stockStatus, allocStatus }) => stockStatus === 'in_stock' && allocStatus === 'pickable')!;
  const { productVariantId, unifieldLabelUnit: quantityUnit } = roll;
  const [customer] = company.all('Customer');
  const items = [{ productVariantId, quantity: 50, quantityUnit, price: 10 }];
  const order = company.create('Order', { customerId: customer!.id, currencyUnit: 'rmb', items });
  // This link is how the mutation finds the rolls of an order. Without it there would be nothing
  // ready to send.
  company.update('BatchCloth', roll.id, { possibleOrderItemId: company.list(order, 'items')[0].id });
  expect(await send('createShipmentFromOrderAuto', { orderId: order.id })).toEqual({ error: null });
  const [owed] = company.records.leadingTo('Receivable', 'shipmentId', newest().id);
  // What is billed is the label quantity of the roll at a price of 10, not the 50 that were
  // ordered.
  expect(owed).toMatchObject({ amount: roll.unifieldLabelValue * 10, customerId: customer!.id });
});

test('productions of two orders leave in two shipments', async () => {
  const all = company
    .all('Production')
    .filter(({ orderId, productVariantId }) => orderId && productVariantId);
  // The second production is the first one with another order, so the two can't end up in one
  // group.
  const chosen = [all[0]!, all.find(({ orderId }) => orderId !== all[0]!.orderId)!];
  const before = company.all('Shipment').length;
  const items = chosen.map(({ id, productVariantId }) => ({ productionId: id, productVariantId }));
  expect(await send('batchCreateShipments2', { items })).toEqual({ error: null });
  // The new shipments follow in the order in which their productions were given, which lets the
  // lists below be compared place by place.
  const made = company.all('Shipment').slice(before);
  expect(made.map(({ orderId }) => orderId)).toEqual(chosen.map(({ orderId }) => orderId));
  // From their factories, where no keeper picks them: all of it is billed.
  expect(made.map((shipment) => company.read(shipment, 'items.shippedQuantity'))).toEqual(
    chosen.map(({ quantity }) => quantity),
  );
  expect(await send('batchCreateShipments2', { items: [] })).toBe('请至少添加一款产品');
});
