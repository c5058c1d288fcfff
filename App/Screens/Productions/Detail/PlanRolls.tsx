/*
 * Shows the rolls that belong to a plan, opens one by its code, and offers to take a roll back
 * while plan and record allow it. The rolls come from the query, and taking back runs through the
 * caller's `act`.
 */
import { MissingRecord } from '@/Components/MissingRecord';
import { ScannedRolls } from '@/Components/Rolls/ScannedRolls';
import type { ProductionFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import type { Action } from '@/Forms/records/useActions';
import { navigate } from '@/Store/navigation';
import { isRepair } from '@/Utilities/productionSteps';
import { useNewest } from '@/Utilities/useNewest';
import { batchCancelReturnFromProduction, fetchProductionBatchCloths } from '../queries';

type Props = {
  plan: ProductionFragment;
  act: (action: Action) => unknown;
};

/** The rolls that were put into the plan. Those that are to be mended can be taken back until work begins. */
export const PlanRolls = withData(
  [fetchProductionBatchCloths, batchCancelReturnFromProduction, props<Props>()],
  function PlanRolls({ productionBatchCloths: query, plan, act, ...change }) {
    const open = useNewest((code: string) => navigate('BatchClothDetail', { code }));
    // The input is made for many plans and rolls; here it holds one plan with one code. `void`
    // drops what `act` returns, so the list gets nothing to wait for.
    const takeBack = useNewest((code: string) => {
      const batchCloths = [{ productionId: plan.id, batchClothCodes: [code] }];
      return void act({
        send: () => change.batchCancelReturnFromProduction({ variables: { input: { batchCloths } } }),
        success: '取消配货成功',
      });
    });
    // Must stay below the hooks above, since React needs them to run in the same order on every
    // draw.
    if (!query.production) return <MissingRecord query={query} />;
    // Waiting alone isn't enough: a pending plan that is no repair and has one raw cloth usage
    // doesn't offer to take rolls back.
    const isWaiting = plan.status === 'picking' || plan.status === 'pending';
    // Raw cloth that was used up goes back with its record.
    const mayTakeBack = isWaiting && (isRepair(plan) || !query.production.rawClothsUsages.length);
    return (
      <ScannedRolls
        given={query.production.batchCloths}
        scanned={none}
        hint="该生产计划暂无布匹"
        onOpen={open}
        onTakeBack={mayTakeBack ? takeBack : undefined}
      />
    );
  },
);

/**
 * Kept outside the component so that every draw passes the same empty list.
 */
const none: never[] = [];
