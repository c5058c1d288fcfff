/*
 * Takes down the base values of a shipment in a form that is filled from shipmentFormDraft. On
 * mount, what the route brought along is laid over the draft, unless the step was opened to edit.
 * Submitting checks the values, saves them with the company's shipment type, and opens the next
 * step with the ids taken from the form. Clearing empties both drafts and starts over without the
 * lines that were brought.
 */
import { useEffect } from 'react';
import { fetchCurrencySetting, fetchShipmentTypes } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { FormScreen } from '@/Forms/FormScreen';
import { problemOfLogistics } from '@/Forms/fields/newChoices';
import { stillLoading } from '@/Forms/stillLoading';
import { useDraftForm } from '@/Forms/useDraftForm';
import { useSubmit } from '@/Forms/useSubmit';
import { ClearDraftButton } from '@/Forms/wizard/ClearDraftButton';
import { openNextStep, startAnew } from '@/Forms/wizard/openNextStep';
import orderDraft from '@/Store/Drafts/orderDraft';
import shipmentFormDraft from '@/Store/Drafts/shipmentFormDraft';
import store, { type RootState, useAppDispatch } from '@/Store/store';
import { shipmentBaseFormDefinition } from './shipmentBaseForm';
import type { ShipmentValue } from './shipmentValue';
import { type Brought, linesBrought, valuesBrought } from './startShipment';

const read = (state: RootState) => state.shipmentFormDraft.orderValue as ShipmentValue | null;

/** The first step of a new shipment. The preview opens it once more to edit: then the draft keeps only what is saved. */
export const CreateShipmentBaseForm = withData(
  [fetchCurrencySetting, fetchShipmentTypes],
  function CreateShipmentBaseForm({ currencySetting, shipmentTypes, route }) {
    const { goBackAfterSubmit: isEdit, ...brought }: Brought = route.params ?? {};
    const dispatch = useAppDispatch();
    const form = useDraftForm<ShipmentValue>({
      read,
      save: isEdit ? undefined : shipmentFormDraft.shipmentFormValuesDraft,
    });
    // Runs once, on mount. `brought` is a new object on each render, so as a dependency it would
    // lay the old values over what has been typed since.
    useEffect(() => {
      // When editing, `brought.data` may still hold the lines of the start; saving them again
      // would bring back a line that was removed in the preview.
      if (isEdit) return;
      const lines = linesBrought(brought);
      // With no lines brought, the stored products stay as they are, so a draft left earlier can
      // be taken up again.
      if (lines) dispatch(shipmentFormDraft.shipmentFormSaveProducts(lines));
      form.setFieldsValue(valuesBrought(brought));
    }, []);

    // The first type is the one that counts. With none, `type` is undefined and `ownFields` is
    // empty.
    const [type] = shipmentTypes.shipmentTypes ?? [];
    const ownFields = type?.optionalColumns ?? [];
    const { submit } = useSubmit<ShipmentValue, void>({
      form,
      // `??` lets the logistics check speak only when stillLoading has nothing to report.
      check: (shipment) =>
        // Without them, the company's own fields and the currency would be passed over.
        stillLoading(
          !shipmentTypes.shipmentTypes && shipmentTypes,
          !currencySetting.multiCurrency && currencySetting,
        ) ?? problemOfLogistics(shipment),
      send: (shipment) => {
        const option = { value: type?.id, label: type?.name, data: type };
        dispatch(orderDraft.orderDraftOrgRelatedRequest(option, null, 'optionalColumns', 'shipment'));
        // Of samples nobody is asked whether they are goods.
        const category = { batch_category: form.getFieldValue('batch_category') };
        // The category from the form is a fallback: spread later, a `batch_category` key among the
        // submitted values wins.
        dispatch(shipmentFormDraft.shipmentFormValuesDraft({ ...category, ...shipment }));
      },
      leave: () => {
        const shipment = form.getFieldsValue();
        // `brought` goes along twice: spread for the next steps, and whole so that the preview can
        // reopen this step with what it got at first. The keys after it replace those brought:
        // with two lines in the store `skipAddProduct` is true, whatever came in.
        const params = {
          ...brought,
          brought,
          goBackAfterSubmit: isEdit,
          skipAddProduct: Object.keys(store.getState().shipmentFormDraft.products).length > 0,
          formType: 'Shipment',
          shipmentType: type?.id,
          warehouseId: shipment.warehouse_id?.value,
          customerId: shipment.organization_id?.value,
          batchCategory: shipment.batch_category?.value,
          variantCategory: shipment.variantCategory?.value,
        };
        openNextStep(params, ownFields);
      },
    });

    const clear = () => {
      dispatch(shipmentFormDraft.shipmentFormClearDraft());
      dispatch(orderDraft.orderClearDraft());
      // What was brought along has been cleared, too.
      const { data: _, skipAddProduct: __, isSample: ___, ...rest } = brought;
      startAnew(rest);
    };

    const Fields = createFormElement(form, shipmentBaseFormDefinition);
    return (
      <FormScreen
        inHeader
        title="创建出仓单"
        action={isEdit && !ownFields.length ? '保存' : '下一步'}
        onAction={submit}
        below={<ClearDraftButton record="出仓单" onClear={clear} />}
      >
        <Fields
          isSample={!!brought.isSample}
          isCategoryFixed={!!brought.batchCategory}
          multiCurrency={!!currencySetting.multiCurrency?.flag}
          mainCurrency={currencySetting.mainCurrencyUnit?.val}
        />
      </FormScreen>
    );
  },
);
