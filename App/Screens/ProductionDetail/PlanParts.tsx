/*
 * Lists the parts of a production plan as cards, each of which can be opened or voided. The parts
 * come from the caller, and nothing is fetched here: pulling the list, voiding a part and the
 * opened detail all go back to the caller's refresh. The plan itself only adds its rawNums to what
 * the detail receives.
 */
import { StyleSheet, View } from 'react-native';
import { RecordCard } from '@/Components/Display/RecordCard';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { TextButton } from '@/Components/TextButton';
import type { ProductionFragment, ProductionPartFragment } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { useVoid } from '@/Forms/records/useVoid';
import { partStatus } from '@/Screens/Productions/planLists';
import { deleteProduction } from '@/Screens/Productions/queries';
import { currentRoute, navigate } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { PlanSpread } from './PlanSpread';

type Props = {
  plan: ProductionFragment;
  parts: readonly ProductionPartFragment[];
  refresh: () => Promise<unknown>;
};

/** Parts of a plan that have cards of their own. */
export function PlanParts({ plan, parts, refresh }: Props) {
  // Renamed to send, as the user reaches the mutation only through destroy, which puts the
  // question first.
  const { deleteProduction: send } = useData([deleteProduction], {});
  const { destroy } = useVoid({
    question: { title: '作废记录', message: '您确认要将该生产计划作废吗？', confirm: '确认作废' },
    send: (id) => send({ variables: { input: { id } } }),
    success: '作废成功！',
    refetch: refresh,
  });

  const open = (id: string) => {
    // A part can have parts of its own. Opened from within a part's detail, the next one goes to a
    // second route name, so that it is a screen on top and not the same route with other data. The
    // current route is looked up on the tap, not while rendering.
    const nested = currentRoute()?.name === 'NewSubordinateProductionDetail';
    navigate(nested ? 'NewSubordinateProductionNestDetail' : 'NewSubordinateProductionDetail', {
      data: { id, rawNums: plan.rawNums },
      refetch: refresh,
    });
  };
  return (
    <PaginatedList
      data={parts}
      itemKey="id"
      onFetch={refresh}
      renderItem={(part) => (
        <RecordCard
          record={part}
          title={part.sn}
          badges={[[partStatus(part), part.status === 'working' ? 'blue' : 'green']]}
          rows={[
            ['开卡时间', formatTime(part.createdAt)],
            ['开卡人', part.creator?.name],
            ['当前工序', part.currentProcedure?.procedureType.name],
            part.note && ['备注', part.note],
          ]}
          onPress={() => open(part.id)}
        >
          <PlanSpread plan={part} />
          <View style={styles.actions}>
            <TextButton title="作废" color={Colors.fire} onPress={() => destroy(part.id)} />
          </View>
        </RecordCard>
      )}
    />
  );
}

/**
 * Pushes the action to the right edge, below the spread of the part.
 */
const styles = StyleSheet.create({
  actions: { flexDirection: 'row', justifyContent: 'flex-end', marginTop: 12 },
});
