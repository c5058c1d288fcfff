import { renderHook } from '@testing-library/react-native';
import orderDraft from '@/Store/orderDraft';
import { pack, unpack } from '@/Store/packing';
import store from '@/Store/store';
import { useDraftForm } from './useDraftForm';

type Order = { customer?: string; due?: Date; period?: Date[]; note?: string; photos?: { uri: string }[] };

const open = async () => {
  const draft = {
    read: ({ orderDraft: saved }: ReturnType<typeof store.getState>) => saved.payload,
    save: orderDraft.orderDraftSuccess,
  };
  const { result, unmount } = await renderHook(() => useDraftForm<Order>(draft, { note: '默认' }));
  return { form: result.current, unmount };
};

/** What the store holds after the app was killed: its drafts come back from the disk. */
async function restart() {
  const kept = (await unpack(pack(store.getState().orderDraft.payload) as string)) as object;
  store.dispatch(orderDraft.orderDraftSuccess(kept));
}

test('what was typed is there after a restart: dates as dates, emptied fields empty, no gone photos', async () => {
  const due = new Date(2026, 2, 9, 14, 5);
  const { form, unmount } = await open();
  expect(form.getFieldsValue()).toEqual({ note: '默认' });
  form.type('customer', '张三');
  form.setFieldsValue({ due, period: [due, due], note: undefined });
  form.setFieldsValue({ photos: [{ uri: 'file:///gone.jpg' }, { uri: 'https://cloth.example/1.jpg' }] });
  await unmount();
  await restart();

  const again = await open();
  expect(again.form.getFieldsValue()).toEqual({
    customer: '张三',
    due,
    period: [due, due],
    note: undefined,
    photos: [{ uri: 'https://cloth.example/1.jpg' }],
  });
});

test('a cleared draft stays cleared when a late answer fills a field', async () => {
  const { form } = await open();
  form.type('customer', '张三');
  store.dispatch(orderDraft.orderClearDraft());
  form.setFieldsValue({ note: '迟到的地址' });
  form.resetFields();
  expect(store.getState().orderDraft.payload).toBeNull();
  form.type('customer', '李四');
  expect(store.getState().orderDraft.payload).toEqual({ customer: { value: '李四' } });
});
