/*
 * Lists the variants in stock for one kind of goods, with filters, a header that follows the
 * scrolling and a line of totals above the list. The kind comes from the route and picks the
 * title. Two settings shape the screen: one merges sound and defective goods into a single total
 * and takes away the customer filter, the other decides whether costs are shown. Rows pass from
 * the query through the narrowed list and get an id on the way to the cards. The single button
 * clears the filters but leaves the kind as it was.
 */
import { useCallback } from 'react';
import { View } from 'react-native';
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { FilterHeader } from '@/Components/Filters/FilterHeader';
import { useShrinkingHeader } from '@/Components/Filters/useShrinkingHeader';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { NavBar } from '@/Components/NavBar';
import { SegmentedButtons } from '@/Components/Tabs/SegmentedButtons';
import type { WarehouseProductVariants2QueryVariables } from '@/Data/generated/graphql';
import { isOn, isPermitted } from '@/Data/permits';
import { batchClothWarehouseStockMode, productPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import {
  categoryFilter,
  colorFilter,
  customerFilter,
  type ListFilters,
  patternFilter,
  productFilter,
  rawClothFilter,
  useFilters,
  variantFilter,
  warehouseFilter,
} from '@/Forms/listFilters';
import { byProductName, fetchWarehouseProductVariants } from '@/Screens/Products/stockQueries';
import orderListStyles from '@/Theme/orderListStyles';
import { type StockedVariant, WarehouseStockItem } from './WarehouseStockItem';

const filters: ListFilters<WarehouseProductVariants2QueryVariables> = [
  warehouseFilter('warehouseId'),
  customerFilter('customerId'),
  productFilter('productId'),
  categoryFilter('productCategoryId'),
  variantFilter('productVariantId'),
  rawClothFilter.byText('rawClothNameCont'),
  patternFilter.byText('patternColorCodeCont'),
  colorFilter.byText('colorCodeCont'),
];

/**
 * Only kinds with a title of their own stand here; others, and a route without a kind, fall back
 * to 成品在库报表.
 */
const titles: Record<string, string> = { raw: '坯布在库报表', sample: '样品在库报表' };

/** What lies in the warehouses of one kind of goods, by product variant. */
export const WarehouseStockReport = withData(
  [fetchWarehouseProductVariants, batchClothWarehouseStockMode, productPermission],
  function WarehouseStockReport({ warehouseProductVariants2: report, route, ...props }) {
    /** The company doesn't tell sound goods from defective ones. */
    const isWhole = isOn(props.batchClothWarehouseStockMode);
    // Costs need the `view_cost` right among the product permissions; the flag goes down to each
    // card.
    const showsPrice = isPermitted(props.productPermission, 'view_cost');
    const list = useNarrowedList(report, 'warehouseProductVariants2', {});
    // The hook runs over the full list first, and the customer's entry is taken out of its result
    // where goods are kept as one total.
    const entries = useFilters(filters).filter(({ filterValue }) => !isWhole || filterValue !== 'customerId');
    const { header: shrinking, onScroll } = useShrinkingHeader();
    // Both flags are dependencies, so the cards are drawn anew when a setting changes, and the
    // function stays the same otherwise.
    const drawItem = useCallback(
      (item: StockedVariant) => <WarehouseStockItem data={item} isWhole={isWhole} showsPrice={showsPrice} />,
      [isWhole, showsPrice],
    );

    const { data } = list.rows;
    // Each row takes the id of its variant, laid over one it may bring itself, so a variant must
    // not come twice in the list. While there is no data this stays undefined, and the totals are
    // held back too.
    const rows = data?.map((row) => ({ ...row, id: row.productVariant.id }));
    // The kind in `defaultFilterValue` goes first, and the plain route parameter steps in when
    // that is undefined. So `{ defaultFilterValue: { variantCategory: 'sample' } }` gives the
    // title 样品在库报表.
    const { variantCategory: kind = route.params?.variantCategory }: { variantCategory?: string } =
      route.params?.defaultFilterValue ?? {};
    const meta = report.warehouseProductVariants2?.meta;
    return (
      <View style={orderListStyles.container}>
        <NavBar title={titles[kind ?? ''] ?? '成品在库报表'} headerStyle={{ borderBottomWidth: 0 }} />
        <FilterHeader
          {...list.header}
          {...shrinking}
          filterHeaderConfig={entries}
          defaultSortFilter={byProductName}
        />
        <SegmentedButtons
          buttons={[{ id: 'all', title: '全部产品', isSelected: true, onClick: () => list.clear() }]}
        />
        {data && (
          <SummaryBar
            content={
              `共计 ${meta?.totalCount ?? 0} 个产品，合 ${meta?.totalBatchCount ?? 0} 匹，${meta?.totalQuantities ?? '/'}，` +
              `投坯库存共 ${meta?.incompletedUsagesBatchCount ?? 0} 匹，${meta?.incompletedUsagesQuantities ?? '/'}`
            }
          />
        )}
        <PaginatedList {...list.rows} data={rows} renderItem={drawItem} onScroll={onScroll} />
      </View>
    );
  },
);
