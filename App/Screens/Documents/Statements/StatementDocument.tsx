/*
 * Draws a running account between the company and one party, with the balance after each booking.
 * The two exported documents render the same Statement, each with its own words and columns.
 * Statement gets the transactions, then asks for the balances, and for customers the deposits,
 * with the period and currency of that same query. The opening balance is added to each line
 * before the columns work out their values. The frame gets content only once the lines and these
 * other answers are there without an error.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FilterHeader } from '@/Components/Filters/FilterHeader';
import type { FilterVariables } from '@/Components/Filters/filterEntries';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { useShownColumns } from '@/Components/Reports/useShownColumns';
import type { StatementTransactionsQueryVariables } from '@/Data/generated/graphql';
import { props, useData, withData } from '@/Data/withData';
import { type ListFilters, textFilter, useFilters } from '@/Forms/listFilters';
import { DocumentFrame } from '@/Forms/records/DocumentFrame';
import { Colors, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { getMoneyFromAmounts } from '@/Utilities/money';
import { dealNumber, floatNumberToFixed } from '@/Utilities/numbers';
import { useWholeList } from '../useWholeList';
import { customerColumns, isMoney, payableColumns, type StatementColumn, sumsOf } from './statementColumns';
import { fetchDepositsForTransaction, fetchStatementBalances, fetchTransactions } from './transactionQueries';

type Variables = StatementTransactionsQueryVariables;

/**
 * The values go into the query and the labels onto the sheet. A label must equal what typeToLabel
 * gives for that currency, or the note on conversion would list the sheet's own currency as a
 * foreign one.
 */
const currencies = [
  { label: '元', value: 'rmb' },
  { label: '美元', value: 'usd' },
  { label: '欧元', value: 'eur' },
  { label: '日元', value: 'jpy' },
];

const filters: ListFilters<Variables, 'orderByField'> = [
  { dropDownTitle: '时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  textFilter('货号', 'productNameCont'),
  // The second bar opens on the third entry: most who deal in dollars want a month of them.
  {
    dropDownTitle: '币种',
    inputType: 'dropdown',
    filterValue: 'currencyUnit',
    optionsData: currencies,
  },
  textFilter('品名', 'productTitleCont'),
  textFilter('款号', 'productAliasNameCont'),
  textFilter('金额', 'amount', { keyboardType: 'numeric' }),
  {
    dropDownTitle: '排序',
    inputType: 'dropdown',
    filterValue: 'orderByField',
    optionsData: [
      { label: '按日期', value: 'Date' },
      { label: '按金额', value: 'Amount' },
    ],
  },
];

/**
 * Further entries go after the shared ones, so that the currency keeps its third place.
 */
const ofCustomers: ListFilters<Variables, 'orderByField'> = [
  ...filters,
  {
    dropDownTitle: '大货/样品',
    inputType: 'dropdown',
    filterValue: 'batchCategory',
    optionsData: [
      { label: '大货', value: 'goods' },
      { label: '样品', value: 'samples' },
    ],
  },
];
const ofReceivers: ListFilters<Variables, 'orderByField'> = [
  ...filters,
  { dropDownTitle: '对账日期', inputType: 'dateRange', filterValue: ['billedStartDate', 'billedEndDate'] },
];

/**
 * Turns what was entered in the filters into the variables that need another form: the sort field
 * goes into orderBy, always ascending, and the amount from text into a number. Without filters the
 * result is sorting by Date and an amount of null.
 */
function variablesOf({
  filters: { orderByField: field = 'Date', amount } = {},
}: {
  filters?: FilterVariables;
}) {
  // Text such as '12.5' gives 12.5. Empty or missing input gives NaN, which becomes null below,
  // while a typed 0 stays a real filter.
  const typed = Number.parseFloat(amount);
  return {
    orderBy: { field, direction: 'ASC' },
    amount: Number.isNaN(typed) ? null : typed,
  } as Partial<Variables>;
}

/**
 * What sets the customer's sheet apart from the payee's. hasDeposits also decides which filters
 * are offered and whether deposits are fetched.
 */
type Own = {
  title: string;
  /**
   * The word that stands before the other side's name in the heading.
   */
  party: string;
  /** What is open in the end is called so. */
  open: string;
  /**
   * The full set, including columns that the switches hide; rows and sums are worked out from it.
   */
  columns: readonly StatementColumn[];
  hasDeposits?: boolean;
};

const Statement = withData(
  [fetchTransactions, props<Own>()],
  function Statement({ transactions: answer, title, party, open, columns: all, hasDeposits, route }) {
    const list = useNarrowedList(answer, 'transactions', {}, variablesOf);
    const { rows: lines, query, progress } = useWholeList(answer, answer.transactions);
    const { columns, switches } = useShownColumns('transactions', all);
    const [withTotal, setWithTotal] = useState(false);
    const entries = useFilters<string>(hasDeposits ? ofCustomers : ofReceivers);

    // Taken from the variables of the answer, so that the balances and the heading speak of the
    // same period and currency as the lines.
    const { startDate, endDate, currencyUnit } = answer.variables;
    const { balances, deposits } = useData(
      hasDeposits ? [fetchStatementBalances, fetchDepositsForTransaction] : [fetchStatementBalances],
      { startDate, endDate, currencyUnit },
    );
    // Zero where nothing was booked before the period, so the lines then start from nothing.
    const past = balances.before?.nodes[0]?.remainderAmount ?? 0;
    // Also lends its party's name to the heading when the route brings no customer.
    const latest = balances.after?.nodes[0];
    const left = latest?.remainderAmount ?? 0;
    // Stays undefined for payees, whose deposits are not asked for, and the footer is then left
    // out.
    const advance = deposits?.deposits?.totalAmounts;
    /** Whatever the sheet still waits for, or failed to get. */
    const missing = [query, balances, deposits].find((each) => each && (each.loading || each.error));
    // With an opening balance of 500, a line whose remainderAmount is -200 shows 300. Values are
    // worked out for hidden columns as well, so flipping a switch changes only the columns and
    // leaves these rows as they are.
    const dataSource = useMemo(
      () =>
        lines?.map((line) => {
          // A line tells how the balance has changed since the first day of the period.
          const whole = { ...line, remainderAmount: past + line.remainderAmount };
          return Object.fromEntries(all.map((column) => [column.dataIndex, column.value(whole)]));
        }),
      [lines, all, past],
    );
    // The word for the total goes into the first shown column that has no special type and holds
    // no money, where no sum has to stand. Hiding that column moves the word to the next one that
    // fits.
    const word = columns.find((column) => !column.type && !isMoney(column))?.dataIndex ?? '';
    // The balance column gets the closing balance and not a sum: adding up running balances would
    // count the same debt again on each line.
    const totals = { [word]: '总计', remainderAmount: floatNumberToFixed(left) };
    const currency = currencies.find(({ value }) => value === currencyUnit)?.label ?? '';
    // What was owed before may be foreign where nothing came of it in the period.
    const booked = [...(balances.before?.nodes ?? []), ...(lines ?? []), ...(balances.after?.nodes ?? [])];
    // The set names each currency once, and the sheet's own is then taken out. Bookings in 元, 美元
    // and 美元 on a sheet in 元 leave just 美元.
    const foreign = new Set(
      booked.map(({ transactionable }) => typeToLabel(transactionable?.currencyUnitLabel)),
    );
    foreign.delete(currency);
    foreign.delete('');
    // An answer that is still loading or has failed takes the place of query, so the frame hears
    // of it even when the lines themselves are complete. The opening balance is shown only with a
    // start date, as there is no time before a period without one.
    return (
      <DocumentFrame
        title={title}
        query={missing ?? query}
        heading={{
          name: title,
          facts: [
            [party, route.params?.customer?.name ?? latest?.transactionerName ?? ''],
            ['期间', startDate || endDate ? `${startDate ?? ''} 至 ${endDate ?? ''}` : '全部'],
            ['期初欠款', startDate ? `${dealNumber(past)} ${currency}` : undefined],
            [open, `${dealNumber(left)} ${currency}`],
            // Who buys in dollars would take the yuan for what was agreed.
            ['折算', foreign.size ? `原为${[...foreign].join('、')}的金额已折合成${currency}` : undefined],
            ['打印日期', formatDate(new Date())],
          ],
        }}
        content={
          dataSource === undefined || missing
            ? undefined
            : {
                columns,
                dataSource,
                defaultRowNumber: 5,
                leastWidth: 1200,
                footerRow: withTotal && lines ? [{ ...totals, ...sumsOf(lines, all) }] : [],
                // Deposits of other days may still be there, too.
                footer:
                  advance &&
                  `${startDate || endDate ? '期间收到的' : ''}未使用定金：${getMoneyFromAmounts(advance)}`,
              }
        }
        switches={[{ label: '显示总计', checked: withTotal, onChange: setWithTotal }, ...switches]}
        printHeight={1950}
      >
        <View style={styles.filter}>
          <FilterHeader {...list.header} filterHeaderConfig={entries} />
          {!!progress && <Text style={styles.progress}>{progress}</Text>}
        </View>
      </DocumentFrame>
    );
  },
);

/** All that went between the company and a customer. */
export const CustomerReceivableDocument = () => (
  <Statement title="对账单" party="客户" open="剩余应收" columns={customerColumns} hasDeposits />
);

/** All that went between the company and one whom it pays. */
export const PayableStatisticsDocument = () => (
  <Statement title="应付对账单" party="收款方" open="剩余待付" columns={payableColumns} />
);

const styles = StyleSheet.create({
  filter: { paddingTop: 8, backgroundColor: Colors.snow },
  progress: { ...Texts.note, paddingHorizontal: 15, paddingBottom: 6 },
});
