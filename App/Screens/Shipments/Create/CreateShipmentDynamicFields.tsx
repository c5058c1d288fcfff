import { CustomFieldsStep } from '@/Forms/wizard/CustomFieldsStep';
import shipmentFormDraft from '@/Store/Drafts/shipmentFormDraft';

/** The fields that the company has added to its shipments. */
export function CreateShipmentDynamicFields() {
  return (
    <CustomFieldsStep
      title="创建出仓单"
      draft={({ shipmentFormDraft }) => shipmentFormDraft}
      save={shipmentFormDraft.shipmentFormDynamicDraftSuccess}
      saveSource={shipmentFormDraft.shipmentFormDraftSourceSuccess}
    />
  );
}
