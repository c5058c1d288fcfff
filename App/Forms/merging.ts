import { formatDate } from '@/Utilities/dates';
import { sameValue } from '@/Utilities/sameValue';

// How the values of an edited record are held against each other: as it was, as the user has it, as a colleague left it.

const nothing = [null, undefined, '', [], {}];

export const isEmpty = (value: unknown) => nothing.some((one) => sameValue(value, one));

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && !!value && Object.getPrototypeOf(value) === Object.prototype;

/** How an option is called and which record lies behind it differ between a list and the record that holds it. */
const descriptions = ['label', 'data', 'images', 'wholeImages', 'extraLabel', 'tipLabel'];

function essence(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(essence);
  if (!isRecord(value)) return value;
  // The address of a stored picture may be another one each time.
  if (value.id && ('url' in value || 'uri' in value)) return value.id;
  const entries = Object.entries(value).filter(([name, part]) => part != null && !isDescription(value, name));
  return Object.fromEntries(entries.map(([name, part]) => [name, essence(part)]));
}

const isDescription = (option: object, name: string) => 'value' in option && descriptions.includes(name);

/** Whether two values of a field mean the same. */
export const alike = (one: unknown, other: unknown) =>
  (isEmpty(one) && isEmpty(other)) || sameValue(essence(one), essence(other));

const isSet = (value: unknown): value is readonly object[] =>
  isEmpty(value) || (Array.isArray(value) && value.every(isRecord));

/** A list such as sellers or tags with what both have added and without what either took away; nothing for other values. */
function mergedList(before: unknown, mine: unknown, theirs: unknown) {
  if (![before, mine, theirs].every(isSet) || ![before, mine, theirs].some(Array.isArray)) return undefined;
  const [was, own, now] = [before, mine, theirs].map((list) => (Array.isArray(list) ? list : []));
  const isIn = (list: readonly unknown[], entry: unknown) => list.some((one) => alike(one, entry));
  return [
    ...now!.filter((entry) => isIn(own!, entry) || !isIn(was!, entry)),
    ...own!.filter((entry) => !isIn(was!, entry) && !isIn(now!, entry)),
  ];
}

/** What a field belongs to: a price to its unit and its currency, a quantity to its unit. Its value holds under these terms. */
export type Tied = { goesWith?: readonly string[] | false; countedIn?: string | false };

export const termsOf = ({ goesWith, countedIn }: Tied) => (countedIn ? [countedIn] : goesWith || []);

type Values = { readonly [name: string]: any };

export type Field = Tied & { name: string };

/**
 * A choice is told by its value: what else it holds may differ from one list to the next. What stood there before any was
 * made, holds under the first.
 */
export const isSame = (one: any, other: any) => one == null || (one.value ?? one) === (other?.value ?? other);

/** A price of 0 holds in any unit. */
export const isAgreed = (price: unknown) => !isEmpty(price) && Number(price) !== 0;

/** Whether what is `stored` there was agreed under other terms than those of now. */
export const isMoved = (field: Field, stored: Values, now: Values) =>
  isAgreed(stored[field.name]) && termsOf(field).some((name) => !isSame(stored[name], now[name]));

type Edited = {
  /** As the form took the record last; absent while it is on its way. */
  before: Values | undefined;
  /** As the server has it now. */
  record: Values;
  /** What the form holds. */
  held: Values;
  /** The fields that the user himself has changed. */
  typed: ReadonlySet<string>;
  fields: ReadonlyMap<string, Field>;
};

/**
 * What a form holds of a record that was read anew, where that differs from what it holds already. `clashes` are the fields
 * that a colleague has changed where the user did so, too, or beside which the user's change means something else now.
 * They come with what they were before.
 */
export function merge({ before = {}, record, held, typed, fields }: Edited) {
  const names = Object.keys({ ...before, ...record });
  const isChanged = (name: string) => !alike(before[name], record[name]);
  const isOwn = (name: string) => {
    if (!(name in held)) return false;
    // What the app has filled into an empty field is no choice of the user's.
    if (!alike(held[name], before[name])) return typed.has(name) || !isEmpty(before[name]);
    // The same number for another unit is.
    const field = fields.get(name);
    return typed.has(name) && !!field && isMoved(field, before, held);
  };

  const filled: Record<string, unknown> = {};
  const clashes = new Set<string>();
  for (const name of names) {
    if (!isOwn(name)) {
      const isDefault = !isEmpty(held[name]) && isEmpty(before[name]) && isEmpty(record[name]);
      if (!isDefault) filled[name] = record[name];
    } else if (isChanged(name) && !alike(held[name], record[name])) {
      const merged = mergedList(before[name], held[name], record[name]);
      if (merged) filled[name] = merged;
      else clashes.add(name);
    }
  }
  for (const [name, field] of fields) {
    for (const other of termsOf(field)) {
      if (isOwn(name) && isChanged(other) && !isOwn(other)) clashes.add(other);
      if (isOwn(other) && isChanged(name) && !isOwn(name)) clashes.add(name);
    }
  }
  return { filled, clashes: [...clashes].map((name) => [name, before[name]] as const) };
}

/** What differs in an input from what was sent or stored before. Only null takes away what there was. */
export function changesIn<I extends object>(before: Partial<I>, now: Partial<I>) {
  const names = Object.keys({ ...before, ...now }) as (keyof I)[];
  const changed = names.filter((name) => !alike(before[name], now[name]));
  return Object.fromEntries(changed.map((name) => [name, now[name] ?? null])) as {
    [K in keyof I]?: I[K] | null;
  };
}

/** A value as a question names it. */
export function valueText(value: unknown): string {
  if (isEmpty(value)) return '空';
  if (typeof value === 'boolean') return value ? '是' : '否';
  if (value instanceof Date) return formatDate(value);
  if (Array.isArray(value)) return value.map(valueText).join('、');
  if (isRecord(value)) {
    // A quantity is typed as a whole, or roll by roll.
    const { label, typed, rolls, value: own = typed || rolls } = value;
    return valueText(label ?? own ?? '已修改');
  }
  return String(value);
}
