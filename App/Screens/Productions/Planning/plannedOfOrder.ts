import type { PlannedQuantityQuery } from '@/Data/generated/graphql';
import type { Asks } from '@/Forms/takes';
import { takenOfOrder } from '@/Screens/Orders/takenOfOrder';
import { type Amount, less } from '@/Utilities/amounts';
import { isRepair } from '@/Utilities/productionSteps';

type Ask = (line: { id: string }) => Promise<PlannedQuantityQuery>;

export const unplanned = '未排产数量';

/** How the plan is made: one that mends rolls makes nothing more of what was ordered. */
type Flow = string | null | undefined;

/** What new plans take of the lines of an order, or a plan that makes so much of its `own` line already. */
export const plannedOfOrder = (
  flowType: Flow,
  lines: Parameters<typeof takenOfOrder>[0],
  ask: Ask,
  own: Amount[] = [],
) =>
  takenOfOrder(
    isRepair({ flowType }) ? [] : lines,
    async (id) => (await ask({ id })).orderItem,
    ({ productionQuantity, quantityUnitLabel: unit }) => ({
      name: unplanned,
      taken: [{ value: productionQuantity, unit }, ...less(own)],
    }),
  );

export const asksToPlanMore: Asks = (figures) => ({
  title: '提醒',
  message: `下单数量已超过生产计划总下单数，是否继续创建生产计划？\n${figures}`,
  confirm: '确认',
});
