/*
 * Runs the purchase mutations of the app against a server in memory and checks what they leave in
 * its records. Most tests go through `go`, which buys the same cloth, sends a list of steps and
 * hands back the last answer with the stored purchase; `kept` then reads chosen fields of all rows
 * of a type. The server is shared by the tests and reset before each. Figures in the tables follow
 * from the purchase of 100 metres in 2 rolls and from deliveries of 30 metres in 1 roll.
 */
import { print } from 'graphql';
import { documentOf } from '@/Data/graphql';
import type { MutationWrapper } from '@/Data/mutation';
import { UpdateFinancialRawClothsReceptionItem as updateFinancial } from '@/Screens/Payables/queries';
import { createServer } from '../../../server/createServer.ts';
import type { Row } from '../../../server/engine/records.ts';
import { bill } from '../../../server/rules/bills.ts';
import {
  createRawClothsReceptionPurchase as create,
  deleteRawClothsReception,
  deleteRawClothsReceptionAllQcTasks,
  markRawClothsReceptionAsArrived as markArrived,
  receiveRawClothsReception as receive,
  revertArrivedRawClothsReception as revert,
  updateRawClothsReception as update,
  updateRawClothsReceptionItem as updateItem,
} from './changeQueries';

const server = createServer({
  seed(company) {
    const { id: roleId } = company.create('Role', { name: 'root' });
    // Sessions are opened for this id throughout, so renaming it breaks every call that needs a
    // token.
    company.create('Employee', { id: 'wang', name: '王芳', roleId });
    for (const id of ['yida', 'huamei']) company.create('Supplier', { id, name: id });
    company.create('Factory', { id: 'dyer', name: '永盛染厂' });
    company.create('StockPosition', { id: '0000000001', name: 'A1', warehouseId: 'store' });
    // The rolls typed in below name no position and are expected at this one, so the warehouse
    // needs its default.
    company.create('Warehouse', { id: 'store', name: '坯布仓', defaultPositionId: '0000000001' });
    company.create('ProductVariant', {
      id: 'twill',
      name: '斜纹坯布',
      variantCategory: 'raw',
      quantityUnit: 'meter',
    });
  },
});
const { company } = server;
beforeEach(() => server.reset());

type Step = [MutationWrapper, input?: { items?: object[]; [name: string]: unknown }];
/**
 * `purchase` adds to the input of the creation or replaces parts of it, since it is spread last
 * there.
 */
type Buy = { purchase?: object; steps: Step[] };

/** Buys 100 metres in 2 rolls, then takes the steps; gives the answer to the last one. */
async function go({ purchase, steps }: Buy) {
  const { jwtToken } = company.sessions.open('wang');
  // The document is the one the app itself sends, turned into text, so a wrong field in a wrapper
  // fails here too.
  const send = ({ document }: MutationWrapper, input: object) =>
    server.ask(print(documentOf(document)), { input }, jwtToken);
  const line = { productVariantId: 'twill', price: '8.5', purchasedQuantity: '100', purchasedBatchCount: 2 };
  const made = await send(create, { shipperId: 'yida', items: [line], ...purchase });
  // Only the creation has to succeed here. Errors of the steps are left to the caller, who sees
  // those of the last step alone.
  expect(made.errors).toBeUndefined();
  const { id } = made.data.createRawClothsReceptionPurchase.reception;
  // The first line of the store is that of this purchase only if the store held none before, so a
  // test that calls `go` twice with steps has to reset the server in between.
  const item = company.all('RawClothsReceptionItem')[0]!.id;
  let answer = made;
  for (const [wrapper, { items, ...input } = {}] of steps) {
    // These two mutations change a line and take its id; the others take the id of the purchase.
    // The wrappers are compared by identity.
    const ofItem = wrapper === updateItem || wrapper === updateFinancial;
    // Whatever a step states itself is spread after the default id and wins. Items get the id of
    // the bought line in the same way, so the tables need not know any id.
    answer = await send(wrapper, {
      id: ofItem ? item : id,
      ...input,
      ...(items && { items: items.map((each) => ({ id: item, ...each })) }),
    });
  }
  // The row is read after the last step. A test that voids the purchase uses only `answer`, as no
  // row is left then.
  return { answer, purchase: company.records.get('RawClothsReception', id)! };
}

const toStore = { receptionType: 'to_warehouse', warehouseId: 'store' };
const toDyer = { receptionType: 'to_factory', factoryId: 'dyer' };
const some = { items: [{ quantity: 30, batchCount: 1, rawNum: 'P1' }] };
/**
 * One length is a number and one a string, and both are expected as numbers. The rate gives the
 * second figure of each roll: 45 × 0.2 = 9 and 40.5 × 0.2 = 8.1.
 */
const rolls = {
  items: [{ quantities: [45, '40.5'], rawNum: 'P1', quantityUnit: 'kg', meterWeightRate: 0.2 }],
};
/**
 * Given when the purchase is made, these let the mark of arrival alone bring all 100 metres into
 * the warehouse, unless something was received by hand before.
 */
const automatic = {
  autoReceiving: true,
  autoSignReceived: true,
  autoReceivingReceptionType: 'to_warehouse',
  autoReceivingWarehouseId: 'store',
};

/**
 * Gives one list per row, with the fields in the order asked for. A field may be a path such as
 * `warehouse.id`, which is followed into the related row.
 */
const kept = (type: string, ...fields: string[]) =>
  company.all(type).map((row) => fields.map((field) => company.read(row, field)));

// `figures` are the metres in stock, shipped to a factory and not yet passed on; `stock` has
// holder, metres and rolls. Two signed deliveries of 30 give 60, 0 and 40. A delivery that is not
// signed for already lowers the last figure to 70 but brings nothing into stock. Reverting the
// arrival reopens the purchase and leaves the 100 metres received by themselves where they are.
test.each<[string, Buy, status: string, figures: number[], stock: unknown[][]]>([
  ['is bought', { steps: [] }, 'purchased', [0, 0, 100], []],
  [
    'arrives in two deliveries, signed for at once',
    {
      steps: [
        [receive, { ...toStore, ...some, direct: true }],
        [receive, { ...toStore, ...some, direct: true }],
      ],
    },
    'purchased',
    [60, 0, 40],
    [['store', 60, 2]],
  ],
  [
    'is on its way into the warehouse',
    { steps: [[receive, { ...toStore, ...some }]] },
    'purchased',
    [0, 0, 70],
    [],
  ],
  [
    'goes to a factory, and is all there is to come',
    {
      steps: [[receive, { ...toDyer, ...some, direct: true }], [markArrived]],
    },
    'arrived',
    [0, 30, 70],
    [['dyer', 30, 1]],
  ],
  [
    'is received by itself',
    {
      purchase: automatic,
      steps: [[markArrived], [revert]],
    },
    'purchased',
    [100, 0, 0],
    [['store', 100, 2]],
  ],
  [
    'is received by hand, so that nothing comes by itself',
    {
      purchase: automatic,
      steps: [[receive, { ...toStore, ...some, direct: true }], [markArrived]],
    },
    'arrived',
    [30, 0, 70],
    [['store', 30, 1]],
  ],
])('cloth %s', async (_, buy, status, figures, stock) => {
  const { answer, purchase } = await go(buy);
  expect(answer.errors).toBeUndefined();
  expect(company.read(purchase, 'status')).toBe(status);
  expect(kept('RawClothsReceptionItem', 'stockQuantity', 'shippedQuantity', 'untransferredQuantity')).toEqual(
    [figures],
  );
  // Warehouse rows come before factory rows, so that one expected list covers both kinds of stock.
  expect([
    ...kept('WarehouseStock', 'warehouse.id', 'quantity', 'batchCount'),
    ...kept('RawClothsStock', 'factory.id', 'quantity', 'batchCount'),
  ]).toEqual(stock);
});

test('rolls typed in on arrival lie in the warehouse, and can be voided with their purchase', async () => {
  const steps: Step[] = [[receive, { ...toStore, ...rolls, direct: true }]];
  await go({ steps });
  expect(
    kept('BatchCloth', 'unifieldLabelValue', 'secondaryLabelValue', 'batchNumber', 'stockPosition.id'),
  ).toEqual([
    [45, 9, 'P1', '0000000001'],
    [40.5, 8.1, 'P1', '0000000001'],
  ]);
  // The second purchase needs an empty store: otherwise `go` would pick the line of the first, and
  // its rows would still be there when the lists are expected to be empty.
  server.reset();
  const { answer } = await go({
    steps: [...steps, [deleteRawClothsReception, { withManualBatchCloths: true }]],
  });
  expect(answer.errors).toBeUndefined();
  for (const type of ['RawClothsReception', 'Reception', 'BatchCloth']) expect(company.all(type)).toEqual([]);
});

const says = (message: RegExp) => ({ message: expect.stringMatching(message) });

// The step to be refused has to stand last, because only its answer is looked at. The void is
// recognised by its code, the others by part of their message.
test.each<[string, Step[], error: object]>([
  ['goods for a closed purchase', [[markArrived], [receive, { ...toStore, ...some }]], says(/状态已改变/)],
  ['a roll without length', [[receive, { ...toStore, items: [{ quantities: [50, 0] }] }]], says(/大于 0/)],
  ['a change of a closed line', [[markArrived], [updateItem, { purchasedQuantity: 90 }]], says(/重新确认/)],
  [
    'a void while receptions hang on it',
    [[receive, { ...toStore, ...rolls }], [deleteRawClothsReception]],
    { extensions: { code: 40003 } },
  ],
])('refuses %s', async (_, steps, error) => {
  const { answer } = await go({ steps });
  expect(answer.errors?.[0]).toMatchObject(error);
});

test('the tasks of its inspectors are voided alone', async () => {
  const { purchase } = await go({ steps: [[receive, { ...toStore, ...some }]] });
  const [line] = company.all('ReceptionItem');
  const task = company.create('QualityControlTask', {});
  // The task is made and tied to the received line by hand, as no step here creates one.
  company.update('ReceptionItem', line!.id, { qualityControlTaskId: task.id });
  const { jwtToken } = company.sessions.open('wang');
  const document = print(documentOf(deleteRawClothsReceptionAllQcTasks.document));
  await server.ask(document, { input: { id: purchase.id } }, jwtToken);
  expect(company.all('QualityControlTask')).toEqual([]);
  // The one row with undefined shows that the received line stays and only loses its task.
  expect(kept('ReceptionItem', 'qualityControlTask')).toEqual([[undefined]]);
});

test('what a voided reception or shipment brought is taken out of stock again', async () => {
  const steps = [toStore, toDyer].map((to): Step => [receive, { ...to, ...some, direct: true }]);
  await go({ steps });
  // Each of the two deliveries took 30 of the 100 metres, so 40 were left to pass on; voiding both
  // has to bring that back to 100. The stock rows remain, with a quantity of 0.
  for (const type of ['Reception', 'RawClothsShipment']) company.void(type, company.all(type)[0]!.id);
  expect([...kept('WarehouseStock', 'quantity'), ...kept('RawClothsStock', 'quantity')]).toEqual([[0], [0]]);
  expect(kept('RawClothsReceptionItem', 'untransferredQuantity')).toEqual([[100]]);
});

test('the supplier stays once something is payable', async () => {
  const { purchase } = await go({ steps: [[update, { shipperId: 'huamei', tags: ['加急'] }]] });
  expect([purchase.shipperId, company.read(purchase, 'tags.name')]).toEqual(['huamei', '加急']);
  // Up to here the supplier could be changed, as the first step has done. Once the arrived
  // purchase is billed, the same mutation has to refuse.
  bill(company, company.update('RawClothsReception', purchase.id, { status: 'arrived' }));
  const { jwtToken } = company.sessions.open('wang');
  const change = { input: { id: purchase.id, shipperId: 'yida' } };
  const { errors } = await server.ask(print(documentOf(update.document)), change, jwtToken);
  expect(errors?.[0]?.message).toMatch(/应付款/);
});

test('a changed price is written down, and what is payable may differ from what was bought', async () => {
  await go({
    steps: [
      [updateItem, { price: 9 }],
      [updateFinancial, { financialQuantity: '98.5' }],
    ],
  });
  // The old price is kept as the string it was sent as, while the new one reads as a number. The
  // amount owed is 98.5 × 9 = 886.5, counted from the corrected quantity and not from the 100 that
  // were bought.
  const paths = ['priceChanges.dataChangeAttributes.previousValue', 'price', 'financialAmount'];
  expect(kept('RawClothsReceptionItem', ...paths)).toEqual([['8.5', 9, 886.5]]);
});

test('a refused purchase is handed in again under its number, and waits for the same approvers', async () => {
  const { purchase: refused } = await go({ steps: [] });
  const approval = company.create('Auditing', { approverIds: ['wang'], status: 'refused' });
  // The refusal is written straight into the records, since no mutation used here refuses a
  // purchase.
  company.records.put({ ...refused, status: 'auditing', creationAuditingId: approval.id });
  const { purchase } = await go({ purchase: { reaudit: true, number: refused.number }, steps: [] });
  const standing = (row: Row) => [row.number, company.read(row, 'status')];
  // A single row under the old number proves that handing in again leaves no second purchase
  // beside the refused one.
  expect(company.all('RawClothsReception').map(standing)).toEqual([[refused.number, 'auditing']]);
  // Only the approval is changed, not the purchase, yet the status of the purchase has to follow
  // it from `auditing` to `purchased`.
  company.update('Auditing', purchase.creationAuditingId, { status: 'approved' });
  expect(standing(purchase)).toEqual([refused.number, 'purchased']);
});
