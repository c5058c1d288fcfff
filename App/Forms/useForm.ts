import { useLayoutEffect, useState, useSyncExternalStore } from 'react';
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
 * The form that edits a record. Until the record is there, nothing can be sent, which would empty it; give `false`
 * where the same screen makes a new one. When the record is read again, what the user hasn't touched follows it.
 */
export function useEditForm<V extends object, R = any>(
  record: R | null | undefined | false,
  valuesOf: (record: R) => Known<V>,
): Form<V> {
  const [form] = useState(() => {
    const made = new Form<V>();
    if (record) made.fill(withoutNulls(valuesOf(record)));
    else if (record !== false) made.await();
    return made;
  });
  useLayoutEffect(() => {
    if (record) form.fill(withoutNulls(valuesOf(record)));
  }, [record]);
  return form;
}

/** For what a screen shows outside its form, such as a total: redraws when that field changes. */
export function useFieldValue<V extends object, K extends keyof V & string>(form: Form<V>, name: K) {
  return useSyncExternalStore(form.subscribe, () => form.getFieldValue(name));
}
