import { openEntries } from '@/Components/Menus/openEntries';
import type { ProductionFragment } from '@/Data/generated/graphql';
import { productionQcRoughMode } from '@/Data/settingQueries';
import { useData } from '@/Data/withData';
import { useVoid } from '@/Forms/records/useVoid';
import type { Screen } from '@/Store/nav';
import { navigate, opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { isFinished, isOwnMake, isRepair, mayTake } from '@/Utilities/productionSteps';
import { updateOrder } from '../Orders/queries';
import type { PlanPage } from './openPlan';
import { planExits } from './planExits';
import { planFeeding } from './planFeeding';
import { planScheduling } from './planScheduling';
import {
  deleteProduction,
  followProduction,
  unfollowProduction,
  updateProduction,
  updateProductionFlowType,
} from './queries';
import { clothBehind } from './usePlansNow';
import { type PlanAction, type PlanOnPage, usePlanWay } from './usePlanWay';

type Around = PlanOnPage & { route: Screen['route']; page?: PlanPage };

/** Work at home goes outside, and back; what is mended stays so, or its rolls would be lost among new goods. */
const turned = {
  self: ['outer', '外发'],
  outer: ['self', '内部生产'],
  self_repair: ['repair', '外发返修'],
  repair: ['self_repair', '内部返修'],
} as const;

/** Cards that are being worked at stay where they are, and so does the cloth. */
function staysBehind(plan: ProductionFragment) {
  const open = plan.subordinates.filter((card) => !isFinished(card));
  const told = open.map(({ sn, factoryName }) => [sn, factoryName].filter(Boolean).join(' 在'));
  const cards = `已开的卡不会切换：${told.join('，')}。需要一并切换时，请先作废这些卡。`;
  return [told.length > 0 && cards, clothBehind(plan)].flatMap((text) => (text ? `\n${text}` : [])).join('');
}

/**
 * Everything that is done with a plan as a whole, as far as its status allows: what comes next stands at the foot of its page,
 * the rest in the menu. `act` serves the page's own actions, so that only one runs at a time; `finished` gives what follows on
 * the last step of work, as the plan stands by then:
 *
 *     const { foot, menu, act, finished } = usePlanActions({ plan: production.production, route, refresh });
 *     act({ question, send: () => passProduction(…), success: '切换工序成功！', next: finished });
 */
export function usePlanActions({ plan, route, refresh, page = 'older' }: Around) {
  const change = useData(
    [
      updateProductionFlowType,
      updateProduction,
      updateOrder,
      followProduction,
      unfollowProduction,
      deleteProduction,
      productionQcRoughMode,
    ],
    {},
  );
  const { act, step, acting, finished, mayFinish, offered, allIsOut } = usePlanWay({
    plan,
    refresh,
    routeKey: route.key,
  });
  const { voids } = useVoid({
    question: { title: '作废记录', message: '您确认要将该生产计划作废吗？', confirm: '确认作废' },
    by: change.deleteProduction,
    success: '作废成功！',
    leave: route.key,
    // The newer pages only say that there is something in the way.
    blocked: page === 'older' ? { destroyingType: 'Production', key: route.key } : undefined,
  });
  if (!plan) return { foot: [], menu: [], act, acting, finished };

  const { id, status, order } = plan;
  const own = isOwnMake(plan);
  const splits = page !== 'older';
  const { toWarehouse, toWhereverTheyGo, toCustomer, toFactory } = planExits({
    plan,
    countsInspected: !!change.productionQcRoughMode.setting?.flag,
    onAllOut: allIsOut,
  });
  const { schedule, addCards, goOn } = planScheduling({ plan, route, splits });
  /** A part ends once its steps are done. */
  const sendOff = sends(
    'updateProductionStatuses',
    () => (page !== 'part' || mayFinish()) && toWhereverTheyGo(),
  );

  const isUrgent = order?.urgent ?? plan.urgent;
  const mark = { urgent: !isUrgent };
  /** A card is urgent with its plan. */
  const marked = plan.scheduledFrom?.id ?? id;
  const told = isUrgent ? '取消加急成功' : '加急计划成功';
  // A server may know further ways.
  const [otherFlow, otherFlowName] = turned[plan.flowType] ?? [];
  const isUnderWay = status === 'working' || status === 'to_ship';

  const turnOver = step(change.updateProductionFlowType, {
    question: {
      title: '流程切换',
      message: `您确认要将该生产计划切换为${otherFlowName}吗？${staysBehind(plan)}`,
      confirm: '确认切换',
    },
    input: { id, flowType: otherFlow },
    success: '切换成功！',
  });

  const foot: PlanAction[] = [
    ...openEntries([
      [
        '配货',
        (status === 'picking' || status === 'pending') && isRepair(plan),
        opens('ProductionBatchClothRework', { production: plan }),
      ],
    ]),
    ...offered('confirm'),
    ...openEntries([
      ['排单', mayTake(plan, 'schedule'), schedule],
      ['排单', status === 'working' && splits, addCards],
      ['投坯', status === 'working', opens('BatchRawClothsUsage', () => planFeeding(plan))],
      [own ? '生产入仓' : '工厂出厂', isUnderWay, splits && !own ? sendOff : toWarehouse],
      // What a card has made goes on with its plan.
      ['流转创建', isFinished(plan) && status !== 'dispatched' && !plan.scheduledFrom, goOn],
    ]),
  ];
  const menu: PlanAction[] = [
    // What is made at home is finished once it lies in the warehouse.
    ...(own ? [] : offered('finish')),
    ...offered('ship'),
    ...openEntries([
      ['发往客户', isUnderWay, toCustomer],
      ['发往工厂', isUnderWay && !own, toFactory],
    ]),
    ...offered('reschedule'),
    ...offered('reopen'),
    ...openEntries([
      // Not every server tells.
      ['关注', !plan.followed, step(change.followProduction, { input: { id }, success: '关注计划成功！' })],
      [
        '取消关注',
        plan.followed !== false,
        step(change.unfollowProduction, { input: { id }, success: '取消关注计划成功！' }),
      ],
      [
        isUrgent ? '取消加急' : '加急',
        true,
        order
          ? step(change.updateOrder, { input: { id: order.id, ...mark }, success: told })
          : step(change.updateProduction, { input: { id: marked, ...mark }, success: told }),
      ],
      ['流程切换', !!otherFlow && !isFinished(plan) && status !== 'to_ship', turnOver],
      ['编辑卡号', true, opens('UpdateProductionSn', { production: plan })],
      ['打印标签', true, () => navigate('PrintProductionLabel', { productionId: id })],
      [
        '修改工厂花号',
        plan.factoryPatternColor,
        opens('UpdateColorCode', { factoryPatternColor: plan.factoryPatternColor }),
      ],
      ['作废', true, voids(plan)],
    ]),
  ];

  return { foot, menu, act, acting, finished };
}
