type Roll = { unifieldLabelValue: number; unifieldDeductValue?: number | null };

/**
 * Why a roll can't be that short, or have that much deducted for its flaws: it would count for less than nothing, and whoever
 * bought it would be paid for it.
 */
export const overDeducted = (
  { unifieldLabelValue: length, unifieldDeductValue: deducted }: Roll,
  unit: string,
) =>
  deducted && deducted > length
    ? `布匹数量 ${length} ${unit}，少于扣损的 ${deducted} ${unit}，请先核对瑕疵`
    : undefined;
