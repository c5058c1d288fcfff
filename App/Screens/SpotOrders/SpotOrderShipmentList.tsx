/*
 * Lists shipments with a tab for each status, a filter header and a scan button. The tab and the
 * filters live in the state of `useNarrowedList`, which turns the tab into the `status` variable
 * of the query; switching tabs goes through `turnTo`, which also settles the sort order. The
 * permissions are fetched once for the screen and passed to each card.
 */
import { useCallback } from 'react';
import { View } from 'react-native';
import { FilterHeader } from '@/Components/Filters/FilterHeader';
import type { Sort } from '@/Components/Filters/useHeldFilters';
import { useShrinkingHeader } from '@/Components/Filters/useShrinkingHeader';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { NavBar } from '@/Components/NavBar';
import { TabButtons } from '@/Components/Tabs/TabButtons';
import type {
  SpotOrderShipmentCardFragment,
  SpotOrderShipmentsQueryVariables,
} from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import {
  colorFilter,
  customerFilter,
  type ListFilters,
  patternFilter,
  productFilter,
  textFilter,
  useFilters,
  variantFilter,
} from '@/Forms/listFilters';
import { namedOption } from '@/Forms/recordOptions';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import { navigate } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { StatusLabelSpotOrderShipment, type StatusSpotOrderShipment } from '@/Utilities/shipmentSteps';
import { SpotOrderShipmentCard } from './SpotOrderShipmentCard';
import { fetchSpotOrderShipments, spotOrderShipmentPermission } from './spotOrderShipmentQueries';

/**
 * The names given here are variables of the shipments query, so they have to match it exactly. A
 * date range fills two of them, its start and its end.
 */
const listFilters: ListFilters<SpotOrderShipmentsQueryVariables> = [
  textFilter('出仓单号', 'numberCont'),
  variantFilter('productVariantId'),
  productFilter.byText('productNameCont'),
  colorFilter.byText('colorCodeCont'),
  patternFilter.byText('factoryPatternCodeCont'),
  textFilter('工厂花号', 'patternColorCodeCont'),
  customerFilter('customerID'),
  { dropDownTitle: '预计交期', inputType: 'dateRange', filterValue: ['dueStartDate', 'dueEndDate'] },
  { dropDownTitle: '实际交期', inputType: 'dateRange', filterValue: ['shippedStartDate', 'shippedEndDate'] },
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
];

type Tab = StatusSpotOrderShipment | 'all';

/**
 * `all` is spread in last and therefore becomes the last tab. Object.entries widens the keys to
 * string, which is why the id is cast back to Tab.
 */
const tabs = Object.entries({ ...StatusLabelSpotOrderShipment, all: '全部' }).map(([id, title]) => ({
  id: id as Tab,
  title,
}));

/**
 * The keys are the values `field` can have in `sortOf`, so the header can look up the entry for
 * the current tab by its field.
 */
const sorts = {
  DueAt: { key: 'DueAt', title: '预计交期' },
  ShippedAt: { key: 'ShippedAt', title: '实际交期' },
  CreatedAt: { key: 'CreatedAt', title: '创建时间' },
};

/** What has left is sorted by when, newest first; the rest by what is due next. */
const sortOf = (tab: Tab): Sort & { field: keyof typeof sorts } =>
  tab === 'shipped' ? { field: 'ShippedAt', direction: 'DESC' } : { field: 'DueAt', direction: 'ASC' };

/** What is sold from the yard, by how far it has come. */
export const SpotOrderShipmentList = withData(
  [fetchSpotOrderShipments, spotOrderShipmentPermission, fetchWarehouses],
  function SpotOrderShipmentList({
    spotOrderShipments,
    spotOrderShipmentPermission: { permission },
    warehouses: { warehouses },
  }) {
    // If the query is already scoped to a status, the screen opens on that tab; otherwise it opens
    // on `all`.
    const start: { tab: Tab } = { tab: spotOrderShipments.scope.status ?? 'all' };
    // `all` is no status the query knows, so it is sent as null, which sets no status.
    const list = useNarrowedList(spotOrderShipments, 'spotOrderShipments', start, ({ tab }) => ({
      status: tab === 'all' ? null : tab,
    }));
    const { tab, filters = {} } = list.state;
    const tabSort = sortOf(tab);
    const turnTo = (next: Tab) => {
      // Going from `shipped` to `all` changes the field from ShippedAt to DueAt, so `orderBy` is
      // replaced with DueAt ascending and the other filters stay. Between two tabs that both sort
      // by DueAt, the filters go along untouched. Without this, a sort by ShippedAt would be
      // carried into a tab whose header doesn't offer it.
      const orderBy = sortOf(next);
      // A sort that the user has chosen stays, as long as the tabs are sorted alike.
      const isSortedAlike = orderBy.field === tabSort.field;
      list.narrow({ tab: next, filters: isSortedAlike ? filters : { ...filters, orderBy } });
    };

    const entries = useFilters(listFilters);
    const { header: shrinking, onScroll } = useShrinkingHeader();

    // The function stays the same until the permissions change, so a render of the screen alone
    // doesn't hand the list a new `renderItem`.
    const drawShipment = useCallback(
      (shipment: SpotOrderShipmentCardFragment) => (
        <SpotOrderShipmentCard data={shipment} permissions={permission} />
      ),
      [permission],
    );
    const openScanner = () =>
      navigate('SpotOrderShipmentScanner', {
        // Called only for the code of a roll, after which the scanner takes itself off the stack.
        // The code of a shipment never gets here: the scanner replaces itself with the detail
        // screen.
        callback: (code: string) => navigate('BatchClothDetail', { code }),
      });

    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar title="现货出仓单" rightElement="scan" rightClick={openScanner} />
        <FilterHeader
          belowNavBar
          refetchAfterTitleChange
          {...list.header}
          {...shrinking}
          filterHeaderConfig={entries}
          sortFilters={[sorts[tabSort.field], sorts.CreatedAt]}
          defaultSortFilter={tabSort}
          menuTitle="仓库"
          showSelectedIds={['warehouseId']}
          filterMenuItems={[
            { dropDownTitle: '仓库', filterValue: 'warehouseId', optionsData: warehouses?.map(namedOption) },
          ]}
        />
        <TabButtons
          buttons={tabs.map((each) => ({
            ...each,
            isSelected: each.id === tab,
            // `each` is spread first, so its `id` and `title` reach the button along with the
            // selection and the press.
            onClick: () => turnTo(each.id),
          }))}
        />
        <PaginatedList {...list.rows} renderItem={drawShipment} onScroll={onScroll} />
      </View>
    );
  },
);
