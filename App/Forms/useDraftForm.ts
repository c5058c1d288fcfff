import { useState } from 'react';
import { useStore } from 'react-redux';
import type { RootState } from '@/Store/store';
import { Form } from './form';

type Fields = Record<string, { value?: unknown }>;

/** Where a form keeps its fields: how to read them from the store, and the action that saves them. */
type Draft = {
  read: (state: RootState) => Fields | null | undefined;
  save: (fields: Fields) => { type: string };
};

/**
 * A form whose fields survive it in a draft of the store, and start from there; `values` fill those that the draft
 * doesn't hold. Every change is saved at once, so there is no late save that could bring a cleared draft back.
 */
export function useDraftForm<V extends object>({ read, save }: Draft, values?: Partial<V>): Form<V> {
  const store = useStore<RootState>();
  const [form] = useState(() => {
    const saved = Object.entries(read(store.getState()) ?? {}).filter(([, field]) => 'value' in field);
    const restored = Object.fromEntries(saved.map(([name, { value }]) => [name, value ?? undefined]));
    const made = new Form<V>({ ...values, ...restored });
    made.onFieldsChange = (_, typed) => {
      // A late answer that fills a field doesn't start a draft, either.
      if (!typed && !read(store.getState())) return;
      // Nothing would be lost on the disk, and an emptied field have its initial value again after a restart.
      const fields = Object.entries(made.getFieldsValue()).map(([name, value]) => [
        name,
        { value: value ?? null },
      ]);
      store.dispatch(save(Object.fromEntries(fields)));
    };
    return made;
  });
  return form;
}
