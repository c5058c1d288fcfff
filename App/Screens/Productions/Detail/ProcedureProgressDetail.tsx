/*
 * Lists the progress recorded for one step of work and lets a single record be changed or voided.
 * The route's parameters decide what is listed: for `digital` without an operator, one total per
 * operator followed by the records that name none; otherwise the answer's records one by one. A
 * touch on a total opens a further screen with the same parameters plus that operator's id.
 * Changing hands the record to the `UpdateProcedure` form, and voiding goes through `useVoid` with
 * a question to confirm.
 */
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
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Texts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { deleteDyeVatProgress, fetchDyeVatProgresses } from './queries';
import { amountsOf, isByVat, vatOf } from './stepProgress';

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
    // An `operatorId` switches the totals off even for `digital`, so the records are then listed
    // one by one.
    const isOverview = productionMode === 'digital' && !operatorId;
    const { voids } = useVoid({
      question: { title: '请确认', message: '确认作废单项吗？', confirm: '确定' },
      by: deleteDyeVatProgress,
      success: '作废单项成功',
    });
    const answer = query.dyeVatProgresses;
    // No `productionMode` is passed along: the form tells the kind of a record from the record
    // itself.
    const edits = (record: DyeVatProgressFragment) =>
      opens(
        'UpdateProcedure',
        { id, record, quantityUnitLabel: unit },
        { change: 'createOrUpdateDyeVatProgress', record },
      );

    // Totals without an operator are dropped, since their row needs his name and id. The prefix
    // keeps a total's id apart from those of the single records in the same list: operator 7
    // becomes `of 7`. Before there is an answer this is undefined, and so is `rows`, which is not
    // the same as an empty list.
    const people = answer?.groupByOperator.flatMap(({ operator, ...total }) =>
      operator ? { ...total, operator, id: `of ${operator.id}` } : [],
    );
    // Nobody's total holds what was recorded by vat.
    const rows = isOverview
      ? people && [...people, ...answer!.nodes.filter(({ operator }) => !operator)]
      : answer?.nodes;
    // `totalQuantity` tells a total from a single record, for the type checker too. A record by
    // vat is titled by its vat and shows who made it and when it was created; another one is
    // titled by its operator and shows `operatedAt`.
    return (
      <View style={FormScreenStyles.container}>
        <NavBar title={operatorId ? '业绩员工' : procedureTitle} />
        <PaginatedList
          {...allRows(query, rows)}
          renderItem={(row) =>
            'totalQuantity' in row ? (
              <RecordCard
                record={row}
                title={row.operator.name}
                rows={[
                  ['完成数量：', `${row.totalQuantity} ${unit}`],
                  ['完成匹数：', `${row.totalBatchCount} 匹`],
                ]}
                onPress={() => navigate('PerformanceStaff', { ...opened, operatorId: row.operator.id })}
              />
            ) : (
              <RecordCard
                record={row}
                title={isByVat(row) ? vatOf(row) : row.operator?.name}
                rows={[
                  isByVat(row) && ['记录人', row.creator?.name],
                  ['时间', formatTime(isByVat(row) ? row.createdAt : row.operatedAt) || unknown],
                  row.note && ['备注', row.note],
                ]}
                images={row.images}
              >
                <View style={styles.amounts}>
                  {amountsOf(row, unit).map(([label, value]) => (
                    <View key={label} style={styles.amount}>
                      <Text style={Texts.label}>{label}</Text>
                      <Text style={Texts.name}>{value}</Text>
                    </View>
                  ))}
                </View>
                <View style={styles.actions}>
                  <TextButton title="编辑" onPress={edits(row)} />
                  <TextButton title="作废" onPress={voids(row)} />
                </View>
              </RecordCard>
            )
          }
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  amounts: { flexDirection: 'row', marginTop: 14 },
  amount: { flex: 1, alignItems: 'center', gap: 4 },
  actions: { flexDirection: 'row', justifyContent: 'flex-end', gap: 24, marginTop: 14 },
});
