/*
 * Shows two swipeable pages, one of order lines and one of whole orders, with a query, filters and
 * sort for each. A page hands its paged result to useNarrowedList, which gives back the state that
 * Header reads, the calls that Header makes to change it, and the rows to draw. A press in Header
 * thus changes the state, and variablesOf turns the sort and the day in it into query variables.
 * The pages share the starting sort and these functions, but no state. Whether customers are
 * hidden is settled once, from the permits, and passed down to the cards.
 */
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { FilterSearchBar } from '@/Components/Filters/FilterSearchBar';
import type { FilterEntry, FilterVariables } from '@/Components/Filters/filterEntries';
import { SortButton } from '@/Components/Filters/SortButton';
import type { FilterBarProps } from '@/Components/Filters/useFilterBar';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { NavBar } from '@/Components/NavBar';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import type {
  FollowedOrderItemsQuery,
  FollowedOrderItemsQueryVariables,
  FollowedOrdersQuery,
  FollowedOrdersQueryVariables,
} from '@/Data/generated/graphql';
import { newestFirst } from '@/Data/variables';
import { props, withData } from '@/Data/withData';
import {
  colorFilter,
  customerFilter,
  type ListFilters,
  orderFilter,
  patternFilter,
  productFilter,
  staffFilter,
  useFilters,
} from '@/Forms/listFilters';
import orderListStyles from '@/Theme/orderListStyles';
import { Colors } from '@/Theme/Themes';
import { orderSight, orderSightQueries } from '../orderSight';
import { fetchFollowedOrderItems, fetchFollowedOrders } from './followQueries';
import { OrderItemProductionItem } from './OrderItemProductionItem';
import { OrderWithProductionItem } from './OrderWithProductionItem';

/** The day on which an order was made stands for both ends of a period. */
type Filters<Variables> = ListFilters<Variables & { orderedTime: string }>;

/**
 * The names given here have to be variables of followedOrderItems, except orderedTime, which
 * variablesOf translates. Lines are narrowed to a product and an order by id.
 */
const itemFilters: Filters<FollowedOrderItemsQueryVariables> = [
  staffFilter('sellerId'),
  { dropDownTitle: '创建时间', inputType: 'date', filterValue: 'orderedTime' },
  customerFilter('customerId'),
  productFilter('productId'),
  colorFilter('colorId'),
  patternFilter('factoryPatternId'),
  orderFilter('orderId'),
];

/**
 * The query for orders takes a piece of text for the product name and the order number, where the
 * one for lines takes ids. Hence byText, and other variable names, for these two.
 */
const orderFilters: Filters<FollowedOrdersQueryVariables> = [
  staffFilter('sellerId'),
  { dropDownTitle: '创建时间', inputType: 'date', filterValue: 'orderedTime' },
  customerFilter('customerId'),
  productFilter.byText('productNameCont'),
  colorFilter('colorId'),
  patternFilter('factoryPatternId'),
  orderFilter.byText('orderNumberCont'),
];

type Sort = { field: string; direction: 'ASC' | 'DESC' };
/**
 * The sort is required, so that a query has an order in any state. Filters are left out when none
 * is set.
 */
type Narrowed = { sort: Sort; filters?: FilterVariables };

const newest: Narrowed = { sort: newestFirst };

/**
 * One day becomes a period that begins and ends on it: orderedTime '2020-01-01' gives startDate
 * and endDate of '2020-01-01'. Without a day the spread adds nothing, and neither date is sent
 * from here.
 */
const variablesOf = ({ sort, filters }: Narrowed) => ({
  orderBy: sort,
  ...(filters?.orderedTime && { startDate: filters.orderedTime, endDate: filters.orderedTime }),
});

type HeaderProps = {
  list: {
    state: Narrowed;
    bar: Pick<FilterBarProps, 'ref' | 'clearFilter'>;
    /**
     * Called with the new filter values and the starting sort together, so a filter undoes a sort
     * chosen before.
     */
    narrow: (changes: Narrowed) => void;
    /**
     * Called with a state that holds a sort and no filters: the new sort when a button is pressed,
     * the starting one when the search bar is cleared.
     */
    clear: (changes: Narrowed) => void;
  };
  filters: readonly FilterEntry[];
  /**
   * Sort field to button title. The key is sent as the field of orderBy, so it must be one that
   * the page's query can sort by. The buttons stand in the order of the keys.
   */
  sorts: Record<string, string>;
};

/** One filter and one sort: each lifts the other. */
function Header({ list, filters, sorts }: HeaderProps) {
  const { sort } = list.state;
  // A field begins descending and turns at each further press. The list starts on CreatedAt
  // descending, so the first press on that button gives ASC and the next DESC, while a first press
  // on DueAt gives DESC.
  const sortBy = (field: string) => {
    const isTurned = sort.field === field && sort.direction === 'DESC';
    list.clear({ sort: { field, direction: isTurned ? 'ASC' : 'DESC' } });
  };
  return (
    <View style={styles.header}>
      <FilterSearchBar
        ref={list.bar.ref}
        filterHeaderConfig={filters}
        onChange={(values) => list.narrow({ ...newest, filters: values })}
        clearFilter={() => list.clear(newest)}
      />
      <View style={styles.sorts}>
        {Object.entries(sorts).map(([field, title]) => (
          <View key={field} style={styles.sort}>
            <SortButton
              title={title}
              direction={sort.field === field ? sort.direction : undefined}
              onPress={() => sortBy(field)}
            />
          </View>
        ))}
      </View>
    </View>
  );
}

const FollowedItems = withData(
  [fetchFollowedOrderItems, props<{ hideCustomer: boolean }>()],
  function FollowedItems({ orderItems, hideCustomer }) {
    const list = useNarrowedList(orderItems, 'orderItems', newest, variablesOf);
    // Keeps the same function between renders until hideCustomer changes, so the list isn't handed
    // a new renderItem each time its state changes.
    const draw = useCallback(
      (item: FollowedOrderItemsQuery['orderItems']['nodes'][number]) => (
        <OrderItemProductionItem data={item} hideCustomer={hideCustomer} />
      ),
      [hideCustomer],
    );
    return (
      <View style={styles.page}>
        <Header
          list={list}
          filters={useFilters(itemFilters)}
          sorts={{ CreatedAt: '创建时间', Quantity: '下单数量' }}
        />
        <PaginatedList {...list.rows} renderItem={draw} />
      </View>
    );
  },
);

const FollowedOrders = withData(
  [fetchFollowedOrders, props<{ hideCustomer: boolean }>()],
  function FollowedOrders({ orders, hideCustomer }) {
    const list = useNarrowedList(orders, 'orders', newest, variablesOf);
    // Kept between renders as in FollowedItems, and made anew when hideCustomer changes, as the
    // cards would otherwise go on with the old value.
    const draw = useCallback(
      (order: FollowedOrdersQuery['orders']['nodes'][number]) => (
        <OrderWithProductionItem data={order} hideCustomer={hideCustomer} />
      ),
      [hideCustomer],
    );
    return (
      <View style={styles.page}>
        <Header
          list={list}
          filters={useFilters(orderFilters)}
          sorts={{ CreatedAt: '创建时间', DueAt: '交付日期' }}
        />
        <PaginatedList {...list.rows} renderItem={draw} />
      </View>
    );
  },
);

/** How far production and shipping are, line by line and order by order. */
export const OrdersWithProduction = withData(orderSightQueries, function OrdersWithProduction(permits) {
  const { hideCustomer } = orderSight(permits);
  return (
    <View style={orderListStyles.container}>
      <NavBar title="产品跟进" />
      <SwipeTabs
        pages={[
          { id: 'items', title: '按产品', page: <FollowedItems hideCustomer={hideCustomer} /> },
          { id: 'orders', title: '按订单', page: <FollowedOrders hideCustomer={hideCustomer} /> },
        ]}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { paddingHorizontal: 10, paddingTop: 8, backgroundColor: Colors.snow },
  sorts: { flexDirection: 'row' },
  sort: { flex: 1 },
});
