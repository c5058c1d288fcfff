/*
 * Lays out the answer of the batchClothsQc query as a printable table with a line of totals below.
 * The answer is reshaped into nested rows, the columns are reduced to those the user has switched
 * on, and the document frame receives both along with the state of the query.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useShownColumns } from '@/Components/Reports/useShownColumns';
import { props, withData } from '@/Data/withData';
import { DocumentFrame } from '@/Forms/records/DocumentFrame';
import { formatDate } from '@/Utilities/dates';
import { batchClothsQc, coversToday, type RollSelection } from '../reportQueries';
import { rollReportColumns, rollReportRows } from './rollReportTable';

type Own = RollSelection & {
  /** The report is in sight, and not waiting behind the list. */
  isReport: boolean;
};

/** All selected rolls as one table, to be kept as a picture or shared. */
export const RollReport = withData(
  [props<Own>(), batchClothsQc],
  function RollReport({ batchClothsQc: query, ...own }) {
    // The name given here becomes part of the keys under which the choices are stored, such as
    // `batchCloths_vatNum`; renaming it would lose what users have chosen.
    const { columns, switches } = useShownColumns('batchCloths', rollReportColumns);
    // An answer still at hand during loading is ignored, so rows of an earlier selection never
    // stand under new filters.
    const report = query.loading ? undefined : query.batchClothsQc;
    const dataSource = useMemo(() => report && rollReportRows(report), [report]);
    // This return has to stay below the hooks, which must run in the same order on each render. In
    // sight, the frame is drawn even without a report, since it also takes the query.
    if (!report && !own.isReport) return null;

    const meta = report?.meta;
    const measured = `${meta?.totalActualLength ?? ''} ${meta?.totalActualWeight ?? ''}`;
    const deducted = `${meta?.totalDeductLength ?? ''} ${meta?.totalDeductWeight ?? ''}`;
    return (
      <DocumentFrame
        note={coversToday(own) && '未选到货时间，报告只含今天的布匹'}
        query={query}
        heading={{ name: '打卷报告', facts: [['打印日期', formatDate(new Date())]] }}
        content={
          report && {
            columns,
            dataSource,
            defaultRowNumber: 15,
            leastWidth: 1300,
            footer: (
              <View style={styles.footer}>
                <Text style={styles.total}>
                  总计 {meta?.totalCount} 匹，测量值 {measured}，扣损 {deducted}
                </Text>
              </View>
            ),
          }
        }
        switches={switches}
        hidden={!own.isReport}
        printHeight={1950}
      />
    );
  },
);

const styles = StyleSheet.create({
  footer: { minWidth: 1300, paddingVertical: 12, paddingHorizontal: 10 },
  total: { fontSize: 16, fontWeight: 'bold', color: 'black' },
});
