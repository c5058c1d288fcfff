import type { FreeGoodsQuery } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';
import { sumIn, type Unit } from '@/Utilities/amounts';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { nameOfLeft, type Take } from '../takes';
import type { GoodsLine } from './goodsLines';

/** What lies free of a variant in a warehouse, on rolls and without. */
export const fetchFreeGoods = query({
  property: 'freeGoods',
  document: graphql(`
    query freeGoods($id: ID!, $warehouseId: ID) {
      productVariant(id: $id) {
        id name variantCode
        quantityUnitLabel { ...label }
        countInStockStatus(warehouseId: $warehouseId)
        quantityInWarehouseStock(warehouseId: $warehouseId)
        batchCountInWarehouseStock(warehouseId: $warehouseId)
        batchCloths2(warehouseId: $warehouseId) { totalUnifieldQuantitySummary { arrayData { type value } } }
      }
    }
  `),
  start: 'onDemand',
});

type Stock = NonNullable<FreeGoodsQuery['productVariant']>;

/** All of it in one unit; nothing where some of it can't be told in that: picking counts it. */
function quantityOf(stock: Stock, unit: Unit) {
  const rolls = stock.batchCloths2.totalUnifieldQuantitySummary.arrayData;
  const loose = { value: stock.quantityInWarehouseStock, unit: stock.quantityUnitLabel };
  const { sum, others } = sumIn(unit, [
    ...rolls.map(({ type, value }) => ({ value, unit: { name: type } })),
    loose,
  ]);
  return others.length ? null : sum;
}

type Wanted = Pick<GoodsLine, 'id' | 'quantity' | 'quantityUnit' | 'batchCount'>;

/** What is promised of the goods that lie in a warehouse, for `useSubmit`. Where only rolls are told, these count. */
export const takenOfWarehouse = async (
  lines: readonly Wanted[],
  warehouseId: string | undefined,
  ask: (goods: { id: string; warehouseId?: string }) => Promise<FreeGoodsQuery>,
): Promise<Take[]> =>
  (
    await Promise.all(
      lines.map(async ({ id, quantity, quantityUnit, batchCount }): Promise<Take[]> => {
        const { productVariant: stock } = await ask({ id, warehouseId });
        if (!stock) return [];
        const isCounted = !floatNumberToFixed(quantity);
        const unit = isCounted ? '匹' : quantityUnit;
        return [
          {
            // Two lines may want the same goods.
            id: [id, isCounted ? '匹' : quantityUnit?.value].join(' '),
            name: nameOfLeft(stock, '可配库存'),
            left: isCounted
              ? stock.countInStockStatus + stock.batchCountInWarehouseStock
              : quantityOf(stock, quantityUnit),
            by: isCounted ? batchCount : quantity,
            unit,
          },
        ];
      }),
    )
  ).flat();
