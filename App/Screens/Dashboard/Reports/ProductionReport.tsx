/*
 * Lists order lines with what was inspected for each, under a tab with their count and a summary
 * of totals. Filters from the header pass through useNarrowedList, whose callback derives the
 * inspection dates from them, and drawLine turns each resulting row into a card. Count and totals
 * come from the report itself, not from adding up the loaded rows.
 */
import { View } from 'react-native';
import { RecordCard } from '@/Components/Display/RecordCard';
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { TabButtons } from '@/Components/Tabs/TabButtons';
import type { ProductionReportsQuery, ProductionReportsQueryVariables } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import {
  categoryFilter,
  colorFilter,
  type ListFilters,
  orderFilter,
  patternFilter,
  productFilter,
  useFilters,
} from '@/Forms/listFilters';
import { goBack, paramsOf } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { counted } from '@/Utilities/texts';
import { fetchProductionReports } from '../queries';

/**
 * Each `filterValue` names the query variable that the entry fills; a date range names two, its
 * start and its end.
 */
const filters: ListFilters<ProductionReportsQueryVariables> = [
  categoryFilter('productCategoryId'),
  { dropDownTitle: '打卷时间', inputType: 'date', filterValue: 'qcDate' },
  { dropDownTitle: '验布时间', inputType: 'dateRange', filterValue: ['qcStartDate', 'qcEndDate'] },
  orderFilter('orderId', { dropDownTitle: '关联订单' }),
  productFilter.byText('productNameCont'),
  patternFilter('factoryPatternId', { dropDownTitle: '花号' }),
  colorFilter('colorId'),
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
];

type Line = ProductionReportsQuery['orderItems']['nodes'][number];

/** Plans that know their weight tell what the cloth has to weigh, else its product. */
function requiredWeight({ productions2, productVariant: { product } }: Line) {
  // Plans without a weight give an empty array, which flatMap drops. With weights of 180, none and
  // 200 and a unit labelled g, the result is "180 g/200 g". Equal weights are not merged.
  const planned = productions2.nodes.flatMap(({ meterWeight, meterWeightUnitLabel }) =>
    meterWeight ? `${meterWeight} ${typeToLabel(meterWeightUnitLabel)}` : [],
  );
  // A single planned weight is enough to keep the product's own out.
  if (planned.length) return planned.join('/');
  // A missing product and a weight of 0 both end in "无".
  return product?.gramWeight ? figure(product, 'gramWeight') : '无';
}

const drawLine = (line: Line) => {
  // The texts that name the cloth come from the variant, while quantities, price and inspection
  // results belong to the order line.
  const { productVariant: variant } = line;
  return (
    <RecordCard
      record={line}
      title={variant.name}
      images={variant.availableImages}
      rows={[
        ['订单号', line.order?.orderNumber],
        variant.title && ['品名', variant.title],
        ['颜色', variant.variantCode],
        ['订单量', figure(line, 'quantity')],
        [
          '生产详情',
          [`${line.inspectionBatchCount ?? 0} 匹`, line.inspectionLength, line.inspectionWeight]
            .filter(Boolean)
            .join(' '),
        ],
        ['要求克重', requiredWeight(line)],
        ['实际克重', line.inspectionAvgGramWeight],
        [
          ['单价', figure(line, 'price')],
          ['金额', figure(line, 'possibleAmount')],
        ],
      ]}
    />
  );
};

/** What was inspected for the lines of orders, today unless a filter says otherwise. */
export const ProductionReport = withData(
  [fetchProductionReports],
  function ProductionReport({ orderItems: report, route }) {
    // Split off so that the default filters are not spread onto the header with the other params.
    const { defaultFilterValue: _, ...bar } = paramsOf<'ProductionReport'>(route);
    const list = useNarrowedList(report, 'orderItems', {}, ({ filters: chosen = {} }) => {
      // A day of rolls is also the day of their inspection; lines of a period count whenever they were inspected.
      if (chosen.qcDate) return { qcStartDate: chosen.qcDate, qcEndDate: chosen.qcDate };
      // The nulls are set only for a creation period; in other cases the empty object adds no
      // dates.
      return chosen.startDate ? { qcStartDate: null, qcEndDate: null } : {};
    });
    const entries = useFilters(filters);
    // Undefined until there is an answer, which keeps the summary away; a count of 0 still shows
    // it.
    const count = report.orderItems?.pageInfo.totalCount;
    // Missing totals are left out before the prefix is set, so it lands on the first one present:
    // without a length, the weight carries "生产总计".
    const total = report.orderItemsMeta;
    return (
      <View style={FormScreenStyles.container}>
        <BackFilterHeader
          {...list.bar}
          {...bar}
          clearFilter={undefined}
          filterHeaderConfig={entries}
          onLeftIconClick={goBack}
        />
        <TabButtons
          buttons={[
            {
              id: 'all',
              title: counted('今日报告', count),
              isSelected: !Object.values(list.state.filters ?? {}).some(Boolean),
              // Emptying the filters is also what selects this tab, as it counts as selected when
              // no filter holds a truthy value.
              onClick: () => list.clear(),
            },
          ]}
        />
        {list.rows.data && count !== undefined && (
          <SummaryBar
            long
            content={[
              `共计 ${count} 条记录`,
              ...[total?.inspectionLength, total?.inspectionWeight, total?.totalInspectionPiece]
                .flatMap((text) => text || [])
                .map((text, at) => (at ? text : `生产总计 ${text}`)),
              `${total?.inspectionBatchCount ?? 0} 匹`,
            ].join('，')}
          />
        )}
        <PaginatedList {...list.rows} renderItem={drawLine} />
      </View>
    );
  },
);
