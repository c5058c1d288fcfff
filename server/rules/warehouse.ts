import type { Company } from '../engine/company.ts';
import { page } from '../engine/filters.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { isStored } from './batchCloths.ts';
import { asLine, balance } from './quantities.ts';
import { byRecord } from './shared.ts';

/** Whether a warehouse holds something of a variant, with rolls or without. */
const holds = (warehouseId: string) => (variant: Row, company: Company) =>
  company.records
    .leadingTo('WarehouseStock', 'productVariantId', variant.id)
    .some((stock) => stock.warehouseId === warehouseId) ||
  company.records
    .leadingTo('BatchCloth', 'productVariantId', variant.id)
    .some((roll) => isStored(roll) && company.read(roll, 'stockPosition.warehouse.id') === warehouseId);

export const warehouse: Rules = {
  'Query.warehouseRawClothReport': ({ warehouseId, ...args }, company) => {
    const found = company.search('ProductVariant', 'warehouseRawClothReport', args);
    const isHeld = warehouseId && holds(warehouseId);
    return page(isHeld ? found.filter((variant) => isHeld(variant, company)) : found, args);
  },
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
