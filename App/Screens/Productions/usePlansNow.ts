import { useRef } from 'react';
import type { PlanNowQuery } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import type { Tally } from '@/Forms/tally';
import type { Question } from '@/Forms/useSubmit';
import { events } from '@/Utilities/events';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';
import { isOwnMake, mayTake, type ProductionStatus, type ProductionStep } from '@/Utilities/productionSteps';
import { fetchPlanNow } from './queries';

type PlanNow = NonNullable<PlanNowQuery['production']>;

/** A plan as a list or a page has shown it. */
type PlanSeen = {
  id: string;
  sn?: string | null;
  status?: ProductionStatus;
  shippedQuantity?: Numeric;
  shippedBatchCount?: Numeric;
};

/** Refuses where a plan was voided since it was seen, or can no longer take a step that it could take then. */
function movedOn(seen: readonly PlanSeen[], now: readonly PlanNow[], step: ProductionStep) {
  for (const before of seen) {
    const plan = now.find(({ id }) => id === before.id);
    if (!plan) return `生产计划 ${before.sn ?? ''} 已作废，请返回后重试`;
    if (mayTake(before, step) && !mayTake(plan, step))
      return `生产计划 ${plan.sn} 目前为“${typeToLabel(plan.statusLabel)}”，请返回后重试`;
  }
  return undefined;
}

const nameOf = ({ sn }: PlanNow) => `${sn} 的出厂单据`;

const countOf = ({ receptions, shipments, rawClothsTransfers }: PlanNow) =>
  receptions.length + shipments.length + rawClothsTransfers.length;

const documentsOf = (plans: readonly PlanNow[]) =>
  Object.fromEntries(plans.map((plan) => [nameOf(plan), countOf(plan)]));

/** Whether any of its goods has gone anywhere. */
export const hasLeft = (plan: PlanNow) =>
  countOf(plan) > 0 || plan.shippedQuantity > 0 || plan.shippedBatchCount > 0;

/**
 * Looks how plans stand by now, before and after their goods leave them: colleagues work on the same ones, and what a screen
 * was opened with may be an hour old.
 */
export function usePlansNow() {
  const { planNow } = useData([fetchPlanNow], {});
  const found = useRef<readonly PlanNow[]>([]);

  const plansNow = async (plans: readonly { id: string }[]) => {
    const answers = await Promise.all(plans.map(({ id }) => planNow.ask({ id })));
    return answers.flatMap(({ production }) => production ?? []);
  };

  /** Gives why one of the plans can't take that step any more. */
  function refusalOf(seen: readonly PlanSeen[], now: readonly PlanNow[], step: ProductionStep) {
    const ended = movedOn(seen, now, step);
    // The screens behind still show them as they were.
    if (ended) events.emit('changed');
    return ended;
  }

  /** A plan that is made at home by now needs no factory, and one that a colleague has scheduled has its own. */
  async function maySchedule(seen: readonly PlanSeen[], own: boolean): Promise<true | string> {
    const now = await plansNow(seen);
    const ended = refusalOf(seen, now, 'schedule');
    if (ended) return ended;
    const turned = now.find((plan) => isOwnMake(plan) !== own);
    if (!turned) return true;
    events.emit('changed');
    return `生产计划 ${turned.sn} 已切换为${own ? '外发' : '内部生产'}，请返回后重试`;
  }

  /** Goods leave a plan once: refuses a plan that has ended since, and asks where more of it has left than could be seen. */
  async function mayLeave(seen: readonly PlanSeen[]): Promise<true | string | Question> {
    const now = await plansNow(seen);
    found.current = now;
    const ended = refusalOf(seen, now, 'ship');
    if (ended) return ended;
    const left: string[] = [];
    for (const before of seen) {
      const plan = now.find(({ id }) => id === before.id)!;
      const since = (name: 'shippedQuantity' | 'shippedBatchCount') =>
        floatNumberToFixed(plan[name] - Number(before[name] ?? plan[name]));
      const [quantity, rolls] = [since('shippedQuantity'), since('shippedBatchCount')];
      const told = [
        quantity > 0 && `${quantity} ${typeToLabel(plan.quantityUnitLabel)}`,
        rolls > 0 && `${rolls} 匹`,
      ].filter(Boolean);
      if (told.length) left.push(`${plan.sn}：${told.join(' ')}`);
    }
    return (
      !left.length || {
        title: '这些货物可能已经出厂',
        message: `打开此页后，以下生产计划又有出厂记录，来自同事或您上次的提交：\n${left.join('\n')}`,
        confirm: '仍要提交',
      }
    );
  }

  /** For `useSubmit`, after `mayLeave`: each plan gets one document more. */
  const tally = (): Tally => ({
    before: documentsOf(found.current),
    by: Object.fromEntries(found.current.map((plan) => [nameOf(plan), 1])),
    now: async () => documentsOf(await plansNow(found.current)),
  });

  return { plansNow, refusalOf, maySchedule, mayLeave, tally };
}
