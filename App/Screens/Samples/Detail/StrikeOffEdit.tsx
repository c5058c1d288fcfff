/*
 * Edits a task's customer, people, date and note, together with the extra columns that its type
 * defines. The fetched task fills the form through `valuesOf`, and on saving `form.changes`
 * compares by way of `input`, which maps the values back to the server's names. The extra columns
 * take a parallel path: `getDynamicEditFields` makes fields of them, and `getOptionalValues`
 * collects their values again.
 */
import { useMemo } from 'react';
import type { StrikeOffQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { dynamicGPLCompose } from '@/Forms/customFields/dynamicGPLCompose';
import { getDynamicEditFields } from '@/Forms/customFields/getDynamicFormField';
import { getDynamicColumnValue, getOptionalValues } from '@/Forms/customFields/values';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { namedOption, valuesIn } from '@/Forms/recordOptions';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { customersGrouped } from '@/Screens/Customers/queries';
import { paramsOf } from '@/Store/navigation';
import { isPastDay, momentOf, toDate } from '@/Utilities/dates';
import { fetchStrikeOff, updateStrikeOff } from '../queries';

type Values = {
  customerId?: Choice;
  sellerIds?: readonly Choice[];
  producerIds?: readonly Choice[];
  noticerIds?: readonly Choice[];
  dueAt?: Date;
  note?: string;
};

/**
 * Lists the fixed fields only. Those of the task's type differ from task to task and come in
 * through the screen's `host`.
 */
const strikeOffEditFields = defineForm<Values>()({
  composeGpl: dynamicGPLCompose,
  fields: [
    { name: 'customerId', label: '客户', type: 'person', of: customersGrouped, by: 'nameOrContactNameCont' },
    { name: 'sellerIds', label: '销售', type: 'people' },
    { name: 'producerIds', label: '生产负责人', type: 'people' },
    { name: 'noticerIds', label: '抄送人', type: 'people' },
    {
      name: 'dueAt',
      label: '交付日期',
      placeholder: '请选择交付时间',
      type: 'date',
      // A task that is late may be edited, and stays late.
      rules: (form) =>
        form.isTyped('dueAt') ? [{ check: (day) => !isPastDay(day), message: '交付日期不能早于今天' }] : [],
    },
    { name: 'note', label: '备注', type: 'note' },
  ],
});

/**
 * The extra columns are spread first, so a fixed field wins if one of them has the same name.
 */
const valuesOf = (task: NonNullable<StrikeOffQuery['strikeOff']>): Values => ({
  ...getDynamicColumnValue(task.optionalInputs),
  customerId: task.customer ? namedOption(task.customer) : undefined,
  sellerIds: task.sellers.map(namedOption),
  producerIds: task.producers.map(namedOption),
  noticerIds: task.noticers.map(namedOption),
  dueAt: toDate(task.dueAt),
  note: task.note ?? undefined,
});

/**
 * An emptied customer, date or note becomes null, not undefined: JSON leaves out undefined, so the
 * server would not learn that the value was cleared.
 */
const input = (values: Values) => ({
  customerId: values.customerId?.value ?? null,
  sellerIds: valuesIn(values.sellerIds),
  producerIds: valuesIn(values.producerIds),
  noticerIds: valuesIn(values.noticerIds),
  dueAt: momentOf(values.dueAt) ?? null,
  note: values.note ?? null,
});

/**
 * One shared array stands in for missing lists. A new `[]` at each render would differ from the
 * last one and make the `useMemo` below run every time.
 */
const none: readonly never[] = [];

/** Puts right for whom a sample is made, by whom and until when; what is sampled stays. */
export const StrikeOffEdit = withData(
  [fetchStrikeOff, updateStrikeOff],
  function StrikeOffEdit({ strikeOff: query, updateStrikeOff, route }) {
    const { strikeOffId } = paramsOf<'StrikeOffEdit'>(route);
    // Gives no values as long as the query has no task; the form is filled from the task once it
    // is there.
    const form = useEditForm<Values, StrikeOffQuery>(
      query,
      ({ strikeOff }) => strikeOff && valuesOf(strikeOff),
    );
    // The same columns build the fields and pick the values on saving, so both sides agree on
    // which extra fields exist.
    const columns = query.strikeOff?.strikeOffType?.optionalColumns ?? none;
    const saved = query.strikeOff?.optionalInputs ?? none;
    // The columns say which fields there are, and the saved inputs are needed beside them, so a
    // change in either list builds the fields anew.
    const ownFields = useMemo(() => getDynamicEditFields(columns, saved), [columns, saved]);
    const sending = useSubmit({
      form,
      // The id is put beside the changes because the mapping doesn't produce it. The extra columns
      // are part of the mapping, so they are compared along with the fixed fields.
      send: (values) =>
        updateStrikeOff({
          variables: {
            input: {
              id: strikeOffId,
              ...form.changes(values, (all) => ({
                ...input(all),
                optionalValues: getOptionalValues(columns, all as Record<string, unknown>),
              })),
            },
          },
        }),
      success: '更新成功',
    });
    return (
      <FormScreen
        title="编辑打样任务"
        fields={strikeOffEditFields}
        host={{ fields: ownFields }}
        query={query}
        {...sending}
      />
    );
  },
);
