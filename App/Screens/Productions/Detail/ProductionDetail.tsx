/*
 * Shows one production plan as a screen of tabs, with a menu above and buttons below. The plan is
 * fetched once, and `planPage` derives from it and the route which variant of the page this is;
 * that choice affects the title, the tabs and whether a place is needed. `usePlanActions` supplies
 * the menu and footer, and its `act` and `finished` are handed to `useSteps`, so it has to run
 * first. The hooks run before the check for a missing plan, and the tabs are built after it.
 */
import { type ReactNode } from 'react';
import { View } from 'react-native';
import { Button } from '@/Components/Button';
import { useBatch } from '@/Components/Lists/useBatch';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { useNamed } from '@/Components/useOffers';
import { withData } from '@/Data/withData';
import { opens } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { isFinished, isRepair } from '@/Utilities/productionSteps';
import { planPage } from '../openPlan';
import { usePlanActions } from '../usePlanActions';
import { OriginNotices } from './OriginNotices';
import { PlanActivities } from './PlanActivities';
import { PlanDocuments } from './PlanDocuments';
import { PlanInformation } from './PlanInformation';
import { PlanParts, PlanPartsBar } from './PlanParts';
import { PlanRolls } from './PlanRolls';
import { hasTechnology, PlanTechnology } from './PlanTechnology';
import { PlanUsages } from './PlanUsages';
import { fetchProduction } from './queries';
import { useSteps } from './useSteps';

/** One production plan: what is made, its steps, what went in and what came out of it, and all that is done with it. */
export const ProductionDetail = withData(
  [fetchProduction],
  function ProductionDetail({ production: query, route }) {
    const plan = query.production;
    const page = planPage(route.name, plan);
    // Before the plan has loaded this passes undefined, but the call itself must not be skipped:
    // React needs the same hooks in the same order on each render. The list joins the plan's
    // producers with the assignees of all its steps, and the same person may occur in it more than
    // once.
    useNamed(plan, plan && [...plan.producers, ...plan.procedures.flatMap(({ assignees }) => assignees)]);
    const { foot, menu, act, acting, finished } = usePlanActions({
      plan,
      route,
      refresh: query.refetch,
      page,
    });
    // On `newer` both completing and passing need a place, on `older` neither does, and on `part`
    // only passing does.
    const steps = useSteps({
      plan,
      act,
      finished,
      // On the newer pages nobody takes a plan on without telling where he is; elsewhere the place is noted if it is known.
      placeNeeded: { complete: page === 'newer', pass: page !== 'older' },
    });
    // Finished cards are left out of what can be selected for a batch.
    const selection = useBatch(plan?.subordinates.filter((card) => !isFinished(card)));
    const title = page === 'part' ? '卡号详情' : '生产计划详情';
    // This return has to stay below the hooks above. From here on `plan` is known to exist, for
    // the type checker as well.
    if (!plan) return <MissingPage title={title} query={query} />;

    const { subordinates } = plan;
    // The order here is the order of the tabs. A tab that depends on a condition is spread in as
    // an array of one or none, which leaves no gap in the list. An `older` page shows the cards
    // only if it has some, while the others show the tab even with 0.
    const pages: { id: string; title: string; page: ReactNode }[] = [
      {
        id: 'information',
        title: '基础信息',
        page: <PlanInformation plan={plan} actions={steps} reload={query.refetch} />,
      },
      ...(page !== 'older' || subordinates.length
        ? [
            {
              id: 'parts',
              title: `开卡 ( ${subordinates.length} )`,
              page: <PlanParts plan={plan} parts={subordinates} selection={selection} />,
            },
          ]
        : []),
      {
        id: 'usages',
        title: '投料记录',
        page: <PlanUsages plan={plan} act={act} />,
      },
      // Those of a repair are still with a plan that has changed its flow.
      ...(isRepair(plan) || plan.batchCloths.length
        ? [
            {
              id: 'rolls',
              title: '布匹',
              page: <PlanRolls plan={plan} act={act} />,
            },
          ]
        : []),
      {
        id: 'documents',
        title: '出入仓',
        page: <PlanDocuments />,
      },
      ...(hasTechnology(plan)
        ? [{ id: 'technology', title: '工艺', page: <PlanTechnology plan={plan} /> }]
        : []),
      { id: 'activities', title: '动态', page: <PlanActivities plan={plan} /> },
    ];
    // While cards are being selected, their bar takes the place of the footer. Otherwise the last
    // of the footer's buttons gets the default look and those before it are `ghost`, so of three
    // the first two are; `acting` disables them all. The test `foot.length > 0` yields false for
    // an empty list, where a bare length would yield 0, and React Native fails on a number outside
    // a `Text`.
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar
          title={title}
          rightElement={
            <PopoverMenu
              data={[
                ...(isFinished(plan)
                  ? []
                  : [
                      {
                        label: '编辑',
                        onPress: opens('UpdateProduction', { production: plan }),
                      },
                    ]),
                ...menu,
              ]}
            />
          }
        />
        <OriginNotices plan={plan} />
        <SwipeTabs pages={pages} />
        {selection.batchOperate ? (
          <PlanPartsBar plan={plan} selection={selection} />
        ) : (
          foot.length > 0 && (
            <ScreenFooter>
              {foot.map(({ label, onPress }, index) => (
                <Button
                  key={label}
                  title={label}
                  look={index < foot.length - 1 ? 'ghost' : undefined}
                  disabled={acting}
                  onPress={onPress}
                  style={narrow}
                />
              ))}
            </ScreenFooter>
          )
        )}
        {steps.windows}
      </View>
    );
  },
);

/** Three in a row on a small phone. */
const narrow = { paddingHorizontal: 4 };
