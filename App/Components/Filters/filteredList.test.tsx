import { fireEvent, screen, userEvent, waitFor } from '@testing-library/react-native';
import { Text, View } from 'react-native';
import { withData } from '@/Data/withData';
import { groupedPeople, pagedFilter } from '@/Forms/queryOptions';
import { customersGrouped } from '@/Screens/Customers/queries';
import { fetchOrders } from '@/Screens/Orders/queries';
import { fetchAllColors } from '@/Screens/Products/colorQueries';
import { company, hooks, openScreen, tap } from '@/Shell/testing';
import { FilterHeader } from './FilterHeader';
import { type FilterEntry, noFilters } from './filterEntries';

const Orders = withData([fetchOrders, customersGrouped, fetchAllColors], function Orders(data) {
  const { orders, colors } = data;
  const filters: FilterEntry<keyof typeof orders.variables>[] = [
    {
      dropDownTitle: '客户',
      inputType: 'searchAlphabetView',
      filterValue: 'customerId',
      ...groupedPeople(data.customersGrouped, 'customersGrouped'),
    },
    { dropDownTitle: '下单日期', inputType: 'dateRange', filterValue: ['orderedAtGteq', 'orderedAtLteq'] },
    {
      dropDownTitle: '色号',
      inputType: 'searchViewPagination',
      filterValue: 'colorCodeCont',
      ...pagedFilter(colors, 'colors', ({ code }) => ({ value: code, label: code }), 'pyCodeCont'),
    },
  ];
  return (
    <View>
      <FilterHeader
        filterHeaderConfig={filters}
        fetchFilterStorage={(chosen) => orders.refetch({ ...noFilters(filters), ...chosen })}
      />
      <Text>{orders.loading ? '加载中' : '已加载'}</Text>
    </View>
  );
});

test('the server is asked for what was chosen, and for the options once somebody wants to choose', async () => {
  const { id: customerId } = company.create('Customer', { name: '白云服饰' });
  for (const code of ['A-101', 'B-202']) company.create('Color', { code });
  await openScreen('Orders', undefined, { Orders: { getComponent: () => Orders } });
  await waitFor(() => expect(screen.getByText('已加载')).toBeOnTheScreen());
  expect(hooks.log.map(({ operation }) => operation)).toEqual(['orders']);
  const last = (operation: string) => hooks.log.findLast((asked) => asked.operation === operation)?.variables;

  await tap('客户：请输入关键词');
  await tap('白云服饰');
  await waitFor(() => expect(last('orders')).toMatchObject({ customerId, completed: false }));
  await tap('客户：白云服饰');
  await tap('返回');

  await tap('色号：请输入关键词');
  await waitFor(() => expect(screen.getByText('A-101')).toBeOnTheScreen());
  await fireEvent.changeText(screen.getByRole('searchbox'), 'B-');
  await waitFor(() => expect(screen.queryByText('A-101')).toBeNull());
  await tap('B-202');
  await waitFor(() => expect(last('orders')).toMatchObject({ customerId, colorCodeCont: 'B-202' }));

  await userEvent.press(screen.getAllByRole('button', { name: '清除' })[0]!);
  await waitFor(() => expect(last('orders')).toMatchObject({ customerId: null, colorCodeCont: 'B-202' }));
  expect(hooks.log.filter(({ operation }) => operation === 'customersGrouped')).toHaveLength(1);
});
