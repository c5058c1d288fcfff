/*
 * Shows inspected rolls in two views over the same filters: a paged list of cards with a summary,
 * and one report table. What the user picks in the filter header narrows the batchCloths query,
 * whose variables are the single source for both views. The list follows them directly, while the
 * report gets a copy, `selection`, refreshed only while its tab is open. Once created, both views
 * stay mounted on top of each other, and the tabs merely decide which one can be seen and touched.
 */
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { FilterHeader } from '@/Components/Filters/FilterHeader';
import type { FilterVariables } from '@/Components/Filters/filterEntries';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { NavBar } from '@/Components/NavBar';
import { SegmentedButtons } from '@/Components/Tabs/SegmentedButtons';
import type {
  BatchClothsForReportsQueryVariables,
  ReportedBatchClothFragment,
} from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import {
  colorFilter,
  customerFilter,
  type ListFilters,
  orderFilter,
  productFilter,
  queriedFilter,
  staffFilter,
  useFilters,
} from '@/Forms/listFilters';
import { plainOptions } from '@/Forms/queryOptions';
import orderListStyles from '@/Theme/orderListStyles';
import { toDate } from '@/Utilities/dates';
import { dialog } from '@/Utilities/dialog';
import { sameValue } from '@/Utilities/sameValue';
import { counted } from '@/Utilities/texts';
import { fetchBatchClothMacheCodes, fetchBatchClothsForReports, today } from '../reportQueries';
import { RollReport } from './RollReport';
import { RollReportClothCard } from './RollReportClothCard';

/**
 * The choices come from a query of their own. Each machine code serves as both value and label,
 * and there are no choices as long as the codes are absent.
 */
const machineFilter = queriedFilter([fetchBatchClothMacheCodes], ({ machineCodes }) => ({
  dropDownTitle: '验布机',
  inputType: 'searchMultipleView' as const,
  filterValue: 'machineCodes' as const,
  ...plainOptions(
    machineCodes,
    machineCodes.machineCodes?.map((code) => ({ value: code, label: code })),
  ),
}));

/**
 * Partial, because the screen may start without any period, as an empty object.
 */
type Period = Partial<ReturnType<typeof today>>;

/**
 * Spreading an undefined `startTime` adds nothing, so an empty period leaves the range without an
 * initial value instead of handing it a pair of undefined ends.
 */
const filtersFrom = (times: Period): ListFilters<BatchClothsForReportsQueryVariables> => [
  {
    dropDownTitle: '到货时间',
    inputType: 'dateTimeRange',
    mode: 'datetime',
    filterValue: ['startTime', 'endTime'],
    ...(times.startTime && { initialValue: [times.startTime, times.endTime] }),
  },
  customerFilter('customerId'),
  colorFilter.byText('colorCodeCont'),
  staffFilter('employeeId', { dropDownTitle: '业绩员' }),
  productFilter('productId'),
  machineFilter,
  orderFilter.byText('orderNumber'),
];

const day = 24 * 60 * 60 * 1000;

/** So many rolls take a while to load. */
function warnOfLongPeriod({ startTime, endTime }: FilterVariables) {
  const [start, end] = [toDate(startTime), toDate(endTime)];
  // A period with an open end passes silently. Exactly 30 days, 2,592,000,000 ms, already warns,
  // while thirty calendar days that end at 23:59:59.999 are one millisecond short and do not.
  if (!start || !end || end.getTime() - start.getTime() < 30 * day) return;
  // The window of the dates closes first.
  setTimeout(() => {
    dialog.alert({
      title: '提示',
      message: '数据过多可能导致加载很慢, 请耐心等待',
      buttons: [{ text: '确定' }],
    });
  }, 500);
}

/** The rolls that were inspected today, or whenever the user likes; or those of one dye vat. */
export const RollDailyReport = withData(
  [fetchBatchClothsForReports],
  function RollDailyReport({ batchCloths, route }) {
    const { stockPositionId, isGroupBatchCloths = false } = route.params?.data ?? {};
    // `today` is handed over uncalled, so React runs it once, on the first render. The period then
    // keeps its identity and its day, even if the screen stays open past midnight.
    const [times] = useState<Period>(isGroupBatchCloths ? {} : today);
    const list = useNarrowedList(batchCloths, 'batchCloths', { filters: times as FilterVariables });
    // The empty dependency list limits this to once after mounting; without it the list would be
    // narrowed again after every render.
    useEffect(() => list.narrow({}), []);
    const filters = useFilters(filtersFrom(times));

    // An empty id matches neither button, so none is marked as selected, yet the list is in sight
    // because only 'report' puts it behind.
    const [tab, setTab] = useState(stockPositionId ? '' : 'all');
    const isReport = tab === 'report';
    /** The report takes all rolls at once: it loads when it is looked at. */
    const [selection, setSelection] = useState<typeof batchCloths.variables>();
    // Setting state while rendering makes React render again at once with the new value, and the
    // comparison is what ends that loop. Filters changed on the list tab cost no report query
    // until the report is opened, and returning with equal variables keeps the old selection.
    if (isReport && !sameValue(selection, batchCloths.variables)) setSelection(batchCloths.variables);

    // A stable function, so that a render of the screen alone gives the list no new `renderItem`.
    const drawRoll = useCallback(
      (cloth: ReportedBatchClothFragment) => <RollReportClothCard cloth={cloth} />,
      [],
    );

    const found = batchCloths.batchCloths;
    const meta = batchCloths.batchClothsMeta;
    // Zero is a real answer, so the summary bar compares with undefined instead of testing for
    // truth.
    const count = found?.pageInfo.totalCount;
    const tabs = [
      { id: 'all', title: isGroupBatchCloths ? '全部布匹' : counted('全部布匹', count) },
      { id: 'report', title: '查看报告' },
    ];
    return (
      <View style={orderListStyles.container}>
        <NavBar title="打卷日报" />
        <FilterHeader
          belowNavBar
          {...list.header}
          fetchFilterStorage={(chosen) => {
            // This handler replaces the one spread in from `list.header`, so it must pass the
            // choice on itself. The warning comes afterwards and does not hold the loading back.
            list.header.fetchFilterStorage(chosen);
            warnOfLongPeriod(chosen);
          }}
          firstFilter={times}
          filterHeaderConfig={filters}
        />
        <SegmentedButtons
          buttons={tabs.map((each) => ({ ...each, isSelected: each.id === tab, onClick: setTab }))}
        />
        <View style={styles.area}>
          <View aria-hidden={isReport} style={[StyleSheet.absoluteFill, isReport && styles.behind]}>
            <SummaryBar
              content={
                list.rows.data &&
                count !== undefined &&
                [
                  `共计 ${count} 匹布`,
                  `测量数量 ${found?.totalIsolatedActualQuantitySummary?.format ?? ''}`,
                  `含 ${meta?.totalDefectsLength ?? 0} 次品`,
                  `计 ${meta?.totalDefectsCount ?? 0} 个瑕疵`,
                  `已发货 ${meta?.totalOutStoreCount ?? 0} 匹`,
                  ` 剩余在库 ${meta?.totalInStoreCount ?? 0} 匹`,
                  `标签数量 ${found?.totalIsolatedLabelQuantitySummary?.format ?? ''}。`,
                ].join('，')
              }
            />
            <PaginatedList {...list.rows} renderItem={drawRoll} />
          </View>
          {selection && (
            <View aria-hidden={!isReport} style={[StyleSheet.absoluteFill, !isReport && styles.behind]}>
              <RollReport selection={selection} everyDay={isGroupBatchCloths} isReport={isReport} />
            </View>
          )}
        </View>
      </View>
    );
  },
);

/**
 * The report lies above the list, so without `pointerEvents: 'none'` it would catch touches meant
 * for the list even while transparent.
 */
const styles = StyleSheet.create({
  area: { flex: 1 },
  /** A list without a size would draw all its rows. */
  behind: { opacity: 0, pointerEvents: 'none' },
});
