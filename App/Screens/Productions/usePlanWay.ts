import type { ProductionFragment } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { type Action, useActions } from '@/Forms/records/useActions';
import { type Press, type SaySendsOrSendsHere, sends } from '@/Store/press';
import { isOwnMake, mayTake, type ProductionStep, statusAfter, targetsOf } from '@/Utilities/productionSteps';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import { productionFineControl } from './Detail/queries';
import { resetProductionToPending, updateProductionStatus, updateProductionStatuses } from './queries';
import { hasLeft, openCards, usePlansNow } from './usePlansNow';

export type PlanAction = {
  label: string;
  onPress: Press;
};

export type PlanOnPage = {
  /** Undefined until it is there. */
  plan: ProductionFragment | null | undefined;
  /** Reads the plan anew, for what follows on the last step of work. */
  refresh: () => Promise<unknown>;
};

/** A plan is scheduled by a form of its own. */
type OwnStep = Exclude<ProductionStep, 'schedule'>;

/** What the button of a step says, and the change that it sends. */
const buttons = {
  confirm: ['完成配货', 'updateProductionStatus'],
  finish: ['标记待出厂', 'updateProductionStatus'],
  ship: ['出厂完成', 'updateProductionStatuses'],
  reopen: ['重新出厂', 'updateProductionStatus'],
  reschedule: ['重新排单', 'resetProductionToPending'],
} as const satisfies Record<OwnStep, readonly string[]>;

/** Refuses the end of work where the company is strict about its steps. */
export const stepsOpen = '请完成所有工序后，再标记生产完成！';

const asksToSwitch = (status: string) => ({
  title: '请确认',
  message: `确定切换这些生产计划的状态至${status}吗？`,
  confirm: '确定',
});

function asksToShip(plans: readonly Parameters<typeof openCards>[0][]) {
  const open = plans.flatMap((plan) => openCards(plan, 'ship'));
  const told = open.length ? `还有未出厂的卡：${open.map(({ sn }) => sn).join('，')}\n` : '';
  return { title: '出厂完成', message: `${told}您确认要将该生产计划出厂完成吗？`, confirm: '确认切换' };
}

/**
 * The way of a plan from status to status: `offered` gives the button of a step where the plan may take it now. `act` and
 * `finished`: see `usePlanActions`.
 */
export function usePlanWay({ plan, refresh, routeKey }: PlanOnPage & { routeKey: string }) {
  const change = useData(
    [updateProductionStatus, updateProductionStatuses, resetProductionToPending, productionFineControl],
    {},
  );
  const { plansNow, refusalOf, toTakeOn } = usePlansNow();
  const { act, step, acting } = useActions({
    routeKey,
    refresh,
    record: plan ? `生产计划 ${plan.sn}` : undefined,
    busy: '操作中...',
  });
  const move = (step: ProductionStep) => () =>
    change.updateProductionStatus({
      variables: { input: { id: plan!.id, status: statusAfter(plan!, step) } },
    });
  const finish = (): Action => ({
    question: asksToSwitch('待出厂'),
    send: move('finish'),
    success: '切换成功',
  });
  function mayFinish() {
    const isOpen = plan!.procedures.some((step) => step.status !== 'completed');
    if (!isOpen || !change.productionFineControl.setting?.flag) return true;
    Toast.fail(stepsOpen);
    return false;
  }
  /** Goods made outside wait to be fetched from now on; whoever makes them at home has them already. */
  const finished = useNewest(() =>
    plan && !isOwnMake(plan) && mayTake(plan, 'finish') && mayFinish() ? finish() : undefined,
  );
  type Moving = Awaited<ReturnType<typeof toTakeOn>>['moving'];
  const ship = (plans: () => Promise<Moving>): Action => ({
    send: async () => {
      for (const input of targetsOf(await plans(), 'ship'))
        await change.updateProductionStatuses({ variables: { input } });
    },
    success: '出厂完成操作成功',
  });

  const steps: Record<OwnStep, () => SaySendsOrSendsHere | false | undefined> = {
    confirm: () => act({ question: asksToSwitch('待排单'), send: move('confirm'), success: '切换成功' }),
    finish: () => mayFinish() && act(finish()),
    ship: () =>
      act({
        ...ship(async () => (await toTakeOn([plan!.id], 'ship', true)).moving),
        // Colleagues send goods away, too, and what left in another unit counts as nothing in the plan's own.
        question: async () => {
          const now = await plansNow([plan!]);
          const ended = refusalOf([plan!], now, 'ship');
          if (ended) throw new Error(ended);
          if (!now.some(hasLeft)) throw new Error('该生产计划没有相关出厂记录或出仓记录，切换失败');
          return asksToShip(now);
        },
      }),
    reopen: () =>
      act({
        question: {
          title: '重新出厂',
          message: `您确认要将该生产计划从${isOwnMake(plan!) ? '已完成切换为生产中' : '已出厂切换为待出厂'}吗？`,
          confirm: '确认切换',
        },
        send: move('reopen'),
        success: '切换状态操作成功',
      }),
    reschedule: () =>
      act({
        question: { title: '重新排单', message: '您确认要将该生产计划重新排单吗？', danger: true },
        send: () => change.resetProductionToPending({ variables: { input: { id: plan!.id } } }),
        success: '重新排单成功！',
      }),
  };
  const offered = (step: OwnStep): PlanAction[] => {
    const [label, change] = buttons[step];
    return plan && mayTake(plan, step) ? [{ label, onPress: sends(change, steps[step]) }] : [];
  };

  /** The goods of the plan, or of its cards, are out. */
  async function allIsOut(taken: readonly string[]) {
    const { moving, held } = await toTakeOn(taken, 'ship');
    if (held) Toast.warn(held);
    return moving.length > 0 && act(ship(async () => moving));
  }

  return { act, step, acting, finished, mayFinish, offered, allIsOut };
}
