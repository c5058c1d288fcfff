import { nameOfLeft, roughly, type Take } from '@/Forms/takes';
import { type Amount, type Cloth, less, type Unit } from '@/Utilities/amounts';
import type { Numeric } from '@/Utilities/numbers';

type Ordered = { quantity: number; quantityUnitLabel: Unit; productVariant: { product: Cloth | null } };
export type OfOrder = {
  orderItemId?: string;
  goods: Parameters<typeof nameOfLeft>[0];
  quantity: Numeric;
  unit: Unit;
} & Pick<Take, 'step' | 'seen' | 'news' | 'refusal'>;

/** What is known of a line: how that is called which is left of it, what was taken, and how much more was agreed on. */
type Known = Pick<Take, 'name' | 'documents'> & { taken: readonly Amount[]; agreed?: number };

/** What is taken of an order's lines, each counted in its own unit. */
export async function takenOfOrder<L extends Ordered>(
  lines: readonly OfOrder[],
  find: (id: string) => Promise<L | null | undefined> | L | null | undefined,
  known: (line: L) => Known,
): Promise<Take[]> {
  const takes = await Promise.all(
    lines.map(async ({ orderItemId: id, goods, quantity, unit: typedIn, ...own }) => {
      const item = id ? await find(id) : undefined;
      if (!id || !item) return [];
      const { quantity: whole, quantityUnitLabel: unit } = item;
      const { product: cloth } = item.productVariant;
      const { name, taken, agreed, documents } = known(item);
      return {
        ...own,
        id,
        name: nameOfLeft(goods, name),
        left: [{ value: whole, unit }, ...less(taken.map((amount) => ({ cloth, ...amount })))],
        by: [{ value: quantity, unit: typedIn, cloth }],
        unit,
        more: roughly(whole, agreed),
        documents,
      };
    }),
  );
  return takes.flat();
}
