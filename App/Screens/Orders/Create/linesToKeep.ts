import type { VariantPricesQuery } from '@/Data/generated/graphql';
import { lineText } from '@/Forms/productLine/lines';
import { linesFromRecords } from '@/Forms/productLine/linesFromRecords';
import type { ProductLine } from '@/Forms/productLine/ProductLine';
import { isPricedIn, priceIn } from '@/Forms/productLine/prefill';
import { dialog } from '@/Utilities/dialog';
import type { OrderValue } from '../orderValue';

// The lines of an order were taken down for what its first step said then. When that changes, the user tells what
// becomes of them.

type Lines = Readonly<Record<string, ProductLine>>;

/** What the prices of the lines, and the lines of a sample, hang on. */
export type Terms = { customerId?: string; currency?: string; sampleId?: string };

export const termsOf = (order: OrderValue): Terms => ({
  customerId: order.organization_id?.value,
  currency: order.currencyUnitAndExchangeRate?.picker?.value,
  sampleId: order.strikeOff?.value,
});

/** The cloth of a sample that is ordered. */
function linesOfSample({ strikeOff }: OrderValue): Lines {
  const { productVariant: variant, quantity, quantityUnitLabel } = strikeOff?.data?.item ?? {};
  if (!variant) return {};
  const unit = quantityUnitLabel ?? variant.quantityUnitLabel;
  return linesFromRecords({ [variant.id]: { ...variant, quantity, quantityUnitLabel: unit } });
}

function renewed(lines: Lines, variants: VariantPricesQuery['productVariants']['nodes'], currency?: string) {
  const priced = Object.values(lines).map((line) => {
    const variant = variants.find(({ id }) => id === line.id);
    const fits = variant && isPricedIn(line.unit, variant);
    const { price = '', preCost } = fits ? priceIn(variant, 'Order', currency) : {};
    return [line.id, { ...line, price, preCost }] as const;
  });
  return Object.fromEntries(priced) as Lines;
}

function tellUnpriced(lines: Lines) {
  const unpriced = Object.values(lines).filter(({ price }) => !price);
  if (!unpriced.length) return;
  const message = `${unpriced.map(lineText).join('\n')}\n请在预览中点开这些产品，填写价格。`;
  dialog.alert({ title: '没有找到价格', message });
}

type Now = {
  order: OrderValue;
  before: Terms;
  mainCurrency?: string | null;
  seesPrices: boolean;
  askPrices: (request: { skuIds: string[]; customerId?: string }) => Promise<VariantPricesQuery>;
};

/** The lines to go on with; false when the user would rather stay. */
export async function linesToKeep(lines: Lines, { order, before, ...now }: Now): Promise<Lines | false> {
  const ids = Object.keys(lines);
  const count = `已添加的 ${ids.length} 款产品`;
  const { customerId, currency = now.mainCurrency ?? undefined, sampleId } = termsOf(order);

  const ofSample = sampleId === before.sampleId ? {} : linesOfSample(order);
  if (Object.keys(ofSample).length) {
    const message = `要用样品 ${order.strikeOff!.label} 的产品替换${count}吗？`;
    if (!ids.length || (await dialog.confirm({ message, confirm: '替换', cancel: '保留原产品' })))
      return ofSample;
  }
  if (!ids.length) return lines;

  const category = order.variantCategory;
  const isRaw = category?.value === 'raw';
  if (Object.values(lines).every(({ productVariant }) => !!productVariant !== isRaw)) {
    const title = `产品类别改为${category?.label}`;
    const message = `${count}不属于该类别，继续将删除它们。`;
    return (await dialog.confirm({ title, message, confirm: '删除并继续' })) && {};
  }

  const former = before.currency ?? now.mainCurrency;
  const changed = [
    before.customerId && before.customerId !== customerId && '客户',
    former && former !== currency && '货币',
  ].filter(Boolean);
  if (!changed.length) return lines;
  const what = changed.join('和');
  const renew = await dialog.confirm({
    title: `${what}已更改`,
    message: `${count}仍是原来的价格。要按新的${what}重新获取价格吗？`,
    confirm: '重新获取',
    cancel: '保留原价',
  });
  if (!renew) return lines;
  const { nodes } = (await now.askPrices({ skuIds: ids, customerId })).productVariants;
  // The customer's last price names no currency: it may be the very one that is wrong now.
  const listed = changed.includes('货币')
    ? nodes.map((each) => ({ ...each, recentOrderPrice: null }))
    : nodes;
  const priced = renewed(lines, listed, currency);
  if (now.seesPrices) tellUnpriced(priced);
  return priced;
}
