import { useCallback, useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FilterHeader } from '@/Components/Filters/FilterHeader';
import { type FilterVariables, noFilters } from '@/Components/Filters/filterEntries';
import type { FilterHeaderRef } from '@/Components/Filters/useHeldFilters';
import { useShrinkingHeader } from '@/Components/Filters/useShrinkingHeader';
import { HeaderSide } from '@/Components/HeaderSide';
import { IconButton } from '@/Components/IconButton';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useBatch } from '@/Components/Lists/useBatch';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { Switch } from '@/Components/Switch';
import { TabButtons } from '@/Components/Tabs/TabButtons';
import { useNewest } from '@/Components/useNewest';
import type { OrderCardFragment } from '@/Data/generated/graphql';
import { newestFirst } from '@/Data/variables';
import { withData } from '@/Data/withData';
import { storage } from '@/Platform/storage';
import { hasScreen } from '@/Store/navigation';
import orderListStyles from '@/Theme/orderListStyles';
import { Colors, Fonts } from '@/Theme/Themes';
import { OrderBatchBar } from './OrderBatchBar';
import { OrderCard } from './OrderCard';
import { orderFilterMenu, orderFilterQueries, orderFilters } from './orderFilters';
import { orderSight, orderSightQueries } from './orderSight';
import { fetchOrders, fetchTotalOrdersNum } from './queries';
import { type OrderScope, useOrderTabs } from './useOrderTabs';

type Narrowing = {
  /** The id of a tab. */
  tab: string;
  overdue: boolean;
  /** Nothing until somebody filters or sorts: from then on urgent orders come first. */
  filters?: FilterVariables;
};

const sorts = [
  { key: 'CreatedAt', title: '创建时间' },
  { key: 'DueAt', title: '交付日期' },
];

/** Sales orders of one type by status, or those that need attention by what is wrong with them. */
export const OrderList = withData(
  [fetchOrders, fetchTotalOrdersNum, ...orderSightQueries, ...orderFilterQueries],
  function OrderList({ orders, totalOrdersNum, navigation, route, ...options }) {
    const scope: OrderScope = route.params?.defaultFilterValue ?? {};
    const { completed = false, issue = false } = scope;
    const { title, tabs, counted } = useOrderTabs(orders.ordersMeta, scope);
    const { hideCustomer, showCost } = orderSight(options);
    const filters = orderFilters(options);

    const start: Narrowing = { tab: (!issue && scope.orderStatusId) || 'all', overdue: false };
    const list = useNarrowedList(orders, 'orders', start, ({ tab, overdue, filters: chosen }) => ({
      ...(chosen && {
        ...noFilters([...filters, ...orderFilterMenu]),
        completed,
        urgentFirst: true,
        orderBy: newestFirst,
        ...chosen,
      }),
      overdue: overdue || null,
      [issue ? 'issueType' : 'orderStatusId']: tab === 'all' ? null : tab,
    }));

    const header = useRef<FilterHeaderRef>(null);
    const { header: shrinking, onScroll } = useShrinkingHeader(128);
    /** The menu starts from what the list is opened with. */
    const presetMenu = () => header.current?.setFilterValues({ filterMenuValue: { completed } });
    useEffect(() => {
      // Colours are no longer those of a product chosen on an earlier screen.
      void storage.set('productIdAboutColor', '');
      presetMenu();
    }, []);

    const turnOverdue = (overdue: boolean) => {
      header.current?.clearFilterState();
      header.current?.clearFilterMenu();
      presetMenu();
      const everyStatus = issue ? list.state.tab : 'all';
      list.narrow({ overdue, filters: {}, tab: overdue ? everyStatus : (tabs[0]?.id ?? 'all') });
    };

    /** For the screens above, which change orders. */
    const refetch = useNewest(() => Promise.all([orders.refetch(), totalOrdersNum.refetch()]));

    const { startBatch, endBatch, ...batch } = useBatch(list.rows.data);
    const drawOrder = useCallback(
      (order: OrderCardFragment) => (
        <OrderCard data={{ ...order, refetch }} hideCustomer={hideCustomer} showCost={showCost} {...batch} />
      ),
      [hideCustomer, showCost, batch.batchOperate, batch.checkedValues],
    );

    return (
      <View style={orderListStyles.container}>
        <View style={orderListStyles.header}>
          <HeaderSide left element="back" onPress={navigation.goBack} />
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          <Text style={styles.overdue}>逾期</Text>
          <Switch label="只看逾期订单" value={list.state.overdue} onChange={turnOverdue} />
          <PopoverMenu data={[{ label: '批量操作', onPress: startBatch }]} />
        </View>
        <FilterHeader
          ref={header}
          {...shrinking}
          filterHeaderConfig={filters}
          filterMenuItems={orderFilterMenu}
          sortFilters={sorts}
          fetchFilterStorage={(chosen) => list.narrow({ filters: chosen })}
          refetchByProductId={(kind, productId) =>
            void (kind === 'color' ? options.colors : options.factoryPatternsSimple).refetch({ productId })
          }
        />
        {/* Their place is kept, so that the list doesn't jump as they arrive. */}
        {(tabs.length > 0 || !counted) && (
          <TabButtons
            buttons={tabs.map((tab) => ({
              ...tab,
              isSelected: tab.id === list.state.tab,
              onClick: (id) => list.narrow(issue ? { tab: id, overdue: false } : { tab: id }),
            }))}
          />
        )}
        <PaginatedList
          {...list.rows}
          itemKey="id"
          renderItem={drawOrder}
          onScroll={onScroll}
          endSpace={130}
        />
        {batch.batchOperate && (
          <OrderBatchBar checkedValues={batch.checkedValues} onClose={endBatch} refetch={refetch} />
        )}
        {/* A new order needs a customer. */}
        {!batch.batchOperate && !hideCustomer && hasScreen('CreateOrder') && (
          <IconButton
            name="plus"
            label="新建订单"
            size={26}
            color={Colors.snow}
            onPress={() =>
              navigation.navigate('CreateOrder', { orderTypeId: scope.orderTypeId, callback: refetch })
            }
            style={orderListStyles.floatingButton}
          />
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  title: { flex: 1, fontSize: Fonts.size.h6, fontWeight: 'bold', color: Colors.content },
  overdue: { fontSize: Fonts.size.small, color: Colors.description },
});
