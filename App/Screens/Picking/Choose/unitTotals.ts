import type { Label } from '@/Utilities/labels';
import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';

type Roll = {
  unifieldLabelValue?: Numeric;
  unifieldLabelUnitLabel?: Label | null;
  secondaryLabelValue?: Numeric;
  secondaryLabelUnitLabel?: Label | null;
};

const units = { yard: '码', meter: '米', kg: '公斤', piece: '件' };

/** "2 匹，0 码，85.5 米，0 公斤，0 件". With `both`, the second quantity of a roll counts, too. */
export function unitTotals(rolls: readonly Roll[], both = false) {
  const quantities = rolls.flatMap((roll) => [
    [roll.unifieldLabelUnitLabel?.name, roll.unifieldLabelValue] as const,
    ...(both ? [[roll.secondaryLabelUnitLabel?.name, roll.secondaryLabelValue] as const] : []),
  ]);
  const totals = Object.entries(units).map(([unit, text]) => {
    const total = quantities.reduce(
      (sum, [name, value]) => (name === unit ? sum + Number(value ?? 0) : sum),
      0,
    );
    return `${floatNumberToFixed(total)} ${text}`;
  });
  return [`${rolls.length} 匹`, ...totals].join('，');
}
