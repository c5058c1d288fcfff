import { metres } from './clothRate';
import { type Label } from './labels';
import { floatNumberToFixed, type Numeric } from './numbers';

type Roll = {
  unifieldLabelValue?: Numeric;
  unifieldLabelUnitLabel?: Label | null;
  secondaryLabelValue?: Numeric;
  secondaryLabelUnitLabel?: Label | null;
};

/** "300 米", of what was typed in a unit that was chosen. The figures of records bring their own: see `figure`. */
export const quantityText = (quantity: Numeric, unit: { label: string } | string | null | undefined) =>
  `${floatNumberToFixed(quantity)} ${(typeof unit === 'string' ? unit : unit?.label) ?? ''}`.trim();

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

/** A quantity in another unit: nothing where one of them is a length and the other isn't. */
export function converted(
  value: Numeric,
  counted: string | null | undefined,
  wanted: string | null | undefined,
) {
  const quantity = floatNumberToFixed(value, 5);
  if (!counted || !wanted || counted === wanted) return quantity;
  const [from, to] = [metres[counted], metres[wanted]];
  return from && to && (quantity * from) / to;
}

/** An amount in the unit in which its goods are kept; in its own where only one of them is a length. */
export function asKept<Unit extends Label>(quantity: Numeric, counted?: Unit | null, kept?: Unit | null) {
  const own = floatNumberToFixed(quantity);
  const inKept = converted(own, counted?.name, kept?.name);
  return inKept
    ? { quantity: floatNumberToFixed(inKept), unit: kept ?? counted }
    : { quantity: own, unit: counted ?? kept };
}

/** How much the rolls hold together, counted in one unit. */
export const totalIn = (unit: string | undefined, rolls: readonly Roll[]) =>
  floatNumberToFixed(
    rolls.reduce(
      (sum, { unifieldLabelValue, unifieldLabelUnitLabel: label }) =>
        sum + (converted(unifieldLabelValue, label?.name, unit) ?? 0),
      0,
    ),
  );

/** How much the rolls hold in one unit; `both` counts the second quantity of those that have two. */
export function quantityIn(unit: string, rolls: readonly Roll[], both = true) {
  const quantities = rolls.flatMap((roll) => [
    roll.unifieldLabelUnitLabel?.name === unit ? Number(roll.unifieldLabelValue ?? 0) : 0,
    both && roll.secondaryLabelUnitLabel?.name === unit ? Number(roll.secondaryLabelValue ?? 0) : 0,
  ]);
  return floatNumberToFixed(quantities.reduce((sum, value) => sum + value, 0));
}
