/*
 * Shows the stock report for one category of goods at a time, with a filter header, a button for
 * each category, a line of totals and a list of variants. The chosen category lives in the state
 * of the narrowed list, which turns it into a variable of the query. Whether the company keeps
 * single rolls is read from a setting and passed on to the cards, the totals and the screen that
 * creates opening stock, so that they agree on what they count.
 */
import { useCallback } from 'react';
import { View } from 'react-native';
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { SegmentedButtons } from '@/Components/Tabs/SegmentedButtons';
import type { WarehouseRawClothReportQueryVariables } from '@/Data/generated/graphql';
import { isOn } from '@/Data/permits';
import { warehouseStockDetailMode } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import {
  type ListFilters,
  orderFilter,
  pagedFactoryFilter,
  textFilter,
  useFilters,
  warehouseFilter,
} from '@/Forms/listFilters';
import { goBack, opens } from '@/Store/navigation';
import orderListStyles from '@/Theme/orderListStyles';
import { fetchWarehouseRawClothReport } from '../queries';
import { CategoryStockItem, type KeptVariant } from './CategoryStockItem';
import { stockTotals } from './stockTotals';

const filters: ListFilters<WarehouseRawClothReportQueryVariables> = [
  textFilter('名称', 'pyNameCont'),
  orderFilter('orderId'),
  warehouseFilter('warehouseId'),
  pagedFactoryFilter('factoryId'),
];

/**
 * The ids are the values that the query takes as `variantCategory`, so they can't be renamed
 * freely; the titles are for the eye alone.
 */
const tabs = [
  { id: 'finished', title: '成品' },
  { id: 'intermediary', title: '半成品' },
  { id: 'raw', title: '坯布' },
  { id: 'material', title: '物料' },
] as const;

/** Where the goods of a kind lie: in the warehouses, at factories, or taken for production. */
export const CategoryStockReport = withData(
  [fetchWarehouseRawClothReport, warehouseStockDetailMode],
  function CategoryStockReport({ warehouseRawClothReport: report, warehouseStockDetailMode }) {
    /** The company keeps single rolls (细码), not only quantities (粗码). */
    const isDetailMode = isOn(warehouseStockDetailMode);
    // The cast widens the type from 'finished' to the ids of the tabs; otherwise `narrow` below
    // could be refused the other three.
    const start = { variantCategory: 'finished' as (typeof tabs)[number]['id'] };
    // The last argument maps the list's state to query variables; here the category goes over
    // under its own name.
    const list = useNarrowedList(report, 'productVariants', start, ({ variantCategory }) => ({
      variantCategory,
    }));
    const { variantCategory } = list.state;
    // The function stays the same between renders until the mode changes, so the list isn't given
    // a new one each time.
    const drawItem = useCallback(
      (item: KeptVariant) => <CategoryStockItem data={item} isDetailMode={isDetailMode} />,
      [isDetailMode],
    );
    // New opening stock starts in the category that is selected at the moment, and in the
    // company's way of keeping it.
    const create = opens('CreateWarehouseStock', { isWarehouseDetailMode: isDetailMode, variantCategory });

    return (
      <View style={orderListStyles.container}>
        <BackFilterHeader
          {...list.bar}
          onLeftIconClick={goBack}
          filterHeaderConfig={useFilters(filters)}
          // Stock that is kept roll by roll is taken down in another way.
          rightElement={
            warehouseStockDetailMode.setting !== undefined && (
              <PopoverMenu data={[{ label: '创建期初库存', onPress: create }]} />
            )
          }
        />
        <SegmentedButtons
          buttons={tabs.map(({ id, title }) => ({
            id,
            title,
            isSelected: id === variantCategory,
            // This changes the category and leaves the filters alone: a warehouse picked under 成品
            // still holds under 坯布.
            onClick: () => list.narrow({ variantCategory: id }),
          }))}
        />
        {list.rows.data && <SummaryBar content={stockTotals(report.productVariants, isDetailMode)} long />}
        <PaginatedList {...list.rows} renderItem={drawItem} />
      </View>
    );
  },
);
