import { useEffect, useMemo } from 'react';
import type { SelectOption } from '@/Components/Pickers/options';
import { forgetAnswers } from '@/Data/connection/request';
import { updateOptionalColumn } from '@/Data/recordQueries';
import { props, withData } from '@/Data/withData';
import type { Values } from '@/Store/Drafts/draftRules';
import { type RootState, useAppSelector } from '@/Store/store';
import { getErrorMessage } from '@/Utilities/errors';
import { Toast } from '@/Utilities/Toast';
import { createFormElement } from '../createFormElement';
import { customFieldsForm } from '../customFields/customFieldsForm';
import { getDynamicFormFields } from '../customFields/getDynamicFormField';
import type { CustomField } from '../customFields/values';
import { FormScreen } from '../FormScreen';
import { inFields, useDraftForm } from '../useDraftForm';
import { useSubmit } from '../useSubmit';
import type { FlowDraft } from './flowDraft';

type Deleted = { columnId: string; type: CustomField['type']; value: SelectOption['value'] };

type Props = {
  title: string;
  action: string;
  draft: FlowDraft;
  /** Leads on to the next step. */
  goOn: () => void;
};

const none: readonly any[] = [];

/** The step `dynamic` of a create flow: the fields that the company has added to the chosen type of record. */
export const CustomFieldsStep = withData(
  [updateOptionalColumn, props<Props>()],
  function CustomFieldsStep({ title, action, draft, goOn, updateOptionalColumn }) {
    const source = useAppSelector((state) => draft.read(state).source);
    const columns: readonly CustomField[] = source?.optionalColumns ?? none;
    // Kept with the draft: the first step may bring the columns back as they were when it opened.
    const deleted: readonly Deleted[] = source?.deletedOptions ?? none;

    /** Another type of record may have had a field of that name. */
    const ownFields = (state: RootState) => {
      const { source, dynamicPayload } = draft.read(state);
      const ids = source?.optionalColumns?.map(({ id }) => id) ?? none;
      const entries = Object.entries(dynamicPayload ?? {}).filter(([, { id }]) => ids.includes(id));
      return dynamicPayload && Object.fromEntries(entries);
    };
    const form = useDraftForm<Values>(inFields(ownFields, draft.ownFieldsAction));

    useEffect(() => {
      // What nobody fills in goes out too, with the company's default.
      draft.saveOwnFields(Object.fromEntries(columns.map((column) => [column.name, column])));
    }, []);

    const deleteOption = async ({ value }: SelectOption, { id, type, collectionForUi }: CustomField) => {
      const all = [...deleted, { columnId: id, type, value }];
      draft.saveSource('deletedOptions', all);
      const gone = all.filter(({ columnId }) => columnId === id).map((option) => option.value);
      const collection = (collectionForUi ?? []).map((option) => option.value);
      try {
        const left = collection.filter((option) => !gone.includes(option));
        await updateOptionalColumn({ variables: { input: { id, collection: left } } });
        // The next record would be offered it again, and bring it back with the next one that is deleted.
        forgetAnswers();
      } catch (error) {
        Toast.fail(getErrorMessage(error));
      }
    };

    const fields = useMemo(() => {
      const excluded = columns.map(({ type }) => [type, deleted.filter((option) => option.type === type)]);
      return getDynamicFormFields(columns, Object.fromEntries(excluded), deleteOption);
    }, [columns, deleted]);
    const Fields = createFormElement(form, customFieldsForm);

    const { submit } = useSubmit<Values, void>({
      form,
      send: (values) => {
        const entries = Object.entries(values).map(([name, value]) => [name, { value: value ?? null }]);
        draft.saveOwnFields(Object.fromEntries(entries));
      },
      leave: goOn,
    });

    return (
      <FormScreen inHeader title={title} action={action} submit={submit}>
        <Fields fields={fields} />
      </FormScreen>
    );
  },
);
