import { nameOfLeft, type Take } from '@/Forms/takes';
import type { Label } from '@/Utilities/labels';
import type { Numeric } from '@/Utilities/numbers';
import { converted } from '@/Utilities/rollQuantities';

type Ordered = { quantity: number; quantityUnitLabel: Label & { name: string } };
type OfOrder = {
  orderItemId?: string;
  goods: Parameters<typeof nameOfLeft>[0];
  quantity: Numeric;
  unit?: string;
} & Pick<Take, 'step' | 'seen'>;

/** What is taken of an order's lines, each counted in its own unit; `left` tells what is left of one, and how that is called. */
export async function takenOfOrder<L extends Ordered>(
  lines: readonly OfOrder[],
  ask: (line: { id: string }) => Promise<{ orderItem: L | null }>,
  left: (line: L) => Pick<Take, 'name' | 'left'> & Partial<Take>,
): Promise<Take[]> {
  const takes = await Promise.all(
    lines.map(async ({ orderItemId: id, goods, quantity, unit, ...known }) => {
      const { orderItem } = id ? await ask({ id }) : {};
      if (!id || !orderItem) return [];
      const { quantity: whole, quantityUnitLabel: label } = orderItem;
      const open = left(orderItem);
      const by = converted(quantity, unit, label.name) ?? 0;
      return [{ id, by, unit: label, whole, ...known, ...open, name: nameOfLeft(goods, open.name) }];
    }),
  );
  return takes.flat();
}
