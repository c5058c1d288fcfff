import type { Question } from '@/Forms/useSubmit';
import { type Label } from '@/Utilities/labels';
import { type Numeric } from '@/Utilities/numbers';
import { converted, quantityText } from '@/Utilities/rollQuantities';

export type OfOrder = { orderItemId?: string; name: string; quantity: Numeric; unit?: string };
type Ordered = { quantity: number; quantityUnitLabel: Label & { name: string } };

/**
 * Asks before more of an order's lines is planned or sent than was ordered, where some is already: a colleague may have done
 * the same. Who takes a little more at once, for what gets lost, knows it.
 */
export async function beyondOrder<L extends Ordered>(
  lines: readonly OfOrder[],
  ask: (line: { id: string }) => Promise<{ orderItem: L | null }>,
  about: { taken: (line: L) => number; verb: string; message: string },
): Promise<Question | undefined> {
  const doubled = await Promise.all(
    lines.map(async ({ orderItemId, name, quantity, unit }) => {
      const { orderItem } = orderItemId ? await ask({ id: orderItemId }) : {};
      const taken = orderItem ? about.taken(orderItem) : 0;
      if (!orderItem || !taken) return [];
      const { quantity: ordered, quantityUnitLabel: label } = orderItem;
      const more = converted(quantity, unit, label.name) ?? 0;
      const counted = (amount: number) => quantityText(amount, label);
      return taken + more > ordered
        ? `${name}：下单 ${counted(ordered)}，${about.verb} ${counted(taken)}`
        : [];
    }),
  );
  const told = doubled.flat();
  if (!told.length) return undefined;
  return { title: '提醒', message: `${about.message}\n${told.join('\n')}`, confirm: '确认' };
}
