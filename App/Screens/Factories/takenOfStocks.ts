import type { StockNowQuery } from '@/Data/generated/graphql';
import { stockName } from '@/Forms/stockLine/stockTexts';
import type { Take } from '@/Forms/takes';

type Ask = (stock: { id: string }) => Promise<StockNowQuery>;

/** What is taken of stocks at factories, each counted in its own unit. */
export async function takenOfStocks(
  uses: readonly ({ id: string } & Pick<Take, 'by' | 'seen' | 'proposed'>)[],
  ask: Ask,
): Promise<Take[]> {
  const takes = uses.map(async (use) => {
    const { rawClothsStock: stock } = await ask({ id: use.id });
    if (!stock) return [];
    const { quantity: left, quantityUnitLabel: unit } = stock;
    return [{ ...use, name: `${stockName(stock)} 在厂库存`, left, unit }];
  });
  return (await Promise.all(takes)).flat();
}
