import type { OfferItemFragment } from '@/Data/generated/graphql';
import { cartEntries } from '@/Forms/productLine/cartEntries';
import { unitOption } from '@/Forms/recordOptions';
import type { Cart } from '@/Store/shoppingCart';
import { numberText } from '@/Utilities/numbers';

/** Whole products are counted in pieces ("份"). */
export const offered = (item: OfferItemFragment) =>
  item.productVariant ? item : { ...item, quantityUnitLabel: { zh_CN: '份' } };

/** Lines of an offer as the carts hold them. Whole products name no variant that could be ordered or sent. */
export const cartOf = (items: readonly OfferItemFragment[]): Cart =>
  Object.fromEntries(
    items.flatMap(({ productVariant: variant, price, quantity, taxRate, quantityUnitLabel }) => {
      if (!variant) return [];
      const unit = unitOption(quantityUnitLabel ?? variant.quantityUnitLabel);
      const line = {
        ...cartEntries([variant])[variant.id]!,
        price: numberText(price) ?? '',
        quantity: numberText(quantity) ?? '',
        tax_rate: numberText(taxRate) ?? '',
        quantityUnit: unit,
        unit,
      };
      return [[variant.id, line]];
    }),
  );
