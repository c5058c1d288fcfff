import { getTextWithPrefix } from '@/Utilities/texts';

type Line = { id: string; productVariant: { id: string; name: string; variantCode?: string | null } };

export const lineTitle = ({ productVariant: { name, variantCode } }: Line) =>
  name + getTextWithPrefix(variantCode);

/** Why lines can't be picked together. Rolls find theirs by the variant. */
export function notTogether(lines: readonly Line[]) {
  const again = lines.find(({ productVariant: { id } }, at) =>
    lines.slice(0, at).some(({ productVariant }) => productVariant.id === id),
  );
  if (again) return `${lineTitle(again)} 有多项，请逐项配货`;
  return lines.length ? undefined : '没有待配货的产品';
}
