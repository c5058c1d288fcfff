/*
 * Lists single rolls in four columns, narrowed by a defect tab, by filters and by what the route
 * was opened with. Tab and filters are both kept by useNarrowedList, which turns them into query
 * variables through the callback given to it. A change of filters also goes to useRollFilters,
 * which supplies the entries of the filter bar. The summary counts what the query found in total,
 * not just the rolls loaded so far.
 */
import { View } from 'react-native';
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { FilterHeader } from '@/Components/Filters/FilterHeader';
import type { FilterVariables } from '@/Components/Filters/filterEntries';
import { useShrinkingHeader } from '@/Components/Filters/useShrinkingHeader';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { BatchClothListItem } from '@/Components/Rolls/BatchClothListItem';
import { SegmentedButtons } from '@/Components/Tabs/SegmentedButtons';
import { withData } from '@/Data/withData';
import orderListStyles from '@/Theme/orderListStyles';
import { fetchBatchClothsInList } from '../listQueries';
import { beyondStock, rollFilterMenu, rollSorts, typedNumbers, useRollFilters } from '../rollFilters';
import { RollListHeader } from './RollListHeader';

/**
 * The value null leaves defects out of the question, while false asks for rolls without any. The
 * two must not be merged.
 */
const defectTabs = [
  { id: 'all', title: '全部布匹', defecting: null },
  { id: 'withDefects', title: '有瑕疵', defecting: true },
  { id: 'noDefects', title: '无瑕疵', defecting: false },
];

type Roll = Parameters<typeof BatchClothListItem>[0]['item'];

/**
 * Defined outside the component, so the list gets the same function on each render.
 */
const drawRoll = (roll: Roll) => (
  <BatchClothListItem item={roll} needDyeVat={roll.variantCategory === 'finished'} />
);

/** Rolls one by one: what is in stock of a kind, in a position, for an order. */
export const RollList = withData([fetchBatchClothsInList], function RollList({ batchCloths, route }) {
  // Opened for a position, the list starts with a tab id that matches none of the tabs: nothing is
  // marked as selected, and defecting falls back to null.
  const start = { tab: route.params?.data?.stockPositionId ? '' : 'all' };
  // Text typed for numbers is converted here: '15' as the smallest quantity is asked for as 15,
  // and 'A' as a package number becomes null. beyondStock lifts the limit to stock when a stock
  // status such as shipped is chosen.
  const list = useNarrowedList(batchCloths, 'batchCloths', start, ({ tab, filters = {} }) => ({
    defecting: defectTabs.find(({ id }) => id === tab)?.defecting ?? null,
    ...beyondStock(filters),
    ...typedNumbers(filters),
  }));
  const { filters, follow } = useRollFilters();
  const { header: shrinking, onScroll } = useShrinkingHeader();

  // Both have to hear of a choice: the list to ask anew, and the filter entries to follow it. For
  // that, narrow is passed after the spread of list.header and replaces its function.
  const narrow = (chosen: FilterVariables) => {
    list.header.fetchFilterStorage(chosen);
    follow(chosen);
  };

  // Totals are shown only once the list has rows to go with them; for an empty result the count
  // stands alone, without a quantity.
  const found = list.rows.data && batchCloths.batchCloths;
  return (
    <View style={orderListStyles.container}>
      <RollListHeader route={route} view="RawBatchCloths" />
      <FilterHeader
        {...list.header}
        {...shrinking}
        fetchFilterStorage={narrow}
        filterHeaderConfig={filters}
        filterMenuItems={rollFilterMenu}
        sortFilters={rollSorts}
      />
      <SegmentedButtons
        buttons={defectTabs.map(({ id, title }) => ({
          id,
          title,
          isSelected: id === list.state.tab,
          // Only the tab is changed; filters that were chosen before stay in force.
          onClick: (tab) => list.narrow({ tab }),
        }))}
      />
      {found && (
        <SummaryBar
          content={`共 ${found.pageInfo.totalCount} 匹${found.nodes.length ? `，${found.totalUnifieldQuantitySummary?.format ?? ''}` : ''}`}
        />
      )}
      <PaginatedList {...list.rows} numColumns={4} renderItem={drawRoll} onScroll={onScroll} endSpace={60} />
    </View>
  );
});
