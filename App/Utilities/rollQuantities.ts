import type { Label } from './labels';
import { floatNumberToFixed, type Numeric } from './numbers';

type Roll = {
  unifieldLabelValue?: Numeric;
  unifieldLabelUnitLabel?: Label | null;
  secondaryLabelValue?: Numeric;
  secondaryLabelUnitLabel?: Label | null;
};

const metres: Record<string, number | undefined> = { meter: 1, yard: 0.9144 };

/** A quantity in another unit: nothing where one of them is a length and the other isn't. */
export function inUnit(value: number, counted: string | undefined, wanted: string | undefined) {
  if (!counted || !wanted || counted === wanted) return value;
  return (value * (metres[counted] ?? 0)) / (metres[wanted] ?? Infinity);
}

/** An amount in the unit in which its goods are kept; in its own where only one of them is a length. */
export function asKept<Unit extends Label>(quantity: Numeric, counted?: Unit | null, kept?: Unit | null) {
  const own = floatNumberToFixed(quantity);
  const converted = inUnit(own, counted?.name ?? undefined, kept?.name ?? undefined);
  return converted
    ? { quantity: floatNumberToFixed(converted), unit: kept ?? counted }
    : { quantity: own, unit: counted ?? kept };
}

/** How much the rolls hold in one unit; `both` counts the second quantity of those that have two. */
export function quantityIn(unit: string, rolls: readonly Roll[], both = true) {
  const quantities = rolls.flatMap((roll) => [
    roll.unifieldLabelUnitLabel?.name === unit ? Number(roll.unifieldLabelValue ?? 0) : 0,
    both && roll.secondaryLabelUnitLabel?.name === unit ? Number(roll.secondaryLabelValue ?? 0) : 0,
  ]);
  return floatNumberToFixed(quantities.reduce((sum, value) => sum + value, 0));
}
