/*
 * Shows receptions under tabs, starting with today's, and lets the user sort, filter and void
 * several at once. Segment, sort and filters are kept by useNarrowedList, which turns them into
 * query variables and supplies the rows; buttons, tabs and the filter header change that state and
 * not the rows. Selection is kept apart in useBatch. While a batch is under way, its bar takes the
 * place of the create button and the switch to the dye vats.
 */
import { useCallback } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FilterHeader } from '@/Components/Filters/FilterHeader';
import type { FilterVariables } from '@/Components/Filters/filterEntries';
import { SortButton } from '@/Components/Filters/SortButton';
import { useShrinkingHeader } from '@/Components/Filters/useShrinkingHeader';
import { HeaderSide } from '@/Components/HeaderSide';
import { IconButton } from '@/Components/IconButton';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useBatch } from '@/Components/Lists/useBatch';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { TabButtons } from '@/Components/Tabs/TabButtons';
import type {
  OrderDirection,
  ReceptionCardFragment,
  ReceptionStatus as Status,
} from '@/Data/generated/graphql';
import { newestFirst } from '@/Data/variables';
import { withData } from '@/Data/withData';
import { useFilters } from '@/Forms/listFilters';
import { opens, replace } from '@/Store/navigation';
import orderListStyles from '@/Theme/orderListStyles';
import { Colors, Texts } from '@/Theme/Themes';
import { fetchReceptions, ReceptionStatus } from '../queries';
import { ReceptionCard } from '../ReceptionCard';
import { ReceptionBatchBar } from './ReceptionBatchBar';
import { ReceptionViews } from './ReceptionViews';
import { receptionFilterMenu, receptionFilters } from './receptionFilters';

/**
 * The field is sent as it stands in orderBy, so it has to be one that the query can sort by.
 */
const sorts = [
  { field: 'CreatedAt', title: '创建时间' },
  { field: 'ArrivedAt', title: '入仓时间' },
];

/**
 * The first is no status of the schema but a tab of its own: it asks for two statuses at once and
 * sets arriving.
 */
type Segment = 'dailyCount' | Status;

/** What came in today, unless one status is looked for. */
const segmentVariables = (segment: Segment) =>
  segment === 'dailyCount'
    ? { statuses: ['arrived', 'completed'] satisfies Status[], arriving: true }
    : { statuses: [segment], arriving: false };

/**
 * Spelled out because the segment starts as 'dailyCount' but holds a status later. Left to
 * inference it would be a plain string, which segmentVariables doesn't take.
 */
type Start = { segment: Segment; sort: { field: string; direction: OrderDirection } };

/** Goods that come into the warehouses. */
export const ReceptionList = withData(
  [fetchReceptions, ReceptionStatus],
  function ReceptionList({ receptions, receptionStatus, route, navigation }) {
    const start: Start = { segment: 'dailyCount', sort: newestFirst };
    // Turns the state into variables: at the start that is statuses arrived and completed with
    // arriving true, newest first; after a tap on "待入仓" it is statuses ['delivering'] with
    // arriving false.
    const list = useNarrowedList(receptions, 'receptions', start, ({ segment, sort }) => ({
      ...segmentVariables(segment),
      orderBy: sort,
    }));
    const { segment, sort } = list.state;
    const filters = useFilters(receptionFilters);
    const { header: shrinking, onScroll } = useShrinkingHeader();
    // Until the statuses are known, today's tab stands alone.
    const statuses = receptionStatus.__type?.enumValues ?? [];
    const segments = [
      { id: 'dailyCount', title: '今日入仓' },
      ...statuses.map(({ value, label }) => ({ id: value, title: label ?? value })),
    ];

    const { startBatch, endBatch, ...batch } = useBatch(list.rows.data);
    // The function changes with the mode and the selection, so that the cards are drawn again and
    // show their ticks.
    const drawReception = useCallback(
      (reception: ReceptionCardFragment) => (
        <ReceptionCard data={reception} isShowOrderItemDocumentBtn {...batch} />
      ),
      [batch.batchOperate, batch.checkedValues],
    );

    return (
      <View style={orderListStyles.container}>
        <View style={orderListStyles.header}>
          <HeaderSide left element="back" onPress={navigation.goBack} />
          <Text accessibilityRole="header" style={styles.title}>
            入仓单
          </Text>
          {sorts.map(({ field, title }) => {
            // Undefined for the field that isn't sorted by. The first tap on a button therefore
            // gives DESC, the next ASC, and the one after that DESC again.
            const direction = sort.field === field ? sort.direction : undefined;
            return (
              <SortButton
                key={field}
                title={title}
                direction={direction}
                onPress={() => {
                  // The batch ends before the list changes, so that the bar doesn't stay open with
                  // receptions picked from the former rows.
                  endBatch();
                  // Clearing lifts the filters but keeps the segment: with "待入仓" open and red
                  // chosen, a tap on "入仓时间" asks for delivering receptions of any colour tag.
                  list.clear({ sort: { field, direction: direction === 'DESC' ? 'ASC' : 'DESC' } });
                }}
              />
            );
          })}
          <PopoverMenu
            data={[{ label: '批量操作', onPress: startBatch('batchDeleteReceptions', { opens: true }) }]}
          />
        </View>
        <FilterHeader
          {...list.header}
          {...shrinking}
          filterHeaderConfig={filters}
          filterMenuItems={receptionFilterMenu}
          showSelectedIds={['colorTag']}
          fetchFilterStorage={(chosen: FilterVariables) => {
            endBatch();
            // New filters put the order back to newest first, even if another was chosen before.
            // The segment isn't named here and so stays.
            list.narrow({ filters: chosen, sort: newestFirst });
          }}
        />
        <TabButtons
          buttons={segments.map((each) => ({
            ...each,
            isSelected: each.id === segment,
            // The cast holds because the ids are 'dailyCount' and the values of the status enum.
            onClick: (id) => list.narrow({ segment: id as Segment }),
          }))}
        />
        <PaginatedList {...list.rows} renderItem={drawReception} onScroll={onScroll} endSpace={90} />
        {batch.batchOperate ? (
          <ReceptionBatchBar checkedValues={batch.checkedValues} onClose={endBatch} />
        ) : (
          <>
            <IconButton
              name="plus"
              label="创建入仓单"
              size={26}
              color={Colors.snow}
              onPress={opens('CreateIncomingStorage')}
              style={[orderListStyles.floatingButton, styles.create]}
            />
            <ReceptionViews
              current="receptions"
              onSwitch={() =>
                replace(route.key, 'ReceptionDyeVats', {
                  prevRouteName: route.name,
                  prevParams: route.params,
                })
              }
            />
          </>
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  title: { ...Texts.heading, flex: 1 },
  // Above the bar with the views.
  create: { bottom: 70 },
});
