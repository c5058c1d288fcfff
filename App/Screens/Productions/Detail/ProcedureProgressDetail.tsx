import { StyleSheet, Text, View } from 'react-native';
import { RecordCard } from '@/Components/Display/RecordCard';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import type { DyeVatProgressFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { useVoid } from '@/Forms/records/useVoid';
import { unknown } from '@/Forms/stockLine/stockTexts';
import { navigate, opens, paramsOf } from '@/Store/navigation';
import { screen } from '@/Theme/screenParts';
import { Texts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { deleteDyeVatProgress, fetchDyeVatProgresses } from './queries';
import { amountsOf, vatOf } from './stepProgress';

export type StepToFollow = {
  /** Of the step. */
  id: string;
  productionMode?: 'traditional' | 'digital';
  procedureTitle?: string;
  quantityUnitLabel: string;
  /** Only what this staff member has done. */
  operatorId?: string;
};

/** What was recorded of one step: by vat, or by who has done how much; a touch on a name shows his records. */
export const ProcedureProgressDetail = withData(
  [fetchDyeVatProgresses, deleteDyeVatProgress],
  function ProcedureProgressDetail({ dyeVatProgresses: query, deleteDyeVatProgress, route }) {
    const opened = paramsOf<'ProcedureProgressDetail'>(route);
    const { id, productionMode, procedureTitle = '', quantityUnitLabel: unit, operatorId } = opened;
    const isDigital = productionMode === 'digital';
    const { voids } = useVoid({
      question: { title: '请确认', message: '确认作废单项吗？', confirm: '确定' },
      by: deleteDyeVatProgress,
      success: '作废单项成功',
    });
    const answer = query.dyeVatProgresses;
    const edits = (record: DyeVatProgressFragment) =>
      opens(
        'UpdateProcedure',
        { id, record, productionMode, quantityUnitLabel: unit },
        { change: 'createOrUpdateDyeVatProgress', record },
      );

    const people = answer?.groupByOperator.map((row) => ({ ...row, id: row.operator?.id ?? '' }));
    const list =
      isDigital && !operatorId ? (
        <PaginatedList
          {...allRows(query, people)}
          renderItem={(row) => (
            <RecordCard
              record={row}
              title={row.operator?.name}
              rows={[
                ['完成数量：', `${row.totalQuantity} ${unit}`],
                ['完成匹数：', `${row.totalBatchCount} 匹`],
              ]}
              onPress={() => navigate('PerformanceStaff', { ...opened, operatorId: row.id })}
            />
          )}
        />
      ) : (
        <PaginatedList
          {...allRows(query, answer?.nodes)}
          renderItem={(record) => (
            <RecordCard
              record={record}
              title={isDigital ? record.operator?.name : vatOf(record)}
              rows={[
                !isDigital && ['记录人', record.creator?.name],
                ['时间', formatTime(isDigital ? record.operatedAt : record.createdAt) || unknown],
                record.note && ['备注', record.note],
              ]}
              images={record.images}
            >
              <View style={styles.amounts}>
                {amountsOf(record, isDigital, unit).map(([label, value]) => (
                  <View key={label} style={styles.amount}>
                    <Text style={Texts.label}>{label}</Text>
                    <Text style={Texts.name}>{value}</Text>
                  </View>
                ))}
              </View>
              <View style={styles.actions}>
                <TextButton title="编辑" onPress={edits(record)} />
                <TextButton title="作废" onPress={voids(record)} />
              </View>
            </RecordCard>
          )}
        />
      );
    return (
      <View style={screen}>
        <NavBar title={operatorId ? '业绩员工' : procedureTitle} />
        {list}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  amounts: { flexDirection: 'row', marginTop: 14 },
  amount: { flex: 1, alignItems: 'center', gap: 4 },
  actions: { flexDirection: 'row', justifyContent: 'flex-end', gap: 24, marginTop: 14 },
});
