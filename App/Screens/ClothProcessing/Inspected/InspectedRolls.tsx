/*
 * Lists the rolls inspected in a period, for screens that supply a title, a fixed quality and
 * their own filters. The chosen category and filters live in the state of `useNarrowedList`, which
 * turns them into the variables of the query. Category buttons and filter header both change that
 * state, and the summary bar and the paginated list show what the query then brings. The category
 * is also handed back to the caller's `filterHeader`, so filters can differ from one category to
 * another.
 */
import { type ComponentProps, useCallback } from 'react';
import { View } from 'react-native';
import { DarkNoticeBar } from '@/Components/Display/DarkNoticeBar';
import { FilterHeader } from '@/Components/Filters/FilterHeader';
import type { FilterVariables } from '@/Components/Filters/filterEntries';
import { useShrinkingHeader } from '@/Components/Filters/useShrinkingHeader';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { NavBar } from '@/Components/NavBar';
import { BatchClothListItem } from '@/Components/Rolls/BatchClothListItem';
import { SegmentedButtons } from '@/Components/Tabs/SegmentedButtons';
import type { BatchClothsQuery, BatchClothsQueryVariables } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { fetchBatchClothsInList } from '@/Screens/BatchCloths/listQueries';
import { typedNumbers } from '@/Screens/BatchCloths/rollFilters';
import orderListStyles from '@/Theme/orderListStyles';
import { getMoneyFromAmounts } from '@/Utilities/money';
import { getQuantitySummaryForType } from '@/Utilities/texts';

/**
 * Names put before the title. A date that is missing here, or no date at all, leaves the title
 * bare.
 */
const periods: Record<string, string | undefined> = {
  yesterday: '昨日',
  day: '今日',
  week: '本周',
  month: '本月',
};

/**
 * The order is that of the buttons, and each `id` is sent to the query as `variantCategory`.
 */
const categories = [
  { id: 'finished', title: '成品布匹' },
  { id: 'raw', title: '坯布布匹' },
  { id: 'intermediary', title: '半成品布匹' },
] as const;

type Category = (typeof categories)[number]['id'];

type Props = {
  /** Stands behind the name of the period. */
  title: string;
  /** Which of the inspected rolls are meant, whatever is filtered. */
  quality: Pick<BatchClothsQueryVariables, 'qcStatus' | 'defecting'>;
  /**
   * Called on each render with the current category, which is empty when no button is selected.
   * What it returns overrides the header props of the list.
   */
  filterHeader: (category: Category | '') => Partial<ComponentProps<typeof FilterHeader>>;
  /**
   * Hears of a choice after the list itself has taken it.
   */
  onFilter?: (chosen: FilterVariables) => void;
};

type Roll = ComponentProps<typeof BatchClothListItem>['item'];

/** How much was found, and what it has cost, for those who may see that. */
function summaryOf({ batchCloths, batchClothsMeta }: Partial<BatchClothsQuery>) {
  // With no totals yet the count reads 0, and the parts on goods and costs are left out.
  const { counts = 0, totalCosts, productVariant: variant } = batchClothsMeta ?? {};
  const goods = variant ? `货号：${variant.name}, 颜色：${variant.variantCode ?? ''}, ` : '';
  // All three kinds keep their place. Two rolls of 50 meters, with nothing weighed or counted in
  // pieces, read "合 100 米, -, -".
  const quantities = (['length', 'weight', 'piece'] as const)
    .map((type) => getQuantitySummaryForType(batchCloths?.totalUnifieldQuantitySummary, type))
    .join(', ');
  const costs = totalCosts ? `, 成品总价共 ${getMoneyFromAmounts(totalCosts)}` : '';
  return `${goods}共计 ${counts} 匹布，合 ${quantities}${costs} 。`;
}

/** The rolls that inspection had something to say about in a period, in stock or not. */
export const InspectedRolls = withData(
  [fetchBatchClothsInList, props<Props>()],
  function InspectedRolls({ batchCloths, route, ...props }) {
    const { title, quality, filterHeader, onFilter } = props;
    // A list opened for one stock position starts without a category, so rolls of every category
    // there are shown and no button is selected.
    const start: { category: Category | '' } = {
      category: route.params?.data?.stockPositionId ? '' : 'finished',
    };
    // Later entries win. The line on `defectTypeId` must stay last, because "all" is only the
    // value of an option: it has to reach the query as null, which lifts the filter. `inStore:
    // null` keeps rolls that have left the stock in the list.
    const list = useNarrowedList(batchCloths, 'batchCloths', start, ({ category, filters = {} }) => ({
      ...(category && { variantCategory: category }),
      inStore: null,
      inspected: true,
      ...quality,
      ...typedNumbers(filters),
      ...(filters.defectTypeId === 'all' && { defectTypeId: null }),
    }));
    const { category } = list.state;
    const { header: shrinking, onScroll } = useShrinkingHeader();

    // Only finished rolls show their dye vat. With no category selected it is left out too.
    const needDyeVat = category === 'finished';
    // The function stays the same until `needDyeVat` changes, so other renders, such as those for
    // the shrinking header, give the list no new `renderItem`.
    const drawRoll = useCallback(
      (roll: Roll) => <BatchClothListItem item={roll} needDyeVat={needDyeVat} />,
      [needDyeVat],
    );

    return (
      <View style={orderListStyles.container}>
        <NavBar
          title={(periods[route.params?.dataRange?.date ?? ''] ?? '') + title}
          headerStyle={{ borderBottomWidth: 0 }}
        />
        <FilterHeader
          {...list.header}
          {...shrinking}
          {...filterHeader(category)}
          fetchFilterStorage={(chosen) => {
            // This handler replaces the one spread in from `list.header`, so it must call that one
            // itself, or the list would not be narrowed.
            list.header.fetchFilterStorage(chosen);
            onFilter?.(chosen);
          }}
        />
        <SegmentedButtons
          buttons={categories.map((each) => ({
            ...each,
            isSelected: each.id === category,
            // Changes the category alone. The filters stay, so a kind of flaw chosen among
            // finished rolls also holds for raw ones.
            onClick: () => list.narrow({ category: each.id }),
          }))}
        />
        {list.rows.data && <DarkNoticeBar icon="chart" content={summaryOf(batchCloths)} />}
        <PaginatedList {...list.rows} numColumns={4} renderItem={drawRoll} onScroll={onScroll} />
      </View>
    );
  },
);
