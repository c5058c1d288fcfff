import type { Choice } from '@/Forms/defineForm';
import type { Take } from '@/Forms/takes';
import type { Numeric } from '@/Utilities/numbers';
import { converted } from '@/Utilities/rollQuantities';

/** Goods of a new document, or as an order needs them. */
type Line = {
  id: string;
  productVariant: { value: string; label: string };
  quantity?: Numeric;
  unit?: Choice | null;
};

type Given = {
  productVariant?: { id: string } | null;
  quantity: number;
  quantityUnitLabel: { name: string };
};

/** What a document takes of the goods that an order needs, where earlier ones have `given` some of them. */
export function takenOfNeeds(
  figure: string,
  lines: readonly Line[],
  needs: readonly Line[],
  given: readonly Given[],
): Take[] {
  return lines.flatMap(({ id, productVariant: { value, label }, quantity, unit: own }) => {
    const { quantity: whole, unit } = needs.find((need) => need.id === id) ?? {};
    if (!Number(whole)) return [];
    const inUnit = (amount: Numeric, counted?: string) => converted(amount, counted, unit?.value) ?? 0;
    const left = given
      .filter(({ productVariant }) => productVariant?.id === value)
      .reduce((rest, item) => rest - inUnit(item.quantity, item.quantityUnitLabel.name), Number(whole));
    return [
      { id, name: `${label} ${figure}`, left, by: inUnit(quantity, own?.value), whole, unit: unit?.label },
    ];
  });
}
