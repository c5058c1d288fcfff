import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { opens } from '@/Store/navigation';
import type { PickedVariant } from '../productLine/fields/ProductVariantPicker';
import type { ChosenVariant, ProductOption } from '../productLine/ProductLine';

type Made = { product: ProductOption; specification: readonly ChosenVariant[] };
type LineForm = { choose: (name: 'productVariant', picked: PickedVariant) => void };

/**
 * Opens the screen on which goods that are missing are made, and chooses them in the form of their line: a `creator` for
 * `lineStep`. Materials are made elsewhere. `about` goes on to the screen.
 */
export function makerOf(
  variantCategory: ProductVariantCategory | undefined,
  form: LineForm,
  about?: { sample: boolean },
) {
  if (variantCategory === 'material') return undefined;
  if (variantCategory === 'raw') {
    const createNewProduct = ({ productVariant: data }: { productVariant: ChosenVariant }) =>
      form.choose('productVariant', { value: data.value, data });
    return opens('CreateRawClothProductVariant', { createNewProduct });
  }
  const createNewProduct = ({ product, specification: [first, ...others] }: Made) => {
    const upData = { ...product, type: 'selectProduct' as const };
    if (!first) return;
    const all = [first, ...others];
    form.choose(
      'productVariant',
      others.length
        ? { value: all.map(({ value }) => value), data: all, upData }
        : { value: first.value, data: first, upData },
    );
  };
  return opens('CreateNewProduct', { createNewProduct, variantCategory, ...about });
}
