import { useData } from '@/Data/withData';
import { roughly, type Take } from '@/Forms/takes';
import type { Numeric } from '@/Utilities/numbers';
import { plannedOfOrder } from '../Planning/plannedOfOrder';
import { plannedQuantity } from '../Planning/queries';
import { leftOf, usePlansNow } from '../usePlansNow';

/**
 * What another quantity of a plan takes: more of it what its order still needs, or what has no card yet of the plan to which a
 * card belongs; less of it what nobody has sent away or put on cards.
 */
export function useResizing() {
  const { plansNow } = usePlansNow();
  const { plannedQuantity: planned } = useData([plannedQuantity], {});

  return async (id: string, before: Numeric, quantity: Numeric): Promise<readonly Take[]> => {
    const by = quantity ? Number(quantity) - Number(before || 0) : 0;
    const [plan] = by ? await plansNow([{ id }]) : [];
    if (!plan) return [];
    const { sn, scheduledFrom: from, orderItem, productVariant: variant, quantityUnitLabel: unit } = plan;
    if (by < 0) {
      const left = leftOf(plan, 'shippedQuantity');
      return [{ id, name: `${sn} 可减少数量`, left: left && Math.max(0, left), by: -by, unit }];
    }
    // Its own share is its to take once more, with the little that may be too much of it.
    const own = Number(before || 0);
    if (from) {
      const rest = leftOf({ ...from, scheduledFrom: null }, 'shippedQuantity');
      const left = rest === undefined ? rest : rest + own;
      const more = roughly(from.quantity);
      return [{ id: from.id, name: `${from.sn} 未开卡数量`, left, by: quantity, unit, more }];
    }
    const line = { orderItemId: orderItem?.id, goods: variant ?? {}, quantity, unit };
    return plannedOfOrder(plan.flowType, [line], planned.ask, [{ value: own, unit }]);
  };
}
