import type { ColorTag, ReceptionFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { colorTagField } from '@/Forms/fields/colorTagField';
import { unitOption } from '@/Forms/recordOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { updateReception } from '../changeQueries';

type Values = { arrivedAt: Date; colorTag?: { value: string | null; label: string } | null };

const fields = defineForm<Values>()({
  fields: [{ name: 'arrivedAt', label: '入仓时间', type: 'date' }, colorTagField],
});

/** When a reception came in, and the colour with which it is marked. */
export const UpdateReception = withData([updateReception], function UpdateReception(props) {
  const { data, refetch } = paramsOf<'UpdateReception'>(props.route);
  const { id, arrivedAt, colorTagLabel }: ReceptionFragment = data;
  const known = arrivedAt ? new Date(arrivedAt) : new Date();
  const form = useForm<Values>({
    arrivedAt: known,
    colorTag: colorTagLabel && unitOption(colorTagLabel),
  });
  const { submit, submitting } = useSubmit({
    form,
    send: (values) => {
      const day = formatDate(values.arrivedAt);
      const input = {
        id,
        colorTag: values.colorTag?.value as ColorTag | null | undefined,
        // A day without its time would take the place of the moment at which the goods came.
        ...(day !== formatDate(known) && { arrivedAt: day }),
      };
      return props.updateReception({ variables: { input } });
    },
    doubt: false,
    success: '更新成功',
    refetch,
    leave: props.route.key,
  });
  const Fields = createFormElement(form, fields);
  return (
    <FormScreen title="更新入仓信息" action="更新入仓单信息" onAction={submit} busy={submitting}>
      <Fields />
    </FormScreen>
  );
});
