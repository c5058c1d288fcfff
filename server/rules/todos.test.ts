/*
 * Tests what waits for each employee, who may change a to-do, and what a decision on an approval
 * does to the record it belongs to. Requests go through `server.ask` with the token of one
 * employee, while records are set up and looked at directly in `server.company`. All tests share
 * one server, seeded once, and what they create stays there. The first table expects fixed counts
 * from the seed, so it has to run before the tests that add to-dos and approvals.
 */
import { createServer } from '../createServer';
import { openApproval } from './approvals';

const server = createServer({
  seed(company) {
    const { id: roleId } = company.create('Role', {
      name: 'seller',
      appMenuAllowed: ['Order', 'Warehouses'],
    });
    // The ids are the names, so tests can open a session for `wang` or `li` without looking
    // anybody up.
    for (const id of ['wang', 'li']) company.create('Employee', { id, name: id, roleId });
    company.create('Customer', { id: 'hengda', name: '恒达服饰' });
    const hengda = { trackableType: 'Customer', trackableId: 'hengda' };
    const routable = { routableType: 'Customer', routableId: 'hengda' };
    company.create('Activity', {
      id: 'paid',
      key: 'receivable.paid',
      text: '已回款',
      ...hengda,
      ...routable,
    });
    // `li` stands here twice on purpose: the first table expects 2 notifications for li and 1 for
    // wang.
    for (const receiverId of ['wang', 'li', 'li']) {
      company.create('Notification', { receiverId, category: 'finance', activityId: 'paid' });
    }
    // Open to the creator and to whoever it is assigned to. With the next one wang has 2, while li
    // has 1, because the third is completed.
    company.create('Todo', { name: '打样', creatorId: 'wang', assignments: [{ employeeId: 'li' }] });
    company.create('Todo', { name: '对账', creatorId: 'wang' });
    company.create('Todo', { name: '收样', creatorId: 'li', completedAt: company.now() });
    // Given no status, and expected to count as pending: it is the 1 approval that waits for li.
    // The approved one below names both and adds to neither count.
    company.create('Auditing', { approverIds: ['li'] });
    company.create('Auditing', { approverIds: ['li', 'wang'], status: 'approved' });
  },
});

/**
 * `event` goes into the query without quotes because it is an enum value there, unlike the id.
 */
const decide = (employee: string, id: string, event: string) =>
  server.ask(
    `mutation { updateAuditingStatus2(input: { id: "${id}", event: ${event} }) { id } }`,
    {},
    server.company.sessions.open(employee).jwtToken,
  );

/**
 * One to-do per page is asked for, yet wang is expected to have 2, so `incompletedCount` must not
 * depend on the page size.
 */
const waiting = async (employee: string) => {
  const { data } = await server.ask(
    `{
      auditings(status: pending) { pageInfo { totalCount } }
      todos(perPage: 1) { incompletedCount }
      notifications(read: false) { nodes { id activity { routable { customerName } } } }
    }`,
    {},
    server.company.sessions.open(employee).jwtToken,
  );
  return data;
};

test.each([
  ['wang', 0, 2, 1],
  ['li', 1, 1, 2],
])('%s is told only of what waits for them', async (employee, approvals, todos, notifications) => {
  const data = await waiting(employee);
  expect(data.auditings.pageInfo.totalCount).toBe(approvals);
  expect(data.todos.incompletedCount).toBe(todos);
  expect(data.notifications.nodes).toHaveLength(notifications);
  expect(data.notifications.nodes[0].activity.routable.customerName).toBe('恒达服饰');
});

test.each([
  ['updateTodo', 'name: "改"'],
  ['assignTodo', 'employeeIds: ["li"]'],
  ['deleteTodo', ''],
])('%s is left to the author of a to-do', async (change, input) => {
  const { company } = server;
  // Each case makes its own to-do, since one of the changes deletes it. `li` is assigned to it,
  // which shows that an assignment alone doesn't allow these changes.
  const { id } = company.create('Todo', {
    name: '打样',
    creatorId: 'wang',
    assignments: [{ employeeId: 'li' }],
  });
  const ask = (employee: string) =>
    server.ask(
      `mutation { ${change}(input: { id: "${id}" ${input} }) { id } }`,
      {},
      company.sessions.open(employee).jwtToken,
    );
  // `li` has to ask first. After a deletion by wang, an error for li could come from the missing
  // to-do and would prove nothing about rights.
  expect((await ask('li')).errors).toHaveLength(1);
  expect((await ask('wang')).errors).toBeUndefined();
});

test('an approved void is carried out, and the record takes its approvals along', async () => {
  const { company } = server;
  const order = company.create('Order', { orderNumber: 'XS1' });
  const wang = company.as({ viewer: company.need('Employee', 'wang') });
  // Two approvals are opened for the same order, but only the first is kept and decided. The
  // second shows what becomes of an approval still open when its record goes.
  const [del] = [openApproval(wang, order, ['li']), openApproval(wang, order, ['li'])];
  company.records.put({ ...order, delAuditingId: del.id });
  // Compared as a difference, because li already has the approval from the seed waiting.
  const before = (await waiting('li')).auditings.pageInfo.totalCount;
  expect((await decide('li', del.id, 'approve')).errors).toBeUndefined();
  expect(company.find('Order', order.id)).toBeUndefined();
  // One approval is decided and the other goes with the order. With just the seeded one besides, 3
  // falls to 1.
  expect((await waiting('li')).auditings.pageInfo.totalCount).toBe(before - 2);
});

test('what was refused stays refused: an order goes no further, and a void is left to who decided', async () => {
  const { company } = server;
  const { id: orderTypeId } = company.create('OrderType', { name: '大货' });
  const [taken, agreed] = ['已接单', '已确认'].map((name) =>
    company.create('OrderStatus', { name, orderTypeId }),
  );
  const order = company.create('Order', { orderNumber: 'XS2', orderTypeId, statusId: taken!.id });
  const roll = company.create('BatchCloth', { code: '270101000001', stockStatus: 'in_stock' });
  const refused = { approverIds: ['li'], status: 'refused' };
  // The approvals are created as refused already, so the test needs no decision of its own before
  // it tries the changes.
  company.records.put({ ...order, creationAuditingId: company.create('Auditing', refused).id });
  company.records.put({ ...roll, delAuditingId: company.create('Auditing', refused).id });
  // Gives the message of the first error, or undefined when the change went through.
  const refusal = async (employee: string, change: string) => {
    const token = company.sessions.open(employee).jwtToken;
    const { errors } = await server.ask(`mutation { ${change} { __typename } }`, {}, token);
    return errors?.[0]?.message;
  };
  const pass = `passOrderStatus(input: { id: "${order.id}", toStatusId: "${agreed!.id}" })`;
  expect(await refusal('wang', pass)).toMatch('订单审核未通过');
  for (const change of [
    `deleteBatchCloth(input: { id: "${roll.id}" })`,
    `batchDeleteBatchCloth2(input: { batchCloths: [{ batchClothCodes: ["${roll.code}"] }] })`,
  ])
    expect(await refusal('wang', change)).toMatch('已被拒绝');
  // `li` is the approver named in the refusal and may still delete the roll. This stays last: once
  // the roll is gone, the attempts by wang would no longer test the refusal.
  expect(await refusal('li', `deleteBatchCloth(input: { id: "${roll.id}" })`)).toBeUndefined();
});

test.each([
  ['Refund', 'creationAuditing', 'approve', 'to_be_confirmed'],
  ['Refund', 'creationAuditing', 'refuse', 'pending_approval'],
  ['StrikeOff', 'creationAuditing', 'approve', 'pending_sampling'],
  ['SpotOrderShipment', 'shipAuditing', 'approve', 'ready_to_ship'],
  ['SpotOrderShipment', 'shipAuditing', 'refuse', 'discard'],
])('%s: %s, %s → %s', async (type, field, event, status) => {
  const { company } = server;
  const before = type === 'SpotOrderShipment' ? 'audit_pending' : 'pending_approval';
  const record = company.create(type, { number: '1', status: before });
  const approval = openApproval(company, record, ['li']);
  // The record must point to its approval through the field under test: `shipAuditing` becomes
  // `shipAuditingId`. The decision is expected to find its way from there to the status.
  company.records.put({ ...record, [`${field}Id`]: approval.id });
  expect((await decide('li', approval.id, event)).errors).toBeUndefined();
  expect(company.find(type, record.id)!.status).toBe(status);
  const decided = `该审核已处理：li${event === 'approve' ? '审核通过' : '审核未通过'}`;
  // The same decision a second time must fail, and the message has to say who decided and how.
  expect((await decide('li', approval.id, event)).errors).toMatchObject([{ message: decided }]);
});

test.each([
  ['approve', 17],
  ['refuse', 18],
])('a new price that waits: %s → %d', async (event, price) => {
  const { company } = server;
  const { id: shipmentId } = company.create('Shipment', { number: 'CK1', status: 'picking' });
  const { id: productVariantId } = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  const line = { quantity: 10, quantityUnit: 'meter', price: 18 };
  const { id } = company.create('ShipmentItem', { shipmentId, productVariantId, ...line });
  const approval = openApproval(company, company.need('Shipment', shipmentId), ['li']);
  // The new price waits on the approval, together with the id of the item, while the item itself
  // still has 18. Approving must carry 17 over, and refusing must leave 18.
  company.records.put({ ...approval, shipmentPrice: { id, price: 17 } });
  expect((await decide('li', approval.id, event)).errors).toBeUndefined();
  expect(company.need('ShipmentItem', id).price).toBe(price);
});
