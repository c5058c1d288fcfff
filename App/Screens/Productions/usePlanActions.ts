import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import type { ProductionFragment } from '@/Data/generated/graphql';
import { mayAsk } from '@/Data/permits';
import { productionQcRoughMode } from '@/Data/settingQueries';
import { useData } from '@/Data/withData';
import { type Action, useActions } from '@/Forms/records/useActions';
import { useVoid } from '@/Forms/records/useVoid';
import type { Screen } from '@/Store/nav';
import { navigate, replace } from '@/Store/navigation';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import {
  isFinished,
  isOwnMake,
  isRepair,
  mayTake,
  type ProductionStep,
  statusAfter,
} from '@/Utilities/productionSteps';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import { updateOrder } from '../Orders/queries';
import { productionFineControl } from './Detail/queries';
import { planRoute } from './openPlan';
import { plansToFeed } from './plansToFeed';
import {
  deleteProduction,
  followProduction,
  resetProductionToPending,
  unfollowProduction,
  updateProduction,
  updateProductionFlowType,
  updateProductionStatus,
} from './queries';
import { hasLeft, usePlansNow } from './usePlansNow';

type Plan = ProductionFragment;

export type PlanAction = {
  label: string;
  onPress: () => unknown;
  /** It can't be undone. */
  danger?: true;
};

type Around = {
  /** Undefined until it is there. */
  plan: Plan | null | undefined;
  route: Screen['route'];
  /** Reads the plan anew, for what follows on the last step of work. */
  refresh: () => Promise<unknown>;
};

const optionOf = (label: (Label & { name: string }) | null | undefined) =>
  label ? { value: label.name, label: typeToLabel(label) } : undefined;

/**
 * Everything that is done with a plan as a whole, as far as its status allows: what comes next stands at the foot of its page,
 * the rest in the menu. `act` serves the page's own actions, so that only one runs at a time; `finished` gives what follows on
 * the last step of work, as the plan stands by then:
 *
 *     const { foot, menu, act, finished } = usePlanActions({ plan: production.production, route, refresh });
 *     act({ question, send: () => passProduction(…), success: '切换工序成功！', next: finished });
 */
export function usePlanActions({ plan, route, refresh }: Around) {
  const change = useData(
    [
      fetchCurrentStaffWithRole,
      updateProductionStatus,
      resetProductionToPending,
      updateProductionFlowType,
      updateProduction,
      updateOrder,
      followProduction,
      unfollowProduction,
      deleteProduction,
      productionFineControl,
      productionQcRoughMode,
    ],
    {},
  );
  const { plansNow, refusalOf } = usePlansNow();
  const record = plan ? `生产计划 ${plan.sn}` : undefined;
  const { act, acting } = useActions({
    routeKey: route.key,
    refresh,
    record,
    busy: '操作中...',
  });
  const { destroy } = useVoid({
    question: { title: '作废记录', message: '您确认要将该生产计划作废吗？', confirm: '确认作废' },
    send: (id) => change.deleteProduction({ variables: { input: { id } } }),
    success: '作废成功！',
    leave: route.key,
    // The newer pages only say that there is something in the way.
    blocked: route.name.startsWith('New') ? undefined : { destroyingType: 'Production', key: route.key },
  });
  const move = (step: ProductionStep) => () =>
    change.updateProductionStatus({
      variables: { input: { id: plan!.id, status: statusAfter(plan!, step) } },
    });
  const finish = (): Action => ({
    question: { title: '请确认', message: '确定切换这些生产计划的状态至待出厂吗？', confirm: '确定' },
    send: move('finish'),
    success: '切换成功',
  });
  function mayFinish() {
    const isOpen = plan!.procedures.some((step) => step.status !== 'completed');
    if (!isOpen || !change.productionFineControl.setting?.flag) return true;
    Toast.fail('请完成所有工序后，再标记生产完成！');
    return false;
  }
  /** Goods made outside wait to be fetched from now on; whoever makes them at home has them already. */
  const finished = useNewest(() =>
    plan && !isOwnMake(plan) && mayTake(plan, 'finish') && mayFinish() ? finish() : undefined,
  );
  if (!plan) return { foot: [], menu: [], act, acting, finished };

  const { id, status, order, factory } = plan;
  const input = { variables: { input: { id } } };
  const own = isOwnMake(plan);
  const self: boolean | undefined = route.params?.data?.self;

  // Its goods go somewhere

  const orderId = order?.id ?? plan.outputOrderItem?.order?.id;
  /** Where the company counts what was inspected, as much of that as hasn't left; else what may still leave the plan. */
  const inspected = change.productionQcRoughMode.setting?.flag ? plan.qualityControlTask : undefined;
  const rest = (all: number, gone: number) => Math.max(0, floatNumberToFixed(all - gone));
  const quantity = inspected ? rest(inspected.completedQuantity, plan.shippedQuantity) : plan.remainQuantity;
  const batchCount = inspected
    ? rest(inspected.completedBatchCount, plan.shippedBatchCount)
    : plan.remainBatchCount;
  const product = {
    ...plan,
    productVariant: plan.productVariant!,
    quantity,
    batchCount,
    remainQuantity: quantity,
    remainBatchCount: batchCount,
    price: plan.orderItem?.price,
  };
  const going = {
    fromProduction: true,
    id: orderId,
    orderItemId: plan.orderItem?.id,
    // All of it is out.
    callback: () => act({ send: move('ship'), success: '出厂完成操作成功' }),
  };
  const toWarehouse = () =>
    navigate('CreateIncomingOrder', {
      note: order?.warehouseAttentions.map(({ name }) => name).join('；'),
      data: {
        ...going,
        ...(own && { status: 'arrived' }),
        multiUnit: true,
        defaultUnit: optionOf(plan.orderItem?.quantityUnitLabel ?? plan.quantityUnitLabel),
        colorTag: optionOf(plan.colorTagLabel),
        flowType: plan.flowType,
        factory,
        product,
      },
    });
  /** On the newer pages whoever sends the goods away also chooses where they go. A card ends once its steps are done. */
  const toWhereverTheyGo = () => {
    if (route.name.startsWith('NewSubordinate') && !mayFinish()) return;
    navigate('CreateReceptionOrFactoryStockFromProduction', {
      data: {
        product: [product],
        status,
        factory,
        id: orderId,
        orderItemId: plan.orderItem?.id,
        rawNums: route.params?.data?.rawNums ?? plan.rawNums,
      },
    });
  };
  const toCustomer = () =>
    navigate('CreateOutStorageOrder', {
      title: '生产计划发往客户',
      data: { ...going, product },
    });
  const toFactory = () =>
    navigate('CreateProductionRawClothsShipment', {
      data: { ...going, items: [product] },
    });

  // It is planned

  const planned = {
    unit: typeToLabel(plan.quantityUnitLabel),
    production: plan,
    factory: self ? null : factory,
    factoryId: self ? undefined : factory?.id,
    rawClothId: plan.productVariant?.rawCloth?.id,
  };
  /** The newer pages split a plan into cards. Who makes the goods at home names no factory for the first one. */
  const splits = route.name.startsWith('New');
  const addCards = () => navigate('CreateSubordinateProduction', { ...planned, id });
  const schedule = () =>
    splits && !own
      ? addCards()
      : navigate('PendingProductionEdit', { ...planned, self: own, dueAt: plan.dueAt, ids: [id] });

  /** The next of the ways that the goods' variant goes; after the last one, whatever is chosen. */
  function goOn() {
    const presets = plan!.outputOrderItem?.productVariant.productionPresets ?? [];
    const at = presets.findIndex((preset) => preset.id === plan!.currentProductionPreset?.id);
    navigate('CreateProductionFromOrder', {
      isFromProduction: true,
      data: {
        parentId: id,
        factory: planned.factory,
        productionQuantity: plan!.orderItem?.productionQuantity ?? 0,
        currentProductionQuantity: plan!.quantity,
        unit: planned.unit,
        unitValue: plan!.quantityUnitLabel.name,
        productionPreset: presets[at + 1],
      },
      // The new plan opens above the one that it follows on.
      callback: (next: string, key: string) => replace(key, planRoute(route.name), { data: { id: next } }),
    });
  }

  // Its way

  const steps: Record<ProductionStep, { label: string; act: () => unknown }> = {
    confirm: {
      label: '完成配货',
      act: () =>
        act({
          question: {
            title: '请确认',
            message: '确定切换这些生产计划的状态至待排单吗？',
            confirm: '确定',
          },
          send: move('confirm'),
          success: '切换成功',
        }),
    },
    schedule: { label: '排单', act: schedule },
    finish: { label: '标记待出厂', act: () => mayFinish() && act(finish()) },
    ship: {
      label: '出厂完成',
      act: () =>
        act({
          // Colleagues send goods away, too, and what left in another unit counts as nothing in the plan's own.
          question: async () => {
            const now = await plansNow([plan]);
            const ended = refusalOf([plan], now, 'ship');
            if (ended) throw new Error(ended);
            if (!now.some(hasLeft)) throw new Error('该生产计划没有相关出厂记录或出仓记录，切换失败');
            return {
              title: '出厂完成',
              message: '您确认要将该生产计划出厂完成吗？',
              confirm: '确认切换',
            };
          },
          send: move('ship'),
          success: '出厂完成操作成功',
        }),
    },
    reopen: {
      label: '重新出厂',
      act: () =>
        act({
          question: {
            title: '重新出厂',
            message: `您确认要将该生产计划从${own ? '已完成切换为生产中' : '已出厂切换为待出厂'}吗？`,
            confirm: '确认切换',
          },
          send: move('reopen'),
          success: '切换状态操作成功',
        }),
    },
    reschedule: {
      label: '重新排单',
      act: () =>
        act({
          question: { title: '重新排单', message: '您确认要将该生产计划重新排单吗？', confirm: '确认' },
          send: () => change.resetProductionToPending(input),
          success: '重新排单成功！',
        }),
    },
  };
  const offered = (step: ProductionStep): PlanAction[] =>
    mayTake(plan, step) ? [{ label: steps[step].label, onPress: steps[step].act }] : [];

  const isUrgent = order?.urgent ?? plan.urgent;
  const mark = { urgent: !isUrgent };
  const otherFlow = plan.flowType === 'outer' ? 'self' : 'outer';
  const isUnderWay = status === 'working' || status === 'to_ship';

  const foot: PlanAction[] = [
    ...((status === 'picking' || status === 'pending') && isRepair(plan)
      ? [
          {
            label: '配货',
            onPress: () => navigate('ProductionBatchClothRework', { production: plan }),
          },
        ]
      : []),
    ...offered('confirm'),
    ...offered('schedule'),
    ...(status === 'working' && splits ? [{ label: '排单', onPress: addCards }] : []),
    ...(status === 'working'
      ? [
          {
            label: '投坯',
            onPress: () => navigate('BatchRawClothsUsage', { data: plansToFeed([plan]) }),
          },
        ]
      : []),
    ...(isUnderWay
      ? [{ label: own ? '生产入仓' : '工厂出厂', onPress: splits && !own ? toWhereverTheyGo : toWarehouse }]
      : []),
    ...(isFinished(plan) && status !== 'dispatched' ? [{ label: '流转创建', onPress: goOn }] : []),
  ];
  const menu: PlanAction[] = [
    // What is made at home is finished once it lies in the warehouse.
    ...(own ? [] : offered('finish')),
    ...offered('ship'),
    ...(isUnderWay ? [{ label: '发往客户', onPress: toCustomer }] : []),
    ...(isUnderWay && !own ? [{ label: '发往工厂', onPress: toFactory }] : []),
    ...offered('reschedule'),
    ...offered('reopen'),
    {
      label: plan.followed ? '取消关注' : '关注',
      onPress: () =>
        act({
          send: () => (plan.followed ? change.unfollowProduction(input) : change.followProduction(input)),
          success: plan.followed ? '取消关注计划成功！' : '关注计划成功！',
        }),
    },
    {
      label: isUrgent ? '取消加急' : '加急',
      onPress: () =>
        act({
          send: () =>
            order
              ? change.updateOrder({ variables: { input: { id: order.id, ...mark } } })
              : change.updateProduction({ variables: { input: { id, ...mark } } }),
          success: isUrgent ? '取消加急成功' : '加急计划成功',
        }),
    },
    ...(isFinished(plan) || status === 'to_ship'
      ? []
      : [
          {
            label: '流程切换',
            onPress: () =>
              act({
                question: {
                  title: '流程切换',
                  message: `您确认要将该生产计划切换为${otherFlow === 'self' ? '内部生产' : '外发'}吗？`,
                  confirm: '确认切换',
                },
                send: () =>
                  change.updateProductionFlowType({ variables: { input: { id, flowType: otherFlow } } }),
                success: '切换成功！',
              }),
          },
        ]),
    {
      label: '编辑卡号',
      onPress: () => navigate('UpdateProductionSn', { production: plan }),
    },
    ...(plan.factoryPatternColor
      ? [
          {
            label: '修改工厂花号',
            onPress: () =>
              navigate('UpdateColorCode', {
                factoryPatternColor: plan.factoryPatternColor,
              }),
          },
        ]
      : []),
    ...(mayAsk(change.currentStaffWithRole.viewer, 'deleteProduction')
      ? [{ label: '作废', onPress: () => destroy(id) }]
      : []),
  ];

  return { foot, menu, act, acting, finished };
}
