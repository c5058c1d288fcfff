import type { LooseStocksNowQuery, StockNowQuery } from '@/Data/generated/graphql';
import { stockName } from '@/Forms/stockLine/stockTexts';
import type { Take } from '@/Forms/takes';
import { amountIn, type Unit } from '@/Utilities/amounts';
import type { Numeric } from '@/Utilities/numbers';

type Ask = (stock: { id: string }) => Promise<StockNowQuery>;

type Use = { id: string; by: Numeric } & Pick<Take, 'seen' | 'isMeant'> & {
    /** How much flawed cloth is taken: it lies beside the good one, as far as it was counted. */
    flawed?: Numeric;
    /** The unit of what was typed; left out, that of the stock. */
    typedIn?: Unit;
  };

/** What plans use of stocks at factories, each counted in its own unit: it may be more than anybody has booked in. */
export async function usedOfStocks(uses: readonly Use[], ask: Ask): Promise<Take[]> {
  const takes = uses.map(async ({ flawed, typedIn, by: value, ...use }) => {
    const { rawClothsStock: stock } = await ask({ id: use.id });
    if (!stock) return [];
    const { quantity: left, defectiveQuantity: known, quantityUnitLabel: unit, productVariant } = stock;
    const typed = { unit: typedIn ?? unit, cloth: productVariant.product };
    const uncounted = (amountIn(unit, { ...typed, value: flawed }) ?? 0) - Number(known || 0);
    const by = [
      { ...typed, value },
      { value: Math.max(0, uncounted), unit },
    ];
    return [{ ...use, by, name: `${stockName(stock)} 在厂库存`, left, unit }];
  });
  return (await Promise.all(takes)).flat();
}

/** What leaves such stocks, or is written off: the server refuses more than lies there. */
export const takenOfStocks = async (uses: readonly Use[], ask: Ask): Promise<Take[]> =>
  (await usedOfStocks(uses, ask)).map((take) => ({ ...take, isFirm: true }));

/** What is written off a stock that a warehouse keeps without rolls. */
export async function takenOfLoose(
  { id, variantId, ...use }: Pick<Use, 'id' | 'by' | 'seen'> & { variantId: string },
  ask: (variant: { id: string }) => Promise<LooseStocksNowQuery>,
): Promise<Take[]> {
  const { productVariant: variant } = await ask({ id: variantId });
  const stock = variant?.warehouseStocks.find((each) => each.id === id);
  if (!stock) return [];
  const { quantity: left, quantityUnitLabel: unit } = stock;
  return [{ id, ...use, name: `${stockName(stock)} 仓库库存`, left, unit, isFirm: true }];
}
