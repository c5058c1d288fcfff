import { useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FilterSearchBar } from '@/Components/Filters/FilterSearchBar';
import type { FilterVariables } from '@/Components/Filters/filterEntries';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import type { DocumentRow } from '@/Components/Reports/tableRows';
import { useShownColumns } from '@/Components/Reports/useShownColumns';
import type { StatementTransactionsQueryVariables, TransactionFragment } from '@/Data/generated/graphql';
import { props, useData, withData } from '@/Data/withData';
import { type ListFilters, useFilters } from '@/Forms/listFilters';
import { DocumentFrame } from '@/Forms/records/DocumentFrame';
import { Colors, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { getMoneyFromAmounts } from '@/Utilities/money';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { useWholeList } from '../useWholeList';
import { customerColumns, payableColumns, type StatementColumn } from './statementColumns';
import { fetchDepositsForTransaction, fetchTransactions } from './transactionQueries';

type Variables = StatementTransactionsQueryVariables;

const filters: ListFilters<Variables, 'orderByField'> = [
  { dropDownTitle: '时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  {
    dropDownTitle: '币种',
    inputType: 'dropdown',
    filterValue: 'currencyUnit',
    optionsData: [
      { label: '元', value: 'rmb' },
      { label: '美元', value: 'usd' },
      { label: '欧元', value: 'eur' },
      { label: '日元', value: 'jpy' },
    ],
  },
  { dropDownTitle: '货号', inputType: 'textInput', filterValue: 'productNameCont' },
  { dropDownTitle: '品名', inputType: 'textInput', filterValue: 'productTitleCont' },
  { dropDownTitle: '款号', inputType: 'textInput', filterValue: 'productAliasNameCont' },
  { dropDownTitle: '金额', inputType: 'textInput', filterValue: 'amount', keyboardType: 'numeric' },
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

type State = { filters?: FilterVariables; balanceMode: boolean };

/** Only in the order of their days can lines tell how an account went on. */
function variablesOf({ filters: { orderByField: field = 'Date', amount } = {}, balanceMode }: State) {
  const typed = Number.parseFloat(amount);
  return {
    orderBy: { field, direction: 'ASC' },
    balanceMode: balanceMode && field === 'Date',
    amount: Number.isNaN(typed) ? null : typed,
  } as Partial<Variables>;
}

const summed = ['amount', 'itemsAmount', 'deduction', 'refund'];

/** The sums of the columns of money, and the balance that the last line has left. */
function totalsOf(lines: readonly TransactionFragment[], columns: readonly StatementColumn[]): DocumentRow {
  const total = ({ value }: StatementColumn) =>
    floatNumberToFixed(lines.reduce((sum, line) => sum + (Number(value(line)) || 0), 0));
  const money = columns.filter(({ dataIndex }) => summed.includes(dataIndex));
  return {
    [columns[0]!.dataIndex]: '总计',
    ...Object.fromEntries(money.map((column) => [column.dataIndex, total(column)])),
    remainderAmount: floatNumberToFixed(lines.at(-1)?.remainderAmount),
  };
}

type Own = { title: string; party: string; columns: readonly StatementColumn[]; hasDeposits?: boolean };

const Statement = withData(
  [fetchTransactions, props<Own>()],
  function Statement({ transactions: answer, title, party, columns: all, hasDeposits, route }) {
    const list = useNarrowedList(answer, 'transactions', { balanceMode: false } as State, variablesOf);
    const { rows: lines, query, progress } = useWholeList(answer, answer.transactions);
    const { columns, switches } = useShownColumns('transactions', all);
    const [withTotal, setWithTotal] = useState(false);
    const entries = useFilters<string>(hasDeposits ? ofCustomers : ofReceivers);

    const { startDate, endDate, currencyUnit } = answer.variables;
    const { deposits } = useData(hasDeposits ? [fetchDepositsForTransaction] : [], { startDate, endDate });
    const advance = deposits?.deposits?.totalAmounts;
    const dataSource = useMemo(
      () =>
        lines?.map((line) => Object.fromEntries(all.map((column) => [column.dataIndex, column.value(line)]))),
      [lines, all],
    );
    const isSorted = (list.state.filters?.orderByField ?? 'Date') === 'Date';
    const first = lines?.[0];
    const who = route.params?.customer?.name ?? first?.transactionerName;
    return (
      <DocumentFrame
        title={title}
        query={query}
        heading={{
          name: title,
          facts: [
            [party, who ?? ''],
            ['期间', startDate || endDate ? `${startDate ?? ''} 至 ${endDate ?? ''}` : '全部'],
            ['币种', typeToLabel(first?.currencyUnitLabel) || (currencyUnit === 'rmb' ? '元' : '')],
            ['打印日期', formatDate(new Date())],
          ],
        }}
        content={
          dataSource === undefined || deposits?.loading
            ? undefined
            : {
                columns,
                dataSource,
                defaultRowNumber: 5,
                leastWidth: 1200,
                footerRow: withTotal && lines ? [totalsOf(lines, all)] : [],
                footer: advance && `未使用定金：${getMoneyFromAmounts(advance)}`,
              }
        }
        switches={[
          { label: '显示总计', checked: withTotal, onChange: setWithTotal },
          {
            label: '余额含期初欠款',
            checked: list.state.balanceMode && isSorted,
            onChange: (balanceMode) => list.narrow({ balanceMode }),
          },
          ...switches,
        ]}
        printHeight={1950}
      >
        <View style={styles.filter}>
          <FilterSearchBar
            {...list.bar}
            filterHeaderConfig={entries}
            onChange={(values) => list.narrow({ filters: values })}
          />
          {!!progress && <Text style={styles.progress}>{progress}</Text>}
        </View>
      </DocumentFrame>
    );
  },
);

/** All that went between the company and a customer. */
export const CustomerReceivableDocument = () => (
  <Statement title="对账单" party="客户" columns={customerColumns} hasDeposits />
);

/** All that went between the company and one whom it pays. */
export const PayableStatisticsDocument = () => (
  <Statement title="应付对账单" party="收款方" columns={payableColumns} />
);

const styles = StyleSheet.create({
  filter: { paddingHorizontal: 15, paddingVertical: 8, backgroundColor: Colors.snow },
  progress: { ...Texts.note, paddingTop: 6 },
});
