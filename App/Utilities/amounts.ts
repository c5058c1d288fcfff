import { rateOf } from './clothRate';
import { type Label, typeToLabel } from './labels';
import { dealNumber, floatNumberToFixed, type Numeric, numberText } from './numbers';

// So much of a cloth, to be told in another unit: between a length and a weight the cloth tells the rate.

/** A record's label, a form's choice, or rolls. Never a text, which may be "米" or "meter". */
export type Unit = Label | { value: string; label: string } | '匹' | null | undefined;

/** What tells how much a metre weighs. Its units are a part of it: else 58 inches would count as 58 cm. */
export type Cloth = {
  width: number | null;
  widthUnitLabel: Label | null;
  gramWeight: number | null;
  gramWeightUnitLabel: Label | null;
};

export type Amount = { value: Numeric; unit: Unit; cloth?: Cloth | null };

const isChoice = (unit: object): unit is { value: string; label: string } => 'value' in unit;

function nameOf(unit: Unit) {
  if (!unit || typeof unit === 'string') return unit;
  return isChoice(unit) ? unit.value : unit.name;
}

export function unitText(unit: Unit) {
  if (!unit || typeof unit === 'string') return unit ?? '';
  return isChoice(unit) ? unit.label : typeToLabel(unit);
}

/** "1,200 米" */
export const amountText = ({ value, unit }: Amount) => `${dealNumber(value)} ${unitText(unit)}`.trim();

const measuresOf = (cloth: Cloth | null | undefined) =>
  cloth
    ? {
        width: cloth.width,
        widthUnit: cloth.widthUnitLabel?.name,
        gramWeight: cloth.gramWeight,
        gramWeightUnit: cloth.gramWeightUnitLabel?.name,
      }
    : undefined;

/** How much that is in another unit: nothing, and never 0, where nobody knows. Without a unit it is the same. */
export function amountIn(unit: Unit, { value, unit: own, cloth }: Amount): number | undefined {
  const quantity = floatNumberToFixed(value, 5);
  const [to, from] = [nameOf(unit), nameOf(own)];
  if (!quantity || !to || !from) return quantity;
  const rate = rateOf(to, from, measuresOf(cloth));
  return rate && quantity * rate;
}

/** What was taken, to be added up with what there was. */
export const less = (taken: readonly Amount[]) =>
  taken.map((amount) => ({ ...amount, value: -Number(amount.value ?? 0) }));

/** What a field for that unit starts with: it stays open where nobody knows. */
export const proposedIn = (unit: Unit, amount: Amount) =>
  numberText(floatNumberToFixed(amountIn(unit, amount)) || undefined);

/** The same of what was typed: that stands as it is, key by key, until the field has another unit. */
export const typedIn = (unit: Unit, amount: Amount) =>
  !unit || !amount.unit || nameOf(unit) === nameOf(amount.unit)
    ? numberText(amount.value)
    : proposedIn(unit, amount);

/** All of them together, rounded as the server does; of the `others` nobody knows how much that is. */
export function sumIn(unit: Unit, amounts: readonly Amount[]) {
  const told = amounts.map((amount) => amountIn(unit, amount));
  return {
    sum: floatNumberToFixed(told.reduce<number>((sum, value = 0) => sum + value, 0)),
    others: amounts.filter((_, index) => told[index] === undefined),
  };
}

/** What is left, to be proposed: nothing where all of it is taken, or where nobody knows. */
export function restIn(unit: Unit, amounts: readonly Amount[]) {
  const { sum, others } = sumIn(unit, amounts);
  return others.length || sum <= 0 ? undefined : sum;
}

/**
 * All that lies in stock, to be proposed: a summary tells it in each unit in which there are rolls. Where nobody knows how much
 * those in the goods' own unit are, it stays open.
 */
export function stockIn(
  unit: Unit,
  stock: readonly { type?: string; value: Numeric }[],
  { own, cloth }: { own?: string; cloth?: Cloth | null },
) {
  const amounts = stock.map(({ type, value }) => ({ value, unit: type ? { name: type } : null, cloth }));
  const main = amounts.find((amount) => amount.unit?.name === own) ?? amounts[0];
  if (!main || amountIn(unit, main) === undefined) return undefined;
  return numberText(sumIn(unit, amounts).sum || undefined);
}
