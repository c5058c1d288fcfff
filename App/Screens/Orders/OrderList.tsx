import { Text } from 'react-native';
import { NavBar } from '@/Components/NavBar';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { withData } from '@/Data/withData';
import { fetchOrders } from './queries';

/** Sales orders of one type by status, or those that need attention by what is wrong with them. */
export const OrderList = withData([fetchOrders], function OrderList({ orders, navigation }) {
  const page = orders.orders;
  return (
    <>
      <NavBar title="订单" leftClick={navigation.goBack} />
      <PaginatedList
        data={page?.nodes}
        itemKey="id"
        currentPage={page?.pageInfo.currentPage}
        totalPage={page?.pageInfo.totalPages}
        isFetching={orders.loading}
        onFetch={orders.loadMoreEntries}
        renderItem={({ orderNumber }) => <Text>{orderNumber}</Text>}
      />
    </>
  );
});
