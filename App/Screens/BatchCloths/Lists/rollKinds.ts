const kinds: Record<string, string> = {
  finished: '成品',
  intermediary: '半成品',
  raw: '坯布',
  material: '物料',
};

/** What rolls of this category are called. */
export const kindOf = (variantCategory?: string | null) => kinds[variantCategory ?? ''] ?? '';
