import type { ProductVariantFragment } from '@/Data/generated/graphql';
import type { Cart } from '@/Store/shoppingCart';
import { unitOption } from '../recordOptions';
import { linesOf, patternsOf } from './lines';
import type { LineValues } from './ProductLine';
import { measuresWithUnits } from './prefill';

/**
 * What a list or a page has to ask of a variant to put it into a cart: the create flows make their lines of it. `product`
 * is the one that owns the variant, and not the variant itself.
 */
export type Sold = Pick<
  ProductVariantFragment,
  'id' | 'name' | 'variantCode' | 'variantTypeLabel' | 'variantCategory' | 'quantityUnitLabel' | 'product'
> & { defaultPrice?: { price?: number | null } | null };

type EntryOptions = {
  fromSample?: boolean;
  /** What is bought has no price yet: that at which it is sold would be a wrong one. */
  isBought?: boolean;
};

/** Variants as each of the four carts holds them: `dispatch(shoppingCart.addItems(cartEntries(checked)))`. */
export const cartEntries = (variants: readonly Sold[], { fromSample, isBought }: EntryOptions = {}): Cart =>
  Object.fromEntries(
    variants.map((variant) => {
      const { id, product, quantityUnitLabel, defaultPrice } = variant;
      const entry = {
        ...variant,
        product: product ? { id: product.id, name: product.name } : undefined,
        quantityUnit: quantityUnitLabel && unitOption(quantityUnitLabel),
        price: isBought ? undefined : (defaultPrice?.price ?? undefined),
        ...(product && measuresWithUnits(product)),
        ...(fromSample !== undefined && { fromSample }),
      };
      return [id, entry];
    }),
  );

/** The same of lines that were entered in a form, an entry for each: with what was typed. */
export function cartEntriesOf(values: LineValues): Cart[] {
  const patterns = patternsOf(values);
  return linesOf(values).map((line, index) => {
    const { product, yard_count, unit } = line;
    const entry = {
      ...line,
      product: product && { id: product.value, name: product.label },
      ...patterns[index]!.data,
      quantity: yard_count,
      quantityUnit: unit,
    };
    return { [line.id]: entry as Cart[string] };
  });
}
