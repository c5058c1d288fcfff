/*
 * Lists customers with six sums each for a period, and opens a customer's statement for that same
 * period when his card is pressed. `withData` hands in the `customersRemainder` query,
 * `useNarrowedList` makes the list from it, and `DocumentList` draws a card for each row. The
 * period is read back from the query's own variables, so the cards and the statement follow what
 * the server was asked for. One table of figures serves both the cards and the summary, which
 * keeps their labels alike.
 */
import { useCallback } from 'react';
import { RecordTitle } from '@/Components/Display/RecordCard';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import type { CustomersRemainderQuery, CustomersRemainderQueryVariables } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { customerFilter, departmentFilter, type ListFilters } from '@/Forms/listFilters';
import {
  type Figure,
  type Period,
  periodFilters,
  StatisticsCard,
  totalsText,
} from '@/Forms/money/StatisticsCard';
import { DocumentList } from '@/Forms/records/DocumentList';
import { CustomerLink } from '@/Screens/Customers/CustomerLink';
import { navigate } from '@/Store/navigation';
import { fetchCustomersRemainder } from '../queries';

/**
 * Taken from the generated query type, so a sum dropped from the selection fails the type check in
 * `figures` below.
 */
type Row = CustomersRemainderQuery['customersRemainder']['nodes'][number];

const filters: ListFilters<CustomersRemainderQueryVariables> = [
  customerFilter('customerIds', { searchAlphabetViewCheckMode: true }),
  ...periodFilters,
  departmentFilter('departmentIds', 'searchMultipleView'),
];

/**
 * The type admits keys of a row that end in `mounts`, without the first letter, because both
 * `amounts` and names such as `receivedAmounts` have to pass.
 */
const figures: readonly Figure<keyof Row & `${string}mounts`>[] = [
  ['pastRemainderAmounts', '期初欠款'],
  ['amounts', '本期销售'],
  ['receivedAmounts', '本期收款'],
  ['deductionAmounts', '本期抵扣'],
  ['refundAmounts', '本期退款'],
  ['remainderAmounts', '剩余应收', '本期应收'],
];

/** What a customer's statement tells, in the words of the server. */
const told = [
  'ReceivableItem',
  'ShipmentItem',
  'Receivable',
  'Deposit',
  'RefundItem',
  'DepositChange',
  'NegativeReceivableItem',
];

/**
 * Takes the period as an argument, so that the statement covers the same days as the card that was
 * pressed.
 */
const openStatement = (customer: Row['customer'], period: Period) =>
  navigate('CustomerReceivableDocument', {
    ...period,
    transactionerId: customer.id,
    transactionerType: 'Customer',
    transactionableTypes: told,
    type: 'Receivable',
    customer,
    totalReceivableItem: true,
  });

/**
 * An empty list gives an empty string; two names A and B with '/' give A/B.
 */
const names = (records: readonly { name: string }[], separator: string) =>
  records.map(({ name }) => name).join(separator);

/** What each customer owed, bought and paid in a period. */
export const ReceivableStatistics = withData(
  [fetchCustomersRemainder],
  function ReceivableStatistics({ customersRemainder: query }) {
    const list = useNarrowedList(query, 'customersRemainder', {});
    const { startDate, endDate } = query.variables;
    // Without a result yet there is nothing to take apart, so the empty object stands in and both
    // values are undefined; hence the `?.` on `pageInfo` below.
    const { meta, pageInfo } = query.customersRemainder ?? {};
    // Depends on the two dates and not on a period object: such an object would be new at each
    // render, and so would `draw`.
    const draw = useCallback(
      (row: Row) => {
        const { customer } = row;
        const period = { startDate, endDate };
        return (
          <StatisticsCard
            row={row}
            figures={figures}
            period={period}
            title={
              <CustomerLink id={customer.id} name={customer.name} connectors={customer.connectors}>
                <RecordTitle>{customer.name}</RecordTitle>
              </CustomerLink>
            }
            people={names(customer.connectors, ', ')}
            department={names(customer.connectorsWithLeftDepartments, '/')}
            onPress={() => openStatement(customer, period)}
          />
        );
      },
      [startDate, endDate],
    );
    // The empty `tabs` must come after the spread, or tabs that the list brings along would win.
    return (
      <DocumentList
        list={{ ...list, tabs: [] }}
        title="应收统计"
        filters={filters}
        summary={totalsText(figures, meta, pageInfo?.totalCount)}
        draw={draw}
      />
    );
  },
);
