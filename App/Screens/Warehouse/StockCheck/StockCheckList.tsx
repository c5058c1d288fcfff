/*
 * Lists stock checks under up to three tabs that draw on two queries. The tabs for running and for
 * finished checks share one query, told apart by `completed`, while the approval tab takes its
 * rows from the auditings. Tabs and filters both change the state held by useNarrowedList, and
 * isAuditing in that state picks the source of the rows. Touching a card opens the detail of a
 * finished check or resumes an unfinished one.
 */
import { useCallback, useEffect, useMemo } from 'react';
import { View } from 'react-native';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import type { FilterVariables } from '@/Components/Filters/filterEntries';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { TabButtons } from '@/Components/Tabs/TabButtons';
import { TextButton } from '@/Components/TextButton';
import type { StockCheckInListFragment, StockChecksQueryVariables } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { type ListFilters, stockPositionFilter, useFilters } from '@/Forms/listFilters';
import { goBack, navigate, opens } from '@/Store/navigation';
import orderListStyles from '@/Theme/orderListStyles';
import { counted } from '@/Utilities/texts';
import { fetchStockCheckAuditings, fetchStockChecks } from '../stockCheckQueries';
import { StockCheckItem } from './StockCheckItem';

const filters: ListFilters<StockChecksQueryVariables> = [stockPositionFilter('stockPositionId')];

/**
 * The highlighted tab and the source of the rows are separate, because choosing a filter sets
 * isAuditing to false without naming another tab.
 */
type Start = {
  tab: 'pending' | 'auditings' | 'total';
  /** A position is looked for among all checks, also when those that wait for approval were shown. */
  isAuditing: boolean;
  /**
   * False asks for checks still being counted, true for those finished.
   */
  completed: boolean;
};

const start: Start = { tab: 'pending', isAuditing: false, completed: false };

/** What is being counted, what waits for approval, and what was counted. */
export const StockCheckList = withData(
  [fetchStockChecks, fetchStockCheckAuditings],
  function StockCheckList({ stockChecks: query, stockCheckAuditings }) {
    // Of this state only `completed` is picked for the query; the other two matter to the screen
    // alone.
    const list = useNarrowedList(query, 'stockChecks', start, ({ completed }) => ({ completed }));
    const { tab, isAuditing } = list.state;
    const { stockChecks } = query;
    const { auditings } = stockCheckAuditings;
    const waiting = auditings?.pageInfo.totalCount ?? 0;

    const open = (id: string) => {
      // Approvals may have been decided since the last answer. The refetch isn't awaited, so the
      // tab changes at once.
      if (id === 'auditings') void stockCheckAuditings.refetch();
      // 'total' gives isAuditing false and completed true, 'pending' gives false for both.
      // 'auditings' leaves `completed` out, as its rows come from the other query.
      list.clear({
        tab: id as Start['tab'],
        isAuditing: id === 'auditings',
        ...(id !== 'auditings' && { completed: id === 'total' }),
      });
    };
    // `waiting` is also 0 before the first answer, so the auditings must be there before the tab
    // counts as empty.
    const isOver = tab === 'auditings' && !!auditings && !waiting;
    // The approval tab has no button once nothing waits, and staying on it would leave no tab
    // selected. Opening 'pending' makes isOver false again, so this doesn't repeat.
    useEffect(() => {
      if (isOver) open('pending');
    }, [isOver]);

    const drawCheck = useCallback((check: StockCheckInListFragment) => {
      const { id: stockCheckId, stockPosition, completedAt } = check;
      const resumed = { stockCheckId, stockPositionId: stockPosition?.id };
      return (
        <StockCheckItem
          check={check}
          onPress={() =>
            completedAt
              ? navigate('StockCheckDetail', { stockCheckId })
              : navigate('CreateStockCheck', resumed)
          }
        />
      );
    }, []);

    const toApprove = pagedRows(stockCheckAuditings, 'auditings');
    // Entries without an auditable are dropped. The cast isn't checked at run time: it relies on
    // the query returning nothing but stock checks here.
    const checksToApprove = useMemo(
      () =>
        toApprove.data?.flatMap(({ auditable }) =>
          auditable ? [auditable as StockCheckInListFragment] : [],
        ),
      [toApprove.data],
    );
    const tabs = [
      { id: 'pending', title: counted('盘点中', stockChecks?.incompletedCount) },
      ...(waiting ? [{ id: 'auditings', title: counted('待审核', waiting) }] : []),
      { id: 'total', title: counted('已审核', stockChecks?.completedCount) },
    ];

    // The order of the spreads matters: toApprove overrides the rows and paging of the list, and
    // `data` then replaces its auditings with the checks inside them.
    return (
      <View style={orderListStyles.container}>
        <BackFilterHeader
          {...list.bar}
          onChange={(chosen: FilterVariables) => list.narrow({ filters: chosen, isAuditing: false })}
          clearFilter={() => list.clear({ isAuditing: false })}
          onLeftIconClick={goBack}
          filterHeaderConfig={useFilters(filters)}
          rightElement={<TextButton title="创建" onPress={opens('CreateStockCheck')} />}
        />
        <TabButtons buttons={tabs.map((each) => ({ ...each, isSelected: each.id === tab, onClick: open }))} />
        <PaginatedList
          {...list.rows}
          {...(isAuditing && { ...toApprove, data: checksToApprove })}
          renderItem={drawCheck}
        />
      </View>
    );
  },
);
