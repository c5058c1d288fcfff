/*
 * Prints the rolls that came in for one reception item as one page of a packing list, split over
 * tables that stand side by side. The query brings one page of rolls; `rollTable` takes a slice of
 * up to 20 of them, groups it by vat and adds that slice's totals. `RollList` hands the finished
 * drawing to `DocumentFrame` with its heading, switches and pager. The page and the order of the
 * rolls come with the query's answer, while the shown columns come from `useShownColumns` and the
 * sort switch from the print settings in the store.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { DocumentTable } from '@/Components/Reports/DocumentTable';
import type { DocumentColumn, DocumentRow } from '@/Components/Reports/tableRows';
import { type ReportColumn, useShownColumns } from '@/Components/Reports/useShownColumns';
import { fetchCurrentStaffWithCompany } from '@/Data/currentStaffQueries';
import type { ReceptionItemRollsQuery } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { DocumentFrame } from '@/Forms/records/DocumentFrame';
import { paramsOf } from '@/Store/navigation';
import printSetting from '@/Store/printSetting';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { Colors, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { fetchReceptionItemBatchCloths } from '../queries';

type Roll = ReceptionItemRollsQuery['batchCloths']['nodes'][number];

const ofVat: ReportColumn[] = [
  { title: '序号', dataIndex: 'index', width: 100 },
  { title: '缸号', dataIndex: 'vatNum', width: 100, optional: true },
];
/**
 * These columns belong to a single roll and sit nested inside the row of its vat. Each `dataIndex`
 * has to match a key that `rollRow` fills.
 */
const ofRoll: ReportColumn[] = [
  { title: '卷号', dataIndex: 'vatCount', width: 100 },
  { title: '包号', dataIndex: 'packageNumber', width: 100, optional: true },
  { title: '米数', dataIndex: 'meterLength', width: 130 },
  { title: '码数', dataIndex: 'yardLength', width: 130 },
  { title: '克重', dataIndex: 'gramWeight', width: 130 },
  { title: '重量', dataIndex: 'weight', width: 130 },
];
/**
 * One row stands for one vat, and its rolls lie in `groupedBatchCloths`. The nested column has no
 * width of its own, which matters where the width of the sheet is added up.
 */
const columns: ReportColumn[] = [
  ...ofVat,
  { dataIndex: 'groupedBatchCloths', titleType: 'nestedArray', dataIndexs: ofRoll },
];

/** So many rolls stand in one of the tables side by side. */
const inTable = 20;

/**
 * Falls back to "g/m" where the roll has no unit or its label comes out empty.
 */
const textOf = ({ gramWeightUnitLabel }: { gramWeightUnitLabel: Label | null }) =>
  typeToLabel(gramWeightUnitLabel) || 'g/m';

/**
 * A measure that is missing is printed as 0 with its unit, so these cells are not blank, unlike
 * the vat count and package number, which pass through as they are.
 */
const rollRow = (roll: Roll): DocumentRow => ({
  vatCount: roll.dyeVat?.vatCount,
  packageNumber: roll.packageNumber,
  meterLength: `${roll.meterLength ?? 0} 米`,
  yardLength: `${roll.yardLength ?? 0} 码`,
  gramWeight: `${roll.gramWeight ?? 0} ${textOf(roll)}`,
  weight: `${roll.balanceWeightValue ?? 0} 公斤`,
});

/** The rolls of one table by their vats, the rows that it has free, and its own totals. */
function rollTable(rolls: readonly Roll[]) {
  // `Map.groupBy` keeps the order in which vats first appear and gathers rolls without a vat
  // number in one group. A vat whose rolls run past the 20th shows up again in the next table,
  // where `index` starts at 1 anew.
  const vats = [...Map.groupBy(rolls, ({ dyeVat }) => dyeVat?.vatNum ?? '')];
  // A missing measure counts as 0 here. The sums cover the rolls of this one table, not the page
  // or the whole item.
  const total = (read: (roll: Roll) => number | null) =>
    floatNumberToFixed(rolls.reduce((sum, roll) => sum + (read(roll) ?? 0), 0));
  // Empty rows are added per missing roll, not per vat, because each roll takes a line within its
  // vat's row. With 13 rolls in 2 vats there are 2 filled rows with 13 lines, and 7 empty rows
  // bring the table to 20 lines.
  return {
    dataSource: [
      ...vats.map(
        ([vatNum, own], at): DocumentRow => ({
          index: at + 1,
          vatNum,
          groupedBatchCloths: own.map(rollRow),
        }),
      ),
      ...Array.from({ length: inTable - rolls.length }, (): DocumentRow => ({})),
    ],
    footerRow: [
      {
        index: `${rolls.length} 卷`,
        groupedBatchCloths: [
          {
            meterLength: `${total((roll) => roll.meterLength)} 米`,
            yardLength: `${total((roll) => roll.yardLength)} 码`,
            weight: `${total((roll) => roll.balanceWeightValue)} 公斤`,
          },
        ],
      },
    ],
  };
}

/** Every roll that came in for one line of a reception, a page at a time, in tables side by side. */
const RollList = withData(
  [
    fetchReceptionItemBatchCloths,
    fetchCurrentStaffWithCompany,
    props<{ columns: readonly DocumentColumn[] }>(),
  ],
  function RollList({ batchCloths: query, currentStaffWithCompany, route }) {
    const { item } = paramsOf<'ReceptionItemYardDocument'>(route);
    const { columns: shown, switches } = useShownColumns('reception_item', columns);
    const kept = useAppSelector((state) => state.printSetting.payload);
    const dispatch = useAppDispatch();
    const list = query.batchCloths;
    // Until an answer is there both numbers are 1, which disables both buttons of the pager.
    const { currentPage = 1, totalPages = 1 } = list?.pageInfo ?? {};

    // A page of 40 rolls gives 40 / 20 = 2 tables. The page size should stay a multiple of
    // `inTable`, as this number is used both as a count of tables and in the width.
    const tables = (query.variables.perPage ?? 40) / inTable;
    const turnTo = (page: number) => void query.refetch({ page });
    const pages = `共 ${totalPages} 页  当前第 ${currentPage} 页`;
    const { name, variantCode } = item.productVariant;

    // Nested columns are replaced by their leaves before adding. With every column shown this is
    // 200 for the vat and 720 for the roll, 920 in all, so two tables make a content width of 2 *
    // (920 + 10) + 20 = 1880.
    const width = shown
      .flatMap((column) => column.dataIndexs ?? column)
      .reduce((sum, column) => sum + (column.width ?? 0), 0);
    // The tables cut consecutive slices from the page, 0 to 19 and then 20 to 39; a slice past the
    // end is empty and leaves a table of blank rows. The grand total comes from the server's
    // answer and stands on the last page alone, since the tables add up their own rolls.
    const draw = () => (
      <>
        <View style={styles.tables}>
          {Array.from({ length: tables }, (_, at) => (
            <DocumentTable
              key={at}
              columns={shown}
              defaultRowNumber={6}
              {...rollTable((list?.nodes ?? []).slice(at * inTable, (at + 1) * inTable))}
            />
          ))}
        </View>
        <View style={styles.end}>
          <Text style={styles.text}>编制：{currentStaffWithCompany.viewer?.name}</Text>
          {currentPage === totalPages && (
            <Text style={styles.text}>
              累计：共 {list?.counts} 卷，{list?.totalBalanceQuantitySummary?.format}
            </Text>
          )}
          <Text style={styles.text}>{pages}</Text>
        </View>
      </>
    );
    return (
      <DocumentFrame
        title="入仓单码单"
        query={query}
        heading={{
          name: '入仓单码单',
          facts: [
            ['货号', name],
            ['颜色', variantCode ?? ''],
            ['入仓时间', formatDate(item.reception?.arrivedAt)],
            ['日期', formatDate(new Date())],
          ],
        }}
        content={list && { width: tables * (width + 10) + 20, draw }}
        switches={[
          {
            label: '卷号排序',
            checked: kept.reception_item_orderByVatCount ?? true,
            // This stores the choice and does not sort anything itself; the tables take the rolls
            // in the order in which the answer lists them.
            onChange: (on) =>
              void dispatch(printSetting.printSettingSuccess({ reception_item_orderByVatCount: on })),
          },
          ...switches,
        ]}
        titles={['生成流水单打印版', '生成流水单分享版']}
        printHeight={2150 + (kept.needShowDyeVatMode ? 150 : 0)}
        below={
          <View style={styles.pager}>
            <Button
              title="上一页"
              look="ghost"
              disabled={currentPage <= 1}
              onPress={() => turnTo(currentPage - 1)}
            />
            <Text style={styles.pages}>{pages}</Text>
            <Button
              title="下一页"
              look="ghost"
              disabled={currentPage >= totalPages}
              onPress={() => turnTo(currentPage + 1)}
            />
          </View>
        }
      />
    );
  },
);

/**
 * The same columns as in `columns`, but flat, built from the same two lists so that both stay in
 * step.
 */
const leaves = [...ofVat, ...ofRoll];

export const ReceptionItemYardDocument = () => <RollList columns={leaves} />;

const styles = StyleSheet.create({
  tables: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  end: { flexDirection: 'row', justifyContent: 'space-between', paddingVertical: 5 },
  text: { fontSize: 16, color: 'black' },
  pager: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: 6,
    paddingHorizontal: 10,
    backgroundColor: Colors.snow,
  },
  pages: Texts.quiet,
});
