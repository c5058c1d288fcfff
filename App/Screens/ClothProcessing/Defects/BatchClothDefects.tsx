/*
 * Lists the flaws of one roll and voids the chosen ones after a confirmation. The roll comes from
 * findCloth and supplies both the flaws and the unit their numbers are shown in. useBatch keeps
 * the selection: its state is spread onto the cards, and the ids of the checked flaws go through
 * submit to batchDeleteDefects. The second button opens the form for a new flaw and hands it the
 * loaded roll.
 */
import { View } from 'react-native';
import { Button } from '@/Components/Button';
import { RecordCard } from '@/Components/Display/RecordCard';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useBatch } from '@/Components/Lists/useBatch';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { TextButton } from '@/Components/TextButton';
import { withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { batchDeleteDefects } from '@/Screens/BatchCloths/changeQueries';
import { findCloth } from '@/Screens/BatchCloths/queries';
import { opens, paramsOf } from '@/Store/navigation';
import { sends } from '@/Store/press';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { dialog } from '@/Utilities/dialog';
import { typeToLabel } from '@/Utilities/labels';

/** The flaws that were found on a roll: more are added, wrong ones voided. */
export const BatchClothDefects = withData(
  [findCloth, batchDeleteDefects],
  function BatchClothDefects({ findCloth: query, batchDeleteDefects, route }) {
    // With flag set, the cards also show the person responsible and the quantity deducted, and the
    // form for a new flaw receives the same flag.
    const { id, flag = false } = paramsOf<'BatchClothDefects'>(route);
    // Undefined until the query has answered; the list then has no data, and a flaw can't be added
    // yet.
    const { batchCloth: roll } = query;
    const defects = roll?.defects;
    // Flaws carry bare numbers, so the unit has to come from their roll.
    const unit = typeToLabel(roll?.unifieldLabelUnitLabel);
    // What is named here stays out of batch, which is spread onto every card as props.
    const { startBatch, endBatch, checkAll: _, ...batch } = useBatch(defects);

    // Once the flaws are voided, endBatch closes the selection, so no voided flaw stays checked.
    const { submit, submitting } = useSubmit({
      check: (_ids: string[]) =>
        dialog.confirm({ title: '提示', message: '确定作废所选瑕疵吗？', confirm: '确认作废', danger: true }),
      // All chosen flaws go out in a single request, not one request for each.
      send: (ids) => batchDeleteDefects({ variables: { input: { ids } } }),
      success: '作废瑕疵成功',
      callback: endBatch,
      doubt: false,
    });

    // The cards test the location with typeof because 0 is a valid place: it reads "0 米". A flaw
    // without such a number shows its start and finish instead, as in "12.3 - 14米".
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar
          title="瑕疵管理"
          rightElement={
            <TextButton
              title={batch.batchOperate ? '取消' : '批量选择'}
              onPress={batch.batchOperate ? endBatch : startBatch('batchDeleteDefects', { opens: true })}
            />
          }
        />
        <PaginatedList
          data={defects}
          noRefresh
          error={query.error}
          onFetch={() => query.refetch()}
          renderItem={(defect) => (
            <RecordCard
              record={defect}
              rows={[
                ['瑕疵名称：', defect.name],
                [
                  '瑕疵位置：',
                  typeof defect.location === 'number'
                    ? `${defect.location} ${unit}`
                    : `${defect.start ?? ''} - ${defect.finish ?? ''}${unit}`,
                ],
                flag && ['责任人：', defect.tracker?.name],
                flag && [
                  '扣损数量：',
                  typeof defect.deductQuantity === 'number' ? `${defect.deductQuantity} ${unit}` : '',
                ],
              ]}
              images={defect.images}
              {...batch}
            />
          )}
        />
        <ScreenFooter>
          <Button
            title="批量作废瑕疵"
            busyTitle="作废瑕疵中…"
            busy={submitting}
            disabled={!batch.checkedValues.length}
            onPress={sends('batchDeleteDefects', () =>
              submit(batch.checkedValues.map((defect) => defect.id)),
            )}
          />
          <Button
            title="添加瑕疵记录"
            // How long it is says where a flaw can lie, and how much can be deducted.
            disabled={!roll}
            onPress={opens('CreateBatchClothDefects', () => ({ id, roll: roll!, flag }))}
          />
        </ScreenFooter>
      </View>
    );
  },
);
