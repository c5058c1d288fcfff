/*
 * Shows a production plan that awaits approval, with its information and its activities on two
 * tabs. The plan is read by the route; one refresh function is handed to the notices, the
 * information, the edit screen and the plan's actions, so a change made in any of them renews the
 * same query. The actions feed the steps, which supply both the buttons of the information tab and
 * the windows drawn beside the tabs.
 */
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { TextButton } from '@/Components/TextButton';
import { withData } from '@/Data/withData';
import { ApprovalScreen } from '@/Forms/records/ApprovalScreen';
import { useOpener } from '@/Forms/records/useOpener';
import { usePlanActions } from '@/Screens/Productions/usePlanActions';
import { navigate } from '@/Store/navigation';
import { OriginNotices } from './OriginNotices';
import { PlanActivities } from './PlanActivities';
import { PlanInformation } from './PlanInformation';
import { fetchProduction } from './queries';
import { useSteps } from './useSteps';

/** A new plan that is to be approved. */
export const AuditingProductionDetail = withData(
  [fetchProduction],
  function AuditingProductionDetail({ production: query, route }) {
    // Undefined until the query has answered, so the edit button and the content are drawn only
    // once it is there.
    const plan = query.production;
    const { refresh, tellLater } = useOpener(route.params?.data?.onRefetch, query, plan);
    // Wrapped so that callers who wait for it get a promise, whatever refresh itself returns.
    const refreshAll = async () => refresh();
    const { act, finished } = usePlanActions({ plan, route, refresh: refreshAll, tellOpener: tellLater });
    // The windows of these steps must be rendered too, as is done below the tabs; without them a
    // step that opens one would show nothing.
    const steps = useSteps({ plan, act, finished, placeNeeded: { complete: false, pass: false } });
    return (
      <ApprovalScreen
        title="生产信息"
        right={
          plan && (
            <TextButton
              title="编辑"
              onPress={() => navigate('UpdateProduction', { production: plan, refetch: refreshAll })}
            />
          )
        }
        query={query}
        approval={plan?.creationAuditing}
        route={route}
      >
        {plan && (
          <>
            <OriginNotices plan={plan} refresh={refreshAll} />
            <SwipeTabs
              shared
              pages={[
                {
                  id: 'information',
                  title: '基础信息',
                  page: <PlanInformation plan={plan} actions={steps} refresh={refreshAll} isAuditing />,
                },
                {
                  id: 'activities',
                  title: '动态',
                  page: <PlanActivities plan={plan} version={0} isAuditing />,
                },
              ]}
            />
            {steps.windows}
          </>
        )}
      </ApprovalScreen>
    );
  },
);
