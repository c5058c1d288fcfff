import type { ProductVariantCategory } from '@/Data/generated/graphql';
import type { KnownVariant, LineVariant } from '@/Forms/productLine/ProductLine';
import { listedIn } from '@/Forms/productLine/prefill';
import { productOption, unitOption } from '@/Forms/recordOptions';
import { amountIn } from '@/Utilities/amounts';
import { floatNumberToFixed, type Numeric, numberText } from '@/Utilities/numbers';
import { moreOrLessMark } from '@/Utilities/optionConstants';
import { nameOfGoods } from '../boughtGoods';
import type { GivenGoods, GivenVariant, OrderToBuyFor, PurchaseLine, UnitLabel } from './purchaseValue';

/** Drafts are written again at each change: a line keeps of its variant only what the preview and the form show. */
function variantOf(variant: GivenVariant) {
  const { id, name = '', variantCode, availableImages = [], quantityUnitLabel, rawCloth, product } = variant;
  return {
    value: id,
    label: nameOfGoods({ name, variantCode: variantCode ?? null, material: null }),
    images: availableImages.map(({ url }) => url),
    data: { id, name, variantCode, availableImages, quantityUnitLabel, rawCloth } as LineVariant,
    ...(product && { upData: productOption(product) }),
  };
}

const lineOf = (goods: GivenGoods): PurchaseLine => {
  const { productVariant: variant, unit, quantity, price, batchCount } = goods;
  return {
    id: variant.id,
    productVariant: variantOf(variant),
    purchasedQuantity: numberText(quantity),
    unit: unit ?? (variant.quantityUnitLabel ? unitOption(variant.quantityUnitLabel) : undefined),
    price: numberText(price),
    batchCount: numberText(batchCount),
  };
};

const added = (one: Numeric, other: Numeric) => floatNumberToFixed(Number(one ?? 0) + Number(other ?? 0));

/**
 * A purchase names each variant once: what several lines of an order need of it is bought together. Where a part of it can't
 * be counted, the buyer fills in how much it is: the rest alone would be too little.
 */
function together(lines: readonly PurchaseLine[]) {
  const all = new Map<string, PurchaseLine>();
  for (const line of lines) {
    const before = all.get(line.id);
    const more = amountIn(before?.unit, { value: line.purchasedQuantity, unit: line.unit });
    const isCounted = !!before?.purchasedQuantity && !!line.purchasedQuantity && more !== undefined;
    all.set(
      line.id,
      before
        ? {
            ...before,
            purchasedQuantity: isCounted ? String(added(before.purchasedQuantity, more)) : undefined,
            batchCount:
              before.batchCount && line.batchCount && String(added(before.batchCount, line.batchCount)),
          }
        : line,
    );
  }
  return Object.fromEntries(all);
}

export const linesOfGoods = (goods: readonly GivenGoods[]) => together(goods.map(lineOf));

/**
 * What a purchase of one kind needs for an order: the goods themselves, or the raw cloth of finished ones with what is
 * lost of it on the way. Nothing where the order has no such goods.
 */
export function linesForOrder({ variantCategory, items }: OrderToBuyFor, bought: ProductVariantCategory) {
  if (bought === 'raw' && variantCategory === 'finished') {
    return linesOfGoods(
      items.flatMap(({ productVariant, availableImages, quantity, quantityUnitLabel: ordered }) => {
        const { rawCloth } = productVariant;
        if (!rawCloth?.rawProductVariant) return [];
        const lost = floatNumberToFixed(rawCloth.lossRate, 4);
        const { quantityUnitLabel } = rawCloth.rawProductVariant;
        return {
          productVariant: { ...rawCloth.rawProductVariant, availableImages },
          // Of a length nobody knows here what it weighs: that the buyer fills in.
          quantity:
            floatNumberToFixed(
              (amountIn(quantityUnitLabel, { value: quantity, unit: ordered }) ?? 0) * (1 + lost),
            ) || undefined,
          unit: unitOption(quantityUnitLabel),
        };
      }),
    );
  }
  if (bought !== variantCategory || bought === 'material') return {};
  return linesOfGoods(
    items.map(({ productVariant, quantity, quantityUnitLabel }) => ({
      productVariant,
      quantity,
      unit: unitOption(quantityUnitLabel),
    })),
  );
}

type Refused = {
  productVariant: GivenVariant;
  quantityUnitLabel: UnitLabel;
  price: number | null;
  purchasedQuantity: number;
  purchasedBatchCount: number;
  rawNum: string | null;
  factoryNumber: string | null;
  moreOrLess: number | null;
  moreOrLessMark: string | null;
};

/** The lines of a refused purchase, as they were. */
export const linesOfPurchase = (items: readonly Refused[]) =>
  Object.fromEntries(
    items.map((item) => {
      const line = lineOf({
        productVariant: item.productVariant,
        quantity: item.purchasedQuantity,
        price: item.price,
        batchCount: item.purchasedBatchCount,
        unit: unitOption(item.quantityUnitLabel),
      });
      const mark = moreOrLessMark.find(({ value }) => value === item.moreOrLessMark);
      return [
        line.id,
        {
          ...line,
          rawNum: item.rawNum ?? undefined,
          factoryNumber: item.factoryNumber ?? undefined,
          ...(mark && { moreOrLessWithMark: { value: numberText(item.moreOrLess), mark } }),
        } satisfies PurchaseLine,
      ];
    }),
  );

/** In which unit goods are bought. */
export const unitBoughtIn = ({ material, quantityUnitLabel, variantCategory }: KnownVariant) =>
  (variantCategory === 'material' && material?.quantityUnitLabel) || quantityUnitLabel;

/**
 * The price with which a line begins, and the unit for which it holds: that of the last purchase or of the price list, as the
 * category says.
 */
export function costOf(
  variant: KnownVariant,
  currency: string | null | undefined,
  mainCurrency: string | null | undefined,
): Pick<PurchaseLine, 'price' | 'unit'> {
  const { material, rawCloth, variantCategory } = variant;
  const counted = unitBoughtIn(variant);
  // Neither the last purchase nor a material names a currency.
  const isMain = currency === mainCurrency;
  const recent =
    isMain &&
    variant.product?.rootCategory?.defaultOrderPrice === 'recent_order_price' &&
    variant.recentRawClothsReceptionPrice;
  const { value, type } = rawCloth?.price ?? {};
  const listed = {
    material: isMain && material?.price,
    // The type of the price names the currency and the unit, such as `usd_meter`.
    raw: (type ? !currency || type === `${currency}_${counted?.name ?? ''}` : isMain) && value,
    finished: listedIn(currency, variant)?.cost,
  }[variantCategory === 'intermediary' ? 'finished' : (variantCategory as 'finished')];
  return {
    price: numberText(recent || listed || undefined),
    unit: counted ? unitOption(counted) : undefined,
  };
}

/** What is free of charge has a price: 0. */
export const isUnpriced = ({ price }: PurchaseLine) => !price;
