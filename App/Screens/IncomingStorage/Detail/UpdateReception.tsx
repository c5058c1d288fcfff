/*
 * Edits the arrival day and the colour tag of a reception. The record from the route fills the
 * form, can be read anew by its id, and is turned back into an input of which the changes are
 * sent. `valuesOf` and `inputOf` are the two directions of that path, so a new field needs both.
 */
import type { ColorTag, ReceptionFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { colorTagField } from '@/Forms/fields/colorTagField';
import { unitOption } from '@/Forms/recordOptions';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { formatDate, toDate } from '@/Utilities/dates';
import { updateReception } from '../changeQueries';
import { fetchReception } from '../queries';

type Values = { arrivedAt?: Date; colorTag?: { value: string | null; label: string } | null };

/**
 * Now is proposed only where no arrival is recorded. Otherwise the default is false and the
 * recorded time stands.
 */
const fields = defineForm<Values>()({
  composeGpl: [props<{ reception: ReceptionFragment }>()],
  defaults: { arrivedAt: ({ reception }) => !reception.arrivedAt && new Date() },
  fields: [{ name: 'arrivedAt', label: '入仓时间', type: 'date' }, colorTagField],
});

/**
 * A reception without a colour passes its empty label through, so no option is chosen.
 */
const valuesOf = ({ arrivedAt, colorTagLabel }: ReceptionFragment) => ({
  arrivedAt: toDate(arrivedAt),
  colorTag: colorTagLabel && unitOption(colorTagLabel),
});

const inputOf = ({ arrivedAt, colorTag }: Partial<Values>) => ({
  // The day alone: unchanged, it leaves the moment at which the goods came.
  arrivedAt: formatDate(arrivedAt),
  colorTag: colorTag?.value as ColorTag | null | undefined,
});

/** When a reception came in, and the colour with which it is marked. */
export const UpdateReception = withData([updateReception, fetchReception], function UpdateReception(given) {
  const { data } = paramsOf<'UpdateReception'>(given.route);
  // A fresh read may find no reception, in which case there are no values to take from it.
  const form = useEditForm<Values, { reception: ReceptionFragment | null }>(
    { reception: data, refetch: () => given.reception.ask({ id: data.id }) },
    ({ reception }) => reception && valuesOf(reception),
  );
  const sending = useSubmit({
    form,
    // The id is sent in any case, and beside it what `form.changes` yields. Changing only the
    // colour therefore leaves the arrival out, even though the form knows just its day.
    send: (values) =>
      given.updateReception({ variables: { input: { id: data.id, ...form.changes(values, inputOf) } } }),
    success: '更新成功',
  });
  return (
    <FormScreen
      title="更新入仓信息"
      action="更新入仓单信息"
      fields={fields}
      host={{ reception: data }}
      {...sending}
    />
  );
});
