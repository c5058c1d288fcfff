import type { ReceptionItemFragment } from '@/Data/generated/graphql';
import { typeToLabel } from '@/Utilities/labels';

/** How the goods of a line are called: a material by its own name and colour. */
export function goodsOf(variant: ReceptionItemFragment['productVariant']) {
  const { material } = variant;
  if (variant.variantCategoryLabel?.name === 'material') {
    return { name: material?.name, kind: '颜色', color: material?.color };
  }
  return {
    name: variant.name,
    kind: typeToLabel(variant.variantTypeLabel) || '颜色',
    color: variant.variantCode,
  };
}

/** Addresses of the pictures that were taken of a line, else of those of its goods. */
export const picturesOf = ({
  images,
  productVariant,
}: Pick<ReceptionItemFragment, 'images' | 'productVariant'>) =>
  (images.length ? images : productVariant.availableImages).map(({ url }) => url);
