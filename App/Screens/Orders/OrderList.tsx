/*
 * Shows one order list screen under either status tabs or issue tabs, as the route's scope
 * decides. Tab, overdue switch and filters are kept together in the state of the narrowed list,
 * which turns them into query variables, and the rows come back through the same object. The tab
 * counts come from the metadata of the same orders result, so they also decide where an empty tab
 * points the user. Batch mode sits on top of the loaded rows and swaps the button for new orders
 * for the batch bar.
 */
import { useCallback, useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FilterHeader } from '@/Components/Filters/FilterHeader';
import { OverdueSwitch } from '@/Components/Filters/OverdueSwitch';
import { useShrinkingHeader } from '@/Components/Filters/useShrinkingHeader';
import { HeaderSide } from '@/Components/HeaderSide';
import { IconButton } from '@/Components/IconButton';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useBatch } from '@/Components/Lists/useBatch';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { TabButtons } from '@/Components/Tabs/TabButtons';
import type { TabRowControl } from '@/Components/Tabs/TabRow';
import type { OrderCardFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { useFilters } from '@/Forms/listFilters';
import { opens, paramsOf } from '@/Store/navigation';
import orderListStyles from '@/Theme/orderListStyles';
import { Colors, Texts } from '@/Theme/Themes';
import { OrderBatchBar } from './OrderBatchBar';
import { OrderCard } from './OrderCard';
import { orderFilterMenu, orderFilters } from './orderFilters';
import { orderSight, orderSightQueries } from './orderSight';
import { fetchOrders } from './queries';
import { type OrderScope, useOrderTabs } from './useOrderTabs';

const sorts = [
  { key: 'CreatedAt', title: '创建时间' },
  { key: 'DueAt', title: '交付日期' },
];

/** Sales orders of one type by status, or those that need attention by what is wrong with them. */
export const OrderList = withData(
  [fetchOrders, ...orderSightQueries],
  function OrderList({ orders, navigation, route, ...permits }) {
    const opened = paramsOf<'Order'>(route);
    const scope: OrderScope = opened.defaultFilterValue ?? {};
    const { issue = false } = scope;
    const { title = opened.title ?? '订单', tabs, counted } = useOrderTabs(orders.ordersMeta, scope);
    const { hideCustomer, showCost } = orderSight(permits);

    // An issue list opens on "all" even if the scope names a status, because tab ids mean issue
    // types there. With { orderStatusId: '7' } the first tab is '7'; with issue set as well it is
    // 'all'.
    const start = { tab: (!issue && scope.orderStatusId) || 'all', overdue: false };
    // The tab goes into one of two variables, so an issue id is never sent as a status. "all" and
    // a switched-off overdue become null, not the values 'all' and false.
    const list = useNarrowedList(orders, 'orders', start, ({ tab, overdue, filters }) => ({
      // Once somebody filters or sorts, urgent orders come first.
      ...(filters && { urgentFirst: true }),
      overdue: overdue || null,
      [issue ? 'issueType' : 'orderStatusId']: tab === 'all' ? null : tab,
    }));
    const filters = useFilters(orderFilters);

    // Under the chosen tab may be none of the orders that were searched for, and theirs off the screen.
    const tabRow = useRef<TabRowControl>(null);
    // A tab that isn't found, or has no count yet, gives undefined here and doesn't pass for
    // empty.
    const isEmpty = tabs.find(({ id }) => id === list.state.tab)?.count === 0;
    // With counts 0, 0, 4 and the first tab chosen, this is 2. It stays -1 if the chosen tab has
    // orders or no tab has.
    const firstHit = isEmpty ? tabs.findIndex(({ count }) => count > 0) : -1;
    useEffect(() => {
      if (firstHit >= 0) tabRow.current?.scrollToTabIndex(firstHit);
      else tabRow.current?.reveal();
    }, [firstHit]);
    // Index -1 yields undefined, which leaves the list without the hint to another tab.
    const elsewhere = tabs[firstHit];
    const { header: shrinking, onScroll } = useShrinkingHeader();

    const turnOverdue = (overdue: boolean) => {
      // Switching overdue on widens a status list to all statuses, but keeps the issue tab;
      // switching it off goes to the first tab in both.
      const everyStatus = issue ? list.state.tab : 'all';
      list.clear({ overdue, tab: overdue ? everyStatus : (tabs[0]?.id ?? 'all') });
    };

    const { startBatch, endBatch, ...batch } = useBatch(list.rows.data);
    // The rest object batch is new on each render, so its values are listed instead of it. Any
    // further value that cards read from it must join them, or drawn cards keep an old one.
    const drawOrder = useCallback(
      (order: OrderCardFragment) => (
        <OrderCard data={order} hideCustomer={hideCustomer} showCost={showCost} {...batch} />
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
          <OverdueSwitch value={list.state.overdue} onChange={turnOverdue} />
          <PopoverMenu data={[{ label: '批量操作', onPress: startBatch('updateOrder') }]} />
        </View>
        <FilterHeader
          {...list.header}
          {...shrinking}
          filterHeaderConfig={filters}
          filterMenuItems={orderFilterMenu}
          sortFilters={sorts}
        />
        {/* The place of the tabs is kept, so that the list doesn't jump as they arrive. */}
        {(tabs.length > 0 || !counted) && (
          <TabButtons
            ref={tabRow}
            buttons={tabs.map((tab) => ({
              ...tab,
              isSelected: tab.id === list.state.tab,
              // Another issue tab drops the overdue switch, while another status tab keeps it, so
              // overdue orders can be looked through status by status.
              onClick: (id) => list.narrow(issue ? { tab: id, overdue: false } : { tab: id }),
            }))}
          />
        )}
        <PaginatedList
          {...list.rows}
          renderItem={drawOrder}
          empty={elsewhere && { caption: '这里没有订单', text: `请点上面的“${elsewhere.title}”` }}
          onScroll={onScroll}
          endSpace={130}
        />
        {batch.batchOperate && <OrderBatchBar checkedValues={batch.checkedValues} onClose={endBatch} />}
        {/* A new order needs a customer. */}
        {!batch.batchOperate && !hideCustomer && (
          <IconButton
            name="plus"
            label="新建订单"
            size={26}
            color={Colors.snow}
            onPress={opens('CreateOrder', { orderTypeId: scope.orderTypeId })}
            style={orderListStyles.floatingButton}
          />
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  title: { ...Texts.heading, flex: 1 },
});
