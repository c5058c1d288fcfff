type Item = { quantityUnitLabel?: { zh_CN: string } | null } | null | undefined;

/** Tasks of a default type count in sets, whatever the unit of the cloth. */
export const sampleUnit = (item: Item, type?: { default: boolean } | null) =>
  type?.default ? '套' : (item?.quantityUnitLabel?.zh_CN ?? '套');
