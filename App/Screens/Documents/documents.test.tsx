/*
 * Opens the app's document screens by name over test records and checks the words and figures that
 * they draw; one table of cases instead calls the column definitions directly. Records go in
 * through `company`, print choices through `store`, and `openScreen` is given the ids, after which
 * `findByText` waits for the queried data to arrive. `hooks` holds back or fails single queries
 * and logs what was asked, so a hold or a failure has to be registered before the step that sends
 * the query. The builders `shipment`, `order` and `cloth` give known quantities and prices, from
 * which the expected sums follow. The store outlives a single test, so its print settings are put
 * back after each one.
 */
import { screen, waitFor } from '@testing-library/react-native';
import type { TransactionFragment } from '@/Data/generated/graphql';
import { company, hooks, openScreen, reports, signInAs, tap } from '@/Shell/testing';
import printSetting, { INITIAL_STATE } from '@/Store/printSetting';
import store from '@/Store/store';
import { bill } from '../../../server/rules/bills.ts';
import { customerColumns, payableColumns } from './Statements/statementColumns';

// Tests below switch on grouping by vat and other choices, some by dispatch and some by tapping.
// Without this reset a later test would open its document in the layout that an earlier one left
// behind.
afterEach(() => void store.dispatch(printSetting.printSettingSuccess(INITIAL_STATE.payload)));

/** A shipment of two vats; one of its three rolls has lost half a metre. */
function shipment(currencyUnit: string) {
  // The line is 30 metres at 10, which equals its rolls after the deduction: 10 + (10.5 - 0.5) +
  // 10 = 30. Tests that expect 300 rely on this match, so change the rolls and the line together.
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  const { id } = company.create('Shipment', {
    number: 'CK01',
    status: 'shipped',
    customerId: company.create('Customer', { name: '华光服饰' }).id,
    currencyUnit,
    toCurrencyUnit: currencyUnit,
    items: [{ productVariantId: variant.id, quantity: 30, quantityUnit: 'meter', price: 10 }],
  });
  // The rolls hang on the shipment's line, not on the shipment itself, so the line that `create`
  // made from `items` has to be looked up first.
  const [line] = company.records.leadingTo('ShipmentItem', 'shipmentId', id);
  // The vat's number serves as its id too, so the first two rolls share one vat and the third
  // stands in another. Grouped, that gives 20 metres for 26-1 and 10 for 26-2.
  for (const [vatNum, unifieldLabelValue, unifieldDeductValue] of [
    ['26-1', 10, 0],
    ['26-1', 10.5, 0.5],
    ['26-2', 10, 0],
  ] as const)
    company.records.put({
      ...company.create('BatchCloth', {
        productVariantId: variant.id,
        shipmentItemId: line!.id,
        unifieldLabelUnit: 'meter',
        unifieldLabelValue,
        unifieldDeductValue,
      }),
      dyeVat: { id: vatNum, vatNum },
    });
  return id;
}

// Ungrouped, the labels add up to 10 + 10.5 + 10 = 30.5, less 0.5. Grouped, 26-1 has 10 + 10.5 =
// 20.5, less 0.5, and the unit leaves the total for a text of its own. A hyphen stands before the
// deduction in the plain list and a long dash in the grouped one, so waiting for the long dash
// also waits for the new layout.
test('a yard list tells the rolls and what was deducted, by vat if wanted, and no prices', async () => {
  await openScreen('DefaultYardDocument', { data: { id: shipment('rmb') } });
  await screen.findByText('10.5-0.5');
  for (const text of ['30.5 - 0.5 = 30 米', '合计：3 匹 30 米'])
    expect(screen.getByText(text)).toBeOnTheScreen();
  expect(screen.queryByText(/元/)).toBeNull();
  await tap('设置');
  await tap('缸号分组');
  await tap('关闭');
  await screen.findByText('10.5—0.5');
  for (const text of ['26-1', '20.5 - 0.5 = 20', '26-2', '米'])
    expect(screen.getByText(text)).toBeOnTheScreen();
});

test.each([
  [false, '10.5-0.5 米', '33.36 - 0.55 = 32.81 码'],
  [true, '10.5—0.5 米', '22.42 - 0.55 = 21.87'],
])(
  'rolls labelled in metres say so where their line is told in yards (by vat: %s)',
  async (needShowDyeVatMode, roll, total) => {
    store.dispatch(printSetting.printSettingSuccess({ needShowDyeVatMode }));
    const id = shipment('usd');
    const [line] = company.records.leadingTo('ShipmentItem', 'shipmentId', id);
    // Only the line changes to yards; the rolls are still labelled in metres. This mismatch is
    // what makes the unit appear behind each roll's figure.
    company.update('ShipmentItem', line!.id, { quantityUnit: 'yard' });
    await openScreen('DefaultYardDocument', { data: { id }, isPriceMode: true });
    await screen.findByText(roll);
    // The amount is taken from the rounded quantity: 32.81 × 10 = 328.10, where the unrounded
    // 32.808 would give 328.08.
    for (const text of [total, '10 美元/码', '328.10 美元'])
      expect(screen.getAllByText(text).length).toBeGreaterThan(0);
    // The product card is opened with the same print settings, yet it is expected to use the
    // hyphen in both cases, whether or not grouping by vat is on.
    await openScreen('ProductCardYardDocument', { data: { id } });
    await screen.findByText('10.5-0.5 米');
  },
);

/**
 * Makes a new product at each call, so two calls give two ids even though the name is the same.
 */
const cloth = () => company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' }).id;

// The roll carries two labels, 31.5 kg first and 100 m second. The total has to pick the one in
// the line's unit, metres, even though it is the secondary label; the kilograms are still shown.
test('goods sent to a factory are told in the unit of their line, whatever their rolls are labelled in', async () => {
  const { id } = company.create('RawClothsShipment', { status: 'shipped' });
  const of = { productVariantId: cloth(), quantityUnit: 'meter' };
  const line = company.create('RawClothsShipmentItem', { ...of, shipmentId: id });
  company.create('BatchCloth', {
    ...of,
    rawClothsShipmentItemId: line.id,
    unifieldLabelUnit: 'kg',
    unifieldLabelValue: 31.5,
    secondaryLabelUnit: 'meter',
    secondaryLabelValue: 100,
  });
  await openScreen('RawClothsShipmentDocument', { data: { id } });
  for (const text of ['合计：1 匹 100 米', '100 米', '31.5 公斤']) await screen.findByText(text);
});

// What arrived counts, not what was ordered: 4800 × 2.355 = 11304, while the 5500 purchased would
// give 12952.5. The price must keep its third decimal, since 2.36 would already change the sum.
test('the statement of a purchase tells what came, as it is owed, with the price as it was agreed', async () => {
  const { id } = company.create('RawClothsReception', {
    status: 'arrived',
    handledAt: '2026-03-09',
    currencyUnit: 'usd',
  });
  company.create('RawClothsReceptionItem', {
    receptionId: id,
    productVariantId: cloth(),
    quantityUnit: 'meter',
    purchasedQuantity: 5500,
    receivedQuantity: 4800,
    price: 2.355,
  });
  await openScreen('RawClothsReceptionDocument', { data: { id }, isPriceMode: true });
  for (const text of ['4800 米', '2.355 美元/米', '11304 美元', '11304.00 美元'])
    await screen.findByText(text);
});

// This refund has neither rolls nor a status, so the agreed quantity is all there is to show: 20 ×
// 10 = 200. The amount appears without decimals in one place and with two in another.
test('the statement of a return tells what was agreed until the goods are back', async () => {
  const { id } = company.create('Refund', {
    currencyUnit: 'usd',
    items: [{ productVariantId: cloth(), quantity: 20, quantityUnit: 'meter', price: 10 }],
  });
  await openScreen('RefundDocument', { id, isPriceMode: true });
  for (const text of ['20 米', '200 美元', '200.00 美元']) await screen.findByText(text);
});

// The first opening fills the cache with 30 × 10 = 300. The price then changes behind the screen's
// back, so the second opening shows the remembered 300 until a query succeeds and gives 30 × 20 =
// 600.
test('a bill that the phone remembers is passed on only once the server has told how it stands', async () => {
  const data = { id: shipment('rmb') };
  await openScreen('DefaultYardDocument', { data, isPriceMode: true });
  await screen.findByText('生成对账单打印版');
  const [line] = company.records.leadingTo('ShipmentItem', 'shipmentId', data.id);
  company.update('ShipmentItem', line!.id, { price: 20 });
  // The hold must be in place before the screen opens again; otherwise the fresh answer could
  // arrive before the waiting message and the old sum are checked.
  const answer = hooks.hold('detailedShipment', { message: '服务器繁忙' });
  await openScreen('DefaultYardDocument', { data, isPriceMode: true });
  await screen.findByText('正在更新内容，请稍候...');
  // The remembered sum stays readable while the update is pending; what has to wait is the button
  // for passing the bill on.
  expect(screen.getByText('300.00 元')).toBeOnTheScreen();
  answer();
  // Queued before the tap, so that it is the retry that fails. The two messages differ to tell the
  // failures apart: `reports` must hold just the second, so the failed first load adds no entry
  // there.
  hooks.next({ message: '服务器仍然繁忙' }, 'detailedShipment');
  await tap('重试');
  await waitFor(() => expect(reports).toEqual(['error 服务器仍然繁忙']));
  await tap('重试');
  await screen.findByText('生成对账单打印版');
  expect(screen.getByText('600.00 元')).toBeOnTheScreen();
});

// The grouping and the prices of a yard list play no part here; the quantity comes out as the
// line's 30 metres with its price beside it.
test('a notice tells what is to be sent', async () => {
  await openScreen('ShipmentNoticeDocument', { data: { id: shipment('rmb') } });
  for (const text of ['华光服饰', 'JC01', '30 米', '10 元/米']) await screen.findByText(text);
});

// The role has the customers' menu but an empty `appMenuAllowed`. The papers must still name the
// customer, while the price column is missing from the notice.
test('whoever packs the goods sees on the papers for whom they are, and no prices', async () => {
  const role = company.create('Role', {
    name: 'warehouse_keeper',
    appMenu: ['Customers'],
    appMenuAllowed: [],
  });
  // Signing in comes before any document is opened, since what is drawn depends on who is signed
  // in.
  await signInAs(company.create('Employee', { name: '马小军', roleId: role.id }).name);
  const data = { id: shipment('rmb') };
  await openScreen('ShipmentNoticeDocument', { data });
  // The quantity is awaited first. On a screen that is still loading, the check for a missing
  // price heading would pass without proving anything.
  await screen.findByText('30 米');
  expect(screen.queryByText('单价')).toBeNull();
  await openScreen('DefaultYardDocument', { data });
  await screen.findByText('客户：华光服饰');
});

// With its rolls detached, the line has to be told from the stock movement: 50 metres in 2 rolls,
// which at 10 a metre makes 500. The line's own quantity of 30 must not show through.
test('goods taken from stock without rolls are told by vat, too', async () => {
  const id = shipment('rmb');
  const [line] = company.records.leadingTo('ShipmentItem', 'shipmentId', id);
  for (const roll of company.records.leadingTo('BatchCloth', 'shipmentItemId', line!.id))
    company.update('BatchCloth', roll.id, { shipmentItemId: null });
  const warehouseId = company.create('Warehouse', { name: '成品仓' }).id;
  const stock = company.create('WarehouseStock', { warehouseId, vatNum: '26-9', quantityUnit: 'meter' });
  // Goods that leave the stock are recorded as negative numbers, so -50 and -2 have to appear as
  // 50 metres and 2 rolls.
  const history = company.create('WarehouseStockHistory', {
    warehouseStockId: stock.id,
    quantity: -50,
    batchCount: -2,
  });
  // The line is joined to the movement by a list of history ids. The vat number 26-9 is reached
  // from there, through the stock record, as no roll is left to supply it.
  company.records.put({ ...line!, warehouseStockHistoryIds: [history.id] });
  store.dispatch(printSetting.printSettingSuccess({ needShowDyeVatMode: true }));
  await openScreen('DefaultYardDocument', { data: { id }, isPriceMode: true });
  for (const text of ['26-9', '合计：2 匹 50 米', '500 元', '500.00 元']) await screen.findByText(text);
});

/** An order with one roll, which lies in stock. */
function order() {
  // The line comes to 30 × 10 = 300, or 339 with 13% tax. The roll is tied to it by
  // `possibleOrderItemId` and measures the same 30 metres, so billing by roll and billing by line
  // agree until a test adds more rolls.
  const productVariantId = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' }).id;
  const orderTypeId = company.create('OrderType', { name: '大货订单' }).id;
  const made = company.create('Order', {
    orderTypeId,
    statusId: company.create('OrderStatus', { orderTypeId, name: '待确认' }).id,
    customerId: company.create('Customer', { name: '华光服饰' }).id,
    currencyUnit: 'rmb',
    items: [{ productVariantId, quantity: 30, quantityUnit: 'meter', price: 10, taxRate: 13 }],
  });
  company.create('BatchCloth', {
    productVariantId,
    possibleOrderItemId: company.list(made, 'items')[0].id,
    unifieldLabelUnit: 'meter',
    unifieldLabelValue: 30,
    stockStatus: 'in_stock',
  });
  return made.id;
}

// The amount includes the tax: 300 × 1.13 = 339. Both layouts must reach the same sum, since
// grouping by vat changes how rolls are arranged and not what is billed.
test.each([[false], [true]])(
  'the statement of an order bills the rolls that it lists (by vat: %s)',
  async (byVat) => {
    store.dispatch(printSetting.printSettingSuccess({ needShowDyeVatMode: byVat }));
    await openScreen('OrderYardDocument', { data: { id: order() }, isPriceMode: true });
    for (const text of ['13%', '339 元', '339.00 元']) await screen.findByText(text);
  },
);

// The order's roll in stock is still priced at 10, while the one shipped is priced at 12. Since
// 240 + 300 = 540 and 540 × 1.13 = 610.2, no single price per metre would explain the amount, so
// none may be shown.
test.each([[false], [true]])(
  'no single price stands beside goods that were billed at two (by vat: %s)',
  async (byVat) => {
    store.dispatch(printSetting.printSettingSuccess({ needShowDyeVatMode: byVat }));
    const id = order();
    const [{ id: orderItemId, productVariantId }] = company.list(company.need('Order', id), 'items');
    const sent = company.create('Shipment', {
      status: 'shipped',
      orderId: id,
      currencyUnit: 'rmb',
      items: [{ orderItemId, productVariantId, quantity: 20, quantityUnit: 'meter', price: 12, taxRate: 13 }],
    });
    // This roll points to both the order's line and the shipment's line. The first link puts it on
    // the order's statement; the second gives it the price of 12 instead of 10.
    company.create('BatchCloth', {
      productVariantId,
      possibleOrderItemId: orderItemId,
      shipmentItemId: company.list(sent, 'items')[0].id,
      stockStatus: 'shipped',
      unifieldLabelUnit: 'meter',
      unifieldLabelValue: 20,
    });
    await openScreen('OrderYardDocument', { data: { id }, isPriceMode: true });
    // 20 metres at 12 and 30 at 10, with their tax.
    await screen.findByText('610.2 元');
    // Checked only after the amount has appeared, as an empty screen would satisfy it too.
    expect(screen.queryByText(/元\/米/)).toBeNull();
  },
);

// Two sums must be kept apart. The statement itself is 339 for goods plus the fee of 61, which
// makes 400. The customer's debt counts receivables only: 500 from before plus the 61 makes 561,
// without the 339 that no receivable stands for yet.
test('the statement of an order lists what was charged beside its goods, and tells what the customer owes', async () => {
  const id = order();
  const { customerId } = company.find('Order', id)!;
  const owe = (about: object) =>
    company.create('Receivable', { customerId, currencyUnit: 'rmb', debtAt: '2026-03-09', ...about });
  // `associatedOrderId` is what sets the two debts apart: the first is listed on the order as a
  // charge, the second counts as owed from before.
  owe({ amount: 61, reason: '打样费', associatedOrderId: id });
  owe({ amount: 500 });
  // Inside this loop `id` is the setting's and hides the order's; the screen below is opened with
  // the order's again. The flags are switched on first because the lines about the debt are
  // expected only with them.
  for (const { id, code } of company.all('Setting'))
    if (code.endsWith('remainder')) company.update('Setting', id, { flag: true });
  await openScreen('OrderYardDocument', { data: { id }, isPriceMode: true });
  for (const text of ['打样费：61 元', '400.00 元', '前欠款 500 元', '总欠款 561 元'])
    await screen.findByText(text);
});

// Lengths and roll numbers run in opposite directions: 30, 29 and 28 metres carry the numbers 3, 2
// and 1. Stored order therefore gives 30, 29, 28 and order by number gives 28, 29, 30, so the two
// cannot be mistaken for each other.
test.each([[false], [true]])(
  'rolls stand by their numbers and products by their raw cloth, if wanted (by vat: %s)',
  async (needShowDyeVatMode) => {
    const id = shipment('rmb');
    const [line] = company.records.leadingTo('ShipmentItem', 'shipmentId', id);
    for (const [at, roll] of company.records.leadingTo('BatchCloth', 'shipmentItemId', line!.id).entries())
      company.records.put({
        ...roll,
        unifieldLabelValue: 30 - at,
        unifieldDeductValue: 0,
        dyeVat: { id: `${at}`, vatNum: '26-1', vatCount: 3 - at },
      });
    store.dispatch(printSetting.printSettingSuccess({ needShowDyeVatMode }));
    await openScreen('DefaultYardDocument', { data: { id } });
    // The pattern is anchored at both ends, so it finds the bare figures of the rolls and passes
    // over longer texts such as a total with its unit. The matches come in the order in which they
    // are drawn.
    const rolls = () => screen.getAllByText(/^(28|29|30)$/).map(({ props }) => props.children);
    await screen.findByText('28');
    expect(rolls()).toEqual(['30', '29', '28']);
    await tap('设置');
    await tap('卷号排序');
    await tap('关闭');
    await waitFor(() => expect(rolls()).toEqual(['28', '29', '30']));
  },
);

// The order's single roll of 30 metres makes up the whole sum, one roll and one unit.
test('what was received for an order is summed up in the units that it has', async () => {
  store.dispatch(printSetting.printSettingSuccess({ modeType: true }));
  await openScreen('OrderReceptionStatementDocument', { data: { id: order() } });
  await screen.findByText('总计 1 匹，30 米。');
});

// `undefined` stands for no capitals at all: the query then gives null, and the optional chain
// turns that into undefined. The sum is 30 × 10 = 300 in either currency, so only the wording
// differs.
test.each([
  ['rmb', '10 元/米', '300.00 元', '叁佰元整'],
  ['usd', '10 美元/米', '300.00 美元', undefined],
])(
  'a statement in %s names its own currency; only yuan are written in capitals',
  async (unit, price, sum, capitals) => {
    await openScreen('DefaultYardDocument', { data: { id: shipment(unit) }, isPriceMode: true });
    await screen.findByText(price);
    expect(screen.getByText(sum)).toBeOnTheScreen();
    expect(screen.queryByText(/佰/)?.props.children).toBe(capitals);
  },
);

// At a rate of 7 the sum is 300 + 300 × 7 = 2400, and the line below it keeps both original
// amounts. The rate has to exist before the screen opens.
test('a statement of shipments in two currencies tells what its sum was converted from', async () => {
  company.create('ExchangeRate', { currencyUnit: 'usd', toCurrencyUnit: 'rmb', exchangeRate: 7 });
  // `map` also passes an index and the array, which `shipment` ignores because it takes one
  // parameter. A second parameter added to it would silently receive the index here.
  const ids = ['rmb', 'usd'].map(shipment);
  await openScreen('DefaultYardDocument', { ids, merge: 'combinedShipment', isPriceMode: true });
  await screen.findByText('2400.00 元');
  screen.getByText('300 元，300 美元');
});

// The unpriced line still counts in the quantities, 30 + 10.5 = 40.5 metres in 2 rolls, but adds
// nothing to the money: 2 × 10.5 = 21.
test('what went to a factory without a price costs nothing, not 0', async () => {
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  const { id } = company.create('RawClothsShipment', { status: 'shipped' });
  for (const [price, receivedQuantity] of [
    [undefined, 30],
    [2, 10.5],
  ])
    company.create('RawClothsShipmentItem', {
      shipmentId: id,
      productVariantId: variant.id,
      quantityUnit: 'meter',
      currencyUnit: 'rmb',
      batchQuantity: receivedQuantity,
      shippedCount: 1,
      price,
    });
  await openScreen('RawClothsShipmentDocument', { data: { id }, isPriceMode: true });
  await screen.findByText('合计：2 匹 40.5 米');
  expect(screen.getByText('21.00 元')).toBeOnTheScreen();
  // A string is compared with the whole text, so '0 元' would be found only where an amount of
  // exactly zero was written out, not within a larger sum.
  expect(screen.queryByText('0 元')).toBeNull();
});

// Clearing the price with null, not 0, is what marks it as not agreed. The vat's number is awaited
// first, so the missing zero is checked on a table that has been drawn.
test('what was sent before its price was agreed costs nothing, not 0, by vat, too', async () => {
  const id = shipment('rmb');
  const [line] = company.records.leadingTo('ShipmentItem', 'shipmentId', id);
  company.update('ShipmentItem', line!.id, { price: null });
  store.dispatch(printSetting.printSettingSuccess({ needShowDyeVatMode: true }));
  await openScreen('DefaultYardDocument', { data: { id }, isPriceMode: true });
  await screen.findByText('26-1');
  expect(screen.queryByText('0 元')).toBeNull();
});

// The product 12.1 × 8.35 = 101.035 is rounded to 101.04 on the line. The total is expected to be
// the same figure, and so is the sum in capitals, which ends in four fen.
test('goods that go back to a supplier are told as agreed until they leave, and their amounts make up the total', async () => {
  const productVariantId = company.create('ProductVariant', {
    name: 'P105',
    quantityUnit: 'kg',
    variantCategory: 'material',
  }).id;
  const { id } = company.create('PurchaseRefund', {
    currencyUnit: 'rmb',
    items: [{ productVariantId, quantity: 12.1, quantityUnit: 'kg', price: 8.35, rawNum: 'L7' }],
  });
  await openScreen('PurchaseRefundDocument', { id, isPriceMode: true });
  for (const text of ['合计：12.1 公斤', '12.1 公斤', '壹佰零壹元肆分']) await screen.findByText(text);
  expect(screen.getAllByText('101.04 元')).toHaveLength(2);
  expect(screen.getAllByText('批号')[0]).toBeOnTheScreen();
});

// The 130 entries do not fit in one page of the query, so a total of 130 × 10 = 1300 is right only
// if the second page was fetched as well.
test('a long account is shown when all of it has come, and all that stands on it is of the same days', async () => {
  const { id } = company.create('Customer', { name: '华光服饰' });
  for (let day = 0; day < 130; day++)
    company.create('Receivable', { customerId: id, amount: 10, currencyUnit: 'rmb', debtAt: '2026-03-09' });
  // Held before opening and released only afterwards, so the screen has to pass through a state in
  // which its first page is still on the way.
  const answer = hooks.hold('statementTransactions');
  await openScreen('CustomerReceivableDocument', {
    transactionerId: id,
    transactionerType: 'Customer',
    startDate: '2026-03-01',
    endDate: '2026-03-31',
  });
  answer();
  await screen.findByText('期间：2026-03-01 至 2026-03-31');
  await screen.findByText(/^期间收到的未使用定金：/);
  await tap('设置');
  await tap('显示总计');
  await tap('关闭');
  await waitFor(() => expect(screen.getAllByText('1300').length).toBeGreaterThan(0));
  const asked = (name: string) => hooks.log.filter(({ operation }) => operation === name);
  // The exact list proves that each page was asked for once and in order. The deposits must carry
  // the same dates as the entries, or the statement would mix two periods.
  expect(asked('statementTransactions').map(({ variables }) => variables!.page)).toEqual([1, 2]);
  expect(asked('depositsForTransaction').at(-1)!.variables).toMatchObject({
    startDate: '2026-03-01',
    endDate: '2026-03-31',
  });
});

// The deposit of 300 must not count beside the advance that uses it. Money in is 300 + 250 = 550,
// less 100 given back makes 450, which leaves 50 of the 500 open; counting the deposit as well
// would make it 750.
test('the totals of an account agree with what is open: money paid in advance counts once it is used', async () => {
  const { id: customerId } = company.create('Customer', { name: '华光服饰' });
  const of = { customerId, currencyUnit: 'rmb' };
  const { id: receivableId } = company.create('Receivable', { ...of, amount: 500, debtAt: '2026-03-09' });
  company.create('Deposit', { ...of, depositAmount: 300, settledAt: '2026-03-01' });
  const pay = (about: object) =>
    company.create('ReceivableItem', { ...of, receivableId, receivedAt: '2026-03-10', ...about });
  pay({ amount: 300, type: 'advance' });
  pay({ amount: 250, type: 'normal' });
  pay({ amount: -100, type: 'refund' });
  const params = { transactionerId: customerId, transactionerType: 'Customer' };
  store.dispatch(printSetting.printSettingSuccess({ transactions_customer: false }));
  await openScreen('CustomerReceivableDocument', params);
  // Before the totals are switched on, -100 stands in its own row. Afterwards it is expected
  // twice, the second time as a total apart from the 550.
  await screen.findByText('-100');
  await tap('设置');
  await tap('显示总计');
  await tap('关闭');
  for (const text of ['总计', '550', '剩余应收：50 元']) await screen.findByText(text);
  expect(screen.getAllByText('-100')).toHaveLength(2);
  await openScreen('TransactionStatementDocument', params);
  await tap('设置');
  await tap('显示总计');
  // The five entries are the receivable, the deposit and the three payments. The deposit is
  // counted as an entry, but its 300 is not added to what was received.
  await screen.findByText('总计：5 笔，应收 500 元，已收和抵扣 450 元，未收 50 元');
  // Of what was paid in ten days, some was billed before.
  await openScreen('TransactionStatementDocument', { ...params, startDate: '2026-03-10' });
  await tap('设置');
  await tap('显示总计');
  // From 10 March on only the three payments remain, as the debt is of the 9th and the deposit of
  // the 1st. Billed is therefore 0 against 450 received, and the expected line ends there, with no
  // open amount.
  await screen.findByText('总计：3 笔，应收 0 元，已收和抵扣 450 元');
});

// A failed page belongs to the currency in which it was asked for. After a switch to dollars the
// account must load afresh and not show the earlier failure.
test('the rest of an account that failed to come is no failure of the same account in another currency', async () => {
  const { id: customerId } = company.create('Customer', { name: '华光服饰' });
  for (let day = 0; day < 101; day++)
    company.create('Receivable', { customerId, amount: 10, currencyUnit: 'rmb', debtAt: '2026-03-09' });
  // The first request is held and the failure is queued for the one after it, so page 1 arrives
  // and the rest does not. With 101 entries there is just enough for a second page.
  const first = hooks.hold('statementTransactions');
  hooks.next({ message: '服务器繁忙' }, 'statementTransactions');
  await openScreen('CustomerReceivableDocument', {
    transactionerId: customerId,
    transactionerType: 'Customer',
  });
  first();
  await screen.findByText('加载失败');
  await tap('请输入关键词');
  await tap('美元');
  // No exchange rate is created in this test, so the figure stays 101 × 10 = 1,010 under the new
  // currency.
  await screen.findByText('剩余应收：1,010 美元');
  await screen.findByText('折算：原为元的金额已折合成美元');
});

// The only debt is of February, so March has no entries and the 10 dollars must appear as the
// opening balance. The note on conversion has to come from that balance alone.
test('a month of an account is told in another currency, also where nothing came of it', async () => {
  const { id: customerId } = company.create('Customer', { name: '华光服饰' });
  company.create('Receivable', { customerId, amount: 10, currencyUnit: 'usd', debtAt: '2026-02-09' });
  await openScreen('CustomerReceivableDocument', {
    transactionerId: customerId,
    transactionerType: 'Customer',
    startDate: '2026-03-01',
    endDate: '2026-03-31',
  });
  await screen.findByText('折算：原为美元的金额已折合成元');
  // The period is checked before the currency changes and again after it, since choosing another
  // currency must not drop the chosen dates.
  screen.getByRole('button', { name: '时间：2026-03-01 ~ 2026-03-31' });
  await tap('请输入关键词');
  await tap('美元');
  for (const fact of ['期间：2026-03-01 至 2026-03-31', '期初欠款：10 美元', '剩余应收：10 美元'])
    await screen.findByText(fact);
});

// With 45 rolls and 60 to a page only one page is left. Staying on page 2 after the change would
// ask for rolls past the end, so the request has to return to page 1.
test('rolls in fewer columns begin with their first page again', async () => {
  const { id } = company.create('ReceptionItem', {});
  for (let at = 0; at < 45; at++) company.create('BatchCloth', { receptionItemId: id, gramWeight: 200 + at });
  await openScreen('ReceptionItemYardDocument', { item: { id, productVariant: { name: 'JC01' } } });
  await screen.findAllByText('共 2 页  当前第 1 页');
  await tap('下一页');
  await screen.findAllByText('共 2 页  当前第 2 页');
  await tap('设置');
  await tap('显示码数');
  await screen.findAllByText('共 1 页  当前第 1 页');
  expect(hooks.asked('receptionItemRolls')).toMatchObject({ page: 1, perPage: 60 });
});

// The debt of 250 falls on the day before March begins, so it opens both periods. March adds
// nothing and ends at 250; April adds 30 and ends at 280.
test('a statement begins with what was owed before its period, also where nothing came of it', async () => {
  const { id } = company.create('Factory', { name: '越隆印染' });
  const owe = (amount: number, debtAt: string) =>
    company.create('Payable', {
      receiverId: id,
      receiverType: 'Factory',
      amount,
      currencyUnit: 'rmb',
      debtAt,
    });
  owe(250, '2026-02-28');
  const open = (startDate: string, endDate: string) =>
    openScreen('PayableStatisticsDocument', {
      transactionerId: id,
      transactionerType: 'Factory',
      startDate,
      endDate,
    });
  await open('2026-03-01', '2026-03-31');
  for (const fact of ['收款方：越隆印染', '期初欠款：250 元', '剩余待付：250 元'])
    await screen.findByText(fact);
  owe(30, '2026-04-09');
  await open('2026-04-01', '2026-04-30');
  for (const fact of ['期初欠款：250 元', '剩余待付：280 元', '280']) await screen.findByText(fact);
});

// The account is kept in yuan, but prices stay at 2.5 dollars. The return of 12 metres comes to 12
// × 2.5 × 7 = 210 and is shown as -210, with a quantity of -12, although only money was given
// back.
test('the account of a supplier tells prices in the currency in which they were agreed, and goods that only money came back for', async () => {
  company.create('ExchangeRate', { currencyUnit: 'usd', toCurrencyUnit: 'rmb', exchangeRate: 7 });
  const { id: shipperId } = company.create('Supplier', { name: '华孚色纺' });
  const of = { shipperType: 'Supplier', shipperId, currencyUnit: 'usd' };
  const line = { productVariantId: cloth(), quantityUnit: 'meter', price: 2.5 };
  // Both records are run through the server's own billing rule, so the amounts on the account are
  // worked out by it and not typed in by the test.
  bill(
    company,
    company.create('RawClothsReception', {
      ...of,
      status: 'arrived',
      items: [{ ...line, purchasedQuantity: 40 }],
    }),
  );
  const refund = { ...of, status: 'financial_finished', refundType: 'financial' };
  bill(company, company.create('PurchaseRefund', { ...refund, items: [{ ...line, quantity: 12 }] }));
  await openScreen('PayableStatisticsDocument', {
    transactionerId: shipperId,
    transactionerType: 'Supplier',
  });
  await waitFor(() => expect(screen.getAllByText('2.5 美元')).toHaveLength(2));
  for (const text of ['40 米', '-12', '-210']) screen.getByText(text);
});

/**
 * Reads four columns for one entry of -5 and returns their values in a fixed order, which the rows
 * of expected values below follow. The entry has just the two fields given here, so the cast holds
 * only while these columns read no others.
 */
const columnOf = (columns: typeof customerColumns, detailedType: string) =>
  ['amount', 'itemsAmount', 'deduction', 'refund'].map((name) =>
    columns
      .find(({ dataIndex }) => dataIndex === name)!
      .value({ detailedType, amount: -5 } as TransactionFragment),
  );

// Each type fills at most one of the four columns, and the others hold a dash, so no amount is
// counted twice across a row. The sign is kept as it came, and an `AccountChange` fills none of
// them.
test.each([
  ['Payable', [-5, '-', '-', '-']],
  ['PurchaseRefundItem', [-5, '-', '-', '-']],
  ['PayableItem', ['-', -5, '-', '-']],
  ['DepositChange', ['-', -5, '-', '-']],
  ['Deduction', ['-', '-', -5, '-']],
  ['Refund', ['-', '-', '-', -5]],
  ['AccountChange', ['-', '-', '-', '-']],
])('the company owes: the amount of a %s stands in its own column', (type, amounts) => {
  expect(columnOf(payableColumns, type)).toEqual(amounts);
});

// The columns are part of the query, so choosing another one must send a new request and not
// merely redraw the old report.
test('the quality report of a line is drawn with the columns chosen', async () => {
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  const order = company.create('Order', { items: [{ productVariantId: variant.id, quantity: 30 }] });
  const [line] = company.list(order, 'items');
  await openScreen('OrderItemBatchClothDocument', { itemId: line.id, itemType: 'OrderItem' });
  // Takes the latest request each time it is called. It needs at least one in the log, which is
  // why the first is awaited before `before` is read.
  const asked = () => hooks.log.filter(({ operation }) => operation === 'qcReport').at(-1)!.variables;
  await waitFor(() => expect(hooks.count('qcReport')).toBe(1));
  await tap('设置');
  const before = asked();
  await tap('显示缸号');
  await waitFor(() => expect(asked()).not.toEqual(before));
});
