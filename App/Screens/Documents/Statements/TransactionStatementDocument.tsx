/*
 * Lists the transactions with one party in a table where each column brings the function for its
 * own value. The period narrows the query, useWholeList supplies the rows, and the component works
 * out every column for each of them; the switches then decide which optional columns and whether a
 * total are shown. A line may hang on a shipment item, a reception item or neither, and the
 * helpers above the columns take whichever is there. totalsOf reckons by currency, so that sums of
 * different money are not mixed.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FilterSearchBar } from '@/Components/Filters/FilterSearchBar';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import type { DocumentColumn } from '@/Components/Reports/tableRows';
import type { TransactionFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { DocumentFrame } from '@/Forms/records/DocumentFrame';
import { Colors } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { printed, unitFor } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { getMoneyFromAmounts } from '@/Utilities/money';
import { getTextWithSuffix } from '@/Utilities/texts';
import { type SheetChoice, useSheetChoices } from '../useSheetChoices';
import { useWholeList } from '../useWholeList';
import { billedProcessing, customerColumns, sumsOf } from './statementColumns';
import { fetchPlainTransactions } from './transactionQueries';

/**
 * A column without a choice is always on the sheet; one with a choice appears only while that
 * choice is on.
 */
type Column = DocumentColumn & { value: (line: TransactionFragment) => unknown; choice?: SheetChoice };

/**
 * The shipment item goes first if both are there. Lines with neither give nothing, so callers must
 * reach into the result with a question mark.
 */
const itemOf = ({ shipmentItem, receptionItem }: TransactionFragment) => shipmentItem ?? receptionItem;
const goodsOf = (line: TransactionFragment) => itemOf(line)?.productVariant;
/**
 * Zero and empty text give the slash too, not only null.
 */
const slash = (value: string | number | null | undefined) => value || '/';

/**
 * A ReceivableItem is named by its own finer type. Receptions and shipments get the words for owed
 * by us and owed to us, and whatever else comes falls through to the label of its type.
 */
function typeOf(line: TransactionFragment) {
  if (line.transactionableType === 'ReceivableItem') return typeToLabel(line.receivablePayableItemTypeLabel);
  if (line.transactionableType === 'ReceptionItem') return '应付';
  if (line.transactionableType === 'ShipmentItem') return '应收';
  return typeToLabel(line.transactionableTypeLabel);
}

/**
 * The order hangs directly on a shipment but behind the order item of a reception. Once there is a
 * shipment item the reception is not tried, and a shipment without an order gives an empty list.
 */
const sellersOf = ({ shipmentItem, receptionItem }: TransactionFragment) =>
  (shipmentItem ? shipmentItem.shipment.order : receptionItem?.orderItem?.order)?.sellers ?? [];

/**
 * A count of 0 on the shipment item is kept; only a missing one moves on to the reception item.
 */
const countOf = ({ shipmentItem, receptionItem }: TransactionFragment) =>
  shipmentItem?.batchCount ?? receptionItem?.detailBatchCount;

const quantityOf = ({ shipmentItem, receptionItem }: TransactionFragment) => {
  // A reception passes through billedProcessing before its quantity is printed. A line with
  // neither item gives '0', where its price gives a slash.
  if (shipmentItem) return printed(shipmentItem, 'shippedQuantity');
  return receptionItem ? printed(billedProcessing(receptionItem), 'quantity') : '0';
};

/** A price in its own unit, where there is one. */
const priceOf = ({ shipmentItem, receptionItem }: TransactionFragment) => {
  // A reception item has its price under detailPrice. The copy puts it under price, so that both
  // kinds can go through the same line below.
  const item = shipmentItem ?? (receptionItem && { ...receptionItem, price: receptionItem.detailPrice });
  return item ? `${slash(item.price)} ${unitFor(item, 'price')}` : slash(null);
};

/**
 * The order here is the order on the sheet. Each dataIndex is also the key of the value in the
 * finished row, so no two columns may share one.
 */
const columns: Column[] = [
  { title: '往来单位', dataIndex: 'transactionerName', width: 180, value: (line) => line.transactionerName },
  { title: '日期', dataIndex: 'date', width: 110, value: ({ createdAt }) => formatDate(createdAt) },
  { title: '类型', dataIndex: 'type', width: 100, value: typeOf },
  {
    title: '金额',
    dataIndex: 'amount',
    width: 150,
    value: (line) => printed(line, 'amount'),
  },
  {
    title: '销售',
    dataIndex: 'sellers',
    width: 120,
    choice: 'sellers',
    value: (line) =>
      sellersOf(line)
        .map(({ name }) => name)
        .join('、'),
  },
  {
    title: '图片',
    dataIndex: 'image',
    type: 'image',
    width: 100,
    choice: 'image',
    // The first picture of the item itself goes before that of the product. An empty list gives
    // undefined and so falls back as well.
    value: (line) => itemOf(line)?.images?.[0] ?? goodsOf(line)?.images[0],
  },
  { title: '品名', dataIndex: 'productTitle', width: 130, value: (line) => slash(goodsOf(line)?.title) },
  { title: '货号', dataIndex: 'productName', width: 130, value: (line) => slash(goodsOf(line)?.name) },
  {
    title: '颜色',
    dataIndex: 'productVariantCode',
    width: 110,
    value: (line) => slash(goodsOf(line)?.variantCode),
  },
  {
    title: '坯布',
    dataIndex: 'rawClothName',
    width: 130,
    choice: 'rawClothName',
    value: (line) => slash(goodsOf(line)?.rawCloth?.name),
  },
  {
    title: '匹数',
    dataIndex: 'batchCount',
    width: 90,
    value: (line) => `${getTextWithSuffix(countOf(line), ' 匹') || '/'} `,
  },
  {
    title: '数量',
    dataIndex: 'quantityCount',
    width: 120,
    value: quantityOf,
  },
  {
    title: '单价',
    dataIndex: 'price',
    width: 120,
    value: priceOf,
  },
  {
    title: '事由',
    dataIndex: 'note',
    width: 180,
    choice: 'transactionReason',
    value: ({ reason }) => reason,
  },
  { title: '备注', dataIndex: 'remark', width: 180, choice: 'transactionNote', value: ({ note }) => note },
];

/**
 * Covers the five choices used in the columns above. A column with a choice that is not listed
 * here would have no switch.
 */
const offered = ['rawClothName', 'image', 'transactionReason', 'sellers', 'transactionNote'] as const;

/**
 * Stands outside the component, so each render hands the filter bar the same array.
 */
const period = [
  { dropDownTitle: '时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
] as const;

/** What went between the company and one party, line by line as it was booked: without a balance. */
export const TransactionStatementDocument = withData(
  [fetchPlainTransactions],
  function TransactionStatementDocument({ transactions: answer }) {
    const list = useNarrowedList(answer, 'transactions', {});
    const { rows, query } = useWholeList(answer, answer.transactions);
    const { chosen, switches } = useSheetChoices(offered);
    // Held only while the screen is open, so the sheet starts without a total each time.
    const [withTotal, setWithTotal] = useState(false);
    // Hidden columns are worked out too. The columns are fixed, so the rows alone decide when this
    // runs again, and a switch costs no new reckoning.
    const dataSource = useMemo(
      () =>
        rows?.map((line) =>
          Object.fromEntries(columns.map(({ dataIndex, value }) => [dataIndex, value(line)])),
        ),
      [rows],
    );
    // With both missing the sheet covers the whole account, and only then does totalsOf state what
    // is open.
    const { startDate, endDate } = answer.variables;
    // The party's name is read from the first line, so it stays blank for a period without lines.
    return (
      <DocumentFrame
        title="往来对账单"
        query={query}
        heading={{
          name: '往来对账单',
          facts: [
            ['往来单位', rows?.[0]?.transactionerName ?? ''],
            ['期间', startDate || endDate ? `${startDate ?? ''} 至 ${endDate ?? ''}` : '全部'],
            ['打印日期', formatDate(new Date())],
          ],
        }}
        content={
          dataSource && {
            columns: columns.filter(({ choice }) => !choice || chosen[choice]),
            dataSource,
            defaultRowNumber: 5,
            footer:
              withTotal && rows
                ? `总计：${rows.length} 笔，${totalsOf(rows, !startDate && !endDate)}`
                : undefined,
          }
        }
        switches={[{ label: '显示总计', checked: withTotal, onChange: setWithTotal }, ...switches]}
        printHeight={1950}
      >
        <View style={styles.filter}>
          <FilterSearchBar
            {...list.bar}
            filterHeaderConfig={period}
            onChange={(values) => list.narrow({ filters: values })}
          />
        </View>
      </DocumentFrame>
    );
  },
);

/**
 * What was billed and settled, in each currency. The difference is open only where all lines are there: of what is paid in
 * one period, much was billed in the one before.
 */
function totalsOf(lines: readonly TransactionFragment[], isWhole: boolean) {
  // One account for each currency name. A group exists only through a line in it, so its first
  // line is sure to be there and can lend its currency label.
  const accounts = [...Map.groupBy(lines, ({ currencyUnitLabel }) => currencyUnitLabel.name).values()].map(
    (own) => {
      // The sum under amount is what was billed, and every other sum that comes back counts as
      // settling it. With 1000 billed and sums of 600 and 100 beside it, paid is 700 and open is
      // 300. A further summed column in customerColumns would thus count as paid here.
      const { amount = 0, ...settled } = sumsOf(own, customerColumns);
      const paid = Object.values(settled).reduce((sum, each) => sum + each, 0);
      return { amount, paid, open: amount - paid, currencyUnitLabel: own[0]!.currencyUnitLabel };
    },
  );
  // Picks one side of every account by its name and passes it on as value with its currency, so
  // each currency keeps its own figure.
  const total = (side: 'amount' | 'paid' | 'open') =>
    getMoneyFromAmounts(
      accounts.map(({ currencyUnitLabel, [side]: value }) => ({ value, currencyUnitLabel })),
    );
  const open = isWhole ? `，未收 ${total('open')}` : '';
  return `应收 ${total('amount')}，已收和抵扣 ${total('paid')}${open}`;
}

const styles = StyleSheet.create({
  filter: { paddingHorizontal: 15, paddingVertical: 8, backgroundColor: Colors.snow },
});
