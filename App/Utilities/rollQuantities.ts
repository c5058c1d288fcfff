import { type Amount, amountIn, type Cloth, sumIn, type Unit } from './amounts';
import { type Label } from './labels';
import { floatNumberToFixed, type Numeric } from './numbers';

/** Dyes, yarn and packaging are kept by their figures, also where a company labels each roll of its cloth. */
export const comesInRolls = (variantCategory?: string | null) => variantCategory !== 'material';

/** What stands on the label of a roll, where its cloth was measured in one unit or in two. */
export type Roll = {
  unifieldLabelValue?: Numeric;
  unifieldLabelUnitLabel: Label | null;
  secondaryLabelValue: Numeric;
  secondaryLabelUnitLabel: Label | null;
  productVariant?: { id: string; product?: Cloth | null } | null;
};

/** "300 米", of what was typed in a unit that was chosen. The figures of records bring their own: see `figure`. */
export const quantityText = (quantity: Numeric, unit: { label: string } | string | null | undefined) =>
  quantity == null || quantity === ''
    ? '未填写'
    : `${floatNumberToFixed(quantity)} ${(typeof unit === 'string' ? unit : unit?.label) ?? ''}`.trim();

/** The sum of each unit, such as "15 米，3 公斤". */
export const sumOfEachUnit = (
  quantities: readonly { value: Numeric; unit: string }[],
  separator = '，',
): string =>
  Array.from(
    Map.groupBy(quantities, ({ unit }) => unit),
    ([unit, alike]) => {
      const sum = alike.reduce((total, { value }) => total + Number(value ?? 0), 0);
      return sum ? quantityText(sum, unit) : [];
    },
  )
    .flat()
    .join(separator);

/** An amount in the unit in which its goods are kept; in its own where nobody knows how much that is. */
export function asKept<L extends Label>(value: Numeric, counted?: L | null, kept?: L | null) {
  const inKept = amountIn(kept, { value: floatNumberToFixed(value), unit: counted });
  return inKept
    ? { quantity: floatNumberToFixed(inKept), unit: kept ?? counted }
    : { quantity: floatNumberToFixed(value), unit: counted ?? kept };
}

/** A roll as its label tells it in that unit: by the second figure where the first doesn't, or else by its cloth. */
export function amountOfRoll(
  unit: Unit,
  roll: Roll,
  cloth: Cloth | null | undefined = roll.productVariant?.product,
): Amount {
  const first = { value: roll.unifieldLabelValue, unit: roll.unifieldLabelUnitLabel };
  const second = { value: roll.secondaryLabelValue, unit: roll.secondaryLabelUnitLabel };
  const isSecond = amountIn(unit, first) === undefined && !!Number(second.value) && !!amountIn(unit, second);
  return isSecond ? second : { ...first, cloth };
}

/** How much the rolls of one cloth hold together. */
export const totalIn = (unit: Unit, rolls: readonly Roll[], cloth?: Cloth | null) =>
  sumIn(
    unit,
    rolls.map((roll) => amountOfRoll(unit, roll, cloth)),
  ).sum;

/** How much the rolls hold in one unit; `both` counts the second quantity of those that have two. */
export function quantityIn(unit: string, rolls: readonly Roll[], both = true) {
  const quantities = rolls.flatMap((roll) => [
    roll.unifieldLabelUnitLabel?.name === unit ? Number(roll.unifieldLabelValue ?? 0) : 0,
    both && roll.secondaryLabelUnitLabel?.name === unit ? Number(roll.secondaryLabelValue ?? 0) : 0,
  ]);
  return floatNumberToFixed(quantities.reduce((sum, value) => sum + value, 0));
}

type Plan = { batchCount?: Numeric; shippedBatchCount?: Numeric };

/** How many rolls may still leave a plan. */
export const rollsLeft = ({ batchCount, shippedBatchCount }: Plan) =>
  Math.max(0, Number(batchCount || 0) - Number(shippedBatchCount || 0));
