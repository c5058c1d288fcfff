import type { Choice } from '@/Forms/defineForm';
import { roughly, type Take } from '@/Forms/takes';
import { type Amount, amountIn, type Cloth, less, sumIn, type Unit } from '@/Utilities/amounts';
import { type Numeric, numberText } from '@/Utilities/numbers';

/** Goods of a new document, or as an order needs them. */
type Line = {
  id: string;
  productVariant: { value: string; label: string };
  quantity?: Numeric;
  unit?: Choice | null;
};

type Given = {
  productVariant?: { id: string; product: Cloth | null } | null;
  quantity: number;
  quantityUnitLabel: Unit;
};

const given = ({ productVariant, quantity: value, quantityUnitLabel: unit }: Given): Amount => ({
  value,
  unit,
  cloth: productVariant?.product,
});

/** One cloth may be needed in metres and in kilograms: a document counts where it can be told. */
function needOf(item: Given, needs: readonly Line[]) {
  const alike = needs.filter(({ productVariant }) => productVariant.value === item.productVariant?.id);
  const amount = { value: item.quantity, unit: item.quantityUnitLabel };
  return alike.find(({ unit }) => amountIn(unit, amount) !== undefined) ?? alike[0];
}

/** What is needed, and below 0 what earlier documents gave of it. */
export const restOf = (need: Line, needs: readonly Line[], before: readonly Given[]): Amount[] => [
  { value: need.quantity, unit: need.unit },
  ...less(before.filter((item) => needOf(item, needs) === need).map(given)),
];

/**
 * What a new document starts with: the rest of what is needed, without what is there already. Where nothing at all is left, the
 * lines stay, without a figure. How many rolls a rest makes, nobody knows.
 */
export function linesLeft<L extends Line & { batchCount?: unknown }>(
  needs: readonly L[],
  before: readonly Given[],
): L[] {
  const lines = needs.map((need) => {
    const amounts = restOf(need, needs, before);
    if (amounts.length < 2) return { need, isGone: false };
    const { sum, others } = sumIn(need.unit, amounts);
    const isGone = !others.length && sum <= 0;
    const quantity = isGone || others.length ? undefined : numberText(sum);
    return { need: { ...need, quantity, batchCount: undefined }, isGone };
  });
  const open = lines.filter(({ isGone }) => !isGone);
  return (open.length ? open : lines).map(({ need }) => need);
}

/** What a document takes of the goods that an order needs, where earlier ones have given some of them. */
export const takenOfNeeds = (
  figure: string,
  lines: readonly Line[],
  needs: readonly Line[],
  before: readonly Given[],
): Take[] =>
  lines.flatMap(({ id, productVariant: { value, label }, quantity, unit: own }) => {
    const need = needs.find((each) => each.id === id);
    if (!need || !Number(need.quantity)) return [];
    const cloth = before.find(({ productVariant }) => productVariant?.id === value)?.productVariant?.product;
    return {
      id,
      name: `${label} ${figure}`,
      left: restOf(need, needs, before),
      by: [{ value: quantity, unit: own, cloth }],
      unit: need.unit,
      more: roughly(need.quantity),
    };
  });
