import type { ShipmentItemFragment } from '@/Data/generated/graphql';
import { differenceOf } from '@/Forms/records/differenceOf';
import { figure } from '@/Utilities/figure';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { getTextWithPrefix } from '@/Utilities/texts';

type Line = Pick<
  ShipmentItemFragment,
  | 'batchCount'
  | 'expectedBatchCount'
  | 'productVariant'
  | 'allocatedQuantity'
  | 'quantity'
  | 'quantityUnitLabel'
>;
type Priced = Pick<ShipmentItemFragment, 'price' | 'productVariant' | 'shipment'>;

/** What still lies in stock of a variant, as the server answers it for one. */
type LookUp = (variables: { id: string }) => Promise<{
  productVariant: {
    quantityInStockStatus: number;
    countInStockStatus: number;
    quantityUnitLabel: Label;
  } | null;
}>;

const pricesOf = (lines: readonly Priced[]) =>
  lines
    .map(({ price, productVariant: { name, variantCode } }) => {
      const goods = `产品 ${name}${getTextWithPrefix(variantCode)}`;
      return price === null ? `${goods} 单价未填写，` : `${goods} 单价为 0 元，`;
    })
    .join('');

/** Names the lines that would leave for nothing. */
export const zeroPriceWarning = (lines: readonly Priced[]) =>
  pricesOf(lines.filter(({ price }) => price === 0));

/** Names the lines that would leave without a bill, though they are neither gifts nor samples. */
export const unpricedWarning = (lines: readonly Priced[]) =>
  pricesOf(
    lines.filter(({ price, shipment }) => !price && !shipment.free && shipment.batchCategory !== 'samples'),
  );

async function leftInStock({ productVariant: variant }: Line, lookUp: LookUp) {
  const { productVariant } = await lookUp({ id: variant.id });
  if (!productVariant?.quantityInStockStatus) return '';
  const left = figure(productVariant, 'quantityInStockStatus');
  const kind = typeToLabel(variant.variantTypeLabel);
  return `产品 ${variant.name} ${kind} ${variant.variantCode ?? ''} 仍有 ${productVariant.countInStockStatus} 匹 ${left} 库存尚未配货`;
}

/** Goods that are kept without rolls are taken by their figures. */
const isBare = ({ batchCount, allocatedQuantity }: Line) => !batchCount && !allocatedQuantity;

/** Most variants have some left in stock, so that alone tells nobody that a roll was forgotten. */
function farOff(line: Line) {
  const rolls = [line.batchCount, line.expectedBatchCount] as const;
  const areAllThere = rolls[0] >= (rolls[1] ?? 0);
  const odd = differenceOf(line, '配货', line.allocatedQuantity, areAllThere ? rolls : undefined);
  return odd.map(({ text }) => `产品 ${text}`);
}

/**
 * What speaks against finishing the picking of these lines: first those that aren't as agreed, and those that nobody has
 * begun. What is left of a variant that several have is told once.
 */
export async function shortfallWarning(lines: readonly Line[], lookUp: LookUp) {
  const told = new Set<string>();
  const bare = lines.filter(isBare);
  const begun = lines.filter((line) => !isBare(line));
  const odd = begun.flatMap(farOff);
  let text = odd.map((warning) => `${warning}\n`).join('');
  text += bare.map(({ productVariant: { name } }) => `产品 ${name} 暂无扫描布匹, `).join('');
  for (const line of begun) {
    const { id } = line.productVariant;
    const left = told.has(id) ? '' : await leftInStock(line, lookUp);
    told.add(id);
    if (left) text += `${left}, `;
  }
  return text;
}

/** The question before the picking of one line ends. */
export async function finishLineQuestion(line: Line, lookUp: LookUp) {
  if (isBare(line)) return '当前产品暂无扫描布匹，您确认继续完成配货吗吗';
  const told = [farOff(line), await leftInStock(line, lookUp)].flat().filter(Boolean).join('，');
  return told ? `${told}，请确认继续完成配货吗` : '确认完成该产品的配货了吗？';
}
