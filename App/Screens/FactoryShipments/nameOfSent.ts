import type { FactoryShipmentCardFragment } from '@/Data/generated/graphql';
import { getTextWithPrefix } from '@/Utilities/texts';

type Line = Pick<FactoryShipmentCardFragment['items'][number], 'productVariant'>;

/** What a line is called. Materials are known by their own name and colour. */
export function nameOfSent({ productVariant: variant }: Line) {
  const material = variant?.variantCategoryLabel?.name === 'material' ? variant.material : undefined;
  const [name, code] = material ? [material.name, material.color] : [variant?.name, variant?.variantCode];
  return (name ?? '') + getTextWithPrefix(code);
}
