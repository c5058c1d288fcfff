/*
 * Builds the three ranked lists of the statistics from one pattern. ranking joins a query, its
 * filters and a row renderer into a component with header, tabs and paginated rows; it is called
 * once per list at module level, so each component keeps its identity between renders. Rows of
 * customers and of products share the shipment lines, and rows with a customer share a title that
 * links to him.
 */
import type { ComponentProps, ReactElement } from 'react';
import { RecordCard, RecordTitle } from '@/Components/Display/RecordCard';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { type NarrowedQuery, useNarrowedList } from '@/Components/Lists/useNarrowedList';
import type {
  TopCustomersQuery,
  TopCustomersQueryVariables,
  TopProductsQuery,
  TopProductsQueryVariables,
  TopRefundsByCustomerProductQuery,
} from '@/Data/generated/graphql';
import type { QueryWrapper } from '@/Data/query';
import { props, withData } from '@/Data/withData';
import {
  customerFilter,
  departmentFilter,
  type ListFilters,
  staffFilter,
  useFilters,
} from '@/Forms/listFilters';
import { CustomerLink } from '@/Screens/Customers/CustomerLink';
import { goBack } from '@/Store/navigation';
import { getMoneyFromAmounts } from '@/Utilities/money';
import { topCustomers, topProducts, topRefundsByCustomerProduct } from './queries';
import type { Tabbed } from './StockStatistics';

/**
 * One filter that fills two variables, the start and the end of the range.
 */
const period = {
  dropDownTitle: '时间范围',
  inputType: 'dateRange',
  filterValue: ['startDate', 'endDate'],
} as const;

const ofCustomers: ListFilters<TopCustomersQueryVariables> = [
  customerFilter('customerId'),
  departmentFilter('departmentId'),
  staffFilter('employeeId', { dropDownTitle: '员工' }),
  period,
];
const ofPeriod: ListFilters<TopProductsQueryVariables> = [period];

/** A list of the statistics: what it asks for, by what it is narrowed, and how a row looks. */
const ranking = <Row extends { id?: string | null }>(
  wrapper: QueryWrapper,
  filters: ListFilters<any>,
  draw: (row: Row & { id: string }) => ReactElement,
) =>
  withData([wrapper, props<Tabbed>()], function Ranking({ tabs, ...data }) {
    // The name of the prop is known only at run time, hence the cast. The same name is used below
    // as the field of the answer, so property and field have to agree for a query given to
    // ranking.
    const query = (data as unknown as Record<string, NarrowedQuery>)[wrapper.property]!;
    // The filter yields a single customerId while the query wants a list: 'a' becomes customerIds
    // ['a']. Without a choice nothing is spread, so no empty list is sent. The other two lists
    // offer no customer filter and add nothing here.
    const list = useNarrowedList(query, wrapper.property as never, {}, ({ filters: chosen }) => ({
      ...(chosen?.customerId && { customerIds: [chosen.customerId] }),
    }));
    const entries = useFilters(filters);
    const rows = list.rows as unknown as ComponentProps<typeof PaginatedList<Row & { id: string }>>;
    return (
      <>
        <BackFilterHeader {...list.bar} filterHeaderConfig={entries} onLeftIconClick={goBack} />
        {tabs}
        <PaginatedList {...rows} renderItem={draw} />
      </>
    );
  });

type Customer = { id: string; name: string; connectors: readonly { id: string }[] };

/**
 * A row may come without a customer; link and title then get undefined instead of failing.
 */
const customerTitle = (customer: Customer | null | undefined) => (
  <CustomerLink id={customer?.id} name={customer?.name} connectors={customer?.connectors}>
    <RecordTitle>{customer?.name}</RecordTitle>
  </CustomerLink>
);

/**
 * Leaves out product, the one field that customer rows lack, so that rows of both rankings fit.
 */
type Shipped = Omit<TopProductsQuery['topProducts']['nodes'][number], 'product'>;

/**
 * A missing count shows as 0 匹. Length and weight arrive with their units in the text, so nothing
 * is appended to them.
 */
const shippedRows = (row: Shipped) =>
  [
    ['发货匹数', `${row.batchClothCount ?? 0} 匹`],
    ['发货长度', row.shippedLengthWithUnit],
    ['发货重量', row.shippedWeightWithUnit],
    ['本期销售', getMoneyFromAmounts(row.shippedAmountDetails)],
  ] as const;

export const CustomerSales = ranking<TopCustomersQuery['topCustomers']['nodes'][number]>(
  topCustomers,
  ofCustomers,
  (row) => (
    <RecordCard
      record={row}
      title={customerTitle(row.customer)}
      rows={[
        ...shippedRows(row),
        ['本期收款', getMoneyFromAmounts(row.receivedAmountDetails)],
        ['本期欠款', getMoneyFromAmounts(row.remainderAmountDetails)],
      ]}
    />
  ),
);

/**
 * An empty title falls back to the name, which the first row shows in any case.
 */
export const ProductShipments = ranking<TopProductsQuery['topProducts']['nodes'][number]>(
  topProducts,
  ofPeriod,
  (row) => (
    <RecordCard
      record={row}
      title={row.product?.title || row.product?.name}
      rows={[['货号', row.product?.name], ...shippedRows(row)]}
    />
  ),
);

/**
 * Returns have quantity fields of their own, so shippedRows does not fit here.
 */
export const Returns = ranking<
  TopRefundsByCustomerProductQuery['topRefundsByCustomerProduct']['nodes'][number]
>(topRefundsByCustomerProduct, ofPeriod, (row) => (
  <RecordCard
    record={row}
    title={customerTitle(row.customer)}
    rows={[
      ['品名', row.product?.title],
      ['货号', row.product?.name],
      ['退货长度', row.lengthQuantityWithUnit],
      ['提货重量', row.weightQuantityWithUnit],
      ['退货金额', row.refundMoneyWithUnit],
    ]}
  />
));
