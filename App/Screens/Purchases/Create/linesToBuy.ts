/*
 * Settles the lines of a purchase once its base values are known. linesToBuy first lets forOrder
 * swap the taken lines for those a newly chosen order needs, then compares the terms saved with
 * the draft against the present ones, and asks for costs where prices are open or the user wants
 * them anew. When the order changes nothing, forOrder hands back now.products itself, and both the
 * price question here and the caller rely on that identity.
 */
import type { ProductVariantOptionsQuery, ShipperType } from '@/Data/generated/graphql';
import { wantsNewPrices } from '@/Forms/productLine/linesToKeep';
import type { Lines } from '@/Forms/wizard/flowDraft';
import { dialog } from '@/Utilities/dialog';
import { type AskBought, leftToBuy } from './boughtBefore';
import { costOf, isUnpriced, linesForOrder } from './purchaseLines';
import {
  type Brought,
  categoryOf,
  type PurchaseLine,
  type PurchaseValue,
  type TakenPurchase,
} from './purchaseValue';

/** What the lines of a purchase hang on. */
type Terms = { shipperId?: string; currency?: string; orderId?: string };

export const termsOf = (purchase: PurchaseValue): Terms => ({
  shipperId: (purchase.factoryShipperId ?? purchase.supplierId)?.value,
  currency: purchase.currencyUnit?.value,
  orderId: purchase.orderId?.value,
});

type Around = {
  mainCurrency?: string | null;
  askBought: AskBought;
  askCosts: (request: {
    skuIds: string[];
    shipperType?: ShipperType;
    shipperId?: string;
  }) => Promise<ProductVariantOptionsQuery>;
};

type Next = { values: PurchaseValue; now: TakenPurchase & { opened: Brought } };

/** What the order that was chosen needs, unless the user keeps the lines that are there. */
async function forOrder(
  { values, now }: Next,
  before: Terms,
  askBought: AskBought,
): Promise<Lines<PurchaseLine>> {
  const order = values.orderId?.data;
  // An order whose id is already in the saved terms was settled before, so the user is not asked
  // about it again.
  if (!order || order.id === before.orderId) return now.products;
  const needed = linesForOrder(order, categoryOf({ opened: now.opened, values }));
  if (!Object.keys(needed).length) return now.products;
  const message = `要用订单 ${order.orderNumber} 的产品替换已添加的 ${now.lines.length} 款产品吗？`;
  const takes =
    !now.lines.length || (await dialog.confirm({ message, confirm: '替换', cancel: '保留原产品' }));
  return takes ? leftToBuy(needed, order.id, askBought) : now.products;
}

/** The lines to go on with, once it is known from whom and in which money they are bought. */
export async function linesToBuy(
  next: Next,
  { mainCurrency, askCosts, askBought }: Around,
): Promise<Lines<PurchaseLine>> {
  const { values, now } = next;
  const terms = termsOf(values);
  const before: Terms = now.source?.terms ?? {};
  const kept = await forOrder(next, before, askBought);

  const currency = terms.currency ?? mainCurrency;
  // A supplier counts as changed when one was recorded before; a first choice does not. With no
  // recorded currency and a main one of CNY, choosing USD gives ['货币'] and choosing CNY gives [].
  const changed = [
    before.shipperId && before.shipperId !== terms.shipperId && '供应商',
    // Prices that came with the goods are in the main one, unless something else was said.
    (before.currency ?? mainCurrency) !== currency && '货币',
  ].filter(Boolean);
  const lines = Object.values(kept);
  const priced = lines.filter((line) => !isUnpriced(line));
  const isAnew =
    kept === now.products &&
    changed.length > 0 &&
    priced.length > 0 &&
    (await wantsNewPrices(changed.join('和'), priced.length));

  // Even when new prices are declined, lines without a price still need one, so those are asked
  // for.
  const open = isAnew ? lines : lines.filter(isUnpriced);
  if (!open.length) return kept;
  const { nodes } = (
    await askCosts({
      skuIds: open.map(({ id }) => id),
      shipperType: values.shipperType?.value as ShipperType | undefined,
      shipperId: terms.shipperId,
    })
  ).productVariants;
  const costs = open.map((line) => {
    const variant = nodes.find(({ id }) => id === line.id);
    const { price, unit } = variant ? costOf(variant, currency, mainCurrency) : {};
    // A cost per metre can't price a line counted in kilograms: when both units are known and
    // differ, the price is emptied, even one that stood there before. A variant that is not in the
    // answer ends unpriced too.
    const fits = !line.unit || !unit || unit.value === line.unit.value;
    return [line.id, { ...line, price: fits ? price : undefined }] as const;
  });
  return { ...kept, ...Object.fromEntries(costs) };
}
