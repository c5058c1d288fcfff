/*
 * Shows the money records of an order in four segments: fees, purchase deposits, deposits and
 * receivables. `segmentsOf` pairs each list with the function that draws its rows, so the page
 * itself only keeps the chosen index and hands the current pair to one list. All four come from a
 * single query, so switching segments fetches nothing here, while refreshing the list renews them
 * all.
 */
import { type ReactElement, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { Card } from '@/Components/Display/Card';
import { LabelledRow } from '@/Components/Display/RecordCard';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { MissingRecord } from '@/Components/MissingRecord';
import { SegmentTabs } from '@/Components/Tabs/SegmentTabs';
import type {
  DepositCardFragment,
  OrderFinanceFragment,
  OrderReceivableFragment,
} from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { getPercentage } from '@/Utilities/numbers';
import { fetchOrderFinance } from '../recordQueries';
import { MoneyDueFirst } from './MoneyDueFirst';

/**
 * Rows appear in the order the labels are written. A missing value leaves its label with an empty
 * text, so cards of one kind keep the same shape. Labels also serve as keys and can't occur twice
 * in a card.
 */
function Rows({ rows }: { rows: Record<string, string | null | undefined> }) {
  return (
    <Card style={styles.card}>
      {Object.entries(rows).map(([label, value]) => (
        <LabelledRow key={label} label={label}>
          {value ?? ''}
        </LabelledRow>
      ))}
    </Card>
  );
}

/**
 * Fees have the same type as receivables but are drawn as plain rows, without progress or due
 * date.
 */
const drawFee = (fee: OrderReceivableFragment) => (
  <Rows
    rows={{
      杂费金额: figure(fee, 'amount'),
      杂费类型: fee.fundType?.name,
      操作人: fee.creator?.name,
      操作时间: formatDate(fee.createdAt),
      备注: fee.note,
      原因: fee.reason,
    }}
  />
);

/**
 * Takes the two labels first and returns the function that draws a row, so both kinds of deposit
 * share one layout: `drawDeposit('定金金额', '入账日期')` is what the list then calls for each deposit.
 */
const drawDeposit = (amount: string, date: string) => (deposit: DepositCardFragment) => (
  <Rows
    rows={{
      [amount]: figure(deposit, 'amount'),
      [date]: formatDate(deposit.createdAt),
      操作人: deposit.creator?.name,
      备注: deposit.note,
    }}
  />
);

function drawReceivable(receivable: OrderReceivableFragment) {
  const { receivedAmount, amount } = receivable;
  // The text shows this figure as it is, while the bar is held between 0 and 100: at 120 the text
  // reads 120 % and the bar is just full, and a figure below 0 leaves it empty.
  const percentage = getPercentage(receivedAmount, amount);
  return (
    <Card style={styles.card}>
      <LabelledRow label="关联单号">{receivable.receiveableNumber}</LabelledRow>
      <LabelledRow label="生成日期">{formatDate(receivable.createdAt)}</LabelledRow>
      <LabelledRow label="应还款日期">{formatDate(receivable.dueAt)}</LabelledRow>
      <View style={styles.progress}>
        <View style={styles.head}>
          <Text style={styles.title}>收款进度</Text>
          <Badges badges={[[typeToLabel(receivable.statusLabel), 'orange']]} />
        </View>
        <Text style={styles.amounts}>
          当前回款<Text style={styles.amount}>{` ${figure(receivable, 'receivedAmount')} `}</Text>
          {'  |  '}应收总计<Text style={styles.amount}>{` ${figure(receivable, 'amount')} `}</Text>
        </Text>
        <Text style={styles.percentage}>{percentage} %</Text>
        <View style={styles.track}>
          <View style={[styles.fill, { width: `${Math.min(Math.max(percentage, 0), 100)}%` }]} />
        </View>
      </View>
    </Card>
  );
}

/** A kind of money record with the order's own ones. */
const segment = <Row extends { id: string }>(
  name: string,
  data: readonly Row[],
  draw: (row: Row) => ReactElement,
) => ({ name, extraString: data.length, data, draw: draw as (row: any) => ReactElement });

/**
 * The order here is the order of the tabs, and `currentIndex` points into it. `isPurchase` is set
 * on the two kinds of deposit only; its mere presence calls for the header, its value tells which
 * kind it is.
 */
const segmentsOf = (order: OrderFinanceFragment) => [
  segment('杂费记录', order.manualReceivables, drawFee),
  { ...segment('提货款', order.purchaseDeposits, drawDeposit('提货金额', '操作日期')), isPurchase: true },
  { ...segment('定金信息', order.deposits, drawDeposit('定金金额', '入账日期')), isPurchase: false },
  segment('应收记录', order.receivables, drawReceivable),
];

/** What was charged and paid for the order. */
export const OrderFinanceRecords = withData(
  [fetchOrderFinance],
  function OrderFinanceRecords({ orderFinance }) {
    const [currentIndex, setCurrentIndex] = useState(0);
    const { order } = orderFinance;
    // Has to come after `useState`, so that the hook runs whether or not there is an order.
    if (!order) return <MissingRecord query={orderFinance} />;
    const segments = segmentsOf(order);
    // What remains in `shown` is the segment without its rows and drawing function. The fallback
    // to the first segment satisfies the type, as an index may yield undefined.
    const { data, draw, ...shown } = segments[currentIndex] ?? segments[0]!;
    // The `key` gives each segment a list of its own, so scroll position and paging don't carry
    // over from the last one. The header is chosen with `in` rather than by value, because
    // `isPurchase: false` still needs it.
    return (
      <View style={styles.page}>
        <View style={styles.segments}>
          <SegmentTabs data={segments} segmentIndex={currentIndex} onTabChange={setCurrentIndex} />
        </View>
        <PaginatedList
          key={currentIndex}
          data={data}
          renderItem={draw}
          onFetch={() => orderFinance.refetch()}
          ListHeaderComponent={
            'isPurchase' in shown ? <MoneyDueFirst order={order} isPurchase={shown.isPurchase} /> : undefined
          }
        />
      </View>
    );
  },
);

const orange = '#FF9A1C';

/**
 * `overflow: 'hidden'` on the track cuts the fill to the rounded ends.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  segments: { padding: 10 },
  card: { marginHorizontal: 10, paddingHorizontal: 15, paddingTop: 7 },
  progress: {
    marginTop: 12,
    paddingTop: 12,
    gap: 8,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: Texts.strong,
  amounts: { fontSize: 13, lineHeight: 20, color: Colors.label },
  amount: { fontWeight: 'bold', color: orange },
  percentage: { fontSize: 24, color: orange },
  track: { height: 4, borderRadius: 2, overflow: 'hidden', backgroundColor: Colors.border },
  fill: { height: '100%', borderRadius: 2, backgroundColor: orange },
});
