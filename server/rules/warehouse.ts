import { page } from '../engine/filters.ts';
import type { Rules } from '../engine/rules.ts';
import { asLine, balance } from './quantities.ts';
import { byRecord } from './shared.ts';

export const warehouse: Rules = {
  'WarehouseStock.vatNum': ({ vatNum, rawNum }) => vatNum ?? rawNum ?? null,
  'WarehouseStock.rawNum': ({ vatNum, rawNum }) => rawNum ?? vatNum ?? null,
  'StockCheck.overcheckedBatchClothsCount': (check, company) =>
    company.list(check, 'overcheckedBatchCloths').length,
  'StockCheck.uncheckedBatchClothsCount': (check, company) =>
    company.list(check, 'uncheckedBatchCloths').length,
  'StockCheckPage.incompletedCount': (_, company) =>
    company.all('StockCheck').filter(({ completedAt }) => !completedAt).length,
  'StockCheckPage.completedCount': (_, company) =>
    company.all('StockCheck').filter(({ completedAt }) => completedAt).length,

  'Query.warehouseProductVariants2': (args, company) => {
    const rolls = company
      .search('BatchCloth', 'warehouseProductVariants2', args)
      .filter(({ stockStatus, parentId }) => stockStatus === 'in_stock' && !parentId);
    const variants = byRecord(rolls, ({ productVariantId }) =>
      company.find('ProductVariant', productVariantId),
    );
    const nodes = variants.map(([productVariant, own]) => {
      const sound = own.filter(({ qcStatus }) => qcStatus !== 'defective');
      const defective = own.filter(({ qcStatus }) => qcStatus === 'defective');
      return {
        productVariant,
        lastInStockAt: own.reduce((latest, { createdAt }) => (createdAt > latest ? createdAt : latest), ''),
        inStockNormalQuantities: asLine(sound.map(balance)),
        inStockNormalBatchCount: sound.length,
        inStockDefectiveQuantities: asLine(defective.map(balance)),
        inStockDefectiveBatchCount: defective.length,
      };
    });
    const meta = {
      totalCount: variants.length,
      totalBatchCount: rolls.length,
      totalQuantities: asLine(rolls.map(balance)),
    };
    return { ...page(nodes, args), meta };
  },
};
