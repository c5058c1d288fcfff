/*
 * Enters goods that are in stock to begin with, as a bare amount through `add` or as single rolls
 * through `addRoll`.
 */
import { Refusal } from '../engine/Refusal.ts';
import type { Rules } from '../engine/rules.ts';
import { addRoll } from './batchClothChanges.ts';
import { add } from './warehouseStocks.ts';

export const openingStock: Rules = {
  'Mutation.createWarehouseStock': ({ initialQuantity, initialBatchCount, ...kept }, company) => {
    const [quantity, batchCount] = [initialQuantity ?? 0, initialBatchCount ?? 0];
    // One of the two figures is enough: 0 metres in 6 rolls passes, 0 in 0 doesn't, and neither
    // may be negative.
    if (quantity < 0 || batchCount < 0 || !(quantity || batchCount)) throw new Refusal('请填写数量或匹数');
    company.need('Warehouse', kept.warehouseId);
    company.need('ProductVariant', kept.productVariantId);
    add(company, kept, { quantity, batchCount });
  },
  'Mutation.batchCreateBatchCloths': ({ quantities, quantityUnit: unit, ...roll }, company) => {
    if (!quantities.length) throw new Refusal('请填写数量');
    // Quantities of 30 and 45 become two rolls that are otherwise alike.
    for (const value of quantities) addRoll(company, { ...roll, value, unit, manual: true });
  },
};
