/*
 * Drives the moves of cloth rolls through the server's mutations, from holding and picking to
 * shipping, transfer, merging and voiding, and checks where a roll ends up and who has it. Every
 * test opens a server of its own with the same seed, so no state passes between tests. Within a
 * test the steps build on one another and their order matters. Mutations go through a helper that
 * also checks the expected refusal, while results are read straight from the company's records.
 */
import { createServer } from '../createServer';

/** Two shipments and a transfer that are being picked, and two rolls for them. */
function opened() {
  const server = createServer({
    seed(company) {
      const add = (type: string, id: string, values: object) =>
        company.records.put({ __typename: type, id, createdAt: company.now(), ...values });
      const boss = company.create('Role', { name: 'root' });
      company.create('Employee', { id: 'wang', name: '王芳', roleId: boss.id });
      for (const id of ['here', 'there']) {
        // Position 1 is the default place of its warehouse, so a roll that turns up in position 2
        // was put there on purpose.
        add('Warehouse', id, { name: id, default: id === 'here', defaultPositionId: `${id}-1` });
        for (const place of [`${id}-1`, `${id}-2`]) {
          add('StockPosition', place, { name: place, warehouseId: id, stockFullName: place });
        }
      }
      add('ProductVariant', 'red', { name: 'red', quantityUnit: 'meter' });
      // Shared by the lines of shipments, transfer and receptions. The variant has to be that of
      // the rolls, since pick refuses a roll of another one.
      const cloth = { productVariantId: 'red', quantity: 100, quantityUnit: 'meter', status: 'picking' };
      for (const id of ['first', 'second']) {
        add('Shipment', id, { number: id, status: 'picking', warehouseId: 'here', batchCategory: 'goods' });
        add('ShipmentItem', `${id} line`, { shipmentId: id, ...cloth });
      }
      add('TransferShipment', 'move', {
        number: 'move',
        status: 'picking',
        fromWarehouseId: 'here',
        toWarehouseId: 'there',
      });
      add('TransferShipmentItem', 'move line', { shipmentId: 'move', ...cloth });
      for (const [id, reception] of [
        ['one', 'monday'],
        ['two', 'friday'],
      ]) {
        add('Reception', reception!, { number: reception, status: 'arrived', warehouseId: 'here' });
        add('ReceptionItem', `${reception} line`, { receptionId: reception, ...cloth });
        add('BatchCloth', id!, {
          receptionItemId: `${reception} line`,
          code: id,
          productVariantId: 'red',
          stockStatus: 'in_stock',
          allocStatus: 'pickable',
          stockPositionId: 'here-1',
          unifieldLabelValue: 60,
          unifieldLabelUnit: 'meter',
        });
      }
    },
  });
  const { company } = server;
  const { jwtToken } = company.sessions.open('wang');
  async function send(name: string, input: object, refusal?: string) {
    // The type of the input is looked up in the schema, so one query text serves any mutation
    // whose first argument is its input.
    const { type } = company.shape.schema.getMutationType()!.getFields()[name]!.args[0]!;
    const text = `mutation ($input: ${type.toString()}) { ${name}(input: $input) { __typename } }`;
    const { errors } = await server.ask(text, { input }, jwtToken);
    // Without a refusal given, the message must be undefined, so the mutation has to succeed. The
    // name stands on both sides only so that a failed comparison tells which step broke.
    expect([name, errors?.[0]?.message]).toEqual([name, refusal]);
  }
  return { company, send };
}

const pick = (shipmentItemId: string, shipmentItemType = 'ShipmentItem') => ({
  shipmentItems: [{ batchClothCode: 'one', shipmentItemId, shipmentItemType }],
});

test('what was held for a shipment can be picked after it was merged, and is its own again afterwards', async () => {
  const { company, send } = opened();
  const holder = () => company.need('BatchCloth', 'one').hold?.holdId;
  await send('holdBatchClothStock', { holdType: 'Shipment', holdId: 'second', batchClothIds: ['one'] });
  await send('mergeShipment', { shipmentIds: ['first', 'second'] });
  const merged = company.all('Shipment').find(({ mergedFromIds }) => mergedFromIds)!;
  expect(holder()).toBe(merged.id);
  await send('getBatchClothOutOfStock', pick('first line'));
  // The roll is picked at this moment, so its hold waits in heldBefore. Undoing the merge has to
  // pass on that one too, or putting the roll back would restore a hold for the merged shipment.
  await send('cancelMergeShipment', { shipmentId: merged.id });
  await send('putBatchClothBackToStock', pick('first line'));
  expect(holder()).toBe('second');
});

test('what was held for a shipment that left without it, or for an order that is completed, is free again', async () => {
  const { company, send } = opened();
  company.create('Order', { id: 'order' });
  const holds = { one: ['Shipment', 'second'], two: ['Order', 'order'] };
  for (const [id, [holdType, holdId]] of Object.entries(holds)) {
    await send('holdBatchClothStock', { holdType, holdId, batchClothIds: [id] });
  }
  // The roll is held for the second shipment, and the line belongs to the first, so isHeldFor
  // finds no match and free refuses it.
  await send('getBatchClothOutOfStock', pick('first line'), '布匹 one 已预占');
  await send('directShipShipment', { id: 'second' });
  const late = { holdType: 'Shipment', holdId: 'second', batchClothIds: ['one'] };
  await send('holdBatchClothStock', late, '该单据已结束，不能预占');
  // The same pick that was refused above goes through, as the hold ended when its shipment left.
  await send('getBatchClothOutOfStock', pick('first line'));
  await send('updateOrder', { id: 'order', completed: true });
  expect(company.need('BatchCloth', 'two')).toMatchObject({ allocStatus: 'pickable', hold: null });
});

test('a roll that is found before its transfer is received stays where it was found', async () => {
  const { company, send } = opened();
  const picked = pick('move line', 'TransferShipmentItem');
  for (const step of ['getBatchClothOutOfStock', 'putBatchClothBackToStock', 'getBatchClothOutOfStock']) {
    await send(step, picked);
  }
  await send('shipTransferShipment', { id: 'move' });
  // The place is deliberately not the default one of that warehouse: if receiving the transfer
  // moved the roll again, it would show.
  await send('transferBatchCloth', { id: 'one', toStockPositionId: 'there-2' });
  await send('updateTransferShipmentStatus', { id: 'move', action: 'receive' });
  expect(company.need('BatchCloth', 'one')).toMatchObject({
    stockPositionId: 'there-2',
    transferShipmentItemId: null,
  });
  // The roll no longer points to the line, yet still counts there: comeBack adds its id to
  // arrivedIds when it clears the link.
  expect(company.read(company.need('TransferShipmentItem', 'move line'), 'batchCount')).toBe(1);
});

test('a picked roll that was marked as gone lies somewhere again when its shipment is taken back', async () => {
  const { company, send } = opened();
  await send('getBatchClothOutOfStock', pick('first line'));
  await send('updateBatchCloth', { id: 'one', stockStatus: 'shipped' });
  await send('directShipShipment', { id: 'first' });
  // The roll has lost its place by being marked as gone, so placeOf falls back on the default
  // position of the shipment's warehouse.
  await send('backToPickingShipment', { id: 'first' });
  const { stockStatus, stockPositionId } = company.need('BatchCloth', 'one');
  expect([stockStatus, stockPositionId]).toEqual(['in_stock', 'here-1']);
});

test('a roll that is weighed anew while it is picked has as many metres more or less', async () => {
  const { company, send } = opened();
  const size = { unifieldLabelValue: 25, unifieldLabelUnit: 'kg' };
  company.update('BatchCloth', 'one', { ...size, secondaryLabelValue: 80, secondaryLabelUnit: 'meter' });
  await send('getBatchClothOutOfStock', pick('first line'));
  const metres = () => company.read(company.need('ShipmentItem', 'first line'), 'allocatedQuantity');
  expect(metres()).toBe(80);
  // Only the weight is given, so the metres follow in proportion: 80 m / 25 kg is 3.2 m per kg,
  // and 12 kg make 38.4 m.
  await send('updateBatchCloth', { id: 'one', unifieldLabelValue: 12 });
  expect(metres()).toBe(38.4);
  // Metres that are given along with the weight stand as they are; in proportion, 13 kg would have
  // made 41.6.
  await send('updateBatchCloth', { id: 'one', unifieldLabelValue: 13, secondaryLabelValue: 40 });
  expect(metres()).toBe(40);
});

test('a reception is not voided with cloth of another one, nor with more rolls than there are', async () => {
  const { company, send } = opened();
  const monday = { id: 'monday', withBatchCloths: true };
  // The two rolls came in with different receptions, so the merged one holds cloth of both.
  await send('mergeBatchCloth', { id: 'one', ids: ['one', 'two'] });
  const { code } = company.all('BatchCloth').at(-1)!;
  await send('deleteReception', monday, `布匹 ${code} 含其他入仓单的布匹，请先拆包`);

  const stockInfo = [{ quantity: 40, batchCount: 2 }];
  for (const day of ['monday', 'friday']) {
    await send('updateReceptionItemStock', { receptionItemId: `${day} line`, stockInfo });
  }
  const taken = { shipmentItemType: 'ShipmentItem', shipmentItemId: 'first line' };
  // Both receptions together brought four rolls. With three taken one is left, fewer than the two
  // that voiding Monday's would remove.
  await send('updateShipmentItemStock', { ...taken, stockInfo: [{ quantity: 5, batchCount: 3 }] });
  await send('deleteReception', { id: 'monday' }, '这批货物已出仓，不能作废');
});
