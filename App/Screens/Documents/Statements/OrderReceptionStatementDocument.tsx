/*
 * Lays out what was received for an order as a statement, either with one summary line for each
 * order item or with the rolls of each item listed. The rows come from useWholeList, and the
 * stored modeType picks the columns and the function that builds the rows together, since the keys
 * of one must fit the other. The order number, customer, currency and sellers are taken from the
 * first row. The switch writes modeType back to the store, which brings up the other layout.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { DocumentColumn, DocumentRow } from '@/Components/Reports/tableRows';
import type { OrderItemsWithReceptionsQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { DocumentFrame } from '@/Forms/records/DocumentFrame';
import { fetchOrderItems } from '@/Screens/Orders/orderItemQueries';
import printSetting from '@/Store/printSetting';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { Shades } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { linePrice, printed, unitFor } from '@/Utilities/figure';
import { useWholeList } from '../useWholeList';

/**
 * One order item as the query returns it. The type follows the generated one, so a field dropped
 * from the query fails to compile here.
 */
type Item = OrderItemsWithReceptionsQuery['orderItems']['nodes'][number];

/**
 * Both layouts begin with these three, and goodsOf fills the same three keys.
 */
const goods: DocumentColumn[] = [
  { title: '货号', dataIndex: 'name', width: 150 },
  { title: '品名', dataIndex: 'title', width: 150 },
  { title: '颜色', dataIndex: 'variantCode', width: 180 },
];

/** One line for each product (粗码), or with each of its rolls (细码). */
const coarse: DocumentColumn[] = [
  ...goods,
  { title: '匹数', dataIndex: 'totalBatchCount', width: 100 },
  { title: '数量', dataIndex: 'totalActualQuantities', width: 150 },
  { title: '单价', dataIndex: 'price', width: 100 },
  { title: '总额', dataIndex: 'totalAmount', width: 150 },
];
/**
 * The nested entry has no title or width of its own. Its inner columns, 750 wide together,
 * describe the fields of one roll in the array that fineRow puts under groupedBatchCloths.
 */
const fine: DocumentColumn[] = [
  ...goods,
  { title: '坯布', dataIndex: 'rawClothName', width: 100 },
  {
    dataIndex: 'groupedBatchCloths',
    titleType: 'nestedArray',
    dataIndexs: [
      { title: '卷号', dataIndex: 'vatCount', width: 150 },
      { title: '米数（m）', dataIndex: 'meterLength', width: 150 },
      { title: '码数（y）', dataIndex: 'yardLength', width: 150 },
      { title: '重量（kg）', dataIndex: 'balanceWeightValue', width: 150 },
      { title: '克重（g/m）', dataIndex: 'gramWeight', width: 150 },
    ],
  },
  { title: '总计', dataIndex: 'total', width: 300 },
];

/**
 * Picks just the keys that the goods columns read, so nothing else of the variant gets into a row.
 */
const goodsOf = ({ productVariant: { name, title, variantCode } }: Item) => ({ name, title, variantCode });

/**
 * Each key must match a dataIndex in coarse. Count and quantity are passed on as the item has
 * them, while price and amount are first turned into text.
 */
function coarseRow(item: Item): DocumentRow {
  return {
    ...goodsOf(item),
    totalBatchCount: item.receptionBatchCount,
    totalActualQuantities: item.receptionBalanceQuantity,
    price: linePrice(item),
    totalAmount: printed(item, 'receptionItemsAmount'),
  };
}

/**
 * Lifts vatCount out of the dye vat and up to the roll, because the nested column looks for it
 * there. A roll without a vat stays in the list with that cell undefined.
 */
function fineRow(item: Item): DocumentRow {
  const { nodes, pageInfo, meterBalanceLength, yardBalanceLength, totalBalanceWeight } =
    item.possibleBatchCloths;
  // Drops a measure that is missing or zero. parseFloat reads the number at the start of the text,
  // so '0.0m' goes and '12.5m' stays.
  const totals = [meterBalanceLength, yardBalanceLength, totalBalanceWeight].filter(
    (total) => !!total && Number.parseFloat(total) !== 0,
  );
  // The number of rolls comes from pageInfo and not from the length of nodes. For 3 rolls with the
  // totals '30m' and '12kg' the text is '总计 3 匹，30m，12kg。'; without rolls it is empty.
  return {
    ...goodsOf(item),
    rawClothName: item.productVariant.rawCloth?.name,
    groupedBatchCloths: nodes.map(({ dyeVat, ...roll }) => ({ ...roll, vatCount: dyeVat?.vatCount })),
    total: nodes.length ? `总计 ${pageInfo.totalCount} 匹，${totals.join('，')}。` : '',
  };
}

/** What was received for an order, to settle with its customer. */
export const OrderReceptionStatementDocument = withData(
  [fetchOrderItems],
  function OrderReceptionStatementDocument({ orderItems: answer }) {
    const { rows, query } = useWholeList(answer, answer.orderItems);
    const kept = useAppSelector((state) => state.printSetting.payload);
    const dispatch = useAppDispatch();
    // With nothing stored yet, the sheet opens in the coarse mode.
    const isFine = !!kept.modeType;
    // Undefined both before there are rows and for an empty list, hence the fallbacks to empty
    // text in the heading.
    const [first] = rows ?? [];
    const currency = first ? unitFor(first, 'amount') : '';
    // The sums in the heading and the footer are those of the answer; they are not added up from
    // the rows.
    const totals = answer.orderItems;
    // The print height grows by 150 for each setting that counts. hideFpsPoints works the other
    // way round and adds its 150 while it is off, so with nothing stored the height is 1650.
    return (
      <DocumentFrame
        title="入仓对账单"
        query={query}
        heading={{
          name: '入仓对账单',
          number: first?.order.orderNumber ?? '',
          facts: [
            ['客户', first?.order.customerName ?? ''],
            ['合计', `${totals?.totalAmount ?? ''} ${currency}`],
            ['打印日期', formatDate(new Date())],
          ],
        }}
        content={
          rows && {
            columns: isFine ? fine : coarse,
            dataSource: rows.map(isFine ? fineRow : coarseRow),
            defaultRowNumber: 5,
            footer:
              !isFine && totals ? (
                <View style={styles.footer}>
                  <Text style={styles.total}>
                    总计：{totals.totalReceptionCount} 匹 {totals.totalReceptionBalanceQuantities.join('，')}
                    ，{totals.totalReceptionAmount} {currency}
                  </Text>
                </View>
              ) : undefined,
            end: (
              <View style={styles.signs}>
                <Text style={styles.sign}>经办人：</Text>
                <Text style={styles.sign}>
                  制单人：{first?.order.sellers.map(({ name }) => name).join(', ')}
                </Text>
              </View>
            ),
          }
        }
        switches={[
          {
            label: isFine ? '细码模式' : '粗码模式',
            checked: isFine,
            // The label names the mode that is on, not the one a tap would bring. The choice lives
            // in the store and so outlasts this screen.
            onChange: (modeType) => void dispatch(printSetting.printSettingSuccess({ modeType })),
          },
        ]}
        printHeight={
          1500 +
          (kept.needShowDyeVatMode || kept.needShowDyeVat ? 150 : 0) +
          (kept.needNumber ? 150 : 0) +
          (kept.hideFpsPoints ? 0 : 150)
        }
      />
    );
  },
);

/**
 * The footer leaves out its top edge, as it hangs directly below the table.
 */
const styles = StyleSheet.create({
  footer: {
    minHeight: 30,
    justifyContent: 'center',
    borderWidth: 1,
    borderTopWidth: 0,
    borderColor: Shades.sheetLine,
  },
  total: { fontSize: 16, fontWeight: 'bold', textAlign: 'center', color: 'black' },
  signs: { flexDirection: 'row', justifyContent: 'space-between', paddingTop: 15 },
  sign: { flex: 1, fontSize: 18, color: 'black' },
});
