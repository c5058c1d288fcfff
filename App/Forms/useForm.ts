import { useState, useSyncExternalStore } from 'react';
import { Form } from './form';

/** The form of a screen, filled with `values` from the start; they lie over the initial values of its fields. */
export function useForm<V extends object>(values?: Partial<V>): Form<V> {
  return useState(() => new Form<V>(values))[0];
}

/** For what a screen shows outside its form, such as a total: redraws when that field changes. */
export function useFieldValue<V extends object, K extends keyof V & string>(form: Form<V>, name: K) {
  return useSyncExternalStore(form.subscribe, () => form.getFieldValue(name));
}
