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

/** A record or several, a place: anything but a figure, which may also be told for each colour. */
const isChoice = (value: any) =>
  Array.isArray(value) || (typeof value === 'object' && !!value && 'value' in value);

/** The ids in lists of people may be numbers. */
const idOf = (term: any) => String(term?.value ?? term ?? '');

/** Unlike a price, a choice made before there was a factory doesn't hold for the first one. */
const isOfferedBy = (one: unknown, other: unknown) => idOf(one) === idOf(other);

/** The same for values that no form holds: all of them belong to what stands beside them. */
export function withTerms<V extends Values>(fields: readonly Field[], values: V, changed: Partial<V>): V {
  const proposals = new Proposals();
  for (const { name } of fields) proposals.make(name, values[name], values);
  const now = { ...values, ...changed };
  return { ...now, ...proposals.follow(fields, values, now) };
}

/**
 * What holds only under certain terms. A price that was filled in belongs to its unit and its currency, a proposed quantity to
 * its unit, a chosen purchase to its supplier: where these change, it is converted or taken away, and comes back with them. A
 * figure that the user has typed stays, since the unit may well come last.
 */
export class Proposals {
  #made = new Map<string, { value: unknown; terms: Values }>();

  /** `value` holds under these terms, whatever the form says by now. */
  make = (name: string, value: unknown, terms: Values) => void this.#made.set(name, { value, terms });

  /** The user's own. */
  enter(field: Field, value: unknown, terms: Values) {
    if (field.goesWith && isChoice(value)) this.make(field.name, value, terms);
    else this.#made.delete(field.name);
  }

  underNow = (values: Values, fields: ReadonlyMap<string, Field>, now: Values): Values =>
    Object.fromEntries(
      Object.keys(values).map((name) => [name, this.under(fields.get(name) ?? { name }, now)]),
    );

  /** What the field is proposed to hold under these terms. */
  under(field: Field, terms: Values) {
    const { value, terms: own } = this.#made.get(field.name) ?? { terms };
    const { countedIn } = field;
    if (countedIn) return countedAnew(value, own[countedIn], terms[countedIn]);
    const isUnder = isChoice(value) ? isOfferedBy : isSame;
    const holds = !isAgreed(value) || termsOf(field).every((name) => isUnder(own[name], terms[name]));
    return holds ? value : undefined;
  }

  /** Whether a field is empty now since what was `stored` there has gone with its terms. */
  isLeftOpen(field: Field, stored: Values, now: Values) {
    const { value } = this.#made.get(field.name) ?? { value: stored[field.name] };
    return isMoved(field, stored, now) && isEmpty(now[field.name]) && !isEmpty(value);
  }

  /** What follows from a change. */
  follow(fields: Iterable<Field>, before: Values, now: Values): Values {
    const following = [...fields].flatMap((field) => {
      if (!termsOf(field).length || !this.#made.has(field.name)) return [];
      const [former, next] = [this.under(field, before), this.under(field, now)];
      const stays = former === next || alike(former, next) || !alike(now[field.name], former);
      return stays ? [] : [[field.name, next]];
    });
    return Object.fromEntries(following);
  }
}
