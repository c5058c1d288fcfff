import type { ProductPriceFragment, ProductVariantFragment } from '@/Data/generated/graphql';
import { fetchCurrencySetting } from '@/Data/settingQueries';
import { useData } from '@/Data/withData';
import type { Cart } from '@/Store/shoppingCart';
import { unitOption } from '../recordOptions';
import { linesOf, patternsOf } from './lines';
import type { LineValues } from './ProductLine';
import { isPricePer, measuresWithUnits } from './prefill';

/**
 * What a list or a page has to ask of a variant to put it into a cart: the create flows make their lines of it. `product`
 * is the one that owns the variant, and not the variant itself.
 */
export type Sold = Pick<
  ProductVariantFragment,
  'id' | 'name' | 'variantCode' | 'variantTypeLabel' | 'variantCategory' | 'quantityUnitLabel' | 'product'
> & {
  defaultPrice?: Pick<ProductPriceFragment, 'price' | 'currencyUnit' | 'priceUnitLabel'> | null;
};

type EntryOptions = {
  fromSample?: boolean;
  /** What is bought has no price yet: that at which it is sold would be a wrong one. */
  isBought?: boolean;
  /** That of the cart, null while nobody knows it: a price in any other is left empty. */
  currency?: string | null;
};

/** Variants as each of the four carts holds them. */
export const cartEntries = (
  variants: readonly Sold[],
  { fromSample, isBought, currency }: EntryOptions = {},
): Cart =>
  Object.fromEntries(
    variants.map((variant) => {
      const { id, product, quantityUnitLabel, defaultPrice } = variant;
      const isForeign =
        currency !== undefined && !!defaultPrice?.currencyUnit && defaultPrice.currencyUnit !== currency;
      const holds = !isForeign && (!defaultPrice || isPricePer(quantityUnitLabel, defaultPrice));
      const entry = {
        // By these the form of a line knows later whether its price was agreed on.
        prices: defaultPrice && [defaultPrice],
        ...variant,
        product: product ? { id: product.id, name: product.name } : undefined,
        quantityUnit: quantityUnitLabel && unitOption(quantityUnitLabel),
        // An empty price has to be filled in before an order is made.
        price: isBought ? undefined : holds ? (defaultPrice?.price ?? undefined) : '',
        ...(product && measuresWithUnits(product)),
        ...(fromSample !== undefined && { fromSample }),
      };
      return [id, entry];
    }),
  );

/** The same at the prices in the company's currency: `dispatch(shoppingCart.addItems(entriesOf(checked)))`. */
export function useCartEntries() {
  const { currencySetting } = useData([fetchCurrencySetting], {});
  const currency = currencySetting.mainCurrencyUnit?.val ?? (currencySetting.loading ? null : undefined);
  return (variants: readonly Sold[], options?: Omit<EntryOptions, 'currency'>) =>
    cartEntries(variants, { ...options, currency });
}

/** The same for lines that were entered in a form: an entry for each, with what was typed. */
export function cartEntriesOf(values: LineValues): Cart[] {
  const patterns = patternsOf(values);
  return linesOf(values).map((line, index) => {
    const { product, yard_count, unit } = line;
    const { data } = patterns[index]!;
    const entry = {
      ...line,
      product: product && { id: product.value, name: product.label },
      ...data,
      ...(data.product && measuresWithUnits(data.product)),
      quantity: yard_count,
      quantityUnit: unit,
    };
    return { [line.id]: entry as Cart[string] };
  });
}
