import { useEffect, useState } from 'react';
import { fileExists } from '@/Platform/fileExists';
import store, { type RootState } from '@/Store/store';
import { Form } from './form';

type Fields = Record<string, { value?: unknown }>;

/** Where a form keeps its fields: how to read them from the store, and the action that saves them. */
type Draft = {
  read: (state: RootState) => Fields | null | undefined;
  save: (fields: Fields) => { type: string };
};

type Photo = { uri?: string };

const savedDate = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/;

/** A restart turns dates into texts. */
function revived(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(revived);
  return typeof value === 'string' && savedDate.test(value) ? new Date(value) : value;
}

const isPhotos = (value: unknown): value is Photo[] =>
  Array.isArray(value) && value.some((photo) => typeof photo?.uri === 'string');

async function dropGonePhotos(form: Form) {
  for (const [name, value] of Object.entries(form.getFieldsValue())) {
    if (!isPhotos(value)) continue;
    const there = await Promise.all(value.map(async ({ uri }) => !uri || fileExists(uri)));
    if (there.every(Boolean) || form.getFieldValue(name) !== value) continue;
    form.setFieldsValue({ [name]: value.filter((_, place) => there[place]) });
  }
}

/**
 * A form whose fields survive it in a draft of the store, and start from there; `values` fill those that the draft
 * doesn't hold. Every change is saved at once, so there is no late save that could bring a cleared draft back.
 */
export function useDraftForm<V extends object>({ read, save }: Draft, values?: Partial<V>): Form<V> {
  const [form] = useState(() => {
    const saved = Object.entries(read(store.getState()) ?? {}).filter(([, field]) => 'value' in field);
    const restored = Object.fromEntries(
      saved.map(([name, { value }]) => [name, revived(value) ?? undefined]),
    );
    const made = new Form<V>({ ...values, ...restored });
    made.onFieldsChange = (_, typed) => {
      // A late answer that fills a field doesn't start a draft, either.
      if (!typed && !read(store.getState())) return;
      // An emptied field is saved as such, or its initial value would be back after a restart.
      const fields = Object.entries(made.getFieldsValue()).map(([name, value]) => [
        name,
        { value: value ?? null },
      ]);
      store.dispatch(save(Object.fromEntries(fields)));
    };
    return made;
  });
  useEffect(() => void dropGonePhotos(form), [form]);
  return form;
}
