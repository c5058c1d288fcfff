/*
 * Lists the cards that were split off from a plan, and books several of them out together. Both
 * components work on a selection that comes in as a prop, so they must be given the same one: what
 * is ticked in the list is what the bar hands over. The heading starts the selection, the bar
 * opens the reception form with the chosen cards, and the form receives `endBatch` to call as
 * `booked`.
 */
import { StyleSheet, View } from 'react-native';
import { RecordCard } from '@/Components/Display/RecordCard';
import { BatchBar } from '@/Components/Lists/BatchBar';
import { ListHeading } from '@/Components/Lists/ListHeading';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import type { useBatch } from '@/Components/Lists/useBatch';
import { TextButton } from '@/Components/TextButton';
import type { ProductionFragment, ProductionPartFragment } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { useVoid } from '@/Forms/records/useVoid';
import { currentRoute, navigate, opens } from '@/Store/navigation';
import { formatTime } from '@/Utilities/dates';
import { isFinished } from '@/Utilities/productionSteps';
import { partStatus } from '../planLists';
import { deleteProduction } from '../queries';
import { PlanSpread } from './PlanSpread';

type Selecting = {
  plan: ProductionFragment;
  /**
   * Derived from the hook, so this type follows when the hook gives back something else.
   */
  selection: ReturnType<typeof useBatch<ProductionPartFragment>>;
};

/** At the foot of the plan's page while some of its parts are being selected, in place of what is done to the whole plan. */
export function PlanPartsBar({ plan, selection: { checkedValues: chosen, endBatch } }: Selecting) {
  // Status, factory and `rawNums` are those of the plan, not of the chosen cards. The order is the
  // plan's own, or else the one behind `outputOrderItem`. Opening the form doesn't end the
  // selection by itself.
  const finish = opens('CreateReceptionOrFactoryStockFromProduction', () => ({
    data: {
      product: chosen,
      checkedValues: chosen.map(({ id }) => id),
      status: plan.status,
      factory: plan.factory,
      id: plan.order?.id ?? plan.outputOrderItem?.order?.id,
      orderItemId: plan.orderItem?.id,
      rawNums: plan.rawNums,
      booked: endBatch,
    },
  }));
  // Submitting just opens a form and sends nothing from here, hence never busy.
  return (
    <BatchBar title="批量出厂" count={chosen.length} busy={false} onSubmit={finish} onClose={endBatch} />
  );
}

/** Parts of a plan that have cards of their own. */
export function PlanParts({
  plan,
  parts,
  selection,
}: Selecting & { parts: readonly ProductionPartFragment[] }) {
  // The three named functions are taken out so that the rest can be spread onto a card without
  // them. `batchOperate` stays in `batch` and tells whether a selection is going on.
  const { startBatch, endBatch: _, checkAll, ...batch } = selection;
  const { deleteProduction: by } = useData([deleteProduction], {});
  const { voids } = useVoid({
    question: { title: '作废记录', message: '您确认要将该生产计划作废吗？', confirm: '确认作废' },
    by,
    success: '作废成功！',
  });

  const open = (id: string) => {
    // Asked when a card is pressed, not when the list is drawn. From the detail page of a
    // subordinate plan the nested route is used, so a card opened there gets a route of another
    // name.
    const nested = currentRoute()?.name === 'NewSubordinateProductionDetail';
    navigate(nested ? 'NewSubordinateProductionNestDetail' : 'NewSubordinateProductionDetail', {
      data: { id },
    });
  };
  // A finished card isn't given the batch props, and once all cards are finished the selection
  // can't be started. While selecting, the void buttons are hidden. The factory row appears just
  // where a card's factory differs from the plan's.
  return (
    <View style={styles.page}>
      <PaginatedList
        data={parts}
        ListHeaderComponent={
          parts.length > 0 ? (
            <ListHeading
              right={
                batch.batchOperate ? (
                  <TextButton title="全选" onPress={checkAll} />
                ) : (
                  !parts.every(isFinished) && (
                    <TextButton title="批量出厂" onPress={startBatch('createReception')} />
                  )
                )
              }
            >
              {`共 ${parts.length} 张卡`}
            </ListHeading>
          ) : undefined
        }
        empty={{
          caption: '还没有开卡',
          text: isFinished(plan) ? '该生产计划整单完成' : '点“排单”，可为一部分数量单独开卡',
        }}
        renderItem={(part) => (
          <RecordCard
            {...(isFinished(part) ? {} : batch)}
            record={part}
            title={part.sn}
            badges={[[partStatus(part), part.status === 'working' ? 'blue' : 'green']]}
            rows={[
              ['开卡时间', formatTime(part.createdAt)],
              ['开卡人', part.creator?.name],
              ['当前工序', part.currentProcedure?.procedureType.name],
              part.factory?.id !== plan.factory?.id && ['工厂', part.factoryName],
              part.note && ['备注', part.note],
            ]}
            onPress={() => open(part.id)}
          >
            <PlanSpread plan={part} />
            {!batch.batchOperate && (
              <View style={styles.actions}>
                <TextButton title="作废" onPress={voids(part)} />
              </View>
            )}
          </RecordCard>
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  actions: { flexDirection: 'row', justifyContent: 'flex-end', marginTop: 12 },
});
