import { screen, userEvent, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, signInAs, tap } from '@/Shell/testing';

/** An order type with three statuses, and an order of 100 m for each status that is named. */
function setup(...standings: string[]) {
  const { id: orderTypeId } = company.create('OrderType', { name: '大货订单' });
  const statuses = Object.fromEntries(
    ['待确认', '生产中', '已发货'].map((name) => [name, company.create('OrderStatus', { orderTypeId, name }).id]),
  );
  const product = company.create('Product', { name: 'JC01', title: '府绸' });
  const variant = company.create('ProductVariant', { productId: product.id, name: 'JC01', quantityUnit: 'meter' });
  const orders = standings.map((standing, index) => {
    const customer = company.create('Customer', { name: `客户${index + 1}` });
    const order = company.create('Order', {
      orderTypeId,
      orderNumber: `XS-${index + 1}`,
      statusId: statuses[standing],
      customerId: customer.id,
      sellerIds: [],
    });
    company.create('OrderItem', {
      orderId: order.id,
      productVariantId: variant.id,
      quantity: 100,
      quantityUnit: 'meter',
      cost: 12.5,
      priceUnit: 'rmb_meter',
    });
    return order;
  });
  const open = () =>
    openScreen('Order', {
      defaultFilterValue: { orderTypeId, orderStatusId: statuses['待确认'], completed: false },
    });
  return { orderTypeId, statuses, orders, open };
}

const tabs = (options?: { selected: boolean }) =>
  screen
    .queryAllByRole('tab', options)
    .flatMap((tab) => tab.queryAll(({ type }) => type === 'Text'))
    .map(({ children }) => children[0]);

const asked = () => hooks.log.findLast(({ operation }) => operation === 'orders')?.variables;

test('x', async () => {
  const { open } = setup('待确认', '待确认', '生产中');
  await open();
  await waitFor(() => expect(tabs()).toHaveLength(4));
  console.log(tabs(), asked());
  await waitFor(() => expect(screen.getByText('客户1')).toBeOnTheScreen());
  await tap('只看逾期订单');
  await waitFor(() => expect(tabs({selected: true})).toEqual(['全部订单 ( 3 )']));
  console.log(tabs({selected:true}), asked(), hooks.log.map(x=>x.operation));
});
