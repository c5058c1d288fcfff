/*
 * Follows production from the views by order, by product and by part down to the plans behind
 * them. Most tests start from `orderWithPlans`, whose single order and product have two variants
 * with one plan each, so the expected counts are 1 or 2. Besides what is shown, they check the
 * variables of the last query and the parameters of the current route, since these carry the
 * filter from one screen to the next.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { blank, company, hooks, openScreen, tap } from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';

/** An order for two kinds of goods, and a plan for each. */
function orderWithPlans() {
  const type = company.create('OrderType', { name: '大货' });
  const order = company.create('Order', { orderNumber: 'XS1', orderTypeId: type.id, status: 'processing' });
  const product = company.create('Product', { name: 'JC01' });
  // The index ties the names together: the working plan is SC0 with variant C0, the pending one
  // SC1 with variant C1.
  const [working, pending] = (['working', 'pending'] as const).map((status, index) => {
    const variant = company.create('ProductVariant', {
      name: 'JC01',
      variantCode: `C${index}`,
      variantCategory: 'finished',
      productId: product.id,
    });
    // Spread into both the order's line and its plan, so the two agree on variant, quantity and
    // unit.
    const ordered = { productVariantId: variant.id, quantity: 100, quantityUnit: 'meter' };
    const item = company.create('OrderItem', { orderId: order.id, ...ordered });
    return company.create('Production', {
      sn: `SC${index}`,
      status,
      flowType: 'outer',
      orderId: order.id,
      orderItemId: item.id,
      ...ordered,
    });
  });
  // Two statuses go in, so two plans come out; the marks only tell the type checker so.
  return { order, product, working: working!, pending: pending! };
}

test('an order tells how far it is made, and opens its plans', async () => {
  orderWithPlans();
  await openScreen('OrdersWithProductions');
  // Each status has one plan of 100 metres, so the sums would differ if a plan were counted under
  // the wrong one.
  await screen.findByText('生产中 100 米');
  await screen.findByText('排单中 100 米');
  await tap('XS1');
  await screen.findByText('全部生产计划（ 2 ）');
  expect(screen.getByText('SC0')).toBeTruthy();
});

test('orders in production are searched among all, and narrowed to those that are late', async () => {
  orderWithPlans();
  const orderTypeId = company.all('OrderType')[0]!.id;
  // The order of creation matters: `first` is what the screen falls back to later, while the order
  // itself is given `second`.
  const [first, second] = ['待确认', '生产中'].map(
    (name) => company.create('OrderStatus', { name, orderTypeId }).id,
  );
  company.update('Order', company.all('Order')[0]!.id, { statusId: second });
  const scope = { orderTypeId, orderStatusId: second, completed: false };
  await openScreen('OrdersWithProductions', { defaultFilterValue: scope });
  await screen.findByText('XS1');
  // A function, so that each attempt of `waitFor` reads the latest query and not the one from the
  // start.
  const asked = () => hooks.asked('ordersWithProductionInfo');
  expect(asked()).toMatchObject({ completed: false });
  await tap('只看逾期订单');
  await waitFor(() =>
    expect(asked()).toMatchObject({ orderStatusId: null, completed: false, overdue: true }),
  );
  await tap('只看逾期订单');
  // Switching the filter off leads to the first status of the order type, not to the one that the
  // screen was opened with.
  await waitFor(() =>
    expect(asked()).toMatchObject({ orderStatusId: first, completed: false, overdue: null }),
  );
  await tap('创建时间');
  // Pressing the date filter lifts the limit to unfinished orders, so `completed` goes from false
  // to null.
  await waitFor(() => expect(asked()).toMatchObject({ completed: null }));
});

test('the plans of an order’s line come back once no other order is looked for', async () => {
  const { working } = orderWithPlans();
  // This order has no plans, so choosing it must bring the count to 0.
  company.create('Order', { orderNumber: 'XS2' });
  const defaultFilterValue = { allOrderItemId: working.orderItemId, status: null };
  await openScreen('OrdersWithProductionDetail', { defaultFilterValue });
  await screen.findByText('全部生产计划（ 1 ）');
  await tap('工厂', 0);
  await tap('订单号', 0);
  await tap('请输入关键词');
  await tap('XS2');
  await screen.findByText('全部生产计划（ 0 ）');
  // Pressing the heading drops the order that was looked for, and the line given on opening
  // applies again: the count returns from 0 to 1.
  await tap('全部生产计划（ 0 ）');
  await screen.findByText('全部生产计划（ 1 ）');
});

test('goods in production lead from the product over its variants to their plans', async () => {
  const { product, pending } = orderWithPlans();
  await openScreen('ProductionProducts');
  await screen.findByText('产品（ 1 ）规格（ 2 ）');
  await tap('JC01');
  await screen.findByText('规格（ 2 ）');
  expect(currentRoute()?.params).toMatchObject({ productId: product.id });
  // C1 is the variant of the pending plan, so the route has to carry that plan's variant and the
  // list has to show SC1.
  await tap('C1');
  await screen.findByText('全部生产计划（ 1 ）');
  expect(currentRoute()?.params).toMatchObject({
    defaultFilterValue: { productVariantId: pending.productVariantId },
  });
  expect(screen.getByText('SC1')).toBeTruthy();
});

test('parts of plans leave their factories together; what is booked is no longer ticked', async () => {
  const { working } = orderWithPlans();
  for (const sn of ['K1', 'K2']) {
    const { productVariantId, orderId } = working;
    // `scheduledFromId` makes these records parts of the working plan, 40 metres each.
    const part = { sn, scheduledFromId: working.id, status: 'working', flowType: 'outer', quantity: 40 };
    company.create('Production', { ...part, productVariantId, orderId, quantityUnit: 'meter' });
  }
  // A blank screen stands where the booking form would open, so the test can look at what the form
  // is handed and report the booking itself.
  const more = { CreateReceptionOrFactoryStockFromProduction: blank };
  await openScreen('ProductionSubordinates', undefined, more);
  await screen.findByText('K2');
  await tap('批量出厂');
  await tap('全选');
  await tap('批量出厂 ( 2 )');
  const { data } = currentRoute()!.params!;
  // The part created last comes first, and the form gets the whole selection at once.
  expect(data).toMatchObject({ status: 'working', product: [{ sn: 'K2' }, { sn: 'K1' }] });
  // Calls back as the form would after booking. `act` is needed because this updates the list
  // without a press that would wait for it.
  await act(async () => data.booked());
  // The button carries a count only while something is ticked, so its absence shows that the
  // selection was cleared.
  await waitFor(() => expect(screen.queryByText(/^批量出厂 \(/)).toBeNull());
});
