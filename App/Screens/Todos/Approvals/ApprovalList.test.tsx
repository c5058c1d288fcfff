/*
 * Checks the approval screen from the outside and the table of kinds from the inside. The first
 * tests create requests with ask, open the Auditings route and follow a decision through messages,
 * tabs and stored records. The later ones skip the screen and call rows, heading and pictures of a
 * kind directly with small records, which makes edge cases such as a zero amount cheap to state.
 */
import { screen, waitFor } from '@testing-library/react-native';
import type { GraphQLUnionType } from 'graphql';
import { company, hooks, openScreen, reports, secondThought, tap, type } from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';
import { approvalKinds } from './approvalKinds';

type Values = Record<string, unknown>;

/** Somebody wants something approved about that record. */
function ask(kind: string, values: Values, approval: Values = {}) {
  // The request is addressed to this employee. Whatever is passed as approval is spread last and
  // so can replace these defaults.
  const me = company.called('Employee', '周雅琴');
  const record = company.create(kind, values);
  const about = { auditableId: record.id, auditableType: kind };
  const auditing = company.create('Auditing', { approverIds: [me.id], ...about, ...approval });
  // Each side needs the id of the other, so the record is stored a second time once the request
  // exists. The returned record is the one from before that.
  company.records.put({ ...record, creationAuditingId: auditing.id });
  return { record, auditing };
}

test('what waits stands first; a decision takes it off its list and counts anew', async () => {
  ask('Supplier', { name: '盛虹化纤', phone: '0512 1' });
  ask('Supplier', { name: '魏桥纺织' });
  await openScreen('Auditings');
  await screen.findByText('盛虹化纤');
  // The tab with two requests and an empty one are both present: kinds with nothing waiting keep
  // their tab.
  expect(screen.getByText('供应商（ 2 ）')).toBeOnTheScreen();
  expect(screen.getByText('订单（ 0 ）')).toBeOnTheScreen();
  expect(screen.getAllByRole('tab')).toHaveLength(approvalKinds.length);
  // The counts come from a single request, and only the open tab has asked for its list, however
  // many tabs there are.
  expect(hooks.count('approvalCounts')).toBe(1);
  expect(hooks.log.filter(({ operation }) => operation!.endsWith('Auditings'))).toHaveLength(1);

  // Keeps the list from being answered anew. The card has to vanish through the decision itself,
  // before answer lets the fresh list in.
  const answer = hooks.hold('supplierAuditings', { times: 2 });
  await tap('拒绝审核');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 拒绝审核成功']));
  // Which of the two suppliers was on the first card is not assumed; the request that is no longer
  // pending tells.
  const { status, auditableId } = company.all('Auditing').find((each) => each.status !== 'pending')!;
  expect(status).toBe('refused');
  // At once, not only when the list has come anew.
  await waitFor(() => expect(screen.queryByText(company.need('Supplier', auditableId).name)).toBeNull());
  // One refusing button left means one card left, so the other request was not taken along.
  expect(screen.getAllByText('拒绝审核')).toHaveLength(1);
  answer();
  await screen.findByText('供应商（ 1 ）');
  // After the decision one is back on the list, not on the page before it.
  expect(currentRoute()?.name).toBe('Auditings');
});

test('who approves on a card reads that this voids a roll, and which one', async () => {
  const variant = company.create('ProductVariant', { name: 'JC01' });
  const roll = { code: '2601000001', productVariantId: variant.id };
  const { record, auditing } = ask('BatchCloth', roll, { reason: '布面破损' });
  // The card speaks of voiding when the record's delAuditing is this very request. ask sets just
  // the creating one, so the link is made here.
  company.update('BatchCloth', record.id, { delAuditingId: auditing.id });
  await openScreen('Auditings');
  await screen.findByText('申请作废布匹');
  for (const fact of [/2601000001/, /布面破损/]) expect(screen.getByText(fact)).toBeOnTheScreen();
});

test('customers are found by name or by seller, one at a time', async () => {
  const seller = company.all('Employee').at(-1)!;
  ask('Customer', { name: '云裳服饰', connectorIds: [seller.id] });
  ask('Customer', { name: '恒达制衣' });
  await openScreen('Auditings');
  await screen.findByText('云裳服饰');
  // The name is a part of 恒达制衣, so the filter must find by fragment.
  await type('客户名', '恒达');
  await waitFor(() => expect(screen.queryByText('云裳服饰')).toBeNull());
  await screen.findByText('恒达制衣');
  // Clearing has to empty the variables of the query too, not just the field, or the other
  // customer would stay away.
  await tap('清除');
  await screen.findByText('云裳服饰');
});

test('purchases are those of raw cloth, unless the list is opened for all', async () => {
  // The number repeats the category, so the text on a card tells which category it belongs to.
  const goods = (variantCategory: string) =>
    ask('RawClothsReception', { number: variantCategory, variantCategory, status: 'auditing' });
  goods('raw');
  goods('finished');
  await openScreen('Auditings');
  // Two purchases wait but one is counted: the count is restricted in the same way as the list.
  await screen.findByText('采购单（ 1 ）');
  await screen.findByText('raw');
  expect(screen.queryByText('finished')).toBeNull();
});

test('who approves a purchase reads its price in the currency in which he pays it', async () => {
  const productVariantId = company.create('ProductVariant', { name: 'G32', quantityUnit: 'kg' }).id;
  const items = [{ productVariantId, purchasedQuantity: 80, quantityUnit: 'kg', price: 2.355 }];
  ask('RawClothsReception', { variantCategory: 'raw', status: 'auditing', currencyUnit: 'usd', items });
  await openScreen('Auditings');
  // The quantity is the fact that unfolds the lines, and the price stands in those.
  await tap('80 公斤');
  await screen.findByText(/2.355 美元 \/ 公斤/);
});

// Plays through the changes function of the card: price 2 is on display, 20 is in the store when
// the decision is submitted.
test('who approves agrees to what he has seen, or is told what has changed since', async () => {
  const productVariantId = company.create('ProductVariant', { name: 'G32', quantityUnit: 'kg' }).id;
  const items = [{ productVariantId, purchasedQuantity: 80, quantityUnit: 'kg', price: 2 }];
  const { auditing } = ask('RawClothsReception', { variantCategory: 'raw', status: 'auditing', items });
  await openScreen('Auditings');
  await screen.findByText('80 公斤');
  // Changes the store behind the open card, which still shows the old price.
  company.update('RawClothsReceptionItem', company.all('RawClothsReceptionItem')[0]!.id, { price: 20 });
  await tap('审核通过');
  await tap('提交');
  await screen.findByText(/^单价：20 /);
  // Being told of the change must not decide anything yet; that takes the second, explicit
  // consent.
  expect(company.need('Auditing', auditing.id).status).toBe('pending');
  await tap('仍要通过');
  await waitFor(() => expect(reports).toEqual(['success 审核通过']));
});

test('what is sold from the yard waits among the others', async () => {
  const { id: customerId } = company.create('Customer', { name: '云裳服饰' });
  ask('SpotOrderShipment', { number: 'XH1', status: 'audit_pending', customerId });
  await openScreen('Auditings');
  await screen.findByText('现货单（ 1 ）');
  await screen.findByText('XH1');
});

// Guards the table of kinds against the schema, then tries one kind on the screen as a sample.
test('whatever can wait for approval is counted, and has its tab', async () => {
  const { schema } = company.shape;
  // The members of the union are read from the schema. A type added there without an entry in
  // approvalKinds, or the reverse, fails the comparison; both sides are sorted because order
  // doesn't matter.
  const kinds = schema.getPossibleTypes(schema.getType('Auditable') as GraphQLUnionType);
  expect(approvalKinds.map(({ type }) => type).toSorted()).toEqual(kinds.map(({ name }) => name).toSorted());
  const { id: shipperId } = company.create('Supplier', { name: '华孚色纺' });
  ask('PurchaseRefund', { number: 'CT1', status: 'pending_approval', shipperType: 'Supplier', shipperId });
  await openScreen('Auditings');
  await screen.findByText('采购退货单（ 1 ）');
  await tap('CT1');
  await screen.findByText('审批通过');
});

test('a long story is told on demand', async () => {
  const { auditing } = ask('Supplier', { name: '盛虹化纤' });
  // Three opinions are enough: the second is visible from the start, the third after a touch on
  // the title, and a second touch hides it again.
  for (const opinion of ['一', '二', '三'])
    company.create('AuditingHistory', {
      auditingId: auditing.id,
      operatorId: auditing.approverIds[0],
      opinion,
    });
  await openScreen('Auditings');
  await screen.findByText('二');
  expect(screen.queryByText('三')).toBeNull();
  await tap('审核流程');
  await screen.findByText('三');
  await secondThought();
  await tap('审核流程');
  await waitFor(() => expect(screen.queryByText('三')).toBeNull());
});

const of = (type: string) => approvalKinds.find((kind) => kind.type === type)!;
const rmb = { name: 'rmb', zh_CN: '元' };
/**
 * One day of 86,400,000 milliseconds back, so a due date set to it has passed.
 */
const yesterday = new Date(Date.now() - 86_400_000).toISOString();

// Each entry gives the kind, the fields of record and request, a label and the value expected
// beside it. Undefined stands for a missing row, unlike null, which is a row with no value. Where
// the unit changed from kg to meter, the old price keeps 美元/公斤 and the new one gets 美元/米. The
// values sit at odd positions, which the card highlights.
test.each<[string, record: Values, approval: Values, row: string, value?: unknown]>([
  ['Deposit', { amount: 0 }, {}, '定金金额：', ''],
  ['Deposit', { receiverName: '华孚色纺' }, {}, '收款方：', '华孚色纺'],
  ['Payable', { amount: 0, currencyUnitLabel: rmb }, {}, '金额：', '元'],
  ['Payable', { repay: false }, {}, '是否是报销：', '否'],
  ['Receivable', { amount: 0, currencyUnitLabel: rmb }, {}, '金额：', '0 元'],
  [
    'ReceivableItem',
    { receivable: { receiveableType: 'Refund', receiveableNumber: 'TH1' } },
    {},
    '关联单号：',
    '出仓单 TH1',
  ],
  ['ReceivableItem', { receivable: {} }, {}, '关联单号：', undefined],
  ['Shipment', { items: [] }, { editChanges: [] }, '编辑内容：', undefined],
  [
    'Shipment',
    { items: [] },
    {
      editChanges: [
        { previousValue: '18', currentValue: '17' },
        { previousValue: '1', currentValue: '2' },
      ],
      priceUnitLabel: { zh_CN: '元/米' },
    },
    '编辑内容：',
    ['单价从 ', '18 元/米', ' 修改为 ', '17 元/米'],
  ],
  [
    'Shipment',
    { items: [] },
    {
      editChanges: [
        { previousValue: '4', currentValue: '1.25' },
        { previousValue: 'kg', currentValue: 'meter' },
      ],
      priceUnitLabel: { zh_CN: '美元/公斤' },
    },
    '编辑内容：',
    ['单价从 ', '4 美元/公斤', ' 修改为 ', '1.25 美元/米'],
  ],
  [
    'Shipment',
    { items: [] },
    {
      editChanges: [{ previousValue: 'kg', currentValue: 'meter' }],
      priceUnitLabel: { zh_CN: '美元/公斤' },
    },
    '编辑内容：',
    ['单价从 ', '美元/公斤', ' 修改为 ', '美元/米'],
  ],
  ['Order', { items: [], totalQuantities: [] }, { reason: null }, '原因：', null],
  [
    'RawClothsReception',
    { buyers: [], items: [{ productVariant: { name: '府绸' } }] },
    {},
    '采购人：',
    '暂无',
  ],
  [
    'Refund',
    { totalQuantities: [], cachedBatchQuantity: [], items: [], sumMoney: 0 },
    {},
    '退货金额：',
    undefined,
  ],
])('a card of %s tells %j, %j: %s %s', (type, record, approval, label, value) => {
  // Drops the rows left out by a condition, as the card does.
  const rows = of(type)
    .rows(record, approval)
    .filter((row) => !!row);
  // A label that isn't found gives undefined, which is what the entries without a row expect.
  const found = rows.find(([name]) => name === label);
  expect(found && found[1]).toEqual(value);
});

// Late takes both a due time in the past and no completion. With either missing, the status badge
// stands alone.
test.each([
  ['late', { dueAt: yesterday, completedAt: null }, true],
  ['completed', { dueAt: yesterday, completedAt: yesterday }, false],
  ['without a day', { dueAt: null, completedAt: null }, false],
])('an order that is %s', (_, times, isLate) => {
  const order = { status: { name: '生产' }, lastStatusHistory: null, sellers: [], ...times };
  const { badges } = of('Order').heading!(order, {});
  // The list may hold empty places for badges that don't apply. The red one comes before the
  // status.
  expect(badges!.filter(Boolean)).toEqual([...(isLate ? [['已延期', 'red']] : []), ['生产', 'blue']]);
});

// An empty array from the request is an answer and replaces the pictures of the record; null is
// none and falls back to them. toBe checks that the very same array is handed on.
test('pictures that came with the request stand for those of the record, even none', () => {
  const record = { images: [{ url: 'own' }] };
  for (const type of ['Order', 'Shipment', 'StrikeOff']) {
    expect(of(type).pictures!(record, { images: [] })).toEqual([]);
    expect(of(type).pictures!(record, { images: null })).toBe(record.images);
  }
});
