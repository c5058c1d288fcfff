import { proposedIn, type Unit } from '@/Utilities/amounts';
import type { Numeric } from '@/Utilities/numbers';
import { alike, type Field, isAgreed, isEmpty, isMoved, isSame, termsOf } from './merging';

type Values = { readonly [name: string]: any };

/** How much that is in another unit: nothing where a length would become a weight. */
function countedAnew(amount: unknown, from?: Unit, to?: Unit): unknown {
  if (Array.isArray(amount)) return amount.map((each) => countedAnew(each, from, to) ?? '');
  if (typeof amount === 'object' && amount)
    return Object.fromEntries(
      Object.entries(amount).map(([id, each]) => [id, countedAnew(each, from, to) ?? '']),
    );
  if (isSame(from, to) || !Number(amount)) return amount;
  return proposedIn(to, { value: amount as Numeric, unit: from });
}

/** The same for values that no form holds: all of them belong to what stands beside them. */
export function withTerms<V extends Values>(fields: readonly Field[], values: V, changed: Partial<V>): V {
  const proposals = new Proposals();
  for (const { name } of fields) proposals.make(name, values[name], values);
  const now = { ...values, ...changed };
  return { ...now, ...proposals.follow(fields, values, now) };
}

/**
 * What was filled into a form, and not typed. A price belongs to its unit and its currency, a proposed quantity to its unit:
 * where these change, it is converted or taken away, and comes back with them. What the user types himself stays, since the
 * unit may well come last.
 */
export class Proposals {
  #made = new Map<string, { value: unknown; terms: Values }>();

  /** `value` holds under these terms, whatever the form says by now. */
  make = (name: string, value: unknown, terms: Values) => void this.#made.set(name, { value, terms });

  forget = (name: string) => void this.#made.delete(name);

  underNow = (values: Values, fields: ReadonlyMap<string, Field>, now: Values): Values =>
    Object.fromEntries(
      Object.keys(values).map((name) => [name, this.under(fields.get(name) ?? { name }, now)]),
    );

  /** What the field is proposed to hold under these terms. */
  under(field: Field, terms: Values) {
    const { value, terms: own } = this.#made.get(field.name) ?? { terms };
    const { countedIn } = field;
    if (countedIn) return countedAnew(value, own[countedIn], terms[countedIn]);
    const holds = !isAgreed(value) || termsOf(field).every((name) => isSame(own[name], terms[name]));
    return holds ? value : undefined;
  }

  /** Whether a field is empty now since what was `stored` there has gone with its terms. */
  isLeftOpen(field: Field, stored: Values, now: Values) {
    const { value } = this.#made.get(field.name) ?? { value: stored[field.name] };
    return isMoved(field, stored, now) && isEmpty(now[field.name]) && !isEmpty(value);
  }

  /** What follows from a change. */
  follow(fields: Iterable<Field>, before: Values, now: Values): Values {
    const moved = [...fields].filter((field) =>
      termsOf(field).some((name) => !isSame(before[name], now[name])),
    );
    const following = moved.filter(
      (field) => this.#made.has(field.name) && alike(now[field.name], this.under(field, before)),
    );
    return Object.fromEntries(following.map((field) => [field.name, this.under(field, now)]));
  }
}
