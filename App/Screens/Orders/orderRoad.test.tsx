/*
 * Takes one order from an opened list through the wizard to its detail, moves it to the next
 * status and looks for it in the list again, once for each of two employees. What they need is
 * created in `company` before the screen opens, and each step relies on the screen the former one
 * left. Along the way the prices on screen are compared with what the employee may see.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { startTasks } from '@/Shell/Tasks/tasks';
import { company, openScreen, reports, signInAs, tap, type } from '@/Shell/testing';

beforeAll(startTasks);

/**
 * The returned pair has the shape of a list filter, so it can be spread into `defaultFilterValue`;
 * the status in it is the initial one.
 */
const typeNamed = (name: string) => {
  const { id: orderTypeId } = company.create('OrderType', { name });
  const approverIds = [company.called('Employee', '王建国').id];
  const [start] = ['待确认', '生产中'].map((status, index) =>
    company.create('OrderStatus', { orderTypeId, name: status, isInit: index === 0, approverIds }),
  );
  return { orderTypeId, orderStatusId: start!.id };
};

// Each part of the road is tried on its own elsewhere: here they have to fit together.
test.each([
  ['周雅琴', true],
  ['林海燕', false],
])('%s takes an order from a list, moves it on, and finds it there', async (name, seesPrices) => {
  await signInAs(name);
  // A second type with the same status names, so that the list's scope has something to tell
  // apart.
  typeNamed('大货订单');
  const scope = typeNamed('外贸订单');
  company.create('Customer', { name: '云裳服饰' });
  const defaultPrice = { price: 16.8, currencyUnit: 'rmb' };
  const product = company.create('Product', { name: 'JC0001', title: '斜纹', defaultPrice });
  const color = company.create('Color', { code: 'C1' });
  const kind = { productId: product.id, colorId: color.id, quantityUnit: 'meter' };
  const { id: productVariantId } = company.create('ProductVariant', kind);
  const length = { unifieldLabelValue: 120, unifieldLabelUnit: 'meter' };
  company.create('BatchCloth', { productVariantId, stockStatus: 'in_stock', ...length });
  // Matches the price of a metre or the sum of the line, 16.8 × 100 = 1680. `queryAllByText` gives
  // an empty list where nothing matches, so absence can be checked too.
  const prices = () => screen.queryAllByText(/16\.8|1680/).length > 0;

  await openScreen('Order', { defaultFilterValue: { ...scope, completed: false } });
  await tap('新建订单');
  await tap('客户');
  await tap('云裳服饰');
  await tap('元');
  await tap('下一步');
  await tap('货号或品名');
  await tap('JC0001 - 斜纹');
  await tap('完成');
  await tap('花色');
  await fireEvent.press(await screen.findByText(/^色号: C1/));
  await tap('完成');
  await tap('需求数量');
  await type('需求数量', '100');
  await tap('保存');
  expect(prices()).toBe(seesPrices);
  await tap('提交');

  await screen.findByText('数量总计 100 米');
  await waitFor(() => expect(prices()).toBe(seesPrices));
  await tap('完成');
  await screen.findByText('切换状态');
  // The line holds the price of the product even when the one who took the order never saw it.
  expect(company.all('OrderItem')).toMatchObject([{ price: 16.8, quantity: 100 }]);
  await tap('切换状态');
  await fireEvent.press(await screen.findByRole('button', { name: '确认' }));
  await waitFor(() => expect(reports).toEqual(['success 创建订单成功', 'success 订单状态切换成功']));
  expect(prices()).toBe(seesPrices);

  await tap('返回');
  // The list was opened on the first status; the order has left it, so the counts are 0 there and
  // 1 here.
  await screen.findByText('生产中 ( 1 )');
  expect(screen.getByText('待确认 ( 0 )')).toBeOnTheScreen();
  await tap('生产中 ( 1 )');
  await screen.findByText('云裳服饰');
  await tap('展开 ( 1 )');
  await screen.findByText('数量 100 米');
  // Expanded lines in the list show no price to either employee, hence `false` and not
  // `seesPrices`.
  expect(prices()).toBe(false);
});
