/*
 * Lists transfers between warehouses under status tabs, with filters for source and target
 * warehouse and two sort orders. The chosen tab lives in the state of `useNarrowedList`, which
 * gets a function that turns it into the `status` of the request; the hook's results feed the
 * header and the rows. Tab titles carry counts from the query's meta data. Cards and the create
 * screen receive the same `refetch`, with which they can have the list read anew.
 */
import { useCallback } from 'react';
import { View } from 'react-native';
import { FilterHeader } from '@/Components/Filters/FilterHeader';
import { useShrinkingHeader } from '@/Components/Filters/useShrinkingHeader';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { NavBar } from '@/Components/NavBar';
import { TabButtons } from '@/Components/Tabs/TabButtons';
import { TextButton } from '@/Components/TextButton';
import type { TransferShipmentCardFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { useFilters } from '@/Forms/listFilters';
import { namedOption } from '@/Forms/recordOptions';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import orderListStyles from '@/Theme/orderListStyles';
import { useNewest } from '@/Utilities/useNewest';
import { fetchTransferShipments } from '../transferQueries';
import { TransferShipmentCard } from './TransferShipmentCard';
import { transferFilters } from './transferFilters';

/**
 * `count` names the field of `transferShipmentsMeta` shown in the tab's title. `as const` keeps
 * ids and field names literal, so that they can serve as types and as keys.
 */
const tabs = [
  { id: 'all', title: '全部', count: 'totalCount' },
  { id: 'picking', title: '待配货', count: 'pickingCount' },
  { id: 'shipped', title: '已出仓', count: 'shippedCount' },
  { id: 'delivered', title: '已确认收货', count: 'deliveredCount' },
] as const;

const sorts = [
  { key: 'CreatedAt', title: '创建时间' },
  { key: 'DueAt', title: '交付时间' },
];

/** Finished goods that are moved between warehouses. */
export const TransferShipmentList = withData(
  [fetchTransferShipments, fetchWarehouses],
  function TransferShipmentList({ transferShipments, warehouses, navigation, route }) {
    // Goes to the cards with their data; undefined when the route brings no default filter.
    const variantCategory = (route.params?.defaultFilterValue as { variantCategory?: string })
      ?.variantCategory;
    // Without the cast `tab` would be typed as any string, and the tab ids would no longer be
    // checked.
    const start = { tab: 'all' as (typeof tabs)[number]['id'] };
    // The tab 'all' becomes a null status, the others go out as they are: 'shipped' gives `{
    // status: 'shipped' }`.
    const list = useNarrowedList(transferShipments, 'transferShipments', start, ({ tab }) => ({
      status: tab === 'all' ? null : tab,
    }));
    const filters = useFilters(transferFilters);
    const { header: shrinking, onScroll } = useShrinkingHeader();
    // Both warehouse filters share these options; the list is empty while there are no warehouses.
    const optionsData = warehouses.warehouses?.map(namedOption) ?? [];

    // `drawTransfer` leaves `refetch` out of its dependencies, so this must stay one and the same
    // function between renders.
    const refetch = useNewest(() => transferShipments.refetch());
    // Kept the same until the category changes, so that a mere render of the screen does not give
    // the list a new row renderer.
    const drawTransfer = useCallback(
      (transfer: TransferShipmentCardFragment) => (
        <TransferShipmentCard data={{ ...transfer, variantCategory, refetch }} />
      ),
      [variantCategory],
    );
    return (
      <View style={orderListStyles.container}>
        <NavBar
          title="成品调仓单列表"
          leftClick={navigation.goBack}
          rightElement={
            <TextButton
              title="新建"
              onPress={() =>
                navigation.navigate('CreateTransferShipment', { variantCategory: 'finished', refetch })
              }
            />
          }
        />
        <FilterHeader
          belowNavBar
          refetchAfterTitleChange
          {...list.header}
          {...shrinking}
          filterHeaderConfig={filters}
          filterMenuItems={[
            { dropDownTitle: '来源仓库', filterValue: 'fromWarehouseId', optionsData },
            { dropDownTitle: '发往仓库', filterValue: 'toWarehouseId', optionsData },
          ]}
          sortFilters={sorts}
        />
        <TabButtons
          buttons={tabs.map(({ id, title, count }) => ({
            id,
            title: `${title} ( ${transferShipments.transferShipmentsMeta?.[count] ?? 0} )`,
            isSelected: id === list.state.tab,
            // Sets the state from which both the request's status and the highlighted tab are
            // derived.
            onClick: () => list.narrow({ tab: id }),
          }))}
        />
        <PaginatedList
          {...list.rows}
          itemKey="id"
          renderItem={drawTransfer}
          onScroll={onScroll}
          endSpace={20}
        />
      </View>
    );
  },
);
