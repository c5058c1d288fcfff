import type { GraphQLSchema } from 'graphql';
import type { Claims, Sessions } from '../Sessions.ts';
import { chance } from './chance.ts';
import { type Slot, slotFor } from './changes.ts';
import { wallClock } from './clock.ts';
import { selector } from './filters.ts';
import { Refusal } from './Refusal.ts';
import { Records, type Row } from './records.ts';
import type { Rules } from './rules.ts';
import { StoredFile } from './StoredFile.ts';
import { Shape } from './shape.ts';

type Values = Record<string, any>;

/** The company as rules, seeds and tests see it: its records, and how they change. */
export class Company {
  readonly shape: Shape;
  readonly records = new Records();
  readonly files = new Map<string, StoredFile>();
  /** What the app reported to the event tracker. */
  readonly events: unknown[] = [];
  readonly sessions: Sessions;
  /** Who asks, by which sign-in, and where the request came in: phones need whole addresses. */
  readonly viewer?: Row;
  readonly session?: Claims;
  readonly origin: string = '';
  private readonly selectors = new Map<string, ReturnType<typeof selector>['select']>();
  private readonly slots = new Map<string, Slot>();
  private readonly random = chance(1);

  constructor(schema: GraphQLSchema, rules: Rules, sessions: Sessions) {
    this.sessions = sessions;
    this.shape = new Shape(schema, rules);
  }

  /** The same company, asked by somebody. */
  as(asked: Partial<Pick<Company, 'viewer' | 'session' | 'origin'>>): Company {
    return Object.assign(Object.create(this), asked);
  }

  timeOf(milliseconds: number) {
    return wallClock(milliseconds);
  }

  now() {
    return this.timeOf(Date.now());
  }

  today() {
    return this.now().slice(0, 10);
  }

  newId() {
    const part = () =>
      Math.floor((1 + this.random()) * 2 ** 32)
        .toString(16)
        .slice(1);
    const hex = part() + part() + part() + part();
    return `${hex.slice(0, 8)}-${hex.slice(8, 12)}-4${hex.slice(13, 16)}-a${hex.slice(17, 20)}-${hex.slice(20)}`;
  }

  /** `XS260309004`: the prefix, the day and the day's next free number. */
  nextNumber(type: string, field: string, prefix: string, digits = 3) {
    const start = prefix + this.today().replaceAll('-', '').slice(2);
    let last = 0;
    for (const { [field]: number } of this.records.every(type)) {
      if (number?.startsWith(start))
        last = Math.max(last, Number.parseInt(number.slice(start.length), 10) || 0);
    }
    return start + String(last + 1).padStart(digits, '0');
  }

  all(type: string) {
    return this.records.all(type);
  }

  /** The record with this id, unless it is voided. */
  find(type: string, id: string | null | undefined) {
    const row = id ? this.records.get(type, id) : undefined;
    return row?.deletedAt ? undefined : row;
  }

  need(type: string, id: string | null | undefined) {
    const row = this.find(type, id);
    if (!row) throw new Refusal(this.missing([type], id));
    return row;
  }

  /** The first record of that name. */
  called(type: string, name: string) {
    const row = this.all(type).find((each) => each.name === name);
    if (!row) throw new Error(`No ${type} is called ${name}`);
    return row;
  }

  /** Everything at the end of a path such as `items.productVariant.product.name`. */
  list(row: Row, path: string): any[] {
    return this.shape.path(row.__typename, path).values(row, this);
  }

  read(row: Row, path: string) {
    return this.list(row, path)[0];
  }

  /** Whether the viewer may see the record. */
  sees(row: Row) {
    return this.shape.rules[`sees ${row.__typename}`]?.(row, this) ?? true;
  }

  /** The rows of a type that the viewer may see and that pass the filters of a query. */
  search(type: string, query: string, args: Values, rows = this.all(type)) {
    const key = `${type} ${query}`;
    let select = this.selectors.get(key);
    if (!select) {
      const field = this.shape.schema.getQueryType()!.getFields()[query];
      this.selectors.set(key, (select = selector(this.shape, type, field.args).select));
    }
    const guarded = !!this.shape.rules[`sees ${type}`];
    return select(guarded ? rows.filter((row) => this.sees(row)) : rows, args, this);
  }

  /** Does what somebody has sent, as a whole or not at all. No record can come to name one that isn't there. */
  change<T>(sent: Values, work: (sent: Values) => T): T {
    return this.records.checked(
      (row, before) => this.linked(row, before),
      () => work(this.forwarded(sent)),
    );
  }

  /** What names a merged record means the one into which it went, but for who changes that record itself. */
  private forwarded(value: any, key = ''): any {
    if (!this.records.count('Successor')) return value;
    if (typeof value === 'string') {
      const next = /(Ids?|values?)$/.test(key) && this.records.get('Successor', value);
      return next ? this.forwarded(next.successorId, key) : value;
    }
    if (Array.isArray(value)) return value.map((each) => this.forwarded(each, key));
    if (!value || typeof value !== 'object' || value instanceof StoredFile) return value;
    return Object.fromEntries(
      Object.entries(value).map(([name, each]) => [
        name,
        this.forwarded(each, name === 'otherIds' ? '' : name),
      ]),
    );
  }

  /** Refuses a row that comes to name a record which isn't there; a list goes without it. */
  private linked(row: Row, before?: Row): Row {
    if (row.deletedAt) return row;
    let next = row;
    for (const { key, types, many } of this.shape.links(row.__typename)) {
      const id = row[key];
      if (!id || id === before?.[key]) continue;
      if (many) {
        const isThere = (each: string) =>
          before?.[key]?.includes(each) || types.some((type) => this.find(type, each));
        if (!id.every(isThere)) next = { ...next, [key]: id.filter(isThere) };
        continue;
      }
      const named = this.shape.typesNamed(row, key, types);
      // A void leaves its own notes about what it ends.
      const isThere = (type: string) => this.find(type, id) ?? this.records.wasLive(type, id);
      if (named.length && !named.some(isThere)) throw new Refusal(`${this.missing(named, id)}，请重新选择`);
    }
    return next;
  }

  /** Says which record isn't there any more, as far as it was ever there. */
  private missing(types: readonly string[], id: string | null | undefined) {
    const gone = id ? types.map((type) => this.records.get(type, id)).find(Boolean) : undefined;
    if (!gone) return '找不到该数据，可能已被删除';
    const namesOf = (row: Row): string[] =>
      ['name', 'variantCode', 'number', 'orderNumber', 'sn', 'code'].flatMap((name) =>
        this.shape.fields(row.__typename)[name] ? (this.read(row, name) ?? []) : [],
      );
    const own = namesOf(gone);
    // A line of a document is known by its goods.
    const goods = !own.length && this.records.get('ProductVariant', gone.productVariantId);
    const kind = this.shape.rules[`called ${gone.__typename}`];
    return `${[kind, ...new Set(goods ? namesOf(goods) : own)].filter(Boolean).join(' ') || '该数据'} 已被删除`;
  }

  create(type: string, input: Values) {
    const defaults = this.shape.rules[`new ${type}`]?.(input, this) ?? {};
    const sent = Object.fromEntries(Object.entries(input).filter(([, value]) => value !== undefined));
    const row: Row = { __typename: type, id: input.id ?? this.newId(), createdAt: this.now() };
    const owner = this.viewer && this.shape.relation(type, 'creator') ? { creatorId: this.viewer.id } : {};
    return this.write({ ...row, ...owner }, { ...defaults, ...sent });
  }

  update(type: string, id: string, input: Values) {
    const row = this.need(type, id);
    return this.write({ ...row, updatedAt: this.now() }, input);
  }

  private write(row: Row, input: Values) {
    return this.records.transaction(() => {
      const later: ((row: Row) => void)[] = [];
      let next = row;
      for (const [name, value] of Object.entries(input)) {
        if (name === 'id' || value === undefined) continue;
        const effect = this.slot(row.__typename, name)(value, next, this);
        next = { ...next, ...effect.values };
        if (effect.after) later.push(effect.after);
      }
      this.records.put(next);
      for (const follow of later) follow(next);
      return this.records.get(row.__typename, row.id)!;
    });
  }

  private slot(type: string, name: string) {
    const key = `${type}.${name}`;
    let slot = this.slots.get(key);
    if (!slot) {
      slot = slotFor(this.shape, type, name);
      if (!slot) throw new Error(`${type} has no place for ${name}`);
      this.slots.set(key, slot);
    }
    return slot;
  }

  /** Marks a record as voided, with its parts. Records that depend on it refuse that. */
  void(type: string, id: string) {
    const row = this.need(type, id);
    if (this.blockers(row).length) throw new Refusal('此数据与其他数据有关联，请先作废关联数据', 40003);
    this.records.transaction(() => this.strike(row));
    return this.records.get(type, id)!;
  }

  private strike(row: Row) {
    this.records.put({ ...row, deletedAt: this.now() });
    this.shape.rules[`voided ${row.__typename}`]?.(row, this);
    for (const path of this.shape.rules[`parts ${row.__typename}`] ?? []) {
      for (const part of this.list(row, path)) if (!part.deletedAt) this.strike(part);
    }
  }

  blockers(row: Row): Row[] {
    const paths = this.shape.rules[`keeps ${row.__typename}`] ?? [];
    const found = new Set(
      paths.flatMap((path) => (typeof path === 'string' ? this.list(row, path) : path(row, this))),
    );
    return [...found].filter(({ deletedAt }) => !deletedAt);
  }

  /** Lets `id` take the place of the others wherever they are named, and voids them. */
  merge(type: string, id: string, others: readonly string[]) {
    this.need(type, id);
    const instead = (named: string) => (others.includes(named) ? id : named);
    this.records.transaction(() => {
      for (const from of Object.keys(this.shape.schema.getTypeMap())) {
        for (const { key, many, typeKey } of this.shape.keysNaming(type, from)) {
          for (const row of others.flatMap((other) => this.records.leadingTo(from, key, other))) {
            if (typeKey && row[typeKey] !== type) continue;
            const now = this.records.get(from, row.id)!;
            const moved = many ? [...new Set(now[key].map(instead))] : id;
            this.records.put({ ...now, [key]: moved });
          }
        }
      }
      for (const other of others) {
        this.strike(this.need(type, other));
        this.records.put({ __typename: 'Successor', id: other, successorId: id });
      }
      this.shape.rules[`merged ${type}`]?.(this.need(type, id), this);
    });
    return this.need(type, id);
  }

  /** The record of that name or id, made when there is none. `place` (`Order.tags`) tells its rule where it was typed. */
  named(type: string, name: string, place: string) {
    const kind = Object.entries(this.shape.rules[`new ${type}`]?.({ name, place }, this) ?? {});
    const known =
      this.find(type, name) ??
      this.all(type).find((row) => row.name === name && kind.every(([key, value]) => row[key] === value));
    return known ?? this.create(type, { ...Object.fromEntries(kind), name });
  }

  /** Keeps an uploaded file and gives its attachment. */
  keep(file: StoredFile) {
    const id = this.newId();
    const ending = /\.\w+$/.exec(file.name)?.[0] ?? '';
    this.files.set(id + ending, file);
    return this.create('Attachment', { id, url: `/files/${id}${ending}`, filename: file.name });
  }
}
