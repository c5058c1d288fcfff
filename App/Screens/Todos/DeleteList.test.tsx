import { screen, waitFor } from '@testing-library/react-native';
import { company, openScreen, reports, signInAs, tap } from '@/Shell/testing';
import store from '@/Store/store';

const shown = () => store.getState().nav.routes.map((route: { routeName: string }) => route.routeName);

/** An order with a production that has a roll, and a roll of its own. */
function setup() {
  const { id: orderTypeId } = company.create('OrderType', { name: '大货订单' });
  const { id: customerId } = company.create('Customer', { name: '云裳服饰' });
  const order = company.create('Order', { orderTypeId, customerId, orderNumber: 'XS-1' });
  const { id: productVariantId } = company.create('ProductVariant', { name: 'JC01' });
  const production = company.create('Production', { orderId: order.id, productVariantId });
  const roll = company.create('BatchCloth', { orderId: order.id, productVariantId, code: '2027010100' });
  return { order, production, roll };
}

test('what keeps an order from being voided goes one by one, then the order itself', async () => {
  const { order } = setup();
  const onRefetch = jest.fn();
  await openScreen('DeleteList', { id: order.id, destroyingType: 'Order', onRefetch });

  await tap('生产计划（1）');
  expect(screen.queryByText('作废数据')).toBeNull();
  await tap('作废 JC01');
  await tap('确认');
  await waitFor(() => expect(screen.queryByText('生产计划（1）')).toBeNull());
  await tap('布匹（1）');
  await tap('作废 2027010100');
  await tap('确认');
  await waitFor(() => expect(onRefetch).toHaveBeenCalledTimes(2));

  await tap('作废数据');
  await tap('确认作废');
  await waitFor(() =>
    expect(company.all('Order')).not.toContainEqual(expect.objectContaining({ id: order.id })),
  );
  expect(reports).toEqual(Array(3).fill('success 作废单项成功'));
  expect(shown()).not.toContain('DeleteList');
});

test('who may not know the customers sees the records in the way without their names', async () => {
  const { id: customerId } = company.create('Customer', { name: '云裳服饰' });
  const order = company.create('Order', { orderNumber: 'XS-2', customerId });
  company.create('Shipment', { number: 'CC-2', customerId, orderId: order.id });
  await signInAs('马小军');
  await openScreen('DeleteList', { id: order.id, destroyingType: 'Order' });
  await tap('出仓单（1）');
  await screen.findByText('CC-2');
  expect(screen.queryByText('云裳服饰')).toBeNull();
});
