/*
 * Shows a plan awaiting approval inside an approval frame, with its information and its activities
 * as two tabs. One query feeds the frame, the notices and the tabs, and its refetch is passed on
 * to the plan's actions and to the information page, so both can reload the same record. The
 * activities come from a second query and fall back to an empty list.
 */
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { TextButton } from '@/Components/TextButton';
import { withData } from '@/Data/withData';
import { activityTab } from '@/Forms/records/ActivityTimelineWithComment';
import { ApprovalScreen } from '@/Forms/records/ApprovalScreen';
import { opens } from '@/Store/navigation';
import { usePlanActions } from '../usePlanActions';
import { OriginNotices } from './OriginNotices';
import { PlanInformation } from './PlanInformation';
import { fetchProduction, fetchProductionActivities } from './queries';
import { useSteps } from './useSteps';

/** A new plan that is to be approved. */
export const AuditingProductionDetail = withData(
  [fetchProduction, fetchProductionActivities],
  function AuditingProductionDetail({ production: query, productionActivities, route }) {
    // This is undefined until the query has data. The hooks below still receive it, as hooks must
    // run on each render; only the drawing waits for it.
    const plan = query.production;
    const activities = productionActivities.production?.activities ?? [];
    const { act, finished } = usePlanActions({ plan, route, refresh: query.refetch });
    // The result is used twice: as the actions of the information page, and for its windows, which
    // are drawn beside the tabs.
    const steps = useSteps({
      plan,
      act,
      finished,
      placeNeeded: { complete: false, pass: false },
    });
    return (
      <ApprovalScreen
        title="生产信息"
        right={plan && <TextButton title="编辑" onPress={opens('UpdateProduction', { production: plan })} />}
        query={query}
        approval={plan?.creationAuditing}
        route={route}
      >
        {plan && (
          <>
            <OriginNotices plan={plan} />
            <SwipeTabs
              shared
              pages={[
                {
                  id: 'information',
                  title: '基础信息',
                  page: <PlanInformation plan={plan} actions={steps} reload={query.refetch} isAuditing />,
                },
                activityTab({ id: plan.id, activities }, 'Production', { hideAddComment: true }),
              ]}
            />
            {steps.windows}
          </>
        )}
      </ApprovalScreen>
    );
  },
);
