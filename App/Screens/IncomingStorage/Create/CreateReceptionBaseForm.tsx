/*
 * Takes down the basic facts of a new reception and keeps them in the receptionFormDraft slice,
 * from which the later steps read. Opened afresh, it first settles what becomes of an unfinished
 * draft and then lays the values of the route over it; opened to edit, it skips that. Submitting
 * creates nothing yet: it writes the form to the draft and then opens the next step.
 */
import { useEffect } from 'react';
import { fetchCurrencySetting } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { FormScreen } from '@/Forms/FormScreen';
import { useDraftForm } from '@/Forms/useDraftForm';
import { useSubmit } from '@/Forms/useSubmit';
import { ClearDraftButton } from '@/Forms/wizard/ClearDraftButton';
import { openNextStep, startAnew } from '@/Forms/wizard/openNextStep';
import receptionFormDraft from '@/Store/Drafts/receptionFormDraft';
import { leave } from '@/Store/navigation';
import store, { type RootState, useAppDispatch } from '@/Store/store';
import { receptionBaseFormDefinition } from './receptionBaseForm';
import type { ReceptionValue } from './receptionValue';
import { type Brought, linesBrought, mayReplace, valuesBrought } from './startReception';

const read = (state: RootState) => state.receptionFormDraft.receptionValue as ReceptionValue | null;

/** The first step of a new reception. The preview opens it once more to edit: then the draft keeps only what is saved. */
export const CreateReceptionBaseForm = withData(
  [fetchCurrencySetting],
  function CreateReceptionBaseForm({ currencySetting, route }) {
    const { goBackAfterSubmit: isEdit, ...brought }: Brought = route.params ?? {};
    const dispatch = useAppDispatch();
    const form = useDraftForm<ReceptionValue>({
      read,
      save: isEdit ? undefined : receptionFormDraft.receptionFormValuesDraft,
    });
    const start = async () => {
      // The question comes before any dispatch, so a refusal closes the screen with the old draft
      // as it was. Clearing comes before the new lines are saved, since it would take them away
      // again.
      const lines = linesBrought(brought);
      if (!(await mayReplace(brought, lines))) return leave(route.key);
      // A purchase has a reception of its own, without the lines of one that was left unfinished.
      if (brought.purchaseId) dispatch(receptionFormDraft.receptionFormClearDraft());
      if (lines) dispatch(receptionFormDraft.receptionFormSaveProducts(lines));
      // What an unfinished one was to bring back is named anew, and it comes in today.
      const afresh = { refund_id: undefined, purchase_refund_id: undefined, arrivedAt: new Date() };
      // The values handed in are spread last, so they win over the fresh ones.
      form.setFieldsValue({ ...afresh, ...valuesBrought(brought) });
    };
    useEffect(() => {
      // An edit must not run this: it would drop the refund and the arrival date that the draft
      // already holds.
      if (!isEdit) void start();
    }, []);

    const { submit } = useSubmit<ReceptionValue, void>({
      form,
      send: (reception) => {
        dispatch(receptionFormDraft.receptionFormValuesDraft(reception));
      },
      leave: () => {
        const { data: _, ...params } = brought;
        // Read from the store at the moment of leaving, as this component doesn't subscribe to the
        // lines. With two lines handed in this is true, and the next step is told to skip adding
        // products.
        const hasLines = Object.keys(store.getState().receptionFormDraft.products).length > 0;
        openNextStep({ ...params, goBackAfterSubmit: isEdit, skipAddProduct: hasLines });
      },
    });

    const clear = () => {
      dispatch(receptionFormDraft.receptionFormClearDraft());
      // Only `refetch` goes along, so goods or a purchase that were handed in don't come back
      // after clearing.
      startAnew({ refetch: brought.refetch });
    };

    const Fields = createFormElement(form, receptionBaseFormDefinition);
    return (
      <FormScreen
        inHeader
        title="创建入仓单"
        action={isEdit ? '保存' : '下一步'}
        onAction={submit}
        below={<ClearDraftButton record="入仓单" onClear={clear} />}
      >
        <Fields
          multiCurrency={!!currencySetting.multiCurrency?.flag}
          mainCurrency={currencySetting.mainCurrencyUnit?.val}
        />
      </FormScreen>
    );
  },
);
