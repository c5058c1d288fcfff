export type Row = {
  readonly id: string;
  readonly __typename: string;
  readonly deletedAt?: string | null;
  readonly [field: string]: any;
};

/** `indexes` tells for a key such as `customerId` which rows keep which id. */
type Table = {
  rows: Map<string, Row>;
  live?: readonly Row[];
  indexes: Map<string, Map<string, Set<string>>>;
};

type Change = { table: Table; id: string; before?: Row };

/**
 * The company's records, in memory. Rows are replaced, never changed in place: a snapshot is a copy of the maps,
 * and a change that fails is undone by putting the old rows back.
 */
export class Records {
  #tables = new Map<string, Table>();
  #undo: Change[] | undefined;
  /** What every row passes while a change is made that somebody has sent. */
  #check: ((row: Row, before?: Row) => Row) | undefined;

  #table(type: string) {
    let table = this.#tables.get(type);
    if (!table) this.#tables.set(type, (table = { rows: new Map(), indexes: new Map() }));
    return table;
  }

  /** All that are not voided, oldest first. */
  all(type: string): readonly Row[] {
    const table = this.#table(type);
    table.live ??= [...table.rows.values()].filter((row) => !row.deletedAt);
    return table.live;
  }

  /** Voided ones, too: their numbers are never given again. */
  every(type: string): Iterable<Row> {
    return this.#table(type).rows.values();
  }

  /** How many there have ever been. */
  count(type: string) {
    return this.#table(type).rows.size;
  }

  /** Also a voided one: what still names it may show it. */
  get(type: string, id: string): Row | undefined {
    return this.#tables.get(type)?.rows.get(id);
  }

  put(made: Row) {
    const table = this.#table(made.__typename);
    const before = table.rows.get(made.id);
    const row = this.#check?.(made, before) ?? made;
    this.#undo?.push({ table, id: row.id, before });
    table.rows.set(row.id, row);
    table.live = undefined;
    for (const [key, index] of table.indexes) {
      if (before?.[key] === row[key]) continue;
      for (const id of ids(before?.[key])) index.get(id)?.delete(row.id);
      for (const id of ids(row[key])) add(index, id, row.id);
    }
    return row;
  }

  /** The rows of a type that keep `id` under `key`. */
  leadingTo(type: string, key: string, id: string): Row[] {
    const table = this.#table(type);
    let index = table.indexes.get(key);
    if (!index) {
      table.indexes.set(key, (index = new Map()));
      for (const row of table.rows.values()) for (const to of ids(row[key])) add(index, to, row.id);
    }
    const found: Row[] = [];
    for (const from of index.get(id) ?? []) {
      const row = table.rows.get(from);
      if (row && !row.deletedAt) found.push(row);
    }
    return found;
  }

  /** Everything or nothing. The work may not wait for anything, so that changes never mix. */
  transaction<T>(work: () => T): T {
    if (this.#undo) return work();
    const undo: Change[] = [];
    this.#undo = undo;
    try {
      return work();
    } catch (error) {
      for (const { table, id, before } of undo.reverse()) {
        if (before) table.rows.set(id, before);
        else table.rows.delete(id);
        table.live = undefined;
        table.indexes.clear();
      }
      throw error;
    } finally {
      this.#undo = undefined;
    }
  }

  /** Whether a record that is voided by now was there when the change under way began. */
  wasLive(type: string, id: string) {
    const table = this.#tables.get(type);
    return !!this.#undo?.some(
      (each) => each.table === table && each.id === id && each.before && !each.before.deletedAt,
    );
  }

  /** The same, where every row is kept as `check` gives it. */
  checked<T>(check: (row: Row, before?: Row) => Row, work: () => T): T {
    this.#check = check;
    try {
      return this.transaction(work);
    } finally {
      this.#check = undefined;
    }
  }

  /** Gives a function that brings back what the records hold now. */
  snapshot() {
    const kept = [...this.#tables].map(([type, { rows }]) => [type, new Map(rows)] as const);
    return () => {
      this.#tables = new Map(kept.map(([type, rows]) => [type, { rows: new Map(rows), indexes: new Map() }]));
    };
  }
}

const ids = (value: unknown): readonly string[] =>
  Array.isArray(value) ? value : value ? [value as string] : [];

function add(index: Map<string, Set<string>>, id: string, row: string) {
  const rows = index.get(id);
  if (rows) rows.add(row);
  else index.set(id, new Set([row]));
}
