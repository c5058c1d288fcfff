import { figure } from '@/Utilities/figure';
import type { KnownVariant } from './ProductLine';

/** "158.8 公斤": what can still be allotted of a variant. Dyes and the like lie in the warehouse without rolls. */
export function allottableText(variant: KnownVariant | undefined) {
  const { totalUnifieldQuantitySummary: rolls } = variant?.batchCloths2 ?? {};
  const { quantityInWarehouseStock, quantityUnitLabel = null } = variant ?? {};
  if (rolls?.arrayData.length || !quantityInWarehouseStock) return rolls?.format;
  return figure({ quantityInWarehouseStock, quantityUnitLabel }, 'quantityInWarehouseStock');
}
