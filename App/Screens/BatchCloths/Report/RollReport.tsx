import { useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { LoadingOverlay } from '@/Components/LoadingOverlay';
import { MissingRecord } from '@/Components/MissingRecord';
import { DisplaySettingsModal, DisplaySwitches } from '@/Components/Reports/DisplaySettingsModal';
import { ReportActions } from '@/Components/Reports/ReportActions';
import { pagesOf, TableReport, type TableSheet } from '@/Components/Reports/TableReport';
import { useShownColumns } from '@/Components/Reports/useShownColumns';
import { TextButton } from '@/Components/TextButton';
import { fetchCurrentStaffWithCompany } from '@/Data/currentStaffQueries';
import { createAttachment } from '@/Data/recordQueries';
import { keepSharing } from '@/Data/sharings';
import { props, withData } from '@/Data/withData';
import { Colors, Fonts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { batchClothsQc, coversToday, type RollSelection } from '../reportQueries';
import { rollReportColumns, rollReportRows } from './rollReportTable';

type Own = RollSelection & {
  /** It is in sight, and not waiting behind the list. */
  isReport: boolean;
};

/** All selected rolls as one table, to be kept as a picture or shared. */
export const RollReport = withData(
  [props<Own>(), batchClothsQc, createAttachment, fetchCurrentStaffWithCompany],
  function RollReport({ batchClothsQc: query, createAttachment, currentStaffWithCompany, ...own }) {
    const { viewer } = currentStaffWithCompany;
    const { columns, switches } = useShownColumns('batchCloths', rollReportColumns);
    const [settingVisible, setSettingVisible] = useState(false);

    const report = query.batchClothsQc;
    const dataSource = useMemo(() => report && rollReportRows(report), [report]);
    if (query.loading) return own.isReport ? <LoadingOverlay /> : null;
    if (!report) return <MissingRecord query={query} />;

    const { meta } = report;
    const measured = `${meta.totalActualLength ?? ''} ${meta.totalActualWeight ?? ''}`;
    const deducted = `${meta.totalDeductLength ?? ''} ${meta.totalDeductWeight ?? ''}`;
    const sheet: TableSheet = {
      columns,
      dataSource,
      defaultRowNumber: 15,
      leastWidth: 1300,
      heading: (
        <View style={styles.heading}>
          <Text style={styles.title}>{viewer?.company?.name}打卷报告</Text>
          <Text style={styles.date}>打印日期：{formatDate(new Date())}</Text>
        </View>
      ),
      footer: (
        <View style={styles.footer}>
          <Text style={styles.total}>
            总计 {meta.totalCount} 匹，测量值 {measured}，扣损 {deducted}
          </Text>
        </View>
      ),
    };

    return (
      <View style={styles.area}>
        <View style={styles.bar}>
          <Text style={styles.note}>{coversToday(own) && '未选到货时间，报告只含今天的布匹'}</Text>
          <TextButton title="设置" onPress={() => setSettingVisible(true)} />
        </View>
        <TableReport {...sheet} />
        {own.isReport && (
          <ReportActions
            name="YardDocument-"
            printHeight={1950}
            pages={(leastHeight) => pagesOf(sheet, leastHeight)}
            upload={keepSharing(createAttachment, viewer?.id)}
          />
        )}
        <DisplaySettingsModal
          title="显示设置"
          width={300}
          visible={settingVisible}
          onClose={() => setSettingVisible(false)}
        >
          <DisplaySwitches switches={switches} />
        </DisplaySettingsModal>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  area: { flex: 1 },
  bar: {
    minHeight: 44,
    paddingHorizontal: 15,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: Colors.snow,
  },
  note: { flex: 1, fontSize: 13, color: Colors.label },
  heading: { gap: 10, paddingBottom: 15 },
  title: { fontSize: 38, fontWeight: 'bold', textAlign: 'center', color: 'black' },
  date: { fontSize: Fonts.size.h6, color: 'black' },
  footer: { minWidth: 1300, paddingVertical: 12, paddingHorizontal: 10 },
  total: { fontSize: 16, fontWeight: 'bold', color: 'black' },
});
