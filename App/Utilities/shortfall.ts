import { floatNumberToFixed } from './numbers';
import { getTextWithPrefix } from './texts';

type Line = { productVariant: { name: string; variantCode?: string | null } };

/**
 * Names a line that has less than was asked for, such as "JC01 - C1 只配货 0 / 100 米"; gives nothing where all is there. Rolls
 * never add up to the very metre, so a length may lack a tenth.
 */
export const shortfallOf = (
  { productVariant }: Line,
  done: string,
  has: number,
  wanted: number,
  unit: string,
) =>
  has < (unit === '匹' ? wanted : wanted * 0.9)
    ? `${productVariant.name}${getTextWithPrefix(productVariant.variantCode)} 只${done} ${floatNumberToFixed(has)} / ${floatNumberToFixed(wanted)} ${unit}`
    : [];
