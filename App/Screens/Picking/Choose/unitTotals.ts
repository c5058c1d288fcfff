/*
 * Writes the number of rolls and their quantity in each of four units as one line, zeros included.
 */
import { quantityIn } from '@/Utilities/rollQuantities';

/**
 * The order of the keys is the order in the text.
 */
const units = { yard: '码', meter: '米', kg: '公斤', piece: '件' };

/** "2 匹，0 码，85.5 米，0 公斤，0 件" */
export const unitTotals = (rolls: Parameters<typeof quantityIn>[1], both = false) =>
  [
    `${rolls.length} 匹`,
    ...Object.entries(units).map(([unit, text]) => `${quantityIn(unit, rolls, both)} ${text}`),
  ].join('，');
