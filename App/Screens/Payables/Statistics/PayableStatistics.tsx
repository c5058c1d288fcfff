/*
 * Lists what is owed to each receiver over a period, with totals above the rows and a detailed
 * statement behind each row. The filters become query variables, and the variables of the query in
 * turn supply the period and receiver type that a pressed row hands to its statement. One list of
 * figures serves both the rows and the totals, so the two show the same columns.
 */
import { useCallback } from 'react';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import type { ReceiversRemainderQuery, ReceiversRemainderQueryVariables } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import {
  departmentFilter,
  factoryFilter,
  type ListFilters,
  logisticsCompanyFilter,
  relevanceFilter,
  staffFilter,
  supplierFilter,
} from '@/Forms/listFilters';
import { type Figure, periodFilters, StatisticsCard, totalsText } from '@/Forms/money/StatisticsCard';
import { DocumentList } from '@/Forms/records/DocumentList';
import { navigate } from '@/Store/navigation';
import { namesOf } from '@/Utilities/texts';
import { fetchReceiversRemainder } from '../queries';
import { chosenReceiver, type ReceiverFilter } from '../receivers';

type Row = ReceiversRemainderQuery['receiversRemainder']['nodes'][number];

const several = { searchAlphabetViewCheckMode: true };

const filters: ListFilters<ReceiversRemainderQueryVariables, ReceiverFilter> = [
  factoryFilter('factoryId', several),
  supplierFilter('supplierId', several),
  relevanceFilter('relevanceId', { dropDownTitle: '往来公司' }),
  staffFilter('employeeId', { dropDownTitle: '员工', ...several }),
  departmentFilter('departmentId'),
  logisticsCompanyFilter('logisticsCompanyId'),
  ...periodFilters,
];

/**
 * The key type accepts only fields of a row that end in `mounts`. The first letter is left out
 * because `amounts` and `receivedAmounts` differ in its case.
 */
const figures: readonly Figure<keyof Row & `${string}mounts`>[] = [
  ['pastRemainderAmounts', '期初欠款'],
  ['amounts', '本期应付'],
  ['receivedAmounts', '本期付款'],
  ['deductionAmounts', '本期抵扣'],
  ['remainderAmounts', '剩余待付'],
];

/** What a receiver's statement tells, in the words of the server. */
const told = ['ReceptionItem', 'Payable', 'PayableItem', 'Deposit', 'PurchaseRefundItem', 'DepositChange'];

/** What each receiver of a kind was owed and paid in a period. */
export const PayableStatistics = withData(
  [fetchReceiversRemainder],
  function PayableStatistics({ receiversRemainder: query }) {
    // Whichever receiver filter is set, the server gets one type and id. With none chosen the
    // result is empty and adds no condition.
    const list = useNarrowedList(query, 'receiversRemainder', {}, ({ filters: chosen = {} }) => {
      const receiver = chosenReceiver(chosen);
      return receiver ? { transactionerType: receiver.type, transactionerIds: receiver.id } : {};
    });
    const { startDate, endDate, transactionerType } = query.variables;
    const { meta, pageInfo } = query.receiversRemainder ?? {};
    // Depends on the three plain values and not on the whole query, so the rows keep their `draw`
    // until the period or the receiver type changes.
    const draw = useCallback(
      (row: Row) => {
        const period = { startDate, endDate };
        const openStatement = () =>
          navigate('PayableStatisticsDocument', {
            ...period,
            transactionerId: row.receiverId ?? '',
            transactionerType: transactionerType ?? undefined,
            transactionableTypes: told,
            totalPayableItem: true,
          });
        return (
          <StatisticsCard
            row={row}
            figures={figures}
            period={period}
            title={row.receiverName ?? ''}
            people={namesOf(row.customer?.connectors ?? [])}
            onPress={openStatement}
          />
        );
      },
      [startDate, endDate, transactionerType],
    );
    // `tabs` has to come after the spread, or the tabs of `list` would replace the empty ones.
    return (
      <DocumentList
        list={{ ...list, tabs: [] }}
        title="应付统计"
        filters={filters}
        defaultSortFilter={{ direction: 'DESC', field: 'RemainderAmount' }}
        summary={totalsText(figures, meta, pageInfo?.totalCount)}
        draw={draw}
      />
    );
  },
);
