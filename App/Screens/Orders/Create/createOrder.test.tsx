import { screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, tap } from '@/Shell/testing';
import type { NavRoute } from '@/Store/nav';
import orderFormDraft from '@/Store/orderFormDraft';
import shoppingCart from '@/Store/shoppingCart';
import store from '@/Store/store';
import type { OrderValue } from '../orderValue';
import { linesFromRecords } from './linesFromRecords';

const page = { getComponent: () => () => null };
const open = (params?: object) =>
  openScreen('CreateOrder', params, { OrderDetail: page, AuditingOrderDetail: page, Order: page });

/** A company with one type of order, a customer and two colours of a cloth. */
function setup({ columns = [], ...status }: { columns?: object[]; needCustomApprove?: boolean } = {}) {
  const manager = company.all('Employee').find(({ name }) => name === '王建国')!;
  const optionalColumnIds = columns.map((column) => company.create('OptionalColumn', column).id);
  const orderType = company.create('OrderType', { name: '大货订单', optionalColumnIds });
  const start = { orderTypeId: orderType.id, name: '待确认', isInit: true, approverIds: [manager.id] };
  company.create('OrderStatus', { ...start, ...status });
  const product = company.create('Product', { name: 'JC0001' });
  const variants = ['米白', '藏青'].map((name) =>
    company.create('ProductVariant', { name, productId: product.id, quantityUnit: 'meter' }),
  );
  return { manager, orderType, variants, customer: customerNamed('云裳', '张三') };
}

function customerNamed(name: string, contact: string) {
  const customer = company.create('Customer', { name, taxInclusive: true, customerType: 'month' });
  const owner = { contactableId: customer.id, contactableType: 'Customer' };
  company.create('Contact', { name: contact, mobile: `138-${contact}`, ...owner });
  const place = { province: '浙江省', city: '绍兴市', street: `${name}路 1 号` };
  company.create('Address', { ...place, addressableId: customer.id, addressableType: 'Customer' });
  return customer;
}

const rmb = { value: 'rmb', label: '元' };

/** A draft in which only the confirmation is missing: 100 m of each colour at 12.5. */
function fillDraft({ variants, customer }: ReturnType<typeof setup>, more: OrderValue = {}) {
  const base: OrderValue = {
    organization_id: { value: customer.id, label: customer.name },
    currencyUnitAndExchangeRate: { picker: rmb, text: '1' },
    ...more,
  };
  const lines = variants.map(({ id, name }) => [
    id,
    { id, name, quantity: 100, price: '12.5', tax_rate: '13', unit: { value: 'meter', label: '米' } },
  ]);
  store.dispatch(orderFormDraft.orderFormValuesDraft(base));
  store.dispatch(orderFormDraft.orderFormSaveProducts(linesFromRecords(Object.fromEntries(lines))));
  store.dispatch(shoppingCart.addItems(Object.fromEntries(variants.map(({ id }) => [id, { id }]))));
}

const draft = () => store.getState().orderFormDraft;
const cart = () => Object.keys(store.getState().shoppingCart.items);
const shown = ({ nav } = store.getState()): NavRoute => {
  let route: NavRoute = { key: '', routeName: '', ...nav };
  while (route.routes) route = route.routes[route.index!]!;
  return route;
};
const input = () => hooks.log.findLast(({ operation }) => /reateOrders?$/.test(operation))!.variables.input;

beforeEach(() => {
  store.dispatch(orderFormDraft.orderFormClearDraft());
  store.dispatch(shoppingCart.removeAllItems());
});

test('two quick taps make one order, and leave an empty wizard', async () => {
  const own = setup();
  const refetch = jest.fn();
  fillDraft(own);
  await open({ callback: refetch });
  await screen.findByText('大货订单');
  await tap('下一步');
  await Promise.all([tap('完成'), tap('完成')]);

  await waitFor(() => expect(shown()).toMatchObject({ routeName: 'OrderDetail' }));
  const [order, ...others] = company.all('Order');
  expect(others).toEqual([]);
  expect(shown().params?.data.id).toBe(order!.id);
  expect(reports).toEqual(['success 创建订单成功']);
  expect(refetch).toHaveBeenCalledTimes(1);
  expect([draft().orderValue, draft().products, cart()]).toEqual([null, {}, []]);

  expect(input()).toMatchObject({
    customerId: own.customer.id,
    orderTypeId: own.orderType.id,
    customApproverIds: [own.manager.id],
    currencyUnit: 'rmb',
    dueAt: null,
    items: [
      { productVariantId: own.variants[0]!.id, quantity: 100, price: 12.5, taxRate: 13, batchCount: null },
      { productVariantId: own.variants[1]!.id },
    ],
  });
  expect(input()).not.toHaveProperty('orderNumber');
  expect(input()).not.toHaveProperty('depositRecipe');
});
