/*
 * Lists deposits under three tabs, with filters and a line that sums them up. The tab and the
 * filters become the variables of the query through useMoneyTabs, and the answer to it supplies
 * the totals as well. DepositItem draws the rows, and the menu opens one form for a customer's
 * deposit and another for one that the company pays.
 */
import { useCallback } from 'react';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import type { DepositFragment, DepositsQueryVariables } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import {
  customerFilter,
  departmentFilter,
  factoryFilter,
  type ListFilters,
  logisticsCompanyFilter,
  pagedSupplierFilter,
  relevanceFilter,
  staffFilter,
} from '@/Forms/listFilters';
import { amountFilter, withAmount } from '@/Forms/money/moneyFilters';
import { useMoneyTabs } from '@/Forms/money/useCategories';
import { DocumentList } from '@/Forms/records/DocumentList';
import { opens } from '@/Store/navigation';
import { figure, type Told } from '@/Utilities/figure';
import { fetchDeposits } from '../depositQueries';
import { byReceiver, type ReceiverFilter } from '../receivers';
import { DepositItem } from './DepositItem';

const filters: ListFilters<DepositsQueryVariables, ReceiverFilter> = [
  customerFilter('customerIds', { searchAlphabetViewCheckMode: true }),
  { dropDownTitle: '查询时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  factoryFilter('factoryId'),
  pagedSupplierFilter('supplierId'),
  relevanceFilter('relevanceId'),
  logisticsCompanyFilter('logisticsCompanyId'),
  departmentFilter('departmentId'),
  staffFilter('employeeId', { dropDownTitle: '员工' }),
  amountFilter('amount'),
];

/**
 * What each tab asks for as `received`; null stands for both kinds. The keys have to match the ids
 * of the tabs, or the lookup gives undefined.
 */
const received = { all: null, received: true, paid: false };

/** One sum for each currency; nothing where there is none. */
const sums = (amounts: readonly Told<'value'>[] = []) =>
  amounts.map((sum) => figure(sum, 'value')).join('，');

/** What customers and the company itself paid before anything was owed. */
export const DepositList = withData([fetchDeposits], function DepositList({ deposits: query }) {
  // `received` is spread last, so the tab has the final word over the filters. Without a tab it is
  // taken to be 'all'.
  const list = useMoneyTabs(
    query,
    'deposits',
    [
      { id: 'all', title: '全部定金' },
      { id: 'received', title: '应收定金' },
      { id: 'paid', title: '应付定金' },
    ],
    (chosen, tab = 'all') => ({ ...byReceiver(chosen), ...withAmount(chosen), received: received[tab] }),
  );
  const draw = useCallback((deposit: DepositFragment) => <DepositItem data={deposit} />, []);
  // Before the first answer the count is 0 and the three lists of sums are undefined, which `sums`
  // turns into empty text. Sums in two currencies stand side by side, joined by a comma, and
  // aren't added up.
  const { totalCount = 0, totalAmounts, usedAmounts, unusedAmounts } = query.deposits ?? {};
  return (
    <DocumentList
      list={list}
      filters={filters}
      right={
        <PopoverMenu
          data={[
            { label: '创建应收定金', onPress: opens('CreateDeposit') },
            { label: '创建应付定金', onPress: opens('CreatePayableDeposit') },
          ]}
        />
      }
      summary={`共计 ${totalCount} 条定金记录，总计 ${sums(totalAmounts)}，已分配 ${sums(usedAmounts)}，未分配 ${sums(unusedAmounts)}。`}
      draw={draw}
    />
  );
});
