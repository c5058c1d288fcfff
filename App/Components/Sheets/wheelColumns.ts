/** An option of a wheel. In a tree it leads to those of the next wheel. */
export type WheelOption<Value = any> = {
  value: Value;
  label: string;
  children?: readonly WheelOption<Value>[] | null;
};

type Options<Value> = readonly WheelOption<Value>[];

export type Wheels<Value = any> =
  /** A tree: each wheel offers what lies below the option chosen on the one before. */
  | { cascade?: true; data?: Options<Value> | null; cols?: number }
  /** Wheels that don't depend on each other. */
  | { cascade: false; data?: readonly Options<Value>[] | null; cols?: number };

type Column<Value> = { options: Options<Value>; chosen?: WheelOption<Value> };

/**
 * What each wheel offers, and which option `values` names there. A wheel always has an option in its middle: `standing`
 * takes the first where none is named.
 */
export function wheelColumns<Value>(
  wheels: Wheels<Value>,
  values: readonly Value[],
  standing = false,
): Column<Value>[] {
  const column = (options: Options<Value>, at: number) => ({
    options,
    chosen: options.find(({ value }) => value === values[at]) ?? (standing ? options[0] : undefined),
  });
  if (wheels.cascade === false) return (wheels.data ?? []).map(column);

  const columns: Column<Value>[] = [];
  let below = wheels.data;
  while (below?.length && columns.length < (wheels.cols ?? 3)) {
    const next = column(below, columns.length);
    columns.push(next);
    below = next.chosen?.children;
  }
  return columns;
}
