/*
 * Edits the hold days of a single preorder line. The route names the line, the form is filled from
 * the matching line of the fetched preorder, and saving sends the days back with the line's id.
 */
import type { HoldIntervalsQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { numberText, wholeNumber } from '@/Utilities/numbers';
import { holdDaysField } from '../holdDays';
import { fetchHoldIntervals, updatePreorderItem } from '../queries';

type Values = { holdInterval?: string };

const fields = defineForm<Values>()({ fields: [{ name: 'holdInterval', ...holdDaysField }] });

/** For how long the rolls of a line are kept. */
export const UpdatePreorderItem = withData(
  [fetchHoldIntervals, updatePreorderItem],
  function UpdatePreorderItem({ holdIntervals: query, updatePreorderItem, route }) {
    const { item } = paramsOf<'UpdatePreorderItem'>(route);
    const form = useEditForm<Values, HoldIntervalsQuery>(query, ({ preorder }) => {
      // The query brings the whole preorder, so the line is sought by its id. If it isn't there,
      // undefined is returned in place of starting values.
      const line = preorder?.items.find(({ id }) => id === item.id);
      return line && { holdInterval: numberText(line.holdInterval) };
    });
    const sending = useSubmit({
      form,
      // The form holds a text and the mutation takes a number. Where wholeNumber yields null or
      // undefined, 0 is sent.
      send: ({ holdInterval }) =>
        updatePreorderItem({
          variables: { input: { id: item.id, holdInterval: wholeNumber(holdInterval) ?? 0 } },
        }),
      success: '更新成功',
    });
    return <FormScreen inHeader title="编辑" action="保存" fields={fields} query={query} {...sending} />;
  },
);
