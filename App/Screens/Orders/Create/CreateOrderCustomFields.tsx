import { CustomFieldsStep } from '@/Forms/wizard/CustomFieldsStep';
import orderFormDraft from '@/Store/Drafts/orderFormDraft';

/** The fields that the company has added to the chosen type of order. */
export function CreateOrderCustomFields() {
  return (
    <CustomFieldsStep
      title="创建订单"
      draft={({ orderFormDraft }) => orderFormDraft}
      save={orderFormDraft.orderFormDynamicDraftSuccess}
      saveSource={orderFormDraft.orderFormDraftSourceSuccess}
    />
  );
}
