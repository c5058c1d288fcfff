import { getTextWithPrefix } from '@/Utilities/texts';

type Line = { id: string; productVariant: { id: string; name: string; variantCode?: string | null } };

/** Rolls find their lines by the variant: two lines of one variant can't be picked together. */
export const canPickTogether = (lines: readonly Line[]) =>
  lines.length > 0 && new Set(lines.map(({ productVariant }) => productVariant.id)).size === lines.length;

export const lineTitle = ({ productVariant: { name, variantCode } }: Line) =>
  name + getTextWithPrefix(variantCode);
