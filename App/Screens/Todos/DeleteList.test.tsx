/*
 * Tests `DeleteList` and the row texts of `blockerKinds`. A typical test creates a record with
 * others that hang on it, opens the list for that record, voids the blockers by their labels and
 * then voids the record itself. Outcomes are read in three places: the records left in `company`,
 * the messages in `reports`, and the route names in the navigation store. The head of a group
 * carries its count, so a label such as `布匹（1）` is found only while one roll is left.
 */
import { screen, waitFor } from '@testing-library/react-native';
import {
  answerOnce,
  company,
  openScreen,
  payload,
  reports,
  secondThought,
  signInAs,
  tap,
} from '@/Shell/testing';
import store from '@/Store/store';
import { blockerKind, blockerTexts } from './blockerKinds';

/**
 * Names of the open routes from bottom to top, so `at(-1)` is the screen in front.
 */
const shown = () => store.getState().nav.routes.map((route: { routeName: string }) => route.routeName);

/** An order with a production that has a roll, and a roll of its own. */
function setup() {
  // Customer, order type and variant are there to give the rows their names; the order is blocked
  // by the production and the roll. The variant's name `JC01` is what the production is later
  // voided by.
  const { id: orderTypeId } = company.create('OrderType', { name: '大货订单' });
  const { id: customerId } = company.create('Customer', { name: '云裳服饰' });
  const order = company.create('Order', { orderTypeId, customerId, orderNumber: 'XS-1' });
  const { id: productVariantId } = company.create('ProductVariant', { name: 'JC01' });
  const production = company.create('Production', { orderId: order.id, productVariantId });
  const roll = company.create('BatchCloth', { orderId: order.id, productVariantId, code: '2027010100' });
  return { order, production, roll };
}

test('what keeps an order from being voided goes one by one, then the order itself', async () => {
  const { order } = setup();
  await openScreen('DeleteList', { id: order.id, destroyingType: 'Order' });

  await tap('生产计划（1）');
  // The button is drawn once each group is empty, and here both the plan and the roll are still in
  // the way.
  expect(screen.queryByText('作废数据')).toBeNull();
  await tap('作废 JC01');
  await tap('确认');
  await waitFor(() => expect(screen.queryByText('生产计划（1）')).toBeNull());
  // The plan's group is still the chosen one, even with nothing in it, so the group of rolls has
  // to be opened by hand.
  await tap('布匹（1）');
  await tap('作废 2027010100');
  await tap('确认');

  await tap('作废数据');
  await tap('确认作废');
  await waitFor(() =>
    expect(company.all('Order')).not.toContainEqual(expect.objectContaining({ id: order.id })),
  );
  // One message each for the plan, the roll and the order: 1 + 1 + 1 = 3. `toEqual` would fail on
  // a further message or on one of another kind.
  await waitFor(() => expect(reports).toEqual(Array(3).fill('success 作废单项成功')));
  expect(shown()).not.toContain('DeleteList');
});

test('raw cloth that was put into a plan is taken back where it keeps the plan from being voided', async () => {
  const { production } = setup();
  // The quantity becomes part of the row's label: 10 is read below as `JC01 10 米`.
  const usage = { productionId: production.id, productVariantId: production.productVariantId, quantity: 10 };
  company.create('RawClothsUsage', usage);
  await openScreen('DeleteList', { id: production.id, destroyingType: 'Production' });
  await tap('投坯记录（1）');
  await tap('作废 JC01 10 米');
  await tap('确认');
  await tap('作废数据');
  await tap('确认作废');
  await waitFor(() => expect(company.find('Production', production.id)).toBeUndefined());
});

test('rolls that were to go with a reception still do, once nothing is in the way', async () => {
  const reception = company.create('Reception', { number: 'RK-1', status: 'arrived' });
  const productVariantId = company.create('ProductVariant', { name: 'JC01' }).id;
  // The roll hangs on the reception through this line, by `receptionItemId`, and has no direct
  // link to it.
  const line = company.create('ReceptionItem', { receptionId: reception.id, productVariantId });
  const roll = company.create('BatchCloth', {
    productVariantId,
    receptionItemId: line.id,
    stockStatus: 'in_stock',
  });
  // `withBatchCloths` comes in with the route and has to survive until the void is sent. The final
  // check on the roll fails if it is lost on the way.
  const opened = { id: reception.id, destroyingType: 'Reception', withBatchCloths: true };
  await openScreen('DeleteList', opened);
  await tap('作废数据');
  await tap('确认作废');
  await waitFor(() => expect(company.find('Reception', reception.id)).toBeUndefined());
  expect(company.find('BatchCloth', roll.id)).toBeUndefined();
});

test('who may not know the customers sees the records in the way without their names', async () => {
  const { id: customerId } = company.create('Customer', { name: '云裳服饰' });
  const order = company.create('Order', { orderNumber: 'XS-2', customerId });
  company.create('Shipment', { number: 'CC-2', customerId, orderId: order.id });
  await signInAs('马小军');
  await openScreen('DeleteList', { id: order.id, destroyingType: 'Order' });
  await tap('出仓单（1）');
  await screen.findByText('CC-2');
  // The row was awaited by its number first, so the name is missing from a row that is really
  // drawn, not from one still loading.
  expect(screen.queryByText('云裳服饰')).toBeNull();
});

test('a seller takes back the line of his own shipment that keeps his order line', async () => {
  await signInAs('陈思远');
  const { id: creatorId } = company.called('Employee', '陈思远');
  const { id: productVariantId } = company.create('ProductVariant', { name: 'JC01' });
  const line = company.create('OrderItem', { productVariantId });
  const items = [{ orderItemId: line.id, productVariantId }];
  // Two things let the seller do this: `creatorId` is his own, and the shipment holds the very
  // order line that is to be voided.
  const sent = company.create('Shipment', { number: 'CC-3', status: 'picking', creatorId, items });
  await openScreen('DeleteList', { id: line.id, destroyingType: 'OrderItem' });
  await tap('出仓单项（1）');
  await tap('作废 CC-3');
  await tap('确认');
  // The shipment itself must still be there, with an empty list of items: its line was voided, not
  // the whole record.
  await waitFor(() => expect(company.list(company.need('Shipment', sent.id), 'items')).toEqual([]));
});

test('a row reads nothing that records of its kind lack', () => {
  const lacking: string[] = [];
  // Takes the types from the rules whose names start with `called `, so a type that gets such a
  // rule is tested without a change here.
  for (const rule of Object.keys(company.shape.rules).filter((name) => name.startsWith('called '))) {
    const type = rule.replace('called ', '');
    // The five added names are the generic fields, which are allowed for each type besides its
    // own. Their value 0 has no meaning, as `in` looks at the key alone.
    const has = { ...company.shape.fields(type), title: 0, time: 0, a: 0, aUnit: 0, addressCategory: 0 };
    // Returns nothing, so each field reads as undefined and `blockerTexts` must cope with that. A
    // read of an unknown `foo` on a shipment would be listed as `Shipment.foo`, which names the
    // culprit when the test fails.
    const get = (_: object, field: string) => {
      if (!(field in has)) lacking.push(`${type}.${field}`);
    };
    blockerTexts(blockerKind(type), new Proxy({}, { get }) as never);
  }
  expect(lacking).toEqual([]);
});

test('what a server tells of a record by the generic fields alone has a name, too', () => {
  // Two lines are needed to get the shortened title: the first name is written out and the count 2
  // stands for the whole, as in `JC01 等2个货号`.
  const lines = ['JC01', 'JC02'].map((name) => ({ productVariant: { name } }));
  const record = { title: lines, time: '2027-03-02', a: 20, aUnit: { zh_CN: '米' } } as never;
  expect(blockerTexts(blockerKind('Shipment'), record)).toEqual([
    'JC01 等2个货号',
    '2027-03-02',
    '20 米',
    '',
  ]);
  // Another kind puts the same amount, 20 with the unit `米`, in the same third place.
  expect(blockerTexts(blockerKind('Deposit'), record)[2]).toBe('20 米');
});

test('a void that waits for approval is told as a warning, and the list goes on', async () => {
  const { roll } = setup();
  await openScreen('DeleteList', { id: roll.orderId, destroyingType: 'Order' });
  // No group is opened first: the rolls are the second group of an order, and that one is open
  // from the start.
  await tap('作废 2027010100');
  const error = { code: 20800, message: '布匹作废正在等待审核' };
  // The error arrives inside a normal answer instead of being thrown. It has to be reported as
  // `warn`, where other refusals are reported as `error`.
  answerOnce('deleteBatchCloth', payload('deleteBatchCloth', { error }));
  await tap('确认');
  await waitFor(() => expect(reports).toEqual(['warn 布匹作废正在等待审核']));
});

test('after a refused void of a line its record can be freed, but not voided', async () => {
  const { id } = company.create('Shipment', { number: 'CC-3' });
  // The shipment has no blockers, so the closing text shows at once. `lineOnly` changes its
  // wording and takes away the void button.
  await openScreen('DeleteList', { id, destroyingType: 'Shipment', lineOnly: true });
  await screen.findByText('已没有关联数据，可返回重新作废单项');
  expect(screen.queryByText('作废数据')).toBeNull();
});

test('a blocker with blockers of its own is freed in a list above, which it closes alone', async () => {
  // A chain of three: the refund keeps the shipment, and the shipment keeps the order.
  const order = company.create('Order', { orderNumber: 'XS-4' });
  const { id: shipmentId } = company.create('Shipment', { number: 'CC-4', orderId: order.id });
  company.create('Refund', { number: 'TH-4', shipmentId });
  await openScreen('DeleteList', { id: order.id, destroyingType: 'Order' });
  await tap('出仓单（1）');
  await tap('作废 CC-4');
  await tap('确认');
  await tap('查看关联数据');
  // The second list has a route name of its own, so both can be open and told apart.
  await waitFor(() => expect(shown().at(-1)).toBe('OtherDeleteList'));
  await tap('退货单（1）');
  await tap('作废 TH-4');
  await tap('确认');
  await tap('作废数据');
  await tap('确认作废');
  // The upper list leaves just itself. With the usual step of one more screen, the order's list
  // would be closed along with it.
  await waitFor(() => expect(shown().at(-1)).toBe('DeleteList'));
  // This button proves that the lower list has noticed the shipment is gone, without being opened
  // anew.
  await screen.findByText('作废数据');
});

test('who made a record frees and voids it, though his role opens no such page', async () => {
  const seller = company.called('Employee', '陈思远');
  const { id } = company.create('Shipment', { number: 'CC-6', creatorId: seller.id });
  // The record is made before the sign-in and carries the seller's id as `creatorId`, which is
  // what gives him the right here.
  await signInAs(seller.name);
  await openScreen('DeleteList', { id, destroyingType: 'Shipment' });
  await tap('作废数据');
  await tap('确认作废');
  await waitFor(() => expect(company.find('Shipment', id)).toBeUndefined());
});

test('what is gone already was voided by the request that had no answer', async () => {
  const { id } = company.create('Order', { orderNumber: 'XS-5' });
  await openScreen('DeleteList', { id, destroyingType: 'Order' });
  await tap('作废数据');
  // The void is carried out first and the answer is lost afterwards, so the order is gone while
  // the app knows nothing of it.
  answerOnce('deleteOrder', async (send) => {
    await send();
    throw new TypeError('Network request failed');
  });
  await tap('确认作废');
  await waitFor(() => expect(reports.at(-1)).toMatch('没有收到服务器的答复'));
  await secondThought();
  // The second request meets an order that no longer exists. That counts as success, and the list
  // closes as after an ordinary void.
  await tap('作废数据');
  await tap('确认作废');
  await waitFor(() => expect(reports.at(-1)).toBe('success 作废单项成功'));
  expect(shown()).not.toContain('DeleteList');
});
