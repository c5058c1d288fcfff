import { useState } from 'react';
import { useStore } from 'react-redux';
import type { RootState } from '@/Store/store';
import { Form } from './form';

/** Where a form keeps its values: how to read them from the store, and the action that saves them. */
type Draft<V> = {
  read: (state: RootState) => Partial<V> | null | undefined;
  /** Left out, the draft stays as it is until the screen itself saves the form. */
  save?: (values: Partial<V>) => { type: string };
};

type Fields = Record<string, { value?: unknown }>;

/** For drafts that keep each value in a record of its field: {width: {value: 150, …}}. */
export const inFields = <V extends object>(
  read: (state: RootState) => Fields | null | undefined,
  save: (fields: Fields) => { type: string },
): Draft<V> => ({
  read: (state) => {
    const fields = read(state);
    const filled = Object.entries(fields ?? {}).filter(([, field]) => 'value' in field);
    return fields && (Object.fromEntries(filled.map(([name, { value }]) => [name, value])) as Partial<V>);
  },
  save: (values) =>
    save(Object.fromEntries(Object.entries(values).map(([name, value]) => [name, { value }]))),
});

/**
 * A form whose values survive it in a draft of the store, and start from there; `values` fill those that the draft
 * doesn't hold. Every change is saved at once, so there is no late save that could bring a cleared draft back.
 */
export function useDraftForm<V extends object>({ read, save }: Draft<V>, values?: Partial<V>): Form<V> {
  const store = useStore<RootState>();
  const [form] = useState(() => {
    const restored = Object.entries(read(store.getState()) ?? {}).map(([name, value]) => [
      name,
      value ?? undefined,
    ]);
    const made = new Form<V>({ ...values, ...Object.fromEntries(restored) });
    made.onFieldsChange = (_, typed) => {
      // A late answer that fills a field doesn't start a draft, either.
      if (!save || (!typed && !read(store.getState()))) return;
      // Nothing would be lost on the disk, and an emptied field have its initial value again after a restart.
      const kept = Object.entries(made.getFieldsValue()).map(([name, value]) => [name, value ?? null]);
      store.dispatch(save(Object.fromEntries(kept) as Partial<V>));
    };
    return made;
  });
  return form;
}
