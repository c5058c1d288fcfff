import { getTextWithPrefix } from '@/Utilities/texts';

type Line = { id: string; productVariant: { id: string; name: string; variantCode?: string | null } };

/**
 * What the screens that pick for all lines of a document are opened with. Rolls find their lines by the variant: two
 * lines of one variant can't be picked together.
 */
export function linesToPick<L extends Line>(items: readonly L[]) {
  const variants = new Set(items.map(({ productVariant }) => productVariant.id));
  if (!items.length || variants.size < items.length) return undefined;
  const tabs = items.map(({ id, productVariant: { name, variantCode } }) => ({
    id,
    title: name + getTextWithPrefix(variantCode),
  }));
  return { items, tabs };
}
