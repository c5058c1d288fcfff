/*
 * Runs shipments, transfers and raw cloths through the server's GraphQL mutations and checks the
 * resulting records. The seed sets up a warehouse with a roll and loose goods, two factories with
 * a stock each, and a transfer under way. Tests send changes by name and get back the refusal, if
 * there is one; stocks are then read straight from the company. The server is reset before each
 * test, so the figures start from the seed again.
 */
import { createServer } from '../createServer';
import { take } from './factoryStocks';

const server = createServer({
  seed(company) {
    const { id: roleId } = company.create('Role', { name: 'root' });
    for (const id of ['wang', 'li']) company.create('Employee', { id, name: id, roleId });
    company.create('Warehouse', { id: 'raw', name: '坯布仓' });
    company.create('StockPosition', { id: 'P-01', name: 'P-01', warehouseId: 'raw' });
    for (const id of ['dyer', 'finisher']) company.create('Factory', { id, name: id });
    company.create('ProductVariant', { id: 'twill', name: '斜纹坯', variantCategory: 'raw' });
    const twill = { productVariantId: 'twill', quantityUnit: 'meter' };
    // Goods without rolls, 900 at the start; shipments below draw on them when a line is not
    // filled by a roll.
    company.create('WarehouseStock', {
      id: 'bales',
      ...twill,
      warehouseId: 'raw',
      quantity: 900,
      batchCount: 9,
    });
    const label = { unifieldLabelValue: 200, unifieldLabelUnit: 'meter' };
    company.create('BatchCloth', {
      ...label,
      id: 'roll',
      code: '0309000001',
      productVariantId: 'twill',
      stockPositionId: 'P-01',
      stockStatus: 'in_stock',
    });
    const empty = { ...twill, quantity: 0, batchCount: 0 };
    // The spread must come first, so that 800 and 8 replace the zeros in it.
    const held = company.create('RawClothsStock', {
      ...empty,
      id: 'held',
      factoryId: 'dyer',
      rawNum: 'P1',
      quantity: 800,
      batchCount: 8,
    });
    company.create('RawClothsStock', { ...empty, id: 'next', factoryId: 'finisher', rawNum: 'P1' });
    const sent = { fromStockId: 'held', toStockId: 'next', quantityUnit: 'meter', status: 'shipped' };
    const moved = { quantity: 300, batchCount: 3 };
    // Creating the transfer as shipped moves no goods by itself; take draws its 300 from the
    // dyer's stock, which therefore starts at 500 in the tests.
    take(company, held, company.create('RawClothsTransfer', { id: 'transfer', ...sent, ...moved }), moved);
  },
});
const { company } = server;
const { jwtToken } = company.sessions.open('wang');
const inputs = company.shape.schema.getMutationType()!.getFields();

/** Sends a change; gives the message with which it was refused. */
async function send(name: string, input: object): Promise<string | undefined> {
  // The input type is read from the schema, so a test needs just the name of a change. This relies
  // on the input being the first argument.
  const type = String(inputs[name]!.args[0]!.type);
  const change = `mutation ($input: ${type}) { ${name}(input: $input) { __typename } }`;
  // An accepted change has no errors and gives undefined.
  return (await server.ask(change, { input }, jwtToken)).errors?.[0].message;
}

beforeEach(() => server.reset());

/** Where the roll is, what is left of the stock without rolls, and what the dyer holds of each number. */
const goods = () =>
  [
    company.find('BatchCloth', 'roll')?.stockStatus ?? 'voided',
    company.need('WarehouseStock', 'bales').quantity,
    ...company.records.leadingTo('RawClothsStock', 'factoryId', 'dyer').map(({ quantity }) => quantity),
  ].join(' ');

test('goods move from the warehouse to the factory step by step, and back', async () => {
  // One line names a variant and is filled by picking a roll; the other names a stock and takes
  // loose goods. Quantities may be strings or numbers.
  const items = [
    { productVariantId: 'twill', quantity: '200', batchCount: 2, rawNum: 'P1' },
    { warehouseStockId: 'bales', quantity: 100, batchCount: 1, rawNum: 'P2' },
  ];
  const made = { factoryId: 'dyer', warehouseId: 'raw', notifierIds: ['li'], tags: ['急'], note: '轻放' };
  expect(await send('createRawClothsShipment', { ...made, items: [] })).toMatch('至少添加一款产品');
  expect(await send('createRawClothsShipment', { ...made, items })).toBeUndefined();
  const { id } = company.all('RawClothsShipment')[0]!;
  // The lines are expected in the order of the items above.
  const [roll, loose] = company.all('RawClothsShipmentItem').map((line) => line.id);
  const shipment = () => company.need('RawClothsShipment', id);
  expect(shipment()).toMatchObject({ status: 'picking', variantCategory: 'raw', note: '轻放' });
  expect(company.all('Notification').map(({ receiverId }) => receiverId)).toEqual(['li']);
  const pick = {
    batchClothCode: '0309000001',
    shipmentItemId: roll,
    shipmentItemType: 'RawClothsShipmentItem',
  };
  expect(await send('getBatchClothOutOfStock', { shipmentItems: [pick] })).toBeUndefined();

  const drawn = { shipmentItemId: roll, shipmentItemType: 'RawClothsShipmentItem' };
  const stockInfo = [{ quantity: 30, batchCount: 1 }];
  // The line already has the picked roll of 200 and now gets 30 loose goods as well.
  expect(await send('updateShipmentItemStock', { ...drawn, stockInfo })).toBeUndefined();
  const asked = `{ rawClothsShipment(id: "${id}") { items { batchQuantity shippedCount } } }`;
  const { data } = await server.ask(asked, {}, jwtToken);
  // 200 from the roll and 30 loose make 230, in one roll and one loose batch.
  expect(data!.rawClothsShipment.items[0]).toEqual({ batchQuantity: 230, shippedCount: 2 });

  const [step, sign] = ['updateRawClothsShipmentStatus', 'markRawClothsShipmentItemAsDelivered'];
  // The factory signs for 198.5 although the roll's label says 200, so later figures show that the
  // received quantity counts.
  const received = { id: roll, receivedQuantity: '198.5', receivedBatchCount: 2, rawNum: 'P1' };
  // The last column lists the shipment's status, the roll's status, the loose goods left, and the
  // dyer's stocks by number. 770 is 900 less the loose line's 100 and the 30 added above. Signing
  // raises 500 to 698.5, and the second line opens a stock of 100 under P2. Taking the delivery
  // back restores 500 and leaves P2 at 0. Refused steps must leave the state as it was.
  const steps: [change: string, input: object, refusal: string, after: string][] = [
    [step, { action: 'ship' }, '待配货', 'picking in_stock 770 500'],
    [step, { action: 'allocate_finish' }, '', 'ready_to_ship in_stock 770 500'],
    [step, { action: 'ship' }, '', 'shipped shipped 770 500'],
    [sign, received, '', 'shipped delivered 770 698.5'],
    [sign, received, '已签收', 'shipped delivered 770 698.5'],
    ['markRawClothsShipmentAsDelivered', {}, '还有产品未签收', 'shipped delivered 770 698.5'],
    [sign, { id: loose, receivedQuantity: 100, rawNum: 'P2' }, '', 'shipped delivered 770 698.5 100'],
    ['markRawClothsShipmentAsDelivered', { note: '少 1.5 米' }, '', 'delivered delivered 770 698.5 100'],
    ['revertDeliveredRawClothsShipment', {}, '', 'shipped shipped 770 500 0'],
    [sign, received, '', 'shipped delivered 770 698.5 0'],
    ['backToPickingRawClothsShipment', {}, '', 'picking in_stock 770 500 0'],
  ];
  for (const [change, input, refusal, after] of steps) {
    // toMatch with an empty string would accept whatever message came, so a step without a refusal
    // is matched against an empty text.
    expect((await send(change, { id, ...input })) ?? '').toMatch(refusal || /^$/);
    expect(`${shipment().status} ${goods()}`).toBe(after);
  }
  // The note given on signing is added on a new line, and it stays after the shipment has gone
  // back to picking.
  expect(shipment().note).toBe('轻放\n少 1.5 米');

  expect(await send('deleteRawClothsShipment', { id, withBatchCloths: true })).toBeUndefined();
  // Deleting returns the 130 loose goods, so 770 becomes 900 again. withBatchCloths takes the roll
  // along, which is then no longer found and shows as voided.
  expect(goods()).toBe('voided 900 500 0');
});

test('what the factory has used can no longer be taken back', async () => {
  await send('createRawClothsShipment', {
    factoryId: 'dyer',
    warehouseId: 'raw',
    items: [{ productVariantId: 'twill', quantity: 200, rawNum: 'P1' }],
  });
  const [{ id }, line] = [company.all('RawClothsShipment')[0]!, company.all('RawClothsShipmentItem')[0]!];
  for (const action of ['allocate_finish', 'ship'])
    await send('updateRawClothsShipmentStatus', { id, action });
  await send('markRawClothsShipmentItemAsDelivered', { id: line.id, receivedQuantity: 200, rawNum: 'P1' });
  // Signing brought the stock to 700. Setting it to 50 plays the factory's use: fewer than the 200
  // received are left, so they can't be taken back.
  company.update('RawClothsStock', 'held', { quantity: 50 });
  expect(await send('deleteRawClothsShipment', { id })).toMatch('工厂已使用');
  // The refused deletion leaves the shipment in place. It is still shipped, because signing for
  // its one line does not complete the shipment itself.
  expect(company.find('RawClothsShipment', id)?.status).toBe('shipped');
});

test('a transfer is signed for once, or voided before', async () => {
  // Both are functions, so that each call reads the current quantity, even after the reset.
  const [held, next] = ['held', 'next'].map((id) => () => company.need('RawClothsStock', id).quantity);
  const received = { id: 'transfer', receivedQuantity: 290, receivedBatchCount: 3 };
  expect(await send('markRawClothsTransferAsArrived', received)).toBeUndefined();
  expect(await send('markRawClothsTransferAsArrived', received)).toMatch('已签收');
  expect(await send('deleteRawClothsTransfer', { id: 'transfer' })).toMatch('已签收');
  // The receiver gets the 290 that arrived, not the 300 sent, and the missing 10 do not return to
  // the sender.
  expect([held!(), next!()]).toEqual([500, 290]);
  // The transfer has been signed for by now, so voiding it needs a fresh one from the seed.
  server.reset();
  expect(await send('deleteRawClothsTransfer', { id: 'transfer' })).toBeUndefined();
  // Voiding gives the sender its 300 back: 500 becomes 800.
  expect([held!(), next!()]).toEqual([800, 0]);
});

test('a raw cloth is made with the variant under which it is kept', async () => {
  // Price and width go in as strings and are expected back as numbers.
  const input = {
    name: '帆布坯',
    alias: '帆布',
    quantityUnit: 'kg',
    lossRate: 0.05,
    warningQuantity: 0,
    price: { value: '12.5', type: 'rmb_kg' },
    tags: ['棉'],
    properties: [],
    supplierIds: [],
    developerId: 'li',
    width: '150',
    widthUnit: 'cm',
    variantGramWeight: 300,
    variantGramWeightUnit: 'g_m2',
  };
  expect(await send('createRawCloth', input)).toBeUndefined();
  // The same input again is refused, as the raw cloth exists by now.
  expect(await send('createRawCloth', input)).toMatch('已存在');
  const [cloth] = company.all('RawCloth');
  expect(cloth).toMatchObject({ lossRate: 0.05, width: 150, price: { value: 12.5 }, developerId: 'li' });
  expect(await send('updateRawCloth', { id: cloth!.id, name: '粗帆布坯', lossRate: 0.04 })).toBeUndefined();
  // The variant must carry the new name although only the cloth was renamed, and it takes its unit
  // from the first input.
  const variant = {
    name: '粗帆布坯',
    variantCategory: 'raw',
    quantityUnit: 'kg',
    rawCloth: { id: cloth!.id },
  };
  company.create('Supplier', { id: 'mill', name: '魏桥纺织' });
  const offer = { supplierId: 'mill', price: '12', priceUnit: 'rmb_kg', offeredAt: '2026-03-09 08:00:00' };
  expect(await send('createRawClothOffer', { rawClothId: cloth!.id, ...offer })).toBeUndefined();
  const { id } = company.all('RawClothOffer')[0]!;
  expect(await send('updateRawClothOffer', { id, price: '11.8' })).toBeUndefined();
  const asked = `{ rawClothOffers(rawClothId: "${cloth!.id}") { price priceUnitLabel { zh_CN } }
    productVariant(id: "${cloth!.rawProductVariantId}") { name variantCategory quantityUnit rawCloth { id } } }`;
  const { data } = await server.ask(asked, {}, jwtToken);
  // The offer shows the changed price as a number, while its unit, left out of the update, stays
  // as it was.
  expect(data).toEqual({
    rawClothOffers: [{ price: 11.8, priceUnitLabel: { zh_CN: '元/公斤' } }],
    productVariant: variant,
  });
  expect(await send('deleteRawClothOffer', { id })).toBeUndefined();
  expect(company.all('RawClothOffer')).toEqual([]);
});
