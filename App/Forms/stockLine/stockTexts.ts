import type { FactoryStockFragment } from '@/Data/generated/graphql';
import { figure } from '@/Utilities/figure';
import type { Label } from '@/Utilities/labels';
import { getTextWithPrefix } from '@/Utilities/texts';

type Variant = { name: string; variantCode?: string | null };

/** Finished goods have a code of their own beside the name; others are called by it. */
export const variantName = ({ name, variantCode }: Variant) =>
  name + (variantCode === name ? '' : getTextWithPrefix(variantCode));

export const unknown = '暂无';

type Named = { productVariant: Variant; rawNum?: string | null };

/** "JC01 - C12 - P2026": the goods, and their number. */
export const stockName = ({ productVariant, rawNum }: Named) =>
  `${variantName(productVariant)} - ${rawNum || unknown}`;

/** A stock as the screens that book on it are opened with it. */
export type StockToMove = Pick<
  FactoryStockFragment,
  'id' | 'quantity' | 'quantityUnitLabel' | 'batchCount' | 'rawNum' | 'productVariant' | 'factory'
>;

/** "4 匹 300 米"; rolls that nobody has counted are left out. */
export const rollsAndQuantity = (rolls: number | null | undefined, quantity: string) =>
  (rolls ? `${rolls} 匹 ` : '') + quantity;

type Stock = { quantityUnitLabel: Label } | null;

/** What was used of a stock, in its unit. */
export const usedOf = <Usage extends { rawClothsStock: Stock; warehouseStock: Stock }>(usage: Usage) => ({
  ...usage,
  quantityUnitLabel: (usage.rawClothsStock ?? usage.warehouseStock)?.quantityUnitLabel ?? null,
});

export const stockOption = <Stock extends Named & { id: string }>(stock: Stock) => ({
  value: stock.id,
  label: stockName(stock),
  data: stock,
});

type Left = Pick<FactoryStockFragment, 'quantity' | 'quantityUnitLabel' | 'factoryNumbers'>;

/** How much there is to take, and which mill it came from. */
export const whatIsLeft = ({ factoryNumbers, ...stock }: Left, rolls?: number) => ({
  extraLabel: `( 剩余数量 ${figure(stock, 'quantity')}${rolls === undefined ? '' : `, 剩余匹数 ${rolls} 匹`} )`,
  tipLabel: `纺织厂编号 ${factoryNumbers.join(', ') || unknown}`,
});

/** A stock at a factory to take goods from. */
export const stockToTake = (stock: FactoryStockFragment) => ({
  ...stockOption(stock),
  ...whatIsLeft(stock, stock.batchCount),
});
