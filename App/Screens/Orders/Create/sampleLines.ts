import { linesFromRecords } from '@/Forms/productLine/linesFromRecords';
import type { Lines } from '@/Forms/productLine/linesToKeep';
import { measuresWithUnits } from '@/Forms/productLine/prefill';
import { dialog } from '@/Utilities/dialog';
import type { OrderValue } from '../orderValue';

/** The cloth of a sample that is ordered. */
function linesOfSample({ strikeOff }: OrderValue): Lines {
  const { productVariant: variant, quantity, quantityUnitLabel } = strikeOff?.data?.item ?? {};
  if (!variant) return {};
  // Three sets that were sampled are no three metres.
  const wanted = quantityUnitLabel && { quantity, quantityUnitLabel };
  const measures = variant.product && measuresWithUnits(variant.product);
  return linesFromRecords({ [variant.id]: { ...variant, ...measures, ...wanted } });
}

/** The lines of a sample that was chosen since, unless the user keeps the `count` lines that are there. */
export async function mayTakeSample(order: OrderValue, before: { sampleId?: string }, count: number) {
  if (order.strikeOff?.value === before.sampleId) return undefined;
  const lines = linesOfSample(order);
  if (!Object.keys(lines).length) return undefined;
  const message = `要用样品 ${order.strikeOff!.label} 的产品替换已添加的 ${count} 款产品吗？`;
  const takes = !count || (await dialog.confirm({ message, confirm: '替换', cancel: '保留原产品' }));
  return takes ? lines : undefined;
}
