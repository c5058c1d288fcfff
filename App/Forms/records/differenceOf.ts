import type { Question } from '@/Utilities/dialog';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { getTextWithPrefix } from '@/Utilities/texts';
import { roughly } from '../takes';

type Difference = { isShort: boolean; text: string };

/** Asks whether a step may end the work on lines of which far less or far more was done; nothing where all is well. */
export const questionAbout = (
  odd: readonly Difference[],
  step: string,
  missing: string,
): Question | undefined =>
  odd.length
    ? {
        title: odd.some(({ isShort }) => isShort) ? missing : '请确认',
        message: [...odd.map(({ text }) => text), `确定要${step.replace(/^确认/, '')}吗？`].join('\n'),
        confirm: step,
      }
    : undefined;

type Line = {
  productVariant: { name: string; variantCode?: string | null } | null;
  quantity: number | null;
  quantityUnitLabel: Label;
};

/**
 * Names a line for which far less or far more was `done` than was asked for, such as "JC01 - C1 只配货 0 / 100 米"; gives
 * nothing where all is well. No roll ends at the metre: a length may differ by a tenth, and lack more of it where the number of
 * `rolls` was agreed on.
 */
export function differenceOf(
  { productVariant, quantity, quantityUnitLabel }: Line,
  done: string,
  has: number,
  rolls?: readonly [has: number, wanted: number | null],
) {
  const name = `${productVariant?.name ?? ''}${getTextWithPrefix(productVariant?.variantCode)}`;
  const told = (isShort: boolean, own: number, wanted: number, unit: string) => ({
    isShort,
    text: `${name} ${isShort ? '只' : '已'}${done} ${floatNumberToFixed(own)} / ${floatNumberToFixed(wanted)} ${unit}`,
  });
  const [rolled = 0, counted] = rolls ?? [];
  if (!has && !rolled && !quantity && !counted) return [{ isShort: true, text: `${name} 尚未${done}` }];
  if (counted && rolled < counted) return [told(true, rolled, counted, '匹')];
  const wanted = quantity ?? 0;
  const isShort = !counted && has < wanted - roughly(wanted);
  const isOdd = isShort || (wanted > 0 && has > wanted + roughly(wanted));
  return isOdd ? [told(isShort, has, wanted, typeToLabel(quantityUnitLabel))] : [];
}
