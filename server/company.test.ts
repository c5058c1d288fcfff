/*
 * Runs the company's server inside the test process and puts GraphQL operations to it as different
 * staff members, then checks both the answers and the records behind them. One seeded server
 * serves the whole file and is reset before each test. Most tests go the same way: pick fitting
 * records from the seed, ask as somebody by a token from `tokenOf`, then compare what comes back
 * with what `company` holds. Two tests use `server.fetch` instead of `server.ask`, where headers
 * or a plain HTTP status matter. Refusals show up either as `errors` with a code or as an `error`
 * or `status` within the data, and the tests keep these two apart.
 */
import {
  type GraphQLField,
  type GraphQLObjectType,
  getNamedType,
  isLeafType,
  isRequiredArgument,
} from 'graphql';
import { createServer } from './createServer';
import { isRecord } from './engine/contract.ts';
import { seed } from './seed/company';

const server = createServer({ seed });
const { company } = server;
const named = (name: string) => company.called('Employee', name);
const [root, seller] = [named('周雅琴'), named('陈思远')];
/**
 * Opens a session directly, without an SMS code. Each call signs a new token with the present key,
 * so tests still get good tokens after `endAll` has replaced that key.
 */
const tokenOf = ({ id }: { id: string }) => company.sessions.open(id).jwtToken;

beforeEach(() => server.reset());

const signIn = `mutation ($mobile: String!, $verifyCode: String!) {
  signInUser(input: { mobile: $mobile, verifyCode: $verifyCode }) { jwtToken refreshToken user { id } }
}`;

test('signs in by a code that serves once, until the token ends', async () => {
  const { mobile } = seller;
  const send = `mutation ($mobile: String!) { sendSmsCode(input: { mobile: $mobile }) { status message } }`;
  // A number that gets no code is told so within the data, by `status` and `message`, and not
  // through `errors`.
  expect((await server.ask(send, { mobile: '13900000000' })).data.sendSmsCode.message).toMatch('未注册');
  expect((await server.ask(send, { mobile: named('高明').mobile })).data.sendSmsCode.status).toBe(404);
  expect((await server.ask(send, { mobile })).data.sendSmsCode.status).toBe(200);

  // Nobody gets in by guessing.
  for (let tries = 0; tries < 5; tries++) await server.ask(signIn, { mobile, verifyCode: 'guess' });
  // `sendCode` allows five tries and `takeCode` takes one off for each. The fifth wrong guess
  // brings 5 down to 0 and deletes the code; after four it would still be there.
  expect(company.sessions.codeFor(mobile)).toBeUndefined();
  // The guesses have used up the first code, so a second one is needed. It starts with five tries
  // again.
  await server.ask(send, { mobile });

  const verifyCode = company.sessions.codeFor(mobile)!;
  const { signInUser } = (await server.ask(signIn, { mobile, verifyCode })).data;
  expect(signInUser.user.id).toBe(seller.id);
  // The right code was deleted when it was taken, so the same pair of mobile and code fails the
  // second time.
  expect((await server.ask(signIn, { mobile, verifyCode })).errors[0].message).toMatch('验证码');

  const asked = (token: string) => server.ask('{ roles { id } }', {}, token);
  expect((await asked(signInUser.jwtToken)).data.roles).not.toEqual([]);
  // The refresh token is signed with the same key, but its `kind` is not `access`, and `read`
  // compares that too.
  expect((await asked(signInUser.refreshToken)).errors[0].code).toBe(401);
  // A SHA-256 signature has 43 characters in base64url, and this one has 44. `read` must compare
  // the lengths first, because `timingSafeEqual` throws when they differ.
  expect((await asked(`${signInUser.jwtToken}x`)).errors[0].code).toBe(401);
  // The token has neither expired nor been given up by its `jti`. It fails because its signature
  // no longer matches the new key.
  company.sessions.endAll();
  expect((await asked(signInUser.jwtToken)).errors[0].code).toBe(401);
});

test('a signed-out token is refused, while the refresh token gives a new pair', async () => {
  const { jwtToken, refreshToken } = company.sessions.open(seller.id);
  await server.ask('mutation { signOutUser(input: {}) { id } }', {}, jwtToken);
  // Signing out ends one `jti`, that of the access token. The refresh token has its own, which is
  // why it can still be used below.
  expect((await server.ask('{ roles { id } }', {}, jwtToken)).errors[0].code).toBe(401);
  const renew = `mutation ($refreshToken: String!) { refreshToken(input: { refreshToken: $refreshToken }) { jwtToken } }`;
  const renewed = (await server.ask(renew, { refreshToken })).data.refreshToken.jwtToken;
  expect(company.sessions.read(renewed, 'access')?.sub).toBe(seller.id);

  const leave = `mutation ($id: ID!) { updateEmployeeLeft(input: { id: $id }) { id } }`;
  // The seller is signed in but may not do this, hence 40002; 401 is for tokens that aren't
  // accepted.
  expect((await server.ask(leave, { id: root.id }, renewed)).errors[0].code).toBe(40002);
  await server.ask(leave, { id: seller.id }, tokenOf(root));
  // This token was good a moment ago, and neither its signature nor its time has changed. What
  // counts here is that the staff member has left, so a token alone is not enough.
  expect((await server.ask('{ roles { id } }', {}, renewed)).errors[0].code).toBe(401);
  expect((await server.ask(renew, { refreshToken })).errors[0].code).toBe(401);
});

test('refuses and leaves out what a role may no longer do and see', async () => {
  const merchandiser = named('林海燕');
  const create = 'mutation { createRawCloth(input: { name: "春亚纺" }) { rawCloth { id } } }';
  // Takes a variant whose cost is neither null nor 0, so that a hidden cost can be told from a
  // visible one.
  const variant = company.all('ProductVariant').find(({ skuCost }) => skuCost)!;
  const cost = async () =>
    (await server.ask(`{ productVariant(id: "${variant.id}") { skuCost } }`, {}, tokenOf(merchandiser))).data
      .productVariant.skuCost;
  // `resource` goes into the query bare because it is an enum value, while the name of a permit is
  // a string in quotes. Root changes the merchandiser's role, so the next request with a
  // merchandiser's token meets the new rights.
  const set = (resource: string, permit: string, value: boolean) =>
    server.ask(
      `mutation ($roleId: ID!) { createOrUpdatePermissions(input: { roleId: $roleId,
        permissions: [{ resource: ${resource}, permits: [{ name: "${permit}", value: ${value} }] }] }) { id } }`,
      { roleId: merchandiser.roleId },
      tokenOf(root),
    );

  expect((await server.ask(create, {}, tokenOf(merchandiser))).errors).toBeUndefined();
  // A field that the role may not see comes back as null, without failing the query; a forbidden
  // change fails with 40002.
  expect(await cost()).toBeNull();
  await set('RawCloth', 'create', false);
  await set('ProductVariant', 'view_cost', true);
  expect((await server.ask(create, {}, tokenOf(merchandiser))).errors[0].code).toBe(40002);
  expect(await cost()).toBe(variant.skuCost);
});

test.each(['Order', 'Shipment', 'Reception', 'Refund', 'PreorderItem', 'Production'])(
  '%s: who works with none of its pages can’t void what he has found by its code',
  async (type) => {
    const [record] = company.all(type);
    // Asks for `__typename` alone, which can be selected on whatever object type these six
    // mutations return.
    const ask = `mutation ($id: ID!) { delete${type}(input: { id: $id }) { __typename } }`;
    const { errors } = await server.ask(ask, { id: record!.id }, tokenOf(named('曹阿姨')));
    expect(errors[0].code).toBe(40002);
    // The code alone would not prove that the refusal came before the work, so the record is
    // looked up as well.
    expect(company.find(type, record!.id)).toBeDefined();
  },
);

test('grants what the role was given, and keeps the rest to the root role', async () => {
  const permission = `{ permission(resource: Product) { permits { name value } } }`;
  // Gives the names of the permits that are switched on, in the order in which the server lists
  // them.
  const granted = async (employee: typeof root) =>
    (await server.ask(permission, {}, tokenOf(employee))).data.permission.permits
      .filter(({ value }: { value: boolean }) => value)
      .map(({ name }: { name: string }) => name);
  expect(await granted(seller)).toEqual(['view_price']);
  expect(await granted(root)).toEqual(['view_price', 'view_cost', 'update_price']);

  const grant = `mutation ($roleId: ID!) { createOrUpdatePermissions(input: { roleId: $roleId,
    permissions: [{ resource: Product, permits: [{ name: "view_cost", value: true }] }] }) { id } }`;
  expect((await server.ask(grant, { roleId: seller.roleId }, tokenOf(seller))).errors[0].code).toBe(40002);
  await server.ask(grant, { roleId: seller.roleId }, tokenOf(root));
  // The grant named `view_cost` only, and `view_price` is gone: what is sent for a resource
  // replaces what the role had there. A caller that wants to add a permit has to send the earlier
  // ones too.
  expect(await granted(seller)).toEqual(['view_cost']);
});

test('meets the next operation as a test wants it', async () => {
  // The operation needs its name here, since the hooks match and count by it. The unnamed queries
  // of other tests are logged under an empty name.
  const ask = () => server.ask('query roles { roles { id } }', {}, tokenOf(root));
  // Without `times` this serves for one operation, so the second request is answered normally.
  server.hooks.next({ code: 20050, message: '请求次数太多' }, 'roles');
  expect((await ask()).errors[0].code).toBe(20050);
  expect((await ask()).errors).toBeUndefined();
  // The refused request counts too, because the hooks log an operation before they look for what
  // it should meet.
  expect(server.hooks.count('roles')).toBe(2);
});

test('a change that is sent again after a lost answer is done once', async () => {
  const query = 'mutation addRole { createRole(input: { name: "对账员" }) { role { id } } }';
  const Authorization = `Bearer ${tokenOf(root)}`;
  // Goes through `server.fetch` to set the `Idempotency-Key` header and to meet a lost connection
  // as a browser would.
  const send = async (key: string) => {
    const headers = { 'Content-Type': 'application/json', Authorization, 'Idempotency-Key': key };
    const request = { method: 'POST', headers, body: JSON.stringify({ query }) };
    return (await server.fetch('http://localhost/graphql', request)).json();
  };
  const before = company.all('Role').length;
  // `lost` lets the mutation run and drops only the answer, so the role exists although the caller
  // sees a failure.
  server.hooks.next({ lost: true }, 'addRole');
  await expect(send('one')).rejects.toThrow('Failed to fetch');
  const again = await send('one');
  // The repeated request gets the answer of the first one: its id is that of the newest role, and
  // no further role was made.
  expect(again.data.createRole.role.id).toBe(company.all('Role').at(-1)!.id);
  expect(await send('one')).toEqual(again);
  expect(company.all('Role')).toHaveLength(before + 1);
  await send('two');
  // The same name under another key makes another role. The key decides what is a repetition, not
  // the content.
  expect(company.all('Role')).toHaveLength(before + 2);
});

test('a number is never given twice, not even after a void', async () => {
  const [type] = company.all('OrderType');
  const create = async () => {
    const query = `mutation { createOrder(input: { orderTypeId: "${type.id}", items: [] }) { order { id orderNumber } } }`;
    return (await server.ask(query, {}, tokenOf(root))).data.createOrder.order;
  };
  // The two are awaited one after the other, so the orders are made in sequence and not at once.
  const [first, second] = [await create(), await create()];
  company.void('Order', first.id);
  const third = await create();
  // Numbers taken from a count of the orders would fail here: with 10 orders the new ones get 11
  // and 12, the void leaves 11, and the third would get 12 again.
  expect(new Set([first, second, third].map(({ orderNumber }) => orderNumber)).size).toBe(3);
});

test('a query whose lists lie within lists is cut off', async () => {
  const lines = (deeper: string) => `productVariant { orderItems { ${deeper} } }`;
  // The numbers only make six rounds; each wraps the text so far, with `id quantity` innermost.
  // Every round leads from a line to its variant and back to all lines of that variant. With 10
  // lines to a variant, six rounds give a million for a single starting line.
  const deep = [1, 2, 3, 4, 5, 6].reduce(lines, 'id quantity');
  const { errors } = await server.ask(`{ orderItems { nodes { ${deep} } } }`, {}, tokenOf(root));
  expect(errors[0].message).toBe('查询的数据太多');
});

test('moves an order through the statuses of its type, and tells and asks people', async () => {
  const type = company.called('OrderType', '外贸订单');
  // The statuses come in the order an order passes through them; the fourth is fetched further
  // down.
  const [first, samples, production] = company.list(type, 'orderStatuses');
  const [variant] = company.all('ProductVariant');
  const me = tokenOf(seller);
  const create = `mutation ($input: CreateOrderInput!) { createOrder(input: $input) {
    order { id orderNumber status { name } nextStatuses { name } totalQuantities } error { message } } }`;
  // The quantity is sent as a text and kept as the number 120.5, which is checked on the record
  // below.
  const items = [{ productVariantId: variant.id, quantity: '120.5', quantityUnit: 'meter', price: 3 }];
  const { order, error } = (await server.ask(create, { input: { orderTypeId: type.id, items } }, me)).data
    .createOrder;
  expect([error, order.status.name, order.nextStatuses, order.totalQuantities]).toEqual([
    null,
    '待确认',
    [{ name: '产前样' }],
    ['120.5 米'],
  ]);

  expect(company.list(company.need('Order', order.id), 'items.quantity')).toEqual([120.5]);

  // Gives the message of the refusal, or undefined when the order has moved.
  const pass = async (to: typeof first, more: object = {}) => {
    const input = { id: order.id, toStatusId: to.id, ...more };
    const query = 'mutation ($input: PassOrderStatusInput!) { passOrderStatus(input: $input) { id } }';
    return (await server.ask(query, { input }, me)).errors?.[0].message;
  };
  // From the first status only 产前样 is next, so a jump to the third is refused.
  expect(await pass(production)).toMatch('不能切换');
  // Naming root here is what puts the unread notification into root's list, checked below.
  expect(await pass(samples, { customNoticerIds: [root.id] })).toBeUndefined();
  const steps = company.read(
    company.need('Order', order.id),
    'lastStatusHistory.subStatusHistories.subStatus.name',
  );
  expect(steps).toBe('打样');
  const told = `{ notifications { nodes { read activity { text routable { id } } } } }`;
  const { nodes } = (await server.ask(told, {}, tokenOf(root))).data.notifications;
  expect(nodes[0]).toMatchObject({ read: false, activity: { routable: { id: order.id } } });

  // The next status names its approver: the order moves there, and no further before the approval.
  expect(await pass(production)).toBeUndefined();
  const next = company.list(type, 'orderStatuses')[3];
  expect(await pass(next)).toMatch('等待审核');
  // Reads the id of the approval from the order at each call, since it has to be the one that
  // belongs to the present status.
  const decide = async (who: typeof root) => {
    const id = company.need('Order', order.id).creationAuditingId;
    const query = `mutation { updateAuditingStatus2(input: { id: "${id}", event: approve, opinion: "可以" }) { id } }`;
    return (await server.ask(query, {}, tokenOf(who))).errors?.[0].message;
  };
  // Whoever made the order can't approve it here; the approver is the one named by the status.
  expect(await decide(seller)).toMatch('不是审核人');
  expect(await decide(named('王建国'))).toBeUndefined();
  expect(await pass(next)).toBeUndefined();
});

test('where the company wants that, an order whose line has changed waits for approval again', async () => {
  // Looks for a line whose order is not completed yet.
  const line = company.all('OrderItem').find(({ orderId }) => !company.find('Order', orderId)?.completedAt)!;
  const setting = company.all('Setting').find(({ code }) => code === 'order_item_edit_auditing')!;
  // Sets the flag straight in the records, then changes the line as root. The message comes from
  // the payload's `error`, not from `errors`.
  const change = async (flag: boolean, quantity: number) => {
    company.update('Setting', setting.id, { flag });
    const input = `{ id: "${line.id}", quantity: ${quantity}, reason: "客户加单" }`;
    const mutation = `mutation { updateOrderItemPriceAndQuantity(input: ${input}) { error { message } } }`;
    return (await server.ask(mutation, {}, tokenOf(root))).data.updateOrderItemPriceAndQuantity.error
      ?.message;
  };
  expect(await change(false, line.quantity + 1)).toBeUndefined();
  expect(await change(true, line.quantity + 2)).toMatch('重新审核');
  // The message does not stop at words: the order now has a pending approval that carries the
  // reason given for the change.
  expect(company.read(company.need('Order', line.orderId), 'creationAuditing')).toMatchObject({
    status: 'pending',
    reason: '客户加单',
  });
  // The flag is still on, yet no message comes, so the flag alone does not call for approval.
  expect(await change(true, line.quantity + 2)).toBeUndefined();
  company.update('Setting', setting.id, { flag: false });
});

test('stock follows what is shipped, and a roll in an order keeps it from being voided', async () => {
  // Takes a line with at least one roll that is in stock and pickable; without such a roll there
  // might be nothing to ship and the figures below would not move.
  const line = company
    .all('OrderItem')
    .find((each) =>
      company.records
        .leadingTo('BatchCloth', 'possibleOrderItemId', each.id)
        .some(({ stockStatus, allocStatus }) => stockStatus === 'in_stock' && allocStatus === 'pickable'),
    )!;
  const read = `{ order(id: "${line.orderId}") { items { shippedQuantity productVariant { id countInStock } } } }`;
  // Reads both figures through the API at each call, so `before` has to be taken ahead of the
  // shipping.
  const state = async () => {
    const { items } = (await server.ask(read, {}, tokenOf(root))).data.order;
    const found = items.find(({ productVariant }: any) => productVariant.id === line.productVariantId);
    return { shipped: found.shippedQuantity, inStock: found.productVariant.countInStock };
  };
  const before = await state();
  const ship = `mutation { createShipmentFromOrderAuto(input: { orderId: "${line.orderId}" }) { error { message } } }`;
  expect((await server.ask(ship, {}, tokenOf(root))).data.createShipmentFromOrderAuto.error).toBeNull();
  const after = await state();
  expect(after.shipped).toBeGreaterThan(before.shipped);
  expect(after.inStock).toBeLessThan(before.inStock);
  const shipment = company.all('Shipment').at(-1)!;
  expect(shipment).toMatchObject({ orderId: line.orderId, status: 'shipped' });
  expect(company.read(shipment, 'items.shippedQuantity')).toBeGreaterThan(0);
  expect(company.read(shipment, 'receivable.amount')).toBeGreaterThan(0);
  // The first call has shipped what there was, so the same call now answers with an error in its
  // payload and no shipment.
  expect((await server.ask(ship, {}, tokenOf(root))).data.createShipmentFromOrderAuto.error.message).toMatch(
    '没有',
  );
  const remove = `mutation { deleteOrder(input: { id: "${line.orderId}" }) { id } }`;
  // Root has the right to void orders, so the code is 40003 and not 40002: the records that hang
  // on the order stand in the way.
  expect((await server.ask(remove, {}, tokenOf(root))).errors[0].code).toBe(40003);
  // What came of it is a figure for one kind of record, and a text for another.
  for (const type of ['Reception', 'RawClothsReception']) company.create(type, { orderId: line.orderId });
  // One selection serves blockers of different kinds. A field that doesn't apply to a kind has to
  // come back as null, as `category` does for a roll.
  const why = `{ destroyDependencies(id: "${line.orderId}", destroyingType: "Order") { model modelLabel { zh_CN }
    dependencies { id code status totalReceivedQuantity category { id } productVariant { id } } } }`;
  const blockers = (await server.ask(why, {}, tokenOf(root))).data.destroyDependencies;
  const rolls = blockers.find(({ model }: any) => model === 'BatchCloth');
  expect(rolls).toMatchObject({ modelLabel: { zh_CN: '布匹' } });
  const { code, productVariantId } = company.need('BatchCloth', rolls.dependencies[0].id);
  expect(rolls.dependencies[0]).toMatchObject({
    code,
    category: null,
    productVariant: { id: productVariantId },
  });
});

test('a customer that is not open to all shows to those in charge only', async () => {
  // The seller must be neither among the connectors nor the creator, as either would make the
  // customer visible to him.
  const hidden = company
    .all('Customer')
    .find(
      ({ visibility, connectorIds, creatorId }) =>
        visibility === 'default' && !connectorIds.includes(seller.id) && creatorId !== seller.id,
    )!;
  const ask = (who: typeof root) => server.ask(`{ customer(id: "${hidden.id}") { name } }`, {}, tokenOf(who));
  expect((await ask(seller)).errors[0].code).toBe(40001);
  expect((await ask(root)).data.customer.name).toBe(hidden.name);
  const { id: roleId } = company.create('Role', { name: '销售助理' });
  // A new role with no rights set is refused as well: seeing more has to be granted, not taken
  // away.
  expect((await ask(company.create('Employee', { name: '新人', roleId }))).errors[0].code).toBe(40001);
  // The contacts come by a path outside GraphQL, which has to keep the same rule by itself and
  // answers with an HTTP status. The host in the address doesn't matter, as no network is used.
  const contacts = async (who: typeof root) => {
    const headers = { Authorization: `Bearer ${tokenOf(who)}` };
    return (await server.fetch(`http://x/api/v1/customers/${hidden.id}/contacts.json`, { headers })).status;
  };
  expect([await contacts(seller), await contacts(root)]).toEqual([403, 200]);
});

test('a device takes a command, does it, and answers when it is asked', async () => {
  const [device] = company.all('Device');
  const roll = company.all('BatchCloth')[0];
  const print = `mutation { printBatchCloth(input: { id: "${device.id}", labelTypes: ["8x5r"], batchClothId: "${roll.id}" }) {
    command { id responseStatus } } }`;
  const [command] = (await server.ask(print, {}, tokenOf(root))).data.printBatchCloth.command;
  expect(command.responseStatus).toBe('pending');
  const row = company.need('Command', command.id);
  // Moves the time of sending into the past instead of waiting. The status follows from the
  // command's age when it is read: `pending` at once, `ack` after one second, `success` after
  // five.
  const status = async (age: number) => {
    company.records.put({ ...row, sentAt: Date.now() - age });
    return (await server.ask(`{ command(id: "${command.id}") { responseStatus } }`, {}, tokenOf(root))).data
      .command;
  };
  expect(await status(1000)).toEqual({ responseStatus: 'ack' });
  expect(await status(5000)).toEqual({ responseStatus: 'success' });
});

test('a merged customer brings along contacts, addresses and debts', async () => {
  // Both customers must owe something, or the sum below would not show that the debt of the second
  // has moved.
  const [kept, other] = company
    .all('Customer')
    .filter((each) => company.read(each, 'currencyAccounts.remainderAmount') > 0);
  const count = (path: string) => company.list(kept, path).length + company.list(other, path).length;
  // Counted for both customers before the merge, as afterwards everything should hang on the one
  // that is kept.
  const [contacts, orders] = [count('contacts'), count('Order.customer')];
  const owes = (each: typeof root) => company.read(each, 'currencyAccounts.remainderAmount');
  const owed = owes(kept) + owes(other);
  const merge = `mutation { mergeCustomers(input: { id: "${kept.id}", otherIds: ["${other.id}"] }) { id } }`;
  expect((await server.ask(merge, {}, tokenOf(root))).errors).toBeUndefined();
  expect([company.list(kept, 'contacts').length, company.list(kept, 'Order.customer').length]).toEqual([
    contacts,
    orders,
  ]);
  // Amounts are added as floating-point numbers in a different order, so they are compared closely
  // and not exactly.
  expect(owes(kept)).toBeCloseTo(owed);
  const currencies = company.list(kept, 'currencyAccounts.currencyUnit');
  // Both customers may have had an account in the same currency. Taking out duplicates must change
  // nothing, so there is one account per currency.
  expect(currencies).toEqual([...new Set(currencies)]);
});

/** All that a query tells beside its records. */
function told({ name, type, args }: GraphQLField<unknown, unknown>): string {
  // Strips lists and non-null marks, so `[Order!]!` is judged as `Order`.
  const target = getNamedType(type);
  // Leaves out fields that need an argument, as there is no value to give, and records. Stopping
  // at records also keeps the recursion from running round their links; other types must not
  // contain themselves.
  if (args.some(isRequiredArgument) || isRecord(target)) return '';
  if (isLeafType(target)) return name;
  const fields = Object.values((target as GraphQLObjectType).getFields()).map(told);
  // `__typename` keeps the braces from being empty when every inner field was left out, which
  // would not be a valid query.
  return `${name} { __typename ${fields.join(' ')} }`;
}

test('every figure of a page or a report is reckoned: one without a rule would be 0 for ever', async () => {
  const queries = Object.values(company.shape.schema.getQueryType()!.getFields());
  // Puts everything into one query and asks as root, so that missing rights can't be the cause of
  // an error.
  const { errors } = await server.ask(`{ ${queries.map(told).join(' ')} }`, {}, tokenOf(root));
  expect(errors).toBeUndefined();
});
