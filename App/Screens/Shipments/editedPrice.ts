import { type Label, typeToLabel, unitValueToLabel } from '@/Utilities/labels';

type Change = { previousValue?: string | null; currentValue?: string | null };

/**
 * The price that somebody wants to change, before and after: "4 美元/公斤", "1.25 美元/米". Its unit may change with it, and is
 * known by its value, such as "meter". `priceUnitLabel` tells what the line is priced in until then.
 */
export function editedPrice(changes: readonly Change[], priceUnitLabel?: Label | null) {
  const unit = changes.find(({ currentValue }) => unitValueToLabel[currentValue ?? '']);
  const price = changes.find((change) => change !== unit);
  if (!price && !unit) return undefined;
  const [currency, pricedBy] = typeToLabel(priceUnitLabel).split('/');
  const read = (side: keyof Change) =>
    [
      price && (price[side] || '未填写'),
      [currency, unitValueToLabel[unit?.[side] ?? ''] ?? pricedBy].filter(Boolean).join('/'),
    ]
      .filter(Boolean)
      .join(' ');
  return { before: read('previousValue'), after: read('currentValue') };
}
