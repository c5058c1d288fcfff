import type { Store } from '@reduxjs/toolkit';
import { useEffect, useState } from 'react';
import { useStore } from 'react-redux';
import type { RootState } from '@/Store/store';
import { sameValue } from '@/Utilities/sameValue';
import { Form } from './form';
import { type Known, withoutNulls } from './useForm';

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
 * A value that is undefined would be lost on the disk, and an emptied field have its initial value again after a
 * restart.
 */
const toKeep = (values: object) =>
  Object.fromEntries(Object.entries(values).map(([name, value]) => [name, value ?? null]));

function keptForm<V extends object>(store: Store<RootState>, { read, save }: Draft<V>, values?: Partial<V>) {
  const form = new Form<V>(values);
  let held: Partial<V> | null | undefined;
  let isFollowing = false;

  /** Takes over what others have changed: a step that was opened a second time, or who emptied the draft. */
  function follow() {
    const before = held;
    held = read(store.getState());
    if (before && !held) {
      form.resetFields();
      form.setFieldsValue({ ...values });
    }
    const changed = Object.entries(held ?? {}).filter(
      ([name, value]) => !sameValue(value, before?.[name as keyof V]),
    );
    isFollowing = true;
    form.setFieldsValue(Object.fromEntries(changed.map(([name, value]) => [name, value ?? undefined])) as {});
    isFollowing = false;
  }
  follow();

  form.onFieldsChange = (_, typed) => {
    // A late answer that fills a field doesn't start a draft, either.
    if (!save || (!typed && !read(store.getState()))) return;
    // A step that has saved what it showed mustn't get the hidden fields back.
    if (isFollowing) return;
    held = toKeep(form.getFieldsValue()) as Partial<V>;
    store.dispatch(save(held));
  };
  return { form, follow };
}

const nowhere: Draft<any> = { read: () => undefined };

/**
 * A form whose values survive it in a draft of the store, and start from there; `values` fill those that the draft
 * doesn't hold. Every change is saved at once, so there is no late save that could bring a cleared draft back. Without
 * a draft nothing is kept, as where the same screen edits a record.
 *
 *     useDraftForm<Customer>({
 *       read: ({ customerFormDraft }) => customerFormDraft.customerValue,
 *       save: customerFormDraft.customerFormValuesDraft,
 *     });
 */
export function useDraftForm<V extends object>(draft: Draft<V> = nowhere, values?: Known<V>): Form<V> {
  const store = useStore<RootState>();
  const [{ form, follow }] = useState(() => keptForm(store, draft, withoutNulls(values)));
  useEffect(() => {
    follow();
    return store.subscribe(follow);
  }, [store, follow]);
  return form;
}
