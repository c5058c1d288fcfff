import type { RawClothsTransferFragment } from '@/Data/generated/graphql';
import { unknown } from '@/Forms/stockLine/stockTexts';
import { getTextWithPrefix } from '@/Utilities/texts';

/** What goes from one factory to another. The receiving one may give it a number of its own. */
export function transferred({ fromStock, toStock }: RawClothsTransferFragment) {
  const variant = fromStock?.productVariant;
  return {
    name: (variant?.name ?? '') + getTextWithPrefix(variant?.variantCode),
    rawNum: toStock?.rawNum || fromStock?.rawNum || unknown,
  };
}
