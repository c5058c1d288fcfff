import type { PlannedQuantityQuery } from '@/Data/generated/graphql';
import type { Question } from '@/Forms/useSubmit';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';
import { inUnit } from '@/Utilities/rollQuantities';

type ToPlan = { orderItemId?: string; name: string; quantity: Numeric; unit?: string };

/**
 * Asks before more of an order's lines is planned than was ordered: a colleague may have planned them already. Who plans
 * a little more at once, for what gets lost, knows it.
 */
export async function plannedAlready(
  lines: readonly ToPlan[],
  ask: (line: { id: string }) => Promise<PlannedQuantityQuery>,
): Promise<Question | undefined> {
  const doubled = await Promise.all(
    lines.map(async ({ orderItemId, name, quantity, unit }) => {
      const { orderItem } = orderItemId ? await ask({ id: orderItemId }) : {};
      if (!orderItem?.productionQuantity) return [];
      const { quantity: ordered, productionQuantity: planned, quantityUnitLabel } = orderItem;
      const more = inUnit(floatNumberToFixed(quantity), unit, quantityUnitLabel.name);
      const counted = (amount: number) => `${floatNumberToFixed(amount)} ${typeToLabel(quantityUnitLabel)}`;
      return planned + more > ordered ? `${name}：下单 ${counted(ordered)}，已排产 ${counted(planned)}` : [];
    }),
  );
  const told = doubled.flat();
  if (!told.length) return undefined;
  return {
    title: '提醒',
    message: `下单数量已超过生产计划总下单数，是否继续创建生产计划？\n${told.join('\n')}`,
    confirm: '确认',
  };
}
