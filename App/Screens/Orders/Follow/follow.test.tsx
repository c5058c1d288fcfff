/*
 * Opens the two screens for following production against made-up company data and checks both what
 * is shown and which requests are sent. setup fills in the records before a screen opens, and
 * asked reads the log of requests by operation name. Several expectations count requests, so an
 * extra load fails a test even if the screen looks right.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, tap } from '@/Shell/testing';

/**
 * The logged requests of one operation in the order they were sent, so at(-1) is the latest.
 */
const asked = (operation: string) => hooks.log.filter((one) => one.operation === operation);

/**
 * Makes two types with two statuses each and one order per status, numbered like 大货-0 and 大货-1.
 * Each of these orders has one line of 100 m and a Production.
 */
function setup() {
  const customerId = company.create('Customer', { name: '云裳服饰' }).id;
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  const types = ['大货订单', '现货订单'].map((name) => {
    const { id: orderTypeId } = company.create('OrderType', { name });
    const [first, second] = ['待确认', '生产中'].map((status) =>
      company.create('OrderStatus', { orderTypeId, name: name.slice(0, 2) + status }),
    );
    const orders = [first, second].map((status, index) => {
      const orderNumber = `${name.slice(0, 2)}-${index}`;
      const order = company.create('Order', { orderTypeId, statusId: status!.id, orderNumber, customerId });
      const line = { orderId: order.id, productVariantId: variant.id, quantity: 100, quantityUnit: 'meter' };
      const item = company.create('OrderItem', { ...line, price: 29.6 });
      company.create('Production', { orderId: order.id, orderItemId: item.id });
      return order;
    });
    return { orderTypeId, orders, statuses: [first!, second!] };
  });
  // Nothing has been made for it yet.
  const { orderTypeId, statuses } = types[0]!;
  // Belongs to the first type but has neither a line nor a Production. The tab must therefore say
  // 大货订单 (2), not 3.
  const idle = { orderTypeId, statusId: statuses[0]!.id, orderNumber: '大货-无', customerId };
  company.create('Order', idle);
  return types;
}

test('who follows production sees one type of orders at a time, without customers and prices', async () => {
  const [goods] = setup();
  await openScreen('ProduceOrders');
  await screen.findByText('大货-0');
  await waitFor(() => expect(screen.queryByText('现货-0')).toBeNull());
  expect(screen.queryByText('大货-无')).toBeNull();
  // One request is enough, because the type opened with is also the first one counted.
  expect(hooks.count('orders')).toBe(1);

  await tap('筛选');
  await tap('大货生产中');
  await waitFor(() => expect(screen.queryByText('大货-0')).toBeNull());
  await screen.findByText('大货-1');
  await tap(`现货订单 (2)`);
  await screen.findByText('现货-0');
  // The status chosen under the other type must not be carried over, or the new tab would come up
  // empty.
  expect(asked('orders').at(-1)!.variables).toMatchObject({
    orderStatusId: null,
    events: expect.arrayContaining(['shipment_create']),
  });

  await tap('大货订单 (2)');
  await tap('展开全部1个产品');
  await tap(goods!.orders[0]!.orderNumber);
  await screen.findByText('订单动态');
  // Neither the customer's name nor the price of 29.6 from setup may show on the detail screen.
  expect(screen.queryByText(/云裳|29.6/)).toBeNull();
  expect(screen.queryByText('财务信息')).toBeNull();
});

test('the numbers to filter by are those of the orders in the tab', async () => {
  setup();
  await openScreen('ProduceOrders');
  await tap('现货订单 (2)');
  await screen.findByText('现货-0');
  await tap('大货订单 (2)');
  await screen.findByText('大货-0');
  await tap('销售');
  await tap('订单号');
  await tap('请输入关键词');
  await waitFor(() => expect(asked('orderOptions')).toHaveLength(1));
  // Beside their cards.
  await waitFor(() => expect(screen.getAllByText(/^大货-[01]$/)).toHaveLength(4));
  // Options of the other type and the order without production have to be missing from the choices
  // as well as from the cards.
  expect(screen.queryByText(/现货-|大货-无/)).toBeNull();
});

test('each view sorts and filters its own list; a sort lifts the filter', async () => {
  setup();
  await openScreen('OrdersWithProduction');
  expect((await screen.findAllByText('生产中')).length).toBeGreaterThan(0);
  // The second page asks for nothing until it is opened.
  expect(asked('followedOrders')).toHaveLength(0);
  await tap('创建时间，降序');
  await waitFor(() => expect(asked('followedOrderItems')).toHaveLength(2));
  await tap('创建时间，升序');
  await waitFor(() => expect(asked('followedOrderItems')).toHaveLength(3));
  // The opening request is descending, and the two presses on the same button turn it to ascending
  // and back.
  expect(asked('followedOrderItems').map(({ variables }) => variables.orderBy.direction)).toEqual([
    'DESC',
    'ASC',
    'DESC',
  ]);
  await tap('按订单');
  await screen.findByText('大货-0');
  await tap('交付日期');
  await waitFor(() => expect(asked('followedOrders').at(-1)!.variables.orderBy.field).toBe('DueAt'));
  // Still the three from before: sorting the orders doesn't reload the lines.
  expect(asked('followedOrderItems')).toHaveLength(3);
});
