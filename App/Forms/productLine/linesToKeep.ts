import type { VariantPricesQuery } from '@/Data/generated/graphql';
import { dialog } from '@/Utilities/dialog';
import type { Choice } from '../defineForm';
import type { FlowDraft } from '../wizard/flowDraft';
import { lineText } from './lines';
import type { ProductLine, VariantOption } from './ProductLine';
import { isPricedIn, priceIn } from './prefill';

// The lines of an order or a shipment were taken down for what its first step said then. When that changes, the user
// tells what becomes of them.

export type Lines = Readonly<Record<string, ProductLine>>;

/** What the prices of the lines hang on. */
export type Terms = { customerId?: string; currency?: string };

type Variants = VariantPricesQuery['productVariants']['nodes'];

type Asked = {
  formType: 'Order' | 'Shipment';
  category?: Choice | null;
  terms: Terms;
  /** The terms for which the lines were taken down. */
  before?: Terms;
  mainCurrency?: string | null;
  hidesPrices?: boolean;
  askPrices: (request: { skuIds: string[]; customerId?: string }) => Promise<VariantPricesQuery>;
};

/** By the price list of now the form of a line knows later whether its price was agreed on. */
function withList(chosen: VariantOption | undefined, variant: Variants[number] | undefined) {
  if (!chosen || !variant) return chosen;
  const product = chosen.data.product && { ...chosen.data.product, ...variant.product };
  return { ...chosen, data: { ...chosen.data, ...variant, product } };
}

function renewed(lines: Lines, variants: Variants, { formType, terms, mainCurrency }: Asked) {
  const priced = Object.values(lines).map((line) => {
    const variant = variants.find(({ id }) => id === line.id);
    const fits = variant && isPricedIn(line.unit, variant);
    const { price = '', preCost } = fits
      ? priceIn(variant, formType, terms.currency ?? mainCurrency, mainCurrency)
      : {};
    const specification = withList(line.specification, variant);
    return [line.id, { ...line, specification, price, preCost }] as const;
  });
  return Object.fromEntries(priced) as Lines;
}

function tellUnpriced(lines: Lines) {
  const unpriced = Object.values(lines).filter(({ price }) => !price);
  if (!unpriced.length) return;
  const message = `${unpriced.map(lineText).join('\n')}\n请在预览中点开这些产品，填写价格。`;
  dialog.alert({ title: '没有找到价格', message });
}

/** Gives lines the prices of now, and names those that have none. */
export async function pricedAnew(lines: Lines, asked: Asked, corrected: Partial<Variants[number]> = {}) {
  const { terms, hidesPrices, askPrices } = asked;
  const answer = await askPrices({ skuIds: Object.keys(lines), customerId: terms.customerId });
  const variants = answer.productVariants.nodes.map((each) => ({ ...each, ...corrected }));
  const priced = renewed(lines, variants, asked);
  if (!hidesPrices) tellUnpriced(priced);
  return priced;
}

/** Whether lines get new prices, now that the customer or the currency is another one. */
export const wantsNewPrices = (what: string, count: number) =>
  dialog.confirm({
    title: `${what}已更改`,
    // Who keeps 8.5 dollars has 8.5 yuan then.
    message: `已添加的 ${count} 款产品仍是原来的价格${what.includes('货币') ? '，数字不变，只换货币' : ''}。要按新的${what}重新获取价格吗？`,
    confirm: '重新获取',
    cancel: '保留原价',
  });

/**
 * Where no other prices are known, asks who chooses another currency whether those that were typed hold in that, too; false
 * when he would rather stay.
 */
export async function keepsPrices(draft: FlowDraft, currency: Choice | null | undefined) {
  const { lines, source } = draft.now();
  const before = source?.currency as Choice | undefined;
  if (lines.length && before && currency && before.value !== currency.value) {
    const message = `已添加的 ${lines.length} 款产品的单价是按${before.label}填写的，现在将按${currency.label}计算。`;
    if (!(await dialog.confirm({ title: '货币已更改', message, confirm: '保留单价' }))) return false;
  }
  draft.saveSource('currency', currency);
  return true;
}

/** The lines to go on with; false when the user would rather stay. */
export async function linesToKeep(lines: Lines, asked: Asked): Promise<Lines | false> {
  const { category, terms, before = {}, mainCurrency } = asked;
  const ids = Object.keys(lines);
  if (!ids.length) return lines;
  const count = `已添加的 ${ids.length} 款产品`;

  const isRaw = category?.value === 'raw';
  if (Object.values(lines).every(({ productVariant }) => !!productVariant !== isRaw)) {
    const title = `产品类别改为${category?.label ?? ''}`;
    const message = `${count}不属于该类别，继续将删除它们。`;
    return (await dialog.confirm({ title, message, confirm: '删除并继续', danger: true })) && {};
  }

  const former = before.currency ?? mainCurrency;
  const changed = [
    before.customerId && before.customerId !== terms.customerId && '客户',
    former && former !== (terms.currency ?? mainCurrency) && '货币',
  ].filter(Boolean);
  if (!changed.length) return lines;
  // Who sees no prices can't tell whether they still hold.
  if (!asked.hidesPrices && !(await wantsNewPrices(changed.join('和'), ids.length))) return lines;
  // The customer's last price names no currency: it may be the very one that is wrong now.
  const isForgotten = changed.includes('货币');
  return pricedAnew(lines, asked, isForgotten ? { recentOrderPrice: null, recentShipmentPrice: null } : {});
}
