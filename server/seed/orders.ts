/*
 * Builds the order types with their statuses and working steps, then fills the days up to today
 * with orders that have come further the older they are. An order's age picks its status, and the
 * status decides on completion, shipping time, history and the state of each step. Order lines are
 * priced from the variant's cost. Customers with contacts and addresses, variants and employees
 * have to exist first. Other seeders read an order's position back through progressOf, which
 * relies on statuses being created in their working order.
 */
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { add, date, day, dice, doneBy, past } from './dice.ts';

/** Order types with their statuses, and with the steps of work in some of these. */
const types: [name: string, category: string | null, statuses: Record<string, string[]>][] = [
  [
    '大货订单',
    null,
    { 待确认: [], 备坯: ['坯布采购', '坯布到厂'], 生产: ['染色', '定型', '验布'], 待发货: [], 已发货: [] },
  ],
  ['现货订单', null, { 待确认: [], 配货中: ['拣货', '复核'], 已发货: [] }],
  [
    '外贸订单',
    null,
    { 待确认: [], 产前样: ['打样', '客户确认'], 生产: ['染色', '定型', '验布'], 验货: [], 已发货: [] },
  ],
  ['样品订单', 'samples', { 待打样: [], 打样中: ['调色', '小缸'], 已寄样: [] }],
];

/** The types, with the fields and terms of their own. */
function seedOrderTypes(company: Company, manager: Row) {
  // The rows keep the order of the list above, and later code depends on it: entry 0 is the bulk
  // order and entry 2 the foreign one.
  const typeRows = types.map(([name, productCategory, statuses]) => {
    const type = add(company, 'OrderType', {
      name,
      productCategory,
      showCompleted: productCategory === 'samples',
    });
    // Object.entries yields these text keys as they were written, so index 0 is the starting
    // status. The approval and notice flags below are tied to positions too, so inserting a status
    // moves them to another one.
    const rows = Object.entries(statuses).map(([status, subs], index) => {
      const row = add(company, 'OrderStatus', {
        orderTypeId: type.id,
        name: status,
        isInit: index === 0,
        needCustomApprove: name === '外贸订单' && index === 1,
        needCustomNotice: name === '大货订单' && index === 0,
        approverIds: name === '外贸订单' && index === 2 ? [manager.id] : [],
      });
      return {
        row,
        subs: subs.map((sub) => add(company, 'SubStatus', { orderStatusId: row.id, name: sub }).id),
      };
    });
    return { type, statuses: rows, samples: productCategory === 'samples' };
  });
  add(company, 'CustomAttr', {
    name: '客户色号',
    attachableType: 'OrderType',
    attachableId: typeRows[0].type.id,
  });
  const column = (name: string, label: string, type: string, more: object = {}) =>
    add(company, 'OptionalColumn', { name, label, type, ...more }).id;
  const [goods, , foreign] = typeRows;
  company.records.put({
    ...goods.type,
    optionalColumnIds: [
      column('packing', '包装方式', 'radio_field', {
        collection: ['卷装', '匹装', '折叠'],
        defaultVal: '卷装',
      }),
      column('test_report', '需要检测报告', 'boolean_field'),
    ],
  });
  // The three shares of the deposit recipe add up to 1: 0.3 down, nothing on purchase and 0.7 as
  // the balance.
  company.records.put({
    ...foreign.type,
    optionalColumnIds: [
      column('port', '目的港', 'input_field', { hint: '例如 Hamburg' }),
      column('ship_date', '船期', 'date_field'),
    ],
    depositRecipe: { enabled: true, depositPercentage: 0.3, purchasePercentage: 0, balancePercentage: 0.7 },
  });
  return typeRows;
}

/** `count` orders up to today, seven a day. */
export function seedOrders(company: Company, count: number) {
  const customers = company.all('Customer');
  const exporters = customers.filter(({ name }) => name.includes('进出口'));
  const variants = company
    .all('ProductVariant')
    .filter(({ variantCategory }) => variantCategory === 'finished');
  const chance = dice(47);
  const staff = company.all('Employee').filter(({ leftAt }) => !leftAt);
  const of = (position: string) => staff.filter((employee) => employee.position === position);
  // The manager is simply the second employee who hasn't left, so the order in which staff are
  // created matters.
  const [followers, manager] = [of('merchandiser'), staff[1]];

  const typeRows = seedOrderTypes(company, manager);
  const foreign = typeRows[2]!;

  for (let index = 0; index < count; index++) {
    // The last index gives 0 and the seven before it give -1, so today has a single order and
    // earlier days have seven.
    const offset = Math.floor((index - count + 1) / 7);
    const kind = typeRows[chance.one([0, 0, 0, 1, 1, 2, 3])];
    const last = kind.statuses.length - 1;
    // Beyond 60 days an order is at its last status. Before that it advances over 45 days, give or
    // take one status: with last = 4 and offset = -20, 20 / 45 * 4 is 1.78, which a shift of 0
    // floors to status 1. The clamp keeps the shift from leaving the list.
    const at =
      offset < -60
        ? last
        : Math.min(last, Math.max(0, Math.floor((-offset / 45) * last + chance.between(-1, 1))));
    // Reaching the last status isn't completion yet. Up to 70 days back, about three in ten such
    // orders stay open, which leaves some shipped but unsettled.
    const done = at === last && (offset < -70 || chance.chance(0.7));
    const customer = chance.one(kind === foreign ? exporters : customers);
    // The ids of both rows are read without a check further down, so a customer needs a contact
    // and an address before orders are made.
    const [receiver] = company.records.leadingTo('Contact', 'contactableId', customer.id);
    const [address] = company.records.leadingTo('Address', 'addressableId', customer.id);
    // An order from 50 days ago with 25 days to go would be due at -25. If it is still under way,
    // it is mostly moved to 1 to 20 days from now.
    const planned = offset + chance.between(20, 45);
    // Few are late: what takes longer was agreed on anew.
    const dueAt = date(
      at === last || chance.chance(0.08) ? planned : Math.max(planned, chance.between(1, 20)),
    );
    const createdAt = day(
      offset,
      `${String(chance.between(8, 18)).padStart(2, '0')}:${chance.between(10, 59)}:00`,
    );
    // Orders of one day have consecutive indexes, at most seven, so index % 7 gives each its own
    // ending: index 9 ends in 003.
    const order = add(company, 'Order', {
      orderNumber: `XS${date(offset).replaceAll('-', '').slice(2)}${String((index % 7) + 1).padStart(3, '0')}`,
      orderTypeId: kind.type.id,
      statusId: kind.statuses[at].row.id,
      customerId: customer.id,
      receiverId: receiver.id,
      addressId: address.id,
      sellerIds: customer.connectorIds,
      creatorId: customer.connectorIds[0],
      variantCategory: 'finished',
      billingType: customer.customerType === 'cash' ? 'cash' : 'arrears',
      currencyUnit: kind === foreign ? 'usd' : 'rmb',
      exchangeRate: kind === foreign ? 7.12 : 1,
      toCurrencyUnit: 'rmb',
      urgent: !done && chance.chance(0.08),
      issue: !done && chance.chance(0.02),
      colorTag: chance.chance(0.15) ? chance.one(['red', 'yellow', 'green', 'blue']) : null,
      taxInclusive: customer.taxInclusive,
      orderedAt: date(offset),
      dueAt,
      completedAt: done ? day(doneBy(offset, 40), '17:00:00') : null,
      shippedAt: at === last ? leftAt(offset, done, index) : null,
      createdAt,
    });
    // Covers the present status and the one before it. At status 0 the lower bound is held at 0,
    // as -1 would make slice count from the end.
    for (const { row, subs } of kind.statuses.slice(Math.max(0, at - 1), at + 1)) {
      const present = row.id === order.statusId;
      const history = add(company, 'OrderStatusHistory', {
        orderId: order.id,
        statusId: row.id,
        customApproverIds: [order.creatorId],
        createdAt,
      });
      for (const [step, subStatusId] of subs.entries()) {
        // In the present status of an open order the first step is completed, the second working
        // and the third pending. The table has three entries, which suits the longest list of
        // steps above.
        const status = present && !done ? ['completed', 'working', 'pending'][step] : 'completed';
        const finished = status === 'completed' && {
          completeEmployeeId: chance.one(followers).id,
          completeTime: createdAt,
        };
        add(company, 'SubStatusHistory', {
          orderStatusHistoryId: history.id,
          subStatusId,
          status,
          ...finished,
        });
      }
    }
    for (const variant of chance.some(variants, chance.one([1, 2, 3, 3, 4, 5]))) {
      const batchCount = kind.samples ? 1 : chance.between(1, 7);
      const { skuCost, quantityUnit } = variant;
      // Three batches make 66 kg, or 192 in another unit. The price adds a 30% margin on the
      // selling price: a cost of 21 sells at 21 / 0.7 = 30 in rmb, and at 7.12 to the dollar at
      // 4.2.
      add(company, 'OrderItem', {
        orderId: order.id,
        productVariantId: variant.id,
        quantity: kind.samples ? chance.between(2, 10) : batchCount * (quantityUnit === 'kg' ? 22 : 64),
        quantityUnit,
        batchCount,
        aliasName: index % 5 ? null : `K${2300 + index}`,
        price: Math.round((skuCost / 0.7 / order.exchangeRate) * 10) / 10,
        cost: Math.round((skuCost / order.exchangeRate) * 10) / 10,
        moreOrLess: 3,
        moreOrLessMark: 'all',
        taxInclusive: order.taxInclusive,
        createdAt,
      });
    }
  }
}

/** What is not settled yet has left in these days, over the hours of the work. */
const leftAt = (offset: number, done: boolean, index: number) =>
  done
    ? day(doneBy(offset, 35), '16:00:00')
    : past(-(index % 5), `${String(8 + (index % 11)).padStart(2, '0')}:${10 + (index % 50)}:00`);

/** How far an order has come: 0 is its first status, 1 its last. */
export function progressOf(company: Company, { orderTypeId, statusId }: Row) {
  // A bulk order in its third of five statuses stands at 2 / 4 = 0.5. The type needs two statuses
  // or more, since one would divide by zero, and an unknown status comes out negative.
  const statuses = company.records.leadingTo('OrderStatus', 'orderTypeId', orderTypeId);
  return statuses.findIndex(({ id }) => id === statusId) / (statuses.length - 1);
}
