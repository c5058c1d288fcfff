/*
 * Puts the totals of a stock report into one line of Chinese sentences, with zeros for figures
 * that are missing.
 */
import type { WarehouseRawClothReportQuery } from '@/Data/generated/graphql';

type Report = WarehouseRawClothReportQuery['productVariants'];
/**
 * These are prefixes of the report's field names: 'factory' leads to `factoryLength`,
 * `factoryWeight` and `factoryPiece`.
 */
type Place = 'total' | 'batchCloths' | 'warehouseStock' | 'factory' | 'incompletedUsages';

/** The totals of a stock report in words. */
export function stockTotals(report: Report | null | undefined, isDetailMode: boolean) {
  const at = (place: Place, count: number | undefined) =>
    [
      `${count ?? 0} 匹`,
      report?.[`${place}Length`] ?? '0 米',
      report?.[`${place}Weight`] ?? '0 公斤',
      report?.[`${place}Piece`] ?? '0 件',
    ].join('，');
  // In detail mode this needs a digit other than 0 to be shown: "0 匹，0 米，25 公斤，0 件" passes, four
  // zeros don't.
  const loose = at('warehouseStock', report?.warehouseStockBatchCount);
  return [
    `共计 ${report?.count ?? 0} 个颜色规格，合 ${at('total', report?.totalBatchCount)}。`,
    isDetailMode && `细码库存共 ${at('batchCloths', report?.batchClothsCount)}。`,
    // Where rolls are kept, some goods still lie there without any.
    (!isDetailMode || /[1-9]/.test(loose)) && `粗码库存共 ${loose}。`,
    `在厂库存共 ${at('factory', report?.factoryBatchCount)}。`,
    `投坯共 ${at('incompletedUsages', report?.incompletedUsagesBatchCount)}。`,
  ]
    .filter(Boolean)
    .join('');
}
