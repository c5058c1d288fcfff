/*
 * Lists the orders of one type at a time, with tabs for the types and a menu for the statuses of
 * the chosen type. The types are loaded first, since the first of them decides what the list asks
 * for. The answer to the orders query also carries the counts, from which both the tabs and the
 * statuses are built. Tabs, menu and filter bar all act on the one state kept by useNarrowedList,
 * whose changes become query variables.
 */
import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { LoadingOverlay } from '@/Components/LoadingOverlay';
import { PillDropdownMenu } from '@/Components/Menus/PillDropdownMenu';
import { TabButtons } from '@/Components/Tabs/TabButtons';
import type { OrderCardFragment, OrdersQueryVariables } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import {
  colorFilter,
  customerFilter,
  factoryPatternColorFilter,
  type ListFilters,
  orderFilter,
  patternFilter,
  productFilter,
  rawClothFilter,
  staffFilter,
  useFilters,
} from '@/Forms/listFilters';
import { paramsOf } from '@/Store/navigation';
import orderListStyles from '@/Theme/orderListStyles';
import { formatDate } from '@/Utilities/dates';
import { fetchOrdersFromProduce, fetchOrderTypes, produceEvents } from '../queries';
import { useCounts } from '../useCounts';
import { ProduceOrderItem } from './ProduceOrderItem';

const produceFilters: ListFilters<OrdersQueryVariables & { orderedTime: string }> = [
  staffFilter('sellerId'),
  { dropDownTitle: '创建时间', inputType: 'date', filterValue: 'orderedTime' },
  customerFilter('customerId'),
  patternFilter.byText('factoryPatternCodeCont', { dropDownTitle: '花号' }),
  colorFilter.byText('colorCodeCont'),
  rawClothFilter.byText('rawClothNameCont'),
  productFilter.byText('productNameCont'),
  orderFilter.byText('orderNumberCont'),
  factoryPatternColorFilter('factoryPatternColorId'),
];

/**
 * A status of null stands for all statuses of the type, as does the first entry of the menu.
 */
type Narrowed = { type?: string; status: string | null };

/** Orders as those see them who follow production: one type at a time, without customers and prices. */
export const ProduceOrders = withData([fetchOrderTypes], function ProduceOrders({ orderTypes }) {
  // The menu knows the types already: the list begins with the first one.
  if (orderTypes.loading) return <LoadingOverlay />;
  // With no types at all this passes undefined, and the list starts without one.
  return <FollowedOrders type={orderTypes.orderTypes?.[0]} />;
});

const FollowedOrders = withData(
  [fetchOrdersFromProduce, props<{ type: { id: string } | undefined }>()],
  function FollowedOrders({ orders, navigation, route, type: opened }) {
    const { defaultActiveIndex, defaultDate } = paramsOf<'ProduceOrders'>(route);
    const { counts, recounted } = useCounts(orders.ordersMeta, 'orderTypeCounts');
    const types = counts?.orderTypeCounts ?? [];
    // Gives an empty list while there are no counts yet, and for a type that isn't among them, so
    // callers can map the result without a check.
    const statusesOf = (id?: string) => types.find((type) => type.id === id)?.orderStatusCounts ?? [];

    // The state the list opens with. A defaultDate from the route is already a filter here, so the
    // first request is narrowed to that day.
    const start: Narrowed & { filters?: object } = {
      type: opened?.id,
      status: null,
      // The bar opens with that day.
      ...(defaultDate && { filters: { orderedTime: formatDate(defaultDate) } }),
    };
    // The status ids come from the counts, so they are empty until the first answer is in. Once
    // filters are set, completed: false goes along with them, and a chosen day serves as both the
    // lower and the upper bound of orderedAt.
    const list = useNarrowedList(orders, 'orders', start, ({ type, status, filters }) => ({
      orderTypeId: type,
      orderStatusIds: statusesOf(type).map(({ id }) => id!),
      orderStatusId: status,
      ...(filters && { completed: false }),
      ...(filters?.orderedTime && { orderedAtGteq: filters.orderedTime, orderedAtLteq: filters.orderedTime }),
    }));
    // The choices offered by the filters are bound to the chosen type and the same events, so a
    // number from another tab isn't offered.
    const filters = useFilters(produceFilters, {
      listed: { orderTypeId: list.state.type, events: produceEvents },
    });

    // The first answer tells of which types there are orders.
    const first = types[0]?.id;
    // Moves to the first counted type if the opened one isn't among the counted ones. It depends
    // on first alone, so a tab chosen later isn't overruled. When the opened type is counted,
    // nothing changes and no second request is sent.
    useEffect(() => {
      if (first && !types.some(({ id }) => id === list.state.type)) list.narrow({ type: first });
    }, [first]);

    const drawOrder = useCallback((order: OrderCardFragment) => <ProduceOrderItem data={order} />, []);

    // Covers the screen only until the first counts arrive. Later loads leave header and tabs in
    // place, so they can still be pressed.
    if (orders.loading && !counts) return <LoadingOverlay />;
    const statuses = statusesOf(list.state.type).map(({ id, name }) => ({ value: id, label: name }));
    return (
      <View style={orderListStyles.container}>
        <BackFilterHeader
          {...list.bar}
          onLeftIconClick={navigation.goBack}
          filterHeaderConfig={filters}
          defaultActiveIndex={defaultActiveIndex}
          defaultDate={defaultDate}
          rightElement={
            <PillDropdownMenu
              // Each type has its own statuses.
              key={list.state.type}
              showIcon
              label="筛选"
              data={[{ value: null, label: '全部' }, ...statuses]}
              handler={(_, { value }) => list.narrow({ status: value })}
              bgColor="transparent"
              sectionStyle={styles.statuses}
            />
          }
        />
        {types.length > 0 && (
          <TabButtons
            buttons={types.map(({ id, name, count }) => ({
              id: id!,
              title: `${name}${recounted ? '  ' : ' '}(${count})`,
              isSelected: id === list.state.type,
              // The status has to go with the type: one chosen under the old type doesn't belong
              // to the new one and would match none of its orders.
              onClick: (type) => list.narrow({ type, status: null }),
            }))}
          />
        )}
        <PaginatedList {...list.rows} renderItem={drawOrder} />
      </View>
    );
  },
);

const styles = StyleSheet.create({ statuses: { height: 40 } });
