import { useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react';
import { sameValue } from '@/Utilities/sameValue';
import { Form } from './form';

/** Values as records hold them: what is null there, a form has not. */
export type Known<V> = { [K in keyof V]?: V[K] | null };

export const withoutNulls = <V extends object>(values?: Known<V> | null) =>
  Object.fromEntries(
    Object.entries(values ?? {}).map(([name, value]) => [name, value ?? undefined]),
  ) as Partial<V>;

/** The form of a screen, filled with `values` from the start; they lie over the initial values of its fields. */
export function useForm<V extends object>(values?: Known<V> | null): Form<V> {
  return useState(() => new Form<V>(withoutNulls(values)))[0];
}

/**
 * What a query gives a screen. A record that the caller hands over may lie below it until the answer is there:
 * `{ customer: route.params.customer, ...query }`. A record that no query gives has `refetch: null`: its form sends only
 * `form.changes(…)`.
 */
type Source<R> = Partial<R> & { refetch: (() => Promise<R>) | null };

/**
 * The form that edits the record of a query. Until it is there, nothing can be sent, which would empty it; give `false`
 * where the same screen makes a new one. `useSubmit` reads it anew before it sends: what the user hasn't touched follows
 * the record, and where a colleague has changed the same, the user is asked.
 *
 *     useEditForm<Values, CustomerQuery>(query, ({ customer }) => customer && valuesOf(customer));
 */
export function useEditForm<V extends object, R extends object>(
  source: Source<R> | false,
  valuesOf: (answer: Partial<R>) => Known<V> | null | undefined | false,
): Form<V> {
  const drawn = source && valuesOf(source);
  const filled = useRef(drawn);
  const [form] = useState(() => {
    const made = new Form<V>();
    if (source) made.await();
    if (drawn) made.fill(withoutNulls(drawn));
    return made;
  });
  useLayoutEffect(() => {
    const { refetch = null } = source || {};
    form.follow(
      refetch &&
        (async () => {
          const latest = valuesOf(await refetch());
          return latest && withoutNulls(latest);
        }),
    );
    // A screen that is drawn again before the newest answer has reached it still holds the former one.
    if (!drawn || sameValue(drawn, filled.current)) return;
    filled.current = drawn;
    form.fill(withoutNulls(drawn));
  });
  return form;
}

/** For what a screen shows outside its form, such as a total: redraws when that field changes. */
export function useFieldValue<V extends object, K extends keyof V & string>(form: Form<V>, name: K) {
  return useSyncExternalStore(form.subscribe, () => form.getFieldValue(name));
}
