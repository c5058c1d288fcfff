/*
 * Holds a form and its draft to one another in the real store: what is typed can be read from the
 * store at once, and what others save or clear there reaches a form that is still open. The store
 * isn't emptied in between, so each later test opens its form on the draft that the one before has
 * left.
 */
import { renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import orderDraft from '@/Store/Drafts/orderDraft';
import { pack, unpack } from '@/Store/packing';
import store, { type RootState } from '@/Store/store';
import { inFields, useDraftForm } from './useDraftForm';

type Order = { customer?: string; due?: Date; note?: string };

const draft = inFields<Order>((state: RootState) => state.orderDraft.payload, orderDraft.orderDraftSuccess);
const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;

async function open() {
  const { result } = await renderHook(() => useDraftForm(draft, { note: '默认' }), { wrapper });
  return result.current;
}

test('what was typed or emptied is so after a restart, too', async () => {
  const due = new Date(2026, 2, 9, 14, 5);
  const form = await open();
  form.type('customer', '张三');
  form.setFieldsValue({ due, note: undefined });
  // Goes through the format for the disk, where undefined would be lost: the emptied note is held
  // as null, or '默认' would be back on opening.
  const kept = await unpack(pack(store.getState().orderDraft.payload)!);
  store.dispatch(orderDraft.orderDraftSuccess(kept as object));
  expect((await open()).getFieldsValue()).toEqual({ customer: '张三', due, note: undefined });
});

test('a cleared draft stays cleared when a late answer fills a field', async () => {
  const form = await open();
  form.type('customer', '张三');
  store.dispatch(orderDraft.orderClearDraft());
  form.setFieldsValue({ note: '迟到的地址' });
  form.resetFields();
  expect(store.getState().orderDraft.payload).toBeNull();
  form.type('customer', '李四');
  expect(store.getState().orderDraft.payload).toEqual({ customer: { value: '李四' } });
});

test('the first step shows what was changed when the preview opened it again, and starts anew with the draft', async () => {
  const first = await open();
  first.type('customer', '张三');
  // Both forms stay mounted on one draft. `first` has to take over 李四, as typing its note saves
  // all its fields and would otherwise bring 张三 back.
  const again = await open();
  again.type('customer', '李四');
  expect(first.getFieldValue('customer')).toBe('李四');
  first.type('note', '急');
  expect(store.getState().orderDraft.payload).toEqual({ customer: { value: '李四' }, note: { value: '急' } });

  store.dispatch(orderDraft.orderClearDraft());
  expect(first.getFieldsValue()).toEqual({ customer: undefined, note: '默认' });
});
