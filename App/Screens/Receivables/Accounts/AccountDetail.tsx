/*
 * Shows one account with its balance and, below it, six tabs of what moved its money. Receipts,
 * payments, deductions and transactions each have a paged query, while transfers and corrections
 * come as complete lists inside the account itself. The filter bar narrows all of them together by
 * fetching the five queries again with new variables. Which tab is open is kept as an index into
 * an array rebuilt on each render.
 */
import { type ReactElement, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ColouredValue, LabelledRow, RecordTitle } from '@/Components/Display/RecordCard';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import type { FilterVariables } from '@/Components/Filters/filterEntries';
import type { FilterBarRef } from '@/Components/Filters/useFilterBar';
import { PaginatedList, type PaginatedListProps } from '@/Components/Lists/PaginatedList';
import { allRows, pagedRows } from '@/Components/Lists/pagedRows';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { MissingRecord } from '@/Components/MissingRecord';
import { CountSegmentTabs } from '@/Components/Tabs/CountSegmentTabs';
import type { AccountQueryVariables } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { type ListFilters, useFilters } from '@/Forms/listFilters';
import { amountFilter, totalFilter, withAmount } from '@/Forms/money/moneyFilters';
import { goBack, opens } from '@/Store/navigation';
import orderListStyles from '@/Theme/orderListStyles';
import { Colors } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { fetchAccountById } from '../accountQueries';
import {
  fetchPayableItems,
  fetchReceivableDeductions,
  fetchReceivableItems,
  fetchTransactions,
} from '../queries';
import {
  correctionCard,
  drawDeduction,
  drawPayment,
  drawReceipt,
  drawTransaction,
  drawTransfer,
} from './accountCards';

/**
 * The keys set here are the ones that `narrow` reads: the two dates, the total and the amount.
 */
const filters: ListFilters<AccountQueryVariables> = [
  { dropDownTitle: '回款时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  totalFilter('total', true, false),
  amountFilter('amount'),
];

/**
 * The row type is hidden inside `draw`, so tabs over different kinds of rows fit into one array.
 */
type Tab = { name: string; count?: number; draw: (key: string) => ReactElement };

/** One of the lists below an account. */
const tabOf = <Row extends { id: string | null }>(
  name: string,
  rows: Partial<PaginatedListProps<Row>>,
  draw: (row: Row) => ReactElement,
  count: number | undefined,
): Tab => ({
  name,
  count,
  // The key differs from tab to tab, so React mounts a fresh list on a switch and does not carry
  // the state of one, such as its scroll position, into the next.
  draw: (key) => <PaginatedList key={key} {...rows} renderItem={draw} />,
});

/** An account, and all that moved its money. */
export const AccountDetail = withData(
  [fetchAccountById, fetchReceivableItems, fetchPayableItems, fetchReceivableDeductions, fetchTransactions],
  function AccountDetail({
    account: query,
    receivableItems,
    payableItems,
    receivableDeductions,
    transactions,
  }) {
    const [shown, setShown] = useState(0);
    // Gives `clear` access to the state that the header keeps for its filters.
    const bar = useRef<FilterBarRef>(null);
    const { account } = query;

    // Fetches everything again for the chosen filters; called with {} it returns to the starting
    // state.
    const narrow = (chosen: FilterVariables) => {
      // The defaults apply to undefined only, so a total of false is kept. Dates that were not
      // chosen become an explicit null, which replaces what an earlier choice had set.
      const { startDate = null, endDate = null, total = true } = chosen;
      const amount = withAmount(chosen).amount ?? null;
      const narrowed = { startDate, endDate, total, amount };
      // The account query is in this list because transfers and corrections arrive with it. The
      // cast is needed since each refetch has its own type of variables.
      for (const list of [query, receivableItems, payableItems, receivableDeductions])
        void (list.refetch as (variables: typeof narrowed) => unknown)(narrowed);
      // Transactions name their filters differently: the one total applies to both the receivable
      // and the payable side, and no dates are passed.
      void transactions.refetch({ totalReceivableItem: total, totalPayableItem: total, amount });
    };
    // Both steps are needed: the first empties the fields in the header, the second loads the
    // lists again as {startDate: null, endDate: null, total: true, amount: null}.
    const clear = () => {
      bar.current?.clearFilterState();
      narrow({});
    };

    const currency = account?.currencyUnitLabel;
    const transfers = account?.accountTransfers;
    const changes = account?.accountChanges;
    // Undefined until the page has loaded; the tab bar then shows 0 through its default.
    const countIn = (page: { pageInfo: { totalCount: number } } | undefined) => page?.pageInfo.totalCount;
    // The order matters, since `shown` points into this array by position. The deductions page
    // over a field called receivableItems as well, but in the result of their own query.
    // correctionCard is called with the currency first and returns the function that draws a row.
    const tabs: Tab[] = [
      tabOf(
        '收款',
        pagedRows(receivableItems, 'receivableItems'),
        drawReceipt,
        countIn(receivableItems.receivableItems),
      ),
      tabOf('付款', pagedRows(payableItems, 'payableItems'), drawPayment, countIn(payableItems.payableItems)),
      tabOf('转账', allRows(query, transfers), drawTransfer, transfers?.length),
      tabOf(
        '抵扣',
        pagedRows(receivableDeductions, 'receivableItems'),
        drawDeduction,
        countIn(receivableDeductions.receivableItems),
      ),
      tabOf(
        '流水',
        pagedRows(transactions, 'transactions'),
        drawTransaction,
        countIn(transactions.transactions),
      ),
      tabOf('校正', allRows(query, changes), correctionCard(currency), changes?.length),
    ];

    // The `!` relies on `shown` starting at 0 and being set only by the tab bar, whose entries are
    // mapped from this same array.
    const tab = tabs[shown]!;
    // The header stays when there is no account, but its menu does not, since both entries need
    // one. useFilters is called inside the JSX, yet under no condition, so the order of hooks
    // remains the same on each render.
    return (
      <View style={orderListStyles.container}>
        <BackFilterHeader
          ref={bar}
          filterHeaderConfig={useFilters(filters)}
          onChange={narrow}
          clearFilter={clear}
          onLeftIconClick={goBack}
          rightElement={
            account && (
              <PopoverMenu
                data={[
                  { label: '编辑账户', onPress: opens('CreateAccount', { account }) },
                  { label: '校正余额', onPress: opens('CreateAccountChanges', { account }) },
                ]}
              />
            )
          }
        />
        {account ? (
          <View style={styles.account}>
            <RecordTitle>{account.name}</RecordTitle>
            <LabelledRow label="开户名：">{account.accountName || '暂无'}</LabelledRow>
            <LabelledRow label="账户账号：">{account.number}</LabelledRow>
            <LabelledRow label="当前余额：">
              <ColouredValue>{figure(account, 'amount')}</ColouredValue>
            </LabelledRow>
            <View style={styles.tabs}>
              <CountSegmentTabs
                multipleLine
                data={tabs.map(({ name, count = 0 }) => ({ name, extraString: String(count) }))}
                onTabChange={setShown}
              />
            </View>
          </View>
        ) : (
          <MissingRecord query={query} />
        )}
        {account && tab.draw(tab.name)}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  account: {
    padding: 15,
    borderBottomWidth: 1,
    borderBottomColor: Colors.border,
    backgroundColor: Colors.snow,
  },
  tabs: { marginTop: 12 },
});
