/*
 * Mounts a small list of orders with its filter header and checks what the server is asked for as
 * somebody taps through it. The tests read the requests from hooks, since the screen alone can't
 * show that a request was spared. They cover when options are fetched, how changes elsewhere renew
 * them, and how the two bars of the header affect each other. Within a test each step builds on
 * the choices left by the one before.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Text, View } from 'react-native';
import type { OrdersQueryVariables } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import {
  colorFilter,
  customerFilter,
  departmentFilter,
  type ListFilters,
  productFilter,
  useFilters,
} from '@/Forms/listFilters';
import { fetchOrders } from '@/Screens/Orders/queries';
import { company, hooks, openScreen, secondThought, tap } from '@/Shell/testing';
import { events } from '@/Utilities/events';
import { useNarrowedList } from '../Lists/useNarrowedList';
import { FilterHeader } from './FilterHeader';

/**
 * The tests count on the header opening with 客户 in one bar and 色号 in the other, so these entries
 * can't be reordered freely.
 */
const filters: ListFilters<OrdersQueryVariables> = [
  customerFilter('customerId'),
  { dropDownTitle: '下单日期', inputType: 'dateRange', filterValue: ['orderedAtGteq', 'orderedAtLteq'] },
  colorFilter.byText('colorCodeCont'),
  departmentFilter('departmentId'),
  productFilter.byText('productNameCont'),
];

/**
 * Stands in for the real screen. Its text tells whether the orders are loading, which is what open
 * waits for.
 */
const Orders = withData([fetchOrders], function Orders({ orders }) {
  const list = useNarrowedList(orders, 'orders', {});
  return (
    <View>
      <FilterHeader {...list.header} filterHeaderConfig={useFilters(filters)} />
      <Text>{orders.loading ? '加载中' : '已加载'}</Text>
    </View>
  );
});

/**
 * Returns only once the first orders have arrived, so the steps of a test start from a settled
 * list.
 */
const open = async () => {
  await openScreen('Orders', undefined, { Orders: { getComponent: () => Orders } });
  await waitFor(() => expect(screen.getByText('已加载')).toBeOnTheScreen());
};

test('the server is asked for what was chosen, and for the options once somebody wants to choose', async () => {
  const { id: customerId } = company.create('Customer', { name: '白云服饰' });
  for (const code of ['A-101', 'B-202']) company.create('Color', { code });
  await open();
  // No options have been asked for yet. The names are sorted because the order of the two requests
  // doesn't matter here.
  expect(hooks.log.map(({ operation }) => operation).sort()).toEqual(['currentStaff', 'orders']);

  await tap('客户：请输入关键词');
  await tap('白云服饰');
  // The choice must join what the list asks for anyway, such as completed: false, and not replace
  // it.
  await waitFor(() => expect(hooks.asked('orders')).toMatchObject({ customerId, completed: false }));
  // Opens the picker again with a customer chosen. That must not fetch the customers a second
  // time, which the count at the end of the test checks.
  await tap('客户：白云服饰');
  await tap('返回');

  await tap('色号：请输入关键词');
  await waitFor(() => expect(screen.getByText('A-101')).toBeOnTheScreen());
  await fireEvent.changeText(screen.getByRole('searchbox'), 'B-');
  await waitFor(() => expect(screen.queryByText('A-101')).toBeNull());
  await tap('B-202');
  // The colour goes out as its code, not its id, and the customer chosen in the other bar is still
  // sent.
  await waitFor(() => expect(hooks.asked('orders')).toMatchObject({ customerId, colorCodeCont: 'B-202' }));

  // Both bars hold a choice, so there are two clear buttons; the first belongs to the customer.
  // Clearing must send null for it and leave the colour alone.
  await fireEvent.press(screen.getAllByRole('button', { name: '清除' })[0]!);
  await waitFor(() =>
    expect(hooks.asked('orders')).toMatchObject({ customerId: null, colorCodeCont: 'B-202' }),
  );
  expect(hooks.log.filter(({ operation }) => operation === 'customersGrouped')).toHaveLength(1);
});

test('a closed picker asks for nothing after a change, and for what there is now when it is opened next', async () => {
  company.create('Customer', { name: '白云服饰' });
  await open();
  const openPicker = () => tap('客户：请输入关键词');
  await openPicker();
  await fireEvent.changeText(await screen.findByPlaceholderText('输入名字筛选'), '白');
  await waitFor(() => expect(hooks.asked('customersGrouped').pyNameCont).toBe('白'));
  await tap('返回');
  await openPicker();
  await screen.findByText('白云服饰');
  await tap('返回');
  // One request for the first opening and one for the typed 白. Opening the picker again added
  // none.
  expect(hooks.count('customersGrouped')).toBe(2);

  const { name } = company.create('Customer', { name: '青山服饰' });
  // A change that has nothing to do with customers: the picker opens with the old options, without
  // the new name. The createCustomer that follows, with the picker open, brings the name in.
  events.emit('changed', 'createTodo');
  await secondThought();
  await openPicker();
  await screen.findByText('白云服饰');
  expect(screen.queryByText(name)).toBeNull();
  events.emit('changed', 'createCustomer');
  await screen.findByText(name);
  await tap('返回');
  events.emit('changed');
  await secondThought();
  // The third request came from createCustomer. The last change found the picker closed and added
  // none.
  expect(hooks.count('customersGrouped')).toBe(3);
});

test('an open picker that still waits when something changes gets what there is now', async () => {
  company.create('Customer', { name: '白云服饰' });
  await open();
  // Holds the answer back, so that the change arrives while the first request is still under way.
  const answer = hooks.hold('customersGrouped');
  await tap('客户：请输入关键词');
  await waitFor(() => expect(hooks.count('customersGrouped')).toBe(1));
  events.emit('changed');
  await secondThought();
  answer();
  await screen.findByText('白云服饰');
});

test('options that could not be had are asked for again, and nobody is no failure', async () => {
  company.create('Department', { name: '外贸部' });
  await open();
  await tap('色号');
  await tap('部门');
  // Set before the picker is opened, because opening it sends the request that is to fail.
  hooks.next({ message: '查询失败' }, 'departments');
  await tap('部门：请输入关键词');
  await waitFor(() => expect(screen.getByText('查询失败')).toBeOnTheScreen());
  await tap('重试');
  await tap('外贸部');
  await tap('完成');
  await waitFor(() => expect(hooks.log.some(({ variables }) => 'departmentId' in variables)).toBe(true));

  // No customer was created in this test, so the answer is an empty list, which must read as
  // nothing found and not as a failure.
  await tap('客户：请输入关键词');
  await waitFor(() => expect(screen.getByText('找不到相关信息')).toBeOnTheScreen());
});

test('colours are those of the product in the other bar, until that is lifted', async () => {
  // The product filter fills productNameCont with text, yet the colours must be asked for by the
  // id of the product, so the id is kept for comparison.
  const { id } = company.create('Product', { name: 'JC01', variantCategory: 'finished' });
  company.create('Customer', { name: '白云服饰' });
  await open();
  // Leaves through 取消 without picking a colour, so the bar still shows its placeholder and the
  // next call can find it by the same label.
  const narrowedTo = async (productId: string | null) => {
    await tap('色号：请输入关键词');
    await waitFor(() => expect(hooks.asked('colors').productId).toBe(productId));
    await tap('取消');
  };
  await tap('客户');
  await tap('货号或品名');
  await tap('货号或品名：请输入关键词');
  await tap('JC01');
  await narrowedTo(id);
  await tap('清除');
  await narrowedTo(null);

  // Nothing on the screen names the product any more.
  await tap('货号或品名：请输入关键词');
  await tap('JC01');
  await narrowedTo(id);
  // Moves the bar on to 客户 while the product is still chosen. Picking a customer there must end
  // the narrowing of the colours.
  await tap('货号或品名');
  await tap('客户');
  await tap('客户：请输入关键词');
  await tap('白云服饰');
  await narrowedTo(null);

  await tap('客户');
  await tap('货号或品名');
  await tap('货号或品名：请输入关键词');
  await tap('JC01');
  await narrowedTo(id);
  // The same move, but ended with 清除 in place of a customer, which must lift the product as well.
  await tap('货号或品名');
  await tap('客户');
  await tap('清除');
  await narrowedTo(null);
});
