/*
 * Collects the base data of a stock transfer: the two warehouses, the date, the people to notify
 * and remarks. The fields are declared in `transferFields`, and submitting writes their values to
 * the order draft in the store before the next step opens. `goBackAfterSubmit` in the route params
 * separates editing, which starts from the draft, from a new transfer, which clears it.
 */
import { useEffect } from 'react';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { defineForm } from '@/Forms/defineForm';
import { FormProgressBar } from '@/Forms/FormProgressBar';
import { FormScreen } from '@/Forms/FormScreen';
import { noticersOf, warehouseOptions } from '@/Forms/fields/warehouseOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { openNextStep } from '@/Forms/wizard/openNextStep';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import orderDraft from '@/Store/Drafts/orderDraft';
import store, { useAppDispatch } from '@/Store/store';
import { readTransfer, type TransferValue } from './transferDraft';

const transferFields = defineForm<TransferValue>()({
  composeGpl: [fetchWarehouses],
  fields: [
    {
      name: 'fromWarehouseId',
      label: '来源仓库',
      required: true,
      type: 'choice',
      // `warehouses` comes from the query named in `composeGpl`, so that entry has to stay for
      // either warehouse field to have options.
      options: ({ getProps }) => warehouseOptions(getProps('warehouses')),
      // The form is written to only if there is something to set or to clear. If the new warehouse
      // has nobody to notify but two people are still entered, an empty list replaces them; if
      // both are empty, nothing is touched. People the user added by hand are replaced as well.
      onChange: ({ form, value }) => {
        // Those of the former warehouse have nothing to do with it.
        const noticeIds = noticersOf([], value);
        if (noticeIds.length || form.getFieldValue('noticeIds')?.length) form.setFieldsValue({ noticeIds });
      },
    },
    {
      name: 'toWarehouseId',
      label: '发往仓库',
      required: true,
      type: 'choice',
      options: ({ getProps }) => warehouseOptions(getProps('warehouses')),
    },
    { name: 'dueAt', label: '预计交付时间', type: 'date' },
    { name: 'noticeIds', label: '抄送人', type: 'people' },
    {
      name: 'warehouseAttentions',
      label: '仓库注意事项',
      placeholder: '请列出仓库需要注意的事项',
      type: 'tags',
      of: 'warehouse_attention',
    },
    { name: 'note', label: '备注', type: 'note' },
  ],
});

/** The first step of a new transfer. The preview opens it once more to edit. */
export const TransferShipmentBaseForm = withData([], function TransferShipmentBaseForm({ route }) {
  const dispatch = useAppDispatch();
  const isEdit = !!route.params?.goBackAfterSubmit;
  // The draft is read straight from the store as starting values, without subscribing to it, so
  // later changes of the draft don't reach the open form.
  const form = useForm<TransferValue>(isEdit ? readTransfer(store.getState()) : undefined);
  // Clears what an earlier order left in the shared draft, once, when the screen opens. When
  // editing this must not happen, as the draft holds the very values being edited.
  useEffect(() => {
    if (!isEdit) dispatch(orderDraft.orderClearDraft());
  }, []);

  const { submit } = useSubmit<TransferValue, void>({
    form,
    // Sending is local: the values go into the draft and no request is made at this step.
    send: (transfer) => {
      dispatch(orderDraft.orderValuesDraft(transfer));
    },
    // The next step gets the params of this screen too, `goBackAfterSubmit` among them. The
    // warehouse is held as an option, so its id is taken from `value`; as it stands after the
    // spread, it overrides a `warehouseId` from the params.
    leave: () =>
      openNextStep({
        ...route.params,
        warehouseId: form.getFieldValue('fromWarehouseId')?.value,
        batchCategory: 'goods',
      }),
  });
  const Fields = createFormElement(form, transferFields);
  return (
    <FormScreen inHeader title="成品调仓单" action={isEdit ? '保存' : '下一步'} onAction={submit}>
      <FormProgressBar total={2} current={1} />
      <Fields />
    </FormScreen>
  );
});
