type Variant = { id: string; variantCode?: string | null; rawCloth?: { id: string } | null };

/** Why a roll isn't the cloth that a line takes back; nothing when it is. */
export function mismatch(wanted: Variant, found: Variant) {
  if (found.id === wanted.id) return undefined;
  if (found.rawCloth?.id !== wanted.rawCloth?.id) return '坯布不一致';
  if (found.variantCode !== wanted.variantCode) return '颜色不一致';
  return '该布匹不符合退货单所需布匹';
}
