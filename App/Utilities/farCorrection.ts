import type { Question } from './dialog';
import { figure, type Told } from './figure';

/**
 * Asked before a roll is made more than twice, or less than half, as long as it was: mostly a point was missed, and its customer
 * would be billed for ten times as much.
 */
export function farCorrection(roll: Told<'unifieldLabelValue'>, corrected: number): Question | undefined {
  const before = Number(roll.unifieldLabelValue);
  if (!before || (corrected <= before * 2 && corrected >= before / 2)) return undefined;
  const becomes = `由 ${figure(roll, 'unifieldLabelValue')} 改为 ${figure(roll, 'unifieldLabelValue', corrected)}`;
  return { title: '请确认', message: `布匹数量${becomes}`, confirm: '仍要更新' };
}
