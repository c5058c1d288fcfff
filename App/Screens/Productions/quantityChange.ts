type Change = {
  dataChangeAttributes: readonly { previousValue?: string | null; currentValue?: string | null }[];
};

/**
 * By how much the ordered quantity has changed since it was first set, such as "+ 12": whole units, and nothing where it is
 * what it was. The newest change comes first.
 */
export function quantityChange(changes: readonly Change[] | null | undefined) {
  const now = Number(changes?.at(0)?.dataChangeAttributes[0]?.currentValue ?? Number.NaN);
  const first = Number(changes?.at(-1)?.dataChangeAttributes[0]?.previousValue ?? Number.NaN);
  const difference = now - first;
  return difference ? `${difference > 0 ? '+' : '-'} ${Math.trunc(Math.abs(difference))}` : undefined;
}
