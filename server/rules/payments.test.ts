/*
 * Tests how money settles bills, from single payments to merged bills, deposits, approvals,
 * transfers and statements. A test mostly puts its starting rows straight into the company, sends
 * changes through the server as a seeded employee, and then reads remainders and balances back.
 * The tests share one server, which is reset before each of them, so the expected sums start from
 * the seeded accounts and rates. Sums are chosen so that a wrong rate, order or share shows in the
 * result.
 */
import { createServer } from '../createServer.ts';
import type { Row } from '../engine/records.ts';
import { openApproval } from './approvals.ts';
import { bill } from './bills.ts';
import { takeBack } from './rollMoves.ts';

const server = createServer({
  seed: (company) => {
    const root = company.create('Role', { name: 'root' });
    // The session in send is opened for this employee, who also decides the approvals further
    // down.
    company.create('Employee', { id: 'zhou', name: '周雅琴', roleId: root.id });
    for (const [id, name] of [
      ['yunshang', '云裳'],
      ['jinda', '锦达'],
    ]) {
      company.create('Customer', { id, name });
    }
    company.create('Supplier', { id: 'huamei', name: '华美' });
    company.create('Account', { id: 'bank', name: '基本户', currencyUnit: 'rmb', initialAmount: 1000 });
    company.create('Account', { id: 'abroad', name: '外币户', currencyUnit: 'usd', initialAmount: 100 });
    // Expected sums below rest on these rates: 7 yuan for a dollar and 8.4 for a euro. Yen has no
    // rate on purpose of the tests that need one to be missing.
    company.create('ExchangeRate', { currencyUnit: 'usd', toCurrencyUnit: 'rmb', exchangeRate: 7 });
    company.create('ExchangeRate', { currencyUnit: 'eur', toCurrencyUnit: 'rmb', exchangeRate: 8.4 });
    company.create('Order', { id: 'order', customerId: 'yunshang', currencyUnit: 'rmb' });
  },
});
const { company } = server;
// Lets tests reuse ids such as "01" and count on 1000 and 100 in the accounts. The company above
// is taken once, so a reset has to work on that same object.
beforeEach(() => server.reset());

/** Sends a change as the boss, and gives the refusal, if any. */
async function send(change: string, input: Record<string, unknown>) {
  // Reads the input type from the schema, so one helper serves changes with different input types.
  // It expects the input to be the first argument.
  const { args } = company.shape.fields('Mutation')[change]!;
  const document = `mutation ($input: ${String(args[0]!.type)}) { ${change}(input: $input) { __typename } }`;
  const { errors } = await server.ask(document, { input }, company.sessions.open('zhou').jwtToken);
  // Gives the refusal back as a value instead of throwing. Undefined means that the change went
  // through; where a test ignores the result, its later assertions have to show a failure.
  return errors?.[0]?.message as string | undefined;
}

/**
 * Creates the bill directly, without a change. The id is also the day in November, so "01" is
 * older than "03", and that decides which is paid first. Values in about replace the defaults.
 */
const owe = (id: string, amount: number, about: object = {}) =>
  company.create('Receivable', {
    id,
    amount,
    customerId: 'yunshang',
    currencyUnit: 'rmb',
    debtAt: `2026-11-${id}`,
    ...about,
  });
/**
 * Remainders come in the order of the ids given, not in that of the records.
 */
const open = (...ids: string[]) =>
  ids.map((id) => company.read(company.need('Receivable', id), 'remainderAmount'));
/**
 * The yuan account comes first and the dollar account second, as they were seeded.
 */
const balances = () => company.all('Account').map((account) => company.read(account, 'amount'));
const rmb = { currencyUnit: 'rmb' };

// The numbers are what stays open on 01 to 04. With 150, bill 01 takes 100 and 02 takes 50; the
// credit of 50 then closes 02, and 03 keeps its 300. With 700, the three debts take 500 and the
// other 200 go on 03, the last debt, so nothing is open for the credit to be set off against and
// it stays at -50.
test.each<[string, number, number[]]>([
  ['the oldest are paid first, then a credit is set off', 150, [0, 0, 300, 0]],
  ['all of it', 450, [0, 0, 0, 0]],
  ['too much stays on the last debt', 700, [0, 0, -200, -50]],
  ['nothing paid: the credit alone is set off', 0, [50, 100, 300, 0]],
])('one sum over several bills: %s', async (_, totalAmount, left) => {
  owe('01', 100);
  owe('02', 100);
  owe('03', 300);
  owe('04', -50);
  // Deliberately out of order, to show that the date of the debt decides and not the order of the
  // ids.
  const receivableIds = ['03', '01', '04', '02'];
  await send('bulkCreateReceivableItems', { ...rmb, receivableIds, totalAmount, accountId: 'bank' });
  expect(open('01', '02', '03', '04')).toEqual(left);
  // The set-off touches no account, so the balance grows by exactly the sum that was paid.
  expect(balances()[0]).toBe(1000 + totalAmount);
});

test('a bill that is past its day makes its order and its customer overdue until it is paid in its currency', async () => {
  const about = { associatedOrderId: 'order', takeIntoOverdue: true };
  // This bill alone is past its day, and it belongs to the order. The dollar bill below is due far
  // in the future.
  owe('01', 100, { ...about, dueAt: '2026-01-01' });
  owe('02', 100, { currencyUnit: 'usd', dueAt: '2099-01-01' });
  const state = () => [
    company.read(company.need('Order', 'order'), 'receivableOverdue'),
    company.read(company.need('Customer', 'yunshang'), 'firstOverdueInterval') != null,
  ];
  const pay = (receivableId: string, currencyUnit: string, accountId: string) =>
    send('createReceivableItem', { receivableId, amount: 100, currencyUnit, accountId, deduction: false });
  expect(await pay('02', 'usd', 'abroad')).toBeUndefined();
  // Paying the dollar bill mustn't clear the overdue yuan bill, though both have the amount 100.
  expect(state()).toEqual([true, true]);
  expect(await pay('01', 'rmb', 'bank')).toBeUndefined();
  expect(state()).toEqual([false, false]);
});

test('bills in two currencies are neither merged nor paid at once', async () => {
  owe('01', 100);
  owe('02', 100, { currencyUnit: 'usd' });
  const ids = ['01', '02'];
  const both = { ...rmb, receivableIds: ids, totalAmount: 50, accountId: 'bank' };
  expect(await send('bulkCreateReceivableItems', both)).toMatch('同一个货币单位');
  const merge = { ids, customerId: 'yunshang', debtAt: '2026-12-01' };
  expect(await send('mergeReceivable', merge)).toMatch('同一个货币单位');
  // Both refusals have to come before anything is written: settle compares the currencies before
  // it books its first item.
  expect(open(...ids)).toEqual([100, 100]);
});

test('money counts on its bill and on its account in the currency of each', async () => {
  owe('01', 700);
  const dollars = { currencyUnit: 'usd', exchangeRate: 7.1, deduction: false, accountId: 'abroad' };
  await send('createReceivableItem', { ...dollars, receivableId: '01', amount: 50, deductionAmount: 5 });
  // The bill loses 55 dollars at 7.1, which is 390.5 yuan, and 309.5 stay open. The account gains
  // just the 50 that were received, since the 5 are a deduction.
  expect([open('01'), balances()]).toEqual([[309.5], [1000, 150]]);
  // A later rate mustn't move what is already booked, because pay stores the converted amounts on
  // the item.
  company.create('ExchangeRate', { currencyUnit: 'usd', toCurrencyUnit: 'rmb', exchangeRate: 9 });
  expect([open('01'), balances()]).toEqual([[309.5], [1000, 150]]);
});

test('money in a currency without a rate takes that of its bill, and is never booked one to one', async () => {
  // The first bill carries its own rate and the second has none, so pay finds a rate for just one
  // of them.
  owe('01', 1000, { currencyUnit: 'jpy', exchangeRate: 0.05 });
  owe('02', 1000, { currencyUnit: 'jpy' });
  const yen = { currencyUnit: 'jpy', amount: 1000, deduction: false, accountId: 'bank' };
  const pay = (receivableId: string) => send('createReceivableItem', { ...yen, receivableId });
  expect([await pay('01'), await pay('02')]).toEqual([undefined, expect.stringMatching('汇率')]);
  // The first 1000 yen close their bill and bring 50 yuan to the account at 0.05. The refused
  // payment leaves its bill at 1000.
  expect([open('01', '02'), balances()[0]]).toEqual([[0, 1000], 1050]);
});

test("a receipt without a bill is its customer's; without a customer it is refused", async () => {
  owe('01', 100);
  const receipt = { ...rmb, amount: 30, deduction: false, accountId: 'bank' };
  expect(await send('createReceivableItem', receipt)).toBe('请选择客户');
  await send('createReceivableItem', { ...receipt, customerId: 'jinda' });
  // The receipt just booked refers to this customer, which is enough to refuse the deletion.
  expect(await send('deleteCustomer', { id: 'jinda' })).toMatch('关联');
  await send('createReceivableItem', { ...receipt, customerId: 'yunshang' });
  const { customersRemainder } = (
    await server.ask(
      '{ customersRemainder(customerIds: ["yunshang"]) { nodes { remainderAmounts { value } } } }',
      {},
      company.sessions.open('zhou').jwtToken,
    )
  ).data;
  // The receipt of 30 closes no bill, so 01 keeps its 100, but it does lower what the customer
  // owes in total to 70.
  expect([open('01'), customersRemainder.nodes[0].remainderAmounts]).toEqual([[100], [{ value: 70 }]]);
});

/** Goods that left, or came back. */
function moved(type: 'Shipment' | 'Refund', price: number, about: object = {}) {
  // Ten metres on the line, so a price of 50 makes a bill of 500.
  const line = { quantity: 10, quantityUnit: 'meter', price };
  const document = company.create(type, {
    customerId: 'yunshang',
    currencyUnit: 'rmb',
    ...about,
    items: [line],
  });
  const [item] = company.list(document, 'items');
  const roll = company.create('BatchCloth', { unifieldLabelValue: 10, unifieldLabelUnit: 'meter' });
  // The roll has to be tied to its line before bill runs below. A return goes through takeBack,
  // while a shipment is written straight onto the roll.
  if (type === 'Refund') takeBack(company, item, roll, document);
  else company.records.put({ ...roll, shipmentItemId: item.id });
  return { document, item, owed: bill(company, document)! };
}
/**
 * The date matters to the statement test, whose later start date of 2 December leaves these
 * shipments out.
 */
const sent = { status: 'shipped', shippedAt: '2026-12-01T09:00:00+08:00' };

test('money paid back for a return lowers its credit, not the bill of the shipment', async () => {
  const { document: shipment, owed } = moved('Shipment', 50, sent);
  const about = { shipmentId: shipment.id, inStoredAt: company.now() };
  const { document: refund, owed: credit } = moved('Refund', 15, about);
  const back = { ...rmb, amount: 100, deduction: true, accountId: 'bank', receivableId: owed.id };
  await send('createReceivableItem', { ...back, refundId: refund.id });
  // The return gives a credit of -150, and the 100 paid back bring it to -50. The bill of 500 is
  // untouched although the payment names it, because the refund decides where the money counts.
  expect([open(owed.id, credit.id), balances()[0]]).toEqual([[500, -50], 900]);
});

test('merged bills keep the share of each document, with their payments', async () => {
  const [first, second] = [moved('Shipment', 50, sent), moved('Shipment', 20, sent)];
  // Belongs to another customer, so the merge also has to move bills from one customer to the
  // other.
  owe('01', 30, { customerId: 'jinda' });
  await send('createReceivableItem', {
    ...rmb,
    receivableId: first.owed.id,
    amount: 120,
    deduction: false,
    accountId: 'bank',
  });
  const ids = [first.owed.id, second.owed.id, '01'];
  await send('mergeReceivable', { ids, customerId: 'jinda', debtAt: '2026-12-05' });
  const merged = company.all('Receivable');
  // One bill of 500 + 200 + 30 replaces the three. The payment has to follow it and take its
  // customer.
  expect(merged).toMatchObject([{ amount: 730, customerId: 'jinda' }]);
  expect(company.all('ReceivableItem')).toMatchObject([{ customerId: 'jinda', receivableId: merged[0]!.id }]);
  company.update('ShipmentItem', second.item.id, { price: 25 });
  bill(company, second.document);
  // The second document's share grows from 200 to 250 while the others stay: 780 less the 120 paid
  // leaves 660.
  expect(open(merged[0]!.id)).toEqual([660]);
  company.void('Shipment', first.document.id);
  // Without the first document 280 are billed, less 120 paid. Losing the second as well would
  // leave 30, less than was paid.
  expect(open(merged[0]!.id)).toEqual([160]);
  // What was paid is more than the rest is about: it is for this one, too.
  expect(() => company.void('Shipment', second.document.id)).toThrow('关联');
});

test('papers, lists, statements and reports know what a merged bill is made of', async () => {
  company.create('ProductVariant', { id: 'twill', variantCode: 'C1' });
  const about = { ...sent, orderId: 'order', batchCategory: 'goods' };
  // Gives 476.7, an amount with a fraction, so that it can be told apart from the 200 of the
  // second shipment in the sums below.
  const first = moved('Shipment', 47.67, { ...about, number: 'CC1' });
  const second = moved('Shipment', 20, {
    ...about,
    number: 'CC2',
    batchCategory: 'samples',
    orderId: undefined,
  });
  for (const { item } of [first, second])
    company.update('ShipmentItem', item.id, { productVariantId: 'twill' });
  const charge = { receiveableType: 'BaseShipment', receiveableId: first.document.id, reason: '运费' };
  const now = { customerId: 'yunshang', debtAt: '2026-12-05' };
  await send('createReceivable', { ...rmb, ...now, ...charge, amount: 400 });
  owe('01', 100, { debtAt: '2026-11-01' });
  // Checks for errors first, so a broken query fails here and not in a later comparison of missing
  // data.
  const ask = async (query: string) => {
    const { data, errors } = await server.ask(query, {}, company.sessions.open('zhou').jwtToken);
    expect(errors).toBeUndefined();
    return data;
  };
  const paper = `totalShippedPriceWithManualDecimalDeduction receivables { reason amount }
    paperAccount { currentRemainderAmounts { value } remaindAmounts { value } }`;
  // The same question is asked before and after the merge, so the two answers can be compared
  // whole.
  const told = () =>
    ask(`{
      shipment(id: "${first.document.id}") { ${paper} }
      combinedShipment(ids: ["${first.document.id}", "${second.document.id}"]) { ${paper} }
      order(id: "order") { manualReceivables { reason } paperAccount { currentRemainderAmounts { value } } }
      customerShipmentReports(showShippedPrice: true) { shipmentReceivablesAmount shipmentReceivableItemsAmount }
    }`);
  const before = await told();
  // The first shipment is 476.7 plus the charge of 400. Its 300 of other debt are the second
  // shipment's 200 and the old bill's 100, which together make 1176.7. On the combined paper both
  // shipments are its own, so 100 remain as other debt. The report counts 476.7 and 200 without
  // the charge.
  expect(before).toMatchObject({
    shipment: {
      totalShippedPriceWithManualDecimalDeduction: 876.7,
      receivables: [{ reason: '运费', amount: 400 }],
      paperAccount: { currentRemainderAmounts: [{ value: 300 }], remaindAmounts: [{ value: 1176.7 }] },
    },
    combinedShipment: {
      totalShippedPriceWithManualDecimalDeduction: 1076.7,
      paperAccount: { currentRemainderAmounts: [{ value: 100 }] },
    },
    order: { manualReceivables: [{ reason: '运费' }] },
    customerShipmentReports: { shipmentReceivablesAmount: '676.7 元', shipmentReceivableItemsAmount: '0 元' },
  });
  const others = () => company.all('Receivable').flatMap(({ id }) => (id === '01' ? [] : id));
  // Merges in two steps, so that the second merge takes in a bill that is itself merged already.
  await send('mergeReceivable', { ids: others().slice(1), ...now });
  await send('mergeReceivable', { ids: others(), ...now });
  expect(await told()).toEqual(before);

  const [merged, ...more] = others();
  expect(more).toEqual([]);
  const lists = await ask(`{
    goods: receivables(batchCategory: goods) { nodes { id } }
    samples: receivables(batchCategory: samples) { nodes { id } }
    ordered: receivables(orderId: "order") { nodes { id receiveableNumber } }
    shipped: receivables(shipmentId: "${second.document.id}") { nodes { id } }
    transactions(transactionerType: Customer, transactionerId: "yunshang", batchCategory: goods) {
      nodes { payeeNumber amount reason associatedOrder { id } }
    }
  }`);
  // Each of the four lists has to find the one merged bill through the document that it asks for.
  const found = { nodes: [{ id: merged }] };
  const order = { payeeNumber: 'CC1', associatedOrder: { id: 'order' } };
  // The statement splits the merged bill into its documents again. The 200 for samples are missing
  // because it asks for goods.
  expect(lists).toMatchObject({
    goods: found,
    samples: found,
    ordered: found,
    shipped: found,
    transactions: {
      nodes: [
        { ...order, amount: 400, reason: '运费' },
        { ...order, amount: 476.7 },
      ],
    },
  });
  // Pays the whole merged bill. The report then shows 676.7 as received, the shipments' share
  // without the charge of 400.
  await send('createReceivableItem', { ...rmb, receivableId: merged, amount: 1076.7, deduction: false });
  expect((await told()).customerShipmentReports.shipmentReceivableItemsAmount).toBe('676.7 元');
});

test('what was paid in advance settles the bills of its order, also those that arise later', async () => {
  const deposit = { ...rmb, amount: 300, accountId: 'bank', depositableType: 'Order' };
  await send('createDeposit', { ...deposit, customerId: 'yunshang' });
  const [{ id }] = company.all('Deposit') as [Row];
  const assign = (amount: number, depositableId = 'order') =>
    send('assignDeposit', { id, amount, depositableId, depositableType: 'Order' });
  // One more than the deposit holds, to test the limit itself.
  expect(await assign(301)).toMatch('只剩 300');
  company.create('Order', { id: 'abroad', customerId: 'yunshang', currencyUnit: 'usd' });
  company.create('Order', { id: 'theirs', customerId: 'jinda', currencyUnit: 'rmb' });
  // Each order differs from the deposit in one point, so each refusal has its own cause.
  expect([await assign(50, 'abroad'), await assign(50, 'theirs')]).toEqual([
    '定金和单据的货币单位不同',
    '定金和单据的客户不同',
  ]);
  expect(await assign(200)).toBeUndefined();
  // The bill arises after the money was assigned, and still takes its 200: 300 stay open, and 100
  // of the deposit are not assigned.
  const { document, item, owed } = moved('Shipment', 50, { ...sent, orderId: 'order' });
  const left = () => company.read(company.need('Customer', 'yunshang'), 'depositAmount');
  expect([open(owed.id), left(), balances()[0]]).toEqual([[300], 100, 1300]);
  // A smaller bill gives back what it no longer needs.
  company.update('ShipmentItem', item.id, { price: 12 });
  // The bill falls from 500 to 120, so 80 of the 200 used are too much. They come back to the
  // customer, who then has 180.
  bill(company, document);
  expect([open(owed.id), left()]).toEqual([[0], 180]);
  // What it has paid is open again once it is taken back.
  expect(await send('deleteDeposit', { id })).toBeUndefined();
  // The whole deposit leaves the account, so the bill of 120 is open again.
  expect([open(owed.id), left(), balances()[0]]).toEqual([[120], 0, 1000]);
});

test('merged bills are due with the first of them, and take what was paid in advance for each of their orders', async () => {
  company.create('Order', { id: 'next', customerId: 'yunshang', currencyUnit: 'rmb' });
  owe('01', 100, { associatedOrderId: 'order', dueAt: '2026-12-09' });
  owe('02', 50, { associatedOrderId: 'next', dueAt: '2026-12-01' });
  await send('mergeReceivable', { ids: ['01', '02'], customerId: 'yunshang', debtAt: '2026-12-05' });
  const [{ id, dueAt }] = company.all('Receivable') as [Row];
  // The earlier due day wins, though it belongs to the bill with the later debt.
  expect(dueAt).toBe('2026-12-01');
  const deposit = { ...rmb, customerId: 'yunshang', amount: 30, accountId: 'bank' };
  await send('createDeposit', { ...deposit, depositableType: 'Order', depositableId: 'next' });
  // The deposit names the second order, and still reaches the merged bill: 150 less 30.
  expect(open(id)).toEqual([120]);
});

test('what a supplier pays back lowers what he was paid', async () => {
  company.create('Payable', {
    id: 'owed',
    ...rmb,
    amount: 100,
    receiverType: 'Supplier',
    receiverId: 'huamei',
  });
  const receiver = { receiverType: 'Supplier', receiverId: 'huamei' };
  const about = { ...rmb, ...receiver, payableId: 'owed', deduction: false, payedAt: '2026-12-05' };
  // The negative sum is booked like any payment, so 100 and -30 leave 70 paid and 30 owed.
  for (const amount of [100, -30]) {
    expect(await send('createPayableItem', { ...about, amount, accountId: 'bank' })).toBeUndefined();
  }
  const text = `{ receiversRemainder(transactionerType: Supplier) { nodes { receivedAmounts { value } remainderAmounts { value } } } }`;
  const { data, errors } = await server.ask(text, {}, company.sessions.open('zhou').jwtToken);
  expect(errors).toBeUndefined();
  expect(data.receiversRemainder.nodes).toEqual([
    { receivedAmounts: [{ value: 70 }], remainderAmounts: [{ value: 30 }] },
  ]);
});

test.each(['approved', 'refused'])(
  'a receipt that is %s, and an order that may do without its deposit',
  async (status) => {
    owe('01', 100);
    // Created directly, so the item counts on the bill before anyone has decided about it. A
    // refusal has to take it away again.
    const item = company.create('ReceivableItem', { ...rmb, receivableId: '01', amount: 100 });
    // Asks for 30 percent of an order of 100, hence the 30 yuan in the expected message.
    const recipe = { enabled: true, depositPercentage: 0.3 };
    const lines = [{ quantity: 10, price: 10, quantityUnit: 'meter' }];
    company.create('Order', {
      id: 'due',
      customerId: 'yunshang',
      ...rmb,
      depositRecipe: recipe,
      items: lines,
    });
    await send('createSkipDepositsApplication', { orderId: 'due', applicationType: 'normal' });
    const [application] = company.all('SkipDepositsApplication') as [Row];
    for (const record of [item, application]) {
      const { id } = openApproval(company, record, ['zhou']);
      // Ties the record to its approval before the decision is sent, so that the decision can find
      // what it is about.
      company.records.put({ ...record, creationAuditingId: id });
      await send('updateAuditingStatus2', { id, event: status === 'approved' ? 'approve' : 'refuse' });
    }
    const isApproved = status === 'approved';
    // Approval leaves the receipt in place and the bill at 0, while refusal opens all 100 again.
    expect(open('01')).toEqual([isApproved ? 0 : 100]);
    expect(company.read(company.need('Order', 'due'), 'depositReason')).toBe(
      isApproved ? undefined : '定金还差 30 元',
    );
  },
);

test('a deposit is put to use for one order only, and follows its account', async () => {
  const deposit = { ...rmb, amount: 700, accountId: 'bank', depositableType: 'Order' };
  await send('createDeposit', { ...deposit, customerId: 'yunshang', depositableId: 'order' });
  const [{ id }] = company.all('Deposit') as [Row];
  company.create('Order', { id: 'next', customerId: 'yunshang', currencyUnit: 'rmb' });
  const use = (depositableId: string) =>
    send('useDeposit', { id, depositableType: 'Order', depositableId, accountId: 'abroad' });
  // The refused use moves no money: the account still holds its 1000 and the deposit of 700.
  expect([await use('next'), balances()]).toEqual(['该定金已分配给其他单据', [1700, 100]]);
  // Using the deposit with the other account moves it there: 700 yuan leave the first and arrive
  // as 100 dollars.
  expect([await use('order'), balances()]).toEqual([undefined, [1000, 200]]);
});

test('a transfer takes the rate as it was typed, and accounts exchange any two currencies', async () => {
  const move = { fromAccountId: 'bank', toAccountId: 'abroad', amount: 700, transferedAt: '2026-12-01' };
  expect(await send('createAccountTransfer', { ...move, exchangeRate: 0 })).toMatch('汇率');
  // The rate is sent as text. 700 at 0.1429 are 100.03 dollars, where the seeded rate would give
  // 100.
  await send('createAccountTransfer', { ...move, exchangeRate: '0.1429' });
  expect(balances()).toEqual([300, 200.03]);
  const rate = async (from: string, to: string) =>
    (
      await server.ask(
        `{ latestExchangeRate(currencyUnit: ${from}, toCurrencyUnit: ${to}) { exchangeRate } }`,
        {},
        company.sessions.open('zhou').jwtToken,
      )
    ).data.latestExchangeRate?.exchangeRate;
  // Yuan to dollars is one seventh, kept to six places. Euro to dollars goes through yuan, 8.4 /
  // 7. Yen has no rate, so nothing comes back.
  expect([await rate('rmb', 'usd'), await rate('eur', 'usd'), await rate('jpy', 'usd')]).toEqual([
    0.142857,
    1.2,
    undefined,
  ]);
});

test('a statement lists each line with the balance that it leaves, in the currency asked for', async () => {
  moved('Shipment', 50, sent);
  const { owed } = moved('Shipment', 10, { ...sent, currencyUnit: 'usd', exchangeRate: 7.2 });
  const receipt = { receivedAt: '2026-12-03', deduction: false, accountId: 'bank' };
  await send('createReceivableItem', { ...rmb, ...receipt, customerId: 'yunshang', amount: 200 });
  // Turns each line into a plain array, so the values stand in the order in which the query names
  // the fields.
  const ask = async (args: string) =>
    (
      await server.ask(
        `{ transactions(${args}) { nodes { detailedType amount remainderAmount } } }`,
        {},
        company.sessions.open('zhou').jwtToken,
      )
    ).data.transactions.nodes.map(Object.values);
  const mine = 'transactionerType: Customer, transactionerId: "yunshang"';
  const inOrder = 'orderBy: { field: "Date", direction: ASC }';
  // The dollar bill of 100 counts as 720 at its own rate of 7.2, and the balance runs 500, 1220,
  // 1020.
  expect(await ask(`${mine}, ${inOrder}, currencyUnit: rmb`)).toEqual([
    ['Receivable', 500, 500],
    ['Receivable', 720, 1220],
    ['ReceivableItem', 200, 1020],
  ]);
  const later = `${mine}, ${inOrder}, currencyUnit: rmb, startDate: "2026-12-02"`;
  // Without the balance mode the lines before the start date are ignored and the balance starts at
  // zero. With it, the earlier 1220 are carried in.
  expect(await ask(later)).toEqual([['ReceivableItem', 200, -200]]);
  expect(await ask(`${later}, balanceMode: true`)).toEqual([['ReceivableItem', 200, 1020]]);
  expect(await ask('accountId: "bank"')).toEqual([['ReceivableItem', 200, 200]]);

  // Yuan that are paid on a bill in dollars are still as many.
  await send('createReceivableItem', { ...rmb, ...receipt, receivableId: owed.id, amount: 70 });
  // The 70 are shown as they were paid, not converted by way of the bill's dollars, and bring 1020
  // down to 950.
  expect((await ask(`${mine}, ${inOrder}, currencyUnit: rmb`)).at(-1)).toEqual(['ReceivableItem', 70, 950]);
});
