/*
 * Drives the dashboard and its reports through the screen, against a made-up company whose records
 * the tests create. sell lays down the whole chain from customer to shipped cloth, and the tests
 * then open a screen, tap by visible text and check what is shown, which route is reached or what
 * was asked of the server. Records and prepared errors must be in place before the screen opens,
 * as opening it starts the loading.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { blank, company, hooks, openScreen, signInAs, tap } from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';

/**
 * The tab is required only when the navigator asks for the component, not when the tests are
 * loaded.
 */
const tab = { Tab: { getComponent: () => require('./DashboardTab').DashboardTab } };
const today = () => formatDate(new Date());

/** An order of today, in dollars, and what has left for it. */
function sell(name: string, quantity: number) {
  // Each call creates a customer and a variant of its own, so two sales never share a ranking row
  // by customer.
  const customer = company.create('Customer', { name });
  const variant = company.create('ProductVariant', { name: '斜纹布', quantityUnit: 'meter' });
  // Order and shipment use the same line: 100 meters at 2 make 200 dollars, and at the rate of 7
  // they count as 1,400 in the main currency.
  const line = { productVariantId: variant.id, quantity, quantityUnit: 'meter', price: 2 };
  const money = { currencyUnit: 'usd', exchangeRate: 7, customerId: customer.id };
  const order = company.create('Order', { ...money, orderedAt: today(), items: [line] });
  // The shipment refers to the item of the order, so the order has to exist first.
  const [orderItem] = company.list(order, 'items');
  const shipment = company.create('Shipment', {
    ...money,
    orderId: order.id,
    number: `CK ${name}`,
    batchCategory: 'goods',
    shippedAt: company.now(),
    items: [{ ...line, orderItemId: orderItem.id }],
  });
  // The piece of cloth hangs on the item of the shipment, whose id is known only now.
  company.create('BatchCloth', {
    productVariantId: variant.id,
    unifieldLabelValue: quantity,
    unifieldLabelUnit: 'meter',
    shipmentItemId: company.list(shipment, 'items')[0].id,
    stockStatus: 'shipped',
  });
  return customer;
}

/**
 * The dashboard opens with yesterday, so the button to tap carries yesterday's date, one day of
 * 86,400,000 milliseconds back. The choice takes effect with 确定.
 */
async function chooseToday() {
  await tap(`统计时间 ${formatDate(new Date(Date.now() - 86_400_000), 'YYYY年MM月DD日')}`);
  await tap('今日');
  await tap('确定');
}

/**
 * Counts the logged entries that contain the name anywhere in their JSON, so a longer name that
 * includes it counts as well.
 */
const asked = (name: string) => hooks.log.filter((entry) => JSON.stringify(entry).includes(name)).length;

test('a figure of today leads to the records behind it, and foreign money counts in the main currency', async () => {
  const customer = sell('华彩', 100);
  sell('嘉隆', 40);
  await openScreen('Tab', {}, { ...tab, CustomerDetail: blank });
  await chooseToday();
  await waitFor(() => screen.getByText('1,400 元'));
  await tap('销售金额');
  // Both sales together: 100 × 2 × 7 = 1400 and 40 × 2 × 7 = 560 make 1960.
  screen.getByText(/^1960/);

  await tap('华彩');
  // The customer's page is told where the tap came from and gets the same day as start and end.
  await waitFor(() =>
    expect(currentRoute()?.params).toMatchObject({
      id: customer.id,
      fromRoute: 'DashboardSale',
      startDateDashboardSale: today(),
      endDateDashboardSale: today(),
    }),
  );
});

test('what is chosen while a sheet still closes adds to what was chosen there', async () => {
  await openScreen('Tab', {}, tab);
  await chooseToday();
  // Tapped right after the sheet was confirmed. The request must hold both choices, the day and
  // the lifted category; a change based on older state would bring yesterday back.
  await tap('全部');
  await waitFor(() =>
    expect(hooks.asked('dashboardSale')).toMatchObject({ dateInterval: 'day', productCategory: null }),
  );
});

test('orders are ranked by whoever is in charge of them, too', async () => {
  sell('华彩', 100);
  const [order] = company.all('Order');
  const { id } = company.create('Employee', { name: '沈方圆' });
  // This entry of the order's history is what names the employee as the one in charge.
  company.create('OrderStatusHistory', { orderId: order!.id, customApproverIds: [id] });
  await openScreen('Tab', {}, tab);
  await chooseToday();
  await tap('客户');
  await tap('负责人');
  await tap('确定');
  await screen.findByText('沈方圆');
});

test('figures that could not be loaded are no zeros', async () => {
  // Prepared before the screen opens, since the first request for the sales is the one that has to
  // fail.
  hooks.next({ code: 500, message: '服务器繁忙' }, 'dashboardSale');
  await openScreen('Tab', {}, tab);
  await screen.findByText('服务器繁忙');
  expect(screen.queryByText('0')).toBeNull();
});

test('who may not see amounts sees none, and who may not see the page asks for nothing', async () => {
  sell('华彩', 100);
  // A role without any menu entries, given to an employee who then signs in.
  const role = company.create('Role', { name: 'seller', appMenu: [], appMenuAllowed: [] });
  const seller = company.create('Employee', { name: '新人', roleId: role.id });
  await signInAs(seller.name);
  await openScreen('Tab', {}, tab);
  await tap('仓库');
  // The quantity is awaited first; looking for the missing amount before anything is loaded would
  // prove nothing.
  await waitFor(() => screen.getByText('发货数量'));
  expect(screen.queryByText('发货金额')).toBeNull();
  await tap('财务');
  await waitFor(() => screen.getByText('您无查看权限'));
  // The refusal alone is not enough: the request must not have been sent either.
  expect(asked('dashboardFinance')).toBe(0);
});

test('the report of shipments opens where goods have left, with each customer and his products on demand', async () => {
  // All goods are put into the second warehouse, so opening on the first would show an empty
  // report.
  const [one, other] = ['一号仓', '二号仓'].map((name) => company.create('Warehouse', { name }));
  const customer = sell('华彩', 100);
  const shipment = company.all('Shipment').find(({ customerId }) => customerId === customer.id)!;
  company.update('Shipment', shipment.id, { warehouseId: other!.id });
  await openScreen('CustomerShipmentReport', { defaultFilterValue: { showShippedPrice: true } });
  await tap('展开全部1个产品');
  // 100 meters at 2, here in the currency of the shipment and not converted.
  await waitFor(() => screen.getByText('200 美元'));
  // The first warehouse has no shipments; going back to the second brings the customer's row
  // again.
  await tap(one!.name);
  await screen.findByText('找不到相关信息');
  await tap(other!.name);
  await screen.findByText('展开全部1个产品');
});

test('the report of shipments hands its period on to the shipments of a customer', async () => {
  const customer = sell('华彩', 100);
  const warehouseId = company.create('Warehouse', { name: '一号仓' }).id;
  company.update('Shipment', company.all('Shipment')[0]!.id, { warehouseId });
  // The route hands the period to the report, and the tap on the customer must pass it on
  // unchanged, with customer and warehouse added.
  const period = { shippedStartDate: today(), shippedEndDate: today() };
  await openScreen('CustomerShipmentReport', { defaultFilterValue: period }, { OutStorages: blank });
  await screen.findByText('一号仓');
  await tap('华彩');
  expect(currentRoute()?.params).toMatchObject({
    defaultFilterValue: { ...period, customerId: customer.id, warehouseId },
  });
});

test('the colours of a product are loaded once, and a tap on the tab of the statistics begins anew', async () => {
  sell('华彩', 100);
  const product = company.create('Product', { name: 'JC01' });
  // Ties the sold variant to the product and makes it a finished one, the kind that the stock list
  // shows first.
  company.update('ProductVariant', company.all('ProductVariant')[0]!.id, {
    productId: product.id,
    variantCode: 'C0013',
    variantCategory: 'finished',
  });
  await openScreen('StatisticsReport');
  const load = () => hooks.count('productForFinancialReport');
  await tap('展开全部1个产品');
  await screen.findByText('C0013');
  await tap('收起');
  await waitFor(() => expect(screen.queryByText('C0013')).toBeNull());
  await tap('展开全部1个产品');
  await screen.findByText('C0013');
  // Folding and unfolding again must not ask for the colours a second time.
  expect(load()).toBe(1);
  await tap('坯布', 0);
  await waitFor(() => expect(hooks.asked('productsRaw')).toMatchObject({ variantCategory: 'raw' }));
  await tap('销售统计');
  await screen.findByText('华彩');
  // Counted just before the tap on the tab that is already chosen, so that exactly one more
  // request can be told apart from the earlier ones.
  const before = hooks.count('topCustomers');
  await tap('销售统计');
  await waitFor(() => expect(hooks.count('topCustomers')).toBe(before + 1));
  // Who comes back from there still looks at raw cloth.
  const asked = hooks.count('productsRaw');
  await tap('库存统计');
  await waitFor(() => expect(hooks.count('productsRaw')).toBe(asked + 1));
  // The list was mounted anew, yet the kind of goods outlived the visit to the sales.
  expect(hooks.asked('productsRaw')).toMatchObject({ variantCategory: 'raw' });
});
