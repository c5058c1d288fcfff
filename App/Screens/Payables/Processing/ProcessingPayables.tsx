/*
 * Lists what is owed for processing under four tabs, and sends the ticked rows of a tab to a form
 * where they get one price. Each tab runs its own query, narrows it with its own filters and gives
 * rows, card and target form to the shared PricedList. PricedList holds the ticking and hands the
 * form a callback that ends it. A tap on a tab mounts its list afresh, so neither filters nor
 * ticks pass from one tab to another.
 */
import { type ReactElement, useCallback, useState } from 'react';
import type { Selection } from '@/Components/Display/RecordCard';
import { BatchBar } from '@/Components/Lists/BatchBar';
import { useBatch } from '@/Components/Lists/useBatch';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { TextButton } from '@/Components/TextButton';
import type {
  PricedProductionsQueryVariables,
  RawClothsTransfersQueryVariables,
  ReceptionItemsQueryVariables,
  SamplesForProcessCostsQueryVariables,
} from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import {
  colorFilter,
  customerFilter,
  enumFilter,
  factoryFilter,
  factoryPatternColorFilter,
  type ListFilters,
  orderFilter,
  pagedSupplierFilter,
  patternFilter,
  productFilter,
  rawClothFilter,
  staffFilter,
  strikeOffFilter,
  textFilter,
} from '@/Forms/listFilters';
import { DocumentList } from '@/Forms/records/DocumentList';
import { fetchRawClothsTransfers } from '@/Screens/FactoryShipments/queries';
import { ReceptionStatus } from '@/Screens/IncomingStorage/queries';
import type { Screen } from '@/Store/nav';
import { navigate, paramsOf } from '@/Store/navigation';
import { colorTag } from '@/Utilities/optionConstants';
import { Toast } from '@/Utilities/Toast';
import { fetchPricedProductions } from '../processingQueries';
import { fetchReceptionItems, fetchStrikeOffSamplesForProcessCosts } from '../queries';
import {
  PlanPayableItem,
  ReceptionPayableItem,
  SamplePayableItem,
  TransferPayableItem,
} from './processingCards';

type ListProps = Parameters<typeof DocumentList>[0];

type Tabs = Pick<ListProps['list'], 'tabs'>;

/**
 * What a tab must supply. The rows come apart from the list, so that Card and price get them with
 * their own type, while inside the list they are untyped. The batch is handed the ids in gone as
 * well as the rows.
 */
type PricedProps<Row extends { id: string }> = {
  list: Omit<ListProps['list'], 'tabs' | 'rows'> & { rows: any; gone: readonly string[] };
  tabs: Tabs['tabs'];
  rows: readonly Row[] | undefined;
  filters: ListProps['filters'];
  Card: (props: Selection<Row> & { data: Row }) => ReactElement;
  /** Opens the form in which they get one price. Who comes back without it finds them still ticked. */
  price: (chosen: readonly Row[], booked: () => void) => void;
};

/** Processing jobs of one kind, of which several get their price at once. */
function PricedList<Row extends { id: string }>({
  list,
  tabs,
  rows,
  filters,
  Card,
  ...change
}: PricedProps<Row>) {
  // Rows that were deleted meanwhile must not stay ticked: of two chosen rows, one of which a
  // colleague has removed, one is left to be priced after the return from the form.
  const batch = useBatch(rows, true, list.gone);
  const { batchOperate, checkedValues, onChangeChecked } = batch;
  // Ticking ends through the callback and not here. Calling endBatch before the form opens would
  // lose the choice of anyone who goes back without a price.
  const price = () => {
    if (!checkedValues.length) return Toast.fail('请至少选中一个应付记录');
    change.price(checkedValues, batch.endBatch);
  };
  // The ticked values are among the dependencies because every card shows whether it is chosen.
  // Without them the list would go on drawing cards with the ticks of an earlier render.
  const draw = useCallback(
    (row: Row) => <Card data={row} {...{ batchOperate, checkedValues, onChangeChecked }} />,
    [Card, batchOperate, checkedValues, onChangeChecked],
  );
  return (
    <DocumentList
      list={{ ...list, tabs }}
      title="加工应付"
      filters={filters}
      sortFilters={[{ key: 'CreatedAt', title: '创建时间' }]}
      right={
        batchOperate ? undefined : (
          <TextButton title="批量改价" onPress={batch.startBatch('batchUpdateReceptionItemDetailPrice')} />
        )
      }
      draw={draw}
    >
      {batchOperate && (
        <BatchBar
          title="编辑单价"
          count={checkedValues.length}
          busy={false}
          onSubmit={price}
          onClose={batch.endBatch}
        />
      )}
    </DocumentList>
  );
}

/**
 * Shared by the reception and the sample filters. The const assertion keeps the input type a
 * literal, where a plain object would widen it to string.
 */
const markFilter = {
  dropDownTitle: '颜色标签',
  inputType: 'dropdown',
  filterValue: 'colorTag',
  optionsData: colorTag,
} as const;

/**
 * False is a choice of its own here, rows without figures, and differs from no choice at all. Code
 * that reads this filter must not test it for truthiness.
 */
const hasFiguresFilter = {
  dropDownTitle: '财务录入',
  inputType: 'dropdown',
  filterValue: 'hasFinancialQuantity',
  optionsData: [
    { label: '已录入', value: true },
    { label: '未录入', value: false },
  ],
} as const;

/**
 * The names are variables of the reception query, and a date range fills two of them, start before
 * end. The tab below reads startDate, endDate and status by these names, so they have to change
 * together.
 */
const receptionFilters: ListFilters<ReceptionItemsQueryVariables> = [
  factoryFilter('factoryId'),
  pagedSupplierFilter('supplierId'),
  { dropDownTitle: '入仓时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  hasFiguresFilter,
  textFilter('入仓单号', 'numberCont'),
  enumFilter(ReceptionStatus, 'status', '状态'),
  orderFilter('orderId'),
  customerFilter('customerId'),
  staffFilter('sellerId'),
  staffFilter('trackerId', { dropDownTitle: '跟单员' }),
  productFilter.byText('productNameCont'),
  colorFilter.byText('colorCodeCont'),
  patternFilter.byText('factoryPatternCodeCont'),
  factoryPatternColorFilter.byText('factoryPatternColorCodeCont'),
  rawClothFilter.byText('rawClothNameCont'),
  markFilter,
];

/**
 * The body doesn't read allDays. It is declared as a prop because withData receives it beside the
 * query.
 */
const ReceptionTab = withData(
  [fetchReceptionItems, props<Tabs & { allDays: boolean }>()],
  function ReceptionTab({ receptionItems: query, tabs }) {
    // A chosen status moves into the list variable: status arrived gives status null and statuses
    // with arrived as its one entry. The spread has to come after the undefined status, or that
    // would overwrite the null. Dates that aren't chosen become null rather than being left out,
    // which lifts the limit to today.
    const list = useNarrowedList(query, 'receptionItems', {}, ({ filters = {} }) => ({
      // Today's, with which the list opens, are no limit for who looks for something.
      startDate: filters.startDate ?? null,
      endDate: filters.endDate ?? null,
      status: undefined,
      ...(filters.status && { status: null, statuses: [filters.status] }),
    }));
    return (
      <PricedList
        list={list}
        tabs={tabs}
        rows={query.receptionItems?.nodes}
        filters={receptionFilters}
        Card={ReceptionPayableItem}
        price={(receptionItems, booked) => navigate('UpdateReceptionItem', { receptionItems, booked })}
      />
    );
  },
);

/**
 * The factory is the one the goods leave, since it did the work that is paid for here, not the one
 * that receives them.
 */
const transferFilters: ListFilters<RawClothsTransfersQueryVariables> = [
  factoryFilter('fromFactoryId'),
  productFilter.byText('productName'),
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  hasFiguresFilter,
];

/**
 * The rows travel to the form under the name rawClothsTransfers, and TransferPriceForm reads them
 * from the route by that name. The other tabs are tied to their forms in the same way.
 */
const TransferTab = withData(
  [fetchRawClothsTransfers, props<Tabs>()],
  function TransferTab({ rawClothsTransfers: query, tabs }) {
    const list = useNarrowedList(query, 'rawClothsTransfers', {});
    return (
      <PricedList
        list={list}
        tabs={tabs}
        rows={query.rawClothsTransfers?.nodes}
        filters={transferFilters}
        Card={TransferPayableItem}
        price={(rawClothsTransfers, booked) =>
          navigate('UpdateRawClothsTransferCost', { rawClothsTransfers, booked })
        }
      />
    );
  },
);

const sampleFilters: ListFilters<SamplesForProcessCostsQueryVariables> = [
  factoryFilter('factoryId'),
  customerFilter('customerId'),
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  textFilter('打样编号', 'codeCont'),
  strikeOffFilter('strikeOffId'),
  productFilter.byText('productNameCont'),
  colorFilter.byText('colorCodeCont'),
  patternFilter.byText('patternColorCodeCont'),
  factoryPatternColorFilter.byText('factoryPatternColorCodeCont'),
  rawClothFilter.byText('rawClothNameCont'),
  markFilter,
];

const SampleTab = withData(
  [fetchStrikeOffSamplesForProcessCosts, props<Tabs>()],
  function SampleTab({ samples: query, tabs }) {
    const list = useNarrowedList(query, 'samples', {});
    return (
      <PricedList
        list={list}
        tabs={tabs}
        rows={query.samples?.nodes}
        filters={sampleFilters}
        Card={SamplePayableItem}
        price={(samples, booked) => navigate('UpdateSamplesCost', { samples, booked })}
      />
    );
  },
);

const planFilters: ListFilters<PricedProductionsQueryVariables> = [
  factoryFilter('factoryId'),
  customerFilter('customerId'),
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  textFilter('生产单号', 'snCont'),
  textFilter('订单号', 'orderNumber'),
  productFilter.byText('productNameCont'),
];

const PlanTab = withData(
  [fetchPricedProductions, props<Tabs>()],
  function PlanTab({ productions: query, tabs }) {
    const list = useNarrowedList(query, 'productions', {});
    return (
      <PricedList
        list={list}
        tabs={tabs}
        rows={query.productions?.nodes}
        filters={planFilters}
        Card={PlanPayableItem}
        price={(productions, booked) => navigate('UpdateProductionsCost', { productions, booked })}
      />
    );
  },
);

/**
 * The order is part of the contract: defaultTabActiveIndex is a position in this array, so 1 opens
 * the transfers and 3 the production plans. A new kind belongs at the end, or callers that pass a
 * number land on another tab.
 */
const kinds = [
  { id: 'all', title: '入仓加工应付', List: ReceptionTab },
  { id: 'rawClothsTransfer', title: '转厂加工应付', List: TransferTab },
  { id: 'strikeSample', title: '打样列表', List: SampleTab },
  { id: 'production', title: '生产计划', List: PlanTab },
] as const;

/** What factories are owed for their work. Each kind is loaded when its tab is opened, without any filter. */
export function ProcessingPayables({ route }: Screen) {
  const { defaultTabActiveIndex = 0 } = paramsOf<'ProcessingPayables'>(route);
  // An index outside the array falls back to the first tab, which is what makes the non-null
  // assertion below hold. The turns count how often a tab was tapped since the screen opened.
  const [shown, setShown] = useState({
    index: kinds[defaultTabActiveIndex] ? defaultTabActiveIndex : 0,
    turns: 0,
  });
  const { List } = kinds[shown.index]!;
  const tabs = [
    kinds.map(({ id, title }, index) => ({
      id,
      title,
      isSelected: index === shown.index,
      // A tap on the tab that is already open raises the count too, and so starts its list again.
      onClick: () => setShown({ index, turns: shown.turns + 1 }),
    })),
  ];
  // The count as key makes React drop the old list with its state, even where the same tab is
  // shown again. Only the list with which the screen opens has allDays false: whoever goes to the
  // plans and back has two turns and sees receptions of all days.
  return <List key={shown.turns} tabs={tabs} allDays={shown.turns > 0} />;
}
